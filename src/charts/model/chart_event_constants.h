/*
 * Gives the events of charts their type texts, so that sender and listener name the same event
 * through one constant. The text is what gets matched, and it often differs from the constant's
 * name in wording or spelling. ChartModel sends two of them itself, for fonts and for assets.
 * ChartAssetManager uses none of them: its event type is the name of the package.
 */
#pragma once

#include <QString>

// What charts announce.
namespace rillex::charts::ChartEventConstants {

// Loading and drawing
inline const QString EVENT_CHART_ADD_COMPLETE = u"chartAddComplete"_s;
// ChartModel sends this once its whole font queue is worked through, also when a font failed, so
// it does not prove that a font is there.
inline const QString EVENT_FONT_LOAD_COMPLETE = u"fontLoadComplete"_s;
// ChartModel::loadChartAssets() sends this inside the call, so a listener has to be added before
// it. It is a different text from "assetLoaded" further down.
inline const QString EVENT_CHART_ASSET_LOAD_COMPLTE = u"assetLoadComplete"_s;
inline const QString EVENT_STYLE_XML_LOAD_COMPLETE = u"styleXmlLoadComplete"_s;
inline const QString EVENT_ADDED_COMPLETED = u"addCompleted"_s;
// The text is spelled like the constant itself, unlike its neighbours, so it cannot be derived
// from their pattern.
inline const QString EVENT_ADDED_INITIALIZED = u"EVENT_ADDED_INITIALIZED"_s;
inline const QString EVENT_NEW_THEME_LOADED = u"newThemeLoaded"_s; // { themeName, themeData }
inline const QString EVENT_CHART_FXGRENDER_COMPLETED = u"chartsFxgRenderComplete"_s;
inline const QString EVENT_SERIESITEM_DRAW_COMPLETED = u"chartSeriesItemDrawCompleted"_s;
inline const QString EVENT_SERIES_DRAW_COMPLETED = u"chartSeriesDrawCompleted"_s;
inline const QString EVENT_CHART_DRAW_COMPLETED = u"chartDrawCompleted"_s;

// Playing
inline const QString EVENT_CHART_ANIMATION_COMPLETE = u"animationComplete"_s;
inline const QString EVENT_CHART_ALL_ANIMATION_COMPLETE = u"allAnimationComplete"_s;
inline const QString EVENT_CHART_ANIMATION_STOP = u"chartAnimationStop"_s;
inline const QString EVENT_CHART_SEQUENCE_ANIMATION_COMPLETE = u"animationSequenceComplete"_s;
inline const QString EVENT_ANIMATION_ONE_AT_TIME_COMPLETE = u"animationOneAtTimeComplete"_s;
inline const QString EVENT_BACKWARD_ANIMATION_COMPLETE = u"backwardAnimationComplete"_s;

// Highlights and their callouts
inline const QString EVENT_CHART_HIGHLIGHT_VIEW_COMPLETE = u"highlightViewComplete"_s;
inline const QString EVENT_CONNECTOR_SHOW_ANIMATION_COMPLETE = u"connectorShowAnimationComplete"_s;
inline const QString EVENT_CONNECTOR_HIDE_ANIMATION_COMPLETE = u"connectorHideAnimationComplete"_s;
inline const QString EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE = u"calloutShowAnimationComplete"_s;
inline const QString EVENT_CALLOUT_HIDE_ANIMATION_COMPLETE = u"calloutHideAnimationComplete"_s;
// The text shares little with the constant's name; look for "onSlideElementAnimationSequenceOver"
// when tracing events by their type.
inline const QString EVENT_SLIDE_ANIMATION_COMPLETED = u"onSlideElementAnimationSequenceOver"_s;
inline const QString EVENT_CALLOUT_DRAW_COMPLETE = u"calloutDrawComplete"_s;
// The spelling "Squence" is part of the value: code that writes the text out has to spell it the
// same way to match.
inline const QString EVENT_ELEMENT_CALLOUT_SEQUENCE_ANIMATION_COMPLETE = u"elementCalloutSquenceAnimationCompleted"_s;
inline const QString EVENT_HIGHLIGHT_SLIDE_ANIMATION_STATRTED = u"highlightSlideAnimationStarted"_s; // { slideId }
// Carries the same key as the start event, so a listener can pair an end with its start.
inline const QString EVENT_HIGHLIGHT_SLIDE_ANIMATION_ENDED = u"highlightSlideAnimationEnded"_s; // { slideId }

// Editing
inline const QString DATA_INLINE_EDIT = u"chartInlineDataEditEvent"_s;
inline const QString DATA_INLINE_EDIT_BEGIN = u"chartInlineDataEditBeginEvent"_s;
inline const QString DATA_INLINE_EDIT_COMPLETE = u"chartInlineDataEditCompleteEvent"_s;
inline const QString EVENT_CHART_ICON_CLEAR = u"chartIconClear"_s;
inline const QString EVENT_CHART_NIVRAEDITOR_CALL = u"chartNivraEditorCall"_s; // the selected placeholder, none to close
inline const QString EVENT_CHART_UPDATED = u"chartUpdated"_s; // bubbles; { xmlData, type }
// The payload key is "xml" here but "xmlData" in EVENT_CHART_UPDATED, so one handler cannot read
// both in the same way.
inline const QString EVENT_CHART_UPDATED_BASE = u"chartUpdatedBase"_s; // bubbles; { xml }

// For an editor that embeds the charts: between its own parts
inline const QString EVENT_ASSET_LOADED = u"assetLoaded"_s;
inline const QString EVENT_UPDATED_COMPLETED = u"updateCompleted"_s;
// A text of its own, which keeps it apart from an ordinary mouse "click".
inline const QString BUTTON_CLICK = u"chartsButtonClickEvent"_s;
inline const QString EVENT_CHART_VALUE_DELETE_COMPLETED = u"deleteCompleted"_s;
inline const QString EVENT_THEME_MENU_LOAD_COMPLETE = u"themeMenuLoadComplete"_s;
inline const QString EVENT_CHART_LAYOUT_LOAD_COMPLETED = u"themeMenuLoadComplete"_s;
inline const QString EVENT_STYLE_MENU_XML_LOAD_COMPLETE = u"styleMenuXmlLoadComplete"_s;
inline const QString EVENT_MAP_MENU_XML_LOAD_COMPLETE = u"mapMenuXmlLoadComplete"_s;
inline const QString EVENT_STYLE_THEME_MENU_LOAD_COMPLETE = u"styleThemeMenuLoadComplete"_s;
inline const QString EVENT_INDRO_SEQUENCE_ANIMATION_COMPLETE = u"introSequenceAnimationComplete"_s;
inline const QString EVENT_CHART_HIGHLIGHT_ANIMATION_COMPLETE = u"highlightAnimationComplete"_s;
inline const QString EVENT_CHART_ITEM_HIGHLIGHT_ANIMATION_COMPLETE = u"itemHighlightAnimationComplete"_s;
inline const QString EVENT_CHART_ICON_CHANGE = u"chartIconChange"_s;
// Not the text of EVENT_SERIESITEM_DRAW_COMPLETED, which is "chartSeriesItemDrawCompleted"; a
// listener for one does not hear the other.
inline const QString EVENT_CALLOUT_ITEM_DRAW_COMPLETED = u"itemDrawComplete"_s;
inline const QString EVENT_ELEMENT_SEQUENCE_ANIMATION_COMPLETE = u"elementSquenceAnimationCompleted"_s;

} // namespace rillex::charts::ChartEventConstants
