#pragma once

#include "custom/model/editor_model.h"
#include "custom/view/controls/button_base_sprite.h"
#include "gallery/sheet.h"

namespace rillex::gallery {

// A sheet for the toolkit's controls, which are set up as the application's start does it.
Sheet* openExhibit(Stage& stage, const QString& title);

// On the content of a pixel card, in design pixels.
template <typename View>
View* exhibit(Sprite& card, const Ref<View>& view, double x, double y, double width, double height)
{
    const custom::EditorModel& model = custom::EditorModel::instance();
    view->move(model.scaled(x), model.scaled(y));
    if constexpr (requires { view->setSize(width, height); }) {
        view->setSize(model.scaled(width), model.scaled(height));
    } else {
        view->setWidth(model.scaled(width));
        view->setHeight(model.scaled(height));
    }
    return card.addChild(view);
}

void addNote(Sprite& card, const QString& text, double x, double y);

// The states of a button, each on a button of its own.
inline const QStringList stateNames { u"at rest"_s, u"pointer over"_s, u"pressed"_s, u"selected"_s, u"disabled"_s, u"selected, disabled"_s };
void setState(custom::ButtonBaseSprite& button, int state);

} // namespace rillex::gallery
