#include "app/device_orders.h"

#include "app/device_service.h"
#include "runtime/object/attempt.h"
#include "runtime/time/clock.h"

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

void send(const Order& order, const Callback<const OrderOutcome&>& ended)
{
    using Kind = OrderOutcome::Kind;
    const auto untilThen = std::make_shared<QEventLoopLocker>(); // the program goes on without its window
    const auto answered = [ended, untilThen](const Value& reply) {
        ended(isAccepted(reply) ? OrderOutcome { Kind::Done } : OrderOutcome { Kind::Refused, reply[u"message"_s].toText() });
    };
    askDeviceService(order.command, order.parameters, answered, [ended, untilThen] { ended({ Kind::Unanswered }); });
}

void sendFirst(const QString& device);

void firstEnded(const QString& device, const OrderOutcome& outcome)
{
    const Order order = queues()[device].orders.takeFirst();
    if (!queues()[device].orders.isEmpty())
        sendFirst(device);
    attempt(u"the outcome of an order"_s, [&] { order.ended(outcome); });
    if (!queues()[device].orders.isEmpty())
        return;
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
    const Order order { command, parameters, ended };
    const QString device = parameters.value(u"deviceID"_s);
    if (device.isEmpty())
        return send(order, ended);
    queues()[device].orders.append(order);
    if (queues()[device].orders.size() == 1)
        sendFirst(device);
}

void submitForm(const QString& command, const Form& parameters, const Callback<const OrderOutcome&>& ended)
{
    struct Submission {
        size_t mark = 0;
        OrderOutcome outcome {};
        double endedAt = 0;
    };
    static Submission latest;

    const size_t mark = qHashMulti(0, command, parameters.encoded());
    const double age = Clock::now() - latest.endedAt;
    if (mark == latest.mark && age >= 0 && age < quickTapMilliseconds)
        return ended(OrderOutcome(latest.outcome));
    giveOrder(command, parameters, [mark, ended](const OrderOutcome& outcome) {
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
