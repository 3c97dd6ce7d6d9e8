/*
 * Translates names from stored diagrams into names used now, by fixed tables that are built on
 * first use and not changed afterwards. The functions don't call each other and share no state.
 * Names are compared whole and with their case. Three of them answer with an empty string where a
 * name has no entry, so a caller must check for that before it replaces anything; groupOf always
 * gives a group.
 */
#include "diagrams/carry/legacy_names.h"

namespace rillex::diagrams::LegacyNames {

// One lookup is the whole way: no successor here is itself a key. A new entry must therefore name
// the final design, because a chain would not be followed.
QString diagramOf(const QString& diagramName)
{
    // Several old names may share a successor, so the way back is not unique: three timeline
    // designs all lead to "FlowLinear1STModel".
    static const QHash<QString, QString> successors {
        { u"Team1STModel"_s, u"StackHorizontal11THModel"_s },
        { u"Team2NDModel"_s, u"StackHorizontal9THModel"_s },
        { u"Team3RDModel"_s, u"StackHorizontal8THModel"_s },
        { u"Team4THModel"_s, u"StackHorizontal3RDModel"_s },
        { u"Team5THModel"_s, u"StackHorizontal10THModel"_s },
        { u"Team6THModel"_s, u"StackHorizontal4THModel"_s },
        { u"Team7THModel"_s, u"StackHorizontal7THModel"_s },
        { u"Team8THModel"_s, u"NetworkRing2NDModel"_s },
        { u"Team9THModel"_s, u"StackHorizontal2NDModel"_s },
        { u"Team10THModel"_s, u"StackHorizontal5THModel"_s },
        { u"Team11THModel"_s, u"StackHorizontal6THModel"_s },
        { u"NetworkFlare3RDModel"_s, u"NetworkFlare4THModel"_s },
        { u"JoinHook2NDModel"_s, u"JoinHook3RDModel"_s },
        { u"FlowTimelineHorizontal3RDModel"_s, u"FlowLinear1STModel"_s },
        { u"FlowTimelineVertical3RDModel"_s, u"FlowLinear1STModel"_s },
        { u"FlowTimelineVertical1STModel"_s, u"FlowLinear1STModel"_s },
        { u"NetworkRing1STModel"_s, u"NetworkRing2NDModel"_s },
        { u"StackGrid1STModel"_s, u"StackHorizontal1STModel"_s },
        { u"StackGrid2NDModel"_s, u"StackHorizontal1STModel"_s },
        { u"Distribution1STModel"_s, u"Distribution4THModel"_s },
        { u"Relationship1STModel"_s, u"Relationship8THModel"_s },
        { u"List45THModel"_s, u"List64THModel"_s },
    };
    return successors.value(diagramName);
}

// Gives an empty string for a layout that needs no new name, also for one that is already a
// successor.
QString nodeLayoutOf(const QString& nodeLayout)
{
    // Keys that differ only in their ending are separate: "2XColumnsLayout1" leads to icon
    // placeholders, "2XColumnsLayout" to numbers.
    static const QHash<QString, QString> successors {
        { u"2XColumnsLayout1"_s, u"IconPlaceholdersLayoutOrder1"_s },
        { u"2XColumnsLayout"_s, u"NumbersLayoutOrder1"_s },
        { u"4XRowsLayout1"_s, u"IconPlaceholdersAndShapeLayoutOrder1"_s },
        { u"3XRowsAndColumnsLayout1"_s, u"NumbersWithIconLayoutOrder1"_s },
        { u"1NodeElement"_s, u"SingleNodeElement"_s },
    };
    return successors.value(nodeLayout);
}

// Finds the group that lists a subcategory, so "Flow Loop" gives "Flow". A group's own name counts
// only where it is listed too, as with "Evolution" or "Numbers".
QString groupOf(const QString& subCategory)
{
    // No subcategory stands in two groups, so the order of the groups doesn't affect the result.
    // An entry added twice would go to the earlier group.
    static const QList<std::pair<QString, QStringList>> groups {
        { u"Stack"_s, { u"Stack Icon"_s, u"Stack Shape"_s, u"Stack Two Text"_s, u"Stack Image"_s } },
        { u"Flow"_s, { u"Flow Icon"_s, u"Flow Convergent And Divergent"_s, u"Flow Shape"_s, u"Flow Two Text"_s, u"Flow Loop"_s } },
        { u"Join"_s, { u"Join Shape"_s, u"Join Icon"_s } },
        { u"Segment"_s, { u"Segment Shape"_s } },
        { u"Network"_s, { u"Network Icon"_s, u"Network Shape"_s, u"Network Single Image with Text"_s } },
        { u"Distribution"_s,
            { u"Distribution Icon"_s, u"Distribution Shape"_s, u"Distribution Single Leg Funnel"_s, u"Distribution Funnel"_s,
                u"Distribution Yin And Yang"_s } },
        { u"Relationship"_s,
            { u"Relationship Shape"_s, u"Relationship Overlap"_s, u"Relationship Sphere Highlight"_s, u"Relationship Icon"_s,
                u"Relationship Compare"_s, u"Relationship Two Text"_s } },
        { u"List"_s,
            { u"List Icon"_s, u"List IconToImage"_s, u"List Single Image with Icons"_s, u"List Image And Icon"_s, u"List Image"_s, u"List Shape"_s,
                u"List Text"_s } },
        { u"Evolution"_s, { u"Evolution"_s } },
        { u"Quotes"_s, { u"Quotes Image"_s, u"Quotes Icon"_s, u"Quotes Shape"_s } },
        { u"Numbers"_s, { u"Numbers Shape"_s, u"Numbers Shape Single Node"_s, u"Numbers"_s, u"Numbers With Icon"_s } },
        { u"Team"_s, { u"Team Image And Icon"_s, u"Team Name With Description"_s, u"Team Name And Designation"_s, u"Team Name"_s } },
        { u"Hero Text"_s, { u"Hero Text"_s } },
        { u"Cover Pages"_s, { u"Cover Pages"_s, u"Cover Pages Image And Text"_s } },
    };
    for (const auto& [group, subCategories] : groups) {
        if (subCategories.contains(subCategory))
            return group;
    }
    // Also the answer for an empty or unknown subcategory, so this result doesn't prove that the
    // name was recognised.
    return u"Hero Images"_s;
}

// Names a design for a subcategory as a whole, where diagramOf goes by the single design. Only
// these three have one; "Quotes Shape", for instance, gives an empty string.
QString designOf(const QString& subCategory)
{
    static const QHash<QString, QString> designs {
        { u"Quotes Image"_s, u"Quotes2NDModel"_s },
        { u"Quotes Icon"_s, u"Quotes2NDModel"_s },
        { u"Numbers With Icon"_s, u"Numbers2NDModel"_s },
    };
    return designs.value(subCategory);
}

} // namespace rillex::diagrams::LegacyNames
