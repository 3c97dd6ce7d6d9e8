/*
 * Shows a label, and optionally a value above it, in a bubble with an arrow, and looks for a place
 * where it hides little of the chart. build() lays the texts out, places the bubble by metadata or
 * beside the item, and draws it last, because size and arrow tip are known only then. Where the
 * place is searched, placeInBestForm() may lay the texts out again with other widths and smaller
 * letters. All placing works in the parent's coordinates, while _arrowTip is relative to the
 * bubble's corner.
 */
#include "charts/highlight/text_callout.h"

#include "charts/highlight/balloon.h"
#include "charts/parts/legend_series_item.h"
#include "charts/view/core/base_chart_container.h"

namespace rillex::charts {

namespace {

constexpr int outerPad = 29;
constexpr int rowGap = 10;
constexpr int smallestWidth = 50;
constexpr QSize leastRoom(120, 60); // in which a few words can be read
constexpr int emptyHeight = 25;
constexpr double labelShare = 0.6; // of the room's height; the value has the rest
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

// Looks an arrow up by either text column, ignoring case, and answers null when nothing matches.
const Arrow* arrowWith(const char16_t* Arrow::* field, const QString& value)
{
    const auto found
        = std::ranges::find_if(arrows, [&](const Arrow& arrow) { return value.compare(QStringView(arrow.*field), Qt::CaseInsensitive) == 0; });
    return found == std::end(arrows) ? nullptr : found;
}

// The tip lies outside the bubble by the arrow's length. On a bubble 200 wide, a middle arrow at
// the bottom edge has its tip at x = 100, below the lower edge.
QPointF tipOf(const Arrow& arrow, QSizeF bubble)
{
    constexpr double away = Balloon::arrowLength, inset = Balloon::arrowInset;
    const double length = arrow.edge == Qt::LeftEdge || arrow.edge == Qt::RightEdge ? bubble.height() : bubble.width();
    const double along = arrow.along == Along::Begin ? inset : arrow.along == Along::End ? length - inset : length / 2;
    switch (arrow.edge) {
    case Qt::LeftEdge:
        return { -away, along };
    case Qt::RightEdge:
        return { bubble.width() + away, along };
    case Qt::TopEdge:
        return { along, -away };
    case Qt::BottomEdge:
        return { along, bubble.height() + away };
    }
    return {};
}

// Names with their swatches and icons, values and marks
void addSightsIn(const Sprite& sprite, const DisplayObject& space, QList<QRectF>& sights)
{
    for (const Ref<DisplayObject>& child : sprite.children()) {
        // What can't be seen hides nothing, and callouts are left out so that a bubble doesn't
        // avoid itself.
        if (!child->isVisible() || child->alpha() == 0 || as<TextCallout>(child.get()))
            continue;
        if (const auto* item = as<BaseSeriesItem>(child.get())) {
            // An item adds its mark and icon here and is still searched below for its texts, if it
            // has children.
            if (const QRectF mark = item->mark(); !mark.isEmpty())
                sights.append(QRectF(item->mapTo(&space, mark.topLeft()), item->mapTo(&space, mark.bottomRight())));
            if (const PlaceHolder* icon = item->placeholder(); icon && icon->isVisible())
                sights.append(icon->boundsIn(&space));
        }
        if (const auto* entry = as<LegendSeriesItem>(child.get()); entry && entry->itemIdentity())
            sights.append(entry->itemIdentity()->boundsIn(&space));
        if (const auto* text = as<TextField>(child.get()); text && !text->text().isEmpty())
            sights.append(text->boundsIn(&space));
        else if (const auto* inner = as<Sprite>(child.get()))
            addSightsIn(*inner, space, sights);
    }
}

TweenEnds stateAt(QPointF position, double alpha)
{
    return { { u"x"_s, position.x() }, { u"y"_s, position.y() }, { u"alpha"_s, alpha } };
}

} // namespace

void TextCallout::build(BaseSeriesItem* item)
{
    if (item)
        _room = item->getCalloutSize();
    // A cramped item still gets a readable room: 90 by 200 becomes 120 by 200.
    _room = _room.expandedTo(leastRoom);
    removeChildren();
    _bubble = addChild(make<Shape>());
    _texts = addChild(make<Sprite>());
    _bubble->setAlpha(0);
    _texts->setAlpha(0);
    layOutTexts();
    // Metadata wins over the item. With neither, the callout stays where its owner puts it.
    if (metadata)
        placeByMetadata();
    else if (item)
        placeInBestForm([&] { return placeBeside(*item); });
    drawBubble();
}

// Needs the data from updateProperties(), as drawBubble() takes its colours from there. The
// placing nudges the callout from where it stands, so its position should be set before.
void TextCallout::setSides(const CalloutPlace& sides)
{
    metadata = sides;
    placeByMetadata();
    drawBubble();
}

// Answers the index of the cheapest place. One that reaches beyond the chart costs infinity; when
// none fits, or there is no chart above, the answer is 0. Among equals the first wins, so the
// order of places is a preference.
qsizetype TextCallout::clearestOf(const Spots& places) const
{
    const auto* chart = ancestor<BaseChartContainer>();
    if (!chart)
        return 0;
    const QRectF room = roomIn(*chart);
    const auto cost = [&room, sights = sightsIn(*chart)](const QRectF& place) {
        return room.contains(place) ? costOfSights({ place, {} }, sights) : std::numeric_limits<double>::infinity();
    };
    return std::ranges::min_element(places, {}, cost) - places.begin();
}

void TextCallout::stepAside(const QList<QLineF>& targets)
{
    const auto* chart = ancestor<BaseChartContainer>();
    const QRectF own(x(), y(), unscaledWidth, unscaledHeight);
    const QList<QRectF> sights = chart ? sightsIn(*chart) : QList<QRectF>();
    // A bubble that covers nothing keeps its place and its form.
    if (costOfSights({ own, {} }, sights) == 0)
        return;
    placeInBestForm([&] {
        QRectF bubble(0, 0, unscaledWidth, unscaledHeight);
        // Each form is centred where the old bubble was, since its size changes with the layout;
        // own was taken before that.
        bubble.moveCenter(own.center());
        return goTo(clearestPlace(bubble, targets, roomIn(*chart), sights));
    });
    drawBubble();
}

double TextCallout::goTo(const ClearPlace& place)
{
    const QPointF corner = place.balloon.bubble.topLeft();
    move(corner.x(), corner.y());
    // The tip is kept relative to the corner: a corner at (100, 50) and a tip at (160, 130) give
    // (60, 80).
    _arrowTip = place.balloon.tip ? std::optional(*place.balloon.tip - corner) : std::nullopt;
    return place.cost;
}

QRectF TextCallout::roomIn(const BaseChartContainer& chart) const
{
    // Maps two opposite corners of the chart into the parent's coordinates, in which the callout
    // is moved.
    return { chart.mapTo(parent(), {}), chart.mapTo(parent(), { chart.width(), chart.height() }) };
}

QList<QRectF> TextCallout::sightsIn(const BaseChartContainer& chart) const
{
    QList<QRectF> sights;
    addSightsIn(chart, *parent(), sights);
    return sights;
}

// The bubble is filled with the colour that the theme has for highlighted texts, and the texts take that of their ground.
Ref<TextField> TextCallout::addText(const QString& text, double heightShare)
{
    constexpr int slack = 5;
    const VOChartTheme& theme = _voData->voThemes;
    TextFormat format { .family = theme.fontFamilyCommon,
        .size = _largestLetters,
        .color = theme.voHighlight.highlightTextBgColor,
        .bold = theme.styleCommonLabels.bold,
        .italic = theme.styleCommonLabels.italic,
        .align = TextAlign::Center };
    // A room of 240 by 120 leaves a label 235 by 67: the full width and 0.6 of the height, each
    // less the slack.
    const QSize limit(_room.width() - slack, toInteger(_room.height() * heightShare) - slack);

    const auto field = make<TextField>();
    field->setSelectable(false);
    field->setAcceptsPointer(false);
    field->setWraps(true);
    field->setWidth(std::max(limit.width(), smallestWidth));
    field->setDefaultFormat(format);
    field->setText(text);
    // Letters shrink one by one until the text fits both ways, but stop at 7 even if it still
    // overflows.
    while (*format.size > 7 && (roundHalfUp(field->textWidth()) > limit.width() || roundHalfUp(field->textHeight()) > limit.height())) {
        --*format.size;
        field->setFormat(format);
    }
    // The field shrinks to its text; the slack keeps the measured lines from wrapping anew.
    field->setWidth(roundHalfUp(field->textWidth()) + slack);
    field->setHeight(roundHalfUp(field->textHeight()) + slack);
    return _texts->addChild(field);
}

// Starts from empty texts, as it runs once for each form that is tried.
void TextCallout::layOutTexts()
{
    _texts->removeChildren();
    _texts->graphics().clear();
    constexpr double inset = outerPad / 2.0;
    const Ref<TextField> value = valueText ? addText(*valueText, 1 - labelShare) : nullptr;
    const Ref<TextField> label = addText(labelText, labelShare);
    // Both fields get the larger width, so that their centred lines share one axis.
    const double width = std::max({ label->width(), value ? value->width() : 0, double(smallestWidth) });
    // A value 30 high puts the label 40 lower, which leaves the gap of 10 for the separating line.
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
    // The size includes half the outer pad on each side. Without any text the height is fixed at
    // 25 + 29 = 54.
    setSize(width + outerPad, (isEmpty ? emptyHeight : labelY + label->height()) + outerPad);
}

// As wide as the item suggests unless other lines find a far better place, and with smaller letters as the last resort. Each placing answers
// what speaks against the place that it finds.
void TextCallout::placeInBestForm(const std::function<double()>& place)
{
    // Each further form costs 150 more, so a change must pay for itself. If the first place costs
    // 400, the second and third forms are charged 150 and 300; unless one of them does better, the
    // search stops at 450. A first cost of up to 150 ends it before anything is laid out again.
    constexpr double costOfChange = 150;
    struct Form {
        int width, letters;
        bool operator==(const Form&) const = default;
    };
    const auto placeAs = [&](const Form& form) {
        _room.setWidth(form.width);
        _largestLetters = form.letters;
        layOutTexts();
        return place();
    };
    Form best { _room.width(), _largestLetters }, last = best;
    // Rates the layout as it stands, so the texts must have been laid out before.
    double least = place(), change = 0;
    for (const Form& form : { Form { 450, 22 }, { 240, 22 }, { 160, 22 }, { 120, 22 }, { 240, 16 }, { 120, 16 } }) {
        change += costOfChange;
        if (change >= least)
            break;
        last = form;
        if (const double cost = change + placeAs(form); cost < least) {
            least = cost;
            best = form;
        }
    }
    // The layout and position are those of the last form tried, so an earlier winner has to be
    // laid out and placed again.
    if (best != last)
        placeAs(best);
}

double TextCallout::placeBeside(const BaseSeriesItem& item)
{
    constexpr int distance = 30;
    // The item is asked for room for the bubble plus 30 each way, which keeps a distance for the
    // arrow.
    const CalloutPlace place = item.getHighlightCalloutPosition(toInteger(unscaledWidth) + distance, toInteger(unscaledHeight) + distance);
    // The item's answer is looked up in the itemPlace column: "left" and "top" give the arrow
    // named "righttop".
    const Arrow* found = arrowWith(&Arrow::itemPlace, place.pointerSide + place.calloutVPos);
    _pointerSide = place.pointerSide;
    // The item answers in stage coordinates, so the corner is converted before the arrow's shift
    // is added.
    const QPointF corner = (parent() ? parent()->fromStage({ place.x, place.y }) : QPointF(place.x, place.y)) + (found ? found->shift : QPoint());
    const QSizeF size(unscaledWidth, unscaledHeight);
    const QPointF tip = corner + (found ? tipOf(*found, size) : QPointF());
    QList<QLineF> targets;
    // A target is a line, and one with equal ends stands for a point.
    if (found)
        targets.append({ tip, tip });
    if (const TextFieldSprite* value = item.chartValue(); found && value && value->isVisible()) { // it may have left its item
        const QPointF middle = value->boundsIn(parent()).center();
        targets.append({ middle, middle });
    }
    if (const auto* chart = ancestor<BaseChartContainer>())
        return goTo(clearestPlace({ corner, size }, targets, roomIn(*chart), sightsIn(*chart)));
    return goTo({ { { corner, size }, found ? std::optional(tip) : std::nullopt } });
}

void TextCallout::placeByMetadata()
{
    static const QHash<QString, QPoint> middles { { u"leftmiddle"_s, { 0, 0 } }, { u"rightmiddle"_s, { 0, 20 } }, { u"topcenter"_s, { 12, 20 } },
        { u"bottomcenter"_s, { 12, 20 } } };
    _pointerSide = metadata->pointerSide;
    // Names in the table of middles get a nudge and are shortened to their side for the lookup:
    // "leftmiddle" becomes "left", whose arrow sits on the right edge. Other names, such as
    // "lefttop", are looked up whole and aren't nudged.
    const QString name = metadata->pointerSide + metadata->calloutVPos;
    move(x() + middles.value(name).x(), y() + middles.value(name).y());
    // This matches the name column, where placeBeside() matches itemPlace.
    const Arrow* found = arrow ? arrowWith(&Arrow::name, middles.contains(name) ? _pointerSide : name) : nullptr;
    _arrowTip = found ? std::optional(tipOf(*found, { unscaledWidth, unscaledHeight })) : std::nullopt;
}

void TextCallout::drawBubble()
{
    Graphics& graphics = _bubble->graphics();
    graphics.clear();
    graphics.beginFill(_voData->voThemes.voHighlight.highlightTextColor);
    graphics.drawRoundRect(0, 0, unscaledWidth, unscaledHeight, shapeType == u"rectangel" ? 0 : 10);
    graphics.endFill();
    if (!_arrowTip)
        return;
    QPainterPath outline;
    // The arrow is drawn with the bubble at the origin, which fits the relative tip, and in the
    // same colour, so that both read as one shape.
    outline.addPolygon(Balloon { { 0, 0, unscaledWidth, unscaledHeight }, _arrowTip }.arrow());
    graphics.beginFill(_voData->voThemes.voHighlight.highlightTextColor);
    graphics.addPath(outline);
    graphics.endFill();
}

QPointF TextCallout::swing() const
{
    static const QHash<QString, QPointF> ways { { u"left"_s, { 1, 0 } }, { u"right"_s, { -1, 0 } }, { u"top"_s, { 0, -1 } },
        { u"bottom"_s, { 0, 1 } } };
    // A side that isn't listed gives a zero vector, and the callout then fades without a swing.
    return ways.value(_pointerSide);
}

void TextCallout::enter()
{
    const double seconds = 0.3 * animationDuration;
    // Movements of zero seconds set the starting state: the bubble at rest, the texts 10 off, both
    // unseen.
    tween(_bubble, 0, stateAt({}, 0));
    tween(_texts, 0, stateAt(swing() * textSwing, 0));
    // The bubble swings out by 20 while it appears, then returns as the texts follow 0.1 units
    // later. With a unit of one second the bubble rests after 0.6 seconds, and the texts end the
    // entrance at 0.7.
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
    // Stops an unfinished entrance first, so that its second half can't start and bring the
    // callout back.
    stopTweensOfChildren(this);
    tween(_texts, 0.3 * animationDuration, stateAt(swing() * textSwing, 0), { .ease = quadIn });
    // The bubble starts later and ends last, so it reports the exit, after 0.4 units.
    tween(_bubble, 0.3 * animationDuration, stateAt(swing() * bubbleSwing, 0),
        { .delay = 0.1 * animationDuration, .ease = quadIn, .onComplete = { this, &TextCallout::hideAnimationCompleted } });
}

} // namespace rillex::charts
