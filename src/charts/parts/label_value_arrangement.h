#pragma once

#include <QString>

namespace rillex::charts {

// How a row's name and its value stand to each other in a legend's entry or a slice's callout.
enum class LabelValueArrangement { LabelAlone, ValueAlone, ValueFirst, LabelFirst, ValueAbove, LabelAbove };

// A layout's "labelValPosType"
inline LabelValueArrangement arrangementNamed(const QString& type)
{
    const bool isKnown = type.size() == 1 && type[0] >= u'2' && type[0] <= u'6';
    return LabelValueArrangement(isKnown ? type[0].digitValue() - 1 : 0);
}

inline bool isStacked(LabelValueArrangement arrangement)
{
    return arrangement == LabelValueArrangement::ValueAbove || arrangement == LabelValueArrangement::LabelAbove;
}

} // namespace rillex::charts
