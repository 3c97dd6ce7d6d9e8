#pragma once

#include "charts/parts/label_value_arrangement.h"
#include "charts/placement/layout_manager.h"
#include "charts/utils/charts_util.h"

namespace rillex::charts {

class BasePieSeriesItemTavro;
class BaseSimpleCallout;
struct CalloutStand;

// Puts a slice's label and value into its callout, and that beside the slice or, with a fixed position, there. The first of the two
// texts is the one nearest to the pie.
class RoundLayoutManager : public LayoutManager {
public:
    void updateAlignment(const QRectF& shape) override; // it goes by the slice's angles instead

    static QRectF calloutSpot(const BasePieSeriesItemTavro& slice, const CalloutStand& stand); // that its texts would cover there

private:
    // What one layout works on.
    struct Pass {
        BasePieSeriesItemTavro& slice;
        BaseSimpleCallout& callout;
        LabelValueArrangement arrangement;
        bool isBoxed;
        TextFieldSprite* label = nullptr;
        TextFieldSprite* value = nullptr;
        QSize pad {}; // what the two lose of the room
    };

    void adoptTexts(Pass& pass) const;
    CalloutPlace shapeCallout(const Pass& pass, QSize size) const;
    void fitTexts(Pass& pass) const;
    static QSize boxOf(const Pass& pass);
    static void packTexts(const Pass& pass, bool isRightOfPie);
};

} // namespace rillex::charts
