#pragma once

#include "presentation/moods/moods_presentation_style.h"

namespace rillex::presentation {

// Plays a mood's background for a player, which puts it behind its slide.
class MoodBackground : public Sprite {
public:
    enum class Entrance { Skip, Play };

    // The background of a drawn slide at a position, in its colours and its size, in the place of the slide's own. Where the slide
    // has no mood or a picture behind it, or the mood no background, nothing shows and the slide has its own again.
    void show(Slide& slide, int position, Entrance entrance = Entrance::Play);
};

} // namespace rillex::presentation
