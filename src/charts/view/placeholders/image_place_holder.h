#pragma once

#include "charts/view/placeholders/base_place_holder.h"
#include "runtime/display/shape.h"

namespace rillex::charts {

// A picture, cut to the chart's frame or to a disc. It lies in a box of 4 : 3 that covers the slot, and reports with each drawing.
class ImagePlaceHolder : public BasePlaceHolder {
public:
    enum ScaleType {
        FitToMax = -1, // covers the box, unless the user has placed it
        FitToScreen,
        Actual,
        Stretch,
        FitToWidth,
        FitToHeight
    };

    ImagePlaceHolder();

    void updateDisplay(int index, const PlaceholderData& data, const QString& path, std::optional<quint32> color = {}) override;
    QPointF viewScale() const override { return _scale; }
    const QRect& viewBox() const { return _box; }
    const QRectF& pictureArea() const { return _area; } // in the box

protected:
    void drawElement() override;

private:
    void takeStoredPicture();
    QRect boxOfSlot() const;
    QPointF scaleOfPicture() const;
    QRectF placeOfPicture() const;
    void drawFrame();

    Ref<Shape> _view = make<Shape>();
    Ref<Sprite> _frame = make<Sprite>();
    Xml _renderedFrame;
    QImage _picture;
    QRect _box;
    QRectF _area;
    QPointF _scale { 1, 1 };
    bool _isAwaited = true;
};

} // namespace rillex::charts
