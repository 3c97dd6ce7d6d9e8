/*
 * Keeps one artwork for each path and copies it on the way in and out, so that colouring a copy
 * leaves the stored one alone. Text is parsed and then stored as ready XML is; broken text is
 * logged and changes nothing.
 */
#include "charts/model/icon_library.h"

#include "runtime/object/log.h"

namespace rillex::charts {

class IconLibrary::SingletonLock {};

IconLibrary& IconLibrary::instance()
{
    static const SingletonLock lock;
    // Never deleted, so it outlives the other statics at exit.
    static auto* const library = new IconLibrary(&lock);
    return *library;
}

IconLibrary::IconLibrary(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use IconLibrary.instance"_s);
}

void IconLibrary::storeIconXML(const QString& path, const QString& text)
{
    if (text.isEmpty())
        return;
    try {
        storeIconXML(path, parseXml(text));
    } catch (const XmlError& error) {
        log(u"Xml could not be stored : "_s + error.message());
    }
}

void IconLibrary::storeIconXML(const QString& path, const Xml& artwork)
{
    if (!path.isEmpty() && artwork)
        _icons.insert(path, artwork.copy());
}

} // namespace rillex::charts
