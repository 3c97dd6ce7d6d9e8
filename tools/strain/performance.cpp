/*
 * Finds samples, which are folders with a content.xml, and opens one on a headless stage with a
 * viewer and a rehearsal to drive it. For as long as a Performance lives, its Log collects the
 * lines sent to the log sink.
 */
#include "performance.h"

#include "runtime/object/log.h"
#include "runtime/time/frame_pace.h"

#include <cstdio>

namespace rillex::strain {

using namespace viewer;

static const Folder samplesFolder(QStringLiteral(RILLEX_SAMPLES_FOLDER));

QStringList allSamples()
{
    QStringList names = samplesFolder.folders();
    names.removeIf([](const QString& name) { return !samplesFolder.has(name + u"/content.xml"_s); });
    return names;
}

QString samplePath(const QString& sample)
{
    return sample.contains(u'/') ? sample : samplesFolder.pathOf(sample);
}

Xml sampleContent(const QString& sample)
{
    const auto bytes = Folder(samplePath(sample)).read(u"content.xml"_s);
    if (!bytes)
        throw Error(u"there is no sample "_s + sample);
    return parseXml(*bytes);
}

Performance::Log::Log()
{
    setLogSink([this](const QString& line) {
        lines.append(line);
        if (qEnvironmentVariableIsSet("RILLEX_TRACE"))
            std::fprintf(stderr, "%s\n", qUtf8Printable(line));
    });
}

Performance::Log::~Log()
{
    setLogSink({});
}

// Members are built in the order of the class, so _log is listening before the viewer opens the
// document, and is destroyed last, after the viewer's stage. The default width of 128 gives a
// height of 96.
Performance::Performance(const Ref<DocumentStore>& store, const Setup& setup)
    : _headless({ .size = { setup.width, setup.width * 3 / 4 } }),
      _viewer(Viewer::open(_headless.stage(), store, setup.viewer)),
      _rehearsal(make<Rehearsal>(_headless, *_viewer))
{
    setStandingFrame(setup.frame);
    _rehearsal->fitStage(setup.width);
}

Performance::Performance(const QString& sample, const Setup& setup) : Performance(make<PackageStore>(samplePath(sample)), setup) {}

Performance::~Performance()
{
    HeadlessStage::settle(); // a load under way would look like a leak
}

} // namespace rillex::strain
