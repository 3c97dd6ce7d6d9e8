/*
 * Turns text or bytes into a tree of nodes in a single pass, without recursion. Bytes are decoded
 * first; then the parser looks at each `<` to choose between markup and text, and hangs what it
 * reads below the element that is open. Text is gathered until a tag or a CDATA section ends it,
 * so comments don't split it. Each element, text, CDATA node and attribute is charged to a budget,
 * and problems are thrown as errors with line and column.
 */
#include "runtime/xml/document_parts.h"
#include "runtime/xml/xml_characters.h"
#include "runtime/xml/xml_walk.h"

#include <QRegularExpression>
#include <QStringDecoder>

namespace rillex {

namespace {

[[noreturn]] void fail(QStringView text, qsizetype position, const QString& problem)
{
    qsizetype line = 1;
    qsizetype lineStart = 0;
    for (qsizetype index = 0; index < position; ++index) {
        const bool isWindowsEnd = text.at(index) == u'\r' && index + 1 < text.size() && text.at(index + 1) == u'\n';
        if (isWindowsEnd || (text.at(index) != u'\n' && text.at(index) != u'\r'))
            continue;
        ++line;
        lineStart = index + 1;
    }
    throw XmlError(u"Line %1, column %2: %3"_s.arg(QString::number(line), QString::number(position - lineStart + 1), problem));
}

// Line ends are kept as they stand: texts separate their lines with carriage returns.
class Parser {
public:
    Parser(QStringView text, const XmlParsing& parsing, Budget& parts) : _text(text), _parsing(parsing), _parts(parts) {}

    Xml parse()
    {
        if (_text.size() > _parsing.longest)
            failAt(_parsing.longest, u"the text is longer than %1 characters."_s.arg(_parsing.longest));
        // A byte order mark may lead the text; it belongs to no node.
        take(u"\uFEFF");
        while (_at < _text.size()) {
            if (_text.at(_at) == u'<')
                readMarkup();
            else
                readText();
        }
        // The end tag of the root resets this to null, so anything left here was never closed.
        if (_open)
            failAt(_at, u"the text ends inside <%1>."_s.arg(_open->content));
        if (!_root)
            failAt(_at, u"there is no element."_s);
        return _root;
    }

private:
    [[noreturn]] void failAt(qsizetype position, const QString& problem) const { fail(_text, position, problem); }

    // Small steps

    char16_t peek() const { return _at < _text.size() ? _text.at(_at).unicode() : u'\0'; }
    bool isAt(QStringView expected) const { return _text.sliced(_at).startsWith(expected); }

    bool take(QStringView expected)
    {
        const bool found = isAt(expected);
        if (found)
            _at += expected.size();
        return found;
    }

    bool skipBlanks()
    {
        const qsizetype start = _at;
        while (isXmlBlank(peek()))
            ++_at;
        return _at > start;
    }

    // All up to the end mark, which is skipped.
    QStringView takeUntil(QStringView end, const QString& problem)
    {
        // The search begins behind the opening mark, so the two can't overlap: `<!-->` is a
        // comment without an end.
        const qsizetype found = _text.indexOf(end, _at);
        if (found < 0)
            failAt(_at, problem);
        const QStringView taken = _text.sliced(_at, found - _at);
        _at = found + end.size();
        return taken;
    }

    QStringView takeName()
    {
        const qsizetype start = _at;
        while (isXmlNameCharacter(peek()))
            ++_at;
        return _text.sliced(start, _at - start);
    }

    QString readName(const QString& problem)
    {
        const qsizetype start = _at;
        const QStringView name = takeName();
        if (name.isEmpty())
            failAt(start, problem);
        // internXmlName knows no position, so its error is exchanged for one that tells line and
        // column.
        try {
            return internXmlName(name);
        } catch (const Error&) {
            failAt(start, problem);
        }
    }

    // Markup

    void readMarkup()
    {
        // Comments and processing instructions, the XML declaration among them, leave the pending
        // text alone: `a<!-- x -->b` becomes the one text `ab`. A `<` that fits no other mark
        // falls to readStartTag, whose demand for a name reports it.
        if (take(u"<!--"))
            takeUntil(u"-->", u"the comment has no end."_s);
        else if (take(u"<?"))
            takeUntil(u"?>", u"the processing instruction has no end."_s);
        else if (take(u"<![CDATA["))
            readCData();
        else if (take(u"<!DOCTYPE"))
            skipDoctype();
        else if (take(u"</"))
            readEndTag();
        else
            readStartTag();
    }

