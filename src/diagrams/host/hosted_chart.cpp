/*
 * Draws a chart inside its ChartSprite and carries edits and events between the chart, the sprite
 * and the editor. draw() listens, sizes the chart, adds it to the sprite and then feeds it theme
 * and data, at once or after the corporate assets have loaded. The chart answers with events: once
 * it is drawn, the sprite reports completion and a play asked for earlier begins. Edits and pasted
 * cells go to the editor as changed chart data. The sprite may be gone when an event arrives, so
 * handlers hold host() in a Ref and test it.
 */
#include "diagrams/host/hosted_chart.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/chart_model.h"
#include "charts/model/tavro_event.h"
#include "charts/utils/charts_util.h"
#include "charts/view/controls/text_field_sprite.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "diagrams/host/chart_sprite.h"
#include "diagrams/loading/corporate_asset_loader.h"
#include "presentation/document/app_controller.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_link.h"
#include "presentation/themes/jq_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/object/written_number.h"

namespace rillex::diagrams {

using namespace charts::ChartEventConstants;
using charts::ChartModel;
using charts::TavroEvent;
using presentation::JQModel;
using presentation::JQUtils;
using presentation::ThemeUtils;
using presentation::Constants::CHART_TYPE_NORMAL;
using presentation::Constants::STR_NODE_CHART;

namespace {

const QString nodeCharts = u"charts"_s;

presentation::HostEditor* editor()
{
    return JQModel::instance().main().editorInstance();
}

// Given to the charts' shared model as a function. An id without a linkable slide gives null.
Ref<Object> linkToSlide(const QString& id)
{
    presentation::Slide* slide = linkableSlide(id);
    return slide ? make<presentation::SlideLink>(slide) : nullptr;
}

// "1.250" is 1250 in a block where "310,5" stands. A "1,2" may be a list, and says nothing about "1,250" in other columns.
struct DecimalCommas {
    // Set by a cell that cannot be a list and shows a decimal comma. It then holds for the whole
    // block.
    bool areThere = false;
    QSet<qsizetype> columnsOfLists;

