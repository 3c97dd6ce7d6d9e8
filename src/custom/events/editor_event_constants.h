#pragma once

#include <QString>

namespace rillex::custom {

// The types of the events that many classes send. All others stand with the class that sends them.
struct EditorEventConstants {
    // Buttons. A click comes once for each press and release; its data is the button's own affair.
    inline static const QString BUTTON_CLICK = u"tavroButtonClickEvent"_s;
    inline static const QString BUTTON_MOUSE_UP = u"tavroButtonMouseUpEvent"_s;
    inline static const QString BUTTON_MOUSE_DOWN = u"tavroButtonMouseDownEvent"_s;
    inline static const QString BUTTON_ROLL_OVER = u"tavroButtonrollOverEvent"_s; // with the pointer event, as the next one
    inline static const QString BUTTON_ROLL_OUT = u"tavroButtonrollOutEvent"_s;

    // Engine views ask their host to show, place and refresh a floating property panel. They bubble up to it.
    inline static const QString POSITION_FLOATER_PROPERTIES = u"PositionOrvaneEditorFloaterPropertiesEvent"_s;
    inline static const QString REFRESH_FLOATER_PROPERTIES = u"RefreshOrvaneEditorFloaterPropertiesEvent"_s;
    inline static const QString UPDATE_FLOATER_PROPERTIES = u"UpdateOrvaneEditorFloaterPropertiesEvent"_s; // a VOFloaterData
    inline static const QString FLOATER_PROPERTY_CHANGE = u"OrvaneEditorFloaterPropertyChangeEvent"_s;
};

} // namespace rillex::custom
