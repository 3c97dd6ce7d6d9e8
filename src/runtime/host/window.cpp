#include "runtime/host/window.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/display/renderer.h"
#include "runtime/host/file_drop.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"

#include <QGuiApplication>
#include <QIcon>
#include <QMimeData>
#include <QMouseEvent>
#include <QPainter>
#include <QScreen>
#include <QStyleHints>
#include <QTimer>

namespace rillex {

static QIcon programIcon()
{
    QImage picture(128, 128, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    drawInto(picture, *artwork::create(u"windowIcon"_s));
    return QPixmap::fromImage(picture);
}

Window::Window(QSize size) : _stage(make<Stage>(size))
{
    setIcon(programIcon());
    setTitle(QGuiApplication::applicationDisplayName()); // not every window system does that by itself
    resize((QSizeF(size) / devicePixelRatio()).toSize());
    if (!QGuiApplication::styleHints()->showIsFullScreen() && !QGuiApplication::styleHints()->showIsMaximized())
        current = this;
    _sinceFrame.start();
    Frames::setSchedule({ _callbacks.get(), [this] { scheduleFrame(); } });
    _stage->renderer().setPainted({ _callbacks.get(), [this](const QList<QRect>& areas) { present(areas); } });
    connect(qApp, &QGuiApplication::applicationStateChanged, this, &Window::followApplication);
    connect(this, &QWindow::screenChanged, this, &Window::fitStage); // with Qt 6.4 all that Wayland tells of another ratio
    _stage->addEventListener(FocusEvent::In, { _callbacks.get(), [this](Event&) { followFocus(); } }, Capture::Yes);
    _stage->addEventListener(FocusEvent::Out, { _callbacks.get(), [this](Event&) { followFocus(); } }, Capture::Yes);
}

Window::~Window()
{
    Frames::setSchedule({}); // a frame that is awaited still comes
    current = nullptr;
}

void Window::comeToFront()
{
    setWindowStates(windowStates() & ~Qt::WindowMinimized);
    raise();
    requestActivate();
    constexpr int moment = 200; // under X11, GNOME refuses what is older than the last key press, and only its refusal tells Qt the time
    QTimer::singleShot(moment, this, &Window::requestActivate);
}

void Window::maximize()
{
    if (!_keepsSize)
        showMaximized();
}

void Window::restore(const QRect& place)
{
    showNormal();
    setGeometry(place);
}

QSize Window::screenSize() const
{
    return QGuiApplication::primaryScreen()->size();
}

void Window::quit()
{
    close();
    QCoreApplication::quit();
}

// --- Frames

void Window::scheduleFrame()
{
    _frameAwaited = true;
    // Where the window system knows no vertical sync, it answers a request for an update after this time already.
    constexpr double shortestAnswer = 5;
    const double rate = screen() ? screen()->refreshRate() : 0;
    const double wait = (rate >= 1 ? 1000 / rate : frameMilliseconds) - double(_sinceFrame.elapsed());
    if (!isExposed())
        QTimer::singleShot(int(std::max(0.0, wait)), Qt::PreciseTimer, this, [this] { runFrame(); });
    else if (wait > shortestAnswer)
        QTimer::singleShot(int(wait - shortestAnswer), Qt::PreciseTimer, this, [this] { requestUpdate(); });
    else
        requestUpdate();
}

void Window::runFrame()
{
    if (!std::exchange(_frameAwaited, false))
        return;
    _sinceFrame.start();
    fitStage(); // when a projector is unplugged, the ratio changes some time after the screen
    Frames::run();
    updateCursor(); // things move below a standing pointer, too
}

void Window::fitStage()
{
    _stage->resize((QSizeF(size()) * devicePixelRatio()).toSize());
}

void Window::present(const QList<QRect>& areas)
{
    if (!isExposed())
        return;
    const double ratio = devicePixelRatio();
    const QRect whole(QPoint(), size());
    QRegion region;
    for (const QRect& area : areas) // with a margin, because the window system rounds a region in its own way
        region += QRectF(QPointF(area.topLeft()) / ratio, QSizeF(area.size()) / ratio).toAlignedRect().adjusted(-1, -1, 1, 1) & whole;
    if (_store.size() != size()) {
        _store.resize(size());
        region = whole;
    }

    _store.beginPaint(region);
    QPainter painter(_store.paintDevice());
    painter.scale(1 / ratio, 1 / ratio);
    painter.setCompositionMode(QPainter::CompositionMode_Source);
    const QImage& picture = _stage->renderer().picture();
    for (const QRect& part : region) {
        const QRect pixels = QRectF(QPointF(part.topLeft()) * ratio, QSizeF(part.size()) * ratio).toAlignedRect() & picture.rect();
        painter.drawImage(pixels.topLeft(), picture, pixels);
    }
    painter.end();
    _store.endPaint();
    _store.flush(region);
}

void Window::exposeEvent(QExposeEvent*)
{
    _stage->isHidden = !isExposed();
    if (isExposed()) {
        fitStage();
        Frames::runNow();
        present({ QRect(QPoint(), _stage->size()) });
    } else if (_frameAwaited) {
        scheduleFrame(); // a hidden window gets no updates from the system
    }
}

void Window::resizeEvent(QResizeEvent*)
{
    fitStage();
}

bool Window::event(QEvent* event)
{
    switch (event->type()) {
    case QEvent::UpdateRequest:
        runFrame();
        return true;
    case QEvent::Leave:
        _stage->pointerLeave();
        return true;
    case QEvent::DragEnter:
    case QEvent::DragMove:
    case QEvent::Drop:
        takeDrag(static_cast<QDropEvent&>(*event));
        return true;
    case QEvent::InputMethodQuery:
        answer(static_cast<QInputMethodQueryEvent&>(*event));
        return true;
    case QEvent::InputMethod:
        compose(static_cast<const QInputMethodEvent&>(*event));
        return true;
    default:
        return QWindow::event(event);
    }
}

void Window::followApplication(Qt::ApplicationState state)
{
    const bool active = state == Qt::ApplicationActive;
    if (active == std::exchange(_active, active))
        return;
    if (active)
        _stage->activate();
    else
        _stage->deactivate();
}

// --- The pointer

void Window::takeDrag(QDropEvent& drag)
{
    QStringList paths;
    for (const QUrl& address : drag.mimeData()->urls()) {
        if (address.isLocalFile())
            paths += address.toLocalFile();
    }
    const QPointF position = toStage(drag.position());
    drag.setDropAction(Qt::CopyAction);
    drag.setAccepted(!paths.isEmpty() && sendFileDrag(*_stage, FileDragEvent::Enter, paths, position));
    if (drag.isAccepted() && drag.type() == QEvent::Drop)
        sendFileDrag(*_stage, FileDragEvent::Drop, paths, position);
}

void Window::updateCursor()
{
    const Qt::CursorShape shape = _stage->showsHandCursor() ? Qt::PointingHandCursor : _stage->showsTextCursor() ? Qt::IBeamCursor : Qt::ArrowCursor;
    if (cursor().shape() != shape)
        setCursor(shape);
}

void Window::mousePressEvent(QMouseEvent* event)
{
    if (event->button() != Qt::LeftButton)
        return;
    _stage->pointerDown(toStage(event->position()), event->modifiers());
    updateCursor();
}

void Window::mouseMoveEvent(QMouseEvent* event)
{
    _stage->pointerMove(toStage(event->position()), event->modifiers());
    updateCursor();
}

void Window::mouseReleaseEvent(QMouseEvent* event)
{
    if (event->button() != Qt::LeftButton)
        return;
    _stage->pointerUp(toStage(event->position()), event->modifiers());
    updateCursor();
    followFocus(); // a pen's tap comes as a mouse, too
}

void Window::wheelEvent(QWheelEvent* event)
{
    if (const int angle = event->angleDelta().y())
        _stage->pointerWheel(toStage(event->position()), angle / double(QWheelEvent::DefaultDeltasPerStep), event->modifiers());
}

void Window::touchEvent(QTouchEvent* event)
{
    event->accept(); // otherwise it comes again as a mouse
    const bool isOfDesktop = event->type() == QEvent::TouchCancel || event->points().size() > 2; // X11 cancels no swipe of three fingers
    if (isOfDesktop && _finger) { // a cancel names no points
        _finger.reset();
        _stage->activate(); // an inactive one ends nothing
        _stage->deactivate(); // ends the press: what the system takes over is no click and no swipe
        if (_active)
            _stage->activate();
    }
    for (const QEventPoint& point : event->points()) {
        const QPointF position = toStage(point.position());
        if (!_finger && !isOfDesktop && point.state() == QEventPoint::Pressed) {
            _finger = point.id();
            _stage->pointerDown(position, event->modifiers());
        } else if (_finger != point.id()) {
            continue;
        } else if (point.state() == QEventPoint::Released) {
            _finger.reset();
            _stage->pointerUp(position, event->modifiers());
            _stage->pointerLeave();
            followFocus(); // the keyboard may have been put away
        } else if (point.state() == QEventPoint::Updated) {
            _stage->pointerMove(position, event->modifiers());
        }
    }
}

// --- The keyboard

void Window::keyPressEvent(QKeyEvent* event)
{
    _stage->keyDown(event->key(), event->text(), event->modifiers());
    followCaret();
}

void Window::keyReleaseEvent(QKeyEvent* event)
{
    if (!event->isAutoRepeat())
        _stage->keyUp(event->key(), event->text(), event->modifiers());
}

} // namespace rillex
