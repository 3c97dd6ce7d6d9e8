/*
 * Turns the records of a layout into sizes and positions for the elements of one slide. Records
 * are taken in order, texts before graphics, because pictures and videos give way to where the
 * texts stand. The first text places the second along with it; each graphic is sized, measured and
 * then moved. Flips are worked out here from the layout's name, and the shared records stay as
 * they are. Each element placed leaves a box in the result, under the name of its record.
 */
#include "presentation/elements/icons/icon_sprite.h"
#include "presentation/elements/pictures/slide_image.h"
#include "presentation/elements/video/vx_video.h"
#include "presentation/layouts/free_room.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/layouts/placed_text.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/jq_utils.h"

namespace rillex::presentation {

using namespace Constants;

namespace {

double shareOf(double length, const QString& percentage)
{
    // A product that is not finite becomes 0, so that it can't spread into later positions.
    const double share = length * JQUtils::getPercentageAsNumber(percentage);
    return std::isfinite(share) ? share : 0;
}

VOElementBox boxOf(const SlideElement& host, double width, double height)
{
    return { toInteger(host.x()), toInteger(host.y()), toInteger(width), toInteger(height) };
}

// Places the elements of one slide, record by record.
class Placer {
public:
    Placer(Slide& slide, const ElementMap& elements) : _slide(slide), _elements(elements) {}

    std::optional<VOElementBox> place(SlideElement& host, const LayoutVO& item, const LayoutVO* nextItem) const;

private:
    VOElementBox placeText(SlideElement& host, const LayoutVO& item, const LayoutVO* nextItem) const;
    std::pair<double, double> columnOfText(const SlideElement& host, const LayoutVO& item) const; // left edge and width
    void placeTextPair(PlacedText text, const LayoutVO& item, PlacedText next, const LayoutVO& nextItem) const;
    void moveText(PlacedText text, double y) const;
    VOElementBox placeInBox(SlideElement& host, const LayoutVO& item) const;
    VOElementBox placePicture(SlideElement& host, const LayoutVO& item) const;
    void giveWay(SlideElement& host) const;
    void standAlone(SlideElement& host) const;
    bool hasTexts() const;
    VOElementBox placeVideo(SlideElement& host, const LayoutVO& item) const;
    double pixels(const QString& padding) const { return paddingOn(_slide, padding); }
    std::optional<double> leftOf(const LayoutVO& item, double width) const;
    std::optional<double> topOf(const LayoutVO& item, double height) const;

