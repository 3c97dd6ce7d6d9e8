/*
 * Reads the children of a node into structs for font, format, graphic and toggle icons. Each
 * constructor returns early where its child or type is not the wanted one, which leaves the
 * members at their defaults. Sizes are held within limits, choices fall back to the first entry of
 * their list, and icon names are checked against the artwork.
 */
#include "grid/model/vo_cell_settings.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/value_tests.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/object/log.h"

namespace rillex::grid {

using namespace GridConstants;

static bool isTemplate(const Xml& setting, const QString& templateText)
{
    // Template texts are kept across calls to save building a node for each comparison. The
    // template goes through toString() too, so both sides are compared in the same written form.
    static QHash<QString, QString> texts;
    QString& text = texts[templateText];
    if (text.isEmpty())
        text = newNode(templateText).toString();
    return setting.toString() == text;
}

static QString oneOf(const QStringList& choices, const QString& value)
{
    // The default must come first in the list. The match is exact, so "Left" yields the default as
    // well.
    return choices.contains(value) ? value : choices.constFirst();
}

VOFontCell::VOFontCell(const Xml& node)
{
    const Xml font = node.child(NODE_CELL_FONT);
    if (!font)
        return;
    // A child equal to its template is still read below; just the flag reports that there are no
    // own settings.
    isValidSource = !isTemplate(font, STR_DEFAULT_FONT_CELL_XML);
    // An empty attribute keeps the default size instead of going through the clamp.
    if (!font.attribute(ATTRIBUTE_FONT_SIZE).isEmpty())
        size = std::clamp(font.integer(ATTRIBUTE_FONT_SIZE), MINIMUM_CELL_FONT_SIZE, MAXIMUM_CELL_FONT_SIZE);
    fitText = font.attribute(ATTRIBUTE_FONT_FIT_TEXT) == u"1";
    const QString colorText = font.attribute(ATTRIBUTE_FONT_COLOR);
    isFontColorSet = !colorText.isEmpty();
    color = toColor(colorText);
}

VOFormatCell::VOFormatCell(const Xml& node)
{
    static const QStringList horizontal { DEFAULT_CELL_TEXT_HALIGN, u"left"_s, u"right"_s };
    static const QStringList vertical { DEFAULT_CELL_TEXT_VALIGN, u"top"_s, u"bottom"_s };

    const Xml settings = node.child(NODE_CELL_FORMAT);
    if (!settings)
        return;
    isValidSource = !isTemplate(settings, STR_DEFAULT_FORMAT_CELL_XML);
    const QString type = settings.attribute(ATTRIBUTE_FORMAT_TYPE);
    dataType = type.isEmpty() ? DataTypeConstants::TYPE_TEXT : type;
    format = settings.attribute(ATTRIBUTE_FORMAT_VALUE);
    range = settings.attribute(ATTRIBUTE_FORMAT_CELL_RANGE);
    hAlign = oneOf(horizontal, settings.attribute(ATTRIBUTE_FORMAT_CELL_ALIGN_H));
    vAlign = oneOf(vertical, settings.attribute(ATTRIBUTE_FORMAT_CELL_ALIGN_V));
    hyperLink = settings.attribute(ATTRIBUTE_FORMAT_CELL_HLINK);
    toggleSlideID = settings.attribute(ATTRIBUTE_FORMAT_TOGGLE_SLIDEID);
    toggleDescription = settings.attribute(ATTRIBUTE_FORMAT_TOGGLE_DESC);
    const int padding = settings.integer(ATTRIBUTE_FORMAT_CELL_PAD_LEFT);
    // Only a padding above 0 counts: 12 stays 12, while 0 and -3 give the default.
    paddingLeft = padding > 0 ? padding : DEFAULT_CELL_PAD_LEFT;
    opacityBG = validateOpacity(settings.attribute(ATTRIBUTE_FORMAT_CELL_BG_ALPHA));
    exchangeRowColumn = settings.attribute(ATTRIBUTE_FORMAT_CHART_XCHANGE_ROWCOLUMN) == u"1";
    const QString background = settings.attribute(ATTRIBUTE_FORMAT_CELL_BG_COLOR);
    isBGColorSet = !background.isEmpty();
    if (isBGColorSet)
        colorBG = toColor(background);
}

VOGraphicCell::VOGraphicCell(const Xml& node)
{
    static const QStringList layouts { DEFAULT_CELL_GRAPHIC_LAYOUT, u"top"_s, u"left"_s, u"bottom"_s, u"right"_s };

    const Xml graphic = node.child(NODE_CELL_GRAPHIC);
    if (!graphic)
        return;
    isValidSource = true;
    path = graphic.attribute(ATTRIBUTE_GRAPHIC_PATH);
    layout = oneOf(layouts, graphic.attribute(ATTRIBUTE_GRAPHIC_LAYOUT));
    // A graphic that gives no size counts as 100 percent. Below, a negative scale becomes 0, which
    // fits the picture into the cell.
    size = std::max(graphic.integer(ATTRIBUTE_GRAPHIC_SIZE, 100), MINIMUM_GRAPHIC_PERCENT_SIZE);
    scaleGraphic = std::max(graphic.integer(ATTRIBUTE_GRAPHIC_SCALE), 0);
    const QString filter = graphic.attribute(ATTRIBUTE_GRAPHIC_FILTER);
    if (!filter.isEmpty())
        filterGraphic = filter;
}

static QString knownIcon(const QString& name, const QString& role)
{
    // An empty name passes without a log entry, as no icon was chosen. An unknown one becomes
    // empty too, so callers test for emptiness alone.
    if (name.isEmpty() || artwork::has(name))
        return name;
    log(u"Toggle %1 icon not found : %2"_s.arg(role, name));
    return {};
}

// The two check boxes come as a pair: the ticked one never follows a custom icon.
VOToggleIconCell::VOToggleIconCell(const Xml& node)
{
    const Xml format = node.child(NODE_CELL_FORMAT);
    if (format.attribute(ATTRIBUTE_FORMAT_TYPE) != DataTypeConstants::TYPE_TOGGLE_VX_CHART_EDITOR)
        return;
    isValidSource = true;
    iconUnselected = knownIcon(format.attribute(ATTRIBUTE_FORMAT_TOGGLE_DESELECT_ICON), u"deselect"_s);
    iconSelected = knownIcon(format.attribute(ATTRIBUTE_FORMAT_TOGGLE_SELECT_ICON), u"select"_s);
    if (!iconUnselected.isEmpty())
        return;
    iconUnselected = u"ic_table_checkbox_normal"_s;
    // A known selected icon is kept even beside the standard empty box.
    if (iconSelected.isEmpty())
        iconSelected = u"ic_table_checkbox_selected"_s;
}

} // namespace rillex::grid
