#include "runtime/paint/picture_room.h"

#include <algorithm>
#include <atomic>

namespace rillex {

static constexpr qint64 usualGrowth = 16; // from the file to the picture
static constexpr qint64 mostCounted = 400 << 20;
static std::atomic<qint64> counted = 0;

std::shared_ptr<const PictureRoom> PictureRoom::claim(qint64 bytes, qint64 fileSize)
{
    const std::shared_ptr<const PictureRoom> room(new PictureRoom(std::max<qint64>(0, bytes - usualGrowth * fileSize)));
    return (counted += room->_counted) <= mostCounted ? room : nullptr;
}

PictureRoom::~PictureRoom()
{
    counted -= _counted;
}

} // namespace rillex
