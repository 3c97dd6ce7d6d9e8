/*
 * Answers questions about data types, their formats and currency signs from XML catalogues among
 * the program's resources. Each catalogue is parsed at its first use and kept until the program
 * ends, and the lookup tables drawn from it are built once in the same way. Callers may therefore
 * hold on to the references, but a changed catalogue is not read again.
 */
#include "grid/format/data_type_model.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/value_tests.h"
#include "runtime/asset/asset_source.h"

namespace rillex::grid {

using namespace DataTypeConstants;

static Xml readCatalogue(const QString& name)
{
    return parseXml(folderSource(u":/catalogues"_s)(name).value());
}

const Xml& DataTypeModel::xmlDataTypes()
{
    static const Xml catalogue = readCatalogue(u"data_types.xml"_s);
    return catalogue;
}

const Xml& DataTypeModel::xmlConditionalFormat()
{
    static const Xml catalogue = readCatalogue(u"conditional_formats.xml"_s);
    return catalogue;
}

const Xml& DataTypeModel::xmlFormulae()
{
    static const Xml catalogue = readCatalogue(u"formulae.xml"_s);
    return catalogue;
}

XmlList DataTypeModel::xmlConFormatDataBarTextAlign()
{
    return xmlDataTypes().child(u"conFormatDataBarTextAlign"_s).elements();
}

static QStringList formatsOf(const QString& type)
{
    QStringList formats;
    for (const Xml& format : DataTypeModel::xmlDataTypes().child(u"formats"_s).child(u"format"_s, u"format"_s, type).elements())
        formats.append(format.attribute(u"format"_s));
    return formats;
}

std::optional<QString> DataTypeModel::firstFormat(const QString& type)
{
    static const auto firstFormats = [] {
        QHash<QString, QString> result;
        // Each type listed here needs at least one format in the catalogue, because constFirst
        // must not be called on an empty list.
        for (const Xml& format : xmlDataTypes().child(u"formats"_s).elements())
            result.insert(format.attribute(u"format"_s), formatsOf(format.attribute(u"format"_s)).constFirst());
        return result;
    }();
    const auto found = firstFormats.constFind(type);
    // A type that is not listed gives nullopt, which differs from a type whose first format is an
    // empty text.
    return found == firstFormats.cend() ? std::nullopt : std::optional(*found);
}

bool DataTypeModel::isValidDataType(const QString& type)
{
    static const auto types = [] {
        QSet<QString> result;
        for (const Xml& entry : xmlDataTypes().child(u"dataType"_s).elements())
            result.insert(entry.attribute(u"format"_s));
        return result;
    }();
    return types.contains(type);
}

bool DataTypeModel::isDataTypeNumberFormat(const QString& type)
{
    // Case does not matter here, unlike in isValidDataType and the test for graphic types, which
    // compare the text as it stands.
    return isFormulaSupportedDataType(type.toLower());
}

bool DataTypeModel::isDataTypeGraphicFormat(const QString& type)
{
    return type == TYPE_IMAGE || type == TYPE_ICON;
}

bool DataTypeModel::isDataTypeTextFormat(const QString& type)
{
    return type == TYPE_TEXT || isDataTypeNumberFormat(type);
}

static const QStringList& currencies()
{
    static const QStringList signs = [] {
        QStringList formats = formatsOf(TYPE_CURRENCY);
        // Were an empty format left in, isCurrency would take an empty text for a currency.
        formats.removeAll(QString());
        return formats;
    }();
    return signs;
}

QString DataTypeModel::currencyIn(const WrittenNumber& written)
{
    // Both sides are joined before the lookup, so "$5" and "5 $" both give "$", while signs on
    // both sides are looked up as one text.
    QString sign = (written.prefix + written.suffix).trimmed();
    if (sign.startsWith(u'+')) // "+$5"
        sign = sign.sliced(1).trimmed();
    // The rupee sign is looked up, and returned, under its code.
    if (sign == u"₹")
        sign = u"INR"_s;
    return !written.number.isEmpty() && currencies().contains(sign) ? sign : QString();
}

bool DataTypeModel::isCurrency(const QString& format)
{
    // Case is ignored here, but not in currencyIn.
    return currencies().contains(format, Qt::CaseInsensitive);
}

} // namespace rillex::grid
