/*
 * Builds a row diagram from a short description, draws it on the headless stage and moves its
 * animation by a simulated clock, for tests that compare what is visible and which events came. A
 * test calls play() with a Design, moves on with step(), and waits with finishStep() or rest()
 * before it reads shown() or events(). draw() has to come first, directly or through play(), as
 * the other helpers use the diagram it sets.
 */
#pragma once

#include "diagrams/component/diagram.h"
#include "diagrams/diagram_engine.h"
#include "diagrams/diagram_test.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/playback/diagram_all_at_once_animation.h"
#include "presentation/model/engine_host.h"
#include "presentation/model/jq_model.h"

namespace rillex::diagrams {

// A diagram in a presentation, with the real motions. Each node has a holder with an icon, a title and a caption.
class PlayedDiagram : public DiagramTest {
protected:
    struct Design {
        QString options {}; // attributes of the data; they hide those of a plain row
        QString highlights = u"---"_s; // for each node: as a "s"tep, on a "c"lick, or not
        bool isOneAtTime = false;
        QString more {}; // further items of each node; "#" stands for its number
        QString last {}; // items behind all others
    };

    // Fits Design::more, where each # becomes the node's number. Its name matches the clip that
    // the constructor puts in the library.
    inline static const QString connector = u"<swf type='Swf' name='wire' animateId='swf#' belongTo='node#' nodeItemId='1' alpha='0.8'/>"_s;

    PlayedDiagram()
    {
        useResourceSet();
        HeadlessStage::settle();
        model().xmlAnimateElement = xml("<clips><clip name='wire' start='2,10' loop='20'/></clips>");
        model().setAnimateElement(libraryOf("<symbol name='dot' path='M0 0H8V8H0Z'/><clip name='wire' frames='20' width='40' height='8'>"
                                            "<layer symbol='dot'><key frame='20' x='32'/></layer></clip>"));
        presentation::JQModel::instance().setMain(_host);
    }

    static Xml dataOf(const Design& design)
    {
        QString items;
        for (int node = 1; node <= design.highlights.size(); ++node) {
            const QChar highlight = design.highlights[node - 1];
            // arg() binds to the last literal alone, so a % in design.more is left as it is, while
            // replace() works on the joined text and numbers the extra items too. For `sc-`, node
            // 1 is highlighted, node 2 is also clickable and node 3 is neither.
            items += QString(
                u"<fxg type='IconPlaceholders' name='Circle' animateId='icp#' belongTo='node#' nodeItemId='1' color='color#' onHolder='true'>"
                "<fxg type='Icons' name='Drop' animateId='ic#' belongTo='node#' color='color#'/></fxg>"_s
                + design.more
                + u"<text type='title' text='T#' animateId='tt#' belongTo='node#' nodeItemId='2' color='color#' fontSize='14'/>"
                  "<text type='highlight' text='H#' animateId='ht#' belongTo='node#' color='color#' highlighted='%1' clickableHighlight='%2'/>"_s.arg(
                      highlight == u'-' ? u"false"_s : u"true"_s, highlight == u'c' ? u"true"_s : u"false"_s))
                         .replace(u'#', QString::number(node));
        }
        // The arg() with three values fills its places in one pass, so markers inside the items
        // are not filled again. Items in design.last miss the numbering above and keep any #.
        Xml data
            = parseXml(u"<diagramData diagramName='Row' diagramType='Linear' diagramSubType='Horizontal' defaultStyle='Solid' defaultNode='%1 Nodes' "
                       "selectedAnimationStyle='Rise'><metadata selectedShape='Circle' defaultAnimationType='%2'>%3</metadata></diagramData>"_s.arg(
                           QString::number(design.highlights.size()), design.isOneAtTime ? u"oneAtTime"_s : u"allAtOnce"_s, items + design.last));
        // Wrapping the options in an element lets the parser split them, so they must be written
        // as XML attributes.
        const Xml options = parseXml(u"<options %1/>"_s.arg(design.options));
        for (const XmlAttribute& option : options.attributes())
            data.setAttribute(option.name, option.value);
        return data;
    }

