/*
 * Gives the engine's parts and an embedding editor one vocabulary of names, which UIEvent carries
 * along with a payload. Sender and listener meet through the text of a string, not through the
 * constant, so code that writes a name out as a literal must match it to the letter. No two
 * constants here have the same text; a duplicate would let listeners of one event receive the
 * other as well. Each constant is inline, so the sources that include the header share one object.
 */
#pragma once

#include <QString>

// What the presentation engine announces.
namespace rillex::presentation::JQEventsConstants {

// Requests and loads
inline const QString EVENT_REQ_RESULT = u"result"_s;
inline const QString EVENT_REQ_FAULT = u"fault"_s;
inline const QString EVENT_FONT_LOAD_COMPLETE = u"onFontLoadComplete"_s;
inline const QString EVENT_COMPONENT_THEME_LOAD_COMPLETE = u"onComponentThemeLoadComplete"_s;
// A failed load comes under this name too, so a receiver has to look for bmd before it uses the
// picture.
inline const QString EVENT_SLIDE_IMAGE_LOADED = u"onSlideImageLoaded"_s; // { path, bmd, baImage }, without bmd when it failed

// Elements of a slide, bubbling
inline const QString EVENT_STYLE_THEME_CHANGE = u"onStyleThemeChange"_s;
inline const QString EVENT_SHOW_IMAGE_STACK_EDITOR = u"onShowImageStackEditor"_s;
inline const QString EVENT_SHOW_TEXT_STACK_EDITOR = u"onShowTextStackEditor"_s;
inline const QString EVENT_SHOW_HIGHLIGHT_TEXT = u"showTextHighlight"_s; // how many characters are selected
inline const QString EVENT_SLIDEELEMENT_FOCUS_CHANGED = u"slideElementFocusChanged"_s;
inline const QString EVENT_SLIDE_DOUBLE_CLICKED = u"onSlideDoubleClickEvent"_s;

// Playing a slide
inline const QString EVENT_ANIMATION_START = u"onAnimationStart"_s;
// Text, its background and icons end their animations under three separate names, so hearing one
// says nothing of the other two.
inline const QString EVENT_TEXT_ANIMATION_COMPLETE = u"textAnimationComplete"_s;
inline const QString EVENT_TEXT_BG_ANIMATION_COMPLETE = u"textBGAnimationComplete"_s;
// The text begins with "icont", unlike the constant's name; a literal elsewhere has to be spelled
// the same way.
inline const QString EVENT_ICON_ANIMATION_COMPLETE = u"icontAnimationComplete"_s;
inline const QString EVENT_SLIDE_ELEMENT_ANIMATION_SEQUENCE_OVER = u"onSlideElementAnimationSequenceOver"_s;
inline const QString EVENT_SLIDE_PRESENTATION_ADD_EVENTS = u"onSlidePresentationAddEvents"_s;
inline const QString EVENT_SLIDE_PRESENTATION_PREV_EVENTS = u"onSlidePresentationPrevEvents"_s;

// For an editor that embeds the engine: between its own parts
inline const QString PUB_SUB_DATA_LOADED = u"onPublicationDataReception"_s;
// The p of "progress" is small in the text, and comparing strings heeds case.
inline const QString EVENT_PROGRESS_BAR_UPDATE = u"eventprogressUpdate"_s;
inline const QString EVENT_NEW_DOC_NAME = u"newDocName"_s;
inline const QString EVENT_RENAME_DOC_NAME = u"renameDoc"_s;
inline const QString EVENT_POP_UP_OPTION = u"yesNoCancel"_s;
inline const QString EVENT_FILTER_SELECTED = u"filterSelected"_s;
inline const QString EVENT_FRAME_SELECTED = u"frameSelected"_s;
inline const QString EVENT_VIEW_CLEANED_UP = u"viewCleanedUp"_s;
inline const QString EVENT_SLIDE_VISIBLE_ON_EDITOR = u"onSlideVisibleOnEditor"_s;
inline const QString EVENT_ADD_NEW_SLIDE = u"addNewSlide"_s;
inline const QString EVENT_CLICK_BUTTON = u"onButtonClick"_s;
inline const QString EVENT_CLICK_DONE_BUTTON = u"onButtonDoneClick"_s;
inline const QString EVENT_SLIDE_THUMBNAILS_VISIBLE = u"onSlideThumbnailsVisible"_s;
inline const QString EVENT_SLIDE_THEMES_VISIBLE = u"onSlideThemesVisible"_s;
inline const QString EVENT_CLOSE_IMAGE_SELECTION_VIEW = u"onCloseImageSelectionView"_s;
inline const QString EVENT_SHOW_NOTES_EDITOR = u"onShowNotesEditor"_s;
inline const QString EVENT_SLIDE_VISIBLE_ON_IMAGE_EDITOR = u"onSlideVisibleOnImageEditor"_s;
inline const QString EVENT_SHOW_STYLES_PICKER = u"onShowStylesPicker"_s;
// Start, progress, success and failure of this load have a name each. Whoever shows the progress
// has to listen for both endings, or a failed load would leave it on the screen.
inline const QString EVENT_FLICKR_LARGE_IMAGE_LOAD_STARTED = u"onFlickrLargeImageLoadStarted"_s;
inline const QString EVENT_FLICKR_LARGE_IMAGE_LOAD_PROGRESS = u"onFlickrLargeImageLoadProgress"_s;
inline const QString EVENT_FLICKR_LARGE_IMAGE_LOADED = u"onFlickrLargeImageLoaded"_s;
inline const QString EVENT_FLICKR_LARGE_IMAGE_LOADING_ERROR = u"onFlickrLargeImageLoadingError"_s;
inline const QString EVENT_APPLY_TO_SLIDE = u"applyToSlide"_s;
inline const QString EVENT_SLIDE_RENDERING_COMPLETE = u"slideRenderingEvent"_s;
inline const QString EVENT_DOCUMENT_BTN_CLICK = u"onDocumentBtnClick"_s;
inline const QString EVENT_POPUP_SLIDER_CHANGE = u"onPopupSliderChange"_s;
inline const QString EVENT_SHOW_FLICKR_SELECTED_IMAGE = u"onShowSelectedImage"_s;
// Its text is close to "chartValueUpdate" and "onChartValuesChanged" below, but they are three
// events: a listener for one hears nothing of the others.
inline const QString EVENT_CHART_DRAG_VALUE_UPDATE = u"chartDragValueUpdate"_s;
// The text doesn't say what was animated, whereas the names for text, background and icon above
// do.
inline const QString EVENT_NON_DATA_CHART_ANIMATION_COMPLETE = u"animationComplete"_s;
inline const QString EVENT_CHART_VALUE_UPDATE = u"chartValueUpdate"_s;
inline const QString EVENT_CHART_DATA_LOADED = u"chartDataLoaded"_s;
inline const QString EVENT_CHART_FONT_SIZE_UPDATE = u"chartFontSizeUpdate"_s;
inline const QString EVENT_CHART_RENDERING_COMPLETE = u"chartRenderingComplete"_s;
inline const QString EVENT_IMAGE_EDITOR_MENU_UPDATE = u"imageEditorMenuUpdate"_s;
inline const QString EVENT_IMPORT_DOC_FROM_DOCLIST = u"importDocFromDocList"_s;
inline const QString EVENT_EXPORT_LOC_CHANGE = u"exportLocationChange"_s;
inline const QString EVENT_EXPORT_TYPE_CHANGE = u"exportTypeChange"_s;
inline const QString EVENT_EXPORT_IMAGE_FROM_SWF_COMPLETE = u"exportImageFromSwfComplete"_s;
// The text is "pptxExportComplete", without a word of parsing, so search for both the text and the
// constant when tracing this event.
inline const QString EVENT_PPT_EXPORT_PARSING_COMPLETE = u"pptxExportComplete"_s;
inline const QString EVENT_POP_FILE_OPTIONS_CHANGE = u"popUpFileNameChange"_s;
inline const QString EVENT_POP_CUSTOM_ALERT = u"popupCustomAlertClose"_s;
inline const QString EVENT_EXPORT_LOADING = u"exportLoading"_s;
inline const QString EVENT_EXPORT_DOCUMENT = u"exportDocument"_s;
inline const QString EVENT_CREATE_NEW_DOCUMENT = u"createNewDocument"_s;
inline const QString EVENT_DELETE_DOCUMENT = u"deleteDocument"_s;
inline const QString EVENT_DUPLICATE_DOCUMENT = u"duplicateDocument"_s;
inline const QString EVENT_ASSERT_MENU_HANDLER = u"assertMenuBtnClickHandler"_s;
inline const QString EVENT_ASSERT_MENU_TABLE = u"assertTableClickHandler"_s;
inline const QString EVENT_VIEW_CHANGE = u"viewChangeHandler"_s;
inline const QString EVENT_THEME_ITEM_READY = u"themeItemReady"_s;
inline const QString EVENT_CHART_VALUE_CHANGE = u"onChartValuesChanged"_s;
inline const QString EVENT_COLOR_UPDATE = u"colorUpdateEvent"_s;
inline const QString EVENT_MOUSE_CLICKED = u"onMouseClicked"_s;
inline const QString EVENT_STYLE_CHOOSER = u"styleChooserEvent"_s;
inline const QString EVENT_ASSET_NAVIGATION = u"assetNavigation"_s;
inline const QString EVENT_SLIDE_ELEMENT_OPTION = u"slideElementOption"_s;
inline const QString EVENT_SELECTED_PRESENTATION_MENU = u"onSelectedPresentationMenu"_s;
// A relative address, not an event: it needs a server's base in front before it can be requested.
// The event is EVENT_RENAME_DOC_NAME.
inline const QString STR_URL_RENAME_DOC = u"renameX.do"_s;
inline const QString EVENT_VIDEO_INSERT = u"onVideoInsert"_s;
// An event name in spite of the STR_ prefix, which the address above has as well.
inline const QString STR_SELECTED_SLIDE_CHANGE = u"onSelectedSlideChange"_s;
// The text has "Tme" and a small d, and literals must repeat both.
inline const QString MARK_THEME_AS_DEFAULT = u"onMarkTmeAsdefault"_s;
inline const QString EVENT_CHANGE_DIAGRAM_VIEW = u"onChangeDiagramView"_s;
inline const QString EVENT_SPLAH_PAGE_ACTION_BTN_CLICKED = u"splashPageActionButtonClicked"_s;
inline const QString EVENT_IMAGE_KESSA_CREATED = u"onImageKessaCreation"_s;
// A plain word, as "result" and "fault" are: on an object that also sends a "close" of other
// origin, the name alone can't tell the two apart.
inline const QString EVENT_CLOSE = u"close"_s;

} // namespace rillex::presentation::JQEventsConstants
