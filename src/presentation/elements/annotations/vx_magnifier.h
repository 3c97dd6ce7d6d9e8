#pragma once

#include "custom/view/controls/custom_shape.h"
#include "custom/view/controls/custom_sprite.h"
#include "presentation/elements/annotations/vo_magnify.h"
#include "presentation/slide/image_record.h"

namespace rillex::presentation {

class ISlide;
class MagnifyIconButton;
class MagnifyNotesCallout;

// A magnifying glass over a slide, or a picture in its place. It is as large as the slide. While it is editable, people move and
// resize the glass, and the editor is handed each change; otherwise the glass shows its notes.
class VXMagnifier : public custom::CustomSprite {
public:
    inline static const QString MAGNIFY_EDITOR = u"magnifyGlassEditor"_s; // the names of the glass and of its handle
    inline static const QString MAGNIFY_RESIZER = u"magnifyGlassResizer"_s;
    inline static const QString ZOOM_COMMIT = u"MagnifierZoomCommitEvent"_s; // for an editor's panels
    inline static const QString COMMENTS_COMMIT = u"MagnifierNotesCommitEvent"_s;
    inline static const QString ANIIMATION_COMPLETE = u"MagnifierAnimationCompleteEvent"_s;
    inline static const QString DEFAULT_MAGNIFIER_XML
        = uR"(<magnifier zoom="2" size="200" positionX="0" positionY="0" shape="" imagePath=""><notes/></magnifier>)"_s;

    VXMagnifier();
    ~VXMagnifier() override;

    const Xml& dataProvider() const { return _data; }
    void setDataProvider(const Xml& node); // it keeps a copy
    void setOwner(ISlide* slide);
    void setSource(DisplayObject* content); // captured with the next frame in which the glass shows
    const VOMagnify& voMagnify() const { return _voMagnify; }
    QPoint glassPosition() const { return _glass.topLeft(); }
    int glassSize() const { return _voMagnify.size; }
    bool isCustomImage() const { return _voMagnify.hasCustomImage(); }
    QList<ImageRecord> getImageAssets() const;

    bool isEditable() const { return _editable; }
    void setEditable(bool editable);
    void activate();
    void deactivate(); // nothing shows until it is played or activated
    void playAnimation(); // the glass grows and its notes slide in; then ANIIMATION_COMPLETE, bubbling
    void stopAnimation();

    void resize() override;
    void removeAllItems() override;

private:
    enum class Phase { Resting, Collapsed, Growing, ShowingNotes };
    enum class Drag { None, Moving, Resizing };

    void refresh();
    void setGlass(const QRect& glass);
    QRect collapsedGlass() const;
    int radius() const { return _glass.width() / 2; }
    void drawOutline(Graphics& g, int inset) const;
    void drawFrame(Graphics& g) const;
    void placeHandle();
    void placeNotes();
    bool placeNotesBeside(const QRectF& room); // false where it has none
    void glassGrown();
    void endEntrance();

    // vx_magnifier_picture.cpp
    void takeCustomPicture();
    QRect areaToCapture() const;
    void captureAgain();
    void capture();
    bool shows() const;
    void drawPicture();

    // vx_magnifier_dragging.cpp
    void beginMove() { beginDrag(Drag::Moving); }
    void beginResize() { beginDrag(Drag::Resizing); }
    void beginDrag(Drag drag);
    void pointerMoved(PointerEvent& event);
    void followPointer();
    void endDrag();
    void stopFollowingPointer();
    void commit();
    void showFloater(bool show);

    Xml _data;
    VOMagnify _voMagnify;
    Weak<ISlide> _owner;
    Weak<DisplayObject> _source;
    QRect _glass; // as it shows now
    Phase _phase = Phase::Resting;
    bool _editable;

    QImage _picture; // of the slide, or the custom picture
    QRect _captured; // the part of the slide that it holds
    QString _picturePath; // of the custom picture that was asked for last
    bool _isCaptureStale = true;
    bool _isCaptureDue = false; // with the next frame

    Drag _drag = Drag::None;
    QPointF _grabOffset;
    Weak<Stage> _dragStage;

    Ref<MagnifyNotesCallout> _notes;
    Ref<custom::CustomShape> _lens;
    Ref<custom::CustomSprite> _frame; // takes the presses
    Ref<MagnifyIconButton> _handle;
};

} // namespace rillex::presentation
