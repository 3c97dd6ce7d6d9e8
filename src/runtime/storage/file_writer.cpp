#include "runtime/storage/file_writer.h"

#include <QDir>
#include <QFileInfo>

#include <unistd.h>

namespace rillex {

// A folder may be shared through another group than its writer's own. The permissions are kept by QSaveFile.
static void keepGroup(const QSaveFile& file)
{
    if (const QFileInfo old(file.fileName()); old.exists()) {
        [[maybe_unused]] const int refused = fchown(file.handle(), uid_t(-1), old.groupId());
    }
}

FileWriter::FileWriter(const Folder& folder, const QString& name, Use use)
    : _file(folder.pathOf(name)), _scratch(_file.fileName()), _target(use == Use::Kept ? static_cast<QFileDevice&>(_file) : _scratch)
{
    const QString path = _file.fileName();
    _isWhole = !path.isEmpty() && QDir().mkpath(QFileInfo(path).path()) && _target.open(QIODevice::WriteOnly);
    if (_isWhole && use == Use::Kept)
        keepGroup(_file);
}

bool FileWriter::add(QByteArrayView bytes)
{
    _isWhole = _isWhole && _target.write(bytes.data(), bytes.size()) == bytes.size();
    return _isWhole;
}

std::function<bool(QByteArrayView)> FileWriter::taker()
{
    return [this](QByteArrayView bytes) { return add(bytes); };
}

bool FileWriter::finish()
{
    // Left to commit(), the last bytes can fail to be written without its noticing.
    return _isWhole && _target.flush() && (&_target == &_scratch || _file.commit());
}

} // namespace rillex
