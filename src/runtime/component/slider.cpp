/*
 * Holds a number between two bounds and turns it into the place of a thumb on a track, and back.
 * Pointer and keys go through changeByUser(), which sets the value and dispatches Event::Change if
 * it differs; the plain setters dispatch nothing. Each value passes nearest(), so it keeps to
 * bounds and steps. A press follows the pointer through listeners on the stage until the release,
 * with an optional data tip above the thumb.
 */
#include "runtime/component/slider.h"

#include "runtime/component/layers.h"
#include "runtime/component/skin.h"
#include "runtime/object/properties.h"

namespace rillex {

namespace {

// A line with a knob on it.
class PlainSliderSkin : public Skin {
public:
    PlainSliderSkin()
    {
        setAcceptsPointer(false);
        _track = addChild(make<Component>());
        _thumb = addChild(make<Component>());
        _thumb->setActualSize(16, 16);
        _thumb->graphics().beginFill(0x7a7f7f);
        _thumb->graphics().drawCircle(8, 8, 8);
        _thumb->graphics().endFill();
    }

    // The thumb's x is not set by this skin; the slider does that in updateSkinDisplayList().
    DisplayObject* part(const QString& name) const override { return name == u"track"_s ? _track : name == u"thumb"_s ? _thumb : nullptr; }

protected:
    void measure() override { setMeasuredSize(100, 16); }

