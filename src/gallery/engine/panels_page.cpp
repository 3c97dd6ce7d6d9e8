/*
 * Fills a page with three cards: a panel with texts and icons, buttons that raise alerts, and a
 * grid of controls. fillPanelsPage sets the UI styles, opens the sheet and hands the cards to the
 * helpers, which place their children by fixed coordinates. Card heights and those coordinates
 * therefore have to change together.
 */
#include "custom/view/controls/numeric_stepper_h_sprite.h"
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "gallery/ui/ui_styles.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/component/button.h"
#include "runtime/component/slider.h"
#include "runtime/display/stage.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/panels/combo_box.h"
#include "suite/panels/custom_alert.h"
#include "suite/panels/custom_icon.h"
#include "suite/panels/jw_display_utils.h"
#include "suite/panels/jw_style_factory.h"
#include "suite/panels/label.h"
#include "suite/panels/property_icon.h"
#include "ui/controls/vx_drop_down_list.h"
#include "ui/controls/vx_text_field.h"

namespace rillex::gallery {

using namespace suite;

namespace {

Ref<DisplayObject> whiteIcon(const QString& name)
{
    const auto icon = artwork::create(name);
    icon->setColorTransform(ColorTransform::solid(0xffffff));
    return icon;
}

// A panel with each kind of text and icon.
class TankPanel : public CustomPanel {
public:
    TankPanel()
    {
        setTitle(u"Overhead tank"_s);
        setHelp(u"tanks"_s);
        setIsResizeable(true);
        setWidth(420);
        setHeight(200);
        addEvents();
        int y = 44;
        // std::exchange hands out the old y and stores the next one, so the labels sit at 44, 66
        // and 88.
        for (const QString& style :
            { JWStyleFactory::STYLE_WHITE_CONTENT, JWStyleFactory::STYLE_GREY_CONTENT, JWStyleFactory::STYLE_COMPONENT_LABEL })
            addChild(JWDisplayUtils::createLabel(u"A text in the style "_s + style, style, 300, 20))->move(padding(), std::exchange(y, y + 22));
        int x = padding();
        for (const QString& name : { u"ic_tank_icon"_s, u"ic_timer_icon"_s, u"ic_usage_icon"_s }) {
            const auto icon = whiteIcon(name);
            // The scale comes from the artwork's own width, so icons of different sizes end up 24
            // wide: one of 48 is scaled by 0.5.
            icon->setScale(24 / icon->width());
            PropertyIcon* tile = addChild(JWDisplayUtils::createPropertyIcon(icon, 44, 44));
            tile->addEvents();
            // A click flips the selection. The listener sits on the tile whose pointer it
            // captures, so it needs no other owner.
            tile->addEventListener(PointerEvent::Click, [tile](Event&) { tile->setSelected(!tile->isSelected()); });
            tile->move(std::exchange(x, x + 52), 124);
        }
        // x carries on from the tiles. After three steps of 52 it is padding + 156, and with the
        // extra 20 these icons land at padding + 176, 212 and 248.
        for (const QString& style :
            { JWConstants::STR_ICON_STYLE_NONE, JWConstants::STR_ICON_STYLE_ROUNDED, JWConstants::STR_ICON_STYLE_RECTANGLE }) {
            CustomIcon* icon = addChild(make<CustomIcon>());
            icon->iconStyle = style;
            icon->isBG = style != JWConstants::STR_ICON_STYLE_NONE;
            icon->setIcon(whiteIcon(u"ic_popup_close"_s));
            icon->move(std::exchange(x, x + 36) + 20, 134);
        }
    }
};

void addAlerts(Sprite* card)
{
    TextField* answer = card->addChild(label(u"No answer yet"_s));
    // Below the buttons, which start at 0, 38 and 76 and end at 104.
    answer->move(0, 120);
    const std::pair<QString, unsigned> kinds[] { { u"Ok"_s, CustomAlert::OK }, { u"Yes or no"_s, CustomAlert::YES | CustomAlert::NO },
        { u"Ok or cancel, not modal"_s, CustomAlert::OK | CustomAlert::CANCEL | CustomAlert::NONMODAL } };
    // One listener serves the three kinds of alert, so the label shows the latest answer. The cast
    // is unchecked: register this only where the event sent is a CloseEvent.
    const EventListener answered(
        answer, [answer](Event& event) { answer->setText(u"The answer was %1"_s.arg(static_cast<CloseEvent&>(event).detail)); });
    int y = 0;
    for (const auto& kind : kinds) {
        Button* button = card->addChild(JWDisplayUtils::createButton(kind.first, Sheet::column, 28));
        button->move(0, std::exchange(y, y + 38));
        // The flags are copied into the listener because kinds is gone by the time of a click.
        button->addEventListener(PointerEvent::Click, [card, answered, flags = kind.second](Event&) {
            CustomAlert::show(
                *card->stage(), { u"The overhead tank is nearly empty. Shall the motor fill it now?"_s, u"Low water"_s, flags, answered });
        });
    }
}

void addControls(Sprite* card)
{
    const auto tanks = list({ record({ { u"label"_s, u"Overhead tank"_s } }), record({ { u"label"_s, u"Sump"_s } }) });
    const auto combo = JWDisplayUtils::createComboBox(Sheet::column, 30);
    combo->setDataProvider(tanks);
    // This text matches neither entry of the list, so the combo box shows a value of its own
    // rather than a chosen tank.
    combo->setText(u"Garden barrel"_s);
    const auto dropDown = JWDisplayUtils::createDropDownList(Sheet::column, 30);
    dropDown->setDataProvider(tanks);
    const auto input = JWDisplayUtils::createTextInput(Sheet::column, 30);
    input->setText(u"A line of text"_s);
    const auto area = JWDisplayUtils::createTextArea(Sheet::column, 60);
    area->setText(u"A text that is long enough to need a second line"_s);
    const Ref<DisplayObject> controls[] { combo, dropDown, JWDisplayUtils::createNumericStepper(120, 32, 40, 0, 100, 5), input,
        JWDisplayUtils::createCheckBox(u"Fill at night"_s, Sheet::column, 24), JWDisplayUtils::createHSlider(Sheet::column, 20, 0, 100, 10), area };
    // Three controls to a row, filled from the left: index 4 goes to column 1 at y 50. The text
    // area comes last, at index 6, and so stands alone in the third row; from y 100 its height of
    // 60 ends at the card's 160. A control added before it would move it to the next column.
    for (int i = 0; i < std::ssize(controls); ++i)
        card->addChild(controls[i])->move(i % 3 * (Sheet::column + Sheet::gap), i / 3 * 50);
}

} // namespace

void fillPanelsPage(Stage& stage)
{
    useUiStyles(stage);
    Sheet* sheet = Sheet::open(stage, u"The suite's panels"_s);
    // The panel sets its own height to 200, which leaves 10 of the card's 210 free.
    sheet->addCard(u"A panel to drag and to size"_s, 2, 210)->addChild(make<TankPanel>());
    addAlerts(sheet->addCard(u"Alerts"_s, 1, 210));
    addControls(sheet->addCard(u"Controls of a given size"_s, 3, 160));
}

} // namespace rillex::gallery
