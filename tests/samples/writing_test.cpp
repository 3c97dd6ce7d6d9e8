// The examples of docs/writing.md are lines of samples/writing, which is played like all samples.
#include "printers.h"
#include "runtime/storage/folder.h"

#include <gtest/gtest.h>

using namespace rillex;

TEST(Writing, ExamplesAreThoseOfTheSample)
{
    const Folder samples(QStringLiteral(RILLEX_SAMPLES_FOLDER));
    // Lines are trimmed because the page and the sample may indent the same example differently.
    const auto linesOf = [](const QByteArray& text) {
        QStringList lines;
        for (const QString& line : QString::fromUtf8(text).split(u'\n'))
            lines.append(line.trimmed());
        return lines;
    };
    const QStringList played = linesOf(samples.read(u"writing/content.xml"_s).value_or(QByteArray()));
    const QStringList page = linesOf(Folder(QStringLiteral(RILLEX_SAMPLES_FOLDER "/../docs")).read(u"writing.md"_s).value_or(QByteArray()));
    bool isExample = false;
    int examples = 0;
    for (const QString& line : page) {
        if (line.startsWith(u"```")) {
            // Each fence decides anew: only one marked xml opens an example, and a closing fence
            // or one for another language ends it.
            isExample = line == u"```xml";
            examples += isExample;
        } else if (isExample && !line.startsWith(u"<!--")) {
            EXPECT_TRUE(played.contains(line)) << qPrintable(line);
        }
    }
    // Fails when no example was found, for instance because the page could not be read, where the
    // loop would have compared nothing.
    EXPECT_GT(examples, 0);
}
