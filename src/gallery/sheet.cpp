/*
 * Lays out a gallery page: a title and framed cards in rows, scaled to the device and scrolled by
 * wheel or drag. open puts a Sheet on the stage and connects it to resizing, wheel and presses.
 * Each added card is stored in _cards with its full size and followed by arrange, which works out
 * scale, columns, rows and the total _height. scrollRange derives from _height how far the page
 * may move, and both scroll and grip keep to it.
 */
#include "gallery/sheet.h"

#include "runtime/display/device.h"
#include "runtime/display/stage.h"

namespace rillex::gallery {

static constexpr double margin = 24;
static constexpr double padding = 16;
static constexpr double titleHeight = 72;
static constexpr double captionHeight = 24;
// Contents are 48 apart, of which each frame takes 16 for its padding, so 16 remain between the
// frames.
static constexpr double between = Sheet::gap - 2 * padding; // the frames of two cards

Ref<TextField> label(const QString& text, double size, quint32 color, const QString& family)
{
    const auto field = make<TextField>();
    field->setDefaultFormat(field->defaultFormat().with({ .family = family, .size = size, .color = color }));
    field->setSelectable(false);
    field->setAcceptsPointer(false);
    field->setAutoSize(AutoSize::Left);
    field->setText(text);
    return field;
}

// The sheet has to be on the stage before cards are added, since arrange does nothing without one.
Sheet* Sheet::open(Stage& stage, const QString& title)
{
    stage.setBackground(colors::ground);
    Sheet* sheet = stage.addChild(make<Sheet>(title));
    stage.addEventListener(Event::Resize, { sheet, &Sheet::arrange });
    stage.addEventListener(PointerEvent::Wheel, { sheet, &Sheet::scroll });
    stage.addEventListener(PointerEvent::Down, { sheet, &Sheet::grip });
    return sheet;
}

Sheet::Sheet(const QString& title) : _sheet(addChild(make<Sprite>()))
{
    _sheet->addChild(label(title, 28, colors::ink, u"Roberto_Bold"_s))->move(margin - TextField::margin, 20);
}

Sprite* Sheet::addCard(const QString& caption, int columns, double height)
{
    // The size includes the caption and the padding: one column and a height of 100 give a frame
    // of 232 by 156.
    const QSizeF size(widthOf(columns) + 2 * padding, height + captionHeight + 2 * padding);
    Sprite* frame = _sheet->addChild(make<Sprite>());
    // A press on the bare frame thus goes through to the stage, where grip takes it as the start
    // of a drag.
    frame->setAcceptsPointer(false);
    frame->setFilters({ ShadowFilter { .distance = 1, .angle = 90, .alpha = 0.16, .blurX = 6, .blurY = 6, .quality = 2 } });
    frame->addChild(label(caption, 13, colors::faint))->move(padding - TextField::margin, padding - 6);
    Sprite* content = frame->addChild(make<Sprite>());
    content->move(padding, padding + captionHeight);

    _cards.append({ frame, size });
    arrange();
    return content;
}

Sprite* Sheet::addPixelCard(const QString& caption, int columns, double height)
{
    Sprite* content = addCard(caption, columns, height);
    _cards.last().pixels = content;
    // addCard has arranged the cards before pixels was set, so the content gets its matrix in this
    // second pass.
    arrange();
    return content;
}

// As large as the device's pixels are fine and never below 1, but with room for two columns.
double Sheet::scaleOn(const Stage& stage)
{
    // Two columns need 48 + 400 + 48 + 32 = 528 units. At 320 dpi the scale would be 2, but a
    // stage 792 wide allows just 1.5, and one of 396 brings it down to 0.75.
    constexpr double narrowest = 2 * margin + 2 * column + gap + 2 * padding;
    return std::min(std::max(1.0, Device::current().dpi / 160), stage.width() / narrowest);
}

int Sheet::columnsOn(const Stage& stage)
{
    // n columns take 248 * n + 32 units with margins and padding. A width of 1280 at scale 1 gives
    // 1248 / 248, so 5 columns.
    return std::max(1, int((stage.width() / scaleOn(stage) - 2 * margin + between) / (column + gap)));
}

double Sheet::fitting(const Card& card, double width)
{
    return std::min(1.0, width / card.size.width());
}

QList<const Sheet::Card*> Sheet::takeRow(QList<const Card*>& cards, double width)
{
    QList<const Card*> row;
    double room = width;
    // Goes through the cards in order, takes those that still fit and leaves the others waiting.
    // With room for one more column, a card of two is passed over and a later one of one column
    // moves up. The half unit allows for rounding.
    cards.removeIf([&](const Card* card) {
        const double needed = card->size.width() * fitting(*card, width);
        if (needed > room + 0.5)
            return false;
        row.append(card);
        room -= needed + between;
        return true;
    });
    return row;
}

void Sheet::arrange()
{
    if (!stage())
        return;
    const double width = widthOf(columnsOn(*stage())) + 2 * padding;
    QList<const Card*> waiting;
    // The pointers lead into _cards, so the list must not change until the rows are done.
    for (const Card& card : std::as_const(_cards))
        waiting.append(&card);
    double top = titleHeight;
    while (!waiting.isEmpty()) {
        // No card needs more than the full width after fitting, so a row gets at least one card
        // and the loop comes to an end.
        const QList<const Card*> row = takeRow(waiting, width);
        double left = margin;
        double height = 0;
        for (const Card* card : row)
            height = std::max(height, card->size.height() * fitting(*card, width));
        for (const Card* card : row) {
            const double scale = fitting(*card, width);
            card->frame->setScale(scale);
            card->frame->move(left, top);
            // The background is drawn here because the height of the row is known only now. It is
            // divided by the scale since the frame shrinks its own drawing: for a row 78 high, a
            // frame at 0.5 draws 156.
            card->frame->graphics().redraw([&](Graphics& g) {
                g.beginFill(0xffffff);
                g.drawRoundRect(0, 0, card->size.width(), height / scale, 6);
                g.endFill();
            });
            left += card->size.width() * scale + between;
        }
        top += height + between;
    }

    const double scale = scaleOn(*stage());
    // After the last row there is a gap too many, which gives way to the bottom margin.
    _height = (top - between + margin) * scale;
    _sheet->setScale(scale);
    // When the page has become shorter or the stage higher, the old position could lie beyond the
    // end, so it is limited again. _height must be set by then, as scrollRange reads it.
    _sheet->move((stage()->width() - (width + 2 * margin) * scale) / 2, std::max(_sheet->y(), scrollRange().top()));
    for (const Card& card : std::as_const(_cards)) {
        if (!card.pixels)
            continue;
        // Needs the final scale and position of the sheet, hence the separate loop. The corner is
        // rounded to a whole pixel.
        const QPoint corner = card.frame->toStage({ padding, padding + captionHeight }).toPoint();
        const double fitting = card.frame->scaleX(); // a card that is wider than the screen shrinks with all that it holds
        // The inverse of the frame's world matrix cancels the scales above the content, so just
        // the fitting and the rounded corner remain.
        card.pixels->setMatrix(QTransform(fitting, 0, 0, fitting, corner.x(), corner.y()) * card.frame->worldMatrix().inverted());
    }
}

QRectF Sheet::scrollRange() const
{
    const double hidden = std::max(0.0, _height - stage()->height());
    // A range without width, so a drag moves the sheet up and down but not sideways. A page of 900
    // on a stage of 600 may go from -300 to 0; one that fits stays at 0.
    return { _sheet->x(), -hidden, 0, hidden };
}

void Sheet::scroll(PointerEvent& event)
{
    constexpr double step = 48;
    _sheet->setY(std::clamp(_sheet->y() + event.delta * step, scrollRange().top(), 0.0));
}

void Sheet::grip(PointerEvent& event)
{
    if (event.target() == stage()) // nothing on a card
        _sheet->startDrag(false, scrollRange());
}

} // namespace rillex::gallery
