#pragma once

#include "runtime/text/shaped_text.h"

#include <array>

class QRawFont;

namespace rillex {

// In plain text a letter's advance depends on nothing but the next letter. Once each pair of a text has been seen
// somewhere, the text need not be shaped.
class AdvanceTable {
public:
    static bool isSound(const QRawFont& font); // whether the font keeps to that

    AdvanceTable();

    void learn(QStringView text, const ShapedText& shaped);
    double width(QStringView text) const; // of a font size of 1; negative when a pair is new
    bool shape(QStringView text, ShapedText& shaped) const; // false when a pair is new

private:
    static constexpr int letterCount = 0x7f - ' ';
    static constexpr int end = letterCount; // follows the last letter
    static constexpr float unknown = -1;

    static int letterAt(QStringView text, qsizetype index); // -1 for what is not plain

    std::array<std::array<float, letterCount + 1>, letterCount> _advances; // by the letter and the next one
    std::array<quint32, letterCount> _glyphs {};
    std::shared_ptr<GlyphFace> _face;
};

} // namespace rillex
