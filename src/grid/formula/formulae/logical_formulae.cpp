#include "grid/formula/formula_map.h"
#include "grid/formula/formulae/shared_formulae.h"

namespace rillex::grid {

static bool says(const Value& value, const QString& word)
{
    return value.toText().compare(word, Qt::CaseInsensitive) == 0;
}

// Every number but 0 is true. So are all texts in a range, of those in quotes all but "false", and from a single cell or a call only "".
static bool isFalse(const ListedValue& entry, bool isSingleCell)
{
    if (!entry.value.isText())
        return !entry.value.isNone() && entry.value.toNumber() == 0;
    return isSingleCell ? !entry.value.toText().isEmpty() : entry.isConstant && says(entry.value, u"false"_s);
}

static Value areAllTrue(FormulaCall& call)
{
    bool result = true;
    for (int i = 0; i < call.count(); ++i) {
        for (const ListedValue& entry : call.valuesOf(i))
            result = result && !isFalse(entry, !call.isList(i) && !entry.isConstant);
    }
    return truth(result);
}

// Only numbers above 0 are true.
static Value isAnyTrue(FormulaCall& call)
{
    const QList<ListedValue> values = call.values();
    return truth(std::any_of(
        values.begin(), values.end(), [](const ListedValue& entry) { return entry.value.toNumber() > 0 || says(entry.value, u"true"_s); }));
}

static Value negation(FormulaCall& call)
{
    return truth(!call.flag(call.last()));
}

const FormulaList& logicalFormulae()
{
    using namespace ResultFormats;
    static const FormulaList formulae {
        { u"if"_s, 1, {}, nullptr },
        { u"or"_s, 1, text, isAnyTrue },
        { u"not"_s, 1, text, negation },
        { u"and"_s, 1, text, areAllTrue },
        { u"true"_s, 0, text, [](FormulaCall&) { return truth(true); } },
        { u"false"_s, 0, text, [](FormulaCall&) { return truth(false); } },
    };
    return formulae;
}

} // namespace rillex::grid
