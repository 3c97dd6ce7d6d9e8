// A case is SAMPLE:SLIDE:show|edit:SEED, or has its actions in place of the seed, joined by "/".
#include "antics.h"
#include "excerpt.h"
#include "runner.h"
#include "trials.h"

#include "gantt/view/gantt_editor.h"
#include "presentation/model/document_constants.h"
#include "runtime/display/clip.h"
#include "runtime/display/clipboard.h"
#include "runtime/display/pointer_input.h"
#include "runtime/display/renderer.h"
#include "runtime/object/log.h"
#include "runtime/paint/png.h"
#include "viewer/controls/notice.h"
#include "viewer/editing/editor.h"

#include <QCoreApplication>
#include <QDir>

#include <cstdio>
#include <ctime>

namespace rillex::strain {

using namespace viewer;

namespace {

constexpr int gesturesPerCase = 32;
constexpr int mostPlayedSlides = 3;
constexpr int pictureWidth = 640; // no resize comes to it, so that all is painted anew: else shadows move by whole pixels
constexpr int unwatchedWidth = 24; // painting takes most of the time
constexpr int restMilliseconds = 3000; // nobody waits for borders, tints and the bar
constexpr int longestQueueSeconds = 300; // keys wait for steps, and a standing clock does not hurry
constexpr int shorteningSeconds = 8;

// Each case tells these marks as lines of their own, and conduct() counts them in what the runner
// brings back.
const QString actionMark = u"action"_s;
const QString editMark = u"edit"_s;

struct Case {
    QString sample;
    int position = 0;
    Viewer::Use use = Viewer::Use::Present;
    quint32 seed = 0; // 0: the actions are given
    QStringList actions {};

    static Case named(const QString& name)
    {
        // "tour:3:edit:77" is position 2, edited, with seed 77. In
        // "tour:3:show:key,Right/wait,250" the last part is no number, so the seed becomes 0 and
        // the two actions are taken from it.
        const QStringList parts = name.split(u':');
        Case named { parts[0], parts.value(1).toInt() - 1, parts.value(2) == u"edit" ? Viewer::Use::Edit : Viewer::Use::Present,
            parts.value(3).toUInt() };
        if (named.seed == 0)
            named.actions = parts.value(3).split(u'/', Qt::SkipEmptyParts);
        return named;
    }

