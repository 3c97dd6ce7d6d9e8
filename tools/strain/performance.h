#pragma once

#include "runtime/time/clock.h"
#include "viewer/rehearsal.h"

namespace rillex::strain {

QStringList allSamples();
QString samplePath(const QString& sample); // by its name in samples/, or by a path
Xml sampleContent(const QString& sample);

// A document, open on a small stage without a window. What is logged meanwhile is kept; with RILLEX_TRACE it is printed too.
// What does not end in 30 seconds of the clock throws an Error.
class Performance {
public:
    struct Setup {
        viewer::Viewer::Setup viewer { .audience = viewer::Viewer::Audience::Script };
        int width = 128; // painting takes most of the time
        double frame = frameMilliseconds;
    };

    Performance(const Ref<viewer::DocumentStore>& store, const Setup& setup);
    Performance(const QString& sample, const Setup& setup);
    ~Performance();

    HeadlessStage& headless() { return _headless; }
    viewer::Viewer& viewer() const { return *_viewer; }
    viewer::Rehearsal& rehearsal() const { return *_rehearsal; }
    const QStringList& logged() const { return _log.lines; }

private:
    struct Log {
        Log();
        ~Log();
        QStringList lines;
    };

    Log _log;
    HeadlessStage _headless;
    viewer::Viewer* _viewer;
    Ref<viewer::Rehearsal> _rehearsal;
};

} // namespace rillex::strain
