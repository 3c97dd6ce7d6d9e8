/*
 * Works through a list of names in rounds: when a package has been answered for,
 * checkFontLoadComplete() runs again, drops the names registered by now and requests the next. The
 * packages stay in the model's cache under their file names, so that loaders share them.
 */
#include "diagrams/loading/font_loader.h"

#include "diagrams/model/diagram_data_model.h"
#include "diagrams/model/ui_event.h"
#include "diagrams/model/words.h"
#include "runtime/text/fonts.h"

namespace rillex::diagrams {

using Package = Ref<ArtworkLibrary>;

// A library registers the faces that it has; the host knows which it should have.
static bool hasAllFaces(const ArtworkLibrary& package, const QString& name, const QString& fileName)
{
    // Without an answer from the host, only the regular face is asked for.
    const FontFaces faces = DiagramDataModel::instance().getFont(fileName).value_or(FontFaces());
    return package.hasFont(name) && (!faces.isBold || package.hasFont(name, u"_FontBold"_s))
        && (!faces.isItalic || package.hasFont(name, u"_FontItalic"_s)) && (!faces.isBoldItalic || package.hasFont(name, u"_FontBoldItalic"_s));
}

static void loadPackage(const QString& name, const QString& fileName, const ResourceCache<Package>::Loaded& loaded)
{
    loadLibrary(STR_FONT_PATH.get(), fileName + u".swf"_s, [=](const LoadedLibrary& result) {
        if (result.library && !hasAllFaces(*result.library, name, fileName))
            log(u"Exception Registering Font!"_s + fileName);
        // The silent setting withholds the fault from the cache, but not the log line above.
        loaded(result.library, DiagramDataModel::instance().boolSilentOnFontFails ? QString() : result.fault);
    });
}

void FontLoader::loadFonts(const QStringList& names)
{
    _names = names;
    checkFontLoadComplete();
}

void FontLoader::checkFontLoadComplete()
{
    _names.removeIf(fonts::isRegistered);
    if (_names.isEmpty()) {
        dispatch<UIEvent>(EVENT_FONT_LOAD_COMPLETE);
        return;
    }
    // Taken off before the request, so that each round shortens the list and a failing font can't
    // hold up the rest.
    const QString name = _names.takeFirst();
    // "PT Sans" gives "PTSans", and so the file "PTSans.swf".
    const QString fileName = name.simplified().remove(u' ');
    ResourceCache<Package>& packages = DiagramDataModel::instance().arrAllFonts;
    if (!packages.value(fileName))
        packages.remove(fileName); // it has failed silently
    packages.request(fileName, [&](const auto& loaded) { loadPackage(name, fileName, loaded); }, { this, &FontLoader::checkFontLoadComplete });
}

} // namespace rillex::diagrams
