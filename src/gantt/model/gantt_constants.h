#pragma once

#include <QList>
#include <QString>

namespace rillex::gantt {

struct GanttConstants {
    // Each new chart sets them anew, for the application's scale factor.
    static void resetSizes();
    inline static int intRowH = 40;
    inline static int intHeaderH = 50;
    inline static int intTasksListW = 112;
    inline static int intTaskListPadding = 16;
    inline static int intRowItemPaddingV = 8;
    inline static int intPredecessorPadding = 8;

    // The values of "shapeType" and "columnSectionType", for controls that choose them
    struct Option {
        int index;
        QString label;
    };
    inline static const QList<Option> arrShapeDataProvider { { 0, u"Normal"_s }, { 1, u"Circular"_s }, { 2, u"Triangular"_s } };
    inline static const QList<Option> arrZoomDataProvider { { 0, u"Daily"_s }, { 1, u"Weekly"_s }, { 2, u"Monthly"_s }, { 3, u"Yearly"_s } };
};

// All bubble.
struct GanttEventConstants {
    inline static const QString STORE_OPERATION = u"GanttStoreOperationEvent"_s; // with the "op"
    inline static const QString UPDATE_VIEW = u"GanttViewUpdateEvent"_s;
    inline static const QString ANIMATION_COMPLETE = u"GanttAnimationCompleteEvent"_s;
    inline static const QString PROPERTY_CHANGE = u"GanttPropertyChangeEvent"_s;
    inline static const QString GANTT_DATES_CHANGE_OP = u"doGanttDatesChangeOperationGantt"_s; // "row", "duration", "startDate", "endDate"
};

} // namespace rillex::gantt
