#pragma once

#include "runtime/text/text_layout.h"

namespace rillex {

// A text whose characters carry formats. The ranges follow one another and cover it all; an empty text keeps one empty
// range, whose format its first characters will take.
struct FormattedText {
    QString text;
    QList<FormatRange> formats;

    static FormattedText of(const QString& text, const TextFormat& format);
    // Without its markers; what stands between the first and the second, the third and the fourth, has the other format.
    static FormattedText ofMarked(const QString& text, const QString& marker, const TextFormat& plain, const TextFormat& marked);
    bool operator==(const FormattedText& other) const;

    FormattedText part(qsizetype begin, qsizetype end) const;
    void replace(qsizetype begin, qsizetype end, const FormattedText& with);

    const TextFormat& formatAt(qsizetype index) const; // behind the text, that of its last character
    const TextFormat& formatFor(qsizetype index) const; // of what is inserted there: that of the character before
    TextFormat commonFormat(qsizetype begin, qsizetype end) const; // only what all characters there share
    void applyFormat(const TextFormat& format, qsizetype begin, qsizetype end);
};

// Where a letter that shows without the markers stands in the text that has them.
qsizetype placeAmongMarkers(qsizetype place, const QString& text, const QString& marker);

} // namespace rillex
