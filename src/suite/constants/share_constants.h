/*
 * Holds the vocabulary for sharing: events between the panels, sentences for people, server
 * commands and the entries that stand for whole groups. The public user and the chat service
 * differ between installations, so they are functions that read a setting, while the rest is
 * fixed.
 */
#pragma once

#include <QString>

// Sharing documents, contacts and chat.
namespace rillex::suite::ShareConstants {

// Events
inline const QString EVENT_UPDATE_PERMISSIONS_COMPLETE = u"updatePermissionsComplete"_s;
inline const QString EVENT_ADD_CONTACTS_COMPLETE = u"addContactsComplete"_s;
inline const QString EVENT_DELETE_CONTACTS_COMPLETE = u"deleteContactsComplete"_s;
inline const QString EVENT_SEARCH_CONTACTS = u"searchContacts"_s;
inline const QString EVENT_REFRESH_CONTACTS = u"refreshContactsList"_s;
// The same text as EVENT_CONTACTS_LOADED in JWEventConstants; a listener on an object that sends
// both hears both.
inline const QString EVENT_CONTACTS_LOADED = u"contactsLoaded"_s;
inline const QString EVENT_SHOW_CHAT_WINDOW = u"showChatWindow"_s;
inline const QString EVENT_SEND_CHAT_MESSAGE = u"sendChatMessage"_s;
// Name and text differ here, so a search for one doesn't lead to the other.
inline const QString EVENT_DRAG_INITIATED = u"checkContactDrag"_s;
inline const QString EVENT_SEND_STRATUS_MESSAGE = u"sendStratusMessage"_s;
inline const QString EVENT_CLOSE_MAIL_PANEL = u"closeMailPanel"_s;
inline const QString EVENT_REQUEST_SENT = u"requestSent"_s;
inline const QString EVENT_ROW_ADDED = u"rowAdded"_s;
inline const QString EVENT_ROW_DELETED = u"rowDeleted"_s;
inline const QString EVENT_SHARE_CONTACT = u"shareContact"_s;

// What people read
inline const QString STR_ENTER_EMAIL_TEXT = u"<enter e-mail id>"_s;
// Ends in a colon and a space, so that the rejected entry can follow directly.
inline const QString INVALID_EMAIL_ID_ALERT = u"Please enter a valid Email ID: "_s;
inline const QString PERMSET_LIST_IS_EMPTY = u"Please enter email IDs to save as a list"_s;
inline const QString PERMSET_LIST_AUTHOR_ERROR = u"You cannot add yourself to the permission set"_s;
inline const QString PERMSET_LIST_DUPLICATE_USERS = u"Duplicate email address present in the list"_s;
inline const QString PERMSET_LIST_INVALID_USERS = u"Invalid email address present in the list"_s;
inline const QString PERMSET_LIST_EMPTY_NAME = u"Name of permission set cannot be empty"_s;
inline const QString PERMSET_LIST_SAVE_SUCCESSFUL = u"Permission set saved successfully"_s;
inline const QString PERMSET_LIST_DELETE_SUCCESSFUL = u"Permission set deleted successfully"_s;
inline const QString PERMSET_LIST_SAVE_FAILURE = u"Permission set not saved. Please try later"_s;
inline const QString CONTACT_DELETE_SUCCESSFUL = u"Contact deleted from the list successfully"_s;
inline const QString CONTACT_INVITE_SUCCESSFUL = u"Invite for Velmont sent successfully"_s;
inline const QString CONTACT_IMPORT_SUCCESSFUL = u"Contacts imported successfully"_s;

// Commands of the suite's server
inline const QString STR_URL_SAVE_PERMISSION_SET = u"savePermissionSetX.do"_s;
inline const QString STR_URL_DELETE_PERMISSION_SET = u"deletePermissionSetX.do"_s;
inline const QString STR_URL_PERMISSION_SET_EMAILS = u"getPermissionSetDetailsX.do"_s;
inline const QString STR_URL_GET_DOC_SHARED_USERS = u"getDocSharedUsersX.do"_s;
inline const QString STR_URL_ADD_SHARED_USERS = u"addDocSharedUsersX.do"_s;
inline const QString STR_URL_DELETE_SHARED_USERS = u"deleteDocSharedUsersX.do"_s;
// The constant speaks of permissions and the command of shared users; the workspace pair below
// differs in the same way.
inline const QString STR_URL_UPDATE_DOC_PERMISSIONS = u"updateDocSharedUsersX.do"_s;
// Written "WorkSpace" with a capital S, unlike "getDocumentWorkspaceAndTagsDetailsX.do" in
// ManageConstants. Keep each spelling, as paths may depend on case.
inline const QString STR_URL_GET_WORKSPACE_SHARED_USERS = u"getWorkSpaceSharedUsersX.do"_s;
inline const QString STR_URL_UPDATE_WORKSPACE_PERMISSIONS = u"updateWorkSpaceSharedUsersX.do"_s;

// Those in a sharing list who are no single person
inline const QString STR_USER_PUBLIC = u"Internet (Anyone)"_s;
inline const QString STR_USER_REGISTERED = u"Registered Users"_s;
// Stands for every registered user and is no address, yet a check that only looks for "@" lets it
// through. Compare it whole before treating an entry as a person. Its public counterpart is not
// fixed but comes from STR_USER_PUBLIC_ID().
inline const QString STR_USER_REGISTERED_ID = u"*@*"_s;

// Settings of the installation
QString STR_USER_PUBLIC_ID(); // "suite-public-user"
QString STR_STRATUS_URL(); // "suite-chat-service"
// Read separately from the service's address, so an installation has to set both.
QString STR_STRATUS_KEY(); // "suite-chat-key"

// DocumentListConstants has both popup names too, with a height of 360 instead of 480. Code that
// opens both namespaces with using directives must qualify them, or the names are ambiguous.
inline constexpr int INT_POPUP_WIDTH = 600;
inline constexpr int INT_POPUP_HEIGHT = 480;
inline constexpr int INT_SHARE_CONTACTS_HEADER_HEIGHT = 32;

} // namespace rillex::suite::ShareConstants
