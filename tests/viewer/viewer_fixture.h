/*
 * Gives viewer tests a package on disk, a stage without a window and helpers that act and look as
 * a user would. A test calls open() or openPath() first, which sets the viewer and the rehearsal
 * that drives its time; strike(), tap() and placeOf() then work on that stage. Storage, resources
 * and the log sink are global, so the constructor points them at this test.
 */
#pragma once

#include "presentation/slide/fake_graphic.h"
#include "printers.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/shown_texts.h"
#include "runtime/object/log.h"
#include "runtime/paint/png.h"
#include "viewer/rehearsal.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace rillex::viewer {

// A viewer on a package of the test's own, in which charts are fakes.
class ViewerFixture : public testing::Test {
protected:
    ViewerFixture()
    {
        Storage::setCurrent(Storage::below(disk.folder(u"storage"_s)));
        presentation::FakeGraphic::declare();
        disk.write(u"resources/slideElements.xml"_s, "<all><one name='background'/><one name='chartData' elementClass='test.FakeGraphic'/></all>");
        // A derived fixture that wants real elements lays an empty set over this in its own
        // constructor, which runs later.
        layOverResources(disk.pathOf(u"resources"_s));
        setLogSink([this](const QString& line) { logged.append(line); });
    }

    ~ViewerFixture() override
    {
        layOverResources({});
        // The sink holds a pointer to this fixture, so it must go before the fixture does.
        setLogSink({});
    }

    static QString slide(const QString& title, const QString& more = {})
    {
        return u"<slide id='%1' layout='textTop'><titletext fontSize='44'>%1</titletext><subtitletext fontSize='24'/>%2</slide>"_s.arg(title, more);
    }

    static QByteArray content(const QString& slides) { return u"<slides>%1</slides>"_s.arg(slides).toUtf8(); }

    static QByteArray png(quint32 color)
    {
        QImage picture(40, 30, QImage::Format_RGB32);
        picture.fill(QColor(color));
        return encodePng(picture);
    }

    void openPath(const QString& name, Viewer::Use use = Viewer::Use::Present)
    {
        // The rehearsal was made with a reference to the old viewer, so it goes before the stage
        // is emptied.
        rehearsal = nullptr;
        headless->removeChildren();
        const auto audience = use == Viewer::Use::Edit ? Viewer::Audience::Script : Viewer::Audience::People; // the slide fills the stage
        viewer = Viewer::open(headless.stage(), make<PackageStore>(disk.pathOf(name)), { use, audience });
        rehearsal = make<Rehearsal>(headless, *viewer);
        rehearsal->runUntil([this] { return viewer->show().hasArrived(); }, u"opening"_s);
    }

    // Writes over the same package at each call, so nothing saved by an earlier step remains in
    // its content.
    void open(const QString& slides, Viewer::Use use = Viewer::Use::Present)
    {
        disk.write(u"talk/content.xml"_s, content(slides));
        openPath(u"talk"_s, use);
    }

    // Keys are parted by single spaces, and time passes only once, after the last of them.
    void strike(const QString& keys, double milliseconds = 100)
    {
        for (const QString& key : keys.split(u' '))
            EXPECT_TRUE(headless.key(key));
        rehearsal->runFor(milliseconds);
    }

    std::optional<QPointF> placeOf(const QString& text)
    {
        for (const ShownText& shown : shownTexts(headless.stage())) {
            if (shown.text == text)
                return shown.shown.center();
        }
        return {};
    }

    void tap(const QString& text)
    {
        const auto place = placeOf(text);
        // A failure leaves only this helper; the calling test goes on.
        ASSERT_TRUE(place) << qPrintable(text);
        headless.click(place->x(), place->y());
    }

    // The order matters: disk needs the path of scratch, and the rehearsal is destroyed before the
    // stage.
    QTemporaryDir scratch;
    Folder disk { scratch.path() };
    QStringList logged;
    HeadlessStage headless;
    Viewer* viewer = nullptr;
    Ref<Rehearsal> rehearsal;
};

} // namespace rillex::viewer
