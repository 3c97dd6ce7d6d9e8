/*
 * Names the attributes through which a control's XML node is read and written. The node is the
 * record of a control: the page takes place, size, turn and entrance from it, and writes back the
 * order, the actual position and the theme's font. The texts are part of the format of documents.
 * If one is changed here, existing documents read as if they lacked the attribute, and numberOf
 * gives its fallback.
 */
#pragma once

#include <QString>

namespace rillex::infographics::ZavadovPropertyConstants {

// The attributes of a control's node
inline const QString PROP_ACTUAL_X = u"actualX"_s;
// The page writes both actual positions for a control added by an operation, as its own position
// plus the control's: 100 and 20 give 120.
inline const QString PROP_ACTUAL_Y = u"actualY"_s;
inline const QString PROP_ACTUAL_W = u"actualWidth"_s;
inline const QString PROP_ACTUAL_H = u"actualHeight"_s;
// In the page's own units, before appScaleFactor, like y, width and height.
inline const QString PROP_X = u"x"_s;
inline const QString PROP_Y = u"y"_s;
inline const QString PROP_W = u"width"_s;
inline const QString PROP_H = u"height"_s;
inline const QString PROP_FLIP_X = u"flipX"_s;
inline const QString PROP_FLIP_Y = u"flipY"_s;
inline const QString PROP_HSCALE = u"hscale"_s;
inline const QString PROP_VSCALE = u"vscale"_s;
inline const QString PROP_IMAGE_PATH = u"imagePath"_s;
inline const QString PROP_SHAPE_COLOR = u"shapeColor"_s;
inline const QString PROP_ASPECT_RATIO = u"aspectratio"_s;
inline const QString PROP_SCALE9GRID = u"scale9grid"_s;
inline const QString PROP_HAUTOSIZE = u"hAutoSize"_s;
inline const QString PROP_VAUTOSIZE = u"vAutoSize"_s;
inline const QString PROP_SCALE_TEXT = u"scaleText"_s;
inline const QString PROP_FXG_REPEAT = u"fxgrepeat"_s;
inline const QString PROP_ICON_IMAGE_NAME = u"iconImageName"_s;
inline const QString PROP_HOLD_TYPE = u"holdType"_s;
inline const QString PROP_ICON_COLOR = u"iconColor"_s;
// Chooses the class of control. For a type that the page's factory lacks, no control is made and
// the author's log gets an entry.
inline const QString PROP_TYPE = u"type"_s;
// In degrees, as it goes to QTransform::rotate unchanged.
inline const QString PROP_ROTATION = u"rotation"_s;
// Compared as a number. The page fills it with the node's index where it is empty.
inline const QString PROP_ANIMATION_ORDER = u"animationOrder"_s;
inline const QString PROP_ANIMATION_START = u"animationStart"_s;
inline const QString PROP_ANIMATION_DELAY = u"animationDelay"_s;
// Becomes the name of the control.
inline const QString PROP_ID = u"id"_s;
// The names "title", "subTitle" and "body" make a text follow the theme's font.
inline const QString PROP_NAME = u"name"_s;
inline const QString PROP_ALPHA = u"alpha"_s;
inline const QString PROP_ANIMATE_ID = u"animateId"_s;
inline const QString PROP_ASPECT_RATIO_X = u"aspectRatioX"_s;
inline const QString PROP_ASPECT_RATIO_Y = u"aspectRatioY"_s;
inline const QString PROP_IMAGE_CLIP = u"imageClip"_s;
inline const QString PROP_IMAGE_FILTER = u"imageFilter"_s;
inline const QString PROP_SCALE_TYPE_INDEX = u"scaleTypeIndex"_s;

// Of a text's format
inline const QString PROP_TEXT_ALIGN = u"align"_s;
inline const QString PROP_TEXT_COLOR = u"color"_s;
inline const QString PROP_TEXT_BOLD = u"bold"_s;
inline const QString PROP_TEXT_ITALIC = u"italic"_s;
inline const QString PROP_TEXT_UNDERLINE = u"underline"_s;
inline const QString PROP_TEXT_SIZE = u"size"_s;
inline const QString PROP_TEXT_SHOWN_SIZE = u"newSize"_s;
// The theme's font is written here, while a font that somebody chose is recognised by another
// attribute, "fontName".
inline const QString PROP_TEXT_FONT = u"font"_s;
inline const QString PROP_TEXT_ALL_CAPS = u"allCaps"_s;

// An editor's own; they stay as they are written
inline const QString PROP_COLOR_COUNT = u"colorcount"_s;
inline const QString PROP_PATH = u"path"_s;
inline const QString PROP_ISDIAGRAM = u"isDiagram"_s;
inline const QString PROP_IS_MASTERCONTROL = u"isMasterComponent"_s;
inline const QString PROP_MIN_WIDTH = u"minwidth"_s;
inline const QString PROP_MAX_WIDTH = u"maxwidth"_s;
inline const QString PROP_MIN_HEIGHT = u"minheight"_s;
inline const QString PROP_MAX_HEIGHT = u"maxheight"_s;
inline const QString PROP_EDIT_LOCKED = u"isLocked"_s;

} // namespace rillex::infographics::ZavadovPropertyConstants
