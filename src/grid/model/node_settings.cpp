/*
 * Reads and writes attributes in the setting children of a node and reports the node as modified.
 * Format, font and graphic setters all end in setNodePropertyValue(), which makes a missing child
 * from its template first. Single attributes go through deleteNodeProperty(), whole groups through
 * clearSetting(). Whether a format was chosen or taken over is kept in the format itself, as a
 * copy of its value that markFormatAsTaken() writes and hasChosenFormat() compares.
 */
#include "grid/model/node_settings.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/value_tests.h"
#include "grid/model/grid_constants.h"

namespace rillex::grid {

using namespace GridConstants;

static Xml ensureSetting(Xml node, const QString& child, const QString& templateText)
{
    // The root of the template has to bear the name in child, or the next call would not find it
    // and would append another.
    const Xml setting = node.child(child);
    return setting ? setting : node.append(newNode(templateText));
}

QString getNodePropertyValue(const Xml& node, const QString& child, const QString& attribute)
{
    return node.child(child).attribute(attribute);
}

void setNodePropertyValue(
    const Xml& node, const QString& child, const QString& attribute, const QString& value, const QString& templateText, ModifiedCells* modified)
{
    if (!node || attribute.isEmpty())
        return;
    ensureSetting(node, child, templateText).setAttribute(attribute, value);
    // The owner is recorded, not the setting, since ModifiedCells reads identifier and indexes
    // from the node it is given.
    recordIn(modified, node);
}

void deleteNodeProperty(const Xml& node, const QString& child, const QString& attribute, ModifiedCells* modified)
{
    Xml setting = node.child(child);
    // Without the child there is nothing to delete and nothing to report. With it the node is
    // reported even if the attribute was not set.
    if (!setting)
        return;
    setting.removeAttribute(attribute);
    recordIn(modified, node);
}

QString getFormatValue(const Xml& node, const QString& attribute)
{
    return getNodePropertyValue(node, NODE_CELL_FORMAT, attribute);
}

static QString validFormatValue(const QString& attribute, const QString& value)
{
    // Only these two attributes are adjusted, an empty type and the opacity of the background;
    // other values are stored as given.
    if (attribute == ATTRIBUTE_FORMAT_TYPE && value.isEmpty())
        return DataTypeConstants::TYPE_TEXT;
    return attribute == ATTRIBUTE_FORMAT_CELL_BG_ALPHA ? QString::number(validateOpacity(value)) : value;
}

void setFormatValue(const Xml& node, const QString& attribute, const QString& value, ModifiedCells* modified)
{
    setNodePropertyValue(node, NODE_CELL_FORMAT, attribute, validFormatValue(attribute, value), STR_DEFAULT_FORMAT_CELL_XML, modified);
}

void deleteFormatValue(const Xml& node, const QString& attribute, ModifiedCells* modified)
{
    deleteNodeProperty(node, NODE_CELL_FORMAT, attribute, modified);
}

void setFontValue(const Xml& node, const QString& attribute, const QString& value, ModifiedCells* modified)
{
    setNodePropertyValue(node, NODE_CELL_FONT, attribute, value, STR_DEFAULT_FONT_CELL_XML, modified);
}

void deleteFontValue(const Xml& node, const QString& attribute, ModifiedCells* modified)
{
    deleteNodeProperty(node, NODE_CELL_FONT, attribute, modified);
}

void deleteFontNode(const Xml& node)
{
    node.child(NODE_CELL_FONT).remove();
}

void setGraphicValue(const Xml& node, const QString& attribute, const QString& value, ModifiedCells* modified)
{
    setNodePropertyValue(node, NODE_CELL_GRAPHIC, attribute, value, STR_DEFAULT_GRAPHIC_CELL_XML, modified);
}

// A missing child is made with its defaults, which is as clear as it gets.
static void clearSetting(const Xml& node, const QString& child, const QString& templateText, const QStringList& attributes, ModifiedCells* modified)
{
    Xml setting = node.child(child);
    if (!setting) {
        // The node is not recorded in this case, only when an existing child is cleared.
        ensureSetting(node, child, templateText);
        return;
    }
    for (const QString& attribute : attributes)
        setting.removeAttribute(attribute);
    recordIn(modified, node);
}

static QStringList attributeNames(const Xml& setting)
{
    // The names are gathered in a list of their own, so clearSetting() can remove attributes
    // without walking the collection it changes.
    QStringList names;
    for (const XmlAttribute& attribute : setting.attributes())
        names.append(attribute.name);
    return names;
}

void deleteAllFormatAttributes(const Xml& node, ModifiedCells* modified)
{
    // Unlike font and graphic, which lose all their attributes, a format loses just these four and
    // keeps others, such as the opacity of its background.
    static const QStringList typeAttributes { ATTRIBUTE_FORMAT_TYPE, ATTRIBUTE_FORMAT_VALUE, ATTRIBUTE_FORMAT_TAKEN, ATTRIBUTE_FORMAT_CELL_RANGE };
    clearSetting(node, NODE_CELL_FORMAT, STR_DEFAULT_FORMAT_CELL_XML, typeAttributes, modified);
}

static bool isText(const Xml& format)
{
    const QString type = format.attribute(ATTRIBUTE_FORMAT_TYPE);
    return type.isEmpty() || type == DataTypeConstants::TYPE_TEXT;
}

void markFormatAsTaken(const Xml& cell)
{
    Xml format = cell.child(NODE_CELL_FORMAT);
    // Text needs no mark, as hasChosenFormat() is false for it anyway. For other types the mark is
    // a copy of the current value: with value "2" it becomes "2", and when the value is later set
    // to "3" the two differ and the format counts as chosen again.
    if (isText(format))
        format.removeAttribute(ATTRIBUTE_FORMAT_TAKEN);
    else if (hasChosenFormat(cell))
        format.setAttribute(ATTRIBUTE_FORMAT_TAKEN, format.attribute(ATTRIBUTE_FORMAT_VALUE));
}

bool hasChosenFormat(const Xml& cell)
{
    const Xml format = cell.child(NODE_CELL_FORMAT);
    // hasAttribute() tells an empty mark, made for a format with an empty value, from no mark at
    // all.
    const bool isTaken
        = format.hasAttribute(ATTRIBUTE_FORMAT_TAKEN) && format.attribute(ATTRIBUTE_FORMAT_TAKEN) == format.attribute(ATTRIBUTE_FORMAT_VALUE);
    return !isText(format) && !isTaken;
}

void deleteAllFontAttributes(const Xml& node, ModifiedCells* modified)
{
    clearSetting(node, NODE_CELL_FONT, STR_DEFAULT_FONT_CELL_XML, attributeNames(node.child(NODE_CELL_FONT)), modified);
}

void deleteAllGraphicAttributes(const Xml& node, ModifiedCells* modified)
{
    clearSetting(node, NODE_CELL_GRAPHIC, STR_DEFAULT_GRAPHIC_CELL_XML, attributeNames(node.child(NODE_CELL_GRAPHIC)), modified);
}

void copySetting(const Xml& node, const Xml& setting)
{
    if (!node || !setting)
        return;
    Xml target = node;
    // The old child goes first, so that the node keeps a single setting of that name. The source
    // keeps its own, as only a copy is appended.
    target.child(setting.localName()).remove();
    target.append(setting.copy());
}

void setNodeText(const Xml& node, const QString& child, const QString& text)
{
    // Written as CDATA, so markup characters in the text need no escaping. Nothing is recorded
    // here; callers do that themselves.
    Xml(node).ensureChild(child).setCData(text);
}

} // namespace rillex::grid
