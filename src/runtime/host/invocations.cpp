/*
 * Queues invocations and hands them to the listener in the order they came; add and setListener
 * both store first, then deliver.
 */
#include "runtime/host/invocations.h"

namespace rillex::invocations {

static QList<Invocation> waiting;
static Callback<const Invocation&> listener;

static void deliver()
{
    // Each leaves the queue before its call, so a nested deliver can't repeat it.
    while (listener && !waiting.isEmpty())
        listener(waiting.takeFirst());
}

void add(const Invocation& invocation)
{
    waiting.append(invocation);
    deliver();
}

void setListener(const Callback<const Invocation&>& newListener)
{
    listener = newListener;
    deliver();
}

} // namespace rillex::invocations
