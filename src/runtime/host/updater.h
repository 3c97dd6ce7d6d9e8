#pragma once

#include "runtime/object/callback.h"

namespace rillex::updater {

// An update is a program file with the publisher's signature behind it. It takes the place of the running program by one
// rename, and is started. False, and nothing has changed, when it is not signed or can't be written.
bool install(const QByteArray& package);
bool hasInstalled(); // this program is about to end then

// Another program than the running one, and another way to start it: for tests. An empty path takes it back.
void setProgram(const QString& path, const Callback<>& restart);

} // namespace rillex::updater
