/*
 * Paints a card with a round sign and a label, and on a click opens the cued video's page in the
 * browser. The sign is built once in the constructor, while setSize() repaints the card and
 * centres the sign on it.
 */
#include "presentation/elements/video/site_video_card.h"

#include "runtime/event/data_event.h"
#include "runtime/host/browser.h"
#include "runtime/time/timer.h"

#include <QUrl>

namespace rillex::presentation {

static const QString watchAddress = u"https://www.youtube.com/watch?v="_s;
static constexpr quint32 ground = 0x1b222b;
static constexpr quint32 ink = 0xffffff;
static constexpr QSizeF largestCard(640, 360); // it is given the whole slide, texts and all
static constexpr double signRadius = 56;
static constexpr double labelSize = 24;
static constexpr double labelGap = 24;

SiteVideoCard::SiteVideoCard() : _sign(addChild(make<Sprite>()))
{
    Graphics& g = _sign->graphics();
    g.beginFill(ink);
    g.drawCircle(0, 0, signRadius);
    // The triangle belongs to the circle's fill; as a fill of its own, in the same colour, it
    // couldn't be told from the circle.
    g.moveTo(-0.3 * signRadius, -0.45 * signRadius);
    g.lineTo(0.5 * signRadius, 0);
    g.lineTo(-0.3 * signRadius, 0.45 * signRadius);
    g.endFill();

    auto* label = _sign->addChild(make<TextField>());
    label->setDefaultFormat({ .family = u"Roberto_Regular"_s, .size = labelSize, .color = ink });
    label->setSelectable(false);
    label->setAutoSize(AutoSize::Left);
    label->setText(u"Opens in the browser"_s);
    // The label's width follows from its text, so it is centred only after the text is set.
    label->move(std::round(-label->width() / 2), signRadius + labelGap);

    setChildrenAcceptPointer(false);
    setHandCursor(true);
    addEventListener(PointerEvent::Click, { this, &SiteVideoCard::open });
    // Sent later because the maker can add its listener only once the constructor has returned.
    callLater(0, { this, [this] { dispatch<DataEvent>(Ready); } });
}

QSizeF SiteVideoCard::cardIn(QSizeF size)
{
    return largestCard.boundedTo(size);
}

void SiteVideoCard::setSize(int width, int height)
{
    // In 1000 by 500 the card is 640 by 360 and starts at 180, 70. In 500 by 400 it is 500 by 360.
    const QSizeF card = cardIn(QSizeF(width, height));
    graphics().redraw([&](Graphics& g) {
        g.beginFill(ground);
        g.drawRect((width - card.width()) / 2, (height - card.height()) / 2, card.width(), card.height());
        g.endFill();
    });
    _sign->move(width / 2, height / 2);
}

void SiteVideoCard::open(Event& click)
{
    click.stopPropagation(); // it is no step of the slide
    openInBrowser(watchAddress + QString::fromLatin1(QUrl::toPercentEncoding(_identifier)));
}

} // namespace rillex::presentation
