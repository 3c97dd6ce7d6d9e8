#pragma once

#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

// What a column and a bar share: the value ends at intSeriesItemPosition, which the default entrance moves there from itemInitPos().
// It draws nothing: a type overrides drawChartItem() and draws in shapeArea().
class BaseBandSeriesItem : public BaseSeriesItem {
public:
    void hideItem() override;
    void playAnimation() override;
    void animationComplete() override; // only when the manager has nothing left
    double numAnimationPosition() const override { return intSeriesItemPosition; }
    void setNumAnimationPosition(double position) override;
    double numValueMovePixMax() const override { return textValue ? travelOf(*textValue) : 0; }
    double numIconPlaceholderMovePixMax() const override { return _placeholder ? travelOf(*_placeholder) : 0; }

    void setLimitSpaceSize(double size) override;
    Sprite* chartHighlightGraphics(const QImage& pattern) override; // on shapeArea()

protected:
    virtual QRectF shapeArea() const = 0; // from the base to where the value ends now
    virtual double travelOf(const DisplayObject& element) const = 0; // back to the base
    virtual std::array<QRectF, 2> piecesAroundBreak(int gap) const = 0;

    void resizeLayout() override { alignElements(shapeArea()); }
    void drawLimitCut() override;
    double shapeAlpha() const; // combined with a second chart, both show through each other
    void beginShapeFill(Graphics& graphics, double alpha = 1) const; // in the item's colour, or its outline
    void drawPlainShape(double alpha = 1);                           // shapeArea(), on the shape layer
    void drawSolidShape(); // the same, filled in any appearance and for any value
    QPainterPath shapeOutline() const;
};

} // namespace rillex::charts
