#pragma once

#include <QString>

namespace rillex::suite::AIRWebConstants {

// What the document controller and those around it announce
inline const QString EVENT_APPLICATION_INIT_COMPLETE = u"applicationInitComplete"_s; // { type }: one of the codes for the start
inline const QString EVENT_HANDLE_THIRDPARTY_LOGIN = u"handleThirdPartyLogin"_s; // the host renews the Google sign-in; a plain event
inline const QString EVENT_NET_STATUS_CHANGE = u"netStatusChange"_s;
inline const QString EVENT_XML_LANGUAGE_LOADED = u"xmlLanguageLoaded"_s; // the language file's tree
inline const QString EVENT_DOCS_LIST_LOADED = u"docsListLoaded"_s;
inline const QString EVENT_FILE_NEW = u"fileNew"_s;
inline const QString EVENT_DOC_LOAD_INIT = u"docLoadInit"_s; // opening begins
inline const QString EVENT_DOC_XML_LOADED = u"docXMLLoaded"_s;
inline const QString EVENT_DOC_XML_LOAD_FAILURE = u"docXMLLoadFailure"_s;
inline const QString EVENT_LOCAL_IMPORT_LOADED = u"localImportLoaded"_s;
inline const QString EVENT_PERMISSION_LOADED = u"permissionLoaded"_s;
inline const QString EVENT_SAVE_COMPLETE = u"saveComplete"_s;
inline const QString EVENT_SAVE_FAILED = u"saveFailed"_s; // the reply's record
inline const QString EVENT_SAVE_CANCELLED = u"saveCancelled"_s;
inline const QString EVENT_OFFLINE_UPDATE_ENDED = u"offlineUpdateEnded"_s; // the record of the queued save that failed, or none
inline const QString EVENT_SAVES_SET_APART = u"savesSetApart"_s; // { docId, message }: queued ones became a document of their own
inline const QString EVENT_FILE_DRAG_DROP = u"fileDragDrop"_s;

// Codes for the start
inline const QString STR_INIT_FILE_PARAM = u"initFileParam"_s; // a file opens
inline const QString STR_SHOW_SPLASH_SCREEN = u"showSplashScreen"_s;
inline const QString STR_SHOW_FILE_NEW_POPUP = u"showFileNewPopup"_s;
inline const QString STR_OPEN_DOCUMENT = u"openDocument"_s;
inline const QString STR_SHOW_LOGIN = u"showLogin"_s;

// Codes for a document that does not open
inline const QString STR_NO_READ_PERMISSION = u"noPermission"_s;
inline const QString STR_DOC_NOT_AVAILABLE = u"docNotAvailable"_s;

// Codes for a dropped file
inline const QString STR_FILE_IMAGE = u"fileImage"_s;
inline const QString STR_FILE_LOCAL_OPEN = u"fileLocalOpen"_s;

// Commands of the suite's server, below its base address
inline const QString URL_FIRST_UPLOAD_AIR_DOC = u"secureDocumentNewDocAIRX.do"_s;
inline const QString URL_SECURE_DOCUMENT_ZIP = u"secureDocumentNewDocImportAIRX.do"_s;
inline const QString URL_DOWNLOAD_DOCUMENT_RESOURCEZIP = u"downloadDocumentResourceZip.do"_s;
inline const QString URL_GET_DOC_RESOURCE = u"getDocResource.do"_s; // + "?docId=" + id + "&fileName=" + path, both percent-encoded
inline const QString URL_CONVERT_DOC_RESOURCE = u"convertDocResource.do"_s;
inline const QString URL_UPDATE_DOC_XML_RESOURCES = u"updateDocXMLResources.do"_s;
inline const QString URL_COPY_COMMON_DOC_RESOURCES = u"copyCommonDocResources.do"_s;
inline const QString URL_SAVE_DOCUMENT_RESOURCE_ZIP = u"saveDocResourceZip.do"_s;
inline const QString URL_UPDATE_SERVICEDOC = u"updateServiceDocX.do"_s;
inline const QString URL_EXPORT_EXTERNAL_SERVICE = u"exportDocument.do"_s;
inline const QString URL_DOCALERT = u"docAlertX.do"_s;

// Other words
inline const QString STR_EXTERNAL_IMPORT_FILENAME = u"NivraImport"_s; // what an imported document was, inside its package
inline const QString STR_CHARACTER_ENCODING = u"application/x-www-form-urlencoded;charset=UTF-8"_s;

} // namespace rillex::suite::AIRWebConstants
