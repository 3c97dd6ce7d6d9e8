/*
 * Reads a mood's XML once, in the constructor, into plain fields and a list with one entry for
 * each kind of graphic that the mood describes. Later questions are answered by searching that
 * list by the element's name.
 */
#include "presentation/moods/doc_moods.h"

namespace rillex::presentation {

DocMoods::DocMoods(const Xml& mood) : presentationStyle(make<MoodsPresentationStyle>(mood.child(u"presentationSwf"_s)))
{
    const Xml slides = mood.child(u"slides"_s);
    theme = slides.child(u"theme"_s).attribute(u"id"_s);
    themeFontName = slides.child(u"textProperties"_s).attribute(u"name"_s);
    textBorderName = textFilterName = slides.child(u"textborders"_s).attribute(u"name"_s);
    slideTransitionName = slides.child(u"slideTransition"_s).attribute(u"name"_s);

    // The kinds come from two parents but share one list, and a lookup returns the first match, so
    // a name must stay unique across both.
    for (const QString& kind : { u"image"_s, u"icon"_s, u"chart"_s, u"diagram"_s, u"list"_s, u"numbers"_s, u"table"_s })
        addMoodsAssetProperty(mood.child(u"basicGraphics"_s).child(kind));
    for (const QString& kind : { u"quotes"_s, u"imageStack"_s, u"textStack"_s, u"heroImage"_s, u"heroText"_s, u"coverPage"_s })
        addMoodsAssetProperty(mood.child(u"specialGraphics"_s).child(kind));
}

const MoodsAssetPropertiesVO* DocMoods::getMoodsAssetProperty(const QString& kind) const
{
    const auto found = std::ranges::find(_moodsAssetProperties, kind, &MoodsAssetPropertiesVO::name);
    // The pointer leads into the list, so it must not outlive this object or a change of the list.
    return found != _moodsAssetProperties.cend() ? &*found : nullptr;
}

void DocMoods::addMoodsAssetProperty(const Xml& asset)
{
    // A kind that the mood leaves out gets no entry, and getMoodsAssetProperty() then returns null
    // for it.
    if (!asset)
        return;
    _moodsAssetProperties.append({
        .name = asset.localName(),
        .assetName = asset.attribute(u"name"_s),
        .layoutName = asset.attribute(u"layoutName"_s),
        .style = asset.attribute(u"style"_s),
        .animationName = asset.attribute(u"animationName"_s),
        .numberAnimationType = asset.attribute(u"numberName"_s),
        .shapeName = asset.attribute(u"shapeName"_s),
        .shapeStyles = asset.attribute(u"shapeStyles"_s),
        .xmlAssetList = asset.elements(),
        .gridTheme = asset.attribute(u"gridTheme"_s),
    });
}

QString DocMoods::getFontProperties(const QString& textKind, const QString& attribute) const
{
    const auto found = std::ranges::find(xmlTextProperties, textKind, &Xml::localName);
    return found != xmlTextProperties.cend() ? found->attribute(attribute) : QString();
}

} // namespace rillex::presentation
