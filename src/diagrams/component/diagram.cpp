/*
 * Carries out the host's edits on a drawn diagram by renewing the elements concerned instead of
 * drawing everything again. An edit starts with beginEdit(), which falls back to a full drawing
 * where there is none to change. New artwork is loaded first; then the old element is removed, the
 * new one created in its place, texts are fitted and nodes placed. Texts and themes instead update
 * the existing elements, and a theme change waits for its shapes to be redrawn before it tells of
 * its end. All edits work on the same element map and the metadata that the elements hold as their
 * data.
 */
#include "diagrams/component/diagram.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/data/items.h"
#include "diagrams/data/mood_texts.h"
#include "diagrams/data/texts.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/grid.h"
#include "diagrams/elements/image_holder.h"
#include "diagrams/elements/number_text.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/elements/png_shape.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams {

static void storeImage(const QString& fileName, const QImage& picture)
{
    if (!fileName.isEmpty() && !picture.isNull())
        DiagramDataModel::instance().storeImage(fileName, picture);
}

// Callers write their change into the data before they call this. On false they can simply return,
// because the drawing started here reads that data.
bool Diagram::beginEdit()
{
    carryMoodIntoStoredData();
    useOwnCatalogues();
    if (isDrawn())
        return true;
    drawDiagram(); // the one under way may have read the data already
    return false;
}

void Diagram::dispatchUpdateEvent()
{
    constexpr double settling = 500; // milliseconds
    callLater(settling, { this, [this] { dispatch(EVENT_UPDATE); } });
}

// --- Holders

// Afterwards they are made at once. Where one is missing, nothing follows.
void Diagram::loadIcons(const XmlList& content, const Callback<>& then)
{
    // Loads one icon at a time: the first is taken off the list, and its callback calls this
    // method again with the rest. An empty list ends the chain with then(), which for a holder
    // without icons happens at once.
    XmlList icons = thoseWith(content, PROP_TYPE, STR_ICONS);
    // An icon without a name has no artwork to ask for, and waiting for it would hold up the
    // chain.
    icons.removeIf([](const Xml& icon) { return icon.attribute(PROP_NAME).isEmpty(); });
    if (icons.isEmpty())
        return then();
    const Xml icon = icons.takeFirst();
    loadArtwork(artworkOf(icon), icon, { drawing(), [=, this](const Xml& loaded) {
                                            if (loaded)
                                                loadIcons(icons, then);
                                        } });
}

void Diagram::rebuildHolder(const Xml& holder, const Callback<Control&>& then)
{
    loadIcons(contentOf(holder), { drawing(), [=, this] {
                                      // The element is looked up after the icons have come, since
                                      // it may have been replaced or removed in the meantime. Its
                                      // own artwork is used again, so the shape stays the same
                                      // while its content is renewed.
                                      if (const auto* former = as<DrawShape>(elementOf(holder)))
                                          rebuildHolder(holder, Xml(former->xmlFXG()), as<PNGShape>(former), then);
                                  } });
}

// With all artwork at hand. The new elements take the old ones' place, and their selection.
void Diagram::rebuildHolder(const Xml& holder, const Xml& artwork, bool isBitmap, const Callback<Control&>& then)
{
    // These references keep both elements alive past removeElement(); the node order and the
    // parent are still read from them below.
    const Ref<Control> former = elementOf(holder);
    const Ref<Control> selected = selectedElement();
    if (!former)
        return;
    useOwnCatalogues();
    removeSelectorTool();
    removeElement(former->groupName);
    createShape(holder, artwork, isBitmap);
    addAllCreateChildren();
    fitTexts();

    const Ref<Control> rebuilt = elementOf(holder);
    rebuilt->nodeOrder = former->nodeOrder;
    // A holder inside another element is placed among that element's children. One directly below
    // the metadata is placed by the layout, which needs the node order taken over from the former
    // element.
    if (const Xml outer = holder.parent(); outer != xmlMetadata() && elementOf(outer))
        dgLayout->positionShapeChildren(outer, *elementOf(outer), arrDisplayObject);
    else
        dgLayout->positionPlaceHolder(holder, arrDisplayObject, rebuilt->nodeOrder);
    heroTextMasking();
    placeNodes();
    if (selected)
        setSelectedItem(selected->parent() ? *selected : *rebuilt);
    then(*rebuilt);
}

