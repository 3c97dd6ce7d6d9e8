/*
 * Turns presses on a track and drags of a thumb into a value that is snapped to steps and kept
 * within bounds. valueAt and positionOf convert between track positions and values, using the
 * thumb range that resize works out. Both the press and the drag go through setValue, which also
 * updates the thumb's label and place. Moves of a drag raise VALUE_CHANGING, while VALUE_CHANGE
 * follows a press or a finished drag.
 */
#include "custom/view/controls/hslider/h_slider_sprite.h"

#include "custom/events/editor_event.h"
#include "custom/model/editor_style_model.h"
#include "custom/view/controls/hslider/h_slider_thumb_sprite.h"

namespace rillex::custom {

HSliderSprite::HSliderSprite()
    : CustomSprite(Input::On, Input::On),
      _voStyle(EditorStyleModel::instance().style(EditorStyle::voSlider)),
      intTrackH(scaled(2)),
      intThumbSize(scaled(16)),
      intExpandedThumbSize(scaled(24))
{
}

void HSliderSprite::createChildren()
{
    CustomSprite::createChildren();
    spTrack = addChild(make<CustomSprite>(Input::On));
    spTrack->enableHandCursorMode();
    spThumb = addChild(make<HSliderThumbSprite>());
    spThumb->setLabel(toText(value()));
    spThumb->setSize(intExpandedThumbSize, intExpandedThumbSize);
    // Both children must exist by now, as resize checks only the track before it moves the thumb
    // too.
    resize();
    spTrack->addEventListener(PointerEvent::Down, { this, &HSliderSprite::trackPressed });
    spThumb->addEventListener(HSliderThumbSprite::THUMB_DRAG_BEGIN, { this, &HSliderSprite::dragBegins });
    spThumb->addEventListener(HSliderThumbSprite::THUMB_DRAGGING, { this, &HSliderSprite::dragGoesOn });
    spThumb->addEventListener(HSliderThumbSprite::THUMB_DRAG_COMPLETE, { this, &HSliderSprite::dragEnds });
}

// --- The value

void HSliderSprite::setMinimum(double minimum)
{
    _minimum = minimum;
    // Pulls the stored value into the new bounds: with the defaults, a minimum of 10 turns 0 into
    // 10. The thumb and its label follow only at the next setValue or resize.
    _value = validValue(_value);
}

void HSliderSprite::setMaximum(double maximum)
{
    _maximum = maximum;
    _value = validValue(_value);
}

void HSliderSprite::setValue(double value)
{
    _value = validValue(_boolForceInteger ? std::trunc(value) : value);
    if (spThumb)
        spThumb->setLabel(toText(_value));
    resize();
}

double HSliderSprite::validValue(double value) const
{
    // NaN would slip through the comparisons below, so it becomes the minimum.
    if (std::isnan(value))
        return _minimum;
    return std::max(std::min(nearestStep(value), _maximum), _minimum);
}

// Steps with a fraction are counted in whole units of their last digit, so that no sum of fractions drifts.
double HSliderSprite::nearestStep(double value) const
{
    double step = _stepSize;
    double unit = 1;
    if (step != std::floor(step)) {
        // Adding 1 puts a digit before the point, and the digits after it set the unit. A step of
        // 0.25 gives "1.25", so unit is 100 and step becomes 25.
        const QString digits = toText(1 + step);
        unit = std::pow(10, digits.size() - 1 - digits.indexOf(u'.'));
        step = roundHalfUp(step * unit);
    }
    // Without a positive step there is nothing to snap to. The value goes back as it is, and
    // validValue still clamps it.
    if (!(step > 0) || !std::isfinite(value))
        return value;
    const double range = (_maximum - _minimum) * unit;
    const double way = unit == 1 ? value - _minimum : roundHalfUp((value - _minimum) * unit);
    const double lower = std::max(0.0, std::floor(way / step) * step);
    // The last step may be shorter, as it ends at the maximum. From 0 to 10 in steps of 4, 9.5
    // lies between 8 and 10 and snaps to 10, while 8.5 goes back to 8. A value exactly halfway
    // goes up.
    const double upper = std::min(range, std::floor((way + step) / step) * step);
    const double snapped = way - lower >= (upper - lower) / 2 ? upper : lower;
    return snapped / unit + _minimum;
}

double HSliderSprite::valueAt(double trackPosition) const
{
    // Before a layout, or when the slider is too narrow, the range is not positive and the value
    // stays, which also avoids a division by zero.
    return intThumbRange > 0 ? trackPosition / intThumbRange * (_maximum - _minimum) + _minimum : _value;
}

int HSliderSprite::positionOf(double value) const
{
    // The thumb's origin is its middle, so the result is offset by half a thumb. With a range of
    // 200, a half size of 12 and bounds of 0 and 100, the value 25 lands at 62.
    const int position = toInteger((value - _minimum) / (_maximum - _minimum) * intThumbRange + intHalfThumbSize);
    return std::max(intHalfThumbSize, std::min(position, toInteger(unscaledWidth - intHalfThumbSize)));
}

// --- The pointer

void HSliderSprite::trackPressed()
{
    // The inner max keeps the upper limit from falling below 0, since std::clamp requires ordered
    // limits.
    const double candidate = valueAt(std::clamp(toInteger(pointerPosition().x() - intHalfThumbSize), 0, std::max(0, intThumbRange)));
    if (candidate == value())
        return;
    setValue(candidate);
    dispatch<EditorEvent>(VALUE_CHANGE);
}

void HSliderSprite::dragBegins()
{
    // Keeps the thumb from jumping to the pointer. With the thumb at 62, the pointer at 65 and a
    // half size of 12 the offset is 15, so a move to 75 gives track position 60.
    numDragOffsetX = toInteger(pointerPosition().x() - spThumb->x() + intHalfThumbSize);
    numOldValue = value();
}

void HSliderSprite::dragGoesOn()
{
    setValue(valueAt(pointerPosition().x() - numDragOffsetX));
    dispatch<EditorEvent>(VALUE_CHANGING);
}

void HSliderSprite::dragEnds()
{
    // Compares with the value at the start of the drag, so a thumb brought back to its old place
    // raises no VALUE_CHANGE.
    const double former = std::exchange(numOldValue, value());
    if (value() != former)
        dispatch<EditorEvent>(VALUE_CHANGE);
}

// --- Looks

void HSliderSprite::resize()
{
    if (spTrack && isValidSize()) {
        // These two come first, because positionOf below relies on both.
        intHalfThumbSize = toInteger(intExpandedThumbSize * 0.5);
        intThumbRange = toInteger(unscaledWidth - 2 * intHalfThumbSize);
        spTrack->move(intHalfThumbSize, toInteger((unscaledHeight - intTrackH) * 0.5));
        spTrack->setSize(intThumbRange, intTrackH);
        spThumb->move(positionOf(value()), toInteger(spTrack->y() + intTrackH * 0.5));
    }
    draw();
}

void HSliderSprite::draw()
{
    graphics().redraw([this](Graphics& g) {
        // An invisible fill over the whole area, so that the pointer also meets the slider beside
        // the track.
        g.beginFill(0xffffff, 0);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
    if (!spTrack)
        return;
    spTrack->graphics().redraw([this](Graphics& g) {
        g.beginFill(0xffffff, 0); // easier to hit than the thin bar
        // Centres the hit area on the bar: with sizes of 16 and 2 it reaches from -7 to 9.
        g.drawRect(0, -toInteger((intThumbSize - intTrackH) * 0.5), spTrack->width(), intThumbSize);
        g.beginFill(_voStyle.borderColor);
        g.drawRect(0, 0, spTrack->width(), intTrackH);
        g.endFill();
    });
}

void HSliderSprite::removeAllItems()
{
    CustomSprite::removeAllItems();
    // Null references make resize and draw skip the children until createChildren runs again.
    spTrack = nullptr;
    spThumb = nullptr;
}

} // namespace rillex::custom
