/*
 * Gives the drawing tests a diagram on a stage of 800 by 400, with a small catalogue of shapes,
 * icons, layouts and clips in the model. The strings at the top are templates for the items of one
 * node; dataOf() repeats them for each node and wraps them in diagram data, and draw() passes that
 * to the diagram and waits for the end. The other helpers go from an animateId to the stored item,
 * to its element and on to its box, text or pixels. They look at the data that the diagram holds
 * at the time, so they are of use only after setData().
 */
#pragma once

#include "diagrams/component/diagram.h"
#include "diagrams/diagram_test.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/layout_geometry.h"
#include "presentation/model/jq_model.h"
#include "runtime/event/data_event.h"

namespace rillex::diagrams {

// Items of a node; "#" stands for its number.
inline const QString iconHolder = uR"(<fxg type="IconPlaceholders" name="Square" animateId="icp#" belongTo="node#" nodeItemId="1" color="color#"
    onHolder="true"><fxg type="Icons" name="Drop" animateId="ic#" belongTo="node#" color="color#"/></fxg>)"_s;
// The itemId of each held item picks a place of "Pair" in the catalogue. That shape is 200 wide:
// the icon has its place in the left half, and the text has the right half, from 100 to 200.
inline const QString pairHolder = uR"(<fxg type="MultipleHolders" name="Pair" animateId="mh#" belongTo="node#" nodeItemId="1" color="color#">
    <fxg type="Icons" name="Drop" animateId="ic#" itemId="1" belongTo="node#" color="color#"/>
    <text type="body" text="Held #" animateId="bt#" itemId="2" belongTo="node#" color="color1"/></fxg>)"_s;
// Item 2 is placed at the top by the node layout below, and item 1, the holder, in the middle.
inline const QString title = uR"(<text type="title" text="Title #" animateId="tt#" belongTo="node#" nodeItemId="2" color="color1"/>)"_s;
inline const QString caption = uR"(<text type="highlight" text="Caption #" animateId="ht#" belongTo="node#" color="color1"/>)"_s;
// The name must be that of a clip in clips(), and animateElement marks it as a connector between
// nodes.
inline const QString connector = uR"(<swf type="Swf" name="wire" animateElement="Join" animateId="swf#" belongTo="node#" nodeItemId="1"/>)"_s;

