#pragma once

#include <QString>

namespace rillex::suite::JWConstants {

// Panels and alerts, in pixels
inline constexpr int INT_BUTTON_HEIGHT = 24;
inline constexpr int INT_PANEL_HEADER_HEIGHT = 25;
inline constexpr int INT_PANEL_CORDER_RADIUS = 4;
inline constexpr int INT_PANEL_BORDER_SIZE = 8; // around a panel with a shadow

// Frames of icons
inline const QString STR_ICON_STYLE_ROUNDED = u"rounded"_s;
inline const QString STR_ICON_STYLE_RECTANGLE = u"rectangle"_s;
inline const QString STR_ICON_STYLE_NONE = u"none"_s;

// Where a document comes from
inline const QString STR_FILE_NEW = u"new"_s;
inline const QString STR_FILE_CLONE = u"clone"_s;
inline const QString STR_FILE_SERVER = u"server"_s;
inline const QString STR_FILE_LOCAL = u"local"_s;

} // namespace rillex::suite::JWConstants
