/*
 * Checks how text is measured, broken into lines, aligned and searched by position. Most tests
 * build a TextLayout through layOut, with one format for the whole text, while those about mixed
 * formats call TextLayout::make with several ranges. Expected numbers come from measureText or
 * from a second layout rather than from fixed values, so they hold for whatever font is in use.
 * Positions are indices into the UTF-16 text, and the tests go from these to places in the layout
 * and back.
 */
#include "printers.h"
#include "runtime/text/syllables.h"
#include "runtime/text/text_layout.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

using Layout = std::shared_ptr<const TextLayout>;

// The given format needs only the fields that matter to a test; the rest come from
// TextFormat::standard(). The single range covers the whole text, and for an empty text it is the
// empty range from 0 to 0.
Layout layOut(const QString& text, double width = 0, bool wrap = false, const TextFormat& format = {})
{
    return TextLayout::make({ text, { { 0, text.size(), TextFormat::standard().with(format) } }, width, wrap });
}

// A line's range includes its trailing blanks and its line break, so the pieces put together give
// the whole text again.
QStringList linesOf(const Layout& layout, const QString& text)
{
    QStringList lines;
    for (const TextLine& line : layout->lines())
        lines.append(text.mid(line.begin, line.end - line.begin));
    return lines;
}

TEST(TextMeasures, GrowEvenlyWithTheSize)
{
    // The text has a break of two characters and a letter outside ASCII, so that both are measured
    // too.
    const QString text = u"Tank AV 17\r\nnaïve"_s;
    const QSizeF one = measureText(text, { .size = 1 });
    EXPECT_GT(one.width(), 1);
    for (const double size : { 7.0, 12.5, 60.0, 400.0 }) {
        const QSizeF measured = measureText(text, { .size = size });
        // The allowed error grows with the size, since the measure at size 1 is multiplied by up
        // to 400.
        EXPECT_NEAR(measured.width(), one.width() * size, 1e-6 * size);
        EXPECT_NEAR(measured.height(), one.height() * size, 1e-6 * size);
        const Layout layout = layOut(text, 0, false, { .size = size });
        EXPECT_NEAR(layout->width(), measured.width(), 1e-6 * size);
        EXPECT_NEAR(layout->height(), measured.height(), 1e-6 * size);
    }
    // Leading stands between lines and not after the last: three lines have two gaps, which add 2
    // * 3 = 6.
    EXPECT_DOUBLE_EQ(measureText(u"a\nb\nc"_s, { .size = 10, .leading = 3 }).height(), 3 * measureText(u"a"_s, { .size = 10 }).height() + 2 * 3);
    // Empty text is still one line high.
    EXPECT_EQ(measureText({}, { .size = 10 }).height(), measureText(u"x"_s, { .size = 10 }).height());
}

TEST(TextMeasures, AWordKeepsItsPunctuation)
{
    // The room is one unit more than the bare word needs, so a further character that sticks to
    // the word forces a break inside it.
    const double width = measureText(u"responsibilities"_s, { .size = 12 }).width() + 1;
    const auto isBroken = [&](const QString& text) { return breaksWord(*layOut(text, width, true, { .size = 12 }), text); };
    // These can be broken at a blank or after the slash, which leaves each word in one piece.
    for (const QString& whole : { u"Our responsibilities"_s, u"responsibilities – ours"_s, u"responsibilitie/right"_s })
        EXPECT_FALSE(isBroken(whole)) << qPrintable(whole);
    // A question mark, an apostrophe or a dot with letters after it offers no place to break, so
    // the word itself is split.
    for (const QString& broken : { u"Our responsibilities?"_s, u"responsibilitie's"_s, u"responsibilitie.pdf"_s })
        EXPECT_TRUE(isBroken(broken)) << qPrintable(broken);
}

TEST(TextMeasures, ASoftHyphenIsOnlySeenWhereItsLineEnds)
{
    const QString word = u"Wasser\u00adzähler"_s;
    const auto widthOf = [](const QString& text) { return measureText(text, { .size = 12 }).width(); };
    // In the middle of a line the soft hyphen takes up no room.
    EXPECT_NEAR(widthOf(word), widthOf(u"Wasserzähler"_s), 0.5);

    // There is room for the first half together with a visible hyphen. The line ends after the
    // soft hyphen, which stays in its range, and its width includes the hyphen that is now drawn.
    const Layout layout = layOut(word, widthOf(u"Wasser-"_s) + 1, true, { .size = 12 });
    EXPECT_EQ(linesOf(layout, word).join(u'|'), u"Wasser\u00ad|zähler"_s);
    EXPECT_NEAR(layout->lines().first().metrics.width, widthOf(u"Wasser-"_s), 0.5);
    // A break at a soft hyphen does not count as breaking the word.
    EXPECT_FALSE(breaksWord(*layout, word));
    EXPECT_EQ(linesOf(layOut(word, widthOf(u"Wasser"_s) + 1, true, { .size = 12 }), word).first(), u"Wasse"_s); // no room for it
}

