/*
 * Finds font sizes and boxes for axis titles, names and values. Names are fitted by the widest
 * one, and if it wraps, each name is fitted and the smallest size serves them all. Values are
 * fitted in fitValues, whose tightest result sets one size for the chart and the room each series
 * gives its values. Sizes go to the theme and to members here, and the names' box to intLabelW and
 * intLabelH, from which the series are placed.
 */
#include "charts/model/chart_model.h"
#include "charts/utils/number_format_helper.h"
#include "charts/view/core/base_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

int roundedUp(double size)
{
    return toInteger(std::ceil(size));
}

// The least and the largest size of a search, which scales them. A size that the user has fixed needs its room like a fitted one.
std::pair<int, int> sizesToTry(bool isFixed, int fixedSize, int smallest, int largest)
{
    // The search scales its sizes afterwards, so a fixed size is divided by the factor first: 24
    // at 1.5 is tried as 16. Equal bounds leave the search no choice.
    const int fixed = roundedUp(std::max(fixedSize, 1) / ChartModel::instance().appScaleFactor());
    return isFixed ? std::pair(fixed, fixed) : std::pair(smallest, largest);
}

// Lines wrap between words, so each word is tested alone: "North Sea" and "Asia" make three tests.
// The text field's margin is taken off on both sides.
bool holdsEachWord(const QStringList& names, double width, const TextFormat& format)
{
    const auto fits = [&](const QString& word) { return measureText(word, format).width() <= width - 2 * TextField::margin; };
    return std::ranges::all_of(names.join(u' ').split(u' '), fits);
}

} // namespace

void BaseChart::getDenominationsSuffix()
{
    // Old suffixes are cleared first, so that rows or items no longer in the data leave none
    // behind.
    _voThemes->clearLabelItemValuesDenominationsSuffix();
    const QList<QList<double>>& rows = _voData->seriesValues;
    for (int row = 0; row < rows.size(); ++row) {
        for (int item = 0; item < rows[row].size(); ++item)
            _voThemes->setlabelItemValuesDenominationsSuffix(row, item, NumberFormatHelper::denominationOf(rows[row][item]).suffix);
    }
}

void BaseChart::createAxisTitles()
{
    // Both titles pass through this, so they are made and disposed of under the same condition. An
    // existing title is kept and just gets its new text.
    const auto update = [this](Ref<TextFieldSprite>& title, const QString& name, const QString& text, const QString& prompt) {
        if (!layout().showAxisTitle() || arrItems.isEmpty())
            return dispose(title);
        if (!title) {
            title = ChartsUtil::createSpriteTextField(
                {}, _fontSizeAxisTitle, _voThemes->fontFamilyAxisLabels, _voThemes->fontColorAxisTitle, positionCenter);
            title->metadata(name);
            title->setPrompt(prompt);
            addInitiated(title);
        }
        title->setText(text);
        title->setItemValue(text);
    };
    update(textXAxisTitle, STR_XAXIS, _voThemes->xAxisTitle, STR_XAXIS_DEFULT_TXT);
    update(textYAxisTitle, STR_YAXIS, _voThemes->yAxisTitle, STR_YAXIS_DEFULT_TXT);
    // The data is given the fields after both updates, so that it follows a title that was just
    // made or disposed of.
    _voData->xAxisTextField = textXAxisTitle;
    _voData->yAxisTextField = textYAxisTitle;
}

