#pragma once

#include "runtime/display/sprite.h"

#include <QMap>

namespace rillex::gantt {

// Of many items, by their numbers, those that are in view. They are children of a layer; the others don't exist.
template <typename Item>
class ItemsInView {
public:
    explicit ItemsInView(Sprite* layer) : _layer(layer) {}

    template <typename Make>
    void show(const QList<int>& numbers, Make makeItem)
    {
        QMap<int, Ref<Item>> shown;
        for (const int number : numbers)
            shown.insert(number, _items.contains(number) ? _items.take(number) : Ref<Item>(_layer->addChild(makeItem(number))));
        clear();
        _items = shown;
    }

    void clear()
    {
        for (const Ref<Item>& item : std::exchange(_items, {}))
            item->removeFromParent();
    }

    const QMap<int, Ref<Item>>& items() const { return _items; }

private:
    const Ref<Sprite> _layer;
    QMap<int, Ref<Item>> _items;
};

} // namespace rillex::gantt
