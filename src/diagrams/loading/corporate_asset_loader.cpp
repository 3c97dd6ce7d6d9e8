/*
 * Fetches catalogue files by name, one at a time, and stores each through a table that leads from
 * file names to models. The table is shared by all loaders and built at its first use, with
 * entries for diagrams and charts. initLoading fills the queue, and each answer makes loadNext
 * take the next name until none is left.
 */
#include "diagrams/loading/corporate_asset_loader.h"

#include "charts/model/chart_model.h"
#include "charts/utils/charts_util.h"
#include "diagrams/catalogue/menus.h"
#include "presentation/model/jq_model.h"

namespace rillex::diagrams {

namespace {

using Destinations = QHash<QString, CorporateAssetLoader::Destination>;

Destinations knownDestinations()
{
    const auto into = [](Catalogue DiagramDataModel::* catalogue) {
        return [catalogue](const Xml& loaded) { (DiagramDataModel::instance().*catalogue).corporate = loaded; };
    };

    Destinations destinations;
    for (const Category& category : categories())
        destinations.insert(category.menuFile, into(category.menu));
    for (const CatalogueFile& file : catalogueFiles())
        destinations.insert(file.name, into(file.catalogue));
    for (const QString& menu : charts::ChartsUtil::arrAssets)
        destinations.insert(menu, [menu](const Xml& loaded) { charts::ChartModel::instance().storeMenu(menu, charts::AssetSet::Corporate, loaded); });
    return destinations;
}

Destinations& destinations()
{
    static Destinations all = knownDestinations();
    return all;
}

} // namespace

// An entry for a name that is already known replaces the earlier one.
void CorporateAssetLoader::addDestination(const QString& fileName, const Destination& destination)
{
    destinations().insert(fileName, destination);
}

// Not to be called again during a load: the names still waiting would be replaced, and a second
// chain of requests would run beside the first.
void CorporateAssetLoader::initLoading(const QStringList& fileNames)
{
    _fileNames = fileNames;
    loadNext();
}

void CorporateAssetLoader::loadNext()
{
    if (_fileNames.isEmpty()) {
        dispatch(Event::Complete);
        return;
    }
    const QString name = _fileNames.takeFirst();
    const QString root = presentation::JQModel::instance().getCorporateAssetPath() + u"assets/projectResources/initialpresentation/"_s;
    // The reference to itself keeps the loader alive until the answer. A name without a
    // destination yields an empty function, so its file is passed over.
    loadResource<Xml>(root, name, [self = Ref(this), name](const Xml& catalogue, const QString& fault) {
        if (!fault.isEmpty())
            log(u"Can't load the organisation's %1: %2"_s.arg(name, fault));
        else if (const Destination store = destinations().value(name))
            store(catalogue);
        self->loadNext();
    });
}

} // namespace rillex::diagrams
