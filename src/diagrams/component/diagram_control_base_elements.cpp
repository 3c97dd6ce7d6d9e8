// Which element an item becomes, and what that is told.
#include "diagrams/catalogue/menus.h"
#include "diagrams/component/diagram_control_base.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/custom_shape.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/grid.h"
#include "diagrams/elements/image_holder.h"
#include "diagrams/elements/number_text.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/elements/png_shape.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/model/ui_event.h"
#include "runtime/xml/author_log.h"

namespace rillex::diagrams {

// Of items with the same id only one gets an element: a second would replace it, and the drawing would wait for it for ever.
void DiagramControlBase::createElements()
{
    // Goes through the top-level items in document order, and that order matters: a connector
    // counts as lying behind the last node by what came before it.
    bool isBehindLastNode = false;
    for (const Xml& item : xmlMetadata().elements()) {
        const QString type = item.attribute(PROP_TYPE);
        if (isSwitchedOff(item) || elementOf(item))
            continue;
        if (isTextType(type)) {
            createTextHolder(item);
        } else if (isClipType(type)) {
            if (!isLeftOut(item, isBehindLastNode))
                createSWFLoader(item);
            // Set after the clip itself has been judged, so it holds for the clips that follow.
            // With three nodes, the clip of node 3 is not yet behind the last node, but the next
            // one is.
            isBehindLastNode = isBehindLastNode || (type == STR_SWF && nodeOf(item) == nodeLength());
        } else if (type == STR_GRID) {
            createGrid(item);
        } else if (type == PROP_CUSTOM_SHAPE) {
            createCustomShape(item);
        } else {
            createShapes(item);
        }
    }
}

// The create methods call this before setData, so that name, key and editing state are in place
// when the element takes its data.
void DiagramControlBase::enter(const Ref<Control>& element, Xml item)
{
    const QString key = elementKeyOf(item);
    element->setName(element->groupName = key);
    element->setVisible(false);
    updateElementState(*element);
    item.setAttribute(PROP_GROUP_NAME, key);
    arrDisplayObject.insert(key, element);
    // Noted for what another element holds, so that removeElement can take the contents away along
    // with the holder. Items at the top level need no entry.
    if (item.parent() != xmlMetadata())
        _contentKeys.insert(elementKeyOf(item.parent()), key);
}

void DiagramControlBase::removeElement(const QString& key)
{
    // The key itself comes first, then those of its direct contents. A key without an element
    // gives an empty Ref and is passed over. The Ref keeps the element alive between leaving the
    // map and leaving its parent.
    for (const QString& gone : QStringList { key } + _contentKeys.values(key)) {
        if (const Ref<Control> element = arrDisplayObject.take(gone))
            element->removeFromParent();
    }
    _contentKeys.remove(key);
}

// Nobody waits for what an edit makes.
void DiagramControlBase::awaitReady(Control& element, const QString& event)
{
    // The part has to be taken before the event can come, or the drawing would wait for one that
    // has passed. Callers therefore call this ahead of whatever makes the element draw.
    if (_elementsReady.isWaiting())
        element.addEventListener(event, _elementsReady.part<Event&>());
}

// --- Texts

void DiagramControlBase::createTextHolder(const Xml& item)
{
    Ref<TextElement> text;
    applyTextThemeStyle(item);
    if (isAnimatedNumber(item)) {
        const auto number = make<NumberText>();
        number->xmlDiagramTheme = xmlDiagramTheme;
        number->defaultAnimationType = xmlMetadata().attribute(u"defaultAnimationType"_s);
        text = number;
    } else {
        const auto holder = make<TextHolder>();
        holder->boolAltrnative = data().flag(PROP_ALTERNATIVE_NODE_ITEM_ORDER);
        holder->showsPrompt = editorInstance();
        holder->diagramCategory = diagramCategory();
        updateTextLook(*holder, item);
        text = holder;
    }
    text->diagramType = diagramType();
    text->diagramSubType = diagramSubType();
    text->diagramLayout = diagramLayout();
    text->diagramNodeOrder = layoutSettings().diagramNodeOrder;
    enter(text, item);
    dgLayout->updateTextProperties(*text, item, arrDisplayObject);
    text->setData(item);
    if (!as<TextHolder>(text.get()))
        return;
    text->addEventListener(EVENT_CHANGE_TEXT_POSITION, { this, &DiagramControlBase::textLaidOut });
    text->addEventListener(EVENT_UPDATE_TRANSFORM_BOUNDS, { this, &DiagramControlBase::updateBounds });
    text->addEventListener(EVENT_UPDATE_DIAGRAM_TEXT, { this, &DiagramControlBase::updateDiagramText });
    if (!parent() || parent()->name() != u"uiDiagramSelection")
        DiagramDataModel::instance().addToOnBoardingCache(text->name(), text);
}

void DiagramControlBase::updateTextLook(TextHolder& text, const Xml& item) const
{
    text.xmlTextFilters = xmlTextFilters;
    text.fontHighlightColor = getFontHighlightColor(item, look());
    // The band behind the nodes stays while they fade, and a caption lies partly on it.
    const Xml caption = xmlDiagramTheme.child(STR_HIGHLIGHT);
    if (layoutSettings().isCustomShape && item.attribute(PROP_TYPE) == STR_HIGHLIGHT && !caption.attribute(u"bgColor"_s).isEmpty())
        text.ground = SolidPaint { toColor(caption.attribute(u"bgColor"_s)), caption.number(u"bgAlpha"_s, 1) };
}

// The others make room for a text while it is typed.
void DiagramControlBase::textLaidOut(Event& event)
{
    // While the drawing is still under way, or when the change doesn't come from typing, the other
    // texts are not placed anew.
    if (isDrawn() && event.currentTargetAs<TextHolder>()->isTextEdit)
        placeTexts();
    else
        positionQuotesTextField();
}

void DiagramControlBase::updateBounds(Event& event)
{
    if (diagramCategory() != STR_CATEGORY_HERO_TEXT)
        showSelection(*event.currentTargetAs<Control>());
}

// The host makes an edit of the copy; until then the data stays as it is.
void DiagramControlBase::updateDiagramText(Event& event)
{
    const auto* text = event.currentTargetAs<TextHolder>();
    // The item's place among the descendants serves as its address in the copy, which has the same
    // order: the fifth descendant has place 4 in both. A place of -1 means that the data no longer
    // contains the text's item, and nothing is told.
    const qsizetype place = xmlMetadata().descendants().indexOf(text->data());
    if (place < 0)
        return;
    const Xml changed = xmlMetadata().copy();
    changed.descendants()[place].setAttribute(PROP_TEXT, text->strEditText);
    dispatch<UIEvent>(EVENT_UPDATE_DIAGRAM_TEXT, changed);
}

// --- Clips

// A row has the connectors at its two ends only where it asks for them.
bool DiagramControlBase::isLeftOut(const Xml& clipItem, bool isBehindLastNode) const
{
    if (clipItem.attribute(PROP_TYPE) != STR_SWF || diagramType() != STR_LINEAR)
        return false;
    const QString& edges = layoutSettings().animateElementEdge;
    // With "true" both ends stay. With STR_FRONT the clip of node 1 stays and those behind the
    // last node go; with STR_BACK it is the other way round; with another value both go. Without
    // isAnimateElement the row's other connectors go as well.
    const bool isUnwantedEdge = edges != u"true" && ((nodeOf(clipItem) == 1 && edges != STR_FRONT) || (isBehindLastNode && edges != STR_BACK));
    return !layoutSettings().isAnimateElement || isUnwantedEdge;
}

Ref<SWFLoader> DiagramControlBase::newClip() const
{
    const auto clip = make<SWFLoader>();
    clip->diagramType = diagramType();
    clip->diagramName = diagramName();
    clip->defaultStyle = defaultStyle();
    clip->defaultNode = defaultNode();
    clip->selectedDevice = selectedDevice();
    clip->selectedOrientation = selectedOrientation();
    clip->hasCorporateAssets = hasCorporateAssets;
    updateElementState(*clip);
    return clip;
}

void DiagramControlBase::createSWFLoader(const Xml& item)
{
    const Ref<SWFLoader> clip = newClip();
    clip->xmlDiagramTheme = xmlDiagramTheme;
    enter(clip, item);
    dgLayout->updateSWFProperties(*clip, item);
    // A free diagram takes the position straight from the item, so updateSWF can show the clip as
    // soon as it has arrived.
    if (isFreeType(diagramType()))
        clip->move(item.integer(PROP_X), item.integer(PROP_Y));
    // The listener goes on before setData, which may start the loading. It takes itself off at the
    // first arrival, so that a later update doesn't report the same part twice. The clip is fitted
    // before ready() is called, since that may be the last part and set off the placing.
    clip->addEventListener(EVENT_UPDATE_SWF, { _drawing.get(), [this, ready = _elementsReady.part()](Event& event) {
                                                  auto* arrived = event.currentTargetAs<SWFLoader>();
                                                  arrived->removeEventListenersOf(_drawing);
                                                  updateSWF(*arrived);
                                                  ready();
                                              } });
    clip->setData(item);
}

void DiagramControlBase::updateSWF(SWFLoader& clip)
{
    const QString kind = attributeOr(clip.data(), PROP_ANIMATE_ELEMENT, STR_INDIVIDUAL);
    // Without a layout the clip's own kind decides, with one it is the diagram's type. So a clip
    // that names no kind counts as individual in a diagram without a layout, while with a layout
    // and a circular type it is flipped, unless it is an item clip.
    const bool knowsItsBox = diagramLayout().isEmpty() ? kind == STR_INDIVIDUAL : diagramType() == STR_LINEAR;
    if (knowsItsBox || clip.type() == STR_ITEM_SWF)
        clip.animateElemnetProperties(kind);
    else
        clip.flipSWF();
    if (isFreeType(diagramType()))
        clip.setVisible(true);
}

// --- Grids, and the band behind the nodes

void DiagramControlBase::createGrid(const Xml& item)
{
    const auto grid = make<Grid>();
    grid->selectedShape = xmlMetadata().attribute(PROP_SELECTED_SHAPE);
    grid->xmlDiagramTheme = xmlDiagramTheme;
    grid->defaultStyle = defaultStyle();
    enter(grid, item);
    grid->setData(item);
    dgLayout->updateGridProperties(*grid, item);
    awaitReady(*grid, EVENT_SHAPE_DRAWN);
    grid->drawGridLayout();
    for (const Xml& child : contentOf(item))
        createContent(child);
}

void DiagramControlBase::createCustomShape(const Xml& item)
{
    if (!layoutSettings().isCustomShape)
        return;
    const auto shape = make<CustomShape>();
    shape->diagramSubType = diagramSubType();
    shape->isDiagramReverse = layoutSettings().isDiagramReverse;
    shape->setWidth(width());
    shape->setHeight(height());
    enter(shape, item);
    shape->setData(item);
}

// --- Shapes

// The entry that says it: that of the shape in the diagram's style, else that of its plain name.
Xml DiagramControlBase::defaultPropertiesOf(const Xml& item, const QString& attribute, const QString& shapeName) const
{
    const DiagramDataModel& model = DiagramDataModel::instance();
    const Xml& catalogue = model.xmlDefaultproperties.of(assetsOf(item));
    const QString styledName = shapeName.isEmpty() ? model.getShapeName(item, xmlMetadata(), defaultStyle(), nodeLength())
                                                   : shapeName + acceptedStyleOf(item, defaultStyle());
    const Xml styled = catalogueItem(catalogue, styledName);
    // The choice is made for the attribute asked for. If the styled entry has a png but no fxg, a
    // question for png gets the styled entry and one for fxg the plain one, so attributes of one
    // item may come from two entries. The entry returned may lack the attribute too.
    return styled.attribute(attribute).isEmpty() ? catalogueItem(catalogue, shapeName.isEmpty() ? item.attribute(PROP_NAME) : shapeName) : styled;
}

DiagramControlBase::Artwork DiagramControlBase::artworkOf(const Xml& item, const QString& shapeName) const
{
    const QString fxg = u"fxg"_s;
    const QString png = u"png"_s;
    const DiagramDataModel& model = DiagramDataModel::instance();
    const Assets whose = assetsOf(item);
    if (item.attribute(PROP_TYPE) == STR_ICONS) {
        const Xml icon = catalogueItem(model.xmlIconMenu.of(whose), shapeName.isEmpty() ? item.attribute(PROP_NAME) : shapeName);
        return { iconPath(whose), attributeOr(icon, png, icon.attribute(fxg)), !icon.attribute(png).isEmpty() };
    }
    const auto said = [&](const QString& attribute) { return defaultPropertiesOf(item, attribute, shapeName).attribute(attribute); };
    // A bitmap goes before a vector, even when the png comes from the plain entry and the fxg from
    // the styled one, since the two are looked up separately. With neither, the path stays empty
    // and loadArtwork reports it.
    const QString bitmap = said(png);
    return { resourcesPath(whose), bitmap.isEmpty() ? said(fxg) : bitmap, !bitmap.isEmpty() };
}

void DiagramControlBase::loadArtwork(const Artwork& artwork, const Xml& item, const Callback<const Xml&>& answer) const
{
    if (artwork.path.isEmpty()) {
        const QString kind = item.attribute(PROP_TYPE) == STR_ICONS ? u"icon"_s : u"shape"_s;
        tellAuthorOfReplacement(item, u"there is no %1 \"%2\""_s.arg(kind, item.attribute(PROP_NAME)), {});
        return answer({});
    }
    // The answer gets a copy, so that changes made for one shape don't reach the artwork that the
    // model keeps under this path.
    DiagramAssetsLoader::instance().initLoadShapes(artwork.root, artwork.path, item.attribute(PROP_TYPE),
        [answer, path = artwork.path] { answer(DiagramDataModel::instance().arrLoadedShape.value(path).copy()); });
}

void DiagramControlBase::createShapes(const Xml& item)
{
    if (isCustomImage(item)) {
        // A custom image has no artwork to load, so its shape is made at once, as a vector shape
        // with empty artwork.
        if (layoutSettings().isImagePlaceHolder)
            createShape(item, {}, false);
        return;
    }
    if (item.attribute(PROP_TYPE) == STR_ICONS && item.attribute(PROP_NAME).isEmpty())
        return; // nobody has chosen one
    const Artwork artwork = artworkOf(item);
    // The part is taken now and reported whatever the outcome, so artwork that can't be had
    // doesn't hold up the drawing. elementOf is asked again because an element may have been made
    // during the loading. createShape comes before ready(): it takes a part of its own for the
    // drawing of the shape, and with this one still open the join can't finish in between.
    loadArtwork(artwork, item, { _drawing.get(), [=, this, ready = _elementsReady.part()](const Xml& loaded) {
                                    useOwnCatalogues();
                                    if (loaded && !elementOf(item))
                                        createShape(item, loaded, artwork.isBitmap);
                                    ready();
                                } });
}

void DiagramControlBase::createShape(const Xml& item, const Xml& artwork, bool isBitmap)
{
    const Ref<DrawShape> shape = isBitmap ? Ref<DrawShape>(make<PNGShape>()) : make<FXGShape>();
    enter(shape, item);
    if (auto* vector = as<FXGShape>(shape.get())) {
        vector->xmlTextFilters = xmlTextFilters;
        dgLayout->updateShapeProperties(*vector, artwork, item, arrDisplayObject);
        if (parent())
            DiagramDataModel::instance().addToOnBoardingCache(vector->name(), vector);
    } else {
        dgLayout->updatePNGShapeProperties(static_cast<PNGShape&>(*shape), artwork, item);
    }
    if (item.hasAttribute(maskId))
        shape->addEventListener(EVENT_IMAGE_DRAWN, { this, [this](Event&) { heroTextMasking(); } });
    applyFXGThemeStyle(shape, item, artwork, look()); // the layout has told whether it is cut into slices
    awaitReady(*shape, EVENT_SHAPE_DRAWN);
    shape->setData(item);
    shape->setXmlFXG(artwork);

    if (holdTypeOf(item) == STR_IMAGE)
        drawHeldImage(*shape, item);
    // Comes last, when the holder is in the map and has its artwork: createImageHolder looks the
    // holder up to mask the picture by it.
    for (const Xml& child : contentOf(item))
        createContent(child);
}

// --- What holders hold

void DiagramControlBase::drawHeldImage(DrawShape& shape, Xml item)
{
    const QString holdImage = u"holdImage"_s;
    if (isCustomImage(item)) { // as large as the diagram's box lets it be
        // The old bounds are kept before the next line overwrites them. A shape 300 wide and 200
        // high then gets "0,0,300,200".
        shape.formerImageArea = rectangleOf(item.attribute(PROP_IMAGE_BOUNDS));
        item.setAttribute(PROP_IMAGE_BOUNDS, u"0,0,%1,%2"_s.arg(toText(shape.width()), toText(shape.height())));
    } else if (defaultPropertiesOf(item, holdImage).flag(holdImage))
        copyAttributes(defaultPropertiesOf(item, PROP_IMAGE_BOUNDS), item, { PROP_IMAGE_BOUNDS });
    else
        return;
    shape.holdImage = true;
    if (!isDrawn()) { // an edit tells of itself
        // Set before drawImage is called, and gone after the first picture, so one drawn later
        // doesn't send EVENT_UPDATE from here again.
        shape.addEventListener(EVENT_IMAGE_DRAWN, { this, [this](Event& event) {
                                                       event.currentTargetAs<DrawShape>()->removeEventListenersOf(this);
                                                       dispatch(EVENT_UPDATE);
                                                   } });
    }
    shape.drawImage();
}

// A holder of a picture may still have the child that it held before.
XmlList DiagramControlBase::contentOf(const Xml& holder) const
{
    if (holdsSeveral(holder))
        return holder.elements();
    const QString kind = holdTypeOf(holder);
    // Gives the first child, or an empty list where there is none; further children of a single
    // holder get no element.
    return kind == STR_ICON || kind == STR_TEXT || kind == STR_MICRO_CHART ? holder.elements().mid(0, 1) : XmlList();
}

void DiagramControlBase::createContent(const Xml& child)
{
    if (elementOf(child))
        return;
    // In a holder of several the child says what it is; in a single holder the holder does,
    // whatever type the child carries. An icon is therefore known by two names here, STR_ICON from
    // a holder and STR_ICONS from an item.
    const QString kind = holdsSeveral(child.parent()) ? child.attribute(PROP_TYPE) : holdTypeOf(child.parent());
    if (kind == STR_ICON || kind == STR_ICONS)
        createShapes(child);
    else if (kind == STR_IMAGE)
        createImageHolder(child);
    else if (kind == STR_MICRO_CHART)
        addMicroChart(child);
    else if (isTextType(kind))
        createTextHolder(child);
}

void DiagramControlBase::createImageHolder(const Xml& item)
{
    const auto image = make<ImageHolder>();
    enter(image, item);
    dgLayout->updateImageProperties(*image, item, arrDisplayObject);
    image->setData(item);
    // The holder must be entered before its picture, or the lookup finds nothing. A holder drawn
    // from a bitmap is no FXGShape and leaves the picture unmasked.
    if (auto* holder = as<FXGShape>(elementOf(item.parent())))
        image->maskBy(*holder);
}

void DiagramControlBase::addMicroChart(const Xml& item)
{
    const auto chart = make<PercentageMicroChart>();
    chart->xmlTextFilters = xmlTextFilters;
    chart->chartName = item.attribute(PROP_NAME);
    enter(chart, item);
    applyMicroChartThemeStyle(*chart, item, look());
    chart->setData(item);
    dgLayout->updateMicroChartProperties(*chart, item, arrDisplayObject);
}

} // namespace rillex::diagrams
