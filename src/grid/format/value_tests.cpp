/*
 * Holds the checks on cell values and types that are too long for the header.
 */
#include "grid/format/value_tests.h"

#include "grid/format/data_type_constants.h"

namespace rillex::grid {

using namespace DataTypeConstants;

int validateOpacity(QStringView text)
{
    const double opacity = isNumberValue(text) ? toNumber(text) : 100;
    // The range is checked before the conversion, so "-0.5" gives 100 and not 0.
    return opacity >= 0 && opacity <= 100 ? toInteger(opacity) : 100;
}

bool isFormulaSupportedDataType(const QString& type)
{
    return type == TYPE_NUMBER || type == TYPE_CURRENCY || type == TYPE_DATE || type == TYPE_TIME;
}

} // namespace rillex::grid
