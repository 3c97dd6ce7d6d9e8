/*
 * Shows the icon, a message and a bar while the application starts. setPreloader() subscribes to
 * the progress events and draws the empty bar; download progress then places the parts by the
 * stage's size and reveals the icon. Each initialization event moves the bar on by one step,
 * counted here and not read from the event, and completion empties the bar and sends
 * Event::Complete.
 */
#include "app/vx_mobile_preloader.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"

namespace rillex::app {

static constexpr int intPercent = 0; // of the download: everything is there from the start

VXMobilePreloader::VXMobilePreloader()
    : _icon(addChild(artwork::create(u"mobilePreloaderIcon"_s))), _message(addChild(make<TextField>())), _track(addChild(make<custom::CustomShape>()))
{
    // Hidden until downloadProgressHandler() can place it; otherwise it would first appear in the
    // corner.
    _icon->setVisible(false);
    _message->setDefaultFormat({ .family = u"Verdana"_s, .size = 14, .color = 0x000000, .align = TextAlign::Center });
    _message->setSelectable(false);
    _message->setWidth(400);
    _message->setHeight(24);
}

void VXMobilePreloader::setPreloader(EventDispatcher* progress)
{
    progress->addEventListener(DownloadProgress, { this, &VXMobilePreloader::downloadProgressHandler });
    progress->addEventListener(InitProgress, { this, &VXMobilePreloader::initProgressHandler });
    progress->addEventListener(InitComplete, { this, &VXMobilePreloader::initCompleteHandler });
    _message->setText(u"Loading Application UI..."_s + QString::number(intPercent));
    drawProgress(intPercent);
}

void VXMobilePreloader::downloadProgressHandler()
{
    // Without a stage both sizes are 0: the layout is skipped and the background covers nothing.
    const double width = stage() ? stage()->width() : 0;
    const double height = stage() ? stage()->height() : 0;
    if (width > 0 && height > 0)
        layOut(width, height);
    _icon->setVisible(true);
    _message->setText(u"Loading..."_s + QString::number(intPercent));
    drawProgress(intPercent);
    graphics().redraw([&](Graphics& g) {
        g.beginFill(backgroundColor);
        g.drawRect(0, 0, width, height);
        g.endFill();
    });
}

void VXMobilePreloader::layOut(double width, double height)
{
    _icon->move(toInteger((width - _icon->width()) / 2), toInteger((height - _icon->height()) / 2));
    _message->setWidth(width);
    _message->move(0, toInteger(height - _message->height() - 40));
    _track->setSize(std::min(toInteger(width * 0.8), 300), 4);
    // The message has to be placed first, as the track hangs on its y. On 360 x 640 with a message
    // 24 high, the message goes to 576 and the track, 288 wide, to x 36 and y 547.
    _track->move(toInteger((width - _track->width()) * 0.5), toInteger(_message->y() - 4 - 25));
}

void VXMobilePreloader::initProgressHandler()
{
    // Multiplying before the integer division keeps the early steps from becoming 0: if there were
    // 7 steps, the third would give 300 / 7 = 42. Steps beyond the expected number stay at 100.
    const int percent = std::min(100, 100 * ++_initSteps / initializationSteps);
    _message->setText(u"Loading Assets...%1%"_s.arg(percent));
    drawProgress(percent);
}

void VXMobilePreloader::initCompleteHandler()
{
    drawProgress(0);
    dispatch(Event::Complete);
}

void VXMobilePreloader::drawProgress(int percent)
{
    const double width = _track->width();
    const double height = _track->height();
    const int radius = toInteger(height * 0.5);
    _track->graphics().redraw([&](Graphics& g) {
        g.beginFill(0xbcc8cc);
        g.drawRoundRect(0, 0, width, height, radius);
        g.endFill();
        // At 0 the empty track is all there is; at 50 a track 288 wide is filled for 144.
        if (percent <= 0)
            return;
        g.beginFill(0xff694a);
        g.drawRoundRect(0, 0, toInteger(width * percent / 100), height, radius);
        g.endFill();
    });
}

} // namespace rillex::app
