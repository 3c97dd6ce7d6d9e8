#pragma once

#include "runtime/component/slider.h"
#include "ui/controls/highlightable.h"

namespace rillex::ui {

// The slider of the UI. VXStyleUtils::createVXHSlider() makes it. Colours are palette names.
class VXHSlider : public Slider, public Highlightable {
public:
    VXHSlider();

    const QString& barColor() const { return _barColor; }
    void setBarColor(const QString& name); // of the track up to the thumb; the style "backgroundColor"

    QString theme;
    QString thumbColor = u"blue"_s;
    QString dataTipBackgroundColor;
    int trackHeight = 1;

protected:
    void updateSkinDisplayList() override;

private:
    QString _barColor;
};

} // namespace rillex::ui
