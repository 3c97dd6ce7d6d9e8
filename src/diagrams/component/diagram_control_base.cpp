// The course of a drawing.
#include "diagrams/component/diagram_control_base.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/styles.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "diagrams/data/texts.h"
#include "diagrams/elements/custom_shape.h"
#include "diagrams/elements/draw_shape.h"
#include "diagrams/elements/number_text.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/circular/diagram_circular_layout.h"
#include "diagrams/layouts/grid/diagram_grid_layout.h"
#include "diagrams/layouts/linear/diagram_layout_base.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/loading/diagram_loader.h"
#include "diagrams/model/ui_event.h"
#include "diagrams/theme/theme_colors.h"
#include "presentation/model/constants.h"
#include "runtime/paint/contrast.h"

#include <QDateTime>

namespace rillex::diagrams {

namespace {

constexpr quint32 red = 0xFF0000;
constexpr quint32 green = 0x00FF00;

// Sets no line style itself: one that the caller has set on the graphics beforehand outlines the
// box.
void fill(Graphics& graphics, const QRectF& box, const Paint& paint)
{
    graphics.beginFill(paint);
    graphics.drawRect(box.x(), box.y(), box.width(), box.height());
    graphics.endFill();
}

} // namespace

DiagramControlBase::DiagramControlBase() : dgLoader(make<DiagramLoader>())
{
    // The loader outlives the single drawing and its listeners belong to the diagram, so
    // loadComplete() must check for itself that a drawing is still under way.
    dgLoader->addEventListener(EVENT_LOAD_COMPLETE, { this, &DiagramControlBase::loadComplete });
    // A clone goes on, as the loader is still dispatching the original.
    dgLoader->addEventListener(EVENT_UPDATE_COMPONENT_THEME, { this, [this](Event& event) { dispatchEvent(event.clone()); } });
}

DiagramControlBase::~DiagramControlBase() = default;

// --- The start

void DiagramControlBase::drawDiagram()
{
    trace(u"Draw Diagram : "_s + QDateTime::currentDateTime().toString());
    // Returns before anything is removed, so the earlier drawing stays in place while data or
    // catalogues are lacking.
    if (!data() || waitsForModel())
        return;
    // Keeps the diagram alive to the end of this method, even if a handler called on the way lets
    // go of it.
    const Ref<DiagramControlBase> alive = this;
    removeAllItems();
    // Stands for this one drawing and owns its waits. It is made after removeAllItems(), which
    // drops the previous one, so that answers meant for an earlier drawing find no owner.
    _drawing = make<Object>();
    useOwnCatalogues();
    // Done before the clip, the layout and the background, which all read the box.
    if (!isLaidOutType(diagramType())) {
        setWidth(designSize().width());
        setHeight(designSize().height());
    }
    setClipRect(mode == PreviewMode ? std::optional(QRectF(0, 0, width(), height())) : std::nullopt);
    drawLayout();
    drawBg();
    // Comes last, because loadComplete() needs the layout that drawLayout() has made.
    loadDiagramAsserts();
}

// True where a catalogue is lacking; drawDiagram() is then called again once it has loaded. One
// wait is registered at a time: a numbers diagram lacking both waits for its digits, finds on the
// second call that the animated elements are lacking, waits for those, and draws on the third.
bool DiagramControlBase::waitsForModel()
{
    DiagramDataModel& model = DiagramDataModel::instance();
    // Clears the earlier wait, so repeated calls don't lead to several drawings when the catalogue
    // arrives.
    model.removeEventListenersOf(this);
    const bool lacksDigits = diagramCategory() == STR_NUMBERS && !model.xmlNumberAnimation();
    if (!lacksDigits && model.animateElement())
        return false;
    model.addEventListener(lacksDigits ? EVENT_LOAD_NUMBER_ANIMATION_XML : EVENT_LOAD_ANIMATE_ELEMENT, { this, &DiagramControlBase::drawDiagram });
    return true;
}

void DiagramControlBase::removeAllItems()
{
    // The playback goes before the elements that it plays with.
    removeAnimationEvents();
    // Ends the waits of the old drawing, and tells a method still running for it that it has been
    // replaced.
    _drawing = nullptr;
    _elementsReady.cancel();
    // Set before the selection is cleared, so that whatever reacts to this no longer takes the
    // drawing for complete.
    _isStartQuickPreview = false;
    clearSelection();
    removeSelectorTool();
    removeChildren();
    graphics().clear();
    arrDisplayObject.clear();
    _contentKeys.clear();
    uiLayout = spPreviewImage = nullptr;
    // From here until drawLayout(), layoutSettings() gives defaults and diagramSubType() reads the
    // data again.
    dgLayout = nullptr;
}

void DiagramControlBase::loadDiagramAsserts()
{
    dgLoader->diagramName = diagramName();
    dgLoader->diagramCategory = diagramCategory();
    dgLoader->defaultUniqueStyle = defaultUniqueStyle();
    dgLoader->themeName = themeName;
    dgLoader->hasCorporateAssets = hasCorporateAssets;
    dgLoader->initLoad();
}

// The host may have chosen another theme meanwhile.
void DiagramControlBase::loadComplete(DataEvent& event)
{
    // The drawing was removed while its assets were loading.
    if (!_drawing)
        return;
    const Xml chosen = DiagramDataModel::instance().arrDiagramTheme.value(themeName);
    // The theme now named by the host wins if the catalogue has it; otherwise the loaded one is
    // used. An empty theme is not passed to adaptTheme.
    const Xml theme = chosen ? chosen : event.data.toXml();
    xmlDiagramTheme = theme && adaptTheme ? adaptTheme(theme) : theme;
    useOwnCatalogues();
    // Precedes the second drawBg(), whose outlines show the areas of the layout as it has now been
    // worked out.
    dgLayout->processLayout(xmlMetadata());
    drawBg();

    const Xml styles = DiagramUtils::getDiagramStyleXml(diagramName(), selectedDevice(), selectedOrientation());
    // A unique style that the catalogue doesn't have is drawn like a plain one.
    const Xml style = DiagramUtils::namesUniqueStyle(defaultUniqueStyle()) ? styles.childWith(PROP_NAME, defaultUniqueStyle()) : Xml();
    if (style)
        drawUniqueStyleBackGround(style);
    else
        drawPlainBackground();
}

// --- What lies behind the elements

void DiagramControlBase::drawPlainBackground()
{
    // Centres the layout's area in the box. In a box of 800 by 600, settings of 700 by 500 give an
    // area of 701 by 501 and a corner at 49.5, 49.5. With an image placeholder the area is the
    // whole box and the corner is 0, 0.
    const QSizeF size(width(), height());
    const LayoutSettings& settings = layoutSettings();
    const QSizeF area = settings.isImagePlaceHolder ? size : QSizeF(settings.width + 1, settings.height + 1);
    createLayout({ (size.width() - area.width()) / 2, (size.height() - area.height()) / 2 }, 1);
    addDiagramShapes();
}

void DiagramControlBase::drawUniqueStyleBackGround(const Xml& style)
{
    using presentation::Constants::usualSlide;

    // The scene keeps its proportions, and a wider box adds the rest to the diagram's area.
    // Supposing a usual slide of 800 by 600, a box of 1200 by 600 gives a scale of 1 and a
    // widening of 400. An area at 100, 100 of 600 by 400 grows to 1000 by 400, and the movie moves
    // right by 200 to stay centred.
    const double sceneScale = std::min(width() / usualSlide.width(), height() / usualSlide.height());
    const double widening = std::max(width() - usualSlide.width() * sceneScale, 0.0);
    const QRectF whole(0, 0, width(), height());
    const std::optional<QRectF> usualArea = rectangleOf(style.attribute(u"diagramArea"_s));
    const QRectF area = usualArea ? QTransform::fromScale(sceneScale, sceneScale).mapRect(*usualArea).adjusted(0, 0, widening, 0) : whole;
    // The whole box must fit into the area, so the tighter side decides: in that example min(1000
    // / 1200, 400 / 600), about 0.67, which puts the corner at 200, 100. An empty box gets 1, as
    // it can't be divided by.
    const double scale = whole.isEmpty() ? 1 : std::min(area.width() / width(), area.height() / height());
    createLayout(area.center() - whole.center() * scale, scale);
    // The style may give an area and no movie; then there is nothing to wait for.
    if (!style.hasElements())
        return addDiagramShapes();

    // Index 0 puts the movie below the layout, which was added just before.
    const Ref<SWFLoader> movie = addChildAt(newClip(), 0);
    movie->backgroundSWF = true;
    movie->setWidth(width());
    movie->setHeight(height());
    movie->setScale(sceneScale);
    movie->setX(widening / 2);
    movie->groupName = backgroundKey;
    arrDisplayObject.insert(backgroundKey, movie);
    // The elements wait for the movie. The listener is removed at the first report, so a later one
    // doesn't create them twice, and it belongs to the drawing, so it ends with it.
    movie->addEventListener(EVENT_UPDATE_BACKGROUND_SWF, { _drawing.get(), [this](Event& event) {
                                                              event.currentTargetAs<SWFLoader>()->removeEventListenersOf(_drawing);
                                                              addDiagramShapes();
                                                          } });
    // Set last, when the listener is in place to hear the report.
    movie->setData(style.elements().first());
}

void DiagramControlBase::createLayout(const QPointF& corner, double scale)
{
    uiLayout = addChild(make<Sprite>());
    uiLayout->move(corner.x(), corner.y());
    uiLayout->setScale(scale);
    uiLayout->setAcceptsDoubleClick(true);
    // Alpha 0 keeps it unseen, yet gives the layout a surface over the whole box, so double clicks
    // between the elements reach it too.
    fill(uiLayout->graphics(), { 0, 0, width(), height() }, SolidPaint { green, 0 });
    loadPreviewImage();
}

// A diagram that is about to play doesn't show its end first.
void DiagramControlBase::loadPreviewImage()
{
    const QString path = DiagramUtils::templateOf(data()).attribute(PROP_LOAD_PREVIEW_IMAGE);
    if (path.isEmpty() || isDiagramAnimationPlaying)
        return;
    // Owned by the drawing, so a picture that arrives after the next one has begun is ignored.
    DiagramAssetsLoader::instance().initLoadPreviewImage(
        path, { _drawing.get(), [this, path] {
                   const QImage picture = DiagramDataModel::instance().arrAllImages.value(path);
                   // The elements may be ready before the picture; it would then cover them.
                   if (isDrawn() || picture.isNull())
                       return;
                   spPreviewImage = addChild(make<Sprite>());
                   fill(spPreviewImage->graphics(), { 0, 0, width(), height() }, ImagePaint { picture });
               } });
}

// Unseen, it takes the pointer over the whole box.
void DiagramControlBase::drawBg()
{
    graphics().clear();
    if (_showBackground)
        graphics().setLine(5, red);
    fill(graphics(), { 0, 0, width(), height() }, SolidPaint { red, _showBackground ? 0.2 : 0 });
    if (_showBackground)
        outlineLayoutAreas();
}

void DiagramControlBase::setShowBackground(bool show)
{
    _showBackground = show;
    drawBg();
}

void DiagramControlBase::outlineLayoutAreas()
{
    const SolidPaint tint { red, 0.2 };
    graphics().setLine(2, red, 0.5);
    // Each kind of layout describes its areas in its own terms; one that is none of these three
    // gets no outlines.
    if (const auto* circular = as<DiagramCircularLayout>(dgLayout.get())) {
        const QRectF& network = circular->objNetworkArea();
        fill(graphics(), circular->objDiagramArea(), tint);
        fill(graphics(), network, SolidPaint { green, 0.2 });
        graphics().setLine(2, green, 0.5);
        graphics().drawCircle(network.center().x(), network.center().y(), network.width() / 2);
    } else if (const auto* grid = as<DiagramGridLayout>(dgLayout.get())) {
        for (const DiagramGridLayout::NodeCell& cell : grid->arrNodeLayout())
            fill(graphics(), cell.box, tint);
    } else if (const auto* linear = as<DiagramLayoutBase>(dgLayout.get())) {
        const QSizeF area(linear->nodeAreaWidth(), linear->nodeAreaHeight());
        for (int node = 0; node < nodeLength(); ++node) {
            // Neighbouring nodes share the overlap: with areas 200 wide and an overlap of 20 they
            // start at 0, 180 and 360. The image's height pushes a row down, and its width pushes
            // a column to the right.
            const QPointF across((area.width() - linear->numOverlap()) * node, linear->imagePlaceHolderHeight());
            const QPointF down(linear->imagePlaceHolderWidth(), (area.height() - linear->numOverlap()) * node);
            fill(graphics(), { diagramSubType() == STR_HORIZONTAL ? across : down, area }, tint);
        }
    }
}

// --- The elements

void DiagramControlBase::addDiagramShapes()
{
    useOwnCatalogues();
    // The join stays open until createElements() has returned, so elements that are ready early
    // can't be taken for all of them.
    _elementsReady.begin({ this, &DiagramControlBase::onAllShapesLoadComplete });
    createElements();
    _elementsReady.close();
}

void DiagramControlBase::onAllShapesLoadComplete()
{
    useOwnCatalogues();
    addAllCreateChildren();
    removeChild(std::exchange(spPreviewImage, nullptr));
    // Has to be set before the placing below, since positionQuotesTextField() does nothing while
    // isDrawn() is false.
    _isStartQuickPreview = true;
    if (isLaidOutType(diagramType()))
        dgLayout->updateTextArea(xmlMetadata(), arrDisplayObject);
    // The texts take their final sizes before the nodes are positioned around them.
    fitTexts();
    dgLayout->positionNodeItems(xmlMetadata(), arrDisplayObject);
    heroTextMasking();
    placeNodes();
    drawCustomBackground();
    // Goes by what is visible, so it must follow all the placing.
    markPlacedElements();

    // Each of these may end in a new drawing, which then reports by itself.
    const Weak<Object> completed = _drawing;
    resumePlayback();
    if (!completed)
        return;
    trace(u"Draw Diagram Complete : "_s + QDateTime::currentDateTime().toString());
    dispatch(Event::Complete);
    // Asked again, because a listener of Event::Complete may have started another drawing.
    if (completed)
        loadIntroAnimation();
}

void DiagramControlBase::addAllCreateChildren()
{
    // Numbers the elements from the bottom up, each item directly followed by its contents: an
    // item with two contents takes 0, 1 and 2, and the next item 3. Items without an element use
    // up no number, so each index is the next free place in the layout.
    int zOrder = 0;
    for (const Xml& each : xmlMetadata().elements()) {
        for (Xml item : XmlList { each } + contentOf(each)) {
            Control* element = elementOf(item);
            if (!element)
                continue;
            item.setAttribute(PROP_Z_ORDER, element->zOrder = zOrder++);
            if (element->parent() == uiLayout)
                uiLayout->setChildIndex(element, element->zOrder);
            else
                uiLayout->addChildAt(element, element->zOrder);
        }
    }
}

// Captions and call-outs rest hidden, and a holder gives way to its micro chart. What else is hidden has found no place.
void DiagramControlBase::markPlacedElements()
{
    for (const Xml& item : xmlMetadata().elements()) {
        QList<Control*> parts { elementOf(item) };
        for (const Xml& child : contentOf(item))
            parts.append(elementOf(child));
        parts.removeAll(nullptr);
        const bool restsHidden = item.attribute(PROP_TYPE) == STR_HIGHLIGHT || item.attribute(PROP_SUB_TYPE) == STR_CALL_OUT;
        // An item and its contents are judged together: one visible part is enough to give a place
        // to them all.
        const bool hasPlace = restsHidden || std::ranges::any_of(parts, &Control::isVisible);
        for (Control* part : parts)
            part->hasPlace = hasPlace;
    }
}

// A picture in letters is paler on a ground that is neither light nor dark, and moves away from one that is much like it: some of the
// letters would be lost.
static ColorTransform looksInLetters(const QImage& picture, quint32 ground)
{
    constexpr quint32 black = 0x000000;
    constexpr quint32 white = 0xFFFFFF;
    constexpr double like = 1.4; // in contrast
    constexpr int samples = 20; // in a row, and in the middle rows that letters take
    // The contrast with white is low for a light ground and high for a dark one; between 2 and 10
    // the picture is made paler without being looked at.
    const double depth = contrastOf(ground, white);
    if (depth > 2 && depth < 10)
        return ColorTransform::tint(white, 0.55);
    int lost = 0;
    // Samples a grid of 20 by 20 points over the full width and the middle third of the height. In
    // a picture 600 high the rows run from 200 to 390. A null picture skips the loop and keeps its
    // colours.
    for (int i = 0; i < samples * samples && !picture.isNull(); ++i) {
        const QPoint point(picture.width() * (i % samples) / samples, picture.height() * (samples + i / samples) / (3 * samples));
        lost += contrastOf(picture.pixel(point) & white, ground) < like;
    }
    // More than 40 of the 400 points too close to the ground call for a tint: towards white on a
    // dark ground, towards black on a light one.
    return lost > samples * samples / 10 ? ColorTransform::tint(depth > 2 ? white : black, 0.35) : ColorTransform();
}

void DiagramControlBase::heroTextMasking()
{
    const quint32 ground = ThemeLists::background.color(xmlDiagramTheme, 1);
    const XmlList items = xmlMetadata().elements();
    for (const Xml& text : thoseWith(items, PROP_IS_MASK, u"true"_s)) {
        XmlList partners = thoseWith(items, maskId, text.attribute(maskId));
        partners.removeIf([](const Xml& item) { return item.flag(PROP_IS_MASK); });
        // The first item that shares the mask's id and is no mask itself is cut to the letters. An
        // empty id is ruled out, as it would match items that have none.
        Control* masked = text.attribute(maskId).isEmpty() ? nullptr : elementOf(partners.value(0));
        if (Control* mask = elementOf(text); mask && masked) {
            // Anything but a DrawShape has no picture to sample, so only the tint for middling
            // grounds can apply to it.
            const auto* shape = as<DrawShape>(masked);
            masked->setMask(mask);
            masked->setColorTransform(looksInLetters(shape ? shape->bmpData() : QImage(), ground));
        }
    }
}

void DiagramControlBase::drawCustomBackground()
{
    auto* shape = as<CustomShape>(arrDisplayObject.value(PROP_CUSTOM_SHAPE).get());
    if (!shape)
        return;
    const LayoutSettings& settings = layoutSettings();
    const PictureBand picture { settings.imagePlacement, { dgLayout->imagePlaceHolderWidth(), dgLayout->imagePlaceHolderHeight() },
        dgLayout->imagePlacementGap() };
    shape->xmlDiagramTheme = xmlDiagramTheme;
    shape->drawCustomShape(xmlMetadata(), arrDisplayObject, partOf(data().attribute(PROP_CUSTOM_SHAPE), 1),
        settings.isImagePlaceHolder ? std::optional(picture) : std::nullopt);
    // Shown once its outline has been drawn.
    shape->setVisible(true);
}

// Texts of a kind stay equally large: all go by the one that has the least room.
void DiagramControlBase::fitTexts()
{
    // Comes first, as it may change the room that the fitting below measures.
    dgLayout->makeRoomForWords(xmlMetadata(), arrDisplayObject);
    QHash<std::pair<QString, double>, QList<TextHolder*>> groups;
    QList<NumberText*> numbers;
    double scaleOfNumbers = std::numeric_limits<double>::max();
    for (const Ref<Control>& element : std::as_const(arrDisplayObject)) {
        if (auto* number = as<NumberText>(element.get())) {
            number->placeClips();
            numbers.append(number);
            if (number->scaleOfClips() > 0) // an empty one has no size
                scaleOfNumbers = std::min(scaleOfNumbers, number->scaleOfClips());
        }
        // Texts are grouped by font group and by their size in the data, so different sizes within
        // one group are fitted separately. A text fitted here must already have a format, since
        // first() needs one.
        if (auto* text = as<TextHolder>(element.get()); text && text->isFittedByDiagram())
            groups[{ DiagramUtils::getFontSizeGroupId(text->data()), textFormatsOf(text->data()).first().number(PROP_TEXT_SIZE) }].append(text);
    }
    for (auto group = groups.cbegin(); group != groups.cend(); ++group) {
        // The smallest fitting size wins: texts that could take 18, 14 and 16 are all set to 14.
        double size = std::numeric_limits<double>::max();
        for (TextHolder* text : group.value())
            size = std::min(size, text->fittingSize());
        for (TextHolder* text : group.value())
            text->useSize(size);
    }
    // The second pass gives all numbers the smallest scale found in the first, so 1 and 0.8 both
    // become 0.8.
    for (NumberText* number : std::as_const(numbers))
        number->placeClips(scaleOfNumbers);
}

// --- When something has changed its size

void DiagramControlBase::positionQuotesTextField()
{
    if (!isDrawn())
        return;
    // Moves the connectors beneath the nodes, against the order that addAllCreateChildren() gave
    // them. Each goes to index 0 in turn, so the last one ends up lowest.
    if (diagramType() == STR_CIRCULAR) {
        for (const Xml& connector : thoseWith(xmlMetadata().elements(), PROP_TYPE, STR_SWF)) {
            if (Control* clip = elementOf(connector))
                uiLayout->setChildIndex(clip, 0);
        }
    }
    if (diagramCategory() == STR_CATEGORY_QUOTES)
        dgLayout->positionQuotesTextField(xmlMetadata(), arrDisplayObject);
    // Selects the same element again, now that it may have moved.
    if (Control* selected = selectedElement())
        setSelectedItem(*selected);
}

void DiagramControlBase::placeNodes()
{
    if (diagramType() == STR_LINEAR)
        dgLayout->positionNodeItems(xmlMetadata(), arrDisplayObject);
    positionQuotesTextField();
}

void DiagramControlBase::placeTexts()
{
    // The texts of a circular diagram are moved before placeNodes(), which positions nodes for
    // linear diagrams alone.
    if (diagramType() == STR_CIRCULAR)
        dgLayout->updateTextPosition(xmlMetadata(), arrDisplayObject);
    placeNodes();
    // Drawn after the placing, because the shape is given the elements to go by.
    drawCustomBackground();
}

void DiagramControlBase::placeAgain()
{
    placeNodes();
    // The event carries the selected element and doesn't bubble, so it has to be listened for on
    // the diagram itself.
    if (Control* selected = selectedElement())
        dispatch<UIEvent>(EVENT_SELECTOR_HANDLER, selected, Bubbles::No, Cancelable::Yes);
}

} // namespace rillex::diagrams
