/*
 * Shows an icon or a picture in a table cell and makes room for it beside the text. fetch() gets
 * the content: an icon is loaded as XML and then drawn by a renderer, while a picture comes from
 * the table model or is loaded behind a placeholder. What arrives later is announced by arrived().
 * layOut() sizes and places the graphic for a given cell, and cuts the text's rectangle down to
 * what is left.
 */
#include "table/cell/cell_graphic.h"

#include "custom/events/editor_event.h"
#include "custom/model/editor_model.h"
#include "custom/model/editor_xml_constants.h"
#include "custom/utils/editor_util.h"
#include "fxg/artwork.h"
#include "fxg/elements/containers.h"
#include "fxg/fxg_renderer.h"
#include "runtime/asset/artwork_library.h"
#include "table/cell/table_model.h"
#include "table/cell/table_xml_loader.h"
#include "table/table_constants.h"

namespace rillex::table {

using custom::EditorModel;
using custom::EditorUtil;

namespace {

// In design units; layOut() scales it before use.
constexpr int designPadding = 5;

// Of the cell, at the graphic's full size
int percentFor(const QString& layout)
{
    if (layout == u"top" || layout == u"bottom")
        return GridConstants::DEFAULT_CELL_GRAPHIC_SIZEV;
    return layout == u"left" || layout == u"right" ? GridConstants::DEFAULT_CELL_GRAPHIC_SIZEH : 100;
}

} // namespace

CellGraphic::CellGraphic(Kind kind, const VOGraphicCell& settings) : _kind(kind), _settings(settings)
{
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
}

QString CellGraphic::iconNameOf(const VOGraphicCell& settings)
{
    return settings.path.isEmpty() ? EditorModel::instance().defaultFxgIconName() : settings.path;
}

void CellGraphic::fetch()
{
    if (_kind == Kind::Icon)
        return fetchIcon(iconNameOf(_settings));
    TableModel& assets = TableModel::instance();
    const TableModel::DocImage image = assets.getDocImage(_settings.path);
    _picture = image.bmpd;
    // A picture that is already at hand sets off no event, unlike one that is loaded, and without
    // an online root nothing is loaded at all.
    if (!_picture.isNull() || image.onlineRoot.isEmpty())
        return;
    if ((_placeholder = artwork::create(u"ic_float_tableoption_image"_s)))
        EditorUtil::scaleIcon(addChild(_placeholder));
    assets.loadDocImage(image.onlineRoot, _settings.path, { this, &CellGraphic::imageLoaded });
}

void CellGraphic::fetchIcon(const QString& name)
{
    const auto loader = make<TableXMLLoader>();
    // This member keeps the loader alive after the function returns. iconLoaded() puts the
    // renderer in its place for the second stage.
    _pending = loader;
    loader->addEventListener(TableXMLLoader::XML_LOAD_COMPLETE, { this, &CellGraphic::iconLoaded });
    loader->loadAsset(u"/icons/fxg/"_s + name + u".xml"_s, name);
}

void CellGraphic::iconLoaded(DataEvent& event)
{
    const Xml artwork = event.data[u"dataProvider"_s].toXml();
    if (!artwork)
        return;
    const auto renderer = make<fxg::FXGRenderer>();
    _pending = renderer;
    renderer->addEventListener(fxg::FXGRenderer::EVENT_DRAW_COMPLETE, { this, &CellGraphic::iconDrawn });
    setVisible(false); // its size is not known yet
    renderer->renderElement(artwork, this);
}

void CellGraphic::iconDrawn(Event& event)
{
    // The renderer is still sending this event, so the local reference holds it until the end of
    // the function.
    const Ref<EventDispatcher> renderer = std::exchange(_pending, {});
    if (const fxg::Graphic* graphic = event.currentTargetAs<fxg::FXGRenderer>()->graphic()) {
        const QRectF view = fxg::viewOf(*graphic);
        // Rounded up, so that no part of the drawing is left out: 23.2 by 17 counts as 24 by 17.
        _iconSize = QSizeF(std::ceil(view.width()), std::ceil(view.height()));
    }
    setVisible(true);
    arrived();
}

void CellGraphic::imageLoaded(const QImage& picture)
{
    // The placeholder goes even if the load brought no picture; only the announcement depends on
    // one.
    removeChild(std::exchange(_placeholder, {}));
    _picture = picture;
    if (!picture.isNull())
        arrived();
}

void CellGraphic::arrived()
{
    dispatch(Event::Change);
    dispatch<custom::EditorEvent>(TableEventConstants::UPDATE_VIEW, Value(), Bubbles::Yes);
}

// What it takes of the box.
QSize CellGraphic::fitInto(QSize box)
{
    if (_kind == Kind::Icon) {
        // The smaller ratio keeps the icon's shape and fits it in both ways: 40 by 40 in a box of
        // 100 by 50 gives min(2.5, 1.25), so it becomes 50 by 50. The scale is 1 while there is no
        // size to divide by.
        const double scale = _iconSize.isEmpty() ? 1 : std::min(box.width() / _iconSize.width(), box.height() / _iconSize.height());
        setScale(scale);
        return { toInteger(_iconSize.width() * scale), toInteger(_iconSize.height() * scale) };
    }
    graphics().clear();
    if (_settings.path.isEmpty())
        EditorUtil::drawBitmap(EditorModel::instance().bmpdDefaultImage, graphics(), box.width(), box.height(), {},
            custom::EditorXMLConstants::valueImageScaleFillScreen);
    else
        EditorUtil::drawBitmap(_picture, graphics(), box.width(), box.height(), _settings.filterGraphic, _settings.scaleGraphic);
    return box;
}

void CellGraphic::layOut(QSizeF cell, int border, QRectF& text)
{
    const QString& layout = _settings.layout;
    const int padding = EditorModel::instance().scaled(designPadding);
    // A cell smaller than its border and padding leaves a room of 0, never a negative one.
    const QSizeF room = QSizeF(cell.width() - border - 2 * padding, cell.height() - border - 2 * padding).expandedTo({ 0, 0 });
    // An icon's share is taken of the room within the padding, a picture's of the cell without its
    // border.
    const QSizeF whole = _kind == Kind::Icon ? room : QSizeF(cell.width() - border, cell.height() - border);
    // Two percentages are multiplied, hence the 10000. For a picture in a cell of 202 by 102 with
    // border 2, a size of 50 and no side layout give 200 by 100 * 5000 / 10000, which is 100 by
    // 50. At size 100 and padding 5 the room cuts it to 190 by 90.
    const QSizeF box = (whole * (_settings.size * percentFor(layout)) / 10000).boundedTo(room);
    const QSize size = fitInto({ toInteger(box.width()), toInteger(box.height()) });

    // Centred both ways at first; a side layout then replaces one coordinate and moves the text's
    // edge, and any other layout leaves the text alone. The picture of 100 by 50 in a room of 190
    // by 90 lands at 50, 25.
    QPoint place(toInteger(padding + (room.width() - size.width()) / 2), toInteger(padding + (room.height() - size.height()) / 2));
    if (layout == u"left") {
        place.setX(padding);
        // A graphic 40 wide with padding 5 and border 2 lets the text begin at 52.
        text.setLeft(size.width() + 2 * padding + border);
    } else if (layout == u"top") {
        place.setY(padding);
        text.setTop(size.height() + 2 * padding + border);
    } else if (layout == u"right") {
        place.setX(toInteger(cell.width() - size.width() - padding - border));
        text.setRight(place.x());
    } else if (layout == u"bottom") {
        place.setY(toInteger(cell.height() - size.height() - padding - border));
        text.setBottom(place.y());
    }
    move(place.x(), place.y());
    // The placeholder is a child of this graphic, so the graphic's own place is taken off to
    // centre it in the cell.
    if (_placeholder)
        _placeholder->move((cell.width() - _placeholder->width()) / 2 - place.x(), (cell.height() - _placeholder->height()) / 2 - place.y());
}

} // namespace rillex::table