// Both titles take the size at which the longer one fits.
void BaseChart::resizeTitleLabels()
{
    if (!textXAxisTitle || !textYAxisTitle)
        return;
    const QRectF& area = rectVisibleChartArea;
    // Length is counted in letters here, and on a tie the Y title is taken.
    const bool isXLonger = textXAxisTitle->text().size() > textYAxisTitle->text().size();
    const QString& longer = (isXLonger ? textXAxisTitle : textYAxisTitle)->text();
    // If the longer text is empty, both are, and a prompt is measured instead. The X title has the
    // plot's width to fill, the Y title its height, as it is turned.
    _voThemes->setFontSizeAxisTitle(ChartsUtil::adjustFontSizeToFit(longer.isEmpty() ? u"Enter X - Axis Label"_s : longer,
        toInteger(isXLonger ? area.width() : area.height()), _axisTitleHeight, _voThemes->fontFamilyAxisLabels, _voThemes->styleAxisLabels, 8, 30)
            .size);
    _fontSizeAxisTitle = _voThemes->fontSizeAxisTitle();

    // For bars the label strip is left out, and the title is set against the plot's right edge.
    const int width = toInteger(area.width() - _axisLabelWidth);
    const double x = isHorizontal() ? area.right() - width : isVertical() ? area.x() : _axisTitleHeight;
    const double y = std::trunc(unscaledHeight - _axisTitleHeight - (isVertical() ? 0 : intTextPad));
    formatTitle(textXAxisTitle, _fontSizeAxisTitle);
    // With a comparison chart the title gets twice the width.
    textXAxisTitle->place(QRectF(x, y, _voData->hasComparisonChart ? 2 * width : width, _axisTitleHeight));

    const int height = toInteger(area.height());
    formatTitle(textYAxisTitle, _fontSizeAxisTitle);
    // The field is as wide as the plot is high. It starts at the bottom and the turn by -90
    // degrees makes it run upwards.
    textYAxisTitle->place(QRectF(0, height, height, _axisTitleHeight));
    textYAxisTitle->setRotation(-90);
}

void BaseChart::formatTitle(TextFieldSprite* title, int size) const
{
    if (title)
        title->setTextFormat(size, _voThemes->fontColorAxisTitle, _voThemes->fontFamilyAxisLabels, _voThemes->styleCommonLabels);
}

// The widest name, which need not have the most letters; "" while labels are not shown.
QString BaseChart::labelSample() const
{
    if (!_voData || !layout().showLabel || _voData->seriesNames.isEmpty())
        return {};
    QStringList names = _voData->seriesNames;
    // Names that are missing are measured as the default text.
    std::ranges::replace(names, QString(), STR_LABEL_DEFULT_TXT);
    // Size 20 serves just to compare widths; the real size is found later.
    const TextFormat format = ChartsUtil::getTextDisplayFormat(_voThemes->fontFamilyAxisLabels, 0, 20, _voThemes->styleAxisLabels.bold);
    return *std::ranges::max_element(names, {}, [&](const QString& name) { return measureText(name, format).width(); });
}

FittedText BaseChart::fitLabel(const QString& sample, int width, int height, int lines, int leastSize) const
{
    constexpr int largestName = 22;
    // A size fixed by the user replaces both bounds, so leastSize has no effect then.
    const auto [smallest, largest] = sizesToTry(_voThemes->blnAxisLabelFixedFontSize, _voThemes->fixedFontSizeAxisLabels, leastSize, largestName);
    return ChartsUtil::getFixedTextFontSizeToFit(
        sample, width, height, _voThemes->fontFamilyAxisLabels, _voThemes->styleAxisLabels, smallest, largest, lines);
}

// Once names wrap, the widest is no measure of the others: one may have a longer word, or more lines.
FittedText BaseChart::fitAllLabels(FittedText fit, QSize box, int lines, int leastSize) const
{
    for (const QString& name : std::as_const(_voData->seriesNames)) {
        if (name.isEmpty())
            continue;
        const FittedText own = fitLabel(name, box.width(), box.height(), lines, leastSize);
        fit.size = std::min(fit.size, own.size);
        // Rotations are 0 or negative, so the smaller one wins: a single name that needs -90 turns
        // them all.
        fit.rotation = std::min(fit.rotation, own.rotation);
    }
    // The fitted size is already scaled and is divided back for the second pass: 24 at a factor of
    // 2 is tried as 12.
    const int largest = toInteger(std::ceil(fit.size / appScaleFactor));
    // The box is measured anew at the common size, since the widths and heights of the first pass
    // belong to each name's own size.
    fit.w = fit.h = 0;
    for (const QString& name : std::as_const(_voData->seriesNames)) {
        const FittedText own = ChartsUtil::getFixedTextFontSizeToFit(name.isEmpty() ? STR_LABEL_DEFULT_TXT : name, box.width(), box.height(),
            _voThemes->fontFamilyAxisLabels, _voThemes->styleAxisLabels, largest, largest, lines);
        fit.w = std::max(fit.w, own.w);
        fit.h = std::max(fit.h, own.h);
    }
    return fit;
}

