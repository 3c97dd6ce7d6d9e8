#include "custom/utils/editor_util.h"
#include "custom/view/controls/button_drop_down_item.h"
#include "custom/view/controls/button_sprite.h"
#include "custom/view/controls/grey_buttons.h"
#include "custom/view/controls/round_icon_button_sprite.h"
#include "custom/view/controls/text_button_sprite.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"
#include "runtime/asset/artwork_library.h"

namespace rillex::gallery {

using namespace custom;

namespace {

struct Kind {
    QString name;
    QSizeF size;
    Ref<ButtonBaseSprite> (*create)();
};

Ref<DisplayObject> icon()
{
    return artwork::create(u"ic_sidepanel_customize"_s);
}

VOComponentStyle look(EditorStyle name)
{
    return EditorStyleModel::instance().style(name);
}

template <typename Button>
Ref<ButtonBaseSprite> labelled(const QString& text)
{
    const auto button = make<Button>();
    button->setLabel(text);
    return button;
}

template <typename Button>
Ref<ButtonBaseSprite> withIcon()
{
    const auto button = make<Button>();
    button->setIcon(icon());
    return button;
}

Ref<ButtonBaseSprite> highlighted()
{
    const auto button = EditorUtil::createSpriteButton(icon(), u"Tanks"_s, look(EditorStyle::voButtonHighlight));
    button->setDefaultCornerRadius();
    button->setHasBorder(false);
    return button;
}

Ref<ButtonBaseSprite> iconOnTop()
{
    const auto button = EditorUtil::createSpriteButton(icon(), u"Motors"_s);
    button->setIconPosition(ButtonSprite::ICON_POSITION_TOP);
    return button;
}

Ref<ButtonBaseSprite> iconOnTheRight()
{
    const auto button = EditorUtil::createSpriteButton(icon(), u"Usage"_s);
    button->setIconPosition(ButtonSprite::ICON_POSITION_RIGHT);
    return button;
}

Ref<ButtonBaseSprite> dropDownItem()
{
    const auto item = make<ButtonDropDownItem>();
    item->setLabel(u"Sump"_s);
    item->setIcon(icon());
    return item;
}

const QList<Kind>& kinds()
{
    static const QList<Kind> all {
        { u"Icon and label"_s, { 110, 32 }, highlighted },
        { u"Icon on the right"_s, { 110, 32 }, iconOnTheRight },
        { u"Icon on top"_s, { 110, 64 }, iconOnTop },
        { u"Label"_s, { 110, 32 }, [] { return Ref<ButtonBaseSprite>(EditorUtil::createLabelSpriteButton(u"14 March"_s, {}, false, true, true)); } },
        { u"Text"_s, { 110, 32 }, [] { return labelled<TextButtonSprite>(u"Show all"_s); } },
        { u"Icon"_s, { 32, 32 }, withIcon<IconButtonSprite> },
        { u"Round icon"_s, { 32, 32 },
            [] {
                return Ref<ButtonBaseSprite>(
                    EditorUtil::createRoundIconSpriteButton(icon(), true, look(EditorStyle::voPresentationRoundIconButton), true, true));
            } },
        { u"Grey ghost icon"_s, { 32, 32 }, withIcon<GreyGhostIconButton> },
        { u"Dark grey icon"_s, { 32, 32 }, withIcon<DarkGreyIconButton> },
        { u"Grey ghost label"_s, { 110, 32 }, [] { return labelled<GreyGhostLabelButton>(u"Linear"_s); } },
        { u"Dark grey label"_s, { 110, 32 }, [] { return labelled<DarkGreyLabelButton>(u"Linear"_s); } },
        { u"Drop-down item"_s, { 110, 40 }, dropDownItem },
    };
    return all;
}

} // namespace

void fillButtonsPage(Stage& stage)
{
    constexpr double firstColumn = 130;
    constexpr double columnWidth = 128;
    constexpr double gap = 12;
    double height = 28;
    for (const Kind& kind : kinds())
        height += kind.size.height() + gap;

    Sprite* card = openExhibit(stage, u"Buttons"_s)->addPixelCard(u"Each kind in each state"_s, 4, height);
    for (int state = 0; state < stateNames.size(); ++state)
        addNote(*card, stateNames.at(state), firstColumn + state * columnWidth, 0);
    double y = 28;
    for (const Kind& kind : kinds()) {
        addNote(*card, kind.name, 0, y + (kind.size.height() - 18) / 2);
        for (int state = 0; state < stateNames.size(); ++state) {
            const Ref<ButtonBaseSprite> button = kind.create();
            exhibit(*card, button, firstColumn + state * columnWidth, y, kind.size.width(), kind.size.height());
            setState(*button, state);
            button->setToolTip(kind.name);
        }
        y += kind.size.height() + gap;
    }
}

} // namespace rillex::gallery
