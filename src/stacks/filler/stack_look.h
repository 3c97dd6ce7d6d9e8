#pragma once

#include "runtime/xml/xml.h"

#include <functional>

namespace rillex {
class DisplayObject;
class Sprite;
}

namespace rillex::stacks {

class StackModel;

// What is exactly white would vanish on a light slide, so it always gets the theme's effects. This says what else does.
enum class Effects { OnlyOnWhite, AlsoWhereGlobal, AlsoWhereOwn };

// The colours, fonts and effects in which a design is filled.
struct StackLook {
    const StackModel* model = nullptr;
    Xml theme {};        // a component theme; without one, all is black
    Xml xmlFontStyle {}; // the text properties of the document's theme
    std::optional<quint32> slideGround {};

    // Of a list in the theme, counted from 1; the first where there is no such one.
    quint32 listColor(const QString& part, const QString& list, int number = 0) const;
    quint32 background() const; // the theme's
    quint32 ground() const { return slideGround.value_or(background()); } // what is really behind the stack
    void applyEffects(DisplayObject& object, quint32 color, const QString& kind, Effects effects) const;

    // A design says by the names of its shapes which of them take a colour: "color3_ring", "bgColor".
    void applyBGShapeColor(Sprite& clip, Effects effects) const;  // at any depth, but not in the clips of slots
    void applyShapeColor(Sprite& clip, Effects effects) const;    // its children with "shape" in their names
    void applySlotColor(Sprite& slotClip, Effects effects) const; // in its child "card": "card_color3", "card_bgColor"

private:
    void tint(DisplayObject& shape, const QString& reference, Effects effects) const;
};

int colorNumberIn(const QString& reference); // 3 of "color3"; 0 without a plain number

} // namespace rillex::stacks
