/*
 * Shows two colour palettes and a date chooser side by side on one card. colorOf() wraps a plain
 * colour and a brightness in the object that a palette lists, and addColorPicker() places a
 * palette and hands it its colours. The three controls stand at 0, 320 and 640 before scaling.
 */
#include "custom/model/vo/vo_custom_color.h"
#include "custom/view/controls/colorpicker/custom_color_palette.h"
#include "custom/view/controls/datechooser/date_chooser_wrapper.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"
#include "runtime/time/clock.h"

namespace rillex::gallery {

using namespace custom;

namespace {

Ref<VOCustomColor> colorOf(quint32 color, int brightness = 0)
{
    auto made = make<VOCustomColor>();
    made->setColor(color);
    made->brightness = brightness;
    return made;
}

CustomColorPalette* addColorPicker(Sprite& card, double x, const Ref<List>& colors, bool hasOpacity)
{
    CustomColorPalette* picker = card.addChild(make<CustomColorPalette>());
    picker->setX(EditorModel::instance().scaled(x));
    picker->setData(colors, hasOpacity);
    return picker;
}

} // namespace

void fillPickersPage(Stage& stage)
{
    Sheet* sheet = openExhibit(stage, u"Pickers"_s);
    Sprite* card = sheet->addPixelCard(u"One of three colours, a single one without opacity, and a day"_s, 4, 400);
    addColorPicker(*card, 0, list({ colorOf(colors::water), colorOf(colors::orange), colorOf(colors::deepWater, 40) }), true);
    // A single colour still goes in as a list, here of one entry. The arrow is turned afterwards,
    // on the palette that addColorPicker() returns.
    addColorPicker(*card, 320, list({ colorOf(0x808080) }), false)->setBoolArrowPointingUp(false);

    DateChooserWrapper* chooser = card->addChild(make<DateChooserWrapper>());
    chooser->setX(EditorModel::instance().scaled(640));
    // The day is read when the page is filled, so the chooser opens on the current one.
    chooser->setSelectedDate(Clock::today());
}

} // namespace rillex::gallery
