/*
 * Puts pictures into the numbered slots of a design's clip and decides which words their captions
 * show. The base class drives it: holders are collected first, then the pictures are requested,
 * and each answer is kept by its item. A picture is shown at once if a slot holds its item in the
 * current pass; otherwise it waits until a refill calls for it. The holders have to be collected
 * before a picture is shown, because they are looked up by slot.
 */
#include "stacks/filler/image_stack_loader.h"

#include "runtime/display/bitmap.h"
#include "stacks/filler/boxed_picture.h"
#include "stacks/model/stack_data.h"

namespace rillex::stacks {

static const QString pictureName = u"image"_s;

void ImageStackLoader::hideOverlay()
{
    if (DisplayObject* overlay = mcObject() ? mcObject()->childNamed(u"overlayMC"_s) : nullptr)
        overlay->setVisible(false);
}

void ImageStackLoader::tintDesign()
{
    look.applyBGShapeColor(*mcObject(), Effects::AlsoWhereGlobal);
}

void ImageStackLoader::tintSlot(Sprite& slotClip)
{
    look.applySlotColor(slotClip, Effects::AlsoWhereOwn);
}

// An audience never sees the prompt, and a holder with a colour key has none.
std::optional<Caption> ImageStackLoader::captionOf(Caption written, const CaptionHolder& holder) const
{
    // This literal counts as no text, so from here on such an entry goes the way of an empty one.
    if (written.text == u"Enter Text")
        written.text.clear();
    if (!holder.hasColorKey() && (mode == StackMode::Preview || (written.text.isEmpty() && !isAnimationPlaying)))
        written.text = _model.STR_PROMPT_TEXT;
    written.fittedText = written.text;
    // While editing, an empty text gives no caption, which lets the caller hide the slot. A
    // preview gets a caption even for an empty text.
    return mode == StackMode::Edit && written.text.isEmpty() ? std::nullopt : std::optional(written);
}

// --- Pictures

void ImageStackLoader::collectHolders()
{
    _holders.clear();
    for (int slot = 1; slot <= swfNodeLength(); ++slot) {
        _holders.append(holderIn(timingPart(), u"imagePlaceholder"_s, slot));
        if (_holders.last())
            _holders.last()->setChildrenAcceptPointer(false);
    }
}

void ImageStackLoader::loadItems()
{
    const XmlList entries = entriesOf(_data, pictureList);
    _pictures.clear();
    // With no entries no answer will ever come, so the report is made here.
    if (entries.isEmpty())
        reportPlaced();
    for (int item = 1; item <= entries.size(); ++item)
        StackAssetsLoader(_model).loadPicture(entries[item - 1], { this, [this, item](const QImage& picture) { imageLoadComplete(item, picture); } });
}

void ImageStackLoader::imageLoadComplete(int item, const QImage& picture)
{
    // A failed picture is stored too, otherwise the count below would never reach the number of
    // items.
    _pictures.insert(item, picture);
    if (const int slot = slotOf(item - 1); slot && !picture.isNull()) {
        showPicture(slot);
        // The step plays again from its start frame, so that the late picture is seen in it from
        // the beginning.
        restartRunningStep();
    }
    if (_pictures.size() == itemCount())
        reportPlaced();
}

void ImageStackLoader::showPictures()
{
    for (int slot = 1; slot <= swfNodeLength(); ++slot)
        showPicture(slot);
}

void ImageStackLoader::showPicture(int slot)
{
    Sprite* holder = _holders[slot - 1].get();
    if (!holder)
        return;
    // The box belongs to the slot, the picture and its entry to the item that the slot holds in
    // this pass. An item without a picture hides the slot's part.
    const QImage picture = _pictures.value(itemIn(slot));
    holder->parent()->setVisible(!picture.isNull());
    if (picture.isNull())
        return;

    const Xml box = templateOf(_data, pictureList, slot - 1);
    const Xml entry = entriesOf(_data, pictureList).value(itemIn(slot) - 1);
    // A slot is filled again with each pass, so the former picture goes first.
    holder->removeChild(holder->childNamed(pictureName));
    holder->addChildAt(make<Bitmap>(generateBitmap(picture, entry, { box.number(PROP_W), box.number(PROP_H) })), 0)->setName(pictureName);
    tintSlot(*holder->parent());
}

// A number lies above its picture.
void ImageStackLoader::moveToFront(const Step& step)
{
    Clip& clip = *mcObject();
    const auto raise = [&](const QString& name, int top) {
        if (Clip* before = sequence().hasZOrder() ? part(name, step.node - 1) : nullptr)
            clip.setChildIndex(before, step.imageZOrder);
        if (Clip* own = part(name, step.node))
            clip.setChildIndex(own, top);
    };
    // With 12 children and numbers, the picture goes to index 10 and then the number to 11;
    // without numbers the picture goes to 11.
    raise(timingPart(), clip.childCount() - (numberDataOption() ? 2 : 1));
    if (numberDataOption())
        raise(u"numberTextMC"_s, clip.childCount() - 1);
}

} // namespace rillex::stacks
