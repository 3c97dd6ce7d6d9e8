/*
 * Checks what goes into the application's own clipboard: an unknown type or unusable XML leaves
 * its field empty, which the validity tests then report, and named pictures are kept once.
 */
#include "custom/model/vo/vo_copy_clipboard.h"

#include "custom/utils/editor_util.h"
#include "runtime/object/log.h"
#include "runtime/xml/xml.h"

namespace rillex::custom {

void VOCopyClipboard::setType(const QString& type)
{
    const bool isKnown = type == TYPE_SLIDE || type == TYPE_SLIDE_ELEMENT || type == TYPE_SLIDE_ELEMENT_COMPONENT;
    _type = isKnown ? type : QString();
}

void VOCopyClipboard::setStrSourceXML(const QString& xml)
{
    // Cleared first, so that refused XML doesn't leave that of an earlier copy behind.
    _sourceXml.clear();
    try {
        if (EditorUtil::isValidXML(parseXml(xml)))
            _sourceXml = xml;
    } catch (const XmlError& error) {
        log(u"Invalid source XML set to clipboard - "_s + error.message());
    }
}

void VOCopyClipboard::setArrBitmaps(const QList<ClipboardPicture>& pictures)
{
    _pictures.clear();
    QSet<QString> names;
    for (ClipboardPicture picture : pictures) {
        const bool isNamed = !picture.fileName.isEmpty();
        if (isNamed && names.contains(picture.fileName))
            continue;
        // An empty name may enter the set, too, but is not looked up there, so all unnamed
        // pictures stay.
        names.insert(picture.fileName);
        if (isNamed && picture.byteArray.isEmpty())
            picture.byteArray = EditorUtil::encodePNGBitmap(picture.data);
        _pictures.append(picture);
    }
}

bool VOCopyClipboard::hasImageData() const
{
    return !_pictures.isEmpty() && !_pictures.first().data.isNull() && !_pictures.first().fileName.isEmpty();
}

} // namespace rillex::custom
