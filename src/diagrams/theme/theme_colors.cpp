#include "diagrams/theme/theme_colors.h"

#include "diagrams/model/diagram_data_model.h"
#include "runtime/display/filter_description.h"
#include "runtime/paint/color_transform.h"

namespace rillex::diagrams {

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
    return toInteger(reference.section(u"color"_s, 1, 1));
}

quint32 firstColorOf(const QString& list)
{
    return toColor(pick(list, 1, 1));
}

static double luminanceOf(quint32 color)
{
    const auto linear = [](int channel) {
        const double part = channel / 255.0;
        return part <= 0.04045 ? part / 12.92 : std::pow((part + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * linear(qRed(color)) + 0.7152 * linear(qGreen(color)) + 0.0722 * linear(qBlue(color));
}

double contrastOf(quint32 one, quint32 other)
{
    const auto [darker, lighter] = std::minmax({ luminanceOf(one), luminanceOf(other) });
    return (lighter + 0.05) / (darker + 0.05);
}

quint32 seenThrough(quint32 color, double alpha, quint32 behind)
{
    return ColorTransform::tint(color, alpha).apply(behind, 1).rgb() & 0xFFFFFF;
}

QList<Filter> themeFilters(const QString& elementKind, bool isWhite)
{
    const Xml description = DiagramDataModel::instance().gtGlobalElementDropShadow(elementKind);
    return isWhite || !isGlobalFilter(description) ? filtersFrom(description) : QList<Filter>();
}

} // namespace rillex::diagrams