    void layoutContents(double width, double height) override
    {
        _track->setActualSize(width, height);
        _track->graphics().clear();
        // An invisible area over the full height, so that the track can be pressed beside its thin
        // line too.
        _track->graphics().beginFill(0, 0);
        _track->graphics().drawRect(0, 0, width, height);
        _track->graphics().endFill();
        _track->graphics().beginFill(0xc8cccc);
        // Two pixels high in the middle: at a height of 16 the line runs from 7 to 9 and the thumb
        // starts at 0.
        _track->graphics().drawRoundRect(0, std::floor(height / 2) - 1, width, 2, 1);
        _track->graphics().endFill();
        _thumb->setY(std::floor((height - _thumb->height()) / 2));
        setAlpha(currentState() == u"disabled"_s ? 0.5 : 1);
    }

private:
    Component* _track;
    Component* _thumb;
};

} // namespace

Slider::Slider()
{
    setTakesTab(true);
    addEventListener(PointerEvent::Down, { this, &Slider::press });
    addEventListener(KeyEvent::Down, { this, &Slider::keyPressed });
}

Ref<Skin> Slider::createDefaultSkin()
{
    return make<PlainSliderSkin>();
}

QStringList Slider::partNames() const
{
    return { u"track"_s, u"thumb"_s };
}

void Slider::partAdded(const QString& name, DisplayObject* part)
{
    (name == u"track"_s ? _track : _thumb) = as<Component>(part);
}

// --- The value

double Slider::nearest(double value) const
{
    // Without a usable range there are no steps to count, so the value falls back to the minimum.
    if (std::isnan(value) || _maximum <= _minimum)
        return _minimum;
    // Steps are counted from the minimum, not from zero: with a minimum of 1 and steps of 3, the
    // value 6 becomes 1 + 2 * 3 = 7.
    const double stepped = _stepSize > 0 ? _minimum + roundHalfUp((value - _minimum) / _stepSize) * _stepSize : value;
    // The clamp keeps the maximum reachable when it is not on a step: from 0 to 10 in steps of 4,
    // the value 10 rounds to 12 and comes back to 10.
    return std::clamp(stepped, _minimum, _maximum);
}

void Slider::setMinimum(double minimum)
{
    if (minimum == _minimum)
        return;
    _minimum = minimum;
    // Fits the old value to the new bounds. The display is invalidated besides, since the thumb
    // moves even if the value stays.
    setValue(_value);
    invalidateDisplayList();
}

void Slider::setMaximum(double maximum)
{
    if (maximum == _maximum)
        return;
    _maximum = maximum;
    setValue(_value);
    invalidateDisplayList();
}

void Slider::setStepSize(double size)
{
    _stepSize = size;
    setValue(_value);
}

void Slider::setValue(double value)
{
    const double kept = nearest(value);
    if (kept == _value)
        return;
    _value = kept;
    invalidateDisplayList();
}

QString Slider::formatValue(double value) const
{
    return toText(value);
}

// --- The thumb

void Slider::updateDisplayList(double width, double height)
{
    SkinnableComponent::updateDisplayList(width, height);
    // The track gets its width in the skin's own layout, so that must be done before the thumb is
    // placed by it.
    if (skin())
        skin()->validateNow();
    updateSkinDisplayList();
}

void Slider::updateSkinDisplayList()
{
    if (!_track || !_thumb)
        return;
    // The thumb's left edge can go only this far: on a track of 100 with a thumb of 16 it is 84,
    // and the value 5 of 0 to 10 puts it at 42.
    const double way = std::max(0.0, _track->width() - _thumb->width());
    const double part = _maximum > _minimum ? (_value - _minimum) / (_maximum - _minimum) : 0;
    _thumb->setX(_track->x() + way * part);
}

double Slider::valueAt(double x) const
{
    // The inverse of updateSkinDisplayList(), for the thumb's left edge. The result is not on a
    // step yet; setValue() sees to that.
    const double way = _track && _thumb ? _track->width() - _thumb->width() : 0;
    return way > 0 ? _minimum + (_maximum - _minimum) * std::clamp((x - _track->x()) / way, 0.0, 1.0) : _minimum;
}

void Slider::press(PointerEvent& event)
{
    if (!isEnabled() || !_thumb || !stage())
        return;
    // The thumb's x counts in its parent, so the pointer is brought there as well.
    const double x = _thumb->parent()->fromStage(event.stagePosition).x();
    const bool onThumb = x >= _thumb->x() && x < _thumb->x() + _thumb->width();
    // Held where it was caught, the thumb does not jump. A press on the bare track puts its middle
    // under the pointer: at 50 the left edge goes to 50 - 8 = 42.
    _grip = onThumb ? x - _thumb->x() : _thumb->width() / 2;
    stage()->addEventListener(PointerEvent::Move, { this, &Slider::drag }, Capture::Yes);
    for (const QString& type : { PointerEvent::Up, Event::Deactivate })
        stage()->addEventListener(type, { this, &Slider::endDrag }, Capture::Yes);
    if (!onThumb)
        changeByUser(valueAt(x - _grip)); // a listener may take the slider away
    showDataTip();
}

void Slider::drag(PointerEvent& event)
{
    if (!_thumb)
        return;
    changeByUser(valueAt(_thumb->parent()->fromStage(event.stagePosition).x() - _grip));
    showDataTip();
    event.requestUpdate();
}

void Slider::endDrag(Event& event)
{
    // The event still knows the stage if a listener has taken the slider away from it.
    event.currentTargetAs<Stage>()->removeEventListenersOf(this);
    if (_dataTip)
        _dataTip->removeFromParent();
    _dataTip = nullptr;
}

void Slider::changeByUser(double value)
{
    const double former = _value;
    setValue(value);
    // The thumb is brought to its new place before listeners hear of the change; drag() also needs
    // it there for the data tip.
    validateNow();
    if (_value != former)
        dispatch(Event::Change);
}

void Slider::keyPressed(KeyEvent& event)
{
    if (!isEnabled())
        return;
    // Without steps a key moves by a hundredth of the range. At a bound the value stays, and no
    // change is dispatched.
    const double step = _stepSize > 0 ? _stepSize : (_maximum - _minimum) / 100;
    if (event.key == Qt::Key_Right || event.key == Qt::Key_Up)
        changeByUser(_value + step);
    else if (event.key == Qt::Key_Left || event.key == Qt::Key_Down)
        changeByUser(_value - step);
}

void Slider::showDataTip()
{
    const DataTipFactory* factory = style(u"dataTipFactory"_s).as<DataTipFactory>();
    if (!factory || !stage() || !_thumb)
        return;
    if (!_dataTip) {
        _dataTip = factory->create();
        // Must be read before the first move below, which overwrites y.
        _dataTipOffset = _dataTip->y();
        _dataTip->setAcceptsPointer(false);
        _dataTip->setChildrenAcceptPointer(false);
        topLayer(*stage())->addChild(_dataTip);
    }
    _dataTip->setProperty(u"data"_s, formatValue(_value));
    // The new text may change the tip's width, which is needed to centre it.
    _dataTip->validateNow();
    // The tip lies in a layer of the stage and not in the slider, so thumb and slider top are both
    // converted to the stage.
    const QPointF top = _thumb->mapTo(stage(), { _thumb->width() / 2, 0 });
    _dataTip->move(std::floor(top.x() - _dataTip->width() / 2), std::floor(toStage({}).y() + _dataTipOffset));
}

const PropertyTable& Slider::properties() const
{
    static const PropertyTable table(SkinnableComponent::properties(),
        {
            accessor<&Slider::minimum, &Slider::setMinimum>(u"minimum"_s),
            accessor<&Slider::maximum, &Slider::setMaximum>(u"maximum"_s),
            accessor<&Slider::value, &Slider::setValue>(u"value"_s),
            accessor<&Slider::stepSize, &Slider::setStepSize>(u"stepSize"_s),
        });
    return table;
}

} // namespace rillex
