/*
 * Turns a wheel of rows by finger and mouse wheel and selects the item it comes to rest on. The
 * position counts in rows and may lie between two. A tap, a throw and the notches all end in
 * roll(), a tween of the rows' "position"; when it completes, rest() either selects the item and
 * dispatches Event::Change or rolls on to one that can be chosen. SpinnerContainer puts several
 * such lists side by side and keeps them across skins.
 */
#include "runtime/component/spinner_list.h"

#include "runtime/component/group.h"
#include "runtime/component/skin.h"
#include "runtime/display/device.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"
#include "runtime/time/clock.h"
#include "runtime/time/tween.h"

namespace rillex {

static constexpr double rollSeconds = 0.5;
static constexpr double spinThreshold = 4; // pixels at 160 dots per inch

namespace {

class PlainSpinnerSkin : public Skin {
public:
    PlainSpinnerSkin() : _rows(addChild(make<SpinnerRows>())) { setAcceptsPointer(false); }
    DisplayObject* part(const QString& name) const override { return name == u"dataGroup"_s ? _rows : nullptr; }

protected:
    void measure() override { setMeasuredSize(_rows->preferredWidth(), _rows->preferredHeight()); }
    void layoutContents(double width, double height) override { _rows->setActualSize(width, height); }

private:
    SpinnerRows* _rows;
};

class PlainContainerSkin : public Skin {
public:
    PlainContainerSkin()
    {
        const auto layout = make<LineLayout>(LineLayout::Direction::Horizontal, 0);
        layout->align = layout->alignAlong = 0.5;
        _group = addChild(make<Group>(layout));
        // Added after the group, so the band lies over the lists and tints their middle row.
        _band = addChild(make<Shape>());
        setAcceptsPointer(false);
    }

    DisplayObject* part(const QString& name) const override { return name == u"contentGroup"_s ? _group : nullptr; }

protected:
    void measure() override { setMeasuredSize(_group->preferredWidth(), _group->preferredHeight()); }

