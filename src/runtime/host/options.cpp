/*
 * Turns the command line into an Options value and applies that to the device, the settings and
 * the storage. One table, allOptions, drives both parse and helpText: a row names the option, the
 * value it takes, the program that has it and the function that checks and stores the value. Those
 * functions throw an Error with half a sentence, which parse completes with the option and its
 * value. ofCommandLine alone prints and exits, so parse can be called where the program must go
 * on.
 */
#include "runtime/host/options.h"

#include "runtime/object/error.h"
#include "runtime/storage/settings.h"

#include <QDir>
#include <QRegularExpression>
#include <QUrl>

#include <cstdio>
#include <cstdlib>

namespace rillex {

namespace {

// In pixels, for the longer side. The pattern in takeScreen would let 99999 through.
constexpr int largestScreen = 16384;

void takeService(Options& options, const QString& text)
{
    const QUrl url(text, QUrl::StrictMode);
    if ((url.scheme() != u"https" && url.scheme() != u"http") || url.host().isEmpty())
        throw Error(u"it takes an address such as https://example.org"_s);
    // The same entry that "--set service=..." writes; whichever comes later on the command line
    // wins.
    options.settings.insert(u"service"_s, text);
}

void takeSetting(Options& options, const QString& text)
{
    const QString name = text.section(u'=', 0, 0);
    if (name.isEmpty() || !text.contains(u'='))
        throw Error(u"it takes NAME=VALUE"_s);
    // Everything behind the first equals sign, so "a=b=c" sets a to "b=c", and "a=" sets it to an
    // empty text.
    options.settings.insert(name, text.section(u'=', 1));
}

void takeStorage(Options& options, const QString& text)
{
    if (text.isEmpty())
        throw Error(u"it takes a folder"_s);
    // Made absolute at once, so that a later change of the working folder doesn't move the
    // storage.
    options.storage = QDir::cleanPath(QDir().absoluteFilePath(text));
}

void takeScreen(Options& options, const QString& text)
{
    static const QRegularExpression form(u"^(\\d{1,5})x(\\d{1,5})@(\\d{1,4}(?:\\.\\d+)?)$"_s);
    const QRegularExpressionMatch match = form.match(text);
    // Without a match the captured texts are empty and become 0, so the check below also catches a
    // wrong form. "480x800@160" gives 480 by 800 at 160 dpi.
    const QSize size(match.captured(1).toInt(), match.captured(2).toInt());
    const double dpi = match.captured(3).toDouble();
    if (size.isEmpty() || std::max(size.width(), size.height()) > largestScreen || dpi <= 0)
        throw Error(u"it takes WIDTHxHEIGHT@DPI, such as 480x800@160"_s);
    options.screen = size;
    options.dpi = dpi;
}

void takeNow(Options& options, const QString& text)
{
    const QDateTime time = QDateTime::fromString(text, Qt::ISODateWithMs);
    if (!time.isValid())
        throw Error(u"it takes a time such as 2024-03-14T09:30:00"_s);
    // A time with an offset is converted: 09:30 with "Z" becomes 10:30 on a machine one hour ahead
    // of UTC.
    options.now = time.toLocalTime();
}

void takeSeed(Options& options, const QString& text)
{
    bool valid = false;
    options.seed = text.toULongLong(&valid);
    // A sign, a fraction or an empty text ends here, and so does a number beyond 64 bits.
    if (!valid)
        throw Error(u"it takes a whole number"_s);
}

void takeDocument(Options& options, const QString& text)
{
    if (text.isEmpty())
        throw Error(u"it takes a file or a folder"_s);
    options.document = text;
}

void takeResources(Options& options, const QString& text)
{
    // The empty text needs its own check, because QDir takes it for the current folder, which
    // exists.
    if (text.isEmpty() || !QDir(text).exists())
        throw Error(u"it takes a folder"_s);
    options.resources = text;
}

// A row of the table. An empty value marks a switch, and parse then neither accepts "=" nor takes
// the next argument.
struct Option {
    QString name;
    QString value; // what it takes, for the help; empty: nothing
    QString help;
    void (*take)(Options&, const QString&);
    std::optional<Program> program {}; // the one that has it; drive has all

