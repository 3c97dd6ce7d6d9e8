/*
 * Measures how documents are saved, opened, packed into chunks and sent again from the offline
 * queue. Desk redirects the storage to a temporary folder for as long as it lives, and suiteReplay
 * adds a local server and a login. Pictures are random bytes, so that packing them costs about
 * what real ones would.
 */
#include "../../tests/suite_server.h"
#include "benchmark.h"
#include "runtime/host/headless_stage.h"
#include "suite/model/manage_model.h"
#include "suite/requests/validate_login.h"
#include "suite/store/air_web_controller.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/offline_queue.h"
#include "suite/store/update_document_files_zip.h"

#include <QRandomGenerator>

using namespace rillex;
using namespace rillex::suite;

namespace {

// As little to be packed as a JPEG file is.
FileRecords noise(int count, qsizetype size)
{
    FileRecords records;
    // The fixed seed gives the same bytes in every run, which keeps results comparable.
    QRandomGenerator random(1);
    for (int i = 0; i < count; ++i) {
        QByteArray bytes(size, 0);
        random.generate(bytes.begin(), bytes.end());
        records.append({ u"Pictures/%1.jpg"_s.arg(i), bytes });
    }
    return records;
}

struct Desk {
    Desk()
    {
        // The storage is switched before the controller is made and the working folder is asked
        // for. The destructor puts the former one back before the members go, and with them the
        // temporary folder.
        Storage::setCurrent(Storage::below(Folder(disk.path())));
        ManageModel::instance().strAppType = u"ppt"_s;
        controller = make<AIRWebController>();
        controller->setDocumentFile(u"content.xml"_s, {});
        controller->setTemporaryFolder(AIRWebUtils::workingFolder());
    }
    ~Desk() { Storage::setCurrent(before); }

    void fill()
    {
        controller->updateFolderContent(noise(50, 1'000'000), controller->temporaryFolder());
        save();
    }
    void save()
    {
        // 20 bytes repeated 10,000 times are 200 KB of content.
        controller->initFileSave({ .fileName = u"talk"_s, .records = { { u"content.xml"_s, QByteArray("<slide id='water'/> ").repeated(10'000) } } });
    }

    const Storage before = Storage::current();
    QTemporaryDir disk;
    Ref<AIRWebController> controller;
};

} // namespace

double suiteSave()
{
    Desk desk;
    desk.fill();
    return duration([&] { desk.save(); }, 5);
}

double suiteOpen()
{
    Desk desk;
    // Opening needs the file that this saves.
    desk.fill();
    return duration([&] { desk.controller->initOpenFile({}, AIRWebController::Where::Device, LocalFile(desk.controller->currentLocalFile())); }, 5);
}

double suiteChunks()
{
    const FileRecords records = noise(1000, 10'000);
    return duration(
        [&] {
            // The loop has no step of its own: packChunk moves next on, and would have to do so by
            // at least one record for the loop to end.
            for (qsizetype next = 0; next < records.size();)
                UpdateDocumentFilesZip::packChunk(records, next);
        },
        5);
}

double suiteReplay()
{
    Desk desk;
    SuiteServer server;
    server.start();
    ManageModel::instance().appBaseURL = server.address + u'/';
    ValidateLogin::instance().loginUser(u"asha"_s, u"water"_s);
    HeadlessStage::settle();
    const Xml changes = parseXml(u"<changes><file path='content.xml'>%1</file></changes>"_s.arg(u"water "_s.repeated(3400)));
    const auto replay = [&] {
        desk.controller->replayOfflineSaves();
        // A replay that stalls or leaves entries behind throws, so it can't pass for a fast one.
        if (!HeadlessStage::settle(60'000) || offlineQueue::holds(u"plan"_s))
            throw Error(u"The queue has not been replayed"_s);
    };
    // Each replay empties the queue, so 200 saves of about 20 KB are queued again before each
    // timed run, outside the timer.
    return duration(replay, 3, [&] {
        for (int i = 0; i < 200; ++i)
            offlineQueue::add(u"plan"_s, { changes });
    });
}
