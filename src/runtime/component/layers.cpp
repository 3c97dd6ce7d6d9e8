#include "runtime/component/layers.h"

namespace rillex {

static Sprite* layerNamed(Stage& stage, const QString& name)
{
    if (DisplayObject* layer = stage.childNamed(name))
        return static_cast<Sprite*>(layer);
    const auto layer = make<Sprite>();
    layer->setName(name);
    layer->setAcceptsPointer(false);
    return stage.addChild(layer);
}

// A layer that was made before the application was added would lie below it.
Sprite* popUpLayer(Stage& stage)
{
    Sprite* layer = layerNamed(stage, u"popUpLayer"_s);
    Sprite* top = layerNamed(stage, u"topLayer"_s);
    stage.setChildIndex(top, stage.childCount() - 1);
    stage.setChildIndex(layer, stage.childCount() - 2);
    return layer;
}

Sprite* topLayer(Stage& stage)
{
    popUpLayer(stage);
    return layerNamed(stage, u"topLayer"_s);
}

} // namespace rillex
