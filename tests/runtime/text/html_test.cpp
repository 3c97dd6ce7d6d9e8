/*
 * Feeds small pieces of markup to parseHtml and compares the result with what it should be. The
 * table of cases goes through describe, which turns text, ranges and formats into one line. The
 * other tests look at the text alone: for broken markup in large amounts, and for plain text sent
 * through escapeHtml and back.
 */
#include "printers.h"
#include "runtime/text/html.h"

#include <gtest/gtest.h>

#include <ctime>

using namespace rillex;

namespace {

// Each range as its text and what sets it apart, such as "b:Tank".
QString describe(const FormattedText& parsed)
{
    QStringList parts;
    for (const auto& [begin, end, format] : parsed.formats) {
        QString marks;
        // The fields are read without asking whether they are set, so the parse must have begun
        // from a complete format such as TextFormat::standard().
        marks += *format.bold ? u"b"_s : QString();
        marks += *format.italic ? u"i"_s : QString();
        marks += *format.underline ? u"u"_s : QString();
        marks += *format.size != 12 ? QString::number(*format.size) : QString();
        marks += *format.color != 0 ? u"#"_s + QString::number(*format.color, 16) : QString();
        marks += *format.align == TextAlign::Center ? u"c"_s : QString();
        marks += *format.link;
        const QString text = parsed.text.mid(begin, end - begin);
        parts.append(marks.isEmpty() ? text : marks + u":"_s + text);
    }
    return parts.join(u"|"_s);
}

TEST(Html, GivesTextAndFormats)
{
    // A signed font size counts from the one around it: -4 inside 20 gives 16.
    const struct {
        QString html;
        QString expected;
    } cases[] = {
        { u"Tank <b>full <i>now</i></b>!"_s, u"Tank |b:full |bi:now|!"_s },
        { u"<B>a<span class=\"x>y\">b</span></B><br/>c"_s, u"b:ab|\nc"_s },
        { u"<p align='center'>a</p><p>b</p>"_s, u"c:a\n|b"_s },
        { u"<font color=\"#ff0000\" size='20'>a<font size='-4'>b</font></font>"_s, u"20#ff0000:a|16#ff0000:b"_s },
        { u"<a href=\"page?a=1\"><u>more</u></a>"_s, u"upage?a=1:more"_s },
        { u"3 < 4 &amp; 5 &gt; 4 &#8377;&#x20B9; &unknown; AT&T <"_s, u"3 < 4 & 5 > 4 ₹₹ &unknown; AT&T <"_s },
        { u"<b>a</i>b"_s, u"b:ab"_s },
        { {}, {} },
    };
    for (const auto& [html, expected] : cases)
        EXPECT_EQ(describe(parseHtml(html, TextFormat::standard())), expected) << html.toStdString();
}

TEST(Html, ReadsBrokenTagsQuickly)
{
    const std::clock_t start = std::clock();
    EXPECT_EQ(parseHtml(u"<a "_s.repeated(20'000), TextFormat::standard()).text.count(u'<'), 20'000);
    // No closing tag matches an open one. Searching all 80,000 open tags for each of them would
    // take 6.4 billion steps.
    EXPECT_EQ(parseHtml(u"<b>"_s.repeated(80'000) + u"</i>"_s.repeated(80'000) + u'x', TextFormat::standard()).text, u"x"_s);
    EXPECT_LT(std::clock() - start, 3 * CLOCKS_PER_SEC);
}

TEST(Html, KeepsEscapedText)
{
    // The text already holds "&amp;", which has to come back as these five characters and not as
    // "&".
    const QString text = u"<b>\"Tom & Jerry's\"</b> &amp;\n  x"_s;
    EXPECT_EQ(parseHtml(escapeHtml(text), TextFormat::standard()).text, text);
}

} // namespace
