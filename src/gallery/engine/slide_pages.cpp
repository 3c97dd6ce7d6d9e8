/*
 * Fills the gallery's pages for layouts, themes and moods, each with a SlideExhibit and so a
 * document of its own. The first two show their slides side by side in cards, while the moods page
 * runs its slides in one slide show. Buttons call applyTheme() and changeMood(), which change
 * slides that are already there. Layouts and themes are read from the shared JQModel, and moods go
 * through the current MoodsController.
 */
#include "gallery/engine/slide_exhibit.h"
#include "gallery/pages.h"
#include "presentation/document/data_helper.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/moods_controller.h"
#include "presentation/themes/font_loader.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/theme_utils.h"
#include "viewer/slide_show.h"

namespace rillex::gallery {

using namespace presentation;
using namespace presentation::Constants;

namespace {

// Height over width, equal to the 768 / 1024 that SlideExhibit scales by. Cards sized with another
// ratio would not match their slides.
constexpr double slideShape = 0.75;

// One for each colour set of a theme
const QList<SlideExhibit::Content> talk {
    { u"IconLayout1"_s, u"A shower takes !!60 litres!!"_s, u"Five minutes, every morning"_s, 0, {}, u"Shower"_s },
    { u"ImageLayout13"_s, u"The lake holds !!two years!! of supply"_s, u"It was 94 % full in March"_s, 1, u"lake.jpg"_s },
    { u"IconLayout2"_s, u"412 households share !!one spring!!"_s, u"Millbrook Water Cooperative"_s, 2, {}, u"HomeWater"_s },
    { u"ctt"_s, u"Rain refills the lake by !!February!!"_s, u"Snow adds a fifth in spring"_s, 3, u"lake.jpg"_s },
    { u"IconLayout1"_s, u"Summer takes !!a third!!"_s, u"of the year's water"_s, 4, {}, u"Sun"_s },
    { u"ImageLayout3"_s, u"The tower keeps the !!pressure!! steady"_s, u"It stores one day of water"_s, 5, u"tower.jpg"_s },
};

QStringList flipsOf(const LayoutStructure& layout)
{
    // The empty entry stands for the layout as it is, so the result is never empty. The others are
    // suffixes that the caller appends to the layout's name. A flippable layout bound to text that
    // also flips horizontally gives two entries: the empty one and FlippedHorizontal.
    QStringList flips { QString() };
    if (layout.isFlippable() && layout.boundAssets != u"text"_s && !layout.name.contains(LayoutNames::Freeflow))
        flips.append(LayoutNames::Flipped);
    if (layout.isHorizontalFlippable)
        flips.append(LayoutNames::FlippedHorizontal);
    if (layout.isVerticalFlippable)
        flips.append(LayoutNames::FlippedVertical);
    return flips;
}

void applyTheme(viewer::OpenDocument& document, const QString& id)
{
    // Read before anything changes, because the callback below needs the name of the theme being
    // replaced.
    const QString previous = document.appModel()->themeName;
    const Xml theme = ThemeUtils::getCurrentDocThemeData(id);
    for (const Ref<Slide>& slide : document.slides()) { // a theme alone would leave the colours of titles and bands
        // The slide keeps its style index, and the colours for it come from the new theme.
        const QString index = slide->data().child(STR_NODE_BACKGROUND).attribute(STR_ATTRIBUTE_BG_STYLE_INDEX);
        DataHelper::instance().applyStyleToSlide(slide->data(), ThemeUtils::getColorSet(theme, slide->data()), STR_NODE_BACKGROUND, index);
    }
    // The slides' styles change at once, but the theme itself waits until its fonts are loaded.
    // The callback runs later, so it holds copies of id and previous.
    FontLoader::instance().loadFonts(FontLoader::fontsNamedIn(theme), { &document, [=] { ThemeUtils::applyThemeToAllSlides(id, previous); } });
}

void changeMood(const QString& name)
{
    MoodsController& moods = *MoodsController::current();
    // Removing comes first and applying second, so going from ripples to tide takes one call. An
    // empty name stops after the removal.
    if (moods.getDocMoodsModel())
        moods.removeMoods();
    if (!name.isEmpty())
        moods.applyMoods(readResourceXml(u"moods/%1.xml"_s.arg(name)));
}

} // namespace

// Pictures stand for all graphics. The adaptive twins differ only for charts and diagrams, and are left out.
void fillLayoutsPage(Stage& stage)
{
    SlideExhibit& page = *SlideExhibit::open(stage, u"Layouts"_s);
    LayoutList layouts = JQUtils::getAsArray(JQModel::instance().arrSlideLayouts);
    layouts.removeIf([](const Ref<LayoutStructure>& layout) { return LayoutNames::isAdaptive(layout->name); });
    std::ranges::sort(layouts, {}, [](const Ref<LayoutStructure>& layout) { return layout->id; });

    for (const Ref<LayoutStructure>& layout : std::as_const(layouts)) {
        const QStringList flips = flipsOf(*layout);
        // The empty first flip makes the joined text begin with the separator: a layout A with one
        // flip F is captioned "A,  F". The card is as many columns wide as there are flips.
        Sprite& card = *page.sheet().addCard(layout->name + flips.join(u",  "_s), int(flips.size()), Sheet::column * slideShape);
        // A layout with a placeholder item gets no picture. The others need one, because
        // SlideExhibit moves the background to the front only for slides with a picture, and flips
        // depend on that.
        const QString picture = layout->getItemByName(STR_NODE_PLACEHOLDER) ? u""_s
            : layout->name == u"ImageLayout3"_s                             ? u"tower.jpg"_s
                                                                            : u"lake.jpg"_s;
        for (const QString& flip : flips) {
            Slide* slide = page.addSlide({ layout->name + flip, u"Where our !!water!! goes"_s, u"A year in Millbrook"_s, 4, picture });
            // Set after addSlide() has built the data and before show() can draw it.
            for (const auto& [kind, y] : { std::pair(STR_NODE_TITLE_TEXT, 90), std::pair(STR_NODE_SUB_TITLE_TEXT, 258) })
                slide->data().child(kind).setAttribute(STR_ATTRIBUTE_Y, y); // for texts that flow freely
            // The count of slides already on the card gives the column: the first goes to 0, the
            // second to one column plus a gap.
            page.show(slide, card, card.childCount() * (Sheet::column + Sheet::gap), Sheet::column);
        }
    }
}

void fillThemesPage(Stage& stage)
{
    SlideExhibit& page = *SlideExhibit::open(stage, u"Themes"_s);
    QList<std::pair<QString, Callback<>>> buttons;
    for (const Xml& theme : JQModel::instance().xmlThemeContent().elements()) {
        // The id is copied out because theme is gone when the button is pressed.
        const Callback<> pressed(&page, [&page, id = theme.attribute(STR_ATTRIBUTE_ID)] { applyTheme(page.document(), id); });
        buttons.append({ JQUtils::getCamelCase(theme.attribute(u"name"_s)), pressed });
    }
    page.addButtons(u"The document's theme"_s, buttons);
    for (const SlideExhibit::Content& content : talk) {
        const double width = Sheet::widthOf(2);
        // addSlide() runs as an argument, so each slide is in the document before show() places
        // it.
        page.show(page.addSlide(content), *page.sheet().addCard(u"Colour set %1"_s.arg(content.colorSet), 2, width * slideShape), 0, width);
    }
}

void fillMoodsPage(Stage& stage)
{
    SlideExhibit& page = *SlideExhibit::open(stage, u"Moods"_s);
    // content is a copy, so the new layout leaves talk as it is for the themes page.
    for (SlideExhibit::Content content : { talk[2], talk[0], talk[4] }) {
        content.layout = u"IconLayout1"_s; // centred texts suit the layouts of both moods
        page.addSlide(content);
    }
    const auto show = make<viewer::SlideShow>(&page.document());
    const auto choice = [&page](const QString& name) { return Callback<>(&page, [name] { changeMood(name); }); };
    // Wraps at the end: with three slides, position 2 leads to 3 % 3 = 0. The callback is bound to
    // the show and captures a bare pointer, so it does not itself hold a reference to it.
    const Callback<> next(show.get(), [show = show.get()] { show->show((show->position() + 1) % show->count(), viewer::SlideShow::Entry::Play); });
    // "No mood" passes an empty name, which changeMood() takes as a plain removal.
    page.addButtons(u"A mood changes the theme and the layouts, and plays its background"_s,
        { { u"Ripples"_s, choice(u"ripples"_s) }, { u"Tide"_s, choice(u"tide"_s) }, { u"No mood"_s, choice({}) }, { u"Next slide"_s, next } });

    const QSizeF room(Sheet::widthOf(4), 480);
    Sprite& card = *page.sheet().addCard(u"The show"_s, 4, room.height());
    card.graphics().beginFill(colors::line);
    card.graphics().drawRect(0, 0, room.width(), room.height());
    card.graphics().endFill();
    card.addChild(show);
    show->fitInto(room);
    // The button's callback also starts the show, once it is in its card and has its size.
    next();
}

} // namespace rillex::gallery
