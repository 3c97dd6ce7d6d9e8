/*
 * Gives each type of event one constant, so that sender and listener can't differ in spelling. The
 * loaders and the shared model send those of the first group that tell of something loaded or set.
 * The texts don't always follow from the constants' names, as
 * "onSlideElementAnimationSequenceOver" shows, so the constant is to be used and not a text typed
 * by hand. No two constants have the same text, and a new one must keep to that, or listeners
 * would hear both events.
 */
#pragma once

#include <QString>

// The types of the events that diagrams and their elements send.
namespace rillex::diagrams::DiagramEventConstants {

// Loading
inline const QString EVENT_FONT_LOAD_COMPLETE = u"fontLoadComplete"_s;
// DiagramLoader sends it before EVENT_UPDATE_COMPONENT_THEME, with an empty theme where none could
// be had.
inline const QString EVENT_LOAD_COMPLETE = u"loadComplete"_s;
// Its themeName is the one that was used in the end, which may be the fallback.
inline const QString EVENT_UPDATE_COMPONENT_THEME = u"updateComponentTheme"_s;
// Sent at each call of the setter, even if the library is the same as before.
inline const QString EVENT_LOAD_ANIMATE_ELEMENT = u"loadAnimateElement"_s;
// The new animations can already be read from the model when this arrives.
inline const QString EVENT_LOAD_NUMBER_ANIMATION_XML = u"loadNumberAnimationXml"_s;
inline const QString EVENT_GET_DIAGRAM_DATA = u"getDiagramData"_s;

// An element has drawn itself
inline const QString EVENT_SHAPE_DRAWN = u"fxgShapeDrawn"_s;
inline const QString EVENT_IMAGE_DRAWN = u"fxgImageDrawn"_s;
inline const QString EVENT_PNG_SHAPE_CREATED = u"PNGShapeCreated"_s;
inline const QString EVENT_UPDATE_SWF = u"updateSWF"_s;
inline const QString EVENT_UPDATE_BACKGROUND_SWF = u"updateBackgroundSWF"_s;
inline const QString EVENT_CHANGE_TEXT_POSITION = u"changeTextPositon"_s;
// In capitals, unlike the others; "update" would be another type.
inline const QString EVENT_UPDATE = u"UPDATE"_s;

// Editing
inline const QString EVENT_SELECTOR_HANDLER = u"selectorHandler"_s;
inline const QString EVENT_ROLL_OVER_SELECTOR_HANDLER = u"onRollOverSelectorHandler"_s;
inline const QString EVENT_UPDATE_DIAGRAM_TEXT = u"updateDiagramText"_s;
inline const QString EVENT_UPDATE_TRANSFORM_BOUNDS = u"updateTransformBounds"_s;
inline const QString EVENT_ADD_SWF = u"addSWF"_s;

// Requests to the editor: they bubble, and the listener reads the item of their target
inline const QString EVENT_ON_TEXT_EDIT = u"onTextEdit"_s;
inline const QString EVENT_NUMBER_EDIT = u"numberEdit"_s;
inline const QString EVENT_ICON_IMAGE_MENU = u"iconImageMenu"_s;
inline const QString EVENT_ICON_MENU = u"iconMenu"_s;
inline const QString EVENT_IMAGE_EDITOR = u"imageEditor"_s;
inline const QString EVENT_MICROCHART_EDIT = u"microchartEdit"_s;

// An element's own animation
inline const QString EVENT_END_IMAGE_ANIMATION = u"endImageAnimation"_s;
inline const QString EVENT_END_TIMER = u"endTimer"_s;
inline const QString EVENT_END_MOTION_ANIMATION = u"endMotionAnimation"_s;
inline const QString EVENT_SWF_ANIMATION_COMPLETE = u"swfAnimationComplete"_s;
inline const QString EVENT_START_DIAGRAM_ANIMATION = u"startDiagramAnimation"_s;

// Playback
inline const QString EVENT_ANIMATION_FINISHED = u"animationFinished"_s;
inline const QString EVENT_ALL_ANIMATION_COMPLETE = u"allAnimationComplete"_s;
inline const QString EVENT_INTRO_ANIMATION_COMPLETE = u"introAnimationComplete"_s;
inline const QString EVENT_ANIMATION_SEQUENCE_COMPLETE = u"animationSequenceComplete"_s;
inline const QString EVENT_ANIMATION_ONE_AT_TIME_COMPLETE = u"animationOneAtTimeComplete"_s;
inline const QString EVENT_BACKWARD_ANIMATION_COMPLETE = u"backwardAnimationComplete"_s;
inline const QString EVENT_SLIDE_ANIMATION_COMPLETED = u"onSlideElementAnimationSequenceOver"_s;

} // namespace rillex::diagrams::DiagramEventConstants
