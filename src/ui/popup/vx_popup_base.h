#pragma once

#include "runtime/component/pop_up_manager.h"
#include "runtime/display/text_field.h"
#include "ui/controls/vx_component.h"
#include "ui/model/arrow_positions.h"

namespace rillex::ui {

// A small popup with a title. Its background is a plain box, or a callout that points at something.
class VXPopupBase : public VXComponent, public FocusContainer, public ArrowPositions {
public:
    static constexpr int BUTTON_DEFAULT_WIDTH = 140;

    VXPopupBase();

    const QString& title() const { return _title; }
    void setTitle(const QString& title);
    QString titleStyle = u"popupTitleText"_s; // this and the colour before the popup is first shown
    QString titleColor = u"grey700"_s;
    TextField* titleDisplay() const { return _titleDisplay.get(); }

    const QString& arrowPosition() const { return _arrowPosition; }
    void setArrowPosition(const QString& position); // draws at once
    bool adoptCalloutStyle = false;
    double strokeOpacity = 1; // of a callout
    double backgroundOpacity = 1;
    bool showDropShadow = false;

    // For their owners
    QString subTitleStyle = u"heading2"_s;
    QString subTitleColor = u"gunMetalGrey"_s;
    QString notificationColor = u"orange"_s;
    Weak<DisplayObject> target;
    bool isDraggable = false;

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    void drawBG() override;
    void applyDropShadow() override;
    virtual void createTitleDisplay();
    void destroyTitleDisplay();
    virtual void drawCalloutBgStyle();
    void showTitleDisplay(const Ref<TextField>& display, double x, double y);

private:
    QString _title = u""_s;
    QString _arrowPosition = BOTTOM_CENTER;
    Ref<TextField> _titleDisplay;
};

} // namespace rillex::ui
