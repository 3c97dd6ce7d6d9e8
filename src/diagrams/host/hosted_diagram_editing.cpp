// What a diagram has to tell an editor.
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "diagrams/data/texts.h"
#include "diagrams/elements/draw_shape.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/host/chart_sprite.h"
#include "diagrams/host/hosted_diagram.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/selection/selectors.h"
#include "fxg/elements/shapes.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/jq_utils.h"
#include "runtime/display/bitmap.h"

namespace rillex::diagrams {

using namespace presentation;
using presentation::Constants::STR_NODE_DIAGRAM;

namespace {

// One that has no panels stands in where there is none.
HostEditorController& editorController()
{
    // Static, so that the returned reference stays valid after the call.
    static HostEditorController none;
    auto* controller = dynamic_cast<HostEditorController*>(JQModel::instance().editorController.get());
    return controller ? *controller : none;
}

// The shape that sent the event, or else the selected item if that is a shape. Null if neither is,
// so callers have to check.
DrawShape* pictureAsking(const Event& event)
{
    auto* target = event.targetAs<DrawShape>();
    return target ? target : as<DrawShape>(Selector::instance().seletedItem());
}

} // namespace

void HostedDiagram::listenForEdits()
{
    // Each handler runs only while the sprite exists, and the reference held here keeps it until
    // the handler returns. That is why the handlers below use host() without a check. The
    // listeners belong to this object, so clear() removes them together.
    const auto listen = [this](const QString& type, const std::function<void(Event&)>& handle) {
        _diagram->addEventListener(type, { this, [this, handle](Event& event) {
                                              if (const Ref<ChartSprite> alive = host())
                                                  handle(event);
                                          } });
    };
    // The cast is unchecked, so this is only for event types that are sent as a DataEvent.
    const auto dataOf = [](Event& event) { return static_cast<DataEvent&>(event).data; };
    listen(EVENT_SELECTOR_HANDLER, [this](Event& event) { selectorHandler(static_cast<DataEvent&>(event)); });
    listen(EVENT_ROLL_OVER_SELECTOR_HANDLER,
        [=, this](Event& event) { editorController().onRollOverDiagramSelector(dataOf(event).as<Control>(), _diagram); });
    listen(EVENT_ICON_MENU, [](Event&) { editorController().diagramPropertiesOptonSelectHandler(STR_ICON); });
    listen(EVENT_MICROCHART_EDIT, [](Event&) { editorController().diagramPropertiesOptonSelectHandler(STR_MICRO_CHART); });
    listen(EVENT_ICON_IMAGE_MENU, [this](Event& event) { imageHandler(event); });
    listen(EVENT_IMAGE_EDITOR, [this](Event& event) { imageEditorHandler(event); });
    // Text that was typed is stored as a text edit, while paste() stores its result as a data
    // edit.
    listen(EVENT_UPDATE_DIAGRAM_TEXT, [=, this](Event& event) { storeInEditor(dataOf(event).toXml(), Diagram::Typed::Yes); });
    listen(EVENT_UPDATE, [this](Event&) {
        if (SlideElement* element = host()->slideElement())
            element->update();
    });
    listen(EVENT_ANIMATION_FINISHED, [this](Event&) {
        // Without an editor the sprite is left as it is when a play ends.
        if (Diagram::editorInstance())
            host()->setEditable(true);
    });
}

// The panel stands over the middle of the outline's top edge.
void HostedDiagram::selectorHandler(DataEvent& event)
{
    const Ref<ChartSprite> sprite = host();
    const Ref<Control> element = event.data.as<Control>();
    // The controller is told even when the element is null, so that it learns of an emptied
    // selection. The floater is touched only when there is an element.
    editorController().diagramSelectionHandler(element, _diagram);
    if (!element)
        return;
    // For a clip no floater is shown, but the position is still set, from the outline of the clip
    // alone.
    const bool isClip = as<SWFLoader>(element.get());
    if (!isClip)
        sprite->showFloater(STR_NODE_DIAGRAM, record({ { u"data"_s, element }, { u"diagram"_s, _diagram } }));
    // An element outlined together with its node has the larger group outline, so the panel goes
    // by that one. Otherwise the single selector's box counts.
    const QRectF box = !isClip && _diagram->isOutlinedWithItsNode(*element) ? GroupSelector::instance().box() : Selector::instance().box();
    // The point goes from the diagram's coordinates to the stage's and from there to those of the
    // main view, so the diagram's scale and margins are accounted for.
    sprite->positionFloater(JQModel::instance().main().globalToLocal(_diagram->toStage({ box.center().x(), box.top() })));
}

void HostedDiagram::imageHandler(Event& event)
{
    const DrawShape* element = pictureAsking(event);
    // The label function may not be set, and then the view gets an empty title.
    const auto& labelOf = JQModel::instance().fnGetLabel;
    // A shape without a picture path is offered a choice of pictures, one with a path the
    // properties of its picture. If no shape was found, nothing opens.
    if (element && element->data().attribute(PROP_IMAGE_PATH).isEmpty())
        editorController().showImageSelectionView(STR_NODE_DIAGRAM, labelOf ? labelOf(u"titleLayouts"_s, u"PopUpImageEdit"_s) : QString());
    else if (element)
        editorController().createPopupImageProperties();
}

void HostedDiagram::imageEditorHandler(Event& event)
{
    const DrawShape* element = pictureAsking(event);
    if (!element || !_diagram->layout())
        return;
    const Xml item = element->data();
    // Null if the shape has no such mask or it is not a path; the editor then gets empty path
    // data.
    const auto* outline = as<fxg::Path>(element->arrMask.value(STR_PLACEHOLDER + u'1').get());
    // The scales are multiplied through element, diagram and layout: 1, 0.5 and 0.8 give 0.4.
    // Without stored bounds the whole element counts, so one of 200 by 100 gives "0,0,200,100". A
    // missing scale type is passed as -1.
    const Ref<Record> picture = record({
        { u"numActualWidth"_s, element->actualWidth },
        { u"numActualHeight"_s, element->actualHeight },
        { u"numWidth"_s, element->width() },
        { u"numHeight"_s, element->height() },
        { u"index"_s, 0 },
        { u"scaleTypeIndex"_s, item.integer(PROP_SCALE_TYPE_INDEX, -1) },
        { u"scaleX"_s, element->scaleX() * _diagram->scaleX() * _diagram->layout()->scaleX() },
        { u"scaleY"_s, element->scaleY() * _diagram->scaleY() * _diagram->layout()->scaleY() },
        { u"rotation"_s, item.number(u"rotation"_s) },
        { u"imageClip"_s, item.attribute(PROP_IMAGE_CLIP) },
        { u"imageFilter"_s, item.attribute(PROP_IMAGE_FILTER) },
        { u"bmpd"_s, make<Bitmap>(element->bmpData()) },
        { u"bounds"_s, attributeOr(item, PROP_IMAGE_BOUNDS, u"0,0,%1,%2"_s.arg(toText(element->width()), toText(element->height()))) },
        { u"pathdata"_s, outline ? outline->data : QString() },
    });
    editorController().showPopupImageEditor(picture, &Selector::instance());
}

// Into what is shown: under a mood the stored design may have other items.
void HostedDiagram::paste(const custom::VOPasteClipboard& clipboard)
{
    if (!_diagram->data())
        return;
    DiagramDataModel::instance().xmlDiagrmData = DiagramUtils::templateOf(_diagram->data());
    const QStringList texts = JQUtils::getClipBoardTextData(clipboard);
    // The texts are worked into a copy, so the data on show is not altered here. The change goes
    // through the editor, and without one the paste has no effect.
    storeInEditor(DiagramUtils::getUpdatedMetaData(_diagram->data().copy(), _diagram->diagramCategory(), texts), Diagram::Typed::No);
}

// Does nothing without an editor. The slide is named by its id, which createNonDataChart() has put
// on the diagram.
void HostedDiagram::storeInEditor(const Xml& metadata, Diagram::Typed typed)
{
    if (HostEditor* editor = Diagram::editorInstance())
        editor->changeEditOperation(
            _diagram->slideId, STR_NODE_DIAGRAM, metadata, typed == Diagram::Typed::Yes ? HostEditor::Edit::Text : HostEditor::Edit::Data);
}

} // namespace rillex::diagrams
