#pragma once

#include "diagrams/elements/control.h"

namespace rillex {
class Shape;
class TextField;
}

namespace rillex::diagrams {

// A percentage or a ratio in a circle of 150 by 150, with the number in its middle. "Microchart1" is a level that rises,
// "Microchart2" an arc, and any other a sector.
class PercentageMicroChart : public Control {
public:
    PercentageMicroChart();

    Xml xmlTextFilters;
    QString chartName; // the item's name: it chooses the form
    bool maskFill() const;
    bool zeroFill() const;

    void setThemeStyle(const Xml& theme, const Xml& fontStyles, int index, bool isOnHolder);
    void setData(const Xml& item) override;
    void reDrawChart();
    double numberDrawValue() const { return _drawValue; } // degrees, or the level's height

    void playAnimation(); // tells EVENT_END_MOTION_ANIMATION
    void finishAnimation(); // at once, without telling

private:
    void readItem();
    QString labelOf(const QString& number) const;
    void showNumber(const QString& number);
    void drawGround();
    void drawValue(double value);
    void count(double part);

    Shape* _ground;
    Shape* _value;
    TextField* _number;
    quint32 _color = 0xF06547;
    quint32 _textColor = 0xFFFFFF;
    std::optional<quint32> _textColorOnFaint; // where the number stands on the empty part, and another can be read better there
    double _groundAlpha = 0.5;
    quint32 _lineColor = 0xF06547; // of what is left: a ring's, and around a pie of nearly nothing that would be lost on its ground
    double _lineAlpha = 0.5;
    QString _font;
    QString _numberText;
    QString _suffix;
    std::optional<double> _countsTo; // a ratio keeps its text
    double _drawValue = 0;
};

} // namespace rillex::diagrams