    void layoutContents(double width, double height) override
    {
        _group->setActualSize(width, height);
        _band->graphics().clear();
        _band->graphics().beginFill(0x000000, 0.08);
        // 32 pixels high around the middle: at a height of 200 it runs from 84 to 116.
        _band->graphics().drawRect(0, std::floor(height / 2) - 16, width, 32);
        _band->graphics().endFill();
    }

private:
    Group* _group;
    Shape* _band;
};

} // namespace

SpinnerList::SpinnerList()
{
    setTakesTab(true);
    addEventListener(PointerEvent::Down, { this, &SpinnerList::press });
    addEventListener(PointerEvent::Wheel, { this, &SpinnerList::wheel });
}

Ref<Skin> SpinnerList::createDefaultSkin()
{
    return make<PlainSpinnerSkin>();
}

QStringList SpinnerList::partNames() const
{
    return { u"dataGroup"_s };
}

void SpinnerList::partAdded(const QString&, DisplayObject* part)
{
    _rows = as<SpinnerRows>(part);
    if (!_rows)
        return;
    // The list keeps items, mode and index itself, because they can be set before there is a skin.
    // New rows get them all here.
    _rows->setItems(_items);
    _rows->setEndless(_endless);
    _rows->setPosition(_selectedIndex);
}

void SpinnerList::setItems(const SpinnerItems& items)
{
    _items = items;
    if (_rows)
        _rows->setItems(items);
}

void SpinnerList::setEndless(bool endless)
{
    _endless = endless;
    if (_rows)
        _rows->setEndless(endless);
}

void SpinnerList::setSelectedIndex(int index)
{
    if (index == _selectedIndex)
        return;
    // Not checked against the items, so the index can be set before they are; selectedItem() gives
    // an empty value while it is out of range. No Event::Change comes from here.
    _selectedIndex = index;
    if (_rows) {
        stopTweens(_rows.get());
        _rows->setPosition(index);
    }
}

Value SpinnerList::selectedItem() const
{
    return _selectedIndex >= 0 && _selectedIndex < _items.count ? _items.at(_selectedIndex) : Value();
}

// --- Turning the wheel

void SpinnerList::press(PointerEvent& event)
{
    if (!_rows || !stage() || !isEnabled())
        return;
    // The press catches a wheel that still turns, and the drag starts from where it was caught.
    stopTweens(_rows.get());
    _pressedAt = _lastY = _rows->fromStage(event.stagePosition).y();
    _positionAtPress = _rows->position();
    _lastTime = Clock::now();
    _velocity = 0;
    _dragging = false;
    stage()->addEventListener(PointerEvent::Move, { this, &SpinnerList::drag }, Capture::Yes);
    for (const QString& type : { PointerEvent::Up, Event::Deactivate })
        stage()->addEventListener(type, { this, &SpinnerList::endDrag }, Capture::Yes);
}

void SpinnerList::drag(PointerEvent& event)
{
    if (!_rows)
        return;
    const double y = _rows->fromStage(event.stagePosition).y();
    // Measured on the stage, since the threshold is in pixels of the screen, while the rows turn
    // by the way in their own coordinates.
    const double moved = event.stagePosition.y() - _rows->toStage({ 0, _pressedAt }).y();
    if (!_dragging && std::abs(moved) < Device::current().pixels(spinThreshold))
        return;
    _dragging = true;
    const double now = Clock::now();
    if (now > _lastTime) {
        // In rows a millisecond, with the newest move weighted by 0.6. A finger going up raises
        // the position, hence the minus: 16 pixels up in 10 milliseconds with rows of 32 give
        // 0.05, so 0.03 from rest.
        _velocity = _velocity * 0.4 - (y - _lastY) / _rows->rowHeight() / (now - _lastTime) * 0.6;
        _lastY = y;
        _lastTime = now;
    }
    // Reckoned from the press: 48 pixels up with rows of 32 turn the wheel by 1.5 rows.
    _rows->setPosition(_positionAtPress - (y - _pressedAt) / _rows->rowHeight());
    event.requestUpdate();
}

// A tap on a row brings it to the middle; a throw lets the wheel run on.
void SpinnerList::endDrag(Event& event)
{
    event.currentTargetAs<Stage>()->removeEventListenersOf(this);
    if (!_rows)
        return;
    if (!_dragging) {
        roll(_rows->indexAtY(_pressedAt));
        return;
    }
    // No moves come from a resting finger, so after 100 milliseconds the old speed does not count.
    const bool rested = Clock::now() - _lastTime > 100;
    // The ease-out starts at three times its mean speed, so a third of speed times duration goes
    // on smoothly. At 0.03 rows a millisecond that is 0.03 * 500 / 3 = 5 rows; from 2.3 the wheel
    // goes to 7.8 rounded down, a whole row.
    roll(std::floor(_rows->position() + (rested ? 0 : _velocity * rollSeconds * 1000 / 3) + 0.5));
}

// A row for each notch, also for those that come while it still turns. Fine ones, as of a touchpad, add up.
void SpinnerList::wheel(PointerEvent& event)
{
    if (!_rows || !isEnabled())
        return;
    event.preventDefault();
    _notches += event.delta;
    // Cuts toward zero, so both directions behave alike. Three deltas of 0.4 add up to 1.2: one
    // row turns and 0.2 waits for the next event.
    const double whole = std::trunc(_notches);
    _notches -= whole;
    // While the wheel turns, a notch counts from its goal and not from where it is. On the way
    // from 3.4 to 5, a delta of -1 goes to 6; counted from the position it would go back to 4.
    if (whole != 0)
        roll((isTweening(_rows.get()) ? _rollsTo : std::floor(_rows->position() + 0.5)) - whole);
}

void SpinnerList::roll(double position)
{
    // An endless wheel may run past either end. For an empty list the inner maximum keeps the
    // upper bound at 0, since clamp needs bounds in order.
    if (!_endless)
        position = std::clamp(position, 0.0, std::max(0.0, _items.count - 1.0));
    // Noted for wheel(), which adds to it, and for finishRoll(), which jumps to it.
    _rollsTo = position;
    tween(_rows.get(), rollSeconds, { { u"position"_s, position } }, { .ease = ease::powerOut(3), .onComplete = { this, &SpinnerList::rest } });
}

void SpinnerList::finishRoll()
{
    if (!_rows || !isTweening(_rows.get()))
        return;
    stopTweens(_rows.get());
    _rows->setPosition(_rollsTo);
    // Called by hand, since the tween was stopped before it could complete, and the selection is
    // made there.
    rest();
}

// The wheel does not stay on an item that can't be chosen: it goes back to the nearest one that can.
void SpinnerList::rest()
{
    if (!_rows)
        return;
    const int index = _rows->indexAt(_rows->position());
    const auto isAllowed = [this](int item) { return _items.at(item)[u"enabled"_s] != Value(false); };
    // Looks outward from the row in the middle, the earlier neighbour first. If items 3 and 2
    // can't be chosen, it tries 3, 2, 4 and takes 4. It does not look past the ends, and if no
    // item can be chosen the selection stays.
    for (int distance = 0; index >= 0 && distance < _items.count; ++distance) {
        for (const int candidate : { index - distance, index + distance }) {
            if (candidate < 0 || candidate >= _items.count || !isAllowed(candidate))
                continue;
            if (distance > 0) {
                // Rolls by the difference, because the position of an endless wheel need not equal
                // the index. If position 13 shows item 3, candidate 4 lies at 14. When that roll
                // completes, rest() runs again and selects it.
                roll(std::floor(_rows->position() + 0.5) + candidate - index);
            } else if (candidate != _selectedIndex) {
                // Set before the dispatch, so that listeners already read the new item.
                _selectedIndex = candidate;
                dispatch(Event::Change);
            }
            return;
        }
    }
}

// --- Side by side

Ref<Skin> SpinnerContainer::createDefaultSkin()
{
    return make<PlainContainerSkin>();
}

QStringList SpinnerContainer::partNames() const
{
    return { u"contentGroup"_s };
}

void SpinnerContainer::partAdded(const QString&, DisplayObject* part)
{
    auto* group = as<Group>(part);
    // Lists that were added before the skin came, or that stood in a former one, enter the group
    // in the order they were added.
    for (const Ref<SpinnerList>& list : std::as_const(_lists)) {
        if (group)
            group->addElement(list);
    }
}

void SpinnerContainer::addList(const Ref<SpinnerList>& list)
{
    _lists.append(list);
    // Without a skin the list only waits in _lists until partAdded() places it.
    if (auto* group = skin() ? as<Group>(skin()->part(u"contentGroup"_s)) : nullptr)
        group->addElement(list);
}

} // namespace rillex
