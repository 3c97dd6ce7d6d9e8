#pragma once

#include "runtime/display/sprite.h"
#include "runtime/time/ease.h"

namespace rillex {

struct ClipDefinition;

// Where a layer of a clip is from one frame on. Between two keys it moves evenly, or by the ease of the earlier one.
struct ClipKey {
    int frame = 1;
    double x = 0;
    double y = 0;
    double scaleX = 1;
    double scaleY = 1;
    double rotation = 0;
    double alpha = 1;
    bool visible = true;
    bool holds = false; // until the next key
    Ease ease {};
};

// One child of a clip: a clip of its own, or a picture.
struct ClipLayer {
    QString name;
    std::shared_ptr<const ClipDefinition> clip {};
    std::function<Ref<DisplayObject>()> picture {};
    QString mask {}; // the layer that masks this one; it can't be masked itself
    QList<ClipKey> keys; // in the order of their frames
};

// What all instances of a clip share.
struct ClipDefinition {
    QString name;
    int frames = 1;
    QRectF box {}; // where there is one, nothing shows outside it
    QList<ClipLayer> layers {}; // from back to front
    qint64 objects = 1; // in an instance, at any depth
    int depth = 1;
};

struct ClipRun {
    Callback<int> onFrame {}; // after each frame that is shown on the way
    Callback<> onArrival {};
    int framesPerBeat = 1;
};

// An animation of frames, counted from 1, thirty a second whatever the screen does. A clip of more than one frame plays
// as soon as it is displayed, over and over, until it is stopped; clips inside it have playheads of their own.
//
// Children that code adds, hides or orders anew stay as they are when frames change. A layer that the frames hide does
// not count for the bounds.
class Clip : public Sprite {
public:
    explicit Clip(const std::shared_ptr<const ClipDefinition>& definition);

    int currentFrame() const { return _frame; }
    int totalFrames() const { return _definition->frames; }
    bool isPlaying() const { return _playing || _run; }
    void play();
    void stop();
    void goToAndPlay(int frame);
    void goToAndStop(int frame); // below the first frame the first, beyond the last the last
    void nextFrame() { goToAndStop(_frame + 1); }
    void previousFrame() { goToAndStop(_frame - 1); }
    // Forward or backward to a frame, or to the end that is nearest to it, also off the stage. It reports once, with a
    // beat, also when it stands there already. Any other order to the playhead ends the run without a report.
    void playTo(int frame, const ClipRun& run = {});

    // Below this clip at any depth, in the order of the tree.
    DisplayObject* descendantNamed(const QString& name) const;
    QList<DisplayObject*> descendantsContaining(const QString& partOfName) const;

    const PropertyTable& properties() const override;

private:
    void showFrame(int frame);
    void awaitBeats();

    std::shared_ptr<const ClipDefinition> _definition;
    struct Shown {
        Weak<DisplayObject> child;
        bool visible = true; // as the frames say; code may have hidden it
    };
    std::vector<Shown> _layers;
    int _frame = 0;
    std::shared_ptr<const ClipRun> _run; // of playTo()
    bool _playing = false;
    bool _awaitsBeat = false;
};

} // namespace rillex
