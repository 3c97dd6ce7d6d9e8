/*
 * Builds the gallery page for text: faces, sizes, spacing, alignment, HTML, fitting, transforms
 * and scripts. fillTextPage opens a Sheet and fills its cards in two ways, with single lines from
 * label, which take the size of their text, and with wrapped blocks of a fixed width from
 * addBlock. Positions subtract TextField::margin throughout, so that the letters and not the edge
 * of the field line up with the content's origin.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"

namespace rillex::gallery {

static const QString sentence = u"The upper tank is full, and the motor has been switched off. It ran for forty minutes and used one unit."_s;

static TextField* addBlock(Sprite& card, double x, double width, const QString& text, const TextFormat& format)
{
    TextField* field = card.addChild(make<TextField>());
    // The caller's format is merged last, so what it sets wins over the family, size and colour
    // given here, and what it leaves out keeps them.
    field->setDefaultFormat(field->defaultFormat().with({ .family = u"Roberto_Regular"_s, .size = 13, .color = colors::ink }).with(format));
    field->setWraps(true);
    field->setMultiline(true);
    field->setWidth(width);
    field->setHeight(104);
    field->setText(text);
    field->move(x - TextField::margin, -TextField::margin);
    return field;
}

static void showFaces(Sprite& card)
{
    double y = 0;
    for (const auto& [name, family] :
        { std::pair(u"Regular"_s, u"Roberto_Regular"_s), std::pair(u"Medium"_s, u"Roberto_Medium"_s), std::pair(u"Bold"_s, u"Roberto_Bold"_s) }) {
        card.addChild(label(name, 26, colors::ink, family))->move(-TextField::margin, y - 4);
        y += 34;
    }
}

static void showSizes(Sprite& card)
{
    double x = 0;
    for (const double size : { 8, 10, 12, 14, 18, 24, 32, 44, 58 }) {
        const auto field = card.addChild(label(u"Aq"_s, size));
        const LineMetrics metrics = field->lineMetrics(0);
        // The first line starts a margin below the field's top, and its baseline lies the ascent
        // below that. Taking both from 70 puts the baseline of each size on the line drawn at 70.
        field->move(x - TextField::margin, 70 - metrics.ascent - TextField::margin);
        // The next sample starts after the measured width of this one, since the widths grow with
        // the size.
        x += field->textWidth() + 10;
    }
    card.graphics().setLine({ .width = 1, .paint = SolidPaint { colors::orange }, .pixelSnapping = true });
    card.graphics().moveTo(0, 70);
    card.graphics().lineTo(448, 70);
}

static void showSpacing(Sprite& card)
{
    double y = 0;
    for (const double spacing : { -0.5, 0.0, 2.0, 5.0 }) {
        const auto field = card.addChild(label(u"Water level"_s, 15));
        // label has no parameter for spacing, so it is set on the finished text.
        field->setFormat({ .letterSpacing = spacing });
        field->move(-TextField::margin, y);
        y += 25;
    }
}

static void showHtml(Sprite& card)
{
    // The block starts without text or format of its own; setHtml supplies the content. The nbsp
    // in it keeps the number and its percent sign on one line.
    TextField* field = addBlock(card, 0, 200, {}, {});
    field->setHtml(u"Level <b>84&nbsp;%</b>, <i>rising</i><br><font color='#2f9fd8' size='20'>2,450</font> litres<br>"
                   "<u>Underlined</u> &amp; <a href='event:tank'>linked</a><p align='right'>on the right</p>"_s);
}

// The largest size at which each text fits the width.
static void showFitting(Sprite& card)
{
    double y = 0;
    for (const QString& text : { u"Tank"_s, u"Upper tank"_s, u"Upper tank of the north wing"_s }) {
        TextFormat format { .family = u"Roberto_Medium"_s, .color = colors::deepWater };
        // The text is measured in the same family in which the label shows it; with another one
        // the size found would not fit.
        const double size = fitFontSize(text, TextFormat::standard().with(format), 200, 30, 8);
        // family is optional, and may be read here because it was set two lines above.
        const auto field = card.addChild(label(text, size, colors::deepWater, *format.family));
        field->move(-TextField::margin, y - TextField::margin);
        y += field->textHeight() + 2;
    }
    // The frame is 200 wide, the width that was asked for, so one can see how closely each text
    // fills it.
    card.graphics().setLine({ .width = 1, .paint = SolidPaint { colors::line }, .pixelSnapping = true });
    card.graphics().drawRect(0, 0, 200, 100);
}

static void showTurned(Sprite& card)
{
    for (int i = 0; i < 5; ++i) {
        const auto field = card.addChild(label(u"Water"_s, 16, i % 2 ? colors::water : colors::deepWater, u"Roberto_Bold"_s));
        // Read from right to left: the label moves 30 away from the pivot, centred on its height,
        // then turns, then the pivot goes to (10, 90). Negative angles turn upwards, so the five
        // words fan out from level to upright, 22.5 degrees apart.
        field->setMatrix(QTransform().translate(10, 90).rotate(-i * 22.5).translate(30, -field->height() / 2));
    }
    const auto large = card.addChild(label(u"W"_s, 18, colors::orange, u"Roberto_Bold"_s));
    // Size 18 at a scale of 5 is as large as size 90.
    large->setScale(5);
    large->move(96, -10);
}

void fillTextPage(Stage& stage)
{
    Sheet* sheet = Sheet::open(stage, u"Text"_s);
    constexpr double height = 100;
    showFaces(*sheet->addCard(u"Faces"_s, 1, height));
    showSizes(*sheet->addCard(u"Sizes on one baseline"_s, 2, height));
    showSpacing(*sheet->addCard(u"Letter spacing"_s, 1, height));

    // The four cards differ in alignment alone; the text and the rest of the format are the same,
    // so they can be compared side by side.
    for (const auto& [caption, align] : { std::pair(u"Left"_s, TextAlign::Left), std::pair(u"Centred"_s, TextAlign::Center),
             std::pair(u"Right"_s, TextAlign::Right), std::pair(u"Justified"_s, TextAlign::Justify) })
        addBlock(*sheet->addCard(caption, 1, height), 0, 200, sentence, { .align = align });

    addBlock(*sheet->addCard(u"Leading"_s, 1, height), 0, 200, sentence, { .leading = 8 });
    showHtml(*sheet->addCard(u"HTML for labels"_s, 1, height));
    showFitting(*sheet->addCard(u"Fitted into a width"_s, 1, height));
    showTurned(*sheet->addCard(u"Turned and scaled"_s, 1, height));

    // Russian, Greek and Arabic. The last one runs from right to left and joins its letters.
    addBlock(*sheet->addCard(u"Other scripts"_s, 2, height), 0, 448, u"Резервуар полон.\nΗ δεξαμενή είναι γεμάτη.\nالخزان ممتلئ"_s, { .size = 16 });
    TextField* selected = addBlock(*sheet->addCard(u"Selectable: drag over it, or press twice"_s, 2, height), 0, 448, sentence, { .size = 16 });
    selected->setSelectable(true);
}

} // namespace rillex::gallery
