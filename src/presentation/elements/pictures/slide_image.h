#pragma once

#include "charts/view/controls/custom_sprite.h"
#include "presentation/elements/pictures/vo_vx_image_frame.h"
#include "presentation/slide/element_view.h"

namespace rillex::presentation {

class ImageFrame;

// A picture on a slide, placed in its box by a scale type, with a frame or without. It is handed a picture that is loaded
// already, and tells ImageFrame::FRAME_RENDER_COMPLETE after each layout.
class SlideImage : public charts::CustomSprite, public ClipboardView {
public:
    SlideImage();
    ~SlideImage() override;

    void redrawChildren(); // makes its layers, and lays them out

    const QImage& bmpdSource() const { return _bmpdSource; }
    void setBmpdSource(const QImage& picture);
    const QByteArray& gifByteArray() const { return _gifByteArray; }
    void setGifByteArray(const QByteArray& bytes) { _gifByteArray = bytes; } // from the next drawing on, it plays in the picture's place

    // One of EditorXMLConstants, or -1: as the clip says.
    int scaleTypeIndex() const { return _scaleTypeIndex; }
    void setScaleTypeIndex(int index);
    const QString& imageClip() const { return _imageClip; } // "x,y,scaleX,scaleY"; drawing by a scale type writes it
    void setImageClip(const QString& clip) { _imageClip = clip; }
    const QString& imageBounds() const { return _imageBounds; } // "0,0,width,height" when it was last drawn
    const QString& filterType() const { return _filterType; } // only kept
    void setFilterType(const QString& filter);
    const QRect& rectContent() const { return _rectContent; }

    // The frame: from an "image" node, from a record of the same attributes, or as it is.
    void setDataProvider(const Xml& image);
    Record* arrFrameDetails() const { return _arrFrameDetails; }
    void setArrFrameDetails(const Ref<Record>& details);
    VOVXImageFrame* voFrame() const { return _voFrame; }
    void setVoFrame(const Ref<VOVXImageFrame>& frame);
    bool isValidFrame() const { return _voFrame && _voFrame->isValidFrame(); }
    void updateFrameProperties(Record* details) const;
    void updateFrameDisplay();

    void setIsEditable(bool editable); // leaves room for an editor's toolbar
    void updateImage();
    void pasteClipboardData(const custom::VOPasteClipboard& clipboard) override;

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override { redrawChildren(); }

private:
    void draw();
    bool playGif();
    void drawPicture(Graphics& g);
    double scaleOfPicture() const;
    void frameDrawn(Event& event);
    void applyMask();
    void tellRendered();
    void openEditor();

    QImage _bmpdSource;
    QByteArray _gifByteArray;
    int _scaleTypeIndex = -1;
    QString _imageClip;
    QString _imageBounds;
    QString _filterType = u"none"_s;
    QRect _rectContent;
    Ref<VOVXImageFrame> _voFrame;
    Ref<Record> _arrFrameDetails;
    bool _isEditable = false;

    Ref<charts::CustomSprite> uiImage;
    Ref<ImageFrame> uiFrame;
    Ref<DisplayObject> _gifPlayer;
};

} // namespace rillex::presentation
