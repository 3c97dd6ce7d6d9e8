#pragma once

#include "diagrams/layouts/circular/text_anchors.h"
#include "diagrams/layouts/diagram_layout.h"

namespace rillex::diagrams {

// Nodes around a circle, with their texts outside it and perhaps a common shape in the middle.
class DiagramCircularLayout : public DiagramLayout {
public:
    explicit DiagramCircularLayout(const LayoutSettings& settings) : DiagramLayout(settings) {}

    void processLayout(const Xml& metadata) override;
    const QRectF& objDiagramArea() const { return _circle.diagramArea; } // both are null before that
    const QRectF& objNetworkArea() const { return _circle.networkArea; }

    void updatePNGShapeProperties(PNGShape& shape, const Xml& xmlFXG, const Xml& item) override;
    void updateSWFProperties(SWFLoader& clip, const Xml& item) override;
    void updateGridProperties(Grid& grid, const Xml& item) override; // but grids get no place here
    void updateTextProperties(TextElement& text, const Xml& item, const ElementMap& elements) override;
    void updateTextArea(const Xml& metadata, const ElementMap& elements) override;
    void makeRoomForWords(const Xml& metadata, const ElementMap& elements) override;

    void positionNodeItems(const Xml& metadata, const ElementMap& elements) override;
    void updateTextPosition(const Xml& metadata, const ElementMap& elements) override;
    void positionPlaceHolder(const Xml& item, const ElementMap& elements, int nodeOrder) override;

protected:
    void sizeShape(FXGShape& shape, const Xml& artwork, const Xml& item) override;

private:
    using Nodes = QList<QList<LayoutItem>>;

    double nodeShapeSideOf(const Xml& item) const;
    std::optional<TextAnchors> anchorsOf(int node) const;
    std::optional<TextAnchors::TextBox> getAllTextProperties(const Xml& item) const;
    double shownHeightOf(const Xml& item, const ElementMap& elements) const;

    void placeHolder(const LayoutItem& item, const ElementMap& elements, int nodeOrder);
    void updateCommonShapeProperties(Control& shape);
    void placeSegment(const LayoutItem& item);
    void positionTextField(const LayoutItem& item, int nodeOrder);
    void positionHighlightTextField(const LayoutItem& item);
    void restackTexts(const QList<LayoutItem>& items);

    void positionSWF(const LayoutItem& item, int nodeOrder);
    void updateAnimateElement(const Nodes& nodes);
    void layConnector(const LayoutItem& item);
    std::optional<QRectF> placedBoxOf(int node) const;

    Circle _circle;
    QHash<int, QRectF> _arrPlaceHolder; // where the nodes' shapes were put, by node from 0
    std::optional<QRectF> _commonBox;
    QHash<int, double> _lostHeights; // of texts that would leave the diagram, by node from 0
    QHash<int, double> _arrNodePlaceHolder; // the side of the square around such a shape that texts keep out of
};

} // namespace rillex::diagrams