void Diagram::holderChanged()
{
    // The event is due half a second later, so the diagram is asked to place its elements before
    // the host hears of the change.
    dispatchUpdateEvent();
    placeAgain();
}

void Diagram::seletedShapeRedesign(const QString& shapeName, const Control& element)
{
    // The item is taken out here because the callbacks run later and capture it instead of the
    // reference to the element.
    const Xml item = element.data();
    if (!beginEdit())
        return;
    const Artwork artwork = artworkOf(item, shapeName);
    const Callback<Control&> select(this, [this](Control& rebuilt) {
        setSelectedItem(rebuilt);
        dispatchUpdateEvent();
    });
    // First the new shape's artwork, then the icons inside it. The old element is exchanged when
    // both are at hand, and a failed load leaves it in place.
    loadArtwork(artwork, item, { drawing(), [=, this](const Xml& loaded) {
                                    if (loaded)
                                        loadIcons(
                                            contentOf(item), { drawing(), [=, this] { rebuildHolder(item, loaded, artwork.isBitmap, select); } });
                                } });
}

void Diagram::changeToIconImage(const QString& iconName, const Xml& holder, const QString& fileName, const QImage& picture)
{
    const QString kind = holder.attribute(PROP_HOLD_TYPE);
    // A picture goes its own way, as addImage() begins the edit itself and also resets scale and
    // clip.
    if (kind == STR_IMAGE)
        return addImage(fileName, picture, holder);
    if (kind == STR_ICON)
        holder.elements().value(0).setAttribute(PROP_NAME, iconName);
    // beginEdit() stands first, so a diagram that isn't drawn yet gets its drawing whatever the
    // kind of holder.
    if (beginEdit() && (kind == STR_ICON || kind == STR_TEXT || kind == STR_MICRO_CHART))
        rebuildHolder(holder, { this, &Diagram::holderChanged });
}

void Diagram::addImage(const QString& fileName, const QImage& picture, Xml holder)
{
    storeImage(fileName, picture);
    // In a finished drawing, a holder without an element can't show the picture, and its data
    // stays untouched. Before that, a missing element is normal and the data is written for the
    // drawing to come.
    if (isDrawn() && !elementOf(holder))
        return;
    // Scale and clip belong to the picture they were set for. They are reset when the picture is
    // taken away or a holder gets its first one; if "a.png" is replaced by "b.png", both stay.
    if (fileName.isEmpty() || holder.attribute(PROP_IMAGE_PATH).isEmpty()) {
        holder.setAttribute(PROP_SCALE_TYPE_INDEX, -1);
        holder.setAttribute(PROP_IMAGE_CLIP, QString());
    }
    holder.setAttribute(PROP_IMAGE_PATH, fileName);
    holder.setAttribute(PROP_HOLD_TYPE, STR_IMAGE);
    if (!beginEdit())
        return;
    rebuildHolder(holder, { this, [this](Control& rebuilt) {
                               // A holder that belongs to a mask is not selected after the change;
                               // the selection is cleared instead.
                               if (rebuilt.data().attribute(maskId).isEmpty())
                                   setSelectedItem(rebuilt);
                               else
                                   deselect();
                               holderChanged();
                           } });
}

void Diagram::updateImageProperties(const Xml& holder)
{
    if (!beginEdit())
        return;
    // An image holder can draw itself again with its new properties. Any other element has to be
    // built anew.
    if (auto* image = as<ImageHolder>(elementOf(holder)))
        image->drawImage();
    else
        rebuildHolder(holder, {});
    if (diagramCategory() == STR_CATEGORY_HERO_TEXT)
        deselect();
    holderChanged();
}

void Diagram::updateMicroChartText(const Xml& holder)
{
    if (beginEdit())
        rebuildHolder(holder, {});
}

void Diagram::onChangeMultiHolderChildren(const Xml& holder, const Xml& child, const QString& fileName, const QImage& picture)
{
    storeImage(fileName, picture);
    if (!beginEdit())
        return;
    // The child is passed on its own: an icon is loaded first, while for any other type the list
    // is empty after filtering and the replacement follows at once.
    loadIcons({ child }, { drawing(), [=, this] {
                              replaceChild(holder, child);
                              if (child.attribute(PROP_TYPE) == STR_ICONS)
                                  dispatchUpdateEvent();
                              // Looked up after the replacement, as the element from before has
                              // been removed.
                              if (const Ref<Control> element = elementOf(child))
                                  showSelection(*element);
                          } });
}

