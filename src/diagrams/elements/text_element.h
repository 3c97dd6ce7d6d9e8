#pragma once

#include "diagrams/elements/draw_distort_shape.h"

namespace rillex::diagrams {

// What layouts, the selection and playback know of a text, be it typed or made of clips.
class TextElement : public DrawDistortShape {
public:
    // Of its diagram
    QString diagramType;
    QString diagramSubType;
    QString diagramLayout;
    QString diagramNodeOrder;

    // What the text takes of the box, and where it was put
    virtual double getTextWidth() const = 0;
    virtual double getTextHeight() const = 0;
    const QString& getTextHAlign() const { return _hAlign; }
    const QString& getTextVAlign() const { return _vAlign; }
    double numTxtFldY() const { return _numTxtFldY; }

    virtual void reDrawText() = 0;

    // A number runs up to its value after the delay, in milliseconds, and tells EVENT_END_TIMER.
    virtual void startTimer(double delay) = 0;
    virtual void stopTimer() = 0; // leaves it as it is, and tells nothing
    virtual void finishTimer() = 0; // the same, with the number at its value

protected:
    QString _hAlign;
    QString _vAlign;
    double _numTxtFldY = 0;
};

} // namespace rillex::diagrams
