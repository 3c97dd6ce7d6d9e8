#pragma once

#include <QString>

#include <optional>

namespace rillex {

// A key as a keyboard sends it.
struct KeyStroke {
    int key = 0; // a Qt::Key
    Qt::KeyboardModifiers modifiers {};
    QString text {}; // what it types
};

// The key of a name such as "Tab", "Ctrl+A" or "Shift+PageUp"; nothing for an unknown name.
std::optional<KeyStroke> keyNamed(const QString& name);

// The key that types a character, given as text because it may take two units.
KeyStroke keyTyping(const QString& character);

} // namespace rillex
