/*
 * Draws the viewer's bar of buttons and slide number, and shows or hides it by pointer activity.
 * Buttons and number are added from left to right, each taking room from a running width that also
 * redraws the panel. setState() refreshes the number and the auto-play sign, and fitInto() scales
 * and places the bar, so it should run after the last part is added. wake() shows the bar and
 * starts a timer whose end fades it out, unless the pointer rests on it.
 */
#include "viewer/controls/control_bar.h"

#include "runtime/paint/path_data.h"
#include "runtime/time/tween.h"
#include "viewer/controls/flat_button.h"

namespace rillex::viewer {

namespace {

constexpr QSizeF buttonSize(40, 32);
constexpr double padding = 4;
constexpr double barHeight = buttonSize.height() + 2 * padding;
constexpr double numberWidth = 76;
constexpr double footMargin = 12;
constexpr double awakeMilliseconds = 2000;
constexpr double fadeSeconds = 0.25;

// Signs are lines in a square of 24; these follow the order of the actions.
const std::array<QString, 6> signs { u"M7 6V18M17 6L11 12L17 18"_s, u"M15 6L9 12L15 18"_s, u"M9 6L15 12L9 18"_s, u"M17 6V18M7 6L13 12L7 18"_s,
    u"M8 6L18 12L8 18Z"_s, u"M6 10V6H10M14 6H18V10M18 14V18H14M10 18H6V14"_s };
const QString pauseSign = u"M9 6V18M15 6V18"_s;

void drawSign(Shape& shape, const QString& path)
{
    shape.graphics().redraw([&path](Graphics& graphics) {
        graphics.setLine(2, looks::ink);
        graphics.addPath(parsePathData(path));
    });
}

} // namespace

ControlBar::ControlBar() : _width(padding)
{
    setAlpha(0);
    setVisible(false);
    addEventListener(PointerEvent::RollOver, { this, [this](Event&) { _isUnderPointer = true; } });
    // While the pointer rests on the bar fadeOut() does nothing, so leaving it has to start the
    // timer again, or the bar would stay.
    addEventListener(PointerEvent::RollOut, { this, [this](Event&) {
                                                 _isUnderPointer = false;
                                                 wake();
                                             } });
}

double ControlBar::takeRoom(double width)
{
    // _width starts at one padding, 4: the first button of 40 begins at 4 and the next at 44,
    // without a gap. The panel is drawn one padding wider, so it is 48 wide after the first.
    const double left = std::exchange(_width, _width + width);
    graphics().clear();
    graphics().beginFill(looks::panel);
    graphics().drawRoundRect(0, 0, _width + padding, barHeight, looks::radius);
    graphics().endFill();
    return left;
}

void ControlBar::addButton(Action action, const Callback<>& clicked)
{
    constexpr double signSize = 24;
    FlatButton* button = addChild(make<FlatButton>(buttonSize, looks::panel, clicked));
    button->move(takeRoom(buttonSize.width()), padding);
    Shape* sign = button->addChild(make<Shape>());
    sign->move((buttonSize.width() - signSize) / 2, (buttonSize.height() - signSize) / 2);
    // The action's value is the index into signs, so the enum and that array must keep the same
    // order.
    drawSign(*sign, signs.at(std::size_t(action)));
    // Kept so that setState() can redraw this sign; the bar's other signs do not change.
    if (action == Action::AutoPlay)
        _autoPlaySign = sign;
}

void ControlBar::addNumber()
{
    _numberMiddle = takeRoom(numberWidth) + numberWidth / 2;
    _number = addChild(looks::label({}, 15));
}

void ControlBar::setState(int number, int count, bool isAutoPlaying)
{
    if (_number) {
        _number->setText(u"%1 / %2"_s.arg(number).arg(count));
        // The label's width changes with its text, so it is centred anew around the fixed middle
        // of its room.
        _number->move(std::round(_numberMiddle - _number->width() / 2), std::round((barHeight - _number->height()) / 2));
    }
    if (_autoPlaySign)
        drawSign(*_autoPlaySign, isAutoPlaying ? pauseSign : signs.at(std::size_t(Action::AutoPlay)));
}

void ControlBar::fitInto(QSizeF room)
{
    const double scale = looks::scaleFor(room);
    setScale(scale);
    move(std::round((room.width() - (_width + padding) * scale) / 2), std::round(room.height() - (barHeight + footMargin) * scale));
}

double ControlBar::heightIn(QSizeF room) const
{
    return (barHeight + 2 * footMargin) * looks::scaleFor(room);
}

void ControlBar::wake()
{
    // While the timer runs the bar is already shown, so a further call only puts off the fade and
    // starts no new tween.
    if (!_awake.isRunning()) {
        setVisible(true);
        tween(this, fadeSeconds, { { u"alpha"_s, 1 } });
    }
    _awake.start(awakeMilliseconds, { this, &ControlBar::fadeOut });
}

void ControlBar::fadeOut()
{
    // The bar is hidden only when the fade is complete; being invisible, it then no longer lies
    // over the slide.
    if (!_isUnderPointer)
        tween(this, fadeSeconds, { { u"alpha"_s, 0 } }, { .onComplete = { this, [this] { setVisible(false); } } });
}

} // namespace rillex::viewer
