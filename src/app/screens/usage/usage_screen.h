#pragma once

#include "app/screens/common/headed_screen.h"
#include "app/screens/usage/busy_bar.h"
#include "runtime/time/timer.h"

#include <QDateTime>

#include <optional>

namespace rillex {
class ListView;
}

namespace rillex::custom {
class LabelButtonSprite;
}

namespace rillex::app {

class PopupDateSelector;
class PopupUsageChart;
class UsageListItemRenderer;

// The water that each meter counted between two moments that the user can choose. It is read again every hour.
class UsageScreen : public HeadedScreen {
public:
    UsageScreen();
    ~UsageScreen() override;

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;
    void takeToday() override;
    void readAnew() override;

private:
    custom::LabelButtonSprite* addDateButton(const QString& name, const QString& label);

    // Usage
    void getUsage();
    void usageCame(const Ref<List>& meters);
    void usageFailed();

    // The range
    void takeUsualRange();
    QString startLabel() const; // of the usual range
    QString endLabel() const;
    void chooseDate(Event& event);
    void dateChosen(Event& event);
    void forgetUsage(); // that of the dates before

    // What the rows ask for
    void rowChanged(Event& event);
    void showChart(const Value& meter);
    void closeChart();

    QDateTime dtStartRange;
    QDateTime dtEndRange;
    bool _isRangeChosen = false;
    Timer _hourly;
    std::optional<BusyBar> _busy;

    // Children
    custom::LabelButtonSprite* btnStartDate = nullptr;
    custom::LabelButtonSprite* btnEndDate = nullptr;
    ListView* _list = nullptr;

    Weak<PopupDateSelector> _dates; // while they are open
    Weak<PopupUsageChart> _chart;
};

} // namespace rillex::app
