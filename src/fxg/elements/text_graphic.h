#pragma once

#include "fxg/elements/display_element.h"

namespace rillex {
class TextField;
}

namespace rillex::fxg {

// Text in one format. Its first line hangs below the element's position by a whole line.
class TextGraphic : public FXGPlacedElement {
public:
    const QString& content() const { return _content; }
    void setContent(const QString& text);
    void readText(const Xml& node) override;

    QString fontFamily = u"Arial"_s;
    double fontSize = 12;
    QString fontWeight = u"normal"_s;
    QString fontStyle = u"normal"_s;
    quint32 color() const { return _color; }
    void setColor(quint32 color);

    // Lines wrap at the width that is set, or else at that of the shapes and pictures beside the text. Reading gives the
    // width of the widest line, once there are lines.
    double width() const override { return _width; }
    void setWidth(double width) override;
    double height() const override { return _height; }
    void setHeight(double height) override { _height = height; }

    const PropertyTable& properties() const override;

    // Event::Resize comes after the lines have found their places.

protected:
    void updateDisplayList() override;

private:
    double wrapWidth();

    QString _content;
    quint32 _color = 0;
    double _width = notANumber;
    double _height = notANumber;
    double _wrapWidth = notANumber;
    Weak<TextField> _lines;
};

} // namespace rillex::fxg
