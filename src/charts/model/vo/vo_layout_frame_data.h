#pragma once

#include "runtime/display/display_object.h"

namespace rillex::charts {

class PlaceHolder;

// What an item hands to its layout manager for each pass. The item owns the elements.
struct VOLayoutFrameData {
    int index = 0; // within the series
    int seriesIndex = 0;
    int unscaleWidth = 0;
    int unscaleHeight = 0;
    bool inverse = false;
    Weak<DisplayObject> baseElement {}; // the item
    Weak<DisplayObject> elementLabel {};
    Weak<DisplayObject> elementValue {}; // the text, or its callout
    Weak<PlaceHolder> elementPlaceholder {};

    void setSize(int width, int height)
    {
        unscaleWidth = width;
        unscaleHeight = height;
    }
    void setIndexData(int series, int item)
    {
        seriesIndex = series;
        index = item;
    }
};

} // namespace rillex::charts
