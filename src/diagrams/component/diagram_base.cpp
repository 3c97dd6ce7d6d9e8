/*
 * Holds a diagram's working data and derives from it the settings, themes and styles that the
 * higher levels draw with. setData() settles which version is worked on and fills in its defaults,
 * and the accessors then read attributes of that version. drawLayout() combines data, template and
 * the host's wishes into a layout object. From then on the layout's settings answer for the sub
 * type, and without a layout the defaults stand in. The catalogue switch lives in a model that all
 * diagrams share, so it has to be set before the catalogues are read.
 */
#include "diagrams/component/diagram_base.h"

#include "diagrams/catalogue/option_lists.h"
#include "diagrams/catalogue/styles.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "diagrams/data/node_edits.h"
#include "diagrams/data/texts.h"
#include "diagrams/layouts/circular/circle.h"
#include "diagrams/layouts/layout_choice.h"
#include "diagrams/model/diagram_data_model.h"
#include "presentation/model/jq_model.h"

namespace rillex::diagrams {

DiagramBase::DiagramBase()
{
    Sprite::setAcceptsPointer(false);
}

void DiagramBase::setAnimationSpeed(double factor)
{
    DiagramDataModel::instance().animationSpeed = factor;
}

// NaN and infinity become 0, so they can't spread through the scales and positions that are
// computed from the box.
void DiagramBase::setWidth(double width)
{
    _size.setWidth(std::isfinite(width) ? width : 0);
}

void DiagramBase::setHeight(double height)
{
    _size.setHeight(std::isfinite(height) ? height : 0);
}

presentation::HostEditor* DiagramBase::editorInstance()
{
    return presentation::JQModel::instance().main().editorInstance();
}

// --- The data

void DiagramBase::setData(const Xml& stored)
{
    if (!stored)
        return;
    _diagramData = stored;
    // Has to follow the assignment above, since it works on _diagramData and does nothing while
    // either version is empty.
    carryMoodIntoStoredData();
    _data = moodsData ? moodsData : stored;

    const QString animationType = u"defaultAnimationType"_s;
    // Fills a gap in the metadata; a type that is already there stays.
    if (Xml metadata = xmlMetadata(); metadata.attribute(animationType).isEmpty())
        metadata.setAttribute(animationType, entryOf(metadata.attribute(u"animationTypes"_s)));
    checkShapeHasDefaultStyle();
}

void DiagramBase::carryMoodIntoStoredData()
{
    if (moodsData && _diagramData)
        DiagramUtils::updateMoodsData(moodsData, _diagramData);
}

void DiagramBase::forgetData()
{
    _data = _diagramData = {};
}

// Without a selected shape the data's style stands. With one, a style outside a non-empty list of
// accepted styles gives way to the list's first: "C" becomes "A" where "A" and "B" are accepted,
// but stays "C" where the list is empty. The data itself keeps its style.
void DiagramBase::checkShapeHasDefaultStyle()
{
    _defaultStyle = _data.attribute(PROP_DEFAULT_STYLE);
    if (xmlMetadata().attribute(PROP_SELECTED_SHAPE).isEmpty())
        return;
    if (const QStringList accepted = DiagramPropertyUtils::getDiagramSupportedStyles(_data); !accepted.isEmpty() && !accepted.contains(_defaultStyle))
        _defaultStyle = accepted.first();
}

Xml DiagramBase::xmlMetadata() const
{
    return metadataOf(_data);
}
QString DiagramBase::diagramName() const
{
    return _data.attribute(PROP_DIAGRAM_NAME);
}
QString DiagramBase::diagramCategory() const
{
    return _data.attribute(PROP_DIAGRAM_CATEGORY);
}
QString DiagramBase::diagramType() const
{
    return _data.attribute(PROP_DIAGRAM_TYPE);
}
QString DiagramBase::diagramSubType() const
{
    return dgLayout ? layoutSettings().diagramSubType : _data.attribute(PROP_DIAGRAM_SUB_TYPE); // a narrow row runs down
}
QString DiagramBase::diagramLayout() const
{
    return _data.attribute(PROP_DIAGRAM_LAYOUT);
}
QString DiagramBase::defaultNode() const
{
    return _data.attribute(PROP_DEFAULT_NODE);
}
QString DiagramBase::defaultUniqueStyle() const
{
    return _data.attribute(PROP_DEFAULT_UNIQUE_STYLE);
}
QString DiagramBase::selectedDevice() const
{
    return _data.attribute(PROP_SELECTED_DEVICE);
}
QString DiagramBase::selectedOrientation() const
{
    return _data.attribute(PROP_SELECTED_ORIENTATION);
}
int DiagramBase::nodeLength() const
{
    return nodeCountOf(defaultNode());
}
QSizeF DiagramBase::designSize() const
{
    return QSizeF(_data.integer(PROP_W), _data.integer(PROP_H));
}

// --- Themes

QStringList DiagramBase::themeGroups() const
{
    // The slide's groups hold unless the diagram has a unique style. Then each theme named in that
    // style's "themeList" is looked up in the themes menu, and its group counts instead.
    const QStringList ofSlide = themeGroup.split(u',', Qt::SkipEmptyParts);
    if (!DiagramUtils::namesUniqueStyle(defaultUniqueStyle()))
        return ofSlide;
    const Xml styles = DiagramUtils::getDiagramStyleXml(diagramName(), selectedDevice(), selectedOrientation());
    // No groups means an empty theme list, which callers read as no restriction.
    if (!styles)
        return {};
    QStringList groups;
    for (const QString& theme : styles.childWith(PROP_NAME, defaultUniqueStyle()).attribute(u"themeList"_s).split(u',', Qt::SkipEmptyParts))
        groups.append(DiagramDataModel::instance().xmlThemesMenu.childWith(PROP_NAME, theme).attribute(u"group"_s));
    return groups.isEmpty() ? ofSlide : groups;
}

QStringList DiagramBase::diagramThemeList() const
{
    // A template that disables single colours loses the themes whose names start with "sng".
    const bool needsSeveralColors = DiagramUtils::templateOf(_data).attribute(u"singleColorTheme"_s) == u"Disable";
    QStringList names;
    for (const QString& group : themeGroups()) {
        for (const Xml& theme : thoseWith(DiagramDataModel::instance().xmlThemesMenu.elements(), u"group"_s, group)) {
            if (const QString name = theme.attribute(PROP_NAME); !needsSeveralColors || !name.startsWith("sng"_L1))
                names.append(name);
        }
    }
    return names;
}

DiagramLook DiagramBase::look() const
{
    DiagramLook look { xmlDiagramTheme, xmlFontStyle, _defaultStyle, xmlMetadata().attribute(PROP_SELECTED_SHAPE) };
    // The band is filled in for custom shapes alone; other looks keep its default.
    if (layoutSettings().isCustomShape)
        look.band = { partOf(_data.attribute(PROP_CUSTOM_SHAPE), 1), diagramSubType(), layoutSettings().diagramNodeOrder };
    return look;
}

void DiagramBase::applyTextThemeStyle(Xml item) const
{
    // An item without rich text gets the default one first, so there is a format to take the text
    // and alignment below.
    if (textFormatsOf(item).isEmpty()) {
        item.append(tryParseXml(DiagramDataModel::instance().strDefaultText));
        item.setAttribute(PROP_VAUTOSIZE, true);
        textFormatsOf(item).value(0).setAttribute(u"align"_s, item.attribute(PROP_TEXT_ALIGN));
    }
    textFormatsOf(item).value(0).setText(item.attribute(PROP_TEXT));
    diagrams::applyTextThemeStyle(nullptr, item, look());
    // Comes last, so the size of the item's group has the final word over the styling.
    updateFontSize(item);
}

void DiagramBase::updateFontSize(const Xml& item) const
{
    const double size = DiagramUtils::getGroupFontSize(xmlMetadata(), item);
    for (Xml format : textFormatsOf(item)) {
        format.setAttribute(PROP_TEXT_SIZE, size);
        format.setAttribute(u"newSize"_s, size);
    }
}

// --- The drawing

Control* DiagramBase::elementOf(const Xml& item) const
{
    return item ? arrDisplayObject.value(elementKeyOf(item)).get() : nullptr;
}

const LayoutSettings& DiagramBase::layoutSettings() const
{
    // Static, because a reference to it is handed out and must outlive the call.
    static const LayoutSettings none;
    return dgLayout ? dgLayout->settings() : none;
}

// Reads the settings afresh from the present data and box, and compares width, sub type and node
// order with those drawn. The figure's side counts for circular diagrams and is 0 for others, so a
// new height alone makes no difference to a linear one.
bool DiagramBase::wantsOtherLayout() const
{
    const LayoutSettings& drawn = layoutSettings();
    const auto arrangement = [](const LayoutSettings& settings) {
        const double side = settings.diagramType == STR_CIRCULAR ? figureSide({ 0, 0, settings.width, settings.height }, settings) : 0;
        return std::tuple(settings.width, side, settings.diagramSubType, settings.diagramNodeOrder);
    };
    useOwnCatalogues();
    return dgLayout && arrangement(readLayoutSettings(_data, DiagramUtils::templateOf(_data), _size)) != arrangement(drawn);
}

void DiagramBase::useOwnCatalogues() const
{
    DiagramDataModel::instance().hasCorporateAsset = hasCorporateAssets;
}

void DiagramBase::drawLayout()
{
    const Xml diagramTemplate = DiagramUtils::templateOf(_data);
    LayoutSettings settings = readLayoutSettings(_data, diagramTemplate, _size);
    // What the data doesn't know is added before createLayout() receives the settings; a later
    // change of these members waits for the next drawing.
    settings.defaultStyle = _defaultStyle;
    settings.boolAnimateFromLast = animateFromLast;
    settings.liesAboveFooter = liesAboveFooter;
    settings.edgeAtTitle = edgeAtTitle;
    dgLayout = createLayout(settings);

    const QString firstAnimation = entryOf(diagramTemplate.attribute(PROP_SUPPORTED_ANIMATION_LIST));
    // Writes the template's animation into the working data where none is chosen, so later readers
    // find one there.
    if (_data.attribute(PROP_SELECTED_ANIMATION_STYLE).isEmpty() && !firstAnimation.isEmpty())
        _data.setAttribute(PROP_SELECTED_ANIMATION_STYLE, firstAnimation);
}

} // namespace rillex::diagrams
