/*
 * Builds a list with an optional title and description, and works out its own height or that of
 * the list. createChildren() makes the title through the base class, then the list and the
 * description, and applyHeight() arranges all three, as it does again on every display update.
 * With automatic height the rows decide how high the popup is; otherwise the popup's height
 * decides how much is left for the list. The settings for rows and list are read while these are
 * made, so later changes to most of them do not reach a list that exists.
 */
#include "ui/popup/vx_menu_list.h"

#include "runtime/time/timer.h"
#include "runtime/time/tween.h"
#include "ui/controls/vx_drop_down_list.h"
#include "ui/controls/vx_icon_item_renderer.h"
#include "ui/popup/callout_shape.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

static constexpr double titleTop = 18;
static constexpr double beside = 14; // of the title and the description

VXMenuList::VXMenuList()
{
    titleColor = u"primary"_s;
    setArrowPosition(TOP_CENTER);
    // Invisible until CreationComplete starts the fade, so that the unfinished layout does not
    // show.
    setAlpha(0);
    addEventListener(CreationComplete, { this, &VXMenuList::fadeIn });
}

void VXMenuList::fadeIn()
{
    tween(this, 0.4, { { u"alpha"_s, 1 } });
}

void VXMenuList::closePopup()
{
    popups::remove(this);
}

// --- Children

void VXMenuList::createChildren()
{
    VXPopupBase::createChildren();
    createList();
    if (!description.isEmpty())
        createDescription();
    // Needs the list, which it uses unchecked, and the texts, whose heights it adds up.
    applyHeight();
    // The base class has already set the shadow by showDropShadow; here shadowVisible has the last
    // word.
    setDropShadow(shadowVisible);
}

void VXMenuList::createTitleDisplay()
{
    if (title().isEmpty())
        return;
    const Ref<TextField> display = VXStyleUtils::stylizedTextField(100, 14, u"captionText"_s, titleColor);
    display->setText(title());
    // The field starts further left by its own margin, so that the letters begin at 14.
    showTitleDisplay(display, beside - TextField::margin, titleTop);
}

void VXMenuList::createDescription()
{
    _description = addChild(VXStyleUtils::stylizedTextField(100, 12, u"labelText"_s, descriptionColor));
    _description->setText(description);
    _description->setSelectable(false);
    _description->setX(beside - TextField::margin);
}

void VXMenuList::createList()
{
    const auto list = make<ListView>();
    list->setLabelField(labelField);
    list->setStyleName(dropDownStyleName);
    list->setStyle(u"textAlign"_s, textAlign);
    list->setStyle(u"fontWeight"_s, fontWeight);
    list->setRowHeight(rowHeight);
    list->setRowFactory([this] { return createRow(); });
    list->setDataProvider(dataProvider);
    list->setSelectedIndex(_selectedIndex);
    // The owner is looked up at each change, so it may be set after the list was made.
    list->addEventListener(Event::Change, { this, [this](Event&) {
                                               if (!as<VXDropDownList>(owner()))
                                                   dispatch(Event::Change);
                                           } });
    _list = addChild(list);
    _list->scroller()->setStyle(u"verticalScrollPolicy"_s, dropDownListHeightIsAuto ? u"off"_s : u"auto"_s);
    // Put off because the list gets its size only in applyHeight(), after this method.
    callLater(0, { _list, [view = _list] { view->scrollToIndex(view->selectedIndex()); } });
}

Ref<ItemRenderer> VXMenuList::createRow() const
{
    if (listItemRenderer)
        return listItemRenderer();
    auto row = make<VXIconItemRenderer>();
    row->selectorIndicator = selectorIndicator;
    row->descriptionField = descriptionField;
    row->selectedIconColor = selectedIconColor;
    row->iconColor = dropDownListIconColor;
    row->listItemStyle = dropDownStyleName;
    row->textStyleName = textStyleName;
    row->showDivider = showDivider;
    row->retainIcondefaultColor = retainIcondefaultColor;
    return row;
}

void VXMenuList::setSelectedIndex(int index)
{
    // Kept for createList(), which selects it if the list does not exist yet.
    _selectedIndex = index;
    if (_list)
        _list->setSelectedIndex(index);
}

