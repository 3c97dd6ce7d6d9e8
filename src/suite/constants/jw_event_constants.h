#pragma once

#include <QString>

// What requests and the suite's parts announce. All but EVENT_CLOSE and EVENT_SHOW_HELP are UIEvents.
namespace rillex::suite::JWEventConstants {

// Requests
inline const QString EVENT_XML_LOAD_COMPLETE = u"xmlLoaded"_s; // { result, xmlData, type }, see XMLLoader
inline const QString EVENT_REQ_RESULT = u"result"_s; // the answer
inline const QString EVENT_REQ_FAULT = u"fault"_s; // there is no usable answer; with what came instead, if anything
inline const QString EVENT_VALIDATE_RESPONSE = u"validateResponse"_s;

// Signing in and out
inline const QString EVENT_LOGIN_SUCCESS = u"loginSuccess"_s;
inline const QString EVENT_LOGIN_FAILURE = u"loginFailure"_s; // the reply's record, or { type, message }
inline const QString EVENT_LOGOUT_SUCCESS = u"logoutSuccess"_s;
inline const QString EVENT_LOGOUT_FAILURE = u"logoutFailure"_s;
inline const QString EVENT_APPS_INFO_COMPLETE = u"appsInfoComplete"_s; // the reply's record when it failed

// Files that are chosen and sent
inline const QString EVENT_FILE_SELECTED = u"fileSelected"_s;
inline const QString EVENT_SELECTED_FILE_LOAD_COMPLETE = u"selectedFileLoadComplete"_s; // { file, bmpd }
inline const QString EVENT_FILE_CANCELED = u"fileCanceled"_s;
inline const QString EVENT_UNSUPPORTED_FILE = u"unSupportedFile"_s;
inline const QString EVENT_REQ_UPLOADING = u"uploading"_s; // the percentage so far, below 100
inline const QString EVENT_REQ_PROCESSING = u"processing"_s; // all is sent, the server works on it
inline const QString EVENT_REQ_TIMEOUT = u"timeOut"_s; // for longer than it may

// Documents; all with "Success" or "Fault"
inline const QString EVENT_RENAME_DOC_COMPLETE = u"renameComplete"_s;
inline const QString EVENT_DELETE_DOC_COMPLETE = u"deleteDocumentComplete"_s;
inline const QString EVENT_DUPLICATE_DOC_COMPLETE = u"duplicateDocumentComplete"_s;
inline const QString EVENT_EXTERNAL_EXPORT_COMPLETE = u"externalExportComplete"_s;

// People
inline const QString EVENT_CONTACTS_LOADED = u"contactsLoaded"_s;
inline const QString EVENT_CLOSE_CONTACTS = u"closeContacts"_s;
inline const QString EVENT_USER_NOTES_LOADED = u"userNotesLoaded"_s;
inline const QString EVENT_USER_ALERT = u"userAlert"_s;
inline const QString EVENT_NOTIFICATION_ITEM_CLICK = u"notificationItemClick"_s;
inline const QString EVENT_ADD_SUCCESS = u"addSuccess"_s;
inline const QString EVENT_UPDATE_SUCCESS = u"updateSuccess"_s;
inline const QString EVENT_NO_USERS = u"noUsers"_s;

// Panels, lists and colour pickers
inline const QString EVENT_CLOSE = u"close"_s;
inline const QString EVENT_SHOW_HELP = u"showHelp"_s;
inline const QString EVENT_TAB_CLOSE = u"closeTab"_s;
inline const QString EVENT_LIST_SELECT = u"listSelect"_s;
inline const QString EVENT_STD_COLOR_ITEM_MOUSE_CLICK = u"standardColorItemMouseClick"_s;
inline const QString EVENT_STD_COLOR_ITEM_MOUSE_OVER = u"standardColorItemMouseOver"_s;
inline const QString EVENT_STD_COLOR_ITEM_MOUSE_OUT = u"standardColorItemMouseOut"_s;
inline const QString EVENT_MORE_COLOR_ITEM_CHANGED = u"moreColorItemChanged"_s;
inline const QString EVENT_COLOR_CHANGED = u"colorChanged"_s;
inline const QString EVENT_ALPHA_CHANGED = u"alphaChanged"_s;
inline const QString EVENT_COLOR_PICKER_CHANGED = u"colorPickerChanged"_s;

} // namespace rillex::suite::JWEventConstants
