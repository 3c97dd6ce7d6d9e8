#include "runtime/storage/file_writer.h"

#include <QDir>
#include <QFileInfo>

namespace rillex {

FileWriter::FileWriter(const Folder& folder, const QString& name) : _file(folder.pathOf(name))
{
    const QString path = _file.fileName();
    _isWhole = !path.isEmpty() && QDir().mkpath(QFileInfo(path).path()) && _file.open(QIODevice::WriteOnly);
}

void FileWriter::add(QByteArrayView bytes)
{
    _isWhole = _isWhole && _file.write(bytes.data(), bytes.size()) == bytes.size();
}

bool FileWriter::finish()
{
    // Left to commit(), the last bytes can fail to be written without its noticing.
    return _isWhole && _file.flush() && _file.commit();
}

} // namespace rillex