    // A row without a program is for all. "--page" is for the viewer and drive, "--seed" for drive
    // alone.
    bool isFor(Program asking) const { return !program || asking == program || asking == Program::Drive; }
};

const QList<Option>& allOptions()
{
    // The order here is the order of the help.
    static const QList<Option> all {
        { u"--service"_s, u"URL"_s, u"the address of the device service"_s, takeService },
        { u"--set"_s, u"NAME=VALUE"_s, u"one of the settings that README.md lists"_s, takeSetting },
        { u"--storage"_s, u"DIR"_s, u"the folder that holds everything the application stores"_s, takeStorage },
        { u"--screen"_s, u"WIDTHxHEIGHT@DPI"_s, u"the device's screen, such as 480x800@160; the window takes that size"_s, takeScreen },
        { u"--os"_s, u"TEXT"_s, u"the operating system's description that the application reads"_s,
            [](Options& options, const QString& text) { options.system = text; } },
        { u"--page"_s, u"NAME"_s, u"opens a page of the gallery instead of the application"_s,
            [](Options& options, const QString& text) { options.page = text; }, Program::Viewer },
        { u"--open"_s, u"PATH"_s, u"shows a presentation: a zipped package, its folder or a bare content.xml"_s, takeDocument, Program::Viewer },
        { u"--edit"_s, {}, u"lets its elements be edited and saved"_s, [](Options& options, const QString&) { options.edit = true; },
            Program::Viewer },
        { u"--resources"_s, u"DIR"_s, u"a folder that is laid over the engine's own resources"_s, takeResources, Program::Viewer },
        { u"--now"_s, u"TIME"_s, u"the time at the start, such as 2024-03-14T09:30:00; local without an offset"_s, takeNow, Program::Drive },
        { u"--seed"_s, u"N"_s, u"where the random numbers begin"_s, takeSeed, Program::Drive },
    };
    return all;
}

} // namespace

QString Options::programName(Program program)
{
    return program == Program::Drive ? u"drive"_s : program == Program::Viewer ? u"viewer"_s : u"rillex"_s;
}

// Goes from left to right, so an option given twice keeps its last value. An option of another
// program is reported like an unknown one.
Options Options::parse(const QStringList& arguments, Program program)
{
    Options options;
    for (auto argument = arguments.cbegin(); argument != arguments.cend(); ++argument) {
        // Returns at once: a mistake before it still throws, one behind it goes unnoticed.
        if (*argument == u"--help" || *argument == u"-h") {
            options.help = true;
            return options;
        }
        // Both "--page text" and "--page=text"
        const QString name = argument->section(u'=', 0, 0);
        const auto option = std::find_if(
            allOptions().cbegin(), allOptions().cend(), [&](const Option& known) { return known.name == name && known.isFor(program); });
        if (option == allOptions().cend())
            throw Error(u"There is no option \"%1\"; --help lists them"_s.arg(name));
        const bool joined = argument->contains(u'=');
        if (joined && option->value.isEmpty())
            throw Error(u"%1 takes nothing"_s.arg(name));
        // The order of the tests matters: the iterator moves on only when a value must follow, and
        // is compared with the end before anything reads it. The next argument is taken whatever
        // it looks like, so "--page --edit" asks for a page called "--edit".
        if (!joined && !option->value.isEmpty() && ++argument == arguments.cend())
            throw Error(u"%1 needs %2 behind it"_s.arg(name, option->value));
        // For a switch this is the option's own name, which its function ignores.
        const QString value = joined ? argument->section(u'=', 1) : *argument;
        try {
            option->take(options, value);
        } catch (const Error& error) {
            // Makes, for instance: --seed can't be "x": it takes a whole number. All three texts
            // go in with one call of arg, so a "%1" within the value stays as typed.
            throw Error(u"%1 can't be \"%2\": %3"_s.arg(name, value, error.message()));
        }
    }
    return options;
}

QString Options::helpText(Program program)
{
    QString text = u"Usage: %1 [OPTION...]\n\n"_s.arg(programName(program));
    // Pads to 28 characters but never cuts; a longer option would push its meaning to the right.
    const auto addLine = [&text](const QString& option, const QString& meaning) { text += u"  "_s + option.leftJustified(28) + meaning + u'\n'; };
    for (const Option& option : allOptions()) {
        if (option.isFor(program))
            addLine(option.name + u' ' + option.value, option.help);
    }
    addLine(u"--help"_s, u"shows this"_s);
    return text;
}

// Returns only when the program should run. Help goes to stdout with exit code 0, a mistake to
// stderr with 2, so scripts can tell them apart.
Options Options::ofCommandLine(int argc, char** argv, Program program)
{
    try {
        const Options options = parse(QStringList(argv + 1, argv + argc), program);
        if (!options.help)
            return options;
        std::fputs(qUtf8Printable(helpText(program)), stdout);
        std::exit(0);
    } catch (const Error& error) {
        std::fprintf(stderr, "%s: %s\n", qUtf8Printable(programName(program)), error.what());
        std::exit(2);
    }
}

Device Options::appliedTo(const Device& device) const
{
    Device result = device;
    // The dpi counts only together with a screen, because its default of 160 would otherwise
    // replace the device's own.
    if (screen) {
        result.screen = *screen;
        result.dpi = dpi;
    }
    if (!system.isEmpty())
        result.system = system;
    return result;
}

void Options::overrideSettings() const
{
    // The hash has no order, but it holds a name only once, so the order can't change the outcome.
    for (auto setting = settings.cbegin(); setting != settings.cend(); ++setting)
        overrideSetting(setting.key(), setting.value());
}

Storage Options::places() const
{
    return storage.isEmpty() ? Storage::ofThisMachine() : Storage::below(Folder(storage));
}

} // namespace rillex
