/*
 * Fixed words and sizes for listing, sorting, choosing and deleting the server's documents.
 */
#pragma once

#include <QString>

// The list of the documents on the server.
namespace rillex::suite::DocumentListConstants {

inline const QString STR_SORT_ASC = u"ASC"_s;
inline const QString STR_SORT_DESC = u"DESC"_s;
inline const QString STR_URL_DELETE_DOCUMENT = u"deleteDocsX.do"_s;
inline const QString EVENT_CONTEXT_CHANGE = u"contextChange"_s;
// The same text as EVENT_FILE_SELECTED in JWEventConstants, so the type alone doesn't tell the two
// apart.
inline const QString EVENT_FILE_SELECTED = u"fileSelected"_s;
inline const QString EVENT_DELETE_DOCS = u"deleteDocs"_s;
inline constexpr int INT_POPUP_WIDTH = 600;
inline constexpr int INT_POPUP_HEIGHT = 360;

} // namespace rillex::suite::DocumentListConstants
