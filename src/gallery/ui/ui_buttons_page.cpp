/*
 * Shows the button styles of the UI style sheet, along with button bars, tab bars and toggle
 * buttons in a few chosen styles. The style names come from the shared elements model and are
 * sorted into groups by their colours and names. A group becomes a card with a row for each style,
 * and in that row the same button is put into one state after another. The model has to be filled
 * by useUiStyles before any of this, because both the names and the look of the controls come from
 * it.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "gallery/ui/ui_styles.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_tab_bar.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx.h"

#include <QRegularExpression>

namespace rillex::gallery {

using namespace ui;

namespace {

// A group of style names that share a card. With isOnDark the card paints a dark ground under its
// rows and writes the captions in white.
struct Family {
    QString caption;
    QStringList styles;
    bool isOnDark = false;
};

} // namespace

// The style sheet's buttons, with families of about the same length side by side.
static QList<Family> families()
{
    // Asked only of names without an underscore, so a name like "solid_toggle" would still count
    // as filled.
    static const QRegularExpression choice(u"dropdown|toggle|bar|segment"_s, QRegularExpression::CaseInsensitiveOption);
    Family dark { u"On dark backgrounds"_s, {}, true };
    Family solid { u"Filled"_s, {} };
    Family named { u"Named for their use"_s, {} };
    Family hollow { u"Clear or outlined"_s, {} };
    Family choices { u"For choices"_s, {} };
    QStringList names = VXElementsModel::instance().buttonStyles->names();
    // Sorted before they are dealt out, so the styles within a group are in order as well.
    names.sort(Qt::CaseInsensitive);
    for (const QString& name : std::as_const(names)) {
        const Value state = VXElementsModel::instance().buttonStyles->get(name)->get(u"normalState"_s);
        const Value background = state[u"bgColor"_s];
        // The comparison is negated so that an alpha that is not a number counts as opaque. An
        // alpha of 0.4 is no fill, 0.5 is one.
        const bool hasFill = !background.isNone() && !(state[u"bgAlpha"_s].toNumber() < 0.5);
        if (name.contains(u"TextField"_s, Qt::CaseInsensitive) || name.contains(u"CheckBox"_s, Qt::CaseInsensitive) || name.isEmpty())
            continue;
        // The order of the tests decides. White content without a fill goes to the dark group
        // whatever its name; of the rest, "propertyToggleBtn" has no underscore and matches the
        // expression, so it is for choices, while "transparent_grey700_default_rect" ends among
        // the hollow ones.
        if (state[u"contentColor"_s].toText() == u"white"_s && !hasFill)
            dark.styles += name;
        else if (!name.contains(u'_'))
            (name.contains(choice) ? choices : named).styles += name;
        else
            (name.startsWith(u"solid"_s) ? solid : hollow).styles += name;
    }
    // This is the order of the cards. A group without styles is returned too and gets a card of
    // height 0.
    return { dark, solid, named, hollow, choices };
}

static void addStyles(Sheet& sheet, const Family& family)
{
    static constexpr double rowHeight = 68;
    static constexpr double inset = 8;
    Sprite* card
        = sheet.addCard(family.caption + u": untouched, hovered, pressed, disabled, and with an icon"_s, 2, double(family.styles.size()) * rowHeight);
    if (family.isOnDark) {
        card->graphics().beginFill(0x394551);
        // The ground reaches 8 beyond the rows at the left, right and top. As it starts at -8 and
        // is as high as the rows, three rows of 68 are covered from -8 to 196.
        card->graphics().drawRoundRect(-inset, -inset, 448 + 2 * inset, double(family.styles.size()) * rowHeight, 4);
        card->graphics().endFill();
    }
    double y = 0;
    for (const QString& style : family.styles) {
        card->addChild(label(style, 11, family.isOnDark ? 0xffffff : colors::faint))->move(-TextField::margin, y);
        // Discs are too narrow for a word, so they carry an icon and are 30 wide instead of 80.
        const bool isDisc = style.endsWith(u"_circle"_s);
        double x = 0;
        for (const QString& state : { u"up"_s, u"over"_s, u"down"_s, u"disabled"_s }) {
            const auto button
                = VX::createVXButton(isDisc ? QString() : u"Fill"_s, isDisc ? Value(u"ic_navbar_save"_s) : Value(), style, isDisc ? 30 : 80);
            button->move(x, y + 18);
            card->addChild(button);
            pretendState(*button, state);
            x += 88;
        }
        const auto icon = VX::createVXButton({}, u"ic_navbar_save"_s, style, 36);
        icon->move(x, y + 18);
        // Four steps of 88 put this button at 352. A disc has shown its icon in the four states
        // already and leaves the place empty.
        if (!isDisc)
            card->addChild(icon);
        y += rowHeight;
    }
}

void fillUiButtonsPage(Stage& stage)
{
    useUiStyles(stage);
    Sheet* sheet = Sheet::open(stage, u"Buttons of the UI"_s);

    static constexpr double barHeight = 60;
    const QStringList styles { u"solid_grey700_default_rect"_s, u"transparent_grey700_default_rect"_s, u"propertyButtonBar"_s,
        u"roundedButtonBar"_s };
    // Takes the base type, so that button bars and tab bars are set up in the same way and can be
    // compared row by row.
    const auto addBar = [&](Sprite* card, const Ref<VXButtonBar>& bar, const QString& style, double y) {
        card->addChild(label(style, 11, colors::faint))->move(-TextField::margin, y);
        bar->buttonStyle = style;
        bar->setWidth(448);
        bar->setDataProvider(list({ u"Day"_s, u"Week"_s, u"Month"_s, u"Year"_s }));
        bar->setSelectedIndex(1);
        bar->move(0, y + 18);
        card->addChild(bar);
    };
    Sprite* bars = sheet->addCard(u"Button bars"_s, 2, barHeight * styles.size());
    Sprite* tabs = sheet->addCard(u"Tab bars"_s, 2, barHeight * styles.size());
    for (int i = 0; i < styles.size(); ++i) {
        const auto bar = make<VXButtonBar>();
        // The first and third styles size their buttons by themselves, the second and fourth do
        // not.
        bar->autoSize = i % 2 == 0;
        addBar(bars, bar, styles[i], i * barHeight);
        addBar(tabs, make<VXTabBar>(), styles[i], i * barHeight);
    }

    const QStringList toggles { u"propertyToggleBtn"_s, u"floatToggleBtn"_s, u"roundedSegmentControl"_s, u"border_grey600_large_rounded"_s };
    Sprite* pairs = sheet->addCard(u"Toggle buttons, not selected and selected"_s, 2, barHeight * toggles.size());
    for (int i = 0; i < toggles.size(); ++i) {
        pairs->addChild(label(toggles[i], 11, colors::faint))->move(-TextField::margin, i * barHeight);
        // The columns are text, text with icon, and then the same two selected: odd columns get
        // the icon, those from 2 on are selected.
        for (int column = 0; column < 4; ++column) {
            const auto toggle = VX::createVXToggleButton(u"Bold"_s, column % 2 ? Value(u"ic_float_textbold"_s) : Value(), toggles[i]);
            toggle->setSelected(column >= 2);
            toggle->move(column * 116, i * barHeight + 18);
            pairs->addChild(toggle);
        }
    }
    for (const Family& family : families())
        addStyles(*sheet, family);
}

} // namespace rillex::gallery
