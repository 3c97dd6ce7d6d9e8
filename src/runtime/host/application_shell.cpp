/*
 * Keeps an application's root as large as the stage, and brings an application up in steps while a
 * preloader shows. launch puts the preloader on the stage; then each delayed call runs one step:
 * create, show, lay out. After these the preloader is told InitComplete, and its Event::Complete
 * leads to finish, which removes it, sends ApplicationComplete and lets the splash go. The Launch
 * object is kept alive by the callbacks that hold it.
 */
#include "runtime/host/application_shell.h"

#include "runtime/component/layers.h"
#include "runtime/component/layout_manager.h"
#include "runtime/time/clock.h"
#include "runtime/time/timer.h"

namespace rillex {

ApplicationShell::ApplicationShell()
{
    addEventListener(Event::AddedToStage, { this, &ApplicationShell::arrive });
}

void ApplicationShell::arrive()
{
    // Taken before the first fillStage, which would otherwise report a change for a stage that is
    // portrait from the start.
    _isPortrait = stage()->height() > stage()->width();
    stage()->addEventListener(Event::Resize, { this, &ApplicationShell::fillStage });
    fillStage();
}

void ApplicationShell::fillStage()
{
    // The stage still has this listener after the shell has been taken off it.
    if (!stage())
        return;
    setWidth(stage()->width());
    setHeight(stage()->height());
    const bool isPortrait = height() > width();
    if (isPortrait != std::exchange(_isPortrait, isPortrait))
        stage()->dispatch(OrientationChange);
}

namespace {

// Keeps a splash on the stage.
class SplashScreen : public Sprite {
public:
    // _picture is declared before _size and so is set when _size reads it. _size keeps the measure
    // from before any scaling.
    SplashScreen(Stage& stage, const ApplicationShell::Splash& splash)
        : _mode(splash.scaleMode), _picture(addChild(splash.picture)), _size(_picture->width(), _picture->height())
    {
        stage.addEventListener(Event::Resize, { this, &SplashScreen::fit });
        topLayer(stage)->addChild(this);
        _leastTime.start(splash.minimumDisplayTime, { this, &SplashScreen::leave });
        // Comes after addChild, as fit does nothing without a stage.
        fit();
    }

    void applicationComplete()
    {
        _complete = true;
        leave();
    }

private:
    // Called by the timer and by applicationComplete; the splash goes only when the application is
    // complete and the least time is over.
    void leave()
    {
        if (_complete && !_leastTime.isRunning())
            removeFromParent();
    }

    void fit()
    {
        if (!stage() || _size.isEmpty())
            return;
        // A 400 x 200 picture on an 800 x 600 stage gives 2 and 3. "letterbox" takes 2, for 800 x
        // 400 at (0, 100); "zoom" takes 3, for 1200 x 600 at (-200, 0).
        double scaleX = stage()->width() / _size.width();
        double scaleY = stage()->height() / _size.height();
        if (_mode == u"letterbox")
            scaleX = scaleY = std::min(scaleX, scaleY);
        else if (_mode == u"zoom")
            scaleX = scaleY = std::max(scaleX, scaleY);
        else if (_mode != u"stretch")
            scaleX = scaleY = 1;
        _picture->setScaleX(scaleX);
        _picture->setScaleY(scaleY);
        _picture->move((stage()->width() - _size.width() * scaleX) / 2, (stage()->height() - _size.height() * scaleY) / 2);
    }

    QString _mode;
    DisplayObject* _picture;
    QSizeF _size;
    Timer _leastTime;
    bool _complete = false;
};

// Lives in what comes next: the call of the next step, and at last the preloader's listener.
class Launch : public Object {
public:
    Launch(Stage& stage, const Ref<Preloader>& preloader, const std::function<Ref<ApplicationShell>()>& create)
        : _stage(&stage), _preloader(preloader), _create(create)
    {
    }

    void begin()
    {
        // The preloader's listener holds the launch, which holds the preloader only weakly, so the
        // two don't keep each other alive.
        _preloader->addEventListener(Event::Complete, { _preloader.get(), [launch = Ref<Launch>(this)](Event&) { launch->finish(); } });
        topLayer(*_stage.get())->addChild(_preloader.get());
        // Comes before the first dispatch, so that the preloader can listen in time to hear it.
        _preloader->setPreloader(_progress);
        _progress->dispatch(Preloader::DownloadProgress); // everything is in the program
        continueLater();
    }

private:
    void continueLater()
    {
        callLater(frameMilliseconds, [launch = Ref<Launch>(this)] { launch->step(); });
    }

    void step()
    {
        static constexpr void (Launch::* steps[Preloader::initializationSteps])() = { &Launch::create, &Launch::show, &Launch::layOut };
        // With either of them gone no further call is arranged, and the launch ends here.
        if (!_stage || !_preloader)
            return;
        // Three calls take _done from 0 to 3, with a step and an InitProgress each; the fourth
        // sends InitComplete and arranges no more.
        if (_done == Preloader::initializationSteps) {
            _progress->dispatch(Preloader::InitComplete);
            return;
        }
        (this->*steps[_done++])();
        _progress->dispatch(Preloader::InitProgress);
        continueLater();
    }

    void create() { _application = _create(); }

    void show()
    {
        _stage->addChildAt(_application, 0); // below pop-ups
        if (!_application->splash.picture)
            return;
        _splash = make<SplashScreen>(*_stage.get(), _application->splash);
        Sprite* layer = _preloader->parent();
        // The splash was added to the top layer just now; as the last child, the preloader lies
        // above it.
        layer->setChildIndex(_preloader.get(), layer->childCount() - 1);
    }

    void layOut() { LayoutManager::instance().validate(_application); }

    // Uses _application, so the preloader must not send Event::Complete before the create step has
    // run.
    void finish()
    {
        _preloader->removeFromParent();
        _application->dispatch(ApplicationShell::ApplicationComplete);
        if (_splash)
            _splash->applicationComplete();
    }

    Weak<Stage> _stage;
    Weak<Preloader> _preloader;
    std::function<Ref<ApplicationShell>()> _create;
    Ref<EventDispatcher> _progress = make<EventDispatcher>();
    Ref<ApplicationShell> _application;
    Ref<SplashScreen> _splash;
    int _done = 0;
};

} // namespace

void launch(Stage& stage, const Ref<Preloader>& preloader, const std::function<Ref<ApplicationShell>()>& createApplication)
{
    make<Launch>(stage, preloader, createApplication)->begin();
}

} // namespace rillex
