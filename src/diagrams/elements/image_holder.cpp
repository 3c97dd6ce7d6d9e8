/*
 * Puts an image into its box whenever its data is set, and can take its mask from another shape,
 * anew each time that shape's artwork is rendered.
 */
#include "diagrams/elements/image_holder.h"

#include "diagrams/model/words.h"

namespace rillex::diagrams {

ImageHolder::ImageHolder()
{
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::DoubleClick, { this, [this](Event& event) { askEditorInsteadOf(event, imageRequest()); } });
}

void ImageHolder::setData(const Xml& item)
{
    DrawShape::setData(item);
    drawImage();
}

void ImageHolder::drawImage()
{
    removeImage();
    addImageInBox(*this);
    loadImage();
}

void ImageHolder::maskBy(DrawShape& holder)
{
    _holder = &holder;
    holder.addEventListener(ArtworkRendered, { this, &ImageHolder::takeMask });
    takeMask();
}

void ImageHolder::takeMask()
{
    // The reference is weak: once the holder is gone, the last mask stays.
    if (!_holder)
        return;
    _holder->getImagePlaceHolder();
    arrMask = _holder->arrMask;
    setMask(arrMask.value(STR_PLACEHOLDER + data().attribute(PROP_ITEM_ID)).get());
}

} // namespace rillex::diagrams
