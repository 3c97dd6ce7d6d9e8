/*
 * Turns the data of changed files into bytes and writes them into a folder, taking a file with a
 * copyPath from the shared resources instead of its own data.
 */
#include "suite/store/file_record.h"

#include "suite/panels/jw_display_utils.h"

namespace rillex::suite {

std::optional<QByteArray> FileRecord::content() const
{
    if (const auto* bytes = std::get_if<QByteArray>(&data))
        return *bytes;
    if (const auto* picture = std::get_if<QImage>(&data))
        return JWDisplayUtils::encodeBitmap(*picture, fileName.section(u'/', -1).section(u'.', 1, 1));
    if (const auto* xml = std::get_if<Xml>(&data); xml && *xml)
        return xml->toString().toUtf8();
    return std::nullopt;
}

void writeFileRecords(const FileRecords& records, const Folder& folder)
{
    static const Folder shared(u":/resources/common"_s);
    for (const FileRecord& file : records) {
        const bool isCopy = !file.copyPath.isEmpty();
        const auto content = isCopy ? shared.read(file.copyPath) : file.content();
        // A record without content is passed over, but a copy whose source can't be read throws.
        // Files written before that stay.
        if (content ? !folder.write(file.fileName, *content) : isCopy)
            throw Error(u"%1 can't be written"_s.arg(file.fileName));
    }
}

} // namespace rillex::suite
