/*
 * Times how a diagram's data is generated and its elements are placed, for linear, grid and
 * circular layouts. Each benchmark passes its diagram attributes and an item order to
 * generateAndPlace, which first fills the shared model with small catalogues and builds one
 * design. The timed work then derives fresh data from that design, creates the layout and updates
 * the elements. The elements themselves are kept from one pass to the next.
 */
#include "benchmark.h"
#include "diagrams/data/generation.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/layout_choice.h"
#include "diagrams/model/diagram_data_model.h"

using namespace rillex;
using namespace rillex::diagrams;

namespace {

constexpr int nodeCount = 6;

// Two holders with an icon each, and two texts.
const QString nodeItems = uR"(
    <fxg type="IconPlaceholders" name="Disc" animateId="icp%1" belongTo="node%1" nodeItemId="1"><fxg type="Icons" animateId="ic%1"/></fxg>
    <fxg type="IconPlaceholders" name="Disc" animateId="imp%1" belongTo="node%1" nodeItemId="2"><fxg type="Icons" animateId="im%1"/></fxg>
    <text type="title" animateId="tt%1" belongTo="node%1" nodeItemId="3" primaryType="true">%2</text>
    <text type="body" animateId="bt%1" belongTo="node%1" nodeItemId="4" secondaryType="true">%2</text>)"_s;
const QString richText = u"<text><flashrichtext><textformat font='Roberto_Regular' size='24'>Collect the rain</textformat></flashrichtext></text>"_s;

// Joins copies of the pattern, each with its own multiple of the step. With count 3 and step 16
// the places receive 0, 16 and 32.
QString repeated(const QString& pattern, int count, double step)
{
    QString text;
    for (int i = 0; i < count; ++i)
        text += pattern.arg(i * step);
    return text;
}

void fillCatalogues(const QString& order)
{
    DiagramDataModel& model = DiagramDataModel::instance();
    // Disc comes after 200 other items, so a search by name from the front has to pass them all.
    model.xmlDefaultproperties.standard
        = parseXml(u"<shapes>%1<item name='Disc' iconbounds1='20,20,60,60'/></shapes>"_s.arg(repeated(u"<item name='Other%1'/>"_s, 200, 1)));
    // Six columns of 16 percent start at 0, 16 and so on up to 80, and end at 96. The number of
    // columns follows nodeCount but "node6" is written out, so the two must be changed together.
    model.xmlDiagramLayout.standard
        = parseXml(u"<layouts><layout name='row'><cells node='node6'><columns>%1</columns></cells></layout></layouts>"_s.arg(
            repeated(u"<item percentLeft='%1' percentWidth='16'/>"_s, nodeCount, 16)));
    // The four rows of 25 percent match the four items of a node. The order refers to them by
    // their nodeItemId.
    model.xmlNodeLayout.standard = parseXml(uR"(<layouts><layout name="stack"><rows>%1</rows></layout>
        <group name="NodeAlignment"><options name="all"><order nodeItemOrder="%2"/></options></group></layouts>)"_s.arg(
        repeated(u"<item percentTop='%1' percentHeight='25'/>"_s, 4, 25), order));
}

// The elements are at hand, and their texts laid out.
double generateAndPlace(const QString& attributes, const QString& order)
{
    fillCatalogues(order);
    QString items;
    for (int node = 1; node <= nodeCount; ++node)
        items += nodeItems.arg(node).arg(richText);
    const Xml design = parseXml(u"<diagram nodeLayoutOptions='all' %1><nodes><metadata>%2</metadata></nodes></diagram>"_s.arg(attributes, items));
    const Xml artwork = parseXml(u"<Graphic viewWidth='100' viewHeight='100'/>"_s);

    // Lives outside the timed lambda: the first pass creates the elements and later ones find them
    // by key.
    ElementMap elements;
    const double time = duration(
        [&] {
            // Works on a copy, so each pass starts from the same design.
            const Xml data = DiagramUtils::getDiagramData(design.copy(), nodeCountText(nodeCount));
            const Xml metadata = metadataOf(data);
            const Ref<DiagramLayout> layout = createLayout(readLayoutSettings(data, design, { 1920, 1080 }));
            layout->processLayout(metadata);
            // Icons are nested in their holders, so descendants are needed to reach them. That
            // makes 24 shapes for the six nodes; the texts lie directly under the metadata.
            for (const Xml& item : metadata.descendants(u"fxg"_s)) {
                // A reference into the map, so the assignment below stores the new element there.
                // A key that is not yet known gives an empty entry.
                Ref<Control>& shape = elements[elementKeyOf(item)];
                shape = shape ? shape : Ref<Control>(make<FXGShape>());
                layout->updateShapeProperties(static_cast<FXGShape&>(*shape), artwork, item, elements);
            }
            for (const Xml& item : metadata.elements(u"text"_s)) {
                Ref<Control>& text = elements[elementKeyOf(item)];
                text = text ? text : Ref<Control>(make<TextHolder>());
                layout->updateTextProperties(static_cast<TextHolder&>(*text), item, elements);
                // Only a new text is given its data; in later passes it keeps what it has.
                if (!text->data())
                    text->setData(item);
            }
            // Runs after the loops above, because it needs the elements they put into the map.
            layout->updateTextArea(metadata, elements);
            layout->positionNodeItems(metadata, elements);
            // Linear layouts position their items twice in each pass. Keep this in mind when
            // comparing their figures with the circular one.
            if (layout->settings().diagramType == STR_LINEAR)
                layout->positionNodeItems(metadata, elements);
        },
        101);
    // Takes the small catalogues out of the shared model again, so they do not reach a later
    // benchmark.
    DiagramDataModel::reset();
    return time;
}

const QString linear = u"diagramType='Linear' diagramSubType='Horizontal'"_s;

} // namespace

double diagramsDefault()
{
    return generateAndPlace(linear, u"1,2,3,4"_s);
}

double diagramsDistribute()
{
    return generateAndPlace(linear, u"2,1_distribute,3,4"_s);
}

double diagramsAlternative()
{
    // Two orders, separated by a semicolon, are given for the same four items.
    return generateAndPlace(linear, u"2,1_alternative,3,4;3,4,1_alternative,2"_s);
}

double diagramsGrid()
{
    // The names "row" and "stack" must match those in fillCatalogues.
    return generateAndPlace(linear + u" diagramLayout='row' nodeLayout='stack'"_s, {});
}

double diagramsCircular()
{
    return generateAndPlace(u"diagramType='Circular' diagramSubType='Ring'"_s, {});
}
