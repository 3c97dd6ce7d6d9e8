/*
 * Keeps the one model that all diagrams share, made on first use, and puts a default in place of
 * each host hook that is not set. Setters that have an event store first and tell afterwards. The
 * last part works out under which name a shape is looked up, from the item, its metadata and the
 * diagram above them.
 */
#include "diagrams/model/diagram_data_model.h"

#include "diagrams/data/items.h"
#include "diagrams/data/name_patterns.h"
#include "runtime/component/styled_text.h"

namespace rillex::diagrams {

// Follows the switch as it stands at the call, so a reference kept from here does not change sides
// when another diagram sets it.
const Xml& Catalogue::current() const
{
    return of(DiagramDataModel::instance().currentAssets());
}

// --- The one model

class DiagramDataModel::SingletonLock {};

static Ref<DiagramDataModel>& theModel()
{
    static auto& model = *new Ref<DiagramDataModel>; // never released: its libraries must not outlive the program's fonts
    return model;
}

DiagramDataModel& DiagramDataModel::instance()
{
    // The constructor must not come back here: theModel() is still empty while it runs, and
    // reset() would start over.
    if (!theModel())
        reset();
    return *theModel();
}

void DiagramDataModel::reset()
{
    // Needed only while the constructor runs, which checks it and does not keep it.
    const SingletonLock lock;
    // Lets go of the old model, so a reference kept from instance() must not be used after a
    // reset.
    theModel() = make<DiagramDataModel>(&lock);
    // The roots are globals outside the model, and a new model alone would leave them as they
    // were.
    for (AssetPath* path :
        { &STR_RESOURCES_PATH, &STR_CORPORATE_PATH, &STR_ICON_PATH, &STR_CORPORATE_ICON_PATH, &STR_THEMES_PATH, &STR_APP_URL, &STR_FONT_PATH })
        path->set({});
}

// arrAllImages is given no text here, since requestPicture() builds its own complaint for each
// picture.
DiagramDataModel::DiagramDataModel(const SingletonLock* lock)
    : strDefaultText(uR"(<text><flashrichtext version="1"><textformat display="block" letterSpacing="0" kerning="true" blockIndent="0" )"
                     uR"(leading="0" indent="0" rightMargin="0" leftMargin="0" align="center" target="" url="" underline="false" italic="false" )"
                     uR"(bold="false" color="0" size="22" font="PT Sans">Sample Text</textformat></flashrichtext></text>)"_s),
      arrLoadedDiagramData(u"Diagram XML loading is failed.."_s),
      arrLoadedAnimation(u"Animation XML Loading failed..."_s),
      arrLoadedShape(u"Shapes FXG Loading failed..."_s),
      arrLoadedSWF(u"SWF loading is failed.."_s),
      arrDiagramTheme(u"DiagramTheme loading is failed.."_s),
      arrDiagramStyle(u"DiagramStyles loading is failed.."_s),
      arrAllFonts(u"Font loading is failed..@"_s)
{
    if (!lock)
        throw Error(u"Invalid Singleton access.Use DataModel.instance"_s);
}

// --- Catalogues, clips and settings

const Xml& DiagramDataModel::defaultpropertiesXML(const QString& hasCorporateAssets) const
{
    // Only the exact text "true" chooses the corporate catalogue; an empty attribute, "1" or
    // "True" gives the standard one.
    return xmlDefaultproperties.of(hasCorporateAssets == u"true" ? Assets::Corporate : Assets::Standard);
}

const Xml& DiagramDataModel::iconXML(const QString& hasCorporateAssets) const
{
    return xmlIconMenu.of(hasCorporateAssets == u"true" ? Assets::Corporate : Assets::Standard);
}

void DiagramDataModel::setXmlNumberAnimation(const Xml& animations)
{
    // Stored before the event, so that a listener that reads it back gets the new one.
    _xmlNumberAnimation = animations;
    dispatch(EVENT_LOAD_NUMBER_ANIMATION_XML);
}

void DiagramDataModel::setAnimateElement(const Ref<ArtworkLibrary>& library)
{
    _animateElement = library;
    dispatch(EVENT_LOAD_ANIMATE_ELEMENT);
}

double DiagramDataModel::speed() const
{
    // Zero and negative speeds count as 1. Others are held between 0.01 and 100: 0.001 becomes
    // 0.01 and 500 becomes 100.
    return animationSpeed > 0 ? std::clamp(animationSpeed, 0.01, 100.0) : 1;
}

void DiagramDataModel::storeImage(const QString& path, const QImage& picture)
{
    // An empty picture is not kept, which leaves the path free for a real one.
    if (!picture.isNull() && !arrAllImages.has(path))
        arrAllImages.insert(path, picture);
}

// --- Hooks

QString DiagramDataModel::getAssetsPath(const QString& path) const
{
    return fnGetDynamicPath ? fnGetDynamicPath(path) : path;
}

Value DiagramDataModel::getExportAssets(const QString& key, const QString& kind) const
{
    return fnGetExportAssets ? fnGetExportAssets(key, kind) : Value();
}

Object* DiagramDataModel::getSlideById(const QString& id) const
{
    return fnGetSlideById ? fnGetSlideById(id) : nullptr;
}

void DiagramDataModel::addToOnBoardingCache(const QString& name, DisplayObject* element) const
{
    if (fnAddToOnboradingCache)
        fnAddToOnboradingCache(name, element);
}

quint32 DiagramDataModel::getColorValue(const QString& name) const
{
    return fnGetColor && !name.isEmpty() ? fnGetColor(name) : 0xFFFFFF;
}

Value DiagramDataModel::getTextStyle(const QString& style, bool flag, const QString& color) const
{
    return fnGetTextStyle ? fnGetTextStyle(style, flag, color) : Value();
}

std::optional<FontFaces> DiagramDataModel::getFont(const QString& font) const
{
    // No value means that there was nobody to ask; three false flags mean that the host knows of
    // no further faces.
    return fnGetFont ? std::optional(fnGetFont(font)) : std::nullopt;
}

Xml DiagramDataModel::gtGlobalElementDropShadow(const QString& elementKind) const
{
    return fnGetDropShadow ? fnGetDropShadow(elementKind) : Xml();
}

void DiagramDataModel::stylize(DisplayObject* object, const QString& style, bool flag, const QString& color) const
{
    // The host is asked only for a StyledText; other objects stay as they are.
    auto* label = as<StyledText>(object);
    const Value answer = label ? getTextStyle(style, flag, color) : Value();
    if (const auto* styles = answer.as<Record>()) {
        for (const auto& [name, value] : *styles)
            label->setStyle(name, value);
    }
}

// --- Shape names

// The parts of one form, such as the tiers of a pyramid, stay in their places when the nodes of a reversed diagram change theirs.
static int partDrawnFor(int node, int nodeCount, const Xml& diagram)
{
    // With 5 nodes, node 2 of a reversed linear diagram gets part 4, as 5 + 1 - 2 = 4. Both
    // conditions must hold, otherwise the node's own number counts.
    return diagram.flag(PROP_DIAGRAM_REVERSE) && diagram.attribute(PROP_DIAGRAM_TYPE) == STR_LINEAR ? nodeCount + 1 - node : node;
}

QString DiagramDataModel::getShapeName(const Xml& item, const Xml& metadata, const QString& style, int nodeCount) const
{
    const QString name = item.attribute(PROP_NAME);
    if (item.attribute(PROP_TYPE) == STR_ICONS)
        return name;
    const QString drawnStyle = acceptedStyleOf(item, style);
    // "Solid" adds nothing to a name: "Circle" stays "Circle", while a drawn style "Outline" gives
    // "CircleOutline".
    const bool isPlain = drawnStyle.isEmpty() || drawnStyle == u"Solid";
    const QString selected = metadata.attribute(PROP_SELECTED_SHAPE);
    const int node = nodeOf(item);
    // A '_' in the selected shape means that its name is made for each node. In a plain style only
    // an item that still has the name made for its node is treated so, and one with another name
    // keeps it. The comparison goes by the node itself, the answer by the part that is drawn for
    // it.
    if (selected.contains(u'_') && (!isPlain || name == shapeNameFor(selected, node, nodeCount)))
        return shapeNameFor(selected, partDrawnFor(node, nodeCount, metadata.parent()), nodeCount, isPlain ? QString() : style);
    return isPlain ? name : name + drawnStyle;
}

} // namespace rillex::diagrams
