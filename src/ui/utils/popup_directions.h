#pragma once

#include <QString>

namespace rillex::ui {

// Where a popup goes: the side of its target, and the way that it extends from there.
class PopupDirections {
public:
    inline static const QString POPUP_RIGHT_BOTTOM = u"popupRightBottom"_s;
    inline static const QString POPUP_RIGHT_TOP = u"popupRightTop"_s;
    inline static const QString POPUP_RIGHT_MIDDLE = u"popupRightMiddle"_s; // around the target's top edge
    inline static const QString POPUP_LEFT_BOTTOM = u"popupLeftBottom"_s;
    inline static const QString POPUP_LEFT_TOP = u"popupLeftTop"_s;
    inline static const QString POPUP_LEFT_MIDDLE = u"popupLeftMiddle"_s;
    inline static const QString POPUP_TOP_RIGHT = u"popupTopRight"_s;
    inline static const QString POPUP_TOP_CENTER = u"popupTopCenter"_s;
    inline static const QString POPUP_TOP_LEFT = u"popupTopLeft"_s;
    inline static const QString POPUP_BOTTOM_RIGHT = u"popupBottomRight"_s;
    inline static const QString POPUP_BOTTOM_CENTER = u"popupBottomCenter"_s;
    inline static const QString POPUP_BOTTOM_LEFT = u"popupBottomLeft"_s;
};

} // namespace rillex::ui
