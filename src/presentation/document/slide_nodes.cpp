/*
 * Finds slides in a document's tree and puts them in their place. Ordinary slides are direct
 * children of the document, highlight slides lie two containers deep, and master slides lie in a
 * container of their own. Ordinary slides therefore share their parent with other nodes, and
 * positions refer to the list of one kind, not to all children.
 */
#include "presentation/document/slide_nodes.h"

#include "presentation/model/document_constants.h"
#include "presentation/slide/i_slide.h"

namespace rillex::presentation::SlideNodes {

using namespace Constants;

static const QString additionalContent = u"additionalcontent"_s;
static const QString highlightContainer = u"highlightslides"_s;
static const QString masterContainer = u"masterslides"_s;

XmlList slides(const Xml& document)
{
    return document.elements(STR_NODE_SLIDE);
}

// Takes all elements of the container, whatever their names, unlike the other two lists. A missing
// container gives an empty list.
XmlList highlightSlides(const Xml& document)
{
    return document.child(additionalContent).child(highlightContainer).elements();
}

XmlList masterSlides(const Xml& document)
{
    return document.child(masterContainer).elements(u"masterslide"_s);
}

// Goes by the slide's mode, not by the container it lies in.
bool isHighlight(const Xml& slide)
{
    return slide.attribute(u"mode"_s) == ISlide::MODE_HIGHLIGHT;
}

bool holdsSlides(const Xml& child)
{
    return child.localName() == STR_NODE_SLIDE || child.localName() == additionalContent || child.localName() == masterContainer;
}

Xml withId(const XmlList& slides, const QString& id)
{
    // Where several slides share the id, the first one wins.
    const auto found = std::ranges::find(slides, id, [](const Xml& slide) { return slide.attribute(STR_ATTRIBUTE_ID); });
    return found != slides.cend() ? *found : Xml();
}

int positionOf(const XmlList& slides, const Xml& slide)
{
    const qsizetype position = slides.indexOf(slide);
    const QString id = slide.attribute(STR_ATTRIBUTE_ID);
    // The id helps when the slide is a copy and not the node in the list. An empty id is not
    // looked up, as it would match the first slide that has none.
    return int(position >= 0 || id.isEmpty() ? position : slides.indexOf(withId(slides, id)));
}

QString placeOf(const Xml& document, const Xml& node)
{
    const std::pair<QString, XmlList> kinds[] {
        { u"slide"_s, slides(document) },
        { u"highlight slide"_s, highlightSlides(document) },
        { u"master slide"_s, masterSlides(document) },
    };
    for (const auto& [kind, all] : kinds) {
        const auto found = std::ranges::find_if(all, [&node](const Xml& slide) { return node.isWithin(slide); });
        // The third slide has index 2 and gives "slide 3".
        if (found != all.cend())
            return u"%1 %2"_s.arg(kind).arg(found - all.cbegin() + 1);
    }
    return node.isWithin(document) ? u"document"_s : QString();
}

static void insertAmong(const XmlList& siblings, Xml parent, Xml slide, int position)
{
    // With 3 slides, position 3 goes right after the last slide and so before any container that
    // follows it, while 5 or -1 goes behind everything in the parent.
    if (position > 0 && position <= siblings.size())
        slide.insertAfter(siblings[position - 1]);
    else if (position == 0 && !siblings.isEmpty())
        slide.insertBefore(siblings.first());
    else
        parent.append(slide);
}

void insert(Xml document, Xml slide, int position)
{
    insertAmong(slides(document), document, slide, position);
}

void insertHighlight(Xml document, Xml slide, int position)
{
    // Makes the containers where they are missing. A new one has no slides, so the slide is then
    // simply appended.
    insertAmong(highlightSlides(document), document.ensureChild(additionalContent).ensureChild(highlightContainer), slide, position);
}

bool move(const Xml& document, int from, int to, const QString& where)
{
    const XmlList all = slides(document);
    Xml moved = all.value(from);
    // Both nodes are fetched before anything moves, so the shift in positions does no harm. For A
    // B C, moving 0 to 2 gives B C A with "after" and B A C with any other word.
    const Xml target = all.value(to);
    if (!moved || !target || from == to)
        return false;
    if (where == u"after"_s)
        moved.insertAfter(target);
    else
        moved.insertBefore(target);
    return true;
}

} // namespace rillex::presentation::SlideNodes