    bool edits() const { return use == Viewer::Use::Edit; }
    // The reverse of named(), so that a case which was shortened can be run again from its name.
    // Typed texts are percent-encoded and bring in no ":" or "/" of their own.
    QString name() const
    {
        return u"%1:%2:%3:%4"_s.arg(
            sample, QString::number(position + 1), edits() ? u"edit"_s : u"show"_s, seed ? QString::number(seed) : actions.join(u'/'));
    }
};

// What is compared
struct Outcome {
    // In the order of the pictures: the two lists share their indices.
    QList<int> positions;
    QList<QImage> pictures;
    // Empty when the slides are only watched.
    QString xml;
};

// Returned by examine(), but also thrown from deep inside a Sitting. Without an extension there is
// nothing to write to a file.
struct Finding {
    QString kind; // a shorter case has to show the same
    QString detail {};
    QByteArray found {};
    QByteArray expected {};
    QString extension {};
};

Finding differing(const QString& kind, const QString& found, const QString& expected)
{
    // The index of the first character that differs. The excerpt starts up to 40 characters before
    // it: for a difference at 100 it shows 60 to 159.
    const qsizetype place = std::ranges::mismatch(found, expected).in1 - found.cbegin();
    const auto around = [place](const QString& text) { return text.mid(std::max<qsizetype>(0, place - 40), 100).simplified(); };
    return { kind, u"[%1] for [%2]"_s.arg(around(found), around(expected)), found.toUtf8(), expected.toUtf8(), u"xml"_s };
}

// The smallest rectangle around all pixels that differ by more than the tolerance in some byte, or
// a null one. Both images must have the same size and four bytes per pixel; byte 13 of a row
// belongs to pixel 3.
QRect differingArea(const QImage& one, const QImage& other, int tolerance = 0)
{
    constexpr int bytesPerPixel = 4;
    QRect area;
    for (int y = 0; y < one.height(); ++y) {
        const uchar* row = one.constScanLine(y);
        const uchar* otherRow = other.constScanLine(y);
        for (int byte = 0; byte < one.width() * bytesPerPixel; ++byte) {
            if (std::abs(row[byte] - otherRow[byte]) > tolerance)
                area |= QRect(byte / bytesPerPixel, y, 1, 1);
        }
    }
    return area;
}

Finding differing(const QString& kind, const QImage& found, const QImage& expected)
{
    const QRect area = differingArea(found, expected);
    const QString place = u"%1 x %2 at %3, %4"_s.arg(area.width()).arg(area.height()).arg(area.x()).arg(area.y());
    return { kind, place, encodePng(found), encodePng(expected), u"png"_s };
}

// Where a loop, a film or a GIF has got to depends on the moment alone, and nobody undoes the scrolling of a gantt.
void rewind(DisplayObject& object)
{
    if (auto* bars = as<gantt::GanttEditor>(&object))
        bars->doManualScroll(0, 0);
    // Only clips that still play are set back. One that has stopped by itself stands where it
    // should be compared.
    if (auto* clip = as<Clip>(&object); clip && clip->isPlaying())
        clip->goToAndStop(1);
    const auto* host = as<presentation::SlideElement>(&object);
    // These can't be set back to a common moment here, so they are hidden, in the expected picture
    // as well.
    if (host && (host->type() == presentation::Constants::STR_NODE_VIDEO || (host->background() && host->background()->isGif)))
        object.setVisible(false);
    if (const auto* parent = as<Sprite>(&object)) {
        // Walks over a copy, so that a change to the parent's list on the way does no harm.
        for (const Ref<DisplayObject>& child : QList(parent->children()))
            rewind(*child);
    }
}

// Of a table: it only has its place, or links that are gone.
bool isPlain(const Xml& node)
{
    if (node.name() == u"deps")
        return node.elements().isEmpty();
    static const QStringList kinds { u"cell"_s, u"row"_s, u"column"_s };
    static const QStringList places = u"id index name r c loc pred treeindent treeparent"_s.split(u' ');
    const auto isPlace = [](const XmlAttribute& attribute) { return places.contains(attribute.name); };
    // Goes down through isPlain() again: a row is plain if all its cells are. A cell with only
    // "r", "c" and an empty "v" is dropped, while a "v" of 7, or one attribute that is not in the
    // list, keeps the cell and all that it stands in.
    const auto isUsual = [](const Xml& child) {
        return (child.name() == u"v" && child.text().isEmpty()) || (child.name() == u"format" && child.attribute(u"type"_s) == u"text")
            || isPlain(child);
    };
    return kinds.contains(node.name()) && std::ranges::all_of(node.attributes(), isPlace) && std::ranges::all_of(node.elements(), isUsual);
}

// Edits note such nodes for good, and the order of entrance also where it is that of the file.
void dropWhatSaysNothing(Xml node)
{
    if (isPlain(node))
        return node.remove();
    if (node.name() != u"slide")
        return;
    const auto orderOf = [](const Xml& element) { return element.integer(u"aOrder"_s); };
    XmlList ordered = node.elements();
    ordered.removeIf([](const Xml& element) { return !element.hasAttribute(u"aOrder"_s); });
    // Orders 1, 2, 5 in the sequence of the file say no more than the file does, and are removed;
    // 3, 1, 2 stay. Elements without the attribute don't count.
    if (std::ranges::is_sorted(ordered, {}, orderOf)) {
        for (Xml element : node.elements())
            element.removeAttribute(u"aOrder"_s);
    }
}

// Their order means nothing, and neither does an id that was made up for a node without one.
QString withSortedAttributes(const Xml& document)
{
    const auto isMadeUp = [](const QString& value) { return value.startsWith(u"sguid_") || value.startsWith(u"_QTMR_"); };
    const Xml sorted = document.copy();
    for (Xml node : sorted.descendants()) {
        dropWhatSaysNothing(node);
        auto attributes = node.attributes();
        std::ranges::sort(attributes, {}, &XmlAttribute::name);
        // Each attribute is taken out and put back at the end, so after one pass they stand in
        // sorted order.
        for (const XmlAttribute& attribute : std::as_const(attributes)) {
            node.removeAttribute(attribute.name);
            node.setAttribute(attribute.name, isMadeUp(attribute.value) ? u"made up"_s : attribute.value);
        }
    }
    return sorted.toString();
}

// A viewer as people have it, from its first moment on
class Sitting {
public:
    explicit Sitting(const Case& given)
        : _use(given.use), _performance(given.sample, { { given.use, Viewer::Audience::People }, given.edits() ? 400 : 160 })
    {
        // Every sitting starts with the same clipboard, whatever an earlier one in this process
        // has copied.
        setClipboardText(u"12\tNorth\n7\tSouth"_s);
        // Listens before the jump below, so that the first position is noted as well. A slide seen
        // again moves to the front: from 0, going to 1, 2 and 1 leaves 1, 2, 0, with none twice.
        show().addEventListener(Event::Change, { &rehearsal(), [this](Event&) {
                                                    _visited.removeAll(show().position());
                                                    _visited.prepend(show().position());
                                                } });
        presenter().jumpTo(given.position);
        if (Editor* editor = _performance.viewer().editor())
            editor->addEventListener(Event::Change, { &rehearsal(), [](Event&) { tell(editMark); } });
    }

