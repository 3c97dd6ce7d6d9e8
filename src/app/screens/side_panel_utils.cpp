/*
 * Places a pop-up at its anchor through EditorUtil and then adjusts the result.
 */
#include "app/screens/side_panel_utils.h"

#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"

namespace rillex::app {

static int scaled(double designSize)
{
    return custom::EditorModel::instance().scaled(designSize);
}

bool SidePanelUtils::positionDropDown(DisplayObject* popup, const DisplayObject* anchor, double anchorWidth, double anchorHeight, const QString& alignment)
{
    const bool isBelow = custom::EditorUtil::positionDropDown(popup, anchor, anchorWidth, anchorHeight, alignment);
    // Only a pop-up above the anchor is moved, one scaled unit further up; the returned side stays
    // the same.
    if (!isBelow)
        popup->setY(popup->y() - scaled(1)); // clear of the anchor's border
    return isBelow;
}

} // namespace rillex::app
