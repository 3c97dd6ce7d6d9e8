#include "charts/highlight/text_callout.h"

#include "charts/parts/legend_series_item.h"
#include "charts/placement/spots.h"
#include "charts/view/core/base_chart_container.h"

namespace rillex::charts {

namespace {

constexpr int outerPad = 29;
constexpr int rowGap = 10;
constexpr int smallestWidth = 50;
constexpr int emptyHeight = 25;
constexpr double labelShare = 0.6; // of the room's height; the value has the rest
constexpr double arrowBase = 22;
constexpr double arrowLength = 10;
constexpr double arrowInset = 24; // from the corner
constexpr double bubbleSwing = 20;
constexpr double textSwing = 10;

enum class Along { Begin, Middle, End };

// A name says on which side of its item the bubble stands when that is "left" or "right", and else which edge has the arrow.
struct Arrow {
    const char16_t* name;
    Qt::Edge edge;
    Along along;
    const char16_t* itemPlace; // the pointerSide and calloutVPos for which an item gets it
    QPoint shift;
};

constexpr Arrow arrows[] {
    { u"righttop", Qt::LeftEdge, Along::Begin, u"lefttop", { 0, -24 } },
    { u"right", Qt::LeftEdge, Along::Middle, u"leftmiddle", { 0, 20 } },
    { u"rightbottom", Qt::LeftEdge, Along::End, u"leftbottom", { 0, 44 } },
    { u"lefttop", Qt::RightEdge, Along::Begin, u"righttop", { 24, -24 } },
    { u"left", Qt::RightEdge, Along::Middle, u"rightmiddle", { 24, 20 } },
    { u"leftbottom", Qt::RightEdge, Along::End, u"rightbottom", { 24, 44 } },
    { u"topleft", Qt::TopEdge, Along::Begin, u"bottomleft", { -20, 20 } },
    { u"top", Qt::TopEdge, Along::Middle, u"bottomcenter", { 12, 20 } },
    { u"topright", Qt::TopEdge, Along::End, u"bottomright", { 44, 20 } },
    { u"bottomleft", Qt::BottomEdge, Along::Begin, u"topleft", { -24, 8 } },
    { u"bottom", Qt::BottomEdge, Along::Middle, u"topcenter", { 12, 20 } },
    { u"bottomright", Qt::BottomEdge, Along::End, u"topright", { 44, 20 } },
};

const Arrow* arrowWith(const char16_t* Arrow::* field, const QString& value)
{
    const auto found
        = std::ranges::find_if(arrows, [&](const Arrow& arrow) { return value.compare(QStringView(arrow.*field), Qt::CaseInsensitive) == 0; });
    return found == std::end(arrows) ? nullptr : found;
}

bool isAtSide(Qt::Edge edge)
{
    return edge == Qt::LeftEdge || edge == Qt::RightEdge;
}

QPointF tipOf(const Arrow& arrow, QSizeF bubble)
{
    const double length = isAtSide(arrow.edge) ? bubble.height() : bubble.width();
    const double along = arrow.along == Along::Begin ? arrowInset : arrow.along == Along::End ? length - arrowInset : length / 2;
    switch (arrow.edge) {
    case Qt::LeftEdge:
        return { -arrowLength, along };
    case Qt::RightEdge:
        return { bubble.width() + arrowLength, along };
    case Qt::TopEdge:
        return { along, -arrowLength };
    case Qt::BottomEdge:
        return { along, bubble.height() + arrowLength };
    }
    return {};
}

bool isBeyond(QPointF tip, QSizeF bubble, Qt::Edge edge)
{
    switch (edge) {
    case Qt::LeftEdge:
        return tip.x() < 0;
    case Qt::RightEdge:
        return tip.x() > bubble.width();
    case Qt::TopEdge:
        return tip.y() < 0;
    case Qt::BottomEdge:
        return tip.y() > bubble.height();
    }
    return false;
}

// From which an arrow reaches the tip without much of a slant.
std::optional<Qt::Edge> edgeFacing(QPointF tip, QSizeF bubble)
{
    constexpr double corner = arrowInset - arrowBase / 2;
    for (const Qt::Edge edge : { Qt::LeftEdge, Qt::RightEdge, Qt::BottomEdge, Qt::TopEdge }) {
        const double along = isAtSide(edge) ? tip.y() : tip.x(), length = isAtSide(edge) ? bubble.height() : bubble.width();
        if (isBeyond(tip, bubble, edge) && along >= corner && along <= length - corner)
            return edge;
    }
    return {};
}

// At a slant only where no edge faces it.
Qt::Edge edgeTowards(QPointF tip, QSizeF bubble, Qt::Edge own)
{
    for (const Qt::Edge edge : { own, Qt::LeftEdge, Qt::RightEdge, Qt::BottomEdge, Qt::TopEdge }) {
        if (isBeyond(tip, bubble, edge))
            return edgeFacing(tip, bubble).value_or(edge);
    }
    return own;
}

// Where on the bubble an arrow to the tip begins.
QPointF footOf(QPointF tip, QSizeF bubble, Qt::Edge edge)
{
    const double length = isAtSide(edge) ? bubble.height() : bubble.width();
    const double along = std::clamp(isAtSide(edge) ? tip.y() : tip.x(), std::min(arrowInset, length / 2), std::max(length - arrowInset, length / 2));
    const double across = edge == Qt::LeftEdge || edge == Qt::TopEdge ? 0 : isAtSide(edge) ? bubble.width() : bubble.height();
    return isAtSide(edge) ? QPointF(across, along) : QPointF(along, across);
}

// Names with their swatches, values, the points of lines and the needles of dials
void addSightsIn(const Sprite& sprite, const DisplayObject& space, QList<QRectF>& sights)
{
    for (const Ref<DisplayObject>& child : sprite.children()) {
        if (!child->isVisible() || child->alpha() == 0 || as<TextCallout>(child.get()))
            continue;
        if (const auto* item = as<BaseSeriesItem>(child.get()); item && item->mcPointObject())
            sights.append(item->mcPointObject()->boundsIn(&space));
        if (const auto* entry = as<LegendSeriesItem>(child.get()); entry && entry->itemIdentity())
            sights.append(entry->itemIdentity()->boundsIn(&space));
        if (const auto* text = as<TextField>(child.get()); text && !text->text().isEmpty())
            sights.append(text->boundsIn(&space));
        else if (const auto* inner = as<Sprite>(child.get()))
            addSightsIn(*inner, space, sights);
    }
}

// What an arrow points at stays in sight too: it ends before it.
QPointF endOfArrow(QPointF foot, QPointF tip, const QList<QRectF>& sights)
{
    for (const QRectF& box : sights) {
        if (!box.contains(tip))
            continue;
        for (const QLineF& side : { QLineF(box.topLeft(), box.topRight()), QLineF(box.topLeft(), box.bottomLeft()),
                 QLineF(box.bottomLeft(), box.bottomRight()), QLineF(box.topRight(), box.bottomRight()) }) {
            if (QPointF end; side.intersects({ foot, tip }, &end) == QLineF::BoundedIntersection)
                return end;
        }
    }
    return tip;
}

// A bubble, and its arrow to the tip.
struct Balloon {
    QRectF bubble;
    QPointF foot, end;

