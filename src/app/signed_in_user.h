#pragma once

#include "runtime/object/value.h"

// Who is signed in: stored on the device, and in the models that the screens read.
namespace rillex::app {

bool restoreUser(); // as the application starts; false when nobody is signed in at this service
// What the service calls the user, and what the user typed as the name.
void rememberUser(const Value& userId, const QString& userName, bool isCommunityApp);
bool isLoginAccepted(const Value& reply); // what the service answered to "loginUser.php"
void forgetUser(); // nothing is left for whoever comes next

} // namespace rillex::app
