/*
 * Resolves a row of a style table into a component style: palette names become colours, the face a
 * font family, and the size is scaled. Fields without an entry keep what a fresh VOComponentStyle
 * holds.
 */
#include "app/screens/common/looks/style_table.h"

#include "custom/model/editor_constants.h"
#include "custom/model/editor_model.h"
#include "ui/utils/vx.h"

namespace rillex::app {

using custom::EditorConstants;
using custom::VOComponentStyle;

static QStringList words(const char16_t* text)
{
    return QString::fromUtf16(text).split(u' ', Qt::SkipEmptyParts);
}

static void apply(VOComponentStyle& style, const VOComponentStyle::StateColors& fields, const char16_t* colors)
{
    const QStringList names = words(colors);
    for (size_t state = 0; !names.isEmpty() && state < fields.size(); ++state) {
        // One name is repeated for all states; otherwise there must be a name for each state, as
        // at() doesn't tolerate an index past the end.
        const QString& name = names.size() == 1 ? names.first() : names.at(qsizetype(state));
        if (name != u"-")
            style.*fields[state] = ui::VX::gtClr(name);
    }
}

VOComponentStyle styleOf(const StyleRow& row)
{
    const custom::VOFontFamilyApp& families = EditorConstants::fontFamilyApp();
    const std::array faces { families.regular, families.medium, families.bold, families.italic };

    VOComponentStyle style;
    // The array above has to keep the order of Face, whose value is the index.
    style.setFontFamily(faces[size_t(row.face)]);
    if (row.size > 0)
        style.setFontSize(custom::EditorModel::instance().scaled(row.size));
    style.hAlignText = QString::fromUtf16(row.alignment);
    style.bold = row.bold;
    apply(style, VOComponentStyle::fontColors, row.text);
    apply(style, VOComponentStyle::bgColors, row.background);
    apply(style, VOComponentStyle::borderColors, row.border);
    // Runs once or not at all for the usual single name; of several, the last would win.
    for (const QString& name : words(row.extraColor))
        style.extraColor = ui::VX::gtClr(name);
    for (const QString& name : words(row.extraColors))
        style.extraColors.append(ui::VX::gtClr(name));
    return style;
}

} // namespace rillex::app
