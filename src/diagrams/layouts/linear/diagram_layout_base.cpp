// The areas of a linear diagram, and the sizes of its elements.

#include "diagrams/layouts/linear/diagram_layout_base.h"

#include "diagrams/data/item_order.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/grid.h"
#include "diagrams/elements/png_shape.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/shape_fit.h"

namespace rillex::diagrams {

// Divides the diagram's box between picture, nodes and connectors, and sizes every element from
// these areas. The constructor fixes the arrangement, processLayout() works out the areas once,
// and the sizing methods then only read them, so it has to run first. Lengths are kept as main and
// cross, which lets one calculation serve rows and columns; _axes turns them into widths and
// heights at the end. Two later steps, updateTextArea() and makeRoomForWords(), adjust texts that
// already exist.
DiagramLayoutBase::DiagramLayoutBase(const LayoutSettings& settings)
    : DiagramLayout(settings),
      _axes(runsAcross(settings.diagramSubType) ? Qt::Horizontal : Qt::Vertical),
      _nodeCount(settings.noOfNodes),
      _hasAxis(runsAcross(settings.diagramSubType) || runsDown(settings.diagramSubType)),
      _isDiagonal(settings.diagramSubType == STR_DIAGONAL_BOTTOM_TO_TOP || settings.diagramSubType == STR_DIAGONAL_TOP_TO_BOTTOM),
      _isOverlapping(settings.diagramAlignment == STR_OVERLAPPING),
      _isGraded(settings.diagramAlignment == STR_ASCENDING_ORDER || settings.diagramAlignment == STR_DESCENDING_ORDER),
      _imageAt([&] {
          // Sides are read relative to the main axis: "left" is MainStart in a row but CrossStart
          // in a column. A value that matches no side, such as an empty one, also ends as
          // CrossStart. The lambda may use _axes because the class declares it before _imageAt.
          const QString& side = settings.imagePlacement;
          if (side == (_axes.isHorizontal() ? STR_LEFT : STR_TOP))
              return ImageAt::MainStart;
          if (side == (_axes.isHorizontal() ? STR_RIGHT : STR_BOTTOM))
              return ImageAt::MainEnd;
          return side == (_axes.isHorizontal() ? STR_BOTTOM : STR_RIGHT) ? ImageAt::CrossEnd : ImageAt::CrossStart;
      }()),
      _band(_axes.of(QSizeF(settings.width, settings.height)))
{
    if (settings.diagramNodeOrder.isEmpty())
        return;
    // Only the first field of each entry counts. removeDuplicates() keeps the first occurrence, so
    // the ids stay in the order of the setting.
    for (const QStringList& fields : DiagramUtils::itemOrderEntries(DiagramUtils::orderOfNode(settings.diagramNodeOrder, 1)))
        _orderedIds.append(fields.first());
    _orderedIds.removeDuplicates();
}

// Areas

void DiagramLayoutBase::processLayout(const Xml& metadata)
{
    if (_settings.diagramType == STR_LINEAR && _hasAxis)
        calculateArea(metadata);
}

// Each step reads what the one before has written: the picture shortens _band, the node areas
// divide _band, and the holders are cut from a node area. _band is shortened in place, so a second
// call would take the picture's room twice.
void DiagramLayoutBase::calculateArea(const Xml& metadata)
{
    if (_settings.isImagePlaceHolder)
        makeRoomForImage(metadata);
    cutNodeAreas();
    cutHolders();

    // Shapes are about square: where their areas are longer than deep, they would not touch.
    if (_isOverlapping && _nodeCount > 1 && _placeHolder.main > _placeHolder.cross) {
        // With 3 nodes, holders 100 deep and 20 percent, the span is 270, the overlap 54 in all
        // and 27 at each joint, and a node 108 long: 3 * 108 - 2 * 27 = 270.
        overlapNodesOver(_placeHolder.cross * _nodeCount * 0.9);
        if (_axes.isVertical())
            _nodeArea.main = (_band.main + _overlapPercentage) / _nodeCount;
        // Holders, texts and padding depend on the node's length and the overlap, which have both
        // just changed.
        cutHolders();
    }

    // Alternating nodes take the whole step. On a diagonal it is the distance from the first node
    // to the last: a step of 30 gives 4 nodes 10 each.
    const double step = _nodeArea.cross * _settings.controlPercent / 100;
    if (_nodeCount > 1 && _settings.diagramAlignment == STR_ALTERNATIVE)
        _diagonalGap = step;
    else if (_nodeCount > 1 && _isDiagonal)
        _diagonalGap = step / (_nodeCount - 1);
    if (_isGraded)
        gradeNodes();
}

// In a box that is higher than wide, a picture at the side leaves more of the width to the texts.
void DiagramLayoutBase::makeRoomForImage(const Xml& metadata)
{
    const bool isAtEnd = _imageAt == ImageAt::MainStart || _imageAt == ImageAt::MainEnd;
    // Left and right are the main ends of a row but the cross sides of a column, so the two flags
    // agree exactly when the picture stands at the left or right.
    const bool isAtSide = isAtEnd == _axes.isHorizontal();
    const double narrowness = isAtSide && _settings.height > 0 ? std::min(_settings.width / _settings.height, 1.0) : 1;
    double& shortened = isAtEnd ? _band.main : _band.cross;
    const double widest = 0.8 * shortened;
    _imagePlaceholderGap = _settings.isLayoutGap ? widest * 0.03 : 0;
    // From a band of 1000, at most 800 can go. The gap takes 24 of it, and an image share of 0.5
    // takes 388 of the other 776, which leaves the nodes 588. In a box of 300 by 600, a picture at
    // the side gets half of that 388.
    const double taken = (widest - _imagePlaceholderGap) * imageShareOf(metadata) * narrowness;
    shortened -= taken + _imagePlaceholderGap;
    _imagePlaceHolder = isAtSide ? QSizeF(taken, _settings.graphicHeight) : QSizeF(_settings.width, taken);
}

void DiagramLayoutBase::cutNodeAreas()
{
    const bool areSeveral = _nodeCount > 1;
    const bool isStaggered = _isDiagonal || _settings.diagramAlignment == STR_ALTERNATIVE;
    // The quarter of the depth that is held back is where staggered nodes take their steps.
    _nodeArea = { divided(_band.main, _nodeCount), _band.cross * (areSeveral && isStaggered ? 0.75 : 1) };

    // Connectors come before overlap: with both set, the nodes are not overlapped here. Graded
    // nodes are left out because gradeNodes() gives their connectors the gaps between them. In a
    // row of 1000 with 3 nodes, the nodes keep 700, and 300 goes to 2 connectors of 150, or to 4
    // of 75 when the edges have one too.
    if (areSeveral && _settings.isAnimateElement && !_isGraded) {
        const double share = _axes.isHorizontal() ? 0.3 : 0.25;
        _nodeArea.main *= 1 - share;
        _connectorRoom.main = _band.main * share / (_nodeCount + (_settings.isAnimateElementEdges ? 1 : -1));
        _connectorRoom.cross = _axes.isHorizontal() ? _band.cross : _nodeArea.cross;
    } else if (areSeveral && _isOverlapping) {
        overlapNodesOver(_band.main);
    } else if (isList()) {
        _nodeArea.main *= 0.9;
    }

    if (_nodeCount == 1) {
        // The height on screen is the cross side of a row and the main side of a column.
        // captionSizeOf() needs it uncut, so it is stored before the caption's fifth goes.
        double& height = _axes.isHorizontal() ? _nodeArea.cross : _nodeArea.main;
        _oneNodeHeight = height;
        height *= 0.8;
    }
}

// Needs at least two nodes, as it divides by the number of joints. The nodes grow so that they
// still fill the span: 3 nodes over 600 at 20 percent overlap by 60 and are 240 long.
void DiagramLayoutBase::overlapNodesOver(double span)
{
    _overlapPercentage = span * _settings.controlPercent / 100;
    _numOverlap = _overlapPercentage / (_nodeCount - 1);
    _nodeArea.main = (span + _overlapPercentage) / _nodeCount;
}

void DiagramLayoutBase::cutHolders()
{
    // Two percent of the depth for each space between items: 3 items in a depth of 200 give up 8,
    // and the shares below divide 192. With one item or none there is no gap.
    _gap = _settings.isLayoutGap ? _nodeArea.cross * 0.02 * std::max(_settings.noOfItems - 1, 0) : 0;
    _textPadding = (_nodeArea.main - _numOverlap) * 0.05;
    const double depth = _nodeArea.cross - _gap;
    _placeHolder = { _nodeArea.main, depth * getPlaceHolderPercentage() };
    _textHolder = { _nodeArea.main - _numOverlap - 2 * _textPadding, depth * getTextHolderPercentage() };
}

// What the smaller nodes leave is spread before, between and after them.
void DiagramLayoutBase::gradeNodes()
{
    double taken = 0;
    for (int node = 0; node < _nodeCount; ++node)
        taken += _nodeArea.main * gradedShareOf(node);
    // Three nodes of 200 in a band of 600 shrink to 200, 150 and 100. The 150 left over makes four
    // gaps of 37.5, and these also become the connectors' length.
    _numAscDesGap = (_band.main - taken) / (_nodeCount + 1);
    if (_nodeCount > 1 && _settings.isAnimateElement)
        _connectorRoom = { _numAscDesGap, _axes.isHorizontal() ? _band.cross : _nodeArea.cross };
}

double DiagramLayoutBase::gradedShareOf(int node) const
{
    // A row belongs to a number of nodes, a column to the place counted from the largest. A lone
    // graded node still gives up 5 percent.
    static constexpr double percents[6][6] = {
        { 95 },
        { 100, 50 },
        { 100, 75, 50 },
        { 100, 83.4, 66.8, 50 },
        { 100, 87.5, 75, 65.5, 50 },
        { 100, 90, 80, 70, 60, 50 },
    };
    if (!_isGraded)
        return 1;
    if (node < 0 || node >= _nodeCount)
        return 0;
    const int place = _settings.diagramAlignment == STR_DESCENDING_ORDER ? node : _nodeCount - 1 - node;
    // Beyond six nodes the share falls evenly from 1 to a half: of 9 nodes, the one at place 4
    // gets 0.75. Ascending order counts the places from the last node.
    return _nodeCount > std::ssize(percents) ? 1 - 0.5 * place / (_nodeCount - 1) : percents[_nodeCount - 1][place] / 100;
}

// Only a picture at the start of an axis pushes the band along. One at the end merely makes it
// shorter.
AxisPair DiagramLayoutBase::imageOffset() const
{
    const AxisPair image = _axes.of(_imagePlaceHolder);
    return { _imageAt == ImageAt::MainStart ? image.main + _imagePlaceholderGap : 0,
        _imageAt == ImageAt::CrossStart ? image.cross + _imagePlaceholderGap : 0 };
}

// Sizes

void DiagramLayoutBase::sizeShape(FXGShape& shape, const Xml& artwork, const Xml& item)
{
    const double share = _isOverlapping ? 1 : _isGraded ? gradedShareOfShape(nodeOf(item) - 1) : placeHolderShareOf(item);
    AxisPair granted = _axes.of(holderBoxOf(item) * share);
    // The shape is told the size of the box that the pair shares before its own part is cut from
    // the length.
    if (isPaired(item)) {
        shape.placeHolderWidth = _axes.size(granted).width();
        shape.placeHolderHeight = _axes.size(granted).height();
        granted.main *= pairShareOf(item);
    }

    // The granted box already contains the share, so the share is handed on separately only for an
    // item with a placeholder size of its own.
    QSizeF box = ownSizeOr(item, _axes.size(granted), item.attribute(PROP_PLACEHOLDER_SIZE).isEmpty() ? 1 : share);
    // These two replace the box worked out above, an item's own size included. A custom holder is
    // measured by the whole band, not by a node.
    if (item.attribute(PROP_TYPE) == STR_CUSTOMHOLDER)
        box = _axes.size(_band) * share;
    else if (_settings.isImagePlaceHolder && isCustomImage(item))
        box = _imagePlaceHolder;
    fitShape(shape, artwork, item, defaultPropertiesOf(item), box);
}

void DiagramLayoutBase::updatePNGShapeProperties(PNGShape& shape, const Xml& xmlFXG, const Xml& item)
{
    fitBitmap(shape, xmlFXG, ownSizeOr(item, holderBoxOf(item) * placeHolderShareOf(item)));
}

void DiagramLayoutBase::updateSWFProperties(SWFLoader& clip, const Xml& item)
{
    // Clips that are not items are connectors, and get the room between nodes.
    if (item.attribute(PROP_TYPE) != STR_ITEM_SWF) {
        resize(clip, ownSizeOr(item, _axes.size(_connectorRoom)));
        return;
    }
    const QSizeF box = holderBoxOf(item) / 2 * placeHolderShareOf(item, 100);
    // A clip that will be turned by a quarter swaps its sides first, so that it fits its box once
    // turned.
    resize(clip, turnsItemClip(item) ? box.transposed() : box);
}

void DiagramLayoutBase::updateGridProperties(Grid& grid, const Xml& item)
{
    resize(grid, ownSizeOr(item, holderBoxOf(item) * placeHolderShareOf(item)));
}

void DiagramLayoutBase::updateTextProperties(TextElement& text, const Xml& item, const ElementMap& elements)
{
    const std::optional<QSizeF> inHolder = textBoxInHolder(item, elements);
    // In a linear diagram a highlight text is a caption, sized by the free room beside its node.
    // Without an axis there is no such room, and it keeps its size.
    if (item.attribute(PROP_TYPE) != STR_HIGHLIGHT || _settings.diagramType != STR_LINEAR)
        setTextBoxWithHeight(text, item, ownSizeOr(item, inHolder ? *inHolder : textBoxOf(item)));
    else if (_hasAxis)
        resize(text, captionSizeOf(nodeOf(item) - 1));
}

void DiagramLayoutBase::updateTextArea(const Xml& metadata, const ElementMap& elements)
{
    if (!_isGraded)
        widenTexts(itemsByNode(metadata, elements, _nodeCount));
}

// Where a word is too long for a row's nodes, their texts reach below the connectors, or as far as their nodes.
void DiagramLayoutBase::makeRoomForWords(const Xml& metadata, const ElementMap& elements)
{
    constexpr double farthest = 20; // the first and the last text leave the diagram's box
    if (_axes.isVertical() || _isGraded)
        return;
    QList<TextHolder*> texts;
    for (const Node& items : itemsByNode(metadata, elements, _nodeCount)) {
        for (const LayoutItem& item : items) {
            if (auto* text = as<TextHolder>(item.element);
                text && item.role == Role::Text && text->isFittedByDiagram() && !item.xml.hasAttribute(PROP_W))
                texts.append(text);
        }
    }
    const auto widen = [&](double farthestReach) {
        for (TextHolder* text : std::as_const(texts)) {
            const double usual = textBoxOf(text->data()).width();
            const double besideText = _nodeArea.main - _numOverlap - usual;
            // With connectors 30 long, a text of 100 may gain 15 on each side; 60 would allow 30,
            // which the limit cuts to 20. Without connectors, only a text that takes more than two
            // thirds of its node grows, up to the node's full length.
            const double reach = _connectorRoom.main > 0 ? _connectorRoom.main / 2 : besideText < usual / 2 ? besideText / 2 : 0;
            const double width = usual + 2 * std::min(reach, farthestReach);
            if (text->width() == width)
                continue;
            setTextBox(*text, text->data(), { width, text->height() });
            text->reDrawText();
        }
    };
    // Back to the usual width first, so that the test below does not judge texts that an earlier
    // run has widened.
    widen(0);
    const bool isConnected = _connectorRoom.main > 0; // between others, texts that reach so far almost touch
    // One such text is enough to widen them all, which keeps the row even.
    if (std::ranges::any_of(texts, isConnected ? &TextHolder::isShrunkToFit : &TextHolder::isHardToRead))
        widen(farthest);
}

void DiagramLayoutBase::setTextDepth(const LayoutItem& item, double depth) const
{
    // Only the depth changes, and a negative one becomes 0. Without an axis the box keeps its
    // size, but the text is still redrawn.
    const AxisPair box = _axes.extentOf(item.text());
    setTextBox(item.text(), item.xml, _axes.size({ box.main, _hasAxis ? std::max(depth, 0.0) : box.cross }));
    item.text().reDrawText();
}

} // namespace rillex::diagrams
