#pragma once

#include "runtime/net/http.h"
#include "runtime/object/activity.h"

#include <curl/curl.h>

class QUrl;

namespace rillex {

// One request in libcurl's terms. HttpLoop says when it may start and when it is over.
class Transfer final : public HttpTransfer {
public:
    Transfer(const HttpRequest& request, const Callback<const HttpReply&>& finished, const Callback<const HttpProgress&>& progressed);
    ~Transfer() override;

    void cancel() override;
    bool isUnderWay() const override { return _activity != nullptr; }

    CURL* handle() const { return _handle; }
    const QString& host() const { return _host; } // "" when the address is refused
    Effect effect() const { return _request.effect; }
    bool isPatient() const { return _request.isPatient; }

    void prepare(CURLSH* cookies);
    // Whether the server sent the request elsewhere, and it has to start once more.
    bool followsRedirect();
    HttpReply reply(CURLcode result) const;
    bool outlivesSecond(); // counts it; false when it was one too many

    void report(const HttpReply& reply);
    void reportProgress();

private:
    bool setAddress(const QUrl& address);
    void prepareBody();
    void handOverBody();
    static size_t receive(char* data, size_t size, size_t count, void* self);
    static int notice(void* self, curl_off_t toReceive, curl_off_t received, curl_off_t toSend, curl_off_t sent);

    HttpRequest _request;
    Callback<const HttpReply&> _finished;
    Callback<const HttpProgress&> _progressed;
    std::unique_ptr<Activity> _activity = std::make_unique<Activity>(); // until it has reported

    CURL* _handle = nullptr;
    curl_mime* _parts = nullptr;
    QString _host;
    bool _isSecure = false;
    int _redirects = 0;
    int _seconds = 0; // under way
    int _silentSeconds = 0;
    QByteArray _body;
    qint64 _handedOver = 0; // bytes of the body that have left in pieces
    QString _refusal; // why the request ended before its time
    HttpProgress _progress;
};

} // namespace rillex
