/*
 * Finds the theme of the current document and derives from it the fonts, colours and filters of a
 * slide. Colours take one path: the slide's or its master's background gives the painted ground,
 * this gives the colours that inks are measured against, and a colour set is chosen by contrast
 * with them. Single colours of the set are then replaced by its ink where they can't be read.
 * Nearly all of it starts from getCurrentDocThemeData(), which also writes the theme it settles on
 * into the document and the application model.
 */
#include "presentation/themes/theme_utils.h"

#include "presentation/document/app_controller.h"
#include "presentation/elements/pictures/image_sprite.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/moods_controller.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/vx_core_utils.h"
#include "runtime/display/filter_description.h"
#include "runtime/paint/contrast.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::presentation {

using namespace Constants;

QString ThemeUtils::getCurrentDocThemeName()
{
    const MoodsController* moods = MoodsController::current();
    // The theme of the document's mood goes before that of the application model; with neither,
    // the name is empty.
    if (const DocMoods* mood = moods ? moods->getDocMoodsModel() : nullptr; mood && !mood->theme.isEmpty())
        return mood->theme;
    const AppModel* model = JQModel::instance().main().appModel();
    return model ? model->themeName : QString();
}

Xml ThemeUtils::getListedTheme(const QString& id)
{
    const Xml themes = JQModel::instance().xmlThemeContent();
    const Xml theme = themes.child(STR_ATTRIBUTE_THEME, STR_ATTRIBUTE_ID, id);
    // Documents may still name a theme by its old id, so that is looked up second.
    return theme ? theme : themes.child(STR_ATTRIBUTE_THEME, STR_ATTRIBUTE_OLD_ID, id);
}

// "com.orvane.12345"
static bool isCustomTheme(const QString& id)
{
    // An id without a dot is its own last section, so a bare number counts as a custom theme too.
    const QString last = id.section(u'.', -1);
    return !last.isEmpty() && !std::isnan(toNumber(last));
}

// More than a lookup: the id of the theme that is found replaces the one in the document and the
// model, even if the caller asked for another id than the current one.
Xml ThemeUtils::getCurrentDocThemeData(const QString& id)
{
    const JQModel& engine = JQModel::instance();
    const AppController* controller = engine.main().appController();
    Xml document = controller ? controller->documentXML() : Xml();
    const QString wanted = id.isEmpty() ? getCurrentDocThemeName() : id;

    Xml theme = engine.xmlThemeContent().child(STR_ATTRIBUTE_THEME, STR_ATTRIBUTE_ID, wanted);
    // A custom theme that isn't listed gives nothing until the document notes that loading
    // succeeded. Going on would pick the default theme and write its id over that of the custom
    // one.
    if (!theme && isCustomTheme(wanted) && document.attribute(u"userThemeLoading"_s) != u"success"_s)
        return {};
    // The fallbacks run from the wanted theme, now also by its old id, to the default theme and at
    // last to the first one listed.
    for (const QString& candidate : { wanted, engine.strDefaultTheme }) {
        if (!theme && !candidate.isEmpty())
            theme = getListedTheme(candidate);
    }
    if (!theme)
        theme = engine.xmlThemeContent().child(STR_ATTRIBUTE_THEME);
    if (!theme)
        return {};

    // After a match by old id, the document holds the new id from here on.
    document.setAttribute(STR_ATTRIBUTE_THEME, theme.attribute(STR_ATTRIBUTE_ID));
    if (AppModel* model = engine.main().appModel())
        model->themeName = theme.attribute(STR_ATTRIBUTE_ID);
    return theme;
}

int ThemeUtils::getThemeDefaultTextSize(const QString& textKind, const QString& attribute)
{
    const int size = getCurrentDocThemeData().child(STR_NODE_TEXT_PROPERTIES).child(textKind).integer(attribute);
    const int usual = textKind == STR_NODE_TITLE_TEXT ? DEFAULT_TITLE_FONT_SIZE : DEFAULT_SUBTITLE_FONT_SIZE;
    // A size that is missing, zero or negative in the theme is replaced by the usual one before
    // scaling.
    return toInteger((size > 0 ? size : usual) * growthOn(INT_SLIDE_DEFAULT_HEIGHT));
}

