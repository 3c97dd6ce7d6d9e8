/*
 * Decodes a picture from whichever layer holds the name; missing bytes become an empty array, so
 * both failures end in the same null image.
 */
#include "runtime/asset/resource_picture.h"

#include "runtime/asset/resource_set.h"
#include "runtime/object/log.h"

namespace rillex {

QImage readResourcePicture(const QString& name)
{
    const auto bytes = resourceFolderWith(name).read(name);
    const QImage picture = QImage::fromData(bytes.value_or(QByteArray()));
    if (picture.isNull())
        log(u"Can't load %1: %2"_s.arg(name, bytes ? u"This is no picture that can be shown"_s : u"There is no such file"_s));
    return picture;
}

} // namespace rillex
