/*
 * Works out how a diagram plays and which entry of a motion file moves an item. For laid out types
 * it chooses an animation style and writes that into the file paths of a copied catalogue entry;
 * for the others it copies the motions and sequences that the template has for the node count and,
 * where it supports devices, for the device and orientation. An item's entry is looked up by its
 * own id first and then by more and more general ones.
 */
#include "diagrams/catalogue/animations.h"

#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams::DiagramUtils {

namespace {

const QString animationPath = u"AnimationPath"_s;
const QString supportedType = u"supportedType"_s;

// --- The description

Xml stylesOf(const Xml& list)
{
    return list.child(u"LinearAnimationList"_s);
}

QString suitableStyle(const Xml& styles, const QString& asked, const QString& subType, const QString& offered)
{
    const auto suits = [&](const QString& name) { return styles.childWith(PROP_NAME, name).attribute(supportedType).contains(subType); };
    const Xml known = styles.childWith(PROP_NAME, asked);
    // A style that names no sub types is kept when it was asked for, but the search below doesn't
    // pick it for a diagram that has a sub type.
    if (known && (suits(asked) || known.attribute(supportedType).isEmpty()))
        return asked;

    QStringList all;
    for (const Xml& style : styles.elements())
        all.append(style.attribute(PROP_NAME));
    const QStringList candidates = offered.isEmpty() ? all : offered.split(u',');
    const auto found = std::find_if(candidates.cbegin(), candidates.cend(), suits);
    // Where nothing suits, the first offered style is taken; with no offer it is the one asked
    // for, or the first of the list if none was.
    const QString chosen = found != candidates.cend() ? *found : offered.isEmpty() ? asked : candidates.first();
    return chosen.isEmpty() ? all.value(0) : chosen;
}

Xml laidOutAnimation(const Xml& diagramData)
{
    const Catalogue& lists = DiagramDataModel::instance().xmlLinearAnimationList;
    const QString asked = diagramData.attribute(PROP_SELECTED_ANIMATION_STYLE);
    // The standard list has precedence: the corporate one is used only for a name that the
    // standard list doesn't have.
    const bool isForeign = !asked.isEmpty() && !stylesOf(lists.standard).childWith(PROP_NAME, asked);
    const Xml& list = isForeign && lists.corporate ? lists.corporate : lists.standard;
    const QString offered = templateOf(diagramData).attribute(PROP_SUPPORTED_ANIMATION_LIST);
    const QString style = suitableStyle(stylesOf(list), asked, diagramData.attribute(PROP_DIAGRAM_SUB_TYPE), offered);

    // Copied because the paths are rewritten below and the catalogue has to keep its own for the
    // next diagram.
    const Xml description = list.child(animationPath).copy();
    for (Xml entry : description.descendants(animationPath)) {
        for (const QString& attribute : { PROP_PATH, u"oneAtTimepath"_s }) {
            // Only the middle one of the three parts changes: with the style "New", "a/Old/b"
            // becomes "a/New/b".
            if (const QString path = entry.attribute(attribute); !path.isEmpty())
                entry.setAttribute(attribute, path.section(u'/', 0, 0) + u'/' + style + u'/' + path.section(u'/', 2, 2));
        }
    }
    return description ? description : Xml::element(animationPath);
}

Xml freeAnimation(const Xml& diagramData)
{
    const Xml diagramTemplate = templateOf(diagramData);
    const QString nodeCount = diagramData.attribute(PROP_DEFAULT_NODE);
    const Xml entry = diagramTemplate.attribute(PROP_SUPPORTED_DEVICE).isEmpty()
        ? nodeEntryOf(diagramTemplate, nodeCount)
        : getHeroImagesDiagramData(
              diagramTemplate, nodeCount, diagramData.attribute(PROP_SELECTED_DEVICE), diagramData.attribute(PROP_SELECTED_ORIENTATION));
    Xml description = Xml::element(animationPath);
    for (const Xml& part : entry.elements(u"AnimationMotion"_s) + entry.elements(u"AnimationSequence"_s))
        description.append(part.copy());
    return description;
}

// --- An item's motion

// Another prefix, with the number that follows the given one in the id.
QString renamed(const QString& id, const QString& prefix, const QString& other)
{
    // "sh3" with the prefix "sh" and the other "icp" gives "icp3"; without a number above 0 it is
    // just "icp".
    const int number = toInteger(id.section(prefix, 1, 1));
    return number > 0 ? other + QString::number(number) : other;
}

QString genericId(const QString& itemType, const QString& id)
{
    static const QHash<QString, QString> holderPrefixes { { STR_IMAGE, u"imp"_s }, { STR_IMAGEHOLDER, u"imp"_s }, { STR_SHAPE, u"imp"_s },
        { STR_TEXTHOLDER, u"tp"_s }, { STR_ICONHOLDER, u"icp"_s }, { STR_MULTIPLEHOLDER, u"mh"_s }, { STR_GRID, u"grd"_s } };
    static const QHash<QString, QString> textKinds {
        { u"nt"_s, u"bt"_s },
        { u"tt"_s, u"bt"_s },
        { u"abt"_s, u"bt"_s },
        { u"st"_s, u"sbt"_s },
        { u"yt"_s, u"sbt"_s },
    };
    // Tested before the item type: by the table a shape's "sh3" would be split at "imp", and its
    // number would be lost.
    if (id.contains("sh"_L1))
        return renamed(id, u"sh"_s, u"icp"_s);
    if (holderPrefixes.contains(itemType))
        return renamed(id, holderPrefixes[itemType], u"icp"_s);
    if (itemType == STR_ICONS || id.contains("ic"_L1))
        return renamed(id, u"ic"_s, u"ic"_s);
    // "abt" has three letters, so the first two wouldn't be found among the text kinds. "abt3"
    // becomes "bt3", and "st1" becomes "sbt1".
    const QString prefix = id.contains("abt"_L1) ? u"abt"_s : id.left(2);
    return renamed(id, prefix, textKinds.value(prefix, prefix));
}

// Those that serve any node.
QStringList withoutNumbers(QStringList ids)
{
    // "icp2a1" is cut to "icp"; an id without digits stays whole.
    for (QString& id : ids)
        id.truncate(std::ranges::find_if(id, [](QChar letter) { return letter.isDigit(); }) - id.begin());
    return ids;
}

} // namespace

