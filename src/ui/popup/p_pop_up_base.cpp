#include "ui/popup/p_pop_up_base.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/display/clip.h"
#include "runtime/display/stage.h"
#include "ui/model/vo/callout_vo.h"
#include "ui/model/vx_elements_model.h"
#include "ui/popup/empty_list_notification.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

PPopUpBase::PPopUpBase()
{
    _header->titleColor = u"grey700"_s;
    _header->titleAlign = u"center"_s;
    _subHeader->setVisible(false);
    _content->backgroundAlpha = 0;
    addEventListener(Event::AddedToStage, { this, [this](Event&) {
        if (height() <= 0)
            setPopupDimensions();
    } });
}

PPopUpBase::~PPopUpBase() = default;

void PPopUpBase::createChildren()
{
    VXComponent::createChildren();
    addChild(_header);
    addChild(_subHeader);
    _searchField->setWidth(240);
    _searchField->setHeight(30);
    _header->addChild(_searchField);
    addChild(_content);
    addChild(_footer);
    showFooterNotification(notification, subTitleStyle, notificationColor);
    applyStyleFromCache();
    setDropShadow(dropShadow());
    applyPopupBlur(0.5, 0, u"black"_s);
}

// --- Size and looks

void PPopUpBase::setPopupDimensions()
{
    static constexpr double part = 0.76;
    static constexpr double highest = 900;
    if (stage())
        setHeight(std::min(std::trunc(stage()->height() * part), highest));
}

void PPopUpBase::calculateAvailableScreenSize()
{
    if (stage() && _calloutStyle)
        setWidth(stage()->width() - (_calloutStyle->contentPaddingLeft + _calloutStyle->contentPaddingRight + 40));
}

void PPopUpBase::setCalloutStyleName(const QString& name)
{
    _calloutStyleName = name;
    const VXStyleCache* cache = VXElementsModel::instance().styleCache;
    _calloutStyle = cache ? cache->get<CalloutVO>(name) : nullptr;
}

void PPopUpBase::applyStyleFromCache()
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
    _content->paddingLeft = _calloutStyle->contentPaddingLeft;
    _content->paddingRight = _calloutStyle->contentPaddingRight;
    _footer->backgroundColor = _calloutStyle->footerColor;
    _footer->backgroundAlpha = _calloutStyle->footerAlpha;
    _footer->separateColor = _calloutStyle->footerSeparateColor;
}

void PPopUpBase::applyPopupBlur(double transparency, double blur, const QString& colorName)
{
    setStyle(u"modalTransparency"_s, transparency);
    setStyle(u"modalTransparencyBlur"_s, blur);
    setStyle(u"modalTransparencyColor"_s, VXStyleUtils::getColor(colorName));
}

void PPopUpBase::applyDropShadow()
{
    setFilters({ ShadowFilter { .distance = 1, .angle = 90, .color = VXStyleUtils::getColor(u"black"_s), .alpha = 0.4, .blurX = 30, .blurY = 30, .quality = 3 } });
}

void PPopUpBase::drawBG()
{
    const double inset = borderThickness / 2.0;
    graphics().clear();
    if (borderThickness > 0)
        graphics().setLine({ .width = double(borderThickness), .paint = SolidPaint { borderColor }, .pixelSnapping = true });
    graphics().beginFill(VXStyleUtils::getColor(backgroundColor), backgroundAlpha);
    if (cornerRadius > 0)
        graphics().drawRoundRect(inset, inset, width(), height(), cornerRadius);
    else
        graphics().drawRect(0, 0, width(), height());
    graphics().endFill();
}

// --- Layout

void PPopUpBase::setShowHeader(bool shows)
{
    _header->setVisible(shows);
    invalidateDisplayList();
}

void PPopUpBase::setShowSubHeader(bool shows)
{
    _subHeader->setVisible(shows);
    invalidateDisplayList();
}

void PPopUpBase::setShowFooter(bool shows)
{
    _footer->setVisible(shows);
    invalidateDisplayList();
}

