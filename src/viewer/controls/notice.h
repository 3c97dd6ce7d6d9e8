#pragma once

#include "runtime/display/sprite.h"
#include "runtime/time/clock.h"

namespace rillex::viewer {

class FlatButton;

// A text over everything, with a row of answers; any of them takes it away. Escape gives the first one that is not final, Enter the last.
class Notice : public Sprite {
public:
    enum class Place { Middle, Bottom }; // there it leaves the slide in sight
    explicit Notice(const QString& text, Place place = Place::Middle);
    static constexpr double longestDoubleClick = 500; // milliseconds between its clicks

    // A final answer can't be taken back, so nobody gives it unseen, typing on or with the second click of a double one.
    enum class Weight { Light, Final };
    void addAnswer(const QString& label, const Callback<>& chosen, Weight weight = Weight::Light);
    Callback<> answered; // comes after the answer's own
    bool isUnexpected = false; // somebody may be typing: keys count only after a pause
    void takeKey(int key);
    void fitInto(QSizeF room);

private:
    struct Answer {
        QString label;
        Callback<> chosen;
        Weight weight;
    };
    void arrangeButtons();
    void takeClick(qsizetype answer);
    void choose(qsizetype answer);

    const Place _place;
    Sprite* _card;
    Sprite* _buttons;
    double _cardHeight = 0;
    const double _shownAt = Clock::now();
    double _lastKeyAt = _shownAt;
    QList<Answer> _answers;
};

} // namespace rillex::viewer
