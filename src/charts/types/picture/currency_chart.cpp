#include "charts/types/picture/currency_chart.h"

namespace rillex::charts {

namespace {

constexpr QSizeF designedNote(770, 340);
constexpr int textMargin = 10;

} // namespace

void CurrencyPercentageSeriesTavro::resize()
{
    BaseSingleSeries::resize();
    if (!isValidSize() || !hasValidItems())
        return;
    const int textWidth = toInteger(width() / ((seriesItemsCount() + 1) / 2));
    const int textHeight = toInteger(0.09 * height());
    QList<NoteStrip> strips = cutNote(textHeight);
    setPointerLanes(strips, textWidth);
    for (int row = 0; row < seriesItemsCount(); ++row) {
        const Ref<CurrencyPercentageSeriesItemTavro> item = as<CurrencyPercentageSeriesItemTavro>(arrItems[row]);
        item->setVoData(_voData);
        item->strip = strips[row];
        item->rectTextBoundary
            = QRectF(row / 2 * textWidth + textMargin, row % 2 == 0 ? 0 : height() - 2 * textHeight, textWidth - 2 * textMargin, 2 * textHeight);
        item->place({ 0, 0, height(), height() }, Force::Yes);
    }
    resizeComplete();
}

// A note below its designed size shrinks its strips once more, and its picture narrows with them.
QList<NoteStrip> CurrencyPercentageSeriesTavro::cutNote(int textHeight) const
{
    const int rows = seriesItemsCount();
    const int gaps = rows * intGapPad;
    const QSize room(toInteger(0.82 * width()), toInteger(height() - 5 * textHeight));
    const double scale = std::min(std::max(room.width() / designedNote.width(), room.height() / designedNote.height()), 1.0);
    const QSize note(std::max(toInteger(room.width() * scale) - gaps, 0), toInteger(room.height() * scale));

    const bool areEqual = !(_numTotalSeriesValue > 0);
    const double unit = note.width() * scale / (areEqual ? rows : _numTotalSeriesValue);
    QList<NoteStrip> strips;
    double offset = 0;
    for (int row = 0; row < rows; ++row) {
        const double stripWidth = roundHalfUp(areEqual ? unit : std::max(_dataValues[row], 0.0) * unit);
        strips.append({ .note = note,
            .printWidth = note.width() * scale,
            .frameX = toInteger((width() - note.width()) / 2 + row * intGapPad + gaps),
            .offset = offset,
            .width = stripWidth });
        offset += stripWidth;
    }
    setSplitOffsets(strips);
    return strips;
}

// Each strip starts one step nearer to the middle than its inner neighbour.
void CurrencyPercentageSeriesTavro::setSplitOffsets(QList<NoteStrip>& strips) const
{
    const double half = strips.first().note.width() / 2.0;
    const auto isLeft = [half](const NoteStrip& strip) { return strip.offset < half && strip.offset + strip.width <= half; };
    int left = int(std::ranges::count_if(strips, isLeft));
    int right = 0;
    for (NoteStrip& strip : strips)
        strip.split = intGapPad * (isLeft(strip) ? left-- : strip.offset >= half ? --right : 0);
}

// Small strips side by side have their texts far apart, so that the pointers above the note, or below it, would run over each other.
void CurrencyPercentageSeriesTavro::setPointerLanes(QList<NoteStrip>& strips, int textWidth)
{
    const auto startOf = [&](int row) { return strips[row].frameX / 2.0 + strips[row].offset + strips[row].width / 2; };
    const auto endOf = [&](int row) { return (row / 2 + 0.5) * textWidth; };
    const auto lowerOf = [&](int row, int next) -> std::optional<int> {
        const bool runsRight = endOf(row) > startOf(next), runsLeft = startOf(row) > endOf(next);
        if (!runsRight && !runsLeft)
            return std::nullopt;
        const bool isAbove = row % 2 == 0;
        return runsRight == isAbove ? next : row;
    };
    const int last = int(strips.size()) - 3;
    for (int row = 0; row <= last; ++row) {
        if (lowerOf(row, row + 2) == row + 2)
            strips[row + 2].lane = strips[row].lane + 1;
    }
    for (int row = last; row >= 0; --row) {
        if (lowerOf(row, row + 2) == row)
            strips[row].lane = strips[row + 2].lane + 1;
    }
}

} // namespace rillex::charts
