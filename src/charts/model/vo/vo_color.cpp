/*
 * Turns a fill element into either one colour with its alpha or a gradient with its stops. Each
 * reading starts from a reset, so nothing of an earlier fill remains.
 */
#include "charts/model/vo/vo_color.h"

#include "charts/model/xml_constants.h"
#include "charts/utils/charts_util.h"

#include <QtMath>

namespace rillex::charts {

using namespace XMLConstants;

void VOColor::setDataProvider(const Xml& fill)
{
    resetValues();
    if (!fill)
        return;
    const int type = fill.integer(attrFillType);
    // A number other than the two gradient types is read as a solid fill.
    if (type != LINEAR_GRADIENT_FILL && type != RADIAL_GRADIENT_FILL) {
        solidColor = toColor(fill.attribute(attrSolidColor));
        solidAlpha = fill.number(attrSolidAlpha);
        return;
    }
    fillType = FillType(type);
    solidAlpha = 0;
    const QStringList colors = fill.attribute(attrGradientColors).split(u',');
    const QStringList alphas = fill.attribute(attrGradientAlpha).split(u',');
    const QStringList ratios = fill.attribute(attrGradientRatios).split(u',');
    // A stop takes its colour, alpha and ratio by one index, so lists of unequal length add no
    // stops.
    if (alphas.size() != colors.size() || ratios.size() != colors.size())
        return;
    rotationGradient = qDegreesToRadians(double(fill.integer(attrGradientRotation)));
    for (qsizetype stop = 0; stop < colors.size(); ++stop) {
        colorsGradient.append(toColor(colors[stop]));
        alphasGradient.append(ChartsUtil::numberOrZero(alphas[stop]));
        ratiosGradient.append(toInteger(ratios[stop]));
    }
}

// Restores the presets of the struct except for the alpha, which becomes 0.5 and not 0.1.
void VOColor::resetValues()
{
    *this = { .solidAlpha = 0.5 };
}

} // namespace rillex::charts
