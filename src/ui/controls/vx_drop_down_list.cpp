/*
 * Couples a button with a pop-up list that exists just while it is open. toggle() opens or closes
 * it; open() copies the settings into a new VXMenuList, place() moves it once it is created, and a
 * click on a row runs choose(), which closes the list, updates the button and dispatches
 * Event::Change. Before createChildren() the setters store label, icon, tooltip and width for the
 * button to begin with; afterwards they act on the button as well.
 */
#include "ui/controls/vx_drop_down_list.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/display/stage.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_icon_item_renderer.h"
#include "ui/model/vx_elements_model.h"
#include "ui/popup/vx_menu_list.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

VXDropDownList::VXDropDownList()
{
    isHighlightable = true;
}

VXDropDownList::~VXDropDownList()
{
    if (_popup)
        _popup->closePopup(); // nobody else would
}

// --- The button

void VXDropDownList::createChildren()
{
    VXComponent::createChildren();
    // With -1, meaning no choice, max() picks item 0, so the button begins with the first item. A
    // label or icon set earlier wins over the item's.
    const Value shown = _dataProvider ? _dataProvider->at(std::max(0, _selectedIndex)) : Value();
    if (_label.isNull())
        _label = shown[u"label"_s].toText();
    if (_icon.isNone())
        _icon = shown[u"icon"_s];

    const Ref<VXButton> button = VXStyleUtils::createVXButton(_label, _icon, openButtonStyleName);
    button->autoSize = autoSize;
    // Has to be set before addChild(), since the skin takes it when it builds its children and not
    // later.
    button->secondaryIcon = artwork::create(u"ic_float_dropdownarrow"_s);
    button->setToolTip(toolTip());
    button->setEnabled(isEnabled());
    if (!autoSize && VXComponent::width() > 0)
        button->setWidth(VXComponent::width());
    if (height() > 0)
        button->setHeight(height());
    button->addEventListener(PointerEvent::Click, { this, &VXDropDownList::toggle });
    // A button that changes size makes this component measure itself again, and measure() takes
    // over the button's size.
    button->addEventListener(Event::Resize, { static_cast<Component*>(this), &Component::invalidateSize });
    _openButton = addChild(button);
}

void VXDropDownList::measure()
{
    setMeasuredSize(_openButton->width(), _openButton->height());
}

double VXDropDownList::width() const
{
    return _openButton ? _openButton->width() : VXComponent::width();
}

void VXDropDownList::setWidth(double width)
{
    VXComponent::setWidth(width);
    if (_openButton)
        _openButton->setWidth(width);
}

void VXDropDownList::setDropdownButtonHeight(int height)
{
    if (_openButton)
        _openButton->setHeight(height);
}

void VXDropDownList::setLabel(const QString& label)
{
    _label = label;
    if (_openButton)
        _openButton->setLabel(label);
}

void VXDropDownList::setIcon(const Value& icon)
{
    _icon = icon;
    if (!_openButton)
        return;
    _openButton->clearStyle(u"icon"_s); // an open list may have taken the object away
    _openButton->setStyle(u"icon"_s, icon);
}

void VXDropDownList::setToolTip(const QString& text)
{
    if (_openButton)
        _openButton->setToolTip(text);
    else
        VXComponent::setToolTip(text);
}

void VXDropDownList::setEnabled(bool enabled)
{
    VXComponent::setEnabled(enabled);
    if (_openButton)
        _openButton->setEnabled(enabled);
}

void VXDropDownList::drawBG()
{
    // The background colour, picture and drawing functions of VXComponent have no effect here;
    // without guides the drawing stays empty.
    graphics().clear();
    if (VXElementsModel::instance().showGuides)
        VXStyleUtils::fill(graphics(), u"primary"_s, 0.5, toInteger(width()), toInteger(height()));
}

// --- The choice

void VXDropDownList::setSelectedIndex(int index)
{
    _selectedIndex = index;
    if (_popup)
        _popup->setSelectedIndex(index);
    // -1 ends here, so the button goes on showing the former item.
    if (!_openButton || index == -1 || !commitSelectionToOpenButton || !_dataProvider)
        return;
    const Value item = _dataProvider->at(index);
    const Value label = item[u"label"_s];
    // An item without a "label" is shown by its own text.
    if (commitSelectionToLabel)
        setLabel(label.isNone() ? item.toText() : label.toText());
    // An item without an icon leaves the old one in place here; choose() is what clears it.
    if (const Value icon = item[u"icon"_s]; !icon.isNone())
        setIcon(icon);
}

void VXDropDownList::choose(Event& event)
{
    const auto* row = event.targetAs<VXIconItemRenderer>();
    if (!row)
        return;
    _selectedItem = row->data();
    // Read before close(), which drops the list and may take the row with it.
    const int index = row->itemIndex();
    close();
    setSelectedIndex(index);
    if (commitSelectionToOpenButton && _selectedItem[u"icon"_s].isNone())
        setIcon({});
    // Dispatched last, so a listener finds the new item, index and label in place.
    dispatch(Event::Change, bubbleListSelectionEvent ? Bubbles::Yes : Bubbles::No);
}

// --- The list

void VXDropDownList::toggle()
{
    // A list with a single item does not open, as there is nothing to choose.
    if (_popup)
        close();
    else if (_dataProvider && _dataProvider->size() > 1)
        open();
}

void VXDropDownList::open()
{
    _popup = make<VXMenuList>();
    _popup->textAlign = textAlign;
    _popup->retainIcondefaultColor = retainIcondefaultColor;
    _popup->selectedIconColor = selectedIconColor;
    _popup->dropDownStyleName = dropDownStyleName;
    _popup->setArrowPosition(arrowPosition);
    _popup->dropDownListIconColor = dropDownListIconColor;
    _popup->dropDownListHeightIsAuto = dropDownListHeightIsAuto;
    _popup->setOwner(this);
    _popup->titleColor = titleColor;
    _popup->descriptionColor = descriptionColor;
    _popup->setTitle(title);
    _popup->titleStyle = titleStyle;
    _popup->description = description;
    _popup->selectorIndicator = selectorIndicator;
    _popup->dataProvider = _dataProvider;
    _popup->setWidth(dropDownListWidth);
    _popup->setHeight(dropDownListHeight);
    _popup->rowHeight = rowHeight;
    _popup->setSelectedIndex(_selectedIndex);
    _popup->addEventListener(CreationComplete, { this, &VXDropDownList::place });
    _popup->addEventListener(PressOutside, { this, &VXDropDownList::pressedOutside });
    _popup->addEventListener(PointerEvent::Click, { this, &VXDropDownList::choose });
    popups::add(_popup, this);
    if (stage())
        stage()->setFocus(nullptr);
}

void VXDropDownList::place()
{
    // Without a stage there is no height to position the list by.
    if (!_popup || !stage())
        return;
    const QPointF place = VXStyleUtils::positionPopup(_openButton, _popup, popupDirection, stage()->height());
    _popup->move(place.x(), place.y());
}

// The open button closes the list by its click.
void VXDropDownList::pressedOutside()
{
    // A press on the button must not close the list: the click that follows would find _popup
    // empty and open it again.
    if (!_openButton->covers(_openButton->pointerPosition()))
        close();
}

void VXDropDownList::close()
{
    // _popup is cleared before closePopup(), so isPopupOpen() is already false for anything called
    // from there.
    if (const Ref<VXMenuList> popup = std::exchange(_popup, nullptr))
        popup->closePopup();
    // Gives the button its icon back, in case the open list took the object.
    setIcon(_icon);
}

} // namespace rillex::ui
