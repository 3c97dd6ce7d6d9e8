/*
 * Fetches a queue of font libraries one at a time and registers the faces wanted of each.
 * loadFonts() fills the queue, fetchNext() takes the next name and fetch() comes back to it with
 * every answer, good or bad, so a font that fails does not hold up the rest. When the queue is
 * empty, EVENT_FONT_LOAD_COMPLETE is sent.
 */
#include "infographics/loading/font_loader.h"

#include "infographics/model/ui_event.h"
#include "infographics/model/zavadov_constants.h"
#include "infographics/model/zavadov_data_model.h"
#include "infographics/model/zavadov_event_constants.h"
#include "runtime/asset/trusted_library.h"
#include "runtime/object/random.h"
#include "runtime/text/fonts.h"

namespace rillex::infographics {

static QStringList facesWantedOf(const QString& font)
{
    // A font the model does not know falls back on an empty record. The regular face is wanted in
    // any case and comes first, which matters because registerFaces() stops at the first one
    // missing.
    const auto known = ZavadovDataModel::instance().getFont(font).value_or(ui::FontVO());
    const std::pair<bool, QString> faces[] { { true, u"_FontRegular"_s }, { known.isBold, u"_FontBold"_s }, { known.isItalic, u"_FontItalic"_s },
        { known.isBoldItalic, u"_FontBoldItalic"_s } };
    QStringList wanted;
    for (const auto& [isWanted, face] : faces) {
        if (isWanted)
            wanted.append(face);
    }
    return wanted;
}

// A library registers all the faces of its index as it is read, so it is read with an index of the wanted ones, up to the first
// that it lacks.
static bool registerFaces(const LibraryFiles& files)
{
    const ZavadovDataModel& model = ZavadovDataModel::instance();
    if (!model.fnGetFont)
        return false;
    const QString indexFile = u"library.xml"_s;
    const Xml offered = tryParseXml(QString::fromUtf8(files.source(indexFile).value_or(QByteArray())));
    const QStringList wanted = facesWantedOf(files.name);
    Xml index = Xml::element(u"library"_s);
    for (const QString& face : wanted) {
        // If regular, bold and italic are wanted and the library offers only regular and italic,
        // the index gets regular alone. One entry against three wanted then makes the result
        // false.
        const Xml entry = offered.child(u"font"_s, u"face"_s, face);
        if (!entry)
            break;
        index.append(entry);
    }
    // Only the index is replaced; all other files still come from the library itself.
    const AssetSource chosen = [=](const QString& path) { return path == indexFile ? index.toString().toUtf8() : files.source(path); };
    // Reading comes first because it does the registering. Faces that were found stay registered
    // even when the result is false.
    return readLibrary({ chosen, files.name }).library && index.childCount() == wanted.size() && model.getFont(files.name);
}

void FontLoader::loadFonts(const QStringList& names)
{
    _waiting = names;
    if (!_waiting.isEmpty() && fonts::isRegistered(_waiting.first()))
        _waiting.removeFirst();
    // With nothing left to fetch, the completion event is sent before this returns, so listeners
    // must be added beforehand.
    fetchNext();
}

void FontLoader::loadDefaultFont()
{
    // With an empty queue, the answer for this one font leads straight to the completion event.
    _waiting.clear();
    fetch(ZavadovConstants::STR_RESOURCES_PATH.get(), u"cfffonts/Alike"_s);
}

void FontLoader::fetchNext()
{
    if (_waiting.isEmpty())
        dispatch<UIEvent>(ZavadovEventConstants::EVENT_FONT_LOAD_COMPLETE);
    else
        fetch(ZavadovConstants::STR_FONT_PATH.get(), _waiting.takeFirst().simplified().remove(u' '));
}

void FontLoader::fetch(const QString& root, const QString& path)
{
    // The Ref held by the callback keeps the loader alive until the answer comes.
    const auto arrived = [self = Ref(this), path](const LibraryFiles& files) {
        if (files.source && !fonts::isRegistered(files.name) && !registerFaces(files)) // the texts of a page all ask at once
            log(u"Exception Registering Font!"_s + files.name);
        self->fetchNext();
        if (!files.source && !ZavadovDataModel::instance().boolSilentOnFontFails)
            log(u"Font loading is failed..@%1: %2"_s.arg(path, files.fault));
    };
    // A random query makes each address a new one, so that no cached answer is used.
    loadTrustedFiles(root, path, arrived, u"?ts="_s + QString::number(randomNumber(), 'f', 16));
}

} // namespace rillex::infographics