void PPopUpBase::resize()
{
    for (VXComponent* part : std::initializer_list<VXComponent*> { _header, _subHeader, _content, _footer }) {
        part->setX(1); // within the border
        part->setWidth(width() - 2);
    }
    _header->setY(1);
    _header->setHeight(headerHeight - 1);
    _subHeader->setHeight(subHeaderHeight);
    _subHeader->setY(headerHeight + 1);
    _footer->setHeight(footerHeight);
    _footer->setY(height() - footerHeight);
    for (const Sprite* band : std::initializer_list<const Sprite*> { _subHeader, _footer }) {
        for (const Ref<DisplayObject>& child : band->children())
            VXStyleUtils::alignCenterV(child, band);
    }
    _searchField->move(width() - (40 + _searchField->width() + 20), std::min(18.0, std::trunc((headerHeight - _searchField->height()) / 2)));

    const double top = topPadding + (showHeader() ? headerHeight : 0) + (showSubHeader() ? subHeaderHeight + topPadding : 0);
    _content->setY(top);
    _content->setHeight(height() - top - bottomPadding - (showFooter() ? footerHeight : 0));
    if (!_emptyNotice)
        return;
    _emptyNotice->setWidth(_content->width());
    VXStyleUtils::alignCenterH(_emptyNotice, this);
    VXStyleUtils::alignCenterV(_emptyNotice, this);
}

// --- Content

void PPopUpBase::addSubtitle(const QString& text, const QString& textStyle, const QString& colorName)
{
    const Ref<PLabel> label = VXStyleUtils::createLabel(100, 30, textStyle, colorName);
    label->setText(text);
    label->setWidth(width());
    addContent(label);
}

void PPopUpBase::showFooterNotification(const QString& text, const QString& textStyle, const QString& colorName)
{
    if (_notification)
        _footer->removeChild(_notification);
    _notification = VXStyleUtils::stylizedTextField(100, 16, textStyle, colorName);
    _notification->setSelectable(false);
    _notification->setWraps(false);
    _notification->setMultiline(false);
    _notification->setAutoSize(AutoSize::Left);
    _notification->setText(text);
    _notification->setX(20);
    _footer->addChildAt(_notification, 0); // behind the buttons
    VXStyleUtils::alignCenterV(_notification, _footer);
}

void PPopUpBase::createEmptyDocNotification(const Ref<DisplayObject>& icon, const QString& message, const QString& description)
{
    if (!_emptyNotice) {
        _emptyNotice = make<EmptyListNotification>();
        _emptyNotice->setHeight(200);
        addChild(_emptyNotice);
    }
    _emptyNotice->setIcon(icon);
    _emptyNotice->setEmptyMessage(message);
    _emptyNotice->setDescription(description);
    _emptyNotice->setVisible(true);
    invalidateDisplayList();
}

void PPopUpBase::hideEmptyListNotification()
{
    if (_emptyNotice)
        _emptyNotice->setVisible(false);
}

void PPopUpBase::showProgressBar()
{
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
    if (!_busy && (_busy = artwork::createClip(u"mc_loader_anim"_s)))
        addChild(_busy);
    if (!_busy)
        return;
    _busy->setVisible(true);
    VXStyleUtils::alignCenterH(_busy, this);
    VXStyleUtils::alignCenterV(_busy, this);
}

void PPopUpBase::hideProgressBar()
{
    setAcceptsPointer(true);
    setChildrenAcceptPointer(true);
    if (_busy)
        _busy->setVisible(false);
}

void PPopUpBase::closePopup()
{
    hideProgressBar();
    removeAllItems();
    popups::remove(this);
}

// --- Events

void PPopUpBase::addEvents()
{
    for (const QString& type : { VXSearchField::Search, VXSearchField::ClearSearch })
        _searchField->addEventListener(type, { this, &PPopUpBase::searched });
    if (isDraggable)
        _header->addEventListener(PointerEvent::Down, { this, &PPopUpBase::startDragging });
}

void PPopUpBase::removeEvents()
{
    _searchField->removeEventListenersOf(this);
    _header->removeEventListenersOf(this);
    stopDrag();
}

void PPopUpBase::searched()
{
    _searchString = _searchField->text();
    dispatch(VXSearchField::Search);
}

void PPopUpBase::startDragging()
{
    startDrag(false, QRectF(0, 0, std::max(0.0, stage()->width() - width()), std::max(0.0, stage()->height() - height())));
}

} // namespace rillex::ui
