/*
 * Keeps three lists of slide views and the current position, and tells listeners when they change.
 * The mutators edit their list first; apart from moveSlide(), they then call changed(), which
 * stores the property's name and has update() send it unless the change is to stay silent. Only
 * the last name is stored, so a silent change has to be announced through update() before another
 * change replaces its name.
 */
#include "presentation/document/app_model.h"

#include "presentation/model/ui_event.h"
#include "presentation/slide/slide.h"

namespace rillex::presentation {

static bool isIn(const QList<Ref<Slide>>& views, int position)
{
    return position >= 0 && position < views.size();
}

// With three views, position 1 inserts before the second one, while -1, 3 and 7 all append.
static void insertOrAppend(QList<Ref<Slide>>& views, const Ref<Slide>& view, int position)
{
    views.insert(isIn(views, position) ? position : views.size(), view);
}

AppModel::AppModel() = default;

AppModel::~AppModel() = default;

void AppModel::setCurrentSlide(int position)
{
    // 0 is also the initial value; without this exception, going to the first slide of a new model
    // would announce nothing.
    if (position == _currentSlide && _currentSlide != 0)
        return;
    _currentSlide = position;
    changed(CurrentSlide);
}

void AppModel::addSlide(const Ref<Slide>& view, int position)
{
    insertOrAppend(_slides, view, position);
    changed(Slides);
}

void AppModel::updateSlide(const Ref<Slide>& view, int position)
{
    // A position just behind the last view appends. One further out, or a negative one, drops the
    // view, yet Slides is still announced.
    if (position == _slides.size())
        _slides.append(view);
    else if (isIn(_slides, position))
        _slides[position] = view;
    changed(Slides);
}

void AppModel::deleteSlideAt(int position)
{
    if (isIn(_slides, position))
        _slides.removeAt(position);
    changed(Slides);
}

void AppModel::deleteSlide(const Slide*)
{
    changed(Slides);
}

void AppModel::duplicateSlide(const Ref<Slide>& view)
{
    _slides.append(view);
    changed(Slides, Announce::No);
}

void AppModel::moveSlide(int from, int to)
{
    // The target counts in the list after the move: with A, B, C, moving 0 to 2 gives B, C, A.
    if (isIn(_slides, from) && isIn(_slides, to))
        _slides.move(from, to);
}

void AppModel::addHilightSlide(const Ref<Slide>& view, int position, Announce announce)
{
    insertOrAppend(_highlightSlides, view, position);
    changed(HighlightSlides, announce);
}

void AppModel::deleteHighlightSlideAt(int position)
{
    if (isIn(_highlightSlides, position))
        _highlightSlides.removeAt(position);
    changed(HighlightSlidesLength);
}

void AppModel::addMasterSlide(const Ref<Slide>& view, int position, Announce announce)
{
    insertOrAppend(_masterSlides, view, position);
    changed(MasterSlides, announce);
}

void AppModel::update()
{
    if (hasEventListener(Event::Change))
        dispatch<UIEvent>(Event::Change, record({ { u"property"_s, _changedProperty } }));
}

void AppModel::changed(const QString& property, Announce announce)
{
    _changedProperty = property;
    if (announce == Announce::Yes)
        update();
}

} // namespace rillex::presentation
