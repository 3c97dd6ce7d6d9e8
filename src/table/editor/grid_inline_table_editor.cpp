/*
 * Reports the selection of a table on a slide to the host through bubbling events, and works out
 * where the floater belongs. Each update of the properties first brings the strips up to date,
 * then sends the properties, the floater's data and whether the frame may show. A resize sends
 * only the new position, which is null without a selection.
 */
#include "table/editor/grid_inline_table_editor.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/vo/vo_floater_data.h"
#include "grid/model/cell_validator.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/slide_element.h"

namespace rillex::table {

using custom::EditorEvent;
using custom::EditorEventConstants;

GridInlineTableEditor::GridInlineTableEditor(CellModel& table, const VOTableView& options)
    : BaseGridTableEditor(table, { .resizeable = options.hasResizeableRowColumns }, { .resizeable = options.hasResizeableRowColumns })
{
}

void GridInlineTableEditor::updateProperties()
{
    BaseGridTableEditor::updateProperties();
    const Xml cell = selectedCell() ? selectedCell()->dataProvider() : Xml();
    const Ref<VOGridProperties> properties
        = CellValidator::getCellPropertiesVO(&cellModel(), selectedColumn(), selectedRow(), selector().cellRange(), cell);
    // The first event carries the properties in any case; the floater gets them only with a valid
    // selection, and an empty value otherwise.
    const bool isValid = isEditing();
    const auto floater = make<custom::VOFloaterData>(
        isValid, presentation::Constants::STR_NODE_TABLE, floaterPosition(), isValid ? Value(properties) : Value(), QString(), u"L"_s);
    dispatch<EditorEvent>(presentation::SlideElement::SLIDE_ELEMENT_DATA_UPDATE_EVENT, record({ { u"value"_s, properties } }), Bubbles::Yes);
    dispatch<EditorEvent>(EditorEventConstants::UPDATE_FLOATER_PROPERTIES, floater, Bubbles::Yes);
    dispatch<EditorEvent>(TableEventConstants::SHOW_RESIZERS, record({ { u"show"_s, isValid } }), Bubbles::Yes);
}

void GridInlineTableEditor::resizeComplete()
{
    BaseGridTableEditor::resizeComplete();
    const auto point = floaterPosition();
    const Value place = point ? record({ { u"x"_s, point->x() }, { u"y"_s, point->y() } }) : nullptr;
    dispatch<EditorEvent>(EditorEventConstants::POSITION_FLOATER_PROPERTIES, place, Bubbles::Yes);
}

std::optional<QPointF> GridInlineTableEditor::floaterPosition() const
{
    if (!isEditing())
        return {};
    const int frame = voTheme().borderGridThickness;
    QPointF corner = selector().mapTo(this, selector().rectSelector().topLeft());
    if (selectedColumn() >= 0)
        corner.setY(-GridConstants::intColumnHeaderHeight - frame);
    // With a frame of 2 and a scale of 1, a selected row puts x at 5 wherever its corner lies.
    // Without one, x moves only if it is left of the grid, and then to 2.
    if (selectedRow() >= 0)
        corner.setX(frame + 3 * appScaleFactor);
    else if (corner.x() < 0)
        corner.setX(frame);
    const QPointF point = toStage(corner);
    return QPointF(toInteger(point.x()), toInteger(point.y()));
}

} // namespace rillex::table
