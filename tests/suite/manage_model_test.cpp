/*
 * Checks the ManageModel: the user, the names of documents, the file types of the applications,
 * requests for contacts and notes, lists loaded from the server, and the encryption of the
 * password. The tests share the one instance, so fields that others depend on are cleared or put
 * back at the end of a test. Those that need a server start a LocalServer, point the model's
 * address at it, and call HeadlessStage::settle() so that the replies are in before anything is
 * compared.
 */
#include "listener.h"
#include "local_server.h"
#include "printers.h"
#include "runtime/time/clock.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/share_constants.h"
#include "suite/model/manage_model.h"

#include <gtest/gtest.h>

#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/rsa.h>

using namespace rillex;
using namespace rillex::suite;

namespace {

TEST(ManageModel, KeepsAUserUntilHeIsCleared)
{
    ManageModel& model = ManageModel::instance();
    model.setStrUserId(u"42"_s);
    // An empty id doesn't replace the one that is known; it takes clearUser() to remove it.
    model.setStrUserId({});
    EXPECT_EQ(model.strUserId(), u"42"_s);
    model.strUserName = u"Asha"_s;
    model.strSessionId = u"s"_s;
    model.clearUser();
    EXPECT_EQ(model.strUserId() + model.strUserName + model.strSessionId, u""_s);
    // There is to be a single instance, so making another throws.
    EXPECT_THROW(make<ManageModel>(nullptr), Error);
}

TEST(ManageModel, NamesTheDocumentAndWhereItCameFrom)
{
    ManageModel& model = ManageModel::instance();
    // The text "null" counts as no id, so the two joined give the name alone. That is cut at its
    // first dot: "Plan.v2.pptl" becomes "Plan".
    model.setStrDocId(u"null"_s);
    model.setStrDocName(u"Plan.v2.pptl"_s);
    EXPECT_EQ(model.strDocId() + model.strDocName(), u"Plan"_s);
    // The name used as long as none has been set.
    EXPECT_EQ(model.strExternalServiceName(), u"external service"_s);
    model.addToChatHistory(u"k"_s, u"Asha"_s, u"hello"_s);
    model.addToChatHistory(u"k"_s, u"Ben"_s, u"hi"_s);
    EXPECT_EQ(model.arrChatHistory.value(u"k"_s), u"Asha: hello\nBen: hi"_s);
    model.clear();
    EXPECT_TRUE(model.arrChatHistory.isEmpty() && model.strDocName().isEmpty());
}

TEST(ManageModel, KnowsTheFilesOfEachApplication)
{
    ManageModel& model = ManageModel::instance();
    model.appStaticURL = u"https://files/"_s;
    model.arrPresentationImportTypes = { u"*.ppt"_s, u"*.pptx"_s };
    model.arrSpreadSheetImportTypes = { u"*.xls"_s };
    // Writes each filter on a line of its own as description|patterns, so that a whole list can be
    // compared as one text.
    const auto filters = [&model] {
        QStringList all;
        for (const FileFilter& filter : model.getSupportedImports())
            all += filter.description + u'|' + filter.patterns;
        return all.join(u'\n');
    };
    // The first case, without a type, gathers the types of the applications; Documents stays
    // empty, as no list is set for it here. imports has two kinds of nothing: an empty text for
    // story, and no value at all for jq.
    const struct {
        QString type;
        QString extension;
        QString path;
        std::optional<QString> imports;
        QString filters;
    } cases[] {
        { u""_s, u""_s, u"https://files/flex/dashboard"_s, u"*.ppt,*.pptx,*.xls,"_s,
            u"All office documents|*.ppt;*.pptx;*.xls;\nDocuments ()|\nPresentations (*.ppt,*.pptx)|*.ppt;*.pptx\nSpreadsheets (*.xls)|*.xls"_s },
        { u"ppt"_s, u"pptl"_s, u"https://files/flex/presentation"_s, u"*.ppt,*.pptx"_s, u"Presentations (*.ppt,*.pptx)|*.ppt;*.pptx"_s },
        { u"proto"_s, u"proto"_s, u"https://files/flex/nivramockup"_s, u"*.bmml,*.nmp"_s, u"Prototypes (*.bmml,*.nmp)|*.bmml;*.nmp"_s },
        { u"tavro"_s, u"tavro"_s, u"https://files/flex/tavro"_s, u"*.pptx"_s, u"Tavro (*.pptx)|*.pptx"_s },
        { u"story"_s, u"story"_s, u"https://files/"_s, u""_s, u""_s },
        { u"jq"_s, u"jq"_s, u"https://files/"_s, std::nullopt, u""_s },
    };
    for (const auto& each : cases) {
        model.strAppType = each.type;
        EXPECT_EQ(model.appFileExtension(), each.extension);
        EXPECT_EQ(model.getAppPath(), each.path);
        EXPECT_EQ(model.getSupportedImportTypes(), each.imports);
        EXPECT_EQ(filters(), each.filters);
    }
    model.strAppType.clear();
    model.appVersionType = u"air"_s;
    // The installed build has no path on the server, even with a static address set.
    EXPECT_EQ(model.getAppPath(), u""_s);
    model.appVersionType.clear();
}

TEST(ManageModel, AsksForPeopleAndTellsAlsoWhenThatFails)
{
    // Answers by the start of the target, since a changing value follows after "v=". Whatever
    // isn't one of the two lists gets a bare status.
    LocalServer server([](const LocalServer::Request& request) {
        if (request.target.startsWith("/getMyContactsX.do?v="))
            return LocalServer::ok("<r><contact-list name='a'/><other/><contact-list/></r>");
        if (request.target.startsWith("/getUserPendingNotesX.do?v="))
            return LocalServer::ok(
                "<r><comments count='3'><user><docid> 7 </docid><docid>8</docid></user><user><docid>7</docid></user></comments></r>");
        return LocalServer::ok("<r status='1'/>");
    });
    ManageModel& model = ManageModel::instance();
    const auto listener = make<Listener>();
    for (const QString& type : { ShareConstants::EVENT_CONTACTS_LOADED, JWEventConstants::EVENT_USER_NOTES_LOADED,
             ShareConstants::EVENT_ADD_CONTACTS_COMPLETE, ShareConstants::EVENT_DELETE_CONTACTS_COMPLETE })
        model.addEventListener(type, { listener.get(), &Listener::heard });

    EXPECT_EQ(model.getUserPendingNotesDetails(u"comments"_s), 0);
    model.appBaseURL = server.address();
    model.getUserPendingNotes();
    EXPECT_TRUE(HeadlessStage::settle());
    // Without a document, the count stated in the reply is given: 3.
    EXPECT_EQ(model.getUserPendingNotesDetails(u"comments"_s), 3);
    // With one, the users whose docid matches are counted. 7 occurs twice, once with spaces around
    // it, so the result is 2.
    EXPECT_EQ(model.getUserPendingNotesDetails(u"comments"_s, u"7"_s), 2);
    EXPECT_EQ(model.getUserPendingNotesDetails(u"reviews"_s), 0);

    model.getAllContacts();
    EXPECT_TRUE(HeadlessStage::settle());
    // The element called other is no contact list and isn't kept.
    EXPECT_EQ(model.xmlContacts.size(), 2);
    // Nobody listens at this address, so the load fails. The contacts stay as they were, and the
    // event is sent all the same, so that nobody waits for it in vain.
    model.appBaseURL = u"http://127.0.0.1:1/"_s;
    model.getAllContacts();
    EXPECT_TRUE(HeadlessStage::settle());
    EXPECT_EQ(model.xmlContacts.size(), 2);

    // Holds the clock still, because the time is part of the bodies compared below.
    Clock::stand(QDateTime::fromMSecsSinceEpoch(1710398400123));
    model.appBaseURL = server.address();
    model.setStrDocId(u"d1"_s);
    model.addShareContact(u"a@b.co"_s);
    // Waits before the next request, so that the server gets the two in this order.
    EXPECT_TRUE(HeadlessStage::settle());
    model.deleteContacts({ u"a@b.co"_s, u"c@d.org"_s });
    EXPECT_TRUE(HeadlessStage::settle());
    Clock::reset();
    const auto requests = server.requests();
    // Requests 0 and 1 were the notes and the contacts; the failed one never came here. In the
    // body %5B0%5D is [0] and %40 is @.
    EXPECT_EQ(requests.at(2).target + ' ' + requests.at(2).body,
        "/addDocSharedUsersX.do docId=d1&email%5B0%5D=a%40b.co&read%5B0%5D=true&edit%5B0%5D=true&clone%5B0%5D=true&timeStamp=1710398400123");
    EXPECT_EQ(requests.at(3).target + ' ' + requests.at(3).body,
        "/deleteDocSharedUsersX.do docId=d1&emailIds=a%40b.co&emailIds=c%40d.org&timeStamp=1710398400123");
    // contactsLoaded stands here twice, for the load that worked and the one that failed.
    EXPECT_EQ(listener->types,
        (QStringList { u"userNotesLoaded"_s, u"contactsLoaded"_s, u"contactsLoaded"_s, u"addContactsComplete"_s, u"deleteContactsComplete"_s }));
    model.clear();
}

TEST(ManageModel, LoadsItsListsAndKeepsThemWhenALoadFails)
{
    // Sends the target back in the reply, so the list itself tells where it was loaded from.
    LocalServer server([](const LocalServer::Request& request) { return LocalServer::ok("<list from='" + request.target + "'/>"); });
    ManageModel& model = ManageModel::instance();
    const auto listener = make<Listener>();
    model.addEventListener(u"shortcutsLoaded"_s, { listener.get(), &Listener::heard });
    // Kept to be put back at the end, as the other tests read the same instance.
    const QString formerType = std::exchange(model.strAppType, u"tavro"_s);
    const QString formerBuild = model.appVersionType;
    model.appStaticURL = server.address();
    for (const QString& build : { u"web"_s, u"air"_s }) { // the installed one brings no lists along
        model.appVersionType = build;
        model.getProgressTips();
        model.getShortcuts();
        model.getActivities();
        EXPECT_TRUE(HeadlessStage::settle());
        EXPECT_EQ(model.xmlProgressTips.attribute(u"from"_s), u"/flex/tavro/assets/xml/progresstips.xml"_s);
        EXPECT_EQ(model.xmlShortcuts.attribute(u"from"_s), u"/flex/tavro/assets/xml/shortcuts.xml"_s);
        EXPECT_EQ(model.xmlActivities.attribute(u"from"_s), u"/flex/tavro/assets/xml/activities.xml"_s);
        // One event after either round: the second loads nothing, and unlike the contacts it
        // doesn't tell of it. The addresses above would read the same after a new load, so this
        // count is what shows the difference.
        EXPECT_EQ(listener->types.size(), 1);
    }
    model.strAppType = formerType;
    model.appVersionType = formerBuild;
    model.appStaticURL.clear();
}

TEST(ManageModel, EncryptsThePasswordForTheServerOnly)
{
    // 1024 bits make a modulus of 128 bytes, which is also the size of an encrypted block.
    EVP_PKEY* key = EVP_RSA_gen(1024);
    // Gives a number of the key as hexadecimal text. OpenSSL allocates both the number and the
    // digits, so they are freed here once the text has been copied.
    const auto hexadecimal = [key](const char* name) {
        BIGNUM* number = nullptr;
        EVP_PKEY_get_bn_param(key, name, &number);
        char* digits = BN_bn2hex(number);
        const QString text = QString::fromLatin1(digits);
        OPENSSL_free(digits);
        BN_free(number);
        return text;
    };
    const QString modulus = hexadecimal(OSSL_PKEY_PARAM_RSA_N);
    const QString exponent = hexadecimal(OSSL_PKEY_PARAM_RSA_E);

    Clock::stand(QDateTime::fromMSecsSinceEpoch(1710398400123));
    // In UTF-8 this is 203 bytes, as the ä takes two. Padding needs at least 11 of the 128 bytes
    // in a block, which leaves 117, so the text has to be split.
    const QString password = u"pä"_s + QString(200, u'x'); // longer than a block
    const auto encrypted = ManageModel::encPass(u"n1"_s, password, u"Asha"_s, modulus, exponent);
    Clock::reset();
    ASSERT_TRUE(encrypted);
    EXPECT_EQ(*encrypted, encrypted->toLower());

    const QByteArray blocks = QByteArray::fromHex(encrypted->toLatin1());
    QByteArray text;
    EVP_PKEY_CTX* context = EVP_PKEY_CTX_new(key, nullptr);
    EVP_PKEY_decrypt_init(context);
    EVP_PKEY_CTX_set_rsa_padding(context, RSA_PKCS1_PADDING);
    // Decrypts block by block and joins the pieces, which is how the server has to read it.
    for (qsizetype start = 0; start < blocks.size(); start += 128) {
        unsigned char block[128];
        // Goes in as the room there is and comes out as the length of the piece, so it has to be
        // set anew for each block.
        size_t size = sizeof block;
        ASSERT_EQ(EVP_PKEY_decrypt(context, block, &size, reinterpret_cast<const unsigned char*>(blocks.constData()) + start, 128), 1);
        text.append(reinterpret_cast<char*>(block), qsizetype(size));
    }
    EVP_PKEY_CTX_free(context);
    EVP_PKEY_free(key);
    // The order is fixed: a value from the server, the password, the time and the user's name,
    // with line breaks between them. The empty lines belong to it.
    EXPECT_EQ(QString::fromUtf8(text), u"n1\n"_s + password + u"\n\n\n1710398400123\n\nAsha"_s);

    // With keys like these there must be no result instead of a text that isn't protected. Among
    // them are numbers that are empty, zero or not hexadecimal, the exponent 1, which would change
    // nothing, the even 4, which can't belong to an RSA key, and the modulus ff, whose single byte
    // has no room for the padding.
    const std::pair<QString, QString> noKeys[] { { u""_s, u""_s }, { modulus, u""_s }, { u""_s, exponent }, { u"xyz"_s, exponent },
        { u"0"_s, exponent }, { modulus, u"0"_s }, { modulus, u"1"_s }, { modulus, u"4"_s }, { u"ff"_s, u"3"_s } };
    for (const auto& [n, e] : noKeys)
        EXPECT_FALSE(ManageModel::encPass(u"n1"_s, u"secret"_s, u"Asha"_s, n, e)) << n.toStdString() << ' ' << e.toStdString();
}

} // namespace