QString ThemeUtils::fontOf(const Xml& text, const QString& attribute)
{
    const QString own = text.attribute(attribute);
    const bool hasOwnFont = !text.attribute(STR_ATTRIBUTE_FONT_FAMILY).isEmpty();
    // A text with its own font family doesn't mix in the theme's other font attributes: an empty
    // one is returned as empty, since the theme's value belongs to another font.
    if (!own.isEmpty() || hasOwnFont)
        return own;
    return getCurrentDocThemeData().child(STR_NODE_TEXT_PROPERTIES).child(text.localName()).attribute(attribute);
}

// --- Colours

using Colors = QList<quint32>;

// Several where it is a gradient
static Colors paintedColors(const Xml& theme, const Xml& slide)
{
    const Xml ground = ThemeUtils::groundOf(theme, slide);
    // A background without a colour counts as white.
    const QString colors = ground.attribute(STR_ATTRIBUTE_BG_COLOR, u"0xFFFFFF"_s);
    const QString gradient = ground.attribute(STR_ATTRIBUTE_BG_GRADIENT_TYPE);
    // Without a gradient only the first colour of the list is painted, whatever else it names.
    if (gradient != u"linear" && gradient != u"radial")
        return { toColor(colors.section(u',', 0, 0)) };
    Colors stops;
    for (const QString& color : colors.split(u','))
        stops.append(toColor(color));
    return stops;
}

// From light to dark, say. Texts on it need a halo or a sheet, as on a photo.
static bool isTooVaried(const Colors& ground, const Xml& theme)
{
    // A ground of one colour is never too varied; a gradient is only if no ink of the theme
    // reaches the contrast for large texts on it.
    return ground.size() > 1 && std::ranges::none_of(theme.child(STR_NODE_COLORS).elements(STR_ATTRIBUTE_COLOR), [&](const Xml& set) {
        return contrastOf(toColor(set.attribute(STR_ATTRIBUTE_FONT_COLOR)), ground) >= contrastForLargeTexts;
    });
}

// Those for which inks are chosen: of a ground on which none can be read everywhere, the one that suits the slide's own.
static Colors colorsOfGround(const Xml& theme, const Xml& slide)
{
    const Colors painted = paintedColors(theme, slide);
    if (!isTooVaried(painted, theme))
        return painted;
    // Has to use the named set: getColorSet() would call this function again without end.
    const quint32 ink = toColor(ThemeUtils::getNamedColorSet(theme, slide).attribute(STR_ATTRIBUTE_FONT_COLOR));
    return { *std::ranges::max_element(painted, {}, [ink](quint32 color) { return contrastOf(ink, color); }) };
}

SolidPaint ThemeUtils::bandOf(const Xml& slide)
{
    const Xml background = slide.child(STR_NODE_BACKGROUND);
    // The user's alpha goes before the theme's. Both may be lists, of which the first entry
    // counts: 0.5,0.3 gives 0.5.
    const QString alpha = background.attribute(STR_ATTRIBUTE_USER_TEXT_BG_ALPHA, background.attribute(STR_ATTRIBUTE_TEXT_BG_ALPHA));
    const double opacity = background.attribute(STR_NODE_TITLE_TEXT) == u"false" ? 0 : toNumber(alpha.section(u',', 0, 0));
    // An alpha that isn't a number fails the comparison and gives no band, as does a negative one.
    // Values above 1 are cut to 1.
    return { toColor(background.attribute(STR_ATTRIBUTE_TEXT_BG_COLOR).section(u',', 0, 0)), opacity > 0 ? std::min(opacity, 1.0) : 0 };
}

// What a set has beside its ink is made for its own ground. Where it can't be read, the ink takes its place.
static QString readableOf(const QString& color, const QString& ink, const Colors& ground)
{
    const double contrast = contrastOf(toColor(color), ground);
    // A weak colour also stays where the ink would be no better: with neither reaching the limit,
    // a contrast of 2.0 is kept against the ink's 1.8.
    return contrast >= contrastForLargeTexts || contrast >= contrastOf(toColor(ink), ground) ? color : ink;
}

static QString readableOf(const Xml& colorSet, const QString& attribute, const Colors& ground)
{
    return readableOf(colorSet.attribute(attribute), colorSet.attribute(STR_ATTRIBUTE_FONT_COLOR), ground);
}

