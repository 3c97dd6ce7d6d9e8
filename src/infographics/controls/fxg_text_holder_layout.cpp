/*
 * Keeps the box of a text holder and its texts in step, in both directions. When the box changes,
 * setTextScale() places the fields, and the fonts are then scaled to fit or follow a resize by
 * hand. When a text changes, textChangeFunction() first tries to grow the box and otherwise fits
 * the text into it. stepSize() writes the size it finds to the node, while shrink() changes only
 * the field. Both measure the live field after each trial, so the fields must have their place
 * before any fitting starts.
 */
#include "infographics/controls/fxg_text_holder.h"

#include "runtime/text/fitting_size.h"

namespace rillex::infographics {

namespace {

constexpr double smallestFont = 4;
constexpr double largestFont = 400;
constexpr double slack = 20; // a text with more room to spare grows, and a growing box leaves as much
constexpr double readableFont = 12; // a text that had no room to grow gets no smaller
constexpr double gapToNext = 10;
constexpr double rounding = 1;

bool isBlank(const TextField& field)
{
    // Such a text gives nothing to measure: however large the font, it would seem to have room,
    // and stepSize() would run up to largestFont.
    return field.textWidth() == 0 || field.textHeight() == 0;
}

void centreVertically(TextField& field)
{
    const double room = field.height();
    const double leading = 2 * field.lineCount();
    const double height = field.textHeight() + leading;
    field.setHeight(height);
    if (room > height)
        field.setY(field.y() + (room - leading - height) / 2);
}

// To the largest of its sizes at which it fits
template <typename Fits> void shrink(TextField& field, const Fits& fits)
{
    // Sets the size for the present text and as the default, since fits() measures the field
    // itself and not a copy. The field must already have a default size.
    const auto fitsAt = [&](double size) {
        field.setDefaultFormat({ .size = size });
        field.setFormat({ .size = size });
        return fits();
    };
    // The trials leave the field at whichever size came last, so the chosen one is applied once
    // more.
    fitsAt(fittingSize(*field.defaultFormat().size, readableFont, fitsAt));
}

} // namespace

// --- The texts follow the box

QMarginsF FXGTextHolder::marginsAround(const QRectF& bounds) const
{
    // Distances from the bounds to the edges of the designed box, times the border scale. In a
    // design 200 wide, bounds from 20 to 170 at a scale of 1.5 give 30 on the left and 45 on the
    // right.
    const QSizeF whole = actualSizeOf(_node);
    const double across = _borderScale.width(), down = _borderScale.height();
    return { bounds.x() * across, bounds.y() * down, (whole.width() - bounds.right()) * across, (whole.height() - bounds.bottom()) * down };
}

void FXGTextHolder::setTextScale()
{
    const QRectF whole({}, sizeOf(_node));
    const QTransform toScreen = QTransform::fromScale(appScale(), appScale());
    const QTransform toBox
        = QTransform::fromScale(ratio(whole.width(), actualSizeOf(_node).width()), ratio(whole.height(), actualSizeOf(_node).height()));
    for (int index = 0; index < _fields.size(); ++index) {
        const auto bounds = boundsAt(index);
        // With nine slices the margins keep their border scale and the field takes the rest;
        // otherwise the bounds stretch with the box. For a design 200 wide shown at 300, bounds
        // from 20 to 170 become 250 wide with margins at scale 1, but 225 when stretched.
        // appScale() comes on top.
        const QRectF place = !bounds ? whole : toScreen.mapRect(isNineSlice() ? whole - marginsAround(*bounds) : toBox.mapRect(*bounds));
        _fields[index]->setWidth(place.width());
        _fields[index]->setHeight(place.height());
        _fields[index]->move(place.x(), place.y());
    }
}

bool FXGTextHolder::scalesToFit() const
{
    // Both scale attributes must say "false" outright; a missing one does not count.
    return _node.flag(PROP_SCALE_TEXT) && _node.flag(PROP_ASPECT_RATIO) && _node.attribute(PROP_HSCALE) == u"false"
        && _node.attribute(PROP_VSCALE) == u"false";
}

void FXGTextHolder::setScaleProperty()
{
    // The fields must have their new size first, as the texts are measured against it.
    setTextScale();
    if (!scalesToFit())
        return;
    for (int index = 0; index < _fields.size(); ++index) {
        TextField& field = *_fields[index];
        if (boundsAt(index)) {
            if (isBlank(field))
                return;
            scaleIntoField(index);
        }
        centreVertically(field);
    }
}

// In one line, unless nobody could read that
void FXGTextHolder::scaleIntoField(int index)
{
    TextField& field = *_fields[index];
    // The tighter of the two directions decides. A text of 190 by 24 in a field of 200 by 40 has
    // 10 to spare and stays as it is, since only less than 0 shrinks it and only more than slack
    // lets it grow.
    const auto spare = [&field] { return std::min(field.width() - field.textWidth(), field.height() - field.textHeight()); };
    field.setWraps(false);
    stepSize(index, -1, [&] { return spare() < 0; });
    stepSize(index, +1, [&] { return spare() > slack; });
    if (*field.defaultFormat().size >= readableFont)
        return;
    // Taken while the text is still in one line, so that this line always has room. A field 60
    // high with a line of 10 gives 40; one 25 high with a line of 12 gives 12.
    const double room = std::max(field.height() - slack, field.textHeight()); // the next text may lie in the rest
    field.setWraps(true);
    // This stops one step after the last size that fitted, and the next call takes that step back.
    // It also goes on shrinking while a word is broken across lines.
    stepSize(index, +1, [&] { return field.textHeight() <= room; });
    stepSize(index, -1, [&] { return field.textHeight() > room || field.breaksWord(); });
}

void FXGTextHolder::stepSize(int index, int step, const std::function<bool()>& isNeeded)
{
    Xml format = formatAt(index);
    double size = _fields[index]->defaultFormat().size.value_or(smallestFont);
    // Each round restyles the field, so isNeeded() measures the size just set. It ends at
    // smallestFont or largestFont even if the need remains, and does nothing without a format.
    while (format && isNeeded() && (step < 0 ? size > smallestFont : size < largestFont)) {
        size = std::clamp(size + step, smallestFont, largestFont);
        format.setAttribute(PROP_TEXT_SHOWN_SIZE, size);
        styleField(index);
    }
}

// A box that goes by its text was resized by hand: the text grows or shrinks as much.
void FXGTextHolder::followResize(const QList<QSizeF>& formerExtents, QSizeF growth)
{
    const bool byWidth = _node.flag(PROP_HAUTOSIZE);
    for (int index = 0; index < _fields.size(); ++index) {
        const TextField& field = *_fields[index];
        if (!boundsAt(index))
            continue;
        if (isBlank(field))
            return;
        // formerExtents needs an entry for each field, in the same order. A text once 80 wide in a
        // box that grew by 1.5 aims at 120, and its font steps up until it is at least that wide.
        const double former = byWidth ? formerExtents[index].width() : formerExtents[index].height();
        const double target = former * (byWidth ? growth.width() : growth.height());
        const auto extent = [&] { return byWidth ? field.textWidth() : field.textHeight(); };
        if (former > target)
            stepSize(index, -1, [&] { return extent() > target; });
        else if (former < target)
            stepSize(index, +1, [&] { return extent() < target; });
        setTextScale();
    }
}

// --- The box follows the texts

void FXGTextHolder::textChangeFunction(int index)
{
    // Growing comes first: only a holder with neither autosize flag, or an index without a field,
    // goes on to fit the text into the box as it is.
    if (growWithText(index))
        return;
    if (!scalesToFit()) {
        setTextStyle();
        return shrinkIntoBox();
    }
    setScale1();
    setScaleProperty();
}

bool FXGTextHolder::growsWithText() const
{
    return _node.flag(PROP_HAUTOSIZE) || _node.flag(PROP_VAUTOSIZE);
}

bool FXGTextHolder::growWithText(int index)
{
    if (!_fields.value(index) || !growsWithText())
        return false;
    // Growing in width keeps the text in one line; growing in height wraps it at the present
    // width.
    _fields[index]->setWraps(!_node.flag(PROP_HAUTOSIZE));
    styleField(index);
    const QSizeF largest = largestBox();
    QSizeF needed = sizeAroundText(index);
    if (needed.width() > largest.width() || needed.height() > largest.height()) {
        shrinkText(index, largest);
        // Bounded once more because shrinkText() stops at readableFont and allows some tolerance,
        // so the text may still need more than there is.
        needed = sizeAroundText(index).boundedTo(largest);
    }
    resizeTo(needed);
    return true;
}

QSizeF FXGTextHolder::sizeAroundText(int index) const
{
    const TextField& field = *_fields[index];
    const auto bounds = boundsAt(0);
    const QMarginsF margins = bounds ? marginsAround(*bounds) : QMarginsF();
    // Only one side follows the text. With margins of 10 and a text 85 wide, the box becomes 10 +
    // 85 + 20 + 10 = 125 wide and keeps its height.
    if (_node.flag(PROP_HAUTOSIZE))
        return { margins.left() + field.textWidth() + slack + margins.right(), height() };
    return { width(), margins.top() + field.height() + margins.bottom() };
}

// Up to the edges of the page, and to what lies to the right and below. What it covered before it was edited stays covered.
QSizeF FXGTextHolder::largestBox() const
{
    // During a session box() may already have grown with the typing, so the size from before it is
    // the one that counts.
    const QRectF own(QPointF(x(), y()), _isTextEdit ? sizeOf(_nodeBeforeTyping) * appScale() : box());
    const auto* page = as<Sprite>(parent());
    // The comparisons below hold only for an upright box on a page of known width; otherwise there
    // is no limit.
    if (!page || !(page->width() > 0) || rotation() != 0)
        return { std::numeric_limits<double>::infinity(), std::numeric_limits<double>::infinity() };
    QRectF room(own.topLeft(), QPointF(page->width(), page->height()));
    for (const Ref<DisplayObject>& other : page->children()) {
        const QRectF next = other->matrix().mapRect(QRectF(0, 0, other->width(), other->height()));
        // Only a neighbour that lies wholly below and overlaps sideways limits the height: one
        // whose top is at 150 leaves room down to 140. The test for the right side mirrors this.
        // The holder is among the children too, but with a size of its own it meets neither test.
        if (next.top() >= own.bottom() && next.left() < own.right() && next.right() > own.left())
            room.setBottom(std::min(room.bottom(), next.top() - gapToNext));
        if (next.left() >= own.right() && next.top() < own.bottom() && next.bottom() > own.top())
            room.setRight(std::min(room.right(), next.left() - gapToNext));
    }
    // A neighbour nearer than the gap must not make the box smaller than it was. With the right
    // edge at 200 and a neighbour at 205, the room would end at 195.
    return room.size().expandedTo(own.size());
}

void FXGTextHolder::shrinkIntoBox()
{
    for (int index = 0; index < _fields.size(); ++index) {
        if (growsWithText())
            shrinkText(index, box());
        else if (!scalesToFit())
            shrinkIntoField(index);
    }
}

// Of a box that neither grows nor scales its text: lines beyond its field would not be seen.
void FXGTextHolder::shrinkIntoField(int index)
{
    TextField& field = *_fields[index];
    if (field.textHeight() - field.height() < field.lineMetrics(0).height / 2)
        return;
    shrink(field, [&] { return field.textWidth() <= field.width() + rounding && field.textHeight() <= field.height() + rounding; });
}

// Changes only the size that is shown, so with more room or fewer words the text has its own again. One that just fills its box keeps
// it, as the boxes of other programs may be no larger than their texts.
void FXGTextHolder::shrinkText(int index, QSizeF largest)
{
    shrink(*_fields[index], [&] {
        const QSizeF needed = sizeAroundText(index);
        // The width in sizeAroundText() already includes slack, so it is allowed for here. A text
        // 120 wide without margins needs 140, which a box of 120 still accepts.
        return needed.width() <= largest.width() + slack && needed.height() <= largest.height() + rounding;
    });
}

QSizeF FXGTextHolder::minimumSize() const
{
    // Adds up the widths and the heights of the named parts; those the shape lacks add nothing.
    const auto sum = [this](const QStringList& ids) {
        QSizeF size(0, 0);
        for (const QString& id : ids) {
            if (const auto* found = part(id))
                size += { fxg::valueOr(found->width(), 0), fxg::valueOr(found->height(), 0) };
        }
        return size;
    };
    const auto has = [this](const QStringList& ids) { return std::all_of(ids.cbegin(), ids.cend(), [this](const QString& id) { return part(id); }); };
    const QStringList sides { u"left"_s, u"right"_s }, ends { u"top"_s, u"bottom"_s };
    const QStringList corners { u"topLeft"_s, u"topRight"_s, u"bottomLeft"_s, u"bottomRight"_s };
    const QSizeF edges(sum(sides).width(), sum(ends).height());

    const QString hscale = _node.attribute(PROP_HSCALE), vscale = _node.attribute(PROP_VSCALE);
    if (hscale == u"false" && vscale == u"true")
        return edges + QSizeF(0, sum(corners).height());
    if (hscale == u"true" && vscale == u"false")
        return edges + QSizeF(sum(corners).width(), 0);
    // Any other pair of values, a missing attribute included, means no minimum, which the caller
    // recognises by isNull().
    if (hscale != u"true" || vscale != u"true")
        return { 0, 0 };
    if (has(sides + ends + corners))
        return edges;
    for (const QStringList& pair : { QStringList { u"bottomLeft"_s, u"bottomRight"_s }, QStringList { u"bottomLeft"_s, u"topRight"_s } }) {
        if (has(pair))
            return edges + sum(pair);
    }
    return { 0, 0 };
}

void FXGTextHolder::updateShapeToMinWidthHeight()
{
    const QSizeF minimum = minimumSize();
    // Only the side that falls short is raised: a box of 30 by 200 with a minimum of 40 by 40
    // becomes 40 by 200.
    if (!minimum.isNull() && (width() <= minimum.width() || height() <= minimum.height()))
        resizeTo(box().expandedTo(minimum));
}

void FXGTextHolder::resizeTo(QSizeF size)
{
    // Compared before setBox() changes width() and height(). The attributes must also be written
    // before setTextScale(), which places the fields by the node's size.
    if (size.width() != width())
        _node.setAttribute(PROP_W, size.width());
    if (size.height() != height())
        _node.setAttribute(PROP_H, size.height());
    setBox(size);
    noteSize(); // or the next fitting would scale the corners by it
    dispatch(EVENT_UPDATE_TRANSFORM_BOUNDS, Bubbles::Yes, Cancelable::Yes);
    setTextScale();
    updateCenterDimensions();
    cutToBox();
}

} // namespace rillex::infographics