TEST(TextMeasures, HyphensStandBetweenSyllables)
{
    // The hyphens show where soft hyphens belong: they are removed, the function sets its own, and
    // these are turned back into hyphens for the comparison. The mail address, the web address and
    // the number have none and must come back unchanged.
    for (const QString& text : { u"Schlüs-se-lü-ber-gabe"_s, u"Herbst-zeit"_s, u"Geschich-ten, zwei Apo-the-ken"_s, u"res-pon-si-bi-li-ties"_s,
             u"Hanna.Oberhuber@posteo.de"_s, u"www.gemeinde.example"_s, u"0151 2345"_s })
        EXPECT_EQ(withSoftHyphens(QString(text).remove(u'-')).replace(QChar::SoftHyphen, u'-'), text);
}

TEST(TextMeasures, MakeRoomForLettersOfOtherFonts)
{
    const TextFormat low { .family = u"League Spartan"_s, .size = 100 }; // it has no such letters
    // The same letters in the standard family give the height that the other font's line has to
    // make room for.
    const LineMetrics borrowed = layOut(u"Жук"_s, 0, false, { .size = 100 })->lines().first().metrics;
    const Layout layout = layOut(u"tank\nЖук"_s, 0, false, low);
    EXPECT_EQ(layout->lines().last().metrics.ascent, borrowed.ascent);
    EXPECT_EQ(layout->lines().last().metrics.descent, borrowed.descent);
    // Only the line with the foreign letters grows; the one above it keeps the lower ascent of its
    // own font.
    EXPECT_LT(layout->lines().first().metrics.ascent, borrowed.ascent);
    EXPECT_DOUBLE_EQ(measureText(u"tank\nЖук"_s, low).height(), layout->height());
}

TEST(TextMeasures, MakeRoomForSignsThatReachFartherThanTheFontTells)
{
    const TextFormat format { .size = 100 };
    const LineMetrics plain = layOut(u"E"_s, 0, false, format)->lines().first().metrics;
    // Four accents are stacked above the letter and three dots below it, so that both the ascent
    // and the descent have to grow.
    const QString stack = u"E\u0302\u0302\u0302\u0302\u0323\u0323\u0323"_s;
    const Layout layout = layOut(stack, 0, false, format);
    EXPECT_GT(layout->lines().first().metrics.ascent, plain.ascent + 30);
    EXPECT_GT(layout->lines().first().metrics.descent, plain.descent + 10);
    // Measuring has to see the stacked signs as well, or a text would be given less height than
    // its layout takes.
    EXPECT_NEAR(measureText(stack, format).height(), layout->height(), 0.001);
}

TEST(TextMeasures, FitTheLargestSize)
{
    const TextFormat spaced { .letterSpacing = 2 };
    // The fourth case gives exactly the width of size 31, which must still count as fitting. In
    // the fifth the room is so narrow that the smallest size comes back although the text is
    // wider.
    const struct {
        QString text;
        TextFormat format;
        double width;
    } cases[] = {
        { u"Tank level of household 17 is 629 litres"_s, {}, 200 },
        { u"Tank level"_s, spaced, 100 },
        { u"short\na good deal longer\nएक"_s, {}, 150 },
        { u"Settings"_s, {}, measureText(u"Settings"_s, { .size = 31 }).width() },
        { u"Tank level of household 17 is 629 litres"_s, {}, 20 },
        { {}, {}, 0 },
    };
    for (const auto& [text, format, width] : cases) {
        // The expected size is found the slow way, by trying 60, 59, 58 and so on until the text
        // fits or 8 is reached.
        double expected = 60;
        while (expected > 8 && measureText(text, format.with({ .size = expected })).width() > width)
            --expected;
        EXPECT_EQ(fitFontSize(text, format, width, 60, 8), expected) << text.toStdString();
    }
}