QList<quint32> ThemeUtils::groundColorsOf(const Xml& slide)
{
    return colorsOfGround(getCurrentDocThemeData(), slide);
}

// A colour set on the text itself is taken as it is, without a test of whether it can be read.
QString ThemeUtils::colorOf(const Xml& text, const QString& attribute, const QString& ground)
{
    const QString own = text.attribute(attribute);
    return own.isEmpty() ? colorOnBand(text.parent(), attribute, ground) : own;
}

QString ThemeUtils::colorOnBand(const Xml& slide, const QString& attribute, const QString& paintedGround)
{
    const Xml theme = getCurrentDocThemeData();
    const SolidPaint band = bandOf(slide);
    Colors ground = paintedGround.isEmpty() ? colorsOfGround(theme, slide) : Colors { toColor(paintedGround) };
    // The band lies between ground and text, so inks are chosen for the mixture. This has to come
    // before the choice of the set.
    for (quint32& color : ground)
        color = seenThrough(band.color, band.alpha, color);
    return readableOf(getColorSetOn(ground, theme, slide), attribute, ground);
}

// For what stands directly on the slide's ground: the band behind texts is left out here.
QString ThemeUtils::colorOn(const Xml& slide, const QString& attribute)
{
    const Xml theme = getCurrentDocThemeData();
    return readableOf(getColorSet(theme, slide), attribute, colorsOfGround(theme, slide));
}

QString ThemeUtils::strongestInkOn(const Xml& slide)
{
    const Xml theme = getCurrentDocThemeData();
    const Xml colors = getColorSet(theme, slide);
    const auto contrast = [ground = colorsOfGround(theme, slide)](const QString& color) { return contrastOf(toColor(color), ground); };
    // With equal contrast the first one, the font colour, is taken.
    return std::ranges::max({ colors.attribute(STR_ATTRIBUTE_FONT_COLOR), colors.attribute(STR_ATTRIBUTE_ALT_FONT_COLOR) }, {}, contrast);
}

QString ThemeUtils::accentOf(const Xml& slide)
{
    const QString own = slide.child(STR_NODE_TITLE_TEXT).attribute(STR_ATTRIBUTE_FONT_HIGHLIGHT_COLOR);
    return own.isEmpty() ? colorOn(slide, STR_ATTRIBUTE_FONT_HIGHLIGHT_COLOR) : own;
}

Xml ThemeUtils::componentThemeOn(const Xml& slide, const Xml& componentTheme)
{
    const Xml theme = getCurrentDocThemeData();
    const Colors ground = colorsOfGround(theme, slide);
    // The body colour stands in wherever another colour of the component can't be read.
    const QString ink = componentTheme.child(u"body"_s).attribute(u"color"_s);
    // Changes go into a copy, while all colours are read from the original, so the order of the
    // loops doesn't matter and the caller's theme stays unchanged.
    Xml readable = componentTheme.copy();
    for (const QString& kind : { u"title"_s, u"subTitle"_s, u"body"_s, u"secondaryBody"_s, u"Text"_s, u"placeHolder"_s }) {
        for (const QString& attribute : { u"color"_s, u"highlightColor"_s, u"textHighlightColor"_s }) {
            if (const QString color = componentTheme.child(kind).attribute(attribute); !color.isEmpty())
                readable.child(kind).setAttribute(attribute, readableOf(color, ink, ground));
        }
    }
    QStringList ofNumbers;
    // Each item may hold several colours parted by a bar, of which the first is used: a|b,c gives
    // a and c.
    for (const QString& color : componentTheme.child(u"items"_s).attribute(u"color"_s).split(u','))
        ofNumbers.append(readableOf(color.section(u'|', 0, 0), ink, ground));
    readable.ensureChild(u"number"_s).setAttribute(u"color"_s, ofNumbers.join(u','));
    if (const QString painted = groundOf(theme, slide).attribute(STR_ATTRIBUTE_BG_COLOR); !painted.isEmpty())
        readable.ensureChild(u"backGround"_s).setAttribute(u"solidColor"_s, painted.section(u',', 0, 0));
    return readable;
}

