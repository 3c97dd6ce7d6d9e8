#pragma once

#include "grid/model/cell_model.h"

namespace rillex::table {

using namespace grid;

// What can be done to a cell, for the operations that do it to one, to a range or to a list. False when the cell stays as
// it is.
using CellChange = std::function<bool(CellModel& table, const Xml& cell, ModifiedCells* modified)>;

// As if a person had typed it: the text may be a formula, and in a text cell it decides the type.
CellChange textChange(const QString& text);
// The same, but as into an empty text cell: whatever type and format there were, the text decides.
CellChange pasteChange(const QString& text);
// What belongs to the old type goes: the format, the picture and, where a box comes, the content.
CellChange dataTypeChange(const QString& type);
CellChange dataFormatChange(const QString& format);
CellChange fontChange(const QString& property, const QString& value);
CellChange formatChange(const QString& property, const QString& value);
// A path makes the cell one of that type, when there is one.
CellChange graphicChange(const QString& property, const QString& value, const QString& type);

QString validDataType(const QString& type); // "text" in the place of one that nobody offers

// In a date cell: the year that it shows, written down where it was left out.
void keepYear(CellModel& table, const Xml& cell, ModifiedCells* modified);
// A text or formula as it is, without a look at what it says.
void writeContent(CellModel& table, const Xml& cell, const QString& text, ModifiedCells* modified);
// What no format shows, such as "(1.250)", stays as it was written. The cell holds what that means already.
void keepNotation(CellModel& table, const Xml& cell, const QString& written, ModifiedCells* modified);
// What it holds; its looks stay. In the gantt editor a task loses its link with its predecessor's number, and no date is reckoned.
void emptyCell(CellModel& table, const Xml& cell, ModifiedCells* modified);
// The gantt editor's dates and links that depend on a cell with a new content.
void followInGantt(CellModel& table, const Xml& cell, ModifiedCells* modified);

} // namespace rillex::table
