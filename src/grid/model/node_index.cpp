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
    const bool isComplete = !_isStale && _size == count;
    if (isComplete && !_placesAreStale)
        return;

    _placesAreStale = false;
    _places.clear();
    _places.reserve(count);
    if (!isComplete) {
        _isStale = false;
        _ids.clear();
        _ids.reserve(count);
        _size = count;
    }
    for (int i = 0; i < count; ++i) {
        const Xml node = _container.childAt(i);
        addPlace(node);
        if (!isComplete)
            addId(node);
    }
}

template <typename Key>
void NodeIndex::add(QHash<Key, Found>& nodes, const Key& key, const Xml& node)
{
    Found& found = nodes[key];
    if (found.count++ == 0)
        found.node = node;
}

void NodeIndex::addPlace(const Xml& node) const
{
    if (const auto place = _placeOf(node))
        add(_places, *place, node);
}

void NodeIndex::addId(Xml node) const
{
    if (node.attribute(GridConstants::ATTRIBUTE_ID).isEmpty())
        node.setAttribute(GridConstants::ATTRIBUTE_ID, SMGUID::create());
    add(_ids, node.attribute(GridConstants::ATTRIBUTE_ID), node);
}

template <typename Key>
NodeIndex::Found NodeIndex::find(const QHash<Key, Found>& nodes, const Key& key) const
{
    refresh();
    const Found found = nodes.value(key);
    if (!found.node || found.node.parent() == _container)
        return found;
    _isStale = true; // somebody put another node in its place
    refresh();
    return nodes.value(key);
}

Xml NodeIndex::at(Place place) const
{
    const Found found = find(_places, place);
    return found.count == 1 ? found.node : Xml();
}

Xml NodeIndex::anyAt(Place place) const
{
    return find(_places, place).node;
}

Xml NodeIndex::withId(const QString& id) const
{
    const Found found = id.isEmpty() ? Found() : find(_ids, id);
    return found.count == 1 ? found.node : Xml();
}

void NodeIndex::append(const Xml& node)
{
    refresh();
    _container.append(node);
    addPlace(node);
    addId(node);
    ++_size;
}

void NodeIndex::remove(const Xml& node)
{
    refresh();
    const auto forget = [&](auto& nodes, const auto& key) {
        const auto found = nodes.find(key);
        if (found != nodes.end() && found->count == 1)
            nodes.erase(found);
        else
            _isStale = true; // another one takes its place
    };
    forget(_ids, node.attribute(GridConstants::ATTRIBUTE_ID));
    if (const auto place = _placeOf(node))
        forget(_places, *place);
    Xml(node).remove();
    --_size;
}

} // namespace rillex::grid
