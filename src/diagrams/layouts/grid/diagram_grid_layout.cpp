/*
 * Cuts the region that the picture leaves free into cells and slots, then sizes and places the
 * elements by them. processLayout must run first, since it fills the cell lists that the sizing
 * and placing methods search by node number. Sizing has to come before placing, because a holder
 * is aligned by its shown size. A missing cell or slot is a normal case: lookups answer null,
 * sizes become zero, and the placing methods hide the element or leave it where it is.
 */
#include "diagrams/layouts/grid/diagram_grid_layout.h"

#include "diagrams/catalogue/cell_tree.h"
#include "diagrams/data/items.h"
#include "diagrams/data/name_patterns.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/grid.h"
#include "diagrams/elements/png_shape.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/layouts/shape_fit.h"
#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams {

using NodeCell = DiagramGridLayout::NodeCell;
using Slot = DiagramGridLayout::Slot;

static const QString additionalItemId = u"additionalItemId"_s;

static bool isAdditionalItem(const Xml& item)
{
    return !item.attribute(additionalItemId).isEmpty();
}

// A missing slot gives a zero size, so callers can scale the result without a check of their own.
static QSizeF sizeOf(const Slot* slot)
{
    return slot ? slot->box.size() : QSizeF(0, 0);
}

static const Slot* slotOf(const NodeCell* cell, int index)
{
    return cell ? cell->slot(index) : nullptr;
}

// Cells and slots

const Slot* NodeCell::slot(int index) const
{
    const auto found = itemSlots.constFind(index);
    return found == itemSlots.cend() ? nullptr : &*found;
}

// Several entries may bear the same layout name, so the search goes on past one that lacks this
// node count. Without a match the result is an empty element.
static Xml variantOf(const QString& diagramLayout, int nodeCount)
{
    for (const Xml& entry : DiagramDataModel::instance().xmlDiagramLayout.current().elements()) {
        if (entry.attribute(PROP_NAME) != diagramLayout)
            continue;
        if (const Xml variant = entry.childWith(PROP_NODE, nodeName(nodeCount)))
            return variant;
    }
    return {};
}

static NodeCell createNodeLayout(const Cell& cell, const QString& nodeLayout)
{
    NodeCell node { cell.box, cell.xml.attribute(STR_HIGHLIGHT), {} };
    const Xml entry = DiagramDataModel::instance().xmlNodeLayout.current().childWith(PROP_NAME, nodeLayout);
    int count = 0;
    for (const auto& [box, item] : cellsOf(entry.elements().value(0), cell.box)) {
        // The additional id wins over the node item id, and the running count serves where both
        // are missing. The count goes up for each item, even one with its own id: if the first
        // item has id 3 and the second has none, they get keys 2 and 1. Ids of 0 or less all end
        // at key -1, and a repeated key replaces the former slot.
        const int number = item.integer(additionalItemId, item.integer(PROP_NODE_ITEM_ID, ++count));
        node.itemSlots[std::max(number, 0) - 1]
            = { box, attributeOr(item, u"itemHAlign"_s, CENTER), attributeOr(item, u"itemVAlign"_s, u"middle"_s) };
    }
    return node;
}

void DiagramGridLayout::processLayout(const Xml& metadata)
{
    _xmlMetaData = metadata;
    // The region has to be known before any cell is cut, as all cell boxes are shares of it.
    _region = splitOffImage(metadata);
    _arrNodeLayout.clear();
    _arrAdditionalItemLayout.clear();
    for (const Cell& cell : cellsOf(variantOf(_settings.diagramLayout, _settings.noOfNodes).elements().value(0), _region)) {
        // Cells for the additional item go to a list of their own, so they don't shift the numbers
        // by which nodes find their cells.
        if (isAdditionalItem(cell.xml))
            _arrAdditionalItemLayout.append(createNodeLayout(cell, _settings.additionalNodeLayout));
        else
            _arrNodeLayout.append(createNodeLayout(cell, nodeLayoutOfCell(int(_arrNodeLayout.size()))));
    }
}

