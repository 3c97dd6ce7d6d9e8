/*
 * Holds the roots for loads and the fixed words that pages, controls and loaders share. The roots
 * can change and are common to the process: set() stores a path, and get() resolves it through the
 * model when a load needs it. The words are compared exactly, case included, so "Image" and
 * "image" would be two types. As inline variables they are single objects, whichever source files
 * include them.
 */
#pragma once

#include <QString>

namespace rillex::infographics::ZavadovConstants {

// A root for loads. Each reading passes it through the model's hook for dynamic paths, and keeps the answer.
class BasePath {
public:
    // Stored as given. The hook isn't asked before get(), so a root may be set before the hook is.
    void set(const QString& path) { _path = path; }
    QString get();

private:
    QString _path;
};

inline BasePath STR_RESOURCES_PATH; // of motions and the default font
// requestPicture puts it straight before the path to form the source URL it reports, and adds no
// separator.
inline BasePath STR_APP_URL; // of the document's pictures
inline BasePath STR_FONT_PATH;
inline BasePath STR_ICON_PATH;

// Types of controls, and of what a placeholder holds
inline const QString STR_IMAGE = u"Image"_s;
// As a type it also picks the catalogue: the model then reads xmlIconProperties in place of
// xmlDefaultProperties.
inline const QString STR_ICON = u"icon"_s;
inline const QString STR_TEXT = u"text"_s;
inline const QString STR_ARROW = u"arrow"_s;
inline const QString STR_STICKER = u"sticker"_s;
inline const QString STR_GREETING = u"greeting"_s;
inline const QString STR_PATH = u"path"_s;
inline const QString STR_HEADER = u"header"_s;
inline const QString STR_SECTION = u"section"_s;
inline const QString STR_SHAPE = u"shape"_s;
inline const QString STR_LINE = u"line"_s;
inline const QString STR_DIAGRAM = u"diagram"_s;
inline const QString STR_GRID = u"grid"_s;
inline const QString STR_LAYOUT = u"layout"_s;
inline const QString STR_IMAGEHOLDER = u"imageplaceholder"_s;
inline const QString STR_ICONHOLDER = u"iconplaceholder"_s;
// Makes the same class of control as STR_TEXT, but a change of the document's theme passes it by.
inline const QString STR_TEXTHOLDER = u"textholder"_s;
inline const QString STR_PLACEHOLDER = u"placeholder"_s;

// How an entrance starts
inline const QString STR_ONE_AFTER_ANOTHER = u"oneAfterAnother"_s;
// A control that starts like this joins the group of the one before it; with any other value, or
// none, it opens a new group.
inline const QString STR_WITH_PREVIOUS = u"withPrevious"_s;
inline const QString STR_AFTER_PREVIOUS = u"afterPrevious"_s;

// How a load ended
inline const QString STR_SUCCESS = u"success"_s;
inline const QString STR_FAULT = u"fault"_s;

// The words and measures of an editor's tools
inline const QString STR_UP = u"up"_s;
inline const QString STR_DOWN = u"down"_s;
inline const QString STR_OVER = u"over"_s;
inline const QString STR_OVER_AND_SELECTED = u"overAndSelected"_s;
inline const QString STR_DISABLED = u"disabled"_s;
inline const QString STR_SELECTED = u"selected"_s;
inline const QString STR_UP_AND_SELECTED = u"upAndSelected"_s;
inline const QString STR_DOWN_AND_SELECTED = u"downAndSelected"_s;
inline const QString STR_DISABLED_AND_SELECTED = u"disabledAndSelected"_s;
inline const QString STR_NORMAL = u"normal"_s;
inline const QString STR_DELETED = u"deleted"_s;
inline const QString STR_APPEND = u"append"_s;
inline const QString STR_INSERT = u"insert"_s;
inline const QString STR_MOVED = u"moved"_s;
inline const QString STR_STYLE = u"style"_s;
inline const QString STR_IMAGE_JPEG = u"image/jpeg"_s;
// Marks a manifest entry whose source URL doesn't name the server's document resource call; the
// others get an empty string.
inline const QString STR_EXTERNAL = u"external"_s;
inline const QString STR_BRING_FORWARD = u"Bring Forward"_s;
inline const QString STR_SEND_BACKWARD = u"Send Backward"_s;
inline constexpr int INT_FONT_10 = 10, INT_FONT_12 = 12, INT_FONT_14 = 14, INT_FONT_16 = 16;
inline constexpr int INT_FONT_18 = 18, INT_FONT_20 = 20, INT_FONT_22 = 22, INT_FONT_24 = 24;
inline constexpr int INT_PAD_1 = 1, INT_PAD_2 = 2, INT_PAD_3 = 3, INT_PAD_4 = 4, INT_PAD_5 = 5, INT_PAD_8 = 8;
inline constexpr int INT_PAD_10 = 10, INT_PAD_12 = 12, INT_PAD_15 = 15, INT_PAD_20 = 20, INT_PAD_30 = 30, INT_PAD_40 = 40;
inline constexpr int INT_TOOLBAR_BUTTON_WIDTH = 55, INT_TOOLBAR_BUTTON_HEIGHT = 45;

} // namespace rillex::infographics::ZavadovConstants
