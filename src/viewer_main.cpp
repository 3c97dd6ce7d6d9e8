#include "runtime/host/closing_signals.h"
#include "runtime/host/window.h"
#include "runtime/host/windowed_program.h"
#include "start_viewer.h"
#include "viewer/editing/editor.h"
#include "viewer_dialogs.h"

#include <QApplication>
#include <QScreen>
#include <QSessionManager>
#include <QTimer>

using namespace rillex;
using viewer::Editor;
using viewer::Viewer;

namespace {

// It does for the viewer what only a window can do.
class ViewerWindow : public Window {
public:
    explicit ViewerWindow(QSize size) : Window(size)
    {
        stage().addEventListener(Viewer::FullScreenToggle, [this](Event&) { setWindowStates(windowStates() ^ Qt::WindowFullScreen); });
        stage().addEventListener(Viewer::FullScreenEnd, [this](Event&) { setWindowStates(windowStates() & ~Qt::WindowFullScreen); });
        connect(qApp, &QGuiApplication::commitDataRequest, this, &ViewerWindow::sessionEnds);
        qApp->installEventFilter(this);
    }

    void serve(Viewer& viewer)
    {
        _viewer = &viewer;
        setTitle(viewer.title());
        viewer.addEventListener(Viewer::TitleChange, [this](Event&) { setTitle(_viewer->title()); });
        viewer.addEventListener(Viewer::Close, [](Event&) { QGuiApplication::exit(); });
    }

    void expectEnd() { _isEndExpected = true; } // nobody may be there to read news

protected:
    bool event(QEvent* event) override
    {
        if (event->type() != QEvent::Close || mayClose())
            return Window::event(event);
        event->ignore();
        return true;
    }

    // At its end the session may end the program, too, before people have answered.
    bool eventFilter(QObject* watched, QEvent* event) override
    {
        const Ref<Viewer> viewer = watched == qApp && event->type() == QEvent::Quit ? shownViewer() : nullptr;
        if (viewer)
            viewer->saveUnasked();
        return false;
    }

private:
    // The session goes on while the viewer has a question. News after a talk is none, and isn't told here: if the session stays, so does the talk.
    // GNOME's own question lies above this one, and logs out after a minute. It comes once each program has answered or asked to interact: so
    // the viewer asks for that only where it may have to cancel, and tells of unsaved changes afterwards.
    void sessionEnds(QSessionManager& session)
    {
        expectEnd();
        const Ref<Viewer> viewer = shownViewer();
        if (!viewer || !viewer->isUnfinished() || !session.allowsInteraction())
            return;
        Editor& editor = *viewer->editor();
        if (!editor.hasChanges())
            editor.interruptInput(); // what is being typed may be a change
        const bool isUnsaved = editor.hasChanges();
        if (isUnsaved)
            QTimer::singleShot(0, this, [this] { mayClose(); });
        if (isUnsaved || !mayClose())
            session.cancel();
        else
            editor.resumeInput(); // the session may stay all the same
    }

    bool mayClose()
    {
        const Ref<Viewer> viewer = shownViewer();
        if (!viewer || (_isEndExpected && !viewer->editor()) || viewer->mayClose())
            return true;
        comeToFront(); // people are to see what it asks
        return false;
    }

    // A page of the gallery may have opened one, too.
    Viewer* shownViewer()
    {
        for (const Ref<DisplayObject>& child : stage().children()) {
            if (auto* viewer = as<Viewer>(child))
                return viewer;
        }
        return nullptr;
    }

    Weak<Viewer> _viewer;
    bool _isEndExpected = false; // by the session, which may go on, or a signal
};

// Beside its title bar, which is known only once the window shows.
bool fitsScreen(const QWindow& window)
{
    constexpr int titleBar = 48;
    const QSize room = window.screen()->availableSize();
    return window.width() < room.width() && window.height() + titleBar <= room.height();
}

int run(const Options& options)
{
    QApplication::setApplicationVersion(QStringLiteral(RILLEX_VERSION));
    showFileDialogs();
    ViewerWindow window(Device::current().screen);
    if (Viewer* viewer = startViewer(window.stage(), options, Viewer::Audience::People))
        window.serve(*viewer);
    if (options.screen || fitsScreen(window))
        window.show();
    else
        window.showMaximized();
    closeOnSignals(window, [&window] { window.expectEnd(); });
    return QGuiApplication::exec();
}

// Wayland tells no program that the session ends.
std::unique_ptr<QGuiApplication> makeForX11(int& argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "xcb;wayland");
    auto application = makeApplication<QApplication>(argc, argv);
    qunsetenv("QT_QPA_PLATFORM"); // a browser that it opens chooses for itself
    return application;
}

} // namespace

int main(int argc, char** argv)
{
    const Options options = Options::ofCommandLine(argc, argv, Program::Viewer);
    const bool mayEdit = options.edit || !options.page.isEmpty();
    const bool hasChoice = !qEnvironmentVariableIsEmpty("DISPLAY") && !qEnvironmentVariableIsSet("QT_QPA_PLATFORM");
    const bool composesByWayland = qEnvironmentVariableIsSet("XMODIFIERS") && !qEnvironmentVariableIsSet("QT_IM_MODULE"); // as KDE may have it
    const bool takesX11 = mayEdit && hasChoice && !composesByWayland;
    return runWindowed(argc, argv, Program::Viewer, u"Rillex Viewer"_s, run, takesX11 ? makeForX11 : makeApplication<QApplication>);
}
