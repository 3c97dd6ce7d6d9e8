/*
 * Turns a stroke's record into something that can be seen: a clip found by name and tinted, or a
 * filled rectangle where no clip is found. setData() chooses between the two and settles the size,
 * and resize() fits the result to it. The record is kept, as rest() and later repaints read it.
 */
#include "presentation/elements/text/text_border_sprite.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/asset/asset_loader.h"
#include "runtime/asset/resource_set.h"
#include "runtime/object/attempt.h"
#include "runtime/time/tween.h"

namespace rillex::presentation {

// Ours, or one of any library that is there for everybody.
static Ref<Clip> borderClip(const QString& name)
{
    if (name.isEmpty() || name == u"graphic")
        return nullptr;
    static const Ref<ArtworkLibrary> borders = [] {
        Ref<ArtworkLibrary> library;
        attempt(u"textBorders"_s, [&] { library = make<ArtworkLibrary>(folderSource(resourceRoot(), u"textBorders"_s)); });
        return library;
    }();
    return borders && borders->has(name) ? borders->createClip(name) : artwork::createClip(name);
}

void TextBorderSprite::setData(const TextBorderVO& stroke)
{
    _data = stroke;
    removeChildren();
    _clip = borderClip(stroke.shape);
    // A clip without an area gives way to a bar, as its sides are divisors further down.
    if (_clip && _clip->bounds().isEmpty())
        _clip = nullptr;

    QSizeF size(std::max(0, stroke.width), std::max(0, stroke.height));
    if (_clip) {
        _clip->goToAndStop(1);
        _clip->setColorTransform(ColorTransform::solid(stroke.color));
        addChild(_clip);
        const QSizeF own = _clip->bounds().size();
        // Only the length is taken from the record. A clip of 200 by 10 in a horizontal stroke 100
        // wide becomes trunc(100 * 10 / 200) = 5 high.
        if (!stroke.isScale9Shape && stroke.isHorizontal())
            size.setHeight(std::trunc(size.width() * own.height() / own.width()));
        else if (!stroke.isScale9Shape)
            size.setWidth(std::trunc(size.height() * own.width() / own.height()));
    }
    move(stroke.xPos, stroke.yPos);
    setSize(size.width(), size.height(), custom::Force::Yes);
}

void TextBorderSprite::moveTo(int y)
{
    // The record changes too, or rest() would put the stroke back at its old height.
    _data.yPos = y;
    setY(y);
}

void TextBorderSprite::rest()
{
    stopTweens(this);
    setAlpha(1);
    setScale(1);
    move(_data.xPos, _data.yPos);
    if (_clip)
        _clip->goToAndStop(1);
}

void TextBorderSprite::resize()
{
    graphics().clear();
    if (_clip) {
        _clip->setMeasuredWidth(unscaledWidth);
        _clip->setMeasuredHeight(unscaledHeight);
        return;
    }
    graphics().beginFill(_data.color);
    graphics().drawRect(0, 0, unscaledWidth, unscaledHeight);
    graphics().endFill();
}

} // namespace rillex::presentation