    // From a seed, the case gets its actions on the way.
    void fidget(Case& given)
    {
        const auto perform = [this](const QStringList& actions) {
            for (const QString& action : actions) {
                trace(action);
                tell(actionMark);
                act(_performance, action);
                if (action.startsWith(u"wait"))
                    expectNothingStale();
            }
        };
        if (given.seed == 0)
            return perform(given.actions);
        // Takes the seed out of the case. From here on the case stands for its actions, and
        // examining it again repeats these instead of making up new ones.
        Fidget fidget(_performance, std::exchange(given.seed, 0));
        for (int gesture = 0; gesture < gesturesPerCase; ++gesture) {
            const QStringList actions = fidget.nextGesture();
            // Added before they are performed, so that a gesture which throws is part of the case.
            given.actions += actions;
            perform(actions);
        }
    }

    // Brings the viewer to rest, so that what is left can be compared with a viewer nobody has
    // touched. The order counts: the button and any notice come first because they would get in
    // the way of the keys, and undoing comes last, when no step is waiting any more.
    void calmDown()
    {
        if (headless()->pointer().isButtonDown())
            headless()->pointerUp(headless()->pointer().position());
        headless()->pointerLeave();
        if (_performance.viewer().editor())
            rehearsal().runFor(1000); // a notice may be on its way, and takes no key at once
        if (std::ranges::any_of(_performance.viewer().children(), [](const auto& child) { return bool(as<Notice>(child)); }))
            headless().key(u"Return"_s);
        rehearsal().fitStage(unwatchedWidth);
        // The same key starts and stops auto-play, so it is struck only while that runs.
        if (show().isAutoPlaying())
            headless().key(u"A"_s);
        for (int seconds = 0; presenter().isWaiting() && seconds < longestQueueSeconds; ++seconds)
            rehearsal().runFor(1000);
        rehearsal().runUntil([this] { return !presenter().isWaiting() && show().hasArrived(); }, u"the wait for the last key"_s);
        if (Editor* editor = _performance.viewer().editor())
            undoAll(*editor);
    }

    // Never empty, and the slide that is shown comes first. After watching, only the latest three
    // are played again; after editing, all that were visited.
    QList<int> visited() const { return _use == Viewer::Use::Edit ? _visited : _visited.mid(0, mostPlayedSlides); }

    // The slide that is shown goes on from where it is.
    Outcome look(const QList<int>& positions)
    {
        Outcome outcome { positions, {}, {} };
        for (const int position : positions) {
            rehearsal().fitStage(unwatchedWidth);
            // While watching, the first position is the current slide, which is not entered anew:
            // what the gestures did to it would be lost. The others, and all slides in the editor,
            // are.
            if (position != show().position() || _performance.viewer().editor())
                presenter().jumpTo(position);
            playToEnd();
            outcome.pictures.append(picture());
        }
        if (_performance.viewer().editor())
            outcome.xml = withSortedAttributes(show().document().xml());
        return outcome;
    }

