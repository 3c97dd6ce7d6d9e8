#pragma once

#include "custom/view/controls/button_base_sprite.h"

namespace rillex::app {

// Places pop-ups, and lays out and decorates lists and grids of tiles. Drawings are added to what a surface holds, unless
// they belong to one tile.
class SidePanelUtils {
public:
    // Below the anchor (true), or above it where there is no room. Alignments are "L", "C" and "R".
    static bool positionDropDown(
        DisplayObject* popup, const DisplayObject* anchor, double anchorWidth, double anchorHeight, const QString& alignment = u"C"_s);

    // Tiles in rows. Both answer where the tiles end. The first leaves hidden tiles out; gaps of -1 are the usual ones.
    static int positionTileItems(
        const QList<custom::CustomSprite*>& tiles, int columns, double tileHeight, double width, int gap = -1, int sideMargin = -1);
    // With a panel below the row of the selected tile. Its "arrowX" is where it points at that tile.
    static int positionTileItemsWithProperties(
        custom::CustomSprite* panel, const QList<custom::ButtonBaseSprite*>& tiles, int columns, double tileHeight, double width);

    // Lines between things
    struct Grid {
        int columns = 0;
        int rows = 0;
        double rowStep = 0;
        double width = 0;
        double height = 0;
        double xOffset = 0;
        double yOffset = 0;
    };
    static void drawTileBorders(Graphics& g, quint32 color, const Grid& grid);
    static void drawListBorders(Graphics& g, quint32 color, const QList<DisplayObject*>& items, double width); // below each but the last

    // Of one tile, by what the pointer does with it
    static void drawTileItemBorder(Graphics& g, double width, double height, const custom::VOButtonState& state);
    static void drawTileItemBorder(
        Graphics& g, double width, double height, const custom::VOButtonState& state, const custom::VOComponentStyle& style);
    static void drawOverlayGraphics(Graphics& g, double width, double height, const CornerRadii& radii, const custom::VOButtonState& state);

    // Shadows, and the panel's background with its frame and its arrow; either of these may be missing
    static void drawShadow(Graphics& g, double width, double height, double radius);
    static void applyShadow1(DisplayObject* target);
    // From the base, which lies on a border, to the tip. The fill covers the border, so that both have one outline.
    static void drawArrow(Graphics& g, int width, double base, double tip, int lineWidth, const custom::VOComponentStyle& style);
    static void drawPropertiesBG(custom::CustomSprite* panel, custom::CustomShape* border, custom::CustomShape* arrow, double width);
};

} // namespace rillex::app
