#pragma once

#include "diagrams/elements/control.h"
#include "diagrams/elements/distortion.h"
#include "runtime/display/fade_group.h"

namespace rillex::diagrams {

// An element that may lie on a tilted surface: an item with four corners is drawn into them. Its reveal unfolds it from
// there to its whole box.
class DrawDistortShape : public Control {
public:
    DrawDistortShape();
    ~DrawDistortShape() override;

    FadeGroup* mcObject() const { return _mcObject; } // holds the artwork
    bool isDistorted() const;
    Quad tiltedCorners() const; // in its own coordinates

    // Distorts the picture where the element has one, else a snapshot of the content or of the artwork.
    void showDistortion(DisplayObject* content = nullptr);

    // In milliseconds. Each tells EVENT_END_IMAGE_ANIMATION, also where there is nothing to unfold; a new one replaces one
    // that runs. Hiding goes back by the steps of the last reveal.
    void showImageAnimation(double delay, double duration);
    void hideImageAnimation(double delay, double duration);
    void hideImageAnimationAfterDelay(); // with the last duration
    void finishImageAnimation(); // brings one that runs to its end at once, without telling

protected:
    DisplayObject* snapshot() const; // what shows in the place of distorted content

    Ref<Sprite> _imageSprite; // shows the picture
    QImage distortedBmpd; // the picture as it fills the box, at any resolution

private:
    void startTravel(double delay, double step);
    void travel(int ticks);
    void drawDistorted();

    Ref<FadeGroup> _mcObject;
    Ref<DistortObject> _snapshot;
    double _duration = 0;
    double _unfolded = 0; // 0 on the tilted surface, 1 in the box
    double _revealStep = 0;
    double _step = 0;
    int _ticksLeft = 0;
    Timer _travel;
};

} // namespace rillex::diagrams
