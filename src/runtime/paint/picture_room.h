#pragma once

#include <QtGlobal>

#include <memory>

namespace rillex {

// A share of the memory that the pictures and films of documents may take. Most take some ten times the size of their file;
// only what is beyond that is counted. So a large album stays whole, and no small document exhausts the machine.
class PictureRoom {
public:
    // Null when there is no such room left. Safe in any thread.
    static std::shared_ptr<const PictureRoom> claim(qint64 bytes, qint64 fileSize);
    ~PictureRoom();

private:
    explicit PictureRoom(qint64 counted) : _counted(counted) {}

    const qint64 _counted;
};

} // namespace rillex
