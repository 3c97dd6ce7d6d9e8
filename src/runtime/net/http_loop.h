#pragma once

#include "runtime/net/transfer.h"

#include <QObject>
#include <QTimer>

class QSocketNotifier;

namespace rillex {

// Runs libcurl's transfers on Qt's event loop. Reads go out a few at a time for each host; what changes something there waits
// for none of them. Once a request is connected, its limits count the seconds in which the program runs, whatever the application's
// clock does: while a phone sleeps, an answer may well have come. Nobody's callback is called from inside libcurl.
class HttpLoop : public QObject {
public:
    static HttpLoop& instance();

    void add(const Ref<Transfer>& transfer);
    void remove(Transfer* transfer);
    void noteProgress(Transfer* transfer);

    void forgetCookies();

private:
    struct Host {
        QList<Ref<Transfer>> running;
        QList<Ref<Transfer>> waiting; // reads, the patient ones last
    };

    HttpLoop();
    ~HttpLoop() override;

    void start(Host& host, const Ref<Transfer>& transfer);
    void startNext(const QString& host);
    void act(curl_socket_t socket, int events);
    void finish(const Ref<Transfer>& transfer, CURLcode result);
    void wakeUpInTime();
    void countSecond();
    static int watch(CURL* handle, curl_socket_t socket, int events, void* self, void* data);

    CURLM* _transfers;
    CURLSH* _cookies;
    QHash<QString, Host> _hosts;
    QHash<curl_socket_t, std::array<QSocketNotifier*, 2>> _notifiers;
    QList<Weak<Transfer>> _progressed;
    QTimer _timer;
    QTimer _seconds; // while there are requests
};

} // namespace rillex
