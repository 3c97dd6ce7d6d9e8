/*
 * Runs a Stage without a window. The clock, device, random numbers and browser that it sets belong
 * to the whole program, so two of these can't live side by side. Input goes straight to the stage
 * as pointer and key calls, and the clock moves by advance. Frames run when a picture is asked
 * for, so pixel sees what the calls before it did.
 */
#include "runtime/host/headless_stage.h"

#include "runtime/display/renderer.h"
#include "runtime/host/browser.h"
#include "runtime/host/key_names.h"
#include "runtime/object/activity.h"
#include "runtime/object/log.h"
#include "runtime/object/random.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"

#include <QCoreApplication>
#include <QTimer>

namespace rillex {

// As a phone does.
static void turnAsAsked(Stage& stage)
{
    // A square counts as upright. A stage of 1024x768 that is asked for Portrait becomes 768x1024.
    const bool isWide = stage.width() > stage.height();
    if (stage.aspectRatio() == (isWide ? AspectRatio::Portrait : AspectRatio::Landscape))
        stage.resize(stage.size().transposed());
}

HeadlessStage::HeadlessStage() : HeadlessStage(Setup()) {}

HeadlessStage::HeadlessStage(const Setup& setup)
{
    // Comes before the stage is made, so that whatever reads the time, the device or a random
    // number meanwhile gets the chosen values.
    Clock::stand(setup.now);
    Device::setCurrent(setup.device);
    seedRandom(setup.seed);
    setBrowser([](const QString&) { log(u"A page was opened in the browser"_s); });
    _stage = make<Stage>(setup.size);
    _stage->addEventListener(Stage::AspectRatioAsked, [stage = _stage.get()](Event&) { turnAsAsked(*stage); });
}

HeadlessStage::~HeadlessStage()
{
    // The stage goes first, while the chosen clock and device are still in force.
    _stage = nullptr;
    Clock::reset();
    Device::setCurrent({});
    setBrowser({});
}

void HeadlessStage::advance(double milliseconds)
{
    Clock::advance(milliseconds);
}

bool HeadlessStage::settle(int milliseconds)
{
    QTimer deadline; // also wakes the loop
    deadline.setSingleShot(true);
    deadline.start(std::max(milliseconds, 0));
    QCoreApplication::processEvents();
    while (Activity::isUnderWay()) {
        if (!deadline.isActive())
            return false;
        // Sleeps until something happens. The deadline's timeout is such an event, so this can't
        // wait for ever.
        QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    }
    return true;
}

void HeadlessStage::press(double x, double y)
{
    _stage->pointerDown({ x, y });
}

void HeadlessStage::move(double x, double y)
{
    _stage->pointerMove({ x, y });
}

void HeadlessStage::release(double x, double y)
{
    _stage->pointerUp({ x, y });
}

void HeadlessStage::click(double x, double y)
{
    press(x, y);
    release(x, y);
}

void HeadlessStage::wheel(double x, double y, double notches)
{
    _stage->pointerWheel({ x, y }, notches);
}

static void strike(Stage& stage, const KeyStroke& stroke)
{
    stage.keyDown(stroke.key, stroke.text, stroke.modifiers);
    stage.keyUp(stroke.key, stroke.text, stroke.modifiers);
}

bool HeadlessStage::key(const QString& name)
{
    const auto stroke = keyNamed(name);
    if (stroke)
        strike(*_stage, *stroke);
    return stroke.has_value();
}

void HeadlessStage::type(const QString& text)
{
    // By code point, so that a character of two units is one stroke.
    for (const char32_t character : text.toUcs4())
        strike(*_stage, keyTyping(QString::fromUcs4(&character, 1)));
}

const QImage& HeadlessStage::picture()
{
    Frames::runNow();
    return _stage->renderer().picture();
}

quint32 HeadlessStage::pixel(int x, int y)
{
    // Drops the alpha byte: 0xffff543e becomes 0xff543e.
    return picture().pixel(x, y) & 0xffffff;
}

} // namespace rillex