    Balloon(const QRectF& bubble, QPointF tip, const QList<QRectF>& sights) : bubble(bubble)
    {
        const QPointF inBubble = tip - bubble.topLeft();
        foot = bubble.topLeft() + footOf(inBubble, bubble.size(), edgeTowards(inBubble, bubble.size(), Qt::BottomEdge));
        end = endOfArrow(foot, tip, sights);
    }

    bool covers(const QRectF& sight) const
    {
        constexpr double slack = 3;
        const QRectF core = sight.adjusted(slack, slack, -slack, -slack);
        if (bubble.intersects(sight))
            return true;
        const QPointF way = end - foot, across = QPointF(-way.y(), way.x()) * (arrowBase / 2 / std::max(std::hypot(way.x(), way.y()), 1.0));
        const QPolygonF arrow({ foot - across, end, foot + across });
        return arrow.boundingRect().intersects(core) && arrow.intersects(QPolygonF(core));
    }
};

TweenEnds stateAt(QPointF position, double alpha)
{
    return { { u"x"_s, position.x() }, { u"y"_s, position.y() }, { u"alpha"_s, alpha } };
}

} // namespace

void TextCallout::build(BaseSeriesItem* item)
{
    if (item)
        _room = item->getCalloutSize();
    removeChildren();
    _bubble = addChild(make<Shape>());
    _texts = addChild(make<Sprite>());
    _bubble->setAlpha(0);
    _texts->setAlpha(0);
    layOutTexts();
    drawBubble(metadata ? placeByMetadata() : item ? placeBeside(*item) : QString());
}

void TextCallout::setSides(const CalloutPlace& sides)
{
    metadata = sides;
    drawBubble(placeByMetadata());
}

qsizetype TextCallout::clearestOf(const Spots& places) const
{
    const auto* chart = ancestor<BaseChartContainer>();
    if (!chart)
        return 0;
    const QRectF room = roomIn(*chart);
    Spots inside = places;
    inside.removeIf([&room](const QRectF& place) { return !room.contains(place); });
    if (inside.isEmpty())
        return 0;
    QList<QRectF> sights;
    addSightsIn(*chart, *parent(), sights);
    return places.indexOf(clearestSpot(inside, sights));
}

QRectF TextCallout::roomIn(const BaseChartContainer& chart) const
{
    return { chart.mapTo(parent(), {}), chart.mapTo(parent(), { chart.width(), chart.height() }) };
}

void TextCallout::stepAside()
{
    const Spots places = placesAround({ QPointF(x(), y()), QSizeF(unscaledWidth, unscaledHeight) });
    const QPointF corner = places[clearestOf(places)].topLeft();
    move(corner.x(), corner.y());
}

// Within the chart, the nearest first.
Spots TextCallout::placesAround(const QRectF& bubble) const
{
    constexpr int step = 12;
    const auto* chart = ancestor<BaseChartContainer>();
    if (!chart)
        return { bubble };
    const QRectF room = roomIn(*chart);
    Spots places = spotsAround(bubble, { step, step }, (room.size() / step).toSize());
    places.removeIf([&room](const QRectF& place) { return !room.contains(place); });
    return places.isEmpty() ? Spots { bubble } : places;
}

// The bubble is filled with the colour that the theme has for highlighted texts, and the texts take that of their ground.
Ref<TextField> TextCallout::addText(const QString& text, double heightShare)
{
    constexpr int slack = 5;
    const VOChartTheme& theme = _voData->voThemes;
    TextFormat format { .family = theme.fontFamilyCommon,
        .size = 22,
        .color = theme.voHighlight.highlightTextBgColor,
        .bold = theme.styleCommonLabels.bold,
        .italic = theme.styleCommonLabels.italic,
        .align = TextAlign::Center };
    const QSize limit(_room.width() - slack, toInteger(_room.height() * heightShare) - slack);

    const auto field = make<TextField>();
    field->setSelectable(false);
    field->setAcceptsPointer(false);
    field->setWraps(true);
    field->setWidth(std::max(limit.width(), smallestWidth));
    field->setDefaultFormat(format);
    field->setText(text);
    while (*format.size > 7 && (roundHalfUp(field->textWidth()) > limit.width() || roundHalfUp(field->textHeight()) > limit.height())) {
        --*format.size;
        field->setFormat(format);
    }
    field->setWidth(roundHalfUp(field->textWidth()) + slack);
    field->setHeight(roundHalfUp(field->textHeight()) + slack);
    return _texts->addChild(field);
}

void TextCallout::layOutTexts()
{
    _texts->removeChildren();
    _texts->graphics().clear();
    constexpr double inset = outerPad / 2.0;
    const Ref<TextField> value = valueText ? addText(*valueText, 1 - labelShare) : nullptr;
    const Ref<TextField> label = addText(labelText, labelShare);
    const double width = std::max({ label->width(), value ? value->width() : 0, double(smallestWidth) });
    const double labelY = value ? value->height() + rowGap : 0;
    label->setWidth(width);
    label->move(inset, inset + labelY);
    if (value) {
        value->setWidth(width);
        value->move(inset, inset);
        _texts->graphics().beginFill(0xcccccc);
        _texts->graphics().drawRect(label->x() - 2, label->y() - rowGap / 2, width - 8, 2);
        _texts->graphics().endFill();
    }
    const bool isEmpty = labelText.isEmpty() && valueText.value_or(QString()).isEmpty();
    setSize(width + outerPad, (isEmpty ? emptyHeight : labelY + label->height()) + outerPad);
}

// Where a wide bubble would cover something, a narrower one may find a place.
QString TextCallout::placeBeside(const BaseSeriesItem& item)
{
    constexpr int narrower[] { 240, 160 };
    QString arrowPosition = placeAt(item);
    for (const int width : narrower) {
        if (_isClear || width >= _room.width())
            continue;
        _room.setWidth(width);
        layOutTexts();
        arrowPosition = placeAt(item);
    }
    return arrowPosition;
}

QString TextCallout::placeAt(const BaseSeriesItem& item)
{
    constexpr int distance = 30;
    const CalloutPlace place = item.getHighlightCalloutPosition(toInteger(unscaledWidth) + distance, toInteger(unscaledHeight) + distance);
    const Arrow* found = arrowWith(&Arrow::itemPlace, place.pointerSide + place.calloutVPos);
    _pointerSide = place.pointerSide;
    _tip.reset();
    _isClear = true;
    QPointF corner = (parent() ? parent()->fromStage({ place.x, place.y }) : QPointF(place.x, place.y)) + (found ? found->shift : QPoint());
    if (const auto* chart = ancestor<BaseChartContainer>()) { // it stays within the chart
        const QRectF room = roomIn(*chart);
        const QSizeF size(unscaledWidth, unscaledHeight);
        const QPointF tip = corner + (found ? tipOf(*found, size) : QPointF());
        corner = { std::max(std::min(corner.x(), room.right() - unscaledWidth), room.left()),
            std::max(std::min(corner.y(), room.bottom() - unscaledHeight), room.top()) };
        if (found)
            corner = clearCorner({ corner, size }, tip);
    }
    move(corner.x(), corner.y());
    return found ? QString::fromUtf16(found->name) : QString();
}

// The nearest place where bubble and arrow leave all in sight, with an arrow that isn't slanted if there is one.
QPointF TextCallout::clearCorner(const QRectF& bubble, QPointF tip)
{
    QList<QRectF> sights;
    addSightsIn(*ancestor<BaseChartContainer>(), *parent(), sights);
    const Spots places = placesAround(bubble);
    const auto isClear = [&](const QRectF& place, bool isFacing) {
        const Balloon balloon(place, tip, sights);
        const QRectF aroundEnd = QRectF(balloon.end, balloon.end).adjusted(1 - arrowLength, 1 - arrowLength, arrowLength - 1, arrowLength - 1);
        return !place.intersects(aroundEnd) && isFacing == edgeFacing(tip - place.topLeft(), place.size()).has_value()
            && std::ranges::none_of(sights, [&balloon](const QRectF& sight) { return balloon.covers(sight); });
    };
    const QRectF* chosen = nullptr;
    for (const bool isFacing : { true, false }) {
        if (chosen)
            break;
        const auto found = std::ranges::find_if(places, [&](const QRectF& place) { return isClear(place, isFacing); });
        chosen = found == places.end() ? nullptr : &*found;
    }
    _isClear = chosen;
    const QRectF place = chosen ? *chosen : clearestSpot(places, sights);
    _tip = Balloon(place, tip, sights).end - place.topLeft();
    return place.topLeft();
}

QString TextCallout::placeByMetadata()
{
    static const QHash<QString, QPoint> middles { { u"leftmiddle"_s, { 0, 0 } }, { u"rightmiddle"_s, { 0, 20 } }, { u"topcenter"_s, { 12, 20 } },
        { u"bottomcenter"_s, { 12, 20 } } };
    _pointerSide = metadata->pointerSide;
    const QString name = metadata->pointerSide + metadata->calloutVPos;
    move(x() + middles.value(name).x(), y() + middles.value(name).y());
    return middles.contains(name) ? _pointerSide : name;
}

void TextCallout::drawBubble(const QString& arrowPosition)
{
    const quint32 color = _voData->voThemes.voHighlight.highlightTextColor;
    Graphics& graphics = _bubble->graphics();
    graphics.clear();
    graphics.beginFill(color);
    graphics.drawRoundRect(0, 0, unscaledWidth, unscaledHeight, shapeType == u"rectangel" ? 0 : 10);
    graphics.endFill();

    _arrowTip.reset();
    const Arrow* found = arrow ? arrowWith(&Arrow::name, arrowPosition) : nullptr;
    if (!found)
        return;
    const QSizeF bubble(unscaledWidth, unscaledHeight);
    const QPointF tip = _tip.value_or(tipOf(*found, bubble));
    const Qt::Edge edge = edgeTowards(tip, bubble, found->edge);
    const QPointF foot = footOf(tip, bubble, edge);
    const auto pointAt = [&](double offset, double outward) {
        const double away = edge == Qt::RightEdge || edge == Qt::BottomEdge ? outward : -outward;
        return foot + (isAtSide(edge) ? QPointF(away, offset) : QPointF(offset, away));
    };
    _arrowTip = tip;
    QPainterPath outline;
    outline.addPolygon(
        QPolygonF({ pointAt(-arrowBase / 2, -1), pointAt(-arrowBase / 2, 0), tip, pointAt(arrowBase / 2, 0), pointAt(arrowBase / 2, -1) }));
    graphics.beginFill(color); // it reaches into the bubble, so that no seam shows
    graphics.addPath(outline);
    graphics.endFill();
}

QPointF TextCallout::swing() const
{
    static const QHash<QString, QPointF> ways { { u"left"_s, { 1, 0 } }, { u"right"_s, { -1, 0 } }, { u"top"_s, { 0, -1 } },
        { u"bottom"_s, { 0, 1 } } };
    return ways.value(_pointerSide);
}

void TextCallout::enter()
{
    const double seconds = 0.3 * animationDuration;
    tween(_bubble, 0, stateAt({}, 0));
    tween(_texts, 0, stateAt(swing() * textSwing, 0));
    tween(_bubble, seconds, stateAt(swing() * bubbleSwing, 1),
        { .onComplete = { this, [this, seconds] {
                             tween(_bubble, seconds, stateAt({}, 1));
                             tween(_texts, seconds, stateAt({}, 1),
                                 { .delay = 0.1 * animationDuration, .onComplete = { this, &TextCallout::showAnimationCompleted } });
                         } } });
}

void TextCallout::leave()
{
    const Ease quadIn = ease::named(u"Quad.easeIn"_s);
    stopTweensOfChildren(this);
    tween(_texts, 0.3 * animationDuration, stateAt(swing() * textSwing, 0), { .ease = quadIn });
    tween(_bubble, 0.3 * animationDuration, stateAt(swing() * bubbleSwing, 0),
        { .delay = 0.1 * animationDuration, .ease = quadIn, .onComplete = { this, &TextCallout::hideAnimationCompleted } });
}

} // namespace rillex::charts
