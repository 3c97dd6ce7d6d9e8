#pragma once

#include "runtime/net/form.h"
#include "runtime/object/callback.h"

// What people tell the device service to change: a motor to run, a bill to be written, a device to be added. An order goes out
// once, also when the window is closed meanwhile; whether to give it again is for people to say.
namespace rillex::app {

struct OrderOutcome {
    enum class Kind { Done, Refused, Unanswered };
    Kind kind = Kind::Done;
    QString reason {}; // why it was refused, where the service says so

    bool isDone() const { return kind == Kind::Done; }
    QString complaint() const; // for people; "" when it is done
};

// Orders for one device (their "deviceID") go out one after another. The outcome comes also after the screen is gone, unless it
// is the screen's own callback that waits for it, but not once somebody else is signed in.
void giveOrder(const QString& command, const Form& parameters, const Callback<const OrderOutcome&>& ended);

// An order from a form. The second of two quick taps on its button says nothing new, and has the outcome of the first.
void submitForm(const QString& command, const Form& parameters, const Callback<const OrderOutcome&>& ended);

// Calls once no order for the device is under way, which may be at once: until then, what the service says of it is old.
void afterOrders(const QString& deviceId, const Callback<>& call);

} // namespace rillex::app
