/*
 * Keeps a graph of formula cells and the cells they read, linked in both directions, and answers
 * which formulas depend on a change and in what order to evaluate them. It is built from the
 * "deps" children on first use; afterwards setReads and remove keep graph and XML in step. Links
 * point at each other, which works because an unordered_map doesn't move its elements; such a
 * pointer ends with remove or forget. Stamps from the growing _visits mark cells without a
 * clearing pass.
 */
#include "grid/model/formula_links.h"

#include "grid/model/grid_constants.h"

namespace rillex::grid {

using namespace GridConstants;

void FormulaLinks::forget()
{
    _links.clear();
    _isRead = false;
}

FormulaLinks::Links* FormulaLinks::find(const Xml& cell)
{
    readAll();
    const auto links = _links.find(cell.node());
    return links == _links.end() ? nullptr : &links->second;
}

FormulaLinks::Links& FormulaLinks::linksOf(const Xml& cell)
{
    readAll();
    Links& links = _links[cell.node()];
    links.cell = cell;
    return links;
}

void FormulaLinks::readAll()
{
    if (_isRead)
        return;
    // Set before the loop, because setHoldsFormula and linksOf call readAll themselves and would
    // otherwise recurse without end.
    _isRead = true;
    for (const Xml& cell : _cells.elements()) {
        if (cell.child(NODE_CELL_FORMULA))
            setHoldsFormula(cell, true);
        // A cell lists its readers, so each entry makes a link both ways. An identifier that finds
        // no cell is passed over.
        for (const Xml& link : cell.child(NODE_CELL_DEPENDENCIES).elements()) {
            const Xml reader = _cellsById.withId(link.attribute(ATTRIBUTE_ID));
            if (!reader)
                continue;
            linksOf(cell).readers.append(&linksOf(reader));
            linksOf(reader).reads.append(&linksOf(cell));
        }
    }
}

// Formulas

void FormulaLinks::setHoldsFormula(const Xml& cell, bool holds)
{
    linksOf(cell).formula = holds ? ++_formulas : 0;
}

XmlList FormulaLinks::formulas()
{
    readAll();
    std::vector<const Links*> all;
    for (const auto& [node, links] : _links) {
        if (links.formula)
            all.push_back(&links);
    }
    // The map has no order of its own, so the numbers supply it.
    std::sort(all.begin(), all.end(), [](const Links* one, const Links* other) { return one->formula < other->formula; });

    XmlList cells;
    for (const Links* links : all)
        cells.append(links->cell);
    return cells;
}

// What they read

void FormulaLinks::setReads(const Xml& formula, const XmlList& cells)
{
    const QString id = formula.attribute(ATTRIBUTE_ID);
    Links& reader = linksOf(formula);
    // Say a formula read A1 and B1 and now gets B1, C1, C1. B1 and C1 are stamped. A1 has no stamp
    // and is unlinked; B1 is kept and its stamp cleared. C1 is linked at its first turn, which
    // clears its stamp, so the second turn is skipped.
    ++_visits;
    for (const Xml& cell : cells)
        linksOf(cell).visit = _visits;
    for (Links* source : std::exchange(reader.reads, {})) {
        if (std::exchange(source->visit, 0) == _visits) {
            reader.reads.append(source);
        } else {
            source->readers.removeOne(&reader);
            source->cell.child(NODE_CELL_DEPENDENCIES).childWith(ATTRIBUTE_ID, id).remove();
        }
    }
    for (const Xml& cell : cells) {
        Links& source = linksOf(cell);
        if (std::exchange(source.visit, 0) != _visits) // linked already
            continue;
        reader.reads.append(&source);
        source.readers.append(&reader);
        source.cell.ensureChild(NODE_CELL_DEPENDENCIES).append(NODE_CELL_DEPENDENCY_TARGET).setAttribute(ATTRIBUTE_ID, id);
    }
}

void FormulaLinks::remove(const Xml& cell)
{
    setReads(cell, {});
    Links* source = find(cell);
    if (!source)
        return;
    // The readers lose this source from their lists before it is erased, or they would keep a
    // dangling pointer.
    for (Links* reader : std::as_const(source->readers))
        reader->reads.removeOne(source);
    _links.erase(cell.node());
}

XmlList FormulaLinks::readersOf(const Xml& cell)
{
    XmlList readers;
    if (const Links* source = find(cell)) {
        for (const Links* reader : source->readers)
            readers.append(reader->cell);
    }
    return readers;
}

XmlList FormulaLinks::formulasInOrder()
{
    readAll();
    std::vector<const Links*> ready;
    for (auto& [node, links] : _links) {
        links.waitsFor = int(std::count_if(links.reads.cbegin(), links.reads.cend(), [](const Links* read) { return read->formula; }));
        if (links.formula && links.waitsFor == 0)
            ready.push_back(&links);
    }
    XmlList formulas;
    // Goes by index, as the list grows while it is read. If A1, B1 and C1 hold formulas, B1 reads
    // A1, and C1 reads both, they wait for 0, 1 and 2 formulas and come out in that order. In a
    // circle no count reaches 0.
    for (size_t next = 0; next < ready.size(); ++next) {
        const Links* formula = ready[next];
        formulas.append(formula->cell);
        for (Links* reader : formula->readers) {
            if (--reader->waitsFor == 0 && reader->formula)
                ready.push_back(reader);
        }
    }
    return formulas;
}

XmlList FormulaLinks::dependentsOf(const XmlList& changed)
{
    struct Step {
        Links* links;
        qsizetype left; // readers to look at
    };
    std::vector<Step> path; // a chain may be as long as the table
    XmlList formulas; // the last ones first
    ++_visits;

    const auto enter = [&](Links* links) {
        // A cell already stamped in this call isn't entered again, which ends circles.
        if (links && std::exchange(links->visit, _visits) != _visits)
            path.push_back({ links, links->readers.size() });
    };
    for (const Xml& cell : changed) {
        enter(find(cell));
        while (!path.empty()) {
            Step& step = path.back();
            if (step.left > 0) {
                // This may make the path grow and leave the reference to the step dangling, so the
                // loop starts over at once.
                enter(step.links->readers.at(--step.left));
                continue;
            }
            // Reached when all readers have been looked at, so a formula is added after those that
            // depend on it; the reversal at the end puts it before them.
            if (step.links->formula)
                formulas.append(step.links->cell);
            path.pop_back();
        }
    }
    std::reverse(formulas.begin(), formulas.end());
    return formulas;
}

} // namespace rillex::grid
