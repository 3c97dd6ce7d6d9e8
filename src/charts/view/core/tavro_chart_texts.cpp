/*
 * Carries edits of the chart's texts, rows and font sizes into its data. nivraEditor opens a text
 * and describes it to the host, updateTextValue writes what is typed, and nivraEditorUpdate
 * finishes the edit. Text edits and deletions go into a copy that announceData passes on, and
 * _editedCopy holds it until the edit is finished; font sizes are written straight into the
 * current data.
 */
#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/tavro_chart.h"

namespace rillex::charts {

using namespace ChartConstants;
using ChartEventConstants::EVENT_CHART_NIVRAEDITOR_CALL;

namespace {

bool belongsToRow(const TextMetadata& text)
{
    return text.generalName == STR_VALUE || text.generalName == STR_NAME;
}

const QString& valueAttributeOf(const TextMetadata& text)
{
    return text.isAdditionalValue ? STR_VALUE2 : STR_VALUE;
}

// The tree is passed by value, but an Xml is a handle, so the writes reach the caller's tree.
void writeText(Xml charts, const TextMetadata& text)
{
    Xml row = charts.elements().value(text.chartIndex);
    if (text.generalName == STR_VALUE) {
        QStringList values = row.attribute(valueAttributeOf(text)).split(u',');
        if (text.itemIndex < 0)
            return;
        // With values "5,7", item 3 and the text "9", two zeros are added and the last is
        // overwritten, which gives "5,7,0,9".
        while (values.size() <= text.itemIndex) // missing ones show as zeros
            values.append(u"0"_s);
        values[text.itemIndex] = text.currentValue;
        row.setAttribute(valueAttributeOf(text), values.join(u','));
    } else if (text.generalName == STR_NAME) {
        row.setAttribute(STR_NAME, text.currentValue);
    } else if (text.generalName == STR_XAXIS || text.generalName == STR_YAXIS) {
        charts.setAttribute(text.generalName, text.currentValue);
    } else if (text.generalName == STR_PLACEHOLDER) {
        (row ? row : charts).setAttribute(PlaceholderIndex::attributeOf(text.chartIndex), text.currentValue);
    }
}

// Stores the size in the theme, and answers the attribute under which the data keeps it.
QString fixFontSize(VOChartTheme& theme, const FontSizeRequest& request)
{
    // Sets the flag, stores the size and hands back the attribute, so each case below is a single
    // return.
    const auto fix = [&](bool& isFixed, int& size, const QString& attribute) {
        isFixed = true;
        size = request.fontSize;
        return attribute;
    };
    const QString& text = request.generalName;
    if (text == STR_VALUE)
        return fix(theme.blnValueFixedFontSize, theme.fixedFontSizeChartItemValues, u"fontSizeValues"_s);
    if (text == STR_NAME)
        return fix(theme.blnAxisLabelFixedFontSize, theme.fixedFontSizeAxisLabels, u"fontSizeLabels"_s);
    if (text == STR_XAXIS || text == STR_YAXIS)
        return fix(theme.blnAxisTitleFixedFontSize, theme.fixedFontSizeAxisTitle, u"fontSizeAxisTitle"_s);
    // The empty answer keeps changeChartFontSize from writing an attribute for a text of another
    // kind.
    if (text != STR_PLACEHOLDER)
        return {};
    if (request.chartIndex < 0)
        return fix(theme.blnChartPlaceholderFixedFontSize, theme.fixedFontSizeChartPlaceholder, u"fontSizeItemPlaceholder"_s);
    return fix(theme.blnItemPlaceholderFixedFontSize, theme.fontSizeItemPlaceholder, u"fontSizeItemPlaceholder"_s);
}

void describeLooks(TextMetadata& text, const VOChartTheme& theme)
{
    const auto describe = [&](int fontSize, const QString& prompt) {
        text.fontSize = QString::number(fontSize);
        text.defultTxt = prompt;
    };
    // Cleared first, so a text of a kind not handled below doesn't keep a size from earlier.
    text.fontSize.clear();
    if (text.generalName == STR_VALUE)
        describe(theme.fontSizeChartItemValues(), u"null"_s);
    else if (text.generalName == STR_NAME)
        describe(theme.fontSizeAxisLabels(), STR_LABEL_DEFULT_TXT);
    else if (text.generalName == STR_XAXIS || text.generalName == STR_YAXIS)
        describe(theme.fontSizeAxisTitle(), text.generalName == STR_XAXIS ? STR_XAXIS_DEFULT_TXT : STR_YAXIS_DEFULT_TXT);
    else if (text.generalName == STR_PLACEHOLDER)
        describe(text.chartIndex == PlaceholderIndex::Chart ? theme.fontSizeChartPlaceholder() : theme.fontSizePlaceholder(), STR_LABEL_DEFULT_TXT);
}

} // namespace

void TavroChart::changeChartFontSize(const FontSizeRequest& request)
{
    _fontRequest = request;
    // The open text's row must still exist: with row 3 open, at least four rows are needed. A
    // negative index counts as 0, so a text of the whole chart needs one row. The request is kept
    // even if it goes no further.
    if (_dataProvider.elements().size() <= (_openText ? std::max(_openText->chartIndex, 0) : 0))
        return;
    // Only a fixed size is stored in the theme and under its own attribute; one that is not fixed
    // still reaches the container.
    if (const QString attribute = request.fontFixed ? fixFontSize(_voData->voThemes, request) : QString(); !attribute.isEmpty())
        _dataProvider.setAttribute(attribute, double(request.fontSize));
    applyFontSize(request);
}

void TavroChart::applyFontSize(const FontSizeRequest& request)
{
    if (!_container)
        return;
    _dataProvider.setAttribute(u"identityPlaceholderFontSize"_s, double(request.fontSize));
    _container->applyFontSize(request);
}

void TavroChart::nivraEditor(TextMetadata* text)
{
    if (text) {
        _isEditorOpen = true;
        _openText = text;
        describeLooks(*text, _voData->voThemes);
        // This can only take the option away. It stays for values and names, and only where the
        // chart may have more than one series.
        text->highlightOption = text->highlightOption && belongsToRow(*text) && _voData->maxAllowedSeries > 1;

        const XmlList rows = _dataProvider.elements();
        if (const Xml row = rows.value(text->chartIndex); row && belongsToRow(*text)) {
            text->highlightState = row.attribute(STR_HIGHLIGHT);
            text->highlightText = row.attribute(u"caption"_s);
            // With a minimum of 1, two rows offer deletion and a single row doesn't.
            text->deleteOption = rows.size() > _voData->minAllowedSeries;
        }
    }
    dispatch<TavroEvent>(EVENT_CHART_NIVRAEDITOR_CALL, text);
}

void TavroChart::nivraEditorUpdate(TextMetadata* text)
{
    // A text can be taken over only while one is open and its row is still in the data.
    if (text && (!_openText || _openText->chartIndex >= _dataProvider.elements().size()))
        return;
    const bool hasEdit = _isEditorOpen && _editedCopy;
    // A call without a text closes the editor, which needs a pending edit to pass on; otherwise
    // there is nothing to announce.
    if (!text && !hasEdit)
        return;
    // A pending edit is taken out of _editedCopy, so it is passed on once. Without one the current
    // data is the base. The copy keeps later writes away from either tree.
    const Xml changed = (hasEdit ? std::exchange(_editedCopy, {}) : _dataProvider).copy();
    if (hasEdit)
        _isEditorOpen = false;

    // The typed text counts only if the reference says that values are to be updated; highlight
    // and caption are taken over regardless.
    if (text && text->textReference && text->textReference->valuesUpdate()) {
        text->currentValue = text->textReference->typedText();
        writeText(changed, *text);
    }
    if (text && belongsToRow(*_openText)) {
        // The row is that of the opened text, while the state and caption come from the one handed
        // in.
        Xml row = changed.elements().value(_openText->chartIndex);
        row.setAttribute(STR_HIGHLIGHT, text->highlightState);
        row.setAttribute(u"caption"_s, text->highlightText);
    }
    announceData(changed);
}

void TavroChart::updateTextValue(const TextMetadata& text)
{
    // A negative index is checked as 0, so texts of the whole chart also need at least one row.
    if (std::max(text.chartIndex, 0) >= _dataProvider.elements().size())
        return;
    _editedCopy = _dataProvider.copy();
    writeText(_editedCopy, text);
    // The temporary holds its own handle, so the tree lives on if _editedCopy is emptied while the
    // data is announced.
    announceData(Xml(_editedCopy));
}

void TavroChart::deleteItem(int row)
{
    Xml changed = _dataProvider.copy();
    XmlList rows = changed.elements();
    // The last remaining row can't be deleted, and a row out of range is ignored.
    if (rows.size() < 2 || row < 0 || row >= rows.size())
        return;
    // Leaves only the kept rows in the list; the element itself is then removed from the tree.
    Xml deleted = rows.takeAt(row);
    deleted.remove();
    // Rows are numbered by this attribute, which can differ from their position after sorting.
    // Deleting the row with index 1 from 0, 1, 2, 3 moves 2 and 3 down to 1 and 2.
    const int gone = deleted.integer(u"index"_s);
    const auto closeGap = [gone](Xml element, const QString& attribute) {
        if (const int index = element.integer(attribute); index > gone)
            element.setAttribute(attribute, index - 1.0);
    };
    for (const Xml& kept : rows)
        closeGap(kept, u"index"_s);
    // The remainder, which sorting keeps at the end, is named by its index.
    if (const QString otherIndex = u"otherIndex"_s; changed.integer(otherIndex, -1) == gone) {
        // With the remainder itself deleted, both attributes are emptied, or otherIndex would name
        // the row that moves into its place.
        changed.setAttribute(u"other"_s, QString());
        changed.setAttribute(otherIndex, QString());
    } else {
        // The remainder survives but may have moved: an otherIndex of 3 becomes 2 once row 1 is
        // gone.
        closeGap(changed, otherIndex);
    }
    _editedCopy = changed;
    announceData(changed);
}

} // namespace rillex::charts
