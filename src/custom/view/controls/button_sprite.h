/*
 * Adds an icon, its position and its alignment to a labelled button. All three can be set before
 * the button is shown: the setters keep the value, and the layout reads it once the children are
 * there.
 */
#pragma once

#include "custom/view/controls/labelled_button.h"

namespace rillex::custom {

// An icon beside or above a text, in the middle of the button.
class ButtonSprite : public LabelledButton {
public:
    inline static const QString ICON_POSITION_TOP = u"iconPositionTop"_s;
    inline static const QString ICON_POSITION_LEFT = u"iconPositionLeft"_s;
    inline static const QString ICON_POSITION_RIGHT = u"iconPositionRight"_s;

    ButtonSprite();

    // Null until the button is initialised, even when _icon is set already. iconWidth() and
    // iconHeight() rest on this and give 0 until then, so code that needs the early icon has to
    // read _icon.
    DisplayObject* icon() const { return initialized ? _icon.get() : nullptr; }
    void setIcon(const Ref<DisplayObject>& icon) { exchangeIcon(_icon, icon, childCount()); }
    double iconWidth() const { return icon() ? _icon->width() : 0; }
    double iconHeight() const { return icon() ? _icon->height() : 0; }
    const QString& iconPosition() const { return _iconPosition; }
    void setIconPosition(const QString& position); // anything unknown is on the left
    void setBoolAlignCenter(bool center) { resizeWith(_boolAlignCenter, center); }

    void updateColorStyles() override;
    void removeAllItems() override;

protected:
    void createButtonItems() override;
    void resizeChildren() override;

    Ref<DisplayObject> _icon;
    bool _boolAlignCenter = true;
    QString _iconPosition = ICON_POSITION_LEFT;

private:
    void layOutInRow(double textWidth);
    void layOutInColumn();
};

} // namespace rillex::custom
