#pragma once

#include "runtime/component/skin.h"
#include "runtime/component/styled_text.h"
#include "ui/model/arrow_positions.h"

namespace rillex::ui {

// Draws a CustomToolTip: a box around the text, with a small arrow outside it.
class AsToolTipSkin : public Skin, public ArrowPositions {
public:
    DisplayObject* part(const QString& name) const override;

    const QString& arrowPosition() const { return _arrowPosition; }
    void setArrowPosition(const QString& position); // draws at once

    QString color = u"grey"_s; // a palette name; shows with the next drawing

protected:
    void createChildren() override;
    void measure() override;
    void drawBackground(double width, double height) override;

private:
    QString _arrowPosition = TOP_CENTER;
    Ref<StyledText> _displayText;
};

} // namespace rillex::ui
