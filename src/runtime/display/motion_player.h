#pragma once

#include "runtime/display/display_object.h"
#include "runtime/time/ease.h"
#include "runtime/xml/xml.h"

namespace rillex {

// Plays a motion document on a display object, thirty frames a second. Frames may be fractions.
//
//     <Motion duration="18">
//         <Keyframe index="0" y="24" scale="0.8" rotation="-10" alpha="0" ease="Cubic.easeOut"/>
//         <Keyframe index="18"/>
//     </Motion>
//
// A key says how the object differs from its place: by an offset (x, y), and by a scale (also scaleX, scaleY) and a turn
// about its middle. What a key leaves out is as at rest, so the second one above is the object in its place, opaque. Its
// ease leads to the next key.
//
// The place is where somebody else put the object last: motions that follow one another never add up.
class MotionPlayer : public Object {
public:
    MotionPlayer(const Xml& motion, DisplayObject* target);

    // Shows the first key at once, and takes the object from any other motion. The player lives on until its end, which is
    // told once, also when the object is gone by then.
    void play(const Callback<>& ended = {});
    bool isPlaying() const;

    // None of these tells an end.
    void stop(); // where it is
    void finish(); // on its last key
    void reset(); // in its place

private:
    struct Key {
        double frame = 0;
        QPointF offset {};
        double scaleX = 1;
        double scaleY = 1;
        double rotation = 0;
        double alpha = 1;
        Ease ease {};
    };

    Key keyAt(double frame) const;
    void show(const Key& key);

    Weak<DisplayObject> _target;
    QList<Key> _keys;
    double _frames = 0;
    QPointF _middle; // in the object's own coordinates
};

} // namespace rillex
