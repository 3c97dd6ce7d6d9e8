/*
 * Draws a button as a circle and centres its label and icon independently. A button that sizes
 * itself takes its size from the padding and its content, and the result is written to the host at
 * the end. The circle is computed from the width alone, so width and height should agree.
 */
#include "ui/skins/round_button_skin.h"

#include "runtime/component/skinnable_component.h"
#include "runtime/component/styled_text.h"
#include "ui/controls/styled_button.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::ui {

// Label and icon are centred each by itself.
void RoundButtonSkin::layoutContents(double width, double height)
{
    const Ref<Record> style = entry();
    const double padding = number(*style, u"leftPadding"_s, 0) + number(*style, u"rightPadding"_s, 0);
    const bool fits = looks() && looks()->autoSize;

    StyledText* label = labelDisplay();
    label->setVisible(!label->text().isEmpty());
    if (label->isVisible()) {
        const QSizeF text = label->preferredSize();
        // A label alone changes just the width; the height stays as given.
        if (fits)
            width = std::trunc(padding + text.width());
        label->setWidth(text.width());
        label->setHeight(text.height());
        label->move(std::trunc((width - text.width()) / 2), roundHalfUp((height - text.height()) / 2));
    }
    if (DisplayObject* icon = iconDisplay()) {
        icon->setScale(VXElementsModel::instance().iconScale());
        // Runs after the label, so with both present the icon decides: padding 8 and icon 16 give
        // 24 by 24.
        if (fits)
            width = height = std::trunc(padding + icon->width());
        // Uses the width vertically too, because the circle's centre lies at half the width in
        // both directions.
        icon->move(std::trunc((width - icon->width()) / 2), std::trunc((width - icon->height()) / 2));
    }
    if (fits && host()) {
        host()->setWidth(width);
        host()->setHeight(height);
    }
}

void RoundButtonSkin::drawState(const Record& entry, double width, double)
{
    const Ref<Record> look = state(entry);
    // A disabled state without its own bgColor gets an invisible disc.
    const bool isFilled = !isDisabled() || look->has(u"bgColor"_s);
    graphics().beginFill(color(*look, u"bgColor"_s), isFilled ? number(*look, u"bgAlpha"_s, 1) : 0);
    graphics().drawCircle(width / 2, width / 2, width / 2);
    graphics().endFill();
    if (!entry.get(u"normalState"_s)[u"contentColor"_s].isNone())
        applyContentColor(color(*look, u"contentColor"_s));
}

} // namespace rillex::ui
