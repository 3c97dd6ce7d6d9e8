#pragma once

#include "app/screens/common/screen_popup.h"

#include <QDateTime>

namespace rillex {
class DateSpinner;
}

namespace rillex::app {

// Lets the user choose a date and a time of day. "OK" sends SET_DATE, an EditorEvent with the moment as "date", in
// milliseconds since 1970, and targetControl as "target".
class PopupDateSelector : public ScreenPopup {
public:
    static Ref<PopupDateSelector> open(Sprite* screen, const QString& targetControl, const EventListener& chosen);

    QString targetControl; // what the date is for
    void setDate(const QDateTime& date); // once the panel is shown

    struct Choice {
        QString target;
        QDateTime date;
    };
    static Choice choice(const Event& event); // that SET_DATE tells
    static QString dateLabel(const QDateTime& date); // "5/3/2017 9:7"

    inline static const QString SET_DATE = u"setDate"_s;

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    void confirm() override;

private:
    Weak<DateSpinner> _spinner;
};

} // namespace rillex::app
