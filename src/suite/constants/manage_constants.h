/*
 * Names the words that the suite's parts and its server must spell alike: record names, outcomes,
 * application codes, sort keys and commands. The constants are fixed when the program is built.
 * What depends on the installation is a function instead, so it is read when asked for and needs
 * its parentheses despite the capitals.
 */
#pragma once

#include <QString>

namespace rillex::suite::ManageConstants {

// Stored records
inline const QString SO_APP_DATA = u"JWAppData"_s; // which resources were copied last
inline const QString SO_USER_DATA = u"JWAIRStatus"_s; // the stored account; sealed

// How a request or a load ended
inline const QString STR_SUCCESS = u"Success"_s;
// A word for use inside the program, as in the events on documents in JWEventConstants. A reply's
// own status is "0", "1" or "2", see SessionConstants, and has to be translated before it is
// compared with this.
inline const QString STR_FAULT = u"Fault"_s;

// The suite's applications
inline const QString APP_TYPE_DASHBOARD = u""_s;
inline const QString APP_TYPE_PRESENTATION = u"ppt"_s;
inline const QString APP_TYPE_WRITER = u"doc"_s;
inline const QString APP_TYPE_EXCEL = u"xls"_s;
inline const QString APP_TYPE_MOCKUP = u"nmp"_s;
inline const QString APP_TYPE_DIAGRAMS = u"jwg"_s;
inline const QString APP_TYPE_STORYBOARD = u"story"_s;
inline const QString APP_TYPE_PROTOTYPE = u"proto"_s;
inline const QString APP_TYPE_TAVRO = u"tavro"_s;
// A code of its own: a check for "tavro" doesn't cover "jq", so code meant for both editions has
// to name both.
inline const QString APP_TYPE_QIRO_TAVRO = u"jq"_s; // its earlier edition

// Kinds of build
inline const QString APP_VERSION_AIR = u"air"_s; // installed
inline const QString APP_VERSION_WEB = u"web"_s; // in a browser

// Keys by which the document list is sorted
inline const QString SORT_AUTHOR = u"author"_s;
// Lower case throughout, while the presence key "invitationPending" has a capital. QString
// compares case by default, so "createDate" would not match.
inline const QString SORT_CREATE_DATE = u"createdate"_s;
inline const QString SORT_DOC_NAME = u"name"_s;

// Keys of a contact's presence
inline const QString STR_CONTACT_ONLINE = u"online"_s;
inline const QString STR_CONTACT_INVITATION_PENDING = u"invitationPending"_s;

// Commands of the suite's server, below its base address
inline const QString STR_URL_AUTHKEY = u"getAuthKeyX.do"_s;
// None of these commands begins with a slash, so the base address or whoever joins them must
// supply it: a base ending in "suite/" gives "suite/loginX.do".
inline const QString STR_URL_USER_LOGIN = u"loginX.do"_s;
inline const QString STR_URL_USER_LOGOUT = u"logoutX.do"_s;
inline const QString STR_URL_LOGIN_GOOGLE_OAUTH = u"loginGoogleOAuthX.do"_s;
inline const QString STR_URL_GOOGLE_LOGIN = u"googleLoginPage.do"_s;
inline const QString STR_URL_CHK_SESSION_VALIDITY = u"isSessionValidX.do"_s;
// The one command here that lies in a folder and doesn't end in ".do", so neither may be added by
// rule.
inline const QString STR_URL_FORGOT_PASSWORD = u"jsp/RemindPassword.jsp"_s;
inline const QString STR_URL_REGISTER_USER = u"showRegistrationPage.do"_s;
inline const QString STR_URL_APPS_INFO = u"getAppsInfoX.do"_s;

inline const QString STR_URL_DOCLIST = u"getDocumentsX.do"_s;
inline const QString STR_URL_OPEN_WEB_DOCUMENT = u"openWebDoc.do"_s;
inline const QString STR_URL_NEWDOC = u"secureDocumentNewDocX.do"_s;
inline const QString STR_URL_UPLOADDOC = u"secureDocumentUploadX.do"_s;
inline const QString STR_URL_RENAME_DOC = u"renameX.do"_s;
inline const QString STR_URL_CLONE_DOC = u"secureDocumentCloneDocX.do"_s;
// Some commands have an X before ".do" and some, like this one, have none. It is part of the name
// and can't be inferred from a neighbour such as "renameX.do".
inline const QString STR_URL_EXPORT_DOC = u"exportDoc.do"_s;
inline const QString STR_URL_EXPORT_SWF = u"exportToSWF.do"_s;
inline const QString STR_URL_SAVE_COMMENTS = u"updateDocComments.do"_s;
inline const QString STR_URL_PURGE_DOC_REVISIONS = u"purgeDocRevisions.do"_s;
inline const QString STR_URL_GET_DOC_UNIFIEDDETAILS = u"getDocumentUnifiedDetailsX.do"_s;
inline const QString STR_URL_WORKSPACE_CATEGORY_DETAILS = u"getDocumentWorkspaceAndTagsDetailsX.do"_s;
inline const QString STR_URL_DOCUSERS = u"getDocUsersX.do"_s;
inline const QString STR_URL_IS_PUBLIC_DOCUMENT = u"isDocumentPublicX.do"_s;
inline const QString STR_URL_PERMISSION_ACCESS_REQUEST = u"permissionAccessRequestX.do"_s;
inline const QString STR_URL_PERMISSION_REQUEST_REMIND_EMAIL_URL = u"sendReminderEmailX.do"_s;

inline const QString STR_URL_ALL_CONTACTS = u"getMyContactsX.do"_s;
inline const QString STR_URL_ADD_CONTACTS = u"addMyContactsX.do"_s;
inline const QString STR_URL_DELETE_CONTACT = u"deleteMyContactsX.do"_s;
// A command like those around it, though its name lacks their STR_URL_ prefix; a search for the
// prefix misses it.
inline const QString GOOGLE_CONTACTS = u"googleContactsAuth.do"_s;
inline const QString STR_URL_GET_USER_PENDING_NOTES = u"getUserPendingNotesX.do"_s;
inline const QString STR_URL_GET_USER_PROFILE = u"viewUserProfileX.do"_s;
inline const QString STR_URL_GET_PROFILE_IMAGE = u"getProfileImage.do"_s;

// Other words
inline const QString EMPTY_STRING = u""_s;
inline const QString LOCALIZATION_LANGUAGE_EN = u"en"_s;
inline const QString EXTERNAL_SERVICE_JIRA = u"Jira"_s;
inline const QString EXTERNAL_SERVICE_CONFLUENCE = u"Confluence"_s;
// The same text as STR_CHARACTER_ENCODING in AIRWebConstants. A body sent under it needs its names
// and values percent-encoded as UTF-8: "&" within a value becomes %26 and "é" becomes %C3%A9.
inline const QString STR_CONTENT_TYPE_UTF = u"application/x-www-form-urlencoded;charset=UTF-8"_s;
// A folder's name; the command "exportDocument.do" is in AIRWebConstants.
inline const QString STR_EXPORT_SWF_FOLDER_NAME = u"exportDocument"_s;

// Settings of the installation
QString STR_URL_NIVRA_DOCUMENTS(); // "suite-website"
// Belongs with the secret below: both come from one OAuth registration and have to be changed
// together.
QString STR_GOOGLE_CLIENT_ID(); // "google-client-id"
QString STR_GOOGLE_CLIENT_SECRET(); // "google-client-secret"

} // namespace rillex::suite::ManageConstants
