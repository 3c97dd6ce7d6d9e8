/*
 * Loads the pictures of an artwork and shows them fitted to their element. A new source only marks
 * the element; updateDisplayList() then starts the loading in the next frame, and the picture that
 * arrives asks for another update, which scales it.
 */
#include "fxg/elements/pictures.h"

#include "fxg/elements/containers.h"
#include "runtime/asset/asset_loader.h"
#include "runtime/display/bitmap.h"
#include "runtime/object/properties.h"
#include "runtime/paint/picture_fit.h"
#include "runtime/xml/author_log.h"

#include <QRegularExpression>
#include <QUrl>

namespace rillex::fxg {

void loadArtworkPicture(const FXGDisplayElement& element, const QString& path, const Callback<const QImage&>& loaded)
{
    if (path.isEmpty())
        return;
    // The element must already be inside its artwork here, or the path is loaded without the
    // artwork's root.
    const auto* graphic = element.ancestor<Graphic>();
    // Only the file's name goes into the log: "a/b/c.png?v=1" becomes "c.png".
    const auto arrived = [loaded, name = path.section(u'?', 0, 0).section(u'/', -1)](const Asset& asset) {
        if (asset.isFault())
            return logFaultOf(name, u"Can't load the artwork's picture %1: %2"_s.arg(name, asset.fault));
        loaded(asset.picture);
    };
    loadPicture(graphic ? graphic->pictureRoot : QString(), path, { loaded.owner(), arrived });
}

QString BitmapGraphic::pathOf(const QString& source)
{
    // "@Embed('a/b.png')" gives "a/b.png". Any other source is taken as a path with percent signs
    // decoded, so "a%20b.png" gives "a b.png".
    static const QRegularExpression embedded(u"^@embed\\('(.*[^)])'\\)"_s, QRegularExpression::CaseInsensitiveOption);
    const QRegularExpressionMatch match = embedded.match(source);
    return match.hasMatch() ? match.captured(1) : QUrl::fromPercentEncoding(source.toUtf8());
}

void BitmapGraphic::setSource(const QString& source)
{
    const QString path = pathOf(source);
    if (path == _source)
        return;
    _source = path;
    _sourceInvalid = true;
    invalidateDisplayList();
}

void BitmapGraphic::setPicture(const QImage& picture)
{
    if (!_bitmap)
        _bitmap = addChild(make<Bitmap>());
    _bitmap->setImage(picture);
    invalidateDisplayList();
}

void BitmapGraphic::setWidth(double width)
{
    _width = width;
    invalidateDisplayList();
}

void BitmapGraphic::setHeight(double height)
{
    _height = height;
    invalidateDisplayList();
}

void BitmapGraphic::updateDisplayList()
{
    if (std::exchange(_sourceInvalid, false)) {
        loadArtworkPicture(*this, _source, { this, [this, asked = _source](const QImage& picture) {
                                                // The source may have changed while this picture was
                                                // loading; a late one must not replace its
                                                // successor.
                                                if (asked == _source)
                                                    setPicture(picture);
                                            } });
    }
    if (!_bitmap)
        return;
    const QSizeF own = ownSize(_bitmap->image());
    // Without a declared size the first picture sets it, and later pictures are fitted into that
    // same size.
    if (std::isnan(_width) && std::isnan(_height)) {
        _width = own.width();
        _height = own.height();
    }
    const bool fits = std::isfinite(_width) && std::isfinite(_height);
    // Keeps the proportions: a picture of 200 x 100 in a space of 100 x 100 becomes 100 x 50, a
    // scale of 0.5. With only one side given it keeps its own size.
    _bitmap->setScale(fits ? own.scaled(_width, _height, Qt::KeepAspectRatio).width() / own.width() : 1);
}

const PropertyTable& BitmapGraphic::properties() const
{
    static const PropertyTable table(FXGDisplayElement::properties(),
        {
            accessor<&BitmapGraphic::source, &BitmapGraphic::setSource>(u"source"_s),
        });
    return table;
}

} // namespace rillex::fxg
