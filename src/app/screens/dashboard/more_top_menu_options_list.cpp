/*
 * Shows a menu as a column of rows made from a list of records, and reports the chosen one. A
 * row's click bubbles to the content sprite, where the menu stops it and sends VALUE_CHANGE with
 * the same data. The width comes from outside, but the menu works out its own height from its rows
 * and announces a change with HEIGHT_CHANGE.
 */
#include "app/screens/dashboard/more_top_menu_options_list.h"

#include "app/screens/common/looks/slide_properties_style_model.h"
#include "custom/events/editor_event.h"
#include "custom/model/editor_style_model.h"
#include "custom/utils/editor_util.h"

namespace rillex::app {

using custom::EditorEvent;
using custom::EditorUtil;
using custom::Input;

// --- A row

MoreTopMenuOptionsListItem::MoreTopMenuOptionsListItem()
{
    _boolMouseDownPrecedence = true;
    intCornerRadius = custom::EditorStyleModel::instance().defaultCornerRadius;
}

void MoreTopMenuOptionsListItem::setObjData(const Ref<Record>& entry)
{
    objData = entry;
    // A null entry clears the row: it gets no icon and an empty label.
    const Value icon = entry ? entry->get(u"icon"_s) : Value();
    EditorUtil::scaleIcon(icon.as<DisplayObject>());
    setIcon(icon.as<DisplayObject>());
    setLabel(entry ? entry->get(u"label"_s).toText() : QString());
}

void MoreTopMenuOptionsListItem::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    // An entry without "data" can be pressed but sends nothing. The event bubbles, so one listener
    // on the content serves all the rows.
    if (objData && objData->has(u"data"_s))
        dispatch<EditorEvent>(BUTTON_CLICK, record({ { u"type"_s, objData->get(u"data"_s) } }), Bubbles::Yes);
}

// --- The menu

MoreTopMenuOptionsList::MoreTopMenuOptionsList()
    : CustomSprite(Input::On, Input::On), intItemH(scaled(40)), intPaddingV(SlidePropertiesStyleModel::instance().intListItemBGPaddingH)
{
}

void MoreTopMenuOptionsList::createChildren()
{
    CustomSprite::createChildren();
    _content = addChild(make<CustomSprite>(Input::On, Input::On));
    _content->addEventListener(MoreTopMenuOptionsListItem::BUTTON_CLICK, { this, &MoreTopMenuOptionsList::itemClickHandler });
    createRows();
}

void MoreTopMenuOptionsList::removeAllItems()
{
    CustomSprite::removeAllItems();
    _content = nullptr;
}

void MoreTopMenuOptionsList::setDataProvider(const Ref<List>& entries)
{
    // Entries set before the children exist are only stored; createChildren() makes their rows
    // later.
    _dataProvider = entries;
    if (_content)
        createRows();
}

void MoreTopMenuOptionsList::createRows()
{
    EditorUtil::removeAllItems(_content);
    if (!_dataProvider)
        return;
    for (const Value& entry : *_dataProvider) {
        // Divider entries get no row and take up no height.
        if (entry[u"data"_s] == Value(u"divider"_s))
            continue;
        const auto row = make<MoreTopMenuOptionsListItem>();
        row->setObjData(entry.as<Record>());
        _content->addChild(row);
    }
    resize();
}

void MoreTopMenuOptionsList::resize()
{
    // Written as a negation, the width test also turns away NaN, for which each comparison is
    // false.
    if (!_content || _content->childCount() == 0 || !(unscaledWidth > 0))
        return;
    int y = 0;
    for (const Ref<DisplayObject>& child : _content->children()) {
        child->move(0, y);
        // The cast holds because createRows() puts nothing but these rows into the content.
        static_cast<MoreTopMenuOptionsListItem*>(child.get())->setSize(unscaledWidth, intItemH);
        y += intItemH;
    }
    _content->move(0, intPaddingV);
    // Three rows of 40 with a padding of 8 give 8 + 120 + 8 = 136. If the height is already that,
    // no event is sent, so a listener that resizes the menu in answer to HEIGHT_CHANGE does not
    // set off an endless round.
    const int height = intPaddingV + y + intPaddingV;
    if (height == unscaledHeight)
        return;
    unscaledHeight = height;
    dispatch<EditorEvent>(HEIGHT_CHANGE);
}

void MoreTopMenuOptionsList::itemClickHandler(DataEvent& event)
{
    // The row's own event ends here, so those outside the menu hear of a choice through
    // VALUE_CHANGE alone.
    event.stopPropagation();
    dispatch<EditorEvent>(VALUE_CHANGE, event.data);
}

} // namespace rillex::app
