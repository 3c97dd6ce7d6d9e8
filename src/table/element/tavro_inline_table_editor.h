#pragma once

#include "table/editor/base_table_view.h"

namespace rillex::table {

// The view of a slide's "grid". It hands the commands of its grid on to its controller, as GridEventConstants::STORE_OPERATION.
class TavroInlineTableEditor : public BaseTableView {
public:
    TavroInlineTableEditor();

    bool isEditing() const override { return grid().isEditing(); }
    QString currentTheme() const { return cellModel().gridTheme(); }
    void doPropertyChangeOperation(const custom::VOFloaterProperty& change) override;
    void setSheet(const SolidPaint& sheet); // behind the table

private:
    void drawBG() override;
    void storeOperation(DataEvent& event);

    SolidPaint _sheet { .alpha = 0 };
};

} // namespace rillex::table
