// Which layout a slide takes.
#include "presentation/layouts/free_room.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_manager.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/xml/author_log.h"

namespace rillex::presentation::SlideUtils {

using namespace Constants;

namespace {

// What an element wants of a layout.
struct Wish {
    // Used when no shape is given, or when no layout was made for the shape.
    QString group;
    bool isAdaptive = false;
    QString shape {}; // layouts that are made for it come before all others
};

// Sorts an element into a layout group by testing from the special to the general; the order of
// the tests matters.
Wish wishOf(const Xml& element)
{
    const QString kind = element.localName();
    const ElementEngine& engine = ElementEngine::of(kind);
    // A background without this flag runs through all the tests below and ends as "text".
    if (kind == STR_NODE_BACKGROUND && element.attribute(STR_ATTRIBUTE_HAS_IMAGE_BG) == STR_YES)
        return { u"image"_s };
    // Has to stand before the plain chart test, which would otherwise catch unique charts as well.
    // The shape is the style written on the charts child.
    if (kind == STR_NODE_CHART && engine.isUniqueStyle(element))
        return { u"uniqueChart"_s, false, element.child(u"charts"_s).attribute(u"style"_s) };
    if (kind == STR_NODE_CHART)
        return { u"chart"_s, true };
    if (kind == STR_NODE_DIAGRAM) {
        const bool isUnique = engine.isUniqueStyle(element);
        // A diagram brings its shape whether unique or not; uniqueness only settles the group used
        // as fallback and whether adaptive layouts are asked for.
        return { isUnique ? u"uniqueDiagram"_s : u"diagram"_s, !isUnique, engine.layoutMappingName(element) };
    }
    if (kind == STR_NODE_IMAGESTACK)
        return { u"imageStack"_s, false, element.attribute(u"imageStackName"_s) };
    if (kind == STR_NODE_TEXTSTACK)
        return { u"textStack"_s, false, element.attribute(u"textStackName"_s) };
    if (kind == STR_NODE_TABLE || kind == STR_NODE_GANTT || kind == STR_NODE_MAP)
        return { u"diagram"_s, true };
    return { kind == STR_NODE_ICON ? u"icon"_s : u"text"_s };
}

// Keeps the ranking of getSupportedLayouts, so the first name is the preferred replacement.
QStringList supportedNames(const Xml& element)
{
    QStringList names;
    for (const Ref<LayoutStructure>& layout : getSupportedLayouts(element))
        names.append(layout->name);
    return names;
}

// Whatever comes first, a title too; only a background without a picture is passed over.
Xml getGraphicElementFromSlide(const Xml& slide)
{
    for (const Xml& node : slide.elements()) {
        // The flag alone is not enough: the image child must have a path as well. wishOf, by
        // contrast, looks at the flag only.
        const bool hasPicture
            = node.attribute(STR_ATTRIBUTE_HAS_IMAGE_BG) == STR_YES && !node.child(STR_NODE_IMAGE).attribute(STR_ATTRIBUTE_PATH).isEmpty();
        if (node.localName() != STR_NODE_BACKGROUND || hasPicture)
            return node;
    }
    return {};
}

// The name is taken by value because remove() changes the string in place.
QString unadapted(QString name)
{
    return name.remove(LayoutNames::Adaptive);
}

// Other layouts that lay texts over the graphic would lay them across a picture that has room for them elsewhere.
QString layoutMadeForScene(const Xml& slide, const QString& wanted)
{
    const Xml diagram = slide.child(STR_NODE_DIAGRAM);
    const Ref<LayoutStructure> layout = JQModel::instance().arrSlideLayouts.value(wanted);
    // The diagram's best ranked layout stands for the one made for its scene; it counts only if it
    // has a ground.
    const Ref<LayoutStructure> own = diagram ? getSupportedLayouts(diagram).value(0) : nullptr;
    // No replacement is proposed if the wanted layout is unknown, is already the diagram's own, or
    // is Freeflow, nor if there is no diagram whose own layout has a ground.
    if (!layout || !own || own->ground.isEmpty() || layout == own || wanted == LayoutNames::Freeflow)
        return {};
    const LayoutVO* title = layout->getItemByName(STR_NODE_TITLE_TEXT);
    const LayoutVO* graphic = layout->getItemByName(STR_NODE_DIAGRAM);
    // A hidden title covers nothing. A visible one does if it has a text background or if the
    // graphic's box fills the slide.
    const bool liesUnderTexts = title && title->visible && (title->textBackground == STR_YES || (graphic && fillsSlide(*graphic)));
    return liesUnderTexts ? own->name : QString();
}

// Starts from the layout written on the slide and replaces it only when it does not suit the
// content. The checks run from those that keep or settle the name at once, through the diagram's
// own layout, to the list of layouts supported by the first graphic node.
QString chooseLayout(const Xml& slide)
{
    QString wanted = slide.attribute(STR_ATTRIBUTE_LAYOUT);
    const Xml graphic = getGraphicElementFromSlide(slide);
    // With nothing but backgrounds, or with one of these nodes first, there is no graphic to judge
    // by, so the written name stands.
    if (!graphic || graphic.localName() == STR_NODE_BACKGROUND || graphic.localName() == STR_NODE_ZAVADOV)
        return wanted;
    if (const Xml diagram = slide.child(STR_NODE_DIAGRAM); diagram && ElementEngine::of(STR_NODE_DIAGRAM).displayName(diagram).contains(u"Quote"))
        return LayoutNames::Empty;

    // Hidden texts stay hidden, though no list names such layouts.
    const QString suffix = wanted.endsWith(LayoutNames::HiddenSubtitle) ? LayoutNames::HiddenSubtitle : QString();
    // The suffix is cut off so that the name can be compared with the lists, and is put back on
    // the names returned further down. Without a suffix this chops nothing.
    wanted.chop(suffix.size());
    if (LayoutNames::isEmpty(wanted))
        return wanted;
    if (const QString made = layoutMadeForScene(slide, wanted); !made.isEmpty())
        return made + suffix;
    const QStringList supported = supportedNames(graphic);
    // Asks whether a node other than a text has the wanted layout in its own list.
    const auto isMadeFor = [&wanted](const Xml& node) { return wishOf(node).group != u"text" && supportedNames(node).contains(wanted); };
    // A title may precede the graphic it belongs to. If a title comes first and a chart follows, a
    // layout listed only for the chart is kept, although the title's list lacks it. If the text
    // list has the name without its adaptive part, this exception does not apply.
    const bool isForGraphicBehindTexts
        = wishOf(graphic).group == u"text" && !supported.contains(unadapted(wanted)) && std::ranges::any_of(slide.elements(), isMadeFor);
    // The whole chain of "or" is the condition: an empty list gives no ground for a change, so the
    // wanted name stays. Otherwise the best ranked supported name takes over.
    return (supported.isEmpty() || supported.contains(wanted) || isForGraphicBehindTexts ? wanted : supported.first()) + suffix;
}

// Meant to be called once a replacement is certain: the last sentence is what remains when no
// earlier cause fits, and is not tested itself.
QString reasonForOtherLayout(const Xml& slide, const QString& shown)
{
    const QString written = slide.attribute(STR_ATTRIBUTE_LAYOUT);
    const QString name = LayoutNames::base(written);
    if (!LayoutNames::isEmpty(name) && !JQModel::instance().arrSlideLayouts.contains(name))
        return u"there is no layout \"%1\""_s.arg(written);
    if (!layoutMadeForScene(slide, name).isEmpty())
        return u"the layout \"%1\" lays its texts across the picture"_s.arg(written);
    if (LayoutNames::isEmpty(shown))
        return u"the layout \"%1\" has no place for a quote"_s.arg(written);
    return u"the layout \"%1\" is not made for <%2>, which comes first"_s.arg(written, getGraphicElementFromSlide(slide).localName());
}

void tellOfOtherLayout(const Xml& slide, const QString& chosen, const QString& shown)
{
    const QString written = slide.attribute(STR_ATTRIBUTE_LAYOUT);
    // Names found in the old mapping are expected to come out differently, so the author is not
    // told of them.
    const bool isRenamed = bool(JQModel::instance().xmlOldMapping.childWith(u"oldName"_s, LayoutNames::base(written)));
    if (chosen.isEmpty() && slide.child(STR_NODE_TITLE_TEXT))
        tellAuthor(slide, u"it names no layout, so its texts are not shown"_s);
    else if (!written.isEmpty() && !isRenamed && unadapted(written) != unadapted(shown))
        tellAuthorOfReplacement(slide, reasonForOtherLayout(slide, shown), shown);
}

} // namespace

// Finds the layouts made for the element's shape, falls back to its group, and sorts them by id.
// Callers take the first as the best, so the order is part of the result.
QList<Ref<LayoutStructure>> getSupportedLayouts(const Xml& element)
{
    const LayoutTable& table = JQModel::instance().arrSlideLayouts;
    const Wish wish = wishOf(element);
    LayoutList layouts = wish.shape.isEmpty() ? LayoutList() : JQUtils::filterLayoutForShape(JQUtils::getAsArray(table), wish.shape);
    // A shape without a layout of its own is no dead end; the group still offers some.
    if (layouts.isEmpty())
        layouts = JQUtils::getAsLayoutArray(table, wish.group, wish.isAdaptive);
    // A layout without an id has NaN here, which would break the ordering that the sort needs. It
    // is ranked last instead: ids 3, NaN, 1 come out as 1, 3, NaN, and equal ranks keep their
    // places.
    const auto rank = [](const Ref<LayoutStructure>& layout) { return std::isnan(layout->id) ? std::numeric_limits<double>::max() : layout->id; };
    std::stable_sort(layouts.begin(), layouts.end(), [&](const auto& one, const auto& other) { return rank(one) < rank(other); });
    return layouts;
}

Ref<ISlideLayout> getSlideLayout(const ISlide& slide)
{
    const QString chosen = chooseLayout(slide.data());
    const Ref<ISlideLayout> layout = LayoutManager::getLayout(chosen);
    // Compares with the name of the layout actually obtained, since the manager may answer with
    // another than the chosen one.
    tellOfOtherLayout(slide.data(), chosen, layout->name());
    return layout;
}

QString getDefaultLayout(const QString& assetKey, const Xml& element, const QString& previousLayout)
{
    const Xml configured = assetKey.isEmpty() ? Xml() : JQModel::instance().xmlDefaultLayouts().child(assetKey);
    // A configured default wins outright; the previous layout matters only when the choice is made
    // from the list.
    return configured ? configured.attribute(u"name"_s) : getDefaultLayoutFromList(element, previousLayout);
}

QString getDefaultLayoutFromList(const Xml& element, const QString& previousLayout)
{
    static const QSet<QString> graphics { STR_NODE_CHART, STR_NODE_DIAGRAM, STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK, STR_NODE_TABLE, STR_NODE_GANTT,
        STR_NODE_MAP };
    const QStringList supported = element ? supportedNames(element) : QStringList();
    const QString kind = element.localName();
    // Elements outside the set take their best ranked layout without regard to the previous one,
    // and Empty if they have none.
    if (supported.isEmpty() || !graphics.contains(kind))
        return supported.value(0, LayoutNames::Empty);

    // Any supported name that contains the previous one will do, regardless of case. After
    // "textTop" both "textTop" and "textTopBottom" match, and the better ranked of them is taken.
    // An empty previous name matches everything and so gives the first.
    if (const QStringList similar = supported.filter(previousLayout, Qt::CaseInsensitive); !similar.isEmpty())
        return similar.first();
    if (previousLayout.contains(u"middle", Qt::CaseInsensitive)) { // the texts make way for the graphic
        // wishOf calls tables, gantts and maps adaptive too, but for them the plain names are
        // looked up here.
        const bool isAdaptive = (kind == STR_NODE_CHART || kind == STR_NODE_DIAGRAM) && wishOf(element).isAdaptive;
        // The order of these names is the order of preference.
        for (const QString& base : { u"textTop"_s, u"textBottom"_s, u"textTopBottom"_s }) {
            const QString name = isAdaptive ? base + LayoutNames::Adaptive : base;
            if (supported.contains(name))
                return name;
        }
    }
    return supported.first();
}

QString getLayoutOriginalName(const QString& layoutName)
{
    return LayoutNames::base(layoutName);
}

// Carries what the current layout hides over to a new layout name. Without a structure or a title
// item there is nothing to carry over.
QString updateLayoutNameBasedOnUserSetting(const ISlide& slide, const QString& layoutName)
{
    const Ref<LayoutStructure> structure = slide.layout() ? slide.layout()->structure() : nullptr;
    const LayoutVO* title = structure ? structure->getItemByName(STR_NODE_TITLE_TEXT) : nullptr;
    if (!title)
        return layoutName;
    // A hidden title decides alone: the name becomes an empty layout, whatever the state of the
    // subtitle.
    if (!title->visible)
        return LayoutNames::isAdaptive(layoutName) ? LayoutNames::EmptyAdaptive : LayoutNames::Empty;
    const LayoutVO* subtitle = structure->getItemByName(STR_NODE_SUB_TITLE_TEXT);
    // The test for the suffix keeps it from being added twice when a name passes through here
    // again.
    const bool hides = subtitle && !subtitle->visible && !layoutName.contains(LayoutNames::HiddenSubtitle);
    return hides ? layoutName + LayoutNames::HiddenSubtitle : layoutName;
}

// Writes the layout's text settings into the text's node. The Xml parameter is a handle, so the
// changes reach the slide's data.
void upTextPropertiesFromLayout(const LayoutVO& item, Xml text)
{
    const double growth = growthOn(INT_SLIDE_DEFAULT_HEIGHT); // the theme's size has it too
    const double usersOwnSize = 8 * growth; // further from the theme's than that, a size has been chosen
    const auto isGiven = [](const QString& value) { return !value.isEmpty() && value != u"-1"; };
    const int size = text.integer(STR_ATTRIBUTE_FONT_SIZE);
    // With a growth of 1 and a theme size of 30, a size of 36 is 6 away and gives way to the
    // layout's, while 40 is 10 away and is kept as the user's choice.
    if (isGiven(item.fontSize) && std::abs(double(size) - ThemeUtils::getThemeDefaultTextSize(item.name)) <= usersOwnSize) {
        const double oldHighlight = text.integer(STR_ATTRIBUTE_HIGHLIGHT_FONT_SIZE);
        const int given = toInteger(toInteger(item.fontSize) * growth);
        // Keeps the distance between highlighted and normal text. For size 36, highlight 44 and a
        // given size of 28, the highlight becomes 44 + 28 - 36 = 36. If there was none, or the
        // result is not positive, the given size is used for both.
        const double highlight = oldHighlight > 0 ? oldHighlight + given - size : 0;
        text.setAttribute(STR_ATTRIBUTE_FONT_SIZE, given);
        text.setAttribute(STR_ATTRIBUTE_HIGHLIGHT_FONT_SIZE, highlight > 0 ? toText(highlight) : toText(given));
    }
    if (isGiven(item.maxNoOfLines))
        text.setAttribute(STR_ATTRIBUTE_MAX_LINE_COUNT, item.maxNoOfLines);
    Xml background = text.parent().child(STR_NODE_BACKGROUND);
    // Only an alpha of 0 is raised, so that the background the layout asks for can be seen; any
    // other value stays.
    if (item.textBackground == STR_YES && toNumber(background.attribute(STR_ATTRIBUTE_TEXT_BG_ALPHA)) == 0)
        background.setAttribute(STR_ATTRIBUTE_TEXT_BG_ALPHA, u"0.8"_s);
    // Unlike the size, the alignment is overwritten without asking whether the user had changed
    // it.
    text.setAttribute(STR_ATTRIBUTE_TEXT_ALIGN, item.textAlign);
    text.setAttribute(STR_ATTRIBUTE_TEXT_VALIGN, item.textValign);
}

} // namespace rillex::presentation::SlideUtils
