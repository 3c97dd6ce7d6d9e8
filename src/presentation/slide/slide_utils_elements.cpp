// The registry of elements, and lookups on slides and in the document.
#include "presentation/document/app_controller.h"
#include "presentation/elements/pictures/image_sprite.h"
#include "presentation/elements/pictures/slide_image.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_utils.h"
#include "runtime/asset/class_registry.h"

namespace rillex::presentation::SlideUtils {

using namespace Constants;

// --- The registry

Xml getSlideElementXML(const QString& kind)
{
    // A kind the registry does not know gives a node that tests false, and isSlideElement rests on
    // that.
    return JQModel::instance().xmlSlideElements.childWith(u"name"_s, kind);
}

bool isSlideElement(const QString& kind)
{
    return bool(getSlideElementXML(kind));
}

// Reads the class name from the kind's registry entry, has that class built by name and casts the
// object to T. The result is null when the entry names no class under this attribute, so callers
// must check it. The Ref is made within the same expression as the cast, so the new object stays
// held once the temporary from makeByName is gone.
template <typename T>
static Ref<T> makeRegistered(const QString& kind, const QString& attribute)
{
    const QString className = getSlideElementXML(kind).attribute(attribute);
    return className.isEmpty() ? nullptr : Ref<T>(as<T>(makeByName(className).get()));
}

// The cast asks for a Sprite although the return type promises only a DisplayObject, so a class
// registered as elementClass has to derive from Sprite.
Ref<DisplayObject> getSlideElement(const QString& kind)
{
    return makeRegistered<Sprite>(kind, u"elementClass"_s);
}

Ref<ISlideElementController> getSlideElementController(const QString& kind)
{
    return makeRegistered<ISlideElementController>(kind, u"controller"_s);
}

bool applyLayoutOnInsertion(const QString& kind)
{
    return getSlideElementXML(kind).flag(u"applyLayout"_s);
}

Ref<ImageSprite> createImageSprite()
{
    return make<ImageSprite>();
}

Ref<SlideImage> createTavroImageSprite()
{
    return make<SlideImage>();
}

Ref<SpriteTextField> createTextSprite()
{
    return make<SpriteTextField>(true);
}

// --- The elements of a slide

SlideElement* getGraphicAsset(const ISlide* slide)
{
    if (!slide)
        return nullptr;
    // The first match in the slide's own order wins, so reordering the elements can change which
    // one counts as the graphic.
    for (const Ref<SlideElement>& host : slide->elements()) {
        // A background counts as a graphic only when it has an image path. With a plain background
        // followed by a chart, the chart is returned; once the background has a path, the
        // background itself is, provided the registry lists both kinds.
        const bool isPlainBackground = host->type() == STR_NODE_BACKGROUND && (!host->background() || host->background()->imagePath.isEmpty());
        if (!isPlainBackground && host->type() != STR_NODE_ZAVADOV && isSlideElement(host->type()))
            return host;
    }
    return nullptr;
}

// Gives title, subtitle, graphic and STR_NODE_ZAVADOV element in this fixed order, whatever their
// order on the slide. Only the two texts are tested for visibility; a hidden graphic is still
// listed.
QList<SlideElement*> getAllSlideElements(const ISlide* slide)
{
    if (!slide)
        return {};
    const auto ifVisible = [](SlideElement* text) { return text && text->isVisible() ? text : nullptr; };
    QList<SlideElement*> hosts { ifVisible(slide->getSlideElement(STR_NODE_TITLE_TEXT)), ifVisible(slide->getSlideElement(STR_NODE_SUB_TITLE_TEXT)),
        slide->graphicsElement(), slide->getSlideElement(STR_NODE_ZAVADOV) };
    // Each of the four lookups may have come back null, and callers are spared from testing for
    // it.
    hosts.removeAll(nullptr);
    return hosts;
}

// The pointer is borrowed from the slide's element, so it must not be kept beyond the element's
// life.
DisplayObject* getElementView(const ISlide& slide, const QString& kind)
{
    const SlideElement* host = slide.getSlideElement(kind);
    return host ? host->element() : nullptr;
}

// Looks at the slide's XML, not at its live elements, so an element that is present but hidden
// counts too.
bool isAssetInSlide(const QString& kind, const Xml& slide)
{
    return bool(slide.child(kind));
}

QString getDiagramCategoryName(const Xml& diagram)
{
    static const QHash<QString, QString> assetNames {
        { u"List"_s, u"list"_s },
        { u"Numbers"_s, u"numbers"_s },
        { u"Quotes"_s, u"quotes"_s },
        { u"Hero Images"_s, u"heroImage"_s },
        { u"Hero Text"_s, u"heroText"_s },
        { u"Cover Pages"_s, u"coverPage"_s },
    };
    // A category that is not in the table falls back to "diagram"; "Hero Images", for instance,
    // gives "heroImage".
    return assetNames.value(ElementEngine::of(STR_NODE_DIAGRAM).category(diagram), u"diagram"_s);
}

// The prompt may carry "!!" marks that the shown text lacks, so they are taken out of a copy
// before comparing: "!!Add a title!!" matches the text "Add a title". An element that holds no
// text box is never default text.
bool isDefaultText(const SlideElement& host)
{
    const auto* box = host.elementAs<SpriteTextField>();
    return box && box->text() == QString(box->prompt()).remove(u"!!"_s);
}

void updateSlideElementData(const Xml& element, const ISlide& slide)
{
    const Xml kept = element; // the caller may have handed over the very node that goes
    Xml node = slide.data();
    // The old node goes before the new one is appended, since both have the same name and a later
    // removal could hit the new one. The element thereby moves to the end of the slide's children,
    // which matters to layout choice, where the first graphic node decides.
    node.child(kept.localName()).remove();
    node.append(kept);
}

// --- The document's slides

static AppController* controller()
{
    // May be null, so each use below tests it and has its own answer for that case.
    return JQModel::instance().main().appController();
}

// Turns an id into a slide number by way of the slide's data; -1 means that there is no controller
// to ask.
static int numberOf(const QString& slideId)
{
    return controller() ? controller()->getSlideNumber(controller()->getSlideById(slideId)) : -1;
}

int getSlideIndex(const Xml& slide)
{
    return controller() ? controller()->getSlideNumber(slide) : -1;
}

Xml getMasterSlideData(const QString& id)
{
    return controller() ? controller()->getMasterSlideData(id) : Xml();
}

// Only the first master slide is ever consulted here, whereas getMasterSlideData finds one by id.
ISlide* getMasterSlide()
{
    return controller() ? controller()->getMasterSlideAt(0) : nullptr;
}

void forceRedrawSlides()
{
    const AppModel* model = JQModel::instance().main().appModel();
    // Without a model the loop runs over an empty list. The list is a temporary that the loop
    // keeps, so its Refs hold the slides during the redraw.
    for (const Ref<Slide>& slide : model ? model->slides() : QList<Ref<Slide>>()) {
        // Slides that have not been drawn yet are left alone, so this does not force the whole
        // document to be rendered.
        if (!slide->isDrawn())
            continue;
        // The default size is restored first, so that the clearing and drawing below work at that
        // size and not at one left from an earlier view.
        slide->setWidth(INT_SLIDE_DEFAULT_WIDTH);
        slide->setHeight(INT_SLIDE_DEFAULT_HEIGHT);
        slide->forcedClear();
        slide->draw();
    }
}

void ensureSlideVisible(const QString& slideId)
{
    if (HostEditor* editor = JQModel::instance().main().editorInstance())
        editor->ensureSlideVisibleAtIndex(numberOf(slideId));
}

// The one in view goes first: it may have no id, or share it.
static Slide* editedSlide(const EngineHost& host, const QString& slideId)
{
    auto* shown = host.editorInstance() ? as<Slide>(host.editorInstance()->getCurentSlide()) : nullptr;
    if (shown && shown->id() == slideId)
        return shown;
    // The slide is not the one in view, so it is sought by id in the document.
    return controller() ? controller()->getSlideVOById(slideId) : nullptr;
}

// Sends a table or gantt change to whichever view is active. The stack editor gets the slide's
// number and the XML; the ordinary editor view gets it through the element on the slide. In any
// other view, or when the slide lacks the element, nothing happens.
static void undoRedo(const QString& kind, const QString& slideId, const QString& xml, void (SlideElement::*inSlide)(const QString&),
    void (HostStackEditor::*inStack)(int, const QString&))
{
    const EngineHost& host = JQModel::instance().main();
    if (host.getActiveView() == u"stackEditorView" && host.stackEditorInstance())
        return (host.stackEditorInstance()->*inStack)(numberOf(slideId), xml);
    const Slide* slide = host.getActiveView() == u"editorView" ? editedSlide(host, slideId) : nullptr;
    if (SlideElement* element = slide ? slide->getSlideElement(kind) : nullptr)
        (element->*inSlide)(xml);
}

void undoRedoTableData(const QString& slideId, const QString& xml)
{
    // The two member pointers name the same operation for the two views, so they must be changed
    // as a pair.
    undoRedo(STR_NODE_TABLE, slideId, xml, &SlideElement::undoRedoTableData, &HostStackEditor::updateTableData);
}

void undoRedoGanttData(const QString& slideId, const QString& xml)
{
    undoRedo(STR_NODE_GANTT, slideId, xml, &SlideElement::undoRedoGanttData, &HostStackEditor::updateGanttData);
}

} // namespace rillex::presentation::SlideUtils
