/*
 * Fits a loaded clip to its element's box: it scales the clip or stretches its named parts, masks
 * it to the box, cuts holes where given areas lie, and flips it last. animateElemnetProperties
 * chooses the steps by diagram type and kind, after resetPlace and before flipSWF. stretchParts
 * hands each group inside the clip to a short-lived Parts, which works in the group's own
 * coordinates. Two masks are kept apart: _boxMask covers the clip, while _eraser covers the whole
 * element, and each new one takes the place of the former.
 */
#include "diagrams/data/items.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/model/diagram_data_model.h"
#include "runtime/display/eraser.h"
#include "runtime/display/shape.h"

namespace rillex::diagrams {

namespace {

// The named parts of a clip that stretches. One that is not there has no size, and is not placed.
class Parts {
public:
    Parts(const Sprite& group, QSizeF room) : _group(group), _room(room) {}

    // The corners found decide the arrangement: all four make a frame, otherwise a left or right
    // end wins over a top or bottom one. A group with none of these edges has only its corners
    // moved, and its centre stays untouched.
    void layOut() const
    {
        placeCorners();
        if (has(TOP_LEFT) && has(TOP_RIGHT) && has(BOTTOM_LEFT) && has(BOTTOM_RIGHT))
            layOutFrame();
        else if (has(LEFT) || has(RIGHT))
            layOutAcross();
        else if (has(TOP) || has(BOTTOM))
            layOutDown();
    }

private:
    using Length = std::optional<double>;

    DisplayObject* part(const QString& name) const { return as<Clip>(_group.childNamed(name)); }
    bool has(const QString& name) const { return part(name); }
    double width(const QString& name) const { return has(name) ? part(name)->measuredWidth() : 0; }
    double height(const QString& name) const { return has(name) ? part(name)->measuredHeight() : 0; }
    // Ends that are wider than the room leave zero, not a negative length: 100 less 60 and 70
    // gives 0.
    double widthBetween(const QString& one, const QString& other) const { return std::max(_room.width() - width(one) - width(other), 0.0); }
    double heightBetween(const QString& one, const QString& other) const { return std::max(_room.height() - height(one) - height(other), 0.0); }
    double atRight(const QString& name) const { return _room.width() - width(name); }
    double atBottom(const QString& name) const { return _room.height() - height(name); }

    // A length that is left out keeps the part's present size, so a part can be moved without
    // being stretched.
    void place(const QString& name, double x, double y, Length newWidth = {}, Length newHeight = {}) const
    {
        if (!has(name))
            return;
        part(name)->move(x, y);
        if (newWidth)
            part(name)->setMeasuredWidth(*newWidth);
        if (newHeight)
            part(name)->setMeasuredHeight(*newHeight);
    }

    void placeCorners() const
    {
        place(TOP_LEFT, 0, 0);
        place(TOP_RIGHT, atRight(TOP_RIGHT), 0);
        place(BOTTOM_LEFT, 0, atBottom(BOTTOM_LEFT));
        place(BOTTOM_RIGHT, atRight(BOTTOM_RIGHT), atBottom(BOTTOM_RIGHT));
    }

    void layOutFrame() const
    {
        // Edges stretch only along their length. In a room of 200 by 100 with corners of 20 by 20,
        // the left edge starts at y 20 and becomes 60 high, and the top edge starts at x 20 and
        // becomes 160 wide.
        place(LEFT, 0, height(TOP_LEFT), {}, heightBetween(TOP_LEFT, BOTTOM_LEFT));
        place(TOP, width(TOP_LEFT), 0, widthBetween(TOP_LEFT, TOP_RIGHT));
        place(RIGHT, atRight(RIGHT), height(TOP), {}, heightBetween(TOP_RIGHT, BOTTOM_RIGHT));
        place(BOTTOM, width(BOTTOM_LEFT), atBottom(BOTTOM), widthBetween(BOTTOM_LEFT, BOTTOM_RIGHT));
        place(CENTER, width(LEFT), height(TOP), widthBetween(LEFT, RIGHT), heightBetween(TOP, BOTTOM));
    }

    void layOutAcross() const
    {
        // Both ends take the full height and keep their proportions: an end of 20 by 40 in a room
        // 80 high becomes 40 wide.
        for (const QString& end : { LEFT, RIGHT })
            place(end, 0, 0, width(end) * _room.height() / height(end), _room.height());
        // Placed a second time because atRight needs the width that the end has only now.
        place(RIGHT, atRight(RIGHT), 0);
        place(CENTER, width(LEFT), 0, widthBetween(LEFT, RIGHT), _room.height());
    }

