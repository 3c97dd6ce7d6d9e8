/*
 * Checks a month calendar by clicking its cells and steppers and reading back what it shows as one
 * short string. The date selected and the month shown are separate: the steppers turn the pages,
 * while a click on a day selects it and sends the event. Dates set by code change both without an
 * event. The last test opens the calendar in its wrapper at double scale and takes it down from
 * within the event.
 */
#include "custom/toolkit_stage.h"
#include "custom/view/controls/datechooser/date_chooser.h"
#include "custom/view/controls/datechooser/date_chooser_wrapper.h"
#include "custom/view/controls/datechooser/date_item.h"
#include "runtime/host/shown_texts.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

// 220 x 220 pixels: 30 for the steppers, 30 for the weekdays, then six rows of 26.
struct Calendar : ToolkitStage {
    Calendar()
    {
        // The time is written out too, so that the tests see a clicked day begin at midnight.
        chooser->addEventListener(DateChooser::DATE_CHANGED,
            { &stage(), [this](Event& event) { told += static_cast<DateChangedEvent&>(event).date.toString(u"yyyy-MM-dd HH:mm"_s); } });
    }

    // Cells are counted row by row from the top left, seven to a row of 31 pixels each. Cell 5 is
    // clicked at 5 * 31 + 15 = 170 and 60 + 13 = 73.
    void clickCell(int cell) { click(cell % 7 * 31 + 15, 60 + cell / 7 * 26 + 13); }
    void stepMonth(bool next) { click(next ? 87 : 13, 15); }
    void stepYear(bool next) { click(next ? 207 : 133, 15); }

    // "MAR 2024: 5 to 35, 9 selected": its cells
    QString shown()
    {
        QStringList texts;
        for (const ShownText& text : shownTexts(stage()))
            texts += text.text;
        int first = -1;
        int last = -1;
        QString selected;
        // The cells are found by position: the chooser's fourth child must be their container and
        // hold nothing but DateItem objects, as the casts are unchecked.
        const auto* days = static_cast<Sprite*>(chooser->childAt(3));
        for (int cell = 0; cell < days->childCount(); ++cell) {
            const auto* day = static_cast<DateItem*>(days->childAt(cell));
            // Cells outside the month are invisible, so the first and last visible ones mark where
            // the month begins and ends.
            if (!day->isVisible())
                continue;
            first = first < 0 ? cell : first;
            last = cell;
            if (day->isSelected())
                selected = u", %1 selected"_s.arg(cell);
        }
        return u"%1 %2: %3 to %4"_s.arg(texts.at(0), texts.at(1)).arg(first).arg(last) + selected;
    }

    DateChooser* chooser = show(make<DateChooser>(), 0, 0, 220, 220);
};

TEST_F(Calendar, ShowsTheMonthOfItsDate)
{
    // Cell 5 is the 1st, so cell 18 is the 14th of March 2024, the day the tests take for today.
    EXPECT_EQ(shown(), u"MAR 2024: 5 to 35, 18 selected"_s); // today
    // Weeks begin on Sunday, so the first cell is the weekday of the 1st. The cases cover a month
    // of exactly four rows, one that needs the sixth row, and February in 2024, which has 29 days,
    // and in 2100, which has 28 although 2100 is divisible by four.
    const struct {
        QDate date;
        QString shown;
    } cases[] {
        { { 2015, 5, 12 }, u"MAY 2015: 5 to 35, 16 selected"_s },
        { { 2015, 2, 1 }, u"FEB 2015: 0 to 27, 0 selected"_s },
        { { 2020, 8, 31 }, u"AUG 2020: 6 to 36, 36 selected"_s },
        { { 2024, 2, 29 }, u"FEB 2024: 4 to 32, 32 selected"_s },
        { { 2100, 2, 28 }, u"FEB 2100: 1 to 28, 28 selected"_s },
        { { 2000, 1, 1 }, u"JAN 2000: 6 to 36, 6 selected"_s },
    };
    for (const auto& [date, expected] : cases) {
        chooser->setSelectedDate(QDateTime(date, QTime(17, 30)));
        EXPECT_EQ(shown(), expected);
    }
    // Setting a date by code is not told; otherwise an owner that sets it would hear its own
    // change.
    EXPECT_EQ(heard(), QStringList());
}

