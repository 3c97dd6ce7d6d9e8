/*
 * Shows one tooltip at a time, for the nearest component with a tooltip text at or above the
 * object under the pointer. Stage events choose the target and start a timer; show() then builds,
 * fills and places the tip, and starts the same timer again to hide it. Every way out goes through
 * hide(), which clears timer, target and tip together.
 */
#include "runtime/component/tool_tip_manager.h"

#include "runtime/component/layers.h"
#include "runtime/display/text_field.h"
#include "runtime/object/properties.h"

namespace rillex {

static constexpr double gap = 4;

void ToolTip::setText(const QString& text)
{
    if (text == _text)
        return;
    _text = text;
    // The text may be set before the children exist; createChildren() then picks it up from _text.
    if (_display)
        _display->setText(text);
    invalidateSize();
}

void ToolTip::createChildren()
{
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
    _display = addChild(make<TextField>(_text));
    _display->setAutoSize(AutoSize::Left);
    _display->setFormat({ .size = 12, .color = 0x252626 });
    _display->move(4, 2);
}

void ToolTip::measure()
{
    // Twice the offset (4, 2) that createChildren() gives the text, so the padding is equal on
    // both sides.
    setMeasuredSize(_display->width() + 8, _display->height() + 4);
}

void ToolTip::updateDisplayList(double width, double height)
{
    graphics().clear();
    graphics().beginFill(0xc8cccc);
    graphics().drawRoundRect(0, 0, width, height, 3);
    graphics().endFill();
    // Inset by 1 on each side, so the first fill remains as a border.
    graphics().beginFill(0xfafafa);
    graphics().drawRoundRect(1, 1, width - 2, height - 2, 2);
    graphics().endFill();
}

const PropertyTable& ToolTip::properties() const
{
    static const PropertyTable table(Component::properties(), { accessor<&ToolTip::text, &ToolTip::setText>(u"text"_s) });
    return table;
}

ToolTipManager& ToolTipManager::instance()
{
    static const auto manager = make<ToolTipManager>();
    return *manager;
}

void ToolTipManager::watch(Stage& stage)
{
    stage.addEventListener(PointerEvent::Over, { this, &ToolTipManager::pointerOver }, Capture::Yes);
    stage.addEventListener(PointerEvent::Down, { this, &ToolTipManager::hide }, Capture::Yes);
    stage.addEventListener(Event::PointerLeave, { this, &ToolTipManager::hide });
}

void ToolTipManager::pointerOver(PointerEvent& event)
{
    Component* found = nullptr;
    for (auto* object = event.targetAs<DisplayObject>(); object && !found; object = object->parent()) {
        auto* component = as<Component>(object);
        found = component && !component->toolTip().isEmpty() ? component : nullptr;
    }
    // Moving between parts of the same target neither restarts the delay nor closes the tip.
    if (_target == found)
        return;
    hide();
    _target = found;
    if (!found)
        return;
    // Added anew for each target; hide() takes it off again, which it can do only before _target
    // is cleared.
    found->addEventListener(Event::RemovedFromStage, { this, &ToolTipManager::hide });
    _timer.start(delay, { this, &ToolTipManager::show });
}

void ToolTipManager::show()
{
    const Ref<Component> target = _target.lock();
    // The target is held weakly and may have gone during the delay.
    if (!target || !target->stage())
        return;
    _tip = _create ? _create() : Ref<Component>(make<ToolTip>());
    topLayer(*target->stage())->addChild(_tip);
    _tip->setProperty(u"text"_s, target->toolTip());
    // The tip needs its final size now, as the placing below depends on it.
    _tip->validateNow();

    const QRectF place = target->boundsIn(target->stage());
    const double right = target->stage()->width() - _tip->width();
    const bool fits = place.bottom() + gap + _tip->height() <= target->stage()->height();
    // Centred under the target but kept on the stage: with a stage of 800, a tip of 100 and a
    // centre at 780, x is 700 instead of 730. The inner max keeps the clamp's bounds in order when
    // the tip is wider than the stage. Without room below, the tip goes above.
    _tip->move(std::floor(std::clamp(place.center().x() - _tip->width() / 2, 0.0, std::max(0.0, right))),
        std::floor(fits ? place.bottom() + gap : place.top() - gap - _tip->height()));
    _timer.start(duration, { this, &ToolTipManager::hide });
}

void ToolTipManager::hide()
{
    _timer.stop();
    if (const Ref<Component> target = _target.lock())
        target->removeEventListenersOf(this);
    _target = nullptr;
    if (_tip)
        _tip->removeFromParent();
    _tip = nullptr;
}

} // namespace rillex
