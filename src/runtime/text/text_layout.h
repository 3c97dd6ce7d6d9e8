#pragma once

#include "runtime/text/text_format.h"

#include <QPainterPath>
#include <QPointF>
#include <QRectF>

#include <memory>

namespace rillex {

struct FormatRange {
    qsizetype begin = 0;
    qsizetype end = 0;
    TextFormat format {}; // complete
};

struct TextSource {
    QString text;
    QList<FormatRange> formats; // one after another, covering the text; the last also formats an empty text
    double width = 0;           // to align and wrap in; without wrapping a wider line makes the layout wider
    bool wrap = false;
};

struct LineMetrics {
    double x = 0;
    double width = 0;
    double height = 0; // with the leading
    double ascent = 0;
    double descent = 0;
    double leading = 0;
};

struct TextLine {
    qsizetype begin = 0;
    qsizetype end = 0; // behind its last character, the line break included
    double y = 0;      // of its top
    bool rightToLeft = false;    // the direction of its paragraph
    bool hasRightToLeft = false; // of some text in it
    LineMetrics metrics;
};

class GlyphRun;

// Text that has found its places: lines, and the glyphs in them. Sizes grow evenly with the font size, and a text is
// shaped only once whatever sizes and widths it is asked for later.
// Positions are relative to the layout's top left corner.
class TextLayout {
public:
    static std::shared_ptr<const TextLayout> make(const TextSource& source);

    double width() const { return _width; } // of the widest line
    double height() const { return _height; }
    const QList<TextLine>& lines() const { return _lines; }
    int lineAt(double y) const; // the nearest
    int lineOf(qsizetype index) const;

    // Characters are counted in UTF-16 units.
    QRectF characterBox(qsizetype index) const;
    qsizetype characterAt(QPointF position) const; // -1 where there is none
    qsizetype caretAt(QPointF position) const;     // the nearest place between two characters
    double caretX(qsizetype index) const;
    qsizetype nextCaret(qsizetype index) const; // never inside a character that takes several units
    qsizetype previousCaret(qsizetype index) const;
    // The next place to the right of it, or to the left; nothing at the line's edge.
    std::optional<qsizetype> caretBeside(qsizetype index, Qt::ArrowType side) const;
    QString linkAt(QPointF position) const;

    const std::vector<GlyphRun>& runs() const { return _runs; }

    TextLayout();
    ~TextLayout();

private:
    friend class TextLayouter;

    double _width = 0;
    double _height = 0;
    QList<TextLine> _lines;
    std::vector<GlyphRun> _runs;
    struct Carets;
    std::unique_ptr<Carets> _carets;
};

// Whether a line of the text's layout ends inside a word. Scripts without spaces between their words may break anywhere.
bool breaksWord(const TextLayout& layout, const QString& text);

// The extent of a text in one line for each of its lines, at any size: made for loops that try many sizes.
QSizeF measureText(const QString& text, const TextFormat& format);

// The largest size, going down from "largest" in steps of one point, at which the text is at most "width" wide;
// "smallest" when none is.
double fitFontSize(const QString& text, const TextFormat& format, double width, double largest, double smallest);

} // namespace rillex
