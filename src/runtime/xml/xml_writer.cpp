#include "runtime/xml/xml_characters.h"
#include "runtime/xml/xml_walk.h"

namespace rillex {

namespace {

class Writer {
public:
    explicit Writer(XmlNode* root) : _root(root) {}

    QString write()
    {
        const auto close = [this](const XmlNode* node) { end(node); };
        for (XmlNode* node = _root; node; node = nextInDocument(node, _root, close))
            begin(node);
        return _out;
    }

private:
    enum class Place { Text, Attribute };

    void begin(const XmlNode* node)
    {
        switch (node->kind) {
        case XmlNode::Kind::Element: return beginElement(node);
        case XmlNode::Kind::Text: return writeText(node);
        case XmlNode::Kind::CData: return writeCData(node->content);
        }
    }

    void beginElement(const XmlNode* element)
    {
        finishTag();
        _out += u'<';
        _out += element->content;
        for (const XmlAttribute& attribute : element->attributes) {
            _out += u' ';
            _out += attribute.name;
            _out += "=\""_L1;
            writeEscaped(attribute.value, Place::Attribute);
            _out += u'"';
        }
        _tagIsOpen = true;
    }

    void end(const XmlNode* node)
    {
        if (node->kind != XmlNode::Kind::Element)
            return;
        if (std::exchange(_tagIsOpen, false)) {
            _out += "/>"_L1;
            return;
        }
        _out += "</"_L1;
        _out += node->content;
        _out += u'>';
    }

    // An element without content is one tag, so its end waits for what comes.
    void finishTag()
    {
        if (std::exchange(_tagIsOpen, false))
            _out += u'>';
    }

    // Texts side by side read back as one, and are written as one.
    void writeText(const XmlNode* node)
    {
        if (textBeside(node, -1))
            return;
        QString text = node->content;
        for (const XmlNode* next = textBeside(node, +1); next; next = textBeside(next, +1))
            text += next->content;
        if (text.isEmpty())
            return;

        finishTag();
        if (!isXmlBlank(text))
            return writeEscaped(text, Place::Text);
        // White space that means something: a reference keeps it from being dropped when it is read.
        _out += "&#"_L1 + QString::number(text.front().unicode()) + u';';
        writeEscaped(QStringView(text).sliced(1), Place::Text);
    }

    const XmlNode* textBeside(const XmlNode* node, int step) const
    {
        const XmlNode* neighbour = node == _root ? nullptr : node->sibling(step);
        return neighbour && neighbour->kind == XmlNode::Kind::Text ? neighbour : nullptr;
    }

    void writeCData(QString text)
    {
        finishTag();
        text.replace("]]>"_L1, "]]]]><![CDATA[>"_L1);
        _out += "<![CDATA["_L1 + text + "]]>"_L1;
    }

    static QLatin1StringView escape(char16_t character, Place place)
    {
        switch (character) {
        case '&': return "&amp;"_L1;
        case '<': return "&lt;"_L1;
        case '\r': return "&#13;"_L1;
        case '>': return place == Place::Text ? "&gt;"_L1 : QLatin1StringView();
        case '"': return place == Place::Attribute ? "&quot;"_L1 : QLatin1StringView();
        case '\n': return place == Place::Attribute ? "&#10;"_L1 : QLatin1StringView();
        case '\t': return place == Place::Attribute ? "&#9;"_L1 : QLatin1StringView();
        default: return {};
        }
    }

    void writeEscaped(QStringView text, Place place)
    {
        qsizetype written = 0;
        for (qsizetype index = 0; index < text.size(); ++index) {
            const char16_t character = text.at(index).unicode();
            if (character > '>')
                continue;
            const QLatin1StringView escaped = escape(character, place);
            if (escaped.isEmpty())
                continue;
            _out += text.sliced(written, index - written);
            _out += escaped;
            written = index + 1;
        }
        _out += text.sliced(written);
    }

    XmlNode* const _root;
    QString _out;
    bool _tagIsOpen = false;
};

} // namespace

QString Xml::toString() const
{
    return _node ? Writer(_node).write() : QString();
}

} // namespace rillex
