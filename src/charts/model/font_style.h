#pragma once

#include <QString>

namespace rillex::charts {

struct FontStyle {
    bool bold = false;
    bool italic = false;
    bool operator==(const FontStyle&) const = default;
};

// A font that the texts of a chart need.
struct ChartFont {
    QString fFileName; // the family
    FontStyle fStyle {};
};

} // namespace rillex::charts
