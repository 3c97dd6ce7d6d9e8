#pragma once

#include <QString>

namespace rillex::stacks {

// Of a stack's node and its entries
inline const QString PROP_IMAGESTACK_NAME = u"imageStackName"_s;
inline const QString PROP_IMAGESTACK_SUB_CATEGORY = u"imageStackSubCategory"_s;
inline const QString PROP_TEXTSTACK_NAME = u"textStackName"_s;
inline const QString PROP_TEXTSTACK_SUB_CATEGORY = u"textStackSubCategory"_s;
inline const QString PROP_DEFAULT_NODE = u"defaultNode"_s;
inline const QString PROP_NUMBER_DATA_OPTION = u"numberDataOption"_s;
inline const QString PROP_THEME_NAME = u"themeName"_s;
inline const QString PROP_CORPORATE = u"hasCorporateAssets"_s;
inline const QString PROP_W = u"width"_s;
inline const QString PROP_H = u"height"_s;
inline const QString PROP_IMAGE_PATH = u"imagePath"_s;
inline const QString PROP_TEXT = u"text"_s;
inline const QString PROP_CAROSEL_TEXT = u"caroselText"_s;
inline const QString PROP_ENDING_TEXT = u"endingText"_s;
inline const QString PROP_STRIKE_THROUGH = u"strikeThrough"_s;

// What an editor lets a stack hold
inline constexpr int INT_MIN_IMAGES = 2;
inline constexpr int INT_MAX_IMAGES = 10;
inline constexpr int INT_MIN_TEXT = 2;
inline constexpr int INT_MAX_TEXT = 6;

// What both kinds of stacks send. The ends of steps bubble; the filler tells the first of them for each step.
namespace StackEventConstant {
inline const QString EVENT_ALL_ANIMATION_COMPLETE = u"allAnimationComplete"_s;
inline const QString EVENT_ANIMATION_SEQUENCE_COMPLETE = u"animationSequenceComplete"_s;
inline const QString EVENT_ANIMATION_ONE_AT_TIME_COMPLETE = u"animationOneAtTimeComplete"_s;
inline const QString EVENT_BACKWARD_ANIMATION_COMPLETE = u"backwardAnimationComplete"_s;
inline const QString EVENT_UPDATE = u"update"_s;            // it has jumped to another position
inline const QString EVENT_EDITABLE = u"eventEditable"_s;   // its playback has been stopped
inline const QString EVENT_SELECTOR = u"selectorHandler"_s; // with { data, index } of what is selected, or with nothing
inline const QString EVENT_DRAG_HANDLER = u"dragHandler"_s; // among an editor's panels
} // namespace StackEventConstant

namespace ImageStackEventConstant {
using namespace StackEventConstant;
inline const QString EVENT_UPDATE_COMPONENT_THEME = u"updateImageStackComponentTheme"_s;
inline const QString EVENT_IMAGE_STACK_EDITOR = u"imageStackEditor"_s; // sent on a stack, it opens the host's editor for it

// Among an editor's panels
inline const QString EVENT_ADD_IMAGE = u"addImage"_s;
inline const QString EVENT_ADD_IMAGE_FILTER = u"addImageFilter"_s;
inline const QString EVENT_CHANGE_IMAGE = u"changeImage"_s;
inline const QString EVENT_CROP_IMAGE = u"cropImage"_s;
inline const QString EVENT_DELETE_IMAGE = u"deleteImage"_s;
inline const QString EVENT_EDIT_IMAGE = u"editImage"_s;
inline const QString EVENT_UPDATE_IMAGESTACK_EDITOR = u"updateImageStackEditor"_s;
} // namespace ImageStackEventConstant

namespace TextStackEventConstant {
using namespace StackEventConstant;
inline const QString EVENT_UPDATE_COMPONENT_THEME = u"updateTextStackComponentTheme"_s;

// Among an editor's panels
inline const QString EVENT_ADD_TEXT = u"addText"_s;
inline const QString EVENT_DELETE_TEXT = u"deleteText"_s;
inline const QString EVENT_UPDATE_TEXTSTACK_EDITOR = u"updateTextStackEditor"_s;
} // namespace TextStackEventConstant

} // namespace rillex::stacks
