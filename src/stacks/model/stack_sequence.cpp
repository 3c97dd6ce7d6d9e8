/*
 * Turns a design's table of steps into the frames, slots and items for any number of items. Each
 * query first maps the item to a designed step, then reads the lists at that step. Items past the
 * last step replay the steps from the loop start, with a Pass that tells how far the items have
 * moved up. QList::value() gives zeros outside a list, which the queries rely on at the edges.
 */
#include "stacks/model/stack_sequence.h"

namespace rillex::stacks {

static QList<int> integersIn(const QString& list)
{
    QList<int> numbers;
    for (const QString& entry : list.split(u','))
        numbers.append(toInteger(entry));
    return numbers;
}

StackSequence::StackSequence(const Xml& table)
{
    const QString intermediate = table.attribute(u"Intermediate"_s);
    const QString zOrder = table.attribute(u"ImageZorder"_s);
    // The member starts with one stretch of zeros for a sequence without a table; left in, it
    // would push each step back by one.
    _frames.clear();
    for (const QString& step : table.attribute(u"Start"_s).split(u';')) {
        const QList<int> ends = integersIn(step);
        _frames.append({ ends.value(0), ends.value(1) });
    }
    _intermediate = integersIn(intermediate);
    _zOrder = integersIn(zOrder);
    // Splitting even an empty string gives one part, so there is at least one stretch and the
    // upper bound is never below 0.
    _loop = std::clamp(table.integer(u"Loop"_s), 0, int(_frames.size()) - 1);
    // The string is tested, not the list, because integersIn() returns at least one number even
    // for an empty string.
    _bringsToFront = !intermediate.isEmpty();
    _hasZOrder = !zOrder.isEmpty();
}

int StackSequence::designedStep(int item) const
{
    // With three steps and a loop from 1, items 3 and 4 replay steps 1 and 2, and item 5 begins
    // again at 1.
    return loops(item) ? _loop + (item - int(_frames.size())) % loopLength() : item;
}

bool StackSequence::beginsPass(int item) const
{
    return loops(item) && designedStep(item) == _loop;
}

Pass StackSequence::passOf(int item) const
{
    if (!loops(item))
        return {};
    // In that example items 3 and 4 have a shift of 2 and no steps before; item 5 has a shift of 4
    // and 2 steps before.
    const int shift = item - designedStep(item);
    return { .shift = shift, .loopStart = _loop, .stepsBefore = shift - loopLength() };
}

Step StackSequence::stepTo(int item) const
{
    const int step = designedStep(item);
    const int node = loops(item) ? int(_intermediate.size()) : item + 1;
    return {
        .startFrame = _frames.value(step).first,
        .endFrame = _frames.value(step).second,
        .node = node,
        .intermediateFrame = _intermediate.value(step),
        .imageZOrder = _zOrder.value(step - 1),
        .pass = passOf(item),
        .frontAfterRefill = loops(item) ? node - 1 : item,
    };
}

Step StackSequence::stepBackFrom(int item) const
{
    const int step = designedStep(item);
    const bool staysInLoops = loops(item - 1);
    return {
        .startFrame = _frames.value(step).second,
        .endFrame = beginsPass(item) ? _frames.value(step).first : _frames.value(step - 1).second,
        .node = loops(item) ? std::max(int(_intermediate.size()) - 1, 1) : item,
        .intermediateFrame = _intermediate.value(step),
        .imageZOrder = _zOrder.value(staysInLoops ? step - 1 : item - 2),
        .pass = passOf(item),
        .frontAfterRefill = step + 1,
    };
}

Step StackSequence::standAt(int item) const
{
    Step step = stepTo(item);
    // Start and end are the same frame, so there is nothing to play.
    step.startFrame = step.endFrame;
    return step;
}

} // namespace rillex::stacks
