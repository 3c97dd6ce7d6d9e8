#include "local_server.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/net/http.h"
#include "runtime/object/log.h"

#include <gtest/gtest.h>

#include <QCoreApplication>

using namespace rillex;

namespace {

// Keeps what it is told, and fails the test when anything is logged: addresses carry passwords.
struct Http : testing::Test {
    struct Asker : Object {
        void answered(const HttpReply& reply) { replies.append(reply); }
        void progressed(const HttpProgress& now) { progress.append(now); }
        QList<HttpReply> replies;
        QList<HttpProgress> progress;
    };

    Http()
    {
        setLogSink([](const QString& line) { ADD_FAILURE() << "logged: " << line.toStdString(); });
    }
    ~Http() override { setLogSink(nullptr); }

    Ref<HttpTransfer> send(const HttpRequest& request)
    {
        return sendRequest(request, { asker.get(), &Asker::answered }, { asker.get(), &Asker::progressed });
    }

    HttpReply ask(const HttpRequest& request)
    {
        asker->replies.clear();
        send(request);
        EXPECT_TRUE(asker->replies.isEmpty()) << "it must not report inside the call";
        EXPECT_TRUE(HeadlessStage::settle());
        EXPECT_EQ(asker->replies.size(), 1);
        return asker->replies.value(0);
    }

