/*
 * Turns a tree of XML nodes into text, without recursion. Writer keeps the elements that have
 * begun but not ended on a stack: begin() writes what a node starts with and pushes it if it is an
 * element, end() pops it and writes its closing tag. A start tag is left without its ">" until
 * content follows or the element ends, which is why whatever writes content calls finishTag()
 * first. The characters gather in a TextBuffer, from which the functions at the end make a QString
 * or UTF-8 bytes.
 */
#include "runtime/xml/xml_writer.h"

#include "runtime/xml/xml_characters.h"

#include <QStringEncoder>
#include <QVarLengthArray>

#include <cstring>

namespace rillex {

namespace {

constexpr qsizetype usualLength = 8192; // shorter texts are made without the heap

// A text that grows in place: a document has so many small pieces that calls to append them would take most of the time.
class TextBuffer {
public:
    void add(char16_t character)
    {
        makeRoom(1);
        _text[_size++] = character;
    }
    void add(QStringView piece)
    {
        makeRoom(piece.size());
        std::copy_n(piece.utf16(), piece.size(), _text + _size);
        _size += piece.size();
    }

    QStringView text() const { return { _text, _size }; }

private:
    void makeRoom(qsizetype length)
    {
        if (_size + length > _room)
            grow(length);
    }
    // At least doubles the room, so that many small pieces cause few moves. With 8192 characters
    // held and 10000 to come, max(16384, 18192) gives 18192.
    void grow(qsizetype length)
    {
        _room = std::max(2 * _room, _size + length);
        auto larger = std::make_unique_for_overwrite<char16_t[]>(_room);
        // The old text may lie in _large, so it is copied before _large is replaced, which frees
        // it.
        _text = static_cast<char16_t*>(std::memcpy(larger.get(), _text, _size * sizeof(char16_t)));
        _large = std::move(larger);
    }

    char16_t _small[usualLength];
    std::unique_ptr<char16_t[]> _large;
    // Points into this very object until the first growth, so a buffer has to stay where it was
    // made.
    char16_t* _text = _small;
    qsizetype _room = std::size(_small);
    qsizetype _size = 0;
};

enum class Lines { One, Many };

class Writer {
public:
    explicit Writer(Lines lines = Lines::One) : _lines(lines) {}

    // Leaves the stack empty and no tag open, so one Writer can write several roots one after
    // another.
    void write(const XmlNode* root)
    {
        begin(root, nullptr, 0);
        while (!_open.empty()) {
            // The reference holds only until begin() pushes an element, which may move the stack's
            // items. So the index is counted up before, and parent isn't used after.
            Open& parent = _open.back();
            const qsizetype index = parent.next++;
            if (index < parent.element->children.size())
                begin(parent.element->children.at(index).node(), parent.element, index);
            else
                end();
        }
    }
    QStringView text() const { return _out.text(); }

private:
    enum class Place { Text, Attribute };
    struct Open {
        const XmlNode* element;
        qsizetype next; // of its children
        bool isInLines; // each child has its own
    };

    // Parent and index are there for texts, which look at their neighbours. A root has no parent,
    // and so no neighbours.
    void begin(const XmlNode* node, const XmlNode* parent, qsizetype index)
    {
        switch (node->kind) {
        case XmlNode::Kind::Element:
            return beginElement(node);
        case XmlNode::Kind::Text:
            return writeText(node, parent, index);
        case XmlNode::Kind::CData:
            return writeCData(node->content);
        }
    }

    void beginElement(const XmlNode* element)
    {
        finishTag();
        // Once an element is written to the letter, all within it is too, because the flag is
        // inherited from the element around it. A line break there would become part of its text.
        const bool isInLines = _open.empty() ? _lines == Lines::Many : _open.back().isInLines;
        if (isInLines && !_open.empty())
            beginLine(_open.size());
        _out.add(u'<');
        _out.add(element->content);
        for (const XmlAttribute& attribute : element->attributes) {
            _out.add(u' ');
            _out.add(attribute.name);
            _out.add(u"=\"");
            writeEscaped(attribute.value, Place::Attribute);
            _out.add(u'"');
        }
        _tagIsOpen = true;
        // This is true for an element without children as well, but such a one ends as a single
        // tag, before end() looks at the flag.
        _open.push_back({ element, 0, isInLines && std::ranges::all_of(element->children, &Xml::isElement) });
    }

    void end()
    {
        const auto [element, next, isInLines] = _open.back();
        _open.pop_back();
        // The tag is still open if nothing was written since, also where the children were merely
        // empty texts: the element becomes "<a/>".
        if (std::exchange(_tagIsOpen, false)) {
            _out.add(u"/>");
            return;
        }
        // The element is popped already, so the size of the stack is its own level, and its end
        // tag stands below its start tag.
        if (isInLines)
            beginLine(_open.size());
        _out.add(u"</");
        _out.add(element->content);
        _out.add(u'>');
    }

