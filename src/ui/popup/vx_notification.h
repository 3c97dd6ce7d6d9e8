#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "runtime/component/pop_up_manager.h"
#include "runtime/component/release.h"
#include "runtime/display/text_field.h"
#include "runtime/object/value.h"

namespace rillex::ui {

// A short message on a dark panel: a title, and perhaps a line below it and an icon. It is as wide as its texts and stands
// in the bottom left corner of the application, or in its middle. A warning icon makes the panel red.
class VXNotification : public Component, public FocusContainer, public Releasable {
public:
    VXNotification();

    void setData(DisplayObject* appStage, const Ref<DisplayObject>& icon, const QString& title, const QString& message, const Value& refData = {});
    const Value& refData() const { return _refData; } // of the caller
    void setStrAlign(const QString& align) { _strAlign = align; } // "C": in the middle, from the next layout on
    void positionPopup();
    void resize();
    void closePopUp() { removeAllItems(); }
    void removeAllItems() override; // its last use

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;

private:
    void updateData();
    double placeTexts(double x); // answers where they end
    void drawPanel();
    int scaled(double designSize) const { return toInteger(designSize * _scale); }

    const double _scale; // the application's, when the box was made
    custom::VOComponentStyle _style;
    QString _title;
    QString _message;
    Ref<DisplayObject> _icon;
    Weak<DisplayObject> _appStage;
    Value _refData;
    QString _strAlign = u"BL"_s;
    Ref<TextField> _textTitle; // children
    Ref<TextField> _textMessage;
};

} // namespace rillex::ui