Xml ThemeUtils::getSlideStyleXML(int index)
{
    return getCurrentDocThemeData().child(STR_NODE_COLORS).elements(STR_ATTRIBUTE_COLOR).value(index);
}

Xml ThemeUtils::getNamedColorSet(const Xml& theme, const Xml& slide)
{
    const XmlList sets = theme.child(STR_NODE_COLORS).elements(STR_ATTRIBUTE_COLOR);
    // An index beyond the list gives the first set. The result is empty only if the theme has no
    // sets.
    return sets.value(backgroundOf(slide).integer(STR_ATTRIBUTE_BG_STYLE_INDEX), sets.value(0));
}

// Themes write the colour of the set that a slide names into it, which is nobody's choice.
bool ThemeUtils::hasOwnGround(const Xml& slide)
{
    const Xml own = slide.child(STR_NODE_BACKGROUND);
    const QString color = own.attribute(STR_ATTRIBUTE_BG_COLOR), set = own.attribute(STR_ATTRIBUTE_BG_STYLE_INDEX);
    // Case is ignored, as the same hexadecimal colour may be written either way. A colour equal to
    // that of the named set doesn't count as the slide's own and so doesn't hide the master's
    // background.
    const bool isOfTheme
        = !set.isEmpty() && color.compare(getSlideStyleXML(toInteger(set)).attribute(STR_ATTRIBUTE_BG_COLOR), Qt::CaseInsensitive) == 0;
    return (!color.isEmpty() && !isOfTheme) || !own.attribute(STR_ATTRIBUTE_BG_IMAGE_PATH).isEmpty();
}

static bool hasColor(const Xml& background)
{
    return !background.attribute(STR_ATTRIBUTE_BG_COLOR).isEmpty() || !background.attribute(STR_ATTRIBUTE_BG_STYLE_INDEX).isEmpty();
}

// Nothing where the slide's own ground covers it. A photo without a colour lets it through.
static Xml backgroundOfMaster(const Xml& slide)
{
    const QString master = slide.attribute(u"masterslideid"_s);
    const bool isCovered = ThemeUtils::hasOwnGround(slide) && hasColor(slide.child(STR_NODE_BACKGROUND));
    return master.isEmpty() || isCovered ? Xml() : SlideUtils::getMasterSlideData(master).child(STR_NODE_BACKGROUND);
}

Xml ThemeUtils::backgroundOf(const Xml& slide)
{
    const Xml shared = backgroundOfMaster(slide);
    // The master's background wins once it has a colour or names a set; with only a photo on the
    // master, the colours still come from the slide.
    return hasColor(shared) ? shared : slide.child(STR_NODE_BACKGROUND);
}

double ThemeUtils::strengthOfPhoto(const Xml& slide)
{
    const auto strengthIn = [](const Xml& background) {
        const bool hasPhoto = !background.attribute(STR_ATTRIBUTE_BG_IMAGE_PATH).isEmpty();
        return hasPhoto ? ImageSprite::opacityOf(background.attribute(STR_ATTRIBUTE_ALPHA)) : 0;
    };
    const Xml shared = backgroundOfMaster(slide);
    // Slide and master may both have a photo; the stronger one counts.
    if (const double strength = std::max(strengthIn(slide.child(STR_NODE_BACKGROUND)), strengthIn(shared)); strength > 0)
        return strength;
    const Xml theme = getCurrentDocThemeData();
    // Without a visible photo, a master marked as having an image or a gradient on which no ink
    // can be read is treated like a photo at full strength.
    return shared.attribute(STR_ATTRIBUTE_HAS_IMAGE_BG) == STR_YES || isTooVaried(paintedColors(theme, slide), theme) ? 1 : 0;
}

SolidPaint ThemeUtils::sheetOnPhotoOf(const Xml& slide)
{
    constexpr double faint = 0.4, opacity = 0.85;
    // first() relies on the ground having at least one colour. It has, because splitting even an
    // empty text gives one part.
    return { groundColorsOf(slide).first(), strengthOfPhoto(slide) > faint ? opacity : 0 };
}

