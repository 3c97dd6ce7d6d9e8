#pragma once

#include "runtime/display/sprite.h"

namespace rillex::viewer {

class FlatButton;

// A text over everything, with a row of answers; any of them takes it away. Escape gives the first one, Enter the last, unless that
// can't be taken back: whoever types on must not give it unseen.
class Notice : public Sprite {
public:
    explicit Notice(const QString& text);

    enum class ByEnter { Yes, No };
    void addAnswer(const QString& label, const Callback<>& chosen, ByEnter byEnter = ByEnter::Yes);
    void takeKey(int key);
    void fitInto(QSizeF room);

private:
    struct Answer {
        QString label;
        Callback<> chosen;
        ByEnter byEnter;
    };
    void arrangeButtons();
    void choose(qsizetype answer);

    Sprite* _card;
    Sprite* _buttons;
    double _cardHeight = 0;
    QList<Answer> _answers;
};

} // namespace rillex::viewer
