#include "charts/types/picture/artwork_source.h"

#include "charts/model/chart_model.h"
#include "charts/model/xml_loader.h"
#include "charts/view/core/base_chart.h"
#include "fxg/artwork.h"
#include "runtime/event/data_event.h"

namespace rillex::charts {

ArtworkSource::ArtworkSource(BaseChart& chart) : _chart(&chart) {}

ArtworkSource& ArtworkSource::of(BaseChart& chart)
{
    const QString slot = u"artworkSource"_s;
    Value source = chart.getStyle(slot);
    if (!source.as<ArtworkSource>())
        chart.setStyle(slot, source = make<ArtworkSource>(chart));
    return *source.as<ArtworkSource>();
}

std::optional<Xml> ArtworkSource::artwork(const ArtworkFile& file, std::optional<quint32> color)
{
    if (file.name.isEmpty())
        return Xml();
    const QString key = (file.kind == ArtworkFile::Kind::Icon ? u"iconResources"_s : u"chartResources/xmlFXG/"_s) + file.name;
    if (!_entries.contains(key))
        fetch(file, key);

    Entry& entry = _entries[key];
    if (!entry.plain || !*entry.plain || !color)
        return entry.plain;
    Xml& colored = entry.colored[*color];
    if (!colored) {
        colored = entry.plain->copy();
        fxg::recolor(colored, *color);
    }
    return colored;
}

void ArtworkSource::fetch(const ArtworkFile& file, const QString& key)
{
    ChartModel& model = ChartModel::instance();
    if (const Xml held = model.getExportAssets(key).toXml(); ChartsUtil::isValidXML(held)) {
        _entries[key].plain = held;
        return;
    }
    _entries.insert(key, {});
    const bool isIcon = file.kind == ArtworkFile::Kind::Icon;
    const bool isCorporate = _chart && _chart->voData() && _chart->voData()->voMcAssetsProperties.isCorporateAsset;
    const auto loader = make<XMLLoader>();
    loader->identityName = isIcon ? u"icon_0_0"_s : u"item_0_0"_s;
    loader->assetName = isIcon ? file.name : u"/xmlFXG/%1.xml"_s.arg(file.name);
    loader->rootPath = isIcon ? model.diagramResourcePath() : isCorporate ? model.corporatePath() : model.chartResourcePath();
    loader->addEventListener(
        XMLLoader::XML_LOAD_COMPLETE, { this, [this, key](Event& event) { arrived(key, as<DataEvent>(&event)->data.toXml()); } });
    _isAsking = true;
    loader->loadAsset(loader->rootPath + loader->assetName);
    _isAsking = false;
}

void ArtworkSource::arrived(const QString& key, const Xml& artwork)
{
    _entries[key].plain = artwork;
    const bool isComplete = std::ranges::all_of(_entries, [](const Entry& entry) { return entry.plain.has_value(); });
    if (const Ref<BaseChart> chart = _chart.lock(); chart && chart->voData() && isComplete && !_isAsking)
        chart->resize();
}

} // namespace rillex::charts
