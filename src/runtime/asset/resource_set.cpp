/*
 * Finds the folder that answers for a name, and reads and parses catalogues from it. A detour is
 * asked first, then the laid-over folder, the fonts and at last the authored files. The layers are
 * looked through anew for each name, so a changed overlay or detour counts from the next lookup.
 */
#include "runtime/asset/resource_set.h"

#include "runtime/asset/resource_detour.h"
#include "runtime/object/log.h"

#include <QCoreApplication>
#include <QDir>

namespace rillex {

static Folder& overlay()
{
    static Folder folder;
    return folder;
}

static ResourceDetour& detour()
{
    static ResourceDetour only;
    return only;
}

void setResourceDetour(const ResourceDetour& newDetour)
{
    detour() = newDetour;
}

QString resourceRoot(const QString& folder)
{
    return u"resources:/"_s + folder + (folder.isEmpty() || folder.endsWith(u'/') ? u""_s : u"/"_s);
}

void layOverResources(const QString& folder)
{
    overlay() = folder.isEmpty() ? Folder() : Folder(QDir(folder).absolutePath());
}

Folder resourceFolderWith(const QString& name)
{
    // Worked out once, at the first lookup, so the application object must exist by then.
    static const QString share = QDir::cleanPath(QCoreApplication::applicationDirPath() + u"/../share"_s);
    static const Folder authored(share + u"/engine"_s);
    static const Folder fonts(share + u"/engine-fonts"_s);
    if (const auto elsewhere = detour() ? detour()(name) : std::nullopt)
        return *elsewhere;
    for (const Folder& layer : { overlay(), fonts }) {
        if (layer.details(name))
            return layer;
    }
    // It isn't asked for the name, so a missing file shows only when it is read.
    return authored;
}

Xml readResourceXml(const QString& name)
{
    try {
        if (const auto bytes = resourceFolderWith(name).read(name))
            return parseXml(*bytes);
        log(u"Can't load %1: There is no such file"_s.arg(name));
    } catch (const XmlError& error) {
        log(u"Can't load %1: %2"_s.arg(name, error.message()));
    }
    return {};
}

} // namespace rillex
