#pragma once

#include "custom/model/vo/vo_callout_slideshow.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::table {

// A round box with a pointer towards what it tells of, as high as its content. Derived classes bring that and the usual width; it is
// only wider where it would be too high for its room.
class CalloutBox : public custom::CustomSprite {
public:
    // "" for no pointer, else its edge, "t" or "b", and its place there, "l", "c" or "r".
    const QString& direction() const { return _direction; }
    void setDirection(const QString& direction);
    bool isValidDirection() const { return !_direction.isEmpty(); }
    void setVoStyle(const custom::VOCalloutSlideshow& style);

    virtual bool isValidLabel() const = 0; // it has something to say
    virtual void clearContent() = 0;

    // Below the target, or above it where the room ends; both are in the parent's coordinates. False when it sticks out.
    bool pointAt(const QRectF& target, QSizeF room);
    void moveToCorner(QSizeF room); // the top right one, without a pointer
    void standBeside(const QRectF& target, const QRectF& room); // without a pointer, and nowhere outside the room

    void resize() override;

protected:
    explicit CalloutBox(int designWidth);

    virtual void updateText() = 0; // writes the content in the style's fonts; resize() follows
    virtual int layOutContent() = 0; // how high it is, with the insets
    virtual void placeContent(const QRectF& body) = 0;

    void contentChanged();
    int inset() const { return scaled(16); } // also the radius of the corners

    custom::VOCalloutSlideshow _voStyle;

private:
    void drawPointer(const QRectF& body);

    const int _usualWidth;
    QString _direction;
};

} // namespace rillex::table