Xml getXmlLoadedDiagramAnimation(const Xml& diagramData)
{
    return isLaidOutType(diagramData.attribute(PROP_DIAGRAM_TYPE)) ? laidOutAnimation(diagramData) : freeAnimation(diagramData);
}

Xml getXmlFXGMotion(const Xml& motions, const QString& itemType, const QString& animateId)
{
    const qsizetype additional = animateId.indexOf("a1"_L1);
    const QString shared = additional < 0 ? animateId : animateId.left(additional) + u"100"_s; // "icp2100" moves "icp2a1"
    // From the closest to the most general: a text "nt2a1" tries "nt2a1", "nt2100" and "bt2100",
    // then "nt" and "bt". An entry without children is passed over.
    const QStringList ids { animateId, shared, genericId(itemType, shared) };
    for (const QString& id : ids + withoutNumbers(ids)) {
        if (const Xml entry = motions.childWith(PROP_ANIMATE_ID, id); entry.hasElements())
            return entry;
    }
    // An icon holder can borrow the motion of the text holder with its number, "icp2" that of
    // "tp2". This goes before the test for "ic", which "icp" contains too.
    if (animateId.contains("icp"_L1))
        return motions.childWith(PROP_ANIMATE_ID, renamed(animateId, u"icp"_s, u"tp"_s));
    return motions.childWith(PROP_ANIMATE_ID, animateId.contains("ic"_L1) ? renamed(animateId, u"ic"_s, u"bt"_s) : animateId);
}

} // namespace rillex::diagrams::DiagramUtils
