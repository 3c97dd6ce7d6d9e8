/*
 * Reads and writes XML in turn and checks that nothing is lost between the two. Trees filled with
 * awkward characters must come back the same from their own text, with blanks dropped or kept, and
 * the indented form must read back as the compact one. The other tests fix how malformed input is
 * reported, that entities from a document type are refused, and how the encoding of bytes is
 * found.
 */
#include "printers.h"
#include "runtime/xml/xml_writer.h"

#include <QStringEncoder>

#include <gtest/gtest.h>

using namespace rillex;

namespace {

const XmlParsing keepBlanks { .blanks = XmlParsing::Blanks::Keep };

// These texts are already in the form the writer uses, so the comparison is exact: attribute
// order, CDATA borders and the choice of escapes must survive. Tabs and line breaks are escaped in
// an attribute but stand as they are in text, while a carriage return is escaped in both, since a
// parser turns a bare one into a line feed.
TEST(XmlText, IsWrittenAsItWasRead)
{
    const QString texts[] = {
        u"<a/>"_s,
        u"<a z=\"1\" b=\"2\" m=\"\"/>"_s,
        u"<v><![CDATA[1 < 2 & 3]]></v>"_s,
        u"<v>one<![CDATA[two]]>three<b/>four</v>"_s,
        u"<t a=\"&lt;&amp;&quot;'>&#9;&#10;&#13;\">&lt;&amp;\"'&gt;\t\n&#13;</t>"_s,
        u"<x:a xmlns:x=\"urn:x\" x:b=\"\U0001F4A7\">\u0C28\u0C40\u0C30\u0C41</x:a>"_s,
    };
    for (const QString& text : texts)
        EXPECT_EQ(parseXml(text).toString(), text);
}

TEST(XmlText, LosesNothingThatATreeHolds)
{
    QString everything;
    // Takes in the control characters that XML cannot hold, along with the ASCII and Latin letters
    // up to U+017F.
    for (char16_t unit = 0; unit < 0x180; ++unit)
        everything += unit;
    const QString texts[] = {
        u" "_s,
        u"\n"_s,
        u"\r"_s,
        u"a\r\nb\rc"_s,
        u" a "_s,
        u"]]>"_s,
        u"]]>]]>"_s,
        u"]]"_s,
        u">"_s,
        u"&#13;"_s,
        u"<![CDATA["_s,
        u"\U0001F4A7"_s,
        everything,
        QString(u'x') + QChar(0xD83D),
        QChar(0xDCA7) + u"x"_s,
        u"a\uFFFEb\uFFFF"_s,
    };
    for (const QString& text : texts) {
        Xml tree = Xml::element(u"a"_s);
        tree.setAttribute(u"t"_s, text);
        tree.append(u"text"_s).setText(text);
        tree.append(u"cdata"_s).setCData(text);
        Xml mixed = tree.append(u"mixed"_s);
        // Texts side by side must not merge, so after reading there are still five children: text,
        // CDATA, text, element, text.
        for (const Xml& part : { Xml::textNode(text), Xml::cdata(text), Xml::textNode(text), Xml::element(u"b"_s), Xml::textNode(text) })
            mixed.append(part);

        // A text of blanks alone must survive even the parsing that drops blanks, so the writer
        // has to mark it, as with &#32; in the tests below.
        for (const XmlParsing& parsing : { XmlParsing(), keepBlanks }) {
            const Xml read = parseXml(tree.toString().toUtf8(), parsing);
            // Compared with what the tree gives back and not with the text put in, because the
            // tree may have left out characters on the way in.
            EXPECT_EQ(read.attribute(u"t"_s), tree.attribute(u"t"_s));
            EXPECT_EQ(read.child(u"text"_s).text(), tree.child(u"text"_s).text());
            EXPECT_EQ(read.child(u"cdata"_s).text(), tree.child(u"cdata"_s).text());
            // The sequence ]]> cannot stand inside one CDATA section, yet the node must still be
            // read back as a single child.
            EXPECT_EQ(read.child(u"cdata"_s).childCount(), 1);
            EXPECT_EQ(read.child(u"mixed"_s).childCount(), 5);
            EXPECT_EQ(read.toString(), tree.toString());
        }
    }
    // What XML has no place for is gone from the tree at once, not only after it was stored.
    EXPECT_EQ(Xml::textNode(u"a\u0001b"_s + QChar(0xD83D) + u"\u007F\uFFFFc"_s).text(), u"ab\u007Fc"_s);
}

// Only elements that hold nothing but elements are spread over lines. <p> has text of its own, so
// everything below it stays on one line, where added blanks would become part of the text. The
// &#32; in <s> counts as text for the same reason.
TEST(XmlText, InLinesHoldsTheSame)
{
    const std::pair<QString, QString> cases[] {
        { u"<a/>"_s, u"<a/>"_s },
        { u"<a> one\ntwo </a>"_s, u"<a> one\ntwo </a>"_s },
        { u"<a><b c=\"1\"/><d><e>1</e><f/></d></a>"_s, u"<a>\n    <b c=\"1\"/>\n    <d>\n        <e>1</e>\n        <f/>\n    </d>\n</a>"_s },
        { u"<a><p>two <b><i>words</i><u/></b></p><t><![CDATA[x]]></t><s>&#32;<b/></s></a>"_s,
            u"<a>\n    <p>two <b><i>words</i><u/></b></p>\n    <t><![CDATA[x]]></t>\n    <s>&#32;<b/></s>\n</a>"_s },
    };
    for (const auto& [text, lines] : cases) {
        EXPECT_EQ(writeXmlInLines(parseXml(text)), lines);
        EXPECT_EQ(parseXml(lines).toString(), text);
    }
}

TEST(XmlText, DropsOrKeepsWhiteSpace)
{
    // A blank text between or inside tags is dropped, so <d> </d> becomes <d/>, but one written as
    // a reference stays. The comment leaves no gap in the text around it: "y" and " z" are read as
    // "y z".
    const QString text = u"<a>\n  <b> x </b>\n  <c>y<!-- no --> z</c> <d> </d>&#32;</a>"_s;
    EXPECT_EQ(parseXml(text).toString(), u"<a><b> x </b><c>y z</c><d/>&#32;</a>"_s);
    EXPECT_EQ(parseXml(text, keepBlanks).text(), u"\n   x \n  y z   "_s);
}

TEST(XmlText, SaysWhatIsWrongAndWhere)
{
    // Both \r\n and a lone \r count as one line break. Positions differ by kind of error: a stray
    // closing tag is reported where it starts, a repeated attribute after its value (column 15),
    // and an unclosed CDATA section right after its opening mark (column 13). The length limit
    // covers the whole input with its tags: 107 characters against 100 are reported at column 101,
    // the first one too many.
    const struct {
        QString text;
        QString message;
    } cases[] = {
        { u""_s, u"Line 1, column 1: there is no element."_s },
        { u"<a>\n<b>\r\n</a>"_s, u"Line 3, column 1: <b> must be closed first."_s },
        { u"<a>\r <b"_s, u"Line 2, column 4: the tag <b> has no end."_s },
        { u"<a><b>"_s, u"Line 1, column 7: the text ends inside <b>."_s },
        { u"<a/></a>"_s, u"Line 1, column 5: </a> closes nothing."_s },
        { u"<a/><b/>"_s, u"Line 1, column 5: there is a second root element."_s },
        { u"<a/>more"_s, u"Line 1, column 5: there is text outside the root element."_s },
        { u"<a>1 < 2</a>"_s, u"Line 1, column 7: a < that begins no tag must be written &lt;."_s },
        { u"<a>\nR&D</a>"_s, u"Line 2, column 2: a & must be written &amp;."_s },
        { u"<a b=\"&nbsp;\"/>"_s, u"Line 1, column 7: &nbsp; stands for no character."_s },
        { u"<a>&#x110000;</a>"_s, u"Line 1, column 4: &#x110000; stands for no character."_s },
        { u"<a b=1/>"_s, u"Line 1, column 4: the attribute b has no value in quotes."_s },
        { u"<a b"_s, u"Line 1, column 4: the attribute b has no value in quotes."_s },
        { u"<a b='1' b='2'/>"_s, u"Line 1, column 15: <a> has two attributes of one name."_s },
        { u"<a><![CDATA[x</a>"_s, u"Line 1, column 13: the CDATA section has no end."_s },
        { u"<a><!-- x</a>"_s, u"Line 1, column 8: the comment has no end."_s },
        { u"<a><b><c><d/></c></b></a>"_s, u"Line 1, column 10: elements lie more than 3 deep."_s },
        { u"<a>"_s + QString(100, u'x') + u"</a>"_s, u"Line 1, column 101: the text is longer than 100 characters."_s },
    };
    for (const auto& [text, message] : cases) {
        // The same input must give an empty result here and an XmlError from parseXml below. The
        // two limits hold for all cases, but only the last but one and the last go beyond them.
        EXPECT_FALSE(tryParseXml(text, { .deepest = 3, .longest = 100 }));
        try {
            parseXml(text, { .deepest = 3, .longest = 100 });
            ADD_FAILURE() << text.toStdString();
        } catch (const XmlError& error) {
            EXPECT_EQ(error.message(), message);
        }
    }
}

TEST(XmlText, NeverUsesADocumentType)
{
    // The sequence ]> also occurs in a comment and in a quoted value, so skipping to the first one
    // would end too early. Both entities are declared here, yet using either must make parsing
    // fail.
    const QString type = uR"(<!DOCTYPE a [ <!-- ]> ' --> <!ENTITY b "]>"> <!ENTITY c SYSTEM "file:///etc/hostname"> ]>)"_s;
    EXPECT_EQ(parseXml(u"<?xml version=\"1.0\"?>"_s + type + u"<a>1</a><?end?>"_s).toString(), u"<a>1</a>"_s);
    EXPECT_FALSE(tryParseXml(type + u"<a>&b;</a>"_s));
    EXPECT_FALSE(tryParseXml(type + u"<a>&c;</a>"_s));
}

