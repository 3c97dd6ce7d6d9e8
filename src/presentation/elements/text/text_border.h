#pragma once

#include "presentation/elements/text/text_border_sprite.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

class SpriteTextField;
class TextBorderAnimationUtility;

// The strokes around a title or a subtitle, one for each side that its border set has an item for. It has the box's coordinates,
// and builds its strokes whenever its size changes.
class TextBorder : public custom::CustomSprite {
public:
    TextBorder();
    ~TextBorder() override;

    void setOwner(SpriteTextField* box);
    const Xml& data() const { return _data; }
    void setData(const Xml& borderSet) { _data = borderSet; }

    bool isValid() const { return !_order.isEmpty(); }
    TextBorderSprite* topBorder() const { return strokeOn(Side::Top); }
    TextBorderSprite* bottomBorder() const { return strokeOn(Side::Bottom); }
    TextBorderSprite* leftBorder() const { return strokeOn(Side::Left); }
    TextBorderSprite* rightBorder() const { return strokeOn(Side::Right); }

    void playAnimation(bool animate = true); // one stroke after the other, then Event::Complete
    void stopAnimation(); // all strokes show, and nothing is told
    void hideAllBordres();

    void resize() override;
    void removeAllItems() override;

private:
    using Side = TextBorderVO::Side;

    TextBorderSprite* strokeOn(Side side) const;
    TextBorderVO recordOf(const Xml& item, Side side) const;
    void placeAcross(const Xml& item, TextBorderVO& record) const;
    void playNext();

    Weak<SpriteTextField> _owner;
    Xml _data;
    QList<Ref<TextBorderSprite>> _order; // in which they enter
    Ref<TextBorderAnimationUtility> _animator; // while they do
    qsizetype _next = 0;
    bool _animate = true;
};

} // namespace rillex::presentation
