#pragma once

#include <QString>

#include <optional>

namespace rillex {

enum class TextAlign { Left, Center, Right, Justify };

// How text looks. A field that is not set leaves that aspect as it is, so that a format can change the colour alone.
struct TextFormat {
    std::optional<QString> family {};
    std::optional<double> size {}; // pixels
    std::optional<quint32> color {}; // 0xRRGGBB
    std::optional<bool> bold {};
    std::optional<bool> italic {};
    std::optional<bool> underline {};
    std::optional<double> letterSpacing {};
    std::optional<QString> link {};

    // Of whole paragraphs
    std::optional<TextAlign> align {};
    std::optional<double> leading {}; // between lines
    std::optional<double> indent {};  // of the first line
    std::optional<double> leftMargin {};
    std::optional<double> rightMargin {};

    bool operator==(const TextFormat&) const = default;

    // This format with every field that the other one sets.
    TextFormat with(const TextFormat& other) const;

    // What a new text field starts with: every field is set.
    static const TextFormat& standard();
};

TextAlign textAlign(const QString& name); // "left", "center", "right", "justify"; any other name is left

} // namespace rillex
