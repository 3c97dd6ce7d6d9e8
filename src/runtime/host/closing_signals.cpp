/*
 * Turns closing signals into an ordinary close of the window. The handler only writes a byte to a
 * pipe, as little else is allowed in a signal handler; the notifier reads it in the event loop,
 * where windows can be used.
 */
#include "runtime/host/closing_signals.h"

#include <QSocketNotifier>
#include <QWindow>

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <csignal>

namespace rillex {

static int signalsIn = -1;
static std::atomic<time_t> untakenSince; // 0 when the window has taken all

static void passOn(int signal)
{
    constexpr time_t patience = 2; // seconds
    time_t first = 0;
    // A failed exchange loads the stored time into first. With a signal untaken since second 100,
    // one at 102 still waits, and one at 103 gets the default action.
    if (!untakenSince.compare_exchange_strong(first, ::time(nullptr)) && ::time(nullptr) - first > patience) {
        std::signal(signal, SIG_DFL);
        ::raise(signal);
    }
    const char sign = 0;
    std::ignore = ::write(signalsIn, &sign, 1);
}

void closeOnSignals(QWindow& window, const Callback<>& told)
{
    int ends[2];
    // Non-blocking, so that a full pipe can't hang the handler.
    if (::pipe2(ends, O_CLOEXEC | O_NONBLOCK) != 0)
        return;
    signalsIn = ends[1];
    auto* notifier = new QSocketNotifier(ends[0], QSocketNotifier::Read, &window);
    QObject::connect(notifier, &QSocketNotifier::activated, &window, [&window, told, signalsOut = ends[0]] {
        char sign = 0;
        std::ignore = ::read(signalsOut, &sign, 1);
        untakenSince = 0;
        told();
        window.close();
    });
    for (const int signal : { SIGHUP, SIGINT, SIGTERM }) {
        if (std::signal(signal, &passOn) == SIG_IGN) // as nohup has it
            std::signal(signal, SIG_IGN);
    }
}

} // namespace rillex