TEST(XmlText, ReadsBytesByTheirEncoding)
{
    const QString plain = u"<a>\u00e9\u00df</a>"_s;
    // With WriteBom the bytes begin with a byte order mark; with Default they have none, so the
    // last two texts must be recognised as UTF-16 by their bytes alone.
    const auto utf16
        = [&](QStringConverter::Encoding encoding, QStringConverter::Flag mark) { return QByteArray(QStringEncoder(encoding, mark)(plain)); };
    using enum QStringConverter::Encoding;
    using enum QStringConverter::Flag;
    // The fourth text claims UTF-16 but its bytes are UTF-8, and the bytes must win over the
    // declaration.
    const QByteArray texts[] = {
        plain.toUtf8(),
        "\xEF\xBB\xBF" + plain.toUtf8(),
        "<?xml version='1.0' encoding='utf-8'?>\n" + plain.toUtf8(),
        "<?xml version='1.0' encoding='UTF-16'?>" + plain.toUtf8(),
        "<?xml version=\"1.0\" encoding=\"ISO-8859-1\"?>" + plain.toLatin1(),
        utf16(Utf16LE, WriteBom),
        utf16(Utf16BE, WriteBom),
        utf16(Utf16LE, Default),
        utf16(Utf16BE, Default),
    };
    for (const QByteArray& text : texts)
        EXPECT_EQ(parseXml(text).toString(), plain) << text.toStdString();

    // In Latin-1 the two letters are single bytes that form no valid UTF-8. The next line cuts 11
    // bytes down to 6, which ends in the middle of the second letter.
    EXPECT_THROW(parseXml(plain.toLatin1()), XmlError);
    EXPECT_THROW(parseXml(plain.toUtf8().chopped(5)), XmlError);
    EXPECT_THROW(parseXml(QByteArray("<?xml version='1.0' encoding='EBCDIC'?><a/>")), XmlError);
}

} // namespace
