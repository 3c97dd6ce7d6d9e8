#pragma once

#include <QString>

namespace rillex {

// White space of XML: space, tab, line feed, carriage return.
bool isXmlBlank(char16_t character);
bool isXmlBlank(QStringView text);

bool isXmlNameCharacter(char16_t character);

// Every node of one name shares one text. Throws an Error for what can't be a name.
QString internXmlName(QStringView name);

// Names are short: comparing them right here takes less than a call.
inline bool isSameXmlName(const QString& one, const QString& other)
{
    return one.size() == other.size() && std::equal(one.cbegin(), one.cend(), other.cbegin());
}

// Whether somebody who asks for `asked` means `name`: the same name, or the same local part where he names no prefix.
bool isXmlNamed(const QString& name, const QString& asked);

// Some characters can't stand in an XML text, not even by reference: control characters other than white space, halves
// of a surrogate pair, U+FFFE and U+FFFF. They are left out wherever a text enters a tree.
void removeUnstorable(QString& text);

} // namespace rillex
