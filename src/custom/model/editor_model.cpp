/*
 * Holds the one shared model of the toolkit and answers its questions about colours, text styles,
 * graphics and document images. Colours and text styles come from the host's hooks; until these
 * are set, or when no name is given, built-in defaults are returned. The host therefore has to set
 * its hooks before views ask for their looks.
 */
#include "custom/model/editor_model.h"

#include "custom/model/editor_constants.h"
#include "custom/utils/editor_util.h"

namespace rillex::custom {

// In the rows of seven that the colour picker shows.
static constexpr char colorPalette[] = R"(<colorPalette>
    <color value="0xFFFFFF"/><color value="0xe7e7e7"/><color value="0xd4d4d4"/><color value="0xc2c2c2"/><color value="0xaeaeae"/><color value="0x9b9b9b"/><color value="0x898989"/>
    <color value="0x777777"/><color value="0x646464"/><color value="0x515151"/><color value="0x3e3e3e"/><color value="0x2d2d2d"/><color value="0x191919"/><color value="0x000000"/>
    <color value="0xff0000"/><color value="0xfe4200"/><color value="0xfe5c00"/><color value="0xfe7c00"/><color value="0xfdae00"/><color value="0xfdd800"/><color value="0xfcfc00"/>
    <color value="0xbefe02"/><color value="0x9dee2f"/><color value="0x7edf57"/><color value="0x61d180"/><color value="0x48c5a0"/><color value="0x23b3d2"/><color value="0x01a2fe"/>
    <color value="0x02eaff"/><color value="0x2dc2fd"/><color value="0x4ca4fa"/><color value="0x7f75f7"/><color value="0x9d5af6"/><color value="0xd02bf3"/><color value="0xff01f0"/>
</colorPalette>)";

class EditorModel::SingletonLock {};

EditorModel& EditorModel::instance()
{
    static const SingletonLock lock;
    // Constructed at the first call. The lock is only a pass: the constructor tests its address
    // and reads nothing from it.
    static EditorModel model(&lock);
    return model;
}

EditorModel::EditorModel(const SingletonLock* lock)
{
    // SingletonLock is defined in this source file alone, so other code can't make one. A null
    // pointer is all it could pass, and that is refused here.
    if (!lock)
        throw Error(u"Invalid Singleton access.  Use SlideEditorModel.instance"_s);
    setDefaultFxgIconName({});
    // Malformed palette text would throw XmlError here, during the first instance() call.
    _colorPalette = getEmbedXml(colorPalette).elements();
}

quint32 EditorModel::getColorValue(const QString& colorName) const
{
    constexpr quint32 white = 0xffffff;
    return colorName.isEmpty() || !fnGetColor ? white : fnGetColor(colorName);
}

Ref<Record> EditorModel::getTextStyle(const QString& styleName) const
{
    // The hook's answer is returned as it is, including a null one.
    if (!styleName.isEmpty() && fnGetTextStyle)
        return fnGetTextStyle(styleName, false);
    return record({
        { u"fontFamily"_s, EditorConstants::fontFamilyApp().regular },
        { u"fontSize"_s, EditorConstants::fontSizeDefault() },
        { u"fontWeight"_s, u"normal"_s },
        { u"color"_s, 0 },
    });
}

void EditorModel::setDefaultFxgIconName(const QString& name)
{
    _defaultFxgIconName = name.isEmpty() ? u"Ecology6THIcon"_s : name;
}

bool EditorModel::boolContainsGraphic(const XmlList& nodes) const
{
    // One match is enough. With no supported names set the answer is false for every list.
    return std::any_of(arrSupportedGraphicNodes.cbegin(), arrSupportedGraphicNodes.cend(),
        [&nodes](const QString& name) { return EditorUtil::hasChildNode(nodes, name); });
}

Xml EditorModel::getEmbedXml(const QByteArray& file)
{
    return file.isEmpty() ? Xml() : EditorUtil::getXML(file);
}

void EditorModel::storeDocImage(const QString& path, const QImage& image)
{
    // A second image under the same path replaces the first. A null image can be stored, but
    // isDocImageStored() still answers no for it.
    _docImages.insert(path, image);
}

void EditorModel::addWalkthroughItem(Object* source, const QString& nodeName)
{
    // Items stay in the order they were added, and a source added twice is listed twice.
    if (source)
        _walkthrough.append({ source, nodeName });
}

} // namespace rillex::custom
