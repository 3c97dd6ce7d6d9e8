/*
 * Gives the words for reading a reply in two steps: the status tells how it ended, and the code
 * tells why. The sentences for people are kept apart from both.
 */
#pragma once

#include <QString>

// What the suite's server answers.
namespace rillex::suite::SessionConstants {

// "status" of a reply's root
inline const QString STR_RESPONSE_STATUS_SUCCESS = u"0"_s;
// The statuses are text, so compare them with strings and not with numbers.
inline const QString STR_RESPONSE_STATUS_FAILURE = u"1"_s;
inline const QString STR_RESPONSE_STATUS_CONSTRAINT_VIOLATION = u"2"_s; // a limit of the account is reached

// Its "code"
inline const QString STR_RESPONSE_CODE_SESSION_TIMEOUT = u"IGN019"_s;
inline const QString STR_RESPONSE_CODE_DUPLICATE_LOGIN = u"IGN020"_s;
inline const QString STR_RESPONSE_CODE_NO_PERMISSION = u"IGN028"_s;
inline const QString STR_RESPONSE_CODE_CONSTRAINT_SPACE_UPLOAD = u"ISD003"_s;
inline const QString STR_RESPONSE_CODE_CONSTRAINT_COUNT_UPLOAD = u"ISD004"_s;
inline const QString STR_RESPONSE_CODE_CONSTRAINT_SPACE_NEW = u"ISD005"_s;
inline const QString STR_RESPONSE_CODE_CONSTRAINT_COUNT_NEW = u"ISD006"_s;
inline const QString STR_RESPONSE_CODE_CONSTRAINT_SPACE_CLONE = u"ISD008"_s;
inline const QString STR_RESPONSE_CODE_CONSTRAINT_COUNT_CLONE = u"ISD009"_s;
// An update has a code for space but none for a count. The numbers also have gaps, with no ISD007
// or ISD010 here, so compare whole codes and not ranges.
inline const QString STR_RESPONSE_CODE_CONSTRAINT_SPACE_UPDATE = u"ISD011"_s;

// What people read
inline const QString STR_MSG_DUPLICATE_LOGIN = u"You have been logged out because of duplicate login. Please re-login to continue"_s;
inline const QString STR_MSG_SESSION_TIMEOUT = u"You have been logged out because of session time out. Please re-login to continue"_s;
// No code above belongs to it: without a connection there is no reply to read one from.
inline const QString STR_MSG_CHECK_CONNECTION = u"Please check your internet connection"_s;

} // namespace rillex::suite::SessionConstants
