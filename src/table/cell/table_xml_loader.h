#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"

namespace rillex::table {

// Brings the artwork of a cell's icon, once for all tables. It reports each load once, unless a later one has begun: inside the
// call when the artwork is at hand.
class TableXMLLoader : public EventDispatcher {
public:
    // With "path", "iconName" and "dataProvider", which is shared, and none when the load has failed.
    inline static const QString XML_LOAD_COMPLETE = u"TableXMLLoadCompleteHandler"_s;

    void loadAsset(const QString& path, const QString& iconName); // below the root of the icons

private:
    int _loads = 0;
};

} // namespace rillex::table
