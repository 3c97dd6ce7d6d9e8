/*
 * Loads font libraries by name and gathers the names that a document uses. loadFonts and
 * loadDefaultFont both queue their names, and load fetches one library for each that is not loaded
 * yet. What is known of a font stands in a record in JQModel's table, where load sets the flag
 * that isLoaded reads.
 */
#include "presentation/themes/font_loader.h"

#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/asset/resource_set.h"
#include "runtime/object/budget.h"
#include "runtime/object/log.h"
#include "runtime/xml/author_log.h"

#include <QRegularExpression>

namespace rillex::presentation {

static const QString defaultFont = u"Arial"_s;

class FontLoader::SingletonLock {};

FontLoader& FontLoader::instance()
{
    static const SingletonLock lock;
    // Never deleted, so the loader can still be reached while other statics are being destroyed.
    static FontLoader* const loader = make<FontLoader>(&lock).leak();
    return *loader;
}

FontLoader::FontLoader(const SingletonLock* lock) : RequestQueue(JQEventsConstants::EVENT_FONT_LOAD_COMPLETE)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use FontLoader._instance"_s);
}

// Its entry in the engine's table of fonts, made where there is none
static Ref<Record> recordOf(const QString& name)
{
    static const QRegularExpression blanks(uR"(\s)"_s);
    Record& fonts = *JQModel::instance().arrAllFonts;
    // A record that is already there is kept with its flag and file name. A new one for "Open
    // Sans" gets "OpenSans" as its data, since the file names have no blanks.
    if (!fonts.get(name).as<Record>())
        fonts.set(
            name, record({ { u"fFileName"_s, name }, { u"data"_s, QString(name).remove(blanks) }, { u"fLoaded"_s, false }, { u"index"_s, 0 } }));
    return fonts.get(name).as<Record>();
}

void FontLoader::loadFonts(const QStringList& names, const Callback<>& done)
{
    request(names, done);
}

void FontLoader::loadDefaultFont(const Callback<>& done)
{
    // The root must be noted before the request, because load looks it up there. Without a server
    // the font comes from the resource set, like the others.
    if (const QString server = JQModel::instance().appStaticURL; !server.isEmpty())
        _otherRoots.insert(defaultFont, server + u"flex/tavro/assets/fonts/"_s);
    request({ defaultFont }, done);
}

bool FontLoader::isLoaded(const QString& name)
{
    return JQModel::instance().arrAllFonts->get(name)[u"fLoaded"_s].toFlag();
}

QStringList FontLoader::fontsNamedIn(const Xml& node)
{
    QStringList names;
    Budget fonts(Charge::DocumentFonts);
    for (const Xml& element : node.descendants()) {
        for (const QString& attribute : { Constants::STR_ATTRIBUTE_FONT_FAMILY, Constants::STR_ATTRIBUTE_FONT_HIGHLIGHT_FAMILY }) {
            const QString name = element.attribute(attribute);
            // The order matters: spending comes last, so blank names and repeats cost nothing. Ten
            // elements in the same font use up one unit. The name is kept untrimmed, as the
            // document writes it.
            if (!fonts.isExceeded() && !name.trimmed().isEmpty() && !names.contains(name) && fonts.spend(1))
                names.append(name);
        }
    }
    // Reported once, after the loop; the names gathered up to the limit are still returned.
    if (fonts.isExceeded())
        logFault(node, u"there are more fonts than can be loaded"_s);
    return names;
}

// A library registers its faces as it is read.
void FontLoader::load(const QString& name, const Callback<>& handled)
{
    // Taken out of the table, and before the check below, so the other root serves one load at
    // most, even if that load finds the font already there.
    const QString otherRoot = _otherRoots.take(name);
    if (isLoaded(name)) {
        trace(u"checkload complete"_s + name + u"loaded already"_s);
        return handled();
    }
    const Ref<Record> font = recordOf(name);
    const QString root = otherRoot.isEmpty() ? resourceRoot(u"fonts"_s) : otherRoot;
    // The callback holds copies of the name, the record and the handler, as it may run after load
    // has returned. For "Open Sans" the file is "OpenSans.swf".
    loadLibrary(root, font->get(u"data"_s).toText() + u".swf"_s, [=](const LoadedLibrary& loaded) {
        if (loaded.library)
            font->set(u"fLoaded"_s, true);
        else
            logFaultOf(name, name + u" not loaded!"_s);
        // Runs in both cases, so a missing font does not hold up the request.
        handled();
    });
}

} // namespace rillex::presentation
