#pragma once

#include "table/operation/base_operation.h"

namespace rillex::table {

// Texts for several cells, as one step.

struct PastedText {
    int row = 0;
    int column = 0;
    QString text;
};

// Texts from elsewhere: each is typed into an emptied text cell. Empty ones leave their cells alone.
class PasteClipboardTextOperation : public BaseOperation {
public:
    explicit PasteClipboardTextOperation(const QList<PastedText>& texts) : _texts(texts) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const QList<PastedText> _texts;
};

struct CellContent {
    int row = 0;
    int column = 0;
    QString value {};
    QString formula {}; // in the place of the value
    Xml font {}; // copied onto the cell, like the next two, where there is one
    Xml format {};
    Xml graphic {};
    bool deleteContent = false; // nothing else is written then
    QString writtenAs {}; // the value in the notation of the column that it comes from: "1.250" for "1,250"
};

// Cells from this or another table, from a fill or to be emptied. What they hold decides nothing about their types.
class BatchTextChangeOperation : public BaseOperation {
public:
    explicit BatchTextChangeOperation(const QList<CellContent>& contents) : _contents(contents) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const QList<CellContent> _contents;
};

} // namespace rillex::table
