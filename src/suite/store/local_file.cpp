#include "suite/store/local_file.h"

#include <QFileInfo>

namespace rillex::suite {

// A link stands for the file that it leads to, so that a save reaches that file.
LocalFile::LocalFile(const QString& path)
{
    const QFileInfo file(path);
    if (!path.isEmpty())
        _path = file.isSymbolicLink() && file.exists() ? file.canonicalFilePath() : file.absoluteFilePath();
}

Folder LocalFile::folder() const
{
    return _path.isEmpty() ? Folder() : Folder(_path.left(std::max<qsizetype>(1, _path.lastIndexOf(u'/'))));
}

} // namespace rillex::suite
