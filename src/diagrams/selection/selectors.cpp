/*
 * Provides the shared outlines for selection and pointer. theOnly() makes each at its first use,
 * showOn() ties an outline to an element, and Selector swaps the dotted line for a polygon around
 * tilted pictures.
 */
#include "diagrams/selection/selectors.h"

#include "charts/view/editing/dotted_line.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/draw_distort_shape.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams {

class OverlayLock {};

namespace {

// The static reference makes one overlay per type, and leak() keeps it for the rest of the
// program.
template <typename Single>
Single& theOnly()
{
    static const OverlayLock lock;
    static Single& overlay = *make<Single>(&lock).leak();
    return overlay;
}

void demand(const OverlayLock* lock, const QString& name)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use %1.instance"_s.arg(name));
}

} // namespace

void ElementOverlay::showOn(Sprite& diagram, Control& element, const QRectF& box)
{
    // Set before show(), which draws at once: Selector::drawBg() asks for the element.
    _seletedItem = &element;
    show(diagram, box, element.rotation());
}

Selector& Selector::instance()
{
    return theOnly<Selector>();
}

Selector::Selector(const OverlayLock* lock)
{
    demand(lock, u"Selector"_s);
    // Text holders can ask for the selected element without knowing this class, once the first
    // call of instance() has run.
    TextHolder::selectedElement = [this] { return seletedItem(); };
}

void Selector::clear()
{
    ElementOverlay::clear();
    GroupSelector::instance().clear();
}

void Selector::drawBg()
{
    const auto* holder = as<DrawDistortShape>(seletedItem());
    // Any other element leaves the holder null or fails the type test, and gets the dotted line.
    const bool isTilted = holder && holder->isDistorted() && (holder->type() == STR_IMAGEHOLDER || holder->type() == STR_ICONHOLDER);
    graphics().clear();
    _line->setVisible(!isTilted);
    if (!isTilted)
        return ElementOverlay::drawBg();
    QPolygonF corners;
    for (const QPointF& corner : holder->tiltedCorners())
        corners.append(holder->mapTo(this, corner));
    QPainterPath outline;
    // A polygon is not closed by itself, so the first corner is added again: four corners make
    // five points.
    outline.addPolygon(corners << corners.first());
    graphics().setLine(1, DiagramDataModel::instance().getColorValue(u"grey500"_s));
    graphics().addPath(outline);
}

GroupSelector& GroupSelector::instance()
{
    return theOnly<GroupSelector>();
}

GroupSelector::GroupSelector(const OverlayLock* lock)
{
    demand(lock, u"GroupSelector"_s);
}

SelectorTool& SelectorTool::instance()
{
    return theOnly<SelectorTool>();
}

SelectorTool::SelectorTool(const OverlayLock* lock) : ElementOverlay(lightAlpha)
{
    demand(lock, u"SelectorTool"_s);
}

} // namespace rillex::diagrams
