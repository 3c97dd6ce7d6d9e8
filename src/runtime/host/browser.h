#pragma once

#include "runtime/object/callback.h"

namespace rillex {

// Shows a web page in the device's browser. False for anything but an http or https address, and when nothing opens it.
bool openInBrowser(const QString& address);

// Takes the addresses in place of the browser, where there is nobody to look at it; null gives them back.
void setBrowser(const Callback<const QString&>& browser);

} // namespace rillex