// --- Layout

// A list that stands alone has narrower margins, unless the title is only empty.
double VXMenuList::heightBesideList() const
{
    const bool standsAlone = dropDownListHeightIsAuto && title().isNull() && !_description;
    // Three rows of 30 alone make 90 + 10 = 100. A description 24 high makes it 90 + 20 + 44 =
    // 154: the list stands at 10, the description at 110, and 20 remain below.
    return (standsAlone ? 10 : 20) + (titleDisplay() ? titleDisplay()->height() + 20 : 0) + (_description ? _description->height() + 20 : 0);
}

int VXMenuList::getAvailableListHeight() const
{
    if (!dataProvider)
        return 1;
    // At a fixed height of 200, a title 24 high leaves 200 - (20 + 44) = 136 for the list. The
    // result does not go below 0 when the texts need more than there is.
    return toInteger(dropDownListHeightIsAuto ? double(dataProvider->size()) * rowHeight : std::max(0.0, height() - heightBesideList()));
}

void VXMenuList::applyHeight()
{
    for (TextField* text : { titleDisplay(), _description }) {
        if (!text)
            continue;
        // Equal margins on both sides. The width comes before the height, because wrapped text
        // gets higher as it gets narrower.
        text->setWidth(width() - 2 * text->x());
        text->setHeight(text->textHeight() + 8);
    }
    // After the loop, since a fixed popup subtracts the new text heights. In automatic mode it
    // depends on the rows alone, so setHeight() below does not change it.
    const double listHeight = getAvailableListHeight();
    if (dropDownListHeightIsAuto)
        setHeight(listHeight + heightBesideList());
    // A title 24 high puts the list at 18 + 24 + 10 = 52, or at 62 if there is a description too.
    // Without texts the list is centred: 90 in 100 starts at 5.
    const double top = titleDisplay() ? titleTop + titleDisplay()->height() + (_description ? 20 : 10)
        : _description                ? 10
                                      : (height() - listHeight) / 2;
    _list->setActualSize(width(), listHeight);
    _list->move(0, std::trunc(top));
    if (_description)
        _description->setY(_list->y() + listHeight + 10);
}

void VXMenuList::updateDisplayList(double width, double height)
{
    applyHeight();
    // Passes over VXPopupBase's version, which would give the title another height than
    // applyHeight() has reckoned with.
    VXComponent::updateDisplayList(width, height);
}

// --- Background

void VXMenuList::drawBG()
{
    graphics().clear();
    // The arrow position alone decides here, not adoptCalloutStyle as in the base class. The plain
    // background uses bgAlpha, the callout backgroundOpacity.
    if (arrowPosition().isEmpty())
        VXStyleUtils::fill(graphics(), backgroundColor, bgAlpha, toInteger(width()), toInteger(height()));
    else
        drawCalloutBgStyle();
}

void VXMenuList::drawCalloutBgStyle()
{
    static constexpr double fromLeft = 30;
    static constexpr double edge = -0.5; // rows reach the edges, and the line lies around them
    const QSizeF size(width(), height());
    setLine(strokeColor, strokeOpacity);
    graphics().beginFill(VXStyleUtils::getColor(backgroundColor), backgroundOpacity);
    // Positions other than these three get a plain outlined rectangle.
    if (arrowPosition() == TOP_CENTER || arrowPosition() == TOP_LEFT || arrowPosition() == BOTTOM_CENTER)
        drawSoftCallout(
            graphics(), size, isOnTop(arrowPosition()) ? Edge::Top : Edge::Bottom, middleOf(arrowPosition(), size.width(), fromLeft), edge);
    else
        graphics().drawRect(edge, edge, size.width() - edge, size.height() - edge);
    graphics().endFill();
}

void VXMenuList::applyDropShadow()
{
    // With a distance of 0 the angle has no effect, and the shadow lies evenly around the box.
    setFilters({ ShadowFilter { .distance = 0,
        .angle = 90,
        .color = VXStyleUtils::getColor(u"black"_s),
        .alpha = 0.14,
        .blurX = 3,
        .blurY = 3,
        .strength = 5,
        .quality = 2 } });
}

} // namespace rillex::ui
