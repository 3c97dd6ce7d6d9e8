/*
 * Fills a design with pictures and captions, and supplies the choices that the base class leaves
 * to a family: which item a slot holds, which part times a step, and what is raised to the front.
 */
#pragma once

#include "stacks/filler/stack_loader.h"

namespace rillex::stacks {

class ImageStackLoader : public StackLoader {
public:
    ImageStackLoader() : StackLoader(ImageStackModel::instance()) {}

    void hideOverlay();

private:
    void collectHolders() override;
    void tintDesign() override;
    void tintSlot(Sprite& slotClip) override;
    // Goes by the current pass, so the answer changes with a refill.
    int itemIn(int slot) const override { return _pass.pictureIn(slot); }
    std::optional<Caption> captionOf(Caption written, const CaptionHolder& holder) const override;
    void showPictures() override;
    void loadItems() override;
    QString timingPart() const override { return u"imagePlaceholderMC"_s; }
    void moveToFront(const Step& step) override;
    int backwardStride() const override { return 1; }

    void imageLoadComplete(int item, const QImage& picture);
    void showPicture(int slot);

    // Slot N is at N - 1; null where the design lacks the holder.
    QList<Weak<Sprite>> _holders;
    QHash<int, QImage> _pictures; // by their items, counted from 1; an empty one has failed
};

} // namespace rillex::stacks
