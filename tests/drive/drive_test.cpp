/*
 * Runs the drive program as a child process and checks its answers from outside. Commands go to
 * its standard input, one to a line, and each is answered by one line of JSON on standard output,
 * while failures to start are told on standard error and by the exit code. drive() sends all
 * commands at once and returns after the program has ended, so the tests match answers to commands
 * by position.
 */
#include "printers.h"
#include "runtime/object/json.h"

#include <QCoreApplication>
#include <QImage>
#include <QProcess>
#include <QTemporaryDir>

#include <gtest/gtest.h>

using namespace rillex;

namespace {

struct Session {
    // One for each line of output, in order. A line that isn't valid JSON leaves an empty Value,
    // so the answers behind it keep their index.
    QList<Value> answers;
    QString errors;
    int exitCode = -1;
};

Session drive(const QStringList& arguments, const QStringList& commands)
{
    QProcess process;
    // The program is expected in the same folder as the test binary.
    process.start(QCoreApplication::applicationDirPath() + u"/drive"_s, arguments);
    process.write(commands.join(u'\n').toUtf8());
    // Ends the input once everything is written. Without it, a session that sends no "quit" would
    // wait for more until the minute below is over.
    process.closeWriteChannel();
    EXPECT_TRUE(process.waitForFinished(60000));
    Session session { {}, QString::fromUtf8(process.readAllStandardError()), process.exitCode() };
    for (const QByteArray& line : process.readAllStandardOutput().split('\n')) {
        if (!line.isEmpty())
            session.answers.append(parseJson(QString::fromUtf8(line)).value_or(Value()));
    }
    return session;
}

// Finds the first text that reads exactly so; if there is none, the empty Value fails isObject().
Value textNamed(const Value& answer, const QString& text)
{
    for (qsizetype i = 0; i < answer[u"texts"_s].size(); ++i) {
        if (answer[u"texts"_s].at(i)[u"text"_s].toText() == text)
            return answer[u"texts"_s].at(i);
    }
    return {};
}

} // namespace

TEST(Drive, TriesThePageOfInput)
{
    const QTemporaryDir folder;
    const QString shot = folder.filePath(u"shot.png"_s);
    // Tapping a label puts the typing into its field, and Tab moves on to the next one, whose six
    // letters come back as six bullets. The "texts" behind "quit" is there to show that nothing is
    // read after it.
    const Session session = drive({ u"--page"_s, u"input"_s, u"--screen"_s, u"1100x800@160"_s },
        { u"tap Name"_s, u"tap As it is on the bill"_s, u"type Asha Räo"_s, u"key Tab"_s, u"type secret"_s, u"tap Click"_s, u"texts"_s,
            u"resize 900 700"_s, u"shot "_s + shot, u"tree"_s, u"quit"_s, u"texts"_s });
    EXPECT_EQ(session.exitCode, 0);
    ASSERT_EQ(session.answers.size(), 11); // none behind "quit"
    for (const Value& answer : session.answers)
        EXPECT_TRUE(answer[u"ok"_s].toFlag());

    // Answer 6 belongs to the first "texts", the seventh command.
    const Value texts = session.answers.at(6);
    EXPECT_TRUE(textNamed(texts, u"Asha Räo"_s).isObject());
    EXPECT_TRUE(textNamed(texts, u"••••••"_s).isObject());
    const Value clicked = textNamed(texts, u"Click: 1"_s);
    EXPECT_EQ(clicked[u"color"_s].toText(), u"#ffffff"_s);
    EXPECT_GT(clicked[u"w"_s].toNumber(), 30);
    // The shot was taken after the resize, so it has the new size and not the 1100 by 800 of the
    // start.
    EXPECT_EQ(QImage(shot).size(), QSize(900, 700));
    EXPECT_EQ(session.answers.at(9)[u"tree"_s][u"children"_s].at(0)[u"class"_s].toText(), u"gallery::Sheet"_s);
}