// A diagram that fills the stage, from a catalogue of a few shapes. It is a row unless its attributes say otherwise.
class DrawnDiagram : public DiagramTest {
protected:
    DrawnDiagram()
    {
        // The first arg() fills both "%1" with the width, and the second then fills "%2", the
        // lowest number left. The height is 100 for each shape, so the bounds in the catalogue can
        // be read against it.
        const auto artwork = [](int width, const char* more = "") {
            return uR"(<Graphic xmlns="urn:rillex/fxg/2008" viewWidth="%1" viewHeight="100"><Group>
                <Path name="path1" data="M0 0H%1V100H0Z"><fill><SolidColor color="#000000"/></fill>
                </Path>%2</Group></Graphic>)"_s.arg(width)
                .arg(QLatin1String(more))
                .toUtf8();
        };
        // With an alpha of 0 this path is there for a place but is not seen, so it does not change
        // the colours that tests read.
        const char* window = R"(<Path id="placeholder1" data="M0 0H100V100H0Z"><fill><SolidColor alpha="0"/></fill></Path>)";
        write(u"square.xml"_s, artwork(100, window));
        write(u"wide.xml"_s, artwork(200));
        write(u"drop.xml"_s, artwork(100));
        write(u"sun.xml"_s, artwork(50));
        // Icons are looked up under a path of their own; it is set to that of the shapes because
        // the files are written to one place.
        STR_ICON_PATH.set(STR_RESOURCES_PATH.get());
        // Bounds are in the units of the artwork: 75,25,50,50 is the middle of a Wide, which is
        // 200 by 100. "Lost" names a file that is not written here, for tests of artwork that
        // fails to load.
        model().xmlDefaultproperties.standard = xml(R"(<shapes>
            <item name="Square" fxg="/square.xml" holdImage="true" iconbounds1="25,25,50,50" imagebounds1="0,0,100,100" textbounds1="0,0,100,100"
                microchartbounds1="0,0,100,100"/>
            <item name="Wide" fxg="/wide.xml" iconbounds1="75,25,50,50"/>
            <item name="Lost" fxg="/lost.xml"/>
            <item name="Pair" fxg="/wide.xml"><item itemId="1" iconbounds1="25,25,50,50" microchartbounds1="0,0,100,100" imagebounds1="0,0,100,100"/>
                <item itemId="2" textbounds1="100,0,100,100"/></item></shapes>)");
        model().xmlIconMenu.standard = xml(R"(<icons><item name="Drop" fxg="/drop.xml"/><item name="Sun" fxg="/sun.xml"/></icons>)");
        // An item finds its place by the number in front, so one with a nodeItemId other than 1 or
        // 2 has none. The name "all" is the one that dataOf() asks for.
        model().xmlNodeLayout.standard = xml(R"(<layouts><group name="NodeAlignment"><options name="all">
            <order nodeItemOrder="1_center_middle,2_center_top"/></options></group></layouts>)");
        model().strDefaultText = u"<text><flashrichtext><textformat font='Roberto_Regular'/></flashrichtext></text>"_s;
        model().arrDiagramTheme.insert(u"plain"_s, theme());
        model().setAnimateElement(clips());
        headless->resize({ 800, 400 });
        headless->addChild(diagram);
        diagram->mode = Diagram::PreviewMode; // there are no motions to load
        diagram->themeName = u"plain"_s;
        diagram->setWidth(800);
        diagram->setHeight(400);
        // Both events are recorded, so a test that expects just "complete" also expects that no
        // EVENT_UPDATE came.
        record(*diagram, { Event::Complete, EVENT_UPDATE });
    }
    // The body runs before the members are destroyed, so the engine lets go of the host while
    // _host still keeps it alive.
    ~DrawnDiagram() override { presentation::JQModel::instance().setMain(nullptr); }

    static Ref<ArtworkLibrary> clips()
    {
        return libraryOf(R"(<symbol name="ink" path="M0 0H20V20H0Z" width="20" height="20"/>
            <clip name="wire" frames="1" width="20" height="20"><layer name="ink" symbol="ink"/></clip>
            <clip name="rope" frames="1" width="20" height="10"><layer name="ink" symbol="ink"/></clip>)");
    }

    // Attributes that are passed in win over the usual ones. A "#" in moreItems is not replaced,
    // as those items belong to no node of the loop; the caller fills it in.
    static Xml dataOf(int nodes, const QString& nodeItems, const QString& attributes = {}, const QString& moreItems = {})
    {
        QString items;
        for (int node = 1; node <= nodes; ++node)
            items += QString(nodeItems).replace(u'#', QString::number(node));
        // One arg() call with three strings replaces them together, so a "%1" within the items
        // would not be taken for a place to fill.
        Xml data = parseXml(u"<diagramData %1><metadata>%2%3</metadata></diagramData>"_s.arg(attributes, items, moreItems));
        const Xml usual
            = xml(R"(<usual diagramName="Row" diagramType="Linear" diagramSubType="Horizontal" nodeLayoutOptions="all" defaultStyle="Solid"/>)");
        // The present value serves where there is one and the usual value is the fallback, so each
        // attribute is set without overwriting what the caller gave.
        for (const auto& [name, value] : usual.attributes())
            data.setAttribute(name, data.attribute(name, value));
        data.setAttribute(PROP_DEFAULT_NODE, nodeCountText(nodes));
        return data;
    }

    void draw(const Xml& data)
    {
        diagram->setData(data);
        diagram->drawDiagram();
        finish();
    }
    void finish() // also what has to be loaded only after something else
    {
        settle();
        settle();
    }

    // Makes the engine find an editor, for tests of what depends on one. The host is kept in _host
    // because it has to live as long as the engine may ask for it.
    void addEditor()
    {
        struct Host : Object, presentation::EngineHost, presentation::HostEditor {
            // The function is const but has to give an editor that can be changed, and the host is
            // its own editor.
            HostEditor* editorInstance() const override { return const_cast<Host*>(this); }
            DisplayObject* getCurentSlide() const override { return nullptr; }
        };
        presentation::JQModel::instance().setMain(_host = make<Host>());
    }

    Xml item(const char* id) const { return diagram->xmlMetadata().descendantWith(PROP_ANIMATE_ID, QLatin1String(id)); }
    Control* element(const char* id) const { return diagram->elementOf(item(id)); }
    // The layout's world matrix brings the box to the stage, where pixels are read. Without an
    // element the box is empty and lies at 0,0, so pixelIn() would then read the corner of the
    // stage.
    QRectF boxOf(const char* id) const { return element(id) ? diagram->layout()->worldMatrix().mapRect(shownBox(*element(id))) : QRectF(); }
    // There must be a drawn text with this id, as nothing here checks for null.
    QString textOf(const char* id) const { return as<TextHolder>(element(id))->textField()->text(); }
    // The point is halfway down the box; across runs from 0 at its left edge to 1 at its right, so
    // that a test can look beside an icon in the middle.
    quint32 pixelIn(const char* id, double across = 0.5)
    {
        return headless.pixel(int(boxOf(id).x() + boxOf(id).width() * across), int(boxOf(id).center().y()));
    }

    QString stacked() const // from back to front; hidden ones in brackets
    {
        QStringList ids;
        for (const Ref<DisplayObject>& child : diagram->layout()->children()) {
            // Only the part of the name after the last "::" is the id.
            const QString id = child->name().section(u"::"_s, -1);
            ids.append(child->isVisible() ? id : u'(' + id + u')');
        }
        return ids.join(u' ');
    }

    const Ref<Diagram> diagram = make<Diagram>();

private:
    Ref<Object> _host;
};

} // namespace rillex::diagrams
