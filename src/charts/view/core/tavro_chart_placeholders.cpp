/*
 * Puts an icon, an image or a text into a placeholder of the chart. setIconChanger describes the
 * selected placeholder to the host and keeps its index; changeIcon, changeImage and changeText
 * then go through changePlaceholder, which writes the data and the record before the container
 * shows the change. A selection has to come first, because the kept index, and not the one in the
 * caller's description, decides where a change lands.
 */
#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/tavro_chart.h"

namespace rillex::charts {

using namespace ChartConstants;
using namespace ChartEventConstants;

void TavroChart::setIconChanger(PlaceHolder* placeholder)
{
    // Without a placeholder the event goes out with no description, and the index and description
    // of the last selection stay.
    if (!placeholder) {
        dispatch<TavroEvent>(EVENT_CHART_NIVRAEDITOR_CALL);
        return;
    }
    placeholderIndex = placeholder->index();
    PlaceholderDescription description { .name = placeholder->assetName(),
        .graphicType = placeholder->type(),
        .seriesIndex = placeholderIndex,
        .rect = placeholder->rectPosition(),
        .globelCoordination = placeholder->globelCoordination(),
        .allowItems = placeholder->allowList() };
    if (placeholder->type() == STR_IMAGE) {
        const ChartModel& model = ChartModel::instance();
        // A path with no stored picture is shown with the default image.
        description.bmpd = model.arrChartAllImage.value(placeholder->path(), model.bmpdDefaultImage);
        description.bounds = u"0,0,%1,%2"_s.arg(toText(placeholder->width()), toText(placeholder->height()));
        description.imageClip = placeholder->imageClip();
        description.scaleTypeIndex = placeholder->imageScaleType();
    }
    // A size of 0 in the record means that none was set, so the default applies. Frames are
    // described only for the other placeholders.
    if (placeholderIndex == PlaceholderIndex::Outer)
        description.shapeSize = _voData->outerPlaceholderSize == 0 ? defaultPlaceholderSize : _voData->outerPlaceholderSize;
    else if (_properties.hasPlaceholderFrame)
        description.frames = getPlaceholdrFrames();

    _selectedPlaceholder = description;
    placeholder->addEventListener(PlaceHolder::UPDATED, { this, &TavroChart::placeholderUpdated });
    dispatch<TavroEvent>(EVENT_CHART_NIVRAEDITOR_CALL, make<SelectedPlaceholder>(description));
}

// The host hears what the one that is still selected shows now.
void TavroChart::placeholderUpdated(Event& event)
{
    auto* placeholder = event.targetAs<PlaceHolder>();
    // Taken off first because setIconChanger adds it again. A placeholder that is no longer
    // selected stays without it and is not described anew.
    placeholder->removeEventListener(PlaceHolder::UPDATED, { this, &TavroChart::placeholderUpdated });
    if (placeholder->selected())
        setIconChanger(placeholder);
}

PlaceholderFrames TavroChart::getPlaceholdrFrames() const
{
    PlaceholderFrames frames;
    for (const Xml& entry : ChartModel::instance().xmlChartPlaceholderFrames) {
        // The size before the append is the position this entry is about to get: a match on the
        // third entry gives 2. Without a match the index keeps its initial value.
        if (entry.attribute(u"name"_s) == _dataProvider.attribute(u"placeholderFrame"_s))
            frames.index = int(frames.data.size());
        frames.data.append({ entry.attribute(u"name"_s), entry.attribute(u"displayName"_s) });
    }
    return frames;
}

void TavroChart::clearIconSelection()
{
    dispatch<TavroEvent>(EVENT_CHART_ICON_CLEAR);
}

void TavroChart::changeIcon(const QString& iconName, const PlaceholderDescription& choice)
{
    // The path is stored as the content, not the bare name: "star" becomes "/icons/fxg/star.xml".
    const QString path = u"/icons/fxg/%1.xml"_s.arg(iconName);
    changePlaceholder(choice, STR_ICON, path, [&](const PlaceholderDescription& change) { _container->updatePlaceholderIcon(path, change); });
}

void TavroChart::changeImage(const PlaceholderDescription& choice, const QImage& picture)
{
    changePlaceholder(choice, STR_IMAGE, choice.name, [&](const PlaceholderDescription& change) {
        // The picture goes into the model before the container is called, since the container gets
        // only the description. Without a name or a picture the store is left alone.
        if (!change.name.isEmpty() && !picture.isNull())
            ChartModel::instance().storeChartImage(change.name, picture);
        _container->updatePlaceholderImage(change);
    });
}

void TavroChart::changeText(const PlaceholderDescription& choice)
{
    changePlaceholder(choice, STR_TEXT, choice.name, [&](const PlaceholderDescription& change) { _container->updatePlaceholderText(change); });
}

// The change is taken by value because its index and type are overwritten here. Without a
// container nothing is written, so data and view don't drift apart.
void TavroChart::changePlaceholder(PlaceholderDescription change, const QString& type, const QString& content, const PlaceholderShowing& show)
{
    if (!_container)
        return;
    change.seriesIndex = placeholderIndex;
    change.graphicType = type;
    _selectedPlaceholder = change;
    // Indexes from 0 up are rows; negative ones stand for places that belong to the whole chart. A
    // text for the outer placeholder is shown by the container but not written here.
    if (placeholderIndex >= 0)
        writeRowPlaceholder(change, content);
    else if (placeholderIndex != PlaceholderIndex::Outer || type != STR_TEXT)
        writeChartPlaceholder(change, content);

    // Listeners may let go of the chart while the change is shown or announced; this reference
    // keeps it alive to the end.
    const Ref<TavroChart> alive = this;
    show(change);
    dispatch<TavroEvent>(EVENT_CHART_ADD_COMPLETE);
}

// Both write into the record too, which a view is built from after a stop.
void TavroChart::writeRowPlaceholder(const PlaceholderDescription& change, const QString& content)
{
    const int index = change.seriesIndex;
    const auto store = [index](auto& list, const auto& value) {
        // A list that is too short is not grown, so the value is then left out of the record and
        // stands in the row alone.
        if (index < list.size())
            list[index] = value;
    };
    Xml row = _dataProvider.elements().value(index);
    row.setAttribute(u"icon"_s, content);
    row.setAttribute(u"graphicType"_s, change.graphicType);
    store(_voData->seriesPlaceholders, content);
    store(_voData->seriesPlaceholdersType, change.graphicType);
    // Clip and scale belong to images. An icon or a text leaves those of an earlier image
    // untouched.
    if (change.graphicType != STR_IMAGE)
        return;
    row.setAttribute(u"imageClip"_s, change.imageClip);
    row.setAttribute(u"scaleIndex"_s, double(change.scaleTypeIndex));
    store(_voData->seriesPlaceholdersImageClip, change.imageClip);
    store(_voData->seriesPlaceholdersScaleIndex, change.scaleTypeIndex);
}

void TavroChart::writeChartPlaceholder(const PlaceholderDescription& change, const QString& content)
{
    // The further attributes are named after this one: for a name "x" they are "xType",
    // "xImageClip" and "xImageScaleIndex".
    const QString name = PlaceholderIndex::attributeOf(change.seriesIndex);
    const bool isPicture = change.graphicType == STR_IMAGE;
    _dataProvider.setAttribute(name, content);
    _dataProvider.setAttribute(name + u"Type"_s, change.graphicType);
    if (isPicture) {
        _dataProvider.setAttribute(name + u"ImageClip"_s, change.imageClip);
        _dataProvider.setAttribute(name + u"ImageScaleIndex"_s, double(change.scaleTypeIndex));
    }

    VOChartData& data = *_voData;
    // The scale's type is left open because the record keeps the outer one as text and the other
    // two as numbers: a scale of 2 is stored there as "2".
    const auto store = [&](QString& type, QString& clip, auto& scaleIndex, const auto& scale) {
        type = change.graphicType;
        if (isPicture) {
            clip = change.imageClip;
            scaleIndex = scale;
        }
    };
    if (change.seriesIndex == PlaceholderIndex::Chart)
        store(data.chartPlaceholderType, data.chartPlaceholderImageClip, data.chartPlaceholderImageScaleIndex, change.scaleTypeIndex);
    else if (change.seriesIndex == PlaceholderIndex::Identity)
        store(data.identityPlaceholderType, data.identityPlaceholderImageClip, data.identityPlaceholderImageScaleIndex, change.scaleTypeIndex);
    else
        store(
            data.outerPlaceholderType, data.outerPlaceholderImageClip, data.outerPlaceholderImageScaleIndex, QString::number(change.scaleTypeIndex));
}

} // namespace rillex::charts
