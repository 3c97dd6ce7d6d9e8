// The rows' values, and the scale that follows from them.
#include "charts/model/vo/vo_chart_data.h"

#include "charts/model/xml_constants.h"
#include "charts/utils/charts_util.h"
#include "runtime/xml/author_log.h"

namespace rillex::charts {

using namespace XMLConstants;

namespace {

// The share of the range given to values up to seriesSecondMaxValue once limitCut is set; the last
// 0.2 holds what lies above. partOfRange and valueUnderLimitCut must use the same share, or they
// stop being each other's inverse.
constexpr double partBelowCut = 0.8;

QString positionText(int series, int item)
{
    return u"%1,%2"_s.arg(series).arg(item);
}

// 7 gives 10, 57 gives 60, 120 gives 200, 0.45 gives 1, 0.004 gives 0.01.
double nextRoundNumber(double value)
{
    // Zero must not reach the logarithm; it falls through and stays 0. For 0.45 the logarithm is
    // about -0.35, which rounds up to 0, and 10 to the power 0 is 1.
    if (value > 0 && value < 1)
        return std::pow(10, std::ceil(std::log10(value)));
    // The step ends as the largest power of ten not above the value, but at least 10: 120 stops at
    // 100, and ceil(1.2) * 100 is 200.
    double step = 10;
    while (step * 10 <= value)
        step *= 10;
    return std::ceil(value / step) * step;
}

QList<double> largestFirst(const QList<QList<double>>& rows)
{
    QList<double> values;
    for (const QList<double>& row : rows)
        values.append(row);
    ChartsUtil::arraySort(values, ChartsUtil::DESCENDING);
    return values;
}

bool firstDwarfsNext(const QList<double>& values)
{
    // The values must be sorted, largest first. value(1) is 0 when there are fewer than two, so
    // nothing is read out of range or divided by zero. 5000 and 4 pass with 1250; 5000 and 6 fail
    // with 833.
    return values.value(1) > 0 && values[0] / values[1] >= 1000;
}

// Rows are counted as they were written, before any sorting.
void tellOfReplacedValues(const Xml& row, const QString& attribute, int count, bool takesNegative)
{
    const QStringList written = ChartsUtil::listIn(row, attribute);
    const auto tell = [&](const QString& line) { tellAuthor(row, u"row %1: "_s.arg(row.integer(attrIndex) + 1) + line); };
    if (!row.hasAttribute(attribute))
        tell(u"it has no %1; 0 takes its place"_s.arg(attribute));
    // count can exceed what was written, since readRow pads a row to at least one value, and
    // first() must not be asked for more than there is.
    for (const QString& text : written.first(std::min<qsizetype>(count, written.size()))) {
        if (const double number = toNumber(text); std::isnan(number))
            tell(u"\"%1\" is no number; 0 takes its place"_s.arg(text));
        else if (number < 0 && !takesNegative)
            tell(u"%1 is shown as 0, since this chart has no negative values"_s.arg(text));
    }
    if (written.size() > count)
        tell(u"this chart shows %1 of its %2 values"_s.arg(count).arg(written.size()));
}

// {5000, 4, 3} gives 4, {50, 40} gives 50, and no values give 0. Just the two largest are
// compared, so {5000, 4800, 4} gives 5000.
double largestUncut(const QList<QList<double>>& rows)
{
    const QList<double> values = largestFirst(rows);
    return values.value(firstDwarfsNext(values) ? 1 : 0);
}

} // namespace

void VOChartData::setMaxValue(double value)
{
    _maxValue = value;
    updateRange();
}

void VOChartData::setMinValue(double value)
{
    _minValue = value;
    updateRange();
}

// Negative values that only a second chart shows are no part of the first one's axis.
void VOChartData::updateRange()
{
    // With a minimum of -30 and a maximum of 20, a chart for negative values gets 30 and another
    // one gets 20.
    maxRange = std::max(voProperties.isNegativeChart ? std::abs(_minValue) : 0.0, std::abs(_maxValue));
}

double VOChartData::largestShown() const
{
    const bool hasLevel = showBaseLine && analyticLineType == u"baseLine" && baseLineType == u"type 1";
    return hasLevel ? std::max(origMaxValue, baseLineValue) : origMaxValue;
}

void VOChartData::getCustomMaxValue()
{
    const QString attrMaxValue = u"maxValue"_s;
    const bool isShare = voProperties.showsWhole && _dataProvider.attribute(attrLabelValueSuffix).trimmed() == u"%";
    const bool isWholeGiven = !_dataProvider.attribute(attrMaxValue).isEmpty();
    // A share with a given maxValue is handled as custom, whatever rangeType says.
    const QString range = isShare && isWholeGiven ? u"custom"_s : _dataProvider.attribute(u"rangeType"_s);
    setMaxValue(largestShown());
    // A percentage without a given whole is measured against 100. The cut must go too, or
    // partOfRange would ignore that maximum and keep scaling by the two largest values.
    if (isShare && !isWholeGiven && maxValue() <= 100) {
        limitCut = false;
        setMaxValue(100);
    } else if (range == u"nearby" && (voProperties.hasGrid || voProperties.showsWhole)) { // else pictures would only be smaller
        setMaxValue(nextRoundNumber(maxValue()));
    } else if (range == u"custom") {
        const double wanted = std::trunc(ChartsUtil::numberOrZero(_dataProvider.attribute(attrMaxValue)));
        // The wish can widen the range but not hide data: a wanted 50 with a largest value of 80
        // gives 80. A shown base line at 120 raises it to 120.
        setMaxValue(std::max(wanted, largestShown()));
        if (wanted < origMaxValue && isWholeGiven)
            tellAuthorOfReplacement(_dataProvider, u"the maxValue \"%1\" is less than the largest value"_s.arg(_dataProvider.attribute(attrMaxValue)),
                toText(origMaxValue));
        if (wanted < origMaxValue)
            _dataProvider.setAttribute(attrMaxValue, origMaxValue);
    }
}

void VOChartData::calculateMaxValue()
{
    if (seriesValues.isEmpty())
        return;
    // Starting from a real value instead of 0 keeps the maximum of an all-negative chart negative.
    _minValue = seriesValues.constFirst().value(0);
    raiseMaximum(_minValue, -1, -1);
    for (int series = 0; series < seriesValues.size(); ++series) {
        for (int item = 0; item < seriesValues.at(series).size(); ++item) {
            const double value = seriesValues.at(series).at(item);
            setMinValue(std::min(_minValue, value));
            if (value > _maxValue)
                raiseMaximum(value, series, item);
        }
    }
    // The base line enters after the loop. Had it raised _maxValue earlier, values below it would
    // not have been recorded as the largest.
    setMaxValue(largestShown());
}

bool VOChartData::isMaxValueIndex(int series, int item) const
{
    return maxValueIndex == positionText(series, item);
}

// A value above 100 also changes the labels of the chart: the prefix goes, and exactly one of the
// two suffixes becomes the percent sign, so that it is not written twice. Negative values pass
// unchanged.
double VOChartData::partOfWhole(double value)
{
    if (value <= 100)
        return value;
    tellAuthor(_dataProvider, u"%1 is shown as 100, since this chart shows a part of a whole"_s.arg(toText(value)));
    voThemes.labelItemValuesPrefix.clear();
    voThemes.labelItemValuesSuffix = voProperties.isPercentageChart ? QString() : u"%"_s;
    percentageSuffix = voProperties.isPercentageChart ? u"%"_s : QString();
    return 100;
}

double VOChartData::partOfRange(double value) const
{
    if (!limitCut)
        return maxValue() > 0 ? value / maxValue() : 0;
    // With 4 as the second maximum and 5000 as the largest, 2 lands at 0.8 * 2 / 4 = 0.4, and
    // 2502, halfway from 4 to 5000, lands at 0.9. getLimitCutList sets the cut just where both
    // divisors are above 0.
    if (value <= seriesSecondMaxValue)
        return partBelowCut * value / seriesSecondMaxValue;
    return std::lerp(partBelowCut, 1, (value - seriesSecondMaxValue) / (largestShown() - seriesSecondMaxValue));
}

// Turns a part back into a value, for a chart whose limitCut is set: with 4 and 5000, 0.4 gives 2
// and 0.9 gives 2502.
double VOChartData::valueUnderLimitCut(double part) const
{
    if (part <= partBelowCut)
        return seriesSecondMaxValue * part / partBelowCut;
    return std::lerp(seriesSecondMaxValue, largestShown(), (part - partBelowCut) / (1 - partBelowCut));
}

void VOChartData::readValues()
{
    const XmlList rows = _dataProvider.elements().mid(0, std::max(maxAllowedSeries, 0));
    // Asked before the loop, because the first colour appended would make the list look as if it
    // had been given.
    const bool takesRowColors = seriesColors.isEmpty();
    intSeriesLength = int(rows.size());
    for (int series = 0; series < intSeriesLength; ++series) {
        readRow(rows[series], series);
        readSeriesPlaceholder(rows[series], series);
        if (const QString color = rows[series].attribute(attrColor); takesRowColors)
            seriesColors.append(color.isEmpty() ? 0xffffff : toColor(color));
    }
    tellOfUnevenRows();
    // Both lists must be complete first, since the cut depends on the largest values of the two
    // together. Either one may hold the value that dwarfs the rest.
    getLimitCutList(seriesValues);
    getLimitCutList(seriesAdditionalValues);
    voThemes.isSingleDataSeries = intSeriesItemsLength == 1;
    // readRow writes _minValue without updating maxRange, so the same maximum is set again to
    // bring the range up to date.
    setMaxValue(maxValue());
}

// Mostly, one of their numbers was written with a comma.
void VOChartData::tellOfUnevenRows() const
{
    if (!_dataProvider.hasElements())
        tellAuthor(_dataProvider, u"the chart has no rows"_s);
    if (seriesValues.isEmpty())
        return;
    const auto [fewest, most] = std::ranges::minmax(seriesValues, {}, &QList<double>::size);
    if (fewest.size() != most.size())
        tellAuthor(_dataProvider, u"its rows have %1 to %2 values; a comma parts them, so 1,250 are two"_s.arg(fewest.size()).arg(most.size()));
}

void VOChartData::readRow(Xml row, int series)
{
    const bool hasSecond = hasCombinationChart || hasComparisonChart;
    if (hasSecond && row.attribute(attrAdditionalValue).isEmpty())
        row.setAttribute(attrAdditionalValue, 0.0);
    QList<double> values = ChartsUtil::numbersIn(row, attrValue);
    // A row keeps at least one value, 0 if none was written, even when maxAllowedSeriesItems is 0.
    values.resize(std::max(1, std::min(int(values.size()), maxAllowedSeriesItems)));
    QList<double> additional = ChartsUtil::numbersIn(row, attrAdditionalValue);
    // The second list is either empty or as long as the first, so one index serves both.
    additional.resize(hasSecond ? values.size() : 0);
    tellOfReplacedValues(row, attrValue, int(values.size()), voProperties.isNegativeChart);
    if (hasSecond)
        tellOfReplacedValues(row, attrAdditionalValue, int(values.size()), isSecondAcrossZero);
    intSeriesItemsLength = std::max(intSeriesItemsLength, int(values.size()));

    double total = 0;
    for (int item = 0; item < values.size(); ++item) {
        if (!voProperties.isNegativeChart)
            values[item] = std::max(values[item], 0.0);
        if (hasSecond && !isSecondAcrossZero)
            additional[item] = std::max(additional[item], 0.0);
        const double value = values[item];
        // Without a second value the first stands in for it, and smaller and larger are the same.
        const auto [smaller, larger] = std::minmax({ value, additional.value(item, value) });
        const bool isFirst = series == 0 && item == 0;
        // The very first value is taken unconditionally, so that a chart with -5 and -3 ends at -3
        // and not at an older maximum. Of equal maxima, the earliest keeps its position.
        if (isFirst || larger > _maxValue)
            raiseMaximum(larger, series, item);
        if (isFirst || smaller < _minValue)
            _minValue = origMinValue = smaller;
        total += std::abs(value);
    }
    seriesNames.append(row.attribute(attrName));
    seriesValues.append(values);
    seriesAdditionalValues.append(additional);
    seriesPosTotalValues.append(total);
    maxTotalSeriesValue = std::max(maxTotalSeriesValue, total);
}

// Keeps the data's own maximum and its position together. getCustomMaxValue may later widen the
// scale, but origMaxValue and maxValueIndex still tell of the data.
void VOChartData::raiseMaximum(double value, int series, int item)
{
    origMaxValue = value;
    setMaxValue(value);
    maxValueIndex = positionText(series, item);
}

// A second chart shares the scale, so its values must find room below the cut too.
void VOChartData::getLimitCutList(const QList<QList<double>>& rows)
{
    const QList<double> values = largestFirst(rows);
    const double belowCut = std::max(largestUncut(seriesValues), largestUncut(seriesAdditionalValues));
    // Values of 5000 and 4 beside a second chart's 300 and 200 are cut at 300. Beside 6000 and
    // 5500 there is no cut, since 5000 then lies below what must fit uncut.
    if (!firstDwarfsNext(values) || values[0] <= belowCut)
        return;
    limitCut = true;
    seriesSecondMaxValue = belowCut;
}

} // namespace rillex::charts
