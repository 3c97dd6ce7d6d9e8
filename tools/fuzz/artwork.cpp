/*
 * Reads inputs as SVG, as FXG or as an artwork library and draws the result on a small headless
 * stage. The three targets at the end pair a name with the seeds and the function that reads an
 * input. The FXG and library readers return early when an input can't be parsed, as that is no
 * finding; a broken expectation is. The three share paint(), which draws before and after scaling.
 */
#include "seeds.h"
#include "target.h"

#include "fxg/fxg_renderer.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/asset/svg.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/attempt.h"
#include "runtime/time/clock.h"

namespace rillex::fuzz {

namespace {

const HeadlessStage::Setup smallStage { .size = { 96, 96 } };

// As it is, and then fitted into the stage, as its users do.
void paint(HeadlessStage& headless, DisplayObject& artwork)
{
    headless.picture();
    headless.move(20, 20);
    // Without this check a width of zero, infinity or NaN would give a useless scale. Artwork 48
    // wide on a stage of 96 gets scale 2.
    if (const double width = artwork.width(); width > 0 && std::isfinite(width))
        artwork.setScale(headless->width() / width);
    headless.picture();
}

void readSvg(const QByteArray& input)
{
    HeadlessStage headless(smallStage);
    paint(headless, *headless->addChild(SvgPicture(tryParseXml(QString::fromUtf8(input))).instance()));
}

void readFxg(const QByteArray& input)
{
    const Xml artwork = tryParseXml(QString::fromUtf8(input));
    if (!artwork)
        return;
    HeadlessStage headless(smallStage);
    Sprite* host = headless->addChild(make<Sprite>());
    const auto renderer = make<fxg::FXGRenderer>();
    int reports = 0;
    renderer->addEventListener(fxg::FXGRenderer::EVENT_DRAW_COMPLETE, [&reports](Event&) { ++reports; });
    renderer->setPictureRoot(repository().pathOf(u"resources/gallery"_s));
    if (!attempt(u"rendering"_s, [&] { renderer->renderElement(artwork, host); }))
        return;
    headless.advance(frameMilliseconds);
    // Loads have to end before the reports are counted, since drawing may be completed by one of
    // them.
    expect(HeadlessStage::settle(60'000), "the loads end");
    paint(headless, *host);
    expect(reports == 1 || (reports == 0 && !renderer->graphic()), "artwork is reported drawn once");
}

QByteArrayList librarySeeds()
{
    QByteArrayList seeds;
    for (const QString& path : seedPaths(u"library.xml"_s)) {
        // Drops the last part of the path, leaving the folder: "a/b/library.xml" gives "a/b". Its
        // files are wrapped into one XML element, so that a library can be mutated as a tree;
        // libraryOf() zips them again.
        const Folder folder = repository().folder(path.section(u'/', 0, -2));
        const Xml files = Xml::element(u"files"_s);
        for (const QString& name : folder.files())
            appendFile(files, name, folder.read(name).value_or(QByteArray()));
        seeds.append(files.toString().toUtf8());
    }
    return seeds;
}

Ref<ArtworkLibrary> libraryOf(const QByteArray& input)
{
    try {
        // Unreadable XML or archives end as null; exceptions of other types pass through.
        return make<ArtworkLibrary>(zipSource(zipped(filesIn(parseXml(input)))));
    } catch (const Error&) {
        return nullptr;
    }
}

void readLibrary(const QByteArray& input)
{
    const Ref<ArtworkLibrary> library = libraryOf(input);
    if (!library)
        return;
    HeadlessStage headless(smallStage);
    Sprite* all = headless->addChild(make<Sprite>());
    QStringList names = library->names();
    // Sorted, so that the same names are created in the same order whenever an input is read
    // again.
    names.sort();
    for (const QString& name : std::as_const(names)) {
        if (auto* clip = as<Clip>(all->addChild(library->create(name))))
            clip->goToAndPlay(clip->totalFrames() - 1);
    }
    // Clips were started one short of their total number of frames, so a few frames suffice to
    // play them to their end.
    headless.advance(3 * frameMilliseconds);
    paint(headless, *all);
}

} // namespace

const Target svgTarget { "svg", Target::Input::Xml, [] { return seedFiles(u"*.svg"_s); }, readSvg };
const Target libraryTarget { "library", Target::Input::Xml, librarySeeds, readLibrary };
const Target fxgTarget { "fxg", Target::Input::Xml, [] { return seedFiles(u"*.fxg"_s); }, readFxg };

} // namespace rillex::fuzz
