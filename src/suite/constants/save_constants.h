#pragma once

#include <QString>

// What is said to the save dialog of a store build, and what it says.
namespace rillex::suite::SaveConstants {

inline const QString EVENT_SAVE_STATUS_UPDATE = u"saveFile"_s;
inline const QString EVENT_SAVE_SUCCESS = u"saveSuccess"_s;

} // namespace rillex::suite::SaveConstants
