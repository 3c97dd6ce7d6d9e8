/*
 * Draws five FXG files from the program's resources, each on a card that is as high as the file's
 * own viewHeight.
 */
#include "fxg/fxg_renderer.h"
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "runtime/storage/folder.h"

namespace rillex::gallery {

// Serves both to read the files and as the renderer's root for pictures.
static const QString root = u":/gallery"_s;

static void showArtwork(Sheet& sheet, const QString& caption, const QString& file)
{
    const auto renderer = make<fxg::FXGRenderer>();
    renderer->setPictureRoot(root);
    // A file that can't be read counts as empty data, so the call goes on without an error from
    // here.
    const Xml artwork = parseXml(Folder(root).read(file).value_or(QByteArray()));
    renderer->renderElement(artwork, sheet.addCard(caption, 2, artwork.number(u"viewHeight"_s)));
}

void fillArtworkPage(Stage& stage)
{
    Sheet* sheet = Sheet::open(stage, u"Artwork"_s);
    showArtwork(*sheet, u"A picture of many parts"_s, u"tank.fxg"_s);
    showArtwork(*sheet, u"Filters"_s, u"filters.fxg"_s);
    showArtwork(*sheet, u"Fills"_s, u"fills.fxg"_s);
    showArtwork(*sheet, u"Texts and pictures"_s, u"text.fxg"_s);
    showArtwork(*sheet, u"Lines"_s, u"lines.fxg"_s);
}

} // namespace rillex::gallery
