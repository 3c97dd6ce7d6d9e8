#pragma once

#include "presentation/slide/slide_element_controller.h"
#include "runtime/display/display_object.h"
#include "runtime/event/data_event.h"
#include "table/element/edited_view.h"

namespace rillex::table {

// What the slide's theme gives an element.
struct ElementLooks {
    Xml componentTheme;
    std::optional<QString> bodyFont {}; // "graphicsBody" of the document's theme
    std::optional<QString> secondaryBodyFont {};

    quint32 firstColor(const QString& child, const QString& attribute, quint32 missing) const; // of a list in the component theme
};

// Joins an EditedView with its document and the host's editor: it hands the view's steps to the host, puts what they hand back
// into the slide, brings the theme, and switches editing off and on. Without an editor the view is never editable.
class ElementController : public presentation::SlideElementController, public presentation::UndoRedoTarget {
public:
    void setSlideElement(presentation::SlideElement* host) override; // it starts at once
    void removeAllItems() override;

    void applyTheme() override;
    void activateSlide() override;
    void deactivateSlide() override;
    void startSlideShow() override;
    void endSlideShow() override;
    void doPropertyChangeOperation(const custom::VOFloaterProperty& change) override;

    void ensureSlideVisible(const QString& slideId = {}); // without one, the element's own slide

protected:
    struct Kind {
        QString node; // its name
        QString updateEvent; // the view looks different now
        QString storeEvent; // with a finished step as "op"
        QString complaint; // in front of why an undone node can't be read
        void (*undoRedo)(const QString& slideId, const QString& xml); // finds the controller that the slide has then
        std::optional<quint32> ground {}; // of an element that doesn't stand on the slide's
    };
    explicit ElementController(const Kind& kind) : _kind(kind) {}

    void init() override;
    virtual void applyLooks(const ElementLooks& looks) = 0; // the view has the style of its callout already
    virtual void addViewListeners(DisplayObject& view); // all of them are removed while it isn't edited

    EditedView* editedView() const;
    void restore(const QString& xml); // the node goes to the end of the slide, in the place of the old one
    void updateSlideThumbnail();

private:
    QString componentThemeName() const; // its colours suit the ground
    void themeLoaded();
    void completed(Event& event);
    void setListening(bool listening);
    void viewUpdated(Event& event);
    void storeOperation(DataEvent& event);

    const Kind _kind;
    bool _hasLooks = false;
    bool _isSlideDrawing = false; // what a mood writes into the node meanwhile is nobody's edit
};

} // namespace rillex::table
