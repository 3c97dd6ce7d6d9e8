#include "grid/model/formula_links.h"

#include "grid/model/grid_constants.h"

namespace rillex::grid {

using namespace GridConstants;

void FormulaLinks::forget()
{
    _links.clear();
    _isRead = false;
}

FormulaLinks::Links& FormulaLinks::linksOf(const Xml& cell)
{
    Links& links = _links[cell.node()];
    links.cell = cell;
    return links;
}

void FormulaLinks::readAll()
{
    if (_isRead)
        return;
    _isRead = true;
    for (const Xml& cell : _cells.elements()) {
        for (const Xml& link : cell.child(NODE_CELL_DEPENDENCIES).elements()) {
            const Xml reader = _cellsById.withId(link.attribute(ATTRIBUTE_ID));
            if (!reader)
                continue;
            linksOf(cell).readers.append(reader.node());
            linksOf(reader).reads.append(cell.node());
        }
    }
}

void FormulaLinks::add(const Xml& formula, const Xml& read)
{
    readAll();
    linksOf(formula);
    linksOf(read);
    QList<const XmlNode*>& reads = _links.find(formula.node())->reads;
    QList<const XmlNode*>& readers = _links.find(read.node())->readers;
    const bool isKnown = reads.size() < readers.size() ? reads.contains(read.node()) : readers.contains(formula.node());
    if (isKnown)
        return;
    reads.append(read.node());
    readers.append(formula.node());
    Xml(read).ensureChild(NODE_CELL_DEPENDENCIES).append(NODE_CELL_DEPENDENCY_TARGET)
        .setAttribute(ATTRIBUTE_ID, formula.attribute(ATTRIBUTE_ID));
}

void FormulaLinks::removeFrom(const Xml& formula)
{
    readAll();
    const auto links = _links.find(formula.node());
    if (links == _links.end())
        return;
    const QString id = formula.attribute(ATTRIBUTE_ID);
    for (const XmlNode* read : std::exchange(links->reads, {})) {
        Links& other = _links[read];
        other.readers.removeOne(formula.node());
        other.cell.child(NODE_CELL_DEPENDENCIES).childWith(ATTRIBUTE_ID, id).remove();
    }
}

void FormulaLinks::remove(const Xml& cell)
{
    removeFrom(cell);
    for (const XmlNode* reader : _links.take(cell.node()).readers)
        _links[reader].reads.removeOne(cell.node());
}

XmlList FormulaLinks::readersOf(const Xml& cell)
{
    readAll();
    XmlList readers;
    for (const XmlNode* reader : _links.value(cell.node()).readers)
        readers.append(_links[reader].cell);
    return readers;
}

static bool isFormula(const Xml& cell)
{
    return bool(cell.child(NODE_CELL_FORMULA));
}

XmlList FormulaLinks::dependentsOf(const XmlList& changed)
{
    readAll();
    for (const Xml& cell : changed) {
        if (isFormula(cell))
            linksOf(cell);
    }
    struct Step {
        Links* links;
        qsizetype next;
    };
    std::vector<Step> path; // a chain may be as long as the table
    XmlList formulas; // the last ones first
    ++_visits;

    const auto enter = [&](const XmlNode* cell) {
        const auto links = _links.find(cell);
        if (links != _links.end() && std::exchange(links->visit, _visits) != _visits)
            path.push_back({ &*links, links->readers.size() });
    };
    for (const Xml& start : changed) {
        enter(start.node());
        while (!path.empty()) {
            Step& step = path.back();
            if (step.next > 0) {
                enter(step.links->readers.at(--step.next));
                continue;
            }
            if (isFormula(step.links->cell))
                formulas.append(step.links->cell);
            path.pop_back();
        }
    }
    std::reverse(formulas.begin(), formulas.end());
    return formulas;
}

} // namespace rillex::grid
