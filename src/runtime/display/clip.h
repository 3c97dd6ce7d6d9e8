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
    QString mask {}; // the layer that masks this one
    QList<ClipKey> keys; // in the order of their frames
};

// What all instances of a clip share.
struct ClipDefinition {
    QString name;
    int frames = 1;
    QSizeF size {}; // where there is one, nothing shows outside it
    QList<ClipLayer> layers; // from back to front
};

// An animation of frames, counted from 1, thirty a second whatever the screen does. A clip of more than one frame plays
// as soon as it is displayed, over and over, until it is stopped; clips inside it have playheads of their own.
//
// Children that code adds, hides or orders anew stay as they are when frames change.
class Clip : public Sprite {
public:
    explicit Clip(const std::shared_ptr<const ClipDefinition>& definition);

    int currentFrame() const { return _frame; }
    int totalFrames() const { return _definition->frames; }
    bool isPlaying() const { return _playing; }
    void play();
    void stop() { _playing = false; }
    void goToAndPlay(int frame);
    void goToAndStop(int frame); // below the first frame the first, beyond the last the last
    void nextFrame() { goToAndStop(_frame + 1); }
    void previousFrame() { goToAndStop(_frame - 1); }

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
    bool _playing = false;
    bool _awaitsBeat = false;
};

} // namespace rillex
