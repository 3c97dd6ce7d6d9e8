#pragma once

#include "diagrams/layouts/diagram_layout.h"
#include "diagrams/layouts/linear/axes.h"

namespace rillex::diagrams {

// What the linear layouts share. The band that the picture leaves is cut into equal node areas, with room for connectors
// between them or with an overlap. Items are placed in two passes: the first puts each into its node's area and measures it,
// the second lines the nodes up by these measures. Then come the pairs of holders, and last the connectors.
//
// Nodes are counted from 0. A length lies along the main axis, a depth across it.
class DiagramLayoutBase : public DiagramLayout {
public:
    void processLayout(const Xml& metadata) override;
    double nodeAreaWidth() const { return _axes.size(_nodeArea).width(); }
    double nodeAreaHeight() const { return _axes.size(_nodeArea).height(); }
    double numOverlap() const { return _numOverlap; }

    void updatePNGShapeProperties(PNGShape& shape, const Xml& xmlFXG, const Xml& item) override;
    void updateSWFProperties(SWFLoader& clip, const Xml& item) override;
    void updateGridProperties(Grid& grid, const Xml& item) override;
    void updateTextProperties(TextElement& text, const Xml& item, const ElementMap& elements) override;

    void updateTextArea(const Xml& metadata, const ElementMap& elements) override;
    void makeRoomForWords(const Xml& metadata, const ElementMap& elements) override;
    void positionNodeItems(const Xml& metadata, const ElementMap& elements) override;
    void positionPlaceHolder(const Xml& item, const ElementMap& elements, int nodeOrder) override;

protected:
    using Role = LayoutItem::Role;
    using Node = QList<LayoutItem>;

    // Where the second pass puts a node.
    struct Lane {
        int node;
        double start; // of a graded node or a list's row; otherwise what all items move by
        double length; // of a graded node or a list's row
        double crossStart;
    };

    explicit DiagramLayoutBase(const LayoutSettings& settings);

    // What a layout grants its items
    virtual QSizeF holderBoxOf(const Xml& item) const = 0;
    virtual QSizeF textBoxOf(const Xml& item) const = 0;
    virtual double gradedShareOfShape(int node) const = 0; // of its box
    virtual bool turnsItemClip(const Xml& item) const = 0; // by a quarter
    virtual void widenTexts(const QList<Node>& nodes) = 0;

    // Its passes. The first one answers the depth of a node's items, and notes the rows of a list.
    virtual Node getXMLNodeItems(const Node& items) const;
    virtual double placeNodes(const QList<Node>& nodes) = 0;
    virtual void placeInNode(const LayoutItem& item) = 0; // a holder, a text or an item's clip, on behalf of placeItem()
    virtual void alignNode(const Lane& lane, const Node& items) = 0;

    // Where it differs from the others
    virtual bool centresFreeItems() const { return false; } // not only their clips and captions
    virtual QPointF imagePosition() const;
    virtual double firstLaneStart() const;
    virtual double laneCrossStart(double depth) const;
    virtual double pairGapOf(const LayoutItem& mainHolder) const = 0;
    virtual double dividedPairShift() const { return 0; }

    // The arrangement
    bool isList() const { return _axes.isVertical() && _settings.isListCategory && !_isGraded && !_isOverlapping; }
    bool isPaired(const Xml& item) const; // a main holder or its additional one
    int positionOf(int node) const { return _settings.isDiagramReverse ? _nodeCount - 1 - node : node; }
    double gradedShareOf(int node) const; // 1 unless the nodes are graded
    double areaStartOf(int node) const { return (_nodeArea.main + _connectorRoom.main - _numOverlap) * positionOf(node); }
    double bandCentring() const;
    std::optional<double> staggerOf(int node) const; // its step to the side; nothing where it takes none
    void overlapNodesOver(double span);

    // For the first pass
    void placeItem(const LayoutItem& item, int nodeOrder);
    double holderStartIn(int node, double boxLength, double length) const;
    double textStartIn(int node, double boxLength, double length) const;
    double firstStaggerOf(int node) const;
    double depthOf(const LayoutItem& holder) const; // of a pair, the greater one
    double pairLengthOf(int node) const { return _pairs.value(node).summedLength; }
    void noteListHeight(int node, double height);
    double itemClipLengthOf(const LayoutItem& item) const; // the one by which it is centred

