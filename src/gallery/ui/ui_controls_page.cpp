/*
 * Shows the smaller controls of the UI in their states: check boxes, radio buttons, sliders, text
 * and search fields, tooltips and a scroll container. A function for each card asks the sheet for
 * a card of a fixed size, makes the controls and places them in rows. States that would need a
 * pointer are forced onto the skin by pretendState, while others, such as read-only or disabled,
 * are set on the control itself. The styles must be loaded before the first control is made.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "gallery/ui/ui_styles.h"
#include "runtime/display/shape.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_check_box.h"
#include "ui/controls/vx_h_slider.h"
#include "ui/controls/vx_radio_button.h"
#include "ui/controls/vx_scroll_container.h"
#include "ui/controls/vx_search_field.h"
#include "ui/controls/vx_text_field.h"
#include "ui/utils/vx.h"

namespace rillex::gallery {

using namespace ui;

// The distance between rows of choices and sliders, and the unit in which most cards here are
// measured.
static constexpr double line = 30;

// A white disc 6 wide whose edges touch 0 at the left and top. A new one is made on each call, so
// no two radio buttons share a shape.
static Ref<Shape> dot()
{
    auto shape = make<Shape>();
    shape->graphics().beginFill(0xffffff);
    shape->graphics().drawCircle(3, 3, 3);
    shape->graphics().endFill();
    return shape;
}

static void addChoices(Sheet& sheet)
{
    // These words serve twice, as the caption of a control and as the name of the state its skin
    // is put into, so they must match the skin's state names exactly.
    const QStringList states { u"up"_s, u"over"_s, u"down"_s, u"disabled"_s, u"upAndSelected"_s, u"overAndSelected"_s, u"downAndSelected"_s,
        u"disabledAndSelected"_s };
    Sprite* checks = sheet.addCard(u"Check boxes"_s, 2, line * states.size());
    Sprite* radios = sheet.addCard(u"Radio buttons"_s, 1, line * states.size());
    for (int i = 0; i < states.size(); ++i) {
        for (const auto& [style, x] : { std::pair { u"checkBox"_s, 0.0 }, std::pair { u"secondaryCheckBox"_s, 224.0 } }) {
            const auto box = VX::createVXCheckBox(states[i], {}, style);
            box->move(x, i * line);
            checks->addChild(box);
            // Only the skin changes. The controls in the lower four rows look selected, but
            // setSelected is not called on them.
            pretendState(*box, states[i]);
        }
        const auto radio = VX::createVXRadioButton(states[i], dot());
        radio->move(0, i * line);
        radios->addChild(radio);
        pretendState(*radio, states[i]);
    }
}

static void addFilledChoices(Sheet& sheet)
{
    const QStringList states { u"up"_s, u"over"_s, u"upAndSelected"_s, u"overAndSelected"_s };
    Sprite* card = sheet.addCard(u"Filled check boxes and radio buttons"_s, 2, line * states.size());
    // Generic, because check boxes and radio buttons come as different types. The styles are set
    // before pretendState, which validates the control and so lets them take effect before the
    // state is changed.
    const auto add = [&](const auto& control, int column, int row) {
        control->drawNormalBackground = true;
        control->setStyle(u"normalColor"_s, VXStyleUtils::getColor(u"grey400"_s));
        control->setStyle(u"selectionColor"_s, VXStyleUtils::getColor(u"primary"_s));
        control->move(column * 224, row * line);
        card->addChild(control);
        pretendState(*control, states[row]);
    };
    for (int i = 0; i < states.size(); ++i) {
        add(VX::createVXCheckBox(states[i]), 0, i);
        const auto swatch = VX::createVXRadioButton({}, dot());
        // As wide as high, with half of that as the radius, the button becomes a circle: a height
        // of 20 gives a radius of 10.
        swatch->setWidth(swatch->height());
        swatch->setStyle(u"cornerRadius"_s, swatch->height() / 2);
        add(swatch, 1, i);
    }
}

static void addSliders(Sheet& sheet)
{
    Sprite* card = sheet.addCard(u"Sliders"_s, 1, 4 * line);
    for (int i = 0; i < 4; ++i) {
        // The values are 0, 3, 6 and 9, so the thumbs stand at different places. The third slider
        // is disabled, and the last alone passes true at the end.
        const auto slider = VX::createVXHSlider(200, 20, 0, 10, 3 * i, 1, i == 3);
        slider->setEnabled(i != 2);
        slider->setY(i * line);
        card->addChild(slider);
    }
}

static void addTextFields(Sheet& sheet)
{
    // The caption starts at -4 and the field takes 18 to 52, which leaves 8 before the next
    // caption at 60.
    static constexpr double rowHeight = 64;
    const QStringList styles { u"lightTextField"_s, u"propertyTextField"_s, u"popupSearchTextField"_s, u"gridTransparentTextField"_s,
        u"darkTextField"_s };
    Sprite* card = sheet.addCard(u"Text fields: empty, filled, and read-only"_s, 3, rowHeight * styles.size());
    for (int i = 0; i < styles.size(); ++i) {
        if (styles[i].startsWith(u"dark"_s)) {
            card->graphics().beginFill(0x394551);
            // Reaches from 12 to 58 in the row, 6 above and below the field, and 8 beyond the
            // card's columns at both sides.
            card->graphics().drawRoundRect(-8, i * rowHeight + 12, Sheet::widthOf(3) + 16, 46, 4);
            card->graphics().endFill();
        }
        card->addChild(label(styles[i], 11, colors::faint))->move(-TextField::margin, i * rowHeight - 4);
        for (int column = 0; column < 3; ++column) {
            const auto field = VX::createVXTextFeild(200, 34);
            field->setTextFieldStyleName(styles[i]);
            field->setPrompt(u"Name of the tank"_s);
            // Without text the first field shows its prompt. The other two have the same text and
            // differ only in whether it can be edited.
            field->setText(column == 0 ? QString() : u"Roof tank"_s);
            field->setEditable(column != 2);
            // Steps by a column of the sheet and its gap, so the fields line up with the cards
            // above and below.
            field->move(column * (Sheet::column + Sheet::gap), i * rowHeight + 18);
            card->addChild(field);
        }
    }
}

static void addSearchFields(Sheet& sheet)
{
    Sprite* card = sheet.addCard(u"Search fields: empty, after a search, and folded"_s, 2, 4 * line);
    // Three fields 32 high at steps of 44 end at 88 + 32 = 120, which is just the height of the
    // card.
    for (int i = 0; i < 3; ++i) {
        const auto field = make<VXSearchField>();
        field->setWidth(280);
        field->setHeight(32);
        field->setPrompt(u"Search"_s);
        field->minimal = i == 2;
        field->setY(i * 44);
        card->addChild(field);
        if (i == 1)
            field->addSearchText(u"Sump"_s);
    }
}

static void addTips(Sheet& sheet)
{
    Sprite* card = sheet.addCard(u"Tooltips"_s, 1, 4 * line);
    const QStringList tips { u"Fills the tank"_s, u"Fills the tank up to the mark that was set before, and then stops the motor"_s };
    for (int i = 0; i < tips.size(); ++i) {
        const auto button = VX::createVXButton(i == 0 ? u"Short"_s : u"Long"_s, {}, u"primaryRoundedBtn"_s);
        // Nothing of the tip is drawn here. It needs the tooltip manager, which useUiStyles has
        // set to watch the stage.
        button->setToolTip(tips[i]);
        button->setY(i * 44);
        card->addChild(button);
    }
}

static void addScrolled(Sheet& sheet)
{
    const auto container = make<VXScrollContainer>();
    container->setWidth(200);
    // Shows 120 of the 12 * 30 = 360 that the rows take, so there is something to scroll.
    container->setHeight(4 * line);
    sheet.addCard(u"A scroll container"_s, 1, 4 * line)->addChild(container);
    for (int i = 0; i < 12; ++i) {
        const auto row = VX::createVXButton(u"Meter %1"_s.arg(i + 1), u"ic_sidepanel_numbers"_s, u"transparent_grey700_default_rect"_s, 190);
        row->setY(i * line);
        container->addChildItem(row);
        // Drawn at the lower edge of the row, the first at 30 and the last at 360.
        container->drawLine({ 0, (i + 1) * line }, { 200, (i + 1) * line }, u"grey500"_s);
    }
}

void fillUiControlsPage(Stage& stage)
{
    // Has to stay first, as the controls below take their styles from what it loads. The calls
    // after it set the order in which the cards are added.
    useUiStyles(stage);
    Sheet* sheet = Sheet::open(stage, u"Controls of the UI"_s);
    addChoices(*sheet);
    addSliders(*sheet);
    addTextFields(*sheet);
    addTips(*sheet);
    addSearchFields(*sheet);
    addScrolled(*sheet);
    addFilledChoices(*sheet);
}

} // namespace rillex::gallery
