/*
 * Keeps the node behind a control, writes edits into it and runs the entrance. An edit changes the
 * node first and then calls propertyChanged(), which subclasses extend. An entrance leads from
 * playAnimation() over motionLoaded(), and a delay if one is asked for, to startMotion(), which
 * shows the control and announces the end. Two flags, for entrance and layout, decide on
 * visibility.
 */
#include "infographics/controls/control.h"

#include "infographics/loading/zavadov_animation_loader.h"
#include "infographics/model/zavadov_data_model.h"

namespace rillex::infographics {

Control::Control()
{
    setChildrenAcceptPointer(false);
    childrenTakeTab = false;
}

void Control::setXmlData(const Xml& node)
{
    _node = node;
    preloadMotion();
}

// --- Edits

void Control::setNodeProperty(const QString& name, const QString& value)
{
    const QString onSlide = name == PROP_X ? PROP_ACTUAL_X : name == PROP_Y ? PROP_ACTUAL_Y : QString();
    // The former value has to be read before it is overwritten, as the position on the slide moves
    // by the difference: x from 10 to 25 turns an actual x of 110 into 125.
    const double former = numberOf(_node, name);
    _node.setAttribute(name, value);
    if (!onSlide.isEmpty() && _node.hasAttribute(onSlide))
        _node.setAttribute(onSlide, numberOf(_node, onSlide) + numberOf(_node, name) - former);
    propertyChanged(name);
}

void Control::setNodeProperties(const QList<XmlAttribute>& attributes)
{
    for (const auto& [name, value] : attributes)
        _node.setAttribute(name, value);
    // Overrides hear of the whole set once, under the empty name, and have to read the node for
    // what changed.
    propertyChanged(severalProperties);
}

void Control::propertyChanged(const QString& name)
{
    if (name == PROP_ANIMATE_ID)
        preloadMotion();
}

// --- For the kinds of controls

double Control::appScale()
{
    return ZavadovDataModel::instance().appScaleFactor;
}

void Control::setBox(QSizeF box)
{
    _box = box;
    // The fill has alpha 0: unseen, it gives the control a hit area as large as its box.
    graphics().redraw([box](Graphics& hitArea) {
        hitArea.beginFill(0xff0000, 0);
        hitArea.drawRect(0, 0, box.width(), box.height());
        hitArea.endFill();
    });
}

double Control::opacity() const
{
    return std::clamp(numberOf(_node, PROP_ALPHA, 1), 0.0, 1.0);
}

void Control::setAwaitsLayout(bool awaits)
{
    _awaitsLayout = awaits;
    // Either flag alone hides the control, so a finished layout does not reveal one that still
    // awaits its entrance.
    setVisible(!_awaitsEntrance && !_awaitsLayout);
}

void Control::reportDrawn()
{
    dispatch<UIEvent>(EVENT_DRAW_THUMBNAIL);
}

// --- The entrance

void Control::setAwaitsEntrance(bool awaits)
{
    _awaitsEntrance = awaits;
    setVisible(!_awaitsEntrance && !_awaitsLayout);
}

void Control::awaitEntrance()
{
    stopAnimation();
    setAwaitsEntrance(true);
}

QString Control::motionPath() const
{
    const Xml& motions = ZavadovDataModel::instance().xmlAnimationList;
    const QString named = motions.childWith(PROP_ANIMATE_ID, _node.attribute(PROP_ANIMATE_ID)).attribute(PROP_PATH);
    // An unknown id falls back to the first motion of the list.
    return named.isEmpty() ? motions.elements().value(0).attribute(PROP_PATH) : named;
}

void Control::preloadMotion() const
{
    if (const QString path = motionPath(); !path.isEmpty())
        ZavadovAnimationLoader::instance().initLoad(path);
}

double Control::entranceDelay() const
{
    constexpr double usual = 100, shortest = 20;
    const QString start = _node.attribute(PROP_ANIMATION_START);
    if (start.isEmpty() || start == STR_ONE_AFTER_ANOTHER || motionPath().isEmpty())
        return 0;
    // An empty delay gives 100, one of 5 is raised to 20, and 300 stays.
    return _node.attribute(PROP_ANIMATION_DELAY).isEmpty() ? usual : std::max(numberOf(_node, PROP_ANIMATION_DELAY), shortest);
}

void Control::playAnimation(double longestDelay)
{
    _longestDelay = longestDelay;
    _delay.stop();
    const QString path = motionPath();
    if (path.isEmpty())
        return startMotion({});
    // The listener comes before the load, so that the report cannot be missed.
    ZavadovAnimationLoader::instance().addEventListener(path, { this, &Control::motionLoaded });
    ZavadovAnimationLoader::instance().initLoad(path);
}

void Control::motionLoaded(Event& event)
{
    ZavadovAnimationLoader::instance().removeEventListener(event.type(), { this, &Control::motionLoaded });
    const Xml motion = ZavadovDataModel::instance().arrLoadedAnimation.value(event.type()).child(u"fxgmotion"_s).elements().value(0);
    const double delay = entranceDelay();
    if (!motion || delay == 0)
        return startMotion(motion);

    if (_node.attribute(PROP_ANIMATION_DELAY).isEmpty())
        _node.setAttribute(PROP_ANIMATION_DELAY, delay);
    // The caller's limit caps the wait but not the stored delay: 300 with a limit of 150 waits
    // 150.
    _delay.start(std::min(delay, _longestDelay), { this, [this, motion] { startMotion(motion); } });
}

void Control::startMotion(const Xml& motion)
{
    const Callback<> ended(this, [this] { dispatch(EVENT_END_ANIMATION); });
    setAwaitsEntrance(false);
    if (!motion)
        return _delay.start(0, ended); // not inside the call: a page full of these would nest as deep
    _motion = make<MotionPlayer>(motion, this);
    // The extra reference keeps the player alive during play(), even if a callback clears _motion.
    Ref(_motion)->play(ended);
}

void Control::stopAnimation()
{
    ZavadovAnimationLoader::instance().removeEventListenersOf(this);
    _delay.stop();
    // The member is emptied before reset(), so a nested call finds nothing to reset.
    if (const Ref<MotionPlayer> motion = std::exchange(_motion, nullptr))
        motion->reset();
    setAwaitsEntrance(false);
}

} // namespace rillex::infographics
