#pragma once

#include "runtime/display/sprite.h"

namespace rillex::viewer {

class FlatButton;

// A text over everything, with a row of answers; any of them takes it away. Escape gives the first one, Enter the last.
class Notice : public Sprite {
public:
    explicit Notice(const QString& text);

    void addAnswer(const QString& label, const Callback<>& chosen);
    void takeKey(int key);
    void fitInto(QSizeF room);

private:
    struct Answer {
        QString label;
        Callback<> chosen;
    };
    void arrangeButtons();
    void choose(qsizetype answer);

    Sprite* _card;
    Sprite* _buttons;
    double _cardHeight = 0;
    QList<Answer> _answers;
};

} // namespace rillex::viewer
