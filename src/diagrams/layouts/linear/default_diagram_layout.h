#pragma once

#include "diagrams/layouts/linear/diagram_layout_base.h"

namespace rillex::diagrams {

// The items of a node follow each other, each in a slot as deep as the deepest item that any node has there. It also places
// the items of a free diagram, where they say.
class DefaultDiagramLayout : public DiagramLayoutBase {
public:
    explicit DefaultDiagramLayout(const LayoutSettings& settings) : DiagramLayoutBase(settings) {}

protected:
    QSizeF holderBoxOf(const Xml&) const override { return _axes.size(_placeHolder); }
    QSizeF textBoxOf(const Xml& item) const override;
    double gradedShareOfShape(int node) const override { return gradedShareOf(node); }
    bool turnsItemClip(const Xml& item) const override;
    void widenTexts(const QList<Node>& nodes) override;

    double placeNodes(const QList<Node>& nodes) override;
    void placeInNode(const LayoutItem& item) override;
    void alignNode(const Lane& lane, const Node& items) override;

    bool centresFreeItems() const override { return true; }
    QPointF imagePosition() const override;
    double firstLaneStart() const override;
    double laneCrossStart(double depth) const override;
    double pairGapOf(const LayoutItem&) const override { return itemGap(); }
    double dividedPairShift() const override { return _axes.isHorizontal() ? _numOverlap : 0; }

private:
    struct Slot {
        double start = 0;
        double depth = 0;
    };

    static bool opensSlot(const LayoutItem& item);
    double itemGap() const;
    void placeHolder(const LayoutItem& item);
    void measure(const LayoutItem& item, double depth, double listHeight);
    int anchorIndexIn(const QList<Node>& nodes) const;

    double listCentring() const { return isList() ? bandCentring() : 0; }
    void alignHolder(const Lane& lane, const LayoutItem& item, Slot slot) const;
    void alignText(const Lane& lane, const LayoutItem& item, Slot slot) const;
    double alignItemClip(const Lane& lane, const LayoutItem& item, Slot slot) const;
    void alignOwnCaption(const Lane& lane, TextElement& caption, double nodeBottom) const;

    QHash<int, double> _slotDepths;
    double _nodeStart = 0; // of the next item in the first pass
    int _anchorIndex = -1; // of the item in each node that the connectors join
};

} // namespace rillex::diagrams
