#pragma once

#include "runtime/display/sprite.h"

namespace rillex::viewer {

// A rounded plate around its children that lights up under the pointer.
class FlatButton : public Sprite {
public:
    FlatButton(QSizeF size, quint32 color, const Callback<>& clicked);

private:
    void paint(quint32 color);

    QSizeF _size;
};

} // namespace rillex::viewer