// Once their pairs are known, plain texts are no longer shaped as a whole.
TEST(TextMeasures, AreTheSameFromKnownPairs)
{
    // Together these contain each pair of neighbours in "WAVE To.": WA and AV, VE, E with the
    // blank, the blank with T, To, and the o with its full stop.
    for (const char* lesson : { "WAV", "AVE", "VE T", "E To", "o.", "office" })
        layOut(QString::fromLatin1(lesson));
    const QString text = u"WAVE To."_s;
    const Layout known = layOut(text);
    // No lesson contains the full stop followed by é, so this text cannot be put together from
    // known pairs alone. Its first eight characters must still stand where they do in the other
    // layout.
    const Layout whole = layOut(text + u"é"_s);
    for (int i = 0; i < text.size(); ++i)
        EXPECT_NEAR(known->characterBox(i).left(), whole->characterBox(i).left(), 1e-4) << i;
    // Character 2 is the V. It starts further left than the widths of W and A, measured apart, add
    // up to.
    EXPECT_LT(known->characterBox(2).left(), measureText(u"W"_s, { .size = 12 }).width() + measureText(u"A"_s, { .size = 12 }).width())
        << "letters are kerned";
}

TEST(TextLayout, BreaksLines)
{
    // The room is exactly as wide as "level of", so a line that just fits must not be broken, and
    // blanks after it may hang over the edge.
    const double room = measureText(u"level of"_s, TextFormat::standard()).width();
    const struct {
        QString text;
        QStringList lines;
    } cases[] = {
        { u"level of a tank"_s, { u"level of "_s, u"a tank"_s } },
        { u"level of"_s, { u"level of"_s } },
        { u"level of   \nit"_s, { u"level of   \n"_s, u"it"_s } },
        { u"761 44029"_s, { u"761 "_s, u"44029"_s } }, // a number is broken only where it must be
        { u"a\rb\r\nc\n"_s, { u"a\r"_s, u"b\r\n"_s, u"c\n"_s, {} } },
        { {}, { {} } },
    };
    // A lone \r, a \r\n and a \n each end one line. A break at the very end leaves an empty line
    // after it, and an empty text has one empty line.
    for (const auto& [text, lines] : cases)
        EXPECT_EQ(linesOf(layOut(text, room, true), text), lines) << text.toStdString();

    const QString word = u"incomprehensibilities"_s;
    const Layout broken = layOut(word, room, true);
    // A word wider than the room is split without losing or adding a character.
    EXPECT_EQ(linesOf(broken, word).join(QString()), word);
    EXPECT_LE(broken->width(), room + 0.01);
    EXPECT_EQ(layOut(word, 1, true)->lines().size(), word.size()) << "each line takes one character at least";
}

TEST(TextLayout, AlignsWithoutHangingBlanks)
{
    const double width = measureText(u"tank"_s, TextFormat::standard()).width();
    // The margin of 5 leaves 195 of the 200. Were the word 25 wide, it would start at 5 + 170 / 2
    // = 90 when centred and at 175 when set to the right. The three blanks after it count for
    // neither.
    const struct {
        TextAlign align;
        double x;
    } cases[] = {
        { TextAlign::Left, 5 },
        { TextAlign::Center, 5 + (195 - width) / 2 },
        { TextAlign::Right, 200 - width },
        { TextAlign::Justify, 5 },
    };
    for (const auto& [align, x] : cases) {
        const Layout layout = layOut(u"tank   "_s, 200, true, { .align = align, .leftMargin = 5 });
        EXPECT_NEAR(layout->lines()[0].metrics.x, x, 1e-6);
        EXPECT_NEAR(layout->lines()[0].metrics.width, width, 1e-6);
        EXPECT_NEAR(layout->caretX(0), x, 1e-6);
    }
    const Layout wide = layOut(u"a wider line\nx"_s, 10, false, { .align = TextAlign::Right });
    // Character 13 is the x of the second line. It is set against the width of the longer first
    // line, not against the 10 that were asked for.
    EXPECT_NEAR(wide->characterBox(13).right(), wide->width(), 1e-6) << "a line wider than the layout widens it";

    const Layout justified = layOut(u"to and fro and to and fro"_s, 70, true, { .align = TextAlign::Justify });
    ASSERT_GT(justified->lines().size(), 1);
    // The character just before the second line is the blank at which the first was broken, so the
    // one before that is the last letter, which has to touch the edge at 70.
    EXPECT_NEAR(justified->characterBox(justified->lines()[1].begin - 2).right(), 70, 1e-6);
}

TEST(TextLayout, TakesTheTallestFormatOfALine)
{
    const TextFormat small = TextFormat::standard().with({ .size = 10 });
    const TextFormat large = TextFormat::standard().with({ .size = 30, .color = 0xff0000 });
    // The second range starts at index 4, so the second line has a small c and a large d, while
    // the first line is small throughout.
    const Layout layout = TextLayout::make({ u"ab\ncd"_s, { { 0, 4, small }, { 4, 5, large } } });
    const TextLine& second = layout->lines()[1];
    // The second line starts below a first line of small height; its own height is that of the
    // large letter.
    EXPECT_DOUBLE_EQ(second.y, measureText(u"a"_s, small).height());
    EXPECT_DOUBLE_EQ(second.metrics.height, measureText(u"a"_s, large).height());
    EXPECT_NEAR(layout->characterBox(4).left(), measureText(u"c"_s, small).width(), 1e-4);
    EXPECT_NEAR(layout->characterBox(4).width(), measureText(u"d"_s, large).width(), 1e-4);
}

