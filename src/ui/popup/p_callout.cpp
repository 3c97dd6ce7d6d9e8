#include "ui/popup/p_callout.h"

#include "ui/model/vx_elements_model.h"
#include "ui/popup/callout_shape.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

void PCallout::createChildren()
{
    VXComponent::createChildren();
    _header->titleStyle = _titleStyle;
    _header->titleColor = titleColor;
    _header->titleAlign = titleAlign;
    if (!_title.isNull())
        _header->setTitle(_title);
    _header->setY(1);
    addChild(_header);
    if (defaultContentBase) {
        _content = make<PopupContent>();
        _content->backgroundColor = backgroundColor;
        addChild(_content);
    }
    addChild(_footer);
    applyStyleFromCache();
}

// --- Looks

void PCallout::setCalloutStyleName(const QString& name)
{
    _calloutStyleName = name;
    const VXStyleCache* cache = VXElementsModel::instance().styleCache;
    _calloutStyle = cache ? cache->get<CalloutVO>(name) : nullptr;
}

void PCallout::applyStyleFromCache()
{
    if (!_calloutStyle)
        return;
    topPadding = _calloutStyle->topPadding;
    bottomPadding = _calloutStyle->bottomPadding;
    borderColor = _calloutStyle->borderColor;
    borderThickness = _calloutStyle->borderThickness;
    cornerRadius = _calloutStyle->cornerRadius;
    setHeaderColor(_calloutStyle->headerColor);
    setHeaderAlpha(_calloutStyle->headerAlpha);
    setFooterColor(_calloutStyle->footerColor);
    setFooterAlpha(_calloutStyle->footerAlpha);
    headerHeight = _calloutStyle->headerHeight;
    footerHeight = _calloutStyle->footerHeight;
    backgroundAlpha = _calloutStyle->backgroundAlpha;
    backgroundColor = _calloutStyle->backgroundColor;
    setWidth(_calloutStyle->width);
    maxAllowedHeight = _calloutStyle->maxAllowedHeight;
    _header->separateColor = _calloutStyle->headerSeparateColor;
    _header->separateThickness = _calloutStyle->headerSeparateThickness;
    _header->setTitleVO(VXElementsModel::instance().styleCache->get<TitleVO>(_calloutStyle->titleStyleName));
    if (_content) {
        _content->paddingLeft = _calloutStyle->contentPaddingLeft;
        _content->paddingRight = _calloutStyle->contentPaddingRight;
    }
}

void PCallout::setTitle(const QString& title)
{
    _title = title;
    if (isInitialized())
        _header->setTitle(title);
}

void PCallout::setTitleStyle(const QString& name)
{
    _titleStyle = name;
    _header->titleStyle = name;
    _header->titleAlign = titleAlign;
}

void PCallout::setShowHeader(bool shows)
{
    _header->setVisible(shows);
    invalidateDisplayList();
}

void PCallout::setShowFooter(bool shows)
{
    _footer->setVisible(shows);
    invalidateDisplayList();
}

void PCallout::setFooterColor(const QString& name)
{
    _footer->backgroundColor = name;
    _footer->repaint();
}

// --- Content

void PCallout::addSubtitle(const QString& text, const QString& textStyle, const QString& colorName, double leading, const QString& align)
{
    const Ref<PLabel> label = VXStyleUtils::createLabel(100, 30, textStyle, colorName, leading, align);
    label->setText(text);
    label->setWidth(width());
    addContent(label);
}

void PCallout::addGap(int pixels)
{
    _content->addGap(pixels);
}

void PCallout::addDivider()
{
    _content->addDivider();
}

// --- Layout

void PCallout::resize()
{
    _contentYPosition = topPadding + (showHeader() ? headerHeight : 0);
    if (_content) {
        const double others = _contentYPosition + bottomPadding + (showFooter() ? footerHeight : 0);
        _content->setY(_contentYPosition);
        _content->setX(1);
        _content->setWidth(width() - 2);
        _content->resize();
        const double room = maxAllowedHeight > 0 ? std::max(0.0, maxAllowedHeight - others) : _content->contentHeight();
        _content->setHeight(std::min(_content->contentHeight(), room)); // beyond that it scrolls
        setHeight(others + _content->height());
    }
    for (VXComponent* band : std::initializer_list<VXComponent*> { _header, _footer }) {
        band->setX(1); // within the border
        band->setWidth(width() - 2);
    }
    _header->setHeight(headerHeight);
    _footer->setHeight(footerHeight);
    _footer->setY(height() - footerHeight);
    for (const Ref<DisplayObject>& child : _footer->children())
        VXStyleUtils::alignCenterV(child, _footer);
}

void PCallout::drawBG()
{
    static constexpr double fromEnd = 40;
    const QSizeF size(width(), height());
    graphics().clear();
    if (borderThickness > 0 && !arrowPosition.isEmpty())
        graphics().setLine(borderThickness, borderColor);
    graphics().beginFill(VXStyleUtils::getColor(backgroundColor), backgroundAlpha);
    graphics().drawRect(0, 0, size.width(), size.height());
    if (isOnTop(arrowPosition) || isAtBottom(arrowPosition))
        drawTriangle(graphics(), size, isOnTop(arrowPosition) ? Edge::Top : Edge::Bottom, middleOf(arrowPosition, size.width(), fromEnd));
    graphics().endFill();
}

} // namespace rillex::ui
