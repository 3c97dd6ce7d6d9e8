#pragma once

#include "custom/model/vo/vo_clipboard_image.h"

#include <QStringList>

namespace rillex::custom {

// Content that comes from outside the application.
struct VOPasteClipboard {
    QString strComponentType; // the kind of component that it comes from
    QString strSubComponentType; // "barChart", "columnChart"
    QList<VOClipboardImage> arrBitmaps;
    QList<QStringList> arrTableRowData; // the texts of the cells, row by row
    QList<QStringList> arrTableColumnData;
    QStringList arrTableColumnDataTypes;

    // Rows end with line breaks, and cells with tabs. All rows get the same length.
    static VOPasteClipboard fromText(QString text);
    static QString toText(const QList<QStringList>& rows); // a single cell stays as it is

    bool isValidTableData() const { return !arrTableRowData.isEmpty() && !arrTableColumnData.isEmpty(); }
    bool isValidImageData() const;
};

inline bool VOPasteClipboard::isValidImageData() const
{
    return !arrBitmaps.isEmpty() && arrBitmaps.first().isValidBitmap() && arrBitmaps.first().isValidPath();
}

} // namespace rillex::custom
