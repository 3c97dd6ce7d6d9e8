/*
 * Fills diagrams of the menus' designs with content that can be told apart and checks that
 * upgrades, node edits and moods hand back that same content. A bare description is upgraded
 * first, its design's template is filled by fill(), and the sorted lists from contentOf() before
 * and after each operation are compared. Upgrades and moods report through an event, so they go
 * through reported(); node edits return their result directly. The second test instead upgrades
 * small old diagrams written out by hand and names the design and texts that must result.
 */
#include "diagrams/carry/default_diagram_data.h"
#include "diagrams/carry/moods_diagram_data.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/generation.h"
#include "diagrams/data/node_edits.h"
#include "diagrams/diagram_engine.h"
#include "diagrams/diagram_test.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide_utils.h"
#include "runtime/asset/resource_set.h"
#include "runtime/event/data_event.h"

namespace rillex::diagrams {
namespace {

using namespace DiagramUtils;

// People's own content in each of our designs: what goes in comes out, and nothing else.
class OwnContent : public DiagramTest {
protected:
    OwnContent() { useResourceSet(); }

    // Adds the listener before start() runs, because the data arrives only as an event, and lets
    // settle() finish pending work before the result is read. Without an event the result stays
    // empty. The listener writes to a local variable, so the source must not dispatch this event
    // again after the return; the callers here pass an object made for the one call.
    Xml reported(EventDispatcher& source, const std::function<void()>& start)
    {
        Xml result;
        source.addEventListener(EVENT_GET_DIAGRAM_DATA, [&](Event& event) { result = static_cast<DataEvent&>(event).data.toXml(); });
        start();
        settle();
        return result;
    }

    Xml upgraded(const Xml& stored)
    {
        const auto upgrade = make<DefaultDiagramData>();
        upgrade->oldDiagramData = stored;
        return reported(*upgrade, [&] { upgrade->getDiagramData(); });
    }

    // Returns an empty Xml when the mood has no settings for the diagram's category, and the
    // caller skips that mood. The builder gets a copy, since the caller goes on comparing results
    // with the stored data.
    Xml inMood(const Xml& stored, const QString& mood, int slide)
    {
        const auto moods = make<presentation::DocMoods>(readResourceXml(u"moods/%1.xml"_s.arg(mood)));
        const auto* settings = moods->getMoodsAssetProperty(presentation::SlideUtils::getDiagramCategoryName(stored));
        if (!settings)
            return {};
        const auto builder = make<MoodsDiagramData>();
        builder->currentDiagramData = stored.copy();
        builder->data = *settings;
        builder->currentSlideIndex = slide;
        return reported(*builder, [&] { builder->getMoodsDiagramData(); });
    }

    // --- What is in a diagram

    static bool isLabel(const Xml& item) // 1, 2, 3: the design counts its nodes
    {
        // A placeholder text "2" that belongs to "node2" is a label, while "text 105" in the same
        // node is content. Labels are kept apart because adding or deleting a node changes them
        // rightly.
        return item.attribute(PROP_TYPE) == STR_PLACEHOLDER_TEXT && item.attribute(PROP_BELONG_TO) == u"node"_s + item.attribute(PROP_TEXT);
    }

    // Gives each editable item a value of its own, so that a lost, doubled or foreign one shows in
    // the sorted lists. Item is a handle on the node within data, so setting an attribute changes
    // the caller's diagram although data is const.
    static void fill(const Xml& data)
    {
        int number = 100;
        for (Xml item : metadataOf(data).descendants()) {
            // The number also advances for items that are skipped below. The first item gets 101,
            // so if it is a label, the next text becomes "text 102"; a number gets the bare digits
            // instead.
            const QString own = QString::number(++number);
            const QString type = item.attribute(PROP_TYPE);
            if (isLabel(item) || item.attribute(PROP_EDITABLE) == u"false")
                continue;
            if (isTextType(type))
                item.setAttribute(PROP_TEXT, type == STR_NUMBER ? own : u"text "_s + own);
            else if (type == STR_ICONS)
                item.setAttribute(PROP_NAME, u"icon "_s + own);
            else if (type == STR_MICRO_CHART)
                item.setAttribute(u"data"_s, own);
            else if (type == STR_IMAGE || holdTypeOf(item) == STR_IMAGE)
                item.setAttribute(PROP_IMAGE_PATH, u"picture "_s + own);
        }
    }

