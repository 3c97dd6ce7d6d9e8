/*
 * Treats Xml values as handles on shared nodes: several can stand for the same node, and a node
 * stays usable after the handle on its root is gone. The tests search a small tree, read and write
 * attributes, move nodes about, and check that refused moves change nothing. The last ones make
 * many edits in a row and use a very deep tree, to test the child indexes and the handling of
 * depth.
 */
#include "printers.h"
#include "runtime/xml/xml.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

// An element without an id adds a question mark, so it still shows in the result and in its place.
QString ids(const XmlList& nodes)
{
    QString all;
    for (const Xml& node : nodes)
        all += node.attribute(u"id"_s, u"?"_s);
    return all;
}

// GoogleTest builds the fixture anew for each test, so edits to root do not carry over. The ids
// run from a to e in document order, the last x has none, and n:y shares its local name with the
// plain y elements.
struct XmlTree : testing::Test {
    Xml root = parseXml(u"<r><x id='a'><y id='b'/><n:y id='c'><x id='d'/></n:y></x>text<y id='e'/><x/></r>"_s);
    Xml find(const QString& id) const { return root.descendantWith(u"id"_s, id); }
};

TEST_F(XmlTree, IsSearchedByNameAndValue)
{
    EXPECT_EQ(ids(root.descendants()), u"abcde?"_s);
    // A name without a prefix matches by local name, so n:y with id c is found too; a name with a
    // prefix matches only that one.
    EXPECT_EQ(ids(root.descendants(u"y"_s)), u"bce"_s);
    EXPECT_EQ(ids(root.descendants(u"n:y"_s)), u"c"_s);
    EXPECT_EQ(ids(root.elements()), u"ae?"_s);
    EXPECT_EQ(ids(root.elements(u"x"_s)), u"a?"_s);
    // Counts the text between the elements as well, which elements() leaves out.
    EXPECT_EQ(root.childCount(), 4);
    EXPECT_EQ(root.child(u"y"_s), find(u"e"_s));
    EXPECT_EQ(root.child(u"x"_s).child(u"y"_s, u"id"_s, u"c"_s).localName(), u"y"_s);
    EXPECT_FALSE(root.childWith(u"id"_s, u""_s)); // the last x has no id, not an empty one
    EXPECT_FALSE(find(u"b"_s).descendant(u"x"_s)); // no further than the element reaches
    // Steps over the text that lies between a and e.
    EXPECT_EQ(find(u"a"_s).nextElement(), find(u"e"_s));
    EXPECT_EQ(find(u"e"_s).previousElement(), find(u"a"_s));
    EXPECT_FALSE(find(u"a"_s).previousElement());
    EXPECT_TRUE(find(u"d"_s).isWithin(root) && find(u"d"_s).isWithin(find(u"d"_s)) && !root.isWithin(find(u"d"_s)));

    const Xml none = find(u"none"_s);
    // A search that finds nothing gives a null node, and asking that node further questions gives
    // null or empty answers, so lookups can be chained without a check after each one.
    EXPECT_FALSE(none || none.parent() || none.child(u"x"_s) || none.childAt(0) || none.nextElement() || none.isWithin(root));
    EXPECT_EQ(none.text() + none.name() + none.toString() + none.attribute(u"id"_s), u""_s);
    EXPECT_EQ(none.index(), -1);
}

TEST(XmlAttributes, GiveNumbersThatCanBeReckonedWith)
{
    // Values that are not finite give the fallback, 7. The integer is cut towards zero, so -2.9
    // becomes -2, and is held within 2^24 either way: 99999999999 becomes 16777216, while number()
    // returns it in full. 0xffffff is just below that bound and passes unchanged.
    const struct {
        const char* text;
        double number;
        int integer;
    } cases[] = { { "Infinity", 7, 7 }, { "-1e999", 7, 7 }, { "-2.9", -2.9, -2 }, { "0xffffff", 0xffffff, 0xffffff },
        { "99999999999", 99999999999, 1 << 24 }, { "-2147483648", -2147483648.0, -(1 << 24) } };
    for (const auto& [text, number, integer] : cases) {
        const Xml node = parseXml(u"<a n='%1'/>"_s.arg(QString::fromUtf8(text)));
        EXPECT_EQ(node.number(u"n"_s, 7), number) << text;
        EXPECT_EQ(node.integer(u"n"_s, 7), integer) << text;
    }
}

