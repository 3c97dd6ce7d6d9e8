/*
 * Exercises the shared engine model: its store of pictures, the reminder about unsaved changes,
 * the paths of resources and the values it shares or copies. The fixture gives the model a host
 * that records calls and clears the model again afterwards, since the instance outlives each test.
 * Time stands still until a test advances the clock, so the reminder can be checked to within
 * seconds. The last two tests cover the style sheet and the engine's own event.
 */
#include "presentation/model/jq_model.h"

#include "presentation/model/element_engine.h"
#include "presentation/model/ui_event.h"
#include "presentation/themes/jq_utils.h"
#include "printers.h"
#include "runtime/component/style_manager.h"
#include "runtime/time/standing_clock.h"
#include "ui/model/vx_elements_model.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

struct Host : Object, EngineHost {
    void showUnsavedAlert() override { calls += u"warn"_s; }
    void hideSaveWarning() override { calls += u"hide"_s; }
    Folder appStorageDirectory() const override { return Folder(u"/data/my app"_s); }
    QStringList calls;
};

struct EngineModel : StandingClock {
    EngineModel() { model.setMain(host); }
    // The body runs before the members are destroyed, so the host still exists while the model is
    // cleared.
    ~EngineModel() override { model.clear(); }

    // The format has no alpha channel, so a pixel reads back with 0xff in front.
    static QImage picture(QRgb color)
    {
        QImage image(2, 2, QImage::Format_RGB32);
        image.fill(color);
        return image;
    }

    JQModel& model = JQModel::instance();
    Ref<Host> host = make<Host>();
};

TEST_F(EngineModel, KeepsTheFirstPictureOfAPathUntilTheDocumentCloses)
{
    model.storeImage(u"a.png"_s, picture(0xff0000ff), u"flickr"_s, "bytes");
    // The path is taken already, so the red picture is dropped. An empty path and an empty picture
    // are refused as well, and one entry remains.
    model.storeImage(u"a.png"_s, picture(0xffff0000));
    model.storeImage({}, picture(0xffff0000));
    model.storeImage(u"b.png"_s, {});
    EXPECT_EQ(model.arrAllImages.size(), 1);
    // Held across clear() on purpose: the pixels must go even when somebody still has the entry.
    const Ref<SyncBmd> stored = model.getSroredImage(u"a.png"_s);
    EXPECT_EQ(stored->bmpd.pixel(0, 0), 0xff0000ff);
    EXPECT_EQ(model.getImageSource(u"a.png"_s) + model.getImageSource(u"b.png"_s), u"flickr"_s);

    struct Diagrams : ElementEngine {
        void releasePictures() override { ++released; }
        int released = 0;
    };
    const auto diagrams = make<Diagrams>();
    ElementEngine::registerFor(u"diagramData"_s, diagrams);
    model.setXmlDocContent(Xml::element(u"slides"_s));
    model.heldForHost->set(u"arrDeletedImages"_s, list({ 1 }));
    model.clear();
    EXPECT_TRUE(stored->bmpd.isNull());
    EXPECT_EQ(diagrams->released, 1);
    // Takes the local engine out of the registry, so that later tests do not reach it.
    ElementEngine::registerFor(u"diagramData"_s, nullptr);
    EXPECT_FALSE(model.getSroredImage(u"a.png"_s) || model.xmlDocContent() || model.heldForHost->has(u"arrDeletedImages"_s));
}

