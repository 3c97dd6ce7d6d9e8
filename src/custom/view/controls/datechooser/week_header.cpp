/*
 * Lays out one text field per weekday letter in equal columns over a filled background.
 * createChildren builds the fields and then calls resize, which sizes and places them and
 * repaints. resize does nothing until there are fields and a valid size, so it may be called at
 * any time.
 */
#include "custom/view/controls/datechooser/week_header.h"

#include "custom/model/editor_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/datechooser/date_item.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

// QStringView stops at the terminating null, so the loop sees seven letters.
static constexpr char16_t arrDays[] = u"SMTWTFS";
static constexpr quint32 _fontColor = 0x000000;
static constexpr quint32 _colorBG = 0xf5f6f8;

WeekHeader::WeekHeader() = default;
WeekHeader::~WeekHeader() = default;

void WeekHeader::createChildren()
{
    CustomSprite::createChildren();
    VOComponentStyle style;
    for (const QChar day : QStringView(arrDays)) {
        // The list is still empty for the first letter only, which gives that one the Sunday
        // colour.
        style.setFontStyles({}, EditorConstants::fontSizeCallout(), arrItems.isEmpty() ? DateItem::fontColorSun : _fontColor, u"center"_s);
        arrItems += EditorUtil::createTextField(day, {}, {}, style);
        addChild(arrItems.last());
    }
    resize();
}

void WeekHeader::resize()
{
    if (!isValidSize() || arrItems.isEmpty())
        return;
    // A width of 210 gives columns of 30, at x 0, 30 and so on up to 180.
    const int columnWidth = toInteger(unscaledWidth / arrItems.size());
    double x = 0;
    for (const Ref<TextField>& item : std::as_const(arrItems)) {
        item->setWidth(columnWidth);
        item->setHeight(std::ceil(item->textHeight()) + 2 * TextField::margin);
        item->move(x, EditorUtil::getCenteredTextY(*item, unscaledHeight));
        x += columnWidth;
    }
    graphics().redraw([this](Graphics& g) {
        g.beginFill(_colorBG);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
}

void WeekHeader::removeAllItems()
{
    CustomSprite::removeAllItems();
    // Without this a second createChildren would append to the old fields and resize would divide
    // the width by 14.
    arrItems.clear();
}

} // namespace rillex::custom
