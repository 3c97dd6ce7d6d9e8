#pragma once

#include "runtime/text/typeface.h"

#include <vector>

namespace rillex {

class GlyphFace;

// Nobody reads more on a slide, and a small file can hold a million letters: the rest is laid out only for who edits it.
QStringView readablePart(QStringView text);

// "\r", "\n" and "\r\n" each end a paragraph.
struct ParagraphRange {
    qsizetype begin = 0;
    qsizetype end = 0;  // of its text
    qsizetype next = 0; // behind its line break

    static ParagraphRange from(QStringView text, qsizetype begin);
    bool isLastOf(QStringView text) const { return end == text.size(); }
};

struct TypefaceRange {
    qsizetype end = 0;
    std::shared_ptr<const Typeface> typeface;
    bool operator==(const TypefaceRange&) const = default;
};

// A paragraph in one endless line, as its fonts shape it at a font size of 1. It is made once; layouts of any size and
// width are arithmetic on it.
struct ShapedText {
    // What the caret steps over: a character with its marks.
    struct Unit {
        int begin = 0;      // its first character
        int firstGlyph = 0; // its glyphs end where the next unit's begin
        float advance = 0;
        bool blank = false; // may hang over the end of a wrapped line
        bool rightToLeft = false;
        float ascent = 0; // of a letter with signs above and below, which may reach farther than its font tells
        float descent = 0;
        float hyphen = 0; // the advance of a soft one where its line ends; elsewhere it isn't seen
    };
    struct Glyph {
        quint32 index = 0;
        int face = 0;
        float x = 0; // from its unit's left end
        float y = 0; // below the baseline
    };

    std::vector<Unit> units; // in reading order, and behind them one that only ends the last
    std::vector<Glyph> glyphs;
    std::vector<std::shared_ptr<GlyphFace>> faces;
    // Where each unit stands from left to right; empty when that is the reading order. Units that share a line stand in
    // the same order there, wherever the line begins and ends.
    std::vector<int> places;
    bool rightToLeft = false;

    static std::shared_ptr<const ShapedText> of(const QString& text, const QList<TypefaceRange>& typefaces);
    static void forgetAll(); // that of() has kept for the next asker

    int unitCount() const { return int(units.size()) - 1; }
    double width() const;
    std::vector<bool> findBreaks(const QString& text) const; // the units that a line may begin with
};

} // namespace rillex