    // Joins prefix, text and suffix, so "4", with the suffix "%" counts as "4%", and a suffix that
    // got lost is noticed too. Each line counts separately: "a" and "b" joined by a line break
    // equal two texts "a" and "b". Sorting makes the place of a text irrelevant.
    static QStringList textsOf(const XmlList& items)
    {
        QStringList texts;
        for (const Xml& item : items) {
            const QString text = item.attribute(item.attribute(PROP_TYPE) == STR_MICRO_CHART ? u"data"_s : PROP_TEXT);
            if (!text.isEmpty() && !isLabel(item))
                texts += (item.attribute(PROP_PREFIX) + text + item.attribute(PROP_SUFFIX)).split(u'\n');
        }
        texts.sort();
        return texts;
    }

    static QStringList picturesOf(const XmlList& items)
    {
        QStringList pictures;
        for (const Xml& item : items)
            pictures.append(item.attribute(item.attribute(PROP_TYPE) == STR_ICONS ? PROP_NAME : PROP_IMAGE_PATH));
        // Items that hold no picture gave an empty string above.
        pictures.removeAll(QString());
        pictures.sort();
        return pictures;
    }

    static QStringList contentOf(const XmlList& items) { return textsOf(items) + picturesOf(items); }
    // Looks at the metadata alone. To find content that is kept elsewhere in a diagram, pass the
    // descendants of the whole diagram to the overload above.
    static QStringList contentOf(const Xml& data) { return contentOf(metadataOf(data).descendants()); }
    static qsizetype labelsOf(const Xml& data)
    {
        const XmlList items = metadataOf(data).descendants();
        return std::count_if(items.cbegin(), items.cend(), isLabel);
    }

    static QStringList idsInUseTwice(const Xml& data)
    {
        QStringList ids;
        for (const Xml& item : metadataOf(data).descendants())
            ids.append(item.attribute(PROP_ANIMATE_ID));
        ids.removeAll(QString());
        // Taking each distinct id out once leaves the surplus: a, a, b becomes a. Items without an
        // id don't count as duplicates.
        QStringList twice = ids;
        for (const QString& id : QSet(ids.cbegin(), ids.cend()))
            twice.removeOne(id);
        return twice;
    }

    // Expects content in the order that contentOf() gives, since the lists are compared element by
    // element.
    void expectAll(const Xml& result, const QStringList& content, const char* after)
    {
        EXPECT_EQ(contentOf(result), content) << after;
        EXPECT_EQ(idsInUseTwice(result), QStringList()) << after;
    }

    // In another design a picture may find no holder, but no text goes and none comes.
    void expectAllTexts(const Xml& result, const Xml& stored, const char* after)
    {
        EXPECT_EQ(textsOf(metadataOf(result).descendants()), textsOf(metadataOf(stored).descendants())) << after;
        // A picture may be missing here, but one that the stored diagram didn't have is an error.
        for (const QString& picture : picturesOf(metadataOf(result).descendants()))
            EXPECT_TRUE(contentOf(stored).contains(picture)) << after << qPrintable(picture);
        EXPECT_EQ(idsInUseTwice(result), QStringList()) << after;
    }

