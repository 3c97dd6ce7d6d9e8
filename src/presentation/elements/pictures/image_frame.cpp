/*
 * Builds the frame over a picture from the catalogue entry of its id. rebuild() drops the former
 * frame, then makes either a simple border, which is ready at once, or artwork, which comes from
 * the model's store or from a loader. Each way ends in finishDrawing(), which lays the frame out
 * and reports it. A mere change of size goes through resize() and builds nothing.
 */
#include "presentation/elements/pictures/image_frame.h"

#include "charts/model/xml_loader.h"
#include "custom/events/editor_event.h"
#include "fxg/artwork.h"
#include "fxg/elements/containers.h"
#include "fxg/fxg_renderer.h"
#include "presentation/elements/pictures/simple_border_image_frame.h"
#include "presentation/model/jq_model.h"

namespace rillex::presentation {

static const QString simpleBorderId = u"simpleborderdev"_s;
static const QString strFxgMaskerName = u"placeholder1"_s;
static constexpr double numMaxFxgScale = 2;

// Searches depth first, in child order: a group is searched to its end before its next sibling,
// and the first match is the window. Null means that no part's id contains the name.
static DisplayObject* windowIn(const Sprite& container)
{
    for (const Ref<DisplayObject>& child : container.children()) {
        if (const auto* part = as<fxg::FXGPlacedElement>(child.get()); part && part->id.contains(strFxgMaskerName))
            return child;
        const auto* group = as<Sprite>(child.get());
        if (DisplayObject* window = group ? windowIn(*group) : nullptr)
            return window;
    }
    return nullptr;
}

// Where artwork begins along one side of the frame. Mirrored artwork has a negative extent.
static double placeAlong(double side, double extent, int percent)
{
    // With a side of 400 and an extent of 100, 0 percent gives -100, just outside before the
    // frame, 50 gives 150 and 100 gives 400, just outside behind it. A negative percent centres,
    // again at 150. For a mirrored extent of -100 the centre comes out at 250, from where the
    // artwork runs back to 150.
    return percent > -1 ? std::trunc((std::trunc(side) + extent) * percent / 100) - extent : std::trunc((side - extent) / 2);
}

ImageFrame::ImageFrame() = default;

ImageFrame::~ImageFrame() = default;

void ImageFrame::createChildren()
{
    CustomSprite::createChildren();
    rebuild();
}

void ImageFrame::setData(const Ref<VOVXImageFrame>& frame)
{
    _voFrame = frame;
    rebuild();
}

std::optional<QSizeF> ImageFrame::fxgDimensions() const
{
    return spFxg ? std::optional(spFxg->rectBounds().size()) : std::nullopt;
}

void ImageFrame::rebuild()
{
    // This comes first so that a loader still at work for the former frame can no longer deliver
    // into the new one.
    removeFrame();
    const bool isWanted = initialized && _voFrame && _voFrame->isValidFrame();
    _entry = isWanted ? JQModel::instance().xmlImageFrames.childWith(u"id"_s, _voFrame->frameID) : Xml();
    // An id that the catalogue lacks ends here too, even that of the simple border.
    if (!_entry)
        return finishDrawing();
    if (_voFrame->frameID.toLower() != simpleBorderId)
        return loadArtwork();
    spSimpleBorder = addChild(make<SimpleBorderImageFrame>());
    spSimpleBorder->setData(_voFrame);
    _uiMasker = spSimpleBorder->uiMasker();
    finishDrawing();
}

void ImageFrame::removeFrame()
{
    if (_loaderFrameFxg)
        std::exchange(_loaderFrameFxg, nullptr)->removeEventListenersOf(this);
    releaseChildren(this);
    spSimpleBorder = nullptr;
    spFxg = nullptr;
    _uiMasker = nullptr;
}

void ImageFrame::loadArtwork()
{
    const QString path = _entry.attribute(u"fxg"_s);
    if (const Xml known = JQModel::instance().getImageFrameFxg(path))
        return drawArtwork(known);
    const auto loader = make<charts::XMLLoader>();
    _loaderFrameFxg = loader;
    loader->rootPath = JQModel::instance().getProjectResourcePath();
    loader->addEventListener(charts::XMLLoader::XML_LOAD_COMPLETE, { this, &ImageFrame::artworkLoaded });
    loader->loadAsset(loader->rootPath + path);
    // The frame is still empty here, so this lays out no artwork; finishDrawing() follows once the
    // artwork has come.
    resize();
}

void ImageFrame::artworkLoaded(DataEvent& event)
{
    _loaderFrameFxg = nullptr;
    JQModel::instance().storeImageFrameFxg(_entry.attribute(u"fxg"_s), event.data.toXml());
    drawArtwork(event.data.toXml());
}

void ImageFrame::drawArtwork(const Xml& artwork)
{
    const auto holder = make<custom::CustomSprite>();
    const auto renderer = make<fxg::FXGRenderer>();
    renderer->renderElement(artwork, holder);
    // Artwork that yields no graphic leaves neither a sprite nor a window, but the drawing is
    // still reported as finished.
    if (fxg::Graphic* graphic = renderer->graphic()) {
        spFxg = addChild(holder);
        _uiMasker = windowIn(*spFxg);
        // Artwork that declares no size has one when it is drawn.
        const Callback<> measure(spFxg.get(), [this, graphic] {
            const QRectF view = fxg::viewOf(*graphic);
            _fxgOrigin = view.topLeft();
            spFxg->setSize(view.width(), view.height());
            layOutArtwork();
        });
        measure();
        renderer->addEventListener(fxg::FXGRenderer::EVENT_DRAW_COMPLETE, [measure](Event&) { measure(); });
    }
    finishDrawing();
}

void ImageFrame::finishDrawing()
{
    // Listeners to the events sent below may release this frame; the reference keeps it alive
    // until the method ends.
    const Ref<ImageFrame> alive = this;
    resize();
    dispatch<custom::EditorEvent>(FRAME_DRAW_COMPLETE, Value(), Bubbles::Yes);
}

void ImageFrame::resize()
{
    if (!isValidSize() || !initialized)
        return;
    if (spSimpleBorder)
        spSimpleBorder->setSize(unscaledWidth, unscaledHeight);
    layOutArtwork();
    dispatch(FRAME_RENDER_COMPLETE, Bubbles::Yes);
}

void ImageFrame::layOutArtwork()
{
    // An empty size would make the divisions below divide by zero.
    if (!spFxg || spFxg->rectBounds().isEmpty())
        return;
    VOVXImageFrame& frame = *_voFrame;
    frame.fxgWidth = spFxg->width();
    frame.fxgHeight = spFxg->height();

    // A scaleFxg of 50 gives a share of 1, which just fits the frame; 100 gives twice that. For
    // artwork of 100 by 100 in a frame of 400 by 200, a share of 1 means 4 across and 2 down, so
    // inShape is 2. With "hscale" set the width takes 4 instead and the artwork is stretched.
    const double share = frame.scaleFxg / 100.0 * numMaxFxgScale;
    const double acrossFrame = share * unscaledWidth / frame.fxgWidth;
    const double downFrame = share * unscaledHeight / frame.fxgHeight;
    const double inShape = std::min(acrossFrame, downFrame);
    const double scaleX = (_entry.flag(u"hscale"_s) ? acrossFrame : inShape) * (frame.flipFxgHorizontal ? -1 : 1);
    const double scaleY = (_entry.flag(u"vscale"_s) ? downFrame : inShape) * (frame.flipFxgVertical ? -1 : 1);
    const QPointF place(placeAlong(unscaledWidth, std::trunc(frame.fxgWidth * scaleX), frame.xPosFxg),
        placeAlong(unscaledHeight, std::trunc(frame.fxgHeight * scaleY), frame.yPosFxg));
    const QPointF middle(std::trunc(frame.fxgWidth / 2) * scaleX, std::trunc(frame.fxgHeight / 2) * scaleY);

    // Points pass through these steps from last to first: the artwork's origin goes to zero, then
    // it is scaled, turned about its scaled middle and moved to its place.
    QTransform matrix = QTransform::fromTranslate(place.x() + middle.x(), place.y() + middle.y());
    matrix.rotate(frame.rotateFxg).translate(-middle.x(), -middle.y()).scale(scaleX, scaleY).translate(-_fxgOrigin.x(), -_fxgOrigin.y());
    spFxg->setMatrix(matrix);
}

void ImageFrame::removeAllItems()
{
    removeFrame();
    _voFrame = nullptr;
    CustomSprite::removeAllItems();
}

} // namespace rillex::presentation
