#pragma once

#include "runtime/display/device.h"
#include "runtime/display/stage.h"

#include <QDateTime>
#include <QImage>

namespace rillex {

// A stage without a window: a standing clock, a chosen screen, and input by hand. Tests of views live on it.
//
//     HeadlessStage headless;
//     auto* button = headless->addChild(make<LabelButton>());
//     headless.click(20, 10);
//     headless.advance(500);
//     EXPECT_EQ(headless.pixel(5, 5), 0xff543e);
class HeadlessStage {
public:
    struct Setup {
        QSize size { 1024, 768 };
        Device device {};
        QDateTime now { QDate(2024, 3, 14), QTime(12, 0) };
        quint64 seed = 1;
    };

    HeadlessStage();
    explicit HeadlessStage(const Setup& setup);
    ~HeadlessStage();

    Stage& stage() { return *_stage; }
    Stage* operator->() { return _stage.get(); }

    void advance(double milliseconds);
    // Waits in real time, with the clock standing, until no request or load is under way; false when that takes longer.
    static bool settle(int milliseconds = 10000);

    void press(double x, double y);
    void move(double x, double y);
    void release(double x, double y);
    void click(double x, double y);
    void wheel(double x, double y, double notches);
    bool key(const QString& name); // "Tab", "Ctrl+A"; false for an unknown name
    void type(const QString& text);

    const QImage& picture(); // as the stage is now
    quint32 pixel(int x, int y); // 0xRRGGBB

private:
    Ref<Stage> _stage;
};

} // namespace rillex