    void draw(const Xml& data)
    {
        headless->removeChildren();
        diagram = headless->addChild(make<Diagram>());
        record(*diagram,
            { EVENT_ANIMATION_FINISHED, EVENT_ALL_ANIMATION_COMPLETE, EVENT_INTRO_ANIMATION_COMPLETE, EVENT_BACKWARD_ANIMATION_COMPLETE,
                EVENT_ANIMATION_SEQUENCE_COMPLETE, EVENT_ANIMATION_ONE_AT_TIME_COMPLETE });
        diagram->themeName = u"mltHighlightWhitebgRed"_s;
        diagram->setWidth(400);
        diagram->setHeight(300);
        diagram->setData(data);
        diagram->drawDiagram();
        runUntil([this] { return diagram->isDrawn(); });
        settle();
        // Drops the events raised while drawing, so that a test hears just those of playback.
        told();
    }

    // Returns with the animation just started; finishStep() or rest() then lets the time pass.
    void play(const Design& design)
    {
        draw(dataOf(design));
        diagram->playAnimation();
    }

    // Lets pending work finish before each frame of 1/30 second. The condition is looked at first,
    // so one already met costs no time. The bound, 600 frames by default, turns a wait that would
    // not end into a failed expectation, after which the test goes on.
    void runUntil(const std::function<bool()>& isOver, int mostSeconds = 20)
    {
        for (int frame = 0; frame < 30 * mostSeconds && !isOver(); ++frame) {
            HeadlessStage::settle();
            headless.advance(1000.0 / 30);
        }
        EXPECT_TRUE(isOver());
    }

    void finishStep()
    {
        runUntil([this] { return diagram->isSequenceAnimationCompleted(); });
    }

    // Also the fades and loops, which no step waits for, are over then.
    void rest()
    {
        finishStep();
        headless.advance(2000);
    }

    // Any character other than > goes back.
    void step(QChar direction) { direction == u'>' ? diagram->gotoAnimateNext() : diagram->gotoAnimatePrevious(); }

    Control* element(const QString& id) const { return diagram->elementOf(diagram->xmlMetadata().descendantWith(PROP_ANIMATE_ID, id)); }

    // The ids of what can be seen, without the nodes' holders; in brackets what is dimmed.
    QString shown() const
    {
        QStringList ids;
        for (const Xml& item : diagram->xmlMetadata().elements()) {
            const QString id = item.attribute(PROP_ANIMATE_ID);
            // Items are judged by their own alpha: 0.3 gives `(tt1)`, the connector's 0.8 a plain
            // `swf1`.
            if (const Control* each = diagram->elementOf(item); each && each->isVisible() && each->alpha() > 0 && !id.startsWith("icp"_L1))
                ids.append(each->alpha() < 0.5 ? u'(' + id + u')' : id);
        }
        return ids.join(u' ');
    }

    // The events since last asked, by short names
    QString events()
    {
        // Just pairs that stand together in this order become `step` or `end`; a lone or swapped
        // event keeps its long name, so a comparison with the short form fails.
        return told()
            .replace(EVENT_BACKWARD_ANIMATION_COMPLETE, u"first"_s)
            .replace(EVENT_INTRO_ANIMATION_COMPLETE, u"intro"_s)
            .replace(EVENT_ANIMATION_SEQUENCE_COMPLETE + u' ' + EVENT_ANIMATION_ONE_AT_TIME_COMPLETE, u"step"_s)
            .replace(EVENT_ANIMATION_FINISHED + u' ' + EVENT_ALL_ANIMATION_COMPLETE, u"end"_s);
    }

    Ref<Diagram> diagram;

private:
    struct Host : Object, presentation::EngineHost {
        QString getActiveView() const override { return u"presentationView"_s; }
    };
    // Held here so that the host lives as long as the fixture.
    Ref<Host> _host = make<Host>();
};

} // namespace rillex::diagrams