TEST(XmlAttributes, ReadAsTextNumberAndFlag)
{
    // Blanks around a number are ignored and hexadecimal is read, so w gives 16. A flag is set
    // only by lower-case "true". An attribute that is empty but present gives its empty text, not
    // the fallback, though as a number it does fall back.
    Xml node = parseXml(u"<a xmlns:d='urn' x:d='1' w=' 0x10 ' e='' b='x' on='true' off='TRUE'/>"_s);
    EXPECT_EQ(node.attribute(u"d"_s), u"1"_s); // not the namespace
    EXPECT_EQ(node.number(u"w"_s), 16);
    EXPECT_EQ(node.number(u"e"_s, 7), 7);
    EXPECT_EQ(parseXml(u"<a far='1e999'/>"_s).number(u"far"_s, 7), 7);
    EXPECT_EQ(node.integer(u"b"_s, 7), 7);
    EXPECT_TRUE(node.flag(u"on"_s) && !node.flag(u"off"_s) && !node.flag(u"none"_s));
    EXPECT_TRUE(node.hasAttribute(u"e"_s) && !node.hasAttribute(u"none"_s));
    EXPECT_EQ(node.attribute(u"e"_s, u"missing"_s), u""_s);

    node.setAttribute(u"w"_s, 2.5);
    node.setAttribute(u"off"_s, true);
    node.setAttribute(u"new"_s, 3);
    node.removeAttribute(u"b"_s);
    EXPECT_EQ(node.toString(), u"<a xmlns:d=\"urn\" x:d=\"1\" w=\"2.5\" e=\"\" on=\"true\" off=\"true\" new=\"3\"/>"_s);

    // XML has no way to escape a name, so one that would break the markup has to be refused when
    // it is set.
    for (const QString& name : { u""_s, u"a b"_s, u"1a"_s, u"a\"><b"_s, u"a"_s + QChar(0xD83D) }) {
        EXPECT_THROW(node.setAttribute(name, u"x"_s), Error);
        EXPECT_THROW(Xml::element(name), Error);
    }
}

TEST_F(XmlTree, MovesNodesAsTheyAre)
{
    Xml e = find(u"e"_s);
    e.insertBefore(find(u"a"_s));
    EXPECT_EQ(ids(root.elements()), u"ea?"_s);
    e.insertAfter(find(u"a"_s));
    EXPECT_EQ(ids(root.elements()), u"ae?"_s);
    root.insert(0, e);
    EXPECT_EQ(e.index(), 0);
    root.append(e);
    // The node leaves its old place before it takes the new one, so the count stays at four and
    // the last index is 3.
    EXPECT_EQ(e.index(), 3);
    find(u"c"_s).append(e);
    EXPECT_EQ(find(u"e"_s), e);
    EXPECT_EQ(e.parent(), find(u"c"_s));

    Xml a = find(u"a"_s);
    // The node c is taken out of a before it takes the place of a, so a is left with b alone and
    // no parent.
    a.replaceWith(find(u"c"_s)); // its own child
    EXPECT_EQ(root.toString(), u"<r><n:y id=\"c\"><x id=\"d\"/><y id=\"e\"/></n:y>text<x/></r>"_s);
    EXPECT_EQ(a.toString(), u"<x id=\"a\"><y id=\"b\"/></x>"_s);
    EXPECT_FALSE(a.parent());
}

TEST_F(XmlTree, RefusesToHoldItself)
{
    const QString before = root.toString();
    Xml a = find(u"a"_s);
    Xml d = find(u"d"_s);
    // Each of these moves would put an element inside itself or its own descendant. The comparison
    // at the end also shows that a refused move has not taken the node from its old place.
    EXPECT_THROW(a.append(a), Error);
    EXPECT_THROW(d.append(a), Error);
    EXPECT_THROW(d.append(root), Error);
    EXPECT_THROW(a.insertAfter(d), Error);
    EXPECT_THROW(d.replaceWith(a), Error);
    EXPECT_THROW(root.childAt(1).append(u"x"_s), Error); // a text
    a.insertBefore(a);
    a.replaceWith(a);
    EXPECT_EQ(root.toString(), before);
}

