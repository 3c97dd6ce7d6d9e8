#pragma once

#include "runtime/object/callback.h"
#include "runtime/paint/drawing.h"
#include "runtime/paint/filter.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

// The document's theme, and how slides take it on. Each slide names one of the theme's colour sets by its "bgStyleIndex".
class ThemeUtils {
public:
    static QString getCurrentDocThemeName(); // a mood's while there is one
    // The theme of that id or old id, else the default theme; what is found becomes the document's. Nothing for a user's own
    // theme that may still come.
    static Xml getCurrentDocThemeData(const QString& id = {});
    static Xml getListedTheme(const QString& id); // only by its id or its old one; it changes nothing
    // What a text doesn't say itself, its theme says: the size, the font with its style, and one of its colours.
    static int getThemeDefaultTextSize(const QString& textKind, const QString& attribute = u"fontSize"_s);
    static QString fontOf(const Xml& text, const QString& attribute = u"fontFamily"_s); // the theme's styles go with its font only
    static QString colorOf(const Xml& text, const QString& attribute, const QString& ground = {});
    static SolidPaint bandOf(const Xml& slide); // behind its texts; transparent where there is none
    static QString colorOnBand(const Xml& slide, const QString& attribute, const QString& ground = {}); // that of the slide unless it is given
    static QString colorOn(const Xml& slide, const QString& attribute); // of a text beside the band
    static QString strongestInkOn(const Xml& slide);
    static QString accentOf(const Xml& slide); // of its icons
    // Its colours are made for a ground of their own. This answers a copy with that of the slide, and with texts that can be read there.
    static Xml componentThemeOn(const Xml& slide, const Xml& componentTheme);

    static Xml getSlideStyleXML(int index); // a colour set of the current theme; nothing beyond the last
    static Xml getNamedColorSet(const Xml& theme, const Xml& slide); // the first where the theme has no such set
    static QList<quint32> groundColorsOf(const Xml& slide); // several where it is a gradient
    static bool hasOwnGround(const Xml& slide); // a colour or a photo, which lies over the ground of its master
    static Xml backgroundOf(const Xml& slide); // the one whose colour is seen: its own, or that of its master
    // Of the photo behind all that it shows, from 0 to 1. It may be the master's, and a gradient from light to dark counts as one.
    static double strengthOfPhoto(const Xml& slide);
    // Small words can only be read on some of the ground for which their ink is chosen. Transparent where no photo disturbs them.
    static SolidPaint sheetOnPhotoOf(const Xml& slide);
    // What the slide's ground is painted with: its background node, or the colour set that this names.
    static Xml groundOf(const Xml& theme, const Xml& slide);
    // For all that is drawn on the slide, or on a ground of its own there: the set that it names while its texts can be read, else the
    // one that is read best.
    static Xml getColorSet(const Xml& theme, const Xml& slide);
    static Xml getColorSetOn(const QList<quint32>& ground, const Xml& theme, const Xml& slide);

    // Filters by kinds of elements. A global one is the shared shadow, which only white texts get.
    static Xml getSlideElementFilter(const QString& kind);
    static bool getGlobalFilter(const Xml& filter);
    // As it is shown. On a picture, an ink that is chosen for some ground gets a halo of its colour, or of the band's where that stands
    // out more; but none where the band alone lets it be read.
    static QList<Filter> getTextFilters(const Xml& text, quint32 ink, std::optional<quint32> ground);
    static Xml gtGlobalElementDropShadow();

    // Rewrites the slide's node, and its view where it has one.
    static void applyThemeToSlide(const Xml& theme, const Xml& slide);
    // All slides, then all highlight slides; it waits for each chart. At the end the host hides its progress bar.
    // A walk that is still under way ends where it is.
    static void applyThemeToAllSlides(const QString& id, const QString& previousId, const Callback<>& done = {});
};

} // namespace rillex::presentation
