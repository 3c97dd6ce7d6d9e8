/*
 * Keeps a queue of orders for each device in one shared table, and has only the first of each
 * queue under way. When its outcome comes, firstEnded takes it off, sends the next one and then
 * tells whoever gave it; an emptied queue leaves the table, and the calls that afterOrders left
 * there are made. Orders without a "deviceID" go out at once. submitForm works on top of giveOrder
 * and remembers the latest form with its outcome.
 */
#include "app/device_orders.h"

#include "app/device_service.h"
#include "runtime/object/attempt.h"
#include "runtime/time/clock.h"
#include "suite/model/manage_model.h"

#include <QEventLoopLocker>

namespace rillex::app {

static constexpr double quickTapMilliseconds = 1000; // after the outcome

QString OrderOutcome::complaint() const
{
    switch (kind) {
    case Kind::Done:
        return {};
    case Kind::Refused:
        return reason.isEmpty() ? u"Some error occured.Please try again"_s : reason;
    case Kind::Unanswered:
        return u"The service didn't answer. Look whether it was done before you try again."_s;
    }
    return {};
}

namespace {

struct Order {
    QString command;
    Form parameters;
    Callback<const OrderOutcome&> ended;
};

struct DeviceQueue {
    QList<Order> orders; // the first one is under way
    QList<Callback<>> afterwards;
};

QHash<QString, DeviceQueue>& queues()
{
    static QHash<QString, DeviceQueue> all; // by device, while it has orders
    return all;
}

OrderOutcome outcomeOf(const Value& reply)
{
    using Kind = OrderOutcome::Kind;
    if (isAccepted(reply))
        return { Kind::Done };
    if (reply[u"status"_s].isNone())
        return { Kind::Unanswered }; // whatever that is, it doesn't say that nothing was done
    return { Kind::Refused, reply[u"message"_s].toText() };
}

void send(const Order& order, const Callback<const OrderOutcome&>& ended)
{
    // Both callbacks need the locker, which can't be copied, so they share it; it is let go with
    // the last of them.
    const auto untilThen = std::make_shared<QEventLoopLocker>(); // the program goes on without its window
    const auto answered = [ended, untilThen](const Value& reply) { ended(outcomeOf(reply)); };
    askDeviceService(order.command, order.parameters, answered, [ended, untilThen] { ended({ OrderOutcome::Kind::Unanswered }); });
}

// The next household must not read what the last one's devices did.
Callback<const OrderOutcome&> untilOthersComeIn(const Callback<const OrderOutcome&>& ended)
{
    return [ended, giver = suite::ManageModel::instance().strUserId()](const OrderOutcome& outcome) {
        const QString user = suite::ManageModel::instance().strUserId();
        // Only two different users hold an outcome back: given by "7" and ended under "9", it is
        // dropped. If nobody was signed in at either moment, it goes through.
        if (giver.isEmpty() || user.isEmpty() || user == giver)
            ended(outcome);
    };
}

void sendFirst(const QString& device);

void firstEnded(const QString& device, const OrderOutcome& outcome)
{
    // Taken out of the queue as a copy, so that its callback outlives whatever happens to the
    // queue below.
    const Order order = queues()[device].orders.takeFirst();
    if (!queues()[device].orders.isEmpty())
        sendFirst(device);
    attempt(u"the outcome of an order"_s, [&] { order.ended(outcome); });
    // Looked up again, because the callback may have given the device a new order. The end of that
    // one will then make the waiting calls.
    if (!queues()[device].orders.isEmpty())
        return;
    // The queue is out of the table before the first call is made, so a call that gives an order
    // starts a new queue.
    for (const Callback<>& call : queues().take(device).afterwards)
        call();
}

void sendFirst(const QString& device)
{
    send(queues()[device].orders.first(), [device](const OrderOutcome& outcome) { firstEnded(device, outcome); });
}

} // namespace

void giveOrder(const QString& command, const Form& parameters, const Callback<const OrderOutcome&>& ended)
{
    const Order order { command, parameters, untilOthersComeIn(ended) };
    const QString device = parameters.value(u"deviceID"_s);
    if (device.isEmpty())
        return send(order, order.ended);
    queues()[device].orders.append(order);
    // A size of 1 means that nothing else is under way for the device; otherwise firstEnded sends
    // this order in its turn.
    if (queues()[device].orders.size() == 1)
        sendFirst(device);
}

void submitForm(const QString& command, const Form& parameters, const Callback<const OrderOutcome&>& ended)
{
    struct Submission {
        size_t mark = 0;
        OrderOutcome outcome {};
        double endedAt = std::numeric_limits<double>::infinity(); // it is under way
    };
    static Submission latest;

    const size_t mark = qHashMulti(0, command, parameters.encoded());
    const double age = Clock::now() - latest.endedAt;
    // The outcome is remembered for a second, whatever it was: the same form 400 ms after it gets
    // it again, and after 1000 ms goes out as a new order.
    if (mark == latest.mark && age >= 0 && age < quickTapMilliseconds)
        return ended(OrderOutcome(latest.outcome));
    latest = { mark };
    giveOrder(command, parameters, [mark, ended](const OrderOutcome& outcome) {
        if (latest.mark == mark) // else another one has changed what it said
            latest = { mark, outcome, Clock::now() };
        ended(outcome);
    });
}

void afterOrders(const QString& deviceId, const Callback<>& call)
{
    const auto queue = queues().find(deviceId);
    if (queue == queues().end())
        call();
    else
        queue->afterwards.append(call);
}

} // namespace rillex::app
