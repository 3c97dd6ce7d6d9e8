/*
 * Puts a chart or diagram on a slide: draw picks the matching HostedGraphic for the node, and
 * size, theme, mood and paste requests are then forwarded to it. What comes back, such as
 * completion, floater changes and mood answers, leaves as events for the slide and the editor.
 * While _graphic is null, forwarding is skipped. Many forwarding methods take a reference of their
 * own first, so that the graphic outlives a clear that happens during the call.
 */
#include "diagrams/host/chart_sprite.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/vo/vo_floater_data.h"
#include "diagrams/host/hosted_chart.h"
#include "diagrams/host/hosted_diagram.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/event/input_events.h"
#include "runtime/xml/author_log.h"

namespace rillex::diagrams {

using custom::EditorEvent;
using custom::EditorEventConstants;
using presentation::Slide;
using presentation::SlideElement;
using presentation::ThemeUtils;
using presentation::Constants::STR_NODE_CHART;
using presentation::Constants::STR_NODE_DIAGRAM;

namespace {

presentation::EngineHost& engineHost()
{
    return presentation::JQModel::instance().main();
}

Slide* slideInEditor()
{
    // The stack editor is asked only where there is no main editor. A main editor whose current
    // item is not a slide gives null, without trying the other.
    if (const auto* editor = engineHost().editorInstance())
        return as<Slide>(editor->getCurentSlide());
    const auto* stackEditor = engineHost().stackEditorInstance();
    return stackEditor ? as<Slide>(stackEditor->getCurentSlide()) : nullptr;
}

} // namespace

ChartSprite::ChartSprite() : CustomSprite(custom::Input::On, custom::Input::Off)
{
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::Move, { this, &ChartSprite::pointerMoved });
}

ChartSprite::~ChartSprite() = default;

void ChartSprite::draw(const Xml& node)
{
    _data = node;
    // The new data is kept, but a graphic that exists is neither replaced nor drawn again. To
    // change from one kind to another, clear has to come first.
    if (_graphic)
        return;
    isChartValuesChanged = false;
    drawImageBg();
    _graphic = makeGraphic();
    if (const Ref<HostedGraphic> graphic = _graphic)
        return graphic->draw();
    const QString needed = node.localName() == STR_NODE_DIAGRAM ? u"chartType=\"nonDataChart\""_s : u"one <charts chartType=\"normalChart\">"_s;
    tellAuthorOfReplacement(node, u"<%1> needs %2"_s.arg(node.localName(), needed), {});
    // Completion is reported although nothing was drawn, so that whoever waits for it can go on.
    reportCompletion();
}

void ChartSprite::resize()
{
    drawImageBg();
    if (const Ref<HostedGraphic> graphic = _graphic)
        graphic->resize();
}

void ChartSprite::updateElementDimensions()
{
    if (const Ref<HostedGraphic> graphic = _graphic)
        graphic->updateElementDimensions();
}

void ChartSprite::clear()
{
    // _graphic is emptied before the graphic is cleared, so anything that calls back in the
    // meantime finds none.
    if (const Ref<HostedGraphic> graphic = std::exchange(_graphic, nullptr))
        graphic->clear();
}

void ChartSprite::removeAllItems()
{
    clear();
    CustomSprite::removeAllItems();
}

QString ChartSprite::chartType() const
{
    return _graphic ? _graphic->chartType() : QString();
}

QString ChartSprite::originalName() const
{
    return _graphic ? _graphic->originalName() : QString();
}

void ChartSprite::setEditable(bool editable)
{
    _editable = editable;
    setChildrenAcceptPointer(editable);
    if (_graphic)
        _graphic->setEditable(editable);
}

void ChartSprite::applyTheme(const QString& themeName, const QString& path)
{
    if (const Ref<HostedGraphic> graphic = ownerSlide() ? _graphic : nullptr)
        graphic->applyTheme(themeName, path);
}

// The slide waits for the answer. Where nothing is drawn anew, no completion would bring it.
void ChartSprite::applyMood(presentation::DocMoods& mood)
{
    const Ref<ChartSprite> alive = this;
    const Ref<HostedGraphic> graphic = _graphic;
    // Set before the graphic is asked, because a drawing that finishes within that call reads it
    // in reportCompletion. If the graphic accepts, the answer comes from there; if it declines, or
    // the data has corporate assets, it is sent from here.
    _hasMood = !_data.flag(u"hasCorporateAssets"_s);
    if (!_hasMood || !graphic || !graphic->applyMood(mood))
        tellMoodsChanged();
}

void ChartSprite::removeMoods()
{
    _hasMood = false;
    if (const Ref<HostedGraphic> graphic = _graphic)
        graphic->removeMoods();
}

