/*
 * Copies a named style into the shell, its header, its footer and its body, and gives subclasses
 * the steps for their layout. The style is looked up when its name is set, but changes nothing
 * until applyStyleFromCache() runs. The bands are then placed from the heights and the width that
 * it left behind, so it belongs before the layout.
 */
#include "ui/popup/popup_shell.h"

#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

// --- Looks

void PopupShell::setCalloutStyleName(const QString& name)
{
    _calloutStyleName = name;
    const VXStyleCache* cache = VXElementsModel::instance().styleCache;
    // Null without a cache, and applyStyleFromCache() then keeps the looks that are set.
    _calloutStyle = cache ? cache->get<CalloutVO>(name) : nullptr;
}

void PopupShell::applyStyleFromCache()
{
    if (!_calloutStyle)
        return;
    topPadding = _calloutStyle->topPadding;
    bottomPadding = _calloutStyle->bottomPadding;
    borderColor = _calloutStyle->borderColor;
    borderThickness = _calloutStyle->borderThickness;
    cornerRadius = _calloutStyle->cornerRadius;
    headerHeight = _calloutStyle->headerHeight;
    footerHeight = _calloutStyle->footerHeight;
    backgroundAlpha = _calloutStyle->backgroundAlpha;
    backgroundColor = _calloutStyle->backgroundColor;
    setWidth(_calloutStyle->width);
    _header->backgroundColor = _calloutStyle->headerColor;
    _header->backgroundAlpha = _calloutStyle->headerAlpha;
    _header->separateColor = _calloutStyle->headerSeparateColor;
    _header->separateThickness = _calloutStyle->headerSeparateThickness;
    _header->setTitleVO(VXElementsModel::instance().styleCache->get<TitleVO>(_calloutStyle->titleStyleName));
    _footer->backgroundColor = _calloutStyle->footerColor;
    _footer->backgroundAlpha = _calloutStyle->footerAlpha;
    _footer->separateColor = _calloutStyle->footerSeparateColor;
    // A subclass may have no body yet; the paddings are then not passed on.
    if (PopupContentBase* body = content()) {
        body->paddingLeft = _calloutStyle->contentPaddingLeft;
        body->paddingRight = _calloutStyle->contentPaddingRight;
    }
}

void PopupShell::setFooterColor(const QString& name)
{
    _footer->backgroundColor = name;
    // The colour is a plain field, so a footer already on screen needs the repaint to show it.
    _footer->repaint();
}

void PopupShell::setShowHeader(bool shows)
{
    _header->setVisible(shows);
    invalidateDisplayList();
}

void PopupShell::setShowFooter(bool shows)
{
    _footer->setVisible(shows);
    invalidateDisplayList();
}

void PopupShell::addLine(const QString& text, const QString& textStyle, const QString& colorName, double leading, const QString& align)
{
    const Ref<PLabel> label = VXStyleUtils::createLabel(100, 30, textStyle, colorName, leading, align);
    label->setText(text);
    // The full width of the shell replaces the 100 from above; the body's resize() narrows the
    // label to what its paddings leave.
    label->setWidth(width());
    addContent(label);
}

// --- Layout

static constexpr double border = 1;

void PopupShell::place(VXComponent& part, double y, double height)
{
    part.move(border, y);
    part.setWidth(width() - 2 * border);
    part.setHeight(height);
}

void PopupShell::placeBands()
{
    // A headerHeight of 40 gives a band from y 1 to 40, so the border above is part of that
    // height. In a shell 200 high, a footerHeight of 30 gives one from 170 down to the lower edge.
    place(*_header, border, headerHeight - border);
    place(*_footer, height() - footerHeight, footerHeight);
    // After place(), since the children are centred against the band as it now stands.
    centreChildren(*_footer);
}

void PopupShell::centreChildren(const Sprite& band)
{
    for (const Ref<DisplayObject>& child : band.children())
        VXStyleUtils::alignCenterV(child, &band);
}

} // namespace rillex::ui
