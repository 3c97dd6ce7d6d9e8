#include "table/view/table_utils.h"

#include "table/table_constants.h"

namespace rillex::table {

LineSizes TableUtils::shareLength(int count, const Xml& lines, double available)
{
    if (count <= 0 || available <= 0)
        return {};
    LineSizes sizes { QList<double>(count), QList<int>(count) };
    double rest = available;
    int unsized = count;
    for (const Xml& line : lines.elements()) {
        const int index = line.integer(GridConstants::ATTRIBUTE_INDEX);
        if (index < 0 || index >= count || line.attribute(GridConstants::ATTRIBUTE_PERCENT).isEmpty()) // what is cut off stays stored
            continue;
        sizes.percent[index] = std::clamp(line.number(GridConstants::ATTRIBUTE_PERCENT), 0.0, 100.0);
        sizes.size[index] = toInteger(available * sizes.percent[index] / 100);
        rest -= sizes.size[index];
        --unsized;
    }
    const int share = unsized > 0 ? std::max(toInteger(rest / unsized), 0) : 0;
    for (int index = 0; index < count; ++index) {
        if (sizes.size[index] == 0)
            sizes.size[index] = share;
        if (sizes.percent[index] == 0)
            sizes.percent[index] = share / available * 100;
    }
    return sizes;
}

LineSizes TableUtils::fixedLength(int count, int size)
{
    return count > 0 ? LineSizes { QList<double>(count, 100.0 / count), QList<int>(count, size) } : LineSizes();
}

// Shares are stored as whole numbers. Where these would add up to more than 100, which the last line would pay for with all
// its room, as many of the others as it takes are rounded down instead.
static void keepWithinWhole(QList<double>& percents, int widened)
{
    double excess = -100;
    for (const double percent : std::as_const(percents))
        excess += roundHalfUp(percent);
    for (int other = 0; other < percents.size() && excess > 0; ++other) {
        if (other != widened && roundHalfUp(percents[other]) > percents[other]) {
            percents[other] = std::floor(percents[other]);
            --excess;
        }
    }
}

QList<double> TableUtils::widened(QList<double> percents, int index, Side side)
{
    const int count = int(percents.size());
    const int parts = side == Side::Behind ? count - index : index;
    const double step = count == 2 ? 1 : (count - 1.0) / std::max(parts, 1); // a half would be rounded away
    double others = 0;
    for (int other = 0; other < count; ++other) {
        if (other == index)
            continue;
        const bool gives = (other > index) == (side == Side::Behind);
        percents[other] = std::max<double>(gives ? roundHalfUp(percents[other] - step) : percents[other], TableConstants::intMinPercent);
        others += percents[other];
    }
    percents[index] = 100 - others;
    keepWithinWhole(percents, index);
    return percents;
}

} // namespace rillex::table
