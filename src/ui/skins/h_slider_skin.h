#pragma once

#include "runtime/component/skin.h"

namespace rillex {
class Button;
class Shape;
} // namespace rillex

namespace rillex::ui {

class VXHSlider;

// Draws a VXHSlider: a thin track, filled up to a round thumb. A tip shows the value while the thumb is dragged.
class HSliderSkin : public Skin {
public:
    HSliderSkin();

    DisplayObject* part(const QString& name) const override;
    void updateBG(); // once the thumb is in its place

protected:
    void createChildren() override;
    void measure() override;
    void layoutContents(double width, double height) override;
    virtual QSizeF thumbSize() const;
    virtual void drawTrack(Graphics& surface, double width, double height);
    virtual Ref<Skin> createThumbSkin() const;
    const VXHSlider* slider() const;
    int trackHeight() const;

private:
    Component* _track = nullptr; // children, from back to front
    Shape* _fillRect = nullptr;
    Button* _thumb = nullptr;
};

// Draws a small VXHSlider, whose thumb is a framed box.
class MiniHSliderSkin : public HSliderSkin {
protected:
    QSizeF thumbSize() const override;
    void drawTrack(Graphics& surface, double width, double height) override;
    Ref<Skin> createThumbSkin() const override;
};

} // namespace rillex::ui
