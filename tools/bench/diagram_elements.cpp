/*
 * Times single diagram elements on a full stage: a change of theme, the reveal of an image, and
 * counting numbers beside percentage charts. Scene clears the shared diagram model, loads the
 * resources and gives each benchmark a stage of its own. The benchmarks fill that stage first and
 * then time steps of the clock, so creating the elements does not count.
 */
#include "benchmark.h"
#include "diagrams/data/items.h"
#include "diagrams/diagram_engine.h"
#include "diagrams/elements/fxg_shape.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/theme/theme_styling.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/headless_stage.h"
#include "runtime/time/clock.h"

using namespace rillex;
using namespace rillex::diagrams;

namespace {

constexpr int nodeCount = 6;
// Six nodes of this width fill the 1920 pixels of the stage exactly.
constexpr double nodeWidth = 320;

class Scene {
public:
    // The model is shared by the whole program, so what an earlier benchmark left in it has to go
    // first. Changes to the model belong after the Scene is made, as in diagramsReveal.
    Scene()
    {
        DiagramDataModel::reset();
        useResourceSet();
    }

    static DiagramLook lookOf(const QString& theme)
    {
        return { .theme = readResourceXml(u"componentThemes/%1.xml"_s.arg(theme)), .defaultStyle = u"Solid"_s };
    }

    // The stage keeps the element; the returned pointer is good for as long as it stays a child
    // there.
    template <typename Kind>
    Kind* add(const QRectF& box)
    {
        auto* element = headless->addChild(make<Kind>());
        element->move(box.x(), box.y());
        element->setWidth(box.width());
        element->setHeight(box.height());
        return element;
    }

    void addShape(const QString& file, int node, QPointF place, double scale)
    {
        auto* shape = add<FXGShape>({ place, QSizeF(200, 200) });
        shape->setScale(scale);
        shape->setData(parseXml(uR"(<fxg type="Shapes" color="color%1"/>)"_s.arg(node)));
        shape->setXmlFXG(readResourceXml(file));
    }

    TextHolder* addText(const QString& type, const QString& text, double size, QPointF place)
    {
        auto* holder = add<TextHolder>({ place, QSizeF(nodeWidth, 160) });
        holder->isAnimationPlaying = true;
        // Passing the three values in one call fills the places at once, so a percent sign in the
        // text could not be mistaken for a place.
        holder->setData(parseXml(uR"(<text type="%1" color="color1">
            <text><flashrichtext><textformat size="%2">%3</textformat></flashrichtext></text></text>)"_s.arg(type, toText(size), text)));
        return holder;
    }

    HeadlessStage headless { { .size = { 1920, 1080 } } };
};

} // namespace

double diagramsRecolor()
{
    Scene scene;
    for (int node = 1; node <= nodeCount; ++node) {
        const double left = (node - 1) * nodeWidth;
        for (const double top : { 40, 360 }) {
            scene.addShape(u"diagrams/shapes/Circle.xml"_s, node, { left + 20, top }, 1.4);
            // The icon takes the next colour number, so it differs from the circle below it: node
            // 1 has color1 with an icon in color2.
            scene.addShape(u"icons/fxg/Tank.xml"_s, node + 1, { left + 90, top + 70 }, 0.35);
        }
        scene.addText(STR_TITLE, u"Collect"_s, 52, { left, 680 });
        scene.addText(STR_BODY, u"Catch the rain from every roof"_s, 36, { left, 860 });
    }
    std::array looks { Scene::lookOf(u"mltHighlightWhitebgRed"_s), Scene::lookOf(u"mltHighlightColorbgRed"_s) };
    return duration([&] {
        // Swapping at each call makes sure that the look applied is the other one, not the one the
        // elements already have.
        std::swap(looks[0], looks[1]);
        for (const Ref<DisplayObject>& element : scene.headless->children()) {
            // The children are of two kinds, 24 shapes and 12 texts, and each kind has its own
            // styling call. Styling comes before the redraw that shows it.
            if (auto* shape = as<FXGShape>(element.get())) {
                applyFXGThemeStyle(shape, shape->data(), shape->xmlFXG(), looks[0]);
                shape->reDrawShape();
            } else if (auto* text = as<TextHolder>(element.get())) {
                applyTextThemeStyle(text, text->data(), looks[0]);
                text->reDrawText();
            }
        }
        // The frame belongs to the timed work along with the restyling.
        Clock::advance(frameMilliseconds);
    });
}

double diagramsReveal()
{
    // A constexpr value can be used in the lambda below without a capture.
    constexpr double tick = 20;
    Scene scene;
    DiagramDataModel& model = DiagramDataModel::instance();
    model.bmpdDefaultImage = model.bmpdDefaultImage.scaled(1920, 1080);
    // The box is centred: 320 pixels remain on either side and 180 above and below. The four
    // corners given next form a slanted quadrilateral within it.
    auto* screen = scene.add<FXGShape>({ 320, 180, 1280, 720 });
    screen->setData(parseXml(uR"(<fxg type="ImagePlaceholder" name="customImage"
        startLeft="120,40" startRight="1200,0" endRight="1280,720" endLeft="0,640"/>)"_s));
    screen->setXmlFXG({});
    screen->drawImage();
    screen->showImageAnimation(0, 100 * tick);
    // Sixty ticks come to 1200 milliseconds, which is still within the 2000 of the animation.
    return duration([] { Clock::advance(tick); }, 60);
}

double diagramsNumbers()
{
    Scene scene;
    const DiagramLook look = Scene::lookOf(u"mltHighlightWhitebgRed"_s);
    for (int node = 1; node <= nodeCount; ++node) {
        const double left = (node - 1) * nodeWidth;
        auto* chart = scene.headless->addChild(make<PercentageMicroChart>());
        // The remainder spreads the three chart names over the nodes: nodes 1 to 6 get 2, 3, 1, 2,
        // 3, 1.
        const Xml item = parseXml(uR"(<mircochart name="Microchart%1" belongTo="node%2" data="85" suffix="%"/>)"_s.arg(node % 3 + 1).arg(node));
        applyMicroChartThemeStyle(*chart, item, look);
        chart->setData(item);
        chart->move(left + 20, 200);
        chart->setScale(1.8);
        chart->playAnimation();
        scene.addText(STR_NUMBER, u"1,234,567"_s, 60, { left, 600 })->startTimer(1400); // when the charts begin
    }
    // Goes 200 milliseconds past the start of the number timers, so that the timed frames fall
    // into the counting.
    Clock::advance(1600);
    return duration([] { Clock::advance(frameMilliseconds); }, 60);
}
