/*
 * Plays the current mood's clip behind the followed slide: follow() changes the slide and a
 * MoodsChanged event the mood, and both end in play(), which looks everything up anew.
 */
#include "viewer/mood_backdrop.h"

#include "presentation/moods/doc_moods.h"
#include "presentation/moods/moods_controller.h"

namespace rillex::viewer {

using namespace presentation;

MoodBackdrop::MoodBackdrop(QSizeF slideSize) : _slideSize(slideSize)
{
    // The controller has to exist by now; without one, a later change of mood doesn't reach this
    // backdrop.
    if (MoodsController* moods = MoodsController::current())
        moods->addEventListener(DocMoods::MoodsChanged, { this, &MoodBackdrop::play });
}

void MoodBackdrop::follow(Slide* slide)
{
    if (_slide)
        _slide->showSlideBackground(true); // a callout may show it next
    _slide = slide;
    play();
}

void MoodBackdrop::play()
{
    constexpr QSizeF drawnFor(1024, 768);
    const DocMoods* mood = MoodsController::current() ? MoodsController::current()->getDocMoodsModel() : nullptr;
    const Ref<MoodsPresentationStyle> style = mood ? mood->presentationStyle : nullptr;
    const Ref<Clip> clip = style ? style->presentationSWFContent : nullptr;
    if (childAt(0) != clip)
        removeChildren();
    if (!_slide)
        return;
    _slide->showSlideBackground(!clip);
    if (!clip)
        return;

    addChild(clip);
    // A slide 1280 wide stretches the clip by 1280 / 1024 = 1.25. Width and height scale apart, so
    // the proportions may change.
    clip->setScaleX(_slideSize.width() / drawnFor.width());
    clip->setScaleY(_slideSize.height() / drawnFor.height());
    const int position = _slide->index();
    style->applySlideColors(clip, style->getReferenceBGIndex(position), _slide.get());
    const int first = style->getMovieClipStartFrame(position);
    clip->goToAndStop(first);
    style->playAssosciatedMovieClipsFrame(clip, first);
    // The end frame is reached later, so the callback holds a Ref to this style: a new mood may
    // have taken its place by then.
    clip->playTo(style->getMovieClipEndFrame(position), { .onArrival = { this, [style, clip = clip.get()] { style->stopAssosciatedMovieClips(clip); } } });
}

} // namespace rillex::viewer
