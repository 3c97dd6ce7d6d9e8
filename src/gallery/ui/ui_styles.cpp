/*
 * Loads the style sheet and the tooltips that the gallery's UI pages share, and puts single
 * controls into a chosen state.
 */
#include "gallery/ui/ui_styles.h"

#include "runtime/component/skin.h"
#include "runtime/component/style_manager.h"
#include "runtime/component/tool_tip_manager.h"
#include "ui/controls/custom_tool_tip.h"
#include "ui/model/orvane_style.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::gallery {

void useUiStyles(Stage& stage)
{
    StyleManager& styles = StyleManager::instance();
    ui::VXElementsModel::instance().init(styles, make<ui::OrvaneStyle>(styles)->xmlStyles());
    ToolTipManager::instance().setTipFactory([] { return make<ui::CustomToolTip>(); });
    ToolTipManager::instance().watch(stage);
}

void pretendState(SkinnableComponent& control, const QString& state)
{
    // Validated first, so that the skin used next exists and pending changes do not come after the
    // state.
    control.validateNow();
    control.skin()->setCurrentState(state);
    control.skin()->invalidateProperties();
}

} // namespace rillex::gallery
