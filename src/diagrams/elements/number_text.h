#pragma once

#include "diagrams/elements/text_element.h"

namespace rillex {
class Clip;
class TextField;
}

namespace rillex::diagrams {

class NumberAnimator;
class NumberDesign;

// A number that is made of one clip for each character. Its digits appear one after another, or roll to their place.
class NumberText : public TextElement {
public:
    NumberText();
    ~NumberText() override;

    Xml xmlDiagramTheme;
    QString defaultAnimationType;
    const QString& numberType() const { return _numberType; } // "Simple", or any other for rolling digits

    void setData(const Xml& item) override;
    void reDrawText() override; // colours and font only
    double getTextWidth() const override { return _textSize.width(); }
    double getTextHeight() const override { return _textSize.height(); }

    void placeClips(double largestScale = 1e3); // as large as they fit the box, up to that scale
    double scaleOfClips() const { return _scale; }

    void startTimer(double delay) override;
    void startNumberAnimation();
    void stopTimer() override;
    void finishTimer() override;

protected:
    QList<DisplayObject*> tintTargets() override;

private:
    struct Character {
        QChar sign;
        Clip* clip;
    };

    QString numberText() const;
    void createClips();
    void rest(const Character& character);
    void chooseAlignments();

    void hideUntilPlayed();
    NumberAnimator& animatorFor(const Character& character);
    void playCharacter(const Character& character);
    void rollDigit(const Character& character, int placeFromEnd);
    void characterEnded();

    std::unique_ptr<NumberDesign> _design;
    QString _numberType;
    QList<Character> _characters;
    TextField* _plainText = nullptr; // stands in where clips are missing
    QSizeF _textSize { 0, 0 };
    double _scale = 0;
    QList<Ref<NumberAnimator>> _animators;
    int _endsAwaited = 0;
    Timer _delay;
};

} // namespace rillex::diagrams
