/*
 * Loads the UI style sheet together with a set of extra colours, sets up the tooltips, and puts
 * single controls into a chosen state. Pages call the loading first, since their controls read the
 * model it fills.
 */
#include "gallery/ui_styles.h"

#include "runtime/component/skin.h"
#include "runtime/component/style_manager.h"
#include "runtime/component/tool_tip_manager.h"
#include "ui/controls/custom_tool_tip.h"
#include "ui/model/orvane_style.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::gallery {

static constexpr char editorColors[] = R"(<uiColors>
    <color name="blue" value="0xff543e"/><color name="orange" value="0xff543e"/><color name="Secondary07" value="0x48c4d4"/>
    <color name="grey" value="0x7a7f7f"/><color name="coolGrey" value="0x7a7f7f"/><color name="battleShipGrey" value="0x7a7f7f"/>
    <color name="darkGrey" value="0xc8cccc"/><color name="darkGrey3" value="0x4b4c4c"/><color name="gunMetalGrey" value="0x4b4c4c"/><color name="charcoalGrey" value="0x252626"/>
    <color name="White" value="0xffffff"/><color name="Netural01" value="0xc8cccc"/><color name="Netural03" value="0xdfe1e1"/><color name="Netural04" value="0x7a7f7f"/><color name="Netural05" value="0x7a7f7f"/>
</uiColors>)";

void useUiStyles(Stage& stage)
{
    StyleManager& styles = StyleManager::instance();
    Xml sheet = make<ui::OrvaneStyle>(styles)->xmlStyles();
    // Has to happen before init, which is given the sheet with the colours already in it.
    sheet.append(ui::OrvaneStyle::getXML(editorColors));
    ui::VXElementsModel::instance().init(styles, sheet);
    ToolTipManager::instance().setTipFactory([] { return make<ui::CustomToolTip>(); });
    ToolTipManager::instance().watch(stage);
}

void pretendState(SkinnableComponent& control, const QString& state)
{
    // Validated first, so that the skin exists and pending changes do not come after the state.
    // Invalidating the skin's properties then makes it apply the new one.
    control.validateNow();
    control.skin()->setCurrentState(state);
    control.skin()->invalidateProperties();
}

} // namespace rillex::gallery
