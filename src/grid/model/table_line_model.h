#pragma once

#include "grid/model/base_table_model.h"
#include "grid/model/node_index.h"

namespace rillex::grid {

// What rows and columns have in common: nodes that exist once something was stored for them, found by their index, with
// a name, a size and a share of the table. Inserting and deleting renumbers them.
class TableLineModel : public BaseTableModel {
public:
    void setDataProvider(const Xml& container); // an empty one unbinds

    Xml removeNode(int index); // the removed one
    void deleteExtraNodes(int count); // those beyond it
    // Moves the nodes from `index` on. They lose their shares of the table, and those with default names get their new ones.
    void shift(int index, int by, ModifiedCells* modified);

protected:
    struct Names {
        QString line; // how default names begin
        QString size; // the attribute of the absolute size
        QString newNode; // the template
    };
    TableLineModel(CellModel& table, const Names& names);
    ~TableLineModel() = default;

    Xml node(int index) const { return index < 0 ? Xml() : _index.at(NodeIndex::Place(index)); }
    Xml nodeWithId(const QString& id) const { return _index.withId(id); }
    Xml resolveNode(int index); // made where it is missing, however far it lies outside the table

    void setSize(int index, double size);
    int size(int index, int missing) const;
    void setPercent(int index, double percent);
    int percent(int index) const;
    void clearPercents();

private:
    QString defaultName(int index) const;

    Names _names;
    NodeIndex _index;
};

} // namespace rillex::grid