    // But for what people have asked for, or mistyped.
    QStringList complaints() const
    {
        static const QStringList harmless { u"A page was opened"_s, u"Formula parser failed"_s, u" is shown as "_s, u" takes its place"_s,
            u" values; a comma parts them"_s };
        // With RILLEX_TRACE set, the log is not judged at all.
        QStringList lines = qEnvironmentVariableIsSet("RILLEX_TRACE") ? QStringList() : _performance.logged();
        lines.removeIf([](const QString& line) { return std::ranges::any_of(harmless, [&](const QString& part) { return line.contains(part); }); });
        return lines;
    }

private:
    // Twice, and in between redoing all has to bring the edits back.
    void undoAll(Editor& editor)
    {
        constexpr int mostSteps = 1000;
        // Ends an open input first, so that its text is part of the edits that are undone and
        // redone.
        editor.finishInput();
        const QString edited = xmlAtRest();
        int steps = 0;
        // Counts the undone steps, since redoing and the second undoing have to take just as many:
        // 12 back, 12 forth, 12 back.
        for (; editor.hasChanges() && steps < mostSteps; ++steps)
            headless().key(u"Ctrl+Z"_s);
        strike(u"Ctrl+Y"_s, steps);
        if (const QString redone = xmlAtRest(); redone != edited)
            throw differing(u"redoing gives another document"_s, redone, edited);
        strike(u"Ctrl+Z"_s, steps);
        rehearsal().runFor(restMilliseconds);
        // Reached with changes left if undoing stops short, or if there were more than the most
        // steps.
        if (editor.hasChanges())
            throw Error(u"changes are left when all has been undone"_s);
    }

    void strike(const QString& key, int times)
    {
        for (; times > 0; --times)
            headless().key(key);
    }

    QString xmlAtRest()
    {
        rehearsal().runFor(restMilliseconds);
        return withSortedAttributes(show().document().xml());
    }

    // Frames paint only what has changed. A part of a scaled picture may be rounded otherwise than the whole.
    void expectNothingStale()
    {
        // A copy, because the renderer is about to paint everything again.
        const QImage shown = headless().picture().copy();
        headless()->renderer().damageAll();
        // A byte may be off by 2; a difference of 3 is reported.
        if (const QImage whole = headless().picture(); shown != whole && !differingArea(shown, whole, 2).isNull())
            throw differing(u"the screen shows what is no longer there"_s, shown, whole);
    }

    void playToEnd()
    {
        rehearsal().takeSteps();
        rehearsal().finishStep();
        const presentation::Slide* slide = show().slide();
        // A slide still in motion would look different from one moment to the next, so the
        // animations have to end before the rest begins.
        rehearsal().runUntil([slide] { return !slide->isAnimating(); }, u"the run of slide %1"_s.arg(show().position() + 1));
        rehearsal().runFor(restMilliseconds);
    }

    QImage picture()
    {
        // Sets back before the stage is widened, so that the wide picture shows the slide at rest.
        // It is not undone, so a slide is ready for comparison afterwards, not for going on.
        rewind(*show().frame());
        rehearsal().fitStage(pictureWidth);
        return headless().picture().copy();
    }

    HeadlessStage& headless() { return _performance.headless(); }
    Rehearsal& rehearsal() const { return _performance.rehearsal(); }
    SlideShow& show() const { return _performance.viewer().show(); }
    Presenter& presenter() const { return _performance.viewer().presenter(); }

