#pragma once

#include "presentation/layouts/layout_vo.h"
#include "runtime/object/numbers.h"

#include <QList>
#include <QMap>

namespace rillex::presentation {

// One layout: its records in the order in which they are placed, the two texts first.
class LayoutStructure : public Object {
public:
    QString name;
    double id = notANumber; // lists of layouts are sorted by it
    QString boundAssets; // the groups of elements that it serves, "text,image,chart"
    QString mapping; // the designs that it is made for
    QString ground; // the colour that these paint behind its texts
    bool isHorizontalFlippable = false;
    bool isVerticalFlippable = false;

    QString originalName() const; // without suffixes

    void add(const Ref<LayoutVO>& item);
    const QList<Ref<LayoutVO>>& items() const { return _items; }
    int length() const { return int(_items.size()); }
    LayoutVO* getItemAt(int position) const { return _items.value(position); } // null outside the list
    LayoutVO* getItemByName(const QString& itemName) const;

    bool isFlippable() const { return _visibleTexts > 1; }
    void updateSubtitleStatus(bool visible);
    void flipTextFields(const QString& firstName); // where that record is the first, it becomes the second

private:
    QList<Ref<LayoutVO>> _items;
    int _visibleTexts = 0;
};

using LayoutTable = QMap<QString, Ref<LayoutStructure>>; // by name
using LayoutList = QList<Ref<LayoutStructure>>;

} // namespace rillex::presentation
