#pragma once

#include "runtime/xml/xml.h"

#include <QImage>

namespace rillex::presentation {

// What a slide's "background" node said when it was read, and the pictures that were loaded for it. Lists have commas.
class SlideBackground : public Object {
public:
    inline static const QString STYLE_PATTERN_FILL = u"pattern"_s;
    inline static const QString STYLE_SOLID_FILL = u"solid"_s;
    inline static const QString STYLE_IMAGE_FILL = u"image"_s;
    inline static const QString STYLE_AUTO_FILL = u"auto"_s;

    explicit SlideBackground(const XmlList& nodes = {}); // later ones hold over earlier ones

    bool hasPicture() const { return hasImageBg == u"yes"; }

    QString name;
    QString bgStyleIndex; // of the theme's colour set
    int animationOrder = 0;

    // The fill
    QString bgFillType;
    QString bgColor;
    QString bgAlpha;
    QString bgRatio;
    QString bgGradientType;
    QString bgGradientRotation;

    // The band behind the texts
    QString textBgColor;
    QString textBgAlpha;
    QString textBgRatio;
    QString textBgGradientType;
    QString textBgGradientRotation;
    QString textBgContrast;
    double userTextBgAlpha = notANumber;

    // The pattern over the fill
    QString drawPattern;
    QString patternPath;
    QString patternRepeat;
    double patternAlpha = notANumber;
    QImage bmpdPattern;

    // The picture behind all elements
    QString bgImagePath;
    QString bgScaleType;
    QImage bmpd;

    // The picture that is an element
    QString hasImageBg;
    QString imagePath;
    QString imageScaleType;
    QString imageClip;
    QString filter;
    QString hasFlickrImage;
    bool isGif = false;
};

} // namespace rillex::presentation
