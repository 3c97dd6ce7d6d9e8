/*
 * Carries texts typed in a mood's version of a diagram into the stored data and back again. Texts
 * are paired by a key of their place, which for a text in a single holder is the holder and not
 * the text itself. Storing picks the texts that differ from the former metadata and finds a target
 * for each: the origins of a moved text, else a stored counterpart, else an entry under
 * "moodTexts" with the same design name and id. Restoring searches the last two in the same order
 * and passes over moved texts.
 */
#include "diagrams/data/mood_texts.h"

#include "diagrams/data/content_record.h"
#include "diagrams/data/items.h"
#include "diagrams/data/moved_content.h"

namespace rillex::diagrams::DiagramUtils {

namespace {

XmlList textsOf(const Xml& metadata)
{
    XmlList items = metadata.descendants();
    items.removeIf([](const Xml& item) { return !isTextType(item.attribute(PROP_TYPE)); });
    return items;
}

// A text answers to the one of its id, and the content of a holder to that of the same node's main holder, whatever its kind.
QString placeOf(const Xml& text)
{
    // The id "imp2" is read as "icp2", so the texts in both holders get the key "holder:icp2" and
    // match each other.
    const Xml holder = text.parent();
    return isSingleHolder(holder) ? u"holder:"_s + holder.attribute(PROP_ANIMATE_ID).replace(u"imp"_s, u"icp"_s) : ContentRecord::byTypeAndId(text);
}

Xml counterpartOf(const Xml& text, const XmlList& others)
{
    const auto found = std::ranges::find(others, placeOf(text), placeOf);
    return found == others.cend() ? Xml() : *found;
}

// Where the stored design has no such text
Xml furtherText(const Xml& diagramData, const Xml& moodsData, const Xml& text)
{
    const XmlList ofDesign = thoseWith(diagramData.child(u"moodTexts"_s).elements(), PROP_DIAGRAM_NAME, moodsData.attribute(PROP_DIAGRAM_NAME));
    return thoseWith(ofDesign, PROP_ANIMATE_ID, text.attribute(PROP_ANIMATE_ID)).value(0);
}

Xml addFurtherText(Xml diagramData, const Xml& moodsData, const Xml& text)
{
    // furtherText() searches by exactly these two attributes and takes the first hit, so call it
    // before this: a second entry with the same pair would stay unread.
    const Xml further = diagramData.ensureChild(u"moodTexts"_s).append(u"text"_s);
    copyAttributes(moodsData, further, { PROP_DIAGRAM_NAME });
    copyAttributes(text, further, { PROP_ANIMATE_ID });
    return further;
}

void storeSizes(const Xml& formerMetadata, const Xml& shown, Xml metadata)
{
    // Both lists are walked, as a size that went away with the edit is only in the former one and
    // must leave the stored metadata too. A size in both comes up twice, with the same outcome.
    for (const XmlAttribute& attribute : formerMetadata.attributes() + shown.attributes()) {
        if (!attribute.name.contains("FontSize"_L1) || shown.attribute(attribute.name) == formerMetadata.attribute(attribute.name))
            continue;
        if (shown.hasAttribute(attribute.name))
            copyAttributes(shown, metadata, { attribute.name });
        else
            metadata.removeAttribute(attribute.name);
    }
}

} // namespace

XmlList retypedTexts(const Xml& formerMetadata, const Xml& metadata)
{
    ContentRecord former(elementKeyOf);
    for (const Xml& text : textsOf(formerMetadata))
        former.record(text);
    XmlList texts = textsOf(metadata);
    texts.removeIf([&](const Xml& text) { return former.counterpartOf(text).attribute(PROP_TEXT) == text.attribute(PROP_TEXT); });
    return texts;
}

void storeMoodEdit(const Xml& formerMetadata, const Xml& moodsData, const Xml& diagramData)
{
    const XmlList stored = textsOf(metadataOf(diagramData));
    for (const Xml& text : retypedTexts(formerMetadata, metadataOf(moodsData))) {
        if (hasMovedIn(text)) {
            returnMovedText(text, diagramData);
            continue;
        }
        Xml target = counterpartOf(text, stored);
        if (!target)
            target = furtherText(diagramData, moodsData, text);
        if (!target)
            target = addFurtherText(diagramData, moodsData, text);
        // A text that was emptied has to arrive as an empty one, so copyGivenAttributes() wouldn't
        // do here.
        copyAttributes(text, target, { PROP_TEXT });
    }
    for (const Xml& text : stored) // what drawing them would do
        textFormatsOf(text).value(0).setText(text.attribute(PROP_TEXT));
    storeSizes(formerMetadata, metadataOf(moodsData), metadataOf(diagramData));
}

void restoreMoodTexts(const Xml& diagramData, const Xml& moodsData)
{
    const XmlList stored = textsOf(metadataOf(diagramData));
    for (const Xml& text : textsOf(metadataOf(moodsData))) {
        if (hasMovedIn(text))
            continue;
        const Xml counterpart = counterpartOf(text, stored);
        const Xml source = counterpart ? counterpart : furtherText(diagramData, moodsData, text);
        // A stored counterpart with words has been filled in before, so only an empty one, or an
        // entry from beside the metadata, is still to be written.
        if (source && (source != counterpart || source.attribute(PROP_TEXT).isEmpty()))
            copyAttributes(source, text, { PROP_TEXT });
    }
}

} // namespace rillex::diagrams::DiagramUtils
