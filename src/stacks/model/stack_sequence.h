#pragma once

#include "runtime/xml/xml.h"

namespace rillex::stacks {

// Which items the slots of a design hold. At first each holds its own; where there are more items than steps, the steps from
// "Loop" on are played over and over, and before each such pass the items move up. Slots and items count from 1 here.
struct Pass {
    int shift = 0;     // by so many places
    int loopStart = 0; // of the design
    int stepsBefore = 0; // of all earlier passes but the first

    bool operator==(const Pass&) const = default;
    int pictureIn(int slot) const { return slot + shift; }
    int textIn(int slot) const { return shift > 0 && slot < loopStart ? slot + stepsBefore + 1 : slot + shift; } // as stored slides expect it
};

// A stretch of the design's frames, forward or backward.
struct Step {
    int startFrame = 0;
    int endFrame = 0;
    int node = 0;              // the slot whose clip times it, and comes to the front
    int intermediateFrame = 0; // when it does
    int imageZOrder = 0;       // where the slot before it goes then
    Pass pass {};
    int frontAfterRefill = 0; // the slot that is in front when the step begins with new items
};

// The order of a design's steps for any number of items, which count from 0.
//
//     <motion Start="1,15;16,30;31,45" Intermediate="2,17,32" ImageZorder="0,1" Loop="2"/>
class StackSequence {
public:
    StackSequence() = default;
    explicit StackSequence(const Xml& table);

    bool bringsToFront() const { return _bringsToFront; }
    bool hasZOrder() const { return _hasZOrder; }

    Step stepTo(int item) const;
    Step stepBackFrom(int item) const; // to the one before it
    Step standAt(int item) const;
    bool beginsPass(int item) const;
    // A pass that repeats all steps begins with nothing in sight, so going back out of it doesn't show the item before.
    bool beginsFromNothing(int item) const { return beginsPass(item) && _loop == 0; }

private:
    int designedStep(int item) const;
    int loopLength() const { return int(_frames.size()) - _loop; }
    bool loops(int item) const { return item >= _frames.size(); }
    Pass passOf(int item) const;

    QList<std::pair<int, int>> _frames { { 0, 0 } };
    QList<int> _intermediate { 0 };
    QList<int> _zOrder;
    int _loop = 0;
    bool _bringsToFront = false;
    bool _hasZOrder = false;
};

} // namespace rillex::stacks
