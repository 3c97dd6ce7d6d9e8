/*
 * Carries out typed commands on a headless stage and answers with a record. carryOut() looks up
 * the first word in the table of commands(), has Command::read() check the rest against the usage
 * text, lets pending frames run and then calls the entry's function. These functions throw when
 * something can't be done, and carryOut() turns that into an answer with ok false. What a command
 * finds out is added to the record that already says ok true. Commands about slides reach the
 * rehearsal through document(), which throws when the session has none.
 */
#include "commands.h"

#include "runtime/host/file_dialog.h"
#include "runtime/host/file_drop.h"
#include "runtime/host/shown_texts.h"
#include "runtime/object/error.h"
#include "runtime/time/frames.h"

using namespace rillex;

namespace {

// Hundredths of a pixel are enough for anybody.
double rounded(double value)
{
    return std::round(value * 100) / 100;
}

void setBox(Record& record, const QRectF& box)
{
    record.set(u"x"_s, rounded(box.x()));
    record.set(u"y"_s, rounded(box.y()));
    record.set(u"w"_s, rounded(box.width()));
    record.set(u"h"_s, rounded(box.height()));
}

Ref<List> describeTexts(const Stage& stage)
{
    const auto texts = make<List>();
    for (const ShownText& shown : shownTexts(stage)) {
        const auto text = record({ { u"text"_s, shown.text } });
        setBox(*text, shown.box);
        text->set(u"color"_s, QColor(shown.color).name());
        texts->append(text);
    }
    return texts;
}

Ref<Record> describeTree(const DisplayObject& object)
{
    const auto node = record({ { u"class"_s, object.className() }, { u"name"_s, object.name() } });
    // The stage is described by its size from the origin, other objects by their bounds in the
    // stage. The boxes thus share one system of coordinates, the one that press and click take.
    setBox(*node, &object == object.stage() ? QRectF(QPointF(), object.stage()->size()) : object.boundsIn(object.stage()));
    if (!object.isVisible())
        node->set(u"visible"_s, false);
    const auto* parent = as<Sprite>(&object);
    // A node without children has no "children" key instead of an empty list. Hidden objects keep
    // theirs, so "visible" has to be looked up along the parents as well.
    if (!parent || parent->childCount() == 0)
        return node;
    const auto children = make<List>();
    for (const Ref<DisplayObject>& child : parent->children())
        children->append(describeTree(*child));
    node->set(u"children"_s, children);
    return node;
}

void tap(HeadlessStage& headless, const QString& text)
{
    // Line breaks can't be typed into a command: a blank stands for them.
    const auto texts = shownTexts(headless.stage());
    // The search runs backwards, so among several texts that read the same, the last one in the
    // list is tapped. simplified() trims both sides and turns runs of white space into one blank:
    // a text "Save", line break, "as" is found by "Save as".
    const auto found
        = std::find_if(texts.crbegin(), texts.crend(), [&](const ShownText& shown) { return shown.text.simplified() == text.simplified(); });
    if (found == texts.crend())
        throw Error(u"no visible text reads \"%1\""_s.arg(text));
    const QPointF middle = found->shown.center();
    headless.click(middle.x(), middle.y());
}

void resize(Stage& stage, double width, double height)
{
    constexpr double largest = 16384;
    // NaN would pass these comparisons; it can't get here because read() has already refused
    // numbers that aren't finite. A width of 0.5 is refused before the conversion to whole pixels,
    // 16384 is still accepted.
    if (width < 1 || height < 1 || width > largest || height > largest)
        throw Error(u"a stage is 1 to %1 pixels wide and high"_s.arg(largest));
    stage.resize({ toInteger(width), toInteger(height) });
}

void choose(const QString& path)
{
    if (!fileDialog::openQuestion())
        throw Error(u"no file dialog is open"_s);
    // The path may be empty, since the usage has it in brackets; it is then passed on as the
    // answer just the same.
    fileDialog::answer(path);
}

void drop(Stage& stage, const QString& path)
{
    // The result of entering tells whether somebody takes the file, so the drop is sent only after
    // that.
    if (!sendFileDrag(stage, FileDragEvent::Enter, { path }))
        throw Error(u"nobody takes this file"_s);
    sendFileDrag(stage, FileDragEvent::Drop, { path });
}

void advance(HeadlessStage& headless, double milliseconds)
{
    if (milliseconds < 0)
        throw Error(u"time only goes forward"_s);
    headless.advance(milliseconds);
}

void settle(HeadlessStage& headless, double milliseconds)
{
    if (!headless.settle(toInteger(milliseconds)))
        throw Error(u"requests or loads are still under way after %1 ms"_s.arg(milliseconds));
}

void strike(HeadlessStage& headless, const QString& key)
{
    if (!headless.key(key))
        throw Error(u"there is no key \"%1\""_s.arg(key));
}

void shoot(HeadlessStage& headless, const QString& file)
{
    if (!headless.picture().save(file, "PNG"))
        throw Error(u"can't write \"%1\""_s.arg(file));
}

viewer::Rehearsal& document(Session& session)
{
    if (!session.rehearsal)
        throw Error(u"no document is open; --open PATH opens one"_s);
    return *session.rehearsal;
}

void step(Session& session, viewer::Direction direction, Record& answer)
{
    // The result of step() is turned round: "done" is true when step() returns false.
    answer.set(u"done"_s, !document(session).step(direction));
}

Ref<List> takeEvents(Session& session)
{
    const auto names = make<List>();
    for (const QString& name : document(session).takeEvents())
        names->append(name);
    return names;
}

// Numbers are split at blanks and counted; Text is handed over in one piece, with its blanks.
enum class Takes { Numbers, Text };

struct Arguments {
    QString text; // everything behind the command's name
    QList<double> numbers;

