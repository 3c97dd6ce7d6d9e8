/*
 * Shows one picture, still or animated, under a frame whose window masks it. redrawChildren()
 * creates the picture's sprite and the frame; until then a picture or frame that is set is kept
 * but not shown. resize() works out the content box, and draw() then paints by the scale type. A
 * frame may finish later than the picture, so frameDrawn() sets the mask again when it does.
 * Layout and masking both end in tellRendered(), which tells listeners that the view has changed.
 */
#include "presentation/elements/pictures/slide_image.h"

#include "custom/model/editor_xml_constants.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "presentation/elements/pictures/image_frame.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "runtime/asset/gif_player.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::presentation {

using Scale = custom::EditorXMLConstants;

static constexpr int byClip = -1; // a scale type
static constexpr int intRatioW = 4; // of the content box, as far as the view allows
static constexpr int intRatioH = 3;
static constexpr int intToolbarGap = 20;
static constexpr double wideRatio = 1.33;
static constexpr double lateReportMilliseconds = 200;

static QString joined(std::initializer_list<double> numbers)
{
    QStringList texts;
    for (const double number : numbers)
        texts.append(toText(number));
    return texts.join(u',');
}

static void fill(Graphics& g, const Paint& paint, const QRectF& area)
{
    g.beginFill(paint);
    g.drawRect(area.x(), area.y(), area.width(), area.height());
    g.endFill();
}

SlideImage::SlideImage()
{
    setChildrenAcceptPointer(false);
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::DoubleClick, { this, &SlideImage::openEditor });
    addEventListener(ImageFrame::FRAME_DRAW_COMPLETE, { this, &SlideImage::frameDrawn });
}

SlideImage::~SlideImage() = default;

void SlideImage::redrawChildren()
{
    // The two children are made once and together, the frame added last so that it lies over the
    // picture.
    if (!uiImage) {
        uiImage = addChild(make<charts::CustomSprite>());
        uiFrame = make<ImageFrame>();
        uiFrame->setVisible(isValidFrame());
        uiFrame->setData(_voFrame);
        addChild(uiFrame);
    }
    resize();
}

void SlideImage::removeAllItems()
{
    CustomSprite::removeAllItems();
    uiImage = nullptr;
    uiFrame = nullptr;
    _gifPlayer = nullptr;
    _bmpdSource = {};
    _gifByteArray.clear();
}

// --- The picture

void SlideImage::setBmpdSource(const QImage& picture)
{
    _bmpdSource = picture;
    updateFrameDisplay();
    resize();
}

void SlideImage::setScaleTypeIndex(int index)
{
    // The same index again draws nothing.
    if (std::exchange(_scaleTypeIndex, index) != index)
        draw();
}

void SlideImage::setFilterType(const QString& filter)
{
    _filterType = filter.isEmpty() ? u"none"_s : filter;
}

void SlideImage::resize()
{
    if (!isValidSize())
        return;
    const int width = toInteger(unscaledWidth);
    const int height = std::max(0, toInteger(unscaledHeight - (_isEditable ? scaled(intToolbarGap) : 0)));
    // A wide view of 800 by 700 without a frame gets a box of 800 by min(700, 600) = 600. With a
    // valid frame, or when the view is taller than wide, the box keeps the full height.
    const bool isWide = width > height && !isValidFrame(); // a frame is as large as the view
    const QSize box(width, isWide ? std::min(height, toInteger(double(width) * intRatioH / intRatioW)) : height);
    _rectContent = QRect({}, box);
    if (uiImage) {
        uiImage->place(_rectContent);
        uiImage->setClipRect(QRectF({}, box));
        // The frame takes the whole view, while the picture's sprite is clipped to the box.
        uiFrame->setSize(unscaledWidth, unscaledHeight);
    }
    draw();
    tellRendered();
}

void SlideImage::draw()
{
    drawHitArea();
    if (!uiImage)
        return;
    uiImage->graphics().redraw([this](Graphics& g) {
        // The return comes inside the redraw, so a missing picture leaves the sprite empty instead
        // of showing the former one.
        if (!isValidSize() || _bmpdSource.isNull())
            return;
        _imageBounds = joined({ 0, 0, unscaledWidth, unscaledHeight });
        if (!playGif())
            drawPicture(g);
    });
}

bool SlideImage::playGif()
{
    // The player is opened once and then kept. Bytes that yield no player give false, so the still
    // picture is drawn and the next draw tries them again.
    if (!_gifPlayer && !_gifByteArray.isEmpty()) {
        _gifPlayer = GifPlayer::open(_gifByteArray);
        if (_gifPlayer)
            addChild(_gifPlayer);
    }
    return bool(_gifPlayer);
}

