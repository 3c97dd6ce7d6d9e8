/*
 * Takes the charges, the comments and the period of a bill and sends them as one form in the
 * user's name. charges() drives both createFields and submit, which match its entries with _fields
 * by index. Both date buttons share one popup, held in _dates, and the button's name tells
 * dateChosen which date was meant. _sending holds the encoded bill that is under way, so the same
 * bill is not sent twice at once while a changed one still goes out.
 */
#include "app/screens/billing/billing_screen.h"

#include "app/device_orders.h"
#include "app/screens/common/forms/custom_form_field.h"
#include "app/screens/common/forms/form_scroller.h"
#include "app/screens/common/forms/login_button.h"
#include "app/screens/common/forms/popup_date_selector.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/common/user_alerts_controller.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"
#include "runtime/time/clock.h"
#include "ui/utils/vx.h"

namespace rillex::app {

using namespace custom;

namespace {

// One row of the form: what people read, and the name its value is sent under.
struct Charge {
    QString label;
    QString prompt;
    QString parameter;
};

// The order is that of the rows on the screen, and submit relies on it: entry i names the value of
// _fields[i].
const QList<Charge>& charges()
{
    static const QList<Charge> all {
        { u"Motor Electricity Charges"_s, u"Eg:240"_s, u"motorBill"_s },
        { u"Tanker Charges"_s, u"Eg:240"_s, u"tankerBill"_s },
        { u"Water Supply Charges"_s, u"Eg:240"_s, u"govtBill"_s },
        { u"Miscellaneous Charges"_s, u"Eg:240"_s, u"miscBill"_s },
        { u"Fixed Charges"_s, u"Eg:240"_s, u"fixedBill"_s },
        { u"Comments"_s, u"Enter your comments"_s, u"comments"_s },
    };
    return all;
}

} // namespace

// The period begins as a single day. _endDate copies _startDate, so _startDate has to be declared
// before it in the class.
BillingScreen::BillingScreen() : _startDate(Clock::today()), _endDate(_startDate) {}

BillingScreen::~BillingScreen() = default;

// --- Children

void BillingScreen::createChildren()
{
    HeadedScreen::createChildren();
    createHeader(SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem));
    VOComponentStyle titleStyle = SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem);
    titleStyle.setFontFamily(EditorConstants::fontFamilyApp().regular);
    titleStyle.setFontSize(scaled(20));
    textTitle = spHeader->addChild(EditorUtil::createTextField(u"Billing"_s, {}, {}, titleStyle));

    _form = addContent(make<FormScroller>());
    createFields();
    btnStartDate = addButton(u"Start Date"_s, u"btnStartDate"_s, &BillingScreen::chooseDate);
    btnEndDate = addButton(u"End Date"_s, u"btnEndDate"_s, &BillingScreen::chooseDate);
    btnSubmit = addButton(u"SUBMIT"_s, {}, &BillingScreen::submit);
    // Earlier calls of resize return early because btnSubmit, the last child made, is still null.
    resize();
}

void BillingScreen::createFields()
{
    for (const Charge& charge : charges()) {
        const auto field = make<CustomFormField>();
        field->label = charge.label;
        field->prompt = charge.prompt;
        field->setHeight(scaled(50));
        _fields.append(_form->addElement(field));
    }
}

LoginButton* BillingScreen::addButton(const QString& label, const QString& name, void (BillingScreen::*tapped)(Event&))
{
    const auto button = make<LoginButton>();
    button->setLabel(label);
    // chooseDate gives this name to the popup, and dateChosen compares it to find the button
    // again. The two date buttons need different names.
    button->setName(name);
    button->setTakesTab(true);
    button->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, tapped });
    return _form->addElement(button);
}

void BillingScreen::removeAllItems()
{
    if (_dates)
        _dates->close();
    HeadedScreen::removeAllItems();
    textTitle = nullptr;
    _form = nullptr;
    _fields.clear();
    btnStartDate = btnEndDate = btnSubmit = nullptr;
}

// --- The bill

static Value seconds(const QDateTime& date)
{
    return date.toSecsSinceEpoch();
}

// One that got no answer stays in doubt until it is sent again, whatever becomes of others.
static void tellOutcome(const QString& bill, const OrderOutcome& outcome)
{
    UserAlertsController& alerts = UserAlertsController::instance();
    alerts.tell(bill, {});
    alerts.tellOutcome(u"Billing"_s, outcome, u"Bill is updated"_s, outcome.kind == OrderOutcome::Kind::Unanswered ? bill : QString());
}

void BillingScreen::submit(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    Form bill { { u"deviceID"_s, userId() } }; // bills belong to a user, not to a device
    for (qsizetype i = 0; i < _fields.size(); ++i)
        bill.set(charges().at(i).parameter, _fields.at(i)->enteredText());
    bill.set(u"startDate"_s, seconds(_startDate));
    bill.set(u"endDate"_s, seconds(_endDate));
    // Taken when all values are set, because this text is the bill's identity: another amount or
    // date makes another bill.
    const QByteArray sent = bill.encoded();
    // Stores the new bill and compares the one before it. The same bill tapped twice stops here;
    // with 240 corrected to 250 the texts differ, and the second one is sent too.
    if (std::exchange(_sending, sent) == sent)
        return; // a tap in haste
    // The answer may come when the screen is gone, so the lambda holds it weakly and has its own
    // copy of the text.
    submitForm(u"generateCommunityBill.php"_s, bill, [screen = Weak(this), sent](const OrderOutcome& outcome) {
        tellOutcome(QString::fromLatin1(sent), outcome); // on the next screen too
        if (screen && screen->_sending == sent) // else a corrected one is under way by now
            screen->_sending.clear();
    });
}

