#pragma once

#include "runtime/xml/xml.h"

#include <QHash>

namespace rillex::grid {

// Finds the children of an element by place and by identifier, however many there are, and gives an identifier to those
// without one of their own. It notices children that others add or remove; places and identifiers of nodes that are already there
// change through the table's models only.
class NodeIndex {
public:
    using Place = quint64;
    using PlaceOf = std::optional<Place> (*)(const Xml& node); // nothing for a node without a usable place

    // Far beyond any table, and with room for every insertion.
    static bool isUsable(int index) { return index >= 0 && index < 1 << 30; }

    explicit NodeIndex(PlaceOf placeOf) : _placeOf(placeOf) {}

    void setContainer(const Xml& container);

    Xml at(Place place) const; // only when it is the one node there
    Xml anyAt(Place place) const; // the first of several
    Xml withId(const QString& id) const;

    void append(const Xml& node); // to the container too
    void remove(const Xml& node); // from the container too
    void move(const std::function<Place(Xml node, Place place)>& newPlace); // asks for each node, in their order

private:
    struct Entry {
        Xml node; // none once it was removed
        std::optional<Place> place;
    };
    struct Found {
        qsizetype entry = -1; // of the first one
        int count = 0;
    };
    void refresh() const;
    void add(const Xml& node) const;
    template <typename Key> static void note(QHash<Key, Found>& nodes, const Key& key, qsizetype entry);
    template <typename Key> std::pair<Xml, int> find(const QHash<Key, Found>& nodes, const Key& key) const;

    PlaceOf _placeOf;
    Xml _container;
    mutable std::vector<Entry> _entries; // in the container's order
    mutable QHash<Place, Found> _places;
    mutable QHash<QString, Found> _ids;
    mutable int _size = 0;
    mutable bool _isStale = true;
};

} // namespace rillex::grid
