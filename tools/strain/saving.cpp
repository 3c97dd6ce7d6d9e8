/*
 * Checks that a save leaves either the old document or the new one, even if the process is killed
 * or the disk fills up in the middle. conduct() first runs one faultless case for each form to
 * learn how many moments its save has, builds the fault cases from these numbers, and adds the
 * cases for the samples; play() carries out one case by its name. A fault case opens the document,
 * has a second process change and save it under the fault, then opens what is left and compares. A
 * sample case compares the pictures and the XML of two rounds of opening and saving.
 */
#include "excerpt.h"
#include "faulty_disk.h"
#include "performance.h"
#include "runner.h"
#include "stand_in.h"
#include "trials.h"

#include "runtime/net/http.h"
#include "runtime/object/attempt.h"
#include "runtime/storage/settings.h"
#include "runtime/storage/storage.h"
#include "suite/requests/validate_login.h"
#include "suite/store/air_web_utils.h"
#include "viewer/editing/editor.h"
#include "viewer/suite/suite_session.h"

#include <csignal>
#include <cstdio>
#include <random>

// The cases:
//     FORM:FAULT:MOMENT   a save of that form meets the fault at that moment. "FORM:none:0" tells how many moments there are.
//     again:SAMPLE:FORM:STEP:FIRST   a sample is opened, saved and opened again; every STEP-th slide is compared.

