// How clips move: connectors and item clips by their catalogue, movies by the description of the animation.
#include "diagrams/data/items.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/playback/diagram_animation.h"
#include "runtime/time/tween.h"

namespace rillex::diagrams {

static const QString start = u"start"_s;

// Null for an empty item as well as for one whose element is no clip, so callers need a single
// test.
SWFLoader* DiagramAnimation::clipOf(const Xml& item) const
{
    return item ? as<SWFLoader>(_settings.elementOf(item)) : nullptr;
}

void DiagramAnimation::showAtRest(SWFLoader& clip)
{
    // A fade still under way would go on changing the alpha that is set next.
    stopTweens(&clip);
    clip.setAlpha(clip.data().number(PROP_ALPHA, 1));
    clip.setVisible(true);
}

void DiagramAnimation::stopClips()
{
    // Looks at the clips themselves and not at the step's waits, and so also finds loops that were
    // started without a follower.
    for (const Xml& item : thoseWith(playedItems(), PROP_TYPE, STR_SWF)) {
        if (SWFLoader* clip = clipOf(item); clip && clip->mcObject() && clip->mcObject()->isPlaying())
            clip->stopAnimation();
    }
}

// Without "then" the clip runs unawaited; with an empty callback the step waits for it though
// nothing follows. The listener is added before the clip starts, so that an end told at once is
// still heard. With animation off, "from" plays no part.
void DiagramAnimation::runClip(SWFLoader& clip, int from, int to, const std::optional<Callback<>>& then)
{
    if (then)
        _step.await(clip, EVENT_SWF_ANIMATION_COMPLETE, { .finish = { &clip, &SWFLoader::stopAnimation }, .then = *then });
    clip.endFrame(to);
    if (_settings.boolAnimation)
        clip.startFrame(from);
    else
        clip.stopFrame();
}

// --- Connectors and item clips

// A ring has no node to lead to, and so enters with its loop.
void DiagramAnimation::playSegment(const Xml& item, Segment segment, const Callback<>& then)
{
    // With start "1,20" and loop "60", the entrance runs from 1 to 20 and the loop of an entered
    // clip from 20 to 60. A ring, not yet entered, runs from 1 to 60 in one go.
    SWFLoader* clip = clipOf(item);
    if (!clip)
        return then();
    const Xml design = DiagramDataModel::instance().xmlAnimateElement.childWith(PROP_NAME, item.attribute(PROP_NAME));
    const int first = toInteger(entryOf(design.attribute(start), 0));
    const int entered = toInteger(entryOf(design.attribute(start), 1));
    const int looped = toInteger(entryOf(design.attribute(u"loop"_s)));
    // A clip in the middle of a fade does not count as entered, even while it can still be seen.
    const bool hasEntered = segment == Segment::Loop && clip->isVisible() && clip->alpha() > 0 && !isTweening(clip);
    if (hasEntered && !_settings.boolAnimation)
        return;

    showAtRest(*clip);
    // With animation off even a loop ends at the entered frame, 20 in the example, where the clip
    // is complete.
    const int last = segment == Segment::Loop && _settings.boolAnimation ? looped : entered;
    runClip(*clip, hasEntered ? entered : first, last, then ? std::optional(then) : std::nullopt);
}

// --- Movies

SWFLoader* DiagramAnimation::placedMovieOf(const Xml& entry)
{
    const Xml item = metadata().childWith(PROP_ANIMATE_ID, entry.attribute(PROP_ANIMATE_ID));
    SWFLoader* movie = clipOf(item);
    if (!movie)
        return nullptr;
    // Item positions refer to the diagram's own size, which is centred in the component: 800 wide
    // around a diagram of 600 leaves a margin of 100, so an x of 50 becomes 150.
    const QSizeF margin = (_settings.size - QSizeF(_settings.data.integer(PROP_W), _settings.data.integer(PROP_H))) / 2;
    movie->move(margin.width() + item.integer(PROP_X), margin.height() + item.integer(PROP_Y));
    movie->setVisible(true);
    return movie;
}

// One frame for each node, or one for all.
int DiagramAnimation::frameOfNode(const QString& frames) const
{
    // For "10,20,30" the index stays within 0 to 2: a _nodeCount of -1 gives 10, and node 5 gives
    // 30. A single "10" serves every node.
    return toInteger(entryOf(frames, std::clamp(_nodeCount, 0, int(frames.count(u',')))));
}

void DiagramAnimation::playMovies(const XmlList& entries, Span which)
{
    for (const Xml& entry : entries) {
        // An entry's first child describes showing, its second hiding; where the wanted one is
        // missing, the movie is left alone.
        const Xml span = entry.elements().value(which == Span::Show ? 0 : 1);
        if (SWFLoader* movie = span ? placedMovieOf(entry) : nullptr)
            runClip(*movie, frameOfNode(span.attribute(start)), frameOfNode(span.attribute(u"End"_s)), Callback<>());
    }
}

void DiagramAnimation::rewindMovies(const XmlList& entries, Animated animated)
{
    for (const Xml& entry : entries) {
        SWFLoader* movie = placedMovieOf(entry);
        if (!movie)
            continue;
        // The frame from which showing starts is the end frame here, the reverse of playMovies().
        // It has to be set before the clip is told to move.
        movie->endFrame(frameOfNode(entry.elements().value(0).attribute(start)));
        if (animated == Animated::Yes && _settings.boolAnimation)
            movie->prevFrame();
        else
            movie->stopAnimation();
    }
}

} // namespace rillex::diagrams
