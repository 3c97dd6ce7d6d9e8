/*
 * Works out what one conditional format gives each cell of its range. The constructor reads the
 * settings and, if the catalogue knows the type, runs updateData, which collects the cells with
 * their lowest and highest number and then makes a result for each through resultFor.
 * getCellFormatVO only looks these results up, so changed cell values show after the next
 * updateData.
 */
#include "grid/features/vo_conditional_format_data.h"

#include "grid/format/data_type_model.h"
#include "grid/format/value_tests.h"
#include "grid/formula/formula_call.h"
#include "grid/model/cell_model.h"

namespace rillex::grid {

using namespace GridConstants;

static quint32 readColor(const Xml& format, const QString& attribute, quint32 missing)
{
    const QString text = format.attribute(attribute);
    return text.isEmpty() ? missing : toColor(text);
}

static QStringList iconsOf(const Xml& kind, const QString& styleId)
{
    QStringList icons;
    for (const Xml& item : kind.childWith(ATTRIBUTE_ID, styleId).elements())
        icons.append(item.attribute(u"icon"_s));
    return icons;
}

VOConditionalFormatData::VOConditionalFormatData(CellModel* table, const Xml& format)
    : _table(table), _format(format.copy()), _type(format.attribute(ATTRIBUTE_FORMAT_TYPE))
{
    // A type missing from the catalogue leaves the format invalid: the settings below keep their
    // defaults and no results are made.
    const Xml kind = DataTypeModel::xmlConditionalFormat().childWith(ATTRIBUTE_ID, _type);
    _valid = !_type.isEmpty() && kind;
    if (!_valid)
        return;
    _guid = format.attribute(ATTRIBUTE_ID);
    // The member's own default is passed as the fallback, here and for the colours, so a missing
    // attribute leaves it unchanged.
    _order = format.integer(u"order"_s, _order);
    _range = format.attribute(ATTRIBUTE_FORMAT_CELL_RANGE);
    _colorScaleMin = readColor(format, u"csmin"_s, _colorScaleMin);
    _colorScaleMax = readColor(format, u"csmax"_s, _colorScaleMax);
    _colorDataBar = readColor(format, u"colordbar"_s, _colorDataBar);
    _gradientDataBar = format.attribute(u"gradient"_s) == u"1";
    _iconSetID = format.attribute(u"iconsetid"_s);
    _icons = iconsOf(kind, _iconSetID);
    if (const QString align = format.attribute(u"textAlign"_s); !align.isEmpty())
        _textAlign = align;
    updateData();
}

void VOConditionalFormatData::updateData()
{
    // Cleared before the test, so that a table that is gone leaves no results of an earlier run
    // behind.
    _cells.clear();
    _results.clear();
    const Ref<CellModel> table = _table.lock();
    if (!_valid || !table)
        return;

    // Starting from the infinities, the first number replaces both bounds. The results need a
    // second loop, as the bounds are final only after the last cell.
    double lowest = std::numeric_limits<double>::infinity();
    double highest = -lowest;
    for (const ListedValue& content : valuesIn(table->cellsInRange(_range))) {
        _cells.append(VOBaseCell(content.cell, content));
        const double value = _cells.constLast().numericValue;
        lowest = std::fmin(lowest, value); // neither takes what is not a number
        highest = std::fmax(highest, value);
    }
    _results.reserve(_cells.size());
    for (const VOBaseCell& cell : std::as_const(_cells))
        _results.insert(cell.guid, resultFor(cell, lowest, highest));
}

static double percentageBetween(double lowest, double highest, double value)
{
    // For 15 between 10 and 30 this gives 25. Equal bounds give 100 instead of dividing zero by
    // zero, and infinite values that lead to no number end as 0.
    const double percentage = lowest == highest ? 100 : 100 * ((value - lowest) / (highest - lowest));
    return std::isnan(percentage) ? 0 : percentage;
}

// Each icon stands for an equal band of the percentages, which includes its upper end.
static QString iconAt(const QStringList& icons, double percentage)
{
    if (icons.isEmpty())
        return {};
    // With four icons a band is 25 wide: 25 gives band 1, 26 gives band 2. A percentage of 0 gives
    // band 0, which is raised to 1 so that the lowest value gets the first icon.
    const int band = int(std::ceil(percentage / (100.0 / double(icons.size()))));
    return icons.value(std::max(band, 1) - 1);
}

VOConditionalFormatCell VOConditionalFormatData::resultFor(const VOBaseCell& cell, double lowest, double highest) const
{
    VOConditionalFormatCell result;
    result.cellID = cell.guid;
    result.type = _type;
    result.textAlign = _textAlign;
    result.isValidValue = cell.isValidNumberValue();
    result.percentageValue = result.isValidValue ? percentageBetween(lowest, highest, cell.numericValue) : 0;
    if (_type == u"colorScale") {
        // A cell without a number still gets a colour, here the one for the maximum. A data bar
        // keeps its colour too, and an icon set leaves the name empty, so isValidValue has to be
        // asked as well.
        result.color = result.isValidValue ? colorBetween(_colorScaleMin, _colorScaleMax, result.percentageValue) : _colorScaleMax;
    } else if (_type == u"dataBar") {
        result.color = _colorDataBar;
        result.isGradient = _gradientDataBar;
    } else if (result.isValidValue) {
        result.iconInstanceName = iconAt(_icons, result.percentageValue);
    }
    return result;
}

const VOConditionalFormatCell* VOConditionalFormatData::getCellFormatVO(const QString& cellID) const
{
    const auto result = _results.constFind(cellID);
    return result == _results.cend() ? nullptr : &*result;
}

} // namespace rillex::grid
