#pragma once

#include <QSize>
#include <QString>

// The presentation engine's sizes and words. The names in its documents are in document_constants.h. All sizes are pixels of
// the slide as it was designed, whatever the application's scale factor is.
namespace rillex::presentation::Constants {

// The slide; a document that opens brings its own size.
inline int INT_SLIDE_DEFAULT_WIDTH = 1024;
inline int INT_SLIDE_DEFAULT_HEIGHT = 768;
inline constexpr QSizeF usualSlide(1024, 768); // for which layouts, looks and sizes of fonts are made
inline constexpr double usualSlideHeight = usualSlide.height();
// Of fonts, margins and whatever else has a fixed size: on a slide higher than usual it grows.
inline double growthOn(double slideHeight)
{
    return slideHeight > usualSlideHeight ? slideHeight / usualSlideHeight : 1;
}
inline constexpr int DEFAULT_TITLE_FONT_SIZE = 55;
inline constexpr int DEFAULT_SUBTITLE_FONT_SIZE = 40;
inline const QString STR_DEFAULT_THEME_ID = u"com.serevo.ipad.default"_s;
inline const QString USER_TEMPLATE = u"CUSTOM"_s; // the kind of slides that a user's own template gave

// Pictures
inline constexpr int INT_IMG_WIDTH = 155; // of a thumbnail
inline constexpr int INT_IMG_HEIGHT = 117;
inline constexpr int INT_MAX_IMAGE_WIDTH = 2014; // of a photo that is taken from a photo service
inline constexpr int INT_MAX_IMAGE_HEIGHT = 2014;
inline const QString STR_ASSET_TYPE_IMAGE = u"image"_s;
inline const QString STR_IMAGE_ELEMENT = u"imageContent"_s; // the name of a background's picture

// Pages that a photo's credits lead to: its licence, by number, and in front of its owner's identifier
inline const QString CC_FLICKR_LICENSE_4_URL = u"https://creativecommons.org/licenses/by/2.0/"_s;
inline const QString CC_FLICKR_LICENSE_7_URL = u"https://www.flickr.com/commons/usage/"_s;
inline const QString FLICKR_PHOTO_OWNER_ID_URL = u"https://www.flickr.com/photos/"_s;

// Folders of the engine's resources
inline const QString LOCAL_RESOURCES_FOLDER_NAME = u"projectResources/"_s;
inline const QString SERVER_RESOURCES_FOLDER_NAME = u"assets/projectResources/"_s;
inline const QString RESOURCE_FOLDER_PATTERNS_NAME = u"patterns/"_s;
inline const QString WORKING_FOLDER_NAME = u"nivraTemp/"_s; // of the open document's files, in the application's storage

// Charts: what can be stretched and what can't
inline const QString CHART_TYPE_NORMAL = u"normalChart"_s;
inline const QString CHART_TYPE_NON_DATA = u"nonDataChart"_s;

// The editor's area and the busy bar
inline constexpr int EDITOR_LEFT_PADDING = 100;
inline constexpr int INT_APP_BUTTON_SIZE = 80;
inline constexpr int INT_SLIDER_WIDTH = 190;
inline constexpr int INT_FOOTER_HEIGHT = 60;
inline constexpr int INT_MAIN_MENU_BUTTON_HEIGHT = 60;
inline constexpr int INT_APP_FONT_SIZE_18 = 18;
inline const QString STR_APPLICATION_FONT_FAMILY_BOOK = u"Roberto_Regular"_s;
inline constexpr int INT_PAD_5 = 5;
inline constexpr int INT_PAD_10 = 10;
inline constexpr int INT_PAD_20 = 20;
inline constexpr int INT_PAD_40 = 40;

// Other words
inline const QString EMPTY_STRING = u""_s;
inline const QString STR_SLIDE_TEXT = u"text"_s; // the property that an editor is told of when a text changed
inline const QString STR_SUCCESS = u"Success"_s;
inline const QString STR_FAULT = u"Fault"_s;

} // namespace rillex::presentation::Constants