namespace rillex::strain {

using namespace viewer;
using faultyDisk::Fault;

namespace {

// The order matters: conduct() opens the samples in one of the first two forms, chosen by an index
// of 0 or 1.
const QStringList forms { u"package"_s, u"folder"_s, u"bare"_s, u"server"_s };
const QStringList faults { u"kill"_s, u"full"_s, u"retry"_s }; // "retry": there is room again, and it is saved once more

// Puts a folder's files there in one of the forms of this machine, and gives the path to open.
QString lay(const Folder& source, const QString& form, const Folder& place)
{
    // Only this form is a single file. The others lay the same loose files under "talk" and differ
    // in the path that is opened: content.xml for "bare", the folder itself otherwise.
    if (form == u"package") {
        suite::AIRWebUtils::doFileZip(source, place, u"talk.zip"_s);
        return place.pathOf(u"talk.zip"_s);
    }
    for (const QString& name : suite::AIRWebUtils::findFolderEntries(source))
        place.writeScratch(u"talk/"_s + name, *source.read(name));
    return place.pathOf(form == u"bare" ? u"talk/content.xml"_s : u"talk"_s);
}

// --- Open, save, open again

struct Shown {
    QList<QImage> slides;
    Xml xml; // as it was saved
};

// Opens the document, takes a picture of every step-th slide from first on, and saves it
// unchanged. openAgain() calls it twice on one path, so the second call opens what the first has
// saved.
Shown showAndSave(const QString& path, int step, int first)
{
    Performance performance(make<PackageStore>(path), { .viewer = { Viewer::Use::Edit, Viewer::Audience::Script }, .width = 512 });
    Rehearsal& rehearsal = performance.rehearsal();
    rehearsal.showSlide(0); // opening has begun to draw it
    Shown shown;
    // With 10 slides, step 4 and first 1, the positions are 1, 5 and 9. The remainder brings a
    // first beyond the last slide back into range.
    for (int position = first % rehearsal.slideCount(); position < rehearsal.slideCount(); position += step) {
        rehearsal.showSlide(position);
        rehearsal.runFor(100);
        shown.slides.append(performance.headless().picture());
    }
    performance.viewer().editor()->save();
    // A new store opens the path again instead of asking the editor, so the XML is what the save
    // has left behind.
    shown.xml = make<PackageStore>(path)->open(Storage::current().application.folder(u"saved"_s)).content;
    return shown;
}

// Nobody has changed anything, so nothing is changed or lost.
void compare(const Xml& before, const Xml& after, QStringList& differences)
{
    // Children are paired by their index below. A node whose name, text or number of children
    // differs is reported once and not entered, or one lost child would make the pairs after it
    // differ as well.
    if (before.name() != after.name() || before.childCount() != after.childCount() || (before.isText() && before.text() != after.text())) {
        differences.append(u"%1 has become %2"_s.arg(before.toString().left(200), after.toString().left(200)));
        return;
    }
    for (const auto& [name, value] : before.attributes()) {
        if (after.attribute(name) != value)
            differences.append(u"%1 of %2 was \"%3\", and is \"%4\""_s.arg(name, before.name(), value, after.attribute(name)));
    }
    for (int index = 0; index < before.childCount(); ++index)
        compare(before.childAt(index), after.childAt(index), differences);
}

void openAgain(const QString& sample, const QString& form, int step, int first)
{
    const QString path = lay(Folder(samplePath(sample)), form, Storage::current().documents);
    // Both calls get the same step and first, so that pictures at the same index show the same
    // slide.
    const Shown before = showAndSave(path, step, first);
    const Shown after = showAndSave(path, step, first);

    QStringList differences;
    for (qsizetype index = 0; index < before.slides.size(); ++index) {
        // value() gives a null picture past the end, so a slide that the second round lacks counts
        // as different. Slides are counted from 1 in the message: with first 2 and step 3, index 4
        // is slide 15.
        if (before.slides[index] != after.slides.value(index))
            differences.append(u"slide %1 looks different"_s.arg(first + index * step + 1));
    }
    compare(before.xml, after.xml, differences);
    if (!differences.isEmpty())
        throw Error(differences.mid(0, 12).join(u"; "_s));
}

// --- A save that meets a fault

const QList<presentation::ImageRecord> newPictures { { u"Pictures/new.png"_s, {}, QByteArray(40'000, 'a') }, { u"new.jpg"_s, {}, "picture" } };

// What a save has to preserve, in a form that == can compare: the XML as text, and the bytes of
// each picture under the name that the XML uses.
struct Document {
    QString xml;
    QHash<QString, QByteArray> pictures; // that it names

    bool operator==(const Document&) const = default;
};

// The change that is saved: a slide more, with new pictures.
Document changed(Document document)
{
    // Sitting::document() also gives its text through toString(), so the expected and the found
    // text are written the same way and can be compared as strings.
    Xml content = parseXml(document.xml);
    Xml slide = content.append(u"slide"_s);
    for (const presentation::ImageRecord& picture : newPictures) {
        slide.append(u"image"_s).setAttribute(u"path"_s, picture.fileName);
        document.pictures.insert(picture.fileName, picture.bytes);
    }
    return { content.toString(), document.pictures };
}

// The viewer's store with a document, as a start on that device opens it.
class Sitting {
public:
    // Opens the document at the path, or signs in and opens "plan" on the server if the path is
    // empty. It replaces the current Storage of the whole process, so a caller that needs the
    // earlier one must fetch its folders first.
    Sitting(const Folder& device, const QString& path)
    {
        Storage::setCurrent(Storage::below(device));
        // The login is kept in a single instance for the process, and one case makes several
        // sittings. Without this reset a later one would begin signed in.
        suite::ValidateLogin::instance().isLoggedIn = false;
        forgetCookies();
        _session = make<SuiteSession>();
        // This text stays if the session never calls opened, so an open that does not finish is an
        // error too. An empty answer means that it went well.
        QString fault = u"the open has no end"_s;
        _session->opened = [&fault](const QString& answer) { fault = answer; };
        _session->start({});
        settle();
        if (path.isEmpty()) {
            suite::ValidateLogin::instance().loginUser(u"asha"_s, u"water"_s);
            settle();
            _session->controller().initOpenFile(u"plan"_s, suite::AIRWebController::Where::Server);
        } else {
            _session->openPath(path);
        }
        settle();
        // The callback refers to a local variable and must not outlive this constructor.
        _session->opened = {};
        if (!fault.isEmpty())
            throw Error(fault);
    }

    static void settle() { HeadlessStage::settle(120'000); }

    bool save(const Document& document)
    {
        // The pictures are handed over beside the XML, which only names them. The result is given
        // back after settle(), so that work the save has put off is done by then.
        const bool isSaved = attempt(u"saving"_s, [&] { _session->save({ parseXml(document.xml), Xml::element(u"manifest"_s) }, newPictures); });
        settle();
        return isSaved;
    }

    // Reads the document through the session and collects the pictures by looking for attribute
    // values that end in .png or .jpg. A picture that is named but can't be read is kept with
    // empty bytes, so it shows as a difference from the expected bytes instead of going unnoticed.
    Document document() const
    {
        const Xml content = _session->open({}).content;
        Document found { content.toString(), {} };
        for (const Xml& node : content.descendants()) {
            for (const auto& [name, value] : node.attributes()) {
                if (value.endsWith(u".png") || value.endsWith(u".jpg"))
                    found.pictures.insert(value, suite::AIRWebUtils::workingFolder().read(value).value_or(QByteArray()));
            }
        }
        return found;
    }

private:
    // Declared before the session, so it is there before the session is made and goes away after
    // it.
    HeadlessStage _headless { { .size = { 16, 16 } } };
    Ref<SuiteSession> _session;
};

// In a process of its own: "victim:FAULT:MOMENT", with its places in the environment.
void saveAsVictim(const QString& fault, int moment)
{
    Sitting sitting(Folder(qEnvironmentVariable("STRAIN_DEVICE")), qEnvironmentVariable("STRAIN_DOCUMENT"));
    const Document document = changed(sitting.document());
    // Armed only now, when the document is open and the change is made, so that the fault falls
    // into the save and not into the opening. "full" and "retry" both arm a full disk; they differ
    // in what follows the first save.
    faultyDisk::arm(fault == u"kill" ? Fault::Kill : fault == u"none" ? Fault::None : Fault::Full, moment);
    bool isSaved = sitting.save(document);
    // Told before a retry, so the number belongs to the first save. After a kill neither this line
    // nor the result is told.
    tell(u"moments %1"_s.arg(faultyDisk::moments()));
    if (fault == u"retry") {
        faultyDisk::arm(Fault::None, 0);
        isSaved = sitting.save(document);
    }
    tell(isSaved ? u"saved"_s : u"failed"_s);
    std::_Exit(0); // nothing is tidied up
}

// Runs the save in a process that may die, and gives back what it has told. Being killed by
// SIGKILL counts as a proper end, since that is what the "kill" fault does; any other end with a
// code that is not 0 throws.
QString runVictim(const Folder& device, const QString& path, const QString& fault, int moment)
{
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert(u"STRAIN_DEVICE"_s, device.path());
    environment.insert(u"STRAIN_DOCUMENT"_s, path);
    environment.insert(u"RILLEX_SUITE_SERVICE"_s, setting(u"suite-service"_s));
    QProcess victim;
    victim.setProcessEnvironment(environment);
    // Errors go straight to this process's own error output, so readAll() below finds only what
    // was written to standard output.
    victim.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    startBeside(victim, u"strain"_s, { u"saving"_s, u"--case"_s, u"victim:%1:%2"_s.arg(fault).arg(moment) });
    victim.waitForFinished(-1);
    const QString told = QString::fromUtf8(victim.readAll());
    const bool isKilled = victim.exitStatus() == QProcess::CrashExit && victim.exitCode() == SIGKILL;
    if (!isKilled && victim.exitCode() != 0)
        throw Error(u"the viewer has not ended as it should: "_s + told);
    return told;
}

// Carries out one fault case. The folders are fetched and the server is started before the first
// Sitting, because that one replaces the current Storage from which both take their place.
void saveWithFault(const QString& form, const QString& fault, int moment)
{
    const Folder home = Storage::current().user;
    const Folder device = home.folder(u"device"_s);
    const Folder sample(samplePath(u"slides"_s));
    const bool isOnServer = form == u"server";
    std::optional<StandIn> server;
    if (isOnServer)
        server.emplace(u"suiteservice"_s);
    overrideSetting(u"suite-service"_s, server ? server->address() : QString());
    const QString path = isOnServer ? QString() : lay(sample, form, home);

    // Each Sitting here is a temporary that ends with its statement, so no session of this process
    // is open on the device while the victim works on it.
    const Document old = Sitting(device, path).document();
    const QString told = runVictim(device, path, fault, moment);
    const Document left = Sitting(device, path).document();
    const bool isSaved = told.contains(u":saved");
    // A kill or a full disk may make the save fail. Without a fault, or once there is room again,
    // it has to succeed.
    if (!isSaved && (fault == u"retry" || fault == u"none"))
        throw Error(u"it can't be saved, although there is room"_s);
    // The new document is right in every case. The old one is right only if no success was told: a
    // killed save may leave either, but a save that said "saved" and left the old one is an error,
    // and so is a mixture of both.
    if (left != changed(old) && (isSaved || left != old))
        throw Error(
            left == old ? u"the save has succeeded, but the document is the old one"_s : u"the document is neither the old one nor the new"_s);
    // A device with a folder of its own gets the document from the server, which shows whether the
    // server holds the same as the first device.
    if (isOnServer && Sitting(home.folder(u"other device"_s), path).document() != left)
        throw Error(u"the server has another document than the device"_s);
    // Gives conduct() a line such as "package 37", which it splits at the space.
    if (fault == u"none")
        tell(form + u' ' + told.section(u":moments "_s, 1).section(u'\n', 0, 0));
}

// --- The trial

// With a number of rounds, so many moments of each form and so many slides of each sample; else all of them.
void conduct(const Options& options, Runner& runner)
{
    std::mt19937_64 random(options.seed);
    QStringList cases;
    for (const QString& form : forms)
        cases.append(form + u":none:0"_s);
    // exchange() empties the list while its cases run, so the faultless ones are not run again at
    // the end.
    for (const QString& line : runner.run(std::exchange(cases, {}))) {
        const QString form = line.section(u' ', 0, 0);
        const int moments = line.section(u' ', 1).toInt();
        // With no moments there would be no fault cases for this form, and the trial would pass
        // without having tested anything.
        if (moments == 0)
            throw Error(u"a save goes past the faulty disk"_s);
        std::printf("%s: a save has %d moments\n", qUtf8Printable(form), moments);
        QStringList all;
        // The index counts through the moments of one fault after another. With 5 moments there
        // are 15 cases, and index 7 is faults[1], "full", at moment 3; moments count from 1.
        for (int index = 0; index < moments * faults.size(); ++index)
            all.append(u"%1:%2:%3"_s.arg(form, faults[index / moments]).arg(index % moments + 1));
        // The generator starts from the seed in the options, so the same seed picks the same cases
        // again.
        std::ranges::shuffle(all, random);
        cases += options.rounds > 0 ? all.mid(0, options.rounds) : all;
    }
    for (const QString& sample : options.samples) {
        const int count = Excerpt::slideCount(sample);
        // 40 slides and 12 rounds give a step of 3 and a first of 0 to 2, so 13 or 14 slides are
        // compared. The max() keeps the step at 1 when there are more rounds than slides.
        const int step = options.rounds > 0 ? std::max(1, count / options.rounds) : 1;
        cases.append(u"again:%1:%2:%3:%4"_s.arg(sample, forms[qsizetype(random() % 2)]).arg(step).arg(random() % quint64(step)));
    }
    runner.run(cases);
}

void play(const QString& name)
{
    const QStringList words = name.split(u':');
    // The step is at least 1, because with 0 the loop in showAndSave() would never move on.
    // "victim" cases come from runVictim(), not from conduct().
    if (words[0] == u"again")
        openAgain(words.value(1), words.value(2), std::max(1, words.value(3).toInt()), words.value(4).toInt());
    else if (words[0] == u"victim")
        saveAsVictim(words.value(1), words.value(2).toInt());
    else
        saveWithFault(words[0], words.value(1), words.value(2).toInt());
}

} // namespace

// casesPerProcess stays at its default of 1, since a case changes the Storage and a setting for
// its whole process.
const Trial savingTrial { .name = "saving",
    .summary = "kills the viewer or fills the disk at each moment of a save; opens, saves and opens the samples again",
    .conduct = conduct,
    .play = play,
    .secondsPerCase = 300 };

} // namespace rillex::strain
