/*
 * Answers HTTP requests on the loopback address with what a test's handler returns, and records
 * them. One thread accepts connections and each connection gets a thread that parses a request,
 * stores it, calls the handler and writes the answer, until either side ends it. The stored
 * requests are shared with the test's thread under a mutex. The handler runs on the connection
 * threads, perhaps on several at once, so whatever it uses must allow that and must outlive the
 * server.
 */
#pragma once

#include <QByteArray>
#include <QList>
#include <QString>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>

// An HTTP server on this machine, for the time of a test. It answers from threads of its own and keeps what it was asked.
//
//     LocalServer server([](const LocalServer::Request&) { return LocalServer::ok("{}"); });
//     sendRequest({ .address = server.address() + u"getDevices.php"_s }, ...);
class LocalServer {
public:
    struct Request {
        QByteArray method;
        QByteArray target; // path and query
        // Starts with the request line and ends with the blank line, since next() cuts off the
        // whole head in one piece.
        QByteArray headers;
        QByteArray body;
    };
    // KeepOpen waits for the next request, Close ends the connection, and StaySilent drops
    // whatever else the client sends without answering. With empty bytes StaySilent gives a
    // request that never gets an answer.
    enum class Then { KeepOpen, Close, StaySilent };
    struct Answer {
        QByteArray bytes;
        Then then = Then::KeepOpen;
    };
    using Handler = std::function<Answer(const Request&)>;

    // What a connection is read from and written to: the bare socket, or something around it.
    struct Stream {
        // The stream borrows the socket and must not close it, because the server's destructor
        // does.
        explicit Stream(int socket) : socket(socket) {}
        virtual ~Stream() = default;
        virtual long read(char* data, size_t size) { return ::recv(socket, data, size, 0); }
        // MSG_NOSIGNAL turns writing to a client that has gone into an error; otherwise SIGPIPE
        // would end the test program.
        virtual void write(const QByteArray& data) { ::send(socket, data.constData(), size_t(data.size()), MSG_NOSIGNAL); }
        int socket;
    };
    using Opener = std::function<std::unique_ptr<Stream>(int socket)>;

    static Answer ok(const QByteArray& body) { return answer("200 OK", body); }
    static Answer answer(const QByteArray& status, const QByteArray& body, const QByteArray& headers = {})
    {
        return { "HTTP/1.1 " + status + "\r\n" + headers + "Content-Length: " + QByteArray::number(body.size()) + "\r\n\r\n" + body };
    }

    explicit LocalServer(Handler handler, Opener opener = std::make_unique<Stream, int>)
        : _handler(std::move(handler)), _opener(std::move(opener)), _listener(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0))
    {
        // The port stays 0, so the system picks a free one, and getsockname() writes it back into
        // this structure.
        sockaddr_in place {};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof place;
        ::bind(_listener, reinterpret_cast<sockaddr*>(&place), size);
        ::getsockname(_listener, reinterpret_cast<sockaddr*>(&place), &size);
        ::listen(_listener, 64);
        _port = ntohs(place.sin_port);
        // Started last, when the socket listens and all members exist, because the thread uses
        // them at once.
        _acceptor = std::thread([this] { accept(); });
    }

    ~LocalServer()
    {
        ::shutdown(_listener, SHUT_RDWR);
        // The shutdown above wakes the blocked accept(). Once this thread is joined, nothing adds
        // sockets or connections, so the loops below need no lock.
        _acceptor.join();
        ::close(_listener);
        // Shutting down first ends the blocking reads so that the threads can be joined. Closing
        // waits until after that, or a socket number could be given out again while a thread still
        // used it.
        for (const int socket : std::as_const(_sockets))
            ::shutdown(socket, SHUT_RDWR);
        for (std::thread& connection : _connections)
            connection.join();
        for (const int socket : std::as_const(_sockets))
            ::close(socket);
    }

    int port() const { return _port; }
    QString address() const { return QStringLiteral("http://127.0.0.1:%1/").arg(_port); }
    // A connection that stays open may carry several requests, so this can be less than the number
    // of requests.
    int connections() const { return _accepted; }
    QList<Request> requests() const
    {
        const std::lock_guard lock(_mutex);
        return _requests;
    }

private:
    void accept()
    {
        for (int socket = ::accept(_listener, nullptr, nullptr); socket >= 0; socket = ::accept(_listener, nullptr, nullptr)) {
            ++_accepted;
            _sockets.append(socket);
            _connections.emplace_back([this, socket] { serve(socket); });
        }
    }

    void serve(int socket)
    {
        const std::unique_ptr<Stream> stream = _opener(socket);
        QByteArray unread;
        while (const auto request = next(*stream, unread)) {
            {
                // Stored before the handler runs, so a client that has its answer will find its
                // request in requests().
                const std::lock_guard lock(_mutex);
                _requests.append(*request);
            }
            const Answer answer = _handler(*request);
            if (!answer.bytes.isEmpty())
                stream->write(answer.bytes);
            if (answer.then == Then::Close)
                break;
            char dropped;
            while (answer.then == Then::StaySilent && stream->read(&dropped, 1) > 0) {}
        }
        ::shutdown(socket, SHUT_RDWR);
    }

    // Takes one request off the stream, or nothing when the stream ends first. Bytes read beyond
    // it stay in unread for the next call.
    static std::optional<Request> next(Stream& stream, QByteArray& unread)
    {
        const auto readMore = [&] {
            char data[16384];
            const long size = stream.read(data, sizeof data);
            if (size > 0)
                unread.append(data, size);
            return size > 0;
        };
        while (!unread.contains("\r\n\r\n")) {
            if (!readMore())
                return std::nullopt;
        }
        Request request;
        const qsizetype end = unread.indexOf("\r\n\r\n") + 4;
        request.headers = unread.first(end);
        const QList<QByteArray> words = request.headers.first(request.headers.indexOf('\r')).split(' ');
        request.method = words.value(0);
        request.target = words.value(1);
        const qsizetype length = request.headers.toLower().indexOf("content-length: ");
        // Skips the 16 characters of the header's name, colon and space, and reads up to the
        // line's end. Without the header the body counts as empty.
        const qsizetype size = length < 0 ? 0 : request.headers.mid(length + 16, request.headers.indexOf('\r', length) - length - 16).toLongLong();
        while (unread.size() < end + size) {
            if (!readMore())
                return std::nullopt;
        }
        request.body = unread.mid(end, size);
        // With a head of 60 bytes and a body of 5, the 65 bytes go and a following request moves
        // to the front.
        unread.remove(0, end + size);
        return request;
    }

    Handler _handler;
    Opener _opener;
    int _listener;
    int _port = 0;
    std::atomic<int> _accepted = 0;
    std::thread _acceptor;
    QList<int> _sockets;
    std::vector<std::thread> _connections;
    mutable std::mutex _mutex;
    QList<Request> _requests;
};
