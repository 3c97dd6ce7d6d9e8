#pragma once

#include <QString>

// The words that stand in a diagram's data and in the catalogues; all are compared exactly. The names of the attributes are in
// diagram_property_constants.h.
namespace rillex::diagrams::DiagramConstants {

// Types (an empty one is "NonLinear"), and the category whose numbers count up
inline const QString STR_LINEAR = u"Linear"_s;
inline const QString STR_CIRCULAR = u"Circular"_s;
inline const QString STR_NON_LINEAR = u"NonLinear"_s;
inline const QString STR_NUMBERS = u"Numbers"_s;

// Sub types
inline const QString STR_HORIZONTAL = u"Horizontal"_s;
inline const QString STR_VERTICAL = u"Vertical"_s;
inline const QString STR_DIAGONAL_TOP_TO_BOTTOM = u"DiagonalTopToBottom"_s;
inline const QString STR_DIAGONAL_BOTTOM_TO_TOP = u"DiagonalBottomToTop"_s;
inline const QString STR_FLOW = u"Flow"_s;
inline const QString STR_RING = u"Ring"_s;
inline const QString STR_HUB = u"Hub"_s;
inline const QString STR_SPOKES = u"Spokes"_s;
inline const QString STR_FLARE = u"Flare"_s;
inline const QString STR_SEGMENT = u"Segment"_s;

// Alignments, and the words that are searched for in an item order
inline const QString STR_DEFAULT = u"Default"_s;
inline const QString STR_ALTERNATIVE = u"Alternative"_s;
inline const QString STR_OVERLAPPING = u"Overlapping"_s;
inline const QString STR_ASCENDING_ORDER = u"AscendingOrder"_s;
inline const QString STR_DESCENDING_ORDER = u"DescendingOrder"_s;
inline const QString STR_CIRCULAR_ALIGN_1 = u"CircularAlign1"_s;
inline const QString STR_CIRCULAR_ALIGN_2 = u"CircularAlign2"_s;
inline const QString STR_CIRCULAR_ALIGN_3 = u"CircularAlign3"_s;
inline const QString STR_DISTRIBUTE = u"distribute"_s;
inline const QString STR_ITEM_ALTERNATIVE = u"alternative"_s;

// Types of items
inline const QString STR_SHAPE = u"Shapes"_s;
inline const QString STR_ICONS = u"Icons"_s;
inline const QString STR_CUSTOMHOLDER = u"CustomHolder"_s; // also an attribute of templates
inline const QString STR_MULTIPLEHOLDER = u"MultipleHolders"_s;
inline const QString STR_TEXTHOLDER = u"TextPlaceholders"_s;
inline const QString STR_IMAGEHOLDER = u"ImagePlaceholder"_s;
inline const QString STR_ICONHOLDER = u"IconPlaceholders"_s;
inline const QString STR_GRID = u"Grid"_s;
inline const QString STR_SWF = u"Swf"_s; // a connector, or the movie of a free diagram
inline const QString STR_ITEM_SWF = u"ItemSwf"_s;
inline const QString STR_TITLE = u"title"_s;
inline const QString STR_SUB_TITLE = u"subTitle"_s;
inline const QString STR_BODY = u"body"_s;
inline const QString STR_NUMBER = u"number"_s;
inline const QString STR_HIGHLIGHT = u"highlight"_s;
inline const QString STR_PLACEHOLDER_TEXT = u"placeholderText"_s;
inline const QString STR_SECONDARY_TEXT = u"secondaryBody"_s;

// What a holder holds; also the types of a multiple holder's children
inline const QString STR_IMAGE = u"Image"_s;
inline const QString STR_ICON = u"Icon"_s;
inline const QString STR_MICRO_CHART = u"MicroChart"_s;
inline const QString STR_TEXT = u"Text"_s;

// Single items
inline const QString STR_CUSTOM_IMAGE = u"customImage"_s; // the name of the picture beside the diagram
inline const QString STR_PLACEHOLDER = u"placeholder"_s; // and a number: the part of an artwork that masks a picture
inline const QString STR_EMPTY_SHAPE = u"Empty"_s; // the holder that shows nothing of itself
inline const QString STR_BG_COLOR = u"bgColor"_s; // in the place of "color" and a number
inline const QString STR_CALL_OUT = u"callOut"_s;

// Kinds of connectors, and the edges that have one
inline const QString STR_INDIVIDUAL = u"Individual"_s;
inline const QString STR_JOIN = u"Join"_s;
inline const QString STR_OVERLAY = u"Overlay"_s;
inline const QString STR_FRONT = u"Front"_s;
inline const QString STR_BACK = u"Back"_s;

// Sides, and kinds of additional holders
inline const QString STR_TOP = u"Top"_s;
inline const QString STR_BOTTOM = u"Bottom"_s;
inline const QString STR_LEFT = u"Left"_s;
inline const QString STR_RIGHT = u"Right"_s;
inline const QString STR_DIVIDED = u"Divided"_s;
inline const QString STR_OVERLAP = u"Overlap"_s;
inline const QString STR_OVERLAP_LEFT_TOP = u"LeftTop"_s;
inline const QString STR_OVERLAP_RIGHT_TOP = u"RightTop"_s;
inline const QString STR_OVERLAP_LEFT_BOTTOM = u"LeftBottom"_s;
inline const QString STR_OVERLAP_RIGHT_BOTTOM = u"RightBottom"_s;

// The parts of a clip that stretches
inline const QString TOP = u"top"_s;
inline const QString LEFT = u"left"_s;
inline const QString RIGHT = u"right"_s;
inline const QString CENTER = u"center"_s;
inline const QString BOTTOM = u"bottom"_s;
inline const QString TOP_LEFT = u"topleft"_s;
inline const QString TOP_RIGHT = u"topright"_s;
inline const QString BOTTOM_LEFT = u"bottomleft"_s;
inline const QString BOTTOM_RIGHT = u"bottomright"_s;

// What empty texts show
inline const QString STR_DEFAULT_TEXT = u"[Enter Text]"_s;
inline const QString STR_DEFAULT_HIGHLIGHT_TEXT = u"Enter highlight caption here - will be shown when item is spotlighted in slideshow"_s;

// Sizes, in pixels of the design
inline int INT_PAD_5 = 5; // added to a text's width
inline int INT_PAD_10 = 10; // around a group that is selected
inline int INT_PAD_20 = 20; // the size of a text that measures nothing
inline constexpr int INT_DEFAULT_TEXT_HEIGHT = 70;

// A root for loadAsset() that the host sets. Each read passes it through the host's hook and keeps what that answers.
class AssetPath {
public:
    QString get();
    void set(const QString& path) { _path = path; }

private:
    QString _path;
};

inline AssetPath STR_RESOURCES_PATH; // templates, shapes, movies, motions and styles
inline AssetPath STR_CORPORATE_PATH; // the same of an organisation
inline AssetPath STR_ICON_PATH;
inline AssetPath STR_CORPORATE_ICON_PATH;
inline AssetPath STR_THEMES_PATH;
inline AssetPath STR_APP_URL; // the document's own pictures
inline AssetPath STR_FONT_PATH;

} // namespace rillex::diagrams::DiagramConstants

namespace rillex::diagrams {

// Whose catalogues and files a diagram or an item uses.
enum class Assets { Standard, Corporate };

QString resourcesPath(Assets assets);
QString iconPath(Assets assets);

} // namespace rillex::diagrams
