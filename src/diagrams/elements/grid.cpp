/*
 * Cuts the box into cells by the default properties' entry that bears the item's name, and gives
 * each cell with an artwork an icon. Artworks come through callbacks, so one join counts both
 * their loading and their drawing before EVENT_SHAPE_DRAWN goes out. A later redraw runs a new
 * round of the same join over the icons already there.
 */
#include "diagrams/elements/grid.h"

#include "diagrams/data/items.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/theme/theme_styling.h"

namespace rillex::diagrams {

static const QString artworkAttribute = u"fxg"_s;

static void placeIcon(FXGShape& icon, const Cell& cell, QSizeF artwork)
{
    // The caller turns away an empty artwork size, so neither division meets a zero. A 50 x 50
    // artwork in a 100 x 50 cell gives 2 across and 1 down: unstretched it is scaled by 1 and,
    // going by height, moved 25 to the right to stand in the middle.
    const double across = cell.box.width() / artwork.width();
    const double down = cell.box.height() / artwork.height();
    const bool goesByWidth = cell.xml.attribute(PROP_HSCALE) == u"false" && cell.xml.flag(PROP_VSCALE);
    const QSizeF content = artwork * (goesByWidth ? across : down);
    const bool stretches = cell.xml.flag(PROP_SCALE9GRID);
    const QSizeF corners = stretches && cell.xml.attribute(PROP_ASPECT_RATIO) == u"false" ? artwork : content;

    icon.actualWidth = artwork.width();
    icon.actualHeight = artwork.height();
    icon.aspectRatioWidth = corners.width();
    icon.aspectRatioHeight = corners.height();
    icon.setWidth(stretches ? cell.box.width() : std::trunc(artwork.width()));
    icon.setHeight(stretches ? cell.box.height() : std::trunc(artwork.height()));
    icon.setScale(stretches ? 1 : std::min(across, down));
    const QPointF place = stretches ? cell.box.topLeft() : cell.box.center() - QPointF(content.width(), content.height()) / 2;
    icon.move(place.x(), place.y());
}

Grid::Grid() : _icons(addChild(make<Sprite>())) {}

void Grid::drawGridLayout()
{
    const QRectF box(0, 0, width(), height());
    _icons->removeChildren();
    _icons->setAlpha(data().number(PROP_ALPHA, 1));
    _icons->graphics().clear();
    _icons->graphics().beginFill(0xFFFFFF, 0);
    _icons->graphics().drawRect(0, 0, width(), height());
    _icons->graphics().endFill();

    const Xml grids = DiagramDataModel::instance().xmlDefaultproperties.of(assetsOf(data())).child(u"grids"_s);
    // A copy, so that nothing written into the cells' XML reaches the model's default properties.
    const Xml entry = grids.childWith(PROP_NAME, data().attribute(PROP_NAME)).copy();
    if (!entry)
        log(u"There is no grid named "_s + data().attribute(PROP_NAME));
    _cells = cellsOf(entry.elements().value(0), box);
    // Added last, so that its icon lies above those of the cells.
    if (!entry.attribute(artworkAttribute).isEmpty())
        _cells.append({ box, entry });

    _drawn.begin({ this, [this] { dispatch(EVENT_SHAPE_DRAWN); } });
    for (int index = 0; index < _cells.size(); ++index)
        loadIcon(index);
    _drawn.close();
}

void Grid::loadIcon(int index)
{
    const QString path = _cells[index].xml.attribute(artworkAttribute);
    if (path.isEmpty())
        return;
    FXGShape* icon = _icons->addChild(make<FXGShape>()); // in its order, whenever its artwork comes
    icon->setName(u"item::%1"_s.arg(index));
    icon->setData(_cells[index].xml);
    const Callback<> arrived(icon, [this, icon, path, cell = _cells[index], loaded = _drawn.part()] {
        const Xml artwork = DiagramDataModel::instance().arrLoadedShape.value(path).copy();
        if (const QSizeF size(artwork.number(u"viewWidth"_s), artwork.number(u"viewHeight"_s)); !size.isEmpty()) {
            placeIcon(*icon, cell, size);
            // Listens before setXmlFXG, because a custom image tells EVENT_SHAPE_DRAWN from within
            // that call.
            colorIcon(*icon, artwork);
            icon->setXmlFXG(artwork);
        }
        // Must stay last: colorIcon has by then taken a part for the drawing, so the join cannot
        // finish between load and drawing. An artwork without a size ends its part here too.
        loaded();
    });
    DiagramAssetsLoader::instance().initLoadShapes(resourcesPath(assetsOf(data())), path, {}, arrived);
}

void Grid::colorIcon(FXGShape& icon, const Xml& artwork)
{
    copyAttributes(data(), icon.data(), { PROP_COLOR });
    applyFXGThemeStyle(&icon, icon.data(), artwork, { .theme = xmlDiagramTheme, .defaultStyle = defaultStyle, .selectedShape = selectedShape });
    icon.addEventListener(EVENT_SHAPE_DRAWN, _drawn.part<Event&>());
}

void Grid::reDrawShape()
{
    _drawn.begin({ this, [this] { dispatch(EVENT_SHAPE_DRAWN); } });
    for (const Ref<DisplayObject>& child : _icons->children()) {
        // An icon still without artwork takes no part, as the join would wait for a drawing that
        // is not started here.
        if (auto* icon = as<FXGShape>(child.get()); icon->xmlFXG()) {
            colorIcon(*icon, icon->xmlFXG());
            icon->reDrawShape();
        }
    }
    _drawn.close();
}

} // namespace rillex::diagrams
