/*
 * Answers a request for a diagram's data with one event, which carries either the stored data,
 * slightly mended, or fresh data from the design's template with the stored content moved into it.
 * The organisation's assets are loaded first where they are needed, then the design is chosen and
 * loaded, and checkLoadComplete() decides between stored and fresh. Loads go on by callback, so
 * the members must keep their values until report(). A design that can't be found gives way to a
 * fixed fallback, and the author is told of what was replaced or found no place.
 */
#include "diagrams/carry/default_diagram_data.h"

#include "diagrams/carry/legacy_names.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/content_record.h"
#include "diagrams/data/generation.h"
#include "diagrams/data/items.h"
#include "diagrams/data/moved_content.h"
#include "diagrams/data/own_content.h"
#include "diagrams/loading/corporate_asset_loader.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/model/ui_event.h"
#include "presentation/model/jq_model.h"
#include "runtime/xml/author_log.h"

namespace rillex::diagrams {

static bool belongsToOrganisation()
{
    const QString& organisation = presentation::JQModel::instance().strCorporateId;
    return !organisation.isNull() && organisation != u"1"; // which stands for none
}

void DefaultDiagramData::getDiagramData()
{
    DiagramDataModel::instance().hasCorporateAsset = hasCorporateAssets;
    // The catalogue is asked only when the flag isn't set yet and the user belongs to an
    // organisation. From then on the member holds the answer for the later steps.
    if (!hasCorporateAssets && belongsToOrganisation())
        hasCorporateAssets = DiagramUtils::getDiagramItemXml(stored(PROP_DIAGRAM_NAME), stored(PROP_DIAGRAM_CATEGORY)).flag(PROP_HAS_CORPORATE_ASSET);
    if (!hasCorporateAssets)
        return generateDiagramData();
    const auto loader = make<CorporateAssetLoader>();
    // Added before the loading starts, so that a load which completes at once isn't missed.
    loader->addEventListener(Event::Complete, { this, &DefaultDiagramData::generateDiagramData });
    loader->initLoading(DiagramUtils::getCorporateAssetsToLoad(stored(PROP_DIAGRAM_TYPE), stored(PROP_DIAGRAM_CATEGORY)));
}

// --- Which design it is today

bool DefaultDiagramData::isLegacy() const
{
    // Two signs of old data: it has no node count, or its name is one that LegacyNames translates.
    // Data written by hand without a defaultNode therefore counts as old too.
    return stored(PROP_DEFAULT_NODE).isEmpty() || !LegacyNames::diagramOf(stored(PROP_DIAGRAM_NAME)).isEmpty();
}

bool DefaultDiagramData::lacksCatalogues() const
{
    // Having corporate assets isn't enough: there must still be some to load for this type and
    // category.
    return hasCorporateAssets && !DiagramUtils::getCorporateAssetsToLoad(stored(PROP_DIAGRAM_TYPE), stored(PROP_DIAGRAM_CATEGORY)).isEmpty();
}

DefaultDiagramData::Design DefaultDiagramData::fallback()
{
    // It has no path, so generateDiagramData() goes on without a load. isFallback also forces
    // fresh data, silences the messages about details and ends the second try in
    // checkLoadComplete().
    return {
        .name = u"StackHorizontal1STModel"_s, .type = STR_LINEAR, .subCategory = STR_HORIZONTAL, .category = STR_CATEGORY_DIAGRAMS, .isFallback = true
    };
}

DefaultDiagramData::Design DefaultDiagramData::currentDesign() const
{
    const QString name = stored(PROP_DIAGRAM_NAME);
    // Data without a category gets the one that its name belongs to.
    const QString category = attributeOr(oldDiagramData, PROP_DIAGRAM_CATEGORY, DiagramUtils::categoryOf(name));
    Design design { name, stored(PROP_DIAGRAM_TYPE), stored(PROP_DIAGRAM_SUB_CATEGORY), category };
    const Xml item = DiagramUtils::getDiagramItemXml(design.name, design.category);
    design.path = DiagramUtils::getDiagramPath(design.name, design.category);
    // A path is enough to go on: the load will bring the type and the sub category.
    if (!design.path.isEmpty())
        return design;
    design.type = attributeOr(item, PROP_DIAGRAM_TYPE, design.type);
    // Without a path a design still stands if its catalogue item names a metadata type. If that is
    // missing too, there is no such design.
    return item.attribute(PROP_METADATA_TYPE_NAME).isEmpty() ? fallback() : design;
}

// Old data has a sub category where the category stands today.
DefaultDiagramData::Design DefaultDiagramData::legacyDesign() const
{
    Design design { .name = LegacyNames::diagramOf(stored(PROP_DIAGRAM_NAME)), .subCategory = stored(PROP_DIAGRAM_SUB_CATEGORY) };
    const QString group = LegacyNames::groupOf(stored(PROP_DIAGRAM_CATEGORY));
    // A translated diagram name is looked for first; only without one does the stored category
    // name the design.
    const QString named = design.name.isEmpty() ? LegacyNames::designOf(stored(PROP_DIAGRAM_CATEGORY)) : design.name;
    // The first category with a match wins. Within a category the named item comes before the
    // first item of the group, and the group is tried only when no diagram name could be
    // translated. If a translated name is in no menu, the fallback is taken.
    for (const Category& category : categories()) {
        const Xml menu = (DiagramDataModel::instance().*category.menu).current();
        Xml item = catalogueItem(menu, named);
        if (!item && design.name.isEmpty())
            item = menu.childWith(PROP_NAME, group).elements().value(0).child(u"item"_s);
        if (!item)
            continue;
        design.name = item.attribute(PROP_NAME);
        design.type = attributeOr(item, PROP_DIAGRAM_TYPE, STR_LINEAR);
        design.category = category.name;
        design.path = item.attribute(PROP_PATH);
        return design;
    }
    return fallback();
}

// Not for an old document: that its design has a successor is no fault of its author.
void DefaultDiagramData::tellOfOtherDesign(const Design& design) const
{
    const QString name = stored(PROP_DIAGRAM_NAME);
    const QString category = stored(PROP_DIAGRAM_CATEGORY);
    // A category that isn't one of today's marks an old document, about which its author is told
    // nothing.
    const bool isTodays = category.isEmpty() || std::ranges::count(categories(), category, &Category::name) > 0;
    if (design.name == name || !isTodays || !LegacyNames::diagramOf(name).isEmpty())
        return;
    const QString searched = category.isEmpty() ? QString() : u" in the diagramCategory \"%1\""_s.arg(category);
    // Without a defaultNode the data went through legacyDesign(), so the missing count is the
    // cause to name, even if the diagram itself exists.
    const QString fault = stored(PROP_DEFAULT_NODE).isEmpty() ? u"the diagram \"%1\" needs a defaultNode, such as \"4 Nodes\""_s.arg(name)
                                                              : u"there is no diagram \"%1\"%2"_s.arg(name, searched);
    tellAuthorOfReplacement(oldDiagramData, fault, design.name);
}

// Of data that names a design and holds no content yet
void DefaultDiagramData::tellOfOtherSettings(const Xml& fresh) const
{
    // An empty metadata element is no attempt at content, so it isn't told of. Whatever has
    // elements, or stands beside the metadata, is.
    const auto isFilled = [](const Xml& part) { return part.hasElements() || part != metadataOf(part.parent()); };
    if (std::ranges::any_of(oldDiagramData.elements(), isFilled))
        tellAuthor(oldDiagramData,
            u"its <metadata> has no <text type=\"title\" animateId=\"tt1\" text=\"...\"/> or the like; the design's own words take their place"_s);
    // The fresh data comes from the template, so a stored attribute with another value there
    // wasn't taken over. The theme name and the order are copied beforehand and raise no message.
    for (const auto& [name, value] : oldDiagramData.attributes()) {
        if (fresh.attribute(name) != value)
            tellAuthorOfReplacement(oldDiagramData, u"the diagram has no %1 \"%2\""_s.arg(name, value), fresh.attribute(name));
    }
}

void DefaultDiagramData::tellOfOtherNodeCount(const QString& count) const
{
    tellAuthorOfReplacement(oldDiagramData, u"the diagram has no %1 \"%2\""_s.arg(PROP_DEFAULT_NODE, stored(PROP_DEFAULT_NODE)), count);
}

void DefaultDiagramData::tellOfUnknownTypes() const
{
    for (const Xml& item : metadataOf(oldDiagramData).descendants()) {
        // Texts and other items are checked against different sets of types. An item without a
        // type passes silently.
        const QString type = item.attribute(PROP_TYPE);
        const bool isText = item.localName() == u"text";
        const bool isKnown = isText ? isTextType(type) : hasKnownType(item);
        if (!type.isEmpty() && !isKnown)
            tellAuthorOfReplacement(item, u"a diagram has no %1 of the type \"%2\""_s.arg(isText ? u"text"_s : u"<fxg>"_s, type), {});
    }
}

void DefaultDiagramData::tellOfCrowdedContent(const Xml& fresh) const
{
    // _crowded is filled while the content is moved, so this must run after
    // generateCurrentDiagramData(). A piece whose content already stands in a highlight is told of
    // as not shown, not as joined to another text.
    const XmlList captions = thoseWith(metadataOf(fresh).elements(), PROP_TYPE, STR_HIGHLIGHT);
    for (const Xml& piece : _crowded) {
        const auto isSame = [&](const Xml& caption) { return contentOf(caption) == contentOf(piece); }; // kept for a design that shows it
        const bool joins = isTextType(pieceKindOf(piece)) && std::ranges::none_of(captions, isSame);
        const QString rest = joins ? u"it joins another text"_s : u"nothing takes its place"_s;
        tellAuthor(piece, u"the diagram has no place of its own for \"%1\"; %2"_s.arg(piece.attribute(PROP_ANIMATE_ID), rest));
    }
}

void DefaultDiagramData::generateDiagramData()
{
    // The model is one for the whole program, and another diagram may have changed the flag while
    // a load ran. So it is set again here and after the design's load.
    DiagramDataModel::instance().hasCorporateAsset = hasCorporateAssets;
    const Design design = isLegacy() ? legacyDesign() : currentDesign();
    // The design may well be in a catalogue that hasn't come. The stored data is then given back
    // untouched, as the fallback would replace a design that exists.
    if (design.isFallback && lacksCatalogues())
        return report(oldDiagramData);
    tellOfOtherDesign(design);
    if (design.path.isEmpty())
        return checkLoadComplete(design);
    // The callback holds its own copy of the design, since the local one is gone when the load
    // completes.
    DiagramAssetsLoader::instance().initLoadDiagramData(
        design.name, design.path, hasCorporateAssets ? Assets::Corporate : Assets::Standard, { this, [this, design] { initLoadCompleted(design); } });
}

void DefaultDiagramData::initLoadCompleted(Design design)
{
    DiagramDataModel& model = DiagramDataModel::instance();
    model.hasCorporateAsset = hasCorporateAssets;
    const Xml loaded = model.arrLoadedDiagramData.value(design.name);
    // A failed load changes nothing in the document: the stored data goes back as it came.
    if (!loaded)
        return report(oldDiagramData);
    // The loaded design knows its type and sub category better than old data does, and the
    // template is looked up by both.
    design.type = loaded.attribute(PROP_DIAGRAM_TYPE);
    design.subCategory = loaded.attribute(PROP_DIAGRAM_SUB_CATEGORY);
    checkLoadComplete(design);
}

// --- Whether the stored data will do

static XmlList textsOf(const Xml& diagram)
{
    // Texts that hold something. Highlights are left out, so that a text which survives only as a
    // highlight doesn't count as having found a place.
    XmlList pieces = piecesOf(metadataOf(diagram).elements());
    pieces.removeIf([](const Xml& piece) {
        const QString kind = pieceKindOf(piece);
        return !isTextType(kind) || kind == STR_HIGHLIGHT || contentOf(piece).isEmpty();
    });
    return pieces;
}

void DefaultDiagramData::checkLoadComplete(const Design& design)
{
    const Xml diagramTemplate = DiagramUtils::getXmlLoadedDiagramData(design.name, design.type, design.subCategory, design.category);
    // For the fallback too: if its template is missing, the stored data is reported and no further
    // design is tried.
    if (!diagramTemplate) {
        log(u"Diagram XML loading is failed.."_s + design.name);
        return report(oldDiagramData);
    }
    DiagramDataModel::instance().xmlDiagrmData = diagramTemplate;
    // Fresh data is accepted if no stored text needed a place, if some text found one, or if this
    // is already the fallback. Otherwise the method calls itself with the fallback; as isFallback
    // then holds, that happens once at most.
    if (needsFreshData(design, diagramTemplate)) {
        const Xml fresh = generateCurrentDiagramData(diagramTemplate);
        // An old document and the fallback differ from the template in nearly everything, so only
        // data of a known design is told of in detail.
        if (!design.isFallback && !isLegacy()) {
            tellOfUnknownTypes();
            tellOfCrowdedContent(fresh);
            // Without content the settings are compared one by one. With content only the node
            // count is, as a number, so another wording of the same count raises no message.
            if (!hasContent(oldDiagramData))
                tellOfOtherSettings(fresh);
            else if (const QString count = fresh.attribute(PROP_DEFAULT_NODE); nodeCountOf(count) != nodeCountOf(stored(PROP_DEFAULT_NODE)))
                tellOfOtherNodeCount(count);
        }
        // A cover may be a movie alone: texts that find no place there need the fallback.
        return textsOf(oldDiagramData).isEmpty() || !textsOf(fresh).isEmpty() || design.isFallback ? report(fresh) : checkLoadComplete(fallback());
    }
    // From here on the stored data itself is kept and mended. needsFreshData() lets an old layout
    // name pass because this line translates it.
    if (const QString renamed = LegacyNames::nodeLayoutOf(stored(PROP_NODE_LAYOUT)); !renamed.isEmpty())
        oldDiagramData.setAttribute(PROP_NODE_LAYOUT, renamed);
    leaveOutMissingNodes();
    report(oldDiagramData);
}

static int lastNodeOf(const Xml& diagram)
{
    // Items that belong to no node count as 0, so the result is 0 when no item has a node.
    int last = 0;
    for (const Xml& item : metadataOf(diagram).elements())
        last = std::max(last, nodeOf(item));
    return last;
}

// An author has raised the count, and written content for the new nodes beside what an editor had saved.
bool DefaultDiagramData::hasContentForMoreNodes() const
{
    const int last = lastNodeOf(oldDiagramData);
    // Such an item isn't tied to a node, but the number after the role in its animateId is beyond
    // the last saved one. With items for nodes 1 to 4 and a count of 5, an id that ends in 5 after
    // its role makes this true. An id without a number reads as 0 and doesn't count.
    const auto isForMore
        = [last](const Xml& item) { return nodeOf(item) == 0 && item.attribute(PROP_ANIMATE_ID).sliced(roleOf(item).size()).toInt() > last; };
    return nodeCountOf(stored(PROP_DEFAULT_NODE)) > last && std::ranges::any_of(metadataOf(oldDiagramData).elements(), isForMore);
}

bool DefaultDiagramData::needsFreshData(const Design& design, const Xml& diagramTemplate) const
{
    const QString type = stored(PROP_DIAGRAM_TYPE);
    const QString options = stored(PROP_NODE_LAYOUT_OPTIONS);
    const QString offered = DiagramUtils::getDiagramItemXml(design.name, design.category).attribute(PROP_NODE_LAYOUT_OPTIONS);
    // Only where a node count is stored: data without one may hold the count in place of the type.
    const bool hasChangedType = !stored(PROP_DEFAULT_NODE).isEmpty() && type != diagramTemplate.attribute(PROP_DIAGRAM_TYPE);
    // Linear data must name its metadata type, and the layout options that it carries must be
    // those that the catalogue offers now.
    const bool hasChangedItems = type == STR_LINEAR && (stored(PROP_METADATA_TYPE_NAME).isEmpty() || (!options.isEmpty() && options != offered));
    // A row or the like can't be drawn without items for its nodes. Nor will the saved items do
    // when content for further nodes has been written beside them.
    const bool lacksItems = isLaidOutType(type) && (lastNodeOf(oldDiagramData) == 0 || hasContentForMoreNodes());
    if (design.isFallback || hasChangedType || hasChangedItems || lacksItems)
        return true;
    // The order decides: a layout name that can be translated keeps the stored data, even if
    // isLegacy() would ask for fresh data below.
    if (!LegacyNames::nodeLayoutOf(stored(PROP_NODE_LAYOUT)).isEmpty())
        return false;
    // For non-linear data the template is tried with the stored count; if nothing comes of it,
    // that count isn't offered. The trial takes a copy, so that the template kept in the model
    // stays whole.
    return isLegacy() || (type == STR_NON_LINEAR && !DiagramUtils::getDiagramData(diagramTemplate.copy(), stored(PROP_DEFAULT_NODE)).hasElements());
}

// Higher counts are first made with this many; addNodes() adds the rest where the design can grow.
static constexpr int mostOffered = 6; // nodes

// There is a shape or a cell for each node that is offered, and none for more.
static bool hasOwnPlaces(const Xml& diagram)
{
    return !diagram.attribute(PROP_DIAGRAM_LAYOUT).isEmpty() || diagram.attribute(PROP_DIAGRAM_SUB_TYPE) == STR_SEGMENT;
}

// A row or a circle has room for more nodes than its design offers.
static bool canGrow(const Xml& diagram)
{
    return isLaidOutType(diagram.attribute(PROP_DIAGRAM_TYPE)) && !hasOwnPlaces(diagram) && diagram.attribute(PROP_ANIMATE_ELEMENT_EDGES).isEmpty();
}

// An author may have raised the count alone.
void DefaultDiagramData::leaveOutMissingNodes()
{
    const int last = lastNodeOf(oldDiagramData);
    // With a count of 8 and items for 4 nodes, 4 are shown. With items for 8, a row shows 8, but a
    // design with its own places shows 6.
    const int shown = hasOwnPlaces(oldDiagramData) ? std::min(last, mostOffered) : last;
    if (!isLaidOutType(stored(PROP_DIAGRAM_TYPE)) || nodeCountOf(stored(PROP_DEFAULT_NODE)) <= shown)
        return;
    // Tell first: the message quotes the stored count, which the next line overwrites.
    tellOfOtherNodeCount(nodeCountText(shown));
    oldDiagramData.setAttribute(PROP_DEFAULT_NODE, nodeCountText(shown));
}

// --- Fresh data

static void addNodes(Xml diagram, int count)
{
    // The diagram is passed by value but stands for the same tree, so the caller sees the added
    // nodes; only copy() makes a separate one.
    const int offered = nodeCountOf(diagram.attribute(PROP_DEFAULT_NODE));
    if (!canGrow(diagram) || count <= offered)
        return;
    const QString last = QString::number(offered);
    // Taken before anything is added, so that only the items of the last offered node serve as
    // patterns.
    const XmlList items = itemsOfNode(metadataOf(diagram), offered);
    for (Xml text : metadataOf(diagram).elements()) { // it may say how wide it is, for a node of that many
        // The row stays as wide while its nodes get narrower: from 6 to 8 nodes, a width of 300
        // becomes 225.
        if (isTextType(text.attribute(PROP_TYPE)) && text.hasAttribute(PROP_W))
            text.setAttribute(PROP_W, text.number(PROP_W) * offered / count);
    }
    for (int node = offered + 1; node <= count; ++node) {
        for (const Xml& item : items) {
            const Xml added = metadataOf(diagram).append(item.copy());
            // The copied item and all that it holds are renumbered. From node 6, a sample text "6"
            // becomes "7", and ids, owners and colours that end in 6 end in 7. Only the end of a
            // value is replaced, so its other digits stay.
            for (Xml each : XmlList { added } + added.descendants()) {
                if (each.attribute(PROP_TYPE) == STR_PLACEHOLDER_TEXT && each.attribute(PROP_TEXT) == last)
                    each.setAttribute(PROP_TEXT, node);
                for (const QString& attribute : { PROP_ANIMATE_ID, PROP_BELONG_TO, PROP_COLOR }) {
                    if (const QString value = each.attribute(attribute); value.endsWith(last))
                        each.setAttribute(attribute, value.chopped(last.size()) + QString::number(node));
                }
            }
        }
    }
    diagram.setAttribute(PROP_DEFAULT_NODE, nodeCountText(count));
}

// Old data has its node count where the type stands today.
Xml DefaultDiagramData::generateCurrentDiagramData(const Xml& diagramTemplate)
{
    const int count = nodeCountOf(attributeOr(oldDiagramData, PROP_DEFAULT_NODE, stored(PROP_DIAGRAM_TYPE)));
    // For a count of 8 the data for 6 nodes is taken here. If there is no count, or nothing comes
    // of it, the template's own default count is used.
    Xml fresh = count > 0 ? DiagramUtils::getDiagramData(diagramTemplate.copy(), nodeCountText(std::min(count, mostOffered))) : Xml();
    if (!fresh.hasElements())
        fresh = DiagramUtils::getDiagramData(diagramTemplate.copy(), diagramTemplate.attribute(PROP_DEFAULT_NODE));
    copyAttributes(oldDiagramData, fresh, { PROP_THEME_NAME });
    copyGivenAttributes(oldDiagramData, fresh, { u"aOrder"_s }); // its turn in the slide's run
    if (hasContent(oldDiagramData)) {
        // The nodes must be there before the content moves, or what stands in the seventh and
        // later ones would find no counterpart.
        addNodes(fresh, count);
        mapOldAndCurrentDiagramData(fresh);
    }
    if (const Xml typed = oldDiagramData.child(u"moodTexts"_s))
        fresh.append(typed.copy());
    return fresh;
}

// Beside people's own content nothing stays of the design's samples, which would seem to be theirs.
void DefaultDiagramData::mapOldAndCurrentDiagramData(const Xml& fresh)
{
    // Empties what the samples say but keeps the items, which are the places that the stored
    // content is then matched to.
    emptyContent(metadataOf(fresh).elements());
    ContentRecord content;
    for (const Xml& item : metadataOf(oldDiagramData).elements()) {
        content.record(item);
        // What a holder contains is recorded by itself as well, so that it can be found when
        // today's design shows it outside a holder.
        for (const Xml& child : holdsSeveral(item) || isSingleHolder(item) ? item.elements() : XmlList())
            content.record(child);
    }

    // Nor do portraits of people whom nobody knows. A sample picture that fills letters or a screen stays: they need one.
    const QString category = fresh.attribute(PROP_DIAGRAM_CATEGORY);
    const bool hasPortraits = category != STR_CATEGORY_HERO_IMAGES && category != STR_CATEGORY_HERO_TEXT;
    for (const Xml& item : metadataOf(fresh).descendants()) {
        if (hasPortraits && item.hasAttribute(PROP_PLACEHOLDER_IMAGE_PATH))
            copyAttributes(content.counterpartOf(item), item, { PROP_PLACEHOLDER_IMAGE_PATH });
    }
    // A call-out is seen only at its step: what stood on the slide is not for it.
    const auto isCallOut = [](const Xml& item) { return item.attribute(PROP_SUB_TYPE) == STR_CALL_OUT; };
    const auto sourceOf = [&](const Xml& item) {
        const Xml source = content.counterpartOf(item);
        // This holds one way only: a call-out takes content from a call-out alone, while another
        // item may also take what stood in a call-out.
        return isCallOut(item) && !isCallOut(source) ? Xml() : source;
    };
    const auto carry = [&](const Xml& item) { carryContent(item.attribute(PROP_TYPE), sourceOf(item), item); };
    // Holders of several pieces are filled piece by piece, and plain items directly. A single
    // holder is refilled as a whole if it has a source and isn't a custom one; otherwise a holder
    // of text still tries to find content for the text inside it.
    for (const Xml& item : metadataOf(fresh).elements()) {
        if (holdsSeveral(item)) {
            std::ranges::for_each(item.elements(), carry);
        } else if (!isSingleHolder(item)) {
            carry(item);
        } else if (const Xml source = sourceOf(item); source && item.attribute(PROP_TYPE) != STR_CUSTOMHOLDER) {
            refillHolder(source, item, u"tt"_s);
            // Another design may have a smaller or larger holder, for which the stored font size
            // wouldn't fit.
            if (fresh.attribute(PROP_DIAGRAM_NAME) == stored(PROP_DIAGRAM_NAME)) // so its size suits this holder
                copyGivenAttributes(source.elements().value(0), item.elements().value(0), { PROP_FONT_SIZE });
        } else if (holdTypeOf(item) == STR_TEXT) { // the text may have stood by itself
            carry(item.elements().value(0));
            copyGivenAttributes(item, item.elements().value(0), { PROP_FONT_GROUP_ID });
        }
    }
    // Comes after the loop, because it deals with the pieces that have found no counterpart there.
    // What it returns is kept for tellOfCrowdedContent().
    _crowded = placeRest(oldDiagramData, fresh, SurplusNodes::Join, Origins::Forget);
    // Highlights are marked last, when all the content is in its place.
    if (fresh.attribute(PROP_DIAGRAM_CATEGORY) == STR_CATEGORY_HERO_IMAGES)
        DiagramUtils::markHighlights(metadataOf(fresh));
}

void DefaultDiagramData::report(Xml diagramData)
{
    // Every path ends here, also after a failed load, so whoever asked gets an answer. The flag is
    // written into the data that is sent, whether stored or fresh.
    if (hasCorporateAssets)
        diagramData.setAttribute(PROP_HAS_CORPORATE_ASSET, true);
    dispatch<UIEvent>(EVENT_GET_DIAGRAM_DATA, diagramData);
}

} // namespace rillex::diagrams
