#pragma once

#include <QRectF>

namespace rillex::charts {

// The box in a column beside a pie that a slice's connector leads to.
struct IdentityData {
    QString position {}; // the column: "left" or "right"
    QRectF rectArea {};  // in the series
    bool operator==(const IdentityData&) const = default;
};

// The two columns between a pie's series and the edges of its chart.
struct IdentityColumns {
    IdentityColumns(QSizeF series, QSizeF chart);

    IdentityData left(double y, int height) const;
    IdentityData right(double y, int height) const;

    int width;
    int leftX;
    int rightX;
    int top;
    int bottom;
};

inline constexpr int intItemLimit = 3; // more boxes in a quadrant are stacked instead of following their slices

// One for each value of a full circle that begins at the angle.
QList<IdentityData> identityBoxesOf(const QList<double>& values, int startAngle, int radius, QSizeF series, QSizeF chart);

} // namespace rillex::charts
