/*
 * Ties an icon to its slide: the parent element's owner supplies the accent colour, and the
 * model's export assets are asked before IconView loads a file.
 */
#include "presentation/elements/icons/icon_sprite.h"

#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/theme_utils.h"

namespace rillex::presentation {

static constexpr quint32 colorWithoutSlide = 0x9aa2a6;

quint32 IconSprite::colorOfSurroundings() const
{
    const auto* host = as<SlideElement>(parent());
    // A parent that is no slide element gives null here.
    if (!host || !host->owner())
        return colorWithoutSlide;
    return toColor(ThemeUtils::accentOf(host->owner()->data()));
}

Xml IconSprite::exportedArtwork(const QString& path) const
{
    return JQModel::instance().getExportAssets(u'/' + path).toXml();
}

} // namespace rillex::presentation
