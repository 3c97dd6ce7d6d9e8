#pragma once

#include "charts/view/series/item_parts.h"

namespace rillex::charts {

// Puts an item's label, value and placeholder where the chart's layout wants them, and colours the texts for the ground that
// they end on. For each layout the item hands over its frame and the chart's data, and then calls updateAlignment().
class LayoutManager : public ItemPlacement {
public:
    LayoutManager();

    VOChartData* voChartData() const { return _voChartData; }
    void setVoChartData(VOChartData* data) override { _voChartData = data; }
    const VOLayoutFrameData& voLayoutFrameData() const { return _frame; }
    void setVoLayoutFrameData(const VOLayoutFrameData& frame) override { _frame = frame; }
    void setFixedMove(QPointF position) { _fixedMove = position; } // for those that place a callout

protected:
    enum class Ground { Inner, Outer }; // the item's shape, or what lies around it
    enum class End { None, Begin, Middle, Tip }; // of a column or a bar

    const VOChartLayout* layout() const; // null without data
    // An artwork may demand the outer colour at the end of the item that the element is filed under.
    void changeElementFormat(DisplayObject* element, Ground ground, End end = End::None) const;

    Ref<VOChartData> _voChartData;
    VOLayoutFrameData _frame;
    std::optional<QPointF> _fixedMove;
    double appScaleFactor;

private:
    bool artworkDemandsOuterColor(End end) const;
};

} // namespace rillex::charts
