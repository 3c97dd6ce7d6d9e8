#include "viewer/editing/written_slides.h"

#include "presentation/document/slide_nodes.h"

namespace rillex::viewer {

using namespace presentation;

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
    if (const auto kept = _slides.find(slide.node()); kept != _slides.end())
        kept->elements.remove(kind);
    else
        _slides.clear(); // who knows which one it stands for: no edit may be lost
}

Xml WrittenSlides::restoredIn(const Xml& document) const
{
    if (_slides.isEmpty())
        return document;
    const Xml restored = document.copy();
    const XmlList shown = allSlides(document);
    const XmlList saved = allSlides(restored);
    for (qsizetype i = 0; i < shown.size(); ++i) {
        for (const auto& [kind, written] : _slides.value(shown[i].node()).elements.asKeyValueRange()) {
            if (Xml element = saved[i].child(kind))
                element.replaceWith(written.copy());
        }
    }
    return restored;
}

} // namespace rillex::viewer
