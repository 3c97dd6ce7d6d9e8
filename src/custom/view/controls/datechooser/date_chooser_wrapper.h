#pragma once

#include "custom/view/controls/base_callout.h"

#include <QDateTime>

namespace rillex::custom {

class DateChangedEvent;
class DateChooser;

// A callout with a calendar. It sends DateChooser::DATE_CHANGED; its owner closes it then.
class DateChooserWrapper : public BaseCallout {
public:
    DateChooserWrapper();
    ~DateChooserWrapper() override;

    void setSelectedDate(const QDateTime& date); // now, when the date is invalid

    void resize() override;
    void removeAllItems() override;

protected:
    void createCalloutItems() override;
    void addEvents() override;
    void removeEvents() override;

private:
    void dateChanged(DateChangedEvent& event);

    Ref<DateChooser> uiDateChooser;
    QDateTime _selectedDate;
    int intDateChooserW;
    int intDateChooserH;
};

} // namespace rillex::custom
