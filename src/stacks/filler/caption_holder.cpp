/*
 * Writes a caption into the clip that a design provides for it. The constructor reads what the
 * designer left there, a colour key in a name or the colour of a sample text, and empties the
 * clip. createTextField() then works out the colours, fits the text, adds the carousel word, the
 * ending and the line through the text, and moves the fields to their vertical place. The colour
 * functions share one order: what the clip says comes before what the design's XML says, and
 * numbered colours are looked up in the theme.
 */
#include "stacks/filler/caption_holder.h"

#include "runtime/display/shape.h"
#include "runtime/paint/contrast.h"
#include "stacks/filler/caption_text.h"
#include "stacks/model/stack_data.h"

namespace rillex::stacks {

namespace {

const QString highlight = u"highlight"_s;
const QString onHolderText = u"onHolderText"_s;
const QString innerStresses = u"innerTextHColor"_s;

TextFormat formatOf(const Xml& design, const StackLook& look)
{
    const QString kind = getTextType(design);
    // A design without a text type is written in the font of titles.
    const Xml font = look.xmlFontStyle.child(kind.isEmpty() ? u"titletext"_s : kind);
    const QString family = font.attribute(u"fontFamily"_s);
    const QString weight = font.attribute(u"fontStyle"_s);
    const QString align = design.attribute(u"textHAlign"_s);
    return TextFormat::standard().with({
        .family = family.isEmpty() ? u"PT Sans"_s : family,
        .bold = weight == u"bold" || weight == u"bolditalic",
        .italic = weight == u"italic" || weight == u"bolditalic",
        .align = align.isEmpty() ? TextAlign::Center : textAlign(align),
    });
}

// A designer's text can be read on its ground, and so can what is about as light. Where all holders are light, only titles have that.
quint32 stressAsLightAs(quint32 color, const StackLook& look)
{
    // This split keeps empty parts, so the list has at least one item and min_element() below
    // always finds something. The title's colours are merely added if there are some.
    QStringList stresses = look.theme.child(onHolderText).attribute(innerStresses).split(u',');
    stresses += look.theme.child(u"title"_s).attribute(u"highlightColor"_s).split(u',', Qt::SkipEmptyParts);
    // The least contrast to the designer's colour means the most similar lightness, so this stress
    // can be read wherever that colour can.
    return toColor(*std::ranges::min_element(stresses, {}, [color](const QString& stress) { return contrastOf(color, toColor(stress)); }));
}

// A text that can't be read there either lies on a shape.
quint32 stressOn(quint32 ground, quint32 stress, quint32 ink)
{
    // The text's own colour replaces the stress only if that helps. If neither can be read on the
    // ground, the stress stays.
    return contrastOf(stress, ground) < contrastForLargeTexts && contrastOf(ink, ground) >= contrastForLargeTexts ? ink : stress;
}

quint32 carouselColorOn(quint32 ground, quint32 stress)
{
    constexpr quint32 red = 0xff0000;
    return contrastOf(red, ground) >= contrastForLargeTexts ? red : stress;
}

Ref<TextField> createField(const QString& name, QSizeF box, const TextFormat& format)
{
    const auto field = make<TextField>();
    field->setName(name);
    field->setSelectable(false);
    field->setWraps(true);
    field->setWidth(box.width());
    field->setHeight(box.height());
    field->setDefaultFormat(format);
    return field;
}

double topOf(const Xml& design, double textHeight)
{
    const QString align = design.attribute(u"textVAlign"_s);
    // Negative if the text is taller than its box: it then begins above the box when aligned to
    // the middle or bottom, while one aligned to the top begins at 0.
    const double rest = design.number(PROP_H) - textHeight - captionPadding;
    if (align == u"middle")
        return rest / 2;
    return align == u"bottom" ? rest : 0;
}

} // namespace

// The holder may be null, for a design without a place for this caption. Otherwise texts are
// written into its first child if that is a Sprite, else into the holder itself.
CaptionHolder::CaptionHolder(Sprite* holder) : _holder(holder), _room(holder)
{
    if (!holder)
        return;
    holder->setChildrenAcceptPointer(false);
    DisplayObject* item = holder->childAt(0);
    // In "title_color2_1", "title" is the kind, "color2" the reference to a colour and "1" says
    // that the text lies on a holder.
    if (item && item->name().contains(u'_'))
        _key = item->name().split(u'_');
    auto* container = as<Sprite>(item);
    if (!container) {
        holder->removeChild(item);
        return;
    }

    // The sample's colour has to be read before the children are removed. A colour key goes before
    // it.
    if (const auto* sample = as<TextField>(container->childAt(0)); sample && !hasColorKey())
        _designersColor = sample->shownColor();
    container->removeChildren();
    _room = container;
}

void CaptionHolder::setVisible(bool visible) const
{
    if (!_holder)
        return;
    _holder->setVisible(visible);
    slotClip()->setVisible(visible);
}

bool CaptionHolder::isOnHolder(const Xml& design) const
{
    return hasColorKey() ? _key.value(2) == u"1" : design.flag(u"onHolder"_s);
}

QString CaptionHolder::colorReferenceOf(const Caption& caption) const
{
    return hasColorKey() ? _key.value(1) : caption.design.attribute(u"color"_s);
}

// A colour slot of -1 means that the caption has chosen none, so the number in the reference
// counts.
int CaptionHolder::colorNumberOf(const Caption& caption) const
{
    return caption.colorSlot == -1 ? colorNumberIn(colorReferenceOf(caption)) : caption.colorSlot;
}

// The first that applies decides: the designer's own colour, the background, a colour written in
// the design, the theme's colour for texts on holders, then the theme's colour for this kind of
// text.
quint32 CaptionHolder::colorOf(const Caption& caption, const StackLook& look) const
{
    const QString reference = colorReferenceOf(caption);
    if (_designersColor)
        return *_designersColor;
    // Has to come before the next test. That one heeds case, so "bgColor" doesn't contain "color"
    // and would be taken for a colour value.
    if (reference == u"bgColor")
        return look.background();
    if (!reference.contains(u"color"))
        return toColor(caption.design.attribute(u"color"_s));

    const int number = colorNumberOf(caption);
    if (isOnHolder(caption.design))
        return look.listColor(onHolderText, u"innerColor"_s, number);
    const QString kind = hasColorKey() ? _key.first() : caption.design.attribute(u"type"_s);
    // The theme calls the list of an "item" by its plural, and keeps the text colour of a
    // highlight under a name of its own.
    return look.listColor(kind == u"item" ? u"items"_s : kind, kind == highlight ? u"textColor"_s : u"color"_s, number);
}

// Off a holder the ground is known, so the theme's stress is tested against it. On a holder with a
// designer's colour, that colour is the only hint of how light the shape is.
quint32 CaptionHolder::highlightColorOf(const Caption& caption, const StackLook& look) const
{
    const QString kind = caption.design.attribute(u"type"_s);
    if (!isOnHolder(caption.design))
        return stressOn(
            look.ground(), look.listColor(kind, kind == highlight ? u"textHighlightColor"_s : u"highlightColor"_s), colorOf(caption, look));
    return _designersColor ? stressAsLightAs(*_designersColor, look) : look.listColor(onHolderText, innerStresses, colorNumberOf(caption));
}

void CaptionHolder::removeWritten()
{
    for (DisplayObject* written : std::initializer_list<DisplayObject*> { _text.get(), _carousel.get(), _ending.get(), _line.get() }) {
        if (written)
            written->removeFromParent();
    }
    // createTextField() tests these to learn which parts this caption has, so none may remain from
    // the one before.
    _text = _carousel = _ending = nullptr;
    _line = nullptr;
}

void CaptionHolder::createTextField(const Caption& caption, const StackLook& look)
{
    const Xml& design = caption.design;
    const quint32 color = colorOf(caption, look);
    const QSizeF box(design.number(PROP_W), design.number(PROP_H));
    removeWritten();

    TextFormat format = formatOf(design, look).with({ .size = caption.fontSize, .color = color });
    if (caption.hasExtras && !carouselWordsOf(design).isEmpty()) // else what follows the text would hang beside it
        format.align = TextAlign::Left;
    const auto field = createField(u"text"_s, box, format);
    // At index 0 the text lies below whatever else the container holds.
    _text = _room->addChildAt(field, 0);
    field->setText(caption.fittedText);
    // The size is measured on the field with its text in it. It has to be set before addExtras(),
    // since the followers take over this format.
    field->setDefaultFormat(field->defaultFormat().with({ .size = getFontSizeFitToHeight(*field, box, caption.hasExtras ? Fit::Box : Fit::Height) }));
    const quint32 highlightColor = highlightColorOf(caption, look);
    applyHighLightDisplay(*field, caption.text, highlightColor);
    if (caption.hasExtras)
        addExtras(design, isOnHolder(design) ? highlightColor : carouselColorOn(look.ground(), highlightColor));

    if (_carousel) {
        // The place is found with the longest word, and the first word is shown after that. So the
        // carousel stays where it is when longer words come.
        placeBehind(*_carousel.get(), *field);
        showCarouselWord(carouselWordsOf(design).first());
    }

    QList<TextField*> written { field.get(), _carousel.get(), _ending.get() };
    written.removeAll(nullptr);
    double height = 0; // what follows stands on the text's last line, or begins a new one
    for (TextField* part : std::as_const(written)) {
        // With the text ending at 30 and a carousel that begins at 30 and is 20 high, the whole is
        // 50 high. A carousel on the last line adds nothing.
        height = std::max(height, part->y() + part->textHeight());
        if (part != _carousel.get())
            look.applyEffects(*part, color, getTextType(design), Effects::AlsoWhereOwn);
    }
    const double top = topOf(design, height);
    // All parts move by the same distance, which keeps the followers in their place behind the
    // text.
    for (TextField* part : std::as_const(written))
        part->setY(part->y() + top);
    // Comes last, because the line isn't among the parts that were moved and has to be drawn for
    // the text's final place.
    if (caption.hasExtras)
        strikeOut(design, color);
}

// --- What follows the text, and the line through it

TextField* CaptionHolder::addFollower(const QString& name, const QString& text, const TextFormat& format)
{
    // Later formats win: a follower looks like the text, but starts at the left and has whatever
    // the caller asks for.
    const TextFormat own = _text->defaultFormat().with({ .align = TextAlign::Left }).with(format);
    TextField* field = _holder->addChild(createField(name, { _text->width(), _text->height() }, own));
    field->setText(text);
    return field;
}

// The carousel begins with its longest word: that one decides whether it fits behind the text.
void CaptionHolder::addExtras(const Xml& design, quint32 color)
{
    const QStringList words = carouselWordsOf(design);
    // The ending belongs to the carousel: without carousel words it isn't written either.
    if (words.isEmpty())
        return;
    const QString longest
        = *std::max_element(words.cbegin(), words.cend(), [](const auto& one, const auto& other) { return one.size() < other.size(); });
    // The carousel is neither bold nor italic whatever the text is, while the ending takes the
    // text's style as it is.
    _carousel = addFollower(u"caroselTxt"_s, longest, { .color = color, .bold = false, .italic = false });
    if (const QString ending = design.attribute(PROP_ENDING_TEXT); !ending.isEmpty())
        _ending = addFollower(u"endingTxt"_s, ending, {});
}

void CaptionHolder::strikeOut(const Xml& design, quint32 color)
{
    const QStringList range = design.attribute(PROP_STRIKE_THROUGH).split(u',');
    // "3,7" gives a line. A missing range, a single number or two equal ones give none.
    if (range.size() < 2 || toInteger(range[0]) == toInteger(range[1]))
        return;
    Shape* line = _holder->addChild(make<Shape>());
    drawStrikeThrew(*_text.get(), toInteger(range[0]), toInteger(range[1]), color, line->graphics());
    _line = line;
}

// Needs a carousel. The ending is placed anew with each word, as the words differ in width.
void CaptionHolder::showCarouselWord(const QString& word) const
{
    _carousel->setText(word);
    if (_ending)
        placeBehind(*_ending.get(), *_carousel.get());
}

} // namespace rillex::stacks
