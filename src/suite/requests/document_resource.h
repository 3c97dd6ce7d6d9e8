#pragma once

#include <QString>

namespace rillex::suite {

// The root for loads of a stored document's files, with the user's session: what follows it is a file's path. The server's
// address ends in "/".
QString documentResourceRoot(const QString& server, const QString& documentId);

} // namespace rillex::suite
