/*
 * Picks a layout by a slide's graphic or by the size of a picture, and hands a layout's text
 * properties on to the slide's texts. The choice for a graphic starts from the default for its
 * node, then takes over the current flip and the user's setting.
 */
#include "custom/model/editor_xml_constants.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/element_engine.h"
#include "presentation/slide/slide_utils.h"

namespace rillex::presentation {

using namespace Constants;

QString LayoutUtils::getSlideLayoutForAsset(Slide* slide, const QString& kind, const QString& currentName)
{
    const SlideElement* graphic = SlideUtils::getGraphicAsset(slide);
    const Xml node = graphic ? graphic->data() : Xml();
    if (!node)
        return currentName;
    if (kind == STR_NODE_ZAVADOV)
        return {};

    QString name = SlideUtils::getDefaultLayout(node.localName(), node, currentName);
    // The default may come without the plain flip of the current layout; it is added only where
    // the new layout shows two texts.
    if (isFlippedLayout(currentName) && !isFlippedLayout(name) && isFlippable(name))
        name += LayoutNames::Flipped;
    name = SlideUtils::updateLayoutNameBasedOnUserSetting(*slide, name);

    // A diagram goes by its display name, so that one with "Quote" in it is recognised below.
    const QString asset = kind == STR_NODE_DIAGRAM ? ElementEngine::of(kind).displayName(node) : kind;
    return asset.contains(u"Quote"_s) && !isLayoutSupported(currentName, asset) ? LayoutNames::Empty : name;
}

LayoutUtils::ImageLayout LayoutUtils::getOptimalImageSlideLayout(QSize picture)
{
    using Scale = custom::EditorXMLConstants;
    // The shorter side has to exceed the lower bound and the longer one to keep within the upper:
    // 150 by 120 falls in 100 to 200, but 150 by 90 in no class, and ends at "textMiddle".
    const auto bothWithin = [picture](int above, int upTo) {
        return std::min(picture.width(), picture.height()) > above && std::max(picture.width(), picture.height()) <= upTo;
    };
    if (bothWithin(-1, 100))
        return { u"ImageLayout104"_s, Scale::valueImageScaleActual };
    if (bothWithin(100, 200))
        return { u"ImageLayout101"_s, Scale::valueImageScaleFitToScreen };
    if (bothWithin(200, 400))
        return { u"ImageLayout103"_s, Scale::valueImageScaleFitToScreen };
    if (bothWithin(400, 800))
        return { u"ImageLayout11"_s, Scale::valueImageScaleFitToScreen };

    const bool isLarge = picture.width() > 800 || picture.height() > 800;
    // 600 by 900 gives about 0.67 and "ImageLayout3"; 1000 by 900 gives 1.11 and "ImageLayout13".
    const double ratio = double(picture.width()) / picture.height();
    if (isLarge && ratio < 0.8)
        return { u"ImageLayout3"_s, Scale::valueImageScaleFitToHeight };
    if (isLarge && ratio > 0.8 && ratio <= 1.19)
        return { u"ImageLayout13"_s, Scale::valueImageScaleFitToScreen };
    return { u"textMiddle"_s, Scale::valueImageScaleFitToWidth };
}

void LayoutUtils::updateTextPropertiesFromLayout(const LayoutStructure& structure, Slide* slide)
{
    for (const Ref<LayoutVO>& item : structure.items()) {
        if (const SlideElement* text = slide && item->isText() ? slide->getSlideElement(item->name) : nullptr)
            SlideUtils::upTextPropertiesFromLayout(*item, text->data());
    }
}

} // namespace rillex::presentation
