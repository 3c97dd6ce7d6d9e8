/*
 * Names the elements and attributes under which a table is stored, with the defaults, limits and
 * node templates that go with them. The texts are the stored form itself, so tables saved under an
 * old text aren't understood after a change to it. The templates spell these names out again as
 * literals and must be changed with them. As inline objects the constants exist once in the
 * program, so functions such as countAttribute can return references to them. newNode turns a
 * template into a node.
 */
#pragma once

#include "runtime/xml/xml.h"

// The vocabulary of a table's XML, the element "grid". Places are counted from 0 in attributes and from 1 in names like B3.
namespace rillex::grid {

// Lets one function serve both directions. insertLine, deleteLine and their helpers test for Row
// and treat anything else as a column, so a third value would act as a column there.
enum class Line { Row, Column };

} // namespace rillex::grid

namespace rillex::grid::GridConstants {

// Elements
inline const QString NODE_COLUMNS = u"columns"_s;
// A column can hold a formula, format, font and toggle icon of its own; getCellVO uses the last
// three for cells that have none.
inline const QString NODE_COLUMN = u"column"_s;
inline const QString NODE_ROWS = u"rows"_s;
inline const QString NODE_ROW = u"row"_s;
inline const QString NODE_CELLS = u"cells"_s;
inline const QString NODE_CELL = u"cell"_s;
inline const QString NODE_CELL_VALUE = u"v"_s; // of a formula: its last result
// FormulaLinks takes a cell for a formula cell when this child is there.
inline const QString NODE_CELL_FORMULA = u"f"_s;
inline const QString NODE_CELL_FORMULA_VALUE = u"fv"_s; // the last result, present once the formula was evaluated
inline const QString NODE_CELL_FORMAT = u"format"_s;
inline const QString NODE_CELL_FONT = u"font"_s;
inline const QString NODE_CELL_GRAPHIC = u"graphic"_s;
// Sits in the cell that is read, not in the one with the formula: when B1 reads A1, the node of A1
// holds a "depTarget" with the identifier of B1.
inline const QString NODE_CELL_DEPENDENCIES = u"deps"_s;
inline const QString NODE_CELL_DEPENDENCY_TARGET = u"depTarget"_s;
inline const QString NODE_CONDITIONAL_FORMATS = u"conditionalFormats"_s;
inline const QString NODE_CONDITIONAL_FORMAT_DEPS = u"cfDeps"_s;
inline const QString NODE_CONDITIONAL_FORMAT_TARGET = u"cfTarget"_s;
inline const QString NODE_HIGHLIGHTS = u"highlights"_s;
inline const QString NODE_HIGHLIGHT = u"highlight"_s;
inline const QString NODE_COMMENTS = u"cm"_s;

// The grid
inline const QString ATTRIBUTE_GRID_TYPE = u"viewType"_s;
// A count, while the element of the same name is the list of row nodes.
inline const QString ATTRIBUTE_GRID_ROW_COUNT = u"rows"_s;
inline const QString ATTRIBUTE_GRID_COLUMN_COUNT = u"columns"_s;
// Reads as "theme1" when empty, while the template of a new grid states "theme2".
inline const QString ATTRIBUTE_GRID_THEME = u"theme"_s;
// The grid template has none, so a new table reads as "style1" until one is set.
inline const QString ATTRIBUTE_GRID_STYLE = u"style"_s;
// The setters keep width and height between 40 and 100; a missing one is read as 100.
inline const QString ATTRIBUTE_TABLE_PERCENT_WIDTH = u"percentW"_s;
inline const QString ATTRIBUTE_TABLE_PERCENT_HEIGHT = u"percentH"_s;
// Where no place is stored, -1 is read; the setters only cap it at 100.
inline const QString ATTRIBUTE_TABLE_PERCENT_X = u"percentX"_s;
inline const QString ATTRIBUTE_TABLE_PERCENT_Y = u"percentY"_s;

// Rows, columns and cells
inline const QString ATTRIBUTE_ID = u"id"_s;
inline const QString ATTRIBUTE_INDEX = u"index"_s;
inline const QString ATTRIBUTE_NAME = u"name"_s;
inline const QString ATTRIBUTE_PERCENT = u"per"_s;
inline const QString ATTRIBUTE_ROW_HEIGHT = u"rh"_s;
inline const QString ATTRIBUTE_COLUMN_WIDTH = u"cw"_s;
inline const QString ATTRIBUTE_ROW_INDEX = u"r"_s;
inline const QString ATTRIBUTE_COLUMN_INDEX = u"c"_s;
inline const QString ATTRIBUTE_LOCATION_ID = u"loc"_s;
inline const QString ATTRIBUTE_VALUE_MARK = u"decimals"_s; // of a value: by "," a "1.250" is 1250, by "." it is 1.25
inline const QString ATTRIBUTE_ENABLED = u"enabled"_s;
inline const QString ATTRIBUTE_MERGE_ROW_COUNT = u"mr"_s;
inline const QString ATTRIBUTE_MERGE_COLUMN_COUNT = u"mc"_s;
inline const QString ATTRIBUTE_EDIT_COLUMN_DATATYPE = u"editableDatatype"_s;
inline const QString ATTRIBUTE_EDIT_COLUMN_SELECTABLE = u"selectable"_s;
inline const QString ATTRIBUTE_GANTT = u"gantttype"_s;
inline const QString ATTRIBUTE_ROW_PREDECESSOR = u"pred"_s;
inline const QString ATTRIBUTE_ROW_PREDECESSOR_TYPE = u"predtype"_s;
inline const QString ATTRIBUTE_ROW_PREDECESSOR_LAG = u"predlag"_s;
// Stored and carried, read by nobody here
inline const QString ATTRIBUTE_MILESTONE = u"milestone"_s;
inline const QString ATTRIBUTE_TREE_PARENT = u"treeparent"_s;
inline const QString ATTRIBUTE_TREE_INDENT = u"treeindent"_s;
inline const QString ATTRIBUTE_PRIMARY_COLUMN = u"primarycol"_s;

// Formats
inline const QString ATTRIBUTE_FORMAT_TYPE = u"type"_s;
// What it means depends on the type: the path of the picture for an image, "true" for a check box
// that is on, a pattern for numbers and dates.
inline const QString ATTRIBUTE_FORMAT_VALUE = u"value"_s;
inline const QString ATTRIBUTE_FORMAT_TAKEN = u"taken"_s; // the value, as long as nobody chose it
inline const QString ATTRIBUTE_FORMAT_CELL_RANGE = u"range"_s; // also of conditional formats and highlights
inline const QString ATTRIBUTE_FORMAT_CELL_HLINK = u"hlink"_s;
inline const QString ATTRIBUTE_FORMAT_CELL_ALIGN_H = u"halign"_s;
inline const QString ATTRIBUTE_FORMAT_CELL_ALIGN_V = u"valign"_s;
inline const QString ATTRIBUTE_FORMAT_CELL_PAD_LEFT = u"padleft"_s;
inline const QString ATTRIBUTE_FORMAT_CELL_BG_COLOR = u"bgcol"_s;
inline const QString ATTRIBUTE_FORMAT_CELL_BG_ALPHA = u"bgopacity"_s;
inline const QString ATTRIBUTE_FORMAT_TOGGLE_DESC = u"toggledesc"_s;
inline const QString ATTRIBUTE_FORMAT_TOGGLE_SLIDEID = u"toggleslideid"_s;
inline const QString ATTRIBUTE_FORMAT_TOGGLE_SELECT_ICON = u"togselicon"_s;
inline const QString ATTRIBUTE_FORMAT_TOGGLE_DESELECT_ICON = u"togdeselicon"_s;
inline const QString ATTRIBUTE_FORMAT_CHART_XCHANGE_ROWCOLUMN = u"exchrowcol"_s;

// Fonts
inline const QString ATTRIBUTE_FONT_SIZE = u"s"_s;
inline const QString ATTRIBUTE_FONT_COLOR = u"co"_s;
inline const QString ATTRIBUTE_FONT_FIT_TEXT = u"fitText"_s;
// The same letter as the formula element, but an attribute of "font".
inline const QString ATTRIBUTE_FONT_FAMILY = u"f"_s;
inline const QString ATTRIBUTE_FONT_BOLD = u"b"_s;
inline const QString ATTRIBUTE_FONT_ITALIC = u"i"_s;
inline const QString ATTRIBUTE_FONT_UNDERLINE = u"ul"_s;

// Graphics
inline const QString ATTRIBUTE_GRAPHIC_PATH = u"path"_s;
inline const QString ATTRIBUTE_GRAPHIC_LAYOUT = u"layout"_s;
inline const QString ATTRIBUTE_GRAPHIC_SIZE = u"size"_s;
inline const QString ATTRIBUTE_GRAPHIC_SCALE = u"scale"_s;
inline const QString ATTRIBUTE_GRAPHIC_FILTER = u"filter"_s;

// What gantt columns hold, and how rows follow their predecessors
inline const QString GANTT_VALUE_TASK = u"taskName"_s;
inline const QString GANTT_VALUE_START = u"startDate"_s;
inline const QString GANTT_VALUE_END = u"endDate"_s;
inline const QString GANTT_VALUE_DURATION = u"duration"_s;
inline const QString GANTT_VALUE_PREDECESSOR = u"predecessor"_s;
inline const QString GANTT_VALUE_PREDECESSOR_TYPE = u"predecessorType"_s;
inline const QString GANTT_VALUE_PREDECESSOR_LAG = u"predecessorLag"_s;
inline const QString GANTT_VALUE_COMPLETE_PC = u"completePercentage"_s;
inline const QString GANTT_VALUE_MILESTONE = u"isMileStone"_s;
inline const QString GANTT_VALUE_ASSIGNED_TO = u"assignedTo"_s;
inline const QString GANTT_VALUE_COMMENTS = u"comments"_s;
// The first word is for the predecessor, the second for the row that follows it: by "FS" the row
// starts once its predecessor has finished.
inline const QString GANTT_PRED_TYPE_FINISH_TO_START = u"FS"_s;
inline const QString GANTT_PRED_TYPE_FINISH_TO_FINISH = u"FF"_s;
inline const QString GANTT_PRED_TYPE_START_TO_START = u"SS"_s;
inline const QString GANTT_PRED_TYPE_START_TO_FINISH = u"SF"_s;

// What a table serves. Slide tables have no purpose.
inline const QString PURPOSE_CHART_EDITOR = u"OrvaneChartEditor"_s;
inline const QString PURPOSE_GANTT_EDITOR = u"OrvaneGanttEditor"_s;

// Defaults and limits
inline const QString DEFAULT_CELL_TEXT_HALIGN = u"center"_s;
inline const QString DEFAULT_CELL_TEXT_VALIGN = u"middle"_s;
inline const QString DEFAULT_CELL_GRAPHIC_LAYOUT = u"notext"_s;
inline const QString DEFAULT_CON_FORMAT_TEXT_ALIGN = u"right"_s;
inline constexpr int DEFAULT_CELL_PAD_LEFT = 5;
inline constexpr int DEFAULT_CELL_GRAPHIC_SIZEH = 40; // percent of the cell, beside the text
inline constexpr int DEFAULT_CELL_GRAPHIC_SIZEV = 60; // above or below it
// The font template states the same 20 as text; change both together.
inline constexpr int DEFAULT_CELL_FONT_SIZE = 20;
inline constexpr int MINIMUM_CELL_FONT_SIZE = 6;
inline constexpr int MAXIMUM_CELL_FONT_SIZE = 50;
// The lower bound in setExtent: a width of 25 is stored as 40.
inline constexpr int MINIMUM_TABLE_PERCENT_SIZE = 40;
inline constexpr int MINIMUM_GRAPHIC_PERCENT_SIZE = 10;
inline constexpr int TABLE_VIEW_ONLY = 0;
inline constexpr int GANTT_VIEW_ONLY = 2;
inline constexpr int intMaxGridBorderThickness = 1;
inline constexpr int intMinDurationDays = 1;
// Used where a grid states no count; the template of a new grid states 4 of each.
inline constexpr int intDefaultRowColumnCount = 5;
inline constexpr int intMaxRowColumnCount = 15; // unless an owner sets another

// Set while the application starts
inline int intRowHeaderWidth = 32;
inline int intColumnHeaderHeight = 32;
// A variable, but the font template spells "Arial" out, so a change here doesn't reach nodes made
// from it.
inline QString FONT_FAMILY_CELL = u"Arial"_s;
// A scale of 1.5 makes both 48.
void updateScaleFactor(double scale); // of both headers

// New nodes, before they get their identity and place
inline const QString STR_DEFAULT_GRID_XML = u"<grid rows=\"4\" columns=\"4\" viewType=\"0\" theme=\"theme2\">"
                                            "<columns/><rows/><cells/><conditionalFormats/><highlights/></grid>"_s;
// Starts as empty text without a formula child. Identifier and places are blank and must be filled
// in before the cell can be found by them.
inline const QString STR_DEFAULT_GRID_CELL_XML = u"<cell id=\"\" r=\"\" c=\"\" loc=\"\"><v/><format type=\"text\" value=\"\"/></cell>"_s;
inline const QString STR_DEFAULT_ROW_XML
    = u"<row id=\"\" index=\"\" pred=\"\" treeparent=\"\" treeindent=\"0\"><format type=\"text\" value=\"\"/></row>"_s;
inline const QString STR_DEFAULT_COLUMN_XML = u"<column id=\"\" index=\"\" name=\"\"><format type=\"text\" value=\"\"/></column>"_s;
// The templates of cells, rows and columns contain this same element, so a change belongs in all
// of them.
inline const QString STR_DEFAULT_FORMAT_CELL_XML = u"<format type=\"text\" value=\"\"/>"_s;
inline const QString STR_DEFAULT_FONT_CELL_XML = u"<font s=\"20\" f=\"Arial\" co=\"\" b=\"0\" ul=\"0\" i=\"0\"/>"_s;
inline const QString STR_DEFAULT_GRAPHIC_CELL_XML = u"<graphic layout=\"\" size=\"100\" path=\"\" scale=\"\" filter=\"\"/>"_s;
inline const QString STR_DEFAULT_HIGHLIGHT_XML = u"<highlight id=\"\" range=\"\" desc=\"\"/>"_s;
inline const QString STR_DEFAULT_CONFORMATNODE_XML = u"<cf id=\"\" type=\"\" order=\"\" range=\"\"/>"_s;
// The name must match NODE_CONDITIONAL_FORMAT_DEPS, as nothing ties the two together.
inline const QString STR_DEFAULT_CONFORMATDEPS_XML = u"<cfDeps/>"_s;
inline const QString STR_DEFAULT_CONFORMATDEPTARGET_XML = u"<cfTarget id=\"\"/>"_s;
inline const QString STR_DEFAULT_GANTT_XML
    = u"<gantt shapeType=\"0\" columnSectionType=\"0\" showHGridLines=\"1\" showVGridLines=\"1\"><data/></gantt>"_s;
// Apart from "id", the attributes are spelled like the GANTT_VALUE texts; "endDate",
// "predecessorType" and "predecessorLag" have none here.
inline const QString STR_DEFAULT_GANTT_ITEM_XML = u"<item id=\"\" startDate=\"\" duration=\"\" completePercentage=\"\" "
                                                  "predecessor=\"\" taskName=\"\" assignedTo=\"\" comments=\"\" isMileStone=\"\"/>"_s;
inline const QString STR_DEFAULT_GANTT_DATA_XML = u"<data/>"_s;

// Each different text stays in a cache until the program ends, so pass a fixed template and fill
// in values on the copy.
Xml newNode(const QString& templateText); // a new one each time

} // namespace rillex::grid::GridConstants

namespace rillex::grid::GridEventConstants {

// A table editor hands a finished command to its owner, as "op".
inline const QString STORE_OPERATION = u"GridTableStoreOperationEvent"_s;

} // namespace rillex::grid::GridEventConstants
