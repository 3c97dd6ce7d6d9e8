#include "diagrams/host/hosted_graphic.h"

#include "diagrams/host/chart_sprite.h"
#include "presentation/model/element_engine.h"
#include "presentation/themes/component_theme_loader.h"

namespace rillex::diagrams {

HostedGraphic::HostedGraphic(ChartSprite& host) : _host(&host) {}

HostedGraphic::~HostedGraphic() = default;

Ref<ChartSprite> HostedGraphic::host() const
{
    return _host.lock();
}

void HostedGraphic::shareComponentTheme(const QString& name, const Xml& theme)
{
    if (presentation::ComponentThemeLoader::isLoaded(name))
        return;
    for (const Ref<presentation::ElementEngine>& engine : presentation::ElementEngine::all())
        engine->storeTheme(name, theme);
    presentation::ComponentThemeLoader::markLoaded(name);
}

} // namespace rillex::diagrams