TEST(TextLayout, LetsTheCaretStepOverWholeCharacters)
{
    const TextFormat format = TextFormat::standard();
    const QString text = u"a\U0001F600e\u0301\r\nfi"_s; // a face of two units, an accent of its own
    // The ranges part the f from the i, and the caret must be able to stand between them.
    const Layout layout = TextLayout::make({ text, { { 0, 3, format }, { 3, 8, format.with({ .size = 20, .bold = true }) }, { 8, 9, format } } });
    // Left out are 2, inside the pair of units of the face, 4, between the e and its accent, and
    // 6, inside the \r\n.
    const QList<qsizetype> stops { 0, 1, 3, 5, 7, 8, 9 };
    for (int i = 0; i < stops.size(); ++i) {
        const qsizetype at = stops[i];
        // The index is held within the list because the caret stays put at both ends: after 9
        // comes 9, and before 0 comes 0.
        EXPECT_EQ(layout->nextCaret(at), stops[std::min(i + 1, 6)]);
        EXPECT_EQ(layout->previousCaret(at), stops[std::max(i - 1, 0)]);
        const double middle = layout->lines()[layout->lineOf(at)].y + 1;
        EXPECT_EQ(layout->caretAt({ layout->caretX(at), middle }), at);
        const QRectF box = layout->characterBox(at);
        // A stop such as the end of the text has no character to hit, so an empty box is let
        // through.
        EXPECT_TRUE(box.isEmpty() || layout->characterAt(box.center()) == at) << at;
    }
    // Both units of the face share one box.
    EXPECT_EQ(layout->characterBox(2), layout->characterBox(1));
    // Points outside the text go to the nearest line and its nearer end: 5 is the end of the first
    // line, before its break, and 7 the start of the last.
    EXPECT_EQ(layout->caretAt({ 1000, -50 }), 5);
    EXPECT_EQ(layout->caretAt({ -50, 1000 }), 7);
}

TEST(TextLayout, OrdersTextOfBothDirections)
{
    const QString text = u"ab \u05d0\u05d1 12 \u05d2 cd"_s;
    // Lists the indices in the order in which their characters appear from left to right, leaving
    // out the blanks.
    const auto fromLeft = [&](const Layout& layout, qsizetype begin, qsizetype end) {
        QList<qsizetype> order;
        for (qsizetype i = begin; i < end; ++i) {
            if (!text[i].isSpace())
                order.append(i);
        }
        std::sort(
            order.begin(), order.end(), [&](qsizetype a, qsizetype b) { return layout->characterBox(a).left() < layout->characterBox(b).left(); });
        return order;
    };
    const Layout line = layOut(text);
    // The Hebrew letters 3, 4 and 9 run from right to left, while the digits 6 and 7 between them
    // keep their own order.
    EXPECT_EQ(fromLeft(line, 0, text.size()), (QList<qsizetype> { 0, 1, 9, 6, 7, 4, 3, 11, 12 }));
    // Reading starts at the right edge of a letter that runs to the left, so the caret before it
    // stands there.
    EXPECT_DOUBLE_EQ(line->caretX(3), line->characterBox(3).right());

    // The first line ends inside the words that run to the left.
    const double room = measureText(u"ab \u05d0\u05d1 12"_s, TextFormat::standard()).width();
    const Layout wrapped = layOut(text, room, true);
    ASSERT_EQ(linesOf(wrapped, text), (QStringList { text.left(9), text.mid(9) }));
    // The order is worked out for each line by itself: letter 9 has moved to the next line, and
    // the digits now come straight after "ab".
    EXPECT_EQ(fromLeft(wrapped, 0, 9), (QList<qsizetype> { 0, 1, 6, 7, 4, 3 }));
}

TEST(TextLayout, FindsLinks)
{
    const TextFormat format = TextFormat::standard();
    const Layout layout = TextLayout::make({ u"see here"_s, { { 0, 4, format }, { 4, 8, format.with({ .link = u"help"_s }) } } });
    EXPECT_EQ(layout->linkAt(layout->characterBox(5).center()), u"help"_s);
    EXPECT_EQ(layout->linkAt(layout->characterBox(1).center()), QString());
    // A point far below the text finds no link, although caretAt would still give the nearest
    // position for it.
    EXPECT_EQ(layout->linkAt({ 5, 500 }), QString());
}

} // namespace
