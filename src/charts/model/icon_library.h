#pragma once

#include "runtime/xml/xml.h"

namespace rillex::charts {

// The artwork of icons by their paths. Each asker gets a copy that it may colour.
class IconLibrary {
public:
    static IconLibrary& instance();

    bool isAssetStored(const QString& path) const { return _icons.contains(path); }
    void storeIconXML(const QString& path, const QString& text);
    void storeIconXML(const QString& path, const Xml& artwork);
    Xml getIcon(const QString& path) const { return _icons.value(path).copy(); }

    // Only the library itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit IconLibrary(const SingletonLock* lock);

private:
    QHash<QString, Xml> _icons;
};

} // namespace rillex::charts
