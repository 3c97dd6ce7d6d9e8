/*
 * Lays out a circular diagram: it derives the figure from the settings, sizes shapes, texts and
 * clips against it, and then puts them in place. Sizing leaves notes for placing, such as the
 * squares that texts keep out of, the heights cut from texts, and the box of the common shape.
 * Placing a node's shape records its box, which switches the text anchors to the noted square and
 * gives connectors their ends. So processLayout comes first, a node's shape goes before its texts,
 * and the connectors wait for the nodes. Texts can also be sized or restacked later, without
 * placing the nodes anew.
 */
#include "diagrams/layouts/circular/diagram_circular_layout.h"

#include "diagrams/data/items.h"
#include "diagrams/data/texts.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/grid.h"
#include "diagrams/elements/png_shape.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/layouts/shape_fit.h"

namespace rillex::diagrams {

using Form = Circle::Form;
using Role = LayoutItem::Role;

static QSizeF square(double side)
{
    return { side, side };
}

// Starts a new pass. The circle gets the region that splitOffImage returns, and the notes of the
// former pass go, since a box left in _arrPlaceHolder would make anchorsOf take an outdated
// square.
void DiagramCircularLayout::processLayout(const Xml& metadata)
{
    _circle = Circle(_settings, splitOffImage(metadata));
    _arrPlaceHolder.clear();
    _arrNodePlaceHolder.clear();
    _lostHeights.clear();
    _commonBox.reset();
}

// Sizing

double DiagramCircularLayout::nodeShapeSideOf(const Xml& item) const
{
    return _circle.form == Form::Segment ? _circle.networkArea.width() : _circle.nodeSide * placeHolderShareOf(item);
}

void DiagramCircularLayout::sizeShape(FXGShape& shape, const Xml& artwork, const Xml& item)
{
    if (!item.flag(PROP_IS_COMMON)) {
        const double side = nodeShapeSideOf(item);
        shape.takesPointerInBox = _circle.form != Form::Segment; // those boxes all lie on each other, and on the texts
        // A tenth of the side stays clear all round the shape. With a node side of 92 and a share
        // of 1 the square is 110.4 wide.
        _arrNodePlaceHolder[nodeOf(item) - 1] = side * 1.2;
        fitShape(shape, artwork, item, defaultPropertiesOf(item), square(side));
        return;
    }
    // A picture in the middle is fitted to its own place holder, and it must not become
    // _commonBox, from which captions and some connectors are measured.
    const bool isPicture = _settings.isImagePlaceHolder && isCustomImage(item);
    fitShape(shape, artwork, item, defaultPropertiesOf(item), isPicture ? _imagePlaceHolder : square(_circle.commonSide * placeHolderShareOf(item)));
    // Placed already here and not only in placeHolder, so that captions sized before the placing
    // find the box of the middle.
    if (!isPicture)
        updateCommonShapeProperties(shape);
}

void DiagramCircularLayout::updatePNGShapeProperties(PNGShape& shape, const Xml& xmlFXG, const Xml& item)
{
    // The common bitmap gets the whole common side; the item's share counts here only for a node's
    // bitmap.
    fitBitmap(shape, xmlFXG, square(item.flag(PROP_IS_COMMON) ? _circle.commonSide : nodeShapeSideOf(item)));
}

void DiagramCircularLayout::updateSWFProperties(SWFLoader& clip, const Xml&)
{
    // A ring's clip spans the whole network. For other forms this size is provisional, as
    // layConnector sets the length once both ends are known.
    resize(clip, _circle.form == Form::Ring ? _circle.networkArea.size() : square(_circle.nodeSide));
}

void DiagramCircularLayout::updateGridProperties(Grid& grid, const Xml& item)
{
    resize(grid, square(nodeShapeSideOf(item)));
}

// Until the node's shape is placed, its texts are anchored to the plain node side; afterwards to
// the square that sizeShape noted, if there is one. Segments record no placed box, so their texts
// stay with the node side.
std::optional<TextAnchors> DiagramCircularLayout::anchorsOf(int node) const
{
    return TextAnchors::of(_circle, node, _arrPlaceHolder.contains(node) ? _arrNodePlaceHolder.value(node, _circle.nodeSide) : _circle.nodeSide);
}

std::optional<TextAnchors::TextBox> DiagramCircularLayout::getAllTextProperties(const Xml& item) const
{
    const std::optional<TextAnchors> anchors = anchorsOf(nodeOf(item) - 1);
    if (!anchors)
        return {};
    if (item.attribute(PROP_TYPE) == STR_HIGHLIGHT)
        return anchors->captionBox(_commonBox);
    // With one text per node there is no second place to fill, so a text marked secondary then
    // takes the primary one's.
    const bool isSecondary = item.flag(PROP_SECONDARY_TYPE) && _settings.noOfTextItems != 1;
    return anchors->textBox(_settings.noOfTextItems, isSecondary ? TextAnchors::Secondary::Yes : TextAnchors::Secondary::No);
}

void DiagramCircularLayout::updateTextProperties(TextElement& text, const Xml& item, const ElementMap& elements)
{
    // A text inside a holder takes its size from there, and needs neither anchors nor a cut.
    if (const std::optional<QSizeF> box = textBoxInHolder(item, elements)) {
        setTextBoxWithHeight(text, item, *box);
        return;
    }
    const std::optional<TextAnchors::TextBox> place = getAllTextProperties(item);
    if (!place)
        return;
    Xml aligned = item;
    aligned.setAttribute(PROP_TEXT_ALIGN, place->hAlign);
    aligned.setAttribute(PROP_TEXT_VALIGN, place->vAlign);
    // A caption counts as no text here, so it keeps the whole height of its box and notes no loss.
    const int texts = item.attribute(PROP_TYPE) == STR_HIGHLIGHT ? 0 : _settings.noOfTextItems;
    const bool isLast = texts == 1 || (texts == 2 && item.flag(PROP_SECONDARY_TYPE));
    // Two texts share the box evenly, and only the last can be cut. From a box of 120 each gets
    // 60; if just 45 can be shown, the second is 45 high and 15 go to _lostHeights.
    const double height = place->box.height() / (texts == 2 ? 2 : 1);
    const double shown = isLast ? std::min(height, shownHeightOf(item, elements)) : height;
    if (shown < height)
        _lostHeights[nodeOf(item) - 1] = height - shown;
    setTextBoxWithHeight(text, item, { place->box.width(), shown });
}

// A caption stands beside the shape in the middle, whose artwork may have come after it.
void DiagramCircularLayout::updateTextArea(const Xml& metadata, const ElementMap& elements)
{
    for (const QList<LayoutItem>& items : itemsByNode(metadata, elements, _settings.noOfNodes)) {
        for (const LayoutItem& item : items) {
            if (!item.element || item.role != Role::Caption)
                continue;
            // Sizing again picks up the present _commonBox, which getAllTextProperties hands to
            // captionBox.
            updateTextProperties(item.text(), item.xml, elements);
            item.text().reDrawText();
        }
    }
}

// Beside a node, a long text takes what the title above it leaves, before its end is left out.
void DiagramCircularLayout::makeRoomForWords(const Xml& metadata, const ElementMap& elements)
{
    for (const QList<LayoutItem>& items : itemsByNode(metadata, elements, _settings.noOfNodes)) {
        const auto textWith = [&](const QString& mark) {
            const auto found = std::ranges::find_if(items, [&](const LayoutItem& item) { return item.role == Role::Text && item.xml.flag(mark); });
            return found == items.end() ? nullptr : as<TextHolder>(found->element);
        };
        TextHolder* primary = textWith(PROP_PRIMARY_TYPE);
        TextHolder* secondary = textWith(PROP_SECONDARY_TYPE);
        if (!primary || !secondary || !primary->isFittedByDiagram() || !secondary->isFittedByDiagram()
            || anchorsOf(items.first().node)->stand() != TextAnchors::Stand::Beside)
            continue;
        const auto resize = [&](double height) {
            setTextBox(*secondary, secondary->data(), { secondary->width(), height });
            secondary->reDrawText();
        };
        // An earlier call may have enlarged the secondary box, so it goes back to the primary's
        // height before it is measured. Otherwise the outcome would depend on how often this has
        // run.
        if (secondary->height() != primary->height())
            resize(primary->height());
        if (secondary->fittingSize() > DiagramUtils::smallestFontSize)
            continue;
        primary->fittingSize();
        // Both boxes together, less what the title uses, plus the room below: with boxes of 60, a
        // title of 25 and 10 below, the text gets 120 - 25 + 10 = 105.
        resize(2 * primary->height() - primary->getTextHeight() + anchorsOf(items.first().node)->roomBelow());
    }
}

// What the texts have before they leave the diagram, and of two the primary one leaves to the other
double DiagramCircularLayout::shownHeightOf(const Xml& item, const ElementMap& elements) const
{
    const std::optional<TextAnchors> anchors = anchorsOf(nodeOf(item) - 1);
    const XmlList items = item.parent().elements();
    const auto primary
        = std::ranges::find_if(items, [&](const Xml& other) { return nodeOf(other) == nodeOf(item) && other.flag(PROP_PRIMARY_TYPE); });
    const LayoutItem other(primary == items.end() ? Xml() : *primary, elements);
    // Infinity loses against the box height in updateTextProperties, so a text beside a node isn't
    // cut there; makeRoomForWords deals with it instead.
    if (anchors->stand() == TextAnchors::Stand::Beside)
        return std::numeric_limits<double>::infinity();
    // Where 100 can be shown and the primary text needs 30, the secondary one is left 70. The
    // primary text finds itself here and loses nothing.
    return anchors->shownHeight() - (other.isText() && other.xml != item ? other.text().getTextHeight() : 0);
}

// Placing

void DiagramCircularLayout::positionNodeItems(const Xml& metadata, const ElementMap& elements)
{
    const Nodes nodes = itemsByNode(metadata, elements, _settings.noOfNodes);
    for (const QList<LayoutItem>& items : nodes) {
        for (int order = 0; order < items.size(); ++order) {
            const LayoutItem& item = items[order];
            if (!item.element)
                continue;
            if (item.role == Role::Holder && item.type != STR_GRID && item.type != STR_CUSTOMHOLDER)
                placeHolder(item, elements, order);
            else if (item.role == Role::Text)
                positionTextField(item, order);
            else if (item.role == Role::Caption)
                positionHighlightTextField(item);
            else if (item.role == Role::Connector)
                positionSWF(item, order);
        }
        // positionTextField went by the boxes; how high the words really are counts only here.
        if (_settings.noOfTextItems == 2)
            restackTexts(items);
    }
    // The connectors wait for the end of the loop, since an arrow of a flow may lead to a node
    // that is placed after its own.
    updateAnimateElement(nodes);
}

void DiagramCircularLayout::positionPlaceHolder(const Xml& item, const ElementMap& elements, int nodeOrder)
{
    if (const LayoutItem holder(item, elements); holder.element)
        placeHolder(holder, elements, nodeOrder);
}

void DiagramCircularLayout::placeHolder(const LayoutItem& item, const ElementMap& elements, int nodeOrder)
{
    Control& shape = *item.element;
    const bool isCommon = item.xml.flag(PROP_IS_COMMON);
    shape.nodeOrder = nodeOrder;
    shape.setVisible(isCommon ? !item.isCustomImage || _settings.isImagePlaceHolder : isShown(item));

    if (isCommon && item.isCustomImage) {
        moveTo(shape, imageCorner());
    } else if (isCommon) {
        // Centred again by its present size, which may differ from the one it had when it was
        // sized.
        updateCommonShapeProperties(shape);
    } else if (_circle.form == Form::Segment) {
        placeSegment(item);
    } else {
        // The shape's middle goes on the node's point: a shape of 80 x 60 at (300, 100) gets its
        // corner at (260, 70).
        moveTo(shape, _circle.nodePoint(item.node) - QRectF({}, shownSize(shape)).center());
        _arrPlaceHolder[item.node] = shownBox(shape);
    }
    positionShapeChildren(item.xml, shape, elements);
}

void DiagramCircularLayout::updateCommonShapeProperties(Control& shape)
{
    moveTo(shape, _circle.commonCorner(shownSize(shape)));
    _commonBox = shownBox(shape);
}

// Each segment is drawn as large as the whole circle.
void DiagramCircularLayout::placeSegment(const LayoutItem& item)
{
    const QRectF& network = _circle.networkArea;
    moveTo(*item.element, network.topLeft());
    // Node 0 stays unturned and the others follow in equal steps: of five, node 2 is turned by 72
    // * 2 = 144 degrees. The pivot is counted from the shape's own corner, hence the subtraction.
    if (_settings.turnedSegmentTypes.contains(item.type))
        turnAbout(*item.element, divided(360, _circle.nodeCount) * item.node, network.center() - network.topLeft());
}

void DiagramCircularLayout::positionTextField(const LayoutItem& item, int nodeOrder)
{
    item.element->nodeOrder = nodeOrder;
    if (const std::optional<TextAnchors::TextBox> place = getAllTextProperties(item.xml)) {
        item.element->setVisible(isShown(item));
        // A lone text above its node keeps its lower edge when it is cut: of a box of 80 that lost
        // 20, the remaining 60 start 20 lower. Two texts get this from restackTexts.
        const bool isLowered = _settings.noOfTextItems == 1 && anchorsOf(item.node)->stand() == TextAnchors::Stand::Above;
        moveTo(*item.element, place->box.topLeft() + QPointF(0, isLowered ? _lostHeights.value(item.node) : 0));
    }
}

// How much of its height a caption keeps above the middle of a circle of many segments; nothing where its box holds.
static std::optional<double> captionLiftOf(const Circle& circle, int node)
{
    if (circle.form != Form::Segment)
        return {};
    const bool isThird = circle.alignment == Circle::Alignment::Third;
    // These six start at 30 degrees from the top, so nodes 1 and 4 stand at 90 and 270, level with
    // the middle, and their captions are centred on it.
    if (circle.nodeCount == 6 && isThird && (node == 1 || node == 4))
        return 0.5;
    // From a start at 0, nodes 2 and 4 stand at 120 and 240 degrees, in the lower half, so their
    // captions begin at the middle.
    if (circle.nodeCount == 6 && circle.alignment == Circle::Alignment::First && (node == 2 || node == 4))
        return 0;
    // The start is 36 degrees here, which puts nodes 1 and 3 at 108 and 252, just under the
    // middle.
    if (circle.nodeCount == 5 && isThird && (node == 1 || node == 3))
        return 0;
    return {};
}

void DiagramCircularLayout::positionHighlightTextField(const LayoutItem& item)
{
    const std::optional<TextAnchors::TextBox> place = getAllTextProperties(item.xml);
    if (!place)
        return;
    const std::optional<double> lift = captionLiftOf(_circle, item.node);
    // With the middle at 200 and a box of 40, a lift of 0.5 gives 180 and a lift of 0 gives 200. A
    // lift of 0 is still a value, so it doesn't fall back to the box.
    item.element->move(place->box.x(), lift ? _circle.networkArea.center().y() - place->box.height() * *lift : place->box.y());
}

void DiagramCircularLayout::updateTextPosition(const Xml& metadata, const ElementMap& elements)
{
    for (const QList<LayoutItem>& items : itemsByNode(metadata, elements, _settings.noOfNodes))
        restackTexts(items);
}

// The secondary text follows the primary one; above a node, both sink toward it.
void DiagramCircularLayout::restackTexts(const QList<LayoutItem>& items)
{
    const auto isText = [](const LayoutItem& item, const QString& mark) { return item.role == Role::Text && item.element && item.xml.flag(mark); };
    // Searched from the end, so of several primary texts the last one leads. Without one the group
    // stays as it is.
    const auto last = std::find_if(items.crbegin(), items.crend(), [&](const LayoutItem& item) { return isText(item, PROP_PRIMARY_TYPE); });
    const std::optional<TextAnchors> anchors = last == items.crend() ? std::nullopt : anchorsOf(last->node);
    if (!anchors)
        return;

    TextElement& primary = last->text();
    const double gap = _circle.side() / 100;
    for (const LayoutItem& item : items) {
        if (!isText(item, PROP_SECONDARY_TYPE))
            continue;
        TextElement& secondary = item.text();
        if (anchors->stand() == TextAnchors::Stand::Above) {
            // Counted from the box's top and not from the present y, so repeated calls don't add
            // up. With a top of 100, a secondary box of 50 after a loss of 10, and words 20 high,
            // the primary text goes to 100 + 50 + 10 - 20 = 140.
            const double top = anchors->textBox(_settings.noOfTextItems, TextAnchors::Secondary::No).box.top();
            primary.setY(top + secondary.height() + _lostHeights.value(last->node) - secondary.getTextHeight());
        }
        // Below a node the secondary text follows the primary one's words, elsewhere its whole
        // box.
        secondary.setY(primary.y() + (anchors->stand() == TextAnchors::Stand::Below ? primary.getTextHeight() : primary.height()) + gap);
    }
}

} // namespace rillex::diagrams