    // For the second pass: final coordinates, and what is measured from the start of a slot or band of that depth
    static bool standsInNode(const LayoutItem& item);
    double alignedMain(const Lane& lane, const Control& element, double length) const;
    double holderInset(const LayoutItem& item, double slotDepth) const;
    double staggeredHolderInset(const LayoutItem& item, double slotDepth, double unstaggered) const;
    double textInset(const LayoutItem& item, double slotDepth) const;
    AxisPair numberAlignmentOf(const LayoutItem& item) const;
    QRectF nodeBoxOfText(const LayoutItem& item, double unalignedCross, double slotDepth) const;
    void alignCaption(const Lane& lane, TextElement& caption) const;
    void putCaptionBeside(const Lane& lane, TextElement& caption) const;
    void alignConnector(const Lane& lane, const LayoutItem& item, double crossCentre) const;

    void setTextDepth(const LayoutItem& item, double depth) const;

    // Where the picture stands, or would
    enum class ImageAt { MainStart, MainEnd, CrossStart, CrossEnd };
    AxisPair imageOffset() const; // by which it moves the band

    const Axes _axes;
    const int _nodeCount;
    const bool _hasAxis; // its sub type is one of the four linear ones
    const bool _isDiagonal;
    const bool _isOverlapping;
    const bool _isGraded;
    const ImageAt _imageAt;

    AxisPair _band;
    AxisPair _nodeArea;
    AxisPair _placeHolder;
    AxisPair _textHolder;
    AxisPair _connectorRoom;
    double _textPadding = 0; // at each end of a text
    double _gap = 0; // between all items of a node together
    double _numOverlap = 0;
    double _oneNodeHeight = 0; // before a lone node gave a fifth of it to its caption
    double _diagonalGap = 0; // the step from node to node that was asked for
    double _numAscDesGap = 0;

    // Of one run of the passes
    double _maxAreaDrawn = 0; // the far end of the last holder
    QHash<int, QRectF> _arrPlaceHolder; // what the connectors join
    double _step = 0; // of the diagonal gap, what there is room for

private:
    struct Pair {
        double depth = 0;
        double summedLength = 0;
    };
    struct Link;

    void sizeShape(FXGShape& shape, const Xml& artwork, const Xml& item) override;
    void calculateArea(const Xml& metadata);
    void makeRoomForImage(const Xml& metadata);
    void cutNodeAreas();
    void cutHolders();
    void gradeNodes();

    bool climbs() const;
    QPointF freeOrigin() const;
    bool placeFreely(const LayoutItem& item) const;
    bool placeBehindNodes(const LayoutItem& item) const;
    bool isClipShown(const LayoutItem& item) const;
    void positionLinearDiagram(const QList<Node>& nodes, double depth);
    void finishHolder(const LayoutItem& item, const ElementMap& elements);

    Node pairOf(const Node& items) const;
    double pairShareOf(const Xml& item) const;
    void measurePairs(const QList<Node>& nodes);
    void positionAdditionalItem(const QList<Node>& nodes);
    void arrangePair(const Node& pair, double greatestDepth) const;

    QSizeF captionSizeOf(int node) const;
    double captionPitch(bool isWholeShare) const;
    void positionHighlightTextField(const LayoutItem& item) const;

    void updateAnimateElement(const QList<Node>& nodes) const;
    void layConnector(const LayoutItem& item, bool isTrailing) const;
    std::optional<Link> linkOf(const LayoutItem& item, bool isTrailing, bool runsBackward) const;
    void stretchConnector(const LayoutItem& item, const Link& link, double overlay) const;
    void turnConnector(const LayoutItem& item, const Link& link) const;

    QStringList _orderedIds; // of the item order, the first where there are two
    double _overlapPercentage = 0; // of all nodes together, in pixels
    QHash<int, Pair> _pairs;
    QHash<int, double> _listHeights;
};

} // namespace rillex::diagrams
