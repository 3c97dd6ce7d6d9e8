/*
 * Draws a button whose icon and border line depend on the side of the cell it is for. The
 * constructor picks the icon and the style; drawBG fills the ground in the colour of the state
 * shown and adds the line.
 */
#include "table/header/table_header_resizer_button.h"

#include "custom/model/editor_style_model.h"
#include "custom/view/controls/custom_shape.h"
#include "runtime/asset/artwork_library.h"

namespace rillex::table {

TableHeaderResizerButton::TableHeaderResizerButton(Qt::Edge side) : _side(side)
{
    static const QHash<Qt::Edge, QString> icons {
        { Qt::TopEdge, u"ic_float_tablecolresize_up"_s },
        { Qt::BottomEdge, u"ic_float_tablecolresize_down"_s },
        { Qt::LeftEdge, u"ic_float_tablerowresize_left"_s },
        { Qt::RightEdge, u"ic_float_tablerowresize_right"_s },
    };
    _hasBorder = true;
    _boolDrawDefaultBG = false;
    _voStyle = custom::EditorStyleModel::instance().style(custom::EditorStyle::voColumnRowResizerIconButton);
    setIcon(artwork::create(icons.value(side)));
}

void TableHeaderResizerButton::drawBG()
{
    IconButtonSprite::drawBG();
    if (!isValidSize() || !shBorder)
        return;
    graphics().beginFill(_voStyle.bgColorIn(voState().shown()));
    graphics().drawRect(0, 0, width(), height());
    graphics().endFill();

    Graphics& line = shBorder->graphics();
    line.clear();
    line.beginFill(0x000000, 0.2);
    // The line lies just outside the button: at a width of 20 and an intBorder of 1 it covers 20
    // to 21 for the right edge, and -1 to 0 for the left.
    if (_side == Qt::LeftEdge || _side == Qt::RightEdge)
        line.drawRect(_side == Qt::LeftEdge ? -intBorder : width(), 0, intBorder, height());
    else
        line.drawRect(0, _side == Qt::TopEdge ? -intBorder : height(), width(), intBorder);
    line.endFill();
}

} // namespace rillex::table
