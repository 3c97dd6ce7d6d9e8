/*
 * Shows prefix, number and suffix as a row of clips, one for each character, or as one plain text
 * field if a clip cannot be created. setData builds the row, styles it and places it, in this
 * order. Playing gives each character a NumberAnimator, whose End events characterEnded counts
 * down until it dispatches EVENT_END_TIMER. stopTimer drops the delay and the animators wherever
 * the clips stand, and finishTimer also brings the clips to rest.
 */
#include "diagrams/elements/number_text.h"

#include "diagrams/data/item_order.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/number_animator.h"
#include "diagrams/elements/number_design.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/theme/theme_colors.h"
#include "runtime/display/text_field.h"

namespace rillex::diagrams {

static constexpr double gap = 2;
static constexpr qsizetype mostCharacters = 64;

NumberText::NumberText()
{
    setAcceptsDoubleClick(true);
    addEventListener(PointerEvent::DoubleClick, { this, [this](Event& event) {
                                                     if (!editable || type() != STR_NUMBER)
                                                         return;
                                                     event.preventDefault();
                                                     askEditor(EVENT_NUMBER_EDIT);
                                                 } });
}

// Stands here because destroying the owned NumberDesign needs its complete type.
NumberText::~NumberText() = default;

// --- Drawing

void NumberText::setData(const Xml& item)
{
    TextElement::setData(item);
    // Comes before the clips are replaced: a pending step would index into the new row, and old
    // animators would go on reporting their ends.
    stopTimer();
    _design = std::make_unique<NumberDesign>(item.attribute(PROP_NUMBER_ANIMATION));
    _numberType = _design->numberType();
    createClips();
    chooseAlignments();
    // Must come before placeClips, which measures the texts that are set here.
    reDrawText();
    placeClips();
    if (isAnimationPlaying)
        hideUntilPlayed();
}

QString NumberText::numberText() const
{
    return (data().attribute(PROP_PREFIX) + data().attribute(PROP_TEXT) + data().attribute(PROP_SUFFIX)).left(mostCharacters);
}

void NumberText::createClips()
{
    removeChildren();
    _characters.clear();
    _plainText = nullptr;
    for (const QChar sign : numberText()) {
        const Ref<Clip> clip = _design->createClip(sign, int(_characters.size()));
        if (!clip) {
            log(u"The number animation %1 has no clip for a character"_s.arg(data().attribute(PROP_NUMBER_ANIMATION)));
            removeChildren();
            _characters.clear();
            _plainText = addChild(make<TextField>());
            return;
        }
        _characters.append({ sign, addChild(clip) });
        rest(_characters.last());
    }
}

void NumberText::rest(const Character& character)
{
    character.clip->stop();
    character.clip->setVisible(true);
    // The frame is set on the part that plays, which in a Simple number can be a digit's own clip
    // within the stopped one.
    _design->playedPartOf(*character.clip, character.sign)->goToAndStop(_design->stopFrameOf(character.sign));
}

void NumberText::reDrawText()
{
    const Xml format = textFormatsOf(data()).value(0);
    for (const Character& character : std::as_const(_characters))
        _design->style(*character.clip, character.sign, format, xmlDiagramTheme);
    if (!_plainText)
        return;
    const QString color = format.attribute(format.flag(PROP_ON_HOLDER) ? u"onHolderColor"_s : PROP_TEXT_COLOR);
    _plainText->setDefaultFormat({ .family = format.attribute(PROP_TEXT_FONT), .color = firstColorOf(color) });
    _plainText->setAutoSize(AutoSize::Left);
    _plainText->setText(numberText());
}

void NumberText::chooseAlignments()
{
    static const QStringList holders { STR_MULTIPLEHOLDER, STR_TEXTHOLDER, STR_IMAGEHOLDER, STR_ICONHOLDER };
    _hAlign = data().attribute(PROP_TEXT_ALIGN);
    _vAlign = attributeOr(data(), PROP_TEXT_VALIGN, u"middle"_s);
    // Outside a linear diagram, or within a holder, the item's own alignments stand.
    if (diagramType != STR_LINEAR || holders.contains(data().parent().attribute(PROP_TYPE)))
        return;
    if (diagramSubType == STR_HORIZONTAL)
        _vAlign = TOP;
    else if (diagramSubType == STR_VERTICAL)
        _vAlign = DiagramUtils::getTextAlign(std::exchange(_hAlign, LEFT), {}).vAlign;
}

void NumberText::placeClips(double largestScale)
{
    struct Piece {
        DisplayObject* shown;
        QSizeF size;
        double emptySide = 0;
    };
    QList<Piece> pieces;
    for (const auto& [sign, clip] : std::as_const(_characters)) {
        const double emptySide = _design->emptySideOf(*clip, sign);
        // Both empty sides are taken off, so that a narrow unit stands as close to its neighbours
        // as a digit.
        pieces.append({ clip, _design->sizeOf(sign) - QSizeF(2 * emptySide, 0), emptySide });
    }
    if (_plainText)
        pieces.append({ _plainText, { _plainText->width(), _plainText->height() } });

    QSizeF row(0, 0);
    // The gap is counted behind the last piece too. Two pieces of 20 x 40 make a row of 44 x 40;
    // in a box of 88 x 60 the scale is 1.5 unless largestScale is lower, the row becomes 66 x 60,
    // and centred pieces start at 11 and 44.
    for (const auto& [piece, size, emptySide] : std::as_const(pieces))
        row = { row.width() + size.width() + gap, size.height() };
    // An empty row gets scale 0, which avoids a division by zero.
    _scale = row.isEmpty() ? 0 : std::min({ width() / row.width(), height() / row.height(), largestScale });
    _textSize = row * _scale;

    const double across = _hAlign == LEFT ? 0 : _hAlign == RIGHT ? 1 : 0.5;
    const double down = _vAlign == u"middle" ? 0.5 : _vAlign == BOTTOM ? 1 : 0;
    double x = (width() - _textSize.width()) * across;
    _numTxtFldY = 0;
    for (const auto& [piece, size, emptySide] : std::as_const(pieces)) {
        piece->setScale(_scale);
        // The clip keeps its empty side, so it is moved left by that much for the letter itself to
        // begin at x.
        piece->move(x - emptySide * _scale, (height() - size.height() * _scale) * down);
        x += (size.width() + gap) * _scale;
        _numTxtFldY = std::max(_numTxtFldY, piece->y());
    }
}

QList<DisplayObject*> NumberText::tintTargets()
{
    if (_plainText)
        return { _plainText };
    QList<DisplayObject*> targets;
    for (const Character& character : std::as_const(_characters))
        targets.append(_design->tintedPartOf(*character.clip, character.sign));
    return targets;
}

// --- Playing

void NumberText::hideUntilPlayed()
{
    if (data().attribute(PROP_ALLOW_NUMBER_ANIMATION) == u"false")
        return;
    // A Simple number hides all its characters. Any other changes only while it waits: units are
    // hidden, digits go to their first frame, and commas and points stay as they are.
    const bool waitsForItsNode = defaultAnimationType == u"oneAtTime" && boolAnimation;
    for (const Character& character : std::as_const(_characters)) {
        const bool isDigit = NumberDesign::isDigit(character.sign);
        if (_design->isSimple() || (waitsForItsNode && !isDigit && character.sign != u',' && character.sign != u'.'))
            character.clip->setVisible(false);
        else if (waitsForItsNode && isDigit)
            character.clip->goToAndStop(1);
    }
}

void NumberText::startTimer(double delay)
{
    hideUntilPlayed();
    _delay.start(delay, { this, &NumberText::startNumberAnimation });
}

void NumberText::startNumberAnimation()
{
    constexpr double simpleStep = 500; // milliseconds, at any speed

    stopTimer();
    const int count = int(_characters.size());
    // The ends awaited are as many as the number has characters, though prefix and suffix report
    // theirs too: "$", "1,250" and "M" play 7 clips and wait for 5 ends. The least is 1, so that
    // the call below for an empty row still brings the count to 0 and tells the end.
    _endsAwaited = std::max(1, count - int(data().attribute(PROP_PREFIX).size() + data().attribute(PROP_SUFFIX).size()));
    if (count == 0)
        return characterEnded();
    if (_design->isSimple()) {
        playCharacter(_characters.first());
        // The timer's count is 1 at its first tick and so serves as the index: four characters
        // begin at 0, 500, 1000 and 1500 milliseconds.
        if (count > 1)
            _delay.start(simpleStep, { this, [this] { playCharacter(_characters[_delay.count()]); } }, count - 1);
        return;
    }
    int rolling = 0;
    // Runs from the end so that rolling counts the digits behind the current one. Separators and
    // units do not raise it.
    for (auto character = _characters.crbegin(); character != _characters.crend(); ++character) {
        if (NumberDesign::isDigit(character->sign))
            rollDigit(*character, rolling++);
        else
            playCharacter(*character);
    }
}

NumberAnimator& NumberText::animatorFor(const Character& character)
{
    // Kept in the list so that stopTimer can reach it, and listened to before it starts, so that
    // no end is missed.
    _animators.append(make<NumberAnimator>(_design->playedPartOf(*character.clip, character.sign), _design->stopFrameOf(character.sign)));
    _animators.last()->addEventListener(NumberAnimator::End, { this, &NumberText::characterEnded });
    return *_animators.last();
}

void NumberText::playCharacter(const Character& character)
{
    character.clip->setVisible(true);
    animatorFor(character).startAnimation();
}

// The last digit begins first, and goes round most often.
void NumberText::rollDigit(const Character& character, int placeFromEnd)
{
    const double speed = DiagramDataModel::instance().speed();
    const auto digits
        = std::count_if(_characters.cbegin(), _characters.cend(), [](const Character& each) { return NumberDesign::isDigit(each.sign); });
    // At speed 1 the last digit of "1,250" waits 100 milliseconds and gets the loop value 4 + 1 =
    // 5, while the first waits 400 and gets 2. With 20 frames a tick comes every 50 milliseconds,
    // 20 times at most; speed 2 halves the number of ticks, not their delay.
    animatorFor(character).startAnimationCounter({ .startDelay = 100 * (placeFromEnd + 1) / speed,
        .tickDelay = 1000.0 / _design->frameCount(),
        .ticks = toInteger(roundHalfUp(_design->frameCount() / speed)),
        .loopValue = double(digits - placeFromEnd) + speed });
}

void NumberText::characterEnded()
{
    // Later ends take the count below 0, so the event is not told again.
    if (--_endsAwaited != 0)
        return;
    const qsizetype prefixEnd = data().attribute(PROP_PREFIX).size();
    const qsizetype suffixBegin = _characters.size() - data().attribute(PROP_SUFFIX).size();
    for (qsizetype i = 0; i < _characters.size(); ++i) {
        // In a Simple number the suffix may not have had its turn yet, so it is shown now.
        if (i < prefixEnd || i >= suffixBegin)
            _characters[i].clip->setVisible(true);
    }
    dispatch(EVENT_END_TIMER);
}

void NumberText::stopTimer()
{
    _delay.stop();
    for (const Ref<NumberAnimator>& animator : std::exchange(_animators, {}))
        animator->stop();
}

void NumberText::finishTimer()
{
    // Stopping first keeps an animator from moving a clip off its rest frame again. No end is told
    // from here.
    stopTimer();
    for (const Character& character : std::as_const(_characters))
        rest(character);
}

} // namespace rillex::diagrams
