#pragma once

#include "runtime/component/button_skin.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

class ButtonLooks;

// The base of the skins that take their colours and lengths from VXButtonStyle, by the style name of their control.
//
// Icon, label and secondary icon stand in a row. A control that is as wide as its content gets its width from here.
class StyledButtonSkin : public ButtonSkin {
protected:
    // Where kinds of buttons differ
    struct Spacing {
        double labelRoom = 0; // that a label takes besides its text
        double iconLeft = 0;  // beside an icon without a label
        double iconRight = 0;
        double left = 10; // of a row that ends with the secondary icon
        double right = 10;
        double behindIcon = 10;
        double inFixedWidth = 10; // between all three
    };
    virtual Spacing spacing(const Record& entry) const = 0;

    struct Contents {
        QSizeF size;       // of the skin
        bool fits = false; // the control is as wide as its content
        bool isPill = false;
        double label = 0; // widths; 0 where there is none
        double icon = 0;
        double secondary = 0;
        double left = 0; // the entry's paddings, gap and width
        double right = 0;
        double gap = 0;
        double ownWidth = 0;
        Spacing spacing;
    };
    struct Places {
        double width = 0; // of the control
        double label = 0;
        double icon = 0;
        double secondary = 0;
    };
    virtual Places layoutElementsWithIcon(const Contents& contents) const;

    void createChildren() override;
    void layoutContents(double width, double height) override;
    void drawBackground(double width, double height) final;

    // Draws the control in its present state, on an empty surface.
    virtual void drawState(const Record& entry, double width, double height) = 0;

    const ButtonLooks* looks() const;
    virtual Ref<Record> entry() const;
    // The looks of the present state; those of the untouched control while it is disabled. Missing ones are empty.
    Ref<Record> state(const Record& entry) const;
    bool isDisabled() const { return currentState().startsWith(u"disabled"_s); }
    double cornerRadius() const;
    QString fillWord() const { return styleName().section(u'_', 0, 0); }
    QString styleName() const;

    static quint32 color(const Record& state, const QString& key) { return VXStyleUtils::getColor(state.get(key).toText()); }
    static double number(const Record& state, const QString& key, double missing);
    void applyContentColor(quint32 color); // to the label, and to icons that may take it

    // Without a radius, shapes are plain rectangles.
    void fillShape(quint32 color, double alpha, const QRectF& box, const CornerRadii& radii);
    void fillRing(quint32 color, double alpha, const QRectF& box, double thickness, const CornerRadii& radii);

private:
    Places layoutElementsWithText(const Contents& contents) const;
    Places layoutElementsWithSecondaryIcon(const Contents& contents) const;
    void drawGuides();

    Ref<DisplayObject> _secondaryIcon;
};

// The outer corners of a bar are those of its first and last button. An unknown place has no shape.
std::optional<CornerRadii> cornersInBar(const QString& place, double radius);

} // namespace rillex::ui
