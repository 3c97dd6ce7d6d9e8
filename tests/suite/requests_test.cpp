/*
 * Checks how server replies become records with a result, a type and a message. The fixture turns
 * a logged line into a failure; its send() and load() listen for the result event, start a
 * request, let the event loop settle and return the one record that was reported. Requests go
 * mostly to a local server whose lambda picks the reply by target, so that one server can give
 * good, broken, slow and failing answers.
 */
#include "listener.h"
#include "local_server.h"
#include "printers.h"
#include "runtime/object/log.h"
#include "runtime/xml/xml.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/requests/data_controller.h"
#include "suite/requests/validate_response.h"
#include "suite/requests/xml_loader.h"

#include <gtest/gtest.h>

#include <QTemporaryFile>

using namespace rillex;
using namespace rillex::suite;

namespace {

struct SuiteRequests : testing::Test {
    SuiteRequests()
    {
        setLogSink([](const QString& line) { ADD_FAILURE() << "logged: " << line.toStdString(); });
    }
    ~SuiteRequests() override { setLogSink(nullptr); }

    // What a controller answers to one request.
    Value send(DataController& controller, const QString& url, const Form& variables = {}, const QString& resultType = {})
    {
        // A new listener starts with an empty list, though tests reuse a controller for several
        // requests. It is registered before send(), or an answer given at once would be missed.
        const auto listener = make<Listener>();
        controller.addEventListener(JWEventConstants::EVENT_REQ_RESULT, { listener.get(), &Listener::heard });
        controller.send(url, variables, resultType);
        EXPECT_TRUE(HeadlessStage::settle());
        EXPECT_EQ(listener->data.size(), 1);
        return listener->data.value(0);
    }
    Value load(XMLLoader& loader, const QString& url)
    {
        const auto listener = make<Listener>();
        loader.addEventListener(JWEventConstants::EVENT_XML_LOAD_COMPLETE, { listener.get(), &Listener::heard });
        loader.loadXML(url);
        EXPECT_TRUE(HeadlessStage::settle());
        EXPECT_EQ(listener->data.size(), 1);
        return listener->data.value(0);
    }
};

TEST_F(SuiteRequests, JudgeRepliesByTheirStatus)
{
    // Status 1 and 2 are faults, and their code picks the type; IGN028 and a missing code both
    // give serverFailure. Status 0, 3 or none is a success, and its message is dropped: status 3
    // with msg "hm" yields an empty one.
    const struct {
        QString reply;
        QString result;
        QString type;
        QString message;
    } cases[] {
        { u"<r status=\"0\"/>"_s, u"Success"_s, u""_s, u""_s },
        { u"<r/>"_s, u"Success"_s, u""_s, u""_s },
        { u"<r status=\"3\" msg=\"hm\"/>"_s, u"Success"_s, u""_s, u""_s },
        { u"<r status=\"1\" code=\"IGN020\" msg=\"elsewhere\"/>"_s, u"Fault"_s, u"duplicateLogin"_s, u"elsewhere"_s },
        { u"<r status=\"1\" code=\"IGN019\"/>"_s, u"Fault"_s, u"sessionTimeOut"_s, u""_s },
        { u"<r status=\"1\" code=\"IGN028\" msg=\"no\"/>"_s, u"Fault"_s, u"serverFailure"_s, u"no"_s },
        { u"<r status=\"1\"/>"_s, u"Fault"_s, u"serverFailure"_s, u""_s },
        { u"<r status=\"2\" code=\"ISD004\"/>"_s, u"Fault"_s, u"constraintViolation"_s, u""_s },
        { u""_s, u"Success"_s, u""_s, u""_s },
        { u"done"_s, u"Success"_s, u""_s, u""_s },
    };
    for (const auto& each : cases) {
        const Ref<Record> judged = ValidateResponse::isResponseStatusOK(each.reply);
        EXPECT_EQ((*judged)[u"result"_s].toText(), each.result) << each.reply.toStdString();
        EXPECT_EQ((*judged)[u"type"_s].toText(), each.type) << each.reply.toStdString();
        EXPECT_EQ((*judged)[u"message"_s].toText(), each.message) << each.reply.toStdString();
        EXPECT_TRUE((*judged)[u"xmlResult"_s].toXml()) << each.reply.toStdString();
    }

    // XML that can't be parsed is a fault without an xmlResult, unlike the plain text "done"
    // above, so a reader has to look at the result before taking xmlResult.
    const Ref<Record> broken = ValidateResponse::isResponseStatusOK(u"<r><a></r>"_s);
    EXPECT_EQ((*broken)[u"type"_s].toText(), u"serverFailure"_s);
    EXPECT_FALSE((*broken)[u"message"_s].toText().isEmpty());
    EXPECT_FALSE(broken->has(u"xmlResult"_s));

    // Servers indent what they write.
    EXPECT_EQ((*ValidateResponse::isResponseStatusOK(u"<r>\n  <authKey>\n    a b\n  </authKey>\n</r>"_s))[u"xmlResult"_s]
                  .toXml()
                  .child(u"authKey"_s)
                  .text(),
        u"a b"_s);
}

TEST_F(SuiteRequests, ArePostedAndAnsweredOnce)
{
    // The 503 reply carries a body that would be judged a success by itself, so the fault expected
    // for it further down can only come from the HTTP status.
    LocalServer server([](const LocalServer::Request& request) {
        return request.target == "/down.do" ? LocalServer::answer("503 Service Unavailable", "<r/>") : LocalServer::ok("<r status=\"1\"/>");
    });
    const auto controller = make<DataController>();
    EXPECT_EQ(send(*controller, server.address() + u"renameX.do?v=1"_s, { { u"docId"_s, u"a b"_s } })[u"type"_s].toText(), u"serverFailure"_s);
    // The query stays in the target, the form goes into the body, and a space in it is written as
    // %20, not as a plus sign.
    EXPECT_EQ(server.requests().at(0).method + ' ' + server.requests().at(0).target + ' ' + server.requests().at(0).body,
        "POST /renameX.do?v=1 docId=a%20b");

    // The latest result type holds on.
    EXPECT_EQ(send(*controller, server.address(), {}, DataController::STR_RESULT_STRING)[u"strResult"_s].toText(), u"<r status=\"1\"/>"_s);
    // This call names no result type, yet its reply, which as XML would be a fault for status 1,
    // counts as a success: the string type from the call before still applies.
    EXPECT_EQ(send(*controller, server.address())[u"result"_s].toText(), u"Success"_s);

    for (const QString& unreachable : { server.address() + u"down.do"_s, u"http://127.0.0.1:1/"_s, u"http://192.0.2.1/"_s }) {
        const Value fault = send(*controller, unreachable);
        EXPECT_EQ(fault[u"result"_s].toText(), u"Fault"_s);
        EXPECT_EQ(fault[u"type"_s].toText(), u"Please check your internet connection"_s);
        EXPECT_FALSE(fault[u"message"_s].toText().isEmpty());
    }
}

TEST_F(SuiteRequests, LoadXmlFiles)
{
    LocalServer server([](const LocalServer::Request& request) {
        if (request.target == "/slow.xml")
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
        return LocalServer::ok(request.target == "/bad.xml" ? "<a>" : "<a name=\"" + request.target + "\"> <b/> </a>");
    });
    const auto loader = make<XMLLoader>();
    loader->type = u"config"_s;
    Value answer = load(*loader, server.address() + u"good.xml"_s);
    EXPECT_EQ(answer[u"result"_s].toText() + answer[u"type"_s].toText(), u"Successconfig"_s);
    EXPECT_EQ(answer[u"xmlData"_s].toXml().childCount(), 1);
    // With blanks kept, the element has three children: a space, b and another space.
    loader->isIgnoreWhiteSpace = false;
    EXPECT_EQ(load(*loader, server.address() + u"good.xml"_s)[u"xmlData"_s].toXml().childCount(), 3);
    answer = load(*loader, server.address() + u"bad.xml"_s);
    EXPECT_EQ(answer[u"result"_s].toText() + answer[u"type"_s].toText(), u"Faultconfig"_s);

    // The slow answer is still on its way when the second load starts. load() expects exactly one
    // event after everything has settled, so the first load must not report at all.
    loader->loadXML(server.address() + u"slow.xml"_s);
    EXPECT_EQ(load(*loader, server.address() + u"later.xml"_s)[u"xmlData"_s].toXml().attribute(u"name"_s), u"/later.xml"_s);
}

TEST_F(SuiteRequests, ReadNoFilesButTheApplicationsOwn)
{
    // The file holds well-formed XML and is flushed, so that a fault can't stem from its content.
    QTemporaryFile secret;
    ASSERT_TRUE(secret.open());
    secret.write("<secret/>");
    secret.flush();
    for (const QString& name : { secret.fileName(), u"file://"_s + secret.fileName(), u"../../../../../.."_s + secret.fileName() }) {
        EXPECT_EQ(load(*make<XMLLoader>(), name)[u"result"_s].toText(), u"Fault"_s) << name.toStdString();
        EXPECT_EQ(send(*make<DataController>(), name)[u"result"_s].toText(), u"Fault"_s) << name.toStdString();
    }
    // A leading slash alone is no reason for refusal: here it leads to the application's own
    // files.
    EXPECT_EQ(load(*make<XMLLoader>(), u"/artwork/library.xml"_s)[u"result"_s].toText(), u"Success"_s);
}

} // namespace
