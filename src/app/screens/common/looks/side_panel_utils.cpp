/*
 * Calculates positions for pop-ups and tile grids, and draws the borders, overlays, shadows and
 * arrows that go with them. The functions keep no state of their own: sizes and colours come from
 * the shared style model, and results go straight into the objects and surfaces passed in. For a
 * grid with a properties panel, positionTileItemsWithProperties() has to run before
 * drawPropertiesBG(), because the frame is drawn from the panel's final y and height.
 */
#include "app/screens/common/looks/side_panel_utils.h"

#include "app/screens/common/looks/slide_properties_style_model.h"
#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "ui/utils/vx.h"

namespace rillex::app {

using custom::EditorUtil;
using custom::VOButtonState;
using custom::VOComponentStyle;

static int scaled(double designSize)
{
    return custom::EditorModel::instance().scaled(designSize);
}

static const SlidePropertiesStyleModel& looks()
{
    return SlidePropertiesStyleModel::instance();
}

// --- Places

bool SidePanelUtils::positionDropDown(
    DisplayObject* popup, const DisplayObject* anchor, double anchorWidth, double anchorHeight, const QString& alignment)
{
    const bool isBelow = EditorUtil::positionDropDown(popup, anchor, anchorWidth, anchorHeight, alignment);
    if (!isBelow)
        popup->setY(popup->y() - scaled(1)); // clear of the anchor's border
    return isBelow;
}

// Shares out what is left after both side margins and the gaps between columns. A width of 320
// with 3 columns, gaps of 10 and margins of 15 gives (320 - 30 - 20) / 3 = 90. Callers make sure
// that columns is above 0.
static int tileWidth(double width, int columns, int gap, int sideMargin)
{
    return toInteger((width - 2 * sideMargin - gap * (columns - 1)) / columns);
}

int SidePanelUtils::positionTileItems(
    const QList<custom::CustomSprite*>& tiles, int columns, double tileHeight, double width, int gap, int sideMargin)
{
    // Written as !(x > 0), the tests turn away NaN as well as zero and negative sizes.
    if (tiles.isEmpty() || columns <= 0 || !(tileHeight > 0) || !(width > 0))
        return 0;
    // Only -1 is replaced, so a gap of 0 is kept and lets tiles touch.
    if (gap == -1)
        gap = looks().intListItemBGPaddingH;
    if (sideMargin == -1)
        sideMargin = looks().intTilePaddingH;
    const int columnWidth = tileWidth(width, columns, gap, sideMargin);
    // Counts visible tiles only, so that a hidden one leaves no hole in the grid.
    int place = 0;
    for (custom::CustomSprite* tile : tiles) {
        tile->setSize(columnWidth, tileHeight);
        if (!tile->isVisible())
            continue;
        // With 3 columns of 90, gaps of 10, a margin of 15 and tiles 60 high, place 4 is column 1
        // of row 1: x 115, y 70.
        tile->move(sideMargin + place % columns * (columnWidth + gap), place / columns * toInteger(tileHeight + gap));
        ++place;
    }
    return toInteger(tiles.last()->y() + tiles.last()->height());
}

// Works row by row and makes room for the panel below the row that holds the selected tile. Unlike
// positionTileItems(), it gives hidden tiles a place too.
int SidePanelUtils::positionTileItemsWithProperties(
    custom::CustomSprite* panel, const QList<custom::ButtonBaseSprite*>& tiles, int columns, double tileHeight, double width)
{
    if (tiles.isEmpty() || columns <= 0 || !(tileHeight > 0) || !(width > 0))
        return 0;
    const int gap = looks().intListItemBGPaddingH;
    const int sideMargin = looks().intTilePaddingH;
    const int panelGap = looks().intPadding5;
    const int panelMargin = looks().intPropertiesPaddingSides;
    const int columnWidth = tileWidth(width, columns, gap, sideMargin);
    const bool hasPanel = panel && panel->isVisible();
    if (hasPanel) {
        panel->setSize(toInteger(width - 2 * panelMargin), panel->height(), custom::Force::Yes);
        // Set before the loop, as arrowX is measured from the panel's left edge.
        panel->setX(panelMargin);
    }

    int y = 0;
    int end = 0;
    // Here row is the index of the row's first tile, not the row's number: 0, 3, 6 with 3 columns.
    for (qsizetype row = 0; row < tiles.size(); row += columns) {
        end = toInteger(y + tileHeight);
        bool holdsPanel = false;
        for (qsizetype column = 0; column < columns && row + column < tiles.size(); ++column) {
            custom::ButtonBaseSprite* tile = tiles.at(row + column);
            tile->setSize(columnWidth, tileHeight);
            tile->move(sideMargin + column * (columnWidth + gap), y);
            // The first selected tile of a row takes the panel; further ones in that row are
            // passed over. With none selected, the panel keeps its old y.
            if (!hasPanel || holdsPanel || !tile->isSelected())
                continue;
            holdsPanel = true;
            panel->setProperty(u"arrowX"_s, toInteger(tile->x() + columnWidth * 0.5 - panel->x()));
            panel->setY(toInteger(y + tileHeight + panelGap));
            // The row now ends below the panel. With tiles 60 high in the first row, a panel gap
            // of 5 and a panel of 100, the panel lies at 65 and ends at 165, so a gap of 10 starts
            // the next row at 175.
            end = toInteger(panel->y() + panel->height());
        }
        y = end + gap;
    }
    // The end of the last row or its panel, without the gap that the loop added to y.
    return end;
}

// --- Lines

void SidePanelUtils::drawTileBorders(Graphics& g, quint32 color, const Grid& grid)
{
    if (grid.columns <= 0 || grid.rows <= 0 || !(grid.rowStep > 0) || !(grid.width > 0) || !(grid.height > 0))
        return;
    const int line = scaled(1);
    const int columnWidth = toInteger(grid.width / grid.columns);
    g.beginFill(color);
    // Starting at 1 leaves the outer edges without a line: 3 columns in a width of 300 get lines
    // at 100 and 200.
    for (int column = 1; column < grid.columns; ++column)
        g.drawRect(columnWidth * column, grid.yOffset, line, grid.height);
    g.endFill();
    g.beginFill(color); // where the lines cross, one fill would leave holes
    for (int row = 1; row < grid.rows; ++row)
        g.drawRect(grid.xOffset, toInteger(grid.rowStep * row), grid.width, line);
    g.endFill();
}

void SidePanelUtils::drawListBorders(Graphics& g, quint32 color, const QList<DisplayObject*>& items, double width)
{
    EditorUtil::drawListBorders(g, color, items, width);
}

// --- A tile

void SidePanelUtils::drawTileItemBorder(Graphics& g, double width, double height, const VOButtonState& state)
{
    drawTileItemBorder(g, width, height, state, looks().style(SlideStyle::voTileListItem));
}

void SidePanelUtils::drawTileItemBorder(Graphics& surface, double width, double height, const VOButtonState& state, const VOComponentStyle& style)
{
    surface.redraw([&](Graphics& g) {
        // Tested inside the redraw, so a tile without a size still goes through it, with nothing
        // drawn.
        if (!(width > 0) || !(height > 0))
            return;
        g.beginFill(style.borderColorIn(state.shown(custom::Precedence::MouseDown)));
        g.drawFrame(0, 0, width, height, looks().intButtonBorder);
        g.endFill();
    });
}

void SidePanelUtils::drawOverlayGraphics(Graphics& surface, double width, double height, const CornerRadii& radii, const VOButtonState& state)
{
    if (!(width > 0) || !(height > 0))
        return;
    const double over = state.mouseOver ? looks().numOverlayTileMouseOverAlpha : 0; // at rest it is there, but can't be seen
    surface.redraw([&](Graphics& g) {
        // A pressed button wins over hovering, so the two alphas don't add up.
        g.beginFill(looks().colorOverlayTile, state.mouseDown ? looks().numOverlayTileMouseDownAlpha : over);
        g.drawRoundRect(0, 0, width, height, radii);
        g.endFill();
    });
}

// --- Shadows and the panel

void SidePanelUtils::drawShadow(Graphics& g, double width, double height, double radius)
{
    g.beginFill(0x000000, 0.05);
    // The shape has the full size but lies 2 lower, so whatever is drawn over it at 0 leaves a
    // strip visible along the bottom.
    g.drawRoundRect(0, scaled(2), width, height, radius);
    g.endFill();
}

void SidePanelUtils::applyShadow1(DisplayObject* target)
{
    target->setFilters({ ShadowFilter { .distance = 1, .angle = 90, .color = ui::VX::gtClr(u"grey901"_s), .alpha = 0.2, .blurX = 2, .blurY = 2 } });
}

void SidePanelUtils::drawArrow(Graphics& surface, int width, double base, double tip, int lineWidth, const VOComponentStyle& style)
{
    const int half = toInteger(width * 0.5);
    // Moves the fill's base one line width away from the tip, to hide the border there. Base 6 and
    // tip 0 with a line of 1 give 7; an arrow pointing down from 0 to 6 gives -1.
    const double covered = base + (tip < base ? lineWidth : -lineWidth);
    surface.redraw([&](Graphics& g) {
        g.beginFill(style.bgColor);
        g.moveTo(0, covered);
        g.lineTo(width, covered);
        g.lineTo(half, tip);
        g.endFill();
        g.setLine(lineWidth, style.borderColor);
        // Only the two slanted sides are outlined. The base stays open, so the arrow runs into the
        // panel.
        g.moveTo(0, base);
        g.lineTo(half, tip);
        g.lineTo(width, base);
    });
}

// The panel must have its height and y by now. The background uses the panel's own coordinates,
// while the frame on the border shape starts at panel->y().
void SidePanelUtils::drawPropertiesBG(custom::CustomSprite* panel, custom::CustomShape* border, custom::CustomShape* arrow, double width)
{
    if (!panel || !(width > 0) || !(panel->height() > 0))
        return;
    const VOComponentStyle style = looks().style(SlideStyle::voTileItemPropsPanel);
    const int arrowHeight = scaled(6);
    const int line = scaled(1);
    panel->graphics().redraw([&](Graphics& g) {
        g.beginFill(style.bgColor);
        g.drawRect(0, 0, width, panel->height());
        g.endFill();
    });
    if (border) {
        border->graphics().redraw([&](Graphics& g) {
            g.beginFill(style.borderColor);
            g.drawRect(0, arrowHeight, width, line);
            g.endFill();
            // A second fill, since the frame's top edge may lie on the line above, and an overlap
            // within one fill would leave a hole.
            g.beginFill(style.borderColor);
            g.drawFrame(0, panel->y(), width, panel->height(), line);
            g.endFill();
        });
    }
    // Points up, from the line at arrowHeight to 0. Drawn this way, its fill covers the part of
    // that line between its sides.
    if (arrow)
        drawArrow(arrow->graphics(), toInteger(arrow->width()), arrowHeight, 0, line, style);
}

} // namespace rillex::app
