/*
 * Takes documents through opening, saving, renaming, duplicating, deleting and dropping, on the
 * device and against a test server. A test starts with launch() or signedIn(), asks the controller
 * for something, and then answers() gives the names of the events that came of it, while data
 * holds what the latest one carried. What counts in the end is read from the files and from the
 * server with inFile() and onServer(). Much of it turns on two rules: a failure leaves things as
 * they were, and a document is known by its identity rather than by its name.
 */
#include "store_fixture.h"

#include "runtime/host/file_dialog.h"
#include "runtime/host/file_drop.h"
#include "runtime/object/boxed.h"
#include "suite/panels/jw_display_utils.h"

namespace rillex::suite {

TEST_F(Store, ASaveGoesToTheFileThatWasOpenedAndANewDocumentToNobodyElses)
{
    const LocalFile plan = document(u"plan.pptl"_s);
    // Shares its beginning with plan.pptl: a save that cut the name at the first dot would write
    // to the wrong file.
    const LocalFile second = document(u"plan.v2.pptl"_s);
    launch();
    answers();
    open({}, Where::Device, second);
    EXPECT_EQ(save(u"new"_s, false), u"saveComplete"_s);
    EXPECT_EQ(inFile(second), u"new"_s);
    EXPECT_EQ(inFile(plan), u"old"_s);

    // Two new documents ask for the same name. The second must not replace the first, so it is
    // stored as "it's mine 2.pptl".
    for (const QString& text : { u"one"_s, u"two"_s }) {
        EXPECT_TRUE(open({}, Where::Device).contains(u"A new talk"_s));
        EXPECT_EQ(model.strDocName(), QString());
        SaveRequest request = requestFor(text, false);
        request.fileName = u"it's mine"_s;
        controller->initFileSave(request);
        EXPECT_EQ(answers(), u"saveComplete"_s);
    }
    launch();
    answers();
    // After a new start both are found, one by its bare name and one with the ending.
    for (const auto& [name, text] : { std::pair(u"it's mine"_s, u"one"_s), std::pair(u"it's mine 2.pptl"_s, u"two"_s) }) {
        controller->initOpenLocalFile(name);
        EXPECT_EQ(data[u"xmlData"_s][u"/content.xml"_s].toText(), text);
    }
    answers();
    EXPECT_EQ(save(u"three"_s), u"saveFailed"_s) << "nobody uploads it without a server";
    EXPECT_TRUE(data[u"message"_s].toText().contains(u"server is away"_s));
}

TEST_F(Store, DocumentsAreSavedWhateverTheirNameAndIdentity)
{
    signedIn();
    // Neither can be a file name as it stands. The first has 14 characters, 11 of them of three
    // bytes in UTF-8, so 36 bytes, and 360 when repeated ten times, where common file systems
    // allow 255. The second contains a slash.
    for (const QString& name : { u"पानी की योजना "_s.repeated(10), u"Pump/house"_s }) {
        sendCommand(u"renameX.do"_s, { { u"docId"_s, u"plan"_s }, { u"newName"_s, name } }, {});
        headless.settle(60'000);
        open(u"plan"_s);
        // The document keeps its full name, whatever the file has to be called.
        EXPECT_EQ(model.strDocName(), name);
        EXPECT_EQ(save(u"new"_s, false), u"saveComplete"_s);
        EXPECT_EQ(inFile(controller->currentLocalFile()), u"new"_s);
        // Clears the copy away, so that the second name starts without one.
        controller->currentLocalFile().folder().remove();
    }
    // Identities that would lead out of a folder, into another one, or are too long for a name.
    // The file is written anew in each turn, so "new" can't be left from the turn before.
    for (const QString& id : { u"../../plan"_s, u"a/b"_s, u".."_s, u"x"_s.repeated(300) }) {
        const QByteArray info = u"<response status='0'><document id='%1'/><permissions read='true' edit='true'/></response>"_s.arg(id).toUtf8();
        Storage::current().documents.write(u"received.pptl"_s, zipped({ { u"content.xml"_s, "old" }, { u"docInfo.xml"_s, info } }));
        const LocalFile file(Storage::current().documents, u"received.pptl"_s);
        open({}, Where::Device, file);
        // The false keeps the save on the device, so it has to reach the very file that was
        // opened.
        EXPECT_EQ(save(u"new"_s, false), u"saveComplete"_s) << qPrintable(id);
        EXPECT_EQ(inFile(file), u"new"_s);
    }
}

TEST_F(Store, AFailedOpenLeavesTheOpenDocumentAsItWas)
{
    // The server spoils the second download and sends nothing for the third. The first is the
    // opening of plan, so the two attempts at rules further down get the faults; nothing in
    // between may use up a download.
    signedIn({ u"--garble"_s, u"downloadDocumentResourceZip.do#2"_s, u"--empty"_s, u"downloadDocumentResourceZip.do#3"_s });
    open(u"plan"_s);
    save(u"mine"_s);
    // Begins like a zip archive, so it fails at unpacking and not by its first letters.
    disk.write(u"broken.pptl"_s, "PK no archive");
    EXPECT_EQ(open({}, Where::Device, LocalFile(disk, u"absent.pptl"_s)), u"docNotAvailable"_s);
    EXPECT_EQ(open({}, Where::Device, LocalFile(disk, u"broken.pptl"_s)), u"docNotAvailable"_s);
    EXPECT_EQ(open(u"notes"_s), u"noPermission"_s);
    for (int download = 2; download <= 3; ++download) {
        open(u"rules"_s);
        EXPECT_EQ(data[u"result"_s].toText(), u"Fault"_s) << download;
    }
    // After five failed openings the working folder still holds the files of plan, and a save
    // still goes to plan.
    EXPECT_EQ(controller->temporaryFolder().read(u"Pictures/mine.png"_s), "mine");
    EXPECT_EQ(save(u"still mine"_s), u"saveComplete"_s);
    EXPECT_EQ(onServer(u"plan"_s), u"still mine"_s);
}

TEST_F(Store, OpensTheServersNewerRevisionAndNoNamesake)
{
    // Bears the name that plan has on the server. The copy of plan must go elsewhere instead of
    // over this file.
    const LocalFile namesake = document(u"Our water plan.pptl"_s);
    signedIn();
    for (int time = 0; time < 2; ++time)
        EXPECT_TRUE(open(u"plan"_s).contains(u"<slides"_s));
    controller->initDocumentLocalSave();
    const LocalFile copy = controller->currentLocalFile();
    EXPECT_EQ(inFile(namesake), u"old"_s);

    // Somebody else changes the document on the server, which makes the copy on the device the
    // older one.
    sendCommand(
        u"updateDocXMLResources.do"_s, {}, { { u"docId"_s, u"plan"_s }, { u"resourceInfo"_s, u"<c><file path='content.xml'>theirs</file></c>"_s } });
    answers();
    // The file given says which document it is, so the id passed along doesn't count. The server's
    // newer content is preferred to the copy's.
    EXPECT_EQ(open(u"anything"_s, Where::Device, copy), u"theirs"_s);
    EXPECT_EQ(model.strDocId(), u"plan"_s);
}

// rules may be read but not edited. Saving fails for the server and the device alike, and nothing
// waits in the queue to be sent later.
TEST_F(Store, WithoutTheRightToEditNothingIsSentOrQueued)
{
    signedIn();
    open(u"rules"_s);
    for (const bool toServer : { true, false })
        EXPECT_EQ(save(u"mine"_s, toServer), u"saveFailed"_s);
    EXPECT_FALSE(offlineQueue::holds(u"rules"_s));
}

TEST_F(Store, ACopyLosesTheIdentityAndTheOriginalKeepsIt)
{
    signedIn();
    open(u"plan"_s);
    save(u"original"_s);
    const LocalFile original = controller->currentLocalFile();
    // The request puts the question of the file dialog, so the answer has to follow it. An empty
    // path means that the dialog was cancelled.
    const auto saveAs = [this](const QString& path) {
        SaveRequest request = requestFor(u"copy"_s, false);
        request.saveAs = true;
        controller->initFileSave(request);
        fileDialog::answer(path);
        return answers();
    };
    EXPECT_EQ(saveAs({}), u"saveCancelled"_s);
    // A file can't have anything below it, so this path can't be written.
    EXPECT_EQ(saveAs(original.path() + u"/below a file"_s), u"saveFailed"_s);
    // Neither the cancelled nor the failed attempt may cost the open document its identity.
    EXPECT_EQ(model.strDocId(), u"plan"_s);
    EXPECT_TRUE(controller->temporaryFolder().has(u"docInfo.xml"_s));

    // The ending is added to the chosen name, and the ampersand has to survive the XML that holds
    // it.
    EXPECT_EQ(saveAs(disk.pathOf(u"a & b"_s)), u"saveComplete"_s);
    // The copy has no identity yet, so the first upload makes a document of its own on the server.
    // The new id is then written into the file as well.
    EXPECT_EQ(save(u"uploaded"_s), u"saveComplete"_s);
    EXPECT_EQ(model.strDocName(), u"a & b"_s);
    EXPECT_EQ(onServer(model.strDocId()), u"uploaded"_s);
    EXPECT_TRUE(inFile(LocalFile(disk, u"a & b.pptl"_s), u"docInfo.xml"_s).contains(model.strDocId()));
    EXPECT_EQ(onServer(u"plan"_s), u"original"_s);

    controller->duplicateDocument(original.name(), u"twin"_s, {});
    const LocalFile twin(original.folder(), u"twin.pptl"_s);
    // Both contents in one string: it equals the text alone just when the twin has no docInfo.xml,
    // and so no identity.
    EXPECT_EQ(inFile(twin) + inFile(twin, u"docInfo.xml"_s), u"original"_s);
}

TEST_F(Store, RenamingAndDuplicatingReplaceNoOtherDocument)
{
    const LocalFile one = document(u"one.pptl"_s, "1");
    const LocalFile two = document(u"two.pptl"_s, "2");
    signedIn();
    // Tells an outcome only if something was heard, since data would otherwise still hold the one
    // before.
    const auto outcome = [this] { return answers().isEmpty() ? QString() : data.toText(); };
    // A name already taken, one that leads out of the folder, and none.
    for (const QString& name : { u"two"_s, u"../out"_s, QString() }) {
        controller->renameDocument(u"one"_s, name, {});
        EXPECT_EQ(outcome(), u"Fault"_s);
        controller->duplicateDocument(u"one"_s, name, {});
        EXPECT_EQ(outcome(), u"Fault"_s);
    }
    controller->duplicateDocument(u"nothing"_s, u"something"_s, {});
    EXPECT_EQ(outcome(), u"Fault"_s);
    EXPECT_EQ(inFile(one) + inFile(two), u"12"_s);

    controller->renameDocument(u"one"_s, u"three"_s, {});
    // Works only if the renaming before it has been done, as there is no "three" until then.
    controller->deleteDocument(u"three"_s, {});
    EXPECT_EQ(outcome(), u"Success"_s);
    EXPECT_EQ(Storage::current().documents.files(), QStringList { u"two.pptl"_s });

    // With an id, the document on the server is meant. The name is full of characters that have a
    // meaning in a request, so they must be encoded to arrive unchanged.
    controller->renameDocument({}, u"1 + 1 = 2 & more"_s, u"plan"_s);
    EXPECT_EQ(outcome(), u"Success"_s);
    open(u"plan"_s);
    EXPECT_EQ(model.strDocName(), u"1 + 1 = 2 & more"_s);
    // The same commands fail without the right to edit and succeed with it. plan comes last, as it
    // is gone afterwards.
    for (const auto& [id, expected] : { std::pair(u"rules"_s, u"Fault"_s), std::pair(u"plan"_s, u"Success"_s) }) {
        controller->duplicateDocument(u"x"_s, u"y"_s, id);
        EXPECT_EQ(outcome(), expected);
        controller->deleteDocument(u"x"_s, id);
        EXPECT_EQ(outcome(), expected);
    }
}

// Commands with an id change the document on the server and its copy on the device together. The
// file of the same name belongs to nobody's id and has to stay.
TEST_F(Store, WhatIsDoneToAServersDocumentReachesItsCopyAndNoNamesake)
{
    const LocalFile namesake = document(u"Our water plan.pptl"_s);
    signedIn();
    open(u"plan"_s);
    save(u"shared"_s);
    const Folder copies = controller->currentLocalFile().folder();

    controller->duplicateDocument(u"Our water plan"_s, u"twin"_s, u"plan"_s);
    // The second time the copy already has its new name, which must neither fail nor leave another
    // file.
    for (int time = 0; time < 2; ++time)
        controller->renameDocument(u"Our water plan"_s, u"renamed"_s, u"plan"_s);
    answers();
    EXPECT_EQ(copies.files(), QStringList({ u"renamed.pptl"_s, u"twin.pptl"_s }));
    // Still given the old name, though the copy is now renamed.pptl: it is found by its identity.
    controller->deleteDocument(u"Our water plan"_s, u"plan"_s);
    answers();
    EXPECT_EQ(copies.files(), QStringList { u"twin.pptl"_s });
    controller->initOpenLocalFile(u"Our water plan"_s);
    EXPECT_EQ(controller->currentLocalFile(), namesake);
}

// A copy moved to another name is the user's own from then on. Although it still holds the
// identity of plan, the next local save writes a new file under the former name.
TEST_F(Store, AFileThatSomebodyPutsAsideUnderAnotherNameStaysAsItIs)
{
    signedIn();
    open(u"plan"_s);
    save(u"agreed"_s);
    const LocalFile file = controller->currentLocalFile();
    const LocalFile aside(file.folder(), u"As agreed in May.pptl"_s);
    // Asserted, since the rest says nothing if the file hasn't moved.
    ASSERT_TRUE(file.folder().move(file.name(), aside.folder(), aside.name()));
    sendCommand(
        u"updateDocXMLResources.do"_s, {}, { { u"docId"_s, u"plan"_s }, { u"resourceInfo"_s, u"<c><file path='content.xml'>theirs</file></c>"_s } });
    answers();
    EXPECT_EQ(open(u"plan"_s), u"theirs"_s);
    controller->initDocumentLocalSave();
    EXPECT_EQ(inFile(file) + u' ' + inFile(aside), u"theirs agreed"_s);
}

TEST_F(Store, FilesOfOneNameAreToldApart)
{
    const LocalFile own = document(u"Minutes.pptl"_s);
    // A second folder in which documents are looked for. It gets a file of the same name as the
    // one in the first.
    const Folder docs = Storage::current().application.folder(u"docs"_s);
    for (const QString& name : { u"Minutes.pptl"_s, u"Plan.pptl"_s })
        docs.write(name, *own.read());
    launch();
    answers();
    // The folder before the name tells which of the two is meant.
    controller->deleteDocument(u"docs/Minutes.pptl"_s, {});
    EXPECT_TRUE(own.exists());
    EXPECT_EQ(docs.files(), QStringList { u"Plan.pptl"_s });
    // Plan.pptl lies in docs and stays there under its new name. The Minutes.pptl in the other
    // folder is no obstacle and isn't replaced.
    controller->renameDocument(u"Plan.pptl"_s, u"Minutes.pptl"_s, {});
    controller->deleteDocument(u"docs/Minutes.pptl"_s, {});
    EXPECT_TRUE(own.exists());
    EXPECT_TRUE(docs.files().isEmpty());
}

TEST_F(Store, ADocumentOfTheDeviceOpensThoughItsServerCantBeAsked)
{
    signedIn();
    open(u"plan"_s);
    save(u"mine"_s);
    const LocalFile file = controller->currentLocalFile();
    const QString command = u"getDocumentUnifiedDetailsX.do"_s;
    // Once the server's answer can't be read, once it refuses. In both cases the question about
    // the document's details fails, but the file itself is there to be opened.
    for (const QStringList& fault : { QStringList { u"--garble"_s, command }, { u"--refuse"_s, command + u"=1:IGN404"_s } }) {
        signedIn(fault);
        EXPECT_EQ(open({}, Where::Device, file), u"mine"_s) << qPrintable(fault.first());
    }
    // Here the model still takes the server to be there, so the request has to fail first before
    // the copy on the device is used.
    server.stop(); // which nobody has noticed
    EXPECT_EQ(open(u"plan"_s), u"mine"_s);
}

TEST_F(Store, AnAddressAloneCarriesOutNoCommand)
{
    signedIn();
    // The id stands in the address and there is no body. The server must not delete anything on
    // such a request.
    sendSuiteRequest(commandAddress(u"deleteDocsX.do"_s, { { u"docIds"_s, u"plan"_s } }), std::nullopt, {});
    EXPECT_NE(onServer(u"plan"_s), QString());
}

TEST_F(Store, AsksBeforeItWritesBackToAnOutsideService)
{
    signedIn();
    controller->setAppStage(headless->addChild(make<Sprite>()));
    open(u"report"_s);
    // Set after opening, to make the document one of an outside service.
    model.boolServiceDoc = true;
    model.setStrExternalServiceName(u"Town archive"_s);
    // Escape declines and Enter agrees. The save is completed either way; only the second is
    // written back.
    for (const QString& key : { u"Escape"_s, u"Enter"_s }) {
        // Nothing is told until the question has been answered.
        EXPECT_EQ(save(key), QString());
        ASSERT_TRUE(headless->focus());
        EXPECT_GT(headless->focus()->x(), 0) << "in the middle of the window, whatever the size of the host's view";
        headless.key(key);
        EXPECT_EQ(answers(), u"saveComplete"_s);
    }
    controller->exportToExternalService(u"report.pdf"_s, QByteArray(200, 'x'));
    answers();
    controller->sendDocAlert(u"print"_s);
    answers();
    // Opened again to fetch the document's information with the notes made on the server
    // meanwhile.
    open(u"report"_s);
    QStringList notes;
    for (const Xml& note : DocPermissionEnforcer::instance().xmlDocInfo.elements(u"note"_s))
        notes += note.text();
    // "written back" stands there once, although two saves were made: the one declined left no
    // note.
    EXPECT_EQ(notes, QStringList({ u"written back"_s, u"report.pdf to Town archive"_s, u"print via 1"_s }));
}

TEST_F(Store, TakesDroppedAndChosenFilesByTheirKind)
{
    // The second upload is taken in without an answer. The first is that of c.txt, the second the
    // one that waits at the end.
    signedIn({ u"--silent"_s, u"secureDocumentUploadX.do#2"_s });
    controller->setImportLocalType(u"*.pptx"_s);
    controller->addNativeDraghandeler(&headless.stage());
    QImage picture(4, 3, QImage::Format_RGB32);
    picture.fill(Qt::red);
    disk.write(u"a.png"_s, JWDisplayUtils::encodeBitmap(picture, u"png"_s));
    disk.write(u"b.pptx"_s, "foreign");
    disk.write(u"c.txt"_s, "Rain in March");
    const auto drag = [this](const QString& type, const QString& name) { return sendFileDrag(headless.stage(), type, { disk.pathOf(name) }); };

    // Refused although it is a picture, because no document is open that could take it.
    EXPECT_FALSE(drag(FileDragEvent::Enter, u"a.png"_s));
    controller->isDocOpen = true;
    EXPECT_TRUE(drag(FileDragEvent::Enter, u"a.png"_s));
    EXPECT_FALSE(drag(FileDragEvent::Enter, u"d.exe"_s));
    drag(FileDragEvent::Drop, u"a.png"_s);
    EXPECT_EQ(answers(), u"fileDragDrop"_s);
    EXPECT_EQ(data[u"path"_s].toText().size(), 45);
    EXPECT_EQ(unboxed<QImage>(data[u"bmpd"_s]).size(), QSize(4, 3));

    // The drop just reports the file and keeps it; the call that follows loads it, which gives the
    // second event.
    drag(FileDragEvent::Drop, u"b.pptx"_s);
    controller->browseOpenLocalFileDragDrop();
    EXPECT_EQ(answers(), u"fileDragDrop localImportLoaded"_s);
    EXPECT_EQ(unboxed<QByteArray>(data[u"fileData"_s]), "foreign");

    controller->browseOpenLocalFile();
    // The type set for import stands beside the documents' own ending.
    EXPECT_EQ(fileDialog::openQuestion()->filters.last().patterns, u"*.pptl;*.pptx;"_s);
    fileDialog::answer(disk.pathOf(u"c.txt"_s));
    EXPECT_EQ(answers(), u"saveComplete"_s);
    EXPECT_TRUE(onServer(data[u"docId"_s].toText()).contains(u"Rain in March"_s));

    model.intUploadWaitTime = 0;
    controller->browseOpenLocalFileDragDrop();
    headless.settle(1500); // the server has it all, and says nothing
    // The wait has to last longer than 119,000 and to end by 121,000, so the two steps lie on
    // either side of its limit.
    headless.advance(119'000);
    EXPECT_TRUE(told.isEmpty());
    headless.advance(2000);
    EXPECT_EQ(told, QStringList { u"saveFailed"_s });
    // Breaks the connection that was still waiting. The upload has been reported as failed
    // already, so this must not report it again.
    server.stop();
    EXPECT_EQ(answers(), u"saveFailed"_s) << "and no second one";
}

} // namespace rillex::suite
