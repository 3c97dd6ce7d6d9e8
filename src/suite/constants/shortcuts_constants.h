#pragma once

#include <QString>

// The window that lists the keyboard shortcuts.
namespace rillex::suite::ShortcutsConstants {

inline constexpr int INT_POPUP_WIDTH = 450;
inline constexpr int INT_POPUP_HEIGHT = 495;
inline const QString EVENT_SHORTCUT_LOADED = u"shortcutsLoaded"_s;

} // namespace rillex::suite::ShortcutsConstants
