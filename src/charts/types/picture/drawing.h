#pragma once

#include "runtime/display/sprite.h"

// Small steps that the picture types share.
namespace rillex::charts {

class FXGShape;

void fillRectangle(Sprite& mask, const QRectF& area);                                     // in place of what it shows
QPainterPath outlineOf(const QList<DisplayObject*>& parts, const DisplayObject& space); // of all that they fill
void showAtOnce(FXGShape& shape); // it would hide for a moment after its first layout, when its item has reported already
double ratioOf(double part, double whole); // 0 where there is no whole

} // namespace rillex::charts
