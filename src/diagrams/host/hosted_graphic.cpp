/*
 * Finds a slide by its id, gives access to the hosting sprite without keeping it alive, and hands
 * a loaded component theme to the element engines.
 */
#include "diagrams/host/hosted_graphic.h"

#include "diagrams/host/chart_sprite.h"
#include "presentation/document/app_controller.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/component_theme_loader.h"

namespace rillex::diagrams {

presentation::Slide* linkableSlide(const QString& id)
{
    const presentation::AppController* document = presentation::JQModel::instance().main().appController();
    if (!document)
        return nullptr;
    presentation::Slide* inView = document->getSlideAt(document->model().currentSlide());
    // The slide in view is taken if its id matches, before the document is searched.
    return inView && inView->id() == id ? inView : document->getSlideVOById(id);
}

HostedGraphic::HostedGraphic(ChartSprite& host) : _host(&host) {}

HostedGraphic::~HostedGraphic() = default;

// Null once the sprite is gone, so late callers have to check.
Ref<ChartSprite> HostedGraphic::host() const
{
    return _host.lock();
}

void HostedGraphic::shareComponentTheme(const QString& name, const Xml& theme)
{
    // A name is stored once; a later theme under it is ignored.
    if (presentation::ComponentThemeLoader::isLoaded(name))
        return;
    for (const Ref<presentation::ElementEngine>& engine : presentation::ElementEngine::all())
        engine->storeTheme(name, theme);
    presentation::ComponentThemeLoader::markLoaded(name);
}

} // namespace rillex::diagrams
