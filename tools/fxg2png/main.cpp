/*
 * Draws an FXG file into a PNG at a chosen scale. pictureOf() parses the file, renders it into a
 * sprite, waits for its pictures, and only then measures and paints. main() checks the arguments,
 * saves the result, and turns an Error into a message and exit code 1; wrong arguments give 2.
 */
#include "fxg/elements/containers.h"
#include "fxg/fxg_renderer.h"
#include "runtime/display/renderer.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/error.h"
#include "runtime/paint/png.h"
#include "runtime/time/frames.h"

#include <QFile>
#include <QFileInfo>
#include <QGuiApplication>

#include <cstdio>

using namespace rillex;

namespace {

QByteArray read(const QString& path)
{
    QFile file(path);
    if (!file.open(QFile::ReadOnly))
        throw Error(u"%1: %2"_s.arg(path, file.errorString()));
    return file.readAll();
}

// A stage shows filters at the same length in pixels however large an object is; here they grow with the drawing.
void growFilters(DisplayObject& object, double scale)
{
    QList<Filter> filters = object.filters();
    for (Filter& filter : filters) {
        std::visit(
            [scale](auto& kind) {
                // The kinds of filter differ in their fields, so this is decided for each type at
                // compile time; a kind without these fields stays as it is.
                if constexpr (requires { kind.blurX; }) {
                    kind.blurX *= scale;
                    kind.blurY *= scale;
                }
                if constexpr (requires { kind.distance; })
                    kind.distance *= scale;
            },
            filter);
    }
    // The loop changed a copy of the list, so the object has to be given it back.
    object.setFilters(filters);
    if (const auto* parent = as<Sprite>(&object)) {
        for (const Ref<DisplayObject>& child : parent->children())
            growFilters(*child, scale);
    }
}

QImage pictureOf(const QString& path, double scale)
{
    const auto renderer = make<fxg::FXGRenderer>();
    renderer->setPictureRoot(QFileInfo(path).absolutePath());
    const auto host = make<Sprite>();
    const Xml document = parseXml(read(path));
    const Xml inside = document.descendant(u"Graphic"_s);
    // If the root is something else, the first Graphic inside it is drawn. Without one the root is
    // tried as it is, and the check of graphic() decides.
    renderer->renderElement(document.localName() != u"Graphic" && inside ? inside : document, host);
    if (!renderer->graphic())
        throw Error(u"%1 holds no artwork"_s.arg(path));
    Frames::runNow(); // asks for the pictures
    if (!HeadlessStage::settle())
        throw Error(u"The pictures of %1 take too long"_s.arg(path));
    Frames::runNow();

    const QSizeF view(renderer->graphic()->viewWidth, renderer->graphic()->viewHeight);
    // The view size counts only if both sides are above zero, else the bounds of what was drawn. A
    // view of 100.2 by 50 at scale 2 gives 200.4 by 100, and so 201 by 100 pixels.
    const QSizeF size = (view.width() > 0 && view.height() > 0 ? view : host->bounds().size()) * scale;
    constexpr double largest = 16384;
    // Put as a negation so that NaN, which fails each comparison, is refused too. It has to come
    // before the image is allocated.
    if (!(size.width() > 0 && size.height() > 0 && size.width() <= largest && size.height() <= largest))
        throw Error(u"%1 would be %2 by %3 pixels"_s.arg(path).arg(size.width()).arg(size.height()));
    QImage picture(int(std::ceil(size.width())), int(std::ceil(size.height())), QImage::Format_ARGB32_Premultiplied);
    // A new QImage starts with undefined pixels.
    picture.fill(0);
    growFilters(*host, scale);
    drawInto(picture, *host, QTransform::fromScale(scale, scale));
    return picture;
}

} // namespace

// Draws a file of vector artwork as a picture.
int main(int argc, char** argv)
{
    // Qt chooses its platform while the application object is constructed, so this must come
    // first. It lets the tool run without a display.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    const QStringList arguments = application.arguments();
    const double scale = arguments.size() > 3 ? toNumber(arguments.at(3)) : 1;
    if (arguments.size() < 3 || arguments.size() > 4 || !(scale > 0)) {
        std::fprintf(stderr, "usage: fxg2png FILE OUT.png [SCALE]\n");
        return 2;
    }
    try {
        const QByteArray png = encodePng(pictureOf(arguments.at(1), scale));
        QFile file(arguments.at(2));
        // QFile buffers what it is given, so a full disk may show only at flush().
        if (!file.open(QFile::WriteOnly) || file.write(png) != png.size() || !file.flush())
            throw Error(u"%1: %2"_s.arg(arguments.at(2), file.errorString()));
    } catch (const Error& error) {
        std::fprintf(stderr, "fxg2png: %s\n", error.what());
        return 1;
    }
    return 0;
}
