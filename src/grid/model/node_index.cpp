/*
 * Keeps lookups from place and identifier to the children of one container, so that finding a
 * child needs no scan. _entries holds the nodes in order, and _places and _ids hold positions in
 * it. Lookups and changes first call refresh(), which rebuilds everything once the index is stale
 * or the number of children differs; append() and remove() keep that number in step.
 */
#include "grid/model/node_index.h"

#include "grid/model/grid_constants.h"
#include "grid/model/sm_guid.h"

namespace rillex::grid {

void NodeIndex::setContainer(const Xml& container)
{
    _container = container;
    _isStale = true;
    refresh();
}

void NodeIndex::refresh() const
{
    const int count = _container.childCount();
    // A swap of one child for another leaves the count equal and passes here; find() catches it by
    // the node's parent.
    if (!_isStale && _size == count)
        return;
    _isStale = false;
    _size = 0;
    _entries.clear();
    _places.clear();
    _ids.clear();
    _entries.reserve(count);
    _places.reserve(count);
    _ids.reserve(count);
    for (int i = 0; i < count; ++i)
        add(_container.childAt(i));
}

template <typename Key>
void NodeIndex::note(QHash<Key, Found>& nodes, const Key& key, qsizetype entry)
{
    Found& found = nodes[key];
    // Later nodes with the same key only raise the count, so entry stays at the first in the
    // container's order.
    if (found.count++ == 0)
        found.entry = entry;
}

void NodeIndex::add(const Xml& node) const
{
    QString id = node.attribute(GridConstants::ATTRIBUTE_ID);
    if (id.isEmpty() || _ids.contains(id)) { // somebody copied the node in a text editor
        id = SMGUID::create();
        Xml(node).setAttribute(GridConstants::ATTRIBUTE_ID, id);
    }
    const auto entry = qsizetype(_entries.size());
    _entries.push_back({ node, _placeOf(node) });
    note(_ids, id, entry);
    if (_entries.back().place)
        note(_places, *_entries.back().place, entry);
    ++_size;
}

// The first node, and how many there are.
template <typename Key>
std::pair<Xml, int> NodeIndex::find(const QHash<Key, Found>& nodes, const Key& key) const
{
    refresh();
    Found found = nodes.value(key);
    if (found.count > 0 && _entries[found.entry].node.parent() != _container) {
        _isStale = true; // somebody put another node in its place
        refresh();
        found = nodes.value(key);
    }
    return { found.count > 0 ? _entries[found.entry].node : Xml(), found.count };
}

Xml NodeIndex::at(Place place) const
{
    const auto [node, count] = find(_places, place);
    // Two nodes at one place give nothing here, while anyAt() gives the first.
    return count == 1 ? node : Xml();
}

Xml NodeIndex::anyAt(Place place) const
{
    return find(_places, place).first;
}

Xml NodeIndex::withId(const QString& id) const
{
    return find(_ids, id).first;
}

void NodeIndex::append(const Xml& node)
{
    // Has to come before the append: a rebuild afterwards would already hold the new node, and
    // add() would enter it a second time.
    refresh();
    _container.append(node);
    add(node);
}

void NodeIndex::remove(const Xml& node)
{
    refresh();
    const auto known = _ids.constFind(node.attribute(GridConstants::ATTRIBUTE_ID));
    const bool isAlone = known != _ids.cend() && known->count == 1;
    const auto place = isAlone ? _entries[known->entry].place : std::nullopt;
    if (isAlone && (!place || _places.value(*place).count == 1)) {
        // The entry is emptied, not erased, because _places and _ids refer to later entries by
        // their position.
        _entries[known->entry] = {};
        if (place)
            _places.remove(*place);
        _ids.erase(known);
        --_size;
    } else {
        _isStale = true; // another one takes its place
    }
    Xml(node).remove();
}

void NodeIndex::move(const std::function<Place(Xml node, Place place)>& newPlace)
{
    refresh();
    // Places are built anew in the order of the entries, so the first of several stays the first.
    // Until the loop ends they are incomplete, and newPlace must not look up nodes by place.
    _places.clear();
    _places.reserve(_size);
    for (std::size_t i = 0; i < _entries.size(); ++i) {
        Entry& entry = _entries[i];
        if (!entry.place)
            continue;
        entry.place = newPlace(entry.node, *entry.place);
        note(_places, *entry.place, qsizetype(i));
    }
}

} // namespace rillex::grid
