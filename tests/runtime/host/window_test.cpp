/*
 * Sends Qt events to a real window and checks what reaches the stage: pointer events, focus,
 * composed text, sizes and paints. Most of them are delivered directly with sendEvent(), so the
 * effect can be checked in the next statement; where the platform has to act, the tests run the
 * event loop up to a deadline. The fixture puts a red button at the top left and notes its pointer
 * events by name. Two tests stand apart, one for the desktop's scale and one for the signals that
 * close a program.
 */
#include "printers.h"
#include "runtime/display/device.h"
#include "runtime/display/renderer.h"
#include "runtime/display/text_editor.h"
#include "runtime/display/text_field.h"
#include "runtime/host/closing_signals.h"
#include "runtime/host/window.h"
#include "runtime/time/clock.h"

#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QGuiApplication>
#include <QInputMethodEvent>
#include <QMouseEvent>
#include <QPointingDevice>
#include <QProcess>
#include <QScreen>

#include <gtest/gtest.h>

#include <csignal>

using namespace rillex;

namespace {

// The button covers 50 by 50 of a window of 200 by 100. The window has to be declared before it,
// because the button is added to the window's stage while the members are built.
struct WindowTest : testing::Test {
    WindowTest()
    {
        button->graphics().beginFill(0xff0000);
        button->graphics().drawRect(0, 0, 50, 50);
        button->setHandCursor(true);
        for (const QString& type :
            { PointerEvent::Down, PointerEvent::Up, PointerEvent::UpOutside, PointerEvent::Click, PointerEvent::RollOver, PointerEvent::RollOut })
            button->addEventListener(type, { &window.stage(), [this](Event& event) { heard += event.type(); } });
    }
    // One of the tests moves the clock ahead, and the clock is shared by the whole program.
    ~WindowTest() override { Clock::reset(); }

    void mouse(QEvent::Type type, QPointF position, Qt::MouseButton pressed = Qt::NoButton)
    {
        QMouseEvent event(type, position, window.mapToGlobal(position), pressed, pressed, {});
        QCoreApplication::sendEvent(&window, &event);
    }

    // A finger's place in the list is also its id. A test must therefore name the fingers in the
    // same order from one event to the next.
    void touch(QEvent::Type type, const QList<std::pair<QEventPoint::State, QPointF>>& fingers)
    {
        QList<QEventPoint> points;
        for (const auto& [state, position] : fingers)
            points.append(QEventPoint(int(points.size()), state, position, position));
        QTouchEvent event(type, QPointingDevice::primaryPointingDevice(), {}, points);
        QCoreApplication::sendEvent(&window, &event);
    }

