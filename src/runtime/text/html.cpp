/*
 * Reads a piece of HTML in one pass into text with format ranges. read() cuts the source into
 * tags, entities and plain stretches; apply() puts a changed copy of the innermost format on a
 * stack, close() takes it off again, and write() adds characters in the format on top. Paragraph
 * breaks are only noted at the tags and written once more text follows, so none is left over at
 * the end.
 */
#include "runtime/text/html.h"

#include "runtime/object/numbers.h"

namespace rillex {

namespace {

struct Tag {
    QString name; // in small letters, as those of the attributes
    bool closes = false;
    QHash<QString, QString> attributes;
    qsizetype end = 0; // behind it; beyond the text when it is never closed
};

class HtmlReader {
public:
    // The first element has no name and isn't counted in _openByName, so no closing tag removes it
    // and _open always has a last one.
    HtmlReader(const QString& html, const TextFormat& format) : _html(html), _open { { QString(), format } } {}

    FormattedText read();

private:
    struct Element {
        QString name;
        TextFormat format;
    };

    void apply(const Tag& tag);
    void close(const QString& name);
    void write(const QString& text);

    // Only a reference: the source must outlive the reader.
    const QString& _html;
    QList<Element> _open; // the innermost one is the last
    QHash<QString, int> _openByName;
    bool _paragraphEnded = false;
    FormattedText _result;
};

} // namespace

// --- Parts of the source

static std::optional<Tag> readTag(QStringView html, qsizetype at)
{
    Tag tag;
    qsizetype i = at + 1;
    const auto character = [&] { return i < html.size() ? html[i] : QChar(); };
    const auto take = [&](const auto& belongs) {
        const qsizetype begin = i;
        while (i < html.size() && belongs(html[i]))
            ++i;
        return html.mid(begin, i - begin).toString();
    };
    const auto isBlank = [](QChar c) { return c.isSpace() || c == u'/'; };
    const auto isNamePart = [](QChar c) { return !c.isSpace() && c != u'/' && c != u'=' && c != u'>'; };

    if (character() == u'/') {
        tag.closes = true;
        ++i;
    }
    if (!character().isLetter())
        return {}; // a "<" of the text itself
    tag.name = take(isNamePart).toLower();
    // A "/" counts as blank, so "<br/>" has no attributes. Each round moves on, because an "="
    // without a name is eaten by the second take.
    while (take(isBlank), i < html.size() && html[i] != u'>') {
        const QString name = take(isNamePart).toLower();
        take([](QChar c) { return c.isSpace() || c == u'='; });
        if (const QChar quote = character(); quote == u'"' || quote == u'\'') {
            ++i;
            // Between quotes, blanks and ">" belong to the value.
            tag.attributes[name] = take([quote](QChar c) { return c != quote; });
            // With the closing quote missing, this steps beyond the text; character() and take()
            // check for that, and the loop ends.
            ++i;
        } else {
            tag.attributes[name] = take([](QChar c) { return !c.isSpace() && c != u'>'; });
        }
    }
    tag.end = i + 1;
    return tag;
}

// What an entity stands for; itself when it is unknown.
static QString decodeEntity(const QString& entity)
{
    static const QHash<QString, QString> names {
        { u"&lt;"_s, u"<"_s },
        { u"&gt;"_s, u">"_s },
        { u"&amp;"_s, u"&"_s },
        { u"&quot;"_s, u"\""_s },
        { u"&apos;"_s, u"'"_s },
        { u"&nbsp;"_s, u"\u00a0"_s },
    };
    if (!entity.startsWith(u"&#"))
        return names.value(entity, entity);
    const bool isHexadecimal = entity.mid(2, 1).toLower() == u"x";
    bool isNumber = false;
    // read() passes numbers only with their semicolon, which is cut off here: "&#x41;" leaves
    // "41", read as hexadecimal 65, the letter A.
    const char32_t code = entity.mid(isHexadecimal ? 3 : 2).chopped(1).toUInt(&isNumber, isHexadecimal ? 16 : 10);
    // Zero, surrogates and numbers beyond Unicode are no characters, so the entity stays as
    // written.
    const bool isCharacter = isNumber && code > 0 && code <= QChar::LastValidCodePoint && !QChar::isSurrogate(code);
    return isCharacter ? QString::fromUcs4(&code, 1) : entity;
}

// --- Reading

FormattedText HtmlReader::read()
{
    bool mayHaveTags = true; // behind a tag that never ends, all is text
    for (qsizetype at = 0; at < _html.size();) {
        qsizetype end = at + 1;
        if (_html[at] == u'<') {
            const std::optional<Tag> tag = mayHaveTags ? readTag(_html, at) : std::nullopt;
            mayHaveTags = mayHaveTags && (!tag || tag->end <= _html.size());
            if (tag && mayHaveTags) {
                tag->closes ? close(tag->name) : apply(*tag);
                at = tag->end;
                continue;
            }
        } else if (_html[at] == u'&') {
            constexpr qsizetype longestEntity = 10;
            // The ten characters include "&" and ";", enough for "&#x1F600;" with its nine.
            // Without a semicolon that near, the "&" is written alone and what follows is read as
            // usual.
            const qsizetype semicolon = QStringView(_html).mid(at, longestEntity).indexOf(u';');
            if (semicolon > 0)
                end = at + semicolon + 1;
            write(decodeEntity(_html.mid(at, end - at)));
            at = end;
            continue;
        }
        // Starts behind the current character, so a "<" that opens no tag is written as text and
        // the loop moves on.
        while (end < _html.size() && _html[end] != u'<' && _html[end] != u'&')
            ++end;
        write(_html.mid(at, end - at));
        at = end;
    }
    if (_result.formats.isEmpty())
        _result.formats.append({ 0, 0, _open.last().format });
    return _result;
}

void HtmlReader::apply(const Tag& tag)
{
    TextFormat format = _open.last().format;
    const auto attribute = [&](const QString& name) { return tag.attributes.value(name); };
    if (tag.name == u"br") {
        write(u"\n"_s);
        return;
    }
    if (tag.name == u"b") {
        format.bold = true;
    } else if (tag.name == u"i") {
        format.italic = true;
    } else if (tag.name == u"u") {
        format.underline = true;
    } else if (tag.name == u"a") {
        format.link = attribute(u"href"_s);
    } else if (tag.name == u"p") {
        // Only sets the flag that a closing p may have set already: "<p>a</p><p>b</p>" gives one
        // break between a and b, and none before a.
        _paragraphEnded = !_result.text.isEmpty();
        if (tag.attributes.contains(u"align"_s))
            format.align = textAlign(attribute(u"align"_s).toLower());
    } else if (tag.name == u"font") {
        const QString size = attribute(u"size"_s);
        const bool isRelative = size.startsWith(u'+') || size.startsWith(u'-');
        if (const double number = toNumber(size); !size.isEmpty() && !std::isnan(number))
            format.size = isRelative ? format.size.value_or(0) + number : number;
        if (tag.attributes.contains(u"face"_s))
            format.family = attribute(u"face"_s);
        if (tag.attributes.contains(u"color"_s))
            format.color = toColor(attribute(u"color"_s));
    } else {
        // Nothing is opened, so close() later ignores the closing tag as well.
        return;
    }
    _open.append({ tag.name, format });
    ++_openByName[tag.name];
}

// Also closes what was opened inside and left open.
void HtmlReader::close(const QString& name)
{
    // Without this, a stray closing tag would empty the whole stack below.
    if (_openByName.value(name) == 0)
        return;
    // In "<b><i>x</b>y" the "</b>" takes off i and then b, so y is plain again.
    for (QString closed; closed != name;) {
        closed = _open.takeLast().name;
        --_openByName[closed];
    }
    _paragraphEnded = _paragraphEnded || name == u"p";
}

void HtmlReader::write(const QString& text)
{
    if (_paragraphEnded && !_result.formats.isEmpty()) {
        _result.text += u'\n';
        // The break joins the range before it, which keeps the ranges without gaps; "begin" is
        // taken only after that.
        ++_result.formats.last().end;
    }
    _paragraphEnded = false;
    const qsizetype begin = _result.text.size();
    _result.text += text;
    const TextFormat& format = _open.last().format;
    if (!_result.formats.isEmpty() && _result.formats.last().format == format)
        _result.formats.last().end = _result.text.size();
    else
        _result.formats.append({ begin, _result.text.size(), format });
}

FormattedText parseHtml(const QString& html, const TextFormat& format)
{
    return HtmlReader(html, format).read();
}

QString escapeHtml(const QString& text)
{
    // Qt writes the special characters as entities that decodeEntity() knows, so parseHtml() gives
    // the same characters back.
    return text.toHtmlEscaped();
}

} // namespace rillex
