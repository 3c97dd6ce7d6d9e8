#pragma once

#include "runtime/component/button.h"
#include "ui/controls/highlightable.h"

namespace rillex::ui {

// What the skins read of a styled button, of whatever kind.
class ButtonLooks : public Highlightable {
public:
    ButtonLooks() : Highlightable(true) {}

    QString theme;
    double iconOpacity = notANumber;
    bool autoSize = false; // as wide as its content
    bool retainIconDefaultColor = false; // icons keep their own colours in every state
    // Shown behind the label. The skin takes it when it builds its children, and never again.
    Ref<DisplayObject> secondaryIcon;
    bool explicitToolTip = false; // somebody has set a tooltip, if only an empty one
};

// What VXButton and VXToggleButton have in common. Colours are palette names.
template <typename Base>
class StyledButton : public Base, public ButtonLooks {
public:
    explicit StyledButton(const QString& textColor = {});

    const QString& backgroundColor() const { return _backgroundColor; }
    void setBackgroundColor(const QString& name); // the style "normalColor"
    const QString& textColor() const { return _textColor; }
    void setTextColor(const QString& name); // the style "color"
    double labelOpacity() const { return this->style(u"labelOpacity"_s).toNumber(); }
    void setLabelOpacity(double opacity) { this->setStyle(u"labelOpacity"_s, opacity); }
    void setToolTip(const QString& text) override;
    const PropertyTable& properties() const override;

protected:
    void setColorStyle(const QString& key, const QString& colorName);

private:
    QString _backgroundColor = u"white"_s;
    QString _textColor;
};

extern template class StyledButton<Button>;
extern template class StyledButton<ToggleButton>;

} // namespace rillex::ui
