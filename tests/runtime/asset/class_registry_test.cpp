/*
 * Registers a class under a dotted name, makes separate objects from that name and finds the name
 * of an object again. An unknown name gives no object and one line in the log, even if it is the
 * last part of a registered one.
 */
#include "printers.h"
#include "runtime/asset/class_registry.h"
#include "runtime/object/log.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

struct Skin : Object {};
struct RoundSkin : Skin {};

TEST(ClassRegistry, MakesObjectsByTheirQualifiedText)
{
    const QString name = u"com.tavro.orvane.view.components.skins.RoundButtonSkin"_s;
    registerClass<RoundSkin>(name);
    const Ref<Object> first = makeByName(name);
    const Ref<Object> second = makeByName(name);
    EXPECT_TRUE(as<RoundSkin>(first.get()) && as<RoundSkin>(second.get()) && first.get() != second.get());
    EXPECT_EQ(registeredNameOf(*first), name);
    // The base of a registered class has no name of its own.
    EXPECT_EQ(registeredNameOf(*make<Skin>()), u""_s);

    QStringList lines;
    setLogSink([&](const QString& line) { lines.append(line); });
    EXPECT_FALSE(makeByName(u"RoundButtonSkin"_s));
    setLogSink(nullptr);
    EXPECT_EQ(lines, QStringList { u"No class is registered as \"RoundButtonSkin\""_s });
}

} // namespace