    // What a document type declares is never used, so no entity can grow or reach out.
    void skipDoctype()
    {
        const QString problem = u"the document type has no end."_s;
        // Quotes, comments and instructions are skipped whole, as they may hold a `>` or a
        // bracket. In `<!DOCTYPE a [<!ENTITY b ">">]>` the first `>` goes with its quotes, the
        // second is met at one open bracket, and the last one, back at zero, ends the type.
        for (int brackets = 0; _at < _text.size();) {
            if (take(u"<!--")) {
                takeUntil(u"-->", problem);
            } else if (take(u"<?")) {
                takeUntil(u"?>", problem);
            } else {
                const QStringView character = _text.sliced(_at++, 1);
                if (character == u"\"" || character == u"'")
                    takeUntil(character, problem);
                else if (character == u"[")
                    ++brackets;
                else if (character == u"]")
                    --brackets;
                else if (character == u">" && brackets <= 0)
                    return;
            }
        }
        failAt(_at, problem);
    }

    void readStartTag()
    {
        const qsizetype start = _at++;
        // The text so far belongs before this element, so it must enter the tree first.
        finishText();
        if (_root && !_open)
            failAt(start, u"there is a second root element."_s);
        // _depth counts the open elements. With a limit of 3, the fourth level is refused, even
        // for an element without content.
        if (_depth >= _parsing.deepest)
            failAt(start, u"elements lie more than %1 deep."_s.arg(_parsing.deepest));

        const Xml element = add(XmlNode::Kind::Element, readName(u"a < that begins no tag must be written &lt;."_s));
        readAttributes(element.node());
        // An element closed at once never becomes the open one, so the depth stays too.
        if (take(u"/>"))
            return;
        if (!take(u">"))
            failAt(_at, u"the tag <%1> has no end."_s.arg(element.name()));
        _open = element.node();
        ++_depth;
    }

    void readEndTag()
    {
        // The mark `</` is already taken; the error should point at its `<`.
        const qsizetype start = _at - 2;
        finishText();
        const QStringView name = takeName();
        skipBlanks();
        if (!_open)
            failAt(start, u"</%1> closes nothing."_s.arg(name));
        if (name != _open->content || !take(u">"))
            failAt(start, u"<%1> must be closed first."_s.arg(_open->content));
        // The root has no parent, so its end leaves nothing open. From then on only blanks,
        // comments, instructions and document types are accepted.
        _open = _open->parent;
        --_depth;
    }

    void readAttributes(XmlNode* element)
    {
        _attributes.clear();
        // An attribute must follow a blank. In `<a b="1"c="2">` the loop ends after the first
        // value, and the start tag then misses its `>`.
        while (skipBlanks() && isXmlNameCharacter(peek())) {
            const qsizetype start = _at;
            const QString name = readName(u"an attribute needs a name."_s);
            skipBlanks();
            const bool hasValue = take(u"=");
            skipBlanks();
            // Looked at before it is taken, so that the value ends at the same kind of quote. At
            // the end of the text it is empty, and both takes below fail.
            const QStringView quote = _text.sliced(_at, _at < _text.size() ? 1 : 0);
            if (!hasValue || !(take(u"\"") || take(u"'")))
                failAt(start, u"the attribute %1 has no value in quotes."_s.arg(name));

            const qsizetype valueStart = _at;
            const QStringView value = takeUntil(quote, u"the attribute %1 has no end."_s.arg(name));
            if (value.contains(u'<'))
                failAt(valueStart + value.indexOf(u'<'), u"a < in an attribute must be written &lt;."_s);
            _attributes.push_back({ name, resolved(value, valueStart) });
        }
        refuseTwins(element);
        // Charged before the element's list is given room. The vector is emptied and used again
        // for each tag, while the element gets a list of just the needed length.
        count(std::ssize(_attributes));
        element->attributes.reserve(std::ssize(_attributes));
        std::move(_attributes.begin(), _attributes.end(), std::back_inserter(element->attributes));
    }

