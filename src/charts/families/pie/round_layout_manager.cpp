/*
 * Lays out the callout of one pie slice together with the texts in it. A layout hands a Pass from
 * step to step: the texts are adopted, the callout is shaped to the room it is allowed, the fonts
 * are fitted to its content area, and the texts are packed towards the pie. A boxed callout is
 * shaped a second time, around the fitted texts; one without a box may instead be shifted up or
 * down until its texts clear the pie. calloutSpot() uses the same placing to tell what a callout
 * would cover at another stand, without moving it.
 */
#include "charts/families/pie/round_layout_manager.h"

#include "charts/families/pie/base_pie_series_item.h"
#include "charts/parts/point_callout.h"

namespace rillex::charts {

using namespace ChartConstants;
using enum LabelValueArrangement;

namespace {

// packTexts() adds it to the size of a text and packedHeightOf() counts it for the box, so the two
// must agree or the texts outgrow their box.
constexpr int textPad = 6;
constexpr int stackPad = 8; // what the pads of two texts add between them and above
constexpr int boxPad = 5;

// Fractions of the width and the height. The table below is indexed by the arrangement's number,
// so its rows must keep the order of the enum.
struct Shares {
    QSizeF label;
    QSizeF value;
};

// Of the callout's room, by arrangement.
constexpr Shares shares[] {
    { { 1, 1 }, { 0, 0 } },
    { { 0, 0 }, { 1, 1 } },
    { { 0.65, 1 }, { 0.35, 1 } },
    { { 0.65, 1 }, { 0.35, 1 } },
    { { 1, 0.53 }, { 1, 0.47 } },
    { { 1, 0.53 }, { 1, 0.47 } },
};

int widthOf(const TextFieldSprite* text)
{
    return text ? toInteger(text->width()) : 0;
}

int packedHeightOf(const TextFieldSprite* text)
{
    return text ? toInteger(text->textHeight()) + textPad : 0;
}

// A box needs little distance from the rim, since its arrow points there.
CalloutPlace placeAt(const BasePieSeriesItemTavro& slice, const CalloutStand& stand, QSize size, bool isBoxed)
{
    // The way from the centre to the rim is lengthened: 100 becomes 105 for a box and 120 for
    // other callouts.
    const QPointF way = (slice.getDrawPointNew(stand.angle, slice.radius()) - slice.centerPoint()) * (isBoxed ? 1.05 : 1.2);
    // The stand's height scales the vertical part alone, so the callout moves up or down without
    // moving sideways.
    const QPointF anchor = slice.centerPoint() + QPointF(way.x(), way.y() * stand.height);
    const auto measure = isBoxed ? ChartsUtil::getCalloutMesurement : ChartsUtil::getPointCalloutMesurement;
    // An angle that is still out of range is folded by hand. The remainder keeps its sign, hence
    // the added turn: -30 becomes 330 and 725 becomes 5, while 360 stays as it is.
    const int folded = ChartsUtil::getPerfectAngel(stand.angle);
    return measure(BasePieSeriesItemTavro::arrCalloutMeasurement, folded >= 0 && folded <= 360 ? folded : (folded % 360 + 360) % 360,
        toInteger(anchor.x()), toInteger(anchor.y()), size.width(), size.height());
}

// What texts on several lines beside a point above or below the pie have to give way, up or down, to be clear of it.
double stepOffPie(const BasePieSeriesItemTavro& slice, const QRectF& texts)
{
    const QPointF center = slice.centerPoint();
    const QRectF letters = texts.adjusted(textPad, textPad, -textPad, -textPad);
    // How far the letters stay to one side of the centre; 0 if they reach across it.
    const double aside = std::max({ 0.0, letters.left() - center.x(), center.x() - letters.right() });
    // Nothing to give way to if the letters are beyond the pie's side, or if their middle is less
    // than half a radius above or below the centre, where they count as beside it.
    if (letters.isEmpty() || aside >= slice.radius() || std::abs(letters.center().y() - center.y()) < slice.radius() / 2.0)
        return 0;
    // Half the height of the pie at that distance. With a radius of 100 and letters 60 aside it is
    // 80, so letters that begin 70 below the centre move down by 10.
    const double reach = std::sqrt(slice.radius() * slice.radius() - aside * aside);
    return letters.center().y() > center.y() ? std::max(0.0, center.y() + reach - letters.top())
                                             : std::min(0.0, center.y() - reach - letters.bottom());
}

// In the callout's own coordinates, so callers translate the result to the callout's corner. An
// absent text adds a null rectangle, which leaves the union as it is.
QRectF textsOf(const BaseSimpleCallout& callout)
{
    QRectF texts;
    for (const DisplayObject* text : { callout.textLabel(), callout.textValue() })
        texts |= text ? QRectF(text->x(), text->y(), text->width(), text->height()) : QRectF();
    return texts;
}

} // namespace

void RoundLayoutManager::updateAlignment(const QRectF&)
{
    auto* slice = as<BasePieSeriesItemTavro>(_frame.baseElement.get());
    BaseSimpleCallout* callout = slice && layout() ? slice->createCallout() : nullptr;
    if (!callout)
        return;
    Pass pass { *slice, *callout, arrangementNamed(layout()->elmentsPosType), !as<PointCallout>(callout) };
    adoptTexts(pass);

    callout->setIdentityShape(!layout()->connectorOption);
    // The arrow takes its height from both sides of the room; a layout smaller than the arrow
    // leaves 0, not a negative size.
    const QSize room(std::max(0, layout()->calloutW - callout->arrowHeight()), std::max(0, layout()->calloutH - callout->arrowHeight()));
    // This must come before fitTexts(), which measures the content area that the shaping leaves.
    CalloutPlace place = shapeCallout(pass, room);
    fitTexts(pass);
    // The box takes the width of its texts, and at least the height of the room unless the stand
    // is packed. The new size also changes the place, so the earlier one is dropped.
    if (pass.isBoxed)
        place = shapeCallout(pass, boxOf(pass).expandedTo({ 0, slice->calloutStand().isPacked ? 0 : room.height() }));
    const QPointF corner = _fixedMove.value_or(QPointF(place.x, place.y));
    callout->move(corner.x(), corner.y());
    packTexts(pass, place.vAlignSide == positionRight);
    // The texts have their final positions only after packing, so the step is found last. A
    // callout with a fixed position is left where it was put.
    if (!pass.isBoxed && !_fixedMove)
        callout->setY(corner.y() + stepOffPie(pass.slice, textsOf(*callout).translated(corner)));
}

// A text that is not shown, or that the arrangement leaves out, stays null in the pass, and the
// later steps skip it. A value that is inset does not go into the callout either.
void RoundLayoutManager::adoptTexts(Pass& pass) const
{
    if (layout()->showLabel && pass.arrangement != ValueAlone) {
        pass.label = pass.slice.createTextLabel();
        pass.callout.setTextLabel(pass.label);
    }
    auto* value = as<TextFieldSprite>(_frame.elementValue.get());
    if (value && layout()->showValue() && pass.arrangement != LabelAlone && !layout()->valueInset) {
        pass.value = value;
        pass.callout.setTextValue(value);
    }
}

// The slice must already have its callout, as the size and the texts are read from it.
QRectF RoundLayoutManager::calloutSpot(const BasePieSeriesItemTavro& slice, const CalloutStand& stand)
{
    const BaseSimpleCallout& callout = *slice.callout();
    const bool isBoxed = !as<PointCallout>(&callout);
    const QSize size(toInteger(callout.width()), toInteger(callout.height()));
    const CalloutPlace place = placeAt(slice, stand, size, isBoxed), now = placeAt(slice, slice.calloutStand(), size, isBoxed);
    if (isBoxed)
        return { QPointF(place.x, place.y), size };
    QRectF texts = textsOf(callout), content = callout.shape()->boundsIn(&callout) | texts;
    // On the other side of the pie the content is mirrored within the callout: in a width of 100,
    // texts from 0 to 70 go to 30 to 100.
    if (place.vAlignSide != now.vAlignSide) {
        texts.moveLeft(size.width() - texts.right());
        content.moveLeft(size.width() - content.right());
    }
    const double step = stepOffPie(slice, texts.translated(place.x, place.y));
    return content.translated(place.x, place.y + step);
}

CalloutPlace RoundLayoutManager::shapeCallout(const Pass& pass, QSize size) const
{
    const BasePieSeriesItemTavro& slice = pass.slice;
    CalloutPlace place = placeAt(slice, slice.calloutStand(), size, pass.isBoxed);
    // At a fixed position the side comes from the slice's column, not from its angle.
    // updateAlignment() packs the texts by the same side.
    if (_fixedMove && slice.identityData)
        place.vAlignSide = slice.identityData->position;
    pass.callout.updateProperties(place);
    // The rim at the middle of the slice, relative to the callout's corner. It is passed on only
    // if the stand differs from the plain one at that angle.
    const QPointF rim = slice.getDrawPointNew(slice.bisector(), slice.radius()) - QPointF(place.x, place.y);
    pass.callout.pointTo(slice.calloutStand() != CalloutStand { slice.bisector() } ? std::optional(rim) : std::nullopt);
    pass.callout.setSize(size.width(), size.height(), Force::Yes);
    return place;
}

// The sizes of the fonts are the whole chart's.
void RoundLayoutManager::fitTexts(Pass& pass) const
{
    const QSizeF content = pass.callout.contentArea().value_or(QRectF()).size();
    const bool isInRow = pass.arrangement == ValueFirst || pass.arrangement == LabelFirst;
    // Content of 200 by 100 loses 4 of its width in a row. Stacked, it loses 8 of its height,
    // since 5% would be just 5.
    pass.pad = { isInRow ? toInteger(0.02 * content.width()) : 0,
        isStacked(pass.arrangement) ? std::max(toInteger(0.05 * content.height()), stackPad) : 0 };
    const auto roomOf = [free = content - pass.pad](
                            QSizeF share) { return QSize(toInteger(free.width() * share.width()), toInteger(free.height() * share.height())); };
    const VOChartTheme& theme = _voChartData->voThemes;
    const Ground ground = pass.isBoxed ? Ground::Inner : Ground::Outer;

    if (TextFieldSprite* label = pass.label) {
        const QSize room = roomOf(shares[int(pass.arrangement)].label);
        pass.slice.calculateAlternateLabelsFontSize(room.width(), room.height(), 4);
        label->setMultiLine(theme.labelTextMultiLine);
        label->setWordWrap(theme.labelTextMultiLine);
        label->setTextFormat(theme.fontSizeAxisLabels(), label->fontColor(), label->fontFamily(), label->fontStyle());
        label->setSize(_voChartData->chartLabelW, room.height());
        changeElementFormat(label, ground);
    }
    if (TextFieldSprite* value = pass.value) {
        QSize room = roomOf(shares[int(pass.arrangement)].value);
        // Content 100 high with a pad of 8 gives the value 43 by its share, but 72 beside a label
        // 20 high. A label of 60 would leave 32, so the share stands.
        if (pass.label && isStacked(pass.arrangement)) // names on one line leave it more
            room.setHeight(std::max(room.height(), toInteger(content.height() - pass.pad.height()) - _voChartData->chartLabelH));
        pass.slice.calculateChartValuesFontSize(room.width(), room.height());
        value->setTextFormat(theme.fontSizeChartItemValues(), value->fontColor(), value->fontFamily(), value->fontStyle());
        value->setSize(pass.slice.chartValueW(), pass.slice.chartValueH());
        changeElementFormat(value, ground);
    }
}

// Its height is that of the packed texts.
QSize RoundLayoutManager::boxOf(const Pass& pass)
{
    const int label = widthOf(pass.label), value = widthOf(pass.value);
    const int labelHeight = packedHeightOf(pass.label), valueHeight = packedHeightOf(pass.value);
    // A label 80 wide and 14 high over a value 50 wide and 20 high needs 85 by 46: the wider one
    // and boxPad, and both heights with their pads.
    const QSize texts = isStacked(pass.arrangement) ? QSize(std::max(label, value), labelHeight + valueHeight)
                                                    : QSize(label + value + pass.pad.width(), std::max(labelHeight, valueHeight));
    return texts + QSize(boxPad, 0);
}

void RoundLayoutManager::packTexts(const Pass& pass, bool isRightOfPie)
{
    const QRectF content = pass.callout.contentArea().value_or(QRectF());
    const bool isValueFirst = pass.arrangement == ValueFirst || pass.arrangement == ValueAbove;
    QPointF used;
    for (TextFieldSprite* text : isValueFirst ? std::array { pass.value, pass.label } : std::array { pass.label, pass.value }) {
        if (!text)
            continue;
        // The text is cut to its letters before x is worked out, because left of the pie x depends
        // on its width.
        text->setAlign(positionLeft);
        text->setSize(text->textWidth() + textPad, text->textHeight() + textPad);
        // Left of the pie the texts are laid from the right edge inwards: with content ending at
        // 200, widths of 60 and 40 and a pad of 4, they start at 140 and 96. Stacked texts keep
        // used.x() at 0, so both touch the side near the pie.
        const double x = isRightOfPie ? content.left() + used.x() : content.right() - used.x() - text->width();
        if (isStacked(pass.arrangement)) {
            text->move(x, content.top() + used.y());
            used.ry() += text->height();
        } else {
            text->move(x, content.center().y() - text->height() / 2);
            used.rx() += text->width() + pass.pad.width();
        }
    }
}

} // namespace rillex::charts