    bool tellOf(const QString& cell, qsizetype column) const
    {
        // A cell with a comma is judged by its own column, one without by the whole block. With
        // possible lists in column 2 alone, "1,250" is told there but not in column 1, while
        // "1.250" is told in either. The answer matters just for cells whose mark could be read
        // both ways.
        const bool isToldByList = cell.contains(u',') ? columnsOfLists.contains(column) : !columnsOfLists.isEmpty();
        return decimalMarkOf(cell) == DecimalMark::Either && (areThere || isToldByList);
    }
};

DecimalCommas decimalCommasIn(const QList<QStringList>& rows)
{
    DecimalCommas commas;
    for (const QStringList& cells : rows) {
        // Column 0 holds the row's name and says nothing about numbers.
        for (qsizetype column = 1; column < cells.size(); ++column) {
            const QString& cell = cells.at(column);
            // A cell that yields no number has no say, whatever commas or points its text
            // contains.
            const DecimalMark mark = JQUtils::getValideChartValue(cell).value.isEmpty() ? DecimalMark::None : decimalMarkOf(cell);
            // One certain decimal point settles the block the other way, so everything gathered so
            // far is dropped.
            if (mark == DecimalMark::Point)
                return {};
            if (mayBeList(cell))
                commas.columnsOfLists.insert(column);
            else
                commas.areThere |= mark != DecimalMark::None && tellsOfDecimalCommas(cell);
        }
    }
    return commas;
}

// The numbers of pasted cells. What stands around them goes for the whole chart.
QStringList valuesIn(const QStringList& cells, qsizetype first, int most, const DecimalCommas& commas, Xml charts)
{
    QStringList values;
    // Takes at most "most" cells from "first" on: 1 and 3 give columns 1 to 3, or fewer in a
    // shorter row.
    for (qsizetype column = first; column < std::min(cells.size(), first + most); ++column) {
        const QString& cell = cells.at(column);
        const auto [value, prefix, suffix] = JQUtils::getValideChartValue(cell);
        // An empty value is appended too, so that the values after it keep their places. Where
        // decimal commas were told, the marks are exchanged before reading, which makes "1.250"
        // 1250.
        values.append(commas.tellOf(cell, column) ? JQUtils::getValideChartValue(withOtherMarks(cell)).value : value);
        // Written to the caller's node, where a later cell replaces what an earlier one set. Cells
        // without a number are passed over, or a plain word could become the prefix.
        if (!value.isEmpty() && !prefix.isEmpty())
            charts.setAttribute(u"prefix"_s, prefix);
        if (!value.isEmpty() && !suffix.isEmpty())
            charts.setAttribute(u"suffix"_s, suffix);
    }
    return values;
}

} // namespace

bool HostedChart::isChart(const Xml& node)
{
    QStringList types;
    for (const Xml& charts : node.elements(nodeCharts)) {
        if (charts.hasAttribute(u"chartType"_s))
            types += charts.attribute(u"chartType"_s);
    }
    // Exactly one typed block, of the normal type, makes a chart. Two blocks of that type give a
    // list of two and fail; blocks without a type are not counted.
    return types == QStringList { CHART_TYPE_NORMAL };
}

QString HostedChart::chartType() const
{
    return CHART_TYPE_NORMAL;
}

void HostedChart::draw()
{
    const Ref<ChartSprite> sprite = host();
    // The listeners come before the chart is added and fed, so that no event it sends on the way
    // is missed.
    _chart->addEventListener(EVENT_CHART_ADD_COMPLETE, { this, &HostedChart::chartDrawn });
    _chart->addEventListener(EVENT_CHART_ANIMATION_STOP, { this, &HostedChart::chartStopped });
    _chart->addEventListener(EVENT_NEW_THEME_LOADED, { this, &HostedChart::themeLoaded });
    _chart->addEventListener(EVENT_CHART_NIVRAEDITOR_CALL, { this, &HostedChart::editorCalled });
    _chart->addEventListener(EVENT_CHART_ICON_CLEAR, { this, &HostedChart::iconCleared });
    _chart->addEventListener(EVENT_CHART_UPDATED_BASE, { this, &HostedChart::dataEdited });
    _chart->hasCorporateAssets = sprite->data().flag(u"hasCorporateAssets"_s);
    // The charts' shared model is filled before initiator() runs, so that the chart finds the
    // filter, the links and the editor there.
    shareHostWithCharts(*sprite);
    resize();
    sprite->addChild(_chart)->initiator();
    _chart->setSlideViewChart(true);
    if (const presentation::Slide* slide = sprite->ownerSlide()) {
        constexpr double lowHeight = 640;
        _chart->setSlideId(slide->id());
        _chart->setOnLowSlide(slide->height() <= lowHeight);
        // After an edit: a mood that came later would end what is being typed by then. With the slide itself the chart is first drawn as it
        // was written, which completes its data.
        if (slide->isDrawn() && slide->moodsModel() && !_chart->hasCorporateAssets)
            applyMood(*slide->moodsModel());
    }
    _chart->setEdit(sprite->editable());
    // With corporate assets still to load, the chart already stands in the sprite but gets no
    // theme or data until the loader completes. If they are there already, it is fed at once.
    if (!_chart->hasCorporateAssets || charts::ChartsUtil::corporateAssetLoaded())
        return feed();
    const auto loader = make<CorporateAssetLoader>();
    loader->addEventListener(Event::Complete, { this, &HostedChart::feed });
    loader->initLoading(charts::ChartsUtil::arrAssets);
}

void HostedChart::clear()
{
    _chart->removeAllItems();
    // A chart that is still held elsewhere can then no longer call back into this object.
    _chart->removeEventListenersOf(this);
    _chart->removeFromParent();
    if (const Ref<ChartSprite> sprite = host())
        sprite->hideFloater();
}

// It fills its box, with texts and lines that have fixed sizes. Without a box it has a size all the same: unsized, it would never report.
void HostedChart::resize()
{
    const Ref<ChartSprite> sprite = host();
    if (!sprite)
        return;
    const QSizeF box(sprite->width(), sprite->height());
    const double growth = sprite->ownerSlide() ? sprite->ownerSlide()->growth() : 1;
    // The chart is laid out at the size before growth and scaled back up: a box of 800 by 600 with
    // growth 2 gives 400 by 300 at scale 2. A box with a side of 0 gives the usual slide size at
    // scale 0.
    const QSizeF size = box.isEmpty() ? presentation::Constants::usualSlide : box / growth;
    const double scale = std::min(box.width() / size.width(), box.height() / size.height());
    _chart->setScale(scale);
    _chart->move((box.width() - size.width() * scale) / 2, (box.height() - size.height() * scale) / 2);
    _chart->setSize(size.width(), size.height());
}

// No row is added or removed. A row that brings only a name takes the values of the one before. A chart that shows one value a row
// takes the last one.
void HostedChart::paste(const custom::VOPasteClipboard& clipboard)
{
    if (clipboard.arrTableRowData.isEmpty() || !_chart->dataProvider())
        return;
    // Works on a copy: the chart's own data stays as it is, and the change goes by way of the
    // editor.
    Xml changed = _chart->dataProvider().copy();
    XmlList rows = changed.elements();
    const charts::VOChartData& chart = *_chart->voChartData();
    const int items = chart.intSeriesItemsLength > 1 ? chart.maxAllowedSeriesItems : 1;
    // A second chart doubles the room: the first half of the values is for "value", the second for
    // "value2".
    const int mostValues = chart.hasCombinationChart || chart.hasComparisonChart ? 2 * items : items;
    const DecimalCommas commas = decimalCommasIn(clipboard.arrTableRowData);
    QStringList values;
    for (int position = 0; QStringList cells : clipboard.arrTableRowData.mid(0, chart.maxAllowedSeries)) {
        Xml row = rows.value(position++);
        row.setAttribute(u"name"_s, cells.value(0));
        // Must come before the cells are counted. For one value a row, "North", "5", "7", ""
        // shrinks to three cells, and the last of them, "7", is taken instead of the blank.
        while (cells.size() > 1 && cells.constLast().trimmed().isEmpty()) // rows are as long as the longest
            cells.removeLast();
        if (cells.size() > 1)
            values = valuesIn(cells, mostValues == 1 ? cells.size() - 1 : 1, mostValues, commas, changed);
        // With room for 2 items and a second chart, the cells 1, 2, 3, 4 become "1,2" here and
        // "3,4" in "value2". With no more than 2 values, "value2" keeps what it had.
        if (!values.isEmpty())
            row.setAttribute(u"value"_s, values.mid(0, items).join(u','));
        if (values.size() > items)
            row.setAttribute(u"value2"_s, values.mid(items).join(u','));
    }
    storeInEditor(changed);
    const auto isBlank = [](const QStringList& cells) { return cells.join(QString()).isEmpty(); };
    const auto last = std::ranges::find_if_not(clipboard.arrTableRowData.rbegin(), clipboard.arrTableRowData.rend(), isBlank);
    // Blank rows at the end do not count, those in between do. Of 10 pasted rows with 2 blank at
    // the end, 8 count, and a chart of 5 rows leaves a surplus of 3. If all are blank, the result
    // is not above 0 and no event is sent.
    const qsizetype surplus = clipboard.arrTableRowData.rend() - last - rows.size();
    // The host is asked for after storing, because the editor may have built the element anew by
    // then.
    if (const Ref<ChartSprite> sprite = host(); sprite && surplus > 0)
        sprite->dispatch<DataEvent>(ChartSprite::PASTE_CUT, record({ { u"rows"_s, surplus } }), Bubbles::Yes);
}

void HostedChart::applyTheme(const QString& themeName, const QString&)
{
    const Xml theme = ThemeUtils::getCurrentDocThemeData();
    // Needs a host, which feed() checks before it calls. The ground colours are handed over before
    // the theme, so that they are known when it is applied.
    if (const presentation::Slide* slide = host()->ownerSlide())
        _chart->setGround(ThemeUtils::groundColorsOf(slide->data()));
    const Xml texts = theme.child(u"textProperties"_s);
    // A chart waits until it has text properties, so a theme without them hands in empty ones.
    _chart->applyDocTheme(
        themeName, host()->colorSet().attribute(u"themeGroup"_s), texts ? texts : Xml::element(u"textProperties"_s), theme.child(u"filters"_s));
}

bool HostedChart::applyMood(const presentation::DocMoods& mood)
{
    const presentation::MoodsAssetPropertiesVO* settings = mood.getMoodsAssetProperty(u"chart"_s);
    // False also when the mood has no settings for charts, in which case the chart is left
    // untouched.
    return settings && _chart->applyMoods(settings->xmlAssetList);
}

void HostedChart::playAnimation(bool)
{
    // A chart that has not reported yet cannot play: the wish is noted and the chart hidden.
    // chartDrawn() then calls this again, and the second pass shows it and plays.
    setPlayDue(!_chart->isReported());
    if (!_isPlayDue)
        _chart->playAnimation();
}

void HostedChart::stopAnimation()
{
    // Also takes back a play that was still waiting, so the chart becomes visible and does not
    // start once it is drawn.
    setPlayDue(false);
    _chart->stopAnimation();
}

void HostedChart::gotoAnimateNext()
{
    // The delay lives in the shared model and is read from there, so it is set before the step: 2
    // while a preview plays, else 0.
    ChartModel::instance().numChartDelayDuration = JQModel::instance().isPreviewPlaying ? 2 : 0;
    _chart->gotoAnimateNext();
}

void HostedChart::gotoAnimatePrevious()
{
    // Resets what a forward step in a preview may have left in the shared model.
    ChartModel::instance().numChartDelayDuration = 0;
    _chart->gotoAnimatePrevious();
}

void HostedChart::shareHostWithCharts(const ChartSprite& sprite)
{
    // One instance serves all charts, so what the chart drawn last writes here replaces what
    // earlier ones wrote.
    ChartModel& model = ChartModel::instance();
    model.chartFilter = JQUtils::getSlideFilters(ThemeUtils::gtGlobalElementDropShadow());
    model.fnGetSlideById = JQModel::instance().main().appController() ? linkToSlide : nullptr;
    if (!editor())
        return;
    model.editorInstance = dynamic_cast<Object*>(editor());
    model.slideElement = sprite.slideElement();
    // Looks the editor up at each call, since it may have gone by then. Without a navigator the
    // scale is 1.
    model.slideNavigatorScale = [] {
        const DisplayObject* navigator = editor() ? editor()->slideNavigator() : nullptr;
        return navigator ? navigator->scaleX() : 1;
    };
}

void HostedChart::feed()
{
    // The sprite may have been cleared while the assets were loading.
    const Ref<ChartSprite> sprite = host();
    if (!sprite)
        return;
    // The theme goes before the data: a chart waits for text properties, and these come with the
    // theme.
    applyTheme(sprite->colorSet().attribute(u"themeName"_s), {});
    _chart->setDataProvider(sprite->data().child(nodeCharts));
}

// Until its entrance begins it is not seen: else it would stand there whole first.
void HostedChart::setPlayDue(bool isDue)
{
    _isPlayDue = isDue;
    _chart->setAlpha(isDue ? 0 : 1);
}

void HostedChart::storeInEditor(const Xml& changed)
{
    // Without an editor, a sprite or a slide the change is not stored. The slide's id tells the
    // editor where it belongs.
    const Ref<ChartSprite> sprite = host();
    if (editor() && sprite && sprite->ownerSlide())
        editor()->chartInsideUpdateHandler(changed, sprite->ownerSlide()->id());
}

void HostedChart::chartDrawn()
{
    const Ref<ChartSprite> sprite = host();
    if (!sprite)
        return;
    // Listeners hear of the finished chart before a waiting play begins. The wish is read after
    // both calls, so a stop made by one of them still counts.
    sprite->dispatch<TavroEvent>(EVENT_CHART_ADD_COMPLETE);
    sprite->reportCompletion();
    if (_isPlayDue)
        playAnimation(false);
}

void HostedChart::chartStopped()
{
    if (const Ref<ChartSprite> sprite = host())
        sprite->dispatch<TavroEvent>(EVENT_CHART_ANIMATION_STOP);
}

void HostedChart::themeLoaded(DataEvent& event)
{
    resize(); // the style is known now, and the view is not built yet
    const Ref<ChartSprite> sprite = host();
    // The flag is used up here, so one request announces one theme: a second theme loaded after it
    // only resizes the chart. Themes nobody asked to announce, such as the one from feed(), end
    // here too.
    if (!sprite || !std::exchange(_announcesTheme, false))
        return;
    shareComponentTheme(event.data[u"themeName"_s].toText(), event.data[u"themeData"_s].toXml());
    sprite->dispatch(presentation::JQEventsConstants::EVENT_STYLE_THEME_CHANGE, Bubbles::Yes, Cancelable::Yes);
}

void HostedChart::editorCalled(DataEvent& event)
{
    const Ref<ChartSprite> sprite = host();
    const auto* text = event.data.as<charts::TextMetadata>();
    const auto* placeholder = event.data.as<charts::SelectedPlaceholder>();
    if (!sprite)
        return;
    // Anything that is neither a text nor a placeholder means that nothing is selected, so the
    // floater goes.
    if (!text && !placeholder)
        return sprite->hideFloater();
    sprite->showFloater(STR_NODE_CHART, event.data);
    sprite->positionFloater((text ? text->rect : placeholder->rect).topLeft());
}

void HostedChart::iconCleared()
{
    // Done even when the sprite is gone, as the icon selection belongs to the application and not
    // to this element.
    JQModel::instance().main().clearIconSelect();
    if (const Ref<ChartSprite> sprite = host())
        sprite->hideFloater();
}

// The editor may build the element anew inside the call: the panel is closed while the sprite still reaches it.
void HostedChart::dataEdited(DataEvent& event)
{
    if (const Ref<ChartSprite> sprite = host())
        sprite->hideFloater();
    storeInEditor(event.data[u"xml"_s].toXml());
}

} // namespace rillex::diagrams
