/*
 * Remembers how far each plain letter advances before each possible next one, and lays out new
 * texts from that. learn() fills the table from texts that were shaped elsewhere; width() and
 * shape() answer only when every pair of a text is known. A table serves a single face, the first
 * that it learns from.
 */
#include "runtime/text/advance_table.h"

#include <QRawFont>

namespace rillex {

bool AdvanceTable::isSound(const QRawFont& font)
{
    const QByteArray substitutions = font.fontTable("GSUB");
    // Feature names stand in the table as four plain letters, so a search through its bytes finds
    // them. A font without the table passes.
    return !substitutions.contains("calt") && !substitutions.contains("rclt"); // the names of contextual features
}

AdvanceTable::AdvanceTable()
{
    for (auto& row : _advances)
        row.fill(unknown);
}

int AdvanceTable::letterAt(QStringView text, qsizetype index)
{
    // The end counts as a next letter, so that the last letter has a pair as well. A space is 0,
    // "A" is 33, "~" is 94 and the end is 95.
    if (index == text.size())
        return end;
    const int letter = text[index].unicode() - ' ';
    return letter >= 0 && letter < letterCount ? letter : -1;
}

void AdvanceTable::learn(QStringView text, const ShapedText& shaped)
{
    const bool runsToTheRight = shaped.places.empty() && !shaped.rightToLeft; // otherwise brackets are mirrored
    // One unit for each character is needed, since the loop below uses the same index for both.
    if (!runsToTheRight || shaped.faces.size() != 1 || shaped.unitCount() != text.size())
        return;
    if (!_face)
        _face = shaped.faces.front();
    if (_face != shaped.faces.front())
        return;
    for (qsizetype i = 0; i < text.size(); ++i) {
        const int letter = letterAt(text, i);
        const int next = letterAt(text, i + 1);
        if (letter < 0 || next < 0)
            continue;
        const ShapedText::Unit& unit = shaped.units[i];
        _advances[letter][next] = unit.advance;
        // A unit has a glyph only if the next unit starts at a later one. The extra unit that
        // closes the list makes this work for the last letter too.
        if (unit.firstGlyph < shaped.units[i + 1].firstGlyph)
            _glyphs[letter] = shaped.glyphs[unit.firstGlyph].index;
    }
}

double AdvanceTable::width(QStringView text) const
{
    double width = 0;
    int letter = letterAt(text, 0);
    for (qsizetype i = 1; i <= text.size(); ++i) {
        const int next = letterAt(text, i);
        if (letter < 0 || next < 0 || _advances[letter][next] == unknown)
            return -1;
        // "AB" adds the advance of A before B and that of B before the end. An empty text skips
        // the loop and has width 0.
        width += _advances[letter][next];
        letter = next;
    }
    return width;
}

bool AdvanceTable::shape(QStringView text, ShapedText& shaped) const
{
    // Once the width is known, no lookup below can meet an unknown pair. Units and glyphs are
    // appended, so "shaped" has to come in without any.
    if (width(text) < 0)
        return false;
    shaped.faces = { _face };
    shaped.units.reserve(text.size() + 1);
    shaped.glyphs.reserve(text.size());
    for (qsizetype i = 0; i < text.size(); ++i) {
        const int letter = letterAt(text, i);
        const bool blank = text[i] == u' ';
        shaped.units.push_back(
            { .begin = int(i), .firstGlyph = int(shaped.glyphs.size()), .advance = _advances[letter][letterAt(text, i + 1)], .blank = blank });
        // A space gets a unit but no glyph: the units of "a b" start at glyphs 0, 1 and 1, and the
        // closing unit at 2.
        if (!blank)
            shaped.glyphs.push_back({ .index = _glyphs[letter] });
    }
    shaped.units.push_back({ .begin = int(text.size()), .firstGlyph = int(shaped.glyphs.size()) });
    return true;
}

} // namespace rillex
