/*
 * Shows a tank's name, capacity, present content and percentage in one row. setData and
 * createChildren may come in either order: whichever is second leads to showDevice, which fills in
 * the texts apart from the name. layoutContents sets the name, because fitting it needs the width
 * that the percentage leaves.
 */
#include "app/screens/tanks/device_gallery_list_item.h"

#include "app/device_measuring_utils.h"
#include "app/screens/common/fitted_text.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "custom/model/editor_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/text_field.h"
#include "ui/utils/vx.h"

namespace rillex::app {

void DeviceGalleryListItem::createChildren()
{
    DeviceRow::createChildren();
    const SlidePropertiesStyleModel& styles = SlidePropertiesStyleModel::instance();
    custom::VOComponentStyle percentStyle;
    percentStyle.setFontStyles(custom::EditorConstants::fontFamilyApp().bold, scaled(30), ui::VX::gtClr(u"accent"_s));

    iconDocument = addChild(artwork::create(u"ic_tank_icon"_s));
    textName = addText(styles.style(SlideStyle::voListItem));
    textCapacity = addText(styles.style(SlideStyle::voSubListItem));
    textLevel = addText(styles.style(SlideStyle::voSubListItem));
    textPercent = addText(percentStyle);
    showDevice();
}

void DeviceGalleryListItem::setData(const Value& device)
{
    DeviceRow::setData(device);
    if (textName)
        showDevice();
}

void DeviceGalleryListItem::showDevice()
{
    const TankCapacity tank = DeviceMeasuringUtils::getTankCapacity(data());
    // A size can be known without a measurement: an unmeasured tank with max 500 shows "Capacity
    // 500 liters" beside "No data available". Only without both does the capacity stay open.
    const bool hasSize = tank.isMeasured || tank.max > 0;
    textCapacity->setText(hasSize ? u"Capacity %1 liters"_s.arg(toText(tank.max)) : u"Capacity ..."_s);
    // Cut, not rounded: 749.9 is shown as 749.
    textLevel->setText(tank.isMeasured ? u"Currently %1 liters"_s.arg(toText(std::trunc(tank.current))) : u"No data available"_s);
    textPercent->setText(tank.isMeasured ? u"%1%"_s.arg(tank.percent()) : u"..."_s);
}

void DeviceGalleryListItem::layoutContents(double width, double height)
{
    const int gap = scaled(12);
    custom::EditorUtil::scaleIcon(iconDocument);
    iconDocument->move(gap, toInteger((height - iconDocument->height()) * 0.5));

    const double left = toInteger(iconDocument->x() + iconDocument->width() + scaled(20));
    // The percentage is fitted and placed first, as its left edge limits the other texts.
    fit(textPercent, toInteger(width - left - scaled(8)));
    textPercent->move(toInteger(width - textPercent->textWidth() - scaled(20)), toInteger((height - textPercent->textHeight()) / 2));
    const double padding = scaled(10);
    // One padding is for the dark ground around the percentage, the other keeps the texts off it:
    // with x 300, padding 10 and left 80, 200 remain.
    const double textsWidth = textPercent->x() - 2 * padding - left;
    showInLines(textName, title(data()), textsWidth, 2); // the name stands behind that of its owner

    const double textsHeight = textName->textHeight() + textCapacity->textHeight() + textLevel->textHeight();
    // In a row 100 high, texts of 64 in all give (100 - 64) / 3 = 12 between lines and a top of
    // (100 - 64 - 24) / 2 = 6. Texts higher than the row get no gap instead of a negative one.
    const double lineGap = std::clamp<double>(toInteger((height - textsHeight) / 3), 0, gap);
    double top = toInteger((height - textsHeight - 2 * lineGap) / 2);
    for (TextField* text : { textName, textCapacity, textLevel }) {
        // showInLines has already fitted the name.
        if (text != textName)
            shrinkToFit(text, textsWidth);
        text->move(left, top);
        top = toInteger(top + text->textHeight() + lineGap);
    }

    // The light colour needs a dark ground.
    graphics().beginFill(ui::VX::gtClr(u"grey801"_s));
    // The text begins TextField::margin inside its field, hence the offset. A text of 40 by 20
    // with padding 10 gets a ground of 60 by 30.
    graphics().drawRoundRect(textPercent->x() + TextField::margin - padding, textPercent->y() + TextField::margin - padding / 2,
        textPercent->textWidth() + 2 * padding, textPercent->textHeight() + padding, scaled(6));
    graphics().endFill();
}

} // namespace rillex::app