    void refuseTwins(const XmlNode* element)
    {
        _names.clear();
        // Equal names share their address only while someone holds them, as interning may drop the
        // others. _attributes holds them all during this check. `a:x` and `b:x` count as different
        // names.
        for (const XmlAttribute& attribute : _attributes)
            _names.push_back(attribute.name.constData()); // interned: one name, one place
        std::sort(_names.begin(), _names.end());
        if (std::adjacent_find(_names.begin(), _names.end()) != _names.end())
            failAt(_at, u"<%1> has two attributes of one name."_s.arg(element->content));
    }

    // Texts

    void readText()
    {
        const qsizetype start = _at;
        const qsizetype end = _text.indexOf(u'<', start);
        _at = end < 0 ? _text.size() : end;
        const QStringView run = _text.sliced(start, _at - start);
        if (!_open) {
            if (!isXmlBlank(run))
                failAt(start, u"there is text outside the root element."_s);
            return;
        }
        // Blanks written as a reference, such as `&#32;`, were meant, so finishText doesn't drop
        // them as mere layout.
        _textMeansSomething |= run.contains(u'&');
        appendResolved(_pendingText, run, start);
    }

    // Comments may interrupt a text, so it ends only with the next tag.
    void finishText()
    {
        // Outside the root nothing is pending, and the empty text adds no node whatever this says.
        const bool kept = _textMeansSomething || _parsing.blanks == XmlParsing::Blanks::Keep || !isXmlBlank(_pendingText);
        if (kept) {
            // A copy of its own, so the pending buffer stays unshared and its memory serves the
            // next text.
            QString text(_pendingText.constData(), _pendingText.size());
            // Goes before the trimming, since a dropped character may have hidden blanks behind
            // it. It also needs the whole text, as the halves of a pair may come from two
            // references.
            removeUnstorable(text);
            if (_parsing.blanks == XmlParsing::Blanks::Trim)
                text = text.trimmed();
            if (!text.isEmpty())
                add(XmlNode::Kind::Text, text);
        }
        _pendingText.resize(0);
        _textMeansSomething = false;
    }

    void readCData()
    {
        finishText();
        if (!_open)
            failAt(_at, u"there is text outside the root element."_s);
        QString text = takeUntil(u"]]>", u"the CDATA section has no end."_s).toString();
        removeUnstorable(text);

        // A section that holds its own end mark had to be written as two.
        XmlNode* previous = _open->children.isEmpty() ? nullptr : _open->children.constLast().node();
        // `a]]>b` is written as `<![CDATA[a]]]]><![CDATA[>b]]>`. The first section gives `a]]`,
        // the second `>b`, and together they are one node again.
        if (previous && previous->kind == XmlNode::Kind::CData && previous->content.endsWith("]]"_L1) && text.startsWith(u'>'))
            previous->content += text;
        else
            add(XmlNode::Kind::CData, text);
    }

    QString resolved(QStringView raw, qsizetype position) const
    {
        QString text;
        if (raw.contains(u'&'))
            appendResolved(text, raw, position);
        else
            text = raw.toString();
        removeUnstorable(text);
        return text;
    }

    void appendResolved(QString& text, QStringView raw, qsizetype position) const
    {
        // For `a&lt;b` it appends `a`, resolves the `lt` between 1 and 4, and goes on at 5 with
        // `b`. What a reference yields is not read again, so `&amp;lt;` gives `&lt;` and no `<`.
        for (qsizetype done = 0;;) {
            const qsizetype reference = raw.indexOf(u'&', done);
            if (reference < 0) {
                text += raw.sliced(done);
                return;
            }
            text += raw.sliced(done, reference - done);
            const qsizetype end = raw.indexOf(u';', reference);
            if (end < 0)
                failAt(position + reference, u"a & must be written &amp;."_s);
            appendReference(text, raw.sliced(reference + 1, end - reference - 1), position + reference);
            done = end + 1;
        }
    }

    void appendReference(QString& text, QStringView name, qsizetype position) const
    {
        static constexpr std::pair<QStringView, char16_t> known[] = {
            { u"amp", u'&' },
            { u"lt", u'<' },
            { u"gt", u'>' },
            { u"quot", u'"' },
            { u"apos", u'\'' },
        };
        for (const auto& [entity, character] : known) {
            if (name == entity) {
                text += character;
                return;
            }
        }

        // `#x41` and `#65` both give A. Names that a document type declares were skipped with it,
        // so they fail here.
        bool valid = name.startsWith(u'#');
        char32_t character = 0;
        if (valid && name.startsWith(u"#x"))
            character = name.sliced(2).toUInt(&valid, 16);
        else if (valid)
            character = name.sliced(1).toUInt(&valid, 10);
        if (!valid || character > QChar::LastValidCodePoint)
            failAt(position, u"&%1; stands for no character."_s.arg(name.first(std::min(name.size(), qsizetype(20)))));
        // Zero and single surrogates get through; removeUnstorable settles them once the text is
        // whole, when two halves may have become a pair.
        text += QChar::fromUcs4(character);
    }