    Ref<Asker> asker = make<Asker>();
};

TEST_F(Http, CarriesVariablesInTheirOrder)
{
    LocalServer server([](const LocalServer::Request&) { return LocalServer::ok(QByteArray("\0\xff{}", 4)); });
    Form form { { u"user name"_s, u"a&b=c+d/é"_s }, { u"isCommunity"_s, false }, { u"v"_s, 1710398400123.0 } };
    form.set(u"isCommunity"_s, true);
    const QByteArray encoded = "user%20name=a%26b%3Dc%2Bd%2F%C3%A9&isCommunity=true&v=1710398400123";

    const HttpReply reply = ask({ .address = server.address() + u"my files/get.php?a=%2F"_s, .variables = form });
    EXPECT_EQ(reply.status, 200);
    EXPECT_EQ(reply.body, QByteArray("\0\xff{}", 4));
    ask({ .address = server.address() + u"post.do?v=1"_s, .variables = form, .method = HttpMethod::Post });
    ask({ .address = server.address() + u"post.do"_s, .method = HttpMethod::Post });

    const auto requests = server.requests();
    EXPECT_EQ(requests.at(0).method + ' ' + requests.at(0).target, "GET /my%20files/get.php?a=%2F&" + encoded);
    EXPECT_EQ(requests.at(1).method + ' ' + requests.at(1).target, "POST /post.do?v=1");
    EXPECT_EQ(requests.at(1).body, encoded);
    EXPECT_TRUE(requests.at(1).headers.contains("Content-Type: application/x-www-form-urlencoded\r\n"));
    EXPECT_EQ(requests.at(2).method + requests.at(2).body, "POST");
}

TEST_F(Http, UploadsFilesAndTellsHowFarItIs)
{
    LocalServer server([](const LocalServer::Request&) { return LocalServer::ok(QByteArray(3'000'000, 'r')); });
    const QByteArray content = QByteArray(2'000'000, 'x') + QByteArray("\0\r\n--", 5);
    const HttpReply reply
        = ask({ .address = server.address(), .variables { { u"docType"_s, u"ppt"_s } }, .files { { u"theFile"_s, u"été.pptx"_s, content } } });
    EXPECT_EQ(reply.body.size(), 3'000'000);

    const auto request = server.requests().value(0);
    EXPECT_TRUE(request.headers.contains("Content-Type: multipart/form-data; boundary="));
    EXPECT_LT(request.body.indexOf("name=\"docType\"\r\n\r\nppt\r\n"), request.body.indexOf("name=\"theFile\"; filename=\"été.pptx\"\r\n"));
    EXPECT_TRUE(request.body.contains("\r\n\r\n" + content + "\r\n--"));

    ASSERT_GT(asker->progress.size(), 3);
    const HttpProgress last = asker->progress.constLast();
    EXPECT_EQ(last, (HttpProgress { request.body.size(), request.body.size(), 3'000'000, 3'000'000 }));
    EXPECT_TRUE(std::any_of(asker->progress.cbegin(), asker->progress.cend(), [](const auto& now) { return now.sent > 0 && now.sent < now.toSend; }));
    EXPECT_TRUE(
        std::any_of(asker->progress.cbegin(), asker->progress.cend(), [](const auto& now) { return now.sent == now.toSend && now.received == 0; }));
}

TEST_F(Http, TellsAReplyFromAFault)
{
    LocalServer server([](const LocalServer::Request& request) -> LocalServer::Answer {
        if (request.target == "/silent")
            return { "", LocalServer::Then::StaySilent };
        if (request.target == "/stops")
            return { "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n{\"status\"", LocalServer::Then::StaySilent };
        if (request.target == "/breaks")
            return { "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n{\"status\"", LocalServer::Then::Close };
        if (request.target == "/leaves")
            return { "", LocalServer::Then::Close };
        if (request.target == "/large")
            return LocalServer::ok(QByteArray(1001, 'x'));
        return LocalServer::answer("500 Internal Server Error", "sorry");
    });
    int deadPort;
    {
        const LocalServer gone([](const auto&) { return LocalServer::ok(""); });
        deadPort = gone.port();
    }

    const HttpReply error = ask({ .address = server.address() });
    EXPECT_FALSE(error.isFault());
    EXPECT_EQ(error.status, 500);
    EXPECT_EQ(error.text(), u"sorry"_s);

    const QString faults[] = { server.address() + u"silent"_s, server.address() + u"stops"_s, server.address() + u"breaks"_s,
        server.address() + u"leaves"_s, server.address() + u"large"_s, u"http://127.0.0.1:%1/"_s.arg(deadPort), u"http://192.0.2.1/"_s,
        u"http://127.0.0.1.example.com/"_s, u"file:///etc/hostname"_s, u"getDevices.php"_s, u""_s };
    QList<Ref<Asker>> askers;
    for (const QString& address : faults) {
        askers.append(make<Asker>());
        sendRequest(
            { .address = address, .connectSeconds = 1, .idleSeconds = 1, .largestReply = 1000 }, { askers.constLast().get(), &Asker::answered });
    }
    EXPECT_TRUE(HeadlessStage::settle(30000));
    for (qsizetype index = 0; index < askers.size(); ++index) {
        const QList<HttpReply>& replies = askers.at(index)->replies;
        ASSERT_EQ(replies.size(), 1) << faults[index].toStdString();
        EXPECT_TRUE(replies.constFirst().isFault()) << faults[index].toStdString();
        EXPECT_TRUE(replies.constFirst().status == 0 && replies.constFirst().body.isEmpty()) << faults[index].toStdString();
    }
}

TEST_F(Http, NeverSendsACommandTwice)
{
    // The second request comes over the connection that the first one left open, unless it takes a fresh one. The server
    // reads it and closes: whether it has switched the motor, nobody knows.
    for (const Effect effect : { Effect::Changes, Effect::Reads }) {
        LocalServer server([](const LocalServer::Request& request) {
            return request.target == "/first" ? LocalServer::ok("") : LocalServer::Answer { "", LocalServer::Then::Close };
        });
        EXPECT_FALSE(ask({ .address = server.address() + u"first"_s, .effect = Effect::Reads }).isFault());
        EXPECT_TRUE(ask({ .address = server.address() + u"pushDeviceCommand.php"_s, .effect = effect }).isFault());
        const int sent = int(server.requests().size()) - 1;
        if (effect == Effect::Changes)
            EXPECT_EQ(sent, 1);
        else
            EXPECT_GT(sent, 1) << "if reading is not repeated either, this test proves nothing";
    }
}

TEST_F(Http, SharesConnectionsAmongManyRequests)
{
    std::atomic<int> atOnce = 0;
    std::atomic<int> most = 0;
    LocalServer server([&](const LocalServer::Request&) {
        most = std::max(most.load(), ++atOnce);
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        --atOnce;
        return LocalServer::ok("{}");
    });
    for (int row = 0; row < 40; ++row)
        send({ .address = server.address(), .effect = Effect::Reads });
    EXPECT_TRUE(HeadlessStage::settle());
    EXPECT_EQ(asker->replies.size(), 40);
    EXPECT_GT(most, 1);
    EXPECT_LE(most, 6);
    EXPECT_LE(server.connections(), 6);
}

TEST_F(Http, LeavesAConnectionThatHasRestedForLong)
{
    LocalServer server([](const LocalServer::Request&) { return LocalServer::ok("{}"); });
    HttpRequest request { .address = server.address(), .effect = Effect::Reads };
    ask(request);
    ask(request);
    EXPECT_EQ(server.connections(), 1);
    std::this_thread::sleep_for(std::chrono::milliseconds(2100)); // the phone has left the house's network, and nobody told it
    request.keptSeconds = 1;
    ask(request);
    EXPECT_EQ(server.connections(), 2);
}

TEST_F(Http, TakesAnAnswerThatCameWhileTheProgramSlept)
{
    LocalServer server([](const LocalServer::Request&) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        return LocalServer::ok("{}");
    });
    constexpr int limit = 5;
    send({ .address = server.address(), .idleSeconds = limit, .longestSeconds = limit });
    while (server.requests().isEmpty() && asker->replies.isEmpty())
        QCoreApplication::processEvents();
    std::this_thread::sleep_for(std::chrono::seconds(limit + 1));
    EXPECT_TRUE(HeadlessStage::settle());
    ASSERT_EQ(asker->replies.size(), 1);
    EXPECT_EQ(asker->replies.constFirst().fault, QString());
}