TEST_F(XmlTree, NodesOutliveTheirDocument)
{
    Xml c = find(u"c"_s);
    const Xml copy = root.copy();
    const QString text = root.toString();
    // Drops the handle on the root while c still holds its own part of the tree. That part loses
    // its parent but keeps what lies below it, and the copy has nodes of its own, so it does not
    // see the edit to c.
    root = {};
    EXPECT_FALSE(c.parent());
    EXPECT_EQ(c.index(), -1);
    EXPECT_EQ(ids(c.descendants()), u"d"_s);
    c.setText(u"new"_s);
    EXPECT_EQ(copy.toString(), text);
}

TEST(XmlEdits, KeepTheIndexOfEveryChildRight)
{
    Xml root = Xml::element(u"r"_s);
    for (int id = 0; id < 50; ++id)
        root.append(u"x"_s).setAttribute(u"id"_s, id);
    const XmlList children = root.children();
    const auto expectRight = [&] {
        for (int index = 0; index < root.childCount(); ++index)
            ASSERT_EQ(root.childAt(index).index(), index);
    };

    for (int step = 0; step < 200; ++step) {
        // 37 and 50 share no factor, so 50 steps in a row reach each child once and 200 steps
        // reach each four times. The list keeps handles on removed children too, which is how they
        // can be put back later.
        Xml moved = children.at(step * 37 % 50);
        if (step % 3 == 0)
            moved.remove();
        else
            root.insert(step * 11 % 50, moved);
        // Several edits pile up between two checks, so the indexes must come out right without
        // being read after every edit.
        if (step % 7 == 0)
            expectRight();
    }
    expectRight();
    for (Xml child : root.children()) // goes through the children as they were
        child.remove();
    EXPECT_EQ(root.childCount(), 0);
}

TEST(XmlEdits, ReplaceTextsAndChildren)
{
    Xml node = parseXml(u"<a>1<b>2</b><![CDATA[3]]><b/><c/></a>"_s);
    EXPECT_EQ(node.text(), u"123"_s);
    // The element exists already and is returned, at index 4 because texts and CDATA count; d does
    // not exist yet, so the next line creates it.
    EXPECT_EQ(node.ensureChild(u"c"_s), node.childAt(4));
    node.ensureChild(u"d"_s).setCData(u"4"_s);
    node.removeElements(u"b"_s);
    EXPECT_EQ(node.toString(), u"<a>1<![CDATA[3]]><c/><d><![CDATA[4]]></d></a>"_s);
    // The new text stays a node of its own next to "1". It is then removed through its parent, so
    // changing the first text to 5 leaves 5, 3 and 4.
    const Xml second = node.insert(1, Xml::textNode(u"2"_s));
    EXPECT_EQ(second.toString(), u"2"_s); // without the text beside it
    second.parent().childAt(1).remove();
    node.childAt(0).setText(u"5"_s);
    EXPECT_EQ(node.text(), u"534"_s);
    node.setText(u"6"_s);
    EXPECT_EQ(node.toString(), u"<a>6</a>"_s);
    node.setText({});
    EXPECT_EQ(node.toString(), u"<a/>"_s);
}

TEST(XmlDepth, NeedsNoStack)
{
    // At this depth, a function that called itself once per level could use up the call stack,
    // whether it reads, copies, writes or frees the tree.
    const int depth = 200000;
    const QString text = u"<a>"_s.repeated(depth) + u"x"_s + u"</a>"_s.repeated(depth);
    Xml root = parseXml(text, { .deepest = depth });
    Xml copy = root.copy();
    // Compared inside EXPECT_TRUE so that a failure does not print two texts of 1,400,001
    // characters.
    EXPECT_TRUE(copy.toString() == text);
    EXPECT_EQ(copy.text(), u"x"_s);

    const Xml middle = copy.descendants().at(depth / 2);
    copy = {};
    EXPECT_FALSE(middle.parent());
    // The root is not among its own descendants, so index 100000 is the element with 100001 above
    // it. Of 200000 elements, 99998 are left below it.
    EXPECT_EQ(middle.descendants().size(), depth - depth / 2 - 2);
    root.removeChildren();
}

} // namespace
