/*
 * Remembers the elements of each slide as they stood when keep() ran, and puts them back into a
 * copy of the document for saving. release() moves an edited kind from one set to the other, so
 * restoredIn() replaces untouched elements whole but only corrects attributes of edited ones.
 * Slides are found by the address of their node in the open document, so each call has to get
 * nodes of that document and not of a copy.
 */
#include "viewer/editing/written_slides.h"

#include "presentation/document/slide_nodes.h"
#include "presentation/model/document_constants.h"
#include "presentation/moods/doc_moods.h"

namespace rillex::viewer {

using namespace presentation;

static const QString turn = u"aOrder"_s;
static const QString themeAttribute = u"theme"_s;

static XmlList allSlides(const Xml& document)
{
    return SlideNodes::slides(document) + SlideNodes::highlightSlides(document);
}

// A chart can have no other, but somebody may have chosen one for a table.
static bool hasThemeOf(const DocMoods& mood, const Xml& element)
{
    const MoodsAssetPropertiesVO* ofTables = mood.getMoodsAssetProperty(u"table"_s);
    return element.localName() != Constants::STR_NODE_TABLE || (ofTables && element.attribute(themeAttribute) == ofTables->gridTheme);
}

static void restoreTheme(Xml element, const Xml& written)
{
    if (written.hasAttribute(themeAttribute))
        element.setAttribute(themeAttribute, written.attribute(themeAttribute));
    else
        element.removeAttribute(themeAttribute);
}

void WrittenSlides::keep(const Xml& document)
{
    for (const Xml& slide : allSlides(document)) {
        Slide& kept = _slides[slide.node()];
        kept.shown = slide;
        for (const Xml& element : slide.elements()) {
            if (!kept.elements.contains(element.localName())) // the slide shows the first of several
                kept.elements.insert(element.localName(), element.copy());
        }
    }
}

void WrittenSlides::release(const Xml& slide, const QString& kind)
{
    const auto kept = _slides.find(slide.node());
    if (kept == _slides.end())
        return _slides.clear(); // who knows which one it stands for: no edit may be lost
    // take() also removes the element, so a second edit of the same kind finds nothing here and
    // the first record in edited stays.
    if (const Xml written = kept->elements.take(kind))
        kept->edited.insert(kind, written);
}

Xml WrittenSlides::restoredIn(const Xml& document, const DocMoods* mood) const
{
    if (_slides.isEmpty())
        return document;
    const Xml restored = document.copy();
    // A copy has new nodes, which _slides doesn't know. Both lists come in the same order, so
    // shown[i] finds the record and saved[i] takes the result. A slide added since keep() has an
    // empty record and stays as it is.
    const XmlList shown = allSlides(document);
    const XmlList saved = allSlides(restored);
    for (qsizetype i = 0; i < shown.size(); ++i) {
        const Slide kept = _slides.value(shown[i].node());
        for (const auto& [kind, written] : kept.elements.asKeyValueRange()) {
            if (Xml element = saved[i].child(kind))
                element.replaceWith(written.copy());
        }
        for (const auto& [kind, written] : kept.edited.asKeyValueRange()) {
            Xml element = saved[i].child(kind);
            if (!written.hasAttribute(turn))
                element.removeAttribute(turn);
            if (mood && hasThemeOf(*mood, element)) {
                restoreTheme(element, written);
                restoreTheme(element.child(u"charts"_s), written.child(u"charts"_s));
            }
        }
    }
    return restored;
}

} // namespace rillex::viewer
