#pragma once

#include "runtime/display/text_field.h"

// What the viewer's own controls look like.
namespace rillex::viewer::looks {

inline constexpr quint32 surround = 0x11151a; // around the slide
inline constexpr quint32 panel = 0x262e38;
inline constexpr quint32 hover = 0x44505e;
inline constexpr quint32 ink = 0xeef2f5;
inline constexpr quint32 accent = 0x2f7fd8;
inline constexpr double radius = 8;

Ref<TextField> label(const QString& text, double size); // it takes its text's size, and no pointer
double scaleFor(QSizeF room); // controls grow with a large screen, and shrink to fit a small one

} // namespace rillex::viewer::looks
