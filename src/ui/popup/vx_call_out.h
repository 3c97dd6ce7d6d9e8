#pragma once

#include "ui/controls/vx_component.h"
#include "ui/model/arrow_positions.h"

namespace rillex::ui {

// The background of a callout: a box with an arrow outside it, outlined in "strokeColor".
class VXCallOut : public VXComponent, public ArrowPositions {
public:
    const QString& arrowPosition() const { return _arrowPosition; }
    void setArrowPosition(const QString& position); // draws at once

    double strokeOpacity = 1;
    double backgroundOpacity = 1;

    // For those who put texts on it
    QString titleStyle = u"PopupHeadingDark"_s;
    QString titleColor = u"darkGrey3"_s;
    QString subTitleStyle = u"LargeSubHeadingDark"_s;
    QString subTitleColor = u"darkGrey3"_s;

protected:
    void drawBG() override;

private:
    QString _arrowPosition = BOTTOM_CENTER;
};

} // namespace rillex::ui
