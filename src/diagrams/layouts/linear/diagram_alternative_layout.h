#pragma once

#include "diagrams/layouts/linear/banded_layout.h"

namespace rillex::diagrams {

// Odd and even nodes each have an item order, so that their texts can take turns on both sides of a line. The entry that says
// "alternative" has the middle band. The others are stacked in the outer bands; in an order that also says "distribute", they
// lie side by side.
class DiagramAlternativeLayout : public BandedLayout {
public:
    explicit DiagramAlternativeLayout(const LayoutSettings& settings) : BandedLayout(settings) {}

    void processLayout(const Xml& metadata) override;

protected:
    void widenTexts(const QList<Node>& nodes) override;
    double placeNodes(const QList<Node>& nodes) override;
    void alignNode(const Lane& lane, const Node& items) override;

    bool centresTextInBox() const override { return _settings.noOfItems <= 2 || _settings.isDiagramReverse; }
    void measure(const LayoutItem& item, const Entry& entry, AxisPair extent) override;
    double runShift() const override { return _axes.isHorizontal() ? divided(-_numOverlap, _nodeCount) : 0; }

private:
    enum { Before, Middle, After };
    enum class Kind {
        Stacked,
        SideBySide, // the middle entry is the distributed one
        Split, // another one is: it spans its band, and the rest of the band lies side by side
    };

    // What one node has in one band.
    struct Filling {
        std::optional<Band> stack {};
        double aroundDistributed[3] = {}; // the depths before that entry, its own, and after it
    };

    static Kind kindOf(const Order& order);
    int counted(int entries) const;
    int countOfBand(const Order& order, int band) const;
    static int placeInBand(const Order& order, const Entry& entry); // from 1

    void cutBoxes(Order& order, double depth) const;
    void cutSideBySide(const Order& order, Entry& entry, double depth) const;
    void cutSplit(const Order& order, Entry& entry, double depth) const;
    void cutStacked(const Order& order, Entry& entry, double depth) const;

    double entryStartOf(const Lane& lane, const Entry& entry, double reached) const;
    double slackOf(int node, const Entry& entry) const;
    double outerInset(const LayoutItem& item, const Entry& entry) const;
    double alignItem(Walk& walk, const LayoutItem& item, const Entry& entry, double start);
    double alignOwnText(Walk& walk, const LayoutItem& item, const Entry& entry, double start) const;

    QHash<int, std::array<Filling, 3>> _fillings; // by node
};

} // namespace rillex::diagrams