    Viewer::Use _use;
    QList<int> _visited { 0 }; // the latest first; a viewer opens with the first slide
    // Declared last and so destroyed first, while the _visited that its listener writes to still
    // exists.
    Performance _performance;
};

// What the same slides look like to somebody who just plays them, in the same order. Seed and
// actions of the case are not used, so shorter versions of one case share the result as long as
// they end with the same positions.
Outcome inPeace(Case given, const QList<int>& positions)
{
    static QHash<QString, Outcome> latest; // while a case is shortened
    // The order of positions is part of the key: 4, 3 and 3, 4 are played separately, as the first
    // is the one a sitting opens with.
    QString key = given.sample + QString::number(int(given.use));
    for (const int position : positions)
        key += u" %1"_s.arg(position);
    given.position = positions.first();
    if (!latest.contains(key))
        latest.insert(key, Sitting(given).look(positions));
    return latest.value(key);
}

std::optional<Finding> examine(Case& given)
{
    Outcome found;
    try {
        // Lives only inside this block, so it is gone before inPeace() opens a viewer of its own.
        Sitting sitting(given);
        sitting.fidget(given);
        sitting.calmDown();
        found = sitting.look(sitting.visited());
        if (const QStringList complaints = sitting.complaints(); !complaints.isEmpty())
            return Finding { u"the log complains"_s, complaints.first() };
    } catch (const Error& error) {
        // The whole message becomes the kind, so a shorter case has to fail with the very same
        // words.
        return Finding { error.message() };
    } catch (const Finding& finding) {
        return finding;
    }
    const Outcome expected = inPeace(given, found.positions);
    // The document is compared first, as a difference there tells more than the pictures it leads
    // to. For a show both are empty.
    if (found.xml != expected.xml)
        return differing(u"the document differs"_s, found.xml, expected.xml);
    for (qsizetype index = 0; index < found.pictures.size(); ++index) {
        if (found.pictures[index] != expected.pictures[index])
            return differing(u"slide %1 looks different"_s.arg(found.positions[index] + 1), found.pictures[index], expected.pictures[index]);
    }
    return {};
}

// Leaves out ever smaller runs of actions, as long as the fault stays and there is time.
void shorten(Case& failing, Finding& finding)
{
    // This is processor time of the process, not time on the wall, and it is only looked at
    // between two examinations.
    const std::clock_t end = std::clock() + shorteningSeconds * CLOCKS_PER_SEC;
    // For 10 actions the runs are 5, 2 and 1 long.
    for (qsizetype length = (failing.actions.size() + 1) / 2; length > 0; length /= 2) {
        // Goes from the end to the start: taking out a run leaves the indices before it as they
        // are, so the next run is right whether or not this one was dropped.
        for (qsizetype last = failing.actions.size(); last > 0 && std::clock() < end; last -= length) {
            Case shorter = failing;
            // At the start a run may be shorter: with length 2 and last 1, only action 0 is
            // removed.
            shorter.actions.remove(std::max<qsizetype>(0, last - length), std::min(last, length));
            // A shorter case that fails in another way is not taken, or the search would drift off
            // to a different fault.
            if (const auto same = examine(shorter); same && same->kind == finding.kind) {
                failing = shorter;
                finding = *same;
            }
        }
    }
}

QString keepEvidence(const Case& given, const Finding& finding)
{
    if (finding.extension.isEmpty())
        return {};
    const Folder folder(QDir::cleanPath(QCoreApplication::applicationDirPath() + u"/../impatient"_s));
    // The number from the hash tells apart cases of the same slide.
    const QString stem = u"%1-%2-%3"_s.arg(QDir(given.sample).dirName()).arg(given.position + 1).arg(qHash(given.name()) % 10000);
    folder.write(stem + u"-found."_s + finding.extension, finding.found);
    folder.write(stem + u"-expected."_s + finding.extension, finding.expected);
    return u"; see %1-*.%2"_s.arg(folder.pathOf(stem), finding.extension);
}

void play(const QString& name)
{
    Case given = Case::named(name);
    // Remembered here because examine() sets the seed to 0. A case that came with its actions is
    // reported as it is, without being shortened.
    const bool isSeeded = given.seed != 0;
    std::optional<Finding> finding = examine(given);
    if (!finding)
        return;
    if (isSeeded)
        shorten(given, *finding);
    throw Error(u"%1 %2; in short: --case %3%4"_s.arg(finding->kind, finding->detail, given.name(), keepEvidence(given, *finding)));
}

// A round is a case of each use for one slide of each sample. Without a number, every slide has its turn once.
void conduct(const Options& options, Runner& runner)
{
    QRandomGenerator dice(quint32(options.seed));
    QStringList cases;
    for (const QString& sample : options.samples) {
        const int count = Excerpt::slideCount(sample);
        // Starts at a random slide and goes round: of 5 slides, starting at 3, the order is 3, 4,
        // 0, 1, 2. So a few rounds don't always test the beginning of a sample.
        const int first = dice.bounded(count);
        for (int round = 0; round < (options.rounds > 0 ? options.rounds : count); ++round) {
            for (const Viewer::Use use : { Viewer::Use::Present, Viewer::Use::Edit })
                cases.append(Case { sample, (first + round) % count, use, dice.bounded(1u, 1000000u) }.name());
        }
    }
    const QStringList told = runner.run(cases);
    std::printf("%lld actions; %lld edits were made, undone or redone\n", qint64(told.count(actionMark)), qint64(told.count(editMark)));
}

} // namespace

const Trial impatientTrial { "impatient", "random keys, clicks, drags and resizes leave no trace on slides and documents", conduct, play, 1, 300 };

} // namespace rillex::strain
