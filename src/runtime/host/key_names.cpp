/*
 * Turns names and characters into strokes with a key, its modifiers and the text that goes with
 * them. keyNamed splits off the modifiers, looks the key up in two of Qt's naming schemes and gets
 * the text from textOf, while keyTyping works back from the text to the key.
 */
#include "runtime/host/key_names.h"

#include <QKeySequence>
#include <QMetaEnum>

namespace rillex {

// The control characters that some keys send along.
static QString textOf(int key, Qt::KeyboardModifiers modifiers)
{
    switch (key) {
    case Qt::Key_Return:
    case Qt::Key_Enter:
        return u"\r"_s;
    case Qt::Key_Tab:
        return u"\t"_s;
    case Qt::Key_Backspace:
        return u"\b"_s;
    case Qt::Key_Escape:
        return u"\u001b"_s;
    case Qt::Key_Delete:
        return u"\u007f"_s;
    }
    if (key >= Qt::Key_Escape) // keys without a character
        return {};
    // With Ctrl a letter types a control character, 1 for Ctrl+A and 26 for Ctrl+Z; other keys
    // here type nothing.
    if (modifiers & Qt::ControlModifier)
        return key >= Qt::Key_A && key <= Qt::Key_Z ? QString(QChar(key - Qt::Key_A + 1)) : QString();
    const char32_t code = key;
    const QString character = QString::fromUcs4(&code, 1);
    return modifiers & Qt::ShiftModifier ? character : character.toLower();
}

std::optional<KeyStroke> keyNamed(const QString& name)
{
    static const QHash<QString, Qt::KeyboardModifier> known { { u"Ctrl"_s, Qt::ControlModifier }, { u"Shift"_s, Qt::ShiftModifier },
        { u"Alt"_s, Qt::AltModifier }, { u"Meta"_s, Qt::MetaModifier } };
    // The search starts at the last character but one, so "Ctrl++" splits into "Ctrl" and "+", and
    // a lone "+" has no modifier.
    const qsizetype plus = name.lastIndexOf(u'+', -2); // a last plus is the key itself
    Qt::KeyboardModifiers modifiers;
    if (plus > 0) {
        for (const QString& modifier : name.left(plus).split(u'+')) {
            if (!known.contains(modifier))
                return std::nullopt;
            modifiers |= known.value(modifier);
        }
    }

    // Qt's keys have long names ("PageUp"), its shortcuts short ones ("PgUp").
    const QString keyName = name.mid(plus + 1);
    int key = QMetaEnum::fromType<Qt::Key>().keyToValue(qPrintable(u"Key_"_s + keyName));
    // keyToValue gives -1 for a name that the enum lacks. A sequence of several strokes, or of
    // none, is refused below.
    if (key <= 0) {
        const QKeySequence keys = QKeySequence::fromString(keyName);
        key = keys.count() == 1 ? int(keys[0].key()) : Qt::Key_unknown;
    }
    if (key == Qt::Key_unknown || key == 0)
        return std::nullopt;
    return KeyStroke { key, modifiers, textOf(key, modifiers) };
}

KeyStroke keyTyping(const QString& character)
{
    if (character == u"\n")
        return { Qt::Key_Return, {}, u"\r"_s };
    // Shift is told from the case alone: "A" gets it, "a" and "!" don't.
    const bool isCapital = character != character.toLower();
    return { int(character.toUpper().toUcs4().value(0)), isCapital ? Qt::ShiftModifier : Qt::NoModifier, character };
}

} // namespace rillex
