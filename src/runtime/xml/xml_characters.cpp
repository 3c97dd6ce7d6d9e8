/*
 * Decides which characters may stand in XML names and texts, keeps one shared copy of each name in
 * use, and strips what a text can't carry. Names are judged by sorted ranges, with a table worked
 * out at compile time for ASCII. Interning searches for a name first and judges it only when it is
 * new, so a known name costs one search.
 */
#include "runtime/xml/xml_characters.h"

#include "runtime/object/error.h"

#include <span>

namespace rillex {

bool isXmlBlank(char16_t character)
{
    return character == ' ' || character == '\n' || character == '\t' || character == '\r';
}

bool isXmlBlank(QStringView text)
{
    return std::all_of(text.begin(), text.end(), [](QChar character) { return isXmlBlank(character.unicode()); });
}

namespace {

struct Range {
    char16_t first;
    char16_t last;
};

// Surrogates stand for the letters beyond U+FFFF.
constexpr Range nameCharacters[] = {
    { '-', '.' },
    { '0', ':' },
    { 'A', 'Z' },
    { '_', '_' },
    { 'a', 'z' },
    { 0xB7, 0xB7 },
    { 0xC0, 0xD6 },
    { 0xD8, 0xF6 },
    { 0xF8, 0x37D },
    { 0x37F, 0x1FFF },
    { 0x200C, 0x200D },
    { 0x203F, 0x2040 },
    { 0x2070, 0x218F },
    { 0x2C00, 0x2FEF },
    { 0x3001, 0xDFFF },
    { 0xF900, 0xFDCF },
    { 0xFDF0, 0xFFFD },
};

constexpr Range noNameStart[] = { { '-', '.' }, { '0', '9' }, { 0xB7, 0xB7 }, { 0x300, 0x36F }, { 0x203F, 0x2040 } };

// The ranges must ascend without overlap, as the first one that ends at or after the character
// decides. '/' (0x2F) lies past '.', meets '0' to ':' next, comes before '0' and is refused.
constexpr bool isIn(std::span<const Range> ranges, char16_t character)
{
    for (const Range& range : ranges) {
        if (character <= range.last)
            return character >= range.first;
    }
    return false;
}

constexpr auto asciiNameCharacters = [] {
    std::array<bool, 128> result {};
    for (char16_t character = 0; character < result.size(); ++character)
        result[character] = isIn(nameCharacters, character);
    return result;
}();

// Halves of surrogate pairs pass as name characters, so isValidUtf16 has to refuse the unpaired
// ones. A colon may begin a name, a digit may not.
bool isName(QStringView text)
{
    return !text.isEmpty() && !isIn(noNameStart, text.front().unicode()) && text.isValidUtf16()
        && std::all_of(text.begin(), text.end(), [](QChar character) { return isXmlNameCharacter(character.unicode()); });
}

} // namespace

bool isXmlNameCharacter(char16_t character)
{
    return character < asciiNameCharacters.size() ? asciiNameCharacters[character] : isIn(nameCharacters, character);
}

QString internXmlName(QStringView name)
{
    static QSet<QString> names;
    static qsizetype room = 4096;

    // Borrows the characters for the search; only a new name is copied, by toString below.
    const auto known = names.constFind(QString::fromRawData(name.data(), name.size()));
    if (known != names.cend())
        return *known;
    if (!isName(name))
        throw Error(u"\"%1\" can't be the name of an XML element or attribute."_s.arg(name));

    // Drops the names that nobody but the set holds, so a name in use keeps its place in memory.
    // If 3000 of 4096 stay, the next sweep comes at 6000.
    if (names.size() >= room) {
        erase_if(names, [](const QString& unused) { return unused.isDetached(); });
        room = std::max(room, 2 * names.size());
    }
    return *names.insert(name.toString());
}

bool isXmlNamed(const QString& name, const QString& asked)
{
    // `b` finds `a:b`: the prefix takes 3 - 1 = 2 characters, and the one at 1 is the colon. `ab`
    // fails that test.
    const qsizetype prefix = name.size() - asked.size();
    if (prefix <= 0)
        return isSameXmlName(name, asked);
    return name.at(prefix - 1) == u':' && name.endsWith(asked);
}

static bool isStorable(QStringView text, qsizetype index)
{
    const char16_t character = text.at(index).unicode();
    if (character < 0x20)
        return isXmlBlank(character);
    if (!QChar::isSurrogate(character))
        return character < 0xFFFE;
    if (QChar::isHighSurrogate(character))
        return index + 1 < text.size() && text.at(index + 1).isLowSurrogate();
    return index > 0 && text.at(index - 1).isHighSurrogate();
}

void removeUnstorable(QString& text)
{
    const QStringView whole = text;
    const auto isPlain = [](QChar c) { return c >= QChar(0x20) && c < QChar(0xD800); };
    qsizetype index = std::find_if_not(whole.begin(), whole.end(), isPlain) - whole.begin();
    while (index < whole.size() && isStorable(whole, index))
        ++index;
    if (index == whole.size())
        return;

    QString kept = whole.first(index).toString();
    for (; index < whole.size(); ++index) {
        // Judged in the old text, not in `kept`: two halves parted by a dropped character must not
        // become a pair.
        if (isStorable(whole, index))
            kept += whole.at(index);
    }
    text = kept;
}

} // namespace rillex
