#pragma once

#include "diagrams/elements/text_element.h"
#include "runtime/object/join.h"

namespace rillex {
class Clip;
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

    void startTimer(double delay) override;
    void startNumberAnimation();
    void stopTimer() override;
    void finishTimer() override;

protected:
    QList<DisplayObject*> tintTargets() override;

private:
    struct Character {
        QChar sign;
        Weak<Clip> clip;
    };

    bool isSimple() const;
    void createClips();
    void placeClips();
    void hideUntilPlayed();
    void rest(const Character& character);
    Clip* playedClipOf(const Character& character) const;
    void startCharacter(int index, int digitsStarted);
    void endRun();

    std::unique_ptr<NumberDesign> _design;
    QString _numberType;
    QList<Character> _characters;
    QSizeF _textSize { 0, 0 };
    QList<Ref<NumberAnimator>> _animators;
    Join _run;
    Timer _delay;
};

} // namespace rillex::diagrams
