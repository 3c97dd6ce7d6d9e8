/*
 * Checks how documents are written, zipped, unpacked and queued on disk, where shared files are
 * looked for, and how the save dialog passes on the chosen file. The Documents fixture points the
 * process-wide Storage at a temporary folder, so that the code under test and the assertions look
 * at the same place, and puts the machine's own back afterwards. The last two tests need no disk:
 * one sets fields of the shared ManageModel, the other registers a fake extension.
 */
#include "listener.h"
#include "printers.h"
#include "runtime/asset/class_registry.h"
#include "runtime/object/budget.h"
#include "runtime/storage/zip_archive.h"
#include "suite/model/manage_model.h"
#include "suite/store/air_web_controller.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/save_data_mac.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>

using namespace rillex;
using namespace rillex::suite;

namespace {

struct Documents : testing::Test {
    Documents() { Storage::setCurrent(Storage::below(Folder(temporary.path()))); }
    // Runs before the members go, so Storage has let go of the temporary folder by the time it is
    // deleted.
    ~Documents() override { Storage::setCurrent(Storage::ofThisMachine()); }

    // Has to stay above root, which is built from its path.
    QTemporaryDir temporary;
    Folder root { temporary.path() };
};

// A round trip: files written to a folder, zipped, unpacked elsewhere and compared. The space
// between the elements and the single quotes don't survive, as the XML is parsed and written anew.
TEST_F(Documents, TravelAsAZipOfTheirFolder)
{
    const Folder document = root.folder(u"document"_s);
    EXPECT_EQ(
        AIRWebUtils::writeFileToDisk(document, u"content.xml"_s, parseXml(u"<slides a='1'> <b/></slides>"_s)), document.pathOf(u"content.xml"_s));
    AIRWebUtils::writeFileToDisk(document, u"META-INF/manifest.xml"_s, QByteArray("<manifest/>"));
    // The length 2 is needed because a literal with a zero byte would otherwise end there. The
    // 100,000 equal bytes show that the archive is compressed, as it has to stay below 10,000.
    AIRWebUtils::writeFileToDisk(document, u"Pictures/été.png"_s, QByteArray("\0\xff", 2) + QByteArray(100'000, 'x'));
    AIRWebUtils::writeFileToDisk(document, u"empty"_s);
    // A name that ends in a slash makes a folder, and the empty result says that no file was
    // written.
    EXPECT_EQ(AIRWebUtils::writeFileToDisk(document, u"Sounds/"_s), u""_s);
    EXPECT_TRUE(document.folder(u"Sounds"_s).exists());
    EXPECT_EQ(AIRWebUtils::readFile(document, u"content.xml"_s), u"<slides a=\"1\"><b/></slides>"_s);

    AIRWebUtils::doFileZip(document, root, u"plan.pptl"_s);
    EXPECT_LT(root.details(u"plan.pptl"_s)->size, 10'000);
    const Folder opened = root.folder(u"opened"_s);
    AIRWebUtils::doFileUnzip(root, u"plan.pptl"_s, opened);
    EXPECT_EQ(opened.files(), (QStringList { u"content.xml"_s, u"empty"_s }));
    // Sounds is absent: a folder without files doesn't make the journey.
    EXPECT_EQ(opened.folders(), (QStringList { u"META-INF"_s, u"Pictures"_s }));
    EXPECT_EQ(opened.read(u"Pictures/été.png"_s), document.read(u"Pictures/été.png"_s));
    // A file written without content holds this element instead of nothing.
    EXPECT_EQ(opened.read(u"empty"_s), "<EMPTY/>");
    EXPECT_EQ(AIRWebUtils::readXMLFile(opened, u"META-INF/manifest.xml"_s).name(), u"manifest"_s);

    // As many bytes as the budget for XML grants at most, in one file. Zipping has to give up, and
    // to do so before it touches the archive that is already there.
    document.write(u"endless.xml"_s, QByteArray(Budget::most(Charge::XmlBytes), ' '));
    const auto before = root.read(u"plan.pptl"_s);
    EXPECT_THROW(AIRWebUtils::doFileZip(document, root, u"plan.pptl"_s), Error) << "nobody could open it again";
    // Compared outside EXPECT_EQ, so that a failure doesn't print both archives.
    EXPECT_TRUE(root.read(u"plan.pptl"_s) == before);
}

// Entries that lead out of the target are left out without an error, while the others are still
// unpacked.
TEST_F(Documents, WriteNothingOutsideTheirFolder)
{
    // Two levels deep, so that "../../out.txt" would land in root, where the list of files below
    // would show it.
    const Folder document = root.folder(u"a/document"_s);
    root.write(u"evil.pptl"_s, zipped({ { u"../../out.txt"_s, "x" }, { u"/tmp/rillex-out.txt"_s, "x" }, { u"good.txt"_s, "x" } }));
    AIRWebUtils::doFileUnzip(root, u"evil.pptl"_s, document);
    EXPECT_TRUE(document.has(u"good.txt"_s));
    EXPECT_EQ(root.files(), QStringList { u"evil.pptl"_s });
    EXPECT_FALSE(QFile::exists(u"/tmp/rillex-out.txt"_s));
    EXPECT_EQ(AIRWebUtils::writeFileToDisk(document, u"../out/"_s), u""_s);
    EXPECT_EQ(root.folder(u"a"_s).folders(), QStringList { u"document"_s });
}

TEST_F(Documents, NameFilmsButNoLinksToASiteForVideos)
{
    const Xml content
        = parseXml(u"<slide><pvideo type='mp4' url='tank.mp4'/><pvideo type='youtube' url='youtu.be/tank'/><pvideo url='youtu.be/well'/></slide>"_s);
    // The mp4 gets the folder videos put before its name. A video of another type, or of none, is
    // a link and names no file.
    EXPECT_EQ(AIRWebUtils::findNamedFiles(content), QStringList { u"videos/tank.mp4"_s });
}

// An absent file gives an empty result, which callers can test for; a file that is there but can't
// be read throws.
TEST_F(Documents, ThatAreMissingAreNoErrorButDamagedOnesAre)
{
    EXPECT_EQ(AIRWebUtils::readFile(root, u"none"_s), std::nullopt);
    EXPECT_FALSE(AIRWebUtils::readXMLFile(root, u"none"_s));
    root.write(u"bad.xml"_s, "<a>");
    EXPECT_THROW(AIRWebUtils::readXMLFile(root, u"bad.xml"_s), Error);
    EXPECT_THROW(AIRWebUtils::doFileUnzip(root, u"bad.xml"_s, root.folder(u"opened"_s)), Error);
    // bad.xml is a file, so it can't serve as the folder of another one.
    EXPECT_THROW(AIRWebUtils::writeFileToDisk(root, u"bad.xml/file"_s), Error);
}

TEST_F(Documents, HaveAFolderThatIsEmptyAtEveryStart)
{
    const auto controller = make<AIRWebController>();
    const Folder folder = Storage::current().application.folder(u"nivraTemp"_s);
    // Left over from an earlier run, as it were: handing the folder over has to empty it.
    folder.write(u"Pictures/old.png"_s, "x");
    controller->setTemporaryFolder(folder);
    EXPECT_TRUE(folder.exists() && folder.folders().isEmpty());
    EXPECT_EQ(controller->temporaryFolder().path(), folder.path());
    // An empty Folder takes the current one away, from the disk as well.
    controller->setTemporaryFolder({});
    EXPECT_FALSE(folder.exists() || controller->temporaryFolder().exists());

    controller->setDocumentFile(u"content.xml"_s, {});
    controller->setDocumentFile(u"manifest.xml"_s, u"META-INF/"_s);
    EXPECT_EQ(controller->documentFiles().at(1).path + controller->documentFiles().at(1).fileName, u"META-INF/manifest.xml"_s);
    controller->setImportLocalType(u"*.pptx"_s);
    // The false keeps the type set before, so two remain.
    controller->setImportLocalType(u"*.ppt"_s, false);
    EXPECT_EQ(controller->getImportLocalType().size(), 2);
}

TEST_F(Documents, QueueTheirSavesBehindTheLatestOne)
{
    const Folder queue = Storage::current().application.folder(u"OfflineData/d1"_s);
    const Folder first = AIRWebController::getOfflineUpdateFolder(u"d1"_s);
    EXPECT_EQ(first.path(), queue.folder(u"update1"_s).path());
    // Asking makes the queue's folder but not the update's own; that is left to the caller.
    EXPECT_TRUE(queue.exists() && !first.exists());
    queue.folder(u"update2"_s).create();
    queue.folder(u"update10"_s).create();
    // The highest number counts, not the order of the text, in which "update10" comes before
    // "update2": 2 and 10 lead to 11.
    EXPECT_EQ(AIRWebController::getOfflineUpdateFolder(u"d1"_s).path(), queue.folder(u"update11"_s).path());
    // These ids would not name a folder directly below the queue, so they get a Folder without a
    // path.
    for (const QString& id : { u""_s, u".."_s, u"a/b"_s })
        EXPECT_EQ(AIRWebController::getOfflineUpdateFolder(id).path(), u""_s);
}

TEST(AIRWebController, KnowsWhereSharedFilesLie)
{
    ManageModel& model = ManageModel::instance();
    model.appStaticURL.clear();
    EXPECT_EQ(AIRWebController::getStoragePath() + AIRWebController::getRootPath(), u"flex/"_s);
    model.appStaticURL = u"https://files/"_s;
    // The web build has a root only while the net is there; then it is the static address followed
    // by the path of the application.
    model.appVersionType = u"web"_s;
    EXPECT_EQ(AIRWebController::getRootPath(), u""_s);
    model.isNetStatus = true;
    EXPECT_EQ(AIRWebController::getRootPath(), u"https://files/flex/dashboard/"_s);
    model.isNetStatus = false;
    model.appVersionType.clear();
}

// Stands in for the native dialog. It sends its events from within call(), so they are heard
// before call() returns, and it returns the function's name to show which one was asked for.
struct FakeSaveExtension : SaveExtension {
    Value call(const QString& function, const QString& argument) override
    {
        dispatch<UIEvent>(StatusEvent, record({ { u"code"_s, u"progress"_s } }));
        dispatch<UIEvent>(StatusEvent, record({ { u"code"_s, u"saveSuccess"_s }, { u"path"_s, u"/chosen."_s + argument } }));
        return function;
    }
};

TEST(SaveDataMac, PassesOnTheChosenFileEachTime)
{
    // Has to be registered before the SaveDataMac is made, which finds its extension by this id.
    registerClass<FakeSaveExtension>(SaveDataMac::extensionId);
    const auto dialog = make<SaveDataMac>();
    const auto listener = make<Listener>();
    dialog->addEventListener(SaveExtension::StatusEvent, { listener.get(), &Listener::heard });
    for (int turn = 1; turn <= 2; ++turn) {
        EXPECT_EQ(dialog->saveFileBa(u"tavro"_s).toText(), u"saveFile"_s);
        // One event a turn: the progress is not passed on, and a listener added anew for each save
        // would make it three after the second turn.
        ASSERT_EQ(listener->data.size(), turn);
        EXPECT_EQ(listener->data.constLast()[u"path"_s].toText(), u"/chosen.tavro"_s);
    }
}

} // namespace
