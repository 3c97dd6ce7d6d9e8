/*
 * Tests the way of a save from the device to the server. initFileSave() writes the document's file
 * and puts the change in a queue on disk; replayOfflineSaves(), or signing in, sends what waits,
 * and an entry leaves the queue once the server has accepted all of it. Where somebody else has
 * changed the server's document meanwhile, a waiting save goes into a separate file with "(my
 * changes)" in its name. The tests share the fixture's server, controller and model. Passing false
 * to save() or requestFor() leaves a save in the queue, and answers() lets what is under way
 * finish before results are read.
 */
#include "store_fixture.h"

#include "runtime/object/activity.h"
#include "runtime/storage/stored_record.h"
#include "suite/store/own_files.h"
#include "suite/store/update_document_files_zip.h"

#include <QRandomGenerator>

#include <csignal>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace rillex::suite {

// The seed is fixed, so runs get the same bytes, and random bytes hardly compress, which keeps a
// zip about as large as its input.
static QByteArray noise(qsizetype size)
{
    QByteArray bytes(size, 0);
    QRandomGenerator(1).generate(bytes.begin(), bytes.end());
    return bytes;
}

TEST(Chunks, EndWithTheRecordThatMakesThemTooLarge)
{
    const FileRecords records { { u"a"_s, noise(1'500'000) }, { u"shared"_s, {}, u"logo.png"_s }, { u"b"_s, noise(800'000) },
        { u"c"_s, noise(100) } };
    qsizetype next = 0;
    for (const int count : { 2, 1, 0 }) {
        // packChunk() moves next past what it packed. The first chunk holds a and b: 1,500,000
        // bytes still leave room, and b is included whole although it ends the chunk. The shared
        // record has no content of its own and isn't counted. Then c follows alone, and a call at
        // the end gives a valid archive with nothing in it.
        const ZipReader chunk(UpdateDocumentFilesZip::packChunk(records, next));
        EXPECT_TRUE(chunk.isValid());
        EXPECT_EQ(chunk.count(), count);
    }
    EXPECT_EQ(base64Lines(QByteArray(60, 'x')).indexOf(u'\n'), 76);
}

TEST_F(Store, AQueuedSaveStaysUntilTheServerHasSaidYesToAllOfIt)
{
    signedIn();
    open(u"plan"_s);
    SaveRequest request = requestFor(u"first"_s, false);
    request.changed.resourcesCopy = parseXml(u"<resources><resource from='logo.png' to='Pictures/logo.png'/></resources>"_s);
    controller->initFileSave(request);
    for (const QString& fault : { u"--refuse"_s, u"--break"_s, u"--garble"_s, u"--empty"_s, u"--lose-reply"_s }) {
        // The save is tried against five faults in each of three commands. Even a lost reply must
        // keep it in the queue, since the device can't tell whether the server has carried out the
        // command.
        for (const QString& command : { u"updateDocXMLResources.do"_s, u"copyCommonDocResources.do"_s, u"saveDocResourceZip.do"_s }) {
            signedIn({ fault, command });
            EXPECT_TRUE(offlineQueue::holds(u"plan"_s)) << qPrintable(fault + command);
        }
    }
    signedIn();
    EXPECT_FALSE(offlineQueue::holds(u"plan"_s));
    EXPECT_EQ(onServer(u"plan"_s) + onServer(u"plan"_s, u"Pictures/first.png"_s), u"firstfirst"_s);
    EXPECT_FALSE(onServer(u"plan"_s, u"Pictures/logo.png"_s).isEmpty());
}

TEST_F(Store, ASaveThatTheServerRefusesSaysWhyAndStaysOnTheDevice)
{
    signedIn({ u"--refuse"_s, u"saveDocResourceZip.do#1=2:ISD011"_s });
    open(u"plan"_s);
    EXPECT_EQ(save(u"large"_s), u"saveFailed"_s);
    EXPECT_EQ(data[u"type"_s].toText(), u"constraintViolation"_s);
    EXPECT_EQ(inFile(controller->currentLocalFile()), u"large"_s);

    const FileRecords files = *requestFor(u"large"_s).changed.files;
    controller->initDocumentGUIDSave(files);
    EXPECT_EQ(answers(), QString());
    EXPECT_EQ(onServer(u"plan"_s, files.first().fileName), u"large"_s);
}

TEST_F(Store, SavesKeepTheirOrderAndAnOpenKeepsWhatWaits)
{
    signedIn();
    open(u"plan"_s);
    for (int i = 1; i <= 10; ++i)
        save(QString::number(i), false);
    // Ten saves wait as update1 to update10. The first is taken, the second refused, and the rest
    // must not overtake it, so the server keeps "1".
    signedIn({ u"--refuse"_s, u"updateDocXMLResources.do#2=2:ISD011"_s });
    EXPECT_EQ(onServer(u"plan"_s), u"1"_s);
    // Folders are ordered by number: sorted as text, update10 would come before update2. New ones
    // go on after the highest, giving update11 though update1 is free again.
    EXPECT_TRUE(offlineQueue::oldest(u"plan"_s).path().endsWith(u"update2"_s));
    EXPECT_TRUE(AIRWebController::getOfflineUpdateFolder(u"plan"_s).path().endsWith(u"update11"_s));

    EXPECT_EQ(open(u"plan"_s), u"10"_s) << "though the server's revision is another one";
    EXPECT_EQ(save(u"11"_s), u"saveComplete"_s);
    EXPECT_EQ(onServer(u"plan"_s), u"11"_s);
    EXPECT_TRUE(offlineQueue::documents().isEmpty());
}

TEST_F(Store, ASaveThatWaitedReplacesNothingThatSomebodyElseHasSaved)
{
    const Folder docs = Storage::current().application.folder(u"docs"_s);
    signedIn();
    open(u"plan"_s);
    for (const QString& text : { u"one"_s, u"two"_s })
        save(text, false);
    // The first reply is lost, so the device doesn't know that the server may already hold "one".
    // The next sign-in can find another revision there and must recognise it as its own.
    signedIn({ u"--lose-reply"_s, u"updateDocXMLResources.do#1"_s });
    signedIn();
    EXPECT_EQ(onServer(u"plan"_s), u"two"_s) << "one's own saves are no change, though an answer got lost";
    EXPECT_EQ(docs.files(), QStringList { u"Our water plan.pptl"_s });

    open(u"plan"_s);
    save(u"at once"_s, false);
    controller->replayOfflineSaves();
    answers();
    model.isNetStatus = false;
    save(u"waited"_s, false);
    model.isNetStatus = true;
    sendCommand(
        u"updateDocXMLResources.do"_s, {}, { { u"docId"_s, u"plan"_s }, { u"resourceInfo"_s, u"<c><file path='content.xml'>theirs</file></c>"_s } });
    answers();
    controller->replayOfflineSaves();
    answers();
    EXPECT_EQ(onServer(u"plan"_s), u"theirs"_s);
    const LocalFile apart(docs, u"Our water plan (my changes).pptl"_s);
    // Three reads are joined: the text and the picture each give "waited", and docInfo.xml adds
    // nothing, so the separate file has no content under that name.
    EXPECT_EQ(inFile(apart) + inFile(apart, u"Pictures/waited.png"_s) + inFile(apart, u"docInfo.xml"_s), u"waitedwaited"_s);
    EXPECT_TRUE(offlineQueue::documents().isEmpty());
    EXPECT_EQ(open(u"plan"_s), u"theirs"_s);
}

TEST_F(Store, ASaveLongAfterTheServersLastWordReplacesNothingUnseen)
{
    const auto sendAs = [](const QString& text) { return parseXml(u"<changes><file path='content.xml'>%1</file></changes>"_s.arg(text)); };
    // The file on the device gets text while the server is sent kept, so different values imitate
    // a server that alters what it stores.
    const auto saveAfter = [&](double pause, const QString& text, const QString& kept) {
        headless.advance(pause);
        SaveRequest request = requestFor(text, false);
        request.changed = { sendAs(kept) };
        controller->initFileSave(request);
        controller->replayOfflineSaves();
        answers();
        return onServer(u"plan"_s);
    };
    const auto saveElsewhere = [&] {
        sendCommand(u"updateDocXMLResources.do"_s, {}, { { u"docId"_s, u"plan"_s }, { u"resourceInfo"_s, sendAs(u"theirs"_s).toString() } });
        answers();
    };
    signedIn();
    open(u"plan"_s);
    EXPECT_EQ(saveAfter(3'600'000, u"one"_s, u"one"_s), u"one"_s);
    saveElsewhere();
    // Somebody else's save is replaced after 9,000 but kept after 11,000, so the time within which
    // a save goes unasked ends between the two. The long pause before "one" did no harm, as nobody
    // else had saved.
    EXPECT_EQ(saveAfter(9000, u"two"_s, u"two"_s), u"two"_s) << "at once, the last one wins";
    saveElsewhere();
    EXPECT_EQ(saveAfter(11'000, u"three"_s, u"three"_s), u"theirs"_s);

    EXPECT_EQ(open(u"plan"_s), u"theirs"_s);
    // FOUR on the server differs from four on the device, yet the next save, 11,000 later, is not
    // held back: the server's own rewriting must not pass for a change by somebody else.
    for (const QString& text : { u"four"_s, u"five"_s, u"six"_s })
        EXPECT_EQ(saveAfter(11'000, text, text.toUpper()), text.toUpper()) << "a server that alters texts is nobody else";
    saveElsewhere();
    EXPECT_EQ(saveAfter(11'000, u"seven"_s, u"seven"_s), u"theirs"_s) << "and there, too, somebody else may save";
}

TEST_F(Store, ASaveWaitsWhileSomebodySignsIn)
{
    signedIn();
    open(u"plan"_s);
    for (const QString& password : { u"mistyped"_s, u"water"_s }) {
        SaveRequest request = requestFor(password, false);
        request.changed.files.reset();
        controller->initFileSave(request);
        const Folder save = offlineQueue::oldest(u"plan"_s);
        login.loginUser(u"bob"_s, password);
        // The replay begins while the sign-in still has no answer, so it has to wait for the
        // outcome instead of sending the save under an account that is about to change.
        controller->replayOfflineSaves();
        answers();
        EXPECT_EQ(save.exists(), login.userName == model.strUserName) << "it is Asha's";
        EXPECT_FALSE(account()->isEmpty());
    }
}

struct Photos : Store {
    void exchange(const QString& documentId, const QByteArray& photo) // as somebody else
    {
        const QString files = base64Lines(zipped({ { u"lake.jpg"_s, photo } }));
        sendCommand(u"saveDocResourceZip.do"_s, { { u"docId"_s, documentId } }, { { u"fileContent"_s, files } });
        answers();
    }

    void saveOffline(const QString& text, const QByteArray& photo)
    {
        // With the network marked as down, the save stays in the queue. Callers start a replay
        // themselves when they want it sent.
        model.isNetStatus = false;
        saveOnDevice(text, photo);
        model.isNetStatus = true;
        answers();
    }

    void saveOnDevice(const QString& text, const QByteArray& photo)
    {
        SaveRequest request = requestFor(text, false);
        request.changed.files = FileRecords { { u"lake.jpg"_s, photo } };
        controller->initFileSave(request);
    }

    void signIn(const QString& name)
    {
        login.logoutUser();
        login.loginUser(name, u"water"_s);
        answers();
    }

    bool replay(int turns) // of the event loop; whether all was sent by then
    {
        // Callers raise turns from round to round until this returns true, so that their next step
        // meets the replay at ever later points. WaitForMoreEvents blocks, so a turn waits for
        // something to handle rather than spinning.
        controller->replayOfflineSaves();
        for (int turn = 0; turn < turns && Activity::isUnderWay(); ++turn)
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        return !Activity::isUnderWay();
    }

    const Folder docs = Storage::current().application.folder(u"docs"_s);
};

TEST_F(Photos, OneThatWaitedReplacesNoneThatSomebodyElseHasExchanged)
{
    signedIn();
    open(u"plan"_s);
    save(u"text"_s, false);
    controller->replayOfflineSaves();
    answers();
    model.isNetStatus = false;
    save(u"text"_s, false); // once this one is sent, the next goes unasked
    saveOffline(u"text"_s, "ours");
    exchange(u"plan"_s, "theirs");
    controller->replayOfflineSaves();
    answers();
    EXPECT_EQ(onServer(u"plan"_s, u"lake.jpg"_s), u"theirs"_s);
    const LocalFile apart(docs, u"Our water plan (my changes).pptl"_s);
    EXPECT_EQ(inFile(apart) + inFile(apart, u"lake.jpg"_s), u"textours"_s);
}

TEST_F(Photos, ALineThatBreaksAmongSavesIsNoChangeOfSomebodyElse)
{
    const QStringList documents { u"plan"_s, u"report"_s };
    signedIn();
    for (const QString& documentId : documents) {
        exchange(documentId, "old");
        open(documentId);
        save(documentId);
    }
    const std::pair<QStringList, QString> accidents[] { { { u"--refuse"_s, u"saveDocResourceZip.do"_s }, {} },
        { { u"--garble"_s, u"downloadDocumentResourceZip.do#1"_s }, {} }, // so what the first save became isn't known
        { { u"--lose-reply"_s, u"updateDocXMLResources.do"_s }, u" with another text"_s } };
    for (const auto& [fault, change] : accidents) {
        SCOPED_TRACE(fault.join(u' ').toStdString());
        signedIn();
        for (const QString& documentId : documents) {
            open(documentId);
            saveOffline(documentId + change, "draft");
            // The second photo holds the name of the failing command, so one left from an earlier
            // accident can't pass for it. Two saves wait for each document, and the second must
            // still be known as the successor of the first.
            saveOffline(documentId + change, fault.last().toUtf8());
        }
        model.setStrDocId({}); // none is open
        signedIn(fault);
        controller->replayOfflineSaves(); // it begins with the other document
        answers();
        signedIn();
        for (const QString& documentId : documents)
            EXPECT_EQ(onServer(documentId, u"lake.jpg"_s), fault.last());
        EXPECT_EQ(docs.files(), QStringList({ u"Our water plan.pptl"_s, u"Report for the town.pptl"_s }));
    }
}

TEST_F(Photos, AreSentAlsoWhereTheDiskIsTooFullToNoteWhatTheyWereComparedWith)
{
    signedIn();
    open(u"plan"_s);
    save(u"text"_s, false);
    controller->replayOfflineSaves();
    answers();
    saveOffline(u"text"_s, "ours");
    exchange(u"plan"_s, "ours"); // which makes another revision
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit former;
    getrlimit(RLIMIT_FSIZE, &former);
    // Only the soft limit drops to 0, because a lowered hard limit could not be raised again
    // without privileges. With SIGXFSZ ignored, a write that would enlarge a file fails with an
    // error instead of ending the process.
    const rlimit full { 0, former.rlim_max };
    setrlimit(RLIMIT_FSIZE, &full);
    controller->replayOfflineSaves();
    // The limit holds for the whole process, test output included, so the result is kept and
    // judged after the limit is lifted.
    const bool hasEnded = HeadlessStage::settle(20'000);
    setrlimit(RLIMIT_FSIZE, &former);
    EXPECT_TRUE(hasEnded);
    EXPECT_FALSE(offlineQueue::holds(u"plan"_s));
}

TEST_F(Photos, AreSentOnlyForTheirOwnAccountWheneverPeopleSignOutOrDeleteTheDocument)
{
    signedIn();
    controller->addEventListener(AIRWebConstants::EVENT_OFFLINE_UPDATE_ENDED,
        { controller.get(), [](Event& event) { EXPECT_TRUE(dataOf(event).isNone()) << dataOf(event)[u"message"_s].toText().toStdString(); } });
    for (const bool isDeleted : { false, true }) {
        bool hasEnded = false;
        // The sign-out or deletion strikes after 1, 8, 15 and more turns, until a replay finishes
        // within the turns it gets.
        for (int turns = 1; !hasEnded; turns += 7) {
            SCOPED_TRACE(testing::Message() << (isDeleted ? "deleted" : "signed out") << " after " << turns << " turns");
            const QByteArray photo = QByteArray::number(turns);
            open(u"report"_s);
            saveOffline(u"report"_s, photo);
            open(u"plan"_s);
            saveOffline(u"text"_s, "draft");
            saveOffline(u"text"_s, photo);
            // The server now holds the same photo as the first waiting save, but under another
            // revision. That must not count as a foreign change, or the second photo would never
            // arrive.
            exchange(u"plan"_s, "draft");
            hasEnded = replay(turns);
            if (isDeleted) {
                while (offlineQueue::holds(u"plan"_s)) // as its deletion on the server does
                    offlineQueue::remove(offlineQueue::oldest(u"plan"_s));
                answers();
            } else {
                signIn(u"bob"_s);
                signIn(u"asha"_s);
                EXPECT_EQ(onServer(u"plan"_s, u"lake.jpg"_s), QString::fromLatin1(photo));
            }
            EXPECT_EQ(onServer(u"report"_s, u"lake.jpg"_s), QString::fromLatin1(photo));
            EXPECT_TRUE(offlineQueue::documents().isEmpty());
        }
    }
    EXPECT_EQ(docs.files(), QStringList({ u"Our water plan.pptl"_s, u"Report for the town.pptl"_s }));
}

TEST_F(Photos, OfACopyThatTakesTheOriginalsPlaceFollowThoseOfAnotherCopy)
{
    signedIn({ u"--garble"_s, u"downloadDocumentResourceZip.do#2"_s }); // so what the first save became isn't known
    open(u"plan"_s);
    const QString revision = DocPermissionEnforcer::instance().timestamp;
    saveOffline(u"first"_s, "first");
    // This entry names the revision from before the first save, as a copy opened at that time
    // would, so both saves start from the same state. The server may have moved on by the time it
    // is sent, and "second" must still arrive.
    offlineQueue::add(u"plan"_s, requestFor(u"second"_s).changed, { .revision = revision, .textAfter = offlineQueue::markOf("second") });
    controller->replayOfflineSaves();
    answers();
    EXPECT_FALSE(offlineQueue::holds(u"plan"_s));
    EXPECT_EQ(onServer(u"plan"_s), u"second"_s);
}

TEST_F(Photos, OfASaveHaveWaitedOnceItsAccountSignsOutButNotWhereItOnlySignsInAgain)
{
    signedIn();
    for (const bool signsOut : { true, false }) {
        open(u"report"_s);
        saveOffline(u"text"_s, "first");
        open(u"plan"_s);
        exchange(u"plan"_s, "theirs");
        controller->replayOfflineSaves(); // of the report
        // This save is made right after the report's replay has been started. Signing out turns it
        // into one that waited, which gives way to somebody else's photo; signing in again without
        // that leaves it a fresh save, which wins.
        saveOnDevice(u"text"_s, "hers");
        if (signsOut) {
            login.logoutUser();
            answers();
        }
        login.loginUser(u"asha"_s, u"water"_s);
        answers();
        EXPECT_EQ(onServer(u"plan"_s, u"lake.jpg"_s), signsOut ? u"theirs"_s : u"hers"_s);
    }
}

TEST_F(Photos, OfSomebodyElseStayAlsoAfterPeopleHaveSignedOutDuringASave)
{
    signedIn();
    bool hasEnded = false;
    for (int turns = 1; !hasEnded; ++turns) {
        open(u"plan"_s);
        saveOffline(u"text"_s, "first");
        open(u"report"_s);
        hasEnded = replay(turns);
        login.logoutUser();
        answers();
        signIn(u"asha"_s);
        open(u"plan"_s);
        saveOffline(u"text"_s, "hers");
        exchange(u"plan"_s, "theirs");
        // With the report open, the plan's save belongs to a document that isn't. Whatever point
        // the sign-out struck at, nothing remembered from the first replay may let this photo go
        // unasked.
        open(u"report"_s);
        controller->replayOfflineSaves();
        answers();
        EXPECT_EQ(onServer(u"plan"_s, u"lake.jpg"_s), u"theirs"_s) << "after " << turns << " turns";
    }
}

TEST_F(Store, ASaveBehindOneThatHungReplacesNothingThatSomebodyElseHasSavedMeanwhile)
{
    const Folder docs = Storage::current().application.folder(u"docs"_s);
    signedIn();
    open(u"plan"_s);
    server.hold();
    for (const QString& text : { u"hung"_s, u"behind"_s }) {
        // Nothing is answered while the server holds, so "hung" is still under way when "behind"
        // joins the queue. The other person's save follows before any reply, and "behind" was made
        // without knowing of it.
        controller->initFileSave(requestFor(text, false));
        controller->replayOfflineSaves();
    }
    sendCommand(
        u"updateDocXMLResources.do"_s, {}, { { u"docId"_s, u"plan"_s }, { u"resourceInfo"_s, u"<c><file path='content.xml'>theirs</file></c>"_s } });
    headless.advance(5000);
    server.goOn();
    answers();
    EXPECT_EQ(onServer(u"plan"_s), u"theirs"_s);
    EXPECT_EQ(inFile({ docs, u"Our water plan (my changes).pptl"_s }), u"behind"_s);

    open(u"plan"_s);
    for (const QString& text : { u"quick"_s, u"quicker"_s }) {
        controller->initFileSave(requestFor(text, false));
        controller->replayOfflineSaves();
    }
    answers();
    EXPECT_EQ(onServer(u"plan"_s), u"quicker"_s) << "one's own saves are no change";
}

TEST_F(Store, WhatSomebodyElseSavesAMomentLaterIsNotTakenForOnesOwn)
{
    signedIn();
    open(u"plan"_s);
    server.hold();
    controller->initFileSave(requestFor(u"ours"_s, false));
    controller->replayOfflineSaves();
    // Theirs is sent before the answer to "ours" is read, so the revision seen afterwards may
    // already be theirs and can't simply be noted as one's own.
    sendCommand(
        u"updateDocXMLResources.do"_s, {}, { { u"docId"_s, u"plan"_s }, { u"resourceInfo"_s, u"<c><file path='content.xml'>theirs</file></c>"_s } });
    server.goOn();
    answers();
    EXPECT_EQ(open(u"plan"_s), u"theirs"_s);
}

TEST_F(Store, ASaveThatItsFileNeverGotIsShownOnceItIsSent)
{
    signedIn();
    open(u"plan"_s);
    save(u"before"_s, false);
    controller->replayOfflineSaves();
    answers();
    // Only the queue gets this save; the file still has "before", which matches textBefore. The
    // file can therefore be brought to "after" once the save is sent, without losing a later
    // change in it.
    offlineQueue::add(u"plan"_s, requestFor(u"after"_s).changed, // as by a process that then ended
        { .revision = DocPermissionEnforcer::instance().timestamp,
            .textBefore = offlineQueue::markOf("before"),
            .textAfter = offlineQueue::markOf("after"),
            .file = controller->currentLocalFile().path() });
    signedIn();
    EXPECT_EQ(onServer(u"plan"_s), u"after"_s);
    EXPECT_EQ(open(u"plan"_s), u"after"_s);
}

TEST_F(Store, OnlyOtherPicturesInAFileAreNews)
{
    const auto write = [this](const QByteArray& title, const QByteArray& photo) {
        const QList<ZipEntry> files { { u"content.xml"_s, "<slides><image path='lake.jpg'/>" + title + "</slides>" }, { u"lake.jpg"_s, photo } };
        disk.write(u"zipped.pptl"_s, zipped(files));
        for (const ZipEntry& file : files)
            disk.write(u"folder/"_s + file.name, file.content);
    };
    for (const QString& name : { u"zipped.pptl"_s, u"folder"_s }) {
        SCOPED_TRACE(name.toStdString());
        const LocalFile file(disk, name);
        write("Lake", "a photo");
        ownFiles::tie(file, u"plan"_s, ownFiles::Tie::Joined);
        write("Another title", "a photo");
        disk.write(u"folder/notes.txt"_s, "Bring the keys");
        EXPECT_EQ(ownFiles::newsIn(file, u"plan"_s), QStringList());
        write("Another title", "another photo");
        EXPECT_EQ(ownFiles::newsIn(file, u"plan"_s), QStringList({ u"lake.jpg"_s }));

        // This note says nothing of the pictures at the time of the tie, so there is nothing to
        // compare with, and the picture noted as unsent afterwards mustn't change that.
        const Value asOlderVersionsNoteIt = record({ { u"document"_s, u"plan"_s }, { u"isJoined"_s, true } });
        StoredRecord::open(u"OwnFiles"_s)->set(file.path(), asOlderVersionsNoteIt);
        ownFiles::noteUnsent(file, { u"pump.jpg"_s });
        EXPECT_EQ(ownFiles::newsIn(file, u"plan"_s), QStringList()) << "an old photo would replace a newer one";
    }
}

TEST_F(Store, ASaveWaitsForItsOwnAccountAndServer)
{
    signedIn();
    open(u"report"_s);
    save(u"hers"_s, false);
    const LocalFile file = controller->currentLocalFile();

    // Which saves the queue shows depends on the account and on the server that is set, so this
    // one is hidden under another account and, further down, on another server. It isn't deleted,
    // as the last part shows.
    storeAccount(u"bob"_s);
    launch();
    answers();
    EXPECT_FALSE(offlineQueue::holds(u"report"_s));
    controller->initOpenFile({}, Where::Device, file);
    answers();
    EXPECT_EQ(data[u"msg"_s].toText(), u"noPermission"_s) << "her save gives him no right to her document";

    SuiteServer other;
    other.start();
    storeAccount();
    launch();
    answers();
    EXPECT_FALSE(offlineQueue::holds(u"report"_s));
    EXPECT_NE(onServer(u"report"_s), u"hers"_s);
    open(u"report"_s);
    controller->initDocumentLocalSave();
    EXPECT_NE(controller->currentLocalFile(), file) << "the file keeps what waits";
    EXPECT_EQ(open({}, Where::Device, file), u"hers"_s);
    EXPECT_EQ(save(u"more"_s), u"saveFailed"_s) << "it can only be read here";

    server.start(); // again the one that is set
    launch();
    answers();
    EXPECT_EQ(onServer(u"report"_s), u"hers"_s);
    EXPECT_TRUE(offlineQueue::documents().isEmpty());
}

TEST_F(Store, SavesForAnotherAddressArriveWhenTheyAreSentHere)
{
    signedIn();
    open(u"plan"_s);
    save(u"moved"_s, false);
    const QString former = server.address;
    SuiteServer moved;
    moved.start();
    launch();
    answers();
    // The launch at the new address leaves the waiting saves alone. They are listed under the old
    // address, with a slash at its end, until bringHere() is called.
    EXPECT_EQ(offlineQueue::otherAddresses(), QStringList { former + u'/' });
    offlineQueue::bringHere();
    controller->replayOfflineSaves();
    answers();
    EXPECT_EQ(onServer(u"plan"_s), u"moved"_s);
}

TEST_F(Store, ASaveOfAnOfflineStartArrivesAlsoWhereTheServerCallsItselfByAnotherName)
{
    const auto start = [this] {
        server.start();
        // The setting names the server localhost while its own address is numeric, so a save noted
        // under either name must still find its way to this server.
        overrideSetting(u"suite-service"_s, QString(server.address).replace(u"127.0.0.1"_s, u"localhost"_s));
    };
    start();
    storeAccount();
    launch();
    answers();
    open(u"plan"_s);
    save(u"online"_s);
    const LocalFile file = controller->currentLocalFile();
    server.stop();
    launch();
    answers();
    open({}, Where::Device, file);
    EXPECT_EQ(save(u"offline"_s), u"saveComplete"_s);
    start();
    launch();
    answers();
    EXPECT_EQ(onServer(u"plan"_s), u"offline"_s);
}

TEST_F(Store, ADocumentThatIsRefusedOrMalformedHoldsUpNoOtherForGood)
{
    // A queue entry is a folder with a changes.xml, and this one can't be parsed. It stays, as
    // does the refused one; the repeated replay gives the plan's save its turn even if a bad entry
    // ends a round.
    Storage::current().application.write(u"OfflineData/a/update1/changes.xml"_s, "<broken");
    offlineQueue::add(u"notes"_s, requestFor(u"not hers"_s).changed);
    offlineQueue::add(u"plan"_s, requestFor(u"hers"_s).changed);
    signedIn();
    for (int replay = 0; replay < 2; ++replay) {
        controller->replayOfflineSaves();
        answers();
    }
    EXPECT_EQ(onServer(u"plan"_s), u"hers"_s);
    EXPECT_EQ(offlineQueue::documents(), QStringList({ u"a"_s, u"notes"_s }));
}

// Files may grow only so far in a child process. With the signal that follows it dies in the middle of a write; without,
// the write fails as on a full disk.
TEST_F(Store, NothingThatWasReportedAsSavedIsLostWhereverAWriteEnds)
{
    signedIn();
    open(u"plan"_s);
    save(u"before"_s);
    const LocalFile file = controller->currentLocalFile();
    const QByteArray former = *file.read();
    QSet<int> outcomes;
    for (const bool dies : { false, true }) {
        // Twelve limits from 0 to 8,250 make the writing end at different places, once by an error
        // and once by the death of the process.
        for (rlim_t largest = 0; largest < 9000; largest += 750) {
            SaveRequest request = requestFor(u"after"_s, false);
            request.records.append({ u"Pictures/noise.png"_s, noise(2000) });
            request.changed.files->append({ u"Pictures/large.png"_s, noise(6000) });
            const pid_t child = fork();
            if (child == 0) {
                const rlimit limit { largest, largest };
                setrlimit(RLIMIT_FSIZE, &limit);
                std::signal(SIGXFSZ, dies ? [](int) { kill(getpid(), SIGKILL); } : SIG_IGN);
                controller->initFileSave(request);
                // _exit() leaves out destructors and exit handlers, which in the child would tear
                // down what the parent still uses. The code tells the parent which event came: 0
                // for complete, 1 for failed, 2 for anything else.
                _exit(told == QStringList { u"saveComplete"_s } ? 0 : told == QStringList { u"saveFailed"_s } ? 1 : 2);
            }
            int status = 0;
            waitpid(child, &status, 0);
            const int outcome = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
            outcomes += outcome;
            SCOPED_TRACE(testing::Message() << largest << " bytes, outcome " << outcome);
            EXPECT_TRUE(outcome == 0 ? inFile(file) == u"after"_s : file.read() == former) << "the file is never ahead of the queue";
            // The queue has to hold the save just when it was reported as complete. A stray entry
            // would also spoil the next round, hence the stop.
            ASSERT_EQ(offlineQueue::holds(u"plan"_s), outcome == 0);
            if (outcome == 0) {
                EXPECT_EQ(offlineQueue::read(offlineQueue::oldest(u"plan"_s)).files->size(), 2);
                offlineQueue::remove(offlineQueue::oldest(u"plan"_s));
            }
            file.folder().write(file.name(), former);
        }
    }
    // A killed child, a reported success and a reported failure must each have occurred, or the
    // limits would have missed a case; an outcome of 2 fails here as well.
    EXPECT_EQ(outcomes, QSet<int>({ -1, 0, 1 }));
}

} // namespace rillex::suite