void Diagram::replaceChild(const Xml& holder, const Xml& child)
{
    const Ref<Control> holding = elementOf(holder);
    if (!holding)
        return;
    useOwnCatalogues();
    removeSelectorTool();
    // Removed under the group name and under the present key, so that an element made with a
    // former id doesn't stay behind.
    removeElement(child.attribute(PROP_GROUP_NAME)); // it may have had another id
    removeElement(elementKeyOf(child));
    createContent(child);
    addAllCreateChildren();
    fitTexts();
    // The base class's method hands over the data without drawing the holder again; just its
    // children have changed.
    holding->Control::setData(holder);
    dgLayout->positionShapeChildren(holder, *holding, arrDisplayObject);
    placeNodes();
}

// --- Clips

void Diagram::onChangeAnimateElement(const Xml& clipItem)
{
    // Null both while there is no drawing and where the item's element is no clip. In the first
    // case beginEdit() has already started a drawing with the new data.
    const Ref<SWFLoader> clip = beginEdit() ? as<SWFLoader>(elementOf(clipItem)) : nullptr;
    if (!clip)
        return;
    dgLayout->updateSWFProperties(*clip, clipItem);
    clip->setData(clipItem);
    updateSWF(*clip);
    if (diagramType() == STR_CIRCULAR) // only there it finds its length
        dgLayout->positionNodeItems(xmlMetadata(), arrDisplayObject);
    placeNodes();
    setSelectedItem(*clip);
}

// --- Texts

void Diagram::updateText(const Xml& metadata, Typed typed)
{
    // Keeps the diagram until the method ends, even if something called below lets go of it.
    const Ref<Diagram> alive = this;
    // A copy, because adoptMetadata() may remove or change the working metadata. The texts before
    // and after are compared for the typed one and for the mood.
    const Xml former = xmlMetadata().copy();
    adoptMetadata(metadata);
    const bool isShown = beginEdit();
    const Xml retyped = typed == Typed::Yes ? DiagramUtils::retypedTexts(former, xmlMetadata()).value(0) : Xml();
    const Ref<TextHolder> typedText = isShown ? as<TextHolder>(elementOf(retyped)) : nullptr;
    if (typedText)
        fitGroupTo(*typedText);
    // Stored before the return below, so the edit is kept for the mood even if the diagram isn't
    // drawn yet.
    if (moodsData)
        DiagramUtils::storeMoodEdit(former, moodsData, _diagramData);
    if (!isShown)
        return;
    // Runs over a copy of the map, so that changes to the map during an update can't disturb the
    // loop.
    for (const Ref<Control>& element : ElementMap(arrDisplayObject))
        updateTxtProperties(*element);
    fitTexts();
    placeTexts();
    if (typedText && typedText->data().flag(PROP_IS_MASK))
        deselect();
    dispatchUpdateEvent();
    if (mode != PreviewMode)
        loadSequenceAnimationXMl();
}

// It may have been kept from another drawing, whose sizes are not those that are shown.
void Diagram::adoptMetadata(const Xml& metadata)
{
    static const QStringList drawnSizes { u"textWidth"_s, u"textHeight"_s, PROP_IMAGE_BOUNDS, PROP_IMAGE_CLIP };
    if (!metadata || !data())
        return;
    // The host may pass the working metadata itself, changed in place. It is exchanged only where
    // it is another element.
    if (metadata != xmlMetadata()) {
        xmlMetadata().remove();
        Xml(data()).append(metadata);
    }
    for (const Xml& each : metadata.elements()) {
        for (const Xml& item : XmlList { each } + contentOf(each)) {
            Control* element = elementOf(item);
            if (!element)
                continue;
            // The sizes must be copied before setData(): afterwards the element's data is the new
            // item, and the sizes shown would be lost.
            copyGivenAttributes(element->data(), item, drawnSizes);
            element->Control::setData(item); // without drawing
        }
    }
}

void Diagram::fitGroupTo(TextHolder& typed)
{
    updateTxtProperties(typed);
    // Room is made before the fitting size is read, since the size that fits depends on the space
    // the text has.
    dgLayout->makeRoomForWords(xmlMetadata(), arrDisplayObject);
    if (typed.textField())
        DiagramUtils::storeFittedFontSize(xmlMetadata(), typed.data(), typed.fittingSize());
}

