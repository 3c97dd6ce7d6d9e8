#pragma once

#include "runtime/text/text_format.h"

#include <QFont>

#include <memory>

namespace rillex {

class AdvanceTable;

// What the family, weight and slant of a format lead to. All measures are those of a font size of 1.
class Typeface {
public:
    static std::shared_ptr<const Typeface> of(const TextFormat& format);
    static void forgetAll(); // after fonts have changed

    // Text is shaped at this size only, and scaled. Qt counts in parts of 1/64, so that this keeps the fonts' own units.
    static constexpr double shapingSize = 128;
    QFont font;
    // Keeps Qt from joining plain letters into one glyph: every character has a box, a format and a spacing of its own.
    static constexpr double separation = 1.0 / 64;

    double ascent = 0;
    double descent = 0;
    double underlineTop = 0; // below the baseline
    double underlineHeight = 0;

    std::unique_ptr<AdvanceTable> advances;

    explicit Typeface(const TextFormat& format);
    ~Typeface();
};

} // namespace rillex