Xml ThemeUtils::groundOf(const Xml& theme, const Xml& slide)
{
    const Xml background = backgroundOf(slide);
    const bool namesOnlySet = background.attribute(STR_ATTRIBUTE_BG_COLOR).isEmpty() && !background.attribute(STR_ATTRIBUTE_BG_STYLE_INDEX).isEmpty();
    // A set and a background keep their colour in the same attribute, so callers can read either
    // result alike.
    return namesOnlySet ? getNamedColorSet(theme, slide) : background;
}

Xml ThemeUtils::getColorSet(const Xml& theme, const Xml& slide)
{
    return getColorSetOn(colorsOfGround(theme, slide), theme, slide);
}

// Where the inks of two sets can be read as well, the one that is made for such a ground has the better colours for the rest.
Xml ThemeUtils::getColorSetOn(const Colors& ground, const Xml& theme, const Xml& slide)
{
    const auto contrast = [&ground](const Xml& set) { return contrastOf(toColor(set.attribute(STR_ATTRIBUTE_FONT_COLOR)), ground); };
    const auto strangeness = [&ground](const Xml& set) { return contrastOf(toColor(set.attribute(STR_ATTRIBUTE_BG_COLOR)), ground); };
    const Xml named = getNamedColorSet(theme, slide);
    // The set that the slide names is kept as long as its ink can be read. This also returns for a
    // theme without sets, where the search below would dereference the end of an empty list.
    if (!named || contrast(named) >= contrastForTexts)
        return named;
    const XmlList sets = theme.child(STR_NODE_COLORS).elements(STR_ATTRIBUTE_COLOR);
    // Contrast decides first, and only an exact tie goes to the set whose own ground is closest:
    // of two at 21, one with a strangeness of 1.1 beats one with 3.
    return *std::ranges::max_element(sets, {}, [&](const Xml& set) { return std::pair(contrast(set), -strangeness(set)); });
}

// --- Filters

Xml ThemeUtils::getSlideElementFilter(const QString& kind)
{
    const Xml filter = ui::VXElementsModel::instance().xmlCurrentTheme().child(STR_NODE_FILTERS).child(kind);
    // A theme that has no filter for this kind falls back to the shared drop shadow.
    return filter ? filter : gtGlobalElementDropShadow();
}

bool ThemeUtils::getGlobalFilter(const Xml& filter)
{
    return isGlobalFilter(filter);
}

// Whatever the photo behind the band shows
static bool canBeReadOn(const SolidPaint& band, quint32 ink)
{
    // Black, middle grey and white stand for the photo. An opaque band turns all three into its
    // own colour, while without a band the ink would have to be readable on each of them.
    Colors grounds { 0x000000, 0x808080, 0xFFFFFF };
    for (quint32& color : grounds)
        color = seenThrough(band.color, band.alpha, color);
    return contrastOf(ink, grounds) >= contrastForLargeTexts;
}

QList<Filter> ThemeUtils::getTextFilters(const Xml& text, quint32 ink, std::optional<quint32> ground)
{
    const QString attribute = text.localName() == STR_NODE_TITLE_TEXT ? STR_ATTRIBUTE_FONT_COLOR : STR_ATTRIBUTE_ALT_FONT_COLOR;
    const SolidPaint band = bandOf(text.parent());
    // The halo needs a known ground and a text without its own colour; a colour chosen for the
    // text keeps its ordinary filters.
    if (ground && text.attribute(attribute).isEmpty() && !canBeReadOn(band, ink)) {
        // The halo takes the colour that stands out more from the ink. An invisible band isn't
        // considered, whatever colour it names.
        const bool bandStandsOut = band.alpha > 0 && contrastOf(ink, band.color) > contrastOf(ink, *ground);
        return { GlowFilter { .color = bandStandsOut ? band.color : *ground, .blurX = 12, .blurY = 12, .strength = 6, .quality = 3 } };
    }
    const Xml filter = getSlideElementFilter(text.localName());
    // The shared shadow is used for white ink only, and other inks go without it. A filter that
    // the theme gives for this kind applies to all inks.
    return ink == 0xffffff || !isGlobalFilter(filter) ? filtersFrom(filter) : QList<Filter>();
}

Xml ThemeUtils::gtGlobalElementDropShadow()
{
    Xml filter = VXCoreUtils::gtGlobalElementDropShadow();
    filter.setAttribute(u"isGlobalFilter"_s, true);
    return filter;
}

} // namespace rillex::presentation
