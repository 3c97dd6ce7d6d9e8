/*
 * Prepares the engines that draw the elements of slides, and later frees pictures that they have
 * loaded. prepareEngines() collects the element names found in a document and walks the list in
 * engines(), calling each prepare function whose nodes occur there. The models are shared
 * singletons, so preparing for another document works on the same ones. releaseEnginePictures()
 * goes through their caches and decides by what the slides name and by whether a view shares the
 * pixels.
 */
#include "viewer/engines.h"

#include "charts/model/chart_model.h"
#include "charts/model/resource_setup.h"
#include "custom/model/editor_model.h"
#include "custom/model/editor_style_model.h"
#include "diagrams/diagram_engine.h"
#include "diagrams/host/chart_sprite.h"
#include "diagrams/model/diagram_data_model.h"
#include "gantt/element/vx_gantt_chart.h"
#include "gantt/element/vx_gantt_controller.h"
#include "infographics/model/zavadov_data_model.h"
#include "infographics/view/zavadov_sprite.h"
#include "infographics/zavadov_engine.h"
#include "presentation/elements/icons/icon_sprite.h"
#include "presentation/elements/video/vx_video.h"
#include "presentation/model/chart_engine.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_model.h"
#include "presentation/themes/font_loader.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/asset/class_registry.h"
#include "runtime/asset/resource_set.h"
#include "runtime/component/style_manager.h"
#include "runtime/media/film_module.h"
#include "stacks/filler/boxed_picture.h"
#include "stacks/model/stack_model.h"
#include "stacks/stack_engine.h"
#include "stacks/view/stack_sprite.h"
#include "table/element/tavro_inline_table_editor.h"
#include "table/element/vx_table_controller.h"
#include "ui/model/orvane_style.h"
#include "ui/model/vx_elements_model.h"

#include <QThreadPool>

