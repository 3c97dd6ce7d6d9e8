/*
 * Turns a border set into strokes around a text and lets them enter one by one. Owner and data
 * must be set before resize(), which builds or updates the strokes and sorts them into _order.
 * That list serves both for finding the stroke of a side and for the sequence of the animation.
 * During playback the animator's Complete event calls playNext(), until the list is through and
 * the border sends its own Complete.
 */
#include "presentation/elements/text/text_border.h"

#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/elements/text/text_border_animation_utility.h"

namespace rillex::presentation {

static constexpr int topInset = 2;

static double secondsOf(const Xml& item, const QString& attribute, double missing)
{
    // A duration of -2 becomes 0, while one that is not a finite number falls back to the given
    // default.
    const double seconds = item.number(attribute, missing);
    return std::isfinite(seconds) ? std::max(0.0, seconds) : missing;
}

TextBorder::TextBorder() = default;

TextBorder::~TextBorder() = default;

void TextBorder::setOwner(SpriteTextField* box)
{
    _owner = box;
}

TextBorderSprite* TextBorder::strokeOn(Side side) const
{
    const auto found = std::ranges::find_if(_order, [side](const auto& stroke) { return stroke->data().position == side; });
    return found == _order.end() ? nullptr : found->get();
}

// --- Building

void TextBorder::resize()
{
    static const std::pair<Side, QString> sides[] { { Side::Top, u"top"_s }, { Side::Bottom, u"bottom"_s }, { Side::Left, u"left"_s },
        { Side::Right, u"right"_s } };
    if (!_data || !_owner)
        return;
    // The strokes are about to get new records, so a running animation ends first, without a
    // Complete event.
    if (_animator)
        stopAnimation();
    for (const auto& [side, name] : sides) {
        const Xml item = _data.childWith(u"position"_s, name);
        Ref<TextBorderSprite> stroke = strokeOn(side);
        if (side == Side::Bottom && _owner->isTop()) { // the text below has it
            _order.removeOne(stroke);
            removeChild(stroke);
            continue;
        }
        if (!item)
            continue;
        if (!stroke) {
            stroke = addChild(make<TextBorderSprite>());
            _order.append(stroke);
        }
        stroke->setData(recordOf(item, side));
        // The item's y counts only by being there: in a box 120 high, a stroke of 4 goes to 116.
        if (side == Side::Bottom && !item.attribute(u"y"_s).isEmpty())
            stroke->moveTo(toInteger(unscaledHeight - stroke->height())); // only now is it known how thick a clip is
    }
    // Orders are compared as text, so 10 enters before 2. Equal ones keep the sequence they had.
    std::ranges::stable_sort(_order, {}, [](const auto& stroke) { return QString::number(stroke->data().aOrder); });
}

TextBorderVO TextBorder::recordOf(const Xml& item, Side side) const
{
    TextBorderVO record {
        .position = side,
        .shape = item.attribute(u"shape"_s),
        .isScale9Shape = item.flag(u"is9Scale"_s),
        .color = toColor(_data.attribute(u"color"_s)),
        .aOrder = item.integer(u"aorder"_s),
        .animationType = item.attribute(u"animation"_s),
        .easer = item.attribute(u"easer"_s),
        .animationDuration = secondsOf(item, u"aduration"_s, 1),
        .animationDelay = secondsOf(item, u"adelay"_s, 0),
    };
    const bool isAsHigh = !record.isHorizontal() && item.attribute(u"height"_s) == u"auto";
    record.height = isAsHigh ? toInteger(unscaledHeight) : item.integer(u"height"_s);
    // A top stroke sits at 2 whatever number its y holds.
    if (!item.attribute(u"y"_s).isEmpty())
        record.yPos = side == Side::Top ? topInset : item.integer(u"y"_s);
    placeAcross(item, record);
    return record;
}

void TextBorder::placeAcross(const Xml& item, TextBorderVO& record) const
{
    const QString anchor = item.attribute(u"anchor"_s);
    // These anchors take both place and width from the text, and the item's own width is not read.
    if (anchor == u"textX" || anchor == u"highlightX") {
        const QRectF text = anchor == u"textX" ? _owner->normalTxtPosition() : _owner->highlightTxtPosition();
        record.xPos = toInteger(text.x());
        record.width = toInteger(text.width());
        return;
    }

    // The width is settled before the place, since centred and right-hand strokes are placed by
    // it. Anchor 3 with a width of "5char" asks the box for the substring given by 3 and 5.
    const QString width = item.attribute(u"width"_s);
    if (record.isHorizontal() && width == u"auto")
        record.width = toInteger(unscaledWidth);
    else if (record.isHorizontal() && !anchor.isEmpty() && width.endsWith(u"char"))
        record.width = _owner->getTextWidthForSubString(toInteger(anchor), toInteger(width.chopped(4)));
    else
        record.width = item.integer(u"width"_s);

    if (anchor == u"center")
        record.xPos = toInteger((_owner->width() - record.width) / 2);
    else if (!anchor.isEmpty())
        record.xPos = _owner->getTextXForCharAt(toInteger(anchor));
    else if (!item.attribute(u"x"_s).isEmpty())
        record.xPos = record.isHorizontal() ? item.integer(u"x"_s) : record.position == Side::Left ? 0 : toInteger(unscaledWidth - record.width);
}

// --- Playing

void TextBorder::playAnimation(bool animate)
{
    // Stopping puts the strokes to rest, where they show, so hiding them has to come after it.
    stopAnimation();
    hideAllBordres();
    _animate = animate;
    _next = 0;
    _animator = make<TextBorderAnimationUtility>();
    _animator->addEventListener(Event::Complete, { this, &TextBorder::playNext });
    playNext();
}

void TextBorder::playNext()
{
    // This runs inside the animator's own event, so the local reference keeps it alive when the
    // member is cleared. That happens before Complete goes out, so that a listener can start the
    // next playback.
    const Ref<TextBorderAnimationUtility> animator = _animator;
    if (_next < _order.size())
        return animator->animate(*_order[_next++], unscaledWidth, _animate);
    _animator = nullptr;
    dispatch(Event::Complete);
}

void TextBorder::stopAnimation()
{
    _animator = nullptr;
    for (const auto& stroke : std::as_const(_order))
        stroke->rest();
}

void TextBorder::hideAllBordres()
{
    for (const auto& stroke : std::as_const(_order))
        stroke->setAlpha(0);
}

void TextBorder::removeAllItems()
{
    // Comes before the list is cleared, as it needs the list to put the strokes to rest.
    stopAnimation();
    _order.clear();
    CustomSprite::removeAllItems();
}

} // namespace rillex::presentation
