/*
 * Looks up colours in theme lists, where commas separate entries and bars separate their variants,
 * and picks the filters for a kind of element.
 */
#include "diagrams/theme/theme_colors.h"

#include "diagrams/model/diagram_data_model.h"
#include "runtime/display/filter_description.h"

namespace rillex::diagrams {

// In "a|b,c", number 1 with variant 2 gives b. Number 2 with variant 3 gives c, its last variant,
// and number 5 falls back to a.
static QString pick(const QString& list, int number, int variant)
{
    const QList<QStringView> entries = QStringView(list).split(u',');
    const QList<QStringView> variants = entries.value(number >= 1 && number <= entries.size() ? number - 1 : 0).split(u'|');
    return variants.value(std::min<qsizetype>(variant, variants.size()) - 1).trimmed().toString();
}

QString ThemeList::entry(const Xml& theme, int number, int variant) const
{
    return pick(in(theme), number, variant);
}

int colorNumberOf(const QString& reference)
{
    // Without a number this is 0, which pick() turns into the first entry.
    return toInteger(reference.section(u"color"_s, 1, 1));
}

quint32 firstColorOf(const QString& list)
{
    return toColor(pick(list, 1, 1));
}

QList<Filter> themeFilters(const QString& elementKind, bool isWhite)
{
    const Xml description = DiagramDataModel::instance().gtGlobalElementDropShadow(elementKind);
    return isWhite || !isGlobalFilter(description) ? filtersFrom(description) : QList<Filter>();
}

} // namespace rillex::diagrams
