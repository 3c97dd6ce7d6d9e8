/*
 * Gives the code one spelling for each node, attribute and fixed value in a presentation's XML.
 * The texts are part of the stored format: with a changed one, existing documents are still read,
 * but what they hold under the old name is no longer found. The layouts' XML shares many of these
 * names. As inline variables they exist once in the program, however many files include them.
 */
#pragma once

#include <QString>

// The names in a presentation's XML.
namespace rillex::presentation::Constants {

// The document and its slides
inline const QString STR_NODE_SLIDE = u"slide"_s;
// In a layout this is read as a number.
inline const QString STR_ATTRIBUTE_ID = u"id"_s;
inline const QString STR_ATTRIBUTE_THEME = u"theme"_s;
inline const QString STR_ATTRIBUTE_MOODS_NAME = u"moodsname"_s;
// Also the name of the elements that processLayouts reads, not only of an attribute.
inline const QString STR_ATTRIBUTE_LAYOUT = u"layout"_s;
inline const QString STR_ATTRIBUTE_SLIDE_TYPE = u"slidetype"_s;

// Elements of a slide
inline const QString STR_NODE_BACKGROUND = u"background"_s;
// Serves in three roles: the title's node, the title's record in a layout, and an attribute of the
// background whose "false" switches the title's band off. LayoutVO::isText() repeats this text and
// the subtitle's as literals, so they have to change together.
inline const QString STR_NODE_TITLE_TEXT = u"titletext"_s;
inline const QString STR_NODE_SUB_TITLE_TEXT = u"subtitletext"_s;
inline const QString STR_NODE_HEADER = u"header"_s;
inline const QString STR_NODE_FOOTER = u"footer"_s;
inline const QString STR_NODE_VIDEO = u"pvideo"_s;
inline const QString STR_NODE_ICON = u"icon"_s;
// The values follow no common pattern: some end in "Data", while the table is "grid" and the video
// "pvideo". Layout records bear these names and are matched with the elements' types, so both
// sides need exactly the same text.
inline const QString STR_NODE_CHART = u"chartData"_s;
inline const QString STR_NODE_DIAGRAM = u"diagramData"_s;
inline const QString STR_NODE_IMAGESTACK = u"imagestackData"_s;
inline const QString STR_NODE_TEXTSTACK = u"textstackData"_s;
// A "graphic" item of a layout gives no record of this name, nor one for the canvas, the
// annotations or the magnifier.
inline const QString STR_NODE_ZAVADOV = u"zavadovData"_s;
inline const QString STR_NODE_TABLE = u"grid"_s;
inline const QString STR_NODE_GANTT = u"gantt"_s;
inline const QString STR_NODE_CANVAS = u"canvasData"_s;
inline const QString STR_NODE_MAP = u"tavroMap"_s;
inline const QString STR_NODE_ANNOTATIONS = u"annotations"_s;
inline const QString STR_NODE_MAGNIFIER = u"magnifier"_s;
// Layouts use it both as the name of the item that is read and as that of the record which
// layoutGraphicPlaceHolder looks up.
inline const QString STR_NODE_PLACEHOLDER = u"placeholder"_s;

// What else lies in it
inline const QString STR_NODE_FILTERS = u"filters"_s;
inline const QString STR_NODE_BORDERS = u"textborders"_s;
// The same text as STR_ASSET_TYPE_IMAGE, but here it names a node.
inline const QString STR_NODE_IMAGE = u"image"_s;
inline const QString STR_NODE_INTERNAL_BACKGROUND = u"internalBackground"_s;

// Texts
inline const QString STR_ATTRIBUTE_FONT_FAMILY = u"fontFamily"_s;
// In a layout, an empty value or "-1" stands for the usual size, 55 for titles and 40 for
// subtitles.
inline const QString STR_ATTRIBUTE_FONT_SIZE = u"fontSize"_s;
inline const QString STR_ATTRIBUTE_FONT_STYLE = u"fontStyle"_s;
// A layout that leaves it blank keeps the record's default, "center".
inline const QString STR_ATTRIBUTE_TEXT_ALIGN = u"textAlign"_s;
inline const QString STR_ATTRIBUTE_TEXT_ALIGN_LEFT = u"left"_s;
inline const QString STR_ATTRIBUTE_TEXT_ALIGN_CENTER = u"center"_s;
inline const QString STR_ATTRIBUTE_TEXT_ALIGN_RIGHT = u"right"_s;
// With a capital A, while the layouts' reader asks for "textValign". XML names are case-sensitive,
// so neither finds the other.
inline const QString STR_ATTRIBUTE_TEXT_VALIGN = u"textVAlign"_s;
inline const QString STR_ATTRIBUTE_LETTER_SPACING = u"letterSpacing"_s;
inline const QString STR_ATTRIBUTE_LEADING = u"leading"_s;
inline const QString STR_ATTRIBUTE_TEXTCASE = u"case"_s;
inline const QString STR_TEXTCASE_UPPER = u"upper"_s;
inline const QString STR_ATTRIBUTE_FONT_COLOR = u"fontColor"_s;
inline const QString STR_ATTRIBUTE_FONT_HIGHLIGHT_COLOR = u"fontHighlightColor"_s;
inline const QString STR_ATTRIBUTE_ALT_FONT_COLOR = u"alternateColor"_s;
inline const QString STR_ATTRIBUTE_ALT_FONT_HIGHLIGHT_COLOR = u"alternateHighlightColor"_s;
// Here and in the next two the word is "highLight" with a capital L, unlike in
// "fontHighlightColor". Names put together by hand easily miss this.
inline const QString STR_ATTRIBUTE_FONT_HIGHLIGHT_FAMILY = u"highLightFontFamily"_s;
inline const QString STR_ATTRIBUTE_HIGHLIGHT_FONT_STYLE = u"highLightFontStyle"_s;
inline const QString STR_ATTRIBUTE_HIGHLIGHT_FONT_SIZE = u"highLightFontSize"_s;
// Takes "yes" or "no" and not "true" or "false". Applying a layout writes its record's value into
// the text's node.
inline const QString STR_ATTRIBUTE_TEXT_BG = u"textBackground"_s;
inline const QString STR_ATTRIBUTE_MAXHEIGHT = u"maxHeight"_s;
inline const QString STR_ATTRIBUTE_MAX_LINE_COUNT = u"maxNoOfLines"_s;
// Read as a flag, unlike the band's own "yes" or "no" above.
inline const QString STR_ATTRIBUTE_TEXT_BG_WRAPS_TEXT = u"textBackgroundWrapsText"_s;

// The icon inside a text
inline const QString STR_ATTRIBUTE_GP_TYPE = u"gPlacholder"_s;
inline const QString STR_ATTRIBUTE_GP_PATH = u"gPath"_s;
inline const QString STR_ATTRIBUTE_GP_NAME = u"gName"_s;
inline const QString STR_ATTRIBUTE_GP_HALIGN = u"gHalign"_s;
inline const QString STR_ATTRIBUTE_GP_VALIGN = u"gValign"_s;

// The background
inline const QString STR_ATTRIBUTE_HAS_IMAGE_BG = u"hasImageBg"_s;
inline const QString STR_ATTRIBUTE_BG_COLOR = u"bgColor"_s;
// Belongs to the background itself; the band behind the texts has its own alpha, ratio and
// gradient under names that begin with "textBg".
inline const QString STR_ATTRIBUTE_ALPHA = u"bgAlpha"_s;
inline const QString STR_ATTRIBUTE_RATIO = u"bgRatio"_s;
inline const QString STR_ATTRIBUTE_BG_GRADIENT_TYPE = u"bgGradientType"_s;
inline const QString STR_ATTRIBUTE_BG_GRADIENT_ROTATION = u"bgGradientRotation"_s;
inline const QString STR_ATTRIBUTE_BG_STYLE_INDEX = u"bgStyleIndex"_s;
inline const QString STR_ATTRIBUTE_DRAW_PATTERN = u"drawPattern"_s;
inline const QString STR_ATTRIBUTE_BG_PATTERN_PATH = u"patternPath"_s;
inline const QString STR_ATTRIBUTE_PATTERN_REPEAT = u"patternRepeat"_s;
inline const QString STR_ATTRIBUTE_PATTERN_ALPHA = u"patternAlpha"_s;
inline const QString STR_ATTRIBUTE_BG_IMAGE_PATH = u"bgImagePath"_s;
inline const QString STR_ATTRIBUTE_BG_SCALE_OPTIONS = u"bgScaleType"_s;

// The band behind the texts; in the background too
inline const QString STR_ATTRIBUTE_TEXT_BG_COLOR = u"textBgColor"_s;
// Applying a full layout record overwrites it with 1 or 0, so another value in a text's node
// doesn't outlast the next layouting.
inline const QString STR_ATTRIBUTE_TEXT_BG_ALPHA = u"textBgAlpha"_s;
// A separate attribute, which applying a layout doesn't touch.
inline const QString STR_ATTRIBUTE_USER_TEXT_BG_ALPHA = u"userTextBgAlpha"_s;
inline const QString STR_ATTRIBUTE_TEXT_BG_RATIO = u"textBgRatio"_s;
inline const QString STR_ATTRIBUTE_TEXT_BG_GRADIENT_TYPE = u"textBgGradientType"_s;
inline const QString STR_ATTRIBUTE_TEXT_BG_GRADIENT_ROTATION = u"textBgGradientRotation"_s;
// Unlike the band's flag, a layout's value has to be exactly "true" to count; "yes" has no effect.
inline const QString STR_ATTRIBUTE_TEXT_BG_COLOR_CONTRAST_ON = u"textBgContrast"_s;

// The background's picture
inline const QString STR_ATTRIBUTE_PATH = u"path"_s;
// Not the same as "bgScaleType" above, which belongs to the background's own attributes.
inline const QString STR_ATTRIBUTE_SCALE_OPTIONS = u"scaleTo"_s;
inline const QString STR_ATTRIBUTE_SCALE_WIDTH_HEIGHT = u"fitWidthHeight"_s;
inline const QString STR_ATTRIBUTE_SCALE_WIDTH = u"fitWidth"_s;
inline const QString STR_ATTRIBUTE_SCALE_HEIGHT = u"fitHeight"_s;
inline const QString STR_ATTRIBUTE_IMAGE_CLIP = u"imageClip"_s;
inline const QString STR_ATTRIBUTE_FILTER = u"filter"_s;
inline const QString STR_ATTRIBUTE_WIDTH = u"width"_s;
inline const QString STR_ATTRIBUTE_HEIGHT = u"height"_s;
// In a freeflow layout a text with x or y stands at its own place. One that has neither takes the
// first text's x and the computed y.
inline const QString STR_ATTRIBUTE_X = u"x"_s;
inline const QString STR_ATTRIBUTE_Y = u"y"_s;

// Who made it
inline const QString STR_ATTRIBUTE_HAS_FLICKR_IMAGE = u"hasFlickrImage"_s;
inline const QString STR_ATTRIBUTE_FLICKR_OWNER = u"flickrOwner"_s;
inline const QString STR_ATTRIBUTE_FLICKR_OWNER_ID = u"flickrOwnerID"_s;
inline const QString STR_ATTRIBUTE_FLICKR_LICENSE = u"flickrLicense"_s;
inline const QString STR_ATTRIBUTE_FLICKR_URL = u"flickrUrl"_s;
inline const QString STR_ATTRIBUTE_FLICKR_ID = u"flickrID"_s;
// The only name of this group without "flickr" in front.
inline const QString STR_ATTRIBUTE_FLICKR_SEARCH_KEY = u"searchKey"_s;

// Its frame
inline const QString STR_ATTRIBUTE_FRAME_ID = u"frameID"_s;
inline const QString STR_ATTRIBUTE_FRAME_INNER_BORDER = u"frameInnerBorder"_s;
inline const QString STR_ATTRIBUTE_FRAME_OUTER_BORDER = u"frameOuterBorder"_s;
inline const QString STR_ATTRIBUTE_FRAME_INNER_BORDER_COLOR = u"frameInnerBorderColor"_s;
inline const QString STR_ATTRIBUTE_FRAME_OUTER_BORDER_COLOR = u"frameOuterBorderColor"_s;
inline const QString STR_ATTRIBUTE_FRAME_INNER_BORDER_THICKNESS = u"frameInnerBorderThickness"_s;
inline const QString STR_ATTRIBUTE_FRAME_OUTER_BORDER_THICKNESS = u"frameOuterBorderThickness"_s;
inline const QString STR_ATTRIBUTE_FRAME_CORNER_RADIUS = u"frameCornerRadius"_s;
inline const QString STR_ATTRIBUTE_FRAME_FLIP_H = u"frameFxgFlipH"_s;
inline const QString STR_ATTRIBUTE_FRAME_FLIP_V = u"frameFxgFlipV"_s;
inline const QString STR_ATTRIBUTE_FRAME_ROTATE = u"frameFxgRotate"_s;
inline const QString STR_ATTRIBUTE_FRAME_SCALE = u"frameFxgScale"_s;
// The frame's own offsets, kept apart from the plain "x" and "y" above.
inline const QString STR_ATTRIBUTE_FRAME_FXG_X = u"frameFxgX"_s;
inline const QString STR_ATTRIBUTE_FRAME_FXG_Y = u"frameFxgY"_s;

// Themes
inline const QString STR_ATTRIBUTE_OLD_ID = u"oldid"_s;
inline const QString STR_NODE_COLORS = u"colors"_s;
inline const QString STR_ATTRIBUTE_COLOR = u"color"_s;
inline const QString STR_NODE_TEXT_PROPERTIES = u"textProperties"_s;

// The manifest of a document's package: what is to be done with a file, its type, and where it came from
inline const QString ACTION_TYPE_APPEND = u"append"_s;
inline const QString ACTION_TYPE_UPDATE = u"update"_s;
inline const QString ACTION_TYPE_DELETE = u"delete"_s;
inline const QString ACTION_TYPE_INSERT = u"insert"_s;
inline const QString ACTION_TYPE_MOVED = u"moved"_s;
inline const QString STR_MANIFEST_IMAGE = u"image/jpeg"_s; // of every picture, however it is encoded
inline const QString STR_MANIFEST_TYPE_EXTERNAL = u"external"_s; // it is not in the package yet
inline const QString STR_MANIFEST_TYPE_FLICKR = u"flickr"_s;
inline const QString STR_MANIFEST_TYPE_RESOURCE = u"resource"_s;

// Flags of texts and backgrounds; all others are "true" or "false"
inline const QString STR_YES = u"yes"_s;
inline const QString STR_NO = u"no"_s;

} // namespace rillex::presentation::Constants
