/*
 * Finds the values of a series that don't fit on their shapes, moves them to better spots and
 * gives them a coloured ground. Both crampedValuesOf and tagValuesOfThinShapes begin with
 * valuesFromBackToFront, which drops former tags and measures texts and shapes in the series'
 * coordinates, and then ask isHeld about each value. For tagging, spotsFor lists candidates in
 * order of preference, spotsApart chooses among them, and the choice is mapped back into each
 * item.
 */
#include "charts/types/shapes/value_tags.h"

#include "charts/types/shapes/painting.h"
#include "charts/view/series/base_series.h"
#include "runtime/display/shape.h"

namespace rillex::charts {

namespace {

const QString tagName = u"tag"_s;
constexpr double cornerRadius = 4;
constexpr int stepsOfTag = 3; // spots are a third of its height apart
constexpr int reach = 9;      // steps to each side

// All of it in the series' coordinates.
struct ShownValue {
    // Borrowed from the series' arrItems, so the list must not outlive those items.
    BaseSeriesItem* item;
    QPainterPath shape;
    QRectF text;
};

// The layer's world matrix followed by the inverse of the series' one takes the outline from the
// layer's coordinates to the series'. A layer that is no Sprite gives an empty path, which holds
// no value.
QPainterPath filledBy(const DisplayObject* layer, const BaseSeries& series)
{
    const auto* sprite = as<Sprite>(layer);
    return sprite ? (sprite->worldMatrix() * series.worldMatrix().inverted()).map(sprite->graphics().drawing()->outline()) : QPainterPath();
}

QRectF textIn(const TextFieldSprite& value)
{
    // Text that runs over its box counts only with the part inside it.
    return value.textField()->boundsIn(&value) & QRectF(0, 0, value.width(), value.height());
}

QList<ShownValue> valuesFromBackToFront(BaseSeries& series)
{
    QList<ShownValue> values;
    for (BaseSeriesItem* item : series.arrItems) {
        TextFieldSprite* value = item->chartValue();
        if (!value || !value->textField())
            continue;
        // addTag doesn't look for a former tag, so this keeps repeated layouts from piling them
        // up. It stands before the test for visibility so that hidden values lose theirs too.
        removeTag(*value);
        const QRectF text = textIn(*value).translated(value->mapTo(&series, {}));
        if (value->isVisible() && value->parent() == item && !text.isEmpty())
            values.append({ item, filledBy(item->chartGraphics(), series), text });
    }
    // Whatever follows an entry in the sorted list lies above it. isHeld relies on this when it
    // looks only at later shapes for one that covers the digits.
    std::ranges::sort(values, {}, [&series](const ShownValue& value) { return series.childIndex(value.item); });
    return values;
}

bool isHeld(const QList<ShownValue>& values, qsizetype index)
{
    const QRectF digits = digitsIn(values[index].text);
    return values[index].shape.contains(digits)
        && std::none_of(values.cbegin() + index + 1, values.cend(), [&digits](const ShownValue& above) { return above.shape.intersects(digits); });
}

// On its shape, if any spot there is free.
Spots spotsFor(const ShownValue& value, const QRectF& room, const SpotsBeside& spotsBeside)
{
    // A text 14 high gives steps of 4. One lower than 3 would give 0, so the step is held at 1 or
    // more.
    const double step = std::max(std::trunc(value.text.height() / stepsOfTag), 1.0);
    Spots spots = spotsAround(value.text, { step, step }, { reach, reach });
    spots.removeIf([&room](const QRectF& spot) { return !room.contains(digitsIn(spot)); });
    // Spots that touch the shape move to the front. The partition is stable, so within both groups
    // the order from spotsAround remains.
    std::ranges::stable_partition(spots, [&value](const QRectF& spot) { return value.shape.intersects(spot); });
    // These go ahead of all others and are not tested against the room.
    spots = (spotsBeside ? spotsBeside({ value.item, value.text }) : Spots()) + spots;
    return spots.isEmpty() ? Spots { value.text } : spots; // without any room it stays
}

} // namespace

void removeTag(TextFieldSprite& value)
{
    if (DisplayObject* former = value.childNamed(tagName))
        former->removeFromParent();
}

void addTag(TextFieldSprite& value, quint32 color)
{
    QRectF ground = textIn(value);
    if (!value.isVisible()) // it shows only while it is typed, and may get longer
        ground = { 0, ground.y(), value.width(), ground.height() };
    QPainterPath outline;
    outline.addRoundedRect(ground, cornerRadius, cornerRadius);
    const auto tag = make<Shape>();
    tag->setName(tagName);
    paintShape(tag->graphics(), outline, { color });
    // At index 0 the ground lies beneath the value's other children, its text among them.
    value.addChildAt(tag, 0);
    value.showBgShape = false; // the tag would hide a highlight's ground
}

QList<CrampedValue> crampedValuesOf(BaseSeries& series)
{
    // This also removes the tags of the values it visits, so asking after tagValuesOfThinShapes
    // would undo its grounds.
    const QList<ShownValue> values = valuesFromBackToFront(series);
    QList<CrampedValue> cramped;
    for (qsizetype i = 0; i < values.size(); ++i) {
        if (!isHeld(values, i))
            cramped.append({ values[i].item, values[i].text });
    }
    return cramped;
}

static void tagValueOf(const BaseSeriesItem& item)
{
    if (item.voData()->appearanceType != u"Outline")
        addTag(*item.chartValue(), item.color());
}

void tagValuesOfThinShapes(BaseSeries& series, const SpotsBeside& spotsBeside)
{
    const QList<ShownValue> values = valuesFromBackToFront(series);
    const QRectF room(0, 0, series.width(), series.height());
    QList<Label> labels;
    // A held value offers only its present place. Labels, values and chosen spots share one index,
    // so none may be skipped here.
    for (qsizetype i = 0; i < values.size(); ++i)
        labels.append({ isHeld(values, i) ? Spots { values[i].text } : spotsFor(values[i], room, spotsBeside) });

    const QList<QRectF> chosen = spotsApart(labels);
    for (qsizetype i = 0; i < values.size(); ++i) {
        BaseSeriesItem& item = *values[i].item;
        TextFieldSprite& value = *item.chartValue();
        value.place(chosen[i].translated(series.mapTo(&item, {}))); // a wider box would keep the pointer from its neighbours
        // A single candidate means that the value is held, or that spotsFor came up with just one
        // spot. Such a value is neither raised nor tagged.
        if (labels[i].spots.size() < 2)
            continue;
        item.raiseValue();
        tagValueOf(item);
    }
    // Hidden values are not in the list above, but those that may still be typed get their ground
    // in advance.
    for (const BaseSeriesItem* item : series.arrItems) {
        if (const TextFieldSprite* value = item->chartValue(); value && !value->isVisible() && value->mayBeTyped())
            tagValueOf(*item);
    }
}

} // namespace rillex::charts
