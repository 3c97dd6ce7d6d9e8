#pragma once

#include "presentation/moods/moods_asset_properties_vo.h"
#include "presentation/moods/moods_presentation_style.h"

namespace rillex::presentation {

// A ready-made look for a whole presentation: a theme, a choice for each kind of graphic, and a moving background.
class DocMoods : public Object {
public:
    // What slides, their elements and the controller send when they have taken a mood on or off.
    inline static const QString MoodsChanged = u"moodsChangedEvent"_s;

    DocMoods() = default;
    explicit DocMoods(const Xml& mood);

    QString theme; // its id, or its old one
    QString themeFontName;
    QString textBorderName;
    QString textFilterName;
    QString slideTransitionName;
    QString slideTransitionType = u"default"_s;
    XmlList xmlTextProperties; // of the theme, one for each kind of text
    bool isThemeChangeable = false;
    int currentSlideIndex = -1; // of the slide whose element is taking the mood on
    Ref<MoodsPresentationStyle> presentationStyle;

    const MoodsAssetPropertiesVO* getMoodsAssetProperty(const QString& kind) const; // null where the mood says nothing of it
    void addMoodsAssetProperty(const Xml& asset);
    QString getFontProperties(const QString& textKind, const QString& attribute) const;

private:
    QList<MoodsAssetPropertiesVO> _moodsAssetProperties;
};

} // namespace rillex::presentation