void Diagram::updateTxtProperties(Control& text)
{
    const Xml item = text.data();
    // Elements of other types pass through unchanged, which lets updateText() call this for the
    // whole map.
    if (auto* holder = as<TextHolder>(&text)) {
        applyTextThemeStyle(item);
        updateTextLook(*holder, item);
        holder->reDrawText();
    } else if (auto* number = as<NumberText>(&text)) {
        applyTextThemeStyle(item);
        number->xmlDiagramTheme = xmlDiagramTheme;
        number->setData(item);
    }
}

// --- Themes

void Diagram::applyTheme()
{
    // Without a theme or a layout nothing happens, and no Event::Complete follows either.
    if (!xmlDiagramTheme.hasElements() || !dgLayout)
        return;
    const Ref<Diagram> alive = this;
    useOwnCatalogues();
    drawBg();
    // Opened before the loop, so recolor() can add a part for each shape it redraws. The state is
    // captured now: a drawing that was still under way at this point gets no events from here,
    // even if it ends before the last shape.
    _themeDrawn.begin({ drawing(), [this, wasDrawn = isDrawn()] {
                           if (!wasDrawn)
                               return;
                           dispatchUpdateEvent();
                           dispatch(Event::Complete);
                       } });
    for (const Ref<Control>& element : ElementMap(arrDisplayObject))
        recolor(*element);
    heroTextMasking();
    if (isDrawn()) // else they have no places yet
        fitTexts(); // the fonts may be others
    if (isDrawn() && !isStopAnimation) // a playback has moved and hidden elements; the layout would undo that
        placeTexts();
    else if (isDrawn())
        drawCustomBackground();
    // Ends the adding of parts. The callback above is due when those handed out have been called,
    // or now if there were none.
    _themeDrawn.close();
}

void Diagram::recolor(Control& element)
{
    // Must be called before reDrawShape(), or the event could come before anyone listens and the
    // join would wait forever.
    const auto awaitRedraw = [&] { element.addEventListener(EVENT_SHAPE_DRAWN, _themeDrawn.part<Event&>()); };
    if (auto* number = as<NumberText>(&element)) {
        applyTextThemeStyle(number->data());
        number->xmlDiagramTheme = xmlDiagramTheme;
        number->reDrawText();
    } else if (as<TextHolder>(&element)) {
        // The order of the tests matters for related types. A background clip matches no branch
        // and keeps its colours, and an image holder is left out of the shapes though it is one.
        updateTxtProperties(element);
    } else if (auto* clip = as<SWFLoader>(&element); clip && !clip->backgroundSWF) {
        clip->xmlDiagramTheme = xmlDiagramTheme;
        clip->applyTint();
    } else if (auto* chart = as<PercentageMicroChart>(&element)) {
        applyMicroChartThemeStyle(*chart, chart->data(), look());
        chart->xmlTextFilters = xmlTextFilters;
        chart->reDrawChart();
    } else if (auto* grid = as<Grid>(&element)) {
        grid->xmlDiagramTheme = xmlDiagramTheme;
        awaitRedraw();
        grid->reDrawShape();
    } else if (auto* shape = as<DrawShape>(&element); shape && !as<ImageHolder>(shape)) {
        applyFXGThemeStyle(shape, shape->data(), shape->xmlFXG(), look());
        awaitRedraw();
        shape->reDrawShape();
    }
}

// --- All anew

void Diagram::stopAnimation()
{
    // False means that no playback was on, and a second call doesn't draw again.
    if (!stopPlayback())
        return;
    const Ref<Diagram> alive = this;
    _isStartQuickPreview = false;
    setEditable(true);
    // Playback moves and hides elements, so they are all drawn anew instead of being put back one
    // by one.
    reset();
}

void Diagram::removeMoods()
{
    // Emptied before the data is set again, so that setData() finds no moods to apply.
    moodsData = {};
    setData(_diagramData);
    reset();
}

void Diagram::clear()
{
    // Playback is stopped while its elements still exist; then the data goes, and the elements
    // last.
    stopPlayback();
    forgetData();
    removeAllItems();
}

} // namespace rillex::diagrams
