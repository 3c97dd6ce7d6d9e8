/*
 * Arranges a legend's entries in a grid of equal cells, closes the columns up and moves the whole
 * to its place in the legend's area. updateDisplay() takes the data and makes an empty container;
 * resize() then builds all entries anew, aligns them and announces the change. cells() decides the
 * grid for both the height and the entries. comfortableHeight() may change that grid through
 * _perRow, which lasts until it is called again, so a later resize() uses the rows for which the
 * height was worked out.
 */
#include "charts/parts/legend_series.h"

#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int columnGap = 13;
constexpr int plainRow = 44; // of a name on two lines
constexpr int stackedRow = 72; // of a value above or below its name

// The sum starts with the gaps, one fewer than the columns: three columns of 50 take 26 + 150 =
// 176.
double widthOf(const QList<double>& columns, double gap)
{
    return std::accumulate(columns.cbegin(), columns.cend(), gap * double(columns.size() - 1));
}

} // namespace

void LegendSeries::updateDisplay(VOChartData* data)
{
    removeAllItems();
    _data = data;
    if (data)
        _container = addChild(make<CustomSprite>());
}

void LegendSeries::removeAllItems()
{
    // _data stays as it is. The null container is what keeps resize() from building entries
    // afterwards.
    _entries.clear();
    _container = nullptr;
    CustomSprite::removeAllItems();
}

void LegendSeries::resize()
{
    CustomSprite::resize();
    // A container exists only while there is data, so this test also covers _data.
    if (_container && _data->voStyles) {
        _entries.clear();
        // The data lists the same entries for others, so its list is emptied and filled together
        // with _entries.
        _data->legendSeries.clear();
        _container->removeAllItems();
        if (isValidSize())
            createEntries();
        refercement();
    }
    drawHitArea();
    drawPanel();
    dispatch<TavroEvent>(CHANGED, record({ { u"reason"_s, u"legendSizeUpdated"_s } }), Bubbles::Yes);
}

bool LegendSeries::isStacked() const
{
    // The qualifier is needed because this method hides the free function of the same name.
    return charts::isStacked(arrangementNamed(_data->voStyles->voLayout.elmentsPosType));
}

LegendSeries::Cells LegendSeries::cells() const
{
    const int count = int(_data->seriesNames.size());
    if (_data->maxAllowedSeries == 1 || count == 0)
        return {};
    if (_data->voStyles->legendsColumnCount == 1) {
        // A single column keeps room for as many rows as the model allows: 3 names with a maximum
        // of 8 get 8 rows. Stacked entries use the height instead, so 360 gives 5 rows. The
        // maximum is raised to the count because clamp() needs ordered bounds.
        const int most = std::max(count, ChartModel::instance().maxAllowedSeries);
        return { 1, isStacked() ? std::clamp(toInteger(height()) / stackedRow, count, most) : most };
    }
    // Three names stand in one row, seven in rows of 4 and 3, nine in rows of 4, 4 and 1.
    const int perRow = _perRow.value_or(count <= 3 ? count : count <= 8 ? (count + 1) / 2 : 4);
    return { perRow, (count + perRow - 1) / perRow };
}

int LegendSeries::heightOfRows() const
{
    return cells().rows * (isStacked() ? stackedRow : plainRow);
}

// Fewer stand in a row where their letters would be too small to read, and more where they would take much of a low chart.
int LegendSeries::comfortableHeight(QSizeF chart)
{
    constexpr int readableFont = 12, pleasantFont = 20;
    // cells() must answer its usual grid first. The loops below then try a number in _perRow and
    // measure it with heightOfRows().
    _perRow.reset();
    if (_data->voStyles->legendsColumnCount == 1)
        return heightOfRows();
    const auto fits = [&](int perRow, int fontSize) { return perRow * LegendSeriesItem::widthOfLongest(*_data, fontSize) <= chart.width(); };
    const Cells usual = cells();
    for (int perRow = usual.perRow; perRow > 1 && !fits(perRow, readableFont); --perRow) {
        const std::optional<int> kept = std::exchange(_perRow, perRow - 1);
        // A step that makes the legend higher than half the chart is taken back. Six names go from
        // 3 to 2 in a row, which makes three rows of 44; in a chart 240 high 132 is more than 120,
        // so 3 stay.
        if (heightOfRows() > chart.height() / 2) {
            _perRow = kept;
            break;
        }
    }
    const int count = int(_data->seriesNames.size());
    // Here rows are saved: six names in two rows take 88, more than a quarter of a chart 300 high,
    // so one row of 6 is tried. It is kept only if the names fit at the larger font.
    for (int rows = usual.rows - 1; rows > 0 && heightOfRows() > chart.height() / 4; --rows) {
        const int perRow = (count + rows - 1) / rows;
        if (!fits(perRow, pleasantFont))
            break;
        _perRow = perRow;
    }
    return heightOfRows();
}

