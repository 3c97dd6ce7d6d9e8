/*
 * Puts a table view on a headless stage and lets tests work it by clicks, drags and keys, or
 * directly through its operations. Opening a table parses its XML into node and draws a new view
 * from it; the helpers look up the grid and its cells through that view on each call, so a table
 * has to be open before they are used.
 */
#pragma once

#include "runtime/display/stage.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"
#include "table/element/tavro_inline_table_editor.h"

#include <gtest/gtest.h>

namespace rillex::table {

// A grid on a stage, worked by hand.
class TableStage : public testing::Test {
protected:
    TableStage()
    {
        setLogSink([this](const QString& line) { logged.append(line); });
    }
    // The sink captures this, so it has to go before the fixture does.
    ~TableStage() override { setLogSink({}); }

    // The table of a slide, at (100, 100).
    void open(const QString& attributes = u"rows='4' columns='4'"_s, const QString& content = {}, QSize size = { 400, 300 })
    {
        // The view of an earlier open goes first, so that a test can open several tables in turn
        // at the same place.
        headless->removeChildren();
        node = parseXml(u"<grid %1>%2</grid>"_s.arg(attributes, content));
        show(make<TavroInlineTableEditor>(), size);
        view->draw(node);
    }

    void show(const Ref<BaseTableView>& shown, QSize size)
    {
        view = headless->addChild(shown);
        view->move(100, 100);
        view->setSize(size.width(), size.height());
        // Opening another table doesn't reset steps; a test that counts from a later point sets it
        // to 0 itself.
        for (const QString& type : { GridEventConstants::STORE_OPERATION, GridTable::STORE_OPERATION })
            view->addEventListener(type, [this](Event&) { ++steps; });
    }

    BaseGridTableEditor& grid() { return view->grid(); }
    GridCell& cell(const QString& name) { return *grid().getCellInstance(getNumericCellPosition(name).row, getNumericCellPosition(name).column); }
    static QPointF middleOf(const DisplayObject& object) { return object.toStage({ object.width() / 2, object.height() / 2 }); }
    QPointF at(const QString& name) { return middleOf(cell(name)); }
    QString range() { return grid().selector().cellRange(); }
    QString text(const QString& name) { return cell(name).textDisplay().text(); }

    QString texts(const QString& names) // "A1 A2" gives "1|2"
    {
        QStringList all;
        for (const QString& name : names.split(u' '))
            all.append(text(name));
        return all.join(u'|');
    }

    void click(QPointF point) { headless.click(point.x(), point.y()); }
    void click(const QString& name) { click(at(name)); }

    void drag(QPointF from, QPointF to)
    {
        headless.press(from.x(), from.y());
        headless.move((from.x() + to.x()) / 2, (from.y() + to.y()) / 2);
        headless.move(to.x(), to.y());
        headless.release(to.x(), to.y());
    }

    void write(const QString& name, const QString& typed)
    {
        // Goes straight to the grid's operation, with no click or key. The cell is selected
        // afterwards, which tests that drag its handle rely on.
        grid().doTextChangeOperation(cell(name).position().row, cell(name).position().column, typed);
    }

    void change(const QString& property, const Value& value = {}, const Value& value2 = {})
    {
        view->doPropertyChangeOperation({ u"grid"_s, property, value, value2 });
    }

    HeadlessStage headless;
    QStringList logged;
    Xml node;
    BaseTableView* view = nullptr;
    int steps = 0;
};

} // namespace rillex::table
