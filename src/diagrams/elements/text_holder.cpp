/*
 * Shows one text or number of a diagram in a text field that it builds from the item's data.
 * setData creates the field and asks for the font; once that has loaded, draw sets the text, then
 * its style, then its place, since each step measures or formats what the one before has left. The
 * size in use is kept as newSize in the item's format, apart from the item's own size, so that a
 * diagram can shrink its texts with fittingSize and useSize and reDrawText can undo it. Numbers
 * can also count up, driven by one timer that first waits and then ticks.
 */
#include "diagrams/elements/text_holder.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/data/items.h"
#include "diagrams/data/texts.h"
#include "diagrams/elements/count_up.h"
#include "diagrams/loading/font_loader.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/theme/theme_colors.h"

#include <QTextBoundaryFinder>

#include <ranges>

namespace rillex::diagrams {

static const QString newSize = u"newSize"_s;
static const QString middle = u"middle"_s;
// Added to the measured height for each line: three lines measuring 60 need 66.
static constexpr double roomPerLine = 2;

static QString fontOf(const Xml& format)
{
    return attributeOr(format, PROP_TEXT_FONT, u"PT Sans"_s);
}

static QRectF lettersBoxIn(const TextField& field)
{
    // Starts at the full width and moves to the leftmost line start, so lines that begin at 40 and
    // 25 give 25. The result is in the holder's coordinates, not the field's.
    double left = field.width();
    for (int line = 0; line < field.lineCount(); ++line)
        left = std::min(left, field.lineMetrics(line).x);
    return { field.x() + left + TextField::margin, field.y() + TextField::margin, field.textWidth(), field.textHeight() };
}

// The theme's weight has the last word: without one a text is plain.
static TextFormat formatOf(const Xml& item, const Xml& format)
{
    constexpr double largestSize = 2000;
    const QString weight = item.attribute(u"fontWeight"_s);
    // The bold weight lets the format's italic flag add to it, and the italic weight lets the bold
    // flag do so. Under any weight other than these and the combined one, both flags are ignored.
    const bool isBoth = weight == u"bolditalic";
    return {
        .family = fontOf(format),
        .size = std::clamp(format.number(newSize, format.number(PROP_TEXT_SIZE)), 1.0, largestSize),
        .color = firstColorOf(format.attribute(PROP_TEXT_COLOR)),
        .bold = isBoth || weight == PROP_TEXT_BOLD || (weight == PROP_TEXT_ITALIC && format.flag(PROP_TEXT_BOLD)),
        .italic = isBoth || weight == PROP_TEXT_ITALIC || (weight == PROP_TEXT_BOLD && format.flag(PROP_TEXT_ITALIC)),
        .underline = format.flag(PROP_TEXT_UNDERLINE),
    };
}

TextHolder::TextHolder()
{
    addEventListener(PointerEvent::Click, { this, &TextHolder::startEdit });
    addEventListener(PointerEvent::UpOutside, { this, &TextHolder::releasedOutside });
    addEventListener(PointerEvent::DoubleClick, { this, &TextHolder::doubleClicked });
}

TextHolder::~TextHolder() = default;

// --- What the item says

Xml TextHolder::textFormat() const
{
    // Attributes set on this result land in the item itself, which is how newSize lasts from one
    // call to the next. Without a format the result is empty, and setData then makes no field.
    return textFormatsOf(data()).value(0);
}

bool TextHolder::isNumber() const
{
    return type() == STR_NUMBER;
}

QString TextHolder::prompt() const
{
    if (type() == STR_TITLE || type() == STR_SUB_TITLE || type() == STR_BODY || type() == STR_SECONDARY_TEXT)
        return STR_DEFAULT_TEXT;
    return type() == STR_HIGHLIGHT ? STR_DEFAULT_HIGHLIGHT_TEXT : QString();
}

bool TextHolder::isInsideHolder() const
{
    static const QStringList holders { STR_GRID, STR_MULTIPLEHOLDER, STR_TEXTHOLDER, STR_IMAGEHOLDER, STR_ICONHOLDER };
    return holders.contains(data().parent().attribute(PROP_TYPE));
}

bool TextHolder::isAlignedByFlow() const
{
    // Such texts take their alignment from flowAlignments, and what a caller asks for is
    // overruled.
    return type() != STR_HIGHLIGHT && diagramLayout.isEmpty() && diagramType == STR_LINEAR;
}

bool TextHolder::growsWithText() const
{
    const QString subType = data().attribute(PROP_SUB_TYPE);
    return data().flag(u"autoGrow"_s) && (subType == u"content" || subType == u"author");
}

// They are said for a diagram that runs across, and turn with it.
DiagramUtils::TextAlignments TextHolder::flowAlignments() const
{
    DiagramUtils::TextAlignments said { attributeOr(data(), PROP_TEXT_ALIGN, CENTER), attributeOr(data(), PROP_TEXT_VALIGN, middle) };
    // Inside a holder the item's own alignment stands, without the node order and without being
    // turned.
    if (isInsideHolder())
        return said;
    if (!diagramNodeOrder.isEmpty()) {
        // Where odd and even nodes have orders of their own, the node's order is picked first; the
        // item's entry in it then replaces both alignments.
        const QString order = boolAltrnative ? DiagramUtils::orderOfNode(diagramNodeOrder, nodeOf(data())) : diagramNodeOrder;
        const QStringList entry = DiagramUtils::getItemOrder(order, data().attribute(PROP_NODE_ITEM_ID));
        said = { entry.value(1), entry.value(2) };
    }
    return runsAcross(diagramSubType) ? said : DiagramUtils::getTextAlign(said.hAlign, said.vAlign);
}

// --- Drawing

void TextHolder::setData(const Xml& item)
{
    TextElement::setData(item);
    // The old field goes before the format is checked, so an item without one leaves _field null.
    // Other methods have to allow for that.
    removeChild(std::exchange(_field, nullptr));
    setChildrenAcceptPointer(!isNumber() && !item.flag(PROP_IS_MASK));
    setAcceptsDoubleClick(isNumber());
    Xml format = textFormat();
    if (!format)
        return;
    // A size that was shrunk earlier is kept when the same item is set again; only reDrawText goes
    // back to the item's own size.
    if (!format.hasAttribute(newSize))
        format.setAttribute(newSize, format.attribute(PROP_TEXT_SIZE));
    createField();
    drawWithFont(Distortion::Renew);
}

void TextHolder::createField()
{
    _field = make<TextField>();
    _field->setName(u"txt:0"_s);
    _field->setMaxLength(DiagramUtils::getMaxChars(data()));
    _field->setWraps(!isNumber());
    _field->addEventListener(FocusEvent::Out, { this, &TextHolder::endEdit });
    _field->addEventListener(Event::Change, { this, &TextHolder::textTyped });
    // A number that will count up starts out invisible during playback, or its final value would
    // show before the count. showCount brings it back.
    const bool countsUp = isNumber() && data().attribute(PROP_ALLOW_NUMBER_ANIMATION) != u"false" && data().attribute(PROP_ITEM_ID).isEmpty();
    if (countsUp && isAnimationPlaying && boolAnimation)
        _field->setAlpha(0);
    // A distorted text shows through its snapshot, so the field serves only as its source and is
    // not a child.
    if (!isDistorted())
        addChild(_field);
}

void TextHolder::reDrawText()
{
    if (!_field)
        return;
    Xml format = textFormat();
    // Drops whatever size useSize had set, so the text is drawn at its own size until the diagram
    // fits it again.
    format.setAttribute(newSize, format.attribute(PROP_TEXT_SIZE));
    drawWithFont(isAnimationPlaying ? Distortion::Keep : Distortion::Renew);
}

bool TextHolder::isFittedByDiagram() const
{
    // Captions and growing texts are left out because fitAndPlace shrinks them by itself.
    return _field && !isTextEdit && width() > 0 && height() > 0 && type() != STR_HIGHLIGHT && !growsWithText();
}

double TextHolder::fittingSize()
{
    constexpr double betweenTexts = 0.7; // where a picture fills the letters, their box reaches into the texts above and below
    const double own = textFormat().number(PROP_TEXT_SIZE);
    // The full text has to come back before measuring, or the shortened one would seem to fit at a
    // larger size.
    if (std::exchange(_isCut, false))
        showHighlightRuns();
    _field->setWidth(width());
    _field->setFormat({ .size = own });
    const auto sizeIn = [this](double height) { return DiagramUtils::getFontSize(*_field, width(), height, type(), 2 * TextField::margin); };
    // A mask of several lines is measured again with 70% of the height, so a box 100 high counts
    // as 70. The result never exceeds the item's own size: with 24 of its own and room for 30, it
    // stays 24.
    double size = sizeIn(height());
    if (data().flag(PROP_IS_MASK) && _field->lineCount() > 1)
        size = sizeIn(height() * betweenTexts);
    return std::min(own, size);
}

bool TextHolder::isShrunkToFit()
{
    return fittingSize() < textFormat().number(PROP_TEXT_SIZE);
}

bool TextHolder::isHardToRead()
{
    return fittingSize() * parent()->scaleX() < DiagramUtils::smallestFontSize; // in a scene, all is smaller
}

void TextHolder::useSize(double size)
{
    // Both sizes are compared because fittingSize changes the field's format but not newSize. Even
    // when they agree, the end must be left out anew, since measuring has restored the full text.
    if (textFormat().number(newSize) == size && _field->format().size == size)
        return leaveOutRest();
    textFormat().setAttribute(newSize, size);
    draw(isAnimationPlaying ? Distortion::Keep : Distortion::Renew);
}

void TextHolder::drawWithFont(Distortion distortion)
{
    // Drawing happens in the completion handler, so a caller must not count on a finished layout
    // when this returns.
    const auto loader = make<FontLoader>();
    _fontLoader = loader; // an earlier one goes, and tells nothing any more
    loader->addEventListener(EVENT_FONT_LOAD_COMPLETE, { this, [this, distortion](Event&) { draw(distortion); } });
    loader->loadFonts({ fontOf(textFormat()) });
}

void TextHolder::draw(Distortion distortion)
{
    // The font may arrive after setData has taken the field away.
    if (!_field)
        return;
    updateEditability();
    // During an edit the field holds what is being typed, and stored text must not overwrite it.
    if (!isTextEdit)
        setText();
    setTextStyle();
    setTextScale();
    if (distortion == Distortion::Renew || !snapshot())
        showDistortion(_field);
}

void TextHolder::setText()
{
    if (_field)
        showText(textFormat().text());
}

void TextHolder::showText(const QString& text)
{
    // A number gets its affixes here: "$", "50" and "M" show as "$50M". Capitals are applied only
    // to what the field shows, and strEditText keeps the typed case.
    strEditText = isNumber() ? data().attribute(PROP_PREFIX) + text + data().attribute(PROP_SUFFIX) : text;
    if (strEditText.isEmpty() && showsPrompt && !isAnimationPlaying)
        strEditText = prompt();
    _field->setText(data().flag(PROP_ALL_CAPS) ? strEditText.toUpper() : strEditText);
}

QString TextHolder::chooseHAlign(const QString& asked) const
{
    // The order matters: this rule for numbers overrides everything. A requested alignment counts
    // only for captions or inside a layout; after that come the flow and finally the item's own
    // attribute.
    if (isNumber() && diagramType == STR_LINEAR && runsDown(diagramSubType) && !isInsideHolder())
        return LEFT;
    if (!asked.isEmpty() && (type() == STR_HIGHLIGHT || !diagramLayout.isEmpty()))
        return asked;
    return isAlignedByFlow() ? flowAlignments().hAlign : attributeOr(data(), PROP_TEXT_ALIGN, CENTER);
}

void TextHolder::setTextStyle(const QString& hAlign)
{
    if (!_field)
        return;
    _hAlign = chooseHAlign(hAlign);
    TextFormat format = formatOf(data(), textFormat());
    format.align = textAlign(hAlign.isEmpty() ? _hAlign : hAlign);
    _field->setDefaultFormat(format);
    // A text being edited is formatted as a whole, because its markers must stay visible.
    // Otherwise showHighlightRuns sets the text again and turns them into colour.
    if (isNumber() || isTextEdit)
        _field->setFormat(format);
    else
        showHighlightRuns();
    _field->setFilters(themeFilters(DiagramUtils::getTextType(data()), format.color == 0xFFFFFFu));
}

void TextHolder::showHighlightRuns()
{
    // Taken from strEditText because the field no longer holds the markers once they have been
    // shown as colour.
    const QString text = data().flag(PROP_ALL_CAPS) ? strEditText.toUpper() : strEditText;
    _field->setMarkedText(text, marker, { .color = firstColorOf(fontHighlightColor) });
}

// --- Placing

void TextHolder::setTextScale()
{
    // Within a layout the alignment from an earlier pass is kept, so redrawing does not undo what
    // align has set.
    const QString vAlign = !diagramLayout.isEmpty() && !_vAlign.isEmpty() ? _vAlign : attributeOr(data(), PROP_TEXT_VALIGN, middle);
    fitAndPlace(vAlign);
    dispatch(EVENT_CHANGE_TEXT_POSITION);
}

void TextHolder::align(const QString& hAlign, const QString& vAlign)
{
    if (!_field)
        return;
    setTextStyle(hAlign); // which gives it its full size again
    fitAndPlace(vAlign);
}

void TextHolder::fitAndPlace(const QString& vAlign)
{
    // This first pass gives the field the width against which getFontSize then measures.
    updateTextPosition(vAlign);
    const bool isCaption = type() == STR_HIGHLIGHT;
    if (!isCaption && !growsWithText())
        return;
    DiagramUtils::getFontSize(*_field, width(), height(), isCaption ? STR_HIGHLIGHT : QString());
    updateTextPosition(vAlign); // it may have fewer lines now
}

void TextHolder::updateTextPosition(const QString& vAlign)
{
    if (!_field)
        return;
    const bool hangsFromTop = isNumber() && diagramType == STR_LINEAR && runsAcross(diagramSubType) && !isInsideHolder();
    _vAlign = hangsFromTop ? TOP : isAlignedByFlow() ? flowAlignments().vAlign : vAlign;

    _field->setWidth(width());
    // Must follow the width, which decides the line breaks, and precede the heights read below.
    leaveOutRest();
    const double needed = _field->textHeight() + roomPerLine * _field->lineCount();
    // In a box 100 high, two lines measuring 40 need 44, which leaves 56: the field starts at 28
    // for the middle and at 56 for the bottom. A text at least as high as the box starts at 0.
    const double rest = height() > _field->textHeight() ? height() - needed : 0;
    _numTxtFldY = _vAlign == middle ? rest / 2 : _vAlign == BOTTOM ? rest : 0;
    _field->setHeight(getTextHeight());
    _field->move(0, _numTxtFldY);
    drawGround();
    keepToLetters();
}

// A text that has no room at its smallest size either ends with "…" in its last whole line.
void TextHolder::leaveOutRest()
{
    const auto isTooHigh = [this] { return _field->lineCount() > 1 && _field->textHeight() > height(); };
    const bool isSmallest = isFittedByDiagram() && !isNumber() && _field->format().size <= DiagramUtils::smallestFontSize;
    if (!isSmallest || !isTooHigh())
        return;
    // Estimates how many lines fit: five lines measuring 100 in a box 60 high leave three. At
    // least one line is kept, however low the box.
    const int lines = std::max(1, toInteger(height() * _field->lineCount() / _field->textHeight()));
    const auto indices = std::views::iota(qsizetype(0), _field->text().size());
    // Finds the first character beyond the kept lines by binary search, which works because line
    // numbers never fall as the index grows.
    qsizetype end = *std::ranges::partition_point(indices, [&](qsizetype index) { return _field->lineOf(index) < lines; });
    QTextBoundaryFinder letters(QTextBoundaryFinder::Grapheme, _field->text());
    while (end > 0 && isTooHigh()) {
        // Cuts back to the previous blank, or by one grapheme where there is none, so that a
        // combined character is never split. The finder still walks the uncut text, which matches
        // the field up to the cut. Another round follows while the added "…" still leaves the text
        // too high.
        const qsizetype blank = _field->text().lastIndexOf(u' ', end - 1);
        letters.setPosition(end);
        end = blank > 0 ? blank : letters.toPreviousBoundary();
        _field->replaceText(end, _field->text().size(), u"…"_s);
    }
    // Tells fittingSize that the field no longer shows the whole text.
    _isCut = true;
}

// The boxes of neighbours may overlap, so the pointer means the letters. While it is typed, a text takes it in its whole box.
void TextHolder::keepToLetters()
{
    constexpr double ease = 6; // around them, also for their shadow
    const bool isMovedByLayout = diagramCategory == STR_CATEGORY_QUOTES; // inside its box
    const bool isWhole = isTextEdit || isNumber() || type() == STR_HIGHLIGHT || data().flag(PROP_IS_MASK) || isDistorted() || isMovedByLayout
        || _field->text().isEmpty();
    setClipRect(isWhole ? std::nullopt : std::optional(lettersBoxIn(*_field).adjusted(-ease, -ease, ease, ease)));
}

void TextHolder::drawGround()
{
    constexpr double padding = 8;
    // Cleared first, so that no old ground stays behind when the text is empty or the ground is
    // gone.
    graphics().clear();
    if (!ground || _field->text().isEmpty())
        return;
    const QRectF box = lettersBoxIn(*_field).adjusted(-padding, 0, padding, 0);
    graphics().beginFill(*ground);
    graphics().drawRoundRect(box.x(), box.y(), box.width(), box.height(), padding);
    graphics().endFill();
}

double TextHolder::getTextWidth() const
{
    const double taken = _field ? std::min(_field->textWidth() + INT_PAD_5, width()) : 0;
    // Without a field, or in a box without width, INT_PAD_20 stands in, so that a layout does not
    // get zero.
    return taken == 0 ? INT_PAD_20 : taken;
}

double TextHolder::getTextHeight() const
{
    const double taken = _field ? std::min(_field->textHeight() + roomPerLine * _field->lineCount(), height()) : 0;
    return taken == 0 ? INT_PAD_20 : taken;
}

QList<DisplayObject*> TextHolder::tintTargets()
{
    DisplayObject* shown = snapshot() ? snapshot() : _field.get();
    return shown ? QList { shown } : QList<DisplayObject*>();
}

// --- Counting up

void TextHolder::startTimer(double delay)
{
    // Hidden during the delay; the first count shows it again.
    if (_field)
        _field->setAlpha(0);
    _countUp = std::make_unique<CountUp>(textFormat().text(), DiagramDataModel::instance().speed());
    _countTimer.start(delay, { this, &TextHolder::startCountUp });
}

void TextHolder::startCountUp()
{
    // Playback may have ended during the delay, and then no ticking begins. The same timer is used
    // again, now without end, until finishTimer stops it.
    if (isAnimationPlaying && isNumber())
        _countTimer.start(_countUp->tickMilliseconds(), { this, &TextHolder::countOn }, Timer::endless);
}

void TextHolder::countOn()
{
    showCount(_countUp->next());
    if (!_countUp->isOver())
        return;
    // Comes before the event, so that listeners find the timer stopped and the stored number on
    // show.
    finishTimer();
    dispatch(EVENT_END_TIMER);
}

void TextHolder::showCount(const QString& number)
{
    if (!_field)
        return;
    _field->setAlpha(1);
    showText(number); // in the format that it has, and so where a layout has aligned it
    showDistortion(_field);
}

void TextHolder::stopTimer()
{
    _countTimer.stop();
}

void TextHolder::finishTimer()
{
    stopTimer();
    // Shows the stored text and not the last count, so the final value is exact wherever the count
    // was broken off.
    if (isNumber())
        showCount(textFormat().text());
    else if (_field)
        _field->setAlpha(1);
}

} // namespace rillex::diagrams
