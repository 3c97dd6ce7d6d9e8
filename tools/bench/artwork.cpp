/*
 * Measures how long it takes to build a wall of vector icons and to paint it. One icon is written
 * as markup, parsed, and copied with a colour of its own for each place; build() turns the copies
 * into sprites on a grid. Both figures use that same wall, one timing its making and the other its
 * repainting.
 */
#include "benchmark.h"

#include "fxg/fxg_renderer.h"
#include "runtime/display/renderer.h"
#include "runtime/display/stage.h"
#include "runtime/time/frames.h"

using namespace rillex;

// 1,000 icons of 20 paths, each recoloured by whoever shows it.
namespace {

constexpr int count = 1000;
constexpr double size = 48;
constexpr double viewSize = 400;
constexpr int columns = 40;

Xml icon()
{
    QString paths;
    for (int i = 0; i < 20; ++i) {
        // Five paths to a row, four rows: path 7 starts at 172, 114.
        const int x = 20 + i % 5 * 76;
        const int y = 20 + i / 5 * 94;
        paths
            += uR"(<Path winding="nonZero" name="path%1" data="M %2 %3 Q %4 %3 %4 %5 L %2 %6 Q %7 %5 %2 %3 Z"><fill><SolidColor color="#AD80B9"/></fill></Path>)"_s
                   .arg(i + 1)
                   .arg(x)
                   .arg(y)
                   .arg(x + 60)
                   .arg(y + 40)
                   .arg(y + 80)
                   .arg(x - 15);
    }
    return parseXml(uR"(<Graphic xmlns="urn:x/fxg/2008" version="2.0" viewWidth="400" viewHeight="400"><Group>%1</Group></Graphic>)"_s.arg(paths));
}

XmlList icons()
{
    const Xml original = icon();
    XmlList copies;
    for (int i = 0; i < count; ++i) {
        copies.append(original.copy());
        // The colours stay within 24 bits, as 999 times 16,000 is 15,984,000.
        copies.last().descendant(u"SolidColor"_s).setAttribute(u"color"_s, i * 16000);
    }
    return copies;
}

Ref<Sprite> build(const XmlList& icons)
{
    const auto all = make<Sprite>();
    for (int i = 0; i < count; ++i) {
        Sprite* host = all->addChild(make<Sprite>());
        // The integer division gives the row: icon 41 lands at 48, 48.
        host->move(i % columns * size, i / columns * size);
        host->setScale(size / viewSize);
        make<fxg::FXGRenderer>()->renderElement(icons.at(i), host);
    }
    Frames::runNow(); // they draw themselves
    return all;
}

} // namespace

double artworkBuild()
{
    const XmlList all = icons();
    Ref<Sprite> built;
    // The old sprites are released before each run, outside the measured time.
    return duration([&] { built = build(all); }, 15, [&] { built = nullptr; });
}

double artworkPaint()
{
    const auto stage = make<Stage>(QSize(int(columns * size), int(count / columns * size)));
    stage->addChild(build(icons()));
    return duration([&] {
        // Without this, update() would have nothing new to paint after the first run.
        stage->renderer().damageAll();
        stage->renderer().update();
    });
}
