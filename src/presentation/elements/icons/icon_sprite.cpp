#include "presentation/elements/icons/icon_sprite.h"

#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"

namespace rillex::presentation {

static constexpr quint32 colorWithoutSlide = 0x9aa2a6;

quint32 IconSprite::colorOfSurroundings() const
{
    const auto* host = as<SlideElement>(parent());
    if (!host || !host->owner())
        return colorWithoutSlide;
    return toColor(host->owner()->data().child(Constants::STR_NODE_TITLE_TEXT).attribute(Constants::STR_ATTRIBUTE_FONT_HIGHLIGHT_COLOR));
}

Xml IconSprite::exportedArtwork(const QString& path) const
{
    return JQModel::instance().getExportAssets(u'/' + path).toXml();
}

} // namespace rillex::presentation
