#pragma once

#include "runtime/xml/xml.h"

#include <QRectF>

namespace rillex::fxg {

class Graphic;

// Gives the solid fills of an artwork's main parts, those named "path1", a colour. Gradients, lines and other parts keep theirs.
void recolor(const Xml& artwork, quint32 color);

// What an artwork takes up: its view, or where it declares none, what it has drawn so far.
QRectF viewOf(const Graphic& graphic);

} // namespace rillex::fxg
