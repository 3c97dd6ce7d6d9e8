/*
 * Checks the life of counted objects, their properties by name, and callbacks bound to an owner. A
 * lamp with a property, two methods and a hook in its destructor serves each test: releasing the
 * last Ref destroys it, which empties the Weak references and turns its callbacks into no-ops.
 */
#include "printers.h"
#include "runtime/object/callback.h"
#include "runtime/object/properties.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

struct Lamp : Object {
    double brightness() const { return _brightness; }
    void setBrightness(double brightness) { _brightness = brightness; }
    void flash(int times) { flashes += times; }
    void flashOnce() { ++flashes; }

    const PropertyTable& properties() const override
    {
        // Built at the first call and shared by each lamp; it starts from the table of the base,
        // so inherited properties stay reachable.
        static const PropertyTable table(Object::properties(), { accessor<&Lamp::brightness, &Lamp::setBrightness>(u"brightness"_s) });
        return table;
    }

    int flashes = 0;
    std::function<void()> whenReleased;
    ~Lamp() override
    {
        if (whenReleased)
            whenReleased();
    }

private:
    double _brightness = 0;
};

TEST(Object, RemembersWeaklyAndDiesOnce)
{
    auto lamp = make<Lamp>();
    const Weak<Lamp> remembered = lamp;
    int released = 0;
    // The hook keeps a plain pointer, since a Ref stored inside the lamp would keep the lamp alive
    // for good.
    lamp->whenReleased = [&, self = lamp.get()] {
        ++released;
        EXPECT_EQ(remembered.get(), nullptr);
        // Dropping this Ref while the destructor runs must not destroy the lamp a second time;
        // released would then pass 1.
        const Ref<Object> retainedWhileDying = self; // as a handler of its last event would
        EXPECT_EQ(Weak<Object>(self).get(), nullptr);
    };
    Ref<Object> second = lamp;
    lamp = nullptr;
    EXPECT_TRUE(remembered);
    second = nullptr;
    EXPECT_EQ(released, 1);
    EXPECT_FALSE(remembered);
}

TEST(Object, OffersItsPropertiesByName)
{
    const auto lamp = make<Lamp>();
    EXPECT_TRUE(lamp->setProperty(u"brightness"_s, u"0.5"_s));
    EXPECT_EQ(lamp->brightness(), 0.5);
    EXPECT_EQ(lamp->property(u"brightness"_s).toNumber(), 0.5);
    EXPECT_FALSE(lamp->setProperty(u"colour"_s, 1));
    EXPECT_TRUE(lamp->className().endsWith(u"Lamp"_s));
}

TEST(Callback, DoesNothingOnceItsOwnerIsGone)
{
    auto lamp = make<Lamp>();
    int lambdas = 0;
    const Callback<int> method(lamp.get(), &Lamp::flash);
    const Callback<int> fewerArguments(lamp.get(), &Lamp::flashOnce);
    const Callback<int> lambda(lamp.get(), [&](int) { ++lambdas; });
    method(2);
    fewerArguments(7);
    lambda(1);
    // 2 from flash(2) and 1 from flashOnce(), which is called without the 7.
    EXPECT_EQ(lamp->flashes, 3);
    lamp = nullptr;
    EXPECT_FALSE(method);
    method(2);
    lambda(1);
    EXPECT_EQ(lambdas, 1);
}

TEST(Callback, IsEqualByObjectAndMethod)
{
    const auto lamp = make<Lamp>();
    const auto other = make<Lamp>();
    using Flash = Callback<int>;
    EXPECT_EQ(Flash(lamp.get(), &Lamp::flash), Flash(lamp.get(), &Lamp::flash));
    EXPECT_NE(Flash(lamp.get(), &Lamp::flash), Flash(other.get(), &Lamp::flash));
    EXPECT_NE(Flash(lamp.get(), &Lamp::flash), Flash(lamp.get(), &Lamp::flashOnce));
    // Lambdas cannot be compared, so even two alike ones differ.
    EXPECT_NE(Flash(lamp.get(), [](int) {}), Flash(lamp.get(), [](int) {}));
}

} // namespace