// --- The period

void BillingScreen::chooseDate(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    const auto* button = event.targetAs<LoginButton>();
    // One popup at a time: while it is open, the other date button does nothing.
    if (_dates || !button)
        return;
    _dates = PopupDateSelector::open(this, button->name(), { this, &BillingScreen::dateChosen });
}

void BillingScreen::dateChosen(Event& event)
{
    // The choice is read from the event before the popup is closed. Clearing _dates afterwards
    // lets chooseDate open the next one.
    const auto [target, date] = PopupDateSelector::choice(event);
    _dates->close();
    _dates = nullptr;
    ignoreSecondTap(btnSubmit); // it lies below "OK"
    const bool isStart = target == btnStartDate->name();
    (isStart ? _startDate : _endDate) = date;
    (isStart ? btnStartDate : btnEndDate)->setLabel(PopupDateSelector::dateLabel(date));
}

// --- Layout

void BillingScreen::resize()
{
    HeadedScreen::resize();
    // btnSubmit is made last, so when it is there, the title, the form, the fields and the date
    // buttons are too.
    if (!btnSubmit || !isValidSize())
        return;
    const int header = headerHeight();
    textTitle->setWidth(textTitle->textWidth() + 2 * TextField::margin);
    textTitle->setHeight(textTitle->textHeight() + 2 * TextField::margin);
    textTitle->move(toInteger((unscaledWidth - textTitle->width()) / 2), toInteger((header - textTitle->height()) / 2));

    // A screen lower than its header would otherwise give a negative height.
    const double height = std::max(0.0, unscaledHeight - header);
    graphics().beginFill(ui::VX::gtClr(u"grey201"_s)); // the fields are white
    graphics().drawRect(0, header, unscaledWidth, height);
    graphics().endFill();
    _form->move(0, header);
    // In the form's own coordinates. It keeps scrolled rows from being drawn over the header.
    _form->setClipRect(QRectF(0, 0, unscaledWidth, height));
    _form->setSize(unscaledWidth, height);
    layOutForm(unscaledWidth, height);
    if (_dates)
        _dates->fitTo(this);
}

// On a low screen the form begins right below the header and its rows move together; on a lower one it scrolls.
void BillingScreen::layOutForm(double width, double height)
{
    const double buttonWidth = scaled(200);
    const double buttonHeight = scaled(50);
    const int gap = scaled(20);
    const double rows = double(_fields.size());
    const double fieldHeight = _fields.first()->height();
    // One gap above the first field, one below each field and one below each of the two lines of
    // buttons make rows + 3. At scale 1, with six fields of 50, a height of 500 leaves (500 - 300
    // - 100) / 9, cut to 11; a height of 430 leaves 3.
    const int fittingGap = toInteger((height - rows * fieldHeight - 2 * buttonHeight) / (rows + 3));
    // The 11 is used as it is. The 3 is under 6, too tight, so the rows take the full 20 and the
    // form grows beyond the screen.
    const int lineGap = fittingGap < scaled(6) ? gap : std::min(fittingGap, gap);
    const double rowHeight = fieldHeight + lineGap;
    const double formHeight = rows * rowHeight + 2 * (buttonHeight + lineGap);
    const double space = 2.0 * headerHeight();
    // The wide space on top is kept only if everything still fits below it.
    double y = space + formHeight <= height ? space : lineGap;
    const int promptWidth = scaled(215);
    // Shares out the width at scale 1: 375 leaves 375 - 140 - 215 = 20, a margin of 10 and a label
    // of 140. At 360 the margin would be 2 and is raised to 6; the label stays at 140, and the
    // prompt gets less.
    const int margin = std::clamp(toInteger((width - scaled(140) - promptWidth) / 2), scaled(6), gap);
    const int labelWidth = std::clamp(toInteger(width - 2 * margin - promptWidth), scaled(140), scaled(180));
    for (CustomFormField* field : std::as_const(_fields)) {
        field->labelWidth = labelWidth;
        field->move(margin, y);
        field->setWidth(width - 2 * margin);
        y += rowHeight;
    }
    // The two date buttons share a line, so on a narrow screen they shrink: 375 with margins of 10
    // gives 167.5 each.
    const double dateWidth = std::min(buttonWidth, (width - 2 * margin - gap) / 2);
    for (LoginButton* button : { btnStartDate, btnEndDate, btnSubmit })
        button->setSize(button == btnSubmit ? buttonWidth : dateWidth, buttonHeight);
    btnStartDate->move(toInteger((width - 2 * dateWidth - gap) / 2), y);
    btnEndDate->move(btnStartDate->x() + dateWidth + gap, y);
    // Stays at the bottom edge when there is room, else follows the date buttons. At a height of
    // 500 it lies at 439, at 430 it lies at 510.
    btnSubmit->move(toInteger((width - buttonWidth) / 2), std::max(y + buttonHeight + lineGap, height - lineGap - buttonHeight));
    // This gives 500 for the first, just the visible height, and 580 for the second, which
    // therefore scrolls.
    _form->setContentHeight(btnSubmit->y() + buttonHeight + lineGap);
}

} // namespace rillex::app
