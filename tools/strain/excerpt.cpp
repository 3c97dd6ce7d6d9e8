/*
 * Cuts a sample down to the chosen slides and collects the files these still need. The order
 * matters: other slides go first, then the helpers that no kept slide names, and only then are
 * files looked up in the text that is left. open() writes the files into the working folder and
 * hands out a copy of the content.
 */
#include "excerpt.h"

#include "performance.h"
#include "presentation/document/slide_nodes.h"

namespace rillex::strain {

static XmlList slidesOf(const Xml& content)
{
    return content.elements(u"slide"_s);
}

Excerpt::Excerpt(const QString& sample, const QList<int>& positions) : content(sampleContent(sample))
{
    QString kept;
    const XmlList slides = slidesOf(content);
    for (int position = 0; position < slides.size(); ++position) {
        // Positions count from 0; one past the end keeps nothing.
        if (positions.contains(position))
            kept += slides[position].toString();
        else
            Xml(slides[position]).remove();
    }
    for (Xml helper : presentation::SlideNodes::highlightSlides(content) + content.child(u"masterslides"_s).elements()) {
        // The closing quote keeps the id "12" from being found in "123". It is still found in
        // "a12", which only keeps a helper too many.
        if (!kept.contains(helper.attribute(u"id"_s) + u'"'))
            helper.remove();
    }
    takeFiles(Folder(samplePath(sample)), {});
}

int Excerpt::slideCount(const QString& sample)
{
    return int(slidesOf(sampleContent(sample)).size());
}

void Excerpt::takeFiles(const Folder& folder, const QString& prefix)
{
    const QString text = content.toString();
    for (const QString& file : folder.files()) {
        // Goes by the bare name, whatever its folder. A file that can't be read is kept empty.
        if (text.contains(file))
            files.insert(prefix + file, folder.read(file).value_or(QByteArray()));
    }
    for (const QString& inner : folder.folders())
        takeFiles(folder.folder(inner), prefix + inner + u'/');
}

viewer::DocumentParts Excerpt::open(const Folder& working)
{
    for (const auto& [file, bytes] : files.asKeyValueRange())
        working.writeScratch(file, bytes);
    return { content.copy() };
}

} // namespace rillex::strain
