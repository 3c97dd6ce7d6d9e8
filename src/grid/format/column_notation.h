#pragma once

#include "runtime/object/written_number.h"

namespace rillex::grid {

// "1.250" is 1250 in a column where "2.345,65" stands, and else 1.25: the other numbers there tell what a single mark means.
class ColumnNotation {
public:
    void add(const QString& text);
    void add(DecimalMark mark); // of a "1.250" that is known to be 1250
    void addPossibleList() { _hasPossibleLists = true; } // "1,2" says nothing about a "1,250" beside it
    // Whether the others tell how the mark in a "1.250" is meant.
    bool isKnownFor(const QString& text) const { return _hasCommas || _hasPoints || _hasSignsBehind || isToldByList(text); }
    bool isDisputed() const { return (_hasCommas || _hasSignsBehind) && (_hasPoints || _hasPercentPoints); }
    bool isNeededFor(const QString& text) const; // "1.250" is 1250 by the others, and 1.25 by itself
    static bool isOpenToOthers(const QString& text); // a "1.250", which is read as the others tell, or a "2,5", which tells how to read them
    QString read(const QString& text) const { return isNeededFor(text) ? withOtherMarks(text) : text; }

private:
    bool isToldByList(const QString& text) const { return _hasPossibleLists && !text.contains(u','); }

    bool _hasCommas = false;
    bool _hasPoints = false;
    bool _hasPossibleLists = false;
    bool _hasSignsBehind = false; // "1.250 €" tells of decimal commas, unless "2.5%" stands beside it
    bool _hasPercentPoints = false;
};

} // namespace rillex::grid
