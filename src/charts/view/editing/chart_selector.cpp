/*
 * Keeps two frames, one for the watched object and one for the selected one, and draws each as a
 * dotted line. A setter stores the object in its Frame, asks it through Selectable for a rectangle
 * in this sprite's coordinates and hands the result to draw(). Selecting also drops the watched
 * object, after the former selection has been told.
 */
#include "charts/view/editing/chart_selector.h"

#include "charts/model/chart_model.h"
#include "charts/view/controls/text_field_sprite.h"

namespace rillex::charts {

// Complete in this file alone, so other code can name the type but cannot make one.
class ChartSelector::SingletonLock {};

ChartSelector& ChartSelector::instance()
{
    static const SingletonLock lock;
    static auto* const selector = new ChartSelector(&lock);
    return *selector;
}

ChartSelector::ChartSelector(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use ChartSelector.instance"_s);
    _selectLayer = addChild(make<Sprite>());
}

void ChartSelector::Frame::take(Object* item)
{
    object = item;
    // Without this strong reference the weak one could expire as soon as the caller lets go.
    kept = as<DisplayObject>(item) ? nullptr : item;
    if (!item)
        rect = {};
}

void ChartSelector::setSelectedItem(Object* item)
{
    Ref<Object> next = item;
    if (const Ref<Object> former = _selected.object.lock(); former && former != next) {
        const auto* shown = as<DisplayObject>(item);
        // Only an item that had a parent before deselect() and has none afterwards is given up.
        // One that was unattached from the start, or is no display object, is still selected.
        const bool wasShown = shown && shown->parent();
        // Emptied before deselect(), so that a call back into the selector does not deselect the
        // former item a second time.
        _selected.take(nullptr);
        if (auto* selectable = as<Selectable>(former))
            selectable->deselect(as<Selectable>(item));
        if (wasShown && !shown->parent()) // an edit has ended, and the host has built the chart anew
            next = nullptr;
    }
    setWatchingItem(nullptr);
    setInitSelectedItem(next);
}

void ChartSelector::setInitSelectedItem(Object* item)
{
    _selected.take(item);
    updateSelectorSize();
}

void ChartSelector::updateSelectorSize()
{
    const Ref<Object> item = _selected.object.lock();
    if (auto* selectable = as<Selectable>(item))
        _selected.rect = selectable->selectedIn(*this).value_or(_selected.rect);
    draw(_selected, bool(_selected.object), 1);
}

void ChartSelector::setWatchingItem(Object* item)
{
    // The same item again changes nothing. Null always goes on, since it has to hide the frame.
    if (item && _watched.object == item)
        return;
    _watched.take(item);
    if (auto* selectable = as<Selectable>(item))
        _watched.rect = selectable->watchedIn(*this).value_or(_watched.rect);
    draw(_watched, item && _selected.object != item, 0.6);
}

bool ChartSelector::textEditMode() const
{
    return as<TextFieldSprite>(selectedItem());
}

// The frame takes the slide's zoom back, so that its dashes are the same on every screen.
void ChartSelector::draw(Frame& frame, bool shows, double alpha)
{
    if (!frame.line)
        frame.line = addChildAt(make<DottedLine>(), 0);
    const ChartModel& model = ChartModel::instance();
    const auto* element = as<DisplayObject>(model.slideElement.get());
    const double zoom = model.editorInstance && model.slideNavigatorScale ? model.slideNavigatorScale() : 1;
    const QPointF scale = element ? QPointF(element->scaleX(), element->scaleY()) * zoom : QPointF();
    // This also keeps a zero scale out of the divisions below.
    frame.line->setVisible(shows && scale.x() > 0 && scale.y() > 0);
    if (!frame.line->isVisible())
        return;
    frame.line->move(frame.rect.x(), frame.rect.y());
    frame.line->setScaleX(1 / scale.x());
    frame.line->setScaleY(1 / scale.y());
    frame.line->w = frame.rect.width() * scale.x();
    frame.line->h = frame.rect.height() * scale.y();
    frame.line->setAlpha(alpha);
    frame.line->drawDottedLine();
}

} // namespace rillex::charts