TEST_F(EngineModel, WarnsAQuarterOfAnHourAfterTheFirstUnsavedChange)
{
    model.setHasChanges(true);
    // 600 s and 299 s make 899 s, one short of the quarter hour. The second change in between must
    // not restart the wait, so 2 s later, at 901 s, the warning comes. It leaves the changes
    // marked as unsaved.
    Clock::advance(600'000);
    model.setHasChanges(true);
    Clock::advance(299'000);
    EXPECT_TRUE(host->calls.isEmpty());
    Clock::advance(2'000);
    EXPECT_EQ(host->calls, QStringList { u"warn"_s });
    EXPECT_TRUE(model.boolShowSaveAlert && model.hasChanges());

    model.setHasChanges(true);
    Clock::advance(800'000);
    // Saving after 800 s hides the warning and cancels the wait: another 900 s bring no second
    // one.
    model.setHasChanges(false);
    Clock::advance(900'000);
    EXPECT_EQ(host->calls, (QStringList { u"warn"_s, u"hide"_s }));
    EXPECT_FALSE(model.boolShowSaveAlert);
}

TEST_F(EngineModel, KnowsWhereResourcesLie)
{
    model.appStaticURL = u"https://files/"_s;
    model.strCorporateId = u"acme"_s;
    // The space in the folder stays as it is and is not escaped.
    EXPECT_EQ(model.getRootPath(), u"file:///data/my app/"_s);
    EXPECT_EQ(model.getRootPath(JQModel::Place::Server), u"https://files/flex/orvane/"_s);
    EXPECT_EQ(model.getProjectResourcePath(), u"resources:/projectResources/"_s);
    EXPECT_EQ(model.getProjectResourcePath(JQModel::Place::Server), u"https://files/flex/orvane/assets/projectResources/"_s);
    // With or without a final slash the base gives the same path, with neither a doubled nor a
    // missing slash.
    for (const QString& base : { u"https://store"_s, u"https://store/"_s }) {
        model.strS3BaseUrl = base;
        EXPECT_EQ(model.getCorporateAssetPath(), u"https://store/companies/acme/flex/orvane/"_s);
    }

    // A host that is gone is none.
    host = nullptr;
    EXPECT_FALSE(model.main().editorInstance());
    EXPECT_TRUE(model.getRootPath().startsWith(u"file:///"_s));
}

TEST_F(EngineModel, SharesDocumentsAndCopiesFrames)
{
    const Ref<Record> store = make<Record>();
    model.arrComponentTheme->set(u"blue"_s, true);
    model.setAssetThread(store);
    // Handing over a store empties the component themes set before. Documents set afterwards
    // appear in the store under their own name.
    EXPECT_EQ(model.arrComponentTheme->size(), 0);
    model.setXmlUserAlerts(parseXml(u"<a><saved message='x'/></a>"_s));
    EXPECT_EQ(store->get(u"xmlUserAlerts"_s).toXml().child(u"saved"_s).attribute(u"message"_s), u"x"_s);

    // A frame is copied on the way in and again on the way out. Renaming the original or a fetched
    // copy therefore leaves the stored one as "first".
    Xml frame = Xml::element(u"first"_s);
    model.storeImageFrameFxg(u"f"_s, frame);
    frame.setName(u"changed"_s);
    model.getImageFrameFxg(u"f"_s).setName(u"changed"_s);
    EXPECT_EQ(model.getImageFrameFxg(u"f"_s).name(), u"first"_s);
    EXPECT_FALSE(model.getImageFrameFxg(u"none"_s));

    // An empty value brings the built-in layouts instead of none.
    model.setXmlDefaultLayouts({});
    EXPECT_EQ(model.xmlDefaultLayouts().child(u"icon"_s).attribute(u"name"_s), u"IconLayout1"_s);
}

TEST_F(EngineModel, GivesTheToolkitTheStyleSheet)
{
    ui::VXElementsModel::instance().init(StyleManager::instance());
    EXPECT_EQ(JQUtils::getColor(u"primary"_s), 0xff543eu);
    // A name that the style sheet lacks gets a fallback colour and no error.
    EXPECT_EQ(JQUtils::getColor(u"nothing"_s), 0xaa41f7u);
    EXPECT_EQ(JQUtils::getTextStyle(u"paragraph"_s, false)->get(u"fontFamily"_s).toText(), u"Roberto_Medium"_s);
    EXPECT_EQ(JQUtils::getTextStyle(u"paragraph"_s, true, u"primary"_s)->get(u"fontFamily"_s).toText(), u"Roberto_MediumCFF"_s);
}

TEST(EngineEvent, SharesItsPayloadWithItsCopiesAndShowsItToNobody)
{
    const auto event = make<UIEvent>(u"change"_s, record({ { u"password"_s, u"geheim"_s } }), Bubbles::Yes);
    const Ref<Event> copy = event->clone();
    ASSERT_TRUE(as<UIEvent>(copy.get()));
    // The same object and not an equal copy, so a change made through one event shows in the
    // other. The text form leaves the data out, which keeps a password from appearing in a log.
    EXPECT_EQ(as<UIEvent>(copy.get())->data.toObject(), event->data.toObject());
    EXPECT_EQ(as<UIEvent>(copy.get())->toString(), u"[com.tavro.orvane.events.UIEvent type=\"change\" bubbles=true cancelable=false]"_s);
}

} // namespace
