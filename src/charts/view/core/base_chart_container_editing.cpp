/*
 * Lets a chart be edited by hand: its texts are selected, typed and stepped through, its values
 * dragged, its fonts and pictures changed. The selection lives in the shared ChartModel and
 * ChartSelector, so a container may clear it on losing editability just while the selector is its
 * child. Becoming editable brings the selector in; requests then go on to the chart view, names
 * and values to the legend too, while the outer picture is handled here.
 */
#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "charts/view/core/tavro_chart.h"
#include "charts/view/editing/chart_selector.h"

namespace rillex::charts {

using namespace ChartConstants;
using namespace ChartEventConstants;

namespace {

void selectNothing()
{
    ChartModel::instance().selectedObject = nullptr;
    ChartSelector::instance().setSelectedItem(nullptr);
}

// Walks the display tree depth first. A sprite that is hidden or keeps the pointer from its
// children is skipped with everything below it, but a text is taken even when it is itself
// invisible, so that stepping can still reach a covered value.
void collectTexts(const Sprite& part, QList<TextFieldSprite*>& texts)
{
    for (const Ref<DisplayObject>& child : part.children()) {
        if (child->alpha() <= 0)
            continue;
        if (auto* text = as<TextFieldSprite>(child.get()); text && text->mayBeTyped())
            texts.append(text);
        else if (const auto* inner = as<Sprite>(child.get()); inner && inner->isVisible() && inner->childrenAcceptPointer())
            collectTexts(*inner, texts);
    }
}

// A column of figures is typed without a name in between, and so are the names.
auto placeInRound(const TextMetadata& text)
{
    // The position in this list is the first sort key, so values of chart 0, items 0, 1 and 2,
    // come before chart 1, item 0, and all of them before the names. A name that isn't listed
    // gives -1 and sorts first.
    static const QStringList kinds { STR_VALUE, STR_NAME, STR_XAXIS, STR_YAXIS, STR_PLACEHOLDER };
    return std::tuple(kinds.indexOf(text.generalName), text.isAdditionalValue, text.chartIndex, text.itemIndex);
}

} // namespace

void BaseChartContainer::setIsEditable(bool editable)
{
    const Ref<BaseChartContainer> alive = this; // an edit that ends here may have the chart built anew
    _isEditable = editable;
    setAcceptsPointer(editable);
    setChildrenAcceptPointer(editable);
    if (!_chart)
        return;
    _chart->setIsEditable(editable);
    if (editable)
        takeSelector();
    else
        clearSelection();
}

void BaseChartContainer::clearSelection()
{
    // The selector is shared: while it sits in another container, the selection there must be left
    // alone.
    if (ChartSelector::instance().parent() != this)
        return;
    ChartSelector::instance().selectedTxtFld = nullptr;
    selectNothing();
}

void BaseChartContainer::editTextBeside(const TextMetadata& text, int step)
{
    QList<TextFieldSprite*> texts;
    collectTexts(*this, texts);
    if (texts.isEmpty())
        return;
    const auto place = [](const TextFieldSprite* each) { return placeInRound(*each->getMetadata()); };
    std::ranges::stable_sort(texts, {}, place);
    const auto [same, following] = std::ranges::equal_range(texts, placeInRound(text), {}, place); // a legend may repeat it
    if (step == 0 && same == following) // it has vanished with its value
        return;
    // With five texts, going on from index 4 gives 5 % 5 = 0, and going back from index 0 gives 0
    // - 1 + 5 = 4; adding the size keeps the sum from being negative. Texts that share a place are
    // passed as one group. If the text is gone, both ends mark where it stood, so its neighbours
    // are still found.
    const qsizetype next = step > 0 ? following - texts.begin() : same - texts.begin() + step + texts.size();
    TextFieldSprite* chosen = texts[next % texts.size()];
    if (auto* item = as<BaseSeriesItem>(chosen->parent()); item && !chosen->isVisible())
        item->raiseValue(); // the next slice would hide it
    chosen->beginEditing();
    chosen->textField()->select(0, chosen->textField()->text().size());
}

// Only a chart that can be edited takes the frame from another.
void BaseChartContainer::takeSelector()
{
    ChartSelector& selector = ChartSelector::instance();
    if (selector.parent() == this || !_isEditable)
        return;
    // What is selected may belong to the container that held the selector until now, so it is
    // dropped before the move.
    selectNothing();
    addChild(&selector);
}

void BaseChartContainer::clicked(Event& event)
{
    const auto* target = event.targetAs<DisplayObject>();
    if (owner() && target && !as<TextField>(target) && target->name() != STR_CHART_TXT_UNIT)
        selectNothing();
}

void BaseChartContainer::relayUpdate(DataEvent& event)
{
    // The inner event ends here, and a fresh one that carries just the xmlData starts from the
    // container.
    event.stopPropagation();
    dispatch<TavroEvent>(EVENT_CHART_UPDATED, record({ { u"xmlData"_s, event.data[u"xmlData"_s] } }), Bubbles::Yes, Cancelable::Yes);
}

void BaseChartContainer::createInlineDataEditor()
{
    dispose(_inlineEditor);
    if (!_isEditable || !_chart)
        return;
    _inlineEditor = addInitiated(make<BaseInlineDataEditor>());
    for (const QString& type : { DATA_INLINE_EDIT_BEGIN, DATA_INLINE_EDIT, DATA_INLINE_EDIT_COMPLETE })
        addEventListener(type, { this, &BaseChartContainer::valueDragged });
    _chart->setInlineEditor(_inlineEditor);
}

void BaseChartContainer::valueDragged(DataEvent& event)
{
    event.stopImmediatePropagation();
    auto* change = event.data.as<VODataChange>();
    if (!change || !_chart)
        return;
    if (event.type() == DATA_INLINE_EDIT_BEGIN)
        _chart->inlineDataEditBeginHandler(*change);
    else if (event.type() == DATA_INLINE_EDIT)
        _chart->inlineDataEditHandler(*change);
    else
        _chart->inlineDataEditCompleteHandler(*change);
}

// Needs a chart, but the legend may be missing. A name that matches none of the branches changes
// nothing.
void BaseChartContainer::applyFontSize(const FontSizeRequest& request)
{
    const QString& text = request.generalName;
    const int size = request.fontSize;
    if (text == STR_NAME) {
        _chart->applyLabelFontSize(size);
        if (_legend)
            _legend->applyLabelFontSize(size);
    } else if (text == STR_VALUE) {
        _chart->applyValueFontSize(size);
        if (_legend)
            _legend->applyValueFontSize(size);
    } else if (text == STR_XAXIS) {
        _chart->applyXAxisFontSize(size);
    } else if (text == STR_YAXIS) {
        _chart->applyYAxisFontSize(size);
    } else if (text == STR_PLACEHOLDER) {
        request.chartIndex >= 0 ? _chart->applyPlaceholderFontSize(size) : _chart->applyChartPlaceholderFontSize(size);
    }
}

void BaseChartContainer::updatePlaceholderIcon(const QString& path, const PlaceholderDescription& choice)
{
    _chart->updatePlaceholderIcon(path, choice);
}

void BaseChartContainer::updatePlaceholderText(const PlaceholderDescription& choice)
{
    _chart->updatePlaceholderText(choice);
}

void BaseChartContainer::updatePlaceholderImage(const PlaceholderDescription& choice)
{
    // The outer picture belongs to the container and not to a view. Its path is stored in the data
    // within the call, so data and display change together.
    if (choice.seriesIndex == PlaceholderIndex::Outer)
        showOuterPicture(_voData->outerPlaceholder = choice.name, choice.imageClip, choice.scaleTypeIndex);
    else
        _chart->updatePlaceholderImage(choice);
}

void BaseChartContainer::showOuterPicture(const QString& path, const QString& clip, int scaleType)
{
    _placeholder->setType(STR_IMAGE);
    _placeholder->setImageClip(clip);
    _placeholder->setImageScaleType(scaleType);
    _placeholder->updateDisplay(PlaceholderIndex::Outer, {}, path);
}

} // namespace rillex::charts
