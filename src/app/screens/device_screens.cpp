#include "app/screens/device_screens.h"

namespace rillex::app {

using Maker = Ref<custom::CustomSprite> (*)();

// One entry for each screen: { u"dashboard"_s, [] { return Ref<CustomSprite>(make<DashBoardScreen>()); } }
static const QHash<QString, Maker>& makers()
{
    static const QHash<QString, Maker> all {};
    return all;
}

Ref<custom::CustomSprite> makeDeviceScreen(const QString& name)
{
    const Maker maker = makers().value(name);
    return maker ? maker() : nullptr;
}

} // namespace rillex::app
