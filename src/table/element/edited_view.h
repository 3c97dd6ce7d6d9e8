#pragma once

#include "custom/model/vo/vo_callout_slideshow.h"
#include "custom/model/vo/vo_floater_property.h"
#include "table/operation/undoable_step.h"

namespace rillex::table {

// What an ElementController asks of its view, which edits its node in place by undoable steps.
class EditedView {
public:
    virtual ~EditedView() = default;

    virtual void setDataProvider(const Xml& node) = 0;
    virtual void setEditInline(bool editInline) = 0; // the same value again must not disturb a walk
    virtual void activate() = 0;
    virtual void deactivate() = 0;
    virtual void setVoSlideshowCallout(const custom::VOCalloutSlideshow& style) = 0;
    virtual void doPropertyChangeOperation(const custom::VOFloaterProperty&) {}

    // For each of its steps
    virtual void setFnChangeSlideView(const UndoableStep::SlideHook& show) = 0;
    virtual void setFnUndoRedoDataUpdate(const UndoableStep::UndoRedoHook& update) = 0;
};

} // namespace rillex::table
