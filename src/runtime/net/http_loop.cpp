/*
 * Drives libcurl from Qt's events: socket notifiers and a single-shot timer call act(), which lets
 * libcurl go on, then reports progress and finishes what is done. add() sorts a transfer into the
 * lists of its host, and startNext() moves waiting reads to the running ones as places become
 * free. The callers' callbacks run after libcurl has returned, so they may send or cancel requests
 * themselves.
 */
#include "runtime/net/http_loop.h"

#include <QCoreApplication>
#include <QPointer>
#include <QSocketNotifier>

namespace rillex {

static constexpr int mostReadsAtOneHost = 6;

HttpLoop& HttpLoop::instance()
{
    // The application object owns the loop. When that deletes it, the QPointer becomes null
    // instead of dangling.
    static QPointer<HttpLoop> loop;
    if (!loop) {
        loop = new HttpLoop;
        loop->setParent(qApp);
    }
    return *loop;
}

HttpLoop::HttpLoop()
{
    curl_global_init(CURL_GLOBAL_DEFAULT);
    _transfers = curl_multi_init();
    curl_multi_setopt(_transfers, CURLMOPT_SOCKETFUNCTION, &HttpLoop::watch);
    curl_multi_setopt(_transfers, CURLMOPT_SOCKETDATA, this);
    _cookies = curl_share_init();
    curl_share_setopt(_cookies, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);

    _timer.setSingleShot(true);
    _timer.setTimerType(Qt::PreciseTimer);
    connect(&_timer, &QTimer::timeout, this, [this] { act(CURL_SOCKET_TIMEOUT, 0); });
    _seconds.setInterval(1000);
    connect(&_seconds, &QTimer::timeout, this, &HttpLoop::countSecond);
}

HttpLoop::~HttpLoop()
{
    // The order matters: the handles leave the multi handle, the hosts let go of their transfers,
    // and the cookies come last, because libcurl doesn't free a share that a handle still uses.
    for (const Host& host : std::as_const(_hosts)) {
        for (const Ref<Transfer>& transfer : host.running)
            curl_multi_remove_handle(_transfers, transfer->handle());
    }
    _hosts.clear();
    curl_multi_cleanup(_transfers);
    curl_share_cleanup(_cookies);
}

void HttpLoop::add(const Ref<Transfer>& transfer)
{
    // A refused address has no host and doesn't reach libcurl. The lambda keeps the transfer alive
    // until the event loop reports the refusal.
    if (transfer->host().isEmpty()) {
        QTimer::singleShot(0, this, [transfer] { transfer->report(transfer->reply(CURLE_OK)); });
        return;
    }
    // A read that isn't patient goes before the first patient one, so reads of the same kind keep
    // their order.
    Host& host = _hosts[transfer->host()];
    if (transfer->effect() == Effect::Changes)
        start(host, transfer);
    else if (transfer->isPatient())
        host.waiting.append(transfer);
    else
        host.waiting.insert(std::find_if(host.waiting.cbegin(), host.waiting.cend(), [](const auto& each) { return each->isPatient(); }), transfer);
    startNext(transfer->host());
}

void HttpLoop::start(Host& host, const Ref<Transfer>& transfer)
{
    host.running.append(transfer);
    transfer->prepare(_cookies);
    curl_multi_add_handle(_transfers, transfer->handle());
    if (!_seconds.isActive())
        _seconds.start();
}

void HttpLoop::startNext(const QString& name)
{
    Host& host = _hosts[name];
    // Changes take no places from the reads: with four reads and three changes running, two more
    // reads may start.
    auto reads = std::count_if(host.running.cbegin(), host.running.cend(), [](const auto& each) { return each->effect() == Effect::Reads; });
    for (; reads < mostReadsAtOneHost && !host.waiting.isEmpty(); ++reads)
        start(host, host.waiting.takeFirst());
    // With nothing running, the loop above has left nothing waiting either. A reference to this
    // Host is invalid from here on.
    if (host.running.isEmpty())
        _hosts.remove(name);
    wakeUpInTime();
}

void HttpLoop::remove(Transfer* transfer)
{
    // The lists may hold the last reference, and the handle is still needed after the transfer has
    // left them.
    const Ref<Transfer> alive = transfer;
    const auto host = _hosts.find(transfer->host());
    // A waiting transfer was not yet given to libcurl, so leaving the list is enough. For one that
    // is already gone, nothing happens.
    if (host == _hosts.end() || host->waiting.removeOne(alive) || !host->running.removeOne(alive))
        return;
    curl_multi_remove_handle(_transfers, transfer->handle());
    startNext(transfer->host());
}

void HttpLoop::noteProgress(Transfer* transfer)
{
    if (!_progressed.contains(Weak<Transfer>(transfer)))
        _progressed.append(transfer);
}

void HttpLoop::act(curl_socket_t socket, int events)
{
    int running = 0;
    curl_multi_socket_action(_transfers, socket, events, &running);
    // The references are weak because the callback of one transfer may cancel and release another
    // that comes later in this list.
    for (const Weak<Transfer>& transfer : std::exchange(_progressed, {})) {
        if (const Ref<Transfer> alive = transfer.lock())
            alive->reportProgress();
    }
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(_transfers, &left)) {
        // Copied now, because the message is no longer valid once finish() has removed the handle.
        const CURLcode result = message->data.result;
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        finish(transfer, result);
    }
    wakeUpInTime();
}

