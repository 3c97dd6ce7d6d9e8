/*
 * Sets up a presentation document that can be drawn and played on a headless stage. The
 * constructor fills the shared JQModel with layouts, themes, fonts and element kinds. A test then
 * opens slide XML, which gives the host a new controller, puts a slide on the stage and lets its
 * loads finish before it looks at anything. Since the model is a singleton that outlives a test,
 * the destructor clears it again.
 */
#pragma once

#include "presentation/document/app_controller.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/fake_graphic.h"
#include "presentation/slide/slide_utils.h"
#include "printers.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"
#include "runtime/paint/png.h"
#include "ui/model/vx_elements_model.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace rillex::presentation {

// A document in a host that has an editor's view when a test wants one, on our own layouts and themes. Charts and stacks are fakes.
class SlideFixture : public testing::Test {
protected:
    struct Host : Object, EngineHost, HostEditorView {
        AppController* appController() const override { return controller; }
        AppModel* appModel() const override { return &controller->model(); }
        Folder appStorageDirectory() const override { return Folder(storage.path()); }
        QString getActiveView() const override { return activeView; }
        // The same object serves as the editor's view, but just while activeView reads
        // "editorView"; it starts empty, so callers get null at first. The cast is needed because
        // the getter is const.
        HostEditorView* editorView() const override { return activeView == u"editorView" ? const_cast<Host*>(this) : nullptr; }
        void addThumbnail(const QImage& thumbnail, const Xml&, int index, bool) override { thumbnails.append({ index, thumbnail.size() }); }

        Ref<AppController> controller;
        QTemporaryDir storage;
        QString activeView;
        QList<std::pair<int, QSize>> thumbnails;
    };

    inline static const QString texts = u"<titletext fontSize='44'>Title</titletext><subtitletext fontSize='24'>Subtitle</subtitletext>"_s;

    SlideFixture()
    {
        FakeGraphic::declare();
        model.setMain(host);
        model.getNetStatus = [] { return false; };
        model.setSlideLayouts(readResourceXml(u"layouts.xml"_s));
        model.setXmlThemeContent(readResourceXml(u"themes.xml"_s));
        ui::VXElementsModel::instance().setXmlFonts(readResourceXml(u"fonts/fonts.xml"_s));
        model.xmlDefaultSlideElementAnimationOrder = parseXml(u"<order><graphic delay='0.2'/></order>"_s);
        // The gantt kind names another class than the fake one, which gives tests an element whose
        // graphic has no view.
        model.xmlSlideElements = parseXml(uR"(<elements>
            <element name="background"/>
            <element name="chartData" elementClass="test.FakeGraphic" applyLayout="true"/>
            <element name="textstackData" elementClass="test.FakeGraphic"/>
            <element name="zavadovData" elementClass="test.FakeGraphic"/>
            <element name="gantt" elementClass="test.Nobody"/>
        </elements>)"_s);
        // The sink captures this, so the destructor has to replace it before logged is destroyed.
        setLogSink([this](const QString& line) { logged.append(line); });
    }

    ~SlideFixture() override
    {
        setLogSink({});
        model.clear();
    }

    // The string is spliced into a slides element with a fixed theme, so it must hold well-formed
    // slide elements or be empty.
    void open(const QString& slides)
    {
        host->controller = make<AppController>(make<AppModel>());
        host->controller->addDocumentXML(parseXml(u"<slides theme='com.orvane.red'>%1</slides>"_s.arg(slides)));
        host->appModel()->themeName = u"com.orvane.red"_s;
    }

    // The position must be that of a slide in the opened document, as the result is dereferenced
    // at once. Loads may still be pending on return.
    Slide& beginDrawing(int position = 0, QSize size = { 1024, 768 })
    {
        Slide& slide = *headless->addChild(host->controller->getSlideAt(position));
        slide.setWidth(size.width());
        slide.setHeight(size.height());
        slide.draw();
        return slide;
    }

    // Four rounds give a load that is started by another one the chance to come in too.
    void finishLoads()
    {
        for (int round = 0; round < 4; ++round) {
            HeadlessStage::settle();
            headless.advance(1);
        }
    }

    // A document of one slide
    Slide& drawn(const QString& elements, const QString& layout = u"textTop"_s)
    {
        // The slide of the former document leaves the stage first, so tests can call this in a
        // loop.
        headless->removeChildren();
        open(u"<slide id='s' layout='%1'>%2</slide>"_s.arg(layout, elements));
        Slide& slide = beginDrawing();
        finishLoads();
        EXPECT_TRUE(slide.isDrawn());
        return slide;
    }

    void putPicture(const QString& name, quint32 color, QSize size = { 40, 30 })
    {
        QImage picture(size, QImage::Format_RGB32);
        picture.fill(QColor(color));
        host->appStorageDirectory().write(u"nivraTemp/"_s + name, encodePng(picture));
    }

    // How often the source itself sends that
    std::shared_ptr<int> count(EventDispatcher& source, const QString& type)
    {
        // Events that bubble up from a child have another target than currentTarget, and the
        // comparison then adds 0. The listener shares the counter, so it stays valid whichever of
        // the two goes first.
        const auto times = std::make_shared<int>(0);
        source.addEventListener(type, [times](Event& event) { *times += event.target() == event.currentTarget(); });
        return times;
    }

    // Needs a slide whose graphic is a FakeGraphic, as both pointers are followed unchecked.
    static FakeGraphic& graphicOf(const Slide& slide) { return *slide.graphicsElement()->elementAs<FakeGraphic>(); }

    HeadlessStage headless;
    JQModel& model = JQModel::instance();
    Ref<Host> host = make<Host>();
    QStringList logged;
};

} // namespace rillex::presentation
