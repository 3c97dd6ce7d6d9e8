#pragma once

#include "runtime/object/value.h"
#include "runtime/xml/xml.h"

// What the view of a slide's element offers to its host, the SlideElement that is its parent. A view is a display object that
// implements those of these interfaces that it needs, and Releasable if it has something to let go of.
namespace rillex::custom {
class VOCopyClipboard;
struct VOPasteClipboard;
}

namespace rillex::presentation {

class DocMoods;

// Every view that the registry of elements names.
class ElementView {
public:
    virtual ~ElementView() = default;

    // Ends with Event::Complete, on the host or bubbling from the view, also when a load fails: the slide waits for it.
    virtual void draw(const Xml& node) = 0;
    virtual void updateElementDimensions() {} // the layout has changed
    virtual bool isRedrawing() const { return false; } // for its new box or a mood, and it shows nothing meanwhile
    virtual void clear() {}

    virtual QString originalName() const { return {}; } // of its design, for people
    virtual bool isEditing() const { return false; }
};

// A view with an entrance of its own. A graphic reports with the events of SlideElementEventConstants.
class AnimatedView {
public:
    virtual ~AnimatedView() = default;

    virtual void playAnimation(bool autoPlay = false) = 0;
    virtual void stopAnimation() {} // and shows itself as it is at rest

    // Before it plays
    virtual void setBoolAnimation(bool /*animated*/) {}
    virtual void setAnimateFromLast(bool /*fromLast*/) {}
    virtual void setAnimationSpeed(double /*factor*/) {}

    virtual bool isAnimationPlaying() const { return false; }
    virtual bool isFirstElementToAnimate() const { return false; }
    virtual double nextSlideElementAnimationStartTime() const { return 0.5; }
};

// A view that goes on in steps after its entrance. Each step ends with "animationSequenceComplete".
class SteppedView {
public:
    virtual ~SteppedView() = default;

    virtual bool isAnimationCompleted() const = 0; // all steps have been played
    virtual bool isSequenceAnimationCompleted() const = 0; // no step is running
    virtual bool hasSequenceAnimation() const { return !isAnimationCompleted(); }
    virtual bool takesStepWhileRunning() const { return false; }
    virtual void gotoAnimateNext() = 0;

    virtual bool isBackwardAnimation() const { return false; } // there is a step to go back
    virtual void setIsBackwardAnimation(bool /*backward*/) {}
    virtual void gotoAnimatePrevious() {}

    virtual Value highlightData() const { return {}; } // where it stands, for gotoHighlight()
    virtual void gotoHighlight(const Value& /*place*/) {}
    virtual bool playHighlightAtPoint(QPointF /*stagePoint*/) { return false; } // false: nothing there takes the click
};

// A view that takes its colours from the document's theme.
class ThemedView {
public:
    virtual ~ThemedView() = default;

    virtual void applyTheme(const QString& /*themeName*/, const QString& /*path*/) {}
    virtual void applyDocTheme() {} // infographic pages
};

class MoodView {
public:
    virtual ~MoodView() = default;

    virtual void applyMood(DocMoods& mood) = 0; // ends with "moodsChangedEvent", bubbling
    virtual void removeMoods() {}
    virtual Xml moodsData() const { return {}; } // what it shows in the place of its node
};

class ClipboardView {
public:
    virtual ~ClipboardView() = default;

    virtual void pasteClipboardData(const custom::VOPasteClipboard&) {}
    virtual void pasteLocalClipboardData(const custom::VOCopyClipboard&) {}
    virtual std::shared_ptr<custom::VOCopyClipboard> copyToClipboard() { return nullptr; }
};

// What an editor changes of a chart.
class ChartStyleView {
public:
    virtual ~ChartStyleView() = default;

    virtual void applyStyleTheme(const QString& themeName, const QString& style) = 0;
    virtual void applyStyle(const QString& style) = 0;
    virtual void applyAppearance(const QString& appearance) = 0;
    virtual void applyLayoutMap(const QString& layoutMap) = 0;
    virtual void changeChart(const Value& settings) = 0;
    virtual void changeChartFontSize(const Value& settings) = 0;
};

} // namespace rillex::presentation
