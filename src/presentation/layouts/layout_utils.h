#pragma once

#include "presentation/layouts/layout_structure.h"
#include "presentation/layouts/vo_element_box.h"
#include "runtime/xml/xml.h"

#include <QSize>

namespace rillex::presentation {

class Slide;
class SlideElement;

// The name of a layout is a base name, then at most one flip, then perhaps the sign of a hidden subtitle: "textTop_flipped::".
namespace LayoutNames {

inline const QString Flipped = u"_flipped"_s; // the subtitle stands first; the other flips begin with this word, and do so too
inline const QString FlippedVertical = u"_flippedVertical"_s;
inline const QString FlippedHorizontal = u"_flippedHorizontal"_s;
inline const QString HiddenSubtitle = u"::"_s;
inline const QString Adaptive = u"Adaptive"_s; // anywhere in a name: the graphic takes what the texts leave
inline const QString Freeflow = u"freeflow"_s; // anywhere in a name: the texts stand where their nodes say
inline const QString Empty = u"empty"_s; // these two show no texts
inline const QString EmptyAdaptive = u"emptyAdaptive"_s;

QString base(const QString& name);
inline bool isAdaptive(const QString& name)
{
    return name.contains(Adaptive);
}
inline bool isEmpty(const QString& name)
{
    return name == Empty || name == EmptyAdaptive;
}

} // namespace LayoutNames

using ElementMap = QHash<QString, Ref<SlideElement>>; // by kinds

// The table of layouts and what is done with it. Each group has a source of its own, layout_utils_names.cpp and so on.
class LayoutUtils {
public:
    // Reading; it also gives the engine's model its default layouts and the retired names.
    static LayoutTable processLayouts(const Xml& layouts);

    // Names
    static Ref<LayoutStructure> getLayoutStructure(const QString& name); // never null
    static QString getOldMapping(const QString& name); // "empty" for a name without a successor
    static Ref<LayoutStructure> getEmptyLayout(bool isAdaptive);
    static bool isFlippable(const QString& name);
    static bool isFlippedLayout(const QString& name); // plainly, neither vertically nor horizontally
    static bool isHorizontalFlipped(const QString& name) { return name.contains(LayoutNames::FlippedHorizontal); }
    static bool isVerticalFlipped(const QString& name) { return name.contains(LayoutNames::FlippedVertical); }
    static bool isHorizontalFlippable(const QString& name);
    static bool isVerticalFlippable(const QString& name);
    static bool isLayoutSupported(const QString& name, const QString& asset); // a kind of element, or the name of a design
    static bool isMadeFor(const QString& name, const SlideElement& graphic); // for its design, not only for its kind

    // Choices
    static QString getSlideLayoutForAsset(Slide* slide, const QString& kind, const QString& currentName);
    struct ImageLayout {
        QString layout;
        int scale; // see EditorXMLConstants
    };
    static ImageLayout getOptimalImageSlideLayout(QSize picture);
    static void updateTextPropertiesFromLayout(const LayoutStructure& structure, Slide* slide);

    // Placing: shows or hides, sizes and moves the elements of the first records, or of all.
    static Placement layoutItems(const LayoutStructure& structure, const ElementMap& elements, Slide* slide, int count = -1);
    static Placement adjustTextFields(const LayoutStructure& structure, const ElementMap& elements, Slide* slide);
};

} // namespace rillex::presentation
