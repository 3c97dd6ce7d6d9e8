#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/object/log.h"
#include "runtime/object/properties.h"
#include "runtime/time/clock.h"

#include <gtest/gtest.h>

namespace rillex {

// A clock that stands at noon, and what was logged meanwhile.
struct StandingClock : testing::Test {
    StandingClock()
    {
        Clock::stand(QDateTime(QDate(2024, 3, 14), QTime(12, 0)));
        setLogSink([this](const QString& line) { logged += line; });
    }
    ~StandingClock() override
    {
        setLogSink({});
        Clock::reset();
    }

    QStringList logged;
};

// A thing with two numbers of its own, that writes down what happens to it.
struct Box : EventDispatcher {
    double x() const { return _x; }
    void setX(double x) { _x = x; }
    int width() const { return _width; }
    void setWidth(int width) { _width = width; }
    const PropertyTable& properties() const override
    {
        static const PropertyTable table(EventDispatcher::properties(),
            {
                accessor<&Box::x, &Box::setX>(u"x"_s),
                accessor<&Box::width, &Box::setWidth>(u"width"_s),
            });
        return table;
    }

    Callback<> note(const QString& text)
    {
        return { this, [this, text] { notes += text; } };
    }
    QStringList notes;

private:
    double _x = 0;
    int _width = 0;
};

} // namespace rillex