void SlideImage::drawPicture(Graphics& g)
{
    // Tiles cover the whole view, ignore the box and leave the stored clip as it is.
    if (_scaleTypeIndex == Scale::valueImageRepeatFill)
        return fill(g, ImagePaint { .image = _bmpdSource }, { 0, 0, unscaledWidth, unscaledHeight });
    // A clip that cannot be read falls through to the placing below, where byClip has the scale 1.
    if (const auto stored = _scaleTypeIndex == byClip ? placeOfImageClip(_imageClip) : std::nullopt)
        return fill(g, ImagePaint { _bmpdSource, *stored, false, true }, stored->mapRect(QRectF({}, ownSize(_bmpdSource))));

    // A picture of 200 by 100 fitted into a box of 400 by 300 has the scale min(2, 3) = 2. It is
    // drawn at 400 by 200 from 0, 50, and the clip becomes 0, 50, 2, 2, in the order x, y and the
    // two scales.
    const double scale = scaleOfPicture();
    const QSizeF picture = ownSize(_bmpdSource);
    const QSizeF drawn(std::trunc(picture.width() * scale), std::trunc(picture.height() * scale));
    QPoint place(toInteger((_rectContent.width() - drawn.width()) / 2), toInteger((_rectContent.height() - drawn.height()) / 2));
    // At its actual size a picture larger than the box would start at a negative place; held at 0
    // it shows its top left part.
    if (_scaleTypeIndex == Scale::valueImageScaleActual)
        place = { std::max(0, place.x()), std::max(0, place.y()) };
    fill(g, ImagePaint { _bmpdSource, QTransform(scale, 0, 0, scale, place.x(), place.y()), false, true }, { place, drawn });
    _imageClip = joined({ double(place.x()), double(place.y()), scale, scale });
}

double SlideImage::scaleOfPicture() const
{
    const QSizeF picture = ownSize(_bmpdSource);
    const double across = _rectContent.width() / picture.width();
    const double down = _rectContent.height() / picture.height();
    switch (_scaleTypeIndex) {
    case Scale::valueImageScaleFitToScreen:
        return std::min(across, down);
    case Scale::valueImageScaleStretch: // covers the view, not the box
        // A picture of 200 by 100 has the ratio 2 and takes its scale from the view's height; one
        // of 100 by 100 takes it from the width.
        return picture.width() / picture.height() >= wideRatio ? unscaledHeight / picture.height() : unscaledWidth / picture.width();
    case Scale::valueImageScaleFitToWidth:
        return across;
    case Scale::valueImageScaleFitToHeight:
        return down;
    default:
        return 1;
    }
}

void SlideImage::updateImage()
{
    // A second report follows the ones sent at once below. The check is needed because the
    // children may have been removed while it waited.
    callLater(lateReportMilliseconds, { this, [this] {
                                           if (uiImage)
                                               tellRendered();
                                       } });
    resize();
    applyMask();
}

void SlideImage::tellRendered()
{
    dispatch(ImageFrame::FRAME_RENDER_COMPLETE, Bubbles::Yes);
}

// --- The frame

void SlideImage::setDataProvider(const Xml& image)
{
    // Without image data the present frame is applied once more.
    setVoFrame(image ? VOVXImageFrame::read(image) : _voFrame);
    resize();
}

void SlideImage::setArrFrameDetails(const Ref<Record>& details)
{
    _arrFrameDetails = details;
    _voFrame = make<VOVXImageFrame>();
    if (!details)
        return;
    setVoFrame(VOVXImageFrame::read(*details));
    resize();
}

void SlideImage::setVoFrame(const Ref<VOVXImageFrame>& frame)
{
    _voFrame = frame;
    updateFrameDisplay();
}

void SlideImage::updateFrameProperties(Record* details) const
{
    if (!details)
        return;
    // Emptied first, so that details which named a frame before do not keep its id when there is
    // no valid frame now.
    details->set(Constants::STR_ATTRIBUTE_FRAME_ID, u""_s);
    if (isValidFrame())
        _voFrame->write(*details);
}

void SlideImage::updateFrameDisplay()
{
    // setSize() and setData() send events whose listeners may drop uiFrame; this reference keeps
    // it alive meanwhile.
    const Ref<ImageFrame> frame = uiFrame;
    if (!frame)
        return;
    frame->setSize(unscaledWidth, unscaledHeight);
    frame->setVisible(isValidFrame());
    frame->setData(_voFrame);
    // For artwork still being loaded the window is null here, so the picture shows unmasked until
    // frameDrawn() runs.
    applyMask();
}

void SlideImage::frameDrawn(Event& event)
{
    // The event stops at this view; those above it hear the report from applyMask() instead.
    event.stopImmediatePropagation();
    applyMask();
}

void SlideImage::applyMask()
{
    // uiFrame needs no check of its own, since it is made and dropped together with uiImage. A
    // hidden frame takes the mask away, so the picture shows in full.
    if (uiImage)
        uiImage->setMask(uiFrame->isVisible() ? uiFrame->uiMasker() : nullptr);
    tellRendered();
}

// --- With an editor

void SlideImage::setIsEditable(bool editable)
{
    _isEditable = editable;
    // The room kept for the toolbar depends on this flag, so the box has to be worked out anew.
    resize();
}

void SlideImage::pasteClipboardData(const custom::VOPasteClipboard& clipboard)
{
    // The clipboard is checked before first() is called, and without an editor nothing is pasted.
    if (HostEditor* editor = JQModel::instance().main().editorInstance(); editor && clipboard.isValidImageData())
        editor->addImage(clipboard.arrBitmaps.first().imagePath);
}

void SlideImage::openEditor()
{
    if (HostEditor* editor = JQModel::instance().main().editorInstance())
        editor->showImageEditorPopup();
}

} // namespace rillex::presentation
