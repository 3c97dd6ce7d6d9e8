#pragma once

#include "runtime/component/group.h"
#include "runtime/component/skin.h"
#include "runtime/component/spinner_list.h"

namespace rillex {
class Shape;
}

// How the wheels look from which people pick a date and a time.
namespace rillex::app {

void installSpinnerSkins(); // for all wheels from now on

// A row: in the accent colour when it is selected, and faint when it can't be chosen.
class CustomSpinnerListItemRenderer : public SpinnerItemRenderer {
public:
    CustomSpinnerListItemRenderer();

    void setData(const Value& data) override;
    void setSelected(bool selected) override;

protected:
    void layoutContents(double width, double height) override;

private:
    void setColorName(const QString& style);

    QString _colorName = u"color"_s;
};

// One wheel: five rows, with a line at the left.
class CustomSpinnerListSkin : public Skin {
public:
    CustomSpinnerListSkin();
    DisplayObject* part(const QString& name) const override;

protected:
    void commitCurrentState() override;
    void measure() override;
    void layoutContents(double width, double height) override;
    void drawBackground(double width, double height) override;

private:
    const int borderThickness;
    SpinnerRows* dataGroup; // a child
};

// All wheels side by side, in a frame with round corners, and across them the band that marks what is selected.
class CustomSpinnerContainerSkin : public Skin {
public:
    CustomSpinnerContainerSkin();
    DisplayObject* part(const QString& name) const override;

protected:
    void measure() override;
    void layoutContents(double width, double height) override;

private:
    struct Sizes {
        int cornerRadius;
        int borderThickness;
        int selectionIndicatorHeight;
    };
    friend class CustomSpinnerListItemRenderer;
    static Sizes sizesForScreen();

    const Sizes _sizes;
    Group* contentGroup; // a child, as the next ones
    Shape* selectionIndicator;
    Shape* contentGroupMask;
};

} // namespace rillex::app
