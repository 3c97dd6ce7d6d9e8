/*
 * Builds the view of one slide from its node and keeps it in step with size, theme and moods.
 * draw() makes a host for each element that needs one and draws them in turn, each waiting for the
 * one before. After the last come the master slide, the background and any theme or mood asked for
 * earlier, and Event::Complete follows once no element is redrawing. Elements added later take a
 * shorter path through doDraw(). forcedClear() drops the whole view but keeps the data, so that
 * draw() can start again.
 */
#include "presentation/slide/slide.h"

#include "custom/events/editor_event.h"
#include "custom/model/editor_model.h"
#include "presentation/document/data_helper.h"
#include "presentation/elements/annotations/slide_annotations.h"
#include "presentation/elements/icons/graphic_place_holder.h"
#include "presentation/elements/pictures/image_frame.h"
#include "presentation/elements/pictures/image_sprite.h"
#include "presentation/layouts/free_room.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide_faults.h"
#include "presentation/slide/slide_run.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/time/clock.h"
#include "runtime/xml/author_log.h"

namespace rillex::presentation {

using namespace Constants;

namespace {

// This is the width before EditorModel scales it.
constexpr int thumbnailWidth = 300;

Ref<SlideBackground> backgroundOf(const Xml& slide)
{
    const auto record = make<SlideBackground>(slide.elements(STR_NODE_BACKGROUND));
    record->name = STR_NODE_BACKGROUND;
    // The slide's own colour wins. The theme's ground is taken only when the slide names a style
    // and no colour.
    if (record->bgColor.isEmpty() && !record->bgStyleIndex.isEmpty()) {
        const Xml colors = ThemeUtils::groundOf(ThemeUtils::getCurrentDocThemeData(), slide);
        record->bgColor = colors.attribute(STR_ATTRIBUTE_BG_COLOR);
        if (record->bgImagePath.isEmpty()) // else it is the picture's
            record->bgAlpha = colors.attribute(STR_ATTRIBUTE_ALPHA);
        record->bgRatio = colors.attribute(STR_ATTRIBUTE_RATIO);
        record->bgGradientType = colors.attribute(STR_ATTRIBUTE_BG_GRADIENT_TYPE);
        record->bgGradientRotation = colors.attribute(STR_ATTRIBUTE_BG_GRADIENT_ROTATION);
    }
    return record;
}

// False when it is the same.
bool takeFill(SlideBackground& record, SlideBackground& other)
{
    // The tuple holds references, so the same helper compares the five fields and, below, writes
    // them through to the record.
    const auto fillOf = [](SlideBackground& of) { return std::tie(of.bgColor, of.bgAlpha, of.bgRatio, of.bgGradientType, of.bgGradientRotation); };
    if (fillOf(record) == fillOf(other))
        return false;
    fillOf(record) = fillOf(other);
    return true;
}

} // namespace

Slide::Slide()
{
    setAcceptsDoubleClick(true);
}

Slide::~Slide() = default;

// --- What it is

QString Slide::id() const
{
    return _data.attribute(STR_ATTRIBUTE_ID);
}

void Slide::setData(const Xml& slide)
{
    _data = slide;
    // A page without children would otherwise get a host with nothing to show.
    if (Xml page = _data.child(STR_NODE_ZAVADOV); page.childCount() == 0)
        page.remove();
    _data.removeElements(STR_NODE_MAP);
    _type = _data.attribute(STR_ATTRIBUTE_SLIDE_TYPE);
    if (_type == USER_TEMPLATE)
        templateDocID = _data.attribute(u"templateid"_s);
    // The layout is looked up from the slide itself, so the data and type must be set before.
    // While a mood is set, the present layout stays.
    if (!_moodsModel)
        setLayout(SlideUtils::getSlideLayout(*this));
}

void Slide::setIsSaved(bool saved)
{
    // The marks of a template are removed from the present node, so data that is set afterwards
    // would bring its own along.
    _isSaved = saved;
    if (!saved)
        return;
    templateDocID.clear();
    _data.removeAttribute(u"isCorporateAsset"_s);
    _data.removeAttribute(u"templateid"_s);
}

int Slide::index() const
{
    // A highlight slide carries the number it was given; the others are looked up by their node
    // each time, so the index follows when slides are moved.
    return _mode == MODE_HIGHLIGHT ? _index : SlideUtils::getSlideIndex(_data);
}

ISlideLayout* Slide::layout() const
{
    return _layout;
}

void Slide::setLayout(const Ref<ISlideLayout>& layout)
{
    _layout = layout;
    // The layout works on the slide that is its view port, so a shared layout would serve only the
    // last slide that took it.
    if (_layout)
        _layout->setViewPort(this);
}

void Slide::setEditable(bool editable)
{
    setAcceptsPointer(editable);
    setChildrenAcceptPointer(editable);
}

// --- Its size

void Slide::setWidth(double width)
{
    // Zero, NaN and infinity are refused, as every host and the master slide would take over the
    // size.
    if (width == 0 || width == _width || !std::isfinite(width))
        return;
    _width = width;
    resize();
}

void Slide::setHeight(double height)
{
    if (height == 0 || height == _height || !std::isfinite(height))
        return;
    _height = height;
    resize();
}

void Slide::resize()
{
    refitContent();
    if (_width > 0 && _height > 0)
        drawBackground();
}

double Slide::growth() const
{
    return growthOn(_height);
}

Sprite& Slide::content()
{
    // Made on first use and put at the bottom, so that annotations, which are children of the
    // slide itself, lie above all elements.
    if (!_spSlideContentBase)
        _spSlideContentBase = addChildAt(make<Sprite>(), 0);
    return *_spSlideContentBase;
}

void Slide::refitContent()
{
    if (!_spSlideContentBase)
        return;
    _spSlideContentBase->graphics().redraw([this](Graphics& graphics) { // so that all of the slide takes the pointer
        graphics.beginFill(0xffffff, 0);
        graphics.drawRect(0, 0, _width, _height);
        graphics.endFill();
    });
    if (!_masterSlide)
        return;
    _masterSlide->setWidth(_width);
    _masterSlide->setHeight(_height);
    _masterSlide->resize();
}

// --- The first draw

void Slide::draw()
{
    content();
    refitContent();
    // A second call, during the draw or after it, only fits the annotations to the size. The
    // elements aren't made twice.
    if (_drawn || _isDrawing) {
        if (_spAnnotations)
            _spAnnotations->setSize(_width, _height);
        refreshMagnifierSource();
        return;
    }
    _isDrawing = true;
    // The wait for Event::Complete is bound to this object rather than to the slide. forcedClear()
    // lets go of it, and a new draw gets its own.
    _drawing = make<Object>();
    addEventListener(PointerEvent::DoubleClick, { this, &Slide::doubleClicked });
    addEventListener(ImageFrame::FRAME_RENDER_COMPLETE, { this, &Slide::refreshThumbnail });
    createSlideElemnts();
}

void Slide::createSlideElemnts()
{
    if (!_spAnnotations) {
        _spAnnotations = make<SlideAnnotations>();
        _spAnnotations->setVisible(false);
        _spAnnotations->setOwner(this);
        _spAnnotations->setSize(_width, _height);
        addChild(_spAnnotations);
    }
    QStringList names; // of several with one name, the last tells the order
    for (const Xml& node : _data.elements()) {
        const QString name = node.localName();
        if (!makesHost(name) && name != STR_NODE_ANNOTATIONS) // there may be any number of others
            continue;
        // A repeated name moves to the end: title, diagram, title gives diagram, title. There is
        // one host for each name, and this order is the order of drawing and, at first, of the
        // layers.
        names.removeOne(name);
        names.append(name);
    }
    for (const QString& name : std::as_const(names))
        createSlideElement(name);
    // Beside a graphic, an empty text keeps its room while it is presented, so that this stands where it was edited.
    const SlideElement* graphic = graphicsElement();
    const LayoutVO* place = graphic && _layout ? _layout->getTextElementLayoutObjtect(graphic->type()) : nullptr;
    for (const QString& kind : { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT }) {
        // An empty text goes when there is no graphic with a place in the layout, or when that
        // place lies under the texts anyway. Otherwise it is kept for its room.
        if ((!place || liesUnderTexts(*this, *place)) && SlideUtils::isOnlyPrompt(_data.child(kind)))
            deleteSlideElement(kind);
    }
    tellOfFaults(_data);
    // The list doesn't keep hosts alive; one that is deleted while it waits is skipped when its
    // turn comes.
    _undrawn = { _elements.cbegin(), _elements.cend() };
    initProgressiveAssetDraw();
}

SlideElement* Slide::createSlideElement(const QString& name)
{
    // The caller gets no host then, and addSlideElement() draws nothing.
    if (const Xml node = _data.child(name); isTooMuch(node)) {
        logFault(node, u"<%1> holds more than can be shown in time, and isn't shown"_s.arg(name));
        return nullptr;
    }
    if (name == STR_NODE_ANNOTATIONS && _spAnnotations) {
        _spAnnotations->setVisible(true);
        _spAnnotations->setSize(_width, _height);
        _spAnnotations->setDataProvider(_data.child(name));
        refreshMagnifierSource();
    }
    if (!makesHost(name))
        return nullptr;

    // A host that replaces another takes over its place in the list and its layer. Both are read
    // before the former one is deleted, and the reference keeps that one alive until the end of
    // this method. In background, title, diagram, a new title is again at 1.
    const Ref<SlideElement> former = getSlideElement(name);
    const qsizetype place = former ? _elements.indexOf(former) : _elements.size();
    const int layer = former ? content().childIndex(former) : -1;
    const auto host = make<SlideElement>();
    host->setOwner(this);
    host->setType(name);
    host->setName(name);
    deleteSlideElement(name);
    if (name == STR_NODE_BACKGROUND) {
        host->setBackground(backgroundOf(_data));
        // The background goes beneath everything, whatever its place among the nodes.
        content().addChildAt(host, 0);
    } else {
        host->setData(_data.child(name));
        content().addChildAt(host, layer < 0 ? content().childCount() : layer);
    }
    _elements.insert(place, host);
    return host;
}

// Draws the next host; after the last one, the slide is finished.
void Slide::initProgressiveAssetDraw()
{
    while (!_undrawn.isEmpty()) {
        const Ref<SlideElement> host = _undrawn.first().lock();
        // A host that was replaced meanwhile may still be alive, so being in the list of elements
        // is checked too.
        if (host && _elements.contains(host)) {
            host->setWidth(_width);
            host->setHeight(_height);
            // The listener must be there before draw(), which may complete at once.
            // hostCompleted() then calls this method again from within.
            host->addEventListener(Event::Complete, { this, &Slide::hostCompleted });
            host->draw();
            return;
        }
        _undrawn.removeFirst();
    }
    // The slide counts as drawn before the master and the background are made, so a call of draw()
    // from there only refits it.
    _drawn = true;
    _isDrawing = false;
    createMasterSlide();
    commitSlideDraw();
    setClipRect(QRectF(0, 0, _width, _height));
}

void Slide::hostCompleted(Event& event)
{
    auto* host = event.currentTargetAs<SlideElement>();
    host->removeEventListener(Event::Complete, { this, &Slide::hostCompleted });
    // Only the host whose turn it is moves the queue on. A completion from any other one would
    // skip an element that is still drawing.
    if (_undrawn.isEmpty() || _undrawn.first() != host)
        return;
    if (host->type() != STR_NODE_TITLE_TEXT && host->type() != STR_NODE_SUB_TITLE_TEXT) // those wait for their layout
        host->setVisible(true);
    _undrawn.removeFirst();
    initProgressiveAssetDraw();
}

void Slide::createMasterSlide()
{
    const QString masterId = _data.attribute(u"masterslideid"_s);
    // A master slide never gets a master of its own, which also ends any chain of masters that
    // name each other.
    if (masterId.isEmpty() || _masterSlide || _mode == MODE_MASTER)
        return;
    const Xml node = SlideUtils::getMasterSlideData(masterId);
    if (!node)
        return tellAuthorOfReplacement(_data, u"there is no <masterslide> with the id \"%1\""_s.arg(masterId), {});
    _masterSlide = make<Slide>();
    // Owner and mode come before the data, because the layout is looked up while the data is set.
    // The saved state comes after it, as it changes the node. With a size in place, draw() can
    // come last.
    _masterSlide->setOwner(this);
    _masterSlide->setMode(MODE_MASTER);
    _masterSlide->setData(node);
    _masterSlide->setIsSaved(_isSaved); // its pictures lie where the slide's do
    _masterSlide->setWidth(_width);
    _masterSlide->setHeight(_height);
    _masterSlide->setEditable(false);
    content().addChild(_masterSlide);
    _masterSlide->draw();
}

void Slide::commitSlideDraw()
{
    _spTextBackground = content().addChild(make<Sprite>());
    _slideBGSprite = SlideUtils::createImageSprite();
    _slideBGSprite->setName(STR_NODE_INTERNAL_BACKGROUND);
    _slideBGSprite->setWidth(_width);
    _slideBGSprite->setHeight(_height);
    // A master's ground goes to the slide that shows it, instead of lying inside the master's own
    // content.
    if (auto* shownBy = _mode == MODE_MASTER ? as<Slide>(owner()) : nullptr)
        shownBy->takeGroundOf(*this);
    else
        content().addChildAt(_slideBGSprite, 0);
    _slideBGSprite->createElements();

    // Even when nothing is redrawing, Event::Complete comes only after this method has finished,
    // with theme and moods applied.
    callLater(1, { _drawing.get(), [this] { dispatchEventABitLater(); } });
    hidePrompts();
    validateDisplayList();
    drawBackground();
    updateSlideThumbnail();
    // A theme or mood that was asked for before the slide was drawn takes effect here.
    if (_isThemed)
        applyTheme();
    if (_moodsModel)
        applyMoods(_moodsModel);
    addEventListener(SlideElement::SLIDE_ELEMENT_DATA_UPDATE_EVENT, { this, &Slide::elementDataUpdated });
}

// The layout may have set an element drawing again. Asking goes on working when that one is replaced meanwhile.
void Slide::dispatchEventABitLater()
{
    constexpr double interval = 10; // milliseconds
    const auto isRedrawing
        = [](const Ref<SlideElement>& host) { return host->elementAs<ElementView>() && host->elementAs<ElementView>()->isRedrawing(); };
    // It asks after 1 millisecond and then every 10 or so. An element that is busy for 35
    // milliseconds is found ready at about 41.
    if (std::ranges::any_of(_elements, isRedrawing))
        return callLater(interval, { _drawing.get(), [this] { dispatchEventABitLater(); } });
    refreshMagnifierSource();
    dispatch(Event::Complete);
}

void Slide::forcedClear()
{
    // The run ends first, while its elements still exist. Then the flags and the pending draw go,
    // so that nothing goes on drawing while the hosts are cleared.
    abandonRun();
    _drawn = _isDrawing = false;
    _drawing = nullptr;
    _undrawn.clear();
    // The list is emptied before the hosts are cleared, so whatever they set off finds no elements
    // here.
    for (const Ref<SlideElement>& host : std::exchange(_elements, {}))
        host->clear();
    if (_masterSlide)
        _masterSlide->forcedClear();
    if (_spSlideContentBase)
        releaseChildren(_spSlideContentBase);
    releaseChildren(this);
    _spSlideContentBase = nullptr;
    _spTextBackground = nullptr;
    _slideBGSprite = nullptr;
    _spGrahicPlaceHolder = nullptr;
    _spAnnotations = nullptr;
    _masterSlide = nullptr;
}

// A master may still be loading: it takes the theme again when it has been drawn.
void Slide::applyTheme()
{
    _isThemed = true;
    if (_masterSlide)
        _masterSlide->applyTheme();
    const SlideElement* ground = _mode == MODE_MASTER ? getSlideElement(STR_NODE_BACKGROUND) : nullptr;
    // The ground of a master is worked out again from the theme, and drawn again only if its fill
    // has changed.
    if (ground && takeFill(*ground->background(), *backgroundOf(_data)))
        drawBackground();
    for (const QString& band : { STR_NODE_HEADER, STR_NODE_FOOTER }) {
        if (SlideElement* host = getSlideElement(band))
            host->applyTheme({});
    }
}

// --- An element that comes later

void Slide::addSlideElement(const QString& name)
{
    // A name that gets no host, such as that of the annotations, is dealt with in
    // createSlideElement() alone.
    const Ref<SlideElement> host = createSlideElement(name);
    if (host)
        doDraw(*host);
}

void Slide::doDraw(SlideElement& host)
{
    host.setWidth(_width);
    host.setHeight(_height);
    host.addEventListener(Event::Complete, { this, &Slide::addedHostCompleted });
    if (host.type() == STR_NODE_BACKGROUND) {
        // With -1 a new background sorts before the others when updateAnimationOrder() numbers
        // them on completion.
        host.writeAnimationOrder(-1);
        host.setBackground(backgroundOf(_data));
    }
    host.draw();
    refreshMagnifierSource();
}

void Slide::addedHostCompleted(Event& event)
{
    auto* host = event.currentTargetAs<SlideElement>();
    host->removeEventListener(Event::Complete, { this, &Slide::addedHostCompleted });
    updateAnimationOrder();
    if (host->type() == STR_NODE_BACKGROUND || host->type() == STR_NODE_ZAVADOV) {
        // Both kinds can cover the texts or change what lies behind them, so layers and background
        // are put right before the thumbnail is taken.
        bringTextsOnTop();
        drawBackground();
    }
    const auto* diagram = host->type() == STR_NODE_DIAGRAM ? host->elementAs<AnimatedView>() : nullptr;
    // A diagram in the middle of its entrance would give a picture of a half-built chart.
    if (!diagram || !diagram->isAnimationPlaying())
        updateSlideThumbnail();
}

void Slide::updateAnimationOrder()
{
    QList<SlideElement*> hosts = SlideUtils::getAllSlideElements(this);
    // Equal numbers are settled by the order of the elements. Hosts with 2, 2 and 5 become 0, 1
    // and 2, and the first two keep their order.
    const auto place = [this](SlideElement* host) { return std::pair(host->animationOrder(), _elements.indexOf(Ref(host))); };
    std::sort(hosts.begin(), hosts.end(), [&](SlideElement* one, SlideElement* other) { return place(one) < place(other); });
    for (int position = 0; position < hosts.size(); ++position) {
        // A background without a picture isn't written to, but it still uses up its number: when
        // it sorts first, the next host gets 1.
        if (!hosts[position]->background() || hosts[position]->background()->hasPicture())
            hosts[position]->writeAnimationOrder(position);
    }
}

// --- For an editor

void Slide::updateSlideThumbnail(bool replace)
{
    refreshMagnifierSource();
    const HostEditorView* view = JQModel::instance().main().editorView();
    if (!view || !view->takesThumbnails() || _width <= 0 || _height <= 0)
        return;
    // Several changes within one frame lead to a single thumbnail: only the first request starts
    // the wait. If any of them asks to replace, the thumbnail does.
    if (!_thumbnailDue)
        callLater(frameMilliseconds, { this, &Slide::handOverThumbnail });
    _thumbnailDue = replace || _thumbnailDue.value_or(false);
}

void Slide::handOverThumbnail()
{
    // The request is taken back before the picture is made, so one that comes up meanwhile starts
    // a new wait.
    const bool replace = std::exchange(_thumbnailDue, std::nullopt).value_or(false);
    HostEditorView* view = JQModel::instance().main().editorView();
    const int position = index();
    // The editor may have closed since the request, or the slide may have left the document.
    if (!view || position == -1)
        return;
    const int width = custom::EditorModel::instance().scaled(thumbnailWidth);
    // The height keeps the slide's proportions: at a width of 300, a slide of 960 by 720 gives
    // 225.
    view->addThumbnail(
        DataHelper::instance().getSlideThumbnailBitmapData(this, width, toInteger(_height * width / _width)), _data, position, replace);
}

void Slide::elementDataUpdated(Event& event)
{
    // The element's event ends here and goes on as the slide's own, which bubbles to the editor.
    // An event without data hands on an empty value.
    event.stopImmediatePropagation();
    const auto* withData = as<DataEvent>(&event);
    dispatch<custom::EditorEvent>(SLIDE_ELEMENT_PROPERTY_UPDATE, withData ? withData->data : Value(), Bubbles::Yes);
}

void Slide::doubleClicked(PointerEvent& event)
{
    // Sent under a name of its own with the position on the stage, so a listener can tell it from
    // double clicks elsewhere.
    dispatch<PointerEvent>(JQEventsConstants::EVENT_SLIDE_DOUBLE_CLICKED, event.stagePosition);
}

} // namespace rillex::presentation
