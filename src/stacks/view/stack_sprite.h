/*
 * Stands between a slide and a stack: the slide, its moods and the editor speak to the sprite,
 * which passes their calls on to the stack. A node comes in through draw(), and until its design
 * has brought a stack the answers come from the null checks here. Subclasses supply the model, the
 * kind of stack and the report that it is drawn. Playing, redrawing and editing share _stack and
 * _awaitsCompletion, so a change to when either is set reaches all three.
 */
#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "presentation/slide/element_view.h"
#include "presentation/themes/component_themed.h"
#include "runtime/time/timer.h"
#include "stacks/view/stack.h"

namespace rillex {
class DataEvent;
}

namespace rillex::presentation {
class Slide;
class SlideElement;
}

namespace rillex::stacks {

// A stack as the element of a slide: it loads the node's design, gives the stack the slide's colours and fonts, and answers
// for it to the slide, its moods and the editor.
class StackSprite : public custom::CustomSprite,
                    public presentation::ElementView,
                    public presentation::AnimatedView,
                    public presentation::SteppedView,
                    public presentation::ThemedView,
                    public presentation::MoodView,
                    public presentation::ComponentThemed {
public:
    // A reference to the member itself: drawStackToSequence() changes what a holder of it sees, so
    // take a copy to keep an earlier state.
    const Xml& data() const { return _node; }
    Stack* stack() const { return _stack; } // null until the design is there

    void draw(const Xml& node) override;
    // True while a mood is under way, even without a stack. Otherwise the stack must have moods
    // data, its completion must still be awaited and it must not be ready, so a stack without
    // moods never counts as redrawing by itself.
    bool isRedrawing() const override { return _moodUnderWay || (_stack && _stack->moodsData() && _awaitsCompletion && !_stack->isReady()); }
    void clear() override;
    void removeAllItems() override;
    // Only stores the number, as setHeight() does. Set both before updateElementDimensions(),
    // which does the fitting.
    void setWidth(double width) override { unscaledWidth = width; }
    void setHeight(double height) override { unscaledHeight = height; }
    void updateElementDimensions() override; // fits the stack into the middle of that size
    void resize() override;

    // Themes and moods
    void setThemeGroup(const QString& group) override;
    QStringList themeList() const override;
    void applyTheme(const QString& themeName, const QString& path = {}) override;
    void applyMood(presentation::DocMoods& mood) override;
    void removeMoods() override;
    Xml moodsData() const override { return _stack ? _stack->moodsData() : Xml(); }

    // Playing
    void playAnimation(bool autoPlay = false) override;
    void stopAnimation() override;
    void setBoolAnimation(bool animated) override;
    void setAnimateFromLast(bool fromLast) override;
    void setAnimationSpeed(double factor) override;
    // Without a stack this is true, and so are the two answers on completion below. Playing and
    // completed are therefore not opposites, and a caller must not derive one from the other.
    bool isAnimationPlaying() const override { return !_stack || _stack->isAnimationPlaying(); }
    bool isAnimationCompleted() const override { return !_stack || _stack->isAnimationCompleted; }
    bool isSequenceAnimationCompleted() const override { return !_stack || _stack->isSequenceAnimationCompleted; }
    bool isBackwardAnimation() const override { return _stack && _stack->isBackwardAnimation; }
    // True even before there is a stack, so it says nothing about whether a step will have an
    // effect.
    bool hasSequenceAnimation() const override { return true; }
    void gotoAnimateNext() override;
    void gotoAnimatePrevious() override;
    Value highlightData() const override;
    void gotoHighlight(const Value& place) override;

    // Editing
    bool isEditable() const { return _editable; }
    void setEditable(bool editable);
    // 0 also stands for a missing stack; ask stack() where the difference matters.
    int sequenceValue() const { return _stack ? _stack->sequenceValue() : 0; }
    void goToSequence(int position);
    void drawStackToSequence(const Xml& node, int position); // an edited node, of a design that has been loaded

protected:
    // The model is kept by reference and must outlive the sprite; both subclasses pass the shared
    // instance of theirs.
    explicit StackSprite(StackModel& model);

    // Pure virtual, so it must not be called while the base is still being constructed.
    virtual Ref<Stack> createStack() = 0;
    virtual void reportDrawn() = 0;
    void reportCompletion();
    void tellMoodsChanged();
    bool holdsMood() const { return _holdsMood; }
    presentation::SlideElement* slideElement() const; // its parent, else that of the slide in the editor
    presentation::Slide* ownerSlide() const;
    static presentation::Slide* slideInEditor();

    StackModel& _model;

private:
    Assets assets() const;
    void designLoaded(const Xml& design);
    void addStack();
    Xml takeSlideLook();
    QStringList themesOfOwnDesign() const;
    void takeThemeName(const QString& name);
    Xml drawingDataIn(const Xml& design, const Xml& content) const;
    Xml ownDrawingData() const;
    void update();
    void stackCompleted();
    void registerTheme(const DataEvent& event);
    void updateSidePanel();
    void showMoodDesign(const Xml& design);
    void showTheme(const Xml& theme);
    void selectionChanged(const DataEvent& event);

    Xml _node;
    // Methods that set the stack going hold a second Ref for the length of the call, so that it
    // stays alive if a listener resets this member meanwhile.
    Ref<Stack> _stack;
    bool _isLoading = false;
    // Set before a call that stops or redraws the stack, so that a completion arriving during that
    // call already finds it.
    bool _awaitsCompletion = false;
    bool _editable = false;
    bool _holdsMood = false;
    Ref<Object> _moodUnderWay;
    // Where the panel stood at the previous selection; empty until there has been one.
    std::optional<QPointF> _floaterPoint;
    // In a preview it runs for 2000 ms before gotoAnimateNext() takes its step. A second call in
    // that time stops it and steps at once; stopAnimation() and gotoAnimatePrevious() stop it
    // without that step.
    Timer _pause; // before auto-play's next item
};

class ImageStackSprite : public StackSprite, public presentation::ClipboardView {
public:
    ImageStackSprite() : StackSprite(ImageStackModel::instance()) {}

    void pasteClipboardData(const custom::VOPasteClipboard& clipboard) override;

private:
    Ref<Stack> createStack() override;
    void reportDrawn() override;
    void openEditor();
};

class TextStackSprite : public StackSprite {
public:
    TextStackSprite() : StackSprite(TextStackModel::instance()) {}

private:
    Ref<Stack> createStack() override { return make<TextStack>(); }
    void reportDrawn() override;
};

} // namespace rillex::stacks
