#pragma once

#include "diagrams/layouts/linear/diagram_layout_base.h"

namespace rillex::diagrams {

// A linear layout whose item order has a pivot: the entries before it share one band of the node, the pivot has the next to
// itself, and those after it share the last. Each entry has a box in its band, which sizes its items.
class BandedLayout : public DiagramLayoutBase {
protected:
    struct Entry {
        const QString& id() const { return fields.first(); }

        QStringList fields;
        int index = 0;
        int band = 0; // from 0
        AxisPair position {}; // in the node's area; across, it holds only until the second pass
        AxisPair size {};
        AxisPair gap {}; // half of it lies on each side of the box
    };
    struct Order {
        QList<Entry> entries;
        int pivot = -1;
        int distributeIndex = -1;
    };
    struct Band {
        double depth = 0;
        double gap = 0;
    };

    // What the second pass keeps in mind while it walks a node.
    struct Walk {
        Lane lane;
        std::optional<LayoutItem> last {}; // holder or text
        std::optional<double> unalignedCross {}; // of that text, within its entry
        bool hasConnector = false;
    };

    explicit BandedLayout(const LayoutSettings& settings) : DiagramLayoutBase(settings) {}

    QSizeF holderBoxOf(const Xml& item) const override;
    QSizeF textBoxOf(const Xml& item) const override { return holderBoxOf(item); }
    double gradedShareOfShape(int) const override { return 1; } // the box is graded already
    bool turnsItemClip(const Xml&) const override { return _axes.isHorizontal(); }
    Node getXMLNodeItems(const Node& items) const override;
    void placeInNode(const LayoutItem& item) override;
    double pairGapOf(const LayoutItem& mainHolder) const override;

    virtual bool centresTextInBox() const = 0; // of a column; else it starts with the box
    virtual void measure(const LayoutItem& item, const Entry& entry, AxisPair extent) = 0;
    virtual double runShift() const = 0; // of overlapping nodes

    // Boxes
    static Order readOrder(const QString& text, const QString& pivotWord);
    double cutBands(int count); // answers their depth
    double startBeside(int index, int pivot) const; // in lengths of its box, among those that lie side by side
    void addGaps(Entry& entry, int pivot) const;
    const Order& orderOf(int node) const { return _orders[node & 1]; }
    std::optional<Entry> getNodeItemWidthAndHeight(const QString& id, int node) const;
    Entry gradedFor(Entry entry, int node) const;

    // The first pass
    void placeAllItems(const QList<Node>& nodes);
    void addToRun(const LayoutItem& item, const Entry& entry, double length);
    double depthOfBands() const;

    // The second pass
    Node itemsOf(const Entry& entry, const Node& items) const;
    void alignHolder(Walk& walk, const LayoutItem& item, double cross) const;
    void alignText(Walk& walk, const LayoutItem& item, double bandStart, double inset) const;
    void alignItemClip(const Walk& walk, const LayoutItem& item, double cross) const;
    void joinConnector(Walk& walk, const LayoutItem& item, double bandStart, double bandDepth);
    void keepCaptionBelowLoneNode(const Node& items) const;
    void positionDistributeAlignment(const Lane& lane, const Node& items) const;

    Order _orders[2]; // of the first node and of the second; they take turns
    Band _bands[3];

private:
    double runStartOf(const Lane& lane, double length) const;
    void placeRun(const Lane& lane, const Node& items, int first, int end, double length) const;
    double placeInRun(const LayoutItem& item, const Entry& entry, double start) const;

    QHash<int, double> _runsBefore; // the length of a node's items that lie side by side, by node
    QHash<int, double> _runsAfter;
};

} // namespace rillex::diagrams
