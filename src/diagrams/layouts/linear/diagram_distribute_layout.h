#pragma once

#include "diagrams/layouts/linear/banded_layout.h"

namespace rillex::diagrams {

// One item spans the whole length of its node: the one whose entry says "distribute". The items before it lie side by side in a
// band of their own, and so do those after it.
class DiagramDistributeLayout : public BandedLayout {
public:
    explicit DiagramDistributeLayout(const LayoutSettings& settings) : BandedLayout(settings) {}

    void processLayout(const Xml& metadata) override;

protected:
    void widenTexts(const QList<Node>& nodes) override;
    double placeNodes(const QList<Node>& nodes) override;
    void alignNode(const Lane& lane, const Node& items) override;

    bool centresTextInBox() const override { return _settings.noOfItems <= 2; }
    void measure(const LayoutItem& item, const Entry& entry, AxisPair extent) override;
    double runShift() const override { return divided(_axes.isHorizontal() ? _numOverlap : -_numOverlap, _nodeCount); }

private:
    void alignItem(Walk& walk, const LayoutItem& item, double bandStart, double bandDepth);

    int _bandCount = 2;
};

} // namespace rillex::diagrams