    Window window { { 200, 100 } };
    Sprite* button = window.stage().addChild(make<Sprite>());
    QStringList heard;
};

TEST_F(WindowTest, PassesTheMouseOn)
{
    mouse(QEvent::MouseMove, { 20, 20 });
    EXPECT_EQ(window.cursor().shape(), Qt::PointingHandCursor);
    mouse(QEvent::MouseButtonPress, { 20, 20 }, Qt::LeftButton);
    // The press began on the button, so it still hears of the release, but as one outside and
    // without a click.
    mouse(QEvent::MouseButtonRelease, { 500, 300 }, Qt::LeftButton); // beyond the window
    // The right button changes nothing: not even a second rollOver comes, though the position is
    // over the button again.
    mouse(QEvent::MouseButtonPress, { 20, 20 }, Qt::RightButton);
    EXPECT_EQ(heard.join(u' '), u"rollOver mouseDown rollOut releaseOutside"_s);
    mouse(QEvent::MouseMove, { 100, 20 });
    EXPECT_EQ(window.cursor().shape(), Qt::ArrowCursor);
}

TEST_F(WindowTest, TakesTheFirstFingerForThePointer)
{
    using State = QEventPoint::State;
    touch(QEvent::TouchBegin, { { State::Pressed, { 20, 20 } } });
    // The second finger lands on the button too and adds nothing to the list.
    touch(QEvent::TouchUpdate, { { State::Stationary, { 20, 20 } }, { State::Pressed, { 30, 30 } } });
    // The pointer goes up where the first finger was, which makes a click. The rollOut follows
    // because a lifted finger hovers over nothing, and the second finger doesn't take over.
    touch(QEvent::TouchUpdate, { { State::Released, { 20, 20 } }, { State::Updated, { 90, 90 } } });
    EXPECT_EQ(heard.join(u' '), u"rollOver mouseDown mouseUp click rollOut"_s);
    heard.clear();

    touch(QEvent::TouchBegin, { { State::Pressed, { 20, 20 } } });
    // The press must end without a click, and the next touch has to start afresh.
    touch(QEvent::TouchCancel, {}); // it names no points
    touch(QEvent::TouchBegin, { { State::Pressed, { 20, 20 } } });
    touch(QEvent::TouchEnd, { { State::Released, { 20, 20 } } });
    EXPECT_EQ(heard.join(u' '), u"rollOver mouseDown rollOut releaseOutside rollOver mouseDown mouseUp click rollOut"_s);
    heard.clear();

    touch(QEvent::TouchBegin, { { State::Pressed, { 20, 20 } } });
    // The third finger takes the press back as a cancel would, so the release of all three below
    // adds nothing.
    touch(QEvent::TouchUpdate, { { State::Stationary, { 20, 20 } }, { State::Stationary, { 90, 90 } }, { State::Pressed, { 30, 30 } } });
    touch(QEvent::TouchEnd, { { State::Released, { 20, 20 } }, { State::Released, { 90, 90 } }, { State::Released, { 30, 30 } } });
    EXPECT_EQ(heard.join(u' '), u"rollOver mouseDown rollOut releaseOutside"_s); // three fingers are the desktop's
}

TEST_F(WindowTest, TakesTheSizeOfADeviceThatItStandsFor)
{
    window.keepSize();
    // After keepSize() this request must leave both the state and the size alone.
    window.maximize();
    EXPECT_FALSE(window.windowStates().testFlag(Qt::WindowMaximized));
    EXPECT_EQ(window.stage().size(), QSize(200, 100));
    EXPECT_FALSE(window.title().isEmpty());
}

TEST_F(WindowTest, FitsTheStageToAnotherScreen)
{
    window.resize(300, 150); // nothing is told of it while the window isn't shown, as Wayland tells nothing of another ratio
    // The signal is sent by hand, and the stage has to take the window's size anew from it.
    emit window.screenChanged(window.screen());
    EXPECT_EQ(window.stage().size(), QSize(300, 150));

    window.resize(200, 100); // nor when the ratio follows later
    // A change on the stage, so that the frame sent below has something to paint; the size is to
    // be noticed there.
    button->setX(10);
    QEvent frame(QEvent::UpdateRequest);
    QCoreApplication::sendEvent(&window, &frame);
    EXPECT_EQ(window.stage().size(), QSize(200, 100));
}

TEST_F(WindowTest, ComesToTheFrontAsLargeAsItWas)
{
    window.setWindowStates(Qt::WindowMinimized | Qt::WindowFullScreen);
    // Only the minimized state may go. Full screen was set along with it and has to remain.
    window.comeToFront();
    EXPECT_EQ(window.windowStates(), Qt::WindowFullScreen);
}

// The scale is read at the start of a program, so this one starts itself again.
TEST(DeviceOfThisMachine, IsAsFineAsTheDesktop)
{
    constexpr const char* scale = "QT_SCALE_FACTOR";
    // The first run lacks the scale and starts a copy with it, limited to this test. The copy
    // finds "2" and goes on below, which keeps it from starting another.
    if (qgetenv(scale) != "2") {
        QProcess itself;
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        environment.insert(QString::fromLatin1(scale), u"2"_s);
        itself.setProcessEnvironment(environment);
        itself.start(QCoreApplication::applicationFilePath(), { u"--gtest_filter=DeviceOfThisMachine.*"_s });
        ASSERT_TRUE(itself.waitForFinished());
        // The checks of the copy count here through its exit code, and its output is shown if one
        // failed.
        EXPECT_EQ(itself.exitCode(), 0) << itself.readAllStandardOutput().constData();
        return;
    }
    const Device device = Device::ofThisMachine();
    const QSize room = QGuiApplication::primaryScreen()->availableSize();
    // The base of 160 times the scale of 2.
    EXPECT_EQ(device.dpi, 320);
    // The device counts in physical pixels, the desktop in scaled ones. On a free area of 800 by
    // 600 the device would have 1600 by 1200, and its window again 800 by 600.
    EXPECT_EQ(device.screen, QSize(1024, 768).boundedTo(room) * 2);
    EXPECT_EQ(Window(device.screen).size(), QSize(1024, 768).boundedTo(room));
}

TEST_F(WindowTest, LetsInputMethodsCompose)
{
    TextField* field = window.stage().addChild(make<TextField>());
    QInputMethodQueryEvent unfocused(Qt::ImEnabled);
    QCoreApplication::sendEvent(&window, &unfocused);
    EXPECT_FALSE(unfocused.value(Qt::ImEnabled).toBool());

    field->setEditable(true);
    field->move(60, 10);
    window.stage().setFocus(field);
    // Composed text is only shown and doesn't count as the field's text until it is committed.
    QInputMethodEvent composing(u"にほ"_s, {});
    QCoreApplication::sendEvent(&window, &composing);
    EXPECT_EQ(field->text(), u""_s);
    EXPECT_EQ(field->shownText(), u"にほ"_s);
    QInputMethodEvent committing;
    committing.setCommitString(u"日本"_s);
    QCoreApplication::sendEvent(&window, &committing);
    EXPECT_EQ(field->text(), u"日本"_s);

    QInputMethodQueryEvent query(Qt::ImEnabled | Qt::ImCursorPosition | Qt::ImCursorRectangle);
    QCoreApplication::sendEvent(&window, &query);
    EXPECT_TRUE(query.value(Qt::ImEnabled).toBool());
    // Behind the two characters that were committed.
    EXPECT_EQ(query.value(Qt::ImCursorPosition).toInt(), 2);
    EXPECT_GT(query.value(Qt::ImCursorRectangle).toRectF().x(), 60);

    QInputMethodEvent deleting;
    // One character, starting one before the cursor: of the two, the second goes.
    deleting.setCommitString({}, -1, 1); // as the backspace of a phone's keyboard
    QCoreApplication::sendEvent(&window, &deleting);
    EXPECT_EQ(field->text(), u"日"_s);
}

// A click on a text of a diagram focuses it, and only then opens it.
TEST_F(WindowTest, TellsInputMethodsOfAFieldThatOpensWithTheFocus)
{
    struct : QObject {
        bool eventFilter(QObject*, QEvent* event) override
        {
            // The type is compared first, since the cast holds for this one kind of event only.
            isAsked |= event->type() == QEvent::InputMethodQuery && static_cast<QInputMethodQueryEvent*>(event)->queries() & Qt::ImEnabled;
            return false;
        }
        bool isAsked = false;
    } method;
    window.show();
    window.requestActivate();
    // Qt puts its questions to the focus object of the active window, so the activation has to be
    // through before the field is set up.
    QCoreApplication::processEvents();
    TextField* field = window.stage().addChild(make<TextField>());
    window.stage().setFocus(field);
    // Installed after the focus was set, so that only a question raised by setEditable() counts.
    window.installEventFilter(&method);
    field->setEditable(true);
    EXPECT_TRUE(method.isAsked);
}

// ibus of Debian 12 hands Korean over a second time, by then to another text. Whoever types the same again means it.
TEST_F(WindowTest, TakesAWordThatWasInterruptedOnce)
{
    TextField* field = window.stage().addChild(make<TextField>());
    field->setEditable(true);
    window.stage().setFocus(field);
    QInputMethodEvent composing(u"한"_s, {});
    QInputMethodEvent committing;
    committing.setCommitString(u"한"_s);
    // Composes a word, breaks it off, runs the given step and then commits the same word. The
    // result shows whether the commit was taken as an echo of the broken-off word or as typed
    // again.
    const auto takenAfter = [&](const std::function<void()>& between) {
        field->setText({});
        QCoreApplication::sendEvent(&window, &composing);
        field->editor().endComposing();
        between();
        QCoreApplication::sendEvent(&window, &committing);
        return field->text();
    };
    EXPECT_EQ(takenAfter([] {}), u"한"_s);
    // Composing anew makes the commit a word of its own.
    EXPECT_EQ(takenAfter([&] { QCoreApplication::sendEvent(&window, &composing); }), u"한한"_s);
    // After a second the same word is no longer taken for an echo.
    EXPECT_EQ(takenAfter([] { Clock::skip(1000); }), u"한한"_s);
}

// As a selected cell of a table does
TEST_F(WindowTest, ComposesIntoAFieldThatOpensForIt)
{
    struct Cell : Sprite {
        bool takesTyping() const override { return true; }
    };
    auto* cell = window.stage().addChild(make<Cell>());
    TextField* field = window.stage().addChild(make<TextField>());
    field->setEditable(true);
    // The commit reaches the cell as a key press first. This handler moves the focus, and the text
    // has to land in the field that has it by then.
    cell->addEventListener(KeyEvent::Down, { cell, [&](Event&) { window.stage().setFocus(field); } });
    window.stage().setFocus(cell);
    QInputMethodQueryEvent query(Qt::ImEnabled);
    QCoreApplication::sendEvent(&window, &query);
    // The cell is no text field; that it takes typing is enough to have the input method switched
    // on.
    EXPECT_TRUE(query.value(Qt::ImEnabled).toBool());
    QInputMethodEvent committing;
    committing.setCommitString(u"é"_s);
    QCoreApplication::sendEvent(&window, &committing);
    EXPECT_EQ(field->text(), u"é"_s);
}

TEST(ClosingSignals, AskTheWindowInsteadOfEndingTheProgram)
{
    struct Asking : QWindow {
        // The request is counted and refused, so the window is still there for the next signal.
        void closeEvent(QCloseEvent* event) override
        {
            ++askedCount;
            event->ignore();
        }
        int askedCount = 0;
    } window;
    window.show();
    closeOnSignals(window);
    for (const int signal : { SIGINT, SIGTERM, SIGHUP }) {
        const int before = window.askedCount;
        std::raise(signal);
        // The request may come only with a later pass of the event loop, so events are processed
        // until it does or five seconds are over.
        for (QDeadlineTimer deadline(5000); !deadline.hasExpired() && window.askedCount == before;)
            QCoreApplication::processEvents(QEventLoop::AllEvents, 5);
        EXPECT_EQ(window.askedCount, before + 1) << signal;
        // Gives the signal its usual effect back, so that it can end the program again during
        // later tests.
        std::signal(signal, SIG_DFL);
    }
}

TEST_F(WindowTest, PaintsWhenSomethingChangesAndRestsOtherwise)
{
    const Renderer& renderer = window.stage().renderer();
    // Runs the event loop until the condition holds or the time is up. It reports neither, so the
    // checks behind it decide.
    const auto runLoop = [](int milliseconds, const std::function<bool()>& isDone) {
        for (QDeadlineTimer deadline(milliseconds); !deadline.hasExpired() && !isDone();)
            QCoreApplication::processEvents(QEventLoop::AllEvents, 5);
    };
    window.show();
    runLoop(5000, [&] { return renderer.paintCount() > 0; });
    window.resize(300, 150);
    runLoop(5000, [&] { return renderer.picture().size() == QSize(300, 150); });
    EXPECT_EQ(window.stage().size(), QSize(300, 150));

    // Paints that showing and resizing still owe are let through before they are counted. The
    // second rest must then add none.
    runLoop(100, [] { return false; });
    const int painted = renderer.paintCount();
    runLoop(100, [] { return false; });
    EXPECT_EQ(renderer.paintCount(), painted);
    button->setX(10);
    runLoop(5000, [&] { return renderer.paintCount() > painted; });
    // Exactly one paint for one change.
    EXPECT_EQ(renderer.paintCount(), painted + 1);
}

} // namespace
