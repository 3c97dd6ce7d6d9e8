/*
 * Turns one named layout entry into settings, and combines these with a chart's overrides whenever
 * somebody asks what shows. setLayout finds the entry and hands its parts to the readers; the
 * overrides stay apart, so they can change without the entry being read again. Elements are read
 * before options, because a callout option replaces the callout flags that the elements set. A
 * clone stores the combined answers as its own entry values.
 */
#include "charts/model/vo/vo_chart_layout.h"

#include "charts/model/chart_model.h"
#include "charts/model/xml_constants.h"
#include "charts/utils/charts_util.h"

namespace rillex::charts {

using namespace XMLConstants;
using namespace ChartConstants;

namespace {

using Layout = VOChartLayout;

// Where the record keeps the placement of one element.
struct ElementFields {
    QString node;
    QString Layout::* vPosition;
    QString Layout::* hPosition;
    int Layout::* posIndex;
    bool Layout::* inset;
    bool Layout::* outerTop;
    bool Layout::* itemBaseHPos;
    bool Layout::* itemBaseVPos;
};

// In the order of VOChartLayout::Element
const ElementFields elementFields[] {
    { nodeLabel, &Layout::strLabelVPosition, &Layout::strLabelHPosition, &Layout::labelPosIndex, &Layout::labelInset, &Layout::labelOuterTop,
        &Layout::labelItemBaseHPos, &Layout::labelItemBaseVPos },
    { nodeValue, &Layout::strValueVPosition, &Layout::strValueHPosition, &Layout::valuePosIndex, &Layout::valueInset, &Layout::valueOuterTop,
        &Layout::valueItemBaseHPos, &Layout::valueItemBaseVPos },
    { nodeGraphicPlaceHolder, &Layout::strPlaceHolderVPosition, &Layout::strPlaceHolderHPosition, &Layout::graphicPlaceholderPosIndex,
        &Layout::graphicPlaceholderInset, &Layout::graphicPlaceholderOuterTop, &Layout::grpPlaceholderItemBaseHPos,
        &Layout::grpPlaceholderItemBaseVPos },
};

// A chart of one to seven items has a table each; readItems ignores fixed places unless the entry
// has exactly this many.
constexpr int customTables = 7;

// The comparison is case-sensitive: "True" counts as no override and leaves the stored flag in
// force.
bool overridden(const QString& override, bool stored)
{
    return override == u"true" || (stored && override != u"false");
}

} // namespace

void VOChartLayout::setLayout(const QString& name)
{
    const QString wanted = name.isEmpty() ? defaultLayout : name;
    // Asking for the same name again reads nothing, so values changed through the setters since
    // then survive.
    if (wanted == _layout)
        return;
    // The name is kept even if no entry is found.
    _layout = wanted;
    calloutType = useCalloutArea = true;
    // readItems appends to these lists. Places left from an earlier layout would shift the new
    // ones, and entry N - 1 would no longer belong to N items.
    itemsXList = itemsYList = {};
    itemsMaxWList = itemsMaxHList = {};
    const Xml entry = findEntry();
    if (!entry)
        return;
    readElements(entry);
    readItems(entry.child(nodeItems));
    readGrid(entry.child(nodeGrid));
    _showAxisTitle = entry.child(nodeAxisTitle).flag(attrShow);
    readOptions(entry);
}

VOChartLayout::Placement VOChartLayout::placementOf(Element element) const
{
    // The element's number indexes both this table and the list below, so the enum and the two
    // must keep the same order.
    const ElementFields& fields = elementFields[int(element)];
    const bool shown[] { showLabel, showValue(), showPlaceHolder };
    return { shown[int(element)], this->*fields.vPosition, this->*fields.hPosition, this->*fields.posIndex, this->*fields.inset,
        this->*fields.outerTop, this->*fields.itemBaseHPos, this->*fields.itemBaseVPos };
}

double VOChartLayout::drawOffset() const
{
    const double own = toNumber(overWriteInnerRadius);
    // Text that is empty or no finite number leaves the entry's hole in place; "0" is a valid
    // override and closes it.
    return overWriteInnerRadius.isEmpty() || !std::isfinite(own) ? _drawOffset : own;
}

// The type's capability comes first: an override of "true" cannot give a grid to a type that has
// none.
bool VOChartLayout::showGrid() const
{
    return hasGridPrpoerty && overridden(overWriteShowGrid, _showGrid);
}

bool VOChartLayout::showGridLine() const
{
    // Lines, values and the axis line depend on the grid, so forcing one of them with "true" has
    // no effect while the grid is hidden.
    return showGrid() && overridden(overWriteShowGridLine, _showGridLine);
}

bool VOChartLayout::showGridValue() const
{
    return showGrid() && overridden(overWriteShowGridValue, _showGridValue);
}

bool VOChartLayout::showAxisLine() const
{
    return hasAxisLinePrpoerty && showGrid() && overridden(overWriteShowAxisLine, _showAxisLine);
}

// Unlike the axis line, the title does not need a visible grid.
bool VOChartLayout::showAxisTitle() const
{
    return hasAxisPrpoerty && overridden(overWriteShowAxisTitle, _showAxisTitle);
}

VOChartLayout VOChartLayout::clone() const
{
    VOChartLayout copy = *this;
    // The answers are taken from this object, with its overrides and merging applied. The title's
    // override can then be cleared below without changing whether the title shows.
    copy._showValue = showValue();
    copy._showGrid = showGrid();
    copy._showGridLine = showGridLine();
    copy._showGridValue = showGridValue();
    copy._showAxisLine = showAxisLine();
    copy._showAxisTitle = showAxisTitle();
    copy._gapPercentage = gapPercentage();
    copy.overWriteShowLegends = false;
    copy.overWriteShowAxisTitle = copy.overWriteShowSource = {};
    return copy;
}

// Clears what shows of the elements and axes, and where the elements stand; the grid's flags and
// the layout's name stay. Since the name stays, setLayout with that name does not bring the
// cleared values back.
void VOChartLayout::resetThemeData()
{
    showLabel = showPlaceHolder = _showValue = _showAxisLine = _showAxisTitle = false;
    for (const ElementFields& fields : elementFields)
        this->*fields.vPosition = this->*fields.hPosition = {};
}

Xml VOChartLayout::findEntry() const
{
    const ChartModel& model = ChartModel::instance();
    // The general list must be there first; until then even a corporate entry is not looked up.
    if (model.xmlLayoutList.isEmpty())
        return {};
    const Xml corporate = hasCorporateAssets ? ChartsUtil::findEntry(model.xmlCorporateLayoutList, attrName, _layout) : Xml();
    return corporate ? corporate : ChartsUtil::findEntry(model.xmlLayoutList, attrName, _layout);
}

void VOChartLayout::readElements(const Xml& entry)
{
    for (const ElementFields& fields : elementFields) {
        const Xml element = entry.child(fields.node);
        // An element that the entry lacks keeps its earlier placement.
        if (!element)
            continue;
        this->*fields.vPosition = element.attribute(attrVPosition);
        this->*fields.hPosition = element.attribute(attrHPosition);
        this->*fields.posIndex = element.integer(attrPosIndex);
        this->*fields.inset = element.flag(attrInset);
        this->*fields.outerTop = element.flag(attrPosOuter);
        this->*fields.itemBaseHPos = element.flag(attrItemBasedHPos);
        this->*fields.itemBaseVPos = element.flag(attrItemBasedVPos);
    }
    if (const Xml label = entry.child(nodeLabel)) {
        showLabel = label.flag(attrShow);
        labelInCallout = label.flag(attrCallout);
    }
    if (const Xml value = entry.child(nodeValue)) {
        _showValue = value.flag(attrShow);
        valueInCallout = value.flag(attrCallout);
        valueAbsoluteMiddle = value.flag(attrAbsoluteMiddle);
    }
    if (const Xml placeholder = entry.child(nodeGraphicPlaceHolder))
        showPlaceHolder = placeholder.flag(attrShow);
}

void VOChartLayout::readItems(const Xml& items)
{
    itemStepDownValue = items.number(attrSizeDifferent);
    _drawOffset = items.number(attrNullArea);
    startAngle = items.integer(attrDrawAngle);
    // The entry gives the gap, the record keeps the rest: 0.2 becomes 0.8.
    _gapPercentage = 1 - items.number(attrGap);
    customAlign = items.flag(attrCustomAlign) && items.elements().size() == customTables;
    for (int count = 1; customAlign && count <= customTables; ++count) {
        // Tables are found by their item count, so their order in the entry does not matter, while
        // the lists are filled in order from 1 to 7.
        const Xml table = items.childWith(attrTotalItems, QString::number(count));
        itemsXList.append(ChartsUtil::numbersIn(table, attrX));
        itemsYList.append(ChartsUtil::numbersIn(table, attrY));
        itemsMaxWList.append(table.number(attrMaxW));
        itemsMaxHList.append(table.number(attrMaxH));
    }
}

void VOChartLayout::readGrid(const Xml& grid)
{
    _showGrid = grid.flag(attrShow);
    _showGridLine = grid.flag(attrShowGridLine);
    _showGridValue = grid.flag(attrShowGridValue);
    _showAxisLine = grid.flag(attrAxisLine);
    gridType = grid.attribute(attrType);
    gridVisualType = grid.attribute(attrGridVisualType);
    // Rounded up, so that a thickness of 0.5 becomes 1 and does not vanish.
    gridThickness = toInteger(std::ceil(grid.number(attrGridThickness, 1)));
    gridAlpha = grid.number(attrAlpha, 1);
    gridVLineCount = grid.integer(attrVLineCount, gridVLineCount);
    gridHLineCount = grid.integer(attrHLineCount, gridVLineCount);
    axisSide = grid.attribute(attrAxisSide);
    axisVisualType = grid.attribute(attrAxisVisualType);
    axisThickness = toInteger(std::ceil(grid.number(attrAxisThickness, 4)));
    axisAlpha = grid.number(attrAxisAlpha, 1);
}

void VOChartLayout::readOptions(const Xml& entry)
{
    // Looks up an option, raises its flag if present, and takes over the shape and position type
    // that all options share. If an entry has several options, the last one read decides these
    // two.
    const auto option = [&](const QString& name, bool& raised) {
        const Xml node = entry.child(name);
        if (node) {
            raised = true;
            identityShape = node.attribute(u"shape"_s);
            elmentsPosType = node.attribute(attrLabelValPosType);
        }
        return node;
    };
    // Set before the options, so that it holds just when none of them is present.
    identityShape = u"square"_s;
    if (const Xml legend = option(nodeLegend, legendsOption))
        legendPosition = legend.attribute(attrPos);
    option(nodeSimple, simpleOption);
    if (const Xml callout = option(nodeCallout, calloutOption)) {
        // option() has just set elmentsPosType. Type 2 puts the value alone in the callout, types
        // 3 to 6 put both there, and another type the label alone.
        valueInCallout = QStringList { STR_TYPE_2, STR_TYPE_3, STR_TYPE_4, STR_TYPE_5, STR_TYPE_6 }.contains(elmentsPosType);
        labelInCallout = elmentsPosType != STR_TYPE_2;
        const QString kind = callout.attribute(u"calloutType"_s);
        // Type 1 gives the value a callout, type 2 the label, and type 3 both. Another kind leaves
        // the two flags as they were.
        if (kind == STR_TYPE_1 || kind == STR_TYPE_2 || kind == STR_TYPE_3) {
            labelCallout = kind != STR_TYPE_1;
            valueCallout = kind != STR_TYPE_2;
        }
    }
    if (const Xml connector = option(nodeConnector, connectorOption)) {
        beginHead = connector.attribute(u"beginHead"_s);
        endHead = connector.attribute(u"endHead"_s);
        connectorStyle = connector.attribute(u"style"_s);
        connectorThickness = connector.integer(u"thickness"_s);
    }
}

} // namespace rillex::charts
