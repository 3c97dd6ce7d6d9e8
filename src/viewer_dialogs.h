#pragma once

namespace rillex {

// From now on the system's own dialogs answer who asks for a file.
void showFileDialogs();

} // namespace rillex
