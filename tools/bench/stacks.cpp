/*
 * Measures image and text stacks on a stage of 1920 x 1080: the start of their animation, its
 * slowest frame, a jump between items and long texts. Shown builds a stack of ten items and visits
 * each one before anything is timed, so the figures leave out the first visits.
 */
#include "benchmark.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/headless_stage.h"
#include "stacks/model/stack_data.h"
#include "stacks/stack_engine.h"
#include "stacks/view/stack.h"

#include <QElapsedTimer>

using namespace rillex;
using namespace rillex::stacks;

namespace {

// A stack that has shown each of its ten items once.
template <typename Kind>
struct Shown {
    Shown(const StackFamily& family, const QString& name, const QString& text = u"The upper lake"_s, int size = 32)
    {
        useResourceSet();
        const Xml design = readResourceXml(family.resources + u"/xml/"_s + name + u".xml"_s);
        for (int item = 0; item < 10; ++item) {
            Xml caption = addEntry(design, design, textList);
            caption.setAttribute(PROP_TEXT, text);
            caption.setAttribute(u"fontSize"_s, size);
            // Addresses are compared, so the family has to be the very object that images()
            // returns; a copy would get no pictures.
            if (&family == &StackFamily::images())
                addEntry(design, design, pictureList).setAttribute(PROP_IMAGE_PATH, cachedPicture(item));
        }
        stack->themeName = u"mltHighlightWhitebgBlue"_s;
        stack->setData(design);
        // 768 units of height become the 1080 pixels of the stage.
        stack->setScale(1080.0 / 768);
        stack->drawStack();
        for (int load = 0; load < 3; ++load) {
            headless.settle();
            headless.advance(50);
        }
        // Positions count from 1, and the stack is left at the tenth.
        for (int position = 1; position <= 10; ++position)
            stack->goToSequence(position);
    }

    static QString cachedPicture(int number)
    {
        // The number serves as path, and the shared model keeps the picture for later stacks, so
        // each is created once. At 4 bytes a pixel one takes 48 MB. Hues lie 36 degrees apart:
        // picture 3 has 108.
        const QString path = QString::number(number);
        if (!ImageStackModel::instance().arrAllImages.has(path)) {
            QImage picture(4000, 3000, QImage::Format_RGB32);
            picture.fill(QColor::fromHsv(number * 36, 120, 220));
            ImageStackModel::instance().storeImage(path, picture);
        }
        return path;
    }

    void play()
    {
        stack->playAnimation();
        headless.advance(1);
    }

    HeadlessStage headless { { .size = { 1920, 1080 } } };
    Kind* stack = headless->addChild(make<Kind>());
};

} // namespace

double stackStart()
{
    Shown<ImageStack> shown(StackFamily::images(), u"ImageStack1"_s);
    return duration([&] { shown.play(); });
}

double stackFrame()
{
    constexpr int frames = 18;
    Shown<ImageStack> shown(StackFamily::images(), u"ImageStack2"_s);
    // Ten items of 18 frames, 600 ms each at 30 frames a second. The high start value gives way to
    // the first measured time.
    QList<double> times(10 * frames, 1e9);
    for (int run = 0; run < 3; ++run) { // the best of three for each frame: the machine has other work too
        shown.play();
        for (int frame = 0; frame < times.size(); ++frame) {
            QElapsedTimer timer;
            timer.start();
            // play() has already started the first item, so the next ones follow at frames 18, 36
            // and so on up to 162.
            if (frame > 0 && frame % frames == 0)
                shown.stack->gotoAnimateNext();
            shown.headless.advance(1000.0 / 30);
            shown.headless.picture();
            times[frame] = std::min(times[frame], timer.nsecsElapsed() / 1e6);
        }
    }
    // The slowest of the best times: a frame that took 12, 9 and 15 ms counts as 9.
    return *std::max_element(times.cbegin(), times.cend());
}

double stackJump()
{
    Shown<ImageStack> shown(StackFamily::images(), u"ImageStack1"_s);
    // Going back to 1 is untimed, so that each timed jump crosses from the first item to the last.
    return duration([&] { shown.stack->goToSequence(10); }, 15, [&] { shown.stack->goToSequence(1); });
}

double stackText()
{
    // Five repetitions make 205 characters, cut to 200.
    Shown<TextStack> shown(StackFamily::texts(), u"TextStack1"_s, u"Water the garden after sunset, and less. "_s.repeated(5).left(200), 100);
    return duration([&] { shown.play(); });
}
