/*
 * Draws the slides of a document into numbered PNG files and one contact sheet. writeSlides()
 * steps through the slides and hands each picture to a SlideWriter, whose tasks encode, save and
 * shrink it while the next slide is drawn; the thumbnails then make up the sheet. main() sets up
 * scratch storage and the resources before the document is opened. It returns 0 if all slides
 * could be drawn, 1 if one failed or an Error ended the run, and 2 for wrong arguments.
 */
#include "runtime/asset/resource_set.h"
#include "runtime/display/bitmap.h"
#include "runtime/display/renderer.h"
#include "runtime/host/heap.h"
#include "runtime/host/options.h"
#include "runtime/paint/image_memory.h"
#include "runtime/paint/png.h"
#include "viewer/controls/looks.h"
#include "viewer/rehearsal.h"

#include <QDir>
#include <QGuiApplication>
#include <QTemporaryDir>
#include <QThread>

#include <cstdio>
#include <deque>
#include <future>

using namespace rillex;
using namespace rillex::viewer;

namespace {

constexpr int thumbnailWidth = 400;
constexpr int gap = 16;
constexpr int captionHeight = 24;
constexpr auto usage = "Usage: slides2png DOC DIR [WIDTH] [--resources DIR]\n"
                       "Writes each slide at rest as slide-NN.png, and all of them as sheet.png.\n"
                       "The resources are a folder that is laid over the engine's own.\n";

void write(const Folder& folder, const QString& name, const QImage& picture)
{
    if (!folder.write(name, encodePng(picture)))
        throw Error(u"can't write %1 into %2"_s.arg(name, folder.path()));
}

QImage contactSheet(const QList<QImage>& thumbnails)
{
    const int count = int(thumbnails.size());
    // About as many columns as rows, but five at most: 7 thumbnails get 3 columns and, rounded up,
    // (7 + 2) / 3 = 3 rows; 30 get 5 columns, not 6.
    const int columns = std::clamp(int(std::ceil(std::sqrt(count))), 1, 5);
    // The first thumbnail sets the size of the cells, so the list must not be empty. writeSlides()
    // sees to that by refusing a document without slides.
    const QSize cell = thumbnails.first().size() + QSize(gap, gap + captionHeight);
    const auto sheet = make<Sprite>();
    for (int index = 0; index < count; ++index) {
        const QPoint corner(gap + index % columns * cell.width(), gap + index / columns * cell.height());
        sheet->addChild(make<Bitmap>(thumbnails[index]))->move(corner.x(), corner.y());
        sheet->addChild(looks::label(QString::number(index + 1), 14))->move(corner.x(), corner.y() + thumbnails[index].height() + 2);
    }
    const QSize size(columns * cell.width() + gap, (count + columns - 1) / columns * cell.height() + gap / 2);
    QImage picture = newImage(size, QImage::Format_ARGB32_Premultiplied);
    picture.fill(QColor(looks::hover));
    drawInto(picture, *sheet);
    return picture;
}

// Packing a picture takes longer than drawing its slide, so threads do it meanwhile.
class SlideWriter {
public:
    explicit SlideWriter(const Folder& folder) : _folder(folder) {}

    void add(const QString& name, const QImage& stage)
    {
        // Waits for the oldest tasks before starting another, so that no more than the ideal
        // thread count plus one are held, each with a full picture in memory.
        keepAtMost(QThread::idealThreadCount());
        // Copies the pixels themselves. A plain QImage copy would share them with the stage's
        // picture while the task is still reading. Copying in one run needs both images to have
        // the same bytes per line.
        QImage picture = newImage(stage.size(), stage.format());
        std::copy_n(stage.constBits(), stage.sizeInBytes(), picture.bits());
        _underWay.push_back(std::async(std::launch::async, [folder = _folder, name, picture] {
            write(folder, name, picture);
            return picture.scaledToWidth(thumbnailWidth, Qt::SmoothTransformation);
        }));
    }