QString DiagramGridLayout::nodeLayoutOfCell(int index) const
{
    // A single node layout serves all cells; a longer list has one entry for each cell.
    const int entry = _settings.arrNodeItem.size() > 1 ? index : 0;
    if (_settings.diagramNodeOrder.isEmpty())
        return _settings.arrNodeItem.value(entry);
    const QStringList inTurn = nodeLayoutNameFor(_settings.diagramNodeOrder, entry + 1, _settings.noOfNodes).split(u';');
    // The names are dealt out in turn: with three names, cell 4 takes 4 % 3 = 1, the second one. A
    // split yields at least one entry here, even from an empty string, so the divisor is never 0.
    return inTurn[index % inTurn.size()];
}

// Node numbers from outside the diagram give null. In a reversed grid of 5 nodes, node 1 uses cell
// 5 - 1 - 1 = 3. The last check is needed because the catalogue variant may hold fewer cells than
// there are nodes.
const NodeCell* DiagramGridLayout::cellOfNode(int node) const
{
    if (node < 0 || node >= _settings.noOfNodes)
        return nullptr;
    const int index = _settings.isDiagramReverse ? _settings.noOfNodes - 1 - node : node;
    return index < _arrNodeLayout.size() ? &_arrNodeLayout[index] : nullptr;
}

// A lone node has a second cell for its caption.
const NodeCell* DiagramGridLayout::captionCellOf(int node) const
{
    return _settings.noOfNodes == 1 && _arrNodeLayout.size() > 1 ? &_arrNodeLayout[1] : cellOfNode(node);
}

const NodeCell* DiagramGridLayout::additionalCell() const
{
    return _arrAdditionalItemLayout.isEmpty() ? nullptr : &_arrAdditionalItemLayout.first();
}

// Sizing

// An item's slot is its place among those of its own node: others may lack some.
const Slot* DiagramGridLayout::sizingSlotOf(const Xml& item) const
{
    // The slot index is the item's rank among its node's items, so the custom image and the
    // additional item are taken out first; they must not push the others one slot on. An item that
    // was itself taken out is no longer found and gets null.
    XmlList items = thoseWith(_xmlMetaData.elements(), PROP_BELONG_TO, item.attribute(PROP_BELONG_TO));
    items.removeOne(_xmlMetaData.childWith(PROP_NAME, STR_CUSTOM_IMAGE));
    items.removeOne(_xmlMetaData.childWith(additionalItemId, u"1"_s));

    const auto isSame = [&](const Xml& other) { return other.attribute(PROP_ANIMATE_ID) == item.attribute(PROP_ANIMATE_ID); };
    const auto found = std::ranges::find_if(items, isSame);
    const int node = nodeOf(item) - 1;
    const NodeCell* cell = cellOfNode(node);
    if (found == items.end() || !cell)
        return nullptr;
    // Where an order is given, nodes past its end use their first slot for whatever item is sized.
    // With two entries that starts at the third node, whose index is 2.
    const bool isBeyondOrder = !_settings.arrNodeOrder.isEmpty() && node >= _settings.arrNodeOrder.size();
    return cell->slot(isBeyondOrder ? 0 : int(found - items.begin()));
}

QSizeF DiagramGridLayout::shapeBoxOf(const Xml& item) const
{
    // The additional item has its own cell and uses the first slot there; it can't be ranked among
    // a node's items.
    return sizeOf(isAdditionalItem(item) ? slotOf(additionalCell(), 0) : sizingSlotOf(item));
}

void DiagramGridLayout::sizeShape(FXGShape& shape, const Xml& artwork, const Xml& item)
{
    const double share = _settings.diagramAlignment == STR_OVERLAPPING ? 1 : placeHolderShareOf(item);
    // A custom image is fitted to the picture's place, or to the whole region if no place was
    // split off. The holder's share applies only to the other shapes.
    const QSizeF pictureBox = _settings.isImagePlaceHolder ? _imagePlaceHolder : _region.size();
    fitShape(shape, artwork, item, defaultPropertiesOf(item), isCustomImage(item) ? pictureBox : shapeBoxOf(item) * share);
}

void DiagramGridLayout::updatePNGShapeProperties(PNGShape& shape, const Xml& xmlFXG, const Xml& item)
{
    fitBitmap(shape, xmlFXG, shapeBoxOf(item) * placeHolderShareOf(item));
}

void DiagramGridLayout::updateSWFProperties(SWFLoader& clip, const Xml& item)
{
    resize(clip, sizeOf(sizingSlotOf(item)));
}

