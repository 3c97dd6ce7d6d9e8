#pragma once

#include "table/data_editor/base_data_editor.h"

namespace rillex::table {

// The rows of a chart as a table: a name, and a value for each series.
class VXChartEditor : public BaseDataEditor {
public:
    struct Setup {
        int seriesCount = 4;
        int rowCount = 7;
        bool allowNegatives = false; // otherwise a minus is dropped
        bool splitValues = false; // into "value", "value2" and so on, in the place of one list
    };

    VXChartEditor();

    void setChartData(const XmlList& rows, const Setup& setup);
    void setChartData(const XmlList& rows) { setChartData(rows, {}); }
    // New "chart" elements for the rows that hold something. Icon, caption and highlight move up with their row; what else an
    // element has, such as its colour, stays at its position.
    XmlList dataProviderChart() const;

    void removeAllItems() override;

private:
    struct Row {
        QString name;
        QStringList numbers {};
        QStringList shown {};
        bool hasContent = false;
    };

    void setUpColumns();
    QStringList valuesOf(const Xml& chart) const;
    Row readRow(int row) const;
    void writeRow(const Row& row, const Xml& source, Xml chart) const;

    Setup _setup;
    XmlList _source; // copies
};

} // namespace rillex::table
