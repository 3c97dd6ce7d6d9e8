/*
 * Builds a popup that takes its height from its body and has an arrow on its upper or lower edge.
 * createChildren() ends with the cached style, whose height limit resize() then applies to the
 * body.
 */
#include "ui/popup/p_callout.h"

#include "ui/popup/callout_shape.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

PCallout::PCallout()
{
    setTitleStyle(u"heading1"_s);
    setTitleColor(u"grey700"_s);
}

void PCallout::createChildren()
{
    PopupShell::createChildren();
    addChild(header());
    // Read once, so it must be set before the children are created.
    if (defaultContentBase) {
        _content = make<PopupContent>();
        _content->backgroundColor = backgroundColor;
        addChild(_content);
    }
    addChild(footer());
    applyStyleFromCache();
}

void PCallout::applyStyleFromCache()
{
    PopupShell::applyStyleFromCache();
    if (calloutStyle())
        maxAllowedHeight = calloutStyle()->maxAllowedHeight;
}

void PCallout::resize()
{
    _contentYPosition = topPadding + (showHeader() ? headerHeight : 0);
    if (_content) {
        // The body keeps its old height until its layout is done and contentHeight() can be read.
        place(*_content, _contentYPosition, _content->height());
        _content->resize();
        const double others = _contentYPosition + bottomPadding + (showFooter() ? footerHeight : 0);
        // With a limit of 300 and 110 for the others, the body gets at most 190. Where the others
        // alone pass the limit, it gets 0.
        const double room = maxAllowedHeight > 0 ? std::max(0.0, maxAllowedHeight - others) : _content->contentHeight();
        _content->setHeight(std::min(_content->contentHeight(), room));
        setHeight(others + _content->height());
    }
    // Comes after setHeight(), so that the bands meet the new height.
    placeBands();
}

void PCallout::drawBG()
{
    static constexpr double fromEnd = 40;
    const QSizeF size(width(), height());
    graphics().clear();
    if (borderThickness > 0)
        graphics().setLine({ .width = double(borderThickness), .paint = SolidPaint { borderColor }, .pixelSnapping = true });
    graphics().beginFill(VXStyleUtils::getColor(backgroundColor), backgroundAlpha);
    graphics().drawRect(0, 0, size.width(), size.height());
    if (isOnTop(arrowPosition) || isAtBottom(arrowPosition))
        drawTriangle(graphics(), size, isOnTop(arrowPosition) ? Edge::Top : Edge::Bottom, middleOf(arrowPosition, size.width(), fromEnd));
    graphics().endFill();
}

} // namespace rillex::ui