FittedText BaseChart::fitLyingLabels(const QString& sample, QSize box, int lines, int leastSize) const
{
    const FittedText fit = fitLabel(sample, box.width(), box.height(), lines, leastSize);
    // A fit on one line, or a turned one, stands as it is. Wrapped names that lie need the check
    // of each one.
    return fit.multiline && fit.rotation == 0 ? fitAllLabels(fit, box, lines, leastSize) : fit;
}

void BaseChart::calculateAxisLabelsFontSize()
{
    const QString sample = labelSample();
    if (sample.isEmpty())
        return;
    // The search may use more than the box set before: 100 by 40 becomes 100 by 120 for columns
    // and 175 by 40 for bars.
    const QSize box = isVertical() ? QSize(intLabelW, 3 * intLabelH) : isHorizontal() ? QSize(toInteger(1.75 * intLabelW), intLabelH) : QSize(0, 0);
    constexpr int lines = 4;
    FittedText fit = fitLyingLabels(sample, box, lines, smallestName);
    // On a low slide, turned names get a second try with another least size, which may let them
    // lie.
    if (fit.rotation != 0 && _voData->isOnLowSlide)
        fit = fitLyingLabels(sample, box, lines, smallestWrappedName);
    intLabelH = roundedUp(fit.h + int5);

    const bool isUpright = fit.rotation == -90 && isVertical();
    _voData->voStyles->voLayout.axisLabelRotation = isUpright;
    if (isUpright) {
        // For upright names the box is swapped: the slot's width limits the height of the letters,
        // and the name may run along 0.4 of the view's height, 280 of 700, on one line.
        intLabelH = box.width();
        fit = fitLabel(sample, toInteger(unscaledHeight * 0.4), intLabelH, 1);
    }
    // The label box now follows the fitted text and replaces the one that calculateAxisLabelSize
    // had set.
    intLabelW = roundedUp(fit.w + int5);
    _voThemes->labelTextMultiLine = fit.multiline;
    _voThemes->setFontSizeAxisLabels(_fontSizeLabels = fit.size);
}

void BaseChart::calculateAlternateLabelsFontSize(int width, int height, int lines)
{
    const QString sample = labelSample();
    if (sample.isEmpty())
        return;
    // The slack taken off here is added to the width again below, so the text is fitted to a
    // little less than its box.
    const QSize box(width - int5, height);
    FittedText fit = fitLyingLabels(sample, box, lines, smallestName);
    constexpr int smallestOnOneLine = 8;
    if (lines == 1 && measureText(sample, fit.textFormatSource).width() > box.width()) // its box would cut it at both ends
        fit = fitLabel(sample, box.width(), box.height(), lines, smallestOnOneLine);
    // A fit that wraps can still leave one long word wider than the box, so it is repeated with
    // the least size meant for wrapped names.
    if (fit.multiline && !holdsEachWord(_voData->seriesNames, box.width(), fit.textFormatSource.with({ .size = fit.size })))
        fit = fitLyingLabels(sample, box, lines, smallestWrappedName);
    _voData->chartLabelH = intLabelH = roundedUp(fit.h);
    _voData->chartLabelW = intLabelW = roundedUp(fit.w + int5);
    _voThemes->labelTextMultiLine = fit.multiline;
    _voThemes->setFontSizeAxisLabels(_fontSizeLabels = fit.size);
}

void BaseChart::calculateChartItemValuesFontSize(int width, int height, int minimum, int maximum)
{
    applyValueFit({ width, height, minimum, maximum });
}

void BaseChart::standValuesUpright(int fontSize)
{
    // Equal bounds mean that the given size is used and not searched for.
    applyValueFit({ 0, 0, fontSize, fontSize, true });
}

int BaseChart::uprightValueSize(int width) const
{
    // A result of 0 means that the values can lie, so no upright size is needed.
    return canValuesLie(width) ? 0 : valueSizeWithin(width);
}

bool BaseChart::canValuesLie(int width) const
{
    // Values of a fixed size lie whatever the width. Others do if the widest of them, at the
    // smallest readable size, fits with its gap.
    return _voThemes->blnValueFixedFontSize || valueExtent(smallestReadable).width() + betweenValues <= width;
}

