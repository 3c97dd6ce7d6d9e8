#pragma once

#include "charts/view/series/base_series.h"

namespace rillex::charts {

// One row of a chart: an item for each of its values, and its label.
class BaseMultiSeries : public BaseSeries {
public:
    bool isFirstSeries = false, isLastSeries = false;

    void setLabelSize(int width, int height) override;
    void applyLabelFontSize(int size) override;
    void resize() override;

protected:
    void updateData() override;
    ItemData itemDataAt(int position) const override;
    ItemData unwrappedItemDataAt(int position) const; // the same, but black beyond the list of colours
    void createAxisLabel() override;
    void removeLabel() override { dispose(textLabel); }
    void updateLabelFormat();
    virtual void resizeLabel(); // sizes it, and leaves it where it is
    virtual void positionAxisLabel() {}
    void placeLabelBelow(); // in the middle of the lowest labelBand()
    int labelBand() const { return layout().axisLabelRotation ? intLabelW : intLabelH; }
    static int wholePixels(double length) { return toInteger(length + 1e-9); } // a whole one is not cut to the one before it
    bool isValidLabelSize() const { return intLabelW > 0 && intLabelH > 0; }

    Ref<TextFieldSprite> textLabel;
    QString _autoSizeAxisLabel = ChartConstants::positionCenter; // its alignment
    QString _seriesName;
    QList<double> _dataValuesPrevious, _dataValuesNext; // of the neighbouring rows
    int intLabelW = 0, intLabelH = 0;

    // For the families to work out
    int intSeriesSize = 0, intItemW = 0, intItemH = 0;
    int intTextHPad = 0, intTextVPad = 0;
    int intValueW = 0, intValueH = 0, intPlaceholderW = 0, intPlaceholderH = 0;
    int _intPlaceholderMaxSize = scaled(70);
    int intMinIconSet = 2, intMinIconSize = 20, intMaxIconSize = 60;
    int intLineHighlightSpace = 15;
};

} // namespace rillex::charts