    Slide& _slide;
    const ElementMap& _elements;
    // The two flags below are initialised from this name, so it has to be declared before them,
    // and after the slide.
    const QString _layoutName = _slide.layout() ? _slide.layout()->name() : QString();
    const bool _isMirrored = LayoutUtils::isHorizontalFlipped(_layoutName);
    const bool _isUpsideDown = LayoutUtils::isVerticalFlipped(_layoutName);
};

std::optional<VOElementBox> Placer::place(SlideElement& host, const LayoutVO& item, const LayoutVO* nextItem) const
{
    host.setVisible(item.visible);
    // The next element is shown or hidden ahead of its own turn, because a pair of texts is
    // stacked by whether the second is visible.
    if (SlideElement* next = nextItem ? _elements.value(nextItem->name).get() : nullptr)
        next->setVisible(nextItem->visible);

    if (item.isText())
        return placeText(host, item, nextItem);
    if (item.name == STR_NODE_BACKGROUND || item.name == STR_NODE_ICON)
        return placePicture(host, item);
    if (item.name == STR_NODE_VIDEO)
        return placeVideo(host, item);
    if (item.name != STR_NODE_PLACEHOLDER)
        return placeInBox(host, item);
    // A placeholder is only shown or hidden here and gets no box.
    return {};
}

VOElementBox Placer::placeText(SlideElement& host, const LayoutVO& item, const LayoutVO* nextItem) const
{
    const auto [left, width] = columnOfText(host, item);
    host.setWidth(width);
    if (item.height != u"auto"_s)
        host.setHeight(shareOf(_slide.height(), item.height));
    // Width and height are set before this update, and the text is measured only after it, so the
    // stacking below works with the new column.
    host.update();

    const PlacedText text { &host };
    // The second text comes here too, but with no text after it. It then gets its column and keeps
    // the y that the pair gave it, unless the other text is missing: a lone one in the middle is
    // centred by itself.
    const bool isAlone = !_elements.contains(STR_NODE_TITLE_TEXT) || !_elements.contains(STR_NODE_SUB_TITLE_TEXT);
    if (nextItem && nextItem->isText())
        placeTextPair(text, item, { _elements.value(nextItem->name) }, *nextItem);
    else if (isAlone && item.vAlign == u"middle"_s)
        moveText(text, (_slide.height() - text.height()) / 2);

    host.setX(left);
    return boxOf(host, host.elementWidth(), host.elementHeight());
}

// At the top of the slide, it stands beside the logo of the master. A centred one keeps the same distance on both sides.
std::pair<double, double> Placer::columnOfText(const SlideElement& host, const LayoutVO& item) const
{
    const double width = shareOf(_slide.width(), item.width);
    // An unknown alignment leaves the element at its present x.
    const double left = leftOf(item, width).value_or(host.x());
    // Upside down, the texts with "bottom" are those at the top. Others needn't avoid the logo,
    // unless the texts are made to begin at the top.
    if (item.vAlign != (_isUpsideDown ? u"bottom"_s : u"top"_s) && !makeRoomAtTop(_slide))
        return { left, width };
    const auto [logoLeft, logoRight] = logoMargins(_slide);
    const QString align = host.data().attribute(STR_ATTRIBUTE_TEXT_ALIGN);
    // A missing or unknown alignment counts as centred too.
    const bool isCentred = align != STR_ATTRIBUTE_TEXT_ALIGN_LEFT && align != STR_ATTRIBUTE_TEXT_ALIGN_RIGHT;
    // The text may reach under the logo's margin by its own padding. If that were 10, on a slide
    // 1000 wide with 120 taken at the left, a centred text of full width would run from 110 to
    // 890, and one aligned left from 110 to 1000.
    const double begin = std::max(left, (isCentred ? std::max(logoLeft, logoRight) : logoLeft) - paddingOfTexts);
    const double end = std::min(left + width, _slide.width() + paddingOfTexts - (isCentred ? std::max(logoLeft, logoRight) : logoRight));
    return { begin, end - begin };
}

// Roughly: SlideLayout::layoutTextFields() stacks most pairs again.
void Placer::placeTextPair(PlacedText text, const LayoutVO& item, PlacedText next, const LayoutVO& nextItem) const
{
    const double height = _slide.height();
    const auto stackFrom = [&](double top) {
        moveText(text, top);
        moveText(next, top + text.height());
    };
    const bool nextAtTop = nextItem.vAlign == u"top"_s && next.isVisible();
    const bool nextAtBottom = nextItem.vAlign == u"bottom"_s;

    if (item.vAlign == u"middle"_s) {
        // A hidden second text takes no height. On a slide 600 high, texts of 100 and 60 begin at
        // 220 and 320; with the second hidden, the first begins at 250.
        stackFrom((height - text.height() - next.visibleHeight()) / 2);
    } else if (item.vAlign == u"top"_s) {
        if (nextAtTop || nextAtBottom || !next.isVisible())
            moveText(text, pixels(_isUpsideDown ? item.paddingBottom : item.paddingTop));
        if (nextAtTop || nextAtBottom)
            moveText(next, nextAtTop ? text.height() : height - next.height());
    } else if (item.vAlign == u"bottom"_s && nextAtBottom && next.isVisible()) {
        const double padding = pixels(item.paddingBottom);
        // With a height of 600, texts of 100 and 60 and a padding of 20, the first begins at 420
        // and the second ends at 580. Upside down, the stack begins at 20 in the same order.
        stackFrom(_isUpsideDown ? padding : height - text.height() - next.height() - padding);
    } else if (item.vAlign == u"bottom"_s && nextAtTop) {
        moveText(text, height - text.height() - pixels(_isUpsideDown ? item.paddingTop : item.paddingBottom));
        moveText(next, height - next.height() - pixels(nextItem.paddingBottom));
    }
}

void Placer::moveText(PlacedText text, double y) const
{
    constexpr double freeflowTop = 200;
    // A freeflow layout ignores the computed y, so both texts of a pair get the same one. A text
    // without an element is skipped.
    if (text.host)
        text.host->setY(_layoutName.contains(LayoutNames::Freeflow) ? freeflowTop : y);
}

VOElementBox Placer::placeInBox(SlideElement& host, const LayoutVO& item) const
{
    const VOElementBox box = JQUtils::getAssetDimensionsForLayout(_layoutName, &_slide, item);
    // A coordinate that the box leaves open counts as 0.
    host.move(box.elementX.value_or(0), box.elementY.value_or(0));
    host.setWidth(box.elementWidth);
    host.setHeight(box.elementHeight);
    host.updateElementDimensions();
    return box;
}

// The view may keep its proportions, so it is measured after each new length.
VOElementBox Placer::placePicture(SlideElement& host, const LayoutVO& item) const
{
    auto* picture = host.elementAs<SlideImage>();
    if (picture)
        picture->resize();
    else if (auto* icon = host.elementAs<IconSprite>())
        icon->resize();

    const bool isCentered = item.hAlign == u"center"_s;
    // The width of 0 only asks whether the alignment is known. If it isn't, the element keeps its
    // x and width.
    if (leftOf(item, 0)) {
        host.setWidth(shareOf(_slide.width(), item.width));
        // A centred view gets both lengths before its x is computed, as the height may change the
        // width in turn.
        if (isCentered)
            host.setHeight(shareOf(_slide.height(), item.height));
        host.setX(*leftOf(item, host.elementWidth()));
    }
    if (topOf(item, 0)) {
        host.setHeight(shareOf(_slide.height(), item.height));
        const double height = host.elementHeight();
        const double emptyBelow = picture ? std::max(0.0, std::floor(height - picture->rectContent().height())) : 0; // in a wide view
        // The strip below the content doesn't count. If a view 400 high shows a picture 300 high,
        // at the bottom of a slide of 600 without padding it begins at 300, so that the picture
        // and not the view ends at the edge.
        host.setY(*topOf(item, height - emptyBelow));
    }
    // This comes after the layout's place is set, since that size is the least the picture keeps,
    // and before it gives way, since a footer or logo may still need room.
    if (picture && !hasTexts())
        standAlone(host);
    if (!liesUnderTexts(_slide, item))
        giveWay(host);
    host.updateElementDimensions();
    return boxOf(host, host.width(), host.height());
}

// The layout's place leaves room for texts. A picture without any gets nearly the whole slide.
void Placer::standAlone(SlideElement& host) const
{
    constexpr double share = 0.9;
    // On a slide of 1000 by 600 the picture is given at least 900 by 540; a larger size from the
    // layout stays.
    const QSizeF room(std::max(host.elementWidth(), share * _slide.width()), std::max(host.elementHeight(), share * _slide.height()));
    host.setWidth(room.width());
    host.setHeight(room.height());
    // Centred by the measured size, which may differ from the one just set.
    host.move((_slide.width() - host.elementWidth()) / 2, (_slide.height() - host.elementHeight()) / 2);
}

bool Placer::hasTexts() const
{
    return std::ranges::any_of(QStringList { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT },
        [this](const QString& kind) { return PlacedText { _elements.value(kind) }.isVisible(); });
}

void Placer::giveWay(SlideElement& host) const
{
    // The free room depends on where the texts stand, so they get their final stacking first.
    if (_slide.layout())
        _slide.layout()->layoutTextFields(_slide.elements());
    const QRectF place(host.x(), host.y(), host.elementWidth(), host.elementHeight());
    const QRectF room = freeRoom(_slide, place);
    // Where nothing is in the way, the size is not set again and the view stays as measured.
    if (room == place)
        return;
    host.setWidth(room.width());
    host.setHeight(room.height());
    host.move(room.x(), room.y());
}

// It keeps its own size, or grows with a large slide, in its middle. One that leaves the texts no room there takes the layout's place.
VOElementBox Placer::placeVideo(SlideElement& host, const LayoutVO& item) const
{
    QRectF room(0, 0, _slide.width(), _slide.height());
    if (DisplayObject* film = host.element()) {
        // A scale from an earlier layout would otherwise count in the lengths measured next.
        film->setScale(1);
        const double growth = _slide.growth();
        const QSizeF size = QSizeF(film->width(), film->height()) * growth;
        const VOElementBox box = JQUtils::getAssetDimensionsForLayout(_layoutName, &_slide, item);
        const auto* video = host.elementAs<VXVideo>();
        QRectF own(QPointF(), video ? video->visibleSize() * growth : size);
        own.setHeight(own.height() - paddingOfTexts); // it may reach halfway into those of the texts
        own.moveCenter(room.center());
        // The layout's place is taken only if there are texts and the film in its grown size
        // either exceeds that place or would have to give way in the middle of the slide.
        if (hasTexts() && (size.width() > box.elementWidth || size.height() > box.elementHeight || freeRoom(_slide, own) != own))
            room = QRectF(box.elementX.value_or(0), box.elementY.value_or(0), box.elementWidth, box.elementHeight);
        // A film of 640 by 360 with a growth of 2 gets 2 on a slide of 1920 by 1080. In a place of
        // 600 by 400 the width decides: 600 / 640 gives 0.9375.
        film->setScale(std::min({ growth, room.width() / film->width(), room.height() / film->height() }));
    }
    host.move(room.center().x() - host.elementWidth() / 2, room.center().y() - host.elementHeight() / 2);
    host.updateElementDimensions();
    // An element larger than its room would begin left of or above the slide, so it is pushed back
    // to the edge.
    host.move(std::max(0.0, host.x()), std::max(0.0, host.y()));
    return boxOf(host, host.width(), host.height());
}

std::optional<double> Placer::leftOf(const LayoutVO& item, double width) const
{
    // What is left beside the element. On a slide 1000 wide, one of 300 with a left padding of 40
    // stands at 40, and mirrored at 700 - 40 = 660.
    const double room = _slide.width() - width;
    if (item.hAlign == u"center"_s)
        return room / 2;
    if (item.hAlign == u"left"_s)
        return _isMirrored ? room - pixels(item.paddingLeft) : pixels(item.paddingLeft);
    if (item.hAlign == u"right"_s)
        return _isMirrored ? pixels(item.paddingRight) : room - pixels(item.paddingRight);
    // No value tells the caller that the alignment is unknown, which differs from a position of 0.
    return {};
}

std::optional<double> Placer::topOf(const LayoutVO& item, double height) const
{
    const double room = _slide.height() - height;
    if (item.vAlign == u"middle"_s)
        return room / 2;
    // Upside down, the padding goes along to the other edge: a top padding of 40 then lies below
    // the element.
    if (item.vAlign == u"top"_s)
        return _isUpsideDown ? room - pixels(item.paddingTop) : pixels(item.paddingTop);
    if (item.vAlign == u"bottom"_s)
        return _isUpsideDown ? pixels(item.paddingBottom) : room - pixels(item.paddingBottom);
    return {};
}

} // namespace

Placement LayoutUtils::layoutItems(const LayoutStructure& structure, const ElementMap& elements, Slide* slide, int count)
{
    // Holds the slide for the whole run, as placing calls into elements and layouts that might
    // drop it.
    const Ref<Slide> alive = slide;
    if (!slide)
        return {};
    // A count of -1 takes all records to the end.
    const QList<Ref<LayoutVO>> items = structure.items().mid(0, count);
    const Placer placer(*slide, elements);
    Placement placement;
    for (qsizetype position = 0; position < items.size(); ++position) {
        const LayoutVO& item = *items[position];
        SlideElement* host = elements.value(item.name);
        // Records without an element on this slide are skipped. The last record has none after it
        // and gets null.
        if (const auto box = host ? placer.place(*host, item, items.value(position + 1)) : std::nullopt)
            placement.insert(item.name, *box);
    }
    return placement;
}

Placement LayoutUtils::adjustTextFields(const LayoutStructure& structure, const ElementMap& elements, Slide* slide)
{
    // Two records are enough because the texts stand first, in either order.
    return layoutItems(structure, elements, slide, 2);
}

} // namespace rillex::presentation
