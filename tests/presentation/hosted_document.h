#pragma once

#include "presentation/document/app_controller.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/component_themed.h"
#include "printers.h"
#include "runtime/asset/class_registry.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"
#include "ui/model/vx_elements_model.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace rillex::presentation {

// Stands in for a chart, a diagram or a stack. It reports a new theme only when the test says so.
struct GraphicDouble : Sprite, ElementView, ThemedView, ComponentThemed {
    void draw(const Xml& node) override
    {
        theme = node.attribute(u"themeName"_s);
        // Bubbles, so that listeners further up the display list hear that the graphic is drawn.
        dispatch(Event::Complete, Bubbles::Yes);
    }
    void applyTheme(const QString& name, const QString& file) override
    {
        theme = name;
        path = file;
    }
    void setThemeGroup(const QString& name) override { group = name; }
    QString diagramThemeName() const override { return theme; }
    QStringList themeList() const override
    {
        QStringList names;
        // Asks the engine registered for diagramData even when the double stands for a chart or a
        // stack, and keeps the entries whose group equals the one set last.
        for (const Xml& entry : ElementEngine::of(u"diagramData"_s).themesMenu().elements()) {
            if (entry.attribute(u"group"_s) == group)
                names.append(entry.attribute(u"name"_s));
        }
        return names;
    }

    QString theme, path, group;
};

// Stands in for the engine behind it, with the component themes of the resource set.
struct EngineDouble : ElementEngine {
    Xml themesMenu() const override { return menu; }
    QString themesPath() const override { return root; }
    // An unknown name gives an empty Xml, since the hash returns a default value.
    Xml theme(const QString& name) const override { return themes.value(name); }
    void storeTheme(const QString& name, const Xml& theme) override { themes.insert(name, theme); }
    bool hasStyleWithOwnThemes(const Xml& node) const override { return node.attribute(u"defaultUniqueStyle"_s) == u"Chalk"_s; }
    QString displayName(const Xml& node) const override { return node.attribute(u"diagramName"_s); }

    Xml menu = readResourceXml(u"componentThemes/menu.xml"_s);
    QString root = resourceRoot(u"componentThemes"_s);
    QHash<QString, Xml> themes;
};

// The engine with the catalogues of the resource set, and a host that has a document open.
struct HostedDocument : testing::Test {
    struct Host : Object, EngineHost {
        AppController* appController() const override { return controller; }
        // Reads the model through the controller, so replacing the controller in open() changes
        // both together and they cannot drift apart.
        AppModel* appModel() const override { return &controller->model(); }
        Folder appStorageDirectory() const override { return Folder(storage.path()); }
        void hideProgressBar() override { ++progressHidden; }

        Ref<AppController> controller = make<AppController>(make<AppModel>());
        QTemporaryDir storage;
        int progressHidden = 0;
    };

    HostedDocument()
    {
        // Comes first, so that lines logged during the rest of the set-up are kept too.
        setLogSink([this](const QString& line) { logged.append(line); });
        registerClass<GraphicDouble>(u"GraphicDouble"_s);
        engine.setMain(host);
        engine.setAssetThread(nullptr);
        // The elementClass values are looked up by the name registered above. The background has
        // none.
        engine.xmlSlideElements = parseXml(uR"(<elements><e name="background"/><e name="chartData" elementClass="GraphicDouble"/>
            <e name="diagramData" elementClass="GraphicDouble"/><e name="textstackData" elementClass="GraphicDouble"/></elements>)"_s);
        engine.setSlideLayouts(readResourceXml(u"layouts.xml"_s));
        engine.setXmlThemeContent(readResourceXml(u"themes.xml"_s));
        engine.strDefaultTheme.clear();
        ElementEngine::registerFor(u"diagramData"_s, diagrams);
    }

    ~HostedDocument() override
    {
        // Work that is still pending finishes here, while the host and the engine it may use
        // exist. The log sink goes last because it captures this fixture, and it must be gone
        // before the members are destroyed.
        HeadlessStage::settle();
        ElementEngine::registerFor(u"diagramData"_s, nullptr);
        ui::VXElementsModel::instance().setXmlCurrentTheme({});
        engine.clear();
        setLogSink(nullptr);
    }

    Xml open(const QString& slides, const QString& rootAttributes = uR"(theme="com.orvane.red")"_s)
    {
        const Xml document = parseXml(u"<slides %1>%2</slides>"_s.arg(rootAttributes, slides));
        // A new pair for each document, so that no slides or theme of an earlier one remain. The
        // host stays the same object, which is why the engine need not be told.
        host->controller = make<AppController>(make<AppModel>());
        model().themeName = document.attribute(u"theme"_s);
        engine.setXmlDocContent(document);
        controller().addDocumentXML(document);
        return document;
    }

    // With both texts and a background, behind what else it is to hold
    static QString slideXml(const QString& id, const QString& first = {}, const QString& attributes = uR"(layout="ctt")"_s)
    {
        // The three values are filled in during one pass, so a percent sign inside first is not
        // taken for a placeholder.
        return uR"(<slide id="%1" %2>%3<titletext fontSize="44">Title</titletext><subtitletext fontSize="24">Subtitle</subtitletext>
            <background bgColor="0x123456"/></slide>)"_s.arg(id, attributes, first);
    }

    Slide& draw(Slide* slide)
    {
        // The slide is on the stage and has its size before it is drawn, because layouts given in
        // percent depend on that size.
        headless->addChild(slide);
        slide->setWidth(1024);
        slide->setHeight(768);
        slide->draw();
        settle();
        return *slide;
    }
    Slide& draw(int position) { return draw(controller().getSlideAt(position)); }

    void settle()
    {
        HeadlessStage::settle();
        // Moves the clock a little as well, for steps that wait for the next frame and not for a
        // load.
        headless.advance(5);
    }

    // Joins the ids without a separator, so slides a, b and c give "abc". Tests need ids that stay
    // distinct when joined.
    static QString ids(const XmlList& slides)
    {
        QString all;
        for (const Xml& slide : slides)
            all += slide.attribute(u"id"_s);
        return all;
    }

    AppController& controller() const { return *host->controller; }
    AppModel& model() const { return controller().model(); }

    HeadlessStage headless;
    JQModel& engine = JQModel::instance();
    Ref<Host> host = make<Host>();
    Ref<EngineDouble> diagrams = make<EngineDouble>();
    QStringList logged;
};

} // namespace rillex::presentation
