#pragma once

#include "runtime/display/sprite.h"
#include "runtime/display/text_field.h"
#include "stacks/filler/stack_look.h"

namespace rillex::stacks {

// One text or number, as it is to be written.
struct Caption {
    Xml design; // its template, with what its entry says of carousel, ending and strike-through
    QString text; // "!!" begins and ends what is highlighted
    QString fittedText {}; // what has to fit into the box
    int fontSize = 0;
    int colorSlot = -1;  // in the place of the number that the design gives its colour
    bool hasExtras = false; // its carousel, ending and strike-through count
};

// The place that a design has for a caption or a number. Its first child, the item, says how the text is coloured, and is
// where it goes:
//   - a name such as "items_color3_1" is a colour key: the theme's list, the colour in it, and 1 for "on a filled holder";
//   - a container with a text of the designer in it lends that text's colour.
class CaptionHolder {
public:
    CaptionHolder() = default;
    explicit CaptionHolder(Sprite* holder);

    explicit operator bool() const { return bool(_holder); }
    Sprite* slotClip() const { return _holder->parent(); }
    bool hasColorKey() const { return !_key.isEmpty(); }

    void setVisible(bool visible) const; // with the clip of its slot
    void createTextField(const Caption& caption, const StackLook& look); // in the place of all that was written before

    TextField* carousel() const { return _carousel.get(); }
    void showCarouselWord(const QString& word) const;

private:
    bool isOnHolder(const Xml& design) const;
    QString colorReferenceOf(const Caption& caption) const;
    int colorNumberOf(const Caption& caption) const;
    quint32 colorOf(const Caption& caption, const StackLook& look) const;
    quint32 highlightColorOf(const Caption& caption, const StackLook& look) const;
    void removeWritten();
    TextField* addFollower(const QString& name, const QString& text, const TextFormat& format);
    void addExtras(const Xml& design, quint32 color);
    void strikeOut(const Xml& design, quint32 color);

    Weak<Sprite> _holder;
    Weak<Sprite> _room; // of the text
    QStringList _key;
    std::optional<quint32> _designersColor;
    Weak<TextField> _text;
    Weak<TextField> _carousel;
    Weak<TextField> _ending;
    Weak<DisplayObject> _line;
};

} // namespace rillex::stacks
