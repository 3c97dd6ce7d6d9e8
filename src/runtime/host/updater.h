#pragma once

#include "runtime/object/callback.h"

namespace rillex::updater {

// An update is a line such as "viewer 1.5", the program file, and the publisher's signature of both. The program takes the
// place of the running one by one rename, and is started. False, and nothing has changed, when the publisher has signed no newer
// version of the program of this name, or it can't be written.
bool install(const QByteArray& package, const QString& name);
bool hasInstalled(); // this program is about to end then

// Another program than the running one, and another way to start it: for tests. An empty path takes it back.
void setProgram(const QString& path, const Callback<>& restart);

} // namespace rillex::updater
