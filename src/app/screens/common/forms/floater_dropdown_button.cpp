/*
 * Shows one entry of a list as icon, label and arrow, and opens a modal FloaterDropdownList to
 * pick another. A click in that list and the arrow keys both end in choose(), which moves the
 * selection and sends VALUE_CHANGE; setSelectedIndex() called from outside changes the display
 * without that event. New entries or a new index go through updateData() before resize(), because
 * the button's width follows from its label and icon. _list is set only while the list is open.
 */
#include "app/screens/common/forms/floater_dropdown_button.h"

#include "app/screens/common/forms/floater_dropdown_list.h"
#include "app/screens/common/looks/floater_properties_style_model.h"
#include "app/screens/common/looks/side_panel_utils.h"
#include "custom/events/editor_event.h"
#include "custom/utils/editor_util.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/text_field.h"

namespace rillex::app {

using custom::EditorEvent;
using custom::EditorUtil;

FloaterDropdownButton::FloaterDropdownButton() : _dropDownW(scaled(200)), _arrow(artwork::create(u"ic_float_dropdownarrow"_s))
{
    const FloaterPropertiesStyleModel& looks = FloaterPropertiesStyleModel::instance();
    _voStyle = looks.style(FloaterStyle::voIconDropDownButton);
    _selectable = true;
    _boolApplyDefaultIconColorTransform = false;
    intPaddingLeft = intPaddingRight = looks.intPaddingH;
    intGap = scaled(9);
    unscaledHeight = scaled(36);
    setTakesTab(true);
    // The frame that marks the focus is part of the background, so both changes redraw it.
    for (const QString& change : { FocusEvent::In, FocusEvent::Out })
        addEventListener(change, { this, &FloaterDropdownButton::drawBG });
}

// --- Entries

void FloaterDropdownButton::setDataProvider(const FloaterDropdownItems& items)
{
    _dataProvider = items;
    // Filled lists keep the index. If it lies beyond their end, updateData() finds no entry and
    // the label becomes empty.
    if (items.isEmpty())
        _selectedIndex = 0;
    updateData();
    resize();
}

void FloaterDropdownButton::setSelectedIndex(int index)
{
    _selectedIndex = index;
    updateData();
    resize();
}

void FloaterDropdownButton::setBoolCheckSelectedIndex(bool selects)
{
    _boolCheckSelectedIndex = selects;
    // No entry has the index -1, so updateData() then shows none.
    _selectedIndex = selects ? 0 : -1;
}

void FloaterDropdownButton::updateData()
{
    // Without entries the label stays as it was set from outside, as CustomFormField does with its
    // prompt.
    if (!_dataProvider.isEmpty()) {
        const auto item = _dataProvider.value(_selectedIndex);
        _label = item ? item->label : QString();
        if (_icon)
            _icon->removeFromParent();
        _icon = item && artwork::has(item->iconName) ? artwork::create(item->iconName) : nullptr;
        if (_icon && initialized)
            addChildAt(_icon, 0);
    }
    LabelledButton::updateData();
}

// --- Looks

void FloaterDropdownButton::createButtonItems()
{
    LabelledButton::createButtonItems();
    addChild(_arrow);
}

void FloaterDropdownButton::updateColorStyles()
{
    LabelledButton::updateColorStyles();
    EditorUtil::applyButtonColorTransform(_arrow, _voStyle, voState(), _boolApplyDefaultIconColorTransform);
}

void FloaterDropdownButton::resizeChildren()
{
    LabelledButton::resizeChildren();
    if (!textDisplay)
        return;
    // In a button 36 high, an icon 20 high starts at 8.
    const auto inMiddle = [this](double height) { return toInteger((unscaledHeight - height) * 0.5); };
    // From left to right: padding, icon and gap if there is an icon, label, a small space, arrow.
    // resize() reads the button's width off the arrow's right edge, so the arrow must be placed
    // last.
    int x = intPaddingLeft;
    if (_icon) {
        EditorUtil::scaleIcon(_icon);
        _icon->move(x, inMiddle(_icon->height()));
        x = toInteger(x + _icon->width() + intGap);
    }
    textDisplay->move(x, toInteger((unscaledHeight - labelHeight()) * 0.5 - intTextOffsetY));
    textDisplay->setWidth(toInteger(labelWidth() + intTextOffsetW));
    textDisplay->setHeight(toInteger(labelHeight() + intTextOffsetH));
    EditorUtil::scaleIcon(_arrow);
    _arrow->move(toInteger(x + textDisplay->width() + scaled(8)), inMiddle(_arrow->height()));
}

void FloaterDropdownButton::resize()
{
    LabelledButton::resize();
    if (!textDisplay)
        return;
    // An arrow at 100 that is 10 wide, with a padding of 16, makes the button 126 wide.
    const int contentWidth = toInteger(_arrow->x() + _arrow->width() + intPaddingRight);
    if (contentWidth != unscaledWidth) {
        // Set before the event goes out: a listener that calls resize() again finds the widths
        // equal, and no second event follows.
        unscaledWidth = contentWidth;
        drawBG();
        dispatch<EditorEvent>(WIDTH_CHANGE);
    }
    positionDropDown();
}

void FloaterDropdownButton::drawBG()
{
    updateColorStyles();
    graphics().redraw([this](Graphics& g) {
        g.beginFill(_voStyle.bgColor);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
        if (!hasFocus())
            return;
        g.beginFill(_voStyle.fontColorSelected);
        g.drawFrame(0, 0, unscaledWidth, unscaledHeight, scaled(2));
        g.endFill();
    });
}

// --- The list

void FloaterDropdownButton::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    setSelected(true);
    openDropDown();
}

