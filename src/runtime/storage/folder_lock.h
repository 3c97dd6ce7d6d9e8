#pragma once

#include "runtime/storage/folder.h"

namespace rillex {

// Holds a folder for one owner at a time. The system takes the hold back when its process ends, however that ends: no file
// that a crash or a power cut leaves behind keeps the next one out.
class FolderLock {
public:
    static std::unique_ptr<FolderLock> take(const Folder& folder); // null while another holds it, or when nothing can be written there
    ~FolderLock();

private:
    explicit FolderLock(int file) : _file(file) {}

    int _file;
};

} // namespace rillex