void DiagramGridLayout::updateGridProperties(Grid& grid, const Xml& item)
{
    resize(grid, sizeOf(sizingSlotOf(item)));
}

// The width depends on the side that the caption takes, while the height is that of the cell. In a
// region 600 wide, a cell from 100 to 500 leaves 100 on its left and 100 on its right, and 400 for
// a caption above or below. A cell that names no side gives no box.
std::optional<QSizeF> DiagramGridLayout::captionBoxOf(const Xml& item) const
{
    const NodeCell* cell = captionCellOf(nodeOf(item) - 1);
    if (!cell)
        return {};
    const QRectF& box = cell->box;
    const double centred = _region.width() - 2 * box.x();
    if (cell->highlight == LEFT)
        return QSizeF(box.x(), box.height());
    if (cell->highlight == RIGHT) {
        // A lone node's caption cell is the caption's own place, so it is measured from its left
        // edge: 500 instead of 100 for a cell from 100 to 500 in a region 600 wide.
        const double beside = _region.width() - (_settings.noOfNodes == 1 ? box.left() : box.right());
        // If the cell reaches the region's right edge, nothing is left beside it, and the width
        // between equal margins is used instead.
        return QSizeF(beside > 0 ? beside : centred, box.height());
    }
    if (cell->highlight == TOP || cell->highlight == BOTTOM)
        return QSizeF(centred, box.height());
    return {};
}

void DiagramGridLayout::updateTextProperties(TextElement& text, const Xml& item, const ElementMap& elements)
{
    if (item.attribute(PROP_TYPE) == STR_HIGHLIGHT) {
        // Captions without a box keep to their present size, less the same 3 percent.
        setTextBox(text, item, captionBoxOf(item).value_or(QSizeF(text.width(), text.height())) * 0.97);
        return;
    }
    // A text inside a holder is bound by that holder, so this comes before any slot is looked up.
    if (const std::optional<QSizeF> box = textBoxInHolder(item, elements)) {
        setTextBox(text, item, *box);
        return;
    }
    const Slot* slot = sizingSlotOf(item);
    if (Xml aligned = item; slot) {
        aligned.setAttribute(PROP_TEXT_ALIGN, slot->itemHAlign);
        aligned.setAttribute(PROP_TEXT_VALIGN, slot->itemVAlign);
    }
    setTextBox(text, item, sizeOf(slot));
}

// Placing

static void alignText(Control& element, const QString& hAlign, const QString& vAlign)
{
    if (TextHolder* text = as<TextHolder>(&element))
        text->align(hAlign, vAlign);
}

void DiagramGridLayout::positionNodeItems(const Xml& metadata, const ElementMap& elements)
{
    using enum LayoutItem::Role;
    for (const QList<LayoutItem>& items : itemsByNode(metadata, elements, _settings.noOfNodes)) {
        // The index counts all items of the node, also those without an element, so that a missing
        // one leaves its slot empty and the rest stay in theirs.
        for (int slot = 0; slot < items.size(); ++slot) {
            const LayoutItem& item = items[slot];
            if (!item.element)
                continue;
            // Custom holders are passed over here, as are item clips and items of other kinds.
            if (item.role == Holder && item.type != STR_CUSTOMHOLDER)
                placeHolder(item, elements, slot);
            else if (item.role == Text)
                positionTextField(item, slot);
            else if (item.role == Caption)
                positionHighlightTextField(item);
            else if (item.role == Connector)
                positionSWF(item, slot);
        }
    }
}

void DiagramGridLayout::positionPlaceHolder(const Xml& item, const ElementMap& elements, int nodeOrder)
{
    if (const LayoutItem holder(item, elements); holder.element)
        placeHolder(holder, elements, nodeOrder);
}

void DiagramGridLayout::placeHolder(const LayoutItem& item, const ElementMap& elements, int slotIndex)
{
    Control& holder = *item.element;
    const bool isAdditional = isAdditionalItem(item.xml);
    const NodeCell* cell = isAdditional ? additionalCell() : cellOfNode(item.node);
    holder.nodeOrder = isAdditional ? 0 : slotIndex;
    // A custom image may be shown without a cell, because it can stand in the picture's place
    // instead.
    holder.setVisible(isShown(item) && (cell || item.isCustomImage));
    if (item.isCustomImage && _settings.isImagePlaceHolder)
        moveTo(holder, imageCorner());

    const Slot* slot = slotOf(cell, holder.nodeOrder);
    if (!slot)
        return;
    // The order matters: the holder is placed upright, its children are laid out against that
    // position, and the turn comes last because it shifts the holder's origin.
    moveTo(holder, alignedIn(slot->box, shownSize(holder), slot->itemHAlign, slot->itemVAlign).topLeft());
    positionShapeChildren(item.xml, holder, elements);
    turnAboutCentre(holder, measureOf(item.xml, u"rotation"_s));
}

