/*
 * Turns style names and states into colours, alphas, sizes and drawing routines. Some answers are
 * read out of the words of the name itself, some come from fixed tables in this code, and others
 * from the button styles held by the shared VXElementsModel or from the StyleManager. The tables
 * are built on first use and not changed afterwards. Most lookups answer an unknown name with a
 * fallback instead of an error, so a misspelt name shows up as a wrong look.
 */
#include "runtime/component/style_manager.h"
#include "runtime/object/log.h"
#include "ui/controls/vx_button.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

// --- The words of a style name

QString VXStyleUtils::getDrawStyleFromStyleName(const QString& styleName)
{
    static const QHash<QString, QString> routines {
        { VXButton::BTN_STYLE_BORDER, u"drawStrokedBackground"_s },
        { VXButton::BTN_STYLE_TRANSFORM, u"drawStrokedBackground"_s },
        { VXButton::BTN_SHAPE_ROUNDED_LEFT, u"drawPresentationButtonStyle"_s },
        { VXButton::BTN_SHAPE_ROUNDED_RIGHT, u"drawPresentationButtonStyle"_s },
    };
    // section() would return the whole text of a name that has no underscore, so such a name is
    // given an empty fill and gets drawNormalBackground, even if it equals one of the keys above.
    const QString fill = styleName.contains(u'_') ? styleName.section(u'_', 0, 0) : QString();
    return routines.value(fill, u"drawNormalBackground"_s);
}

int VXStyleUtils::getSizeFromStyleName(const QString& styleName)
{
    static const QHash<QString, int> heights {
        { u"extrasmall"_s, VXButton::BTN_SIZE_EXTRA_SMALL },
        { u"small"_s, VXButton::BTN_SIZE_SMALL },
        { u"large"_s, VXButton::BTN_SIZE_LARGE },
    };
    // The size is the third word, in any case of letters: "a_b_Small_d" gives BTN_SIZE_SMALL. A
    // name with fewer words yields an empty string here, and so the default size.
    return heights.value(styleName.section(u'_', 2, 2).toLower(), VXButton::BTN_SIZE_DEFAULT);
}

QString VXStyleUtils::getShapeFromStyleName(const QString& styleName)
{
    // The fourth word, with its case kept; empty when the name has fewer than four.
    return styleName.section(u'_', 3, 3);
}

// --- Looks

Ref<Record> VXStyleUtils::getButtonStyle(const QString& styleName, ButtonKind kind)
{
    // Callers get a record in every case: the named style, else a fallback that suits the kind of
    // button, else an empty record. An absent style table also gives an empty record, but without
    // a line in the log.
    const VXButtonStyle* styles = VXElementsModel::instance().buttonStyles;
    if (!styles)
        return make<Record>();
    if (const Ref<Record> style = styles->get(styleName))
        return style;
    log(u"Missing Style::"_s + styleName);
    const Ref<Record> other = styles->get(kind == ButtonKind::Toggle ? u"propertyCalloutToggleBtn"_s : VXButtonStyle::darkGreyRoundedBtn);
    return other ? other : make<Record>();
}

FillStyle VXStyleUtils::getOverLayStyle(const QString& styleName, const QString& state)
{
    const VXButtonStyle* styles = VXElementsModel::instance().buttonStyles;
    if (!styles)
        return {};
    // Unlike getButtonStyle(), this falls back to the primary rounded button, whatever the kind,
    // and logs nothing.
    const Value style = styles->has(styleName) ? styles->get(styleName) : styles->get(VXButtonStyle::primaryRoundedBtn);
    const Value alpha = style[state + u"_alpha"_s];
    // The keys are made from the state, as in "over_color" and "over_alpha". A missing alpha means
    // opaque, while a stored 0 stays 0 and hides the fill.
    return { static_cast<quint32>(style[state + u"_color"_s].toInteger()), alpha.isNone() ? 1 : alpha.toNumber() };
}

namespace {

struct PaletteFill {
    QString color;
    double alpha;
};

// The states that a list's rows tell apart; "" is the normal one.
struct ListLook {
    // A palette name; empty means that the list has no divider colour, which getListStyle()
    // reports as 0.
    QString divider;
    QHash<QString, PaletteFill> states;
};

} // namespace

