/*
 * Works out how a table's length is divided among its rows or columns, in pixels and in percent.
 * shareLength() and fixedLength() make the sizes, balance() then moves pixels between lines
 * without changing their sum, and widened() deals with percentages alone. Nothing is kept between
 * calls, so the caller has to store what comes back.
 */
#include "table/view/table_utils.h"

#include "table/table_constants.h"

#include <numeric>
#include <ranges>

namespace rillex::table {

LineSizes TableUtils::shareLength(int count, const Xml& lines, double available)
{
    if (count <= 0 || available <= 0)
        return {};
    // Zeros mark the lines that have no size yet; the last loop fills them.
    LineSizes sizes { QList<double>(count), QList<int>(count) };
    double rest = available;
    int unsized = count;
    for (const Xml& line : lines.elements()) {
        const int index = line.integer(GridConstants::ATTRIBUTE_INDEX);
        if (index < 0 || index >= count || line.attribute(GridConstants::ATTRIBUTE_PERCENT).isEmpty()) // what is cut off stays stored
            continue;
        sizes.percent[index] = std::clamp(line.number(GridConstants::ATTRIBUTE_PERCENT), 0.0, 100.0);
        sizes.size[index] = toInteger(available * sizes.percent[index] / 100);
        // Subtracts the whole pixels, so a fraction cut off goes to the unsized lines. With 100
        // pixels, three lines and 50 percent for the first, the other two get 25 each.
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

static int sum(const QList<int>& lengths)
{
    return std::accumulate(lengths.begin(), lengths.end(), 0);
}

// As far from one step to the next as the length allows
static QList<int> between(QList<int> from, const QList<int>& to, int length)
{
    // The caller ensures sum(from) <= length < sum(to), so the divisor is positive. From { 10, 10
    // } to { 30, 20 } with a length of 35, the part is 15 / 30 and the result { 20, 15 }.
    const double part = double(length - sum(from)) / (sum(to) - sum(from));
    for (qsizetype index = 0; index < from.size(); ++index)
        from[index] += toInteger(part * (to[index] - from[index]));
    return from;
}

// Such as one with a link: it keeps its size, so that the others can still share theirs.
static void passOverMostNeedy(QList<QList<int>>& steps, const QList<int>& sizes)
{
    const auto lack = [&](qsizetype index) { return steps.first()[index] - sizes[index]; };
    const qsizetype most = std::ranges::max(std::views::iota(qsizetype(0), sizes.size()), {}, lack);
    for (QList<int>& needed : steps)
        needed[most] = sizes[most];
}

void TableUtils::balance(LineSizes& sizes, QList<QList<int>> steps)
{
    const int length = sum(sizes.size);
    // Each round brings the largest lack in the first step down to zero, so the loop ends. It also
    // ensures that the first step fits, without which tooLong - 1 below would lie before the list.
    while (sum(steps.first()) > length)
        passOverMostNeedy(steps, sizes.size);
    const auto tooLong = std::ranges::find_if(steps, [length](const QList<int>& needed) { return sum(needed) > length; });
    const QList<int> needed = tooLong == steps.end() ? steps.last() : between(*(tooLong - 1), *tooLong, length);
    int lack = 0, spare = 0;
    for (qsizetype index = 0; index < needed.size(); ++index)
        (needed[index] > sizes.size[index] ? lack : spare) += std::abs(needed[index] - sizes.size[index]);
    int rest = lack;
    for (qsizetype index = 0; index < needed.size(); ++index) {
        const int own = std::max(0, sizes.size[index] - needed[index]);
        // Givers pay in proportion to their spare room, rounded up so that the lack is covered,
        // while rest stops them from paying too much. Sizes { 100, 60, 40 } with needs { 50, 40,
        // 70 } lack 30 and spare 70: the first gives 22, the second the remaining 8, which leaves
        // { 78, 52, 70 }.
        const int given = own > 0 ? std::min({ rest, own, toInteger(std::ceil(double(own) * lack / spare)) }) : 0;
        rest -= given;
        sizes.size[index] = std::max(needed[index], sizes.size[index] - given);
        sizes.percent[index] = 100.0 * sizes.size[index] / length;
    }
}

// Shares are stored as whole numbers. Where these would add up to more than 100, which the last line would pay for with all
// its room, as many of the others as it takes are rounded down instead.
static void keepWithinWhole(QList<double>& percents, int widened)
{
    double excess = -100;
    for (const double percent : std::as_const(percents))
        excess += roundHalfUp(percent);
    // In { 10.5, 10.5, 79 } with the last one widened, the rounded shares add up to 101, so the
    // first becomes 10 and the second can stay.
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
    // The fewer lines there are on the giving side, the more each gives: of five, index 1 takes 1
    // from each behind it, index 3 takes 2 from the last. The lower bound of 1 avoids a division
    // by zero at index 0 with Side::Before.
    const double step = count == 2 ? 1 : (count - 1.0) / std::max(parts, 1); // a half would be rounded away
    double others = 0;
    for (int other = 0; other < count; ++other) {
        if (other == index)
            continue;
        const bool gives = (other > index) == (side == Side::Behind);
        percents[other] = std::max<double>(gives ? roundHalfUp(percents[other] - step) : percents[other], TableConstants::intMinPercent);
        others += percents[other];
    }
    // Takes whatever the others leave, so givers held at the minimum simply add less to it.
    percents[index] = 100 - others;
    keepWithinWhole(percents, index);
    return percents;
}

} // namespace rillex::table
