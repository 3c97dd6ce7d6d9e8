/*
 * Shows a message on a card with a row of answers, over a dimmed stage. Each added answer rebuilds
 * the row; a click or a key then leads to choose(), which removes the notice and runs the
 * callbacks. Answers have a weight: light ones can be taken by key or at once, the others need a
 * deliberate click.
 */
#include "viewer/controls/notice.h"

#include "viewer/controls/flat_button.h"
#include "viewer/controls/looks.h"

namespace rillex::viewer {

namespace {

constexpr double cardWidth = 420;
constexpr double cardPadding = 24;
constexpr QSizeF answerSize(104, 36);
constexpr double buttonGap = 8;

} // namespace

Notice::Notice(const QString& text, Place place) : _place(place), _card(addChild(make<Sprite>())), _buttons(_card->addChild(make<Sprite>()))
{
    TextField* field = _card->addChild(looks::label(text, 17));
    field->setWraps(true);
    field->setWidth(cardWidth - 2 * cardPadding);
    field->move(cardPadding, cardPadding);
    // The wrapped text decides the height: if it is 40 high, the buttons stand at 40 + 48 = 88 and
    // the card is 88 + 36 + 24 = 148 high.
    _buttons->setY(std::round(field->height()) + 2 * cardPadding);
    _cardHeight = _buttons->y() + answerSize.height() + cardPadding;
    _card->graphics().beginFill(looks::panel);
    _card->graphics().drawRoundRect(0, 0, cardWidth, _cardHeight, looks::radius);
    _card->graphics().endFill();
}

void Notice::addAnswer(const QString& label, const Callback<>& chosen, Weight weight)
{
    _answers.append({ label, chosen, weight });
    arrangeButtons();
}

void Notice::arrangeButtons()
{
    // All buttons are made anew, because a further answer moves the earlier ones left and takes
    // over the accent colour.
    _buttons->removeChildren();
    for (qsizetype answer = 0; answer < _answers.size(); ++answer) {
        const qsizetype behind = _answers.size() - 1 - answer;
        const Callback<> clicked(this, [this, answer] { takeClick(answer); });
        FlatButton* button = _buttons->addChild(make<FlatButton>(answerSize, behind == 0 ? looks::accent : looks::hover, clicked));
        // Counted from the right: the last of two answers stands at 420 - 24 - 104 = 292, the
        // first at 292 - 112 = 180.
        button->setX(cardWidth - cardPadding - answerSize.width() - double(behind) * (answerSize.width() + buttonGap));
        TextField* label = button->addChild(looks::label(_answers[answer].label, 15));
        label->move(std::round((answerSize.width() - label->width()) / 2), std::round((answerSize.height() - label->height()) / 2));
    }
}

void Notice::takeKey(int key)
{
    constexpr double pause = 700;
    // Ignored keys also reset the time, so on an unexpected notice someone still typing answers
    // nothing until 700 milliseconds have passed without a key.
    const double quiet = Clock::now() - std::exchange(_lastKeyAt, Clock::now());
    if (isUnexpected && quiet < pause)
        return;
    // Escape takes the first light answer. Return takes the last one, and only if it is light.
    if (key == Qt::Key_Escape)
        choose(std::ranges::find(_answers, Weight::Light, &Answer::weight) - _answers.begin());
    else if ((key == Qt::Key_Return || key == Qt::Key_Enter) && _answers.last().weight == Weight::Light)
        choose(_answers.size() - 1);
}

void Notice::takeClick(qsizetype answer)
{
    // A weightier answer is not taken until the notice has been up longer than a double click
    // lasts, so the second click of one begun before cannot choose it.
    if (_answers[answer].weight == Weight::Light || Clock::now() - _shownAt > longestDoubleClick)
        choose(answer);
}

void Notice::choose(qsizetype answer)
{
    // Both callbacks are copied first, as removal may release the notice and its members with it.
    // The answer's own callback runs before the general one.
    const Callback<> chosen = _answers.value(answer).chosen;
    const Callback<> told = answered;
    removeFromParent();
    chosen();
    told();
}

void Notice::fitInto(QSizeF room)
{
    graphics().clear();
    graphics().beginFill(looks::surround, 0.6);
    graphics().drawRect(0, 0, room.width(), room.height());
    graphics().endFill();
    const double scale = looks::scaleFor(room);
    _card->setScale(scale);
    const double below = room.height() - _cardHeight * scale;
    // In the middle, the free height is halved; otherwise the card stands one scaled padding above
    // the lower edge.
    _card->move(std::round((room.width() - cardWidth * scale) / 2), std::round(_place == Place::Middle ? below / 2 : below - cardPadding * scale));
}

} // namespace rillex::viewer
