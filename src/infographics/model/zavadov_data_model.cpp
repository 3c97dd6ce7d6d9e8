/*
 * Keeps what the pages of a process share: fonts, catalogues of properties, pictures, icons and
 * templates for new nodes. The host's hooks are asked through the getters, which have a plain
 * answer ready where no hook is set. Pictures and icons go through the store methods, which don't
 * replace what is already there. The templates at the end are put together from two helpers,
 * textRun for the formatted text and themeText for the control around it.
 */
#include "infographics/model/zavadov_data_model.h"

#include "infographics/model/zavadov_constants.h"

namespace rillex::infographics {

class ZavadovDataModel::SingletonLock {};

ZavadovDataModel& ZavadovDataModel::instance()
{
    static const SingletonLock lock;
    // Made at the first call and never deleted, so references to it stay valid through the exit of
    // the process.
    static auto* const model = new ZavadovDataModel(&lock);
    return *model;
}

ZavadovDataModel::ZavadovDataModel(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access.Use DataModel.instance"_s);
}

void ZavadovDataModel::setXmlFonts(const Xml& fonts)
{
    _xmlFonts = fonts;
    arrAllFonts.clear();
    int index = 0;
    for (const Xml& font : fonts.elements()) {
        const QString name = font.attribute(u"name"_s);
        // A new Font starts as not loaded, whatever the former entry said. A name that comes twice
        // keeps its last entry, while the index goes on counting: A, B, A leaves B with 1 and A
        // with 2.
        arrAllFonts.insert(name, { name, font.attribute(u"displayName"_s), name, font.attribute(u"fontStyle"_s), false, index++ });
    }
}

XmlList ZavadovDataModel::getDefaultPropertyXML(const QString& controlName, const QString& type) const
{
    XmlList entries;
    // The type is used twice, to choose the catalogue and to choose the groups within it.
    for (const Xml& group : (type == ZavadovConstants::STR_ICON ? xmlIconProperties : xmlDefaultProperties).elements(type))
        entries += group.elements();
    entries.removeIf([&](const Xml& entry) { return entry.attribute(u"name"_s).compare(controlName, Qt::CaseInsensitive) != 0; });
    return entries;
}

QString ZavadovDataModel::getDefaultProperty(const QString& controlName, const QString& type, const QString& property, const Xml& control) const
{
    // The control's own node comes first, so it overrides the catalogue. The test is for the
    // attribute and not for its value, so one written as "" is an answer too and ends the search.
    for (const Xml& source : XmlList { control } + getDefaultPropertyXML(controlName, type)) {
        if (source.hasAttribute(property))
            return source.attribute(property);
    }
    return {};
}

Value ZavadovDataModel::getExportAssets(const QString& path, const QString& kind) const
{
    return fnGetExportAssets ? fnGetExportAssets(path, kind) : Value();
}

void ZavadovDataModel::storeImage(const QString& path, const QImage& picture)
{
    // Refusing a null picture keeps has() false for the path, and requestPicture relies on that to
    // go on to a real load.
    if (!picture.isNull() && !arrAllImages.has(path))
        arrAllImages.insert(path, { .picture = picture });
}

void ZavadovDataModel::storeIcon(const QString& name, const Xml& artwork)
{
    // Looks at the stored artwork and not at the key, so an entry that holds an empty Xml can
    // still be filled.
    if (!arrAllIcons.value(name))
        arrAllIcons.insert(name, artwork);
}

void ZavadovDataModel::releaseUnusedImages()
{
    for (const QString& path : arrAllImages.keys()) {
        const Asset kept = arrAllImages.value(path);
        // The entry has to leave the cache before the test. isDetached() is true only for the sole
        // holder of the pixels, and the cache's own copy would count as a second one. A picture
        // still held elsewhere goes back in, and so does one without bytes, such as those from
        // storeImage.
        arrAllImages.remove(path);
        if (kept.bytes.isEmpty() || !kept.picture.isDetached())
            arrAllImages.insert(path, kept);
    }
}

// --- Templates

static QString textRun(int size, const QString& font, const QString& text)
{
    // This arg() fills all markers in one pass, so a "%1" inside the text stays as it is. Font and
    // text go in unescaped and must already be fit for XML.
    return uR"(<flashrichtext version="1"><textformat display="block" letterSpacing="0" kerning="true" blockIndent="0" leading="0" indent="0" )"
           uR"(rightMargin="0" leftMargin="0" align="center" target="" url="" underline="false" italic="false" bold="false" color="0" )"
           uR"(size="%1" font="%2">%3</textformat></flashrichtext>)"_s.arg(QString::number(size), font, text);
}

static QString themeText(const QString& name, QSize box, int size, const QString& text)
{
    // The box is used twice: 250 by 70 gives the width and height of the control and the bounds
    // "0,0,250,70" of its text.
    return uR"(<control id="" name="%1" type="text" x="0" y="0" width="%2" height="%3" rotation="0" themeStyle="defaultTheme" vAutoSize="true">)"
           uR"(<backGround type="color" bgAlpha="0" bgColor="0xFFFFFF"/><text bounds="0,0,%2,%3">%4</text></control>)"_s.arg(
               name, QString::number(box.width()), QString::number(box.height()), textRun(size, u"Alike"_s, text));
}

const QString ZavadovDataModel::strDefaultManifest = uR"(<file type="" path=""/>)"_s;
const QString ZavadovDataModel::strDefaultControl
    = uR"(<control id="" x="0" y="0" width="100" height="100" type="shape" themeStyle="defaultTheme"/>)"_s;
const QString ZavadovDataModel::strDefaultTextControl = uR"(<control id="" type="Text" x="0" y="0" width="10" height="10" rotation="0"/>)"_s;
const QString ZavadovDataModel::strDefaultText1 = u"<text>%1</text>"_s.arg(textRun(16, u"Gotham"_s, u"Sample Text"_s));
const QString ZavadovDataModel::strDefaultImage
    = uR"(<frame id="" type="Image" slideName="" x="0" y="0" width="10" height="10" rotation="0"><backGround type="image" path=""/></frame>)"_s;
const QString ZavadovDataModel::strDefaultTitleText = themeText(u"title"_s, { 250, 70 }, 50, u"TITLE"_s);
const QString ZavadovDataModel::strDefaultSubTitleText = themeText(u"subTitle"_s, { 230, 55 }, 40, u"SUBTITLE"_s);
const QString ZavadovDataModel::strDefaultBodyText = themeText(u"body"_s, { 200, 40 }, 25, u"Body"_s);

} // namespace rillex::infographics
