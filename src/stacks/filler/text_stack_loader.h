#pragma once

#include "stacks/filler/stack_loader.h"

namespace rillex::stacks {

// A step whose text has carousel words goes on after its frames, until it has shown each of them.
class TextStackLoader : public StackLoader {
public:
    TextStackLoader() : StackLoader(TextStackModel::instance()) {}

private:
    void tintDesign() override;
    void tintSlot(Sprite& slotClip) override;
    int itemIn(int slot) const override { return _pass.textIn(slot); }
    std::optional<Caption> captionOf(Caption written, const CaptionHolder& holder) const override;
    void loadItems() override { reportPlaced(); }
    QString timingPart() const override { return u"textMC"_s; }
    void moveToFront(const Step& step) override;
    int backwardStride() const override { return 2; }
    void stepBegins(int itemsShownBefore) override;
    void clipsPlay() override;
    void framesEnded() override;

    QString shownText(const QString& text) const;
    void fadeCarousel(double alpha, const Callback<>& then);
    void turnCarousel(int position);

    QStringList _words;
    int _carouselSlot = 0; // of the one that turns
};

} // namespace rillex::stacks
