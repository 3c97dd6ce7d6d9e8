/*
 * Turns the attributes of a slide's background nodes into the fields of one SlideBackground. A
 * table maps attribute names to text members, and the constructor itself handles the few that
 * become a number or a flag. If the result has a picture, its details are then read from the first
 * node's image child and replace what the attributes gave.
 */
#include "presentation/slide/slide_background.h"

#include "presentation/model/document_constants.h"

namespace rillex::presentation {

namespace {

// Attributes that are kept as text, just as written. A new one needs a member and a line here; the
// constructor then finds it.
const QHash<QString, QString SlideBackground::*>& textFields()
{
    static const QHash<QString, QString SlideBackground::*> fields {
        { u"name"_s, &SlideBackground::name },
        { u"bgStyleIndex"_s, &SlideBackground::bgStyleIndex },
        { u"bgFillType"_s, &SlideBackground::bgFillType },
        { u"bgColor"_s, &SlideBackground::bgColor },
        { u"bgAlpha"_s, &SlideBackground::bgAlpha },
        { u"bgRatio"_s, &SlideBackground::bgRatio },
        { u"bgGradientType"_s, &SlideBackground::bgGradientType },
        { u"bgGradientRotation"_s, &SlideBackground::bgGradientRotation },
        { u"textBgColor"_s, &SlideBackground::textBgColor },
        { u"textBgAlpha"_s, &SlideBackground::textBgAlpha },
        { u"textBgRatio"_s, &SlideBackground::textBgRatio },
        { u"textBgGradientType"_s, &SlideBackground::textBgGradientType },
        { u"textBgGradientRotation"_s, &SlideBackground::textBgGradientRotation },
        { u"textBgContrast"_s, &SlideBackground::textBgContrast },
        { u"drawPattern"_s, &SlideBackground::drawPattern },
        { u"patternPath"_s, &SlideBackground::patternPath },
        { u"patternRepeat"_s, &SlideBackground::patternRepeat },
        { u"bgImagePath"_s, &SlideBackground::bgImagePath },
        { u"bgScaleType"_s, &SlideBackground::bgScaleType },
        { u"hasImageBg"_s, &SlideBackground::hasImageBg },
        { u"imagePath"_s, &SlideBackground::imagePath },
        { u"imageScaleType"_s, &SlideBackground::imageScaleType },
        { u"imageClip"_s, &SlideBackground::imageClip },
        { u"filter"_s, &SlideBackground::filter },
        { u"hasFlickrImage"_s, &SlideBackground::hasFlickrImage },
    };
    return fields;
}

} // namespace

SlideBackground::SlideBackground(const XmlList& nodes)
{
    // Nodes merge attribute by attribute: if the first has bgColor and bgAlpha and the second only
    // bgAlpha, the first one's colour stays and the second one's alpha wins.
    for (const Xml& node : nodes) {
        for (const auto& [key, value] : node.attributes()) {
            // An unknown key gives a null member pointer and falls through to the branches below.
            if (const auto field = textFields().value(key))
                this->*field = value;
            else if (key == Constants::STR_ATTRIBUTE_PATTERN_ALPHA)
                patternAlpha = toNumber(value);
            else if (key == Constants::STR_ATTRIBUTE_USER_TEXT_BG_ALPHA)
                userTextBgAlpha = toNumber(value);
            else if (key == u"isGif")
                isGif = !value.isEmpty();
            else if (key == u"aOrder")
                animationOrder = toInteger(value);
        }
    }
    // A "yes" can only have come from a node read above, so first() below has a node to return.
    if (!hasPicture())
        return;
    const Xml image = nodes.first().child(Constants::STR_NODE_IMAGE);
    imagePath = image.attribute(Constants::STR_ATTRIBUTE_PATH);
    imageClip = image.attribute(Constants::STR_ATTRIBUTE_IMAGE_CLIP);
    imageScaleType = image.attribute(Constants::STR_ATTRIBUTE_SCALE_OPTIONS);
    filter = image.attribute(Constants::STR_ATTRIBUTE_FILTER);
    hasFlickrImage = image.attribute(Constants::STR_ATTRIBUTE_HAS_FLICKR_IMAGE);
}

} // namespace rillex::presentation