// Digits are lower than their line. Small ones may come close to those above and below.
int BaseChart::valueSizeWithin(int thickness) const
{
    constexpr int smallest = 8, largest = 14;
    constexpr double closest = 0.8;
    const double size = thickness / appScaleFactor;
    // Dividing by 0.8 lets a small size grow by a quarter, but not past smallestReadable. At a
    // factor of 1, a thickness of 30 ends at 14 and one of 4 at 8.
    return std::clamp(toInteger(std::max(size, std::min<double>(size / closest, smallestReadable))), smallest, largest);
}

// Every series of a layout asks, and mostly for the same box.
void BaseChart::applyValueFit(const ValueFit& box)
{
    // Outside a layout the same box is fitted again, because values or fonts may have changed
    // since.
    if (!_voData || (_isLayingOut && box == _valueFit))
        return;
    _valueFit = box;
    getDenominationsSuffix();
    const std::optional<FittedText> fit = fitValues(box);
    // Without values there is no fit, and the sizes in use stay as they are.
    if (!fit)
        return;
    _voThemes->setFontSizeChartItemValues(fit->size);
    _fontSizeItemValues = _voThemes->fontSizeChartItemValues();
    // Bars keep the width of the box with a pad on each side, while other charts take the width
    // that the tightest value needs.
    QSize room(isHorizontal() ? box.width + 2 * intTextPad : toInteger(fit->w + intTextPad), toInteger(fit->h + intTextPad));
    // Upright values swap the two sides: room of 60 by 20 becomes 20 by 60.
    if (box.isUpright)
        room.transpose();
    for (BaseSeries* series : arrItems)
        series->updateItemValueProperties(room.width(), room.height());
}

// The fit of the value that needs the smallest size; among those, of the widest.
std::optional<FittedText> BaseChart::fitValues(const ValueFit& box) const
{
    const auto [smallest, largest] = sizesToTry(_voThemes->blnValueFixedFontSize, _voThemes->fixedFontSizeChartItemValues, box.minimum, box.maximum);
    std::optional<FittedText> tightest;
    for (const QList<double>& row : _voData->seriesValues) {
        for (const double value : row) {
            // Prefix and suffixes take up room as well, so the whole text is measured and not the
            // number alone.
            const QString text = _voThemes->labelItemValuesPrefix + NumberFormatHelper::abbreviated(value) + _voData->percentageSuffix
                + _voThemes->labelItemValuesSuffix;
            const FittedText fit = ChartsUtil::adjustFontSizeToFit(
                text, box.width, box.height, _voThemes->fontFamilyValueLabels, _voThemes->styleValueLabels, smallest, largest);
            if (!tightest || fit.size < tightest->size || (fit.size == tightest->size && fit.w > tightest->w))
                tightest = fit;
        }
    }
    return tightest;
}

QSizeF BaseChart::valueExtent(int fontSize) const
{
    // Extents are kept by font size until layOut empties the store, so repeated questions don't
    // measure all values again. Both bounds are the same size, which makes the fit that of the
    // widest value.
    if (!_valueExtents.contains(fontSize)) {
        const std::optional<FittedText> fit = fitValues({ 0, 0, fontSize, fontSize });
        _valueExtents[fontSize] = fit ? QSizeF(fit->w, fit->h) : QSizeF();
    }
    return _valueExtents[fontSize];
}

// For the items of a single series to place.
void BaseChart::createSerialTxtFld()
{
    const TextFieldSprite* first = _voData->serialLabelTxtFld.value(0).get();
    // A first label that already has a parent is on display, so the labels are not made a second
    // time.
    if (!_voData->axisLabelOutside || (first && first->parent()))
        return;
    for (int row = 0; row < _voData->seriesNames.size(); ++row) {
        // The names' size must be known by now, which is why layOut fits the names before it calls
        // this.
        const auto label = ChartsUtil::createSpriteTextField(_voData->seriesNames[row], _fontSizeLabels, _voThemes->fontFamilyAxisLabels, 0xffffff);
        _voData->addSerialLabelTxtFld(addInitiated(label), row);
    }
}

} // namespace rillex::charts
