/*
 * Takes an icon's artwork from the data handed in, the export assets or a loader, and renders it
 * into a sprite that is fitted to the slot. updateDisplay() either keeps the present icon or
 * clears everything and starts anew. Rendered artwork is reported by rendered(); where nothing is
 * to be rendered, a zero timer reports instead. _loader and _isRendering tell that a report is
 * still to come, and hold the timer back.
 */
#include "charts/view/placeholders/icon_place_holder.h"

#include "charts/model/chart_model.h"
#include "charts/model/icon_library.h"
#include "charts/model/xml_loader.h"
#include "charts/view/core/tavro_chart.h"
#include "fxg/artwork.h"
#include "fxg/elements/containers.h"

namespace rillex::charts {

void IconPlaceHolder::updateDisplay(int index, const PlaceholderData& data, const QString& path, std::optional<quint32> color)
{
    const auto* handed = std::get_if<Xml>(&data);
    const bool isHanded = handed && ChartsUtil::isValidXML(*handed);
    // Compared before the base class overwrites _path. _tint is set once a load has ended, even a
    // failed one, so the same path is not loaded twice in a row. Artwork that was handed in or
    // came from the export assets has no _tint and is built again.
    const bool isSameIcon = !isHanded && path == _path && (_tint || _loader); // each layout of an item asks for it again
    BasePlaceHolder::updateDisplay(index, data, path, color);
    if (isSameIcon) {
        setColor(this->color());
        return reportLater();
    }
    clear();
    if (isHanded)
        _artwork = *handed;
    else if (!path.isEmpty())
        _artwork = ChartModel::instance().getExportAssets(u"iconResources"_s + path).toXml();

    if (_artwork)
        render();
    else
        fetch();
}

void IconPlaceHolder::fetch()
{
    if (_path.isEmpty())
        return reportLater();
    const auto loader = make<XMLLoader>();
    _loader = loader;
    loader->identityName = u"icon_%1_0"_s.arg(_index);
    loader->assetName = _path;
    loader->rootPath = ChartModel::instance().diagramResourcePath();
    loader->addEventListener(XMLLoader::XML_LOAD_COMPLETE, { this, &IconPlaceHolder::fetched });
    loader->loadAsset(loader->rootPath + _path);
}

void IconPlaceHolder::fetched(DataEvent& event)
{
    // A loader that was replaced or cleared in the meantime no longer matches, so its late answer
    // is dropped.
    if (_loader != event.target())
        return;
    // Cleared before reportLater(), which does nothing while a loader is set.
    _loader = nullptr;
    _artwork = event.data.toXml();
    _tint = color();
    if (!_artwork)
        return reportLater();
    // Stored before the recolouring below, so that the library keeps the icon's own colours.
    if (!IconLibrary::instance().isAssetStored(_path))
        IconLibrary::instance().storeIconXML(_path, _artwork.copy());
    if (_voData)
        fxg::recolor(_artwork, color());
    render();
}

void IconPlaceHolder::setColor(quint32 color)
{
    _color = color;
    // An empty _tint equals no colour, so artwork that was not loaded here passes this check even
    // when the colour is the same.
    if (!_artwork || _tint == color)
        return;
    if (_tint)
        _tint = color;
    else
        _artwork = _artwork.copy(); // it is somebody else's
    fxg::recolor(_artwork, color);
    render();
}

// Until it is given one, that of the texts around the items.
quint32 IconPlaceHolder::color() const
{
    return _color.value_or(_voData ? ChartsUtil::cyclic(_voData->voThemes.outerColorValueLabels, _index) : 1);
}

void IconPlaceHolder::render()
{
    // The former renderer could otherwise still call rendered() for a drawing that has been
    // removed.
    if (_renderer)
        _renderer->removeEventListenersOf(this);
    removeChildren();
    _report.stop();
    _drawn = false;
    // Set before the rendering starts: if that ended within the call, setting the flag afterwards
    // would block all later reports from reportLater().
    _isRendering = true;
    _drawing = addChild(make<Sprite>());
    _renderer = make<fxg::FXGRenderer>();
    _renderer->addEventListener(fxg::FXGRenderer::EVENT_DRAW_COMPLETE, { this, &IconPlaceHolder::rendered });
    _renderer->renderElement(_artwork, _drawing);
    if (_voData)
        shadowIfWhite(*_drawing, color());
    drawElement();
}

void IconPlaceHolder::rendered()
{
    _isRendering = false;
    drawElement();
    drawComplete();
}

void IconPlaceHolder::reportLater()
{
    if (!_isRendering && !_loader)
        _report.start(0, { this, [this] { drawComplete(); } });
}

void IconPlaceHolder::drawElement()
{
    if (!_renderer || !_renderer->graphic())
        return;
    const QRectF view = fxg::viewOf(*_renderer->graphic());
    // The right and bottom edges stand for the size, so a view from 10 to 50 counts as 50 wide and
    // the room before it is kept.
    fit(*_drawing, { view.right(), view.bottom() });
}

void IconPlaceHolder::changeIcon(const QString& path)
{
    if (!_voData)
        return;
    updateDisplay(_index, {}, path);
    _voData->updateIconValue(_singleIconType ? 0 : _index, path);
    if (auto* chart = _forceDraw ? ancestor<TavroChart>() : nullptr)
        chart->forceDraw();
}

void IconPlaceHolder::clear()
{
    if (_renderer)
        _renderer->removeEventListenersOf(this);
    removeChildren();
    _report.stop();
    _renderer = nullptr;
    _drawing = nullptr;
    _loader = nullptr;
    _artwork = {};
    _tint.reset();
    _isRendering = false;
}

void IconPlaceHolder::removeAllItems()
{
    clear();
    BasePlaceHolder::removeAllItems();
}

} // namespace rillex::charts
