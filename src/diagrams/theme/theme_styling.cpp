/*
 * Colours the items of a diagram from its theme. For a shape or a text it first finds out whether
 * the item lies on a filled holder, since that decides which list of the theme applies. A
 * highlighted item then only gets a tint on its element; any other has its colours written into
 * the artwork or the text formats. Where a holder is translucent, or an icon or number stands on
 * the slide's ground, contrast may overrule the usual choice. Without a theme the apply functions
 * return before they change anything.
 */
#include "diagrams/theme/theme_styling.h"

#include "custom/utils/editor_util.h"
#include "diagrams/data/item_order.h"
#include "diagrams/data/items.h"
#include "diagrams/data/texts.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/theme/theme_colors.h"
#include "runtime/paint/contrast.h"

#include <ranges>

namespace rillex::diagrams {

namespace {

// --- What lies on a holder

// In some styles a holder is a mere outline, and what lies on it keeps its own colours.
bool isFilledIn(const QString& style, const DiagramLook& look, Assets assets = Assets::Standard)
{
    // The attribute lists the styles that have no fill, once for all shapes and once for the
    // selected one. Being named in either is enough.
    const QString unfilled = u"onHolderNone"_s;
    const Xml& shapes = DiagramDataModel::instance().xmlDiagramSupportedShapeStyle.of(assets);
    return !shapes.attribute(unfilled).contains(style) && !shapes.child(look.selectedShape).attribute(unfilled).contains(style);
}

// What accepts other styles only is drawn in the first of them, and that one decides.
bool liesOnFill(bool saysSo, const Xml& accepting, const DiagramLook& look, Assets assets = Assets::Standard)
{
    const QString style = acceptedStyleOf(accepting, look.defaultStyle);
    // A style other than the default one counts as lying on a holder even if the flag says no, but
    // it still needs a fill.
    return (saysSo || style != look.defaultStyle) && isFilledIn(style, look, assets);
}

bool isShapeOnHolder(const Xml& item, const DiagramLook& look)
{
    const QString type = item.attribute(PROP_TYPE);
    const Xml holder = item.parent();
    // Only icons and shapes can lie on a holder here, and with the empty shape selected, a holder
    // of that name is none.
    if ((type != STR_ICONS && type != STR_SHAPE) || (look.selectedShape == STR_EMPTY_SHAPE && holder.attribute(PROP_NAME) == STR_EMPTY_SHAPE))
        return false;
    const QString holderType = holder.attribute(PROP_TYPE);
    // An icon goes by the flag of its holder. In a multiple holder or a grid it goes by its own.
    if (type == STR_ICONS && holderType != STR_MULTIPLEHOLDER && holderType != STR_GRID)
        return liesOnFill(holder.flag(PROP_ON_HOLDER), holder, look, assetsOf(item));
    return liesOnFill(item.flag(PROP_ON_HOLDER), {}, look, assetsOf(item));
}

// Which colour of a list for holders an item takes: the one made for its holder, unless the slide shows through that one and leaves it
// too pale or too dark.
int numberOnHolder(const Xml& item, const ThemeList& list, const Xml& theme)
{
    const int usual = colorNumberOf(item.attribute(PROP_COLOR));
    const Xml holder = item.parent();
    // A holder without an alpha counts as opaque, and then the usual number stands without a look
    // at the contrast.
    const double alpha = holder.number(PROP_ALPHA, 1);
    if (alpha >= 1)
        return usual;
    // What the eye sees behind the item: the holder's colour, mixed with the slide's background by
    // its alpha.
    const quint32 ground
        = seenThrough(ThemeLists::items.color(theme, colorNumberOf(holder.attribute(PROP_COLOR))), alpha, ThemeLists::background.color(theme, 1));
    const auto contrast = [&](int number) { return contrastOf(list.color(theme, number), ground); };
    const double needed = isTextType(item.attribute(PROP_TYPE)) ? contrastForTexts : contrastForLargeTexts;
    // The usual entry stays as long as it can be read. Otherwise the one with the most contrast
    // wins, even if that is still below what is needed. A list with two commas has three entries,
    // and iota(1, 4) tries 1, 2 and 3.
    return contrast(usual) >= needed ? usual : *std::ranges::max_element(std::views::iota(1, int(list.in(theme).count(u',')) + 2), {}, contrast);
}

// An entry of the item order that ends in "_1" lies on a band at the bottom, or at the right.
bool liesOnBand(const Xml& item, const DiagramLook::Band& band)
{
    bool liesOn = item.flag(PROP_ON_HOLDER);
    const bool alternates = band.nodeItemOrder.contains(STR_ITEM_ALTERNATIVE);
    const QString id = item.attribute(PROP_NODE_ITEM_ID);
    const QStringList entry
        = DiagramUtils::getItemOrder(alternates ? DiagramUtils::orderOfNode(band.nodeItemOrder, nodeOf(item)) : band.nodeItemOrder, id);
    // An order that is empty or does not know the item leaves the decision to the item's own flag,
    // whatever the alignment.
    if (band.nodeItemOrder.isEmpty() || entry.first() != id)
        return liesOn;
    // The ending overrules the flag; an entry without one keeps it.
    if (entry.last() == u"1" || entry.last() == u"0")
        liesOn = entry.last() == u"1";
    // With the band on the other side the meaning turns round. If the diagram runs across and the
    // band is not at the bottom, an entry ending in "_0" lies on it and one ending in "_1"
    // doesn't.
    return liesOn == (band.alignment == (runsDown(band.diagramSubType) ? STR_RIGHT : STR_BOTTOM));
}

bool isTextOnHolder(const Xml& item, const DiagramLook& look)
{
    const bool isHeld = holdTypeOf(item.parent()) == STR_TEXT;
    // A text in the empty shape has no fill below it, unless it accepts certain styles only, which
    // liesOnFill() then judges.
    if (isHeld && look.selectedShape == STR_EMPTY_SHAPE && item.attribute(PROP_ACCEPTED_STYLES).isEmpty())
        return false;
    // The flag of a text holder goes first, then the band, and the item's own flag only where
    // there is neither.
    const bool saysSo = isHeld ? item.parent().flag(PROP_ON_HOLDER) : look.band ? liesOnBand(item, *look.band) : item.flag(PROP_ON_HOLDER);
    return liesOnFill(saysSo, item, look);
}

// --- Highlights

bool isHighlighted(const Xml& item, const Highlight& highlight)
{
    // Without ids nothing is highlighted, so the default Highlight leads to plain colouring.
    return !highlight.animateIds.isEmpty() && highlight.animateIds.contains(item.attribute(PROP_ANIMATE_ID));
}

void tint(Control* element, quint32 color, const Highlight& highlight)
{
    if (element)
        element->applyTint(color, highlight.tint == Tint::Show ? 0 : 1, highlight.animated, highlight.tint);
}

// --- Shapes

// An icon in an outline, or on no holder, has the slide's ground, for which not all colours of items are made.
QString iconColorOnGround(const QString& own, const Xml& theme)
{
    constexpr double forShapes = 2;
    const quint32 ground = ThemeLists::background.color(theme, 1);
    // Its own colour is kept from a contrast of 2 upwards, and only below that replaced by a shade
    // that stands out.
    return contrastOf(toColor(own), ground) >= forShapes ? own
                                                         : custom::EditorUtil::getHexColorCode(shadeThatStandsOut(toColor(own), ground, forShapes));
}

// The order of the tests matters: a path's own flag beats the item's reference, and the background
// beats the holder. The variant counts only for the colours of holders and items.
QString pathColor(const Xml& path, int variant, const Xml& item, bool isOnHolder, const Xml& theme)
{
    const QString reference = item.attribute(PROP_COLOR);
    if (path.flag(PROP_ON_HOLDER))
        return ThemeLists::onHolder.entry(theme, colorNumberOf(reference));
    if (reference.contains(STR_BG_COLOR) || path.attribute(PROP_NAME) == STR_BG_COLOR)
        return ThemeLists::background.entry(theme, 1);
    // What does not refer to the theme is a colour already and is passed on as it is.
    if (!reference.contains(PROP_COLOR))
        return reference;
    if (isOnHolder)
        return ThemeLists::onHolder.entry(theme, numberOnHolder(item, ThemeLists::onHolder, theme), variant);
    const QString own = ThemeLists::items.entry(theme, colorNumberOf(reference), variant);
    // Only icons are checked against the slide's ground; shapes keep the colour of their entry.
    return item.attribute(PROP_TYPE) == STR_ICONS ? iconColorOnGround(own, theme) : own;
}

// Answers the colour of the last path: they go by their numbers, those of the background with the highest.
QString colorPaths(const Xml& artwork, const Xml& item, bool isOnHolder, const Xml& theme)
{
    static const QHash<QString, int> variants { { u"path1"_s, 1 }, { u"path2"_s, 2 }, { u"path3"_s, 3 }, { STR_BG_COLOR, 3 } };
    const QString alpha = item.flag(PROP_SCALE9GRID) ? QString() : item.attribute(PROP_ALPHA); // slices overlap, and fade as one
    QString last;
    int highest = 1;
    for (const Xml& group : artwork.elements(u"Group"_s)) {
        for (const Xml& path : group.descendants(u"Path"_s)) {
            // A name that is not in the table gives 0, and such a path keeps the colours it has.
            const int variant = variants.value(path.attribute(PROP_NAME));
            if (variant == 0)
                continue;
            const QString color = pathColor(path, variant, item, isOnHolder, theme);
            for (Xml paint : path.child(u"fill"_s).elements(u"SolidColor"_s)) {
                paint.setAttribute(PROP_COLOR, color);
                if (!alpha.isEmpty())
                    paint.setAttribute(PROP_ALPHA, alpha);
            }
            // With paths 1, 3 and 2 in this order the answer is the colour of path 3. Among equal
            // numbers the later one wins.
            if (variant >= highest) {
                highest = variant;
                last = color;
            }
        }
    }
    return last;
}

// --- Texts

struct TextColor {
    ThemeList list;
    ThemeList highlights;
    int number = 0;
    // Follows the number of the colour unless a case gives its own.
    int highlightNumber = number;
};

// In an outline a text has the slide's ground, for which not all colours of items are made.
bool isFaintInOutline(const Xml& item, int number, const Xml& theme)
{
    return holdTypeOf(item.parent()) == STR_TEXT
        && contrastOf(ThemeLists::items.color(theme, number), ThemeLists::background.color(theme, 1)) < contrastForTexts;
}

// Picks the lists for colour and tint together, so that both follow the same case. The first case
// that fits wins: animated numbers come before the holder, and the holder before an item colour of
// the text's own.
TextColor textColorOf(const Xml& item, bool isOnHolder, const Xml& theme)
{
    const QString type = item.attribute(PROP_TYPE);
    const int number = colorNumberOf(item.attribute(PROP_COLOR));
    // The list for numbers may be missing from a theme, and then the items' colours serve.
    const ThemeList& onGround = ThemeLists::numbers.in(theme).isEmpty() ? ThemeLists::items : ThemeLists::numbers;
    if (isAnimatedNumber(item))
        return { isOnHolder ? ThemeLists::items : onGround, ThemeLists::itemHighlights, number };
    // The colour may move to another entry for contrast, but the highlight is the first entry of
    // its list.
    if (isOnHolder)
        return { ThemeLists::onHolder, ThemeLists::onHolderHighlights, numberOnHolder(item, ThemeLists::onHolder, theme), 1 };
    if (const QString own = item.attribute(PROP_ITEM_COLOR); !own.isEmpty())
        return { onGround, ThemeLists::textHighlights, colorNumberOf(own) };
    if (type == STR_NUMBER || type == STR_PLACEHOLDER_TEXT)
        return { isFaintInOutline(item, number, theme) ? ThemeLists::body : onGround, ThemeLists::textHighlights, number };
    // Other texts have a theme element named after their type, from which the colour is read.
    return { type == STR_HIGHLIGHT ? ThemeLists::captions : ThemeList { type, PROP_COLOR }, ThemeLists::textHighlights, number };
}

void applyFont(Xml item, const Xml& fontStyles)
{
    const QString fontStyle = u"fontStyle"_s;
    const QString own = item.attribute(u"fontName"_s);
    const Xml ofKind = fontStyles.child(item.attribute(PROP_TYPE) == STR_NUMBER ? u"graphicsPlaceholderText"_s : DiagramUtils::getTextType(item));
    // Nothing is touched without font styles, or if neither the item nor its kind names a font.
    if (!fontStyles || (own.isEmpty() && !ofKind))
        return;
    // Weight and family come from the same source: both from the item if it has a font name,
    // otherwise both from the style of its kind.
    item.setAttribute(u"fontWeight"_s, (own.isEmpty() ? ofKind : item).attribute(fontStyle));
    for (Xml format : textFormatsOf(item))
        format.setAttribute(PROP_TEXT_FONT, own.isEmpty() ? ofKind.attribute(u"fontFamily"_s) : own);
}

} // namespace

void applyFXGThemeStyle(Control* element, const Xml& item, const Xml& artwork, const DiagramLook& look, const Highlight& highlight)
{
    if (isCustomImage(item) || !look.theme.hasElements())
        return;
    const bool isOnHolder = isShapeOnHolder(item, look);
    if (isHighlighted(item, highlight)) {
        const ThemeList& list = isOnHolder ? ThemeLists::onHolderHighlights : ThemeLists::itemHighlights;
        // The artwork is left alone here, so a highlight changes the tint of the element and not
        // the colours below it.
        return tint(element, list.color(look.theme, colorNumberOf(item.attribute(PROP_COLOR))), highlight);
    }
    const QString last = colorPaths(artwork, item, isOnHolder, look.theme);
    // The colour on top decides whether the element uses its filter: 0xFFFFFF switches it on,
    // 0x1b9aaa off. If no path was coloured, the setting stays as it was.
    if (element && !last.isEmpty())
        element->applyFilter = toColor(last) == 0xFFFFFF;
}

void applyTextThemeStyle(Control* element, Xml item, const DiagramLook& look, const Highlight& highlight)
{
    if (!look.theme.hasElements())
        return;
    const bool isOnHolder = isTextOnHolder(item, look);
    const TextColor themed = textColorOf(item, isOnHolder, look.theme);
    if (isHighlighted(item, highlight)) {
        const bool keepsGround = isOnHolder && look.band && liesOnBand(item, *look.band); // a holder turns its highlight colour, the band doesn't
        // On the band the colour has to be readable on an unchanged ground, so it keeps the text's
        // own number. Elsewhere the highlight list and its number apply.
        const quint32 color = keepsGround ? ThemeLists::onHolderStresses.color(look.theme, themed.number)
                                          : themed.highlights.color(look.theme, themed.highlightNumber);
        return tint(element, color, highlight);
    }

    QString color = item.attribute(PROP_COLOR);
    // A fixed colour passes both tests by and is written into the formats unchanged.
    if (color == STR_BG_COLOR)
        color = ThemeLists::background.entry(look.theme, 1);
    else if (color.contains(PROP_COLOR) || item.attribute(PROP_ITEM_COLOR).contains(PROP_COLOR))
        color = themed.list.entry(look.theme, themed.number);
    for (Xml format : textFormatsOf(item)) {
        format.setAttribute(PROP_TEXT_COLOR, color);
        // Only animated numbers also carry the colour for a holder and whether they lie on one;
        // other texts are done with a single colour.
        if (!isAnimatedNumber(item))
            continue;
        // A number beyond its list has fallen back to the first entry above. With three entries
        // and number 5 the holder's colour must be its first too, even if that list has a fifth,
        // or the two would not belong together.
        const bool isListed = themed.number <= themed.list.in(look.theme).count(u',') + 1;
        format.setAttribute(u"onHolderColor"_s, ThemeLists::onHolder.entry(look.theme, isListed ? themed.number : 1));
        format.setAttribute(PROP_ON_HOLDER, isOnHolder);
    }
    applyFont(item, look.fontStyles);
}

// On a holder the answer is one entry, chosen for contrast. Elsewhere it is the whole list as the
// theme has it, from which the caller has to pick.
QString getFontHighlightColor(const Xml& item, const DiagramLook& look)
{
    const QString type = item.attribute(PROP_TYPE);
    if (isTextOnHolder(item, look))
        return ThemeLists::onHolderStresses.entry(look.theme, numberOnHolder(item, ThemeLists::onHolderStresses, look.theme));
    if (type == STR_NUMBER || type == STR_PLACEHOLDER_TEXT)
        return ThemeLists::itemHighlights.in(look.theme);
    return ThemeList { type, type == STR_HIGHLIGHT ? u"textHighlightColor"_s : u"highlightColor"_s }.in(look.theme);
}

void applyMicroChartThemeStyle(PercentageMicroChart& chart, const Xml& item, const DiagramLook& look)
{
    if (!look.theme.hasElements())
        return;
    // A single holder gives way to its chart, which so lies on nothing.
    const bool saysSo = attributeOr(item, PROP_ON_HOLDER, item.parent().attribute(PROP_ON_HOLDER)) == u"true";
    // An item without an id counts as lying on nothing, and so does one whose holder is a mere
    // outline in the default style.
    const bool isOnHolder = saysSo && !item.attribute(PROP_ITEM_ID).isEmpty() && isFilledIn(look.defaultStyle, look);
    chart.chartName = item.attribute(PROP_NAME);
    // Nodes count from 1 and the chart's index from 0, so the first node passes 0.
    chart.setThemeStyle(look.theme, look.fontStyles, nodeOf(item) - 1, isOnHolder);
}

} // namespace rillex::diagrams
