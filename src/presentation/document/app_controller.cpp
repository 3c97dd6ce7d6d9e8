/*
 * Keeps the document's XML and the model's slide views in step. Normal, highlight and master
 * slides form separate lists, and a view belongs to the node at the same position in its list, so
 * each edit has to change both sides alike. Views of normal slides are made from the front without
 * gaps; createMissingViews() makes up those that are lacking before an edit counts on positions.
 * For the slide sorter, undrawn slides are made current one at a time, each waiting for the one
 * before to complete.
 */
#include "presentation/document/app_controller.h"

#include "custom/model/guid.h"
#include "presentation/document/slide_nodes.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "runtime/xml/author_log.h"

namespace rillex::presentation {

using namespace Constants;

static constexpr QSize standardSlideSize(1024, 768);

AppController::AppController(const Ref<AppModel>& model) : _model(model) {}

void AppController::addDocumentXML(const Xml& document)
{
    _document = document;
    // One side alone does not count: a slidewidth of 1280 without a slideheight gives 1024 x 768.
    // The author is told only if one of the two was written; a document with neither takes the
    // standard size silently.
    const QSize own(document.integer(u"slidewidth"_s), document.integer(u"slideheight"_s));
    const QSize size = own.isEmpty() ? standardSlideSize : own;
    if (own.isEmpty() && (document.hasAttribute(u"slidewidth"_s) || document.hasAttribute(u"slideheight"_s)))
        tellAuthor(document, u"slidewidth and slideheight are needed both, as numbers of pixels; 1024 and 768 take their place"_s);
    INT_SLIDE_DEFAULT_WIDTH = size.width();
    INT_SLIDE_DEFAULT_HEIGHT = size.height();
    // Set before the views are made, because createSlides() and its siblings derive from it
    // whether a view counts as saved.
    if (document.flag(u"template"_s))
        _model->isTemplate = true;
    if (assetThread)
        assetThread->set(u"xmlDocument"_s, document);

    createSlides(getSlideCount());
    createHighlightSlides(getHighlightSlideCount());
    createMasterSlides(getMasterSlideCount());
}

// Nodes

int AppController::getSlideCount() const
{
    return int(SlideNodes::slides(_document).size());
}

int AppController::getHighlightSlideCount() const
{
    return int(SlideNodes::highlightSlides(_document).size());
}

int AppController::getMasterSlideCount() const
{
    return int(SlideNodes::masterSlides(_document).size());
}

Xml AppController::getSlideByOrder(int position) const
{
    return SlideNodes::slides(_document).value(position);
}

Xml AppController::getHighlighSlideByOrder(int position) const
{
    return SlideNodes::highlightSlides(_document).value(position);
}

Xml AppController::getMasterSlideByOrder(int position) const
{
    return SlideNodes::masterSlides(_document).value(position);
}

Xml AppController::getMasterSlideData(const QString& id) const
{
    // An empty id stands for the first master slide.
    return id.isEmpty() ? getMasterSlideByOrder(0) : SlideNodes::withId(SlideNodes::masterSlides(_document), id);
}

Xml AppController::getSlideById(const QString& id) const
{
    // Normal and highlight slides win over a master with the same id; an id found in neither list
    // is looked up among the masters.
    const Xml slide = SlideNodes::withId(SlideNodes::slides(_document) + SlideNodes::highlightSlides(_document), id);
    return slide ? slide : getMasterSlideData(id);
}

int AppController::getSlideNumber(const Xml& slide) const
{
    // Positions count within the slide's own list, so a normal and a highlight slide can both be
    // number 0. getSlideVO() therefore asks isHighlight() again to pick the matching list of
    // views.
    return SlideNodes::positionOf(SlideNodes::isHighlight(slide) ? SlideNodes::highlightSlides(_document) : SlideNodes::slides(_document), slide);
}

bool AppController::isSlideElementPrsent(const QString& name) const
{
    // Compares only the start of the name, so "chart" also finds a node called "chartData". The
    // root is tested as well as its descendants.
    const auto isNamedSo = [&name](const Xml& node) { return node.name().startsWith(name); };
    return _document && (isNamedSo(_document) || std::ranges::any_of(_document.descendants(), isNamedSo));
}

// Views

Slide* AppController::getSlideVOById(const QString& id) const
{
    return getSlideVO(getSlideById(id));
}

Slide* AppController::getSlideVO(const Xml& slide) const
{
    const int position = getSlideNumber(slide);
    return SlideNodes::isHighlight(slide) ? getHighlightSlideAt(position) : getSlideAt(position);
}

Slide* AppController::getSlideAt(int position) const
{
    // A position outside the list gives null, by which continueSorting() notices that views have
    // run out.
    return _model->slides().value(position);
}

Slide* AppController::getHighlightSlideAt(int position) const
{
    return _model->highlightSlides().value(position);
}

Slide* AppController::getMasterSlideAt(int position) const
{
    return _model->masterSlides().value(position);
}

static XmlList between(const XmlList& slides, int start, int end)
{
    // The end is exclusive. With 5 views and an end of 3 nothing is missing, and the length
    // becomes 0; a negative one would mean all the rest to a Qt list's mid().
    return slides.mid(start, std::max(0, end - start));
}

// Highlight and master views are drawn unscaled at 1024 x 768, whatever size the document gives
// its slides.
static void drawAtStandardSize(Slide& view, AppController::Draw draw)
{
    if (draw == AppController::Draw::No)
        return;
    view.setScale(1);
    view.setWidth(standardSlideSize.width());
    view.setHeight(standardSlideSize.height());
    view.draw();
}

// For views to match their nodes, start has to be the number of views that there are, as
// createMissingViews() passes it.
void AppController::createSlides(int end, int start, Draw draw)
{
    for (const Xml& slide : between(SlideNodes::slides(_document), start, end)) {
        const Ref<Slide> view = createView(slide, {}, !_model->isTemplate);
        _model->addSlide(view);
        if (draw == Draw::Yes)
            view->draw();
    }
}

void AppController::createHighlightSlides(int end, int start, Draw draw)
{
    for (const Xml& slide : between(SlideNodes::highlightSlides(_document), start, end)) {
        const Ref<Slide> view = createView(slide, ISlide::MODE_HIGHLIGHT, !_model->isTemplate);
        _model->addHilightSlide(view);
        drawAtStandardSize(*view, draw);
    }
}

void AppController::createMasterSlides(int end, int start, Draw draw)
{
    for (const Xml& slide : between(SlideNodes::masterSlides(_document), start, end)) {
        const Ref<Slide> view = createView(slide, ISlide::MODE_MASTER, !_model->isTemplate);
        _model->addMasterSlide(view);
        drawAtStandardSize(*view, draw);
    }
}

Ref<Slide> AppController::createView(const Xml& slide, const QString& mode, bool isSaved) const
{
    const auto view = make<Slide>();
    view->setMode(mode);
    view->setData(slide);
    view->setIsSaved(isSaved);
    return view;
}

void AppController::createViewsAhead()
{
    // With 4 views and preRenderedSlides at 2 the end is 6, so slides 4 and 5 get views, as far as
    // the document has them.
    createMissingViews(int(_model->slides().size()) + _model->preRenderedSlides);
}

// An edit beyond the views that there are would put a view beside another's node.
void AppController::createMissingViews(int end)
{
    createSlides(end, int(_model->slides().size()));
}

// Edits

void AppController::addSlideToDocXML(const Xml& slide, int position)
{
    SlideNodes::insert(_document, slide, position);
}

void AppController::addHighlightSlideToDocXML(const Xml& slide, int position)
{
    SlideNodes::insertHighlight(_document, slide, position);
}

// Until it is saved, a slide from a template names that, and its pictures lie there.
static bool countsAsSaved(const AppModel& document, const Xml& slide)
{
    return document.isTemplate || !(slide.hasAttribute(u"templateid"_s) || slide.hasAttribute(u"isCorporateAsset"_s));
}

void AppController::addSlide(Xml slide, int position, Origin origin)
{
    if (!slide)
        return;
    // A stored slide keeps its id; a new or duplicated one gets its own, so that lookups by id do
    // not confuse it with its source.
    if (origin != Origin::Stored)
        slide.setAttribute(STR_ATTRIBUTE_ID, custom::GUID::create());
    const Ref<Slide> view = createView(slide, {}, countsAsSaved(*_model, slide));
    // Has to happen before the node goes in, while positions still match the old nodes. With 3
    // views, 6 slides and position 5, views 3 and 4 are made, then node and view both enter at 5.
    // A negative position means the end, so all slides need views.
    createMissingViews(position < 0 ? getSlideCount() : position);
    addSlideToDocXML(slide, position);
    _model->addSlide(view, position);
    // Both flags are written at each addition, so a stored slide clears what the previous one
    // left.
    JQModel::instance().isNewSlide = origin == Origin::New;
    JQModel::instance().isDuplicateSlide = origin == Origin::Duplicate;
    renumberSlides();
}

void AppController::updateSlide(const Xml& slide, int position)
{
    Xml former = getSlideByOrder(position);
    if (!former || !slide)
        return;
    const Ref<Slide> view = createView(slide, {}, countsAsSaved(*_model, slide));
    view->setFontLoaded(true);
    // A caller may hand back the document's own node after changing it in place; then only the
    // view is renewed.
    if (former != slide)
        former.replaceWith(slide);
    _model->updateSlide(view, position);
}

void AppController::duplicateSlide(const Xml& copy, int position)
{
    if (!copy)
        return;
    // The copy also protects the original's id, as addSlide() writes a new one on the node that it
    // is given.
    const Xml slide = copy.isWithin(_document) ? copy.copy() : copy; // a host may hand over the slide itself
    addSlide(slide, position, Origin::Duplicate);
    // Asked of the document, since the position passed in may be negative.
    _model->setCurrentSlide(getSlideNumber(slide));
}

void AppController::deleteSlide(int position)
{
    Xml slide = getSlideByOrder(position);
    if (!slide)
        return;
    slide.remove();
    renumberSlides();
    _model->deleteSlideAt(position);
    // Shows the slide that moved up, or the new last one: after number 4 of slides 0 to 4 is
    // deleted, 4 is cut down to 3.
    gotoSlide(position);
}

void AppController::reOrderSlides(int from, int to, const QString& where)
{
    // One more than the higher position, as the end is exclusive: a move from 2 to 6 needs views 0
    // to 6.
    createMissingViews(std::max(from, to) + 1);
    // Held before the move, because afterwards only the node itself tells where it landed; that
    // depends on "where" as well as on "to". A move that fails leaves the model untouched.
    const Xml moved = getSlideByOrder(from);
    if (!SlideNodes::move(_document, from, to, where))
        return;
    const int landed = getSlideNumber(moved);
    _model->moveSlide(from, landed);
    _model->setCurrentSlide(landed);
    renumberSlides();
}

void AppController::addHighlighSlide(Xml slide, int position, Origin origin, AppModel::Announce announce)
{
    if (!slide)
        return;
    if (origin != Origin::Stored)
        slide.setAttribute(STR_ATTRIBUTE_ID, custom::GUID::create());
    slide.setAttribute(u"mode"_s, ISlide::MODE_HIGHLIGHT);
    const Ref<Slide> view = createView(slide, ISlide::MODE_HIGHLIGHT, countsAsSaved(*_model, slide));
    // No missing views are made up first, as addSlide() does, because addDocumentXML() already
    // makes one for each highlight slide.
    addHighlightSlideToDocXML(slide, position);
    _model->addHilightSlide(view, position, announce);
}

void AppController::deleteHighligSlide(int position)
{
    if (Xml slide = getHighlighSlideByOrder(position)) {
        slide.remove();
        _model->deleteHighlightSlideAt(position);
    }
}

void AppController::deleteHighligSlideByID(const QString& id)
{
    const XmlList slides = SlideNodes::highlightSlides(_document);
    // An unknown id gives -1, for which there is no node, so nothing is deleted.
    deleteHighligSlide(int(slides.indexOf(SlideNodes::withId(slides, id))));
}

void AppController::renumberSlides()
{
    int position = 0;
    // Xml is a handle, so writing through the loop's copy changes the document. Numbers start at
    // 0, and only normal slides get them.
    for (Xml slide : SlideNodes::slides(_document))
        slide.ensureChild(u"index"_s).setText(QString::number(position++));
}

// The current slide

void AppController::gotoSlide(int position)
{
    if (position >= _model->slides().size())
        createViewsAhead();
    // The outer max() matters when there are no views: min(0, -1) is -1, and the result is still
    // 0.
    _model->setCurrentSlide(std::max(0, std::min(position, int(_model->slides().size()) - 1)));
}

void AppController::navigate(const QString& direction)
{
    const int current = _model->currentSlide();
    // Counted in nodes, not views, so "down" can go past the last view; gotoSlide() then makes the
    // next ones.
    const int last = getSlideCount() - 1;
    if (direction == u"up"_s)
        _model->setCurrentSlide(std::max(0, current - 1));
    else if (direction == u"down"_s && current < last)
        gotoSlide(current + 1);
    else if (direction == u"home"_s && last >= 0)
        _model->setCurrentSlide(0);
    else if (direction == u"end"_s && last >= 0)
        _model->setCurrentSlide(last);
}

void AppController::createSlideSorterSlides()
{
    _sorterPosition = 0;
    continueSorting();
}

void AppController::continueSorting()
{
    // Whether the awaited slide has completed or the walk was started anew in the middle, its
    // listener goes first. The reference is weak, so a view deleted meanwhile is simply passed
    // over.
    if (const Ref<EventDispatcher> awaited = std::exchange(_awaitedSlide, nullptr).lock())
        awaited->removeEventListener(Event::Complete, { this, &AppController::sortedSlideDrawn });

    // Slides already drawn are skipped. Where views run out, more are made, and the walk ends only
    // when that brings none.
    for (;; ++_sorterPosition) {
        if (!getSlideAt(_sorterPosition))
            createViewsAhead();
        Slide* view = getSlideAt(_sorterPosition);
        if (!view)
            break;
        if (!view->isDrawn()) {
            _awaitedSlide = view;
            view->addEventListener(Event::Complete, { this, &AppController::sortedSlideDrawn });
            // The listener is in place before this call, since the slide may complete within it.
            // That would run continueSorting() again and move _sorterPosition, so nothing may
            // follow here but the return.
            _model->setCurrentSlide(_sorterPosition);
            return;
        }
    }
    // Reset before the event, so that a listener can start another walk at once.
    _sorterPosition = 0;
    dispatch(Event::Complete);
}

void AppController::sortedSlideDrawn(Event& event)
{
    if (event.target() != event.currentTarget())
        return; // only one of its elements
    ++_sorterPosition;
    continueSorting();
}

} // namespace rillex::presentation
