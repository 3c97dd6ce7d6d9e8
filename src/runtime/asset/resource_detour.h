#pragma once

#include "runtime/storage/folder.h"

#include <functional>

namespace rillex {

// For trials of the resource set. It hears every name that is looked for, and may answer with a folder that stands in for the
// whole set, also where the file is not in it.
using ResourceDetour = std::function<std::optional<Folder>(const QString& name)>;
void setResourceDetour(const ResourceDetour& detour);

} // namespace rillex
