#pragma once

#include "app/device_reading.h"
#include "app/screens/common/screen_popup.h"
#include "app/screens/usage/busy_bar.h"

#include <QDateTime>

#include <optional>

namespace rillex {
class ChartHit;
class Group;
class Scroller;
class TextField;
} // namespace rillex

namespace rillex::app {

class CustomLineChart;

// The latest hundred samples of a meter as a line over the hours, far wider than the screen. "OK" sends CLOSE_DATE.
class PopupUsageChart : public ScreenPopup {
public:
    ~PopupUsageChart() override;

    // What to show; set before the popup opens.
    QDateTime dtStartRange;
    QDateTime dtEndRange;
    QString userId; // whose meter it is
    QString deviceId; // a meter without an identifier counts as this one

    void close() override;

    inline static const QString CLOSE_DATE = u"closeDate"_s;

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    void confirm() override;

private:
    void getUsage();
    void usageFailed();
    void usageCame(const Ref<List>& meters);
    void createChart(const Value& meter);
    void showNote(const QString& text);
    static QString dtFunc(const ChartHit& hit); // the text of a tip

    DeviceReading _reading;
    std::optional<BusyBar> _busy;

    TextField* _note = nullptr; // a child; it says why there is no line

    // Children, from the reply on
    Scroller* _scroller = nullptr;
    Group* _content = nullptr;
    CustomLineChart* _chart = nullptr;
    bool _showsLatest = false; // it needs no scrolling any more
};

} // namespace rillex::app
