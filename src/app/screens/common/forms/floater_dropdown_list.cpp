/*
 * Shows entries as rows in a bordered box with an arrow at its upper or lower edge. A click on a
 * row bubbles up to _content, where the list marks the row and passes the same data on as
 * VALUE_CHANGE; closing is left to the owner. Entries are accepted only once createCalloutItems()
 * has made _content. Later changes go through changed(), which lays everything out at once and has
 * the drawing done afterwards, because drawBG() works from the sizes that resize() has set.
 */
#include "app/screens/common/forms/floater_dropdown_list.h"

#include "app/screens/common/looks/side_panel_utils.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "custom/events/editor_event.h"
#include "custom/utils/editor_util.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/object/properties.h"

namespace rillex::app {

using custom::CustomShape;
using custom::CustomSprite;
using custom::EditorEvent;
using custom::Input;

// --- A row

FloaterDropdownListItem::FloaterDropdownListItem()
{
    _selectable = true;
    intCornerRadius = SlidePropertiesStyleModel::instance().defaultCornerRadius;
}

void FloaterDropdownListItem::setVoData(const Ref<VOFloaterDropdownItem>& item)
{
    _voData = item;
    _data = item ? item->data : QString();
    // An entry whose icon name isn't in the artwork gets a row without an icon.
    setIcon(item && artwork::has(item->iconName) ? artwork::create(item->iconName) : nullptr);
    setLabel(item ? item->label : QString());
}

void FloaterDropdownListItem::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    // The index goes along, so neither the list nor its owner has to search for the entry.
    dispatch<EditorEvent>(BUTTON_CLICK, record({ { u"value"_s, _data }, { u"index"_s, _index }, { u"voData"_s, _voData } }), Bubbles::Yes);
}

// --- The list

FloaterDropdownList::FloaterDropdownList()
{
    const SlidePropertiesStyleModel& looks = SlidePropertiesStyleModel::instance();
    _voStyle = looks.style(SlideStyle::voListItem);
    intCornerRadius = looks.calloutCornerRadius;
    // Row indexes start at 0, so -1 marks none.
    _selectedIndex = -1;
}

const PropertyTable& FloaterDropdownList::properties() const
{
    // Built once for all lists: the properties of the base and, by its name, the direction of the
    // arrow.
    static const PropertyTable table(BaseCallout::properties(),
        {
            accessor<&FloaterDropdownList::boolArrowPointingUp, &FloaterDropdownList::setBoolArrowPointingUp>(u"boolArrowPointingUp"_s),
        });
    return table;
}

void FloaterDropdownList::createCalloutItems()
{
    _content = addChild(make<CustomSprite>(Input::On, Input::On));
    _content->addEventListener(FloaterDropdownListItem::BUTTON_CLICK, { this, &FloaterDropdownList::itemClickHandler });
}

void FloaterDropdownList::createBorder()
{
    BaseCallout::createBorder();
    _arrow = addChild(make<CustomShape>());
    _arrow->setSize(intTriangleW, intTriangleH);
}

void FloaterDropdownList::removeAllItems()
{
    BaseCallout::removeAllItems();
    _rows.clear();
    _content = nullptr;
    _arrow = nullptr;
}

void FloaterDropdownList::setDataProvider(const FloaterDropdownItems& items)
{
    if (!_content)
        return;
    custom::EditorUtil::removeAllItems(_content);
    // Goes together with the removal above, since resize() and the marking walk through _rows.
    _rows.clear();
    for (const Ref<VOFloaterDropdownItem>& item : items) {
        const auto row = make<FloaterDropdownListItem>();
        // The size before appending is the row's own position, 0 for the first.
        row->setIndex(int(_rows.size()));
        row->setVoData(item);
        row->setTextPaddingLeft(_textPaddingLeft);
        _rows.append(row);
        _content->addChild(row);
    }
    selectedIndexChanged();
    changed();
}

void FloaterDropdownList::selectedIndexChanged()
{
    for (const auto& row : std::as_const(_rows))
        row->setSelected(row->index() == _selectedIndex);
}

void FloaterDropdownList::itemClickHandler(DataEvent& event)
{
    event.stopImmediatePropagation();
    const int index = event.data[u"index"_s].toInteger();
    // Only the marking is spared when the row was already chosen. VALUE_CHANGE goes out all the
    // same, so the button closes the list, and its choose() drops the repetition.
    if (index != _selectedIndex)
        setSelectedIndex(index);
    dispatch<EditorEvent>(VALUE_CHANGE, event.data);
}

// --- Looks

void FloaterDropdownList::setTextPaddingLeft(int x)
{
    _textPaddingLeft = x;
    changed();
}

void FloaterDropdownList::setArrowX(int tip)
{
    // From the tip to the left edge: a tip at 100 with a triangle 16 wide gives 92.
    _arrowX = tip - toInteger(intTriangleW * 0.5);
    changed();
}

void FloaterDropdownList::setBoolArrowPointingUp(bool up)
{
    if (std::exchange(_boolArrowPointingUp, up) != up)
        changed();
}

// Its owner needs the new height at once.
void FloaterDropdownList::changed()
{
    resize();
    invalidateDisplayList();
}

void FloaterDropdownList::resize()
{
    // Written as a negation so that a width that is not a number ends here too.
    if (!_content || _rows.isEmpty() || !(width() > 0))
        return;
    // With a padding of 8 and three rows 30 high, the rows stand at 8, 38 and 68 and the content
    // is 106 high. A triangle 10 high makes the whole list 116.
    int y = intPaddingTopBottom;
    for (const auto& row : std::as_const(_rows)) {
        row->setSize(width(), intItemH);
        row->move(0, y);
        y += intItemH;
    }
    const int contentHeight = y + intPaddingTopBottom;
    _content->setSize(width(), contentHeight);
    // An arrow that points up stands above the body and pushes it down by its height; otherwise it
    // hangs below. The total height is the same both ways.
    _content->move(0, _boolArrowPointingUp ? intTriangleH : 0);
    // At -1 the arrow goes to the middle: in a list 200 wide, a triangle 16 wide starts at 92.
    const int arrowX = _arrowX == -1 ? toInteger((width() - intTriangleW) * 0.5) : _arrowX;
    _arrow->move(arrowX, _boolArrowPointingUp ? 0 : contentHeight);
    shBorder->move(0, _content->y());
    shBorder->setSize(width(), contentHeight);
    setHeight(intTriangleH + contentHeight);
}

void FloaterDropdownList::drawBG()
{
    if (_rows.isEmpty() || !_content)
        return;
    // The body alone, without the strip that the arrow takes.
    const double bodyHeight = _content->height();
    graphics().beginFill(_voStyle.bgColor);
    graphics().drawRoundRect(0, _content->y(), width(), bodyHeight, intCornerRadius);
    graphics().endFill();

    shBorder->graphics().redraw([&](Graphics& g) {
        g.beginFill(_voStyle.borderColor);
        g.drawFrame(0, 0, width(), bodyHeight, intBorder, CornerRadii::all(intCornerRadius));
        g.endFill();
    });

    const double top = 0;
    const double bottom = intTriangleH;
    // The two heights change places with the direction, which turns the triangle over.
    SidePanelUtils::drawArrow(
        _arrow->graphics(), intTriangleW, _boolArrowPointingUp ? bottom : top, _boolArrowPointingUp ? top : bottom, intBorder, _voStyle);
}

} // namespace rillex::app