    // at() demands an index within the list. Entries of the table use this for numbers that read()
    // has made sure of; the one that may be missing, in "settle", is fetched by value() with a
    // default.
    double operator[](qsizetype index) const { return numbers.at(index); }
};

// The usage text is more than help: its first word is the command's name, and its blanks and
// brackets set how many numbers are accepted. Rewording it changes what read() lets through.
struct Command {
    QString usage; // a word for each number, in brackets when it may be left out
    Takes takes;
    // A plain function pointer, so the lambdas in the table can't capture anything; what they need
    // comes in through these three parameters.
    void (*run)(Session& session, const Arguments& given, Record& answer);

    Arguments read(const QString& text) const;
};

const QList<Command>& commands()
{
    // One static list, because carryOut() calls commands() several times and compares iterators
    // from those calls, which must belong to the same list. In "slide N" the slides count from 1
    // but showSlide() counts from 0, so "slide 3" asks for 2.
    static const QList<Command> all {
        { u"advance MS"_s, Takes::Numbers, [](Session& on, const Arguments& given, Record&) { advance(on.headless, given[0]); } },
        { u"settle [MS]"_s, Takes::Numbers,
            [](Session& on, const Arguments& given, Record&) { settle(on.headless, given.numbers.value(0, 10000)); } },
        { u"press X Y"_s, Takes::Numbers, [](Session& on, const Arguments& given, Record&) { on.headless.press(given[0], given[1]); } },
        { u"move X Y"_s, Takes::Numbers, [](Session& on, const Arguments& given, Record&) { on.headless.move(given[0], given[1]); } },
        { u"release X Y"_s, Takes::Numbers, [](Session& on, const Arguments& given, Record&) { on.headless.release(given[0], given[1]); } },
        { u"click X Y"_s, Takes::Numbers, [](Session& on, const Arguments& given, Record&) { on.headless.click(given[0], given[1]); } },
        { u"wheel X Y DELTA"_s, Takes::Numbers,
            [](Session& on, const Arguments& given, Record&) { on.headless.wheel(given[0], given[1], given[2]); } },
        { u"resize W H"_s, Takes::Numbers, [](Session& on, const Arguments& given, Record&) { resize(on.headless.stage(), given[0], given[1]); } },
        { u"key NAME"_s, Takes::Text, [](Session& on, const Arguments& given, Record&) { strike(on.headless, given.text); } },
        { u"type TEXT"_s, Takes::Text, [](Session& on, const Arguments& given, Record&) { on.headless.type(given.text); } },
        { u"tap TEXT"_s, Takes::Text, [](Session& on, const Arguments& given, Record&) { tap(on.headless, given.text); } },
        { u"choose [PATH]"_s, Takes::Text, [](Session&, const Arguments& given, Record&) { choose(given.text); } },
        { u"drop PATH"_s, Takes::Text, [](Session& on, const Arguments& given, Record&) { drop(on.headless.stage(), given.text); } },
        { u"texts"_s, Takes::Numbers,
            [](Session& on, const Arguments&, Record& answer) { answer.set(u"texts"_s, describeTexts(on.headless.stage())); } },
        { u"tree"_s, Takes::Numbers,
            [](Session& on, const Arguments&, Record& answer) { answer.set(u"tree"_s, describeTree(on.headless.stage())); } },
        { u"shot FILE"_s, Takes::Text, [](Session& on, const Arguments& given, Record&) { shoot(on.headless, given.text); } },
        { u"slides"_s, Takes::Numbers, [](Session& on, const Arguments&, Record& answer) { answer.set(u"count"_s, document(on).slideCount()); } },
        { u"slide N"_s, Takes::Numbers, [](Session& on, const Arguments& given, Record&) { document(on).showSlide(toInteger(given[0] - 1)); } },
        { u"play"_s, Takes::Numbers, [](Session& on, const Arguments&, Record&) { document(on).play(); } },
        { u"next"_s, Takes::Numbers, [](Session& on, const Arguments&, Record& answer) { step(on, viewer::Direction::On, answer); } },
        { u"previous"_s, Takes::Numbers, [](Session& on, const Arguments&, Record& answer) { step(on, viewer::Direction::Back, answer); } },
        { u"events"_s, Takes::Numbers, [](Session& on, const Arguments&, Record& answer) { answer.set(u"events"_s, takeEvents(on)); } },
        { u"document"_s, Takes::Numbers, [](Session& on, const Arguments&, Record& answer) { answer.set(u"xml"_s, document(on).xml()); } },
        { u"quit"_s, Takes::Numbers, [](Session&, const Arguments&, Record&) {} }, // whoever reads the commands stops
    };
    return all;
}

Arguments Command::read(const QString& text) const
{
    Arguments arguments { text, {} };
    // A text may be empty only if the usage has a bracket: "choose" alone is valid, "type" alone
    // is not.
    bool valid = takes == Takes::Numbers || !text.isEmpty() || usage.contains(u'[');
    if (takes == Takes::Numbers) {
        for (const QString& word : text.split(u' ', Qt::SkipEmptyParts)) {
            bool isNumber = false;
            arguments.numbers.append(word.toDouble(&isNumber));
            valid &= isNumber && std::isfinite(arguments.numbers.last());
        }
        // One blank stands before each number's word, and a bracket marks a word that may be left
        // out. "settle [MS]" has one of both and takes 0 to 1 numbers, "wheel X Y DELTA" takes
        // exactly 3, and "texts" takes none.
        const qsizetype most = usage.count(u' ');
        const qsizetype fewest = most - usage.count(u'[');
        valid &= arguments.numbers.size() >= fewest && arguments.numbers.size() <= most;
    }
    if (!valid)
        throw Error(u"usage: "_s + usage);
    return arguments;
}

} // namespace

Ref<Record> carryOut(Session& session, const QString& line)
{
    const auto answer = record({ { u"ok"_s, true } });
    try {
        const QString name = line.section(u' ', 0, 0);
        const auto command
            = std::find_if(commands().cbegin(), commands().cend(), [&name](const Command& known) { return known.usage.section(u' ', 0, 0) == name; });
        if (command == commands().cend())
            throw Error(u"there is no command \"%1\""_s.arg(name));
        // Skips the name and one blank: for "press 20 30" the name has 5 characters and the rest
        // from 6 is "20 30". Further blanks stay part of a text. For a bare "quit" the position
        // lies behind the end, which gives an empty text. As this throws before frames run, a
        // malformed line leaves the stage alone.
        const Arguments arguments = command->read(line.mid(name.size() + 1));
        Frames::runNow(); // whoever acts has seen what came before
        command->run(session, arguments, *answer);
    } catch (const std::exception& error) {
        // A fresh record, so that nothing a command had already put into its answer appears beside
        // the error.
        return record({ { u"ok"_s, false }, { u"error"_s, QString::fromUtf8(error.what()) } });
    }
    return answer;
}
