/*
 * Maintains the XML list of the files in the document's package, where entries are told apart by
 * their path. The functions reach it through manifest(), which gives a controller without one a
 * fresh template. addManifestEntry() can mark a picture as external; processManifestData() later
 * collects the marked pictures from the model's cache and, by default, clears the marks of those
 * it found.
 */
#include "presentation/document/app_controller.h"
#include "presentation/document/data_helper.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"

namespace rillex::presentation {

using namespace Constants;

// An entry with this attribute set to STR_MANIFEST_TYPE_EXTERNAL is a picture still to be
// collected.
static const QString sourceMark = u"mediatype"_s;

const QString DataHelper::strTemplateManifest = uR"(<?xml version="1.0" encoding="UTF-8"?>
<manifest>
    <file type="text/xml" path="content.xml"/>
    <file type="text/xml" path="meta.xml"/>
</manifest>
)"_s;

const QString DataHelper::strDefaultManifest = uR"(<file type="" path=""/>)"_s;

const QString DataHelper::strTemplateMeta = uR"(<?xml version="1.0" encoding="UTF-8"?>
<metadocument>
    <pathmeta>
        <initialcreator>i1 i2</initialcreator>
        <creationdate>2010-07-07T16:54:19.29</creationdate>
        <editingduration>PT00H01M22S</editingduration>
        <editingcycles>2</editingcycles>
        <date>2010-07-07T16:55:35.78</date>
        <creator>i1 i2</creator>
    </pathmeta>
</metadocument>
)"_s;

Xml DataHelper::getDocManifextTempate() const
{
    return parseXml(strTemplateManifest);
}

// Nothing without an open document
static Xml manifest()
{
    AppController* controller = JQModel::instance().main().appController();
    if (!controller)
        return {};
    // The template is stored in the controller, so that later calls work on the same tree and
    // entries add up.
    if (!controller->xmlManiFest)
        controller->addManifestXML(DataHelper::instance().getDocManifextTempate());
    return controller->xmlManiFest;
}

void DataHelper::addManifestEntry(const QString& type, const QString& path, const QString& mediaType, const QString& commonPath)
{
    // The first entry for a path wins: a second call with another type or media type changes
    // nothing.
    if (!manifest() || manifest().childWith(STR_ATTRIBUTE_PATH, path))
        return;
    Xml entry = manifest().append(parseXml(strDefaultManifest));
    entry.setAttribute(u"type"_s, type);
    entry.setAttribute(STR_ATTRIBUTE_PATH, path);
    entry.setAttribute(u"action"_s, ACTION_TYPE_APPEND);
    if (!commonPath.isEmpty())
        entry.setAttribute(u"common"_s, commonPath);
    if (!mediaType.isEmpty())
        entry.setAttribute(sourceMark, mediaType);
}

void DataHelper::deleteManifestEntry(const QString& path)
{
    XmlList entries = manifest().elements();
    entries.removeIf([&path](const Xml& entry) { return entry.attribute(STR_ATTRIBUTE_PATH) != path; });
    // Thinning the list leaves the manifest alone; only remove() takes the node out. With no entry
    // or several for the path, nothing is removed.
    if (entries.size() == 1)
        entries.first().remove();
}

std::optional<QList<ImageRecord>> DataHelper::processManifestData(ClearMarks clearMarks)
{
    std::optional<QList<ImageRecord>> pictures;
    for (Xml entry : manifest().elements()) {
        if (entry.attribute(u"type"_s) != STR_MANIFEST_IMAGE || entry.attribute(sourceMark) != STR_MANIFEST_TYPE_EXTERNAL)
            continue;
        // Set before the cache is asked, so an empty list means that pictures are marked but none
        // is cached, while no list means that none is marked. With two marked and one cached, the
        // list has one picture and the other entry stays marked.
        if (!pictures)
            pictures.emplace();
        const SyncBmd* cached = JQModel::instance().getSroredImage(entry.attribute(STR_ATTRIBUTE_PATH));
        if (!cached)
            continue; // it keeps its mark for a later save
        pictures->append({ cached->path, cached->bmpd });
        // With ClearMarks::No the next call returns the same pictures again, as long as they stay
        // cached.
        if (clearMarks == ClearMarks::Yes)
            entry.removeAttribute(sourceMark);
    }
    return pictures;
}

} // namespace rillex::presentation