void DiagramGridLayout::positionTextField(const LayoutItem& item, int slotIndex)
{
    const NodeCell* cell = cellOfNode(item.node);
    item.element->nodeOrder = slotIndex;
    item.element->setVisible(cell && isShown(item));
    if (const Slot* slot = slotOf(cell, slotIndex)) {
        // The top left corner is enough, as the alignment happens inside the text holder.
        moveTo(*item.element, slot->box.topLeft());
        alignText(*item.element, slot->itemHAlign, slot->itemVAlign);
    }
}

void DiagramGridLayout::positionHighlightTextField(const LayoutItem& item)
{
    const NodeCell* cell = cellOfNode(item.node);
    if (!cell)
        return;
    struct Side {
        QString name;
        QPointF position;
        QString hAlign;
        QString vAlign;
    };
    const QRectF& box = cell->box;
    // Each side gives the corner where the caption starts and an alignment that pulls the words
    // towards the node. A caption on the left starts at 0 and is aligned right; one on top starts
    // a whole cell height higher and is aligned to the bottom.
    const Side sides[] = {
        { LEFT, { 0, box.y() }, RIGHT, u"middle"_s },
        { RIGHT, box.topRight(), LEFT, u"middle"_s },
        { TOP, { box.x(), box.y() - box.height() }, CENTER, BOTTOM },
        { BOTTOM, box.bottomLeft(), CENTER, TOP },
    };
    if (const Side* side = std::ranges::find(sides, cell->highlight, &Side::name); side != std::end(sides)) {
        // Together with the 3 percent taken off in updateTextProperties this leaves a small
        // margin: a place from 200 to 300 becomes a box 97 wide at 203.
        moveTo(*item.element, side->position * 1.015);
        alignText(*item.element, side->hAlign, side->vAlign);
    }
    // Must follow the side's move, which it replaces: a lone node's caption goes to its own cell
    // but keeps the alignment of the side.
    if (const NodeCell* own = captionCellOf(item.node); own != cell)
        moveTo(*item.element, own->box.topLeft());
}

// A connector stands before its node. In a reversed grid that is with the former one, and it points back.
void DiagramGridLayout::positionSWF(const LayoutItem& item, int slotIndex)
{
    // In a reversed grid of 4 nodes, the connector of node 2 uses node 1, which is cell 4 - 1 - 1
    // = 2. Node 0 then has no former node, gets no cell, and its connector is hidden.
    const NodeCell* cell = cellOfNode(_settings.isDiagramReverse ? item.node - 1 : item.node);
    item.element->nodeOrder = slotIndex;
    item.element->setVisible(cell && !_settings.isAnimationPlaying);
    const Slot* slot = slotOf(cell, slotIndex);
    if (!slot)
        return;
    // A connector animated as a whole starts at the edge of its slot along its direction, which is
    // read from its name; otherwise the slot's own alignment counts.
    const bool isStretched = attributeOr(item.xml, PROP_ANIMATE_ELEMENT, STR_INDIVIDUAL) != STR_INDIVIDUAL;
    const QString direction = isStretched ? partOf(item.xml.attribute(PROP_NAME), 1) : QString();
    const QString& hAlign = direction == STR_HORIZONTAL ? LEFT : slot->itemHAlign;
    const QString& vAlign = direction == STR_VERTICAL ? TOP : slot->itemVAlign;
    moveTo(*item.element, alignedIn(slot->box, item.movieSize(), hAlign, vAlign).topLeft());
    // Clears the turn of an earlier pass, since the grid may have been reversed then and the next
    // step turns only when it is now.
    item.element->setRotation(0);
    if (_settings.isDiagramReverse)
        turnAbout(*item.element, 180, QRectF({}, item.movieSize()).center());
}

} // namespace rillex::diagrams
