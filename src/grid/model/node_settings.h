#pragma once

#include "grid/model/modified_cells.h"

namespace rillex::grid {

// Settings that cells, rows and columns keep in their children "format", "font" and "graphic". Writing one makes the child
// with its defaults where it is missing. Nothing happens to an empty node, or for an empty name.

QString getNodePropertyValue(const Xml& node, const QString& child, const QString& attribute);
void setNodePropertyValue(const Xml& node, const QString& child, const QString& attribute, const QString& value, const QString& templateText,
    ModifiedCells* modified = nullptr);
void deleteNodeProperty(const Xml& node, const QString& child, const QString& attribute, ModifiedCells* modified = nullptr);

QString getFormatValue(const Xml& node, const QString& attribute);
// An empty type is "text", and an opacity outside 0 to 100 is 100.
void setFormatValue(const Xml& node, const QString& attribute, const QString& value, ModifiedCells* modified = nullptr);
void deleteFormatValue(const Xml& node, const QString& attribute, ModifiedCells* modified = nullptr);
void deleteAllFormatAttributes(const Xml& node, ModifiedCells* modified = nullptr); // type, value and range: what goes with a type

// Cells take their formats from what is typed into them and from what their formulas read. Such a format gives way to that of
// the next formula. One that was chosen, or written into the document, stays.
void markFormatAsTaken(const Xml& cell);
bool hasChosenFormat(const Xml& cell);

void setFontValue(const Xml& node, const QString& attribute, const QString& value, ModifiedCells* modified = nullptr);
void deleteFontValue(const Xml& node, const QString& attribute, ModifiedCells* modified = nullptr);
void deleteAllFontAttributes(const Xml& node, ModifiedCells* modified = nullptr);
void deleteFontNode(const Xml& node);

void setGraphicValue(const Xml& node, const QString& attribute, const QString& value, ModifiedCells* modified = nullptr);
void deleteAllGraphicAttributes(const Xml& node, ModifiedCells* modified = nullptr);

// Puts a copy of a "format", "font" or "graphic" in the place of the node's own.
void copySetting(const Xml& node, const Xml& setting);

// A text of a node's own, such as "v": its child is made where it is missing.
void setNodeText(const Xml& node, const QString& child, const QString& text);

} // namespace rillex::grid
