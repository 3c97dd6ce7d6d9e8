#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_sprite.h"
#include "runtime/display/text_field.h"

namespace rillex::presentation {

class ISlide;

// The bubble with a magnifier's notes. It is as large as its text needs, and has the colours of highlights in the slide's theme.
class MagnifyNotesCallout : public custom::CustomSprite {
public:
    inline static const QString DIMENSIONS_CHANGE = u"MagnifyNotesCalloutDimensionsChangeEvent"_s;

    MagnifyNotesCallout();

    void setOwner(ISlide* slide);
    void setLabel(const QString& label);
    void setMaxWidth(int width);
    void setArrowDetails(bool arrowUp, std::optional<int> arrowX); // it points up where the bubble hangs below the glass
    bool boolArrowUP() const { return _arrowUp; }
    void updateLabel(); // with the theme as it is now

    void resize() override;

private:
    QString componentThemeName() const;
    void takeTheme();
    int onSlide(int length) const;
    void layOut();
    void drawBubble(Graphics& g) const;

    Weak<ISlide> _owner;
    Ref<TextField> _textField;
    custom::VOComponentStyle _style;
    int _maxWidth = 300;
    bool _arrowUp = true;
    std::optional<int> _arrowX;
};

} // namespace rillex::presentation
