/*
 * Works out what is left of a graphic's place once the texts, the footer and the logo have taken
 * their share. freeRoom() first moves a small place off the texts, then cuts away each of the
 * takenRooms() in turn. Footer and logo are looked up in the slide's master. The remaining
 * questions, whether a graphic lies under the texts and whether room is needed at the top, are
 * answered from the layout and the kind of graphic.
 */
#include "presentation/layouts/free_room.h"

#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/layouts/placed_text.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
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
    // A twentieth of the height is the middle of the band. A slide 600 high with a growth of 1
    // gives 30 + 24 = 54.
    return masterOf(slide).child(STR_NODE_FOOTER) ? toInteger(slide.height() / 20 + (halfText + gap) * slide.growth()) : 0;
}

std::pair<double, double> logoMargins(const Slide& slide)
{
    constexpr double gap = 16; // around it
    const Xml logo = masterOf(slide).child(STR_NODE_HEADER).child(u"logo"_s);
    // A slide 600 high with a growth of 1 gives 76, on the logo's side alone.
    const double reach = logo ? slide.height() / 10 + gap * slide.growth() : 0;
    const bool isAtRight = logo.attribute(u"position"_s) == u"rt"; // without a position it is at the left
    return { isAtRight ? 0 : reach, isAtRight ? reach : 0 };
}

bool fillsSlide(const LayoutVO& item)
{
    return item.width == u"100%" && item.height == u"100%";
}

static bool showsTexts(const Slide& slide)
{
    return std::ranges::any_of(QStringList { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT }, [&slide](const QString& kind) {
        const LayoutVO* item = slide.layout() ? slide.layout()->getTextElementLayoutObjtect(kind) : nullptr;
        return item && item->visible && slide.getSlideElement(kind);
    });
}

static bool isPicture(const SlideElement& graphic)
{
    const QString& kind = graphic.type();
    return kind == STR_NODE_BACKGROUND || kind == STR_NODE_ICON || kind == STR_NODE_VIDEO || ElementEngine::of(kind).isScene(graphic.data());
}

bool liesUnderTexts(const Slide& slide, const LayoutVO& item)
{
    const LayoutVO* title = slide.layout() ? slide.layout()->getTextElementLayoutObjtect(STR_NODE_TITLE_TEXT) : nullptr;
    // A graphic that takes less than the slide lies under the texts only if the title has a
    // background.
    if (!fillsSlide(item))
        return title && title->textBackground == STR_YES;
    const SlideElement* graphic = slide.getSlideElement(item.name);
    // showsTexts() is false without a layout, so it has to stand before the part that asks for the
    // layout's name. A full-slide graphic stays clear of the texts only if some are shown and it
    // is neither a picture nor made for this layout.
    return !graphic || !showsTexts(slide) || isPicture(*graphic) || LayoutUtils::isMadeFor(slide.layout()->name(), *graphic);
}

bool makeRoomAtTop(const Slide& slide)
{
    const LayoutVO* title = slide.layout() ? slide.layout()->getTextElementLayoutObjtect(STR_NODE_TITLE_TEXT) : nullptr;
    // Concerns a title with a background in the middle of the slide, together with a full-slide
    // graphic that may not lie under it. The title comes from the layout, so once it is found the
    // layout can be used below.
    return title && title->vAlign == u"middle" && title->textBackground == STR_YES
        && std::ranges::any_of(slide.elements(), [&slide](const Ref<SlideElement>& host) {
               const LayoutVO* item = slide.layout()->getTextElementLayoutObjtect(host->type());
               return item && !item->isText() && fillsSlide(*item) && !liesUnderTexts(slide, *item);
           });
}

static QList<QRectF> takenRooms(const Slide& slide)
{
    QList<QRectF> taken;
    // A graphic may reach halfway into the paddings, but not into a band, which fills the boxes.
    const double inset = SlideUtils::bandOfTexts(slide).alpha > 0 ? 0 : paddingOfTexts / 2;
    for (const QString& kind : { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT }) {
        if (const PlacedText text { slide.getSlideElement(kind) }; text.isVisible())
            taken.append(QRectF(text.host->x(), text.top(), text.host->width(), text.height()).adjusted(inset, 0, -inset, 0));
    }
    const double footer = footerReach(slide);
    taken.append(QRectF(0, slide.height() - footer, slide.width(), footer));
    const auto [left, right] = logoMargins(slide);
    // The logo takes a square in its corner. On the other side the margin is 0, and an empty
    // rectangle intersects nothing, so freeRoom() passes over it.
    taken.append(QRectF(0, 0, left, left));
    taken.append(QRectF(slide.width() - right, 0, right, right));
    return taken;
}

// On a low slide, texts may stand right across a small place, and would leave a dot of it. So it moves off them first: upwards, where
// such layouts have it, or downwards where they are upside down.
static QRectF movedOffTexts(const Slide& slide, QRectF place)
{
    constexpr double small = 1.0 / 3, margin = 0.05; // of the slide's height
    QRectF texts;
    double lost = 0;
    for (const QString& kind : { STR_NODE_TITLE_TEXT, STR_NODE_SUB_TITLE_TEXT }) {
        if (const PlacedText text { slide.getSlideElement(kind) }; text.isVisible()) {
            const QRectF box(text.host->x(), text.top(), text.host->width(), text.height());
            texts |= box;
            // Adds up the height that each text takes from the place.
            lost += (box & place).height();
        }
    }
    // The texts are judged by their common box, so title and subtitle may span the place together.
    const bool standAcross = texts.left() <= place.left() && texts.right() >= place.right();
    // On a slide 600 high, a place 160 high is small enough, as the limit is 200. It moves once
    // the texts across it take 40 or more.
    if (place.height() > small * slide.height() || !standAcross || lost < place.height() / 4)
        return place;
    // The margin wins over the texts. With the same numbers the top goes no lower than 570 - 160 =
    // 410, and upwards the bottom ends no higher than 30 + 160 = 190. An overlap that remains is
    // cut off in freeRoom().
    if (slide.layout() && LayoutUtils::isVerticalFlipped(slide.layout()->name()))
        place.moveTop(std::min(texts.bottom(), (1 - margin) * slide.height() - place.height()));
    else
        place.moveBottom(std::max(texts.top(), margin * slide.height() + place.height()));
    return place;
}

QRectF freeRoom(const Slide& slide, const QRectF& place)
{
    QRectF room = movedOffTexts(slide, place);
    // Each cut starts from what the one before has left, so the order of takenRooms() can change
    // the result.
    for (const QRectF& taken : takenRooms(slide)) {
        if (!taken.intersects(room))
            continue;
        const auto upTo
            = [&room](double left, double top, double right, double bottom) { return room & QRectF(QPointF(left, top), QPointF(right, bottom)); };
        // The rests lie below, above, right and left of the taken room, each as long as the room
        // allows. Where the taken room reaches past an edge, the rest on that side is empty.
        const QRectF rests[]
            = { upTo(room.left(), taken.bottom(), room.right(), room.bottom()), upTo(room.left(), room.top(), room.right(), taken.top()),
                  upTo(taken.right(), room.top(), room.right(), room.bottom()), upTo(room.left(), room.top(), taken.left(), room.bottom()) };
        // The largest area wins, and the earlier one if two are equal. A logo of 76 by 76 in the
        // top left corner of a room of 800 by 400 leaves 800 by 324 below or 724 by 400 at the
        // right; the latter is larger. If nothing is left, the room becomes empty.
        room = *std::ranges::max_element(rests, {}, [](const QRectF& rest) { return rest.width() * rest.height(); });
    }
    return room;
}

} // namespace rillex::presentation
