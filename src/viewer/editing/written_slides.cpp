#include "viewer/editing/written_slides.h"

#include "presentation/document/slide_nodes.h"

namespace rillex::viewer {

using namespace presentation;

static const QString turn = u"aOrder"_s;

static XmlList allSlides(const Xml& document)
{
    return SlideNodes::slides(document) + SlideNodes::highlightSlides(document);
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
    if (const Xml written = kept->elements.take(kind); written && !written.hasAttribute(turn))
        kept->editedWithoutTurn.append(kind);
}

Xml WrittenSlides::restoredIn(const Xml& document) const
{
    if (_slides.isEmpty())
        return document;
    const Xml restored = document.copy();
    const XmlList shown = allSlides(document);
    const XmlList saved = allSlides(restored);
    for (qsizetype i = 0; i < shown.size(); ++i) {
        const Slide kept = _slides.value(shown[i].node());
        for (const auto& [kind, written] : kept.elements.asKeyValueRange()) {
            if (Xml element = saved[i].child(kind))
                element.replaceWith(written.copy());
        }
        for (const QString& kind : kept.editedWithoutTurn)
            saved[i].child(kind).removeAttribute(turn);
    }
    return restored;
}

} // namespace rillex::viewer