    void layOutDown() const
    {
        place(TOP, 0, 0);
        place(BOTTOM, 0, atBottom(BOTTOM));
        place(CENTER, 0, height(TOP), {}, heightBetween(TOP, BOTTOM));
    }

    // Held by reference, so a Parts must not outlive its group.
    const Sprite& _group;
    QSizeF _room;
};

} // namespace

void SWFLoader::animateElemnetProperties(const QString& kind, const std::optional<QRectF>& before, const std::optional<QRectF>& after)
{
    if (!_clip)
        return;
    // Keeps the loader alive if something called below lets go of the last other reference.
    const Ref<SWFLoader> alive = this;
    resetPlace(*_clip);
    if (diagramType == STR_NON_LINEAR)
        return flipSWF();

    if (kind == STR_INDIVIDUAL) {
        // The smaller ratio makes the whole clip fit undistorted: a clip of 100 by 100 in a box of
        // 200 by 100 keeps scale 1.
        _clip->setScale(std::min(width() / _clip->measuredWidth(), height() / _clip->measuredHeight()));
        stretchParts();
    } else if (kind == STR_JOIN || kind == STR_OVERLAY) {
        stretchParts();
        maskToBox();
        // A missing area becomes an empty rectangle, which erase passes over.
        if (diagramType == STR_CIRCULAR)
            erase({ before.value_or(QRectF()), after.value_or(QRectF()) });
    }
    flipSWF();
}

void SWFLoader::flipSWF()
{
    if (_clip)
        setFlip(_clip, _clip->measuredWidth(), _clip->measuredHeight());
}

void SWFLoader::drawRing(const QList<QRectF>& nodeAreas)
{
    QList<QRectF> inside;
    // Areas are cut to the element's box in its parent's coordinates. One that lies outside
    // becomes empty and makes no hole.
    for (const QRectF& area : nodeAreas)
        inside.append(area & QRectF(x(), y(), width(), height()));
    erase(inside);
    _isRing = true;
}

// The clip becomes as long as the box, and stays as high as it was drawn.
void SWFLoader::stretchParts()
{
    const Xml entry = DiagramDataModel::instance().xmlAnimateElement.childWith(PROP_NAME, data().attribute(PROP_NAME));
    if (entry.attribute(PROP_HSCALE).isEmpty() && entry.attribute(PROP_VSCALE).isEmpty())
        return;
    updateSWF();
    const QSizeF drawn(_clip->measuredWidth(), _clip->measuredHeight());
    // Whole units only: a box 250.7 wide and a clip drawn 100.4 high give a room of 250 by 100.
    const QSizeF room(std::trunc(width()), std::trunc(drawn.height()));
    for (const Ref<DisplayObject>& child : _clip->children()) {
        auto* group = as<Clip>(child.get());
        if (!group)
            continue;
        group->setMeasuredWidth(drawn.width());
        group->setMeasuredHeight(drawn.height());
        // Where the attributes are present but both off, the groups still take the clip's drawn
        // size, and their parts are left alone.
        if (!entry.flag(PROP_HSCALE) && !entry.flag(PROP_VSCALE))
            continue;
        for (const Ref<DisplayObject>& part : group->children()) {
            if (as<Clip>(part.get())) {
                part->setScaleX(room.width() / drawn.width());
                part->setScaleY(room.height() / drawn.height());
            }
        }
        Parts(*group, room).layOut();
    }
}

void SWFLoader::maskToBox()
{
    const auto box = make<Shape>();
    box->graphics().beginFill(0);
    box->graphics().drawRect(0, 0, width(), height());
    box->graphics().endFill();
    removeChild(std::exchange(_boxMask, addChild(box)));
    _clip->setMask(box);
}

void SWFLoader::erase(const QList<QRectF>& areas)
{
    QList<QPolygonF> holes;
    for (const QRectF& area : areas) {
        // The inverse matrix brings an area from the parent's coordinates into the element's own.
        // It is mapped as a polygon because a rotated rectangle is no longer upright.
        if (!area.isEmpty())
            holes.append(matrix().inverted().map(QPolygonF(area)));
    }
    const Ref<Eraser> eraser = holes.isEmpty() ? nullptr : addChild(make<Eraser>(holes));
    // Compared before _eraser is replaced, so that a mask set by someone else survives when there
    // are no holes.
    if (eraser || mask() == _eraser) // a text may be its mask
        setMask(eraser);
    removeChild(std::exchange(_eraser, eraser));
}

} // namespace rillex::diagrams
