#pragma once

#include "runtime/storage/folder.h"

namespace rillex {

// How a file was when it was last read or written here, to notice that another program has written it since.
class FileMark {
public:
    FileMark() = default; // of a file that was not there
    FileMark(const Folder& folder, const QString& name) : _details(folder.details(name)) {}

    // The file may have moved. One that is gone holds nothing that could be lost.
    bool isOutdated(const Folder& folder, const QString& name) const
    {
        const auto now = folder.details(name);
        return now && (!_details || now->size != _details->size || now->modified != _details->modified);
    }

private:
    std::optional<FileDetails> _details;
};

} // namespace rillex
