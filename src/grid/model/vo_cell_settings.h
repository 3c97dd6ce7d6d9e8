#pragma once

#include "grid/model/grid_constants.h"

namespace rillex::grid {

// The settings of a cell, a row or a column, read with their defaults and limits. A source is valid when the node has
// settings of its own: a child that equals its template counts as none.

struct VOFontCell {
    VOFontCell() = default;
    explicit VOFontCell(const Xml& node);

    int size = GridConstants::DEFAULT_CELL_FONT_SIZE;
    bool fitText = false;
    quint32 color = 0;
    bool isFontColorSet = false;
    QString family = GridConstants::FONT_FAMILY_CELL;
    bool bold = false;
    bool italic = false;
    bool underline = false;
    bool isValidSource = false;
};

struct VOFormatCell {
    VOFormatCell() = default;
    explicit VOFormatCell(const Xml& node);

    QString dataType = u"text"_s;
    QString format; // a number code, a date mask, a currency sign; "true" for a ticked box
    QString range;
    QString hAlign = GridConstants::DEFAULT_CELL_TEXT_HALIGN; // left, center, right
    QString vAlign = GridConstants::DEFAULT_CELL_TEXT_VALIGN; // top, middle, bottom
    QString hyperLink;
    QString toggleSlideID;
    QString toggleDescription;
    int paddingLeft = GridConstants::DEFAULT_CELL_PAD_LEFT;
    int opacityBG = 100;
    quint32 colorBG = 0xFFFFFF;
    bool isBGColorSet = false;
    bool exchangeRowColumn = false;
    bool isValidSource = false;

    bool hasToggleSlideID() const { return !toggleSlideID.isEmpty(); }
};

struct VOGraphicCell {
    VOGraphicCell() = default;
    explicit VOGraphicCell(const Xml& node);

    QString path;
    QString layout = GridConstants::DEFAULT_CELL_GRAPHIC_LAYOUT; // notext, top, left, bottom, right: where the graphic is
    int size = GridConstants::DEFAULT_CELL_GRAPHIC_SIZEH; // percent
    int scaleGraphic = 0; // 0 fits the picture into the cell
    QString filterGraphic = u"none"_s;
    bool isValidSource = false;
};

// The icons of a toggle cell, by their names in the artwork. Check boxes stand in for unknown ones.
struct VOToggleIconCell {
    VOToggleIconCell() = default;
    explicit VOToggleIconCell(const Xml& node);

    quint32 iconColor = 0x27AE60;
    QString iconUnselected;
    QString iconSelected; // "" where a custom icon has no selected form
    bool isValidSource = false; // it is a toggle cell

    bool isValidUnselectedIcon() const { return !iconUnselected.isEmpty(); }
    bool isValidSelectedIcon() const { return !iconSelected.isEmpty(); }
};

} // namespace rillex::grid
