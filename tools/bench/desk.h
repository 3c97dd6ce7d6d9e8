/*
 * Opens a presentation on a headless stage and keeps storage in a temporary folder. Call open
 * before paint, as there is no rehearsal until then.
 */
#pragma once

#include "runtime/asset/resource_set.h"
#include "viewer/rehearsal.h"

#include <QDir>
#include <QTemporaryDir>

// A viewer without a window, and a folder for what it needs.
struct Desk {
    Desk() { rillex::Storage::setCurrent(rillex::Storage::below(folder)); }

    void open(const QString& path, int width)
    {
        using namespace rillex;
        using namespace rillex::viewer;
        // The old rehearsal and its children go before a new one takes the same stage.
        rehearsal = nullptr;
        headless->removeChildren();
        rehearsal = make<Rehearsal>(headless, *Viewer::open(headless.stage(), make<PackageStore>(path), { .audience = Viewer::Audience::Script }));
        rehearsal->fitStage(width);
        paint(0);
    }

    void paint(int position)
    {
        rehearsal->showSlide(position);
        headless.picture();
    }

    // Declared first because folder needs its path; it is also destroyed last.
    QTemporaryDir scratch;
    rillex::Folder folder { scratch.path() };
    rillex::HeadlessStage headless;
    rillex::Ref<rillex::viewer::Rehearsal> rehearsal;
};

inline rillex::Folder samplesFolder()
{
    return rillex::Folder(QDir(rillex::resourceFolderWith({}).path()).canonicalPath() + u"/../../samples"_s);
}
