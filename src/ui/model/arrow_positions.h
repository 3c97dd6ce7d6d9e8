#pragma once

#include <QString>

namespace rillex::ui {

// Where the arrow of a callout sits: on which edge, and near which end of it. "" stands for no arrow.
class ArrowPositions {
public:
    inline static const QString TOP_CENTER = u"topCenter"_s;
    inline static const QString TOP_LEFT = u"topLeft"_s;
    inline static const QString TOP_RIGHT = u"topRight"_s;
    inline static const QString BOTTOM_CENTER = u"bottomCenter"_s;
    inline static const QString BOTTOM_LEFT = u"bottomLeft"_s;
    inline static const QString BOTTOM_RIGHT = u"bottomRight"_s;

    static bool isOnTop(const QString& position) { return position.startsWith(u"top"_s); }
    static bool isAtBottom(const QString& position) { return position.startsWith(u"bottom"_s); }
    // The middle of the arrow on an edge of that width, with a distance of its own from the ends.
    static double middleOf(const QString& position, double width, double distance)
    {
        return position.endsWith(u"Left"_s) ? distance : position.endsWith(u"Right"_s) ? width - distance : width / 2;
    }
};

} // namespace rillex::ui
