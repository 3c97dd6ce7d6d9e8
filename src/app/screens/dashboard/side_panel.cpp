/*
 * Builds and lays out a panel that shows a user's name and mobile above a menu of further options.
 * createChildren makes the card and its contents, resize writes the texts and places everything,
 * and removeAllItems forgets the child pointers. updateData just stores the new values and leaves
 * showing them to resize, so it may run before the children exist. A choice in the menu reaches
 * entryChosen, which sends it on as the panel's own event.
 */
#include "app/screens/dashboard/side_panel.h"

#include "app/app_model.h"
#include "app/screens/common/fitted_text.h"
#include "app/screens/dashboard/more_top_menu_options_list.h"
#include "custom/events/editor_event.h"
#include "custom/model/editor_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/text_field.h"
#include "suite/model/manage_model.h"
#include "ui/utils/vx.h"

namespace rillex::app {

using namespace custom;

// The billing label follows isCommunityApp as it stands when the children are made. Its data is
// "billing" either way, so a listener need not tell the two labels apart.
static Ref<List> entries()
{
    const auto entry
        = [](const QString& label, const QString& data) { return record({ { u"icon"_s, {} }, { u"label"_s, label }, { u"data"_s, data } }); };
    return list({
        entry(u"Add device"_s, u"addDevice"_s),
        entry({}, u"divider"_s),
        entry(AppModel::instance().isCommunityApp ? u"Generate Bill"_s : u"View Bill"_s, u"billing"_s),
        entry(u"Contact us"_s, u"contact"_s),
        entry(u"Logout"_s, u"logout"_s),
    });
}

SidePanel::SidePanel() : CustomSprite(Input::On, Input::On), _userName(suite::ManageModel::instance().strUserName), _userMobile(u"..."_s) {}

SidePanel::~SidePanel() = default;

void SidePanel::createChildren()
{
    CustomSprite::createChildren();
    const auto addText = [this](const QString& text, const QString& family, double size) {
        VOComponentStyle style;
        style.setFontStyles(family, scaled(size), ui::VX::gtClr(u"grey800"_s));
        return spBaseScreen->addChild(EditorUtil::createTextField(text, {}, {}, style));
    };
    spBaseScreen = addChild(make<CustomSprite>(Input::On, Input::On));
    spBaseScreen->setFilters({ ShadowFilter { .distance = 5, .alpha = 0.4, .blurX = 6, .blurY = 6 } });
    userIcon = spBaseScreen->addChild(artwork::create(u"ic_user_icon"_s));
    textLabel = addText(_userName, EditorConstants::fontFamilyApp().regular, 20);
    textMobile = addText(_userMobile, EditorConstants::fontFamilyApp().medium, 18);
    ddlMoreOptions = spBaseScreen->addChild(make<MoreTopMenuOptionsList>());
    ddlMoreOptions->setDataProvider(entries());
    ddlMoreOptions->addEventListener(MoreTopMenuOptionsList::VALUE_CHANGE, { this, &SidePanel::entryChosen });
    resize();
}

void SidePanel::updateData(const QString& name, const QString& mobile)
{
    // Both or neither: if one is empty the earlier pair stays, so a new name is not shown with the
    // old number.
    if (name.isEmpty() || mobile.isEmpty())
        return;
    _userName = name;
    _userMobile = mobile;
    resize();
}

void SidePanel::entryChosen(Event& event)
{
    // The menu's event ends here, and its "type" travels on as "data" in the panel's VALUE_CHANGE.
    EditorUtil::stopEventPropagation(event);
    const Value choice = static_cast<EditorEvent&>(event).data[u"type"_s];
    dispatch<EditorEvent>(VALUE_CHANGE, record({ { u"data"_s, choice } }), Bubbles::Yes, Cancelable::Yes);
}

void SidePanel::resize()
{
    // spBaseScreen stands for all the children: it is null before createChildren and after
    // removeAllItems.
    if (!isValidSize() || !spBaseScreen)
        return;
    const double width = unscaledWidth;
    const int padding = scaled(16);
    const int gap = scaled(10);
    EditorUtil::scaleIcon(userIcon);
    userIcon->move(padding, padding);

    const int textX = toInteger(userIcon->x() + userIcon->width() + gap);
    const double textsWidth = std::max(0.0, width - textX - gap);
    showInLines(textLabel, _userName, textsWidth);
    textMobile->setText(_userMobile);
    shrinkToFit(textMobile, textsWidth);
    // Centres the name on the icon: an icon 40 high at 16 and a label 24 high give 16 + (40 - 24)
    // / 2 = 24. The label must have its final text by now, because its height also decides where
    // the mobile and the menu go.
    textLabel->move(textX, toInteger(userIcon->y() + (userIcon->height() - textLabel->height()) / 2));
    textMobile->move(textX, toInteger(textLabel->y() + textLabel->height() + gap));
    ddlMoreOptions->move(0, textMobile->y() + textMobile->height());
    ddlMoreOptions->setWidth(width);

    const double menuEnd = ddlMoreOptions->y() + ddlMoreOptions->height();
    // With a panel 600 high the card takes 300, but a menu that ends at 350 stretches it to 350.
    const double cardHeight = std::max(unscaledHeight / 2, menuEnd); // the whole menu lies on it on a low screen too
    spBaseScreen->setSize(width, cardHeight);
    const auto fill = [width](Sprite& panel, double height, double alpha) {
        panel.graphics().redraw([&](Graphics& g) {
            g.beginFill(0xffffff, alpha);
            g.drawRect(0, 0, width, height);
            g.endFill();
        });
    };
    fill(*this, unscaledHeight, 0.8);
    fill(*spBaseScreen, cardHeight, 1);
}

void SidePanel::removeAllItems()
{
    CustomSprite::removeAllItems();
    spBaseScreen = nullptr;
    userIcon = nullptr;
    textLabel = textMobile = nullptr;
    ddlMoreOptions = nullptr;
}

} // namespace rillex::app
