#include "charts/types/shapes/value_tags.h"

#include "charts/types/shapes/painting.h"
#include "charts/view/series/base_series.h"
#include "runtime/display/shape.h"

namespace rillex::charts {

namespace {

const QString tagName = u"tag"_s;
constexpr double cornerRadius = 4;
constexpr int stepsOfTag = 4; // spots are tried a quarter of its height apart
constexpr int reach = 20;     // steps to each side

// All of it in the series' coordinates.
struct ShownValue {
    BaseSeriesItem* item;
    QPainterPath shape;
    QRectF text;
};

QPainterPath filledBy(const DisplayObject* layer, const BaseSeries& series)
{
    const auto* sprite = as<Sprite>(layer);
    return sprite ? (sprite->worldMatrix() * series.worldMatrix().inverted()).map(sprite->graphics().drawing()->outline()) : QPainterPath();
}

QRectF textIn(const TextFieldSprite& value)
{
    return value.textField()->boundsIn(&value) & QRectF(0, 0, value.width(), value.height());
}

// Digits leave the edges of their line free.
QRectF digitsOf(const QRectF& text)
{
    const double across = TextField::margin, down = 0.25 * text.height();
    return text.adjusted(across, down, -across, -down);
}

const QList<QPoint>& nearestFirst()
{
    static const QList<QPoint> offsets = [] {
        QList<QPoint> all;
        for (int y = -reach; y <= reach; ++y) {
            for (int x = -reach; x <= reach; ++x)
                all.append({ x, y });
        }
        std::ranges::stable_sort(all, {}, [](QPoint offset) { return QPoint::dotProduct(offset, offset); });
        return all;
    }();
    return offsets;
}

bool liesWithin(const QRectF& spot, const QList<QPainterPath>& room)
{
    return std::ranges::all_of(std::array { spot.topLeft(), spot.topRight(), spot.bottomLeft(), spot.bottomRight() },
        [&room](QPointF corner) { return std::ranges::any_of(room, [corner](const QPainterPath& area) { return area.contains(corner); }); });
}

// Without a free spot it stays where it is.
QRectF freeSpot(const ShownValue& value, const QList<QPainterPath>& room, const QList<QPainterPath>& taken)
{
    const double step = std::max(std::trunc(value.text.height() / stepsOfTag), 1.0);
    for (const QPoint offset : nearestFirst()) {
        const QRectF spot = value.text.translated(step * QPointF(offset));
        const auto meets = [&spot](const QPainterPath& area) { return area.intersects(spot); };
        if (meets(value.shape) && std::ranges::none_of(taken, meets) && liesWithin(digitsOf(spot), room))
            return spot;
    }
    return value.text;
}

QPainterPath areaOf(const QRectF& box)
{
    QPainterPath area;
    area.addRect(box);
    return area;
}

void addTag(TextFieldSprite& value, quint32 color)
{
    QPainterPath outline;
    outline.addRoundedRect(textIn(value), cornerRadius, cornerRadius);
    const auto tag = make<Shape>();
    tag->setName(tagName);
    paintShape(tag->graphics(), outline, { color });
    value.addChildAt(tag, 0);
    value.showBgShape = false; // the tag would hide a highlight's ground
}

} // namespace

void tagValuesOfThinShapes(BaseSeries& series)
{
    QList<ShownValue> thin;
    QList<QPainterPath> taken;
    QList<QPainterPath> shapes;
    for (BaseSeriesItem* item : series.arrItems) {
        TextFieldSprite* value = item->chartValue();
        if (!value || !value->textField())
            continue;
        if (DisplayObject* former = value->childNamed(tagName))
            former->removeFromParent();
        const ShownValue shown { item, filledBy(item->chartGraphics(), series), textIn(*value).translated(value->mapTo(&series, {})) };
        if (!value->isVisible() || value->parent() != item || shown.shape.isEmpty() || shown.text.isEmpty())
            continue;
        shapes.append(shown.shape);
        if (shown.shape.contains(digitsOf(shown.text)))
            taken.append(areaOf(shown.text));
        else
            thin.append(shown);
    }

    // A mask lets no more show than the shapes.
    const QList<QPainterPath> room = series.mask() ? shapes : QList { areaOf({ 0, 0, series.width(), series.height() }) };

    // They come to the front in turn, so each keeps clear of the shapes of those that follow.
    while (!thin.isEmpty()) {
        const ShownValue shown = thin.takeFirst();
        QList<QPainterPath> obstacles = taken;
        for (const ShownValue& later : std::as_const(thin))
            obstacles.append(later.shape);
        const QRectF spot = freeSpot(shown, room, obstacles);
        taken.append(areaOf(spot));

        TextFieldSprite& value = *shown.item->chartValue();
        value.place(spot.translated(series.mapTo(shown.item, {}))); // a wider box would keep the pointer from its neighbours
        series.setChildIndex(shown.item, series.childCount() - 1);
        if (shown.item->voData()->appearanceType != u"Outline")
            addTag(value, shown.item->color());
    }
}

} // namespace rillex::charts