TEST_F(Calendar, ChoosesADay)
{
    chooser->setSelectedDate(QDateTime(QDate(2024, 2, 29), QTime(17, 30)));
    stepMonth(true);
    // The selection stays on 29 February, so March has none to show.
    EXPECT_EQ(shown(), u"MAR 2024: 5 to 35"_s);
    // Cell 0 lies before the 1st and is hidden, so a click there chooses nothing.
    clickCell(0);
    EXPECT_EQ(heard(), QStringList());
    clickCell(5);
    EXPECT_EQ(shown(), u"MAR 2024: 5 to 35, 5 selected"_s);
    clickCell(5);
    // Choosing the selected day again is told again. The 17:30 set at the start is gone.
    EXPECT_EQ(heard(), (QStringList { u"2024-03-01 00:00"_s, u"2024-03-01 00:00"_s }));
    // Turning the page away and back keeps the selection.
    stepMonth(true);
    stepMonth(false);
    EXPECT_EQ(shown(), u"MAR 2024: 5 to 35, 5 selected"_s);
}

TEST_F(Calendar, StepsWithinItsYears)
{
    // The month steppers go round within the year at either end: after December 2100 comes January
    // 2100, before January 1900 comes December 1900. The year steppers stop at 1900 and 2100. From
    // 1850 a step back lands on 1900, while a step forward goes to 1851.
    const struct {
        QDate date;
        bool month, next;
        QString shown;
    } cases[] {
        { { 2100, 12, 5 }, true, true, u"JAN 2100"_s },
        { { 1900, 1, 5 }, true, false, u"DEC 1900"_s },
        { { 2023, 12, 5 }, true, true, u"JAN 2024"_s },
        { { 2023, 12, 5 }, false, false, u"DEC 2022"_s },
        { { 2100, 3, 5 }, false, true, u"MAR 2100"_s },
        { { 1850, 3, 5 }, false, false, u"MAR 1900"_s },
        { { 1850, 3, 5 }, false, true, u"MAR 1851"_s },
    };
    for (const auto& [date, month, next, expected] : cases) {
        chooser->setSelectedDate(date.startOfDay());
        month ? stepMonth(next) : stepYear(next);
        // Compares the month and year before the colon, as the cells do not matter here.
        EXPECT_EQ(shown().section(u':', 0, 0), expected);
    }
    clickCell(20); // in 1851
    // Cell 20 is 15 March 1851, before the first year. The date told is the one set earlier, not
    // the day clicked.
    EXPECT_EQ(heard(), QStringList { u"1850-03-05 00:00"_s });
}

TEST_F(Calendar, OpensAsACallout)
{
    EditorModel::instance().setAppScaleFactor(2);
    const auto wrapper = make<DateChooserWrapper>();
    wrapper->setSelectedDate(QDateTime(QDate(2015, 5, 12), QTime(9, 0)));
    wrapper->setX(300);
    stage().addChild(wrapper);
    advance(20);
    // Twice 220 for the calendar, plus 2 on each side.
    EXPECT_EQ(QSizeF(wrapper->width(), wrapper->height()), QSizeF(444, 444));
    EXPECT_EQ(wrapper->childAt(0)->x(), 2);
    // The wrapper is emptied and removed inside its own event. The local reference keeps the
    // object alive until the click has been dealt with.
    wrapper->addEventListener(DateChooser::DATE_CHANGED, { wrapper, [this, &wrapper](Event& event) {
                                                              told += static_cast<DateChangedEvent&>(event).date.toString(u"d.M.yyyy"_s);
                                                              wrapper->removeAllItems(); // as its owner does
                                                              wrapper->removeFromParent();
                                                          } });
    // The same sums as in clickCell() at double scale, shifted by the wrapper's x of 300 and its
    // edge of 2. Cell 5 is 1 May 2015.
    click(300 + 2 + 5 * 62 + 30, 2 + 120 + 26);
    EXPECT_EQ(heard(), QStringList { u"1.5.2015"_s });
}

} // namespace