// Every entry must have a state with the empty key, because getListStyle() falls back to it.
// Colours are kept as palette names and looked up at each call, so the table itself holds no
// colour numbers.
static const QHash<QString, ListLook>& listLooks()
{
    static const QString hovered = u"hovered"_s, down = u"down"_s, selected = u"selected"_s;
    static const QHash<QString, ListLook> looks {
        { u"fillLightDropDownList"_s,
            { u"grey400"_s,
                { { {}, { u"white"_s, 1 } }, { hovered, { u"grey100"_s, 1 } }, { down, { u"grey300"_s, 1 } }, { selected, { u"grey300"_s, 1 } } } } },
        { u"transparentLightDropDownList"_s,
            { {},
                { { {}, { u"white"_s, 0 } }, { hovered, { u"black"_s, 0.08 } }, { down, { u"black"_s, 0.14 } },
                    { selected, { u"black"_s, 0.14 } } } } },
        { u"fillDarkDropDownList"_s,
            { {},
                { { {}, { u"black"_s, 0.2 } }, { hovered, { u"black"_s, 0.4 } }, { down, { u"black"_s, 0.7 } },
                    { selected, { u"black"_s, 0.7 } } } } },
        { u"transparentDropDownList"_s, { u"grey800"_s, { { {}, { u"black"_s, 0 } } } } },
        { u"fillBlueDropDownList"_s,
            { {},
                { { {}, { u"grey100"_s, 0.2 } }, { hovered, { u"grey300"_s, 0.4 } }, { down, { u"grey100"_s, 0.7 } },
                    { selected, { u"secondary"_s, 0.7 } } } } },
        { u"assetNavList"_s,
            { {},
                { { {}, { u"white"_s, 0.2 } }, { hovered, { u"grey300"_s, 1 } }, { down, { u"grey100"_s, 1 } }, { selected, { u"grey100"_s, 1 } },
                    { u"selectedHovered"_s, { u"grey300"_s, 1 } }, { u"selectedDown"_s, { u"grey300"_s, 1 } } } } },
    };
    return looks;
}

ListRowStyle VXStyleUtils::getListStyle(const QString& listStyle, const QString& state)
{
    static const ListLook plain { {}, { { {}, { u"white"_s, 1 } } } };
    const auto known = listLooks().constFind(listStyle);
    const ListLook& look = known == listLooks().cend() ? plain : *known;
    // A state that the look does not list gets the normal fill: "transparentDropDownList" with
    // "hovered" gives black at alpha 0, and "selectedHovered" is told apart by "assetNavList"
    // alone. An unknown list style uses the plain look, white at alpha 1 in all states.
    const PaletteFill fill = look.states.value(state, look.states.value({}));
    return { { getColor(fill.color), fill.alpha }, look.divider.isEmpty() ? 0 : getColor(look.divider) };
}

// The style name is ignored; the state alone decides. An unknown state gives a default
// VXStyleObject.
VXStyleObject VXStyleUtils::getCBOverlayStyle(const QString&, const QString& state)
{
    struct Look {
        QString fill; // and border
        double alpha;
        double overlayAlpha;
        QString icon;
        double iconAlpha;
    };
    static const QString grey = u"coolGrey"_s, blue = u"blue"_s, white = u"white"_s;
    // The overlay is black and is laid on in two states only: 0.1 for "overAndSelected" and 0.14
    // for "downAndSelected". Where the icon has no colour its alpha is 0 as well, so the 0 given
    // as its colour below does not show.
    static const QHash<QString, Look> looks {
        { u"up"_s, { grey, 0, 0, {}, 0 } },
        { u"over"_s, { grey, 0, 0, grey, 1 } },
        { u"down"_s, { blue, 1, 0, white, 1 } },
        { u"upAndSelected"_s, { blue, 1, 0, white, 1 } },
        { u"overAndSelected"_s, { blue, 1, 0.1, white, 1 } },
        { u"downAndSelected"_s, { blue, 1, 0.14, white, 0.5 } },
        { u"disabled"_s, { grey, 0.4, 0, {}, 0 } },
        { u"disabledAndSelected"_s, { blue, 0.4, 0, white, 0.4 } },
    };
    const auto look = looks.constFind(state);
    if (look == looks.cend())
        return {};
    const quint32 fill = getColor(look->fill);
    return {
        .overlayAlpha = look->overlayAlpha,
        .iconColor = look->icon.isEmpty() ? 0 : getColor(look->icon),
        .fillColor = fill,
        .overlayColor = getColor(u"black"_s),
        .borderColor = fill,
        .iconAlpha = look->iconAlpha,
        .alpha = look->alpha,
    };
}

FillStyle VXStyleUtils::getTextFieldRollOverBorderColor(const QString& textFieldStyle)
{
    static const QHash<QString, double> alphas { { u"fillLightTextField"_s, 0.15 }, { u"transparentLightTextField"_s, 0.15 },
        { u"fillDarkTextField"_s, 0.2 } };
    // The colour is black for every style and only the alpha differs; a style not in the table
    // gets a fully opaque border.
    return { getColor(u"black"_s), alphas.value(textFieldStyle, 1) };
}

StyleDeclaration* VXStyleUtils::getStyleObject(const QString& styleName)
{
    // Declarations are looked up by class selector, so "title" becomes ".title". An empty name
    // gives null, which getStyleObjectValue() accepts.
    return styleName.isEmpty() ? nullptr : StyleManager::instance().declaration(u'.' + styleName);
}

Value VXStyleUtils::getStyleObjectValue(const StyleDeclaration* declaration, const QString& key)
{
    if (!declaration)
        return {};
    const Value value = declaration->get(key);
    // The two kinds of absence differ: without a declaration the answer is an empty Value, but a
    // key that the declaration lacks gives the number 0.
    return value.isNone() ? Value(0) : value;
}

} // namespace rillex::ui
