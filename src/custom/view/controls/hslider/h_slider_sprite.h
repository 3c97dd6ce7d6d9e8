#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::custom {

class HSliderThumbSprite;

// A track with a thumb that shows the value while it is touched. Values snap to the steps from the minimum on; the maximum
// can always be reached. Set the bounds before the value.
class HSliderSprite : public CustomSprite {
public:
    HSliderSprite();

    double minimum() const { return _minimum; }
    void setMinimum(double minimum);
    double maximum() const { return _maximum; }
    void setMaximum(double maximum);
    double stepSize() const { return _stepSize; }
    void setStepSize(double step) { _stepSize = step; } // 0: any value
    void setBoolForceInteger(bool force) { _boolForceInteger = force; } // values lose their fraction before they snap
    double value() const { return validValue(_value); }
    void setValue(double value);

    void resize() override;
    void removeAllItems() override;

    inline static const QString VALUE_CHANGE = u"HSliderSpriteValueChangeEvent"_s; // by a press on the track, or when a drag is over
    inline static const QString VALUE_CHANGING = u"HSliderSpriteValueChangingProgressEvent"_s; // with each move of a drag

protected:
    void createChildren() override;

private:
    double validValue(double value) const;
    double nearestStep(double value) const;
    double valueAt(double trackPosition) const;
    int positionOf(double value) const;
    void draw();
    void trackPressed();
    void dragBegins();
    void dragGoesOn();
    void dragEnds();

    double _value = 0;
    double _minimum = 0;
    double _maximum = 100;
    double _stepSize = 1;
    bool _boolForceInteger = true;
    VOComponentStyle _voStyle;
    int numDragOffsetX = 0; // from the thumb's place on the track to the pointer
    double numOldValue = 0;    // when the drag began

    int intTrackH;
    int intThumbSize;
    int intExpandedThumbSize;
    int intHalfThumbSize = 0; // from each end of the slider to the track
    int intThumbRange = 0;    // the track's length

    Ref<CustomSprite> spTrack;
    Ref<HSliderThumbSprite> spThumb;
};

} // namespace rillex::custom
