/*
 * Joins the targets to libFuzzer. LLVMFuzzerInitialize() creates the Qt application and the Round,
 * which picks the target, moves storage into a scratch folder, writes the seeds and replaces
 * libFuzzer's arguments. After that inputs go to the target's read function, and
 * LLVMFuzzerCustomMutator() makes new ones. Both use the Round through current, so initialization
 * has to come first.
 */
#include "seeds.h"
#include "target.h"

#include "faults/mutator.h"
#include "runtime/object/log.h"
#include "runtime/storage/storage.h"

#include <QFileInfo>
#include <QGuiApplication>
#include <QTemporaryDir>

#include <cstdio>

// libFuzzer has the main(), and calls the functions at the end of this file.

namespace rillex::fuzz {

// Aborts instead of throwing, so that no catch around the call can swallow a finding and libFuzzer
// keeps the input.
void expect(bool holds, const char* what)
{
    if (holds)
        return;
    std::fprintf(stderr, "ERROR: it does not hold that %s\n", what);
    std::abort();
}

namespace {

const Target* const targets[] = { &xmlTarget, &jsonTarget, &formulaTarget, &svgTarget, &libraryTarget, &fxgTarget, &packageTarget, &repliesTarget };

const Target& targetNamed(const QByteArray& name)
{
    for (const Target* target : targets) {
        if (name == target->name)
            return *target;
    }
    std::fputs("Usage: fuzz TARGET [-max_total_time=SECONDS] [-runs=N] [-seed=N] [further options of libFuzzer]\n"
               "       fuzz TARGET FILE...    reads findings again; RILLEX_TRACE=1 shows the log\nTargets:",
        stderr);
    for (const Target* target : targets)
        std::fprintf(stderr, " %s", target->name);
    std::fputs("\n", stderr);
    std::exit(2);
}

// Lives until the process ends.
struct Round {
    Round(int count, char** words) : target(targetNamed(count > 1 ? words[1] : ""))
    {
        Storage::setCurrent(Storage::below(Folder(scratch.filePath(u"storage"_s))));
        if (!qEnvironmentVariableIsSet("RILLEX_TRACE"))
            setLogSink([](const QString&) {});

        // Leaks are looked for once, at the end: caches make it seem after every input that there were some.
        options = { words[0], "-max_len=" + QByteArray::number(longestInput), "-len_control=0", "-timeout=60", "-malloc_limit_mb=1024",
            "-detect_leaks=0", "-artifact_prefix=" + QByteArray(target.name) + '-' };
        // Words from the command line follow the defaults, and libFuzzer lets the later of two
        // equal options win.
        for (int index = 2; index < count; ++index)
            options.append(words[index]);
        // If the last word is a file, findings are being read again and no corpus is needed.
        if (!QFileInfo(QString::fromLocal8Bit(words[count - 1])).isFile())
            options.append(sow().path().toLocal8Bit());
        // These pointers lead into the strings of options, so this comes last: options must not
        // change afterwards.
        for (QByteArray& option : options)
            arguments.append(option.data());
    }

    Folder sow()
    {
        const Folder corpus(scratch.filePath(u"corpus"_s));
        int count = 0;
        for (const QByteArray& seed : target.seeds()) {
            // Seeds that are too long stay out of the corpus but still lend their attributes
            // below.
            if (seed.size() <= longestInput)
                corpus.writeScratch(QString::number(++count), seed);
            if (target.input == Target::Input::Xml)
                samples.append(tryParseXml(QString::fromUtf8(seed)));
        }
        expect(count > 0, "the target has seeds");
        return corpus;
    }

    const Target& target;
    QTemporaryDir scratch;
    XmlList samples; // they lend attributes
    QByteArrayList options;
    QList<char*> arguments;
};

Round* current = nullptr;

} // namespace
} // namespace rillex::fuzz

using namespace rillex;
using namespace rillex::fuzz;

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t largest);

extern "C" int LLVMFuzzerInitialize(int* argc, char*** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    // Qt is shown the program's name alone, not libFuzzer's options. Static, because
    // QGuiApplication keeps a reference to the count.
    static int wordsForQt = 1;
    [[maybe_unused]] static auto* application = new QGuiApplication(wordsForQt, *argv); // libFuzzer ends by exit(), too late for Qt's farewell
    static Round round(*argc, *argv);
    current = &round;
    *argc = int(round.arguments.size());
    *argv = round.arguments.data();
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    current->target.read(QByteArray(reinterpret_cast<const char*>(data), qsizetype(size)));
    return 0;
}

extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t largest, unsigned seed)
{
    // One seed in four goes to the mutator of bytes, which can also break the XML: 8 does, 9 works
    // on the tree.
    const bool asTree = !current->samples.isEmpty() && seed % 4 != 0;
    const Xml root = asTree ? tryParseXml(QString::fromUtf8(QByteArrayView(data, qsizetype(size)))) : Xml();
    if (root) {
        // The wrapper gives the root a parent, by which the Mutator recognizes it and empties it
        // instead of removing it. The output is written from the root, without the wrapper.
        Xml document = Xml::element(u"document"_s);
        document.append(root);
        faults::Mutator(document, current->samples.at(seed % current->samples.size()), seed).mutate(1);
        // Nothing is written to data until the result fits, so libFuzzer's own mutation below
        // still finds the input unchanged.
        if (const QByteArray text = root.toString().toUtf8(); size_t(text.size()) <= largest)
            return size_t(std::ranges::copy(text, data).out - data);
    }
    return LLVMFuzzerMutate(data, size, largest);
}

extern "C" const char* __ubsan_default_options()
{
    return "print_stacktrace=1";
}
