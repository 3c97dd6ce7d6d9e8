#include "charts/view/core/tavro_chart.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/label_button_sprite.h"
#include "diagrams/host/chart_sprite.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"
#include "presentation/model/document_constants.h"
#include "presentation/moods/moods_controller.h"
#include "runtime/asset/resource_set.h"
#include "viewer/editing/editor.h"

namespace rillex::gallery {

using diagrams::ChartSprite;
using viewer::SlideShow;

namespace {

class BuiltInDocument : public viewer::DocumentStore {
public:
    QString name() const override { return u"charts.xml"_s; }
    viewer::DocumentParts open(const Folder&) override { return { parseXml(Folder(u":/gallery"_s).read(name()).value_or(QByteArray())) }; }
    void save(const viewer::DocumentParts&, const QList<presentation::ImageRecord>&) override {}
};

QString after(const QStringList& choices, const QString& current)
{
    return choices.isEmpty() ? current : choices[(choices.indexOf(current) + 1) % choices.size()];
}

// A slide with a chart, and what an editor's panels would do to it.
class ChartBench : public Sprite {
public:
    ChartBench() : _show(addChild(make<SlideShow>(viewer::OpenDocument::open(make<BuiltInDocument>())))), _editor(make<viewer::Editor>(*_show)) {}

    SlideShow& show() const { return *_show; }
    ChartSprite* sprite() const // each edit builds another
    {
        const auto* element = _show->hasArrived() ? _show->slide()->getSlideElement(presentation::Constants::STR_NODE_CHART) : nullptr;
        return element ? element->elementAs<ChartSprite>() : nullptr;
    }

    void play(ChartSprite& sprite) { sprite.playAnimation(); }
    void nextStyle(ChartSprite& sprite) { sprite.applyStyle(after(sprite.chart()->chartStyleList(), stored(sprite, u"style"_s))); }
    void nextTheme(ChartSprite& sprite) { sprite.applyStyleTheme(after(sprite.chart()->chartThemeList(), stored(sprite, u"theme"_s))); }
    void deleteLastRow(ChartSprite& sprite) { sprite.tavroChartDeleteControl(sprite.chart()->voChartData()->intSeriesLength - 1); }
    void undo(ChartSprite&) { _editor->undo(); }

    void toggleMood(ChartSprite&)
    {
        auto* moods = presentation::MoodsController::current();
        if (moods->getDocMoodsModel())
            moods->removeMoods();
        else
            moods->applyMoods(readResourceXml(u"moods/tide.xml"_s));
    }

    void nextFontSize(ChartSprite& sprite)
    {
        const QString size = after({ u"16"_s, u"24"_s, u"32"_s }, stored(sprite, u"fontSizeValues"_s));
        sprite.changeChartFontSize(record({ { u"generalName"_s, u"value"_s }, { u"fontSize"_s, size }, { u"fontFixed"_s, true } }));
    }

    // Of the placeholder that has been picked
    void nextIcon(ChartSprite& sprite)
    {
        if (auto choice = sprite.chart()->selectPlaceholder()) {
            choice->graphicType = u"icon"_s;
            choice->name = after({ u"Drop"_s, u"Bath"_s, u"Pool"_s, u"CarWash"_s }, choice->name);
            sprite.chartPlaceholderChange(*choice);
        }
    }

    void paste(ChartSprite& sprite)
    {
        custom::VOPasteClipboard clipboard;
        clipboard.arrTableRowData = { { u"Bath"_s, u"80 L"_s }, { u"Toilet"_s, u"27.5 L"_s } };
        sprite.pasteClipboardData(clipboard);
    }

private:
    static QString stored(const ChartSprite& sprite, const QString& attribute) { return sprite.chart()->dataProvider().attribute(attribute); }

    SlideShow* _show;
    Ref<viewer::Editor> _editor;
};

} // namespace

void fillChartsPage(Stage& stage)
{
    Sheet* sheet = openExhibit(stage, u"Charts"_s);
    const double width = Sheet::widthOf(3);
    ChartBench* bench = sheet->addCard(u"A column chart on a slide that is being edited"_s, 3, width * 0.75)->addChild(make<ChartBench>());
    bench->show().fitInto({ width, width * 0.75 });
    bench->show().show(0, SlideShow::Entry::Still);

    const std::pair<QString, void (ChartBench::*)(ChartSprite&)> actions[] {
        { u"Play"_s, &ChartBench::play },
        { u"Next style"_s, &ChartBench::nextStyle },
        { u"Next theme"_s, &ChartBench::nextTheme },
        { u"Mood on or off"_s, &ChartBench::toggleMood },
        { u"Size of the values"_s, &ChartBench::nextFontSize },
        { u"Change the picked icon"_s, &ChartBench::nextIcon },
        { u"Paste two rows"_s, &ChartBench::paste },
        { u"Delete the last row"_s, &ChartBench::deleteLastRow },
        { u"Undo"_s, &ChartBench::undo },
    };
    constexpr double rowHeight = 44;
    Sprite* card = sheet->addPixelCard(u"What an editor asks of it"_s, 1, rowHeight * std::size(actions));
    for (int row = 0; const auto& action : actions) {
        auto* button = exhibit(*card, custom::EditorUtil::createLabelSpriteButton(action.first, {}, false, true, true), 0, rowHeight * row++, Sheet::column, 34);
        button->addEventListener(custom::EditorEventConstants::BUTTON_CLICK, { bench, [bench, act = action.second](Event&) {
            if (const Ref<ChartSprite> sprite = bench->sprite())
                (bench->*act)(*sprite);
        } });
    }
}

} // namespace rillex::gallery
