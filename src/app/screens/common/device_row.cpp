/*
 * Gives the rows of device lists their ground, with a line at the bottom, and the means to fill
 * it: texts made in a style, fitted to a width, and design sizes scaled for the editor. The
 * inherited label is hidden, so a row shows the texts added to it.
 */
#include "app/screens/common/device_row.h"

#include "app/app_model.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/component/styled_text.h"
#include "runtime/display/text_field.h"

namespace rillex::app {

void DeviceRow::createChildren()
{
    ItemRenderer::createChildren();
    labelDisplay()->setVisible(false);
}

TextField* DeviceRow::addText(const custom::VOComponentStyle& style, const QString& text)
{
    return addChild(custom::EditorUtil::createTextField(text, {}, {}, style));
}

void DeviceRow::fit(TextField* text, double width)
{
    // The width goes first, because the height of a wrapping text follows from it. A negative one
    // becomes 0.
    text->setWidth(std::max(0.0, width));
    text->setHeight(text->textHeight() + 2 * TextField::margin);
}

int DeviceRow::scaled(double designSize)
{
    return custom::EditorModel::instance().scaled(designSize);
}

QString DeviceRow::title(const Value& device)
{
    const QString name = device[u"ALIAS"_s].toText();
    const QString owner = device[u"USER_DETAILS"_s][u"USER_NAME"_s].toText();
    // "Ann" and "Lamp" give "Ann - Lamp" in a community; elsewhere, or without an owner's name,
    // just "Lamp".
    return AppModel::instance().isCommunityApp && !owner.isEmpty() ? owner + u" - "_s + name : name;
}

void DeviceRow::drawBackground(double width, double height)
{
    static const custom::VOComponentStyle style = SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem);
    // At least 1, or the line would vanish where the scale rounds it to 0.
    const int line = std::max(1, scaled(1));
    graphics().beginFill(style.bgColor);
    graphics().drawRect(0, 0, width, height);
    graphics().endFill();
    graphics().beginFill(style.borderColor);
    graphics().drawRect(0, height - line, width, line);
    graphics().endFill();
}

} // namespace rillex::app
