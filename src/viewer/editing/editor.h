#pragma once

#include "viewer/editing/undo_stack.h"
#include "viewer/slide_show.h"

namespace rillex {
class TextField;
}

namespace rillex::charts {
class TextFieldSprite;
struct TextMetadata;
} // namespace rillex::charts

namespace rillex::viewer {

// Takes what people do to the elements of the shown slide: it writes that into the document as a step to undo, and has the
// element show it. What drawing writes into the document is none of its business. Event::Change follows each step and save.
class Editor : public EventDispatcher, public presentation::HostEditor, public presentation::HostEditorView {
public:
    explicit Editor(SlideShow& show);

    bool hasChanges() const { return !_steps.isSaved(); }
    bool hasInput() const; // somebody types or drags, which may become a change
    void pressBegins(); // it may end the typing: what it presses is looked for afterwards
    void finishInput(); // what is being dragged or typed becomes a step, and what that builds anew is built
    void interruptInput(); // the same, until resumeInput() lets people type on where they were
    void resumeInput();
    void endInput(); // the same, and nothing stays selected
    void finishDrag(); // before what it stands on changes: the slide, its place or the document
    bool takeKeyOfChartText(const KeyEvent& event); // Return ends its typing, and Tab goes on with the next
    bool takeTabOfSlideText(const KeyEvent& event); // behind the last one, it ends the typing
    void undo();
    void redo();
    void save(); // throws the store's Error
    void copy();
    void paste();

    // One step: "change" edits the node of the slide's element, and "refresh" has the slide show the node as it is then,
    // also after undo and redo. Without one, the element is built anew.
    using Refresh = std::function<void(presentation::Slide& slide)>;
    void editElement(const QString& slideId, const QString& kind, const std::function<void(Xml node)>& change, const Refresh& refresh = {});
    void storeOperation(const Ref<Object>& operation);

    // What the engine asks
    DisplayObject* getCurentSlide() const override { return _show.slide(); }
    DisplayObject* slideNavigator() const override { return _show.frame(); }
    void ensureSlideVisibleAtIndex(int index) override;
    void changeCurrentSlideText(const QString& text, const QString& nodeName, const QString& slideId) override;
    void changeCurrentSlideTextForZavadov(const QStringList& controlNames, const QString& text, int fieldIndex) override;
    void updateAnnotationOperation(const Xml& annotation, const QString& slideId) override;
    void chartInsideUpdateHandler(const Xml& chartData, const QString& slideId) override;
    void changeEditOperation(const QString& slideId, const QString& nodeName, const Xml& changed, Edit edit) override;
    void insertChart(const Xml& element, const QString& slideId) override;
    void addImage(const QString& path) override;
    bool takesThumbnails() const override { return false; }

private:
    struct Typing {
        Callback<> resume;
        QString text; // what half of it was stored as may read otherwise: "1,2" on the way to "1,250"
        qsizetype selectionBegin;
        qsizetype selectionEnd;
    };
    struct Place { // where people were when they made a step
        std::optional<Typing> typing; // as the first key found it
        QString cells;
    };
    Callback<> beginningOf(TextField& typed);
    void textChanged(Event& event);
    void takeSteps(bool (UndoStack::*step)());
    charts::TextFieldSprite* typedChartText() const;
    void typeInChart(const charts::TextMetadata& text, int step);
    presentation::Slide* slideWith(const QString& id) const;
    void ensureVisible(const presentation::Slide& slide);
    void slideArrived();
    void endSelections(const DisplayObject* pressed);
    void replaceElement(const QString& slideId, const QString& kind, const Xml& changed);
    void changeDiagramTexts(const QString& slideId, const Xml& metadata, Edit edit);
    void arrangeDiagramLater(const Weak<presentation::Slide>& slide);
    void rebuild(presentation::Slide& slide, const QString& kind);
    void buildDueElements();
    void addStep(const presentation::Slide& slide, const QString& kind, const UndoStack::Step& step);

    SlideShow& _show;
    UndoStack _steps;
    QList<std::pair<Ref<presentation::Slide>, QString>> _dueElements; // by their kinds
    std::optional<Typing> _interrupted;
    std::optional<Typing> _begun; // until it becomes a step
    Place _changed; // by the undo or redo that is under way
    std::shared_ptr<custom::VOCopyClipboard> _copied;
    QString _textWhenCopied; // on the system's clipboard: another one means that something else has been copied since
};

} // namespace rillex::viewer
