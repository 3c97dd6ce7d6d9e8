#pragma once

#include "charts/types/picture/artwork_source.h"
#include "charts/view/placeholders/place_holder.h"
#include "runtime/object/join.h"

namespace rillex::charts {

// What each of a number of cells shows, and what it is to an editor.
struct IconLook {
    int index = PlaceholderIndex::Chart;
    QString type = ChartConstants::STR_ICON;
    ArtworkFile file {};             // for a picture, its name
    std::optional<quint32> color {}; // without one, those of the file
    double pad = 0;
    QStringList allowList { u"Icon"_s };
    bool singleIconType = false;
    bool forceDraw = false;
    QString imageClip {};
    int imageScaleType = -1;

    bool operator==(const IconLook&) const = default;
};

// Placeholders that all show the same icon or picture. They are kept over layouts and changes of icon, and their owner places them.
class IconCells : public CustomSprite {
public:
    explicit IconCells(const Callback<>& drawn) : _drawn(drawn) {} // it is called after show() has returned

    // While an icon is under way, or when it can't be had, the cells keep the one that they have.
    void show(const IconLook& look, int count, QSizeF cell);
    bool isWaiting() const { return _awaitsFile || _drawing.isWaiting(); }

    int count() const { return int(_cells.size()); }
    PlaceHolder& cell(int index) const { return *_cells.at(index); }
    void setCell(int index, QPointF place, double alpha, double scale = 1) const; // it shrinks about its middle

    void removeAllItems() override;

private:
    Ref<PlaceHolder> addCell(VOChartData& data);
    void fill(PlaceHolder& cell);
    void keepCells(int count);

    Callback<> _drawn;
    IconLook _look;
    Xml _artwork;
    QList<Ref<PlaceHolder>> _cells;
    Join _drawing;
    bool _awaitsFile = false;
};

// Notes in the data what a row shows from now on.
void storeRowGraphic(VOChartData& data, int row, const QString& type, const QString& path);

} // namespace rillex::charts
