/*
 * Gives the three text styles of a chart their fonts, centred, in the application's families.
 * Sizes such as 16 are design sizes and are scaled right here, so code that reads the style must
 * not scale them again.
 */
#include "gantt/model/vo_gantt_style.h"

#include "custom/model/editor_constants.h"
#include "custom/model/editor_model.h"

namespace rillex::gantt {

VOGanttStyle::VOGanttStyle()
{
    const custom::VOFontFamilyApp& fonts = custom::EditorConstants::fontFamilyApp();
    voTaskFontStyle = centredFont(fonts.regular, 10, 0xffffff);
    voHeaderFontStyle = centredFont(fonts.medium, 16, 0x666666);
    voSubHeaderFontStyle = centredFont(fonts.medium, 14, 0x999999);
}

custom::VOComponentStyle VOGanttStyle::centredFont(const QString& family, int designSize, quint32 color)
{
    custom::VOComponentStyle font;
    font.setFontStyles(family, custom::EditorModel::instance().scaled(designSize), color, u"center"_s);
    return font;
}

} // namespace rillex::gantt
