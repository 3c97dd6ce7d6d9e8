/*
 * Sets up what tests of presentation elements share: a headless stage, a host that records edits,
 * and a slide that is loaded and drawn before a test looks at it. The fixture registers its host
 * with the shared model and catches log lines, then show() builds a layout and a slide from XML
 * and runs the stage until the slide is drawn. Tests then act through drag() or the stage and read
 * pixels, the host's lists, counted events or the log.
 */
#pragma once

#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"

#include <gtest/gtest.h>

namespace rillex::presentation {

// A host that stores what elements hand to its editor, and remembers it.
struct ElementHost : Object, EngineHost, HostEditor {
    // Without edits there is no editor instance, which is how a test chooses between viewing and
    // editing.
    HostEditor* editorInstance() const override { return edits ? const_cast<ElementHost*>(this) : nullptr; }
    double applicationScaleRatio() const override { return scaleRatio; }
    DisplayObject* getCurentSlide() const override { return slide; }
    void changeCurrentSlideText(const QString& text, const QString& nodeName, const QString&) override
    {
        // The text is also written back into the slide's data, so later reads of that data see the
        // edit.
        texts.append(text);
        slide->data().child(nodeName).setText(text);
    }
    void updateAnnotationOperation(const Xml& annotation, const QString&) override { nodes.append(annotation); }
    void changeEditOperation(const QString&, const QString&, const Xml& changed, Edit) override { nodes.append(changed); }

    Ref<Slide> slide;
    bool edits = false;
    double scaleRatio = 1;
    QStringList texts;
    XmlList nodes;
};

// One slide of 1024 x 768 on a stage, with two texts of 80 % at its top.
class ElementScene : public testing::Test {
protected:
    ElementScene()
    {
        // The model is shared by all tests of the process, so what an earlier one left is cleared
        // before the new host goes in.
        JQModel::instance().clear();
        JQModel::instance().setMain(host);
        setLogSink([this](const QString& line) { logged.append(line); });
    }
    ~ElementScene() override
    {
        // The sink captures this fixture, so it must be gone before the log list is destroyed.
        setLogSink(nullptr);
        if (host->slide)
            host->slide->forcedClear();
    }

    // The attributes of the title's layout item hold over the usual ones.
    Slide& show(const QString& children, const QString& titleItem = {})
    {
        const QString item = uR"(<item name="%1" visible="true" width="80%" height="auto" hAlign="left" vAlign="top"/>)"_s;
        const Xml layouts = parseXml(uR"(<layouts><layout id="1" name="top" appliesto="text,image,icon">)"_s + item.arg(u"titletext"_s)
            + item.arg(u"subtitletext"_s) + item.arg(u"graphic"_s).replace(u"auto"_s, u"50%"_s) + u"</layout></layouts>"_s);
        const Xml own = parseXml(u"<item %1/>"_s.arg(titleItem));
        // These go onto the layout's item for the title before the layouts are stored, replacing
        // attributes of the same name.
        for (const auto& [name, value] : own.attributes())
            layouts.descendant(u"item"_s).setAttribute(name, value);
        JQModel::instance().setSlideLayouts(layouts);

        // A second call in one test replaces the slide, so references to the earlier one or its
        // elements must not be used again.
        headless->removeChildren();
        host->slide = headless->addChild(make<Slide>());
        slide().setData(parseXml(uR"(<slide id="s1" layout="top">%1</slide>)"_s.arg(children)));
        slide().setIsSaved(true);
        slide().setFontLoaded(true);
        slide().setWidth(1024);
        slide().setHeight(768);
        slide().draw();
        // Loading and drawing may need several turns. At most 20 rounds of 100 ms are given, so a
        // slide that never finishes fails the test instead of hanging it.
        for (int round = 0; round < 20 && !slide().isDrawn(); ++round) {
            headless.settle();
            headless.advance(100);
        }
        EXPECT_TRUE(slide().isDrawn());
        return slide();
    }

    static QString texts(const QString& title, const QString& attributes = {})
    {
        // XML forbids the same attribute twice on an element, so the usual size is left out when
        // the caller names one.
        const QString size = attributes.contains(u"fontSize") ? QString() : uR"(fontSize="40")"_s;
        return uR"(<background bgColor="0xffffff"/><titletext fontColor="0x112233" fontHighlightColor="0xff0000" %1 %2>%3</titletext>
            <subtitletext fontSize="30" alternateColor="0x445566" alternateHighlightColor="0x0000ff">Below</subtitletext>)"_s.arg(
            size, attributes, title);
    }

    Slide& slide() const { return *host->slide; }
    SpriteTextField& title() const { return *slide().getSlideElement(u"titletext"_s)->elementAs<SpriteTextField>(); }
    SpriteTextField& subtitle() const { return *slide().getSlideElement(u"subtitletext"_s)->elementAs<SpriteTextField>(); }

    // How often the type reaches the place from now on.
    const int& count(EventDispatcher& place, const QString& type)
    {
        // Each counter has its own allocation, so the returned reference and the listener's stay
        // valid when the vector grows.
        int& times = *_counts.emplace_back(std::make_unique<int>(0));
        place.addEventListener(type, { host.get(), [&times](Event&) { ++times; } });
        return times;
    }

    void drag(QPointF from, QPointF to)
    {
        headless.press(from.x(), from.y());
        headless.move(to.x(), to.y());
        headless.release(to.x(), to.y());
    }

private:
    // Declared before the stage and thus destroyed after it, so listeners that still fire while
    // the stage goes down find their counters.
    std::vector<std::unique_ptr<int>> _counts;

protected:
    HeadlessStage headless;
    QStringList logged;
    Ref<ElementHost> host = make<ElementHost>();
};

} // namespace rillex::presentation
