#pragma once

#include "presentation/slide/slide.h"
#include "runtime/display/clip.h"

namespace rillex::viewer {

// The moving background of the document's mood. It shows behind the slide, in the place of the slide's own fill.
class MoodBackdrop : public Sprite {
public:
    explicit MoodBackdrop(QSizeF slideSize);

    void follow(presentation::Slide* slide); // plays its background; again whenever the mood changes

private:
    void play();

    QSizeF _slideSize;
    Weak<presentation::Slide> _slide;
};

} // namespace rillex::viewer