void LegendSeries::createEntries()
{
    const auto [perRow, rows] = cells();
    const int count = _data->maxAllowedSeries == 1 ? 1 : int(_data->seriesNames.size());
    const QSize cell(toInteger(width() / perRow), toInteger(height() / rows));
    // Upward order counts the entries, not the rows: of 3, the first gets place 2, and spare rows
    // stay empty below.
    const bool runsUpward = perRow == 1 && _data->voProperties.isFirstRowLowest;
    for (int i = 0; i < count; ++i) {
        const auto entry = make<LegendSeriesItem>(*_data, i);
        _container->addChild(entry)->initiator();
        // Fonts are handed on from one entry to the next before place(), so the order of this loop
        // matters.
        if (i > 0)
            entry->takeFontsOf(*_entries.last());
        const int place = runsUpward ? count - 1 - i : i;
        // With 4 in a row, place 5 is the second column of the second row.
        entry->place(QRect(QPoint(place % perRow * cell.width(), place / perRow * cell.height()), cell));
        _entries.append(entry);
        _data->legendSeries.append(entry);
    }
    if (perRow > 1 && _entries.first()->cutsNames())
        shareSpareWidth();
}

// The columns will close up, so long names can have the room that short ones leave.
void LegendSeries::shareSpareWidth()
{
    constexpr int steps = 8;
    const double spare = width() - widthOf(columnWidths(), columnGap);
    // Tries the whole spare width, then an eighth less each time, and stops at the first that
    // fits. With 80 to spare these are 80, 70 and so on to 10. If none fits, or nothing is spare,
    // the names get no extra room.
    for (int step = spare > 0 ? steps : 0; step > 0; --step) {
        setExtraNameWidth(toInteger(spare * step / steps));
        if (widthOf(columnWidths(), columnGap) <= width())
            return;
    }
    setExtraNameWidth(0);
}

void LegendSeries::setExtraNameWidth(int extra)
{
    for (qsizetype i = 0; i < _entries.size(); ++i) {
        // The entry before may have changed with its new width, so the fonts are handed on again.
        if (i > 0)
            _entries[i]->takeFontsOf(*_entries[i - 1]);
        _entries[i]->setExtraNameWidth(extra);
    }
}

QList<double> LegendSeries::columnWidths() const
{
    QList<double> widths(cells().perRow);
    for (qsizetype i = 0; i < _entries.size(); ++i) {
        // The entries fill the rows in order, so the remainder names the column. Each column is as
        // wide as its widest entry.
        double& width = widths[i % widths.size()];
        width = std::max(width, _entries[i]->contentBounds().right());
    }
    return widths;
}

// The columns close up to what they hold, or have held while there is room for that.
void LegendSeries::horizantalRealignment()
{
    const QList<double> current = columnWidths();
    const qsizetype perRow = current.size();
    // The widths outlive the entries that resize() replaces. With another number of columns they
    // would belong to the wrong ones, so they start over.
    if (_columnWidths.size() != perRow)
        _columnWidths = current;
    for (qsizetype column = 0; column < perRow; ++column)
        _columnWidths[column] = std::max(_columnWidths[column], current[column]);
    if (widthOf(_columnWidths, columnGap) > width())
        _columnWidths = current;
    double x = 0;
    for (qsizetype i = 0; i < _entries.size(); ++i) {
        // Columns of 50 and 60 put the entries of a row at 0, 63 and 136.
        x = i % perRow == 0 ? 0 : x + _columnWidths[i % perRow - 1] + columnGap;
        _entries[i]->setX(x);
    }
}

// A legend beside the chart stands at the edge that is next to it.
void LegendSeries::refercement()
{
    const QString& position = _data->voStyles->voLayout.legendPosition;
    const bool isCentered = position == positionTop || position == positionBottom;
    if (isCentered)
        horizantalRealignment();
    // Measured after the realignment, which moves the entries. Its origin is subtracted below
    // because the content needn't start at 0.
    const QRectF content = contentBounds();
    const double x = isCentered ? (width() - content.width()) / 2 : position == positionLeft ? width() - content.width() : 0;
    // Content higher than the legend starts at the top and runs over only at the bottom.
    const double y = std::max(0.0, (height() - content.height()) / 2);
    _container->move(toInteger(x - content.x()), toInteger(y - content.y()));
}

void LegendSeries::drawPanel()
{
    constexpr int cornerRadius = 12;
    const LegendPanel panel = _data && _data->voStyles ? _data->voStyles->legendPanel : LegendPanel();
    if (panel.alpha <= 0 || !isValidSize())
        return;
    graphics().beginFill(panel.color, panel.alpha);
    graphics().drawRoundRect(0, 0, width(), height(), cornerRadius);
    graphics().endFill();
}

QRectF LegendSeries::contentBounds() const
{
    QRectF bounds;
    // Uniting a null rectangle with another gives the other, so the origin isn't drawn into the
    // bounds.
    for (const Ref<LegendSeriesItem>& entry : _entries)
        bounds |= entry->contentBounds().translated(entry->x(), entry->y());
    return bounds;
}

// Only sets the size; closing up the columns is left to refercement().
void LegendSeries::applyLabelFontSize(int size)
{
    for (const Ref<LegendSeriesItem>& entry : std::as_const(_entries))
        entry->setFontLabelSize(size);
}

void LegendSeries::applyValueFontSize(int size)
{
    for (const Ref<LegendSeriesItem>& entry : std::as_const(_entries))
        entry->setFontValueSize(size);
}

// The entries stay in the list and the container, so they still count in the layout.
void LegendSeries::hideAllItems()
{
    for (const Ref<LegendSeriesItem>& entry : std::as_const(_entries))
        entry->setAlpha(0);
}

} // namespace rillex::charts
