#pragma once

#include "charts/model/vo/vo_mc_assets_properties.h"
#include "runtime/display/clip.h"

namespace rillex::charts {

// Stretches a fresh clip over an item, child by child, and then fills it by moving or scaling some of them.
//
// A child's name says how it is stretched: "colorObj_water_V", with "V" or "H" in third place, is a group of slices; one without a name,
// or with "instance" in it, keeps its size. The asset's "assetAnimationType" says what the fill changes: "itemScale" and "itemMove" the
// children with "colorObj" in their names, "maskScale" and "maskMove" those with "itemMask"; those with "addObj" go along.
class ClipFill {
public:
    ClipFill() = default;
    ClipFill(Clip& clip, const VOMcAssetsProperties& asset, QSizeF area, Qt::Orientation axis); // its origin is the middle of the base

    void setLength(double length) const;
    DisplayObject* background() const { return _background.get(); } // the last child with "itemBg" in its name

private:
    struct Part {
        Weak<DisplayObject> object;
        double fullScale; // along the values
    };

    bool isUpright() const { return _axis == Qt::Vertical; }
    void stretch(DisplayObject& child, QSizeF designed) const;
    void collect(const Clip& clip, const QString& key);

    Qt::Orientation _axis = Qt::Vertical;
    QSizeF _area;
    QList<Part> _parts;
    Weak<DisplayObject> _background;
    bool _moves = false;
    bool _isMultiSize = false; // it is drawn for its number of rows, and only scaled
};

} // namespace rillex::charts