    // The tree

    void count(qsizetype parts)
    {
        if (!_parts.spend(parts))
            failAt(_at, u"there are more than %1 elements, texts and attributes."_s.arg(Budget::most(Charge::DocumentParts)));
    }

    Xml add(XmlNode::Kind kind, const QString& content)
    {
        // Charged before the node is made, so a text past its limit stops without building more.
        count(1);
        const Xml node(make<XmlNode>(kind, content));
        if (_open)
            Xml(_open).append(node);
        else
            _root = node;
        return node;
    }

    // A view: the caller's string must outlive the parser. What enters the tree is copied.
    const QStringView _text;
    const XmlParsing& _parsing;
    Budget& _parts;
    qsizetype _at = 0;

    Xml _root;
    // Not owning: the tree below _root keeps it alive.
    XmlNode* _open = nullptr;
    int _depth = 0;

    QString _pendingText;
    bool _textMeansSomething = false;
    std::vector<XmlAttribute> _attributes;
    std::vector<const QChar*> _names;
};

// By its byte order mark or the shape of its first character, else as the text itself declares, else UTF-8.
QStringConverter::Encoding encodingOf(const QByteArray& bytes)
{
    if (const auto evident = QStringConverter::encodingForData(bytes, u'<'))
        return *evident;

    static const QRegularExpression declaration(uR"(^\s*<\?xml[^>]*\sencoding\s*=\s*["']([^"']*)["'])"_s);
    // As Latin-1 each byte is one character, which suffices for the declaration and can't fail.
    const QString start = QString::fromLatin1(bytes.first(std::min(bytes.size(), qsizetype(200))));
    const QRegularExpressionMatch declared = declaration.match(start);
    const QString name = declared.captured(1);
    if (!declared.hasMatch() || name.startsWith("utf"_L1, Qt::CaseInsensitive))
        return QStringConverter::Utf8; // the declaration could not be read, were it true that it is UTF-16
    if (QStringConverter::encodingForName(name.toLatin1()) == QStringConverter::Latin1)
        return QStringConverter::Latin1;
    fail(start, declared.capturedStart(1), u"the encoding %1 is not known."_s.arg(name));
}

QString decoded(const QByteArray& bytes)
{
    // Stateless makes a sequence cut off at the end an error, instead of waiting for more bytes.
    QStringDecoder decoder(encodingOf(bytes), QStringConverter::Flag::Stateless);
    const QString text = decoder(bytes);
    // Asked only after the conversion to a string, which does the decoding.
    if (decoder.hasError())
        fail(text, text.indexOf(QChar::ReplacementCharacter), u"the text is not in the encoding that it declares."_s);
    return text;
}

} // namespace

Xml parseXml(const QString& text, const XmlParsing& parsing)
{
    Budget parts(Charge::DocumentParts);
    return Parser(text, parsing, parts).parse();
}

Xml parseXml(const QByteArray& bytes, const XmlParsing& parsing)
{
    return parseXml(decoded(bytes), parsing);
}

// The caller's budget is spent on, so several documents can share one limit. The default settings
// live until parse() returns, which is as long as the parser refers to them.
Xml parseXml(const QString& text, Budget& parts)
{
    return Parser(text, {}, parts).parse();
}

Xml parseXml(const QByteArray& bytes, Budget& parts)
{
    return parseXml(decoded(bytes), parts);
}

// Counts as the parser charges: `<a b="1">c</a>` has 3 parts, the element, its attribute and its
// text. An empty tree has none.
qint64 countParts(const Xml& tree)
{
    qint64 parts = 0;
    for (XmlNode* node = tree.node(); node; node = nextInDocument(node, tree.node()))
        parts += 1 + node->attributes.size();
    return parts;
}

Xml tryParseXml(const QString& text, const XmlParsing& parsing)
{
    try {
        return parseXml(text, parsing);
    } catch (const XmlError&) {
        return {};
    }
}

} // namespace rillex
