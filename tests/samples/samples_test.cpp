// Plays each folder of samples/ from its first step to its last, and back.
#include "presentation/slide/slide_element.h"
#include "printers.h"
#include "runtime/display/clip.h"
#include "runtime/object/log.h"
#include "runtime/time/frames.h"
#include "viewer/rehearsal.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

using namespace rillex;
using namespace rillex::viewer;

namespace {

// Tells whether something in this part of the display may go on asking for frames by design: a
// playing clip, a video or an animated GIF background. It searches down through the children and
// skips hidden ones with all that lies below them.
bool loops(const DisplayObject& object)
{
    const auto* clip = as<Clip>(&object);
    const auto* host = as<presentation::SlideElement>(&object);
    if ((clip && clip->isPlaying()) || (host && (host->type() == u"pvideo" || (host->background() && host->background()->isGif))))
        return true;
    const auto* parent = as<Sprite>(&object);
    return parent
        && std::any_of(parent->children().cbegin(), parent->children().cend(), [](const auto& child) { return child->isVisible() && loops(*child); });
}

std::vector<std::string> samples()
{
    std::vector<std::string> names;
    for (const QString& name : QString::fromUtf8(RILLEX_SAMPLES).split(u',', Qt::SkipEmptyParts))
        names.push_back(name.toStdString());
    return names;
}

// Runs once for each sample folder, which the test parameter names.
class Sample : public testing::TestWithParam<std::string> {
protected:
    Sample()
    {
        Storage::setCurrent(Storage::below(Folder(_storage.path())));
        setLogSink([this](const QString& line) { _logged.append(line); });
        const auto store = make<PackageStore>(QString::fromStdString(RILLEX_SAMPLES_FOLDER "/" + GetParam()));
        rehearsal = make<Rehearsal>(_headless, *Viewer::open(_headless.stage(), store, { .audience = Viewer::Audience::Script }));
        rehearsal->fitStage(128); // painting takes most of the time
    }

    // The sink is shared by the whole program and points into this fixture, so it is cleared
    // before _logged is destroyed.
    ~Sample() override { setLogSink({}); }

    void play(int position, Direction direction)
    {
        SCOPED_TRACE("slide " + std::to_string(position + 1) + (direction == Direction::On ? "" : ", from behind"));
        // An error is recorded as a failure of this slide instead of ending the test, so the
        // remaining slides are still played.
        try {
            rehearsal->playSlide(position, direction);
            if (direction == Direction::On)
                expectRest();
        } catch (const Error& error) {
            ADD_FAILURE() << error.what();
        }
        // Takes the lines and leaves the log empty, so each slide answers only for what it logged
        // itself.
        EXPECT_EQ(std::exchange(_logged, {}).join(u'\n'), QString());
    }

    Ref<Rehearsal> rehearsal;

private:
    void expectRest()
    {
        // By now only something that loops may still ask for frames.
        rehearsal->runFor(3000); // nobody waits for borders and the like
        EXPECT_TRUE(!Frames::isRequested() || loops(*rehearsal->show().frame())) << "it asks for frames while it rests";
    }

    QTemporaryDir _storage;
    HeadlessStage _headless;
    QStringList _logged;
};

} // namespace

TEST_P(Sample, Plays)
{
    // Without slides both loops would pass with nothing played.
    ASSERT_GT(rehearsal->slideCount(), 0);
    for (int position = 0; position < rehearsal->slideCount(); ++position)
        play(position, Direction::On);
    for (int position = rehearsal->slideCount() - 1; position >= 0; --position)
        play(position, Direction::Back);
    // The rehearsal uses _headless but is declared before it, so it would otherwise be destroyed
    // after it. Letting go here gives the right order.
    rehearsal = nullptr;
}

// GoogleTest allows no hyphens in test names, so diagram-playback becomes diagram_playback.
INSTANTIATE_TEST_SUITE_P(Samples, Sample, testing::ValuesIn(samples()),
    [](const auto& sample) { return QString::fromStdString(sample.param).replace(u'-', u'_').toStdString(); });
