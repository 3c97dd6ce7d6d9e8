#pragma once

#include "infographics/controls/fxg_shape.h"

namespace rillex::infographics {

// A decorative line: the first element of its artwork's group, side by side as often as the width takes. The copies are written into
// the node.
class FXGLine : public FXGShape {
public:
    void setXmlData(const Xml& node) override;

protected:
    void propertyChanged(const QString& name) override;
    void artworkDrawn() override;
    void setShapeColor() override;

private:
    void repeatSegment(const Xml& node) const;
    void scaleBy(QSizeF growth);
    void cutToBox();

    QSizeF _totalScale { 1, 1 };
};

} // namespace rillex::infographics
