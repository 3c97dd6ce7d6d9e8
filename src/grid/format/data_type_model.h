#pragma once

#include "runtime/object/written_number.h"
#include "runtime/xml/xml.h"

namespace rillex::grid {

// The catalogues of what a table offers: data types with their formats, conditional formats with their icon sets, and
// formulas. They are part of the program and shared: whoever wants to change a part takes a copy.
class DataTypeModel {
public:
    static const Xml& xmlDataTypes(); // dataTypes: dataType/type, formats/format/subformat, conFormatDataBarTextAlign/textAlign
    static const Xml& xmlConditionalFormat(); // conditionalFormats: format/style/item
    static const Xml& xmlFormulae(); // formulae: category/formula
    static XmlList xmlConFormatDataBarTextAlign();

    // The format that a cell gets with its type; nothing for types that have no formats, such as "text".
    static std::optional<QString> firstFormat(const QString& type);

    static bool isValidDataType(const QString& type); // offered to people
    static bool isDataTypeNumberFormat(const QString& type); // in any letter case
    static bool isDataTypeGraphicFormat(const QString& type);
    static bool isDataTypeTextFormat(const QString& type); // shown as a text: numbers too

    // The currency of an amount, which is the format of its cell: "$" of "$1,200.50", "€" of "12 €". "" of anything else.
    static QString currencyIn(const WrittenNumber& written);
    static bool isCurrencyText(const QString& text) { return !currencyIn(readWrittenNumber(text)).isEmpty(); }
    static bool isCurrency(const QString& format); // in any letter case
};

} // namespace rillex::grid
