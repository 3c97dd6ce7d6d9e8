/*
 * Assembles a large popup from a header with a search field, a band, a body and a footer, and lays
 * them out from top to bottom. Input is connected only by addEvents(); from then on a search runs
 * from the field through searched() to the listeners of the popup. The empty notice and the busy
 * clip are made when first needed, and later just shown or hidden.
 */
#include "ui/popup/p_pop_up_base.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/display/clip.h"
#include "runtime/display/stage.h"
#include "ui/popup/empty_list_notification.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

PPopUpBase::PPopUpBase()
{
    setTitleColor(u"grey700"_s);
    setTitleAlign(u"center"_s);
    _subHeader->setVisible(false);
    _content->backgroundAlpha = 0;
    // The height depends on the stage, which is there only now. A height set earlier is kept.
    addEventListener(Event::AddedToStage, { this, [this](Event&) {
                                               if (height() <= 0)
                                                   setPopupDimensions();
                                           } });
}

// Defined here because the header only declares Clip and EmptyListNotification, and releasing
// their Refs needs the full types.
PPopUpBase::~PPopUpBase() = default;

void PPopUpBase::createChildren()
{
    PopupShell::createChildren();
    addChild(header());
    addChild(_subHeader);
    _searchField->setWidth(240);
    _searchField->setHeight(30);
    header()->addChild(_searchField);
    addChild(_content);
    addChild(footer());
    // The three fields are read once, here. A later change shows only after another call of
    // showFooterNotification().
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
    // A stage 1000 high gives 760; from 1185 on, the result stays at 900. Without a stage the
    // height is left alone.
    if (stage())
        setHeight(std::min(std::trunc(stage()->height() * part), highest));
}

void PPopUpBase::calculateAvailableScreenSize()
{
    if (stage() && calloutStyle())
        setWidth(stage()->width() - (calloutStyle()->contentPaddingLeft + calloutStyle()->contentPaddingRight + 40));
}

void PPopUpBase::applyDropShadow()
{
    setFilters({ ShadowFilter {
        .distance = 1, .angle = 90, .color = VXStyleUtils::getColor(u"black"_s), .alpha = 0.4, .blurX = 30, .blurY = 30, .quality = 3 } });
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

void PPopUpBase::setShowSubHeader(bool shows)
{
    _subHeader->setVisible(shows);
    // The body starts lower when the band is visible, so the layout has to run again.
    invalidateDisplayList();
}

void PPopUpBase::resize()
{
    placeBands();
    place(*_subHeader, headerHeight + 1, subHeaderHeight);
    centreChildren(*_subHeader);
    // In a popup 800 wide, a field of 240 starts at x 500. A header of 50 with a field of 30 puts
    // it at y 10; taller headers stop at 18.
    _searchField->move(width() - (40 + _searchField->width() + 20), std::min(18.0, std::trunc((headerHeight - _searchField->height()) / 2)));

    // The band brings a second topPadding with it. Padding 10, header 60 and band 50 give 10 + 60
    // + 60 = 130.
    const double top = topPadding + (showHeader() ? headerHeight : 0) + (showSubHeader() ? subHeaderHeight + topPadding : 0);
    place(*_content, top, height() - top - bottomPadding - (showFooter() ? footerHeight : 0));
    if (!_emptyNotice)
        return;
    // The width comes first, because centring depends on it.
    _emptyNotice->setWidth(_content->width());
    VXStyleUtils::alignCenterH(_emptyNotice, this);
    VXStyleUtils::alignCenterV(_emptyNotice, this);
}

// --- Content

void PPopUpBase::showFooterNotification(const QString& text, const QString& textStyle, const QString& colorName)
{
    // Each call makes a new field with the given style, so the old one must go or both texts would
    // show.
    if (_notification)
        footer()->removeChild(_notification);
    _notification = VXStyleUtils::stylizedTextField(100, 16, textStyle, colorName);
    _notification->setSelectable(false);
    _notification->setWraps(false);
    _notification->setMultiline(false);
    _notification->setAutoSize(AutoSize::Left);
    _notification->setText(text);
    _notification->setX(20);
    footer()->addChildAt(_notification, 0); // behind the buttons
    VXStyleUtils::alignCenterV(_notification, footer());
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
    // The notice gets its width and place only in resize().
    invalidateDisplayList();
}

void PPopUpBase::hideEmptyListNotification()
{
    if (_emptyNotice)
        _emptyNotice->setVisible(false);
}

void PPopUpBase::showProgressBar()
{
    // Input is blocked even if no clip can be made, so each call needs a later hideProgressBar().
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
    // The clip is created only while there is none; after a null result the next call tries again.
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
    // Gives the pointer back first, so that a popup closed while busy doesn't stay blocked if it
    // is shown again.
    hideProgressBar();
    removeAllItems();
    popups::remove(this);
}

// --- Events

void PPopUpBase::addEvents()
{
    for (const QString& type : { VXSearchField::Search, VXSearchField::ClearSearch })
        _searchField->addEventListener(type, { this, &PPopUpBase::searched });
    // isDraggable is read only here, so it must be set before this call.
    if (isDraggable)
        header()->addEventListener(PointerEvent::Down, { this, &PPopUpBase::startDragging });
}

void PPopUpBase::removeEvents()
{
    _searchField->removeEventListenersOf(this);
    header()->removeEventListenersOf(this);
    // Removing the listener doesn't end a drag that is already running.
    stopDrag();
}

void PPopUpBase::searched()
{
    // Stored before the event goes out, since listeners read searchString().
    _searchString = _searchField->text();
    dispatch(VXSearchField::Search);
}

void PPopUpBase::startDragging()
{
    // The rectangle limits the popup's position, not its area: a stage of 1200 and a popup of 800
    // allow x from 0 to 400. A popup larger than the stage gets a range of 0 instead of a negative
    // one.
    startDrag(false, QRectF(0, 0, std::max(0.0, stage()->width() - width()), std::max(0.0, stage()->height() - height())));
}

} // namespace rillex::ui
