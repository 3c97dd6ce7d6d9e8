#pragma once

#include "runtime/storage/folder.h"

namespace rillex {

// A new, empty folder inside the given one that no other process uses. Its user removes it; what processes that have been
// killed left there goes now.
Folder claimScratchFolder(const Folder& parent);

} // namespace rillex
