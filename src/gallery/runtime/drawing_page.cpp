/*
 * Builds the gallery page for drawing, with one card for each topic. fillDrawingPage opens a
 * Sheet, asks it for cards and passes the content sprite of a card to a show function, which draws
 * into its Graphics or adds children to it. Content starts at (0, 0) and is 200 units wide for one
 * column, 448 for two and 944 for four; the coordinates below are chosen for those widths and a
 * height of 100. The drop from drawDrop is the motif that several cards share. The cards are drawn
 * once, but Spotlight keeps itself moving with one tween after another.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "runtime/display/renderer.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"
#include "runtime/time/tween.h"

namespace rillex::gallery {

// The outline starts at the tip, in the middle of the box, and runs clockwise round the belly. It
// is taller than size: with control points at 1.24 the lowest point lies at 0.72 * 0.25 + 1.24 *
// 0.75 = 1.11, so a drop of 60 reaches about 67 down and spans 6 to 54 across.
static void drawDrop(Graphics& graphics, double x, double y, double size, const Paint& paint)
{
    graphics.beginFill(paint);
    graphics.moveTo(x + size * 0.5, y);
    graphics.cubicCurveTo(x + size * 0.62, y + size * 0.28, x + size * 0.9, y + size * 0.48, x + size * 0.9, y + size * 0.72);
    graphics.cubicCurveTo(x + size * 0.9, y + size * 1.24, x + size * 0.1, y + size * 1.24, x + size * 0.1, y + size * 0.72);
    graphics.cubicCurveTo(x + size * 0.1, y + size * 0.48, x + size * 0.38, y + size * 0.28, x + size * 0.5, y);
    graphics.endFill();
}

static Ref<Shape> drop(double size, quint32 color = colors::water)
{
    auto shape = make<Shape>();
    drawDrop(shape->graphics(), 0, 0, size, SolidPaint { color });
    return shape;
}

// The colours run over the box, which need not be the shape that gets filled. Where the shape is
// larger than the box, the spread decides what the rest looks like.
static GradientPaint gradient(GradientPaint::Kind kind, const QRectF& box, GradientPaint::Spread spread = GradientPaint::Spread::Pad)
{
    return { .kind = kind, .stops = { { colors::water, 1, 0 }, { colors::orange, 1, 1 } }, .matrix = GradientPaint::fit(box), .spread = spread };
}

static void showFills(Sprite& card)
{
    Graphics& graphics = card.graphics();
    graphics.setLine(2, colors::deepWater);
    graphics.beginFill(0xbfe3f5);
    graphics.drawRect(1, 1, 56, 40);
    graphics.drawRoundRect(72, 1, 56, 40, 10);
    graphics.drawRoundRect(143, 1, 56, 40, { .topLeft = 20, .bottomRight = 20 });
    graphics.drawCircle(29, 77, 21);
    graphics.drawEllipse(72, 60, 56, 34);
    graphics.endFill();
    // The drop shares this Graphics, and without this call it would get the outline of the other
    // shapes too.
    graphics.setNoLine();
    drawDrop(graphics, 150, 54, 42, SolidPaint { colors::water });
}

// Both contours count together: where they overlap there is a hole.
static void showEvenOdd(Sprite& card)
{
    Graphics& graphics = card.graphics();
    graphics.beginFill(colors::orange);
    graphics.drawCircle(48, 49, 46);
    graphics.drawCircle(48, 49, 26);
    graphics.endFill();

    graphics.beginFill(colors::deepWater);
    constexpr double radius = 48;
    for (int corner = 0; corner < 5; ++corner) {
        // Each step goes two fifths of a turn, 144 degrees, so the path skips a corner and crosses
        // itself into a star. It starts at -90 degrees, which is the top: (150, 4). The pentagon
        // in the middle is enclosed twice and stays empty.
        const double angle = corner * 2 * 2 * M_PI / 5 - M_PI / 2;
        const QPointF point(150 + radius * std::cos(angle), 52 + radius * std::sin(angle));
        if (corner == 0)
            graphics.moveTo(point.x(), point.y());
        else
            graphics.lineTo(point.x(), point.y());
    }
    // Four lines join the five corners; the edge back to the first one is left to the fill.
    graphics.endFill();
}

static void showLines(Sprite& card)
{
    using Caps = LineStyle::Caps;
    using Joints = LineStyle::Joints;
    Graphics& graphics = card.graphics();
    double x = 10;
    for (const auto& [caps, joints] :
        { std::pair(Caps::Round, Joints::Round), std::pair(Caps::None, Joints::Miter), std::pair(Caps::Square, Joints::Bevel) }) {
        // The angles start at x = 10, 78 and 146 and are 44 wide, which leaves room for the thick
        // ends within 200.
        graphics.setLine({ .width = 12, .paint = SolidPaint { colors::water }, .caps = caps, .joints = joints });
        graphics.moveTo(x, 46);
        graphics.lineTo(x + 22, 10);
        graphics.lineTo(x + 44, 46);
        x += 68;
    }
    const double widths[] = { 0, 1, 2, 4 };
    for (int line = 0; line < 4; ++line) {
        graphics.setLine({ .width = widths[line], .paint = SolidPaint { colors::ink }, .pixelSnapping = true });
        graphics.moveTo(4, 66 + line * 10);
        graphics.lineTo(196, 66 + line * 10);
    }
}

static void showCurves(Sprite& card)
{
    Graphics& graphics = card.graphics();
    // The thin lines join the control points and are drawn first, so that the curve lies on top of
    // them.
    graphics.setLine(1, colors::line);
    graphics.moveTo(4, 44);
    graphics.lineTo(100, 0);
    graphics.lineTo(196, 44);
    graphics.setLine(4, colors::orange);
    graphics.moveTo(4, 44);
    graphics.curveTo(100, 0, 196, 44);

    graphics.setLine(1, colors::line);
    graphics.moveTo(4, 88);
    graphics.lineTo(60, 48);
    // A cubic curve has two control points, so its two handles are drawn apart, each from its own
    // end of the curve.
    graphics.moveTo(140, 102);
    graphics.lineTo(196, 62);
    // The box spans x from 4 to 196 like the curve, so the colours change along its whole length.
    graphics.setLine({ .width = 6, .paint = gradient(GradientPaint::Kind::Linear, { 4, 0, 192, 90 }) });
    graphics.moveTo(4, 88);
    graphics.cubicCurveTo(60, 48, 140, 102, 196, 62);
}

static void showGradients(Sprite& card)
{
    using enum GradientPaint::Spread;
    Graphics& graphics = card.graphics();
    double y = 0;
    for (const auto spread : { Pad, Reflect, Repeat }) {
        // The box covers x from 70 to 130 while the bar runs from 0 to 200, so the spread shows on
        // both sides.
        graphics.beginFill(gradient(GradientPaint::Kind::Linear, { 70, y, 60, 28 }, spread));
        graphics.drawRoundRect(0, y, 200, 28, 4);
        graphics.endFill();
        y += 35;
    }
    double x = 248;
    for (const double focus : { 0.0, 0.7 }) {
        GradientPaint radial = gradient(GradientPaint::Kind::Radial, { x, 0, 98, 98 });
        // This replaces the two stops from the helper, which still supplies the matrix for the
        // circle's box.
        radial.stops = { { 0xffffff, 1, 0 }, { colors::water, 1, 0.5 }, { colors::deepWater, 1, 1 } };
        radial.focalPoint = focus;
        graphics.beginFill(radial);
        graphics.drawCircle(x + 49, 49, 49);
        graphics.endFill();
        // The circles cover 248 to 346 and 350 to 448, and so end with the second column.
        x += 102;
    }
}

static void showPictures(Sprite& card)
{
    QImage tile(20, 20, QImage::Format_ARGB32_Premultiplied);
    tile.fill(0xffe4f3fa);
    // The drop is needed just for this call, and its Ref is gone at the end of the statement. The
    // shift by (3, 1) puts it at about 4 to 16 across in the tile of 20.
    drawInto(tile, *drop(14), QTransform::fromTranslate(3, 1));

    Graphics& graphics = card.graphics();
    graphics.beginFill(ImagePaint { tile, {}, true, false });
    graphics.drawRoundRect(0, 0, 92, 98, 8);
    graphics.endFill();
    // QTransform applies the last call first: the tile is enlarged to 44 units, turned, and then
    // moved to the corner of the second panel.
    graphics.beginFill(ImagePaint { tile, QTransform().translate(108, 0).rotate(30).scale(2.2, 2.2), true, true });
    graphics.drawRoundRect(108, 0, 92, 98, 8);
    graphics.endFill();
}

static void showFilters(Sprite& card)
{
    const QList<Filter> filters[] = {
        { ShadowFilter { .distance = 4, .alpha = 0.5, .blurX = 6, .blurY = 6, .quality = 2 } },
        { ShadowFilter { .distance = 6, .angle = 60, .alpha = 0.6, .blurX = 10, .blurY = 10, .quality = 2, .inner = true } },
        { GlowFilter { .color = colors::orange, .blurX = 12, .blurY = 12, .quality = 2 } },
        { BlurFilter { 8, 8, 3 } },
    };
    const QString names[] = { u"shadow"_s, u"inner shadow"_s, u"glow"_s, u"blur"_s };
    for (int i = 0; i < 4; ++i) {
        const auto shape = card.addChild(drop(60));
        // The drops start at 20, 136, 252 and 368. Half their size further on, at 50 + i * 116, is
        // the middle on which the names are centred.
        shape->move(20 + i * 116, 0);
        shape->setFilters(filters[i]);
        const auto name = card.addChild(label(names[i], 12, colors::faint));
        name->move(50 + i * 116 - name->width() / 2, 80);
    }
}

static void showColors(Sprite& card)
{
    const ColorTransform looks[]
        = { {}, ColorTransform::tint(colors::orange, 0.5), ColorTransform::solid(colors::orange), ColorTransform::fade(0.35) };
    for (int i = 0; i < 4; ++i) {
        const auto picture = card.addChild(make<Sprite>());
        picture->addChild(drop(44, colors::deepWater));
        picture->addChild(drop(22, 0xffffff))->move(11, 18);
        // Both drops hang in one sprite, so the colour transform set on it next covers them
        // together. The small one sits at 11 because 11 + 22 / 2 is the middle of the large one.
        picture->move(i * 52, 24);
        picture->setColorTransform(looks[i]);
    }
}

// A hole that wanders over stripes, back and forth.
class Spotlight : public Sprite {
public:
    Spotlight()
    {
        Shape* stripes = addChild(make<Shape>());
        for (int stripe = 0; stripe < 20; ++stripe) {
            stripes->graphics().beginFill(stripe % 2 ? colors::orange : colors::water);
            stripes->graphics().drawRect(stripe * 10, 0, 10, 98);
            stripes->graphics().endFill();
        }
        // _hole is already a child here, since its initializer runs before the constructor's body.
        // Its circle is drawn round (0, 0), so its position is its centre.
        _hole->graphics().beginFill(0);
        _hole->graphics().drawCircle(0, 0, 44);
        _hole->graphics().endFill();
        _hole->move(49, 49);
        stripes->setMask(_hole);
        // The movement waits for the stage; from then on the end of each tween calls wander again.
        addEventListener(Event::AddedToStage, { this, &Spotlight::wander });
    }

private:
    void wander()
    {
        // The turning points are 49 and 151, on either side of 100, so the present position tells
        // which way to go. With a radius of 44 the hole stays between 5 and 195.
        const double end = _hole->x() < 100 ? 151 : 49;
        tween(_hole, 2.5, { { u"x"_s, end } }, { .ease = ease::named(u"Sine.easeInOut"_s), .onComplete = { this, &Spotlight::wander } });
    }

    Shape* _hole = addChild(make<Shape>());
};

static void showPlaces(Sprite& card)
{
    for (int i = 0; i < 12; ++i) {
        const auto shape = card.addChild(drop(36));
        // Read from right to left: the tip, at (18, 0) in the drop, goes to (0, -50), then the
        // drop turns about the origin, then that origin moves to (100, 50). Twelve steps of 30
        // degrees close the circle with all tips 50 from its centre.
        shape->setMatrix(QTransform().translate(100, 50).rotate(i * 30).translate(-18, -50));
        shape->setAlpha(0.3 + i * 0.06);
    }
}

static void showEases(Sprite& card)
{
    const QString families[] = { u"Quad"_s, u"Cubic"_s, u"Quart"_s, u"Sine"_s, u"Expo"_s, u"Circ"_s, u"Back"_s, u"Elastic"_s, u"Bounce"_s };
    const std::pair<QString, quint32> directions[]
        = { { u".easeIn"_s, colors::water }, { u".easeOut"_s, colors::orange }, { u".easeInOut"_s, colors::ink } };
    const QSizeF size(64, 44);
    constexpr double top = 20; // some swing beyond their ends
    double x = 0;
    for (const QString& family : families) {
        Graphics& graphics = card.graphics();
        graphics.setLine({ .width = 1, .paint = SolidPaint { colors::line }, .pixelSnapping = true });
        graphics.drawRect(x, top, size.width(), size.height());
        for (const auto& [direction, color] : directions) {
            // The two parts are joined to a name such as "Quad.easeIn".
            const Ease ease = ease::named(family + direction);
            graphics.setLine(1.5, color);
            graphics.moveTo(x, top + size.height());
            // The limit is above 1 because fifty additions of 0.02 need not give exactly 1, and
            // the last point must not be lost. The height is taken as 1 - ease(part), since y
            // grows downwards.
            for (double part = 0.02; part < 1.01; part += 0.02)
                graphics.lineTo(x + part * size.width(), top + size.height() * (1 - ease(part)));
        }
        const auto name = card.addChild(label(family, 12, colors::faint));
        name->move(x + (size.width() - name->width()) / 2, 84);
        // Nine graphs, 110 apart and 64 wide, end at 8 * 110 + 64 = 944, the width of four
        // columns.
        x += 110;
    }
}

void fillDrawingPage(Stage& stage)
{
    Sheet* sheet = Sheet::open(stage, u"Drawing"_s);
    constexpr double height = 100;
    showFills(*sheet->addCard(u"Shapes"_s, 1, height));
    showEvenOdd(*sheet->addCard(u"One fill, several contours"_s, 1, height));
    showLines(*sheet->addCard(u"Lines, caps and joints"_s, 1, height));
    showCurves(*sheet->addCard(u"Curves"_s, 1, height));
    showGradients(*sheet->addCard(u"Gradients"_s, 2, height));
    showPictures(*sheet->addCard(u"Pictures as fills"_s, 1, height));
    // The sheet has been on the stage since open, so adding the Spotlight there sets it going.
    sheet->addCard(u"A moving mask"_s, 1, height)->addChild(make<Spotlight>());
    showFilters(*sheet->addCard(u"Filters"_s, 2, height));
    showColors(*sheet->addCard(u"One colour for a whole picture"_s, 1, height));
    showPlaces(*sheet->addCard(u"Turned and faded"_s, 1, height));
    showEases(*sheet->addCard(u"Eases: in, out, both"_s, 4, height));
}

} // namespace rillex::gallery