TEST_F(Http, FailsOnlyWhatWaitedInVain)
{
    LocalServer server([](const LocalServer::Request& request) {
        return request.target == "/hangs" ? LocalServer::Answer { "", LocalServer::Then::StaySilent } : LocalServer::ok("{}");
    });
    for (int row = 0; row < 6; ++row)
        send({ .address = server.address() + u"hangs"_s, .effect = Effect::Reads, .idleSeconds = 1 });
    send({ .address = server.address() + u"read"_s, .effect = Effect::Reads });
    send({ .address = server.address() + u"switch"_s });
    EXPECT_TRUE(HeadlessStage::settle());
    QByteArrayList answered;
    for (const auto& request : server.requests()) {
        if (request.target != "/hangs")
            answered += request.target;
    }
    EXPECT_EQ(answered, (QByteArrayList { "/switch", "/read" })) << "what changes something waits behind no read";
    EXPECT_EQ(std::count_if(asker->replies.cbegin(), asker->replies.cend(), [](const auto& reply) { return reply.isFault(); }), 6);
    EXPECT_EQ(asker->replies.size(), 8);
}

TEST_F(Http, KeepsCookiesForThoseWhoAsk)
{
    LocalServer server([](const LocalServer::Request&) { return LocalServer::answer("200 OK", "", "Set-Cookie: session=42\r\n"); });
    for (const Cookies cookies : { Cookies::Yes, Cookies::No, Cookies::Yes })
        ask({ .address = server.address(), .cookies = cookies });
    const auto requests = server.requests();
    EXPECT_FALSE(requests.at(0).headers.contains("Cookie"));
    EXPECT_FALSE(requests.at(1).headers.contains("Cookie"));
    EXPECT_TRUE(requests.at(2).headers.contains("Cookie: session=42\r\n"));
}

TEST_F(Http, GoesWhereTheServerSendsItUnlessThatIsUnsafe)
{
    LocalServer server([](const LocalServer::Request& request) {
        const auto to
            = [](const QByteArray& status, const QByteArray& place) { return LocalServer::answer(status, "moved", "Location: " + place + "\r\n"); };
        if (request.target == "/found")
            return to("302 Found", "/there?a=1");
        if (request.target == "/kept")
            return to("307 Temporary Redirect", "there");
        if (request.target == "/out")
            return to("302 Found", "http://192.0.2.1/");
        if (request.target == "/round")
            return to("302 Found", "/round");
        return LocalServer::ok(request.method + ' ' + request.target + ' ' + request.body);
    });
    const auto post
        = [&](const QString& path) { return ask({ .address = server.address() + path, .variables { { u"n"_s, 1 } }, .method = HttpMethod::Post }); };
    EXPECT_EQ(post(u"found"_s).text(), u"GET /there?a=1 "_s);
    EXPECT_EQ(post(u"kept"_s).text(), u"POST /there n=1"_s);
    EXPECT_TRUE(post(u"out"_s).isFault());
    EXPECT_TRUE(post(u"round"_s).isFault());
}

TEST_F(Http, SaysNothingToThoseWhoLeft)
{
    LocalServer server([](const LocalServer::Request&) { return LocalServer::ok("{}"); });
    // The first answer cancels the other requests, those that run and those that wait for their turn.
    QList<Ref<HttpTransfer>> others;
    int answers = 0;
    for (int row = 0; row < 12; ++row) {
        others.append(sendRequest({ .address = server.address(), .effect = Effect::Reads }, [&](const HttpReply&) {
            ++answers;
            for (const auto& transfer : std::as_const(others))
                transfer->cancel();
        }));
    }
    EXPECT_TRUE(HeadlessStage::settle());
    EXPECT_EQ(answers, 1);

    // A screen that is gone hears nothing, but its command arrives.
    send({ .address = server.address() + u"pushDeviceCommand.php"_s });
    asker = nullptr;
    EXPECT_TRUE(HeadlessStage::settle());
    const auto requests = server.requests();
    EXPECT_TRUE(std::any_of(requests.cbegin(), requests.cend(), [](const auto& request) { return request.target == "/pushDeviceCommand.php"; }));
}

TEST(Site, IsTheServerAndNothingElseOfAnAddress)
{
    const QList<std::pair<const char*, const char*>> sameOnes = {
        { "https://suite.example.org/", "https://SUITE.example.org:443/a/b.php?c=d" },
        { "https://suite.example.org/", "https://asha:water@suite.example.org" },
        { "http://localhost:8080/", "http://127.0.0.1:34567/suite/" },
        { "http://localhost:8080/", "http://[::1]/" },
        { "", "suite.example.org" },
    };
    for (const auto& [one, other] : sameOnes)
        EXPECT_EQ(siteOf(QString::fromUtf8(one)), siteOf(QString::fromUtf8(other))) << one << " and " << other;

    QSet<QString> sites;
    const QStringList others { u""_s, u"https://suite.example.org"_s, u"https://suite.example.org:8443"_s, u"https://example.org"_s,
        u"https://localhost.example.org"_s, u"https://localhost@example.com"_s, u"http://localhost"_s };
    for (const QString& address : others)
        sites.insert(siteOf(address));
    EXPECT_EQ(sites.size(), others.size());
}

} // namespace
