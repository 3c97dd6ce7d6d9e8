#pragma once

#include "runtime/component/component.h"

namespace rillex {

// The root of an application: a component that is always as large as the stage.
class ApplicationShell : public Component {
public:
    // A picture that lies above the application until this is complete, and at least for a while.
    struct Splash {
        Ref<DisplayObject> picture;
        QString scaleMode = u"none"_s;    // "letterbox", "zoom" and "stretch" fit it to the stage
        double minimumDisplayTime = 1000; // milliseconds
    };
    Splash splash;

    ApplicationShell();

    inline static const QString ApplicationComplete = u"applicationComplete"_s; // everything is there
    inline static const QString OrientationChange = u"orientationChange"_s;     // sent by the stage

private:
    void arrive();
    void fillStage();

    bool _isPortrait = false;
};

// What people see while an application gets ready. It follows the progress, and once it has heard the end it sends
// Event::Complete to be taken away.
class Preloader : public Sprite {
public:
    virtual void setPreloader(EventDispatcher* progress) = 0;

    static constexpr int initializationSteps = 3;
    inline static const QString DownloadProgress = u"progress"_s;
    inline static const QString InitProgress = u"initProgress"_s; // after each step
    inline static const QString InitComplete = u"initComplete"_s;
};

// Brings an application onto the stage, in a frame for each step so that its preloader shows.
void launch(Stage& stage, const Ref<Preloader>& preloader, const std::function<Ref<ApplicationShell>()>& createApplication);

} // namespace rillex
