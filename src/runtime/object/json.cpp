/*
 * Turns JSON text into values and back. The reader descends recursively over one shared position.
 * A fault sets a flag that isn't cleared again: the loops stop on it and read() gives nothing, so
 * what the steps return after a fault doesn't matter. The writer walks a value in the same way,
 * appending to one string, and both directions have the same limit of depth.
 */
#include "runtime/object/json.h"

#include <QSet>

#include <cmath>

namespace rillex {

namespace {

// Bounds the recursion, so that deep nesting can't exhaust the stack. The outermost value has
// depth 0: 201 lists may lie within each other if the innermost is empty.
constexpr int deepest = 200;

class JsonReader {
public:
    explicit JsonReader(QStringView text) : _text(text) {}

    std::optional<Value> read()
    {
        const Value value = readValue(0);
        skipBlanks();
        // Text behind the value makes it no JSON: "1 2" gives nothing. The text "null" does give a
        // value, an empty one.
        if (_failed || _position != _text.size())
            return std::nullopt;
        return value;
    }

private:
    // Gives 0 at the end, which no loop or comparison here takes for a wanted character.
    char16_t peek() const { return _position < _text.size() ? _text.at(_position).unicode() : 0; }

    void skipBlanks()
    {
        while (peek() == ' ' || peek() == '\t' || peek() == '\n' || peek() == '\r')
            ++_position;
    }

    bool take(char16_t expected)
    {
        skipBlanks();
        if (_position >= _text.size() || peek() != expected)
            return false;
        ++_position;
        return true;
    }

    Value fail()
    {
        _failed = true;
        return {};
    }

    Value readValue(int depth)
    {
        skipBlanks();
        if (_failed || depth > deepest)
            return fail();
        switch (peek()) {
        case '{':
            return readRecord(depth);
        case '[':
            return readList(depth);
        case '"':
            return readText();
        default:
            return readWord();
        }
    }

    Value readRecord(int depth)
    {
        const auto record = make<Record>();
        take('{');
        if (take('}'))
            return record;
        do {
            skipBlanks();
            if (peek() != '"')
                return fail();
            // For an equal text the set gives back the one it already has, and copies of a QString
            // share their letters.
            const QString key = *_keys.insert(readText());
            if (!take(':'))
                return fail();
            record->set(key, readValue(depth + 1));
        } while (!_failed && take(','));
        return take('}') ? Value(record) : fail();
    }

    Value readList(int depth)
    {
        const auto list = make<List>();
        take('[');
        if (take(']'))
            return list;
        do {
            // After a comma another value must come: for "[1,]" readWord() finds an empty word and
            // fails.
            list->append(readValue(depth + 1));
        } while (!_failed && take(','));
        return take(']') ? Value(list) : fail();
    }

    QString readText()
    {
        const qsizetype start = ++_position;
        // The run up to the first quote, escape or control character is copied in one piece; the
        // loop below takes the rest.
        while (peek() >= 0x20 && peek() != '"' && peek() != '\\')
            ++_position;
        QString text;
        if (_position > start)
            text = _text.sliced(start, _position - start).toString(); // no larger than it needs to be
        for (; _position < _text.size(); ++_position) {
            const char16_t unit = peek();
            if (unit == '"') {
                ++_position;
                return text;
            }
            if (unit < 0x20)
                break;
            text += unit == '\\' ? readEscape() : QChar(unit);
        }
        _failed = true;
        return {};
    }

    // Starts on the backslash and ends on the last character of the escape, since the loop in
    // readText() steps past that one.
    QChar readEscape()
    {
        ++_position;
        static constexpr QStringView letters = u"\"\\/bfnrt";
        static constexpr char16_t meanings[] = { '"', '\\', '/', '\b', '\f', '\n', '\r', '\t' };
        if (const qsizetype index = letters.indexOf(QChar(peek())); peek() && index >= 0)
            return meanings[index];

        // Four digits must follow within the text. A character beyond 16 bits comes as two
        // escapes, each giving one half.
        bool valid = peek() == 'u' && _position + 4 < _text.size();
        const ushort unit = valid ? _text.sliced(_position + 1, 4).toUShort(&valid, 16) : 0;
        _failed |= !valid;
        _position += 4;
        return unit;
    }

    Value readWord()
    {
        const qsizetype start = _position;
        // The whole word is taken first, so that "truex" fails instead of leaving a rest behind
        // "true".
        while (QChar(peek()).isLetterOrNumber() || peek() == '-' || peek() == '+' || peek() == '.')
            ++_position;
        const QStringView word = _text.sliced(start, _position - start);
        if (word == u"true" || word == u"false")
            return word == u"true";
        if (word == u"null")
            return {};
        bool valid = !word.isEmpty() && (word.front().isDigit() || word.front() == u'-');
        const double number = valid ? word.toDouble(&valid) : 0;
        return valid && std::isfinite(number) ? Value(number) : fail();
    }

    QStringView _text;
    qsizetype _position = 0;
    QSet<QString> _keys; // the records of a list share their texts
    bool _failed = false;
};

void writeText(QString& out, const QString& text)
{
    out += u'"';
    for (const QChar c : text) {
        const char16_t unit = c.unicode();
        if (unit == '"' || unit == '\\')
            out += u'\\', out += c;
        else if (unit == '\n')
            out += u"\\n"_s;
        else if (unit == '\r')
            out += u"\\r"_s;
        else if (unit == '\t')
            out += u"\\t"_s;
        else if (unit < 0x20)
            out += u"\\u%1"_s.arg(uint(unit), 4, 16, QChar(u'0'));
        else
            out += c;
    }
    out += u'"';
}

void write(QString& out, const Value& value, int depth)
{
    // A list that holds itself ends here too, instead of recursing without end.
    if (depth > deepest) {
        out += u"null"_s;
    } else if (const List* list = value.as<List>()) {
        out += u'[';
        for (qsizetype i = 0; i < list->size(); ++i) {
            if (i > 0)
                out += u',';
            write(out, list->at(i), depth + 1);
        }
        out += u']';
    } else if (const Record* record = value.as<Record>()) {
        out += u'{';
        bool first = true;
        for (const auto& [key, entry] : *record) {
            if (!std::exchange(first, false))
                out += u',';
            writeText(out, key);
            out += u':';
            write(out, entry, depth + 1);
        }
        out += u'}';
    } else if (value.isText()) {
        writeText(out, value.toText());
    } else if (value.isFlag() || (value.isNumber() && std::isfinite(value.toNumber()))) {
        out += value.toText();
    } else {
        out += u"null"_s;
    }
}

} // namespace

std::optional<Value> parseJson(const QString& text)
{
    return JsonReader(text).read();
}

QString toJson(const Value& value)
{
    QString out;
    write(out, value, 0);
    return out;
}

} // namespace rillex
