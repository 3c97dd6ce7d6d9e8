#pragma once

#include "runtime/object/value.h"

#include <QImage>

namespace rillex::custom {

// A picture that goes into the clipboard, as pixels and as a PNG file.
struct ClipboardPicture {
    QImage data;
    QString fileName;
    QByteArray byteArray {};
};

// Content that the application itself has copied.
class VOCopyClipboard {
public:
    inline static const QString TYPE_SLIDE = u"Slide"_s;
    inline static const QString TYPE_SLIDE_ELEMENT = u"SlideElement"_s;
    inline static const QString TYPE_SLIDE_ELEMENT_COMPONENT = u"SlideElementComponentData"_s;

    const QString& type() const { return _type; }
    void setType(const QString& type); // one of the three; any other is none
    bool isValidType() const { return !_type.isEmpty(); }

    QString elementType;
    QString subElementType;
    bool isValidElementType() const { return !elementType.isEmpty(); }
    bool isValidSubElementType() const { return !subElementType.isEmpty(); }

    const QString& strSourceXML() const { return _sourceXml; }
    void setStrSourceXML(const QString& xml); // refused when it can't be parsed
    bool isValidSourceXML() const { return !_sourceXml.isEmpty(); }

    // Of several pictures with one file name the first stays. Those with a name get their PNG files here.
    const QList<ClipboardPicture>& arrBitmaps() const { return _pictures; }
    void setArrBitmaps(const QList<ClipboardPicture>& pictures);
    bool hasImageData() const; // of the first picture, as the next one
    bool hasByteArrayData() const { return !_pictures.isEmpty() && !_pictures.first().byteArray.isEmpty(); }

    Value objCustomData;

private:
    QString _type;
    QString _sourceXml;
    QList<ClipboardPicture> _pictures;
};

} // namespace rillex::custom
