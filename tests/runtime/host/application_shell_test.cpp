/*
 * Launches a small application on a headless stage and records the events of its start as words in
 * one list, which shows their order across preloader and application. The preloader follows the
 * progress events and answers the last of them with its own Complete. Time passes only through
 * advance(), so the splash can be caught before and after its end. The other tests hand
 * invocations and web addresses to callbacks that are set for the whole program and taken back at
 * the end.
 */
#include "printers.h"
#include "runtime/display/shape.h"
#include "runtime/host/application_shell.h"
#include "runtime/host/browser.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/invocations.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

struct Told : Object {
    QStringList events;
};

class TestPreloader : public Preloader {
public:
    explicit TestPreloader(Told& told) : _told(&told) {}

    // The types are followed on the object that is passed in, while Complete is later dispatched
    // on the preloader itself.
    void setPreloader(EventDispatcher* progress) override
    {
        for (const QString& type : { DownloadProgress, InitProgress, InitComplete })
            progress->addEventListener(type, { this, &TestPreloader::follow });
    }

private:
    void follow(Event& event)
    {
        _told->events += event.type();
        if (event.type() == InitComplete)
            dispatch(Event::Complete);
    }

    Ref<Told> _told;
};

class TestApplication : public ApplicationShell {
public:
    explicit TestApplication(Told& told) : _told(&told)
    {
        const auto picture = make<Shape>();
        picture->graphics().beginFill(0xfe7f2d);
        picture->graphics().drawRect(0, 0, 10, 10);
        // The picture is 10 by 10 and has to fill a stage of 100 by 60 without losing its shape:
        // it grows sixfold to 60 by 60 and leaves 20 free at the left and right.
        splash = { picture, u"letterbox"_s, 500 };
        addEventListener(ApplicationComplete, { this, [this](Event& event) { _told->events += event.type(); } });
    }

protected:
    void createChildren() override { _told->events += u"children"_s; }

private:
    Ref<Told> _told;
};

} // namespace

TEST(ApplicationShell, StartsBehindItsPreloaderAndSplash)
{
    HeadlessStage headless({ .size = { 100, 60 } });
    const auto told = make<Told>();
    // A weak reference doesn't keep the application alive, so the check further down also proves
    // that something else holds it.
    Weak<ApplicationShell> application;
    launch(headless.stage(), make<TestPreloader>(*told), [&] {
        const auto created = make<TestApplication>(*told);
        application = created;
        return created;
    });
    headless.advance(200);
    EXPECT_EQ(told->events.join(u' '), u"progress initProgress children initProgress initProgress initComplete applicationComplete"_s);
    ASSERT_TRUE(application);
    EXPECT_EQ(application->width(), 100);

    // The splash keeps its shape and stays for its time, though everything is ready.
    EXPECT_EQ(headless.pixel(50, 30), 0xfe7f2du);
    // This point lies in the free strip from 0 to 20, while x = 50 is inside the picture.
    EXPECT_EQ(headless.pixel(10, 30), 0xffffffu);
    // The clock now stands at 600 ms, past the 500 of the splash.
    headless.advance(400);
    EXPECT_EQ(headless.pixel(50, 30), 0xffffffu);

    told->events.clear();
    headless->addEventListener(ApplicationShell::OrientationChange, { told.get(), [&](Event& event) { told->events += event.type(); } });
    // From 100 by 60 to 120 by 60 the stage stays wider than high, so only the next size counts as
    // a turn.
    headless->resize({ 120, 60 });
    headless->resize({ 60, 120 });
    EXPECT_EQ(told->events, QStringList { ApplicationShell::OrientationChange });
    EXPECT_EQ(application->height(), 120);
}

TEST(Invocations, WaitUntilSomebodyListens)
{
    const auto listener = make<Told>();
    invocations::add({ { u"first"_s } });
    invocations::add({ { u"second"_s } });
    // The two that waited are handed over in their order, and the third goes straight to the
    // listener.
    invocations::setListener({ listener.get(), [&](const Invocation& invocation) { listener->events += invocation.arguments; } });
    invocations::add({ { u"third"_s } });
    EXPECT_EQ(listener->events.join(u' '), u"first second third"_s);
    // The callback refers to a local variable and must not outlive the test.
    invocations::setListener({});
}

TEST(Browser, OpensWebPagesOnly)
{
    const auto browser = make<Told>();
    setBrowser({ browser.get(), [&](const QString& address) { browser->events += address; } });
    EXPECT_TRUE(openInBrowser(u"https://example.org/help?a=1#tanks"_s));
    // An address needs a web scheme and a host: the third has no scheme, the fourth nothing behind
    // it.
    for (const QString& address : { u"file:///etc/passwd"_s, u"javascript:alert(1)"_s, u"example.org"_s, u"https://"_s, u""_s })
        EXPECT_FALSE(openInBrowser(address)) << address.toStdString();
    EXPECT_EQ(browser->events, QStringList(u"https://example.org/help?a=1#tanks"_s));
    setBrowser({});
}
