/*
 * Collects the id, type, name, volume and height of a device, checks them and sends them in one
 * request. The fields are reached through raw pointers that are null until createFields has run
 * and again after removeAllItems, so the checks and the request belong between the two. Checking
 * and sending both read the volume through litresIn, so the number that was judged is the number
 * that goes out. An accepted request ends in registered, which only dispatches an event.
 */
#include "app/screens/account/device_registration_screen.h"

#include "app/screens/common/forms/custom_form_field.h"
#include "app/screens/common/forms/d_text_field.h"
#include "custom/events/editor_event.h"
#include "runtime/net/form.h"
#include "runtime/object/json.h"
#include "runtime/object/written_number.h"
#include "suite/model/manage_model.h"

namespace rillex::app {

DeviceRegistrationScreen::DeviceRegistrationScreen() : RegistrationForm(u"Add Device"_s, u"ADD DEVICE"_s, u"ADDING DEVICE..."_s) {}

// --- Fields

void DeviceRegistrationScreen::createFields()
{
    const auto type = [](const QString& label, const QString& value) { return make<VOFloaterDropdownItem>(label, QString(), value); };

    tiDeviceId = createTextField(u"Enter Device Id"_s);

    const auto typeRow = make<CustomFormField>();
    typeRow->label = u"Device type"_s;
    typeRow->fieldType = CustomFormField::FORM_FIELD_TYPE_DROPDOWN;
    // The values, not the labels, are what firstMistake and dimension compare and what goes out as
    // deviceType. A new type has to be considered in both, since they decide there whether it
    // needs a size.
    typeRow->dropdownDataProvider = {
        type(u"Select Device Type"_s, {}),
        type(u"Tank"_s, u"tank"_s),
        type(u"Sump"_s, u"sump"_s),
        type(u"Motor"_s, u"motor"_s),
        type(u"Usage"_s, u"usage"_s),
    };
    typeRow->labelWidth = scaled(84);
    tiDevicePosition = addField(typeRow);

    const auto nameRow = make<CustomFormField>();
    nameRow->label = u"Device Name"_s;
    nameRow->prompt = u"Eg: Roof Tank"_s;
    nameRow->labelWidth = typeRow->labelWidth; // both values begin at one edge
    tiDeviceAlias = addField(nameRow);

    tiVolume = createTextField(u"Enter Volume"_s);
    tiHeight = createTextField(u"Enter Height"_s);
}

void DeviceRegistrationScreen::resize()
{
    RegistrationForm::resize();
    // A resize may come before createFields or after removeAllItems, when there is no list.
    if (tiDevicePosition)
        tiDevicePosition->resize(); // an open list follows its button
}

void DeviceRegistrationScreen::removeAllItems()
{
    // The base takes the children away first; then the pointers are cleared, so that resize finds
    // null and not a removed field.
    RegistrationForm::removeAllItems();
    tiDeviceId = tiVolume = tiHeight = nullptr;
    tiDevicePosition = tiDeviceAlias = nullptr;
}

// --- Sending

// Nobody counts the millilitres of a tank: "1.500" are as many litres as "1,500" and "1 500".
static QString litresIn(const DTextField* field)
{
    const QString volume = field->enteredText();
    // The one mark in "1.500" could part thousands or decimals. It is read as parting thousands,
    // which gives "1500".
    if (decimalMarkOf(volume) == DecimalMark::Either)
        return QString(volume).remove(u'.').remove(u',');
    // Here the mark is clear. A whole number in groups loses them; anything else goes back as it
    // was entered, for the caller to turn into an integer.
    const WrittenNumber written = readWrittenNumber(volume);
    return written.hasGroups && written.isWhole() ? written.number : volume;
}

// A tank of no size would never show its level.
static QString mistakeInSize(const QString& name, const QString& size)
{
    if (size.isEmpty())
        return u"Device %1 cannot be empty!"_s.arg(name);
    return Value(size).toInteger() > 0 ? QString() : u"Device %1 must be a number above 0!"_s.arg(name);
}

QString DeviceRegistrationScreen::firstMistake() const
{
    const QString id = tiDeviceId->enteredText();
    const QString type = tiDevicePosition->selectedValue();
    if (id.isEmpty())
        return u"Device id cannot be empty!"_s;
    if (type.isEmpty() && !id.contains(u"TG")) // such an id names the type itself
        return u"Device type cannot be empty!"_s;
    if (tiDeviceAlias->enteredText().isEmpty())
        return u"Device name cannot be empty!"_s;
    // These two need no size. An empty type that passed above because of its id is neither of
    // them, so its volume and height are checked.
    if (type == u"motor" || type == u"usage")
        return {};
    const QString mistake = mistakeInSize(u"volume"_s, litresIn(tiVolume));
    return mistake.isEmpty() ? mistakeInSize(u"height"_s, tiHeight->enteredText()) : mistake;
}

QString DeviceRegistrationScreen::dimension() const
{
    const bool hasSize = tiDevicePosition->selectedValue() != u"motor";
    // A motor sends 0 for both, whatever the fields still hold. For a tank, "1.500" and "120"
    // become 1500 and 120.
    const auto size = [hasSize](const QString& entered) { return hasSize ? Value(entered).toInteger() : 0; };
    return toJson(record({ { u"volume"_s, size(litresIn(tiVolume)) }, { u"height"_s, size(tiHeight->enteredText()) } }));
}

void DeviceRegistrationScreen::send()
{
    request(u"addDeviceToUser.php"_s,
        {
            { u"deviceID"_s, tiDeviceId->enteredText() },
            { u"userID"_s, suite::ManageModel::instance().strUserId() },
            { u"dimension"_s, dimension() },
            { u"deviceType"_s, tiDevicePosition->selectedValue() },
            { u"alias"_s, tiDeviceAlias->enteredText() },
        },
        u"Device is added"_s);
}

void DeviceRegistrationScreen::registered()
{
    dispatch<custom::EditorEvent>(REGISTRATION_SUCCESS);
}

} // namespace rillex::app
