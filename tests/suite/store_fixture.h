/*
 * Lets a test start the controller, work with it and look at the results as if it were a whole
 * program. launch() builds a controller, listens to a list of its events and initialises it; after
 * any further operation, answers() lets the stage settle and hands out the names of the events
 * since the last call, while data keeps what the latest one carried. onServer() and inFile() then
 * read back what was really stored. The model and the login are single objects shared by all tests
 * in the process, so the destructor resets them.
 */
#pragma once

#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/invocations.h"
#include "runtime/storage/stored_record.h"
#include "runtime/storage/zip_archive.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/command.h"
#include "suite/requests/suite_request.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_login.h"
#include "suite/store/air_web_controller.h"
#include "suite/store/offline_queue.h"
#include "suite_server.h"

#include <gtest/gtest.h>

namespace rillex::suite {

// A controller with a storage of its own, before the stand-in for its server.
struct Store : testing::Test {
    using Where = AIRWebController::Where;

    // Neither the server nor the controller is started here, so a test can choose faults, an
    // account or files before it calls launch().
    Store()
    {
        Storage::setCurrent(Storage::below(disk));
        model.strAppType = u"ppt"_s;
        model.appVersionType = u"air"_s;
    }

    ~Store() override
    {
        // Let go first, while the login, the model and the storage that it works with are still in
        // place.
        controller = nullptr;
        login.logoutUser();
        model.strAppType = model.appVersionType = model.serviceAddress = model.appBaseURL = model.appStaticURL = QString();
        model.isNetStatus = model.boolServiceDoc = false;
        model.setStrDocId({});
        model.setStrExternalServiceName({});
        Storage::setCurrent(Storage::ofThisMachine());
    }

    // As a new process would.
    void launch(const QStringList& arguments = {}, const std::function<void()>& prepare = [] {})
    {
        using namespace AIRWebConstants;
        using namespace JWEventConstants;
        // The login and the cookies outlive a controller, so a second launch() in one test would
        // otherwise begin signed in. What told and data hold is left alone.
        login.isLoggedIn = false;
        forgetCookies();
        controller = make<AIRWebController>();
        controller->setDocumentFile(u"content.xml"_s, {});
        controller->setTemporaryFolder(Storage::current().application.folder(u"nivraTemp"_s));
        const EventListener note(controller.get(), [this](Event& event) {
            told += event.type();
            data = dataOf(event);
        });
        // Events of other types are neither told nor kept in data; a test that needs one has to
        // listen for it.
        for (const QString& type : { EVENT_APPLICATION_INIT_COMPLETE, EVENT_DOC_XML_LOADED, EVENT_SAVE_COMPLETE, EVENT_SAVE_FAILED,
                 EVENT_SAVE_CANCELLED, EVENT_RENAME_DOC_COMPLETE, EVENT_DELETE_DOC_COMPLETE, EVENT_DUPLICATE_DOC_COMPLETE,
                 EVENT_EXTERNAL_EXPORT_COMPLETE, EVENT_FILE_DRAG_DROP, EVENT_LOCAL_IMPORT_LOADED, EVENT_XML_LANGUAGE_LOADED })
            controller->addEventListener(type, note);
        // Runs when the controller exists but has not been initialised, which is the moment to set
        // its members.
        prepare();
        invocations::add({ arguments, disk.path() });
        controller->initApplication();
        headless.settle(60'000);
    }

    void storeAccount(const QString& name = u"asha"_s, const QString& password = u"water"_s)
    {
        account()->set({ { u"userName"_s, name }, { u"userPass"_s, password } });
    }
    // Used for writing and for checking, so that both open the record under the same name and
    // secrecy.
    static Ref<StoredRecord> account() { return StoredRecord::open(u"JWAIRStatus"_s, Secrecy::Sealed); }

    void signedIn(const QStringList& faults = {})
    {
        server.start(faults);
        storeAccount();
        launch();
        // Drops the events of the start, so that the next answers() tells just what the test
        // itself caused.
        answers();
    }

    // The events since the last look, once all is quiet
    QString answers()
    {
        headless.settle(60'000);
        return std::exchange(told, {}).join(u' ');
    }

    QString open(const QString& documentId, Where where = Where::Server, const LocalFile& file = {})
    {
        controller->initOpenFile(documentId, where, file);
        EXPECT_EQ(answers(), u"docXMLLoaded"_s);
        // An event that carries a msg still counts as docXMLLoaded, so the caller gets either that
        // message or the text of content.xml and has to tell them apart.
        return (data[u"msg"_s].isNone() ? data[u"xmlData"_s][u"/content.xml"_s] : data[u"msg"_s]).toText();
    }

    // One text serves for everything: "new" gives a content.xml that reads new and a picture
    // Pictures/new.png with the same bytes, both in the full records and in the changes. It goes
    // into the XML unescaped, so it must be free of markup characters.
    SaveRequest requestFor(const QString& text, bool toServer = true) const
    {
        const FileRecord picture { u"Pictures/"_s + text + u".png"_s, text.toUtf8() };
        return { .toServer = toServer,
            .fileName = model.strDocName(),
            .records = { { u"content.xml"_s, text.toUtf8() }, picture },
            .changed = { parseXml(u"<changes><file path='content.xml'>%1</file></changes>"_s.arg(text)), FileRecords { picture } } };
    }

    QString save(const QString& text, bool toServer = true)
    {
        controller->initFileSave(requestFor(text, toServer));
        return answers();
    }

    QString onServer(const QString& documentId, const QString& path = u"content.xml"_s)
    {
        QString text;
        sendSuiteRequest(commandAddress(u"getDocResource.do"_s, { { u"docId"_s, documentId }, { u"fileName"_s, path } }), std::nullopt,
            [&text](const Asset& file) { text = file.isFault() ? QString() : file.text(); });
        // The callback writes into a local variable, so the request has to be finished before this
        // returns. A fault and an empty file both come back as an empty text.
        headless.settle(60'000);
        return text;
    }

    static QString inFile(const LocalFile& file, const QString& path = u"content.xml"_s)
    {
        // A file that cannot be read counts as an empty archive, so the caller gets an empty text
        // instead of a failure.
        const ZipReader archive(file.read().value_or(QByteArray()));
        return QString::fromUtf8(archive.read(archive.indexOf(path)).value_or(QByteArray()));
    }

    LocalFile document(const QString& name, const QByteArray& content = "old")
    {
        Storage::current().documents.write(name, zipped({ { u"content.xml"_s, content } }));
        return LocalFile(Storage::current().documents, name);
    }

    // Declared before disk, which takes its path, and so also destroyed after it.
    QTemporaryDir temporary;
    Folder disk { temporary.path() };
    HeadlessStage headless;
    SuiteServer server;
    ManageModel& model = ManageModel::instance();
    ValidateLogin& login = ValidateLogin::instance();
    Ref<AIRWebController> controller;
    QStringList told;
    Value data; // of the last event
};

} // namespace rillex::suite
