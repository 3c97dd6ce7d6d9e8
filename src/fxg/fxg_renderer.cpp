/*
 * Builds display objects from an XML tree and reports when the artwork is drawn. renderElement()
 * walks the nodes depth first with a Builder, which passes each child its surroundings: the
 * element it belongs to, the container that shows it, and the depth. Registered names become
 * elements, filled from their attributes before their children are built; other names only pass
 * their children on. A progress object, shared with the elements that join it, then tells the
 * renderer when to send its event.
 */
#include "fxg/fxg_renderer.h"

#include "fxg/artwork_progress.h"
#include "fxg/elements/containers.h"
#include "fxg/elements/next_frame.h"
#include "fxg/namespaces.h"
#include "fxg/schema_type_registry.h"
#include "runtime/object/properties.h"
#include "runtime/xml/author_log.h"

namespace rillex::fxg {

// Wrappers count as well. The top node has depth 0, so 41 levels are built; this bounds the
// recursion.
static constexpr int deepest = 40;

// --- Attributes

namespace {

// What a text means to a property, by what the property holds now.
Value valueFor(const Value& current, const QString& text)
{
    if (current.isFlag())
        return text == u"true";
    // Colours: #FF0000 gives 16711680, and digits that can't be read give 0. A property that holds
    // text keeps the # as it is.
    if (current.isNumber() && text.startsWith(u'#'))
        return QStringView(text).sliced(1).toUInt(nullptr, 16);
    return text;
}

// Copies each attribute into the property of its name, if there is one.
void mapProperties(const Xml& node, const Namespaces& namespaces, Object& target)
{
    const PropertyTable& properties = target.properties();
    for (const XmlAttribute& attribute : node.attributes()) {
        const qsizetype colon = attribute.name.indexOf(u':');
        if (colon >= 0 && namespaces.contains(attribute.name))
            continue; // the elements' own attributes have no prefix
        // A foreign prefix is cut off: d:id is written to id.
        const Property* property = properties.find(colon < 0 ? attribute.name : attribute.name.sliced(colon + 1));
        if (property && property->write)
            property->write(target, valueFor(property->read(target), attribute.value));
    }
}

} // namespace

// --- The tree

// Builds one artwork.
class FXGRenderer::Builder {
public:
    // What lies around a node: an element, or the host of the whole artwork.
    struct Place {
        IFXGElement* element = nullptr;
        Sprite* container = nullptr;
        int depth = 0;
    };

    Builder(FXGRenderer& renderer, ArtworkProgress& progress)
        : _renderer(renderer), _progress(progress), _classes(SchemaTypeRegistry::instance().classes(renderer._documentNS))
    {
    }

    void build(const Xml& node, const Namespaces& around, const Place& place)
    {
        if (!node.isElement() || place.depth > deepest || _isCutShort)
            return;
        // The namespaces are worked out again only where they may change.
        if (Namespaces::areDeclaredBy(node))
            buildNamed(node, around.within(node), place);
        else
            buildNamed(node, around, place);
    }

private:
    void buildNamed(const Xml& node, const Namespaces& namespaces, const Place& place)
    {
        const QString name = node.localName();
        const auto maker = namespaces.contains(node.name()) ? _classes.value(name) : nullptr;
        if (!maker) {
            // Wrappers and unknown elements stand for what is inside them.
            buildChildren(node, namespaces, place.element ? place : Place { .depth = place.depth });
            return;
        }

        const MadeElement made = maker();
        FXGDisplayElement* display = made.element->display();
        if (display && !display->hasRoom()) {
            // Stops every later build() call, so the fault is logged once; what stands already
            // stays and is still added to its parents.
            _isCutShort = true;
            return logFault(node, u"There is more artwork than there is room for: some of it isn't shown"_s);
        }
        if (display) {
            if (auto* graphic = name == u"Graphic" ? as<Graphic>(display) : nullptr)
                prepare(*graphic, node);
            display->joinArtwork(_progress, place.element ? place.element->display() : nullptr);
        }
        mapProperties(node, namespaces, *made.object);
        // What isn't displayed itself, such as a fill, is taken by the element around it.
        if (!display && place.element)
            made.element->attachTo(*place.element);
        made.element->readText(node);
        buildChildren(node, namespaces, { made.element, display, place.depth });
        if (display && place.container)
            place.container->addChild(display); // with all that it holds: fewer parents hear of each child
    }

    void buildChildren(const Xml& node, const Namespaces& namespaces, Place place)
    {
        // The place is a copy, so siblings all get the same depth.
        ++place.depth;
        const int count = node.childCount();
        for (int i = 0; i < count; ++i)
            build(node.childAt(i), namespaces, place);
    }

    void prepare(Graphic& graphic, const Xml& node)
    {
        graphic.animate = node.parent().flag(u"animate"_s);
        graphic.pictureRoot = _renderer._pictureRoot;
        // A later or inner Graphic replaces this one: the last prepared counts.
        _renderer._graphic = &graphic;
    }

    FXGRenderer& _renderer;
    ArtworkProgress& _progress;
    const SchemaTypeRegistry::Classes _classes;
    bool _isCutShort = false;
};

FXGRenderer::FXGRenderer(const QString& documentNS) : _documentNS(documentNS) {}

FXGRenderer::~FXGRenderer() = default;

void FXGRenderer::renderElement(const Xml& node, Sprite* parent)
{
    const Ref<FXGRenderer> alive = this; // until it has reported
    // The callback holds the renderer, so it outlives a caller that lets go of it before the
    // event.
    const auto progress = make<ArtworkProgress>(Callback<>([alive] { alive->dispatch(EVENT_DRAW_COMPLETE); }));
    auto* element = dynamic_cast<IFXGElement*>(parent);
    Builder(*this, *progress).build(node, Namespaces::around(node, _documentNS), { .element = element, .container = parent });
    // The tree is drawn only in the next frame, so finishing now would be too early.
    inNextFrame(progress, [](Object& object) { static_cast<ArtworkProgress&>(object).finish(); });
}

} // namespace rillex::fxg