// A bad line must be answered with its error and must not end the session, so all of them go
// through one process.
TEST(Drive, AnswersEveryBadLineWithItsError)
{
    const std::pair<QString, QString> cases[] = {
        { u""_s, u"there is no command \"\""_s },
        { u"dance"_s, u"there is no command \"dance\""_s },
        { u"press 1"_s, u"usage: press X Y"_s },
        { u"press 1 two"_s, u"usage: press X Y"_s },
        { u"press 1 nan"_s, u"usage: press X Y"_s },
        { u"settle 1 2"_s, u"usage: settle [MS]"_s },
        { u"type"_s, u"usage: type TEXT"_s },
        { u"advance -1"_s, u"time only goes forward"_s },
        { u"resize 0 10"_s, u"a stage is 1 to 16384 pixels wide and high"_s },
        { u"key Nokey"_s, u"there is no key \"Nokey\""_s },
        { u"tap Nothing of the kind"_s, u"no visible text reads \"Nothing of the kind\""_s },
        { u"shot /no/such/folder/x.png"_s, u"can't write \"/no/such/folder/x.png\""_s },
    };
    QStringList lines;
    for (const auto& [line, error] : cases)
        lines += line;
    // The added line ends in a carriage return, as in input with Windows line ends, and must still
    // work. It also proves that the program goes on after twelve errors.
    const Session session = drive({ u"--page"_s, u"text"_s }, lines + QStringList(u"settle\r"_s)); // the end of the input quits
    EXPECT_EQ(session.exitCode, 0);
    ASSERT_EQ(session.answers.size(), lines.size() + 1);
    for (qsizetype i = 0; i < lines.size(); ++i) {
        EXPECT_FALSE(session.answers.at(i)[u"ok"_s].toFlag());
        EXPECT_EQ(session.answers.at(i)[u"error"_s].toText(), cases[i].second);
    }
    EXPECT_TRUE(session.answers.last()[u"ok"_s].toFlag());

    // An unknown page is refused at the start, before any command is read.
    const Session unknown = drive({ u"--page"_s, u"nowhere"_s }, {});
    EXPECT_NE(unknown.exitCode, 0);
    EXPECT_TRUE(unknown.errors.contains(u"There is no page \"nowhere\""_s));
}

TEST(Drive, WorksADocument)
{
    const QTemporaryDir folder;
    QFile content(folder.filePath(u"content.xml"_s));
    ASSERT_TRUE(content.open(QIODevice::WriteOnly));
    content.write("<slides slidewidth='800' slideheight='450'><slide/><slide id='b'><titletext fontSize='40'>Second</titletext></slide></slides>");
    // Closing writes the buffered text to disk, which must happen before the other process opens
    // the file.
    content.close();
    const Session session = drive({ u"--open"_s, folder.path() },
        { u"slides"_s, u"slide 3"_s, u"slide 2"_s, u"advance 2000"_s, u"events"_s, u"play"_s, u"advance 2000"_s, u"events"_s, u"next"_s,
            u"document"_s, u"tree"_s });
    // The checks below use fixed positions, so the number of answers is asserted first. Slides
    // count from 1: of the two, "slide 3" is refused and "slide 2" opens the one that reads
    // Second.
    ASSERT_EQ(session.answers.size(), 11);
    EXPECT_EQ(session.answers[0][u"count"_s].toInteger(), 2);
    EXPECT_FALSE(session.answers[1][u"ok"_s].toFlag());
    EXPECT_FALSE(toJson(session.answers[4]).contains(u"textAnimationComplete")); // nothing plays by itself
    // Exactly one event, because the "events" before "play" already took the earlier ones.
    EXPECT_EQ(toJson(session.answers[7][u"events"_s]), u"[\"textAnimationComplete\"]"_s);
    // The second slide is the last and its text has finished, so "next" finds nothing more to
    // play.
    EXPECT_TRUE(session.answers[8][u"done"_s].toFlag());
    EXPECT_TRUE(session.answers[9][u"xml"_s].toText().contains(u">Second<"));
    EXPECT_EQ(session.answers[10][u"tree"_s][u"h"_s].toInteger(), 450);

    const Session absent = drive({ u"--open"_s, folder.filePath(u"absent"_s) }, {});
    EXPECT_GT(absent.exitCode, 0);
    EXPECT_TRUE(absent.errors.contains(u"absent: there is no such file"));
}
