#pragma once

#include "runtime/display/stage.h"
#include "runtime/host/desktop_window.h"

#include <QBackingStore>
#include <QElapsedTimer>
#include <QWindow>

class QDropEvent;
class QInputMethodEvent;
class QInputMethodQueryEvent;

namespace rillex {

// Shows a stage in a window of the system's and feeds it with what the user does. One stage pixel is one pixel of the
// screen, whatever ratio the window system puts between the two.
class Window : public QWindow, public DesktopWindow {
public:
    explicit Window(QSize size); // in pixels
    ~Window() override;

    Stage& stage() { return *_stage; }
    void keepSize() { _keepsSize = true; } // also when the application would rather fill the screen
    void comeToFront();                    // also from the task bar, as large as it was

    void minimize() override { showMinimized(); }
    void maximize() override;
    void restore(const QRect& place) override;
    QSize screenSize() const override;
    void followPointer() override { startSystemMove(); }
    void quit() override;

protected:
    bool event(QEvent* event) override;
    void exposeEvent(QExposeEvent*) override;
    void resizeEvent(QResizeEvent*) override;

    void mousePressEvent(QMouseEvent* event) override;
    void mouseMoveEvent(QMouseEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;
    void touchEvent(QTouchEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;
    void keyReleaseEvent(QKeyEvent* event) override;

private:
    void scheduleFrame();
    void runFrame();
    void fitStage();
    void present(const QList<QRect>& areas); // copies what the stage shows there to the screen

    QPointF toStage(QPointF position) const { return position * devicePixelRatio(); }
    void takeDrag(QDropEvent& drag);
    void updateCursor();
    void followApplication(Qt::ApplicationState state);

    // The input method: what composes text on phones and for many languages
    void followFocus();
    void followCaret();
    void answer(QInputMethodQueryEvent& query) const;
    void compose(const QInputMethodEvent& event);

    Ref<Stage> _stage;
    Ref<Object> _callbacks = make<Object>(); // owns them, so that they end with the window
    QBackingStore _store { this };
    QElapsedTimer _sinceFrame;
    bool _frameAwaited = false;
    bool _active = false;
    bool _keepsSize = false;
    std::optional<int> _finger; // the touch that is the pointer
};

} // namespace rillex
