#pragma once

#include "runtime/object/value.h"
#include "stacks/filler/stack_loader.h"

namespace rillex::stacks {

class StackSelector;

// A design with its content, at the design's size. It plays one item a step, forward and back; for an editor it jumps to a
// position, where the last item can be selected. It tells Event::Complete each time it has been built, also when its design
// fails, and the events of StackEventConstant.
class Stack : public Sprite {
public:
    // Read when it is drawn
    QString themeName;
    QString themeGroup; // several are separated by ","
    StackLook look;
    Assets assets = Assets::Standard;
    StackMode mode = StackMode::Edit;
    bool showBackground = false;
    bool boolAnimation = true;
    bool animateFromLast = false; // a playback begins at its end

    const Xml& data() const { return _moodsData ? _moodsData : _data; }
    void setData(const Xml& drawingData) { _data = drawingData; }
    const Xml& moodsData() const { return _moodsData; }
    void setMoodsData(const Xml& drawingData) { _moodsData = drawingData; } // shown in the place of its own
    QStringList themeList() const;

    void drawStack();
    void drawStackToSequence(int position);
    void applyTheme(); // the look has changed
    void removeMoods();
    void clear();
    bool isReady() const { return _isReady; }
    StackLoader* loader() const { return _loader; }

    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double) override {}
    void setHeight(double) override {}

    // Playing
    void setAnimationSpeed(double factor);
    void playAnimation(bool autoPlay = false); // as soon as it is ready
    void stopAnimation();
    void gotoAnimateNext();
    void gotoAnimatePrevious();
    Value highlightData() const;
    void gotoHighlight(const Value& request); // plays the item after that place, once no step runs
    bool isAnimationPlaying() const { return _playsWhenReady || (_isReady && _isAnimationPlaying); }
    bool isAnimationCompleted = false; // the step of the last item has ended
    bool isSequenceAnimationCompleted = false; // no step runs
    bool isBackwardAnimation = false; // there is an item to go back to

    // Editing
    enum class Selection { Drop, Keep };
    void goToSequence(int position, Selection selection = Selection::Drop); // shows so many items
    int sequenceValue() const { return _sequenceValue; }
    void setEditable(bool editable);
    void setSelectedItem(DisplayObject& item);
    virtual StackSelector& selector() const = 0;
    void clearSelection();

protected:
    Stack(StackModel& model, const QString& selectingEvent);

    virtual Ref<StackLoader> createLoader() const = 0;
    virtual void reportReady() = 0;
    virtual void themeApplied() = 0;
    virtual void jumps() {}
    virtual QStringList selectableHolders() const = 0;

    void jumpAgain();

private:
    void removeAllItems();
    void drawBackground();
    void loadThemes();
    void rebuild();
    void addStack();
    void becomeReady();
    void designFailed();
    void filledForJump();

    void startPlayback();
    void endUnplayed();
    bool takesSteps() const;
    void stepEnded();
    void announce(const QString& type);

    bool holdsSelector() const;
    void pressed(Event& event);

    StackModel& _model;
    Xml _data;
    Xml _moodsData;
    QSizeF _size { 0, 0 };
    Ref<StackLoader> _loader;
    bool _awaitsTheme = false;
    bool _isReady = false; // all items are in
    bool _hasFailed = false;
    bool _editable = true;
    double _animationSpeed = 1;

    int _index = 0; // the current item
    bool _isStarted = false; // and not stopped since
    bool _playsWhenReady = false;
    bool _isAnimationPlaying = false;
    bool _boolAutoPlay = false;
    bool _isPrevAnimation = false; // it has begun at its end, and not said so yet
    std::optional<int> _awaitedHighlight;

    bool _isGoToSequence = false;
    int _sequenceValue = 0;
    QString _selectedBefore; // the holder that is selected again once the clip is there
};

class ImageStack : public Stack {
public:
    ImageStack();
    StackSelector& selector() const override;

private:
    Ref<StackLoader> createLoader() const override;
    void reportReady() override;
    void themeApplied() override { jumpAgain(); }
    void jumps() override;
    QStringList selectableHolders() const override { return { u"imagePlaceholder"_s, u"text"_s }; }
};

class TextStack : public Stack {
public:
    TextStack();
    StackSelector& selector() const override;

private:
    Ref<StackLoader> createLoader() const override;
    void reportReady() override { dispatch(Event::Complete); }
    void themeApplied() override { dispatch(StackEventConstant::EVENT_UPDATE); }
    QStringList selectableHolders() const override { return { u"text"_s }; }
};

} // namespace rillex::stacks
