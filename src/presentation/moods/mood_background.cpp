/*
 * Shows a mood's clip behind a slide and hides the slide's own background meanwhile. The clip
 * belongs to the mood's style, so successive calls work on the same one: each sizes it, hides the
 * other backgrounds, tints its parts and rewinds them before it runs the frames of the position.
 * Where there is no clip, the slide's own background comes back.
 */
#include "presentation/moods/mood_background.h"

#include "presentation/model/document_constants.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide.h"

namespace rillex::presentation {

static void showOnly(const MoodsPresentationStyle& style, Clip& root, int background)
{
    // For types other than "swap", getRootMovieClip() answers the root itself for each number, and
    // hiding that would hide the whole background.
    for (int other = 1; other <= style.maxReferenceBGCount(); ++other) {
        if (Clip* timeline = style.getRootMovieClip(&root, other); timeline && timeline != &root)
            timeline->setVisible(other == background);
    }
}

static void run(Clip& clip, int first, int last, MoodBackground::Entrance entrance)
{
    if (entrance == MoodBackground::Entrance::Skip)
        return clip.goToAndStop(last);
    clip.goToAndStop(first);
    clip.playTo(last);
}

// A picture or its master's ground would cover the mood's.
static bool keepsOwnGround(const Slide& slide)
{
    const SlideElement* host = slide.getSlideElement(Constants::STR_NODE_BACKGROUND);
    const SlideBackground* ground = host ? host->background() : nullptr;
    const Slide* master = slide.getMasterSlide();
    return (ground && !(ground->bmpd.isNull() && ground->bmpdPattern.isNull()))
        || (master && master->getSlideElement(Constants::STR_NODE_BACKGROUND));
}

void MoodBackground::show(Slide& slide, int position, Entrance entrance)
{
    const Ref<MoodsPresentationStyle> style = slide.moodsModel() && !keepsOwnGround(slide) ? slide.moodsModel()->presentationStyle : nullptr;
    Clip* root = style ? style->presentationSWFContent.get() : nullptr;
    const int background = style ? style->getReferenceBGIndex(position) : 0;
    Clip* timeline = root ? style->getRootMovieClip(root, background) : nullptr;
    // Comes before the early return, so that the clip of an earlier call goes even when nothing
    // replaces it.
    removeChildren();
    slide.showSlideBackground(!timeline);
    if (!timeline)
        return;

    addChild(root);
    root->stop();
    root->setMeasuredWidth(slide.width());
    root->setMeasuredHeight(slide.height());
    showOnly(*style, *root, background);
    style->applySlideColors(root, background, &slide);
    style->resetAssociatedMovieClipTimeLine(root);

    // Masks run their own timelines from end to end, while the root runs just the frames of the
    // position.
    if (style->type == MoodsPresentationStyle::Mask) {
        for (Clip* mask : style->associatedParts(root))
            run(*mask, 1, mask->totalFrames(), entrance);
    }
    run(*timeline, style->getMovieClipStartFrame(position), style->getMovieClipEndFrame(position), entrance);
}

} // namespace rillex::presentation
