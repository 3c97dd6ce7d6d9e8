#pragma once

#include "fxg/elements/containers.h"
#include "fxg/fxg_renderer.h"
#include "runtime/host/headless_stage.h"

#include <gtest/gtest.h>

namespace rillex::fxg {

// Artwork on a stage of its own, where a unit is a pixel.
struct Artwork : testing::Test {
    Artwork()
    {
        headless->addChild(host);
        renderer->addEventListener(FXGRenderer::EVENT_DRAW_COMPLETE, { host, [this](Event&) { ++reports; } });
    }

    // The elements stand inside a graphic.
    void show(const QString& elements)
    {
        render(uR"(<Graphic xmlns="urn:test/fxg/2008" viewWidth="400" viewHeight="300">%1</Graphic>)"_s.arg(elements));
        frame();
    }
    void render(const QString& document) { renderer->renderElement(parseXml(document), host); }
    void frame() { headless.advance(20); }

    // A part by the numbers of its ancestors and itself, from the graphic down.
    template <typename T> T* part(std::initializer_list<int> path)
    {
        DisplayObject* found = renderer->graphic();
        for (const int index : path)
            found = found ? as<Sprite>(found)->childAt(index) : nullptr;
        return as<T>(found);
    }

    HeadlessStage headless { { .size = { 400, 300 } } };
    Ref<Sprite> host = make<Sprite>();
    Ref<FXGRenderer> renderer = make<FXGRenderer>();
    int reports = 0;
};

} // namespace rillex::fxg
