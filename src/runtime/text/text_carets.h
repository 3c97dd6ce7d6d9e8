#pragma once

#include "runtime/text/text_layout.h"

#include <span>
#include <vector>

namespace rillex {

// Where the caret may stand in a layout, and the boxes between these places.
struct TextLayout::Carets {
    struct Stop {
        qsizetype begin = 0; // of a character with its marks, or of a line break
        double left = 0;
        double width = 0; // none for a line break and for the end of the text
        bool rightToLeft = false;

        double caretX() const { return rightToLeft ? left + width : left; }
    };

    std::vector<Stop> stops;        // in reading order
    std::vector<size_t> lineStarts; // the first stop of each line
    QList<FormatRange> links;

    const Stop& at(qsizetype index) const; // the one that holds the character
    std::span<const Stop> ofLine(int line) const;
};

} // namespace rillex
