#pragma once

#include "charts/types/picture/currency_item.h"
#include "charts/types/picture/type_parts.h"
#include "charts/view/series/base_single_series.h"

// A banknote, cut into a strip for each row. The rows' texts stand above and below it in turn.
namespace rillex::charts {

class CurrencyPercentageSeriesTavro : public SeriesOf<CurrencyPercentageSeriesItemTavro, BaseSingleSeries> {
public:
    void resize() override;

protected:
    Stacking itemStacking() const override { return Stacking::Behind; }

private:
    QList<NoteStrip> cutNote(int textHeight) const;
    void setSplitOffsets(QList<NoteStrip>& strips) const;
    static void setPointerLanes(QList<NoteStrip>& strips, int textWidth);

    const int intGapPad = scaled(18);
};

using CurrencyPercentageChartTavro = ChartOf<CurrencyPercentageSeriesTavro>;

} // namespace rillex::charts
