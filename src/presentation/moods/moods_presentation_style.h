#pragma once

#include "runtime/display/clip.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

class Slide;

// A mood's moving background, and how a player drives it. The clip holds a reference background for each slide, counted from 1;
// where they run out, slides take those from "loop" on again. Positions of slides count from 0.
class MoodsPresentationStyle : public Object {
public:
    inline static const QString Mask = u"mask"_s; // one timeline; parts named "..._mask" uncover each background
    inline static const QString Swap = u"swap"_s; // each background has a clip of its own, and they take turns

    MoodsPresentationStyle() = default;
    explicit MoodsPresentationStyle(const Xml& presentationSwf);

    QString type;
    QString path; // of the library
    int loop = 0;
    QStringList arrSwapFrames; // one for each position
    Ref<Clip> presentationSWFContent; // null while it loads, and when that failed
    QStringList componentThemeItemColors; // for slides whose graphic has none
    int visibleSlides = 2; // backgrounds of the type "swap"

    const QStringList& arrStartValue() const { return _arrStartValue; } // for each background "first,last" or "first,animation,last"
    void setArrStartValue(const QStringList& entries);
    const QStringList& arrEndValues() const { return _arrEndValues; }
    void setArrEndValues(const QStringList& entries);
    int maxReferenceBGCount() const { return visibleSlides; }

    // Parts; null where the clip has none
    Clip* getRootMovieClip(Clip* clip, int background) const;
    Clip* getSlideBaseMovieClip(int background, Clip* clip) const;
    QList<Clip*> associatedParts(Clip* clip) const; // the masks, or the clips that take turns
    void playAssosciatedMovieClipsFrame(Clip* clip, int frame, const QStringList& fromTheirStart = {}) const;
    void playAssosciatedMovieClips(Clip* clip) const;
    void stopAssosciatedMovieClips(Clip* clip) const;
    void resetAssociatedMovieClipTimeLine(Clip* clip) const;
    void applySlideColors(Clip* clip, int background, Slide* slide) const; // white without a slide

    // Frames
    int getSlideAnimationStartFrame(int position) const; // -1 where there is none
    int getInterMediateFrame(int position) const; // the same
    int gertMovieClipEndFrame() const;
    int getMovieClipStartFrame(int position) const;
    int getMovieClipEndFrame(int position) const;
    int getLoopingFrame() const;
    int getReferenceBGIndex(int position);
    int intReferenceBGIndex() const { return _referenceIndex; } // what that answered last
    void clearIndices() { _referenceIndex = 0; }

private:
    int looped(int position) const { return position >= _maxBgCount ? loop : position; }
    QStringList framesOf(int position) const;

    QStringList _arrStartValue;
    QStringList _arrEndValues;
    int _maxBgCount = 6;
    int _referenceIndex = 0;
};

} // namespace rillex::presentation
