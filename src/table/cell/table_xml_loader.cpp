/*
 * Requests an icon's artwork from the shared cache and dispatches it as an event with its path and
 * name.
 */
#include "table/cell/table_xml_loader.h"

#include "custom/events/editor_event.h"
#include "presentation/elements/icons/icon_view.h"
#include "table/cell/table_model.h"

namespace rillex::table {

void TableXMLLoader::loadAsset(const QString& path, const QString& iconName)
{
    // Each load keeps its own number: once load 2 has begun, the answer to load 1 is dropped.
    const auto report = [=, this, load = ++_loads](const Xml& artwork) {
        if (load == _loads)
            dispatch<custom::EditorEvent>(
                XML_LOAD_COMPLETE, record({ { u"dataProvider"_s, artwork }, { u"path"_s, path }, { u"iconName"_s, iconName } }));
    };
    TableModel::instance().arrIconFxgXml.request(presentation::iconBasePath(), path, { this, report });
}

} // namespace rillex::table