void HttpLoop::finish(const Ref<Transfer>& transfer, CURLcode result)
{
    // Removing and adding the handle makes libcurl start it again with the new address. The
    // transfer stays among the running ones of its first host, and its seconds go on counting.
    if (result == CURLE_OK && transfer->followsRedirect()) {
        curl_multi_remove_handle(_transfers, transfer->handle());
        curl_multi_add_handle(_transfers, transfer->handle());
        return;
    }
    remove(transfer);
    transfer->report(transfer->reply(result));
}

// libcurl names the time of its next step; asking each time leaves no step out when a timer comes early.
void HttpLoop::wakeUpInTime()
{
    long milliseconds = -1;
    curl_multi_timeout(_transfers, &milliseconds);
    if (milliseconds < 0)
        _timer.stop();
    else
        _timer.start(int(milliseconds));
}

void HttpLoop::countSecond()
{
    // A copy, because finish() changes the lists of the hosts and may remove a host.
    QList<Ref<Transfer>> running;
    for (const Host& host : std::as_const(_hosts))
        running += host.running;
    if (running.isEmpty())
        _seconds.stop();
    for (const Ref<Transfer>& transfer : std::as_const(running)) {
        // The callback of an earlier transfer in this round may have cancelled this one.
        if (transfer->isUnderWay() && !transfer->outlivesSecond())
            finish(transfer, CURLE_OPERATION_TIMEDOUT);
    }
}

int HttpLoop::watch(CURL*, curl_socket_t socket, int events, void* self, void*)
{
    auto* loop = static_cast<HttpLoop*>(self);
    if (events == CURL_POLL_REMOVE) {
        for (QSocketNotifier* notifier : loop->_notifiers.take(socket)) {
            notifier->setEnabled(false);
            notifier->deleteLater(); // it may be the one that is calling
        }
        return 0;
    }
    // libcurl calls again when its interest in a socket changes: the two notifiers are made once,
    // then only switched on and off.
    auto& [readable, writable] = loop->_notifiers[socket];
    if (!readable) {
        readable = new QSocketNotifier(socket, QSocketNotifier::Read, loop);
        connect(readable, &QSocketNotifier::activated, loop, [=] { loop->act(socket, CURL_CSELECT_IN); });
        writable = new QSocketNotifier(socket, QSocketNotifier::Write, loop);
        connect(writable, &QSocketNotifier::activated, loop, [=] { loop->act(socket, CURL_CSELECT_OUT); });
    }
    readable->setEnabled(events & CURL_POLL_IN);
    writable->setEnabled(events & CURL_POLL_OUT);
    return 0;
}

void HttpLoop::forgetCookies()
{
    // Cookies are cleared through an easy handle, so a short-lived one joins the share for it.
    CURL* handle = curl_easy_init();
    curl_easy_setopt(handle, CURLOPT_SHARE, _cookies);
    curl_easy_setopt(handle, CURLOPT_COOKIELIST, "ALL");
    curl_easy_cleanup(handle);
}

void forgetCookies()
{
    HttpLoop::instance().forgetCookies();
}

} // namespace rillex
