#pragma once

#include "diagrams/elements/control.h"
#include "runtime/display/clip.h"

namespace rillex {
class ArtworkLibrary;
class Eraser;
}

namespace rillex::diagrams {

// An animated clip: a connector or an item's clip from the model's library, or a movie of a free diagram or a unique style.
// Each clip that it installs is told by EVENT_UPDATE_SWF and EVENT_UPDATE_BACKGROUND_SWF; one that can't be had is an
// empty clip, so that nobody waits for it.
class SWFLoader : public Control {
public:
    SWFLoader();
    ~SWFLoader() override;

    // Of its diagram
    QString diagramType;
    QString diagramName;
    QString defaultStyle;
    QString defaultNode;
    QString selectedDevice;
    QString selectedOrientation;
    bool hasCorporateAssets = false;
    bool backgroundSWF = false;
    Xml xmlDiagramTheme;

    void setData(const Xml& item) override;
    Clip* mcObject() const { return _clip; } // null until a movie has arrived
    void updateSWF(); // a fresh clip from the library
    void applyTint(); // the item's alpha, and the theme's colours
    int getObjectSequence(QPointF point) const; // the hit area under a point of the clip, from 0; -1 where there is none

    // Fitting. The areas lie in the parent's coordinates; the clip doesn't show in them.
    void animateElemnetProperties(const QString& kind, const std::optional<QRectF>& before = {}, const std::optional<QRectF>& after = {});
    void flipSWF();
    void drawRing(const QList<QRectF>& nodeAreas);

    // Playing. A new run replaces the one under way.
    void endFrame(int frame) { _endFrame = frame; }
    void diagramStartFrame(int frame) { _diagramStartFrame = frame; }
    void startFrame(int frame); // runs to the end frame, and tells EVENT_SWF_ANIMATION_COMPLETE
    void prevFrame(); // runs back to the end frame
    void startBackgrounSWF(int frame, Animated animated = Animated::Yes); // tells EVENT_START_DIAGRAM_ANIMATION on the way, once
    void stopFrame(); // jumps to the end frame, and tells EVENT_SWF_ANIMATION_COMPLETE
    void stopAnimation(); // the same without telling
    void showSWF(); // fades out, and in again
    void hideSWF();

private:
    bool isFree() const;
    QString moviePath() const;
    void loadMovie();
    void installMovie();
    void install(const Ref<Clip>& clip);
    void announce();
    void tintParts(const Sprite& clip);

    void stretchParts();
    void maskToBox();
    void erase(const QList<QRectF>& areas);

    bool keepsFrame(const Clip& nested, int depth) const;
    void showInParts(int frame);
    void restAt(int frame);
    void run(int from, int to, const Callback<int>& onFrame, const Callback<>& onArrival);
    void runForward();
    void fade(double alpha, double seconds, const Callback<>& then = {});

    Ref<Clip> _clip;
    Ref<ArtworkLibrary> _movie;
    Ref<Object> _movieRequest; // the answers to earlier ones do nothing
    Ref<DisplayObject> _boxMask;
    Ref<Eraser> _eraser;
    bool _isRing = false; // its cut-outs stay when the clip is replaced
    int _startFrame = 0;
    int _endFrame = 0;
    int _diagramStartFrame = 0;
    bool _isReloaded = false;
    bool _holdsDiagramBack = false;
};

} // namespace rillex::diagrams
