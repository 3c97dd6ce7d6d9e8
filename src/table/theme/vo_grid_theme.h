#pragma once

#include "grid/model/cell_address.h"
#include "runtime/paint/drawing.h"
#include "runtime/xml/xml.h"
#include "table/theme/vo_grid_style.h"

namespace rillex::table {

// A pattern of rows and columns, for emphasis or for bands.
struct VOThemeHighlight {
    struct Lines {
        bool isUsed = false;
        QString ends {}; // "F" for the first, "L" for the last, "FL" for both
        int mod = -1; // 0 for every even one, 1 for every odd one

        bool marks(int index, int count) const;
    };

    VOThemeHighlight() = default;
    explicit VOThemeHighlight(const Xml& pattern);

    Lines rows;
    Lines columns;
};

// What a theme gives one cell.
struct CellLooks {
    QList<SolidPaint> layers; // from the bottom up; never none
    quint32 fontColor = 0;
    QString fontFamily;
};

// A layout of the catalogue of table styles: what is emphasised, how cells are banded, and how the lines are drawn.
struct VOGridTheme {
    VOGridTheme() = default;
    VOGridTheme(const Xml& layout, const Xml& highlights, const Xml& bgHighlights);

    CellLooks looksOf(grid::CellPosition cell, int rowCount, int columnCount, const VOGridStyle& style) const;

    int index = -1; // in the catalogue
    QString layoutID;
    QString layoutName;
    VOThemeHighlight voHighlight;
    double alphaHighlight = 1;
    VOThemeHighlight voBGHighlight;
    double alpha1BG = 1; // of the bands, and of all cells where there are none
    double alpha2BG = 1;
    QString borderStyle = u"solid"_s; // of the lines between cells: "dot", or anything else for solid ones
    int borderThickness = 1;
    int borderDotThickness = 2; // the length of a dot
    int borderDotGap = 4; // from its start to the next one's
    int borderGridThickness = 1; // of the frame, which is always solid
};

} // namespace rillex::table
