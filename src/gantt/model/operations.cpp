/*
 * Carries out edits of the chart's node by passing stored arguments to the model. Each apply()
 * returns false, with the node untouched, when the model or a needed argument is absent.
 * takeSnapshot() captures the node as it stands and builds each snapshot with the one before it at
 * hand.
 */
#include "gantt/model/operations.h"

namespace rillex::gantt {

XmlSnapshot BaseOperation::takeSnapshot()
{
    return _latest = _model && _model->xmlGantt() ? XmlSnapshot(_model->xmlGantt(), _latest) : XmlSnapshot();
}

GanttPropertyChangeOperation::GanttPropertyChangeOperation(const QString& name, const QString& value, UpdateSelection updateSelection)
    : BaseOperation(updateSelection), _name(name), _value(value)
{
}

bool GanttPropertyChangeOperation::apply(grid::ModifiedCells*)
{
    if (!_model || _name.isEmpty())
        return false;
    _model->updateGanttProperty(_name, _value);
    return true;
}

GanttDataChangeOperation::GanttDataChangeOperation(const Xml& gantt, UpdateSelection updateSelection) : BaseOperation(updateSelection), _gantt(gantt)
{
}

bool GanttDataChangeOperation::apply(grid::ModifiedCells*)
{
    if (!_model || !_gantt)
        return false;
    // Done before the model takes the new node, since xmlGantt() returns the old one only until
    // then. A node without a parent has no place to hand over.
    if (Xml former = _model->xmlGantt(); former.parent() && former != _gantt)
        former.replaceWith(_gantt);
    _model->setGanttDataProvider(_gantt);
    return true;
}

GanttDatesChangeOperation::GanttDatesChangeOperation(int row, int duration, const QString& start, const QString& end, UpdateSelection updateSelection)
    : BaseOperation(updateSelection, row), _duration(duration), _start(start), _end(end)
{
}

bool GanttDatesChangeOperation::apply(grid::ModifiedCells* modified)
{
    if (!_model || _row < 0)
        return false;
    _model->updateGanttItemData(_row, _duration, _start, _end, modified);
    return true;
}

} // namespace rillex::gantt
