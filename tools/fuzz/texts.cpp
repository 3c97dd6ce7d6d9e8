/*
 * Feeds changed bytes to the XML and JSON parsers and to the formula cells of a small grid. The
 * XML and JSON readers check a round trip: whatever parsed once must, when written out, parse
 * again and give the same text. The formula reader states no such expectation and just runs the
 * code. The constants at the end tie each reader to its seeds.
 */
#include "seeds.h"
#include "target.h"

#include "grid/model/cell_validator.h"
#include "runtime/object/json.h"
#include "table/operation/cell_operations.h"

namespace rillex::fuzz {

namespace {

// --- XML

QByteArrayList xmlSeeds()
{
    QByteArrayList seeds = seedFiles(u"*.xml"_s);
    seeds.removeIf([](const QByteArray& seed) { return seed.size() > 1000; });
    // A seed in UTF-16 with a byte order mark and a character that takes two code units. size()
    // counts units, so the bytes are twice that.
    const QString wide = u"\ufeff<a b='\u00e4'>\U0001f4a7</a>"_s;
    return seeds << QByteArray(reinterpret_cast<const char*>(wide.utf16()), wide.size() * 2);
}

void readXml(const QByteArray& input)
{
    for (const auto blanks : { XmlParsing::Blanks::Drop, XmlParsing::Blanks::Keep, XmlParsing::Blanks::Trim }) {
        QString written;
        try {
            written = parseXml(input, { .blanks = blanks }).toString();
        } catch (const XmlError&) {
            return;
        }
        // Going through UTF-8 also catches text that a QString can hold but a stored file can't,
        // such as half a surrogate pair.
        const Xml again = tryParseXml(QString::fromUtf8(written.toUtf8()));
        expect(again && again.toString() == written, "XML that was read can be stored and read back the same");
    }
}

// --- JSON

void readJson(const QByteArray& input)
{
    const auto value = parseJson(QString::fromUtf8(input));
    if (!value)
        return;
    const QString written = toJson(*value);
    const auto again = parseJson(written);
    expect(again && toJson(*again) == written, "JSON that was read can be stored and read back the same");
}

// --- Formulas: each line of the input is typed into a cell of the first row.

QByteArrayList formulaSeeds()
{
    QByteArrayList seeds = seedFiles(u"formulas.txt"_s).first().split('\n');
    const QByteArrayList arguments { "(A2:C3)", "(A2,2)", "(C3,2,3)", "(B2,\"d\",1e9)" };
    for (const Xml& formula : parseXml(seedFiles(u"formulae.xml"_s).first()).descendants(u"formula"_s)) {
        const QByteArray call = '=' + formula.attribute(u"name"_s).toUtf8();
        // For a function named SUM this makes four lines, from "=SUM(A2:C3)" to
        // "=SUM(B2,"d",1e9)", one for each column of the grid in readFormulas().
        seeds.append(call + arguments.join('\n' + call));
    }
    return seeds;
}

void type(grid::CellModel* table, int row, const QStringList& texts)
{
    for (int column = 0; column < std::min<qsizetype>(texts.size(), table->columnCount()); ++column) {
        const auto operation = make<table::TextChangeOperation>(row, column, texts[column]);
        operation->setCellModel(table);
        operation->doOperation();
        grid::CellValidator::getCellVO(table, table->cells().getCellXML(row, column));
    }
}

void readFormulas(const QByteArray& input)
{
    const auto table = make<grid::CellModel>();
    table->setGridDataProvider(parseXml(u"<grid rows='4' columns='4'/>"_s));
    type(table, 1, { u"12.5"_s, u"3/14/2013"_s });
    type(table, 2, { u"-3"_s, u"true"_s, u"water"_s });
    // Typed last, so that the cells the formulas refer to are already filled. Lines beyond the
    // fourth are dropped by type().
    type(table, 0, QString::fromUtf8(input).split(u'\n'));
    table->insertRowAtIndex(1); // both write the formulas anew
    table->deleteColumn(1);
}

} // namespace

const Target xmlTarget { "xml", Target::Input::Bytes, xmlSeeds, readXml };
const Target jsonTarget { "json", Target::Input::Bytes, [] { return seedFiles(u"*.json"_s); }, readJson };
const Target formulaTarget { "formula", Target::Input::Bytes, formulaSeeds, readFormulas };

} // namespace rillex::fuzz
