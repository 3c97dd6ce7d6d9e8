/*
 * Keeps a label's text and size itself and shows them through a text field that exists only after
 * drawLayout(). Values set earlier are stored and used when the field is built; later ones go
 * through resize(), which fits the field and repaints the area.
 */
#include "ui/controls/p_label.h"

#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

void PLabel::setText(const QString& text)
{
    _text = text;
    if (_textField && !text.isEmpty())
        _textField->setText(text);
    resize();
}

void PLabel::setWidth(double width)
{
    _width = width;
    resize();
}

void PLabel::setHeight(double height)
{
    _height = height;
    resize();
}

void PLabel::drawLayout()
{
    // The old field has to go first, or it would remain a child beneath the new one.
    if (_textField)
        removeChild(_textField);
    _textField = addChild(VXStyleUtils::createTextFeild(std::trunc(_width), std::trunc(_height)));
    _textField->setSelectable(selectable);
    _textField->setText(_text);
    if (VXElementsModel::instance().showGuides)
        _textField->setBorder(VXStyleUtils::getColor(u"blue"_s));
}

int PLabel::textWidth() const
{
    return _textField ? int(_textField->width()) : 0;
}

int PLabel::textHeight() const
{
    return _textField ? int(_textField->height()) : 1;
}

void PLabel::resize()
{
    if (_textField) {
        _textField->setWidth(_width);
        _textField->setHeight(_textField->textHeight() + 2 * TextField::margin);
        // Centres the field: in a label 30 high, a field of 18 stands at 6. One taller than the
        // label gets a negative place and sticks out on both sides.
        _textField->setY(std::trunc((_height - _textField->height()) / 2));
    }
    drawBG();
}

// The whole area takes the pointer.
void PLabel::drawBG()
{
    const bool guides = VXElementsModel::instance().showGuides;
    graphics().clear();
    graphics().beginFill(VXStyleUtils::getColor(guides ? u"blue"_s : u"white"_s), guides ? 0.5 : 0);
    graphics().drawRect(0, 0, _width, _height);
    graphics().endFill();
}

} // namespace rillex::ui
