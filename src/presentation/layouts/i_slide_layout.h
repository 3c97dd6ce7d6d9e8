#pragma once

#include "presentation/layouts/layout_structure.h"
#include "presentation/layouts/vo_element_box.h"
#include "runtime/event/event_dispatcher.h"

namespace rillex {
class DisplayObject;
}

namespace rillex::presentation {

class Slide;
class SlideElement;

// The layout of one slide; LayoutManager makes it. With an editor it sends Event::Complete a while after it has laid out.
class ISlideLayout : public EventDispatcher {
public:
    virtual Slide* viewPort() const = 0;
    virtual void setViewPort(Slide* slide) = 0;
    virtual const QString& name() const = 0; // with its suffixes
    virtual void setName(const QString& name) = 0;
    // Other slides share the records, so each call sets their order and the subtitle's visibility for this name again.
    virtual Ref<LayoutStructure> structure() = 0;
    virtual void setStructure(const Ref<LayoutStructure>& structure) = 0;
    virtual LayoutVO* getTextElementLayoutObjtect(const QString& itemName) const = 0; // any record, as it is for this name; may be null

    virtual void layoutItems(const QList<Ref<SlideElement>>& elements) = 0;
    virtual void layoutTextFields(const QList<Ref<SlideElement>>& elements) = 0; // only stacks the two texts
    virtual void layoutGraphicPlaceHolder(DisplayObject* placeholder) = 0;
    virtual const Placement& layoutAsObject() const = 0; // what layoutItems() gave each element
};

} // namespace rillex::presentation
