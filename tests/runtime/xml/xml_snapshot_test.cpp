/*
 * Edits one grid at random thousands of times and checks that a snapshot of it gives the same text
 * as the live tree. Each snapshot is built on the one before, so an edit that goes unnoticed on
 * the way shows up as a difference in text. A second test lets the tree go while its snapshot
 * stays, then tries a null tree and a few very small ones.
 */
#include "printers.h"
#include "runtime/xml/xml_snapshot.h"

#include <gtest/gtest.h>

#include <random>

using namespace rillex;

namespace {

Xml cell(int number)
{
    return parseXml(u"<cell id='%1'><v>%1</v><format type='text'/></cell>"_s.arg(number));
}

Xml gridOf(int cells)
{
    Xml grid = parseXml(u"<grid rows='4'><rows/><cells kind='a&amp;b'/><note>some <b>text</b></note></grid>"_s);
    for (int i = 0; i < cells; ++i)
        grid.child(u"cells"_s).append(cell(i));
    return grid;
}

TEST(XmlSnapshot, IsTheTextAfterAnyEdit)
{
    // The fixed seed repeats the same edits on each run, so the step number in a failure leads
    // back to the same state.
    std::mt19937 random(7);
    const auto below = [&](int limit) { return int(random() % unsigned(limit)); };
    Xml grid = gridOf(100);
    Xml cells = grid.child(u"cells"_s);
    XmlList removed; // come back later, as they were
    XmlSnapshot last(grid);
    for (int i = 0; i < 3000; ++i) {
        Xml any = cells.childAt(below(cells.childCount()));
        switch (below(12)) {
        case 0:
            any.child(u"v"_s).setCData(QString::number(i));
            break;
        case 1:
            any.child(u"v"_s).childAt(0).setText(u"x"_s);
            break;
        case 2:
            // Writes the value that is already there: the text stays the same, so the new snapshot
            // must equal the last one although the tree was touched.
            any.setAttribute(u"id"_s, any.attribute(u"id"_s));
            break;
        case 3:
            cells.insert(below(100), cell(i));
            break;
        case 4:
            removed.append(any);
            any.remove();
            break;
        case 5:
            cells.append(removed.isEmpty() ? cell(i) : removed.takeLast());
            break;
        case 6:
            any.insertBefore(cells.childAt(below(cells.childCount())));
            break;
        case 7:
            any.child(u"format"_s).removeAttribute(u"type"_s);
            break;
        case 8:
            grid.setAttribute(u"rows"_s, below(3));
            break;
        case 9:
            any.replaceWith(any.copy());
            break;
        case 10:
            grid.child(u"note"_s).setName(u"note"_s);
            break;
        default:
            any.remove();
            break;
        }
        // An edit removes at most one child, so this refill keeps the count from reaching 0, where
        // below() would divide by zero.
        if (cells.childCount() < 50) {
            while (cells.childCount() < 150)
                cells.append(cell(i));
        }
        const QString before = last.toString();
        const XmlSnapshot snapshot(grid, last);
        ASSERT_EQ(snapshot.toString(), grid.toString()) << i;
        // Equality is checked both ways: an edit that leaves the text alike must compare equal,
        // and one that changes it must not.
        ASSERT_EQ(snapshot == last, before == grid.toString()) << i;
        last = snapshot;
    }
}

TEST(XmlSnapshot, OutlivesItsElement)
{
    Xml grid = gridOf(40);
    const QString text = grid.toString();
    const XmlSnapshot old(grid);
    // The new tree shares no nodes with the one that old was taken from, so the two can be equal
    // by content only.
    grid = parseXml(text);
    EXPECT_TRUE(XmlSnapshot(grid, old) == old);
    grid.child(u"cells"_s).append(cell(1));
    EXPECT_FALSE(XmlSnapshot(grid, old) == old);
    EXPECT_EQ(old.toString(), text);

    EXPECT_TRUE(XmlSnapshot(Xml()).isEmpty());
    for (const QString& small : { u"<a/>"_s, u"<a>b</a>"_s, u"<a> <b/>c</a>"_s, u"<a><b><c/></b></a>"_s })
        EXPECT_EQ(XmlSnapshot(parseXml(small)).toString(), parseXml(small).toString());
}

} // namespace
