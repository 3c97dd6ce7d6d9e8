/*
 * Measures slide elements in use: typing into a title, fitting a long text, dragging a magnifier,
 * fading a framed picture and playing a film. The text and magnifier cases share Scene, which sets
 * up the presentation model and draws an editable slide. The picture stands alone on a headless
 * stage. The film runs in real time, and each of its two benchmarks plays it from the beginning.
 */
#include "benchmark.h"

#include "presentation/elements/pictures/slide_image.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/elements/video/flv_player.h"
#include "presentation/elements/video/media_events.h"
#include "presentation/elements/video/vx_video_model.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/headless_stage.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QThread>

using namespace rillex;
using namespace rillex::presentation;

namespace {

// One object serves as both host and editor, so editorInstance returns the object itself. The cast
// is needed because that method is const but hands out a pointer that is not.
struct EditingHost : Object, EngineHost, HostEditor {
    HostEditor* editorInstance() const override { return const_cast<EditingHost*>(this); }
    DisplayObject* getCurentSlide() const override { return nullptr; }
};

// A slide with a title of that many characters, being edited.
struct Scene {
    explicit Scene(int characters, const QString& more = {})
    {
        // Host and layouts go into the shared model before the slide receives its data and is
        // drawn.
        JQModel::instance().setMain(host);
        JQModel::instance().setSlideLayouts(readResourceXml(u"layouts.xml"_s));
        // The sentence has 46 characters, marks and final space included, so ten of them allow up
        // to 460. A cut at 200 falls in the middle of a sentence.
        slide->setData(parseXml(uR"(<slide id="1" layout="textTop"><background bgColor="0xeef2f5"/>
            <titletext fontFamily="Roberto_Bold" fontSize="40" maxHeight="400">%1</titletext>
            <subtitletext fontFamily="Roberto_Regular" fontSize="24">Litres a day</subtitletext>%2</slide>)"_s.arg(
            u"Summer takes a !!third!! of the year's water. "_s.repeated(10).left(characters), more)));
        slide->setFontLoaded(true);
        slide->setWidth(1024);
        slide->setHeight(768);
        slide->draw();
        // Settling and a second of stage time finish the setup before a benchmark starts its own
        // work.
        headless.settle();
        headless.advance(1000);
    }

    SpriteTextField& title() const { return *slide->getSlideElement(u"titletext"_s)->elementAs<SpriteTextField>(); }

    HeadlessStage headless;
    Ref<EditingHost> host = make<EditingHost>();
    Slide* slide = headless->addChild(make<Slide>());
};

struct Screening {
    double millisecondsPerFrame;
    int dropped;
};

// By the machine's clock, as people see it.
Screening screenFilm()
{
    const auto stage = make<Stage>(QSize(1280, 720));
    auto* player = stage->addChild(make<FLVPlayer>());
    bool isOver = false;
    // An error also ends the wait, otherwise a film that fails to play would keep the loop below
    // running.
    for (const QString& end : { MediaEvent::FINISHED_PLAYING, MediaEvent::ERROR })
        player->addEventListener(end, [&](Event&) { isOver = true; });
    // The address in the data is relative, so the prefix has to be set before setData.
    VXVideoModel::STR_APP_URL = u":/bench/"_s;
    player->setData(parseXml(uR"(<pvideo url="film_720.mp4"/>)"_s));
    player->mute(false);
    qint64 nanoseconds = 0;
    // Only the handling of events is timed, not the sleep between two rounds. Work on other
    // threads counts only as far as this thread waits for it.
    while (!isOver) {
        QThread::msleep(1);
        QElapsedTimer timer;
        timer.start();
        QCoreApplication::processEvents();
        nanoseconds += timer.nsecsElapsed();
    }
    // Spreads the time over 30 frames for each second of film: 600 milliseconds of work in a film
    // of 10 seconds gives 2 per frame.
    return { double(nanoseconds) / 1e6 / (player->duration() * 30), player->stream()->droppedPictures() };
}

} // namespace

double elementsType()
{
    Scene scene(200);
    // Typed letters go to the field that has the focus. The title gets longer by one letter at
    // each call.
    scene.title().setFocus();
    return duration([&] {
        scene.headless.type(u"a"_s);
        scene.headless.picture();
    });
}

double elementsShrink()
{
    Scene scene(300);
    Xml node = scene.title().data();
    // Writes both values before the text is set again, whatever the last call left in the node.
    // 300 characters at size 80 do not fit a height of 120, so the text has to be fitted.
    const auto enlarge = [&] {
        node.setAttribute(u"fontSize"_s, 80);
        node.setAttribute(u"maxHeight"_s, 120);
    };
    return duration([&] { scene.title().setData(node); }, 15, enlarge);
}

double elementsGlass()
{
    Scene scene(200, uR"(<annotations><magnifier id="glass" size="400" zoom="2" positionX="100" positionY="50"/></annotations>)"_s);
    scene.slide->activateAnnotations();
    // Presses at the middle of the glass, 100 + 200 and 50 + 200. The button is not released, so
    // the moves below drag it.
    scene.headless.press(300, 250);
    double x = 300;
    return duration([&] {
        scene.headless.move(x += 7, 250);
        scene.headless.picture();
    });
}

double elementsFade()
{
    HeadlessStage headless;
    JQModel::instance().xmlImageFrames = readResourceXml(u"imageFrames.xml"_s);
    // The picture has the same 4:3 shape as the view but about four times its width and height, so
    // it has to be scaled down.
    QImage picture(4000, 3000, QImage::Format_RGB32);
    picture.fill(0x2f86c9);
    auto* view = headless->addChild(make<SlideImage>());
    view->setSize(1024, 768);
    view->redrawChildren();
    view->setScaleTypeIndex(0);
    view->setDataProvider(parseXml(uR"(<image frameID="tornPaper"/>)"_s));
    view->setBmpdSource(picture);
    headless.settle();
    headless.advance(100);
    double alpha = 0.1;
    return duration([&] {
        // A new alpha at each call gives the picture something to repaint. It starts at 0.14 and
        // stays below 1 for 22 calls.
        view->setAlpha(alpha += 0.04);
        headless.picture();
    });
}

double elementsFilm()
{
    return screenFilm().millisecondsPerFrame;
}

double elementsFilmDrops()
{
    return screenFilm().dropped;
}