    // What goes with a node
    static QStringList contentOfNode(const Xml& data, int node)
    {
        XmlList items;
        for (const Xml& item : itemsOfNode(metadataOf(data), node)) {
            // Common items and custom images don't go when their node is deleted, so they are not
            // counted as the node's. Nested items are, hence the descendants.
            if (!item.flag(PROP_IS_COMMON) && !isCustomImage(item))
                items += XmlList { item } + item.descendants();
        }
        return contentOf(items);
    }
};

TEST_F(OwnContent, ComesOutOfEveryEditUpgradeAndMoodAsItWentIn)
{
    for (const Category& category : categories()) {
        for (const Xml& design : (model().*category.menu).standard.descendants(u"item"_s)) {
            // Has no metadata, so the upgrade must supply the design's own; the result serves to
            // find the template.
            Xml bare = Xml::element(u"diagramData"_s);
            copyAttributes(design, bare, { PROP_DIAGRAM_TYPE });
            bare.setAttribute(PROP_DIAGRAM_NAME, design.attribute(PROP_NAME));
            bare.setAttribute(PROP_DIAGRAM_CATEGORY, category.name);
            bare.setAttribute(PROP_DEFAULT_NODE, u"4 Nodes"_s);
            const Xml first = upgraded(bare);
            // Copies the template each time, so that filling or editing one result can't leak into
            // the next.
            const auto fresh = [&](int nodes) {
                Xml data = getDiagramData(templateOf(first).copy(), nodeCountText(nodes));
                data.setAttribute(PROP_NODE, nodeCountText(nodes));
                return data;
            };
            // A design that yields no metadata for four nodes is tested with one, and then the
            // node edits below are left out.
            const Xml stored = fresh(metadataOf(fresh(4)) ? 4 : 1);
            const int nodes = nodeCountOf(stored.attribute(PROP_DEFAULT_NODE));
            fill(stored);
            SCOPED_TRACE(qPrintable(design.attribute(PROP_NAME)));
            // Taken after fill(), as this is what the operations below must preserve.
            const QStringList all = contentOf(stored);
            if (category.name == STR_CATEGORY_COVER_PAGES) // a movie alone
                continue;
            ASSERT_FALSE(all.isEmpty());

            if (nodes > 1) {
                // With four nodes these are both ends of the range and a place in the middle.
                for (const int place : { 0, 2, nodes }) {
                    // The template for one node more is passed unfilled, and none of its own texts
                    // may turn up in the result.
                    const Xml added = getDiagramDataOnAddPoint(stored.copy(), fresh(nodes + 1), place);
                    expectAll(added, all, "adding a node");
                    // Compares labels per node without dividing: four labels on four nodes must
                    // become five on five, as 5 * 4 equals 4 * 5. A design without labels gives
                    // zero on both sides.
                    EXPECT_EQ(labelsOf(added) * nodes, labelsOf(stored) * (nodes + 1));
                }
                for (const int node : { 1, 2, nodes }) {
                    // Removing single entries keeps the list sorted, so it can still be compared
                    // directly.
                    QStringList rest = all;
                    for (const QString& gone : contentOfNode(stored, node))
                        rest.removeOne(gone);
                    const Xml left = getDiagramDataOnDeletePoint(stored.copy(), fresh(nodes - 1), node);
                    expectAll(left, rest, "deleting a node");
                    EXPECT_EQ(labelsOf(left) * nodes, labelsOf(stored) * (nodes - 1));
                }
                const Xml swapped = getDiagramDataOnSwapping(stored.copy(), nodeName(1), nodeName(nodes));
                expectAll(swapped, all, "swapping two nodes");
                // The total can't show whether anything was swapped, so the first node must now
                // hold what the last one held.
                EXPECT_EQ(contentOfNode(swapped, 1), contentOfNode(stored, nodes));
                EXPECT_EQ(labelsOf(swapped), labelsOf(stored));
            }

            Xml old = stored.copy();
            // This differs from the type the design has now, as in a diagram stored under a former
            // one. The added moodTexts child must survive the upgrade.
            old.setAttribute(PROP_DIAGRAM_TYPE, u"Former"_s);
            old.ensureChild(u"moodTexts"_s);
            expectAll(upgraded(old), all, "an upgrade");
            EXPECT_TRUE(upgraded(old).child(u"moodTexts"_s));
            old.setAttribute(PROP_DIAGRAM_NAME, u"Gone"_s);
            Xml other = upgraded(old);
            expectAllTexts(other, stored, "an upgrade to another design");
            // Searches the whole diagram, not just its metadata: what finds no holder in the other
            // design must still be kept somewhere, or the way back below couldn't restore it.
            EXPECT_EQ(contentOf(other.descendants()), all) << "an upgrade to another design";
            copyAttributes(stored, other, { PROP_DIAGRAM_NAME });
            other.setAttribute(PROP_DIAGRAM_TYPE, u"Former"_s);
            EXPECT_EQ(contentOf(upgraded(other).descendants()), all) << "an upgrade back";

            for (const QString& mood : { u"ripples"_s, u"tide"_s }) {
                for (const int slide : { 0, 1 }) {
                    const Xml shown = inMood(stored, mood, slide);
                    if (!shown)
                        continue;
                    expectAllTexts(shown, stored, "a mood");
                    const Xml kept = stored.copy();
                    // Writes what the mood shows back into a copy of the stored diagram. Pictures
                    // that the mood had no holder for must still be there afterwards.
                    updateMoodsData(shown, kept);
                    expectAll(kept, all, "a mood, in what is stored");
                }
            }
        }
    }
}

TEST_F(OwnContent, TakesThePlaceOfTheDesignsInOldDiagrams)
{
    struct Case {
        // Attributes of the stored root element.
        const char* diagram;
        const char* items; // of each node; "#" stands for its number
        // Name of the design that the upgrade must choose.
        QString design;
        // The resulting texts in document order, joined by spaces.
        QString texts;
    };
    // In the Numbers case "4#" becomes 41 and 42, shown with their suffix as 41% and 42%.
    // List64THModel adds its own node numbers, hence "1 a1 b1 2 a2 b2". The last case stores no
    // items, and so it is the one where the design's own texts are expected.
    const Case cases[] {
        { "diagramType='1 Nodes' diagramCategory='Quotes Shape'", "<text type='body' animateId='bt#' text='Our best year yet'/>", u"Quotes1STModel"_s,
            u"Our best year yet"_s },
        { "diagramType='1 Nodes' diagramCategory='Quotes Image'",
            "<text type='title' animateId='tt#' text='Ann Lee'/><text type='body' animateId='bt#' text='Our best year yet'/>", u"Quotes2NDModel"_s,
            u"Our best year yet Ann Lee"_s },
        { "diagramType='2 Nodes' diagramCategory='Numbers'",
            "<text type='number' animateId='yt#' text='4#' suffix='%'/><text type='body' animateId='bt#' text='a'/>", u"Numbers1STModel"_s,
            u"41% a 42% a"_s },
        { "diagramName='List45THModel' diagramType='2 Nodes'",
            "<text type='title' animateId='tt#' text='a#'/><text type='body' animateId='bt#' text='b#'/>", u"List64THModel"_s, u"1 a1 b1 2 a2 b2"_s },
        { "diagramName='Team1STModel' diagramType='2 Nodes'",
            "<text type='title' animateId='tt#' text='a#'/><text type='body' animateId='bt#' text='b#'/>", u"StackHorizontal11THModel"_s,
            u"a1 b1 a2 b2"_s },
        { "diagramName='StackHorizontal1STModel' defaultNode='2 Nodes' diagramType='Linear'", "<text type='title' animateId='tt#' text='a#'/>",
            u"StackHorizontal1STModel"_s, u"a1 a2"_s },
        { "diagramName='NetworkRing1STModel' diagramType='8 Nodes'", "<text type='title' animateId='tt#' text='a#'/>", u"NetworkRing2NDModel"_s,
            u"a1 a2 a3 a4 a5 a6 a7 a8"_s },
        { "diagramName='List45THModel' diagramType='8 Nodes'", "<text type='title' animateId='tt#' text='a#'/>", u"List64THModel"_s,
            u"1 a1 2 a2 3 a3 4 a4 5 a5 6 a6 7 a7 8 a8"_s },
        { "diagramType='1 Nodes' diagramCategory='Cover Pages'", "<text type='title' animateId='tt#' text='a'/>", u"StackHorizontal1STModel"_s,
            u"a"_s },
        { "diagramName='StackHorizontal1STModel' defaultNode='1 Node' diagramType='Linear'", "", u"StackHorizontal1STModel"_s,
            u"Collect Catch the rain from every roof"_s },
    };
    for (const Case& each : cases) {
        Xml stored = parseXml(u"<diagramData %1><metadata/></diagramData>"_s.arg(QLatin1String(each.diagram)));
        // Some cases carry the count in defaultNode, others have it in diagramType, as in "2
        // Nodes"; the former goes first.
        const int nodes = nodeCountOf(stored.attribute(PROP_DEFAULT_NODE, stored.attribute(PROP_DIAGRAM_TYPE)));
        for (int node = 1; node <= nodes; ++node) {
            const QString items = QString::fromLatin1(each.items).replace(u'#', QString::number(node));
            // The items need a root around them to be parsed, as there may be several or none.
            for (const Xml& item : parseXml(u"<items>%1</items>"_s.arg(items)).elements())
                metadataOf(stored).append(item);
        }
        const Xml result = upgraded(stored);
        QStringList texts;
        for (const Xml& item : metadataOf(result).descendants()) {
            if (item.attribute(PROP_SUB_TYPE) != STR_CALL_OUT) // else nobody would see it before its step
                texts.append(item.attribute(PROP_PREFIX) + item.attribute(PROP_TEXT) + item.attribute(PROP_SUFFIX));
        }
        texts.removeAll(QString());
        EXPECT_EQ(result.attribute(PROP_DIAGRAM_NAME), each.design);
        EXPECT_EQ(texts.join(u' '), each.texts) << each.diagram;
        // A diagram with items of its own must not show the design's portraits.
        if (metadataOf(stored).hasElements()) {
            EXPECT_FALSE(metadataOf(result).toString().contains(u"portrait"_s)) << each.diagram;
        }
    }
}

} // namespace
} // namespace rillex::diagrams
