#include "stacks/filler/text_stack_loader.h"

#include "runtime/time/tween.h"
#include "stacks/filler/caption_text.h"
#include "stacks/model/stack_data.h"

namespace rillex::stacks {

static const QString carouselFade = u"carousel"_s;

void TextStackLoader::tintDesign()
{
    look.applyBGShapeColor(*mcObject(), Effects::OnlyOnWhite);
    look.applyShapeColor(*mcObject(), Effects::OnlyOnWhite);
}

void TextStackLoader::tintSlot(Sprite& slotClip)
{
    look.applySlotColor(slotClip, Effects::OnlyOnWhite);
}

// An audience never sees the prompt.
QString TextStackLoader::shownText(const QString& text) const
{
    if (!text.isEmpty() && text != u"Enter Text")
        return text;
    return isAnimationPlaying ? QString() : _model.STR_PROMPT_TEXT;
}

std::optional<Caption> TextStackLoader::captionOf(Caption written, const CaptionHolder& holder) const
{
    const QString words = written.design.attribute(PROP_CAROSEL_TEXT);
    const QString ending = written.design.attribute(PROP_ENDING_TEXT);
    written.fittedText = shownText(written.text);
    if (!holder.hasColorKey())
        written.fittedText = mode == StackMode::Preview ? _model.STR_PROMPT_TEXT : written.fittedText + words + ending;
    written.text = shownText(words.isEmpty() ? written.text + ending : written.text);
    written.hasExtras = true;
    return written;
}

void TextStackLoader::moveToFront(const Step& step)
{
    if (Clip* own = part(timingPart(), step.node))
        mcObject()->setChildIndex(own, mcObject()->childCount() - 1);
}

// Here all clips in the parts set out with a step, also those that don't follow it.
void TextStackLoader::clipsPlay()
{
    for (const Ref<DisplayObject>& part : mcObject()->children()) {
        const auto* partClip = as<Clip>(part.get());
        for (const Ref<DisplayObject>& child : partClip ? partClip->children() : QList<Ref<DisplayObject>>()) {
            if (auto* inner = as<Clip>(child.get()); inner && inner->isPlaying())
                inner->goToAndPlay(_frame);
        }
    }
}

// --- The carousel

// What has been shown has turned already, also where a loop or a start from behind has written it anew.
void TextStackLoader::stepBegins(int itemsShownBefore)
{
    stopTweens(this, carouselFade);
    if (TextField* field = captionHolder(std::exchange(_carouselSlot, 0)).carousel())
        field->setAlpha(1);

    if (!boolAnimation && !animateFromLast) // then none has turned
        return;
    const XmlList entries = entriesOf(_data, textList);
    for (int slot = 1; slot <= swfNodeLength(); ++slot) {
        const QStringList words = carouselWordsOf(entries.value(itemIn(slot) - 1));
        if (itemIn(slot) <= itemsShownBefore && !words.isEmpty() && captionHolder(slot).carousel())
            captionHolder(slot).showCarouselWord(words.last());
    }
}

void TextStackLoader::framesEnded()
{
    _carouselSlot = slotOf(itemOfStep());
    _words = carouselWordsOf(entriesOf(_data, textList).value(itemOfStep()));
    if (_words.isEmpty() || !captionHolder(_carouselSlot).carousel())
        return reportStepEnded();
    turnCarousel(1);
}

// The field is looked for each time: a new theme writes another one.
void TextStackLoader::fadeCarousel(double alpha, const Callback<>& then)
{
    const Callback<double> fade(this, [this, alpha](double part) {
        if (TextField* field = captionHolder(_carouselSlot).carousel())
            field->setAlpha(alpha > 0 ? part : 1 - part);
    });
    tweenSteps(this, carouselFade, 1, fade, { .onComplete = then });
}

// The step has ended as soon as the last word begins to appear.
void TextStackLoader::turnCarousel(int position)
{
    fadeCarousel(0, { this, [this, position] {
                         if (const CaptionHolder& holder = captionHolder(_carouselSlot); holder.carousel() && position < _words.size())
                             holder.showCarouselWord(_words[position]);
                         if (position < _words.size() - 1)
                             return fadeCarousel(1, { this, [this, position] { turnCarousel(position + 1); } });
                         fadeCarousel(1, {});
                         reportStepEnded();
                     } });
}

} // namespace rillex::stacks