    void beginLine(size_t level)
    {
        constexpr size_t deepest = 8; // else a deep tree would be mostly indents
        _out.add(u'\n');
        for (size_t indent = std::min(level, deepest); indent > 0; --indent)
            _out.add(u"    ");
    }

    // An element without content is one tag, so its end waits for what comes.
    void finishTag()
    {
        if (std::exchange(_tagIsOpen, false))
            _out.add(u'>');
    }

    // Texts side by side read back as one, and are written as one.
    void writeText(const XmlNode* node, const XmlNode* parent, qsizetype index)
    {
        const auto textAt = [parent](qsizetype place) -> const XmlNode* {
            const bool isChild = parent && place >= 0 && place < parent->children.size();
            const XmlNode* beside = isChild ? parent->children.at(place).node() : nullptr;
            return beside && beside->kind == XmlNode::Kind::Text ? beside : nullptr;
        };
        // The first text of a run has written this one with it.
        if (textAt(index - 1))
            return;
        QString text = node->content;
        while (const XmlNode* next = textAt(++index))
            text += next->content;
        // Leaves before finishTag(), so that an element with nothing but empty text can still end
        // as one tag.
        if (text.isEmpty())
            return;

        finishTag();
        if (!isXmlBlank(text))
            return writeEscaped(text, Place::Text);
        // White space that means something: a reference keeps it from being dropped when it is read.
        _out.add(u"&#");
        // Two spaces become "&#32; ": one reference is enough, as the text is then no longer blank
        // to a reader.
        _out.add(QString::number(text.front().unicode()));
        _out.add(u';');
        writeEscaped(QStringView(text).sliced(1), Place::Text);
    }

    void writeCData(const QString& text)
    {
        finishTag();
        _out.add(u"<![CDATA[");
        qsizetype written = 0;
        // A CDATA section can't hold its own end mark, so the mark is divided between two
        // sections. For "a]]>b", the first takes "a]]" and the second ">b", which read back as the
        // same text.
        for (qsizetype end = text.indexOf("]]>"_L1); end >= 0; end = text.indexOf("]]>"_L1, end + 1)) {
            _out.add(QStringView(text).sliced(written, end + 2 - written));
            _out.add(u"]]><![CDATA[");
            written = end + 2;
        }
        _out.add(QStringView(text).sliced(written));
        _out.add(u"]]>");
    }

    // What stands for the character in this place, or an empty view if it can be written as it is.
    // A reader turns plain line breaks and tabs in an attribute into spaces, and a carriage return
    // into a line feed anywhere, hence the references.
    static QStringView escape(char16_t character, Place place)
    {
        switch (character) {
        case '&':
            return u"&amp;";
        case '<':
            return u"&lt;";
        case '\r':
            return u"&#13;";
        case '>':
            return place == Place::Text ? QStringView(u"&gt;") : QStringView();
        case '"':
            return place == Place::Attribute ? QStringView(u"&quot;") : QStringView();
        case '\n':
            return place == Place::Attribute ? QStringView(u"&#10;") : QStringView();
        case '\t':
            return place == Place::Attribute ? QStringView(u"&#9;") : QStringView();
        default:
            return {};
        }
    }

    void writeEscaped(QStringView text, Place place)
    {
        qsizetype written = 0;
        for (qsizetype index = 0; index < text.size(); ++index) {
            const char16_t character = text.utf16()[index];
            // The greatest character that escape() knows is ">", so letters are passed over with
            // one comparison.
            if (character > '>')
                continue;
            const QStringView escaped = escape(character, place);
            if (escaped.isEmpty())
                continue;
            // What needs no escape is added in one piece, up to the character that does.
            _out.add(text.sliced(written, index - written));
            _out.add(escaped);
            written = index + 1;
        }
        _out.add(text.sliced(written));
    }

    const Lines _lines;
    TextBuffer _out;
    std::vector<Open> _open;
    bool _tagIsOpen = false;
};

} // namespace

QByteArray writeXml(const QList<const XmlNode*>& siblings)
{
    Writer writer;
    // Each one is written as a root, so neighbouring texts aren't joined before they are written.
    for (const XmlNode* sibling : siblings)
        writer.write(sibling);
    QStringEncoder encoder(QStringEncoder::Utf8);
    // A UTF-16 unit takes at most three bytes in UTF-8. The space is an upper bound, and the real
    // length comes from where the encoder stopped.
    QVarLengthArray<char, 3 * usualLength> bytes(encoder.requiredSpace(writer.text().size()));
    return { bytes.data(), encoder.appendToBuffer(bytes.data(), writer.text()) - bytes.data() };
}

QString writeXmlInLines(const Xml& root)
{
    Writer writer(Lines::Many);
    writer.write(root.node());
    return writer.text().toString();
}

QString Xml::toString() const
{
    if (!_node)
        return {};
    Writer writer;
    writer.write(_node);
    return writer.text().toString();
}

} // namespace rillex
