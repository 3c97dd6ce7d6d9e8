/*
 * Turns tab-separated text into rows and columns of cells, and rows back into text. fromText()
 * unifies the line breaks, lets takeCell() move one position through the text, then pads the rows
 * and mirrors them into columns. toText() quotes the cells that could be split or misread on the
 * way back.
 */
#include "custom/model/vo/vo_paste_clipboard.h"

#include <QRegularExpression>

namespace rillex::custom {

// Spreadsheets put a cell in quotes when it holds a line break, a tab or a quote, and double its own quotes. Other texts may begin
// with a quote, too.
static QString takeCell(const QString& text, qsizetype& position)
{
    // \G ties the match to the position, and the look-ahead wants the cell to end after the
    // closing quote, so "a" b is read as plain text.
    static const QRegularExpression quoted(uR"all(\G"((?:[^"]|"")*)"(?=[\t\n]|\z))all"_s);
    static const QRegularExpression end(u"[\\t\\n]|\\z"_s);
    if (const QRegularExpressionMatch match = quoted.match(text, position); match.hasMatch()) {
        const QString content = match.captured(1);
        // Quotes that enclose nothing special belong to the text: "abc" keeps them, while "a""b"
        // becomes a"b.
        if (std::ranges::any_of(content, [](QChar character) { return QStringView(u"\t\n\"").contains(character); })) {
            position = match.capturedEnd();
            return QString(content).replace(u"\"\""_s, u"\""_s);
        }
    }
    const qsizetype begin = std::exchange(position, end.match(text, position).capturedStart());
    return text.mid(begin, position - begin);
}

VOPasteClipboard VOPasteClipboard::fromText(QString text)
{
    text.replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n');
    // Just one break goes, as the end of the last row; further ones stand for empty rows.
    if (text.endsWith(u'\n'))
        text.chop(1);
    VOPasteClipboard cells;
    cells.arrTableRowData = { {} };
    qsizetype columns = 0;
    // The end itself counts as a position, so that "a" with a tab after it yields a second, empty
    // cell, and an empty text yields one.
    for (qsizetype position = 0; position <= text.size(); ++position) {
        QStringList& row = cells.arrTableRowData.last();
        row.append(takeCell(text, position).replace(u'\v', u'\n')); // text processors end a line with it, and no paragraph
        columns = std::max(columns, row.size());
        if (position < text.size() && text.at(position) == u'\n')
            cells.arrTableRowData.append(QStringList());
    }
    cells.arrTableColumnData.resize(columns);
    for (QStringList& row : cells.arrTableRowData) {
        row.resize(columns);
        for (qsizetype column = 0; column < columns; ++column)
            cells.arrTableColumnData[column].append(row[column]);
    }
    return cells;
}

QString VOPasteClipboard::toText(const QList<QStringList>& rows)
{
    static const QRegularExpression ambiguous(u"^\"|[\\t\\n\\r]"_s);
    if (rows.size() == 1 && rows.first().size() == 1)
        return rows.first().first();
    QStringList lines;
    for (QStringList cells : rows) {
        for (QString& cell : cells) {
            if (cell.contains(ambiguous))
                cell = u'"' + cell.replace(u"\""_s, u"\"\""_s) + u'"';
        }
        lines.append(cells.join(u'\t'));
    }
    return lines.join(u'\n');
}

} // namespace rillex::custom
