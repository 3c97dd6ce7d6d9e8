/*
 * Places the text field, the icon and the resize handle inside a text box of given width and
 * height, and reads the styles of its band and border. resize() goes through the steps in order,
 * starting with the paddings on which the others depend. The border and the icon are made on
 * demand by their draw methods, and from then on applyPadding() reckons with their measured sizes.
 * The icon's settings come from the text's own node, those of band and border from children of its
 * parent.
 */
#include "presentation/elements/icons/graphic_place_holder.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/elements/text/text_border.h"
#include "presentation/layouts/layout_vo.h"
#include "presentation/model/document_constants.h"

namespace rillex::presentation {

using namespace Constants;

static constexpr int usualPadding = 20;
static constexpr int fullWidthPadding = 40; // where the box reaches the slide's edges
static constexpr int stackedPadding = 3; // towards the other text
static constexpr int leastBelowTitle = 5; // inside a border
static constexpr int iconWidth = 100;
static constexpr int iconInset = 3;
static constexpr int stackedIconGap = 6;         // to the text
static constexpr double mostOfStackedIcon = 0.35;  // of the height that it shares with the text

TextBorder* SpriteTextField::textBorder() const
{
    return _textBorder;
}

GraphicPlaceHolder* SpriteTextField::graphicPlaceHolder() const
{
    return _placeHolder;
}

void SpriteTextField::resize()
{
    // The paddings come first because fitFieldWidth() subtracts them. A new width can break the
    // lines anew, and the vertical alignment needs the text height that results.
    applyPadding();
    fitFieldWidth();
    alignTextFieldVertically();
    alignGraphicPlaceHolder();
    if (_handle) {
        _handle->move(_width - _handle->width(), _height - _handle->height());
        _handle->setColorTransform(ColorTransform::solid(defaultTextFormat().color.value_or(0))); // seen wherever the text is
    }
    const double accents = defaultTextFormat().size.value_or(0) / 4; // the first line's reach above it, where another text is near
    // With letters of size 40 the clip starts 10 above the box and is 10 higher, so its lower edge
    // stays at _height.
    setClipRect(QRectF(0, -accents, _width, _height + accents));
}

// --- Paddings

QMargins SpriteTextField::plainPadding() const
{
    const LayoutVO* own = layoutItem(_type);
    const LayoutVO* title = layoutItem(STR_NODE_TITLE_TEXT);
    const LayoutVO* subtitle = layoutItem(STR_NODE_SUB_TITLE_TEXT);
    // Of two texts with the same vertical alignment, the title gets 3 below and the subtitle 3
    // above, with 20 on their far sides. A hidden subtitle leaves the title its full 20.
    const bool areStacked = title && subtitle && title->vAlign == subtitle->vAlign && subtitle->visible;
    const int side = own && toNumber(QString(own->width).remove(u'%')) == 100 ? fullWidthPadding : usualPadding;
    return { side, areStacked && own == subtitle ? stackedPadding : usualPadding, side, areStacked && own == title ? stackedPadding : usualPadding };
}

void SpriteTextField::applyPadding()
{
    _padding = plainPadding();
    if (_textBorder) {
        const auto widthOf = [](const DisplayObject* stroke) { return stroke ? toInteger(stroke->width()) : 0; };
        const auto heightOf = [](const DisplayObject* stroke) { return stroke ? toInteger(stroke->height()) : 0; };
        // Sideways the larger of plain padding and stroke counts, but at the top the stroke alone.
        // A title with a top stroke of 4 and no bottom stroke gets 4 above and 5 below.
        _padding = { std::max(paddingLeft(), widthOf(_textBorder->leftBorder())), heightOf(_textBorder->topBorder()),
            std::max(paddingRight(), widthOf(_textBorder->rightBorder())),
            std::max(isTitle() ? leastBelowTitle : 0, heightOf(_textBorder->bottomBorder())) };
    }
    if (_placeHolder) {
        const QString across = _data.attribute(STR_ATTRIBUTE_GP_HALIGN);
        const QString down = _data.attribute(STR_ATTRIBUTE_GP_VALIGN);
        const QSize icon = _placeHolder->rectBounds().size().toSize();
        // An icon replaces the padding on its side: one 80 high at the bottom makes 86. At the top
        // the border's stroke comes on top of that, so a stroke of 4 makes 90.
        if (across == u"left")
            _padding.setLeft(icon.width());
        else if (across == u"right")
            _padding.setRight(icon.width());
        if (down == u"top")
            _padding.setTop(icon.height() + stackedIconGap + (_textBorder ? paddingTop() : 0));
        else if (down == u"bottom")
            _padding.setBottom(icon.height() + stackedIconGap);
    }
    _field->setX(paddingLeft());
}

void SpriteTextField::alignTextFieldVertically()
{
    const LayoutVO* item = layoutItem(_type);
    const QString align = item && item->height != u"auto" ? item->textValign : QString();
    // -1 stands for no alignment. Text too high for the box ends up there as well: 70 in a box of
    // 50 would be centred at -10, so it starts at the top padding instead.
    const double y = align == u"middle" ? (_height - _field->textHeight()) / 2 : align == u"bottom" ? _height - _field->height() : -1;
    _field->setY(y < 0 ? paddingTop() : y);
}

// --- The band behind the texts

void SpriteTextField::applyTextStyle()
{
    const Xml background = _data.parent().child(STR_NODE_BACKGROUND);
    const auto readList = [&](const QString& attribute, QStringList& list) {
        if (background.hasAttribute(attribute))
            list = background.attribute(attribute).split(u',');
    };
    readList(STR_ATTRIBUTE_TEXT_BG_COLOR, _arrTextBgColor);
    readList(STR_ATTRIBUTE_TEXT_BG_ALPHA, _arrTextBgAlpha);
    // Fills the same list as the line before, so this value wins where both are given. A missing
    // attribute leaves the list as it was.
    readList(STR_ATTRIBUTE_USER_TEXT_BG_ALPHA, _arrTextBgAlpha);
    readList(STR_ATTRIBUTE_TEXT_BG_RATIO, _arrTextBgRatio);
    if (background.attribute(STR_NODE_TITLE_TEXT) == u"false")
        _arrTextBgAlpha = { u"0"_s };
    _textBgGradientType = background.attribute(STR_ATTRIBUTE_TEXT_BG_GRADIENT_TYPE, _textBgGradientType);
    _textBgGradientRotation = background.integer(STR_ATTRIBUTE_TEXT_BG_GRADIENT_ROTATION, _textBgGradientRotation);
}

// --- The border

void SpriteTextField::drawTextBorders()
{
    const Xml borders = _data.parent().child(STR_NODE_BORDERS);
    Xml borderSet = borders.child(_type).elements().value(0);
    if (!borderSet || borders.attribute(u"show"_s) == u"false")
        return;
    if (!_textBorder) {
        _textBorder = addChildAt(make<TextBorder>(), childIndex(_field) + 1);
        _textBorder->setOwner(this);
        _textBorder->setVisible(!_displayText);
    }
    borderSet.setAttribute(STR_ATTRIBUTE_COLOR, highlightColorText());
    // The colour must be in the set by now, since the strokes copy it while they are built.
    // setData() merely stores the set; the strokes come with the size, and isValid() means
    // something only after that.
    _textBorder->setData(borderSet);
    _textBorder->setSize(_width, _height);
    if (!_textBorder->isValid())
        removeTextBorders();
}

void SpriteTextField::removeTextBorders()
{
    // The member is cleared first, and the local reference keeps the border alive until it has
    // been emptied and taken out.
    if (const Ref<TextBorder> border = std::exchange(_textBorder, nullptr)) {
        border->removeAllItems();
        removeChild(border);
    }
}

// --- The icon

void SpriteTextField::drawGraphicPlaceHolder()
{
    const QString kind = _data.attribute(STR_ATTRIBUTE_GP_TYPE);
    if (kind.isEmpty())
        return;
    if (!_placeHolder)
        _placeHolder = addChild(make<GraphicPlaceHolder>());
    // isIconStacked() is false without a placeholder, so this has to follow its creation. A height
    // limit of 200 gives a stacked icon 70, one of 400 the full 100.
    _placeHolder->setSize(iconWidth, isIconStacked() ? std::min<double>(iconWidth, heightLimit() * mostOfStackedIcon) : _height);
    Xml icon = kind == STR_NODE_ICON ? Xml::element(STR_NODE_ICON) : Xml();
    icon.setAttribute(u"path"_s, _data.attribute(STR_ATTRIBUTE_GP_PATH));
    icon.setAttribute(u"name"_s, _data.attribute(STR_ATTRIBUTE_GP_NAME));
    _placeHolder->setData(icon);
    _placeHolder->update();
}

// Above or below the text, where both share what height the layout allows
bool SpriteTextField::isIconStacked() const
{
    const QString down = _data.attribute(STR_ATTRIBUTE_GP_VALIGN);
    return _placeHolder && (down == u"top"_s || down == u"bottom"_s);
}

void SpriteTextField::alignGraphicPlaceHolder()
{
    if (!_placeHolder)
        return;
    const QString across = _data.attribute(STR_ATTRIBUTE_GP_HALIGN);
    const QString down = _data.attribute(STR_ATTRIBUTE_GP_VALIGN);
    const double spareWidth = _width - _placeHolder->width();
    const double spareHeight = _height - _placeHolder->height();
    // Other values leave the icon where it is. Halves are cut to whole pixels: 125 to spare gives
    // 62.
    const double x = across == u"left" ? 0 : across == u"right" ? spareWidth : across == u"center" ? std::trunc(spareWidth / 2) : _placeHolder->x();
    const double y = down == u"top" ? iconInset
        : down == u"bottom"         ? spareHeight - iconInset
        : down == u"middle"         ? std::trunc(spareHeight / 2)
                                    : _placeHolder->y();
    _placeHolder->move(x, y);
}

} // namespace rillex::presentation