    void finish()
    {
        // The sheet needs the thumbnails of all tasks, so none may be left under way.
        keepAtMost(0);
        write(_folder, u"sheet.png"_s, contactSheet(_thumbnails));
    }

private:
    void keepAtMost(size_t count)
    {
        // Taking results from the front keeps the thumbnails in slide order, whichever task ends
        // first. get() also rethrows here what write() threw in the task.
        for (; _underWay.size() > count; _underWay.pop_front())
            _thumbnails.append(_underWay.front().get());
    }

    const Folder _folder;
    // A future from std::async waits for its task when destroyed, so no task outlives the writer
    // even if an Error ends the run early.
    std::deque<std::future<QImage>> _underWay;
    QList<QImage> _thumbnails;
};

// False when a slide could not be drawn; the others are written all the same.
bool writeSlides(const QString& document, const Folder& folder, int width)
{
    HeadlessStage headless({ .now = QDateTime::currentDateTime() });
    const auto rehearsal
        = make<Rehearsal>(headless, *Viewer::open(headless.stage(), make<PackageStore>(document), { .audience = Viewer::Audience::Script }));
    rehearsal->fitStage(width);
    if (rehearsal->slideCount() == 0)
        throw Error(document + u": it has no slides"_s);

    bool isWhole = true;
    SlideWriter writer(folder);
    // At least two digits, and more if the count needs them: 120 slides begin with slide-001.png,
    // so the files sort in slide order.
    const int digits = std::max(2, int(QString::number(rehearsal->slideCount()).size()));
    for (int position = 0; position < rehearsal->slideCount(); ++position) {
        try {
            rehearsal->showSlide(position);
            rehearsal->runFor(100);
        } catch (const Error& error) {
            std::fprintf(stderr, "slides2png: %s\n", error.what());
            isWhole = false;
        }
        // Done for a failed slide as well, so that file numbers and places on the sheet still
        // match the slide numbers.
        writer.add(u"slide-%1.png"_s.arg(position + 1, digits, 10, QChar(u'0')), headless.picture());
    }
    writer.finish();
    return isWhole;
}

// As the viewer reads them, anywhere among the arguments
QString takeResources(QStringList& arguments)
{
    const auto found = std::ranges::find_if(arguments, [](const QString& argument) { return argument.section(u'=', 0, 0) == u"--resources"; });
    if (found == arguments.end())
        return {};
    // "--resources=DIR" is one argument and "--resources DIR" two. If the option comes last
    // without a folder, it goes to parse() alone.
    const auto end = found->contains(u'=') || found + 1 == arguments.end() ? found + 1 : found + 2;
    const Options options = Options::parse(QStringList(found, end), Program::Viewer);
    // Taken out so that main() can count what is left by position. The erase makes found and end
    // invalid, so parse() had to get its copy before.
    arguments.erase(found, end);
    return options.resources;
}

} // namespace

int main(int argc, char** argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    tuneHeap();
    QGuiApplication application(argc, argv);
    QStringList arguments = application.arguments().mid(1);
    // Deletes its folder when destroyed, so it has to live as long as the storage set on the next
    // line is in use.
    const QTemporaryDir scratch;
    Storage::setCurrent(Storage::below(Folder(scratch.path())));
    try {
        layOverResources(takeResources(arguments));
        const bool wantsHelp = arguments.contains(u"--help"_s);
        // A missing width gives 0, which is passed on to fitStage(); 0 or less is refused only
        // when a width was given.
        const int width = arguments.value(2).toInt();
        if (wantsHelp || arguments.size() < 2 || arguments.size() > 3 || (arguments.size() == 3 && width <= 0)) {
            std::fputs(usage, wantsHelp ? stdout : stderr);
            return wantsHelp ? 0 : 2;
        }
        return writeSlides(arguments[0], Folder(QDir(arguments[1]).absolutePath()), width) ? 0 : 1;
    } catch (const Error& error) {
        std::fprintf(stderr, "slides2png: %s\n", error.what());
        return 1;
    }
}
