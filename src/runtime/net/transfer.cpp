/*
 * Translates one request into options of a libcurl handle, and the outcome into a reply. The
 * constructor settles method, address and host, and prepare() sets the rest at the start.
 * receive() and notice() run inside libcurl and only store what came; reportProgress() passes it
 * on afterwards. Redirects are followed here, not by libcurl, so that each new address passes the
 * same check as the first. While _activity is set the transfer is pending; cancel() and report()
 * clear it, and nothing is reported after that.
 */
#include "runtime/net/transfer.h"

#include "runtime/net/http_loop.h"
#include "runtime/object/attempt.h"

#include <QRegularExpression>
#include <QUrl>

namespace rillex {

static constexpr int mostRedirects = 10;

static bool isThisMachine(const QString& host)
{
    // QUrl gives a host in lower case and an IPv6 address without its brackets, which is the form
    // matched here.
    static const QRegularExpression loopback(uR"(^(localhost|127\.\d+\.\d+\.\d+|::1)$)"_s);
    return loopback.match(host).hasMatch();
}

static bool isSafe(const QUrl& address)
{
    return address.scheme() == u"https"_s || (address.scheme() == u"http"_s && isThisMachine(address.host()));
}

bool isSafeAddress(const QString& address)
{
    const QUrl url(address);
    return !url.host().isEmpty() && isSafe(url);
}

QString siteOf(const QString& address)
{
    const QUrl url(address);
    if (url.host().isEmpty())
        return {};
    if (isThisMachine(url.host()))
        return u"localhost"_s;
    // The port is always written out, so an https address without a port and one that names 443
    // give the same site.
    return url.scheme() + u"://"_s + url.host() + u':' + QString::number(url.port(url.scheme() == u"https"_s ? 443 : 80));
}

Transfer::Transfer(const HttpRequest& request, const Callback<const HttpReply&>& finished, const Callback<const HttpProgress&>& progressed)
    : _request(request), _finished(finished), _progressed(progressed), _handle(curl_easy_init())
{
    if (!_request.files.isEmpty())
        _request.method = HttpMethod::Post;
    QByteArray address = QUrl(_request.address).toEncoded(QUrl::RemoveFragment);
    // "a?x=1" with a variable y=2 becomes "a?x=1&y=2". The fragment had to go first, or the
    // variables would end up in it.
    if (_request.method == HttpMethod::Get && !_request.variables.isEmpty())
        address += (address.contains('?') ? '&' : '?') + _request.variables.encoded();
    const QUrl url = QUrl::fromEncoded(address);
    // Without a host, HttpLoop::add() only reports the refusal. Redirects leave _host as it is,
    // because the loop finds the transfer's lists by it.
    if (setAddress(url))
        _host = url.authority(QUrl::FullyEncoded);
    else
        _refusal = u"The address is refused: it must begin with https"_s;
}

Transfer::~Transfer()
{
    // The parts must outlive the handle that posts them. Without a form of parts the pointer is
    // null, which libcurl accepts.
    curl_easy_cleanup(_handle);
    curl_mime_free(_parts);
}

bool Transfer::setAddress(const QUrl& address)
{
    const bool isSecure = address.scheme() == u"https"_s;
    // Once a request has used https, a redirect can't take it back to http, not even on this
    // machine.
    if (!isSafe(address) || (_isSecure && !isSecure))
        return false;
    _isSecure = isSecure;
    curl_easy_setopt(_handle, CURLOPT_URL, address.toEncoded().constData());
    curl_easy_setopt(_handle, CURLOPT_PROTOCOLS_STR, isSecure ? "https" : "http");
    if (!isSecure) // then it goes to this machine itself, where no proxy leads
        curl_easy_setopt(_handle, CURLOPT_PROXY, "");
    return true;
}

void Transfer::prepare(CURLSH* cookies)
{
    // HttpLoop::act() gets the transfer back from a finished handle through this pointer.
    curl_easy_setopt(_handle, CURLOPT_PRIVATE, this);
    curl_easy_setopt(_handle, CURLOPT_USERAGENT, "Rillex");
    if (!_request.received) // who takes pieces counts them against the total
        curl_easy_setopt(_handle, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(_handle, CURLOPT_HTTP_VERSION, CURL_HTTP_VERSION_1_1);
    curl_easy_setopt(_handle, CURLOPT_SSLVERSION, CURL_SSLVERSION_TLSv1_2);
    // Whom to trust, for systems whose libcurl brings no list and for services with a certificate of their own.
    if (const QByteArray trusted = qgetenv("SSL_CERT_FILE"); !trusted.isEmpty())
        curl_easy_setopt(_handle, CURLOPT_CAINFO, trusted.constData());

    // libcurl sends a request again when a connection that it had kept turns out to be closed. On a fresh one it never does.
    curl_easy_setopt(_handle, CURLOPT_FRESH_CONNECT, _request.effect == Effect::Changes ? 1L : 0L);
    if (_request.cookies == Cookies::Yes) {
        curl_easy_setopt(_handle, CURLOPT_SHARE, cookies);
        curl_easy_setopt(_handle, CURLOPT_COOKIEFILE, "");
    }

    curl_easy_setopt(_handle, CURLOPT_CONNECTTIMEOUT, long(_request.connectSeconds));
    curl_easy_setopt(_handle, CURLOPT_MAXAGE_CONN, long(_request.keptSeconds));
    // Otherwise the end of a request waits for a name server that does not answer, and the window with it.
    curl_easy_setopt(_handle, CURLOPT_QUICK_EXIT, 1L);

    curl_easy_setopt(_handle, CURLOPT_WRITEFUNCTION, &Transfer::receive);
    curl_easy_setopt(_handle, CURLOPT_WRITEDATA, this);
    // libcurl calls notice() only with this switched off. Without those calls _silentSeconds would
    // not return to 0, and a long transfer would end at its idle limit.
    curl_easy_setopt(_handle, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(_handle, CURLOPT_XFERINFOFUNCTION, &Transfer::notice);
    curl_easy_setopt(_handle, CURLOPT_XFERINFODATA, this);
    if (_request.method == HttpMethod::Post)
        prepareBody();
}

void Transfer::prepareBody()
{
    // Without this, a large body waits a second for the server's leave, which few give.
    static curl_slist* const headers = curl_slist_append(nullptr, "Expect:");
    curl_easy_setopt(_handle, CURLOPT_HTTPHEADER, headers);

    if (_request.files.isEmpty()) {
        const QByteArray form = _request.variables.encoded();
        // The size must be set before the copy is made: libcurl reads it to know how many bytes to
        // copy.
        curl_easy_setopt(_handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(form.size()));
        curl_easy_setopt(_handle, CURLOPT_COPYPOSTFIELDS, form.constData());
        return;
    }
    // libcurl copies names and contents into the parts, so the temporary byte arrays may go right
    // after each call.
    _parts = curl_mime_init(_handle);
    for (const auto& [name, value] : _request.variables) {
        curl_mimepart* part = curl_mime_addpart(_parts);
        const QByteArray text = value.toUtf8();
        curl_mime_name(part, name.toUtf8().constData());
        curl_mime_data(part, text.constData(), text.size());
    }
    for (const HttpFile& file : std::as_const(_request.files)) {
        curl_mimepart* part = curl_mime_addpart(_parts);
        curl_mime_name(part, file.field.toUtf8().constData());
        curl_mime_filename(part, file.name.toUtf8().constData());
        curl_mime_type(part, "application/octet-stream");
        curl_mime_data(part, file.content.constData(), file.content.size());
    }
    curl_easy_setopt(_handle, CURLOPT_MIMEPOST, _parts);
}

size_t Transfer::receive(char* data, size_t size, size_t count, void* self)
{
    auto* transfer = static_cast<Transfer*>(self);
    const auto length = qsizetype(size * count);
    // Pieces already handed over count too. With a limit of 100, 60 handed over and 30 collected,
    // 10 more bytes pass and 11 don't. Returning 0 makes libcurl end the transfer with a write
    // error, for which reply() gives the refusal.
    if (transfer->_handedOver + transfer->_body.size() + length > transfer->_request.largestReply) {
        transfer->_refusal = u"The reply is too large"_s;
        return 0;
    }
    transfer->_body.append(data, length);
    if (transfer->_request.received)
        HttpLoop::instance().noteProgress(transfer);
    return size * count;
}

int Transfer::notice(void* self, curl_off_t toReceive, curl_off_t received, curl_off_t toSend, curl_off_t sent)
{
    auto* transfer = static_cast<Transfer*>(self);
    const HttpProgress now { sent, toSend, received, toReceive };
    // libcurl also calls this when nothing has moved, so only a changed number ends the silence.
    if (now != transfer->_progress) {
        transfer->_progress = now;
        transfer->_silentSeconds = 0;
        if (transfer->_progressed)
            HttpLoop::instance().noteProgress(transfer);
    }
    return 0;
}

bool Transfer::outlivesSecond()
{
    // With longestSeconds at 5, the fifth call still passes and the sixth ends the request. Both
    // counters go up at each call, whichever limit is reached.
    const bool isTooLong = ++_seconds > _request.longestSeconds && _request.longestSeconds > 0;
    return ++_silentSeconds <= _request.idleSeconds && !isTooLong;
}

bool Transfer::followsRedirect()
{
    char* elsewhere = nullptr;
    curl_easy_getinfo(_handle, CURLINFO_REDIRECT_URL, &elsewhere);
    if (!elsewhere)
        return false;
    long status = 0;
    curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &status);
    // The tenth redirect is still followed, the eleventh is not. The refusal then replaces the
    // redirect's own answer in reply().
    if (++_redirects > mostRedirects || !setAddress(QUrl::fromEncoded(elsewhere))) {
        _refusal = u"The server sent the request on to where it must not go"_s;
        return false;
    }
    // 307 and 308 ask for the same method and body again. After another redirect, such as 302 or
    // 303, a POST goes on as a GET without its body.
    if (status != 307 && status != 308)
        curl_easy_setopt(_handle, CURLOPT_HTTPGET, 1L);
    // What came with the redirect is no part of the final answer.
    _body.clear();
    return true;
}

HttpReply Transfer::reply(CURLcode result) const
{
    // This comes before the result, because a refused address arrives here with CURLE_OK and a
    // reply that is too large with a mere write error.
    if (!_refusal.isEmpty())
        return { .fault = _refusal };
    if (result != CURLE_OK)
        return { .fault = QString::fromUtf8(curl_easy_strerror(result)) };
    long status = 0;
    curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &status);
    return { .status = int(status), .body = _body };
}

void Transfer::cancel()
{
    _activity.reset();
    HttpLoop::instance().remove(this);
}

void Transfer::report(const HttpReply& reply)
{
    // Moving the activity out lets only the first call report, and isUnderWay() is already false
    // inside the callback. The activity itself lasts until the callback returns, so a request sent
    // from there is counted before this one ends.
    if (const auto activity = std::move(_activity))
        attempt(u"the answer to a request"_s, [&] { _finished(reply); });
}

void Transfer::handOverBody()
{
    long status = 0;
    curl_off_t total = 0;
    curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(_handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    // The body of any other status stays here and goes into the reply.
    if (!_request.received || _body.isEmpty() || status / 100 != 2)
        return;
    _handedOver += _body.size();
    // The body is emptied before the receiver runs. libcurl gives -1 for an unknown length, which
    // becomes 0.
    attempt(u"a piece of an answer"_s, [&] { _request.received(std::exchange(_body, {}), std::max<qint64>(0, total)); });
}

// act() calls this before it looks for finished transfers, so the last piece arrives ahead of the
// reply.
void Transfer::reportProgress()
{
    if (isUnderWay())
        handOverBody();
    // Asked again, because the receiver of the piece may have cancelled the transfer.
    if (isUnderWay())
        attempt(u"the progress of a request"_s, [&] { _progressed(_progress); });
}

} // namespace rillex
