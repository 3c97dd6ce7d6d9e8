#pragma once

#include "runtime/display/clip.h"
#include "stacks/data/stack_assets_loader.h"
#include "stacks/filler/caption_holder.h"
#include "stacks/model/stack_sequence.h"

namespace rillex::stacks {

enum class StackMode { Edit, Preview }; // a preview shows prompts in the place of captions

// The filler of one drawing: it takes its own copy of the design's clip, fills the numbered slots, and plays steps.
//
// The clip's children are its parts. They all have all frames and show the same one; so do the clips in them that are named
// "X_mask" or "animationShapeX". Slot N is made of the parts "imagePlaceholderMCN", "textMCN" and "numberTextMCN", with the
// holders "imagePlaceholderN", "textN" and "numberTextN" in them.
//
// It tells its family's allPlacedEvent once everything is in, the atRestEvent after a fill that no step follows, and
// EVENT_ALL_ANIMATION_COMPLETE at the end of each step.
class StackLoader : public Sprite {
public:
    inline static const QString Failed = u"designFailed"_s; // in the place of all that

    // Read when the clip is filled, and when steps run
    StackMode mode = StackMode::Edit;
    StackLook look;
    bool isAnimationPlaying = false; // the fill ends with the step that was ordered meanwhile
    bool animateFromLast = false;    // or with its end
    bool boolAnimation = true;       // else steps jump
    double animationSpeed = 1;

    void setData(const Xml& drawingData, Assets assets); // the fill follows, after the call
    int itemCount() const;
    const StackSequence& sequence() const { return _sequence; }
    Clip* mcObject() const { return _clip.get(); }
    void reDrawText(); // in the look as it is now

    // Steps. A new one ends the one that runs.
    void startFrame(int item);
    void playPrevFrame(int item); // takes it away again
    void jumpTo(int item);        // as if all steps up to it had been played; it tells nothing
    int slotOf(int item) const;   // 0 while none holds it

    double width() const override { return 1024; }
    double height() const override { return 768; }
    void setWidth(double) override {}
    void setHeight(double) override {}

protected:
    explicit StackLoader(StackModel& model);

    // What the families do in their own ways
    virtual void collectHolders() {}
    virtual void tintDesign() = 0;
    virtual void tintSlot(Sprite& slotClip) = 0;
    virtual int itemIn(int slot) const = 0;
    virtual std::optional<Caption> captionOf(Caption written, const CaptionHolder& holder) const = 0; // nothing: it has no words to show
    virtual void showPictures() {}
    virtual void loadItems() = 0; // ends with reportPlaced()
    virtual QString timingPart() const = 0;
    virtual void moveToFront(const Step& step) = 0;
    virtual int backwardStride() const = 0; // at the usual speed
    virtual void stepBegins(int /*itemsShownBefore*/) {}
    virtual void clipsPlay() {}
    virtual void framesEnded() { reportStepEnded(); }

    Clip* part(const QString& name, int slot) const;
    Sprite* holderIn(const QString& partName, const QString& holderName, int slot) const;
    const CaptionHolder& captionHolder(int slot) const;
    int swfNodeLength() const { return int(_slots.size()); }
    int itemOfStep() const { return _direction == Direction::Forward ? _item : _item - 1; } // which it brings, or goes back to
    bool numberDataOption() const { return _data.flag(PROP_NUMBER_DATA_OPTION); }
    void reportPlaced();
    void reportStepEnded();
    void restartRunningStep();

    StackModel& _model;
    Xml _data;
    Pass _pass;
    Step _step;
    int _frame = 1;

private:
    struct Slot {
        CaptionHolder caption;
        CaptionHolder number;
    };
    enum class Direction { Forward, Backward };

    void libraryLoaded(const Ref<ArtworkLibrary>& library);
    void fill(const Ref<ArtworkLibrary>& library);
    void endFill();
    void refill(const Pass& pass);
    void writeTexts();
    Xml designOf(const EntryList& list, int slot) const;
    bool followsCaption(int slot) const; // of an earlier item
    void write(CaptionHolder& holder, const EntryList& list, int slot);

    void stopAllClips(int frame);
    void run(const Step& step, Direction direction, bool refills);
    void watchFrames();
    bool showNextFrame();
    void arrive();
    void pileUpBefore(int item);
    void standAt(int item);
    void bringObjectToFront(int slot);

    StackSequence _sequence;
    Weak<Clip> _clip;
    QList<Slot> _slots;
    bool _hasRefilled = false; // since then, a caption's colour goes by its slot

    int _item = -1; // of the step that was ordered last
    Direction _direction = Direction::Forward;
    bool _isStartAnimation = false; // it plays, or has jumped; until then an order only notes its item
    bool _isRolling = false; // the clips move on by a frame of their own with each beat
    Ref<Object> _watch;      // of the step that runs
};

} // namespace rillex::stacks
