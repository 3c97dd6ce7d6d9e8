#include "presentation/layouts/free_room.h"

#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/placed_text.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_utils.h"

namespace rillex::presentation {

using namespace Constants;

static Xml masterOf(const Slide& slide)
{
    const QString id = slide.data().attribute(u"masterslideid"_s);
    return id.isEmpty() ? Xml() : SlideUtils::getMasterSlideData(id);
}

// The texts stand in the middle of a band that takes a tenth of the slide.
double footerReach(const Slide& slide)
{
    constexpr double halfText = 12;
    constexpr double gap = 12; // above it
    return masterOf(slide).child(STR_NODE_FOOTER) ? toInteger(slide.height() / 20 + (halfText + gap) * slide.growth()) : 0;
}

std::pair<double, double> logoMargins(const Slide& slide)
{
    constexpr double gap = 16; // around it
    const QString position = masterOf(slide).child(STR_NODE_HEADER).child(u"logo"_s).attribute(u"position"_s);
    const double reach = slide.height() / 10 + gap * slide.growth();
    return { position == u"lt" ? reach : 0, position == u"rt" ? reach : 0 };
}

bool liesUnderTexts(const Slide& slide, const LayoutVO& graphic)
{
    const LayoutVO* title = slide.layout() ? slide.layout()->getTextElementLayoutObjtect(STR_NODE_TITLE_TEXT) : nullptr;
    return (title && title->textBackground == STR_YES) || (graphic.width == u"100%" && graphic.height == u"100%");
}

static QList<QRectF> takenRooms(const Slide& slide)
{
    QList<QRectF> taken;
    for (const QString& kind : { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT }) {
        if (const PlacedText text { slide.getSlideElement(kind) }; text.isVisible())
            taken.append(QRectF(text.host->x(), text.top(), text.host->width(), text.height()).adjusted(paddingOfTexts, 0, -paddingOfTexts, 0));
    }
    const double footer = footerReach(slide);
    taken.append(QRectF(0, slide.height() - footer, slide.width(), footer));
    const auto [left, right] = logoMargins(slide);
    taken.append(QRectF(0, 0, left, left));
    taken.append(QRectF(slide.width() - right, 0, right, right));
    return taken;
}

QRectF freeRoom(const Slide& slide, const QRectF& place)
{
    QRectF room = place;
    for (const QRectF& taken : takenRooms(slide)) {
        if (!taken.intersects(room))
            continue;
        const auto upTo
            = [&room](double left, double top, double right, double bottom) { return room & QRectF(QPointF(left, top), QPointF(right, bottom)); };
        const QRectF rests[]
            = { upTo(room.left(), taken.bottom(), room.right(), room.bottom()), upTo(room.left(), room.top(), room.right(), taken.top()),
                  upTo(taken.right(), room.top(), room.right(), room.bottom()), upTo(room.left(), room.top(), taken.left(), room.bottom()) };
        room = *std::ranges::max_element(rests, {}, [](const QRectF& rest) { return rest.width() * rest.height(); });
    }
    return room;
}

} // namespace rillex::presentation
