#pragma once

#include <QString>

namespace rillex::updater {

// An update is a line such as "viewer 1.5", the program file, and the publisher's signature of both. The program takes the place of
// the running one by one rename: that goes on as it is, and the next start is the new one's. False, and nothing has changed, when the
// publisher has signed no newer version of the program of this name, or it can't be written.
bool install(const QByteArray& package, const QString& name);

void setProgram(const QString& path); // another one than the running one, for tests; an empty path takes it back

} // namespace rillex::updater