namespace rillex::viewer {

using namespace presentation;
using namespace presentation::Constants;

namespace {

// Under the name that slideElements.xml gives it
template <typename T>
void registerComponent(const QString& name)
{
    registerClass<T>(u"com.tavro.orvane.components."_s + name);
}

void prepareSlides(Join&)
{
    JQModel& model = JQModel::instance();
    model.xmlSlideElements = readResourceXml(u"slideElements.xml"_s);
    model.xmlDefaultSlideElementAnimationOrder = readResourceXml(u"animationOrder.xml"_s);
    model.setSlideLayouts(readResourceXml(u"layouts.xml"_s));
    model.setXmlThemeContent(readResourceXml(u"themes.xml"_s));
    // OpenDocument::load() falls back to this for a document that names no theme, so it has to be
    // set before prepareEngines() returns.
    model.strDefaultTheme = u"com.orvane.red"_s;
    if (!as<ui::OrvaneStyle>(ui::VXElementsModel::instance().styleModel.get())) // the sheet is the same for every document
        ui::VXElementsModel::instance().init(StyleManager::instance());
    ui::VXElementsModel::instance().setXmlFonts(readResourceXml(u"fonts/fonts.xml"_s));
    model.xmlImageFrames = readResourceXml(u"imageFrames.xml"_s);
    custom::EditorModel::instance().fnGetColor = &JQUtils::getColor;
    custom::EditorStyleModel::instance().applyOrvaneStyles();
    registerComponent<IconSprite>(u"IconSprite"_s);
    registerComponent<VXVideo>(u"VXVideo"_s);
}

// Every engine hears of the themes and pictures that are loaded, whether the document has its elements or not.
void registerEngines(Join&)
{
    ElementEngine::registerFor(STR_NODE_CHART, make<ChartEngine>());
    diagrams::registerEngine();
    stacks::registerEngines();
    infographics::registerEngine();
}

void prepareCharts(Join& ready)
{
    charts::useResourceSet();
    charts::useCorporateSet();
    charts::preloadPointClips(ready.part());
    // prepareDiagrams() registers the same class, since a document may have only one of the two
    // kinds.
    registerComponent<diagrams::ChartSprite>(u"ChartSprite"_s);
}

void prepareDiagrams(Join&)
{
    diagrams::useResourceSet();
    diagrams::DiagramDataModel& model = diagrams::DiagramDataModel::instance();
    model.fnGetDropShadow = &ThemeUtils::getSlideElementFilter;
    model.fnGetColor = &JQUtils::getColor;
    // The paths are simply joined, so the corporate path has to end in a slash or be empty, and
    // each piece added here ends in one for the next.
    const QString organisation = JQModel::instance().getCorporateAssetPath() + u"assets/projectResources/"_s;
    diagrams::DiagramConstants::STR_CORPORATE_PATH.set(organisation + u"diagramResources/"_s);
    diagrams::DiagramConstants::STR_CORPORATE_ICON_PATH.set(organisation + u"iconResources/"_s);
    registerComponent<diagrams::ChartSprite>(u"ChartSprite"_s);
}

void prepareStacks(Join& ready)
{
    stacks::useResourceSet();
    registerComponent<stacks::ImageStackSprite>(u"ImageStackSprite"_s);
    registerComponent<stacks::TextStackSprite>(u"TextStackSprite"_s);
    // Loaded for every document with a stack, whether it names the font or not, and the join gets
    // a part for it.
    FontLoader::instance().loadFonts({ u"PT Sans"_s }, ready.part());
}

// Loading its libraries takes longer than drawing any slide, so it begins now. Nobody waits for it.
void prepareFilms(Join&)
{
    QThreadPool::globalInstance()->start([] { filmModule(); });
}

void prepareGantts(Join&)
{
    registerComponent<gantt::VXGanttChart>(u"VXGanttChart"_s);
    registerComponent<gantt::VXGanttController>(u"VXGanttController"_s);
}

void prepareInfographics(Join& ready)
{
    infographics::useResourceSet(ready.part());
    registerComponent<infographics::ZavadovSprite>(u"ZavadovSprite"_s);
}

void prepareTables(Join&)
{
    registerComponent<table::TavroInlineTableEditor>(u"TavroInlineTableEditor"_s);
    registerComponent<table::VXTableController>(u"VXTableController"_s);
}

// An engine is prepared for each document that has one of its nodes; without any named, for every document. It registers its
// classes and fills the inputs of its model.
struct Engine {
    QStringList nodes;
    void (*prepare)(Join& ready);
};

const QList<Engine>& engines()
{
    // The list is built at the first call and shared after that. Its order is the order of
    // preparing: the entries without nodes come first, so the slide engine has its catalogues
    // before an engine of single elements is set up.
    static const QList<Engine> all {
        { {}, prepareSlides },
        { {}, registerEngines },
        { { STR_NODE_CHART }, prepareCharts },
        { { STR_NODE_TABLE }, prepareTables },
        { { STR_NODE_DIAGRAM }, prepareDiagrams },
        { { STR_NODE_IMAGESTACK, STR_NODE_TEXTSTACK }, prepareStacks },
        { { STR_NODE_VIDEO }, prepareFilms },
        { { STR_NODE_GANTT }, prepareGantts },
        { { STR_NODE_ZAVADOV }, prepareInfographics },
    };
    return all;
}

QSet<QString> elementsOf(const Xml& document)
{
    // Highlight and master slides count too: a chart that occurs only in a highlight slide still
    // needs its engine.
    const XmlList slides = document.elements(STR_NODE_SLIDE) + document.child(u"additionalcontent"_s).child(u"highlightslides"_s).elements()
        + document.child(u"masterslides"_s).elements();
    QSet<QString> names;
    for (const Xml& slide : slides) {
        for (const Xml& element : slide.elements())
            names.insert(element.localName());
    }
    return names;
}

// Any further copy, even a local one of the caller, makes a picture count as shown. A null picture
// isn't detached either, so it counts as shown too.
bool isShown(const QImage& picture)
{
    return !picture.isDetached(); // a view shares the pixels that it shows
}

void releaseUnused(ResourceCache<QImage>& pictures, const QSet<QString>& named)
{
    for (const QString& path : pictures.keys()) {
        // A picture held by the cache and one view has three holders once it is copied here and
        // two after remove(), so it goes back in. Held by the cache alone it has one left, and it
        // goes with the local copy unless a slide names its path.
        const QImage picture = pictures.value(path);
        pictures.remove(path); // first, or the cache itself would count as a view
        if (named.contains(path) || isShown(picture))
            pictures.insert(path, picture);
    }
}

} // namespace

void prepareEngines(const Xml& document, Join& ready)
{
    const QSet<QString> needed = elementsOf(document);
    for (const Engine& engine : engines()) {
        // any_of stops at the first match, so an engine with two nodes, such as that of the
        // stacks, is prepared once even when the document has both.
        if (engine.nodes.isEmpty()
            || std::any_of(engine.nodes.cbegin(), engine.nodes.cend(), [&](const QString& node) { return needed.contains(node); }))
            engine.prepare(ready);
    }
}

void releaseEnginePictures(const XmlList& slidesInUse)
{
    // Values are gathered whatever their attribute is called; a picture counts as named when one
    // of them equals its key exactly. With no slides given nothing is named, and only being shown
    // keeps a picture in the caches that are checked against this set.
    QSet<QString> named;
    for (const Xml& slide : slidesInUse) {
        for (const Xml& node : slide.descendants()) {
            for (const XmlAttribute& attribute : node.attributes())
                named.insert(attribute.value);
        }
    }
    releaseUnused(diagrams::DiagramDataModel::instance().arrAllImages, named);
    releaseUnused(stacks::ImageStackModel::instance().arrAllImages, named);
    releaseUnused(stacks::ImageStackModel::instance().placeholderPictures, named);
    infographics::ZavadovDataModel::instance().releaseUnusedImages();
    // Here kept.value() is the container's own picture and not a further copy, so it needn't be
    // taken out before isShown() looks at it.
    charts::ChartModel::instance().arrChartAllImage.removeIf([&](const auto& kept) { return !named.contains(kept.key()) && !isShown(kept.value()); });
    stacks::releaseUnusedBitmaps();
}

} // namespace rillex::viewer
