#pragma once

#include <QImage>

#include <memory>

namespace rillex {

// A share of the memory that the pictures and films of documents may take. Most take some ten times the size of their file;
// only what is beyond that is counted. So a large album stays whole, and no small document exhausts the machine.
class PictureRoom {
public:
    // Null when there is no such room left. Safe in any thread. The size is that of the file as it was sent: see worthOf().
    static std::shared_ptr<const PictureRoom> claim(qint64 bytes, qint64 fileSize);
    ~PictureRoom();

private:
    explicit PictureRoom(qint64 counted) : _counted(counted) {}

    const qint64 _counted;
};

// How large the file is in a package, about: packed, a thousand equal frames take little more than one.
qint64 worthOf(const QByteArray& file);

// The picture keeps its room for as long as it lives.
QImage keeping(const std::shared_ptr<const PictureRoom>& room, QImage&& picture);

} // namespace rillex