void FloaterDropdownButton::openDropDown()
{
    if (_list)
        closeDropDown();
    _list = make<FloaterDropdownList>();
    // Added before it is filled, because the list's setDataProvider() does nothing until its
    // content sprite exists.
    popups::add(_list, root(), Modal::Yes);
    _list->setWidth(_dropDownW);
    _list->setArrowX(toInteger(_arrow->x() + _arrow->width() * 0.5));
    // Comes before the entries, whose rows are marked by this index as they are made.
    _list->setSelectedIndex(_selectedIndex);
    _list->setDataProvider(_dataProvider);
    _list->addEventListener(FloaterDropdownList::VALUE_CHANGE, { this, &FloaterDropdownButton::valueChangeHandler });
    _list->addEventListener(Component::PressOutside, { this, &FloaterDropdownButton::closeDropDown });
    // Last, since the list gets its height from its rows.
    positionDropDown();
}

void FloaterDropdownButton::positionDropDown()
{
    if (!_list)
        return;
    SidePanelUtils::positionDropDown(_list, this, unscaledWidth, unscaledHeight, u"L"_s);
    _list->setY(std::max(0.0, _list->y())); // on a low screen its first entries must be seen, even over the button
}

void FloaterDropdownButton::closeDropDown()
{
    // _list is emptied first, so a call that comes back here during the removal finds nothing left
    // to close.
    if (const auto list = std::exchange(_list, {})) {
        list->removeEventListenersOf(this);
        list->removeAllItems();
        popups::remove(list);
    }
    setSelected(false);
}

void FloaterDropdownButton::valueChangeHandler(DataEvent& event)
{
    // The list's event ends here; the outside hears the button's own VALUE_CHANGE, sent by
    // choose().
    event.stopImmediatePropagation();
    // Closed before the choice is told, so whoever hears of it finds openList() null.
    closeDropDown();
    choose(event.data[u"index"_s].toInteger());
}

void FloaterDropdownButton::handleKey(KeyEvent& event)
{
    // Without a lasting choice there is no entry from which the keys could step on.
    if (event.type() != KeyEvent::Down || !_boolCheckSelectedIndex)
        return;
    if (event.key == Qt::Key_Down)
        choose(_selectedIndex + 1);
    else if (event.key == Qt::Key_Up)
        choose(_selectedIndex - 1);
}

void FloaterDropdownButton::choose(int index)
{
    const Ref<VOFloaterDropdownItem> item = _dataProvider.value(index);
    // An index outside the list gives no item, so the keys stop at both ends: with three entries,
    // Down at index 2 asks for 3 and nothing happens.
    if (!item || (_boolCheckSelectedIndex && index == _selectedIndex))
        return;
    // Selected before the event, so listeners already see the new state. Where choices don't last,
    // the index goes back to -1 and the same entry can be told again; the event still carries the
    // index that was picked.
    setSelectedIndex(_boolCheckSelectedIndex ? index : -1);
    dispatch<EditorEvent>(
        VALUE_CHANGE, record({ { u"index"_s, index }, { u"value"_s, item->data }, { u"voData"_s, item }, { u"type"_s, type } }), Bubbles::Yes);
}

void FloaterDropdownButton::removeAllItems()
{
    removeEvents();
    closeDropDown();
    LabelledButton::removeAllItems();
    _dataProvider.clear();
    type.clear();
    // The arrow is made only in the constructor, so a button emptied here has none to show again.
    _icon = _arrow = nullptr;
}

} // namespace rillex::app
