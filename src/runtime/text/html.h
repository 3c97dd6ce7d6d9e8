#pragma once

#include "runtime/text/formatted_text.h"

namespace rillex {

// The small subset of HTML that labels use: b, i, u, br, p align, font face size color, a href, and entities.
// Unknown tags are dropped, their text stays.
FormattedText parseHtml(const QString& html, const TextFormat& format);

// Text as it must be written inside HTML.
QString escapeHtml(const QString& text);

} // namespace rillex
