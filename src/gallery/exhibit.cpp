/*
 * Sets up the shared models that the toolkit's controls read, and helps to place notes and to put
 * buttons into a given state. openExhibit() has to run before notes or exhibits are placed,
 * because it sets the scale that turns their design pixels into those of the stage.
 */
#include "gallery/exhibit.h"

#include "custom/model/editor_style_model.h"
#include "runtime/component/style_manager.h"
#include "runtime/display/stage.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx.h"

namespace rillex::gallery {

using custom::EditorModel;

Sheet* openExhibit(Stage& stage, const QString& title)
{
    EditorModel& model = EditorModel::instance();
    ui::VXElementsModel::instance().init(StyleManager::instance());
    model.fnGetColor = ui::VX::gtClr;
    custom::EditorStyleModel::instance().applyOrvaneStyles();
    model.setAppScaleFactor(Sheet::scaleOn(stage));
    return Sheet::open(stage, title);
}

void addNote(Sprite& card, const QString& text, double x, double y)
{
    const EditorModel& model = EditorModel::instance();
    card.addChild(label(text, model.scaled(12), colors::faint))->move(model.scaled(x), model.scaled(y));
}

// The state is an index into stateNames. State 5 is selected and disabled at once: it passes the
// test for selected and fails state < 4.
void setState(custom::ButtonBaseSprite& button, int state)
{
    button.setSelectable(true);
    button.setSelected(state == 3 || state == 5);
    button.setRollOver(state == 1);
    // There is no setter for pressed, so the button is sent a press as if by a pointer.
    if (state == 2)
        button.dispatch<PointerEvent>(PointerEvent::Down, QPointF());
    button.setEnabled(state < 4);
}

} // namespace rillex::gallery
