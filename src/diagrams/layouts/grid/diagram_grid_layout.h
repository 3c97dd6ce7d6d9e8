#pragma once

#include "diagrams/layouts/diagram_layout.h"

namespace rillex::diagrams {

// Takes all geometry from two catalogues: a diagram layout cuts the box into a cell for each node, and a node layout cuts each
// cell into a slot for each item.
class DiagramGridLayout : public DiagramLayout {
public:
    struct Slot {
        QRectF box; // in the layout's coordinates
        QString itemHAlign;
        QString itemVAlign;
    };
    struct NodeCell {
        const Slot* slot(int index) const;

        QRectF box;
        QString highlight; // the side of the node's caption
        QHash<int, Slot> itemSlots;
    };

    explicit DiagramGridLayout(const LayoutSettings& settings) : DiagramLayout(settings) {}

    void processLayout(const Xml& metadata) override;
    const QList<NodeCell>& arrNodeLayout() const { return _arrNodeLayout; }

    void updatePNGShapeProperties(PNGShape& shape, const Xml& xmlFXG, const Xml& item) override;
    void updateSWFProperties(SWFLoader& clip, const Xml& item) override;
    void updateGridProperties(Grid& grid, const Xml& item) override;
    void updateTextProperties(TextElement& text, const Xml& item, const ElementMap& elements) override;

    void positionNodeItems(const Xml& metadata, const ElementMap& elements) override;
    void positionPlaceHolder(const Xml& item, const ElementMap& elements, int nodeOrder) override;

protected:
    void sizeShape(FXGShape& shape, const Xml& artwork, const Xml& item) override;

private:
    QString nodeLayoutOfCell(int index) const;
    const NodeCell* cellOfNode(int node) const; // from 0
    const NodeCell* captionCellOf(int node) const;
    const NodeCell* additionalCell() const;

    const Slot* sizingSlotOf(const Xml& item) const;
    QSizeF shapeBoxOf(const Xml& item) const;
    std::optional<QSizeF> captionBoxOf(const Xml& item) const;

    void placeHolder(const LayoutItem& item, const ElementMap& elements, int slotIndex);
    void positionTextField(const LayoutItem& item, int slotIndex);
    void positionHighlightTextField(const LayoutItem& item);
    void positionSWF(const LayoutItem& item, int slotIndex);

    Xml _xmlMetaData;
    QRectF _region; // what the picture leaves to the cells
    QList<NodeCell> _arrNodeLayout;
    QList<NodeCell> _arrAdditionalItemLayout;
};

} // namespace rillex::diagrams
