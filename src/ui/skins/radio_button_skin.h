#pragma once

#include "ui/skins/choice_skin.h"

namespace rillex::ui {

// Draws a VXRadioButton.
class RadioButtonSkin : public ChoiceSkin {
protected:
    Ref<Record> entry() const override { return make<Record>(); } // it has no looks of its own
    void drawAdvancedBackground(const Record& entry, double side) override;
    void drawNormalBackground(double width, double height) override;

private:
    void fillDisc(quint32 color, double alpha, QPointF center, double radius, double hole = 0);
};

} // namespace rillex::ui
