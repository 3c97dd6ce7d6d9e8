/*
 * Builds a tree of children from a shared definition and moves them by keyframes. Looped playing
 * and playTo() each advance from a callback on Beats, and both end in showFrame(), which computes
 * each layer's place from its keys. The two exclude each other: play() drops a run, and playTo()
 * stops the loop first. The rest searches the tree below the clip by name.
 */
#include "runtime/display/clip.h"

#include "runtime/object/properties.h"
#include "runtime/time/beats.h"

namespace rillex {

Clip::Clip(const std::shared_ptr<const ClipDefinition>& definition) : _definition(definition)
{
    setName(definition->name);
    if (!definition->box.isEmpty())
        setClipRect(definition->box);
    QHash<QString, std::size_t> placeByName;
    for (const ClipLayer& layer : definition->layers) {
        Ref<DisplayObject> child;
        if (layer.clip)
            child = make<Clip>(layer.clip);
        else
            child = layer.picture ? layer.picture() : make<Sprite>();
        child->setName(layer.name);
        // Of layers with the same name, the first is the one that a mask name finds.
        if (!layer.name.isEmpty() && !placeByName.contains(layer.name))
            placeByName.insert(layer.name, _layers.size());
        _layers.push_back({ addChild(child) });
    }
    // A second pass, since a mask may lie in a later layer than the one it masks.
    for (std::size_t i = 0; i < _layers.size(); ++i) {
        const auto mask = placeByName.constFind(definition->layers.at(qsizetype(i)).mask);
        if (mask != placeByName.cend() && definition->layers.at(qsizetype(*mask)).mask.isEmpty()) // no chains of masks
            _layers[i].child->setMask(_layers[*mask].child.get());
    }
    addEventListener(Event::AddedToStage, { this, [this](Event&) {
                                               if (_playing)
                                                   awaitBeats();
                                           } });
    showFrame(1);
    if (definition->frames > 1)
        play();
}

void Clip::play()
{
    _run = nullptr;
    if (totalFrames() < 2)
        return;
    _playing = true;
    // Off the stage only the flag is set; the AddedToStage listener starts the beats later.
    if (stage())
        awaitBeats();
}

void Clip::stop()
{
    _playing = false;
    _run = nullptr;
}

void Clip::playTo(int frame, const ClipRun& run)
{
    stop();
    _run = std::make_shared<const ClipRun>(run);
    // The callback knows its run by the shared pointer: once stop(), play() or another playTo()
    // changes _run, it returns false and ends without reporting.
    Beats::add(this, [this, own = _run, target = std::clamp(frame, 1, totalFrames())] {
        // The handlers called below may release the last reference to the clip.
        const Ref<Clip> alive(this);
        if (_run == own && _frame != target) {
            const int stride = std::max(1, own->framesPerBeat);
            // The step is cut at the target: from 3 to 10 with a stride of 3, the frames are 6, 9
            // and 10.
            showFrame(_frame + std::clamp(target - _frame, -stride, stride));
            own->onFrame(_frame);
        }
        // Checked again because onFrame may have given the playhead another order.
        if (_run != own || _frame != target)
            return _run == own;
        // Cleared before the report, so that onArrival can start a new run without it being wiped
        // here.
        _run = nullptr;
        own->onArrival();
        return false;
    });
}

void Clip::awaitBeats()
{
    // A second callback would double the speed. After stop() the old one lasts until its next
    // beat, and a play() before then simply carries on with it.
    if (std::exchange(_awaitsBeat, true))
        return;
    Beats::add(this, [this] {
        if (_playing && stage())
            showFrame(_frame < totalFrames() ? _frame + 1 : 1);
        else
            _awaitsBeat = false;
        return _awaitsBeat;
    });
}

void Clip::goToAndPlay(int frame)
{
    showFrame(frame);
    play();
}

void Clip::goToAndStop(int frame)
{
    stop();
    showFrame(frame);
}

// With keys at frames 1 and 5, frame 3 gives time 0.5, so without an ease x from 0 to 100 is at
// 50. What is not mixed, such as visible, stays as in the earlier key.
static ClipKey between(const ClipKey& from, const ClipKey& to, int frame)
{
    const double time = double(frame - from.frame) / (to.frame - from.frame);
    const double part = from.ease ? from.ease(time) : time;
    const auto mix = [part](double one, double other) { return one + (other - one) * part; };
    ClipKey key = from;
    key.x = mix(from.x, to.x);
    key.y = mix(from.y, to.y);
    key.scaleX = mix(from.scaleX, to.scaleX);
    key.scaleY = mix(from.scaleY, to.scaleY);
    key.rotation = mix(from.rotation, to.rotation);
    key.alpha = mix(from.alpha, to.alpha);
    return key;
}

// Before its first key a layer is as at that key.
static ClipKey keyAt(const QList<ClipKey>& keys, int frame)
{
    // Needs at least one key, and keys sorted by frame. The key found lies after the frame and its
    // predecessor doesn't, so between() never divides by zero.
    const auto next = std::find_if(keys.cbegin(), keys.cend(), [frame](const ClipKey& key) { return key.frame > frame; });
    if (next == keys.cbegin())
        return keys.first();
    const ClipKey& current = *(next - 1);
    return next == keys.cend() || current.holds ? current : between(current, *next, frame);
}

void Clip::showFrame(int frame)
{
    const int shown = std::clamp(frame, 1, totalFrames());
    if (shown == _frame)
        return;
    // _frame is 0 only until the constructor shows frame 1; that one time, layers with a single
    // key are placed too.
    const bool first = _frame == 0;
    _frame = shown;
    for (std::size_t i = 0; i < _layers.size(); ++i) {
        const QList<ClipKey>& keys = _definition->layers.at(qsizetype(i)).keys;
        DisplayObject* child = _layers[i].child.get();
        // A layer that never moves belongs to the code that placed it.
        if (!child || keys.isEmpty() || (keys.size() == 1 && !first))
            continue;
        const ClipKey key = keyAt(keys, shown);
        child->move(key.x, key.y);
        child->setScaleX(key.scaleX);
        child->setScaleY(key.scaleY);
        child->setRotation(key.rotation);
        child->setAlpha(key.alpha);
        // Only a change in what the frames say touches the child, so one hidden by code stays
        // hidden while its keys remain visible.
        if (std::exchange(_layers[i].visible, key.visible) != key.visible) {
            child->setVisible(key.visible);
            child->setMeasuredWhileHidden(false);
        }
    }
}

// Visits a parent before its children. A false from visit ends only the current level; the levels
// above go on with their next child.
static void collect(const Sprite& container, const std::function<bool(DisplayObject*)>& visit)
{
    for (const Ref<DisplayObject>& child : container.children()) {
        if (!visit(child))
            return;
        if (const auto* inner = as<Sprite>(child.get()))
            collect(*inner, visit);
    }
}

DisplayObject* Clip::descendantNamed(const QString& name) const
{
    DisplayObject* found = nullptr;
    collect(*this, [&](DisplayObject* object) {
        if (!found && object->name() == name)
            found = object;
        // Stays false once something is found, so each outer level stops as well.
        return !found;
    });
    return found;
}

QList<DisplayObject*> Clip::descendantsContaining(const QString& partOfName) const
{
    QList<DisplayObject*> found;
    collect(*this, [&](DisplayObject* object) {
        if (object->name().contains(partOfName))
            found.append(object);
        return true;
    });
    return found;
}

const PropertyTable& Clip::properties() const
{
    // Setting "frame" goes through goToAndStop(), so it also ends playing and any run.
    static const PropertyTable table(Sprite::properties(), { accessor<&Clip::currentFrame, &Clip::goToAndStop>(u"frame"_s) });
    return table;
}

} // namespace rillex
