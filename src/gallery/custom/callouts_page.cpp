/*
 * Puts three kinds of callout on one sheet: fixed tooltips, icon buttons that bring up their own
 * tooltip, and a menu with two choices. fillCalloutsPage() opens the sheet and adds a card for
 * each kind. Positions are written unscaled, and addToolTip() scales them through EditorModel. The
 * menu is given its width and height before it joins its card, and its items take their size from
 * it in resize().
 */
#include "custom/utils/editor_util.h"
#include "custom/view/controls/base_callout.h"
#include "custom/view/controls/button_drop_down_item.h"
#include "custom/view/controls/custom_tool_tip.h"
#include "custom/view/controls/icon_button_sprite.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"
#include "runtime/asset/artwork_library.h"

namespace rillex::gallery {

using namespace custom;

namespace {

// An arrow at a part of the tooltip's width, on its top or its bottom.
void addToolTip(Sprite& card, const QString& text, double x, double y, double part, bool top)
{
    const EditorModel& model = EditorModel::instance();
    const auto toolTip = make<CustomToolTip>();
    toolTip->move(model.scaled(x), model.scaled(y));
    card.addChild(toolTip);
    toolTip->setLabel(text);
    // The arrow's place is given in stage coordinates, so this comes last, when the tooltip has
    // its parent, its position and its text. The part is taken of the width read here: 0.15 of a
    // width of 200 is 30 from the tooltip's left edge, which toStage() then converts.
    toolTip->setArrowDetails(toInteger(toolTip->toStage({ toolTip->width() * part, 0 }).x()), top);
}

class TankMenu : public BaseCallout {
protected:
    void createCalloutItems() override
    {
        // The size of the list before the append is the index of the new item, so the item at
        // selectedIndex() is the one created with true.
        for (const QString& name : { u"Overhead tank"_s, u"Sump"_s })
            _items += createDropDownButton(artwork::create(u"ic_sidepanel_chart"_s), name, _items.size() == selectedIndex());
    }
    void resize() override
    {
        for (qsizetype i = 0; i < _items.size(); ++i) {
            _items[i]->setSize(width(), itemHeight());
            _items[i]->move(0, i * itemHeight());
        }
    }
    void drawBG() override
    {
        graphics().setLine(intBorder, _voStyle.borderColor);
        // The border lies outside the rows. With a border of 2 and a width of 196, the rectangle
        // begins at -2 and is 200 wide. Its height follows the number of items, not the height
        // that was set.
        graphics().drawRect(-intBorder, -intBorder, width() + 2 * intBorder, _items.size() * itemHeight() + 2 * intBorder);
    }

private:
    QList<ButtonDropDownItem*> _items; // children
};

} // namespace

void fillCalloutsPage(Stage& stage)
{
    Sheet* sheet = openExhibit(stage, u"Callouts"_s);
    Sprite* card = sheet->addPixelCard(u"Tooltips, with the arrow on each side"_s, 3, 104);
    const struct {
        QString text;
        double part;
    } places[] { { u"At the left"_s, 0.15 }, { u"In the middle"_s, 0.5 }, { u"At the right"_s, 0.85 },
        { u"A longer text makes a wider tooltip"_s, 0.5 } };
    double x = 0;
    for (const auto& [text, part] : places) {
        addToolTip(*card, text, x, 0, part, true);
        addToolTip(*card, text, x, 60, part, false);
        x += 130;
    }

    Sprite* buttons = sheet->addPixelCard(u"Rest the pointer on a button: its tooltip comes where there is room"_s, 3, 40);
    x = 0;
    for (const QString& name : { u"ic_sidepanel_increase"_s, u"ic_sidepanel_decrease"_s, u"ic_sidepanel_search"_s, u"ic_sidepanel_close"_s }) {
        // The last part of the name becomes the tooltip, so ic_sidepanel_search gives "search".
        exhibit(*buttons, EditorUtil::createIconSpriteButton(artwork::create(name)), x, 0, 32, 32)->setToolTip(name.section(u'_', -1));
        x += 48;
    }

    const auto menu = make<TankMenu>();
    menu->setWidth(EditorModel::instance().scaled(196));
    // The 2 matches the two names in TankMenu and has to change with them.
    menu->setHeight(2 * menu->itemHeight());
    sheet->addPixelCard(u"A callout with a choice"_s, 1, 100)->addChild(menu);
}

} // namespace rillex::gallery
