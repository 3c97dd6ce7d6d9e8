/*
 * Gives operation tests a table inside a slide and stands in for the editor around it. Tests call
 * open() first, then run() or type(), which connect an operation to the table, execute it and keep
 * what it stores. Undo and redo go through the same callbacks, so grid and table follow them.
 */
#pragma once

#include "grid/model/cell_validator.h"
#include "grid/model/table_fixture.h"
#include "table/operation/cell_operations.h"

namespace rillex::table {

// A slide with a table of 4 rows and 4 columns, its editor, and the undo store of the document.
struct Editor : grid::Table {
    Xml slide = Xml::element(u"slide"_s);
    QList<Ref<UndoableStep>> steps;
    QStringList calls; // what the last run told its surroundings

    // The old children go first, so the slide holds one grid however often this is called. Steps
    // from before are kept.
    void open(const QString& text)
    {
        read(text);
        slide.removeChildren();
        slide.append(grid);
    }

    // Whether it made a step to undo.
    template <typename Operation, typename... Arguments>
    bool run(const Arguments&... arguments)
    {
        return run(make<Operation>(arguments...));
    }
    bool run(const Ref<BaseOperation>& operation)
    {
        operation->setCellModel(table);
        operation->setSlideID(u"slide7"_s);
        operation->setFnChangeSlide([this](const QString& id) { calls += u"show "_s + id; });
        operation->setFnStoreOperation([this](UndoableStep& step) {
            calls += u"store"_s;
            steps.append(&step);
        });
        operation->setFnCallback(
            [this](ModifiedCells& modified, int row, int column) { calls += u"done %1 %2 %3"_s.arg(row).arg(column).arg(modified.list().size()); });
        // Undo and redo deliver a whole grid. The slide, grid and the model must all switch to it,
        // or later reads would see the detached one.
        operation->setFnUndoRedoUpdate([this](const QString&, const Xml& restored) {
            slide.child(u"grid"_s).remove();
            grid = slide.append(restored);
            table->setGridDataProvider(grid);
        });
        // Cleared just before the run, so the return value speaks of this run alone.
        calls.clear();
        operation->doOperation();
        return calls.contains(u"store"_s);
    }

    bool type(const QString& name, const QString& text)
    {
        const CellPosition position = getNumericCellPosition(name);
        return run<TextChangeOperation>(position.row, position.column, text);
    }

    QString shown(const QString& name) { return CellValidator::getCellVO(table, cell(name)).displayValue; }
    QString setting(const QString& name, const QString& child, const QString& attribute) { return cell(name).child(child).attribute(attribute); }
    QString format(const QString& name) // "number 0,0,0"
    {
        return (setting(name, u"format"_s, u"type"_s) + u' ' + setting(name, u"format"_s, u"value"_s)).trimmed();
    }
};

} // namespace rillex::table
