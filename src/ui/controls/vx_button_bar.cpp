/*
 * Builds a row of toggle buttons from a list and keeps one of them selected by index.
 * drawChildren() throws the old buttons away and makes one per item, so that a child's position is
 * its item's index; selection, clicks and enabling rely on that. Places come later, from
 * updateDisplayList() through layoutButtons(). Colours and style fields are read while the buttons
 * are made, so a later change to them needs a new build.
 */
#include "ui/controls/vx_button_bar.h"

#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

VXButtonBar::VXButtonBar()
    : Highlightable(true), selectedTextColor(VXStyleUtils::getColor(u"white"_s)), normalColor(VXStyleUtils::getColor(u"grey400"_s))
{
    setHeight(32);
}

void VXButtonBar::createChildren()
{
    Component::createChildren();
    drawChildren();
}

void VXButtonBar::setDataProvider(const Ref<List>& items)
{
    _dataProvider = items;
    drawChildren();
    // New buttons have no place yet; this asks for the display update that lays them out.
    invalidateDisplayList();
}

quint32 VXButtonBar::selectedTextColorOf(const Record& entry) const
{
    return VXStyleUtils::getColor(entry.get(u"selectedTextColor"_s).toText());
}

void VXButtonBar::drawChildren()
{
    // Comes before the null check, so a null list empties the bar, and a second run, as from
    // createChildren() after setDataProvider(), doubles nothing.
    removeChildren();
    if (!_dataProvider)
        return;
    // A style entry replaces both text colours set by the caller; without an entry they stay as
    // they are.
    if (const Ref<Record> entry = VXElementsModel::instance().buttonStyles->get(buttonStyle)) {
        selectedTextColor = selectedTextColorOf(*entry);
        textColor = entry->get(u"color"_s).toText();
    }
    const int last = int(_dataProvider->size()) - 1;
    for (int i = 0; i <= last; ++i) {
        const Ref<VXToggleButton> button
            = VXStyleUtils::createVXToggleButton({}, {}, buttonStyle, 0, useTabButtonStyle ? ToggleShape::Tab : ToggleShape::Button);
        button->setName(u"%1_Button_%2"_s.arg(name()).arg(i));
        button->autoSize = autoSize;
        button->drawNormalBackground = false;
        button->setTextColor(textColor);
        button->setStyle(u"fontSize"_s, 12);
        button->setStyle(u"normalColor"_s, normalColor);
        button->setStyle(u"rollOverColor"_s, rollOverColor);
        button->setStyle(u"accentColor"_s, selectionColor);
        button->setStyle(u"selectionColor"_s, selectionColor);
        button->setSelected(i == _selectedIndex);
        // A single item counts as "first", since that test comes before the one for "last".
        button->positionInButtonBar = i == 0 ? u"first"_s : i == last ? u"last"_s : u"middle"_s;
        if (i > 0 && i < last)
            button->setStyle(u"cornerRadius"_s, 0);
        button->setHeight(height());
        showItem(*button, _dataProvider->at(i));
        button->addEventListener(PointerEvent::Click, { this, &VXButtonBar::buttonClicked });
        addChild(button);
    }
}

void VXButtonBar::showItem(VXToggleButton& button, const Value& item)
{
    button.setLabel(item.toText());
}

// --- Selection

void VXButtonBar::setSelectedIndex(int index)
{
    // Off before on: if the index stays the same, the button ends up selected, where the reverse
    // order would leave it off.
    if (VXToggleButton* former = getItemAt(_selectedIndex))
        former->setSelected(false);
    _selectedIndex = index;
    if (VXToggleButton* button = getItemAt(index))
        button->setSelected(true);
}

// The click has already turned the button over; one that was selected stays so.
void VXButtonBar::buttonClicked(Event& event)
{
    setSelectedIndex(childIndex(event.currentTargetAs<DisplayObject>()));
}

QString VXButtonBar::selectedLabel() const
{
    const VXToggleButton* button = getItemAt(_selectedIndex);
    return button ? button->label() : QString();
}

void VXButtonBar::enableItemAt(int index)
{
    if (VXToggleButton* button = getItemAt(index))
        button->setEnabled(true);
}

void VXButtonBar::disableItemAt(int index)
{
    if (VXToggleButton* button = getItemAt(index))
        button->setEnabled(false);
}

// --- Layout

double VXButtonBar::layoutButtons(double spacing, const QString& align)
{
    double total = 0;
    for (int i = 0; VXToggleButton* button = getItemAt(i); ++i) {
        // Equal shares are cut to whole pixels: a width of 100 for three buttons gives 33 each.
        if (!autoSize)
            button->setWidth(std::trunc(width() / childCount()));
        button->setHeight(height());
        total += button->width() + spacing;
    }
    double x = autoSize && align == u"center"_s ? std::trunc(width() - total) / 2 : 0;
    _barWidth = 0;
    for (int i = 0; VXToggleButton* button = getItemAt(i); ++i) {
        button->setX(x);
        _barWidth = x + button->width();
        // Neighbours overlap by one pixel: three buttons of 50 without spacing stand at 0, 49 and
        // 98, so _barWidth ends at 148, while the returned total is 150.
        x = _barWidth - 1 + spacing;
    }
    return total;
}

void VXButtonBar::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    layoutButtons(gap, horizontalAlign);
    drawBG();
}

void VXButtonBar::drawBG()
{
    if (drawBackgroundFuncion)
        drawBackgroundFuncion();
    else
        graphics().clear();
}

} // namespace rillex::ui