Xml ChartSprite::moodsData() const
{
    return _graphic ? _graphic->moodsData() : Xml();
}

void ChartSprite::pasteClipboardData(const custom::VOPasteClipboard& clipboard)
{
    if (const Ref<HostedGraphic> graphic = _graphic)
        graphic->paste(clipboard);
}

SlideElement* ChartSprite::slideElement() const
{
    return as<SlideElement>(parent());
}

Slide* ChartSprite::ownerSlide() const
{
    return slideElement() ? slideElement()->owner() : nullptr;
}

Xml ChartSprite::colorSet() const
{
    return ThemeUtils::getColorSet(ThemeUtils::getCurrentDocThemeData(), ownerSlide() ? ownerSlide()->data() : Xml());
}

void ChartSprite::replaceData(const Xml& node)
{
    _data = node;
    if (slideElement())
        slideElement()->setData(node);
    // Without a slide, only this sprite's data and that of its element, if it has one, are
    // renewed.
    if (!ownerSlide())
        return;
    // The order of a slide's nodes decides its layout the next time it is opened, so the node stays where it is.
    if (Xml former = ownerSlide()->data().child(node.localName()))
        former.replaceWith(node);
    else
        presentation::SlideUtils::updateSlideElementData(node, *ownerSlide());
}

void ChartSprite::reportCompletion()
{
    const Ref<ChartSprite> alive = this;
    const bool hadMood = _hasMood; // one that is applied inside the report is answered by its own drawing
    dispatch<EditorEvent>(UPDATE_SIDE_PANEL, Value(), Bubbles::Yes);
    if (const Ref<SlideElement> element = slideElement()) {
        element->dispatch(Event::Complete);
        // The owner is looked up after the event, since a listener may have taken the element off
        // its slide.
        if (Slide* slide = element->owner())
            slide->updateSlideThumbnail();
    } else if (const Ref<Slide> slide = slideInEditor()) {
        // A sprite that is not inside a slide element reports on behalf of the slide open in the
        // editor: its diagram and its chart are both told, as far as they are there.
        for (const QString& kind : { STR_NODE_DIAGRAM, STR_NODE_CHART }) {
            if (SlideElement* shown = slide->getSlideElement(kind))
                shown->dispatch(Event::Complete);
        }
    }
    if (hadMood)
        tellMoodsChanged();
}

void ChartSprite::showFloater(const QString& assetType, const Value& subject)
{
    // Opens at the point that positionFloater stored last, so a new position has to be given
    // before this call.
    dispatch<EditorEvent>(
        EditorEventConstants::UPDATE_FLOATER_PROPERTIES, make<custom::VOFloaterData>(true, assetType, _floaterPoint, subject), Bubbles::Yes);
}

void ChartSprite::hideFloater()
{
    dispatch<EditorEvent>(
        EditorEventConstants::UPDATE_FLOATER_PROPERTIES, make<custom::VOFloaterData>(false, STR_NODE_CHART, _floaterPoint, Value()), Bubbles::Yes);
}

void ChartSprite::positionFloater(QPointF stagePoint)
{
    // Remembered as well as sent, because showing and hiding the floater pass the same point
    // along.
    _floaterPoint = stagePoint;
    dispatch<EditorEvent>(
        EditorEventConstants::POSITION_FLOATER_PROPERTIES, record({ { u"x"_s, stagePoint.x() }, { u"y"_s, stagePoint.y() } }), Bubbles::Yes);
}

Ref<HostedGraphic> ChartSprite::makeGraphic()
{
    // The chart test comes first and decides if both would match. A node that is neither gives
    // null, which draw handles.
    if (HostedChart::isChart(_data))
        return make<HostedChart>(*this);
    if (HostedDiagram::isDiagram(_data))
        return make<HostedDiagram>(*this);
    return nullptr;
}

// Unseen, it takes the pointer over the whole box.
void ChartSprite::drawImageBg()
{
    graphics().redraw([this](Graphics& graphics) {
        graphics.beginFill(0xff0000, 0);
        graphics.drawRect(0, 0, width(), height());
        graphics.endFill();
    });
}

void ChartSprite::pointerMoved()
{
    // Editing is switched on by the first pointer move and not while drawing. It needs a main
    // editor and, where there is a graphic, its consent; once _editable is true, further moves do
    // nothing.
    if (!_editable && engineHost().editorInstance() && (!_graphic || _graphic->mayBecomeEditable()))
        setEditable(true);
}

void ChartSprite::tellMoodsChanged()
{
    dispatch(presentation::DocMoods::MoodsChanged, Bubbles::Yes, Cancelable::Yes);
}

} // namespace rillex::diagrams
