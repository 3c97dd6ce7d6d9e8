#pragma once

#include "runtime/display/sprite.h"
#include "runtime/display/text_field.h"

namespace rillex::gallery {

namespace colors {
inline constexpr quint32 ink = 0x4b4c4c;
inline constexpr quint32 faint = 0x7a7f7f;
inline constexpr quint32 line = 0xdfe1e1;
inline constexpr quint32 ground = 0xf4f5f5;
inline constexpr quint32 orange = 0xfe7f2d;
inline constexpr quint32 red = 0xff5a4a;
inline constexpr quint32 water = 0x2f9fd8;
inline constexpr quint32 deepWater = 0x1b5e8c;
} // namespace colors

// What all pages look like: a title, and below it cards with captions, in rows as wide as the stage. The cards of a row are
// equally high, and a small one may move up to fill a gap.
class Sheet : public Sprite {
public:
    // A card is one column wide, or several with the gaps between them. Its content begins at (0, 0).
    static constexpr double column = 200;
    static constexpr double gap = 48;

    static Sheet* open(Stage& stage, const QString& title);
    explicit Sheet(const QString& title);

    Sprite* addCard(const QString& caption, int columns, double height);
    // For controls that scale themselves: one unit of its content is a pixel of the screen, wherever the card fits on it.
    Sprite* addPixelCard(const QString& caption, int columns, double height);

    static double scaleOn(const Stage& stage);
    static int columnsOn(const Stage& stage);
    static double widthOf(int columns) { return columns * column + (columns - 1) * gap; } // of a card's content

private:
    struct Card {
        Sprite* frame;
        QSizeF size;
        Sprite* pixels = nullptr; // the content that scales itself
    };
    void arrange();
    static QList<const Card*> takeRow(QList<const Card*>& cards, double width);
    static double fitting(const Card& card, double width); // its scale, where it is wider than the stage
    void scroll(PointerEvent& event);
    void grip(PointerEvent& event);
    QRectF scrollRange() const; // of the cards' position

    Sprite* _sheet; // everything that scrolls
    QList<Card> _cards;
    double _height = 0;
};

// A line of text that takes the size that it needs.
Ref<TextField> label(const QString& text, double size = 13, quint32 color = colors::ink, const QString& family = u"Roberto_Regular"_s);

} // namespace rillex::gallery
