#pragma once

#include "runtime/text/shaped_text.h"
#include "runtime/text/text_layout.h"

namespace rillex {

class GlyphRun;

// Finds the lines of a text, and then the places of everything in them.
class TextLayouter {
public:
    enum class Extent { ReadablePart, Whole }; // the whole text, however long it is, is for who edits it

    static std::shared_ptr<const TextLayout> layOut(const TextSource& source, Extent extent);

private:
    TextLayouter(const TextSource& source, Extent extent, TextLayout& layout);
    void run();

    // A format of the source with its numbers at hand.
    struct Style {
        qsizetype end = 0;
        const TextFormat* format = nullptr;
        std::shared_ptr<const Typeface> typeface;
        double size = 0;
        double spacing = 0;
    };
    struct Paragraph : ParagraphRange {
        std::shared_ptr<const ShapedText> shaped; // null without text
        double leftMargin = 0;
        double rightMargin = 0;
        double indent = 0;
        TextAlign align = TextAlign::Left;
    };
    struct Line {
        const Paragraph* paragraph = nullptr;
        int first = 0;      // unit
        int visibleEnd = 0; // blanks that hang over the end follow
        int end = 0;

        bool opensParagraph() const { return first == 0; }
        bool closesParagraph() const { return !paragraph->shaped || end == paragraph->shaped->unitCount(); }
        bool endsWithHyphen(int unit) const { return unit + 1 == visibleEnd && !closesParagraph() && paragraph->shaped->units[unit].hyphen > 0; }
    };

    const Style& styleAt(qsizetype index) const;
    const Style& styleOf(const Paragraph& paragraph, int unit) const;
    double widthOf(const Paragraph& paragraph, int unit) const;
    double hyphenOf(const Paragraph& paragraph, int unit) const { return paragraph.shaped->units[unit].hyphen * styleOf(paragraph, unit).size; }
    double widthIn(const Line& line, int unit) const
    {
        return line.endsWithHyphen(unit) ? hyphenOf(*line.paragraph, unit) : widthOf(*line.paragraph, unit);
    }

    // Lines
    void splitParagraphs();
    QList<TypefaceRange> typefaces(const ParagraphRange& paragraph) const;
    void breakLines(const Paragraph& paragraph);
    int findLineEnd(const Paragraph& paragraph, std::vector<bool>& breaks, int first) const;
    double margins(const Paragraph& paragraph, int firstUnit) const;
    void addLine(const Paragraph& paragraph, int first, int end);
    void measureHeight(const Line& line, TextLine& result, qsizetype end) const;

    // Places
    void place(const Line& line, TextLine& result);
    void orderUnits(const Line& line);
    void draw(const Paragraph& paragraph, int unit, QPointF origin, double width);
    GlyphRun& runOf(const std::shared_ptr<GlyphFace>& face, const Style& style);

    const TextSource& _source;
    const QStringView _text; // what of it is laid out
    TextLayout& _layout;
    std::vector<Style> _styles;
    std::vector<Paragraph> _paragraphs;
    std::vector<Line> _lines; // beside those of the layout
    std::vector<int> _order; // a line's units from left to right
};

} // namespace rillex
