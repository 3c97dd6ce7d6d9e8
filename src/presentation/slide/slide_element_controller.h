#pragma once

#include "presentation/slide/image_record.h"
#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"

namespace rillex::custom {
class VOCopyClipboard;
struct VOFloaterProperty;
struct VOPasteClipboard;
}

namespace rillex::presentation {

struct MoodsAssetPropertiesVO;
class Slide;
class SlideElement;

// Joins an element that needs more than a view with the document and its editor. The element's host makes it by the name that
// the registry gives, hands it the slide's node and then itself, and forwards these calls to it.
class ISlideElementController : public EventDispatcher {
public:
    virtual SlideElement* slideElement() const = 0;
    virtual void setSlideElement(SlideElement* host) = 0;
    virtual const Xml& xmlSlide() const = 0;
    virtual void setXmlSlide(const Xml& slide) = 0;
    virtual void removeAllItems() = 0;

    virtual void applyMoods(const MoodsAssetPropertiesVO* /*settings*/) {} // null when the mood has none for tables
    virtual void removeMoods() {}
    virtual void applyTheme() {}

    virtual void activateSlide() {}
    virtual void deactivateSlide() {}
    virtual void startSlideShow() {}
    virtual void endSlideShow() {}

    virtual QList<ImageRecord> getImageAssets() { return {}; }
    virtual void applyIcon(const QString& /*name*/) {}
    virtual void applyImage(const QString& /*path*/, const QImage& /*picture*/) {}
    virtual void doPropertyChangeOperation(const custom::VOFloaterProperty&) {}

    virtual void pasteLocalClipboardData(const custom::VOCopyClipboard&) {}
    virtual void pasteClipboardData(const custom::VOPasteClipboard&) {}
    virtual std::shared_ptr<custom::VOCopyClipboard> copyToClipboard() { return nullptr; }
};

// The controllers of tables and gantts: undo and redo bring them the element's whole XML.
class UndoRedoTarget {
public:
    virtual ~UndoRedoTarget() = default;

    virtual void updateUndoRedoTableData(const QString& /*xml*/) {}
    virtual void updateUndoRedoGanttData(const QString& /*xml*/) {}
};

// The base of controllers. It starts when its element has been drawn.
class SlideElementController : public ISlideElementController {
public:
    SlideElement* slideElement() const override;
    void setSlideElement(SlideElement* host) override;
    Slide* owner() const;
    const Xml& xmlSlide() const override { return _xmlSlide; }
    void setXmlSlide(const Xml& slide) override { _xmlSlide = slide; }
    void removeAllItems() override { stopWaiting(); }

protected:
    virtual void init() {}
    void stopWaiting(); // for one that starts earlier

private:
    void elementCompleted();

    Weak<SlideElement> _slideElement;
    Xml _xmlSlide;
};

} // namespace rillex::presentation
