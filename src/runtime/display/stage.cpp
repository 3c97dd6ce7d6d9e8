/*
 * Makes the stage the root of its own tree by pointing _stage at itself, and has everything
 * painted anew when its size or background changes; a call that changes nothing tells nothing.
 */
#include "runtime/display/stage.h"

#include "runtime/display/pointer_input.h"
#include "runtime/display/renderer.h"

namespace rillex {

Stage::Stage(QSize size) : _size(size), _pointer(std::make_unique<PointerInput>(*this)), _renderer(std::make_unique<Renderer>(*this))
{
    _stage = this;
}

Stage::~Stage()
{
    // Done here and not left to the base class, whose destructor runs when the pointer and the
    // renderer are gone.
    removeChildren();
    _stage = nullptr;
}

void Stage::resize(QSize size)
{
    if (size == _size || size.isEmpty())
        return;
    _size = size;
    _renderer->damageAll();
    dispatch(Event::Resize);
}

void Stage::setAspectRatio(AspectRatio ratio)
{
    if (std::exchange(_aspectRatio, ratio) != ratio)
        dispatch(AspectRatioAsked);
}

void Stage::setBackground(quint32 color)
{
    if (color == _background)
        return;
    _background = color;
    _renderer->damageAll();
}

} // namespace rillex
