#include "diagrams/host/hosted_graphic.h"

#include "diagrams/host/chart_sprite.h"

namespace rillex::diagrams {

HostedGraphic::HostedGraphic(ChartSprite& host) : _host(&host) {}

HostedGraphic::~HostedGraphic() = default;

Ref<ChartSprite> HostedGraphic::host() const
{
    return _host.lock();
}

} // namespace rillex::diagrams
