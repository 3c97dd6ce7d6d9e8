/*
 * Gives each attribute one constant, so that the code that reads the data and the code that writes
 * it agree on the spelling. XML tells capitals apart and the names are not uniform, as
 * "placeHolderSize" and "placeholderTextFontSize" show. A changed text no longer finds the
 * attribute in data that has the old one. The groups go by where an attribute stands: on the
 * diagram, on the metadata, in menus and templates, on an item, or in catalogues and rich texts.
 * getShapeName() reads from three of these places to find one name.
 */
#pragma once

#include <QString>

// The attributes of a diagram's data, and of the catalogues that it is built from:
//
//     <diagramData chartType="nonDataChart" diagramName="..." diagramType="Linear" defaultNode="3 Nodes" ...>
//         <metadata selectedShape="Circle">
//             <fxg type="IconPlaceholders" name="Circle" animateId="icp1" belongTo="node1" color="color1">
//                 <fxg type="Icons" name="Ecology6THIcon" animateId="ic1" belongTo="node1"/>
//             </fxg>
//             <text type="title" text="Collect" animateId="tt1" belongTo="node1"/>
//
// The items stand in the order in which they are drawn. data/items.h reads their values.
namespace rillex::diagrams::DiagramPropertyConstants {

// The diagram: where it comes from
inline const QString PROP_CHART_TYPE = u"chartType"_s;
// The model keeps templates and styles under the diagram's name, so two diagrams of one name share
// both.
inline const QString PROP_DIAGRAM_NAME = u"diagramName"_s;
inline const QString PROP_DIAGRAM_CATEGORY = u"diagramCategory"_s;
inline const QString PROP_DIAGRAM_SUB_CATEGORY = u"diagramSubCategory"_s;
inline const QString PROP_METADATA_TYPE_NAME = u"metadataTypeName"_s;
// The catalogue getters of the model take this as text and compare it with "true", so any other
// value means the standard catalogues.
inline const QString PROP_HAS_CORPORATE_ASSET = u"hasCorporateAssets"_s;

// Nodes and size
inline const QString PROP_DEFAULT_NODE = u"defaultNode"_s;
inline const QString PROP_W = u"width"_s;
inline const QString PROP_H = u"height"_s;
// The sample's "node1" is this word and a number.
inline const QString PROP_NODE = u"node"_s;

// Type and layout
inline const QString PROP_DIAGRAM_TYPE = u"diagramType"_s;
inline const QString PROP_DIAGRAM_SUB_TYPE = u"diagramSubType"_s;
inline const QString PROP_DIAGRAM_ALIGNMENT = u"diagramAlignment"_s;
inline const QString PROP_DIAGRAM_LAYOUT = u"diagramLayout"_s;
inline const QString PROP_NODE_LAYOUT = u"nodeLayout"_s;
inline const QString PROP_NODE_LAYOUT_OPTIONS = u"nodeLayoutOptions"_s;
inline const QString PROP_NODE_ITEM_ORDER = u"nodeItemOrder"_s;
inline const QString PROP_ALTERNATIVE_NODE_ITEM_ORDER = u"alternativeNodeItemOrder"_s;
inline const QString PROP_CONTROL_PERCENT = u"controlPercent"_s;
inline const QString PROP_LAYOUT_GAP = u"layoutGap"_s;
// Read as a flag. In a linear diagram of 4 nodes it makes node 1 take the name of part 4, as 4 + 1
// - 1 = 4.
inline const QString PROP_DIAGRAM_REVERSE = u"diagramReverse"_s;

// Style, theme and device
inline const QString PROP_DEFAULT_STYLE = u"defaultStyle"_s;
inline const QString PROP_DEFAULT_UNIQUE_STYLE = u"defaultUniqueStyle"_s;
// The same word names the theme in the record that DiagramLoader sends with
// EVENT_UPDATE_COMPONENT_THEME.
inline const QString PROP_THEME_NAME = u"themeName"_s;
inline const QString PROP_SELECTED_DEVICE = u"selectedDevice"_s;
inline const QString PROP_SELECTED_ORIENTATION = u"selectedOrientation"_s;

// Connectors and animation
inline const QString PROP_ANIMATE_ELEMENT = u"animateElement"_s;
// Begins with a capital, unlike its neighbours; "animateElementEdges" would not be found.
inline const QString PROP_ANIMATE_ELEMENT_EDGES = u"AnimateElementEdges"_s;
inline const QString PROP_SELECTED_ANIMATION_STYLE = u"selectedAnimationStyle"_s;

// Optional parts
inline const QString PROP_IMAGEPLACEHOLDER = u"imagePlaceHolder"_s;
inline const QString PROP_CUSTOM_SHAPE = u"customShape"_s;
inline const QString PROP_ADDITIONAL_HOLDER = u"additionalHolder"_s;
inline const QString PROP_PRIMARY_TYPE = u"primaryType"_s;
inline const QString PROP_SECONDARY_TYPE = u"secondaryType"_s;

// What all items share
inline const QString PROP_SELECTED_HIGHLIGHT_CALLOUT = u"selectedHighlightCallout"_s;
// Stands on the metadata element. "Circle" leaves each item to its own name, while a value with
// '_' makes getShapeName() work out a name for the node.
inline const QString PROP_SELECTED_SHAPE = u"selectedShape"_s;
inline const QString PROP_NUMBER_ANIMATION = u"numberAnimation"_s;
// This and the five sizes below are the text's type with "FontSize" after it: "title" gives
// "titleFontSize", "secondaryBody" gives "secondaryBodyFontSize". A type that is renamed needs its
// size renamed too.
inline const QString PROP_TITLE_FONT_SIZE = u"titleFontSize"_s;
inline const QString PROP_SUBTITLE_FONT_SIZE = u"subTitleFontSize"_s;
inline const QString PROP_BODY_FONT_SIZE = u"bodyFontSize"_s;
inline const QString PROP_NUMBER_FONT_SIZE = u"numberFontSize"_s;
inline const QString PROP_PLACEHOLDER_TEXT_FONT_SIZE = u"placeholderTextFontSize"_s;
inline const QString PROP_SECONDARY_BODY_FONT_SIZE = u"secondaryBodyFontSize"_s;

// Only in menus and templates
inline const QString PROP_STYLE_LIST = u"styleList"_s;
inline const QString PROP_UNIQUE_STYLE_LIST = u"uniqueStyleList"_s;
inline const QString PROP_SUPPORTED_SHAPES = u"supportedShapes"_s;
inline const QString PROP_SUPPORTED_ANIMATION_LIST = u"supportedAnimationList"_s;
inline const QString PROP_SUPPORTED_DIAGRAM_ALIGNMENT = u"supportedDiagramAlignment"_s;
inline const QString PROP_DIAGRAM_LAYOUT_OPTIONS = u"diagramLayoutOptions"_s;
inline const QString PROP_SUPPORTED_ADDITIONAL_HOLDER = u"supportedAdditionalHolder"_s;
// Written "CallOuts", where the selected one has "Callout": the one name can't be made from the
// other by changing the first word.
inline const QString PROP_SUPPORTED_HIGHLIGHT_CALLOUT = u"supportedHighlightCallOuts"_s;
inline const QString PROP_SUPPORTED_NODES = u"supportedNodes"_s;
inline const QString PROP_SUPPORTED_DEVICE = u"supportedDevice"_s;
inline const QString PROP_SUPPORTED_ORIENTATION = u"supportedOrientation"_s;
inline const QString PROP_ADDITIONAL_NODE_LAYOUT = u"additionalNodeLayout"_s;
inline const QString PROP_NODE_ORDER = u"nodeOrder"_s;
inline const QString PROP_PRIMARY_SECONDARY_TYPE = u"primarySecondaryType"_s;
inline const QString PROP_ANIMATE_ELEMENT_TYPES = u"animateElementTypes"_s;
// This group and the "selectedNodes" group below differ by that one word, so a mix-up still gives
// a valid name and goes unnoticed.
inline const QString PROP_SELECTED_ICON_PLACEHOLDER = u"selectedIconPlaceHolder"_s;
inline const QString PROP_SELECTED_IMAGE_PLACEHOLDER = u"selectedImagePlaceHolder"_s;
inline const QString PROP_SELECTED_TEXT_PLACEHOLDER = u"selectedTextPlaceHolder"_s;
inline const QString PROP_SELECTED_MULTIPLE_HOLDER = u"selectedMultipleHolder"_s;
inline const QString PROP_SELECTED_NODES_ICON_PLACEHOLDER = u"selectedNodesIconPlaceHolder"_s;
inline const QString PROP_SELECTED_NODES_IMAGE_PLACEHOLDER = u"selectedNodesImagePlaceHolder"_s;
inline const QString PROP_SELECTED_NODES_TEXT_PLACEHOLDER = u"selectedNodesTextPlaceHolder"_s;
inline const QString PROP_SELECTED_NODES_MULTIPLE_HOLDER = u"selectedNodesMultipleHolder"_s;
inline const QString PROP_SELECTED_NODES_SHAPE = u"selectedNodesShape"_s;
inline const QString PROP_ICON_PLACEHOLDER_SIZE = u"iconPlaceHolderSize"_s;
inline const QString PROP_IMAGE_PLACEHOLDER_SIZE = u"imagePlaceHolderSize"_s;
inline const QString PROP_TEXT_PLACEHOLDER_SIZE = u"textPlaceHolderSize"_s;
inline const QString PROP_MULTIPLE_PLACEHOLDER_SIZE = u"multiplePlaceHolderSize"_s;
inline const QString PROP_MODIFY_SHAPE_PLACEHOLDER_SIZE = u"modifyShapePlaceHolderSize"_s;
inline const QString PROP_SELECTED_MODIFY_SHAPE = u"selectedModifyShape"_s;
inline const QString PROP_GRAPHIC_AREA = u"graphicArea"_s;
inline const QString PROP_GRID_IN_NARROW_PLACE = u"gridInNarrowPlace"_s; // a grid and the node layout of its cells, in which a row comes there
inline const QString PROP_IS_LIST = u"isList"_s;
inline const QString PROP_IS_AUDIO = u"isAudio"_s;
inline const QString PROP_SWF_HIT_AREA = u"swfHitArea"_s;
inline const QString PROP_LOAD_PREVIEW_IMAGE = u"loadPreviewImage"_s;
inline const QString PROP_PATH = u"path"_s;

// An item: what it is
inline const QString PROP_BELONG_TO = u"belongTo"_s;
inline const QString PROP_GROUP_NAME = u"groupName"_s;
inline const QString PROP_EDITABLE = u"editable"_s;
inline const QString PROP_IS_COMMON = u"isCommon"_s;
inline const QString PROP_ANIMATE = u"animate"_s;
inline const QString PROP_ON_HOLDER = u"onHolder"_s;
inline const QString PROP_ACCEPTED_STYLES = u"acceptedStyles"_s;
// Decides how the name is read: for "Icons" getShapeName() gives back the name as it is, without
// any style.
inline const QString PROP_TYPE = u"type"_s;
// Also what the themes menu is searched by, so an entry there must have exactly the name that the
// diagram's theme has.
inline const QString PROP_NAME = u"name"_s;
// In the sample the holder, its icon and the title of node 1 have "icp1", "ic1" and "tt1": they
// share the number and differ in the letters before it.
inline const QString PROP_ANIMATE_ID = u"animateId"_s;
inline const QString PROP_ITEM_ID = u"itemId"_s;
inline const QString PROP_NODE_ITEM_ID = u"nodeItemId"_s;
inline const QString PROP_Z_ORDER = u"zOrder"_s;
inline const QString PROP_STORED_IDS = u"storedIds"_s; // only while a mood shows another design: whose texts it shows, line by line
inline const QString PROP_HOLD_TYPE = u"holdType"_s;
inline const QString PROP_TEXT_HOLD_TYPE = u"textHoldType"_s;
inline const QString PROP_SUB_TYPE = u"subType"_s;
// Without a kind in its name, unlike the sizes in the templates, such as "iconPlaceHolderSize".
inline const QString PROP_PLACEHOLDER_SIZE = u"placeHolderSize"_s;
inline const QString PROP_ITEM_SWF_TYPE = u"itemSwfType"_s;
inline const QString PROP_OVERLAY_PERCENTAGE = u"overlayPercentage"_s;
inline const QString PROP_CALLOUT_ALIGN = u"callOutAlign"_s;
inline const QString PROP_FONT_GROUP_ID = u"fontGroupId"_s;

// Its text
inline const QString PROP_TEXT_VALIGN = u"textVAlign"_s;
inline const QString PROP_FONT_SIZE = u"fontSize"_s;
inline const QString PROP_HIGHLIGHTED = u"highlighted"_s;
inline const QString PROP_PREFIX = u"prefix"_s;
inline const QString PROP_SUFFIX = u"suffix"_s;
inline const QString PROP_ALLOW_NUMBER_ANIMATION = u"allowNumberAnimation"_s;
inline const QString PROP_ALL_CAPS = u"allCaps"_s;
inline const QString PROP_IS_MASK = u"isMask"_s;
// Also the name of the element that has it in the sample, where text="Collect" stands on a text
// element.
inline const QString PROP_TEXT = u"text"_s;
inline const QString PROP_CLICKABLE_HIGHLIGHT = u"clickableHighlight"_s;
// The text has an H that the constant's name lacks; its vertical counterpart is "textVAlign".
inline const QString PROP_TEXT_ALIGN = u"textHAlign"_s;
inline const QString PROP_VAUTOSIZE = u"vAutoSize"_s;

// Its picture and colour
inline const QString PROP_COLOR = u"color"_s;
inline const QString PROP_ITEM_COLOR = u"itemColor"_s;
inline const QString PROP_ALPHA = u"alpha"_s;
inline const QString PROP_IMAGE_CLIP = u"imageClip"_s;
inline const QString PROP_IMAGE_FILTER = u"imageFilter"_s;
inline const QString PROP_SCALE_TYPE_INDEX = u"scaleTypeIndex"_s;
// The 1 belongs to the name and does not count anything here.
inline const QString PROP_IMAGE_BOUNDS = u"imagebounds1"_s;
inline const QString PROP_ICON_COLOR = u"iconColor"_s;
inline const QString PROP_IMAGE_PATH = u"imagePath"_s;
// The text is "placeHolderPath", without the "image" of the constant's name.
inline const QString PROP_PLACEHOLDER_IMAGE_PATH = u"placeHolderPath"_s;

// Its geometry
inline const QString PROP_X = u"x"_s;
inline const QString PROP_Y = u"y"_s;
// An attribute of its own beside "flipX" and "flipY"; reading one says nothing about the other
// two.
inline const QString PROP_FLIP = u"flip"_s;
inline const QString PROP_FLIP_X = u"flipX"_s;
inline const QString PROP_FLIP_Y = u"flipY"_s;
// All in small letters, unlike "scaleTypeIndex".
inline const QString PROP_SCALE9GRID = u"scale9grid"_s;

// In catalogues, motions and rich texts
inline const QString PROP_HSCALE = u"hscale"_s;
inline const QString PROP_VSCALE = u"vscale"_s;
inline const QString PROP_ASPECT_RATIO = u"aspectratio"_s;
inline const QString PROP_HIGHLIGHT_ANIMATEID = u"highlightAnimateId"_s;
// The same text as PROP_COLOR, but for a rich text: the model's default text has the number 0
// here, where an item has a name such as "color1".
inline const QString PROP_TEXT_COLOR = u"color"_s;
// Written out as "true" or "false": the default text has "false" for bold, italic and underline,
// so the attribute's mere presence does not mean that it is on.
inline const QString PROP_TEXT_BOLD = u"bold"_s;
inline const QString PROP_TEXT_ITALIC = u"italic"_s;
inline const QString PROP_TEXT_UNDERLINE = u"underline"_s;
// A plain number, 22 in the default text.
inline const QString PROP_TEXT_SIZE = u"size"_s;
// The name with its blanks, such as "PT Sans"; FontLoader takes them out only for the file's name.
inline const QString PROP_TEXT_FONT = u"font"_s;

} // namespace rillex::diagrams::DiagramPropertyConstants
