/*
 * Builds a small diagram from a sketch and takes it through a real layout, so that tests can
 * compare where things end up. The constructor fills the shared data model with the sketch's
 * catalogues, writes the items of the nodes into metadata, reads the settings, lets the layout
 * process the items, creates elements for those not switched off and has them placed. The layout
 * works on the metadata and the map of elements, and the checks read them afterwards. The model is
 * a single instance, so making or destroying one LaidOut clears what another has put there.
 */
#include "laid_out.h"

#include "diagrams/data/items.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/grid.h"
#include "diagrams/elements/image_holder.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/elements/png_shape.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/layout_choice.h"
#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/model/diagram_data_model.h"
#include "runtime/asset/artwork_library.h"

namespace rillex::diagrams {
namespace {

// Letters of a known size, whatever the fonts.
class Letters : public TextElement {
public:
    // The alignments are set after the base class has read the item, so an absent attribute means
    // centre and top here. The prefix turns letters='80,20' into the rectangle 0,0,80,20, of which
    // the size is kept.
    void setData(const Xml& item) override
    {
        TextElement::setData(item);
        _size = rectangleOf(u"0,0,"_s + item.attribute(u"letters"_s))->size();
        _hAlign = item.attribute(PROP_TEXT_ALIGN, CENTER);
        _vAlign = item.attribute(PROP_TEXT_VALIGN, TOP);
    }
    double getTextWidth() const override { return _size.width(); }
    double getTextHeight() const override { return _size.height(); }
    void reDrawText() override {}
    void startTimer(double) override {}
    void stopTimer() override {}
    void finishTimer() override {}

private:
    QSizeF _size;
};

const QString richText = u"<text><flashrichtext><textformat font='Roberto_Regular' size='20' color='0'>%1</textformat></flashrichtext></text>"_s;

Xml xmlOf(const std::string& text)
{
    return parseXml(QString::fromStdString(text));
}

// Sets what is absent and leaves given attributes as they are. The element is a handle: itemOfNode
// drops the result and relies on the change reaching its own item.
Xml filledIn(Xml element, const std::vector<XmlAttribute>& usual)
{
    for (const auto& [name, value] : usual)
        element.setAttribute(name, element.attribute(name, value));
    return element;
}

Xml itemOfNode(const Xml& pattern, int node)
{
    Xml item = pattern.copy();
    // Nested items, such as an icon inside a holder, get their variants and their identity too.
    for (Xml each : XmlList { item } + item.descendants()) {
        // Picks the node's variant, or else the last one: '80|40' gives 80 to node 1 and 40 to
        // nodes 2 and 3, and 'right|' is empty from node 2 on. The loop runs over a copy of the
        // list because it sets attributes on the way.
        for (const auto& [name, value] : QList(each.attributes()))
            each.setAttribute(name, value.split(u'|').value(node - 1, value.section(u'|', -1)));
        const QString id = each.attribute(u"id"_s);
        const QString& type = each.name() == u"text" ? STR_TITLE : each.name() == u"swf" ? STR_SWF : STR_SHAPE;
        filledIn(each,
            { { PROP_TYPE, type }, { PROP_NAME, u"plain"_s }, { PROP_NODE_ITEM_ID, id }, { PROP_BELONG_TO, nodeName(node) },
                { PROP_ANIMATE_ID, id + QString::number(node) } });
    }
    return item;
}

void fillModel(const Sketch& sketch)
{
    DiagramDataModel::reset();
    DiagramDataModel& model = DiagramDataModel::instance();
    model.xmlDefaultproperties.standard = xmlOf("<shapes>" + sketch.shapes + "</shapes>");
    model.xmlDiagramLayout.standard = xmlOf("<layouts>" + sketch.cells + "</layouts>");
    // The sketch's order becomes the one entry of the options named 'all', which the constructor
    // chooses unless the diagram names others.
    model.xmlNodeLayout.standard = xmlOf("<layouts>" + sketch.nodeLayouts + "<group name='NodeAlignment'><options name='all'><order nodeItemOrder='"
        + sketch.order + "'/></options></group></layouts>");
    // The same artwork is returned for whatever is asked for. Its clip is called plain, the name
    // that itemOfNode gives to items without one.
    model.setAnimateElement(make<ArtworkLibrary>([](const QString&) {
        return std::optional(R"(<library><symbol name="square" path="M0 0H20V20H0Z" width="20" height="20"/>
            <clip name="plain" frames="1" width="20" height="20"><layer name="ink" symbol="square"/></clip></library>)"_ba);
    }));
}

} // namespace

LaidOut::LaidOut(const Sketch& sketch)
{
    fillModel(sketch);
    // Attributes in the sketch win over these defaults. A sketch can therefore state a defaultNode
    // that differs from the number of nodes for which items are made.
    Xml data = filledIn(xmlOf("<diagramData " + sketch.diagram + "/>"),
        { { PROP_DIAGRAM_TYPE, STR_LINEAR }, { PROP_DEFAULT_NODE, nodeCountText(sketch.nodes) }, { PROP_NODE_LAYOUT_OPTIONS, u"all"_s } });
    // This is a part of data, so the items appended below are there when the settings are read
    // from data.
    metadata = data.append(u"metadata"_s);
    const Xml patterns = xmlOf("<items>" + sketch.items + "</items>");
    for (int node = 1; node <= sketch.nodes; ++node) {
        for (const Xml& pattern : patterns.elements()) {
            // Looks for the node's number within the text, so nodes='13' means nodes 1 and 3.
            // Without the attribute the default is the number itself, which matches.
            if (pattern.attribute(u"nodes"_s, QString::number(node)).contains(QString::number(node)))
                metadata.append(itemOfNode(pattern, node));
        }
    }

    // The settings come out one smaller than the size passed in, so one is added here: a box of
    // 999 by 599 goes in as 1000 by 600 and arrives as 999 by 599.
    layout = createLayout(readLayoutSettings(data, xmlOf("<template " + sketch.design + "/>"), sketch.box + QSizeF(1, 1)));
    layout->processLayout(metadata);
    // Elements are made from the items as processLayout has left them, in document order. The map
    // handed to the update calls therefore holds the elements made earlier, but not yet the
    // current one.
    for (const Xml& each : metadata.descendants()) {
        if (each.hasAttribute(PROP_ANIMATE_ID) && !isSwitchedOff(each))
            create(each);
    }
    layout->updateTextArea(metadata, elements);
    placeAgain();
    // A linear diagram is placed twice, and the places expected in its tests are those after the
    // second time.
    if (layout->settings().diagramType == STR_LINEAR)
        placeAgain();
}

LaidOut::~LaidOut()
{
    DiagramDataModel::reset();
}

void LaidOut::create(const Xml& item)
{
    const QString type = item.attribute(PROP_TYPE);
    const QString view = item.attribute(u"view"_s, u"100,100"_s);
    const Xml artwork = parseXml(u"<Graphic viewWidth='%1' viewHeight='%2'/>"_s.arg(entryOf(view), entryOf(view, 1)));
    Ref<Control> element;
    // Keeps the new element in the common pointer and returns it in its own type for the calls
    // that need that type.
    const auto made = [&]<typename Element>(const Ref<Element>& fresh) -> Element& { return static_cast<Element&>(*(element = fresh)); };

    if (isTextType(type)) {
        element = createText(item);
    } else if (isClipType(type)) {
        SWFLoader& clip = made(make<SWFLoader>());
        clip.diagramType = layout->settings().diagramType;
        layout->updateSWFProperties(clip, item);
        clip.setData(item);
    } else if (type == STR_GRID) {
        Grid& grid = made(make<Grid>());
        // A grid reads its data before the layout sets its properties, whereas a clip reads it
        // afterwards.
        grid.setData(item);
        layout->updateGridProperties(grid, item);
        grid.drawGridLayout();
    } else if (type == STR_IMAGE) {
        layout->updateImageProperties(made(make<ImageHolder>()), item, elements);
    } else if (type == STR_MICRO_CHART) {
        layout->updateMicroChartProperties(made(make<PercentageMicroChart>()), item, elements);
    } else if (item.flag(u"bitmap"_s)) {
        layout->updatePNGShapeProperties(made(make<PNGShape>()), artwork, item);
    } else {
        layout->updateShapeProperties(made(make<FXGShape>()), isCustomImage(item) ? Xml() : artwork, item, elements);
    }
    // An element that a test finds visible has thus been shown by the layout.
    element->setVisible(false);
    elements[elementKeyOf(item)] = element;
}

Ref<Control> LaidOut::createText(const Xml& item)
{
    Ref<TextElement> text = make<Letters>();
    if (item.hasAttribute(PROP_TEXT)) {
        text = make<TextHolder>();
        // The words go into the rich text as they stand, so they must be valid inside XML. Copying
        // the handle allows appending to an item that is const here.
        Xml(item).append(parseXml(richText.arg(item.attribute(PROP_TEXT))));
    }
    text->diagramType = layout->settings().diagramType;
    text->diagramSubType = layout->settings().diagramSubType;
    text->diagramLayout = layout->settings().diagramLayout;
    layout->updateTextProperties(*text, item, elements);
    text->setData(item);
    return text;
}

Xml LaidOut::item(const QString& id) const
{
    return metadata.descendantWith(PROP_ANIMATE_ID, id);
}

QRectF LaidOut::box(const QString& id) const
{
    return shownBox((*this)[id]);
}

void LaidOut::expect(const std::vector<Place>& places) const
{
    for (const Place& place : places) {
        const QRectF found = box(QString::fromLatin1(place.id));
        // A coordinate that is not a number counts as met. The tolerance lets the tests write two
        // decimals, such as 33.33 for a thirtieth of 1000.
        const auto isNear = [](double value, double wanted) { return std::isnan(wanted) || std::abs(value - wanted) < 0.011; };
        EXPECT_TRUE(
            isNear(found.x(), place.x) && isNear(found.y(), place.y) && isNear(found.width(), place.width) && isNear(found.height(), place.height))
            << place.id << " lies at " << found.x() << ", " << found.y() << " and is " << found.width() << " by " << found.height();
    }
}

void expectPlaces(const std::vector<PlacingCase>& cases)
{
    for (const PlacingCase& each : cases) {
        SCOPED_TRACE(each.name);
        // The temporary dies with this statement, so the next case starts with an empty model.
        LaidOut(each.sketch).expect(each.places);
    }
}

} // namespace rillex::diagrams
