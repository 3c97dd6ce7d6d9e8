#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "presentation/elements/pictures/vo_vx_image_frame.h"

namespace rillex {
class DataEvent;
}

namespace rillex::presentation {

class SimpleBorderImageFrame;

// The frame over a picture, from the catalogue of frames: rings or artwork. It offers the window that the picture shows through.
class ImageFrame : public custom::CustomSprite {
public:
    // Both bubble.
    inline static const QString FRAME_DRAW_COMPLETE = u"VXImageFrameDrawComplete"_s; // it is built, or there is none to build
    inline static const QString FRAME_RENDER_COMPLETE = u"VXImageFrameRenderomplete"_s; // after each layout

    ImageFrame();
    ~ImageFrame() override;

    void setData(const Ref<VOVXImageFrame>& frame);
    DisplayObject* uiMasker() const { return _uiMasker.get(); } // null where the frame has no window
    std::optional<QSizeF> fxgDimensions() const; // of the artwork that shows

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    void rebuild();
    void removeFrame();
    void loadArtwork();
    void artworkLoaded(DataEvent& event);
    void drawArtwork(const Xml& artwork);
    void layOutArtwork();
    void finishDrawing();

    Ref<VOVXImageFrame> _voFrame;
    Xml _entry; // of the catalogue
    Ref<EventDispatcher> _loaderFrameFxg;
    Ref<SimpleBorderImageFrame> spSimpleBorder;
    Ref<custom::CustomSprite> spFxg;
    QPointF _fxgOrigin; // of the artwork's view
    Weak<DisplayObject> _uiMasker;
};

} // namespace rillex::presentation
