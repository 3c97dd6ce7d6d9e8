#include "suite/requests/validate_login.h"

#include "runtime/object/json.h"
#include "runtime/storage/settings.h"
#include "runtime/storage/stored_record.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/command.h"
#include "suite/requests/time_stamp.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_response.h"

namespace rillex::suite {

using namespace ManageConstants;

static Ref<StoredRecord> keptLogin()
{
    return StoredRecord::open(u"JWUserData"_s, Secrecy::Sealed);
}

static bool isDesktopBuild()
{
    return ManageModel::instance().appVersionType == APP_VERSION_AIR;
}

// Who waits for a sign-in still hears that it is over.
static Value signedOutMeanwhile()
{
    return Reply::fault(ValidateResponse::STR_SESSION_TIME_OUT, u"You have signed out meanwhile"_s).record;
}

class ValidateLogin::SingletonLock {};

ValidateLogin& ValidateLogin::instance()
{
    static const SingletonLock lock;
    static const auto only = make<ValidateLogin>(&lock);
    return *only;
}

ValidateLogin::ValidateLogin(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access.  Use ValidateLogin._instance"_s);
}

// --- With a password

void ValidateLogin::loginUser(const QString& name, const QString& secret, Keep keep)
{
    if (isUnderWay()) // else its answer would be taken for that of this name and password
        return whenAnswered([=, this, signOuts = _signOuts] {
            if (signOuts == _signOuts)
                loginUser(name, secret, keep);
        });
    userName = name;
    password = secret;
    _keep = keep;
    sendLoginRequest();
}

void ValidateLogin::storeDBLogin(const QString& name, const QString& secret)
{
    userName = name;
    password = secret;
    isLoggedIn = true;
}

void ValidateLogin::sendLoginRequest()
{
    _wasRefused = false;
    ask(STR_URL_AUTHKEY, { { u"cet"_s, TimeStamp::getTimeStamp() } }, {}, &ValidateLogin::keyCame);
}

void ValidateLogin::ask(const QString& command, const Form& query, const Form& body, void (ValidateLogin::*answered)(const Reply&))
{
    ++_unanswered;
    sendCommand(command, query, body, { this, [this, answered, signOuts = _signOuts](const Reply& reply) {
                                           --_unanswered;
                                           if (signOuts == _signOuts) {
                                               (this->*answered)(reply);
                                           } else {
                                               forgetCookies(); // it may have brought one
                                               fail(signedOutMeanwhile());
                                           }
                                           for (const Callback<>& next : isUnderWay() ? QList<Callback<>>() : std::exchange(_next, {}))
                                               next();
                                       } });
}

void ValidateLogin::keyCame(const Reply& reply)
{
    if (!reply.isSuccess())
        return fail(reply.record);
    const Xml key = reply.xml();
    const QString reference = key.child(u"n"_s).text();
    const auto encrypted = ManageModel::encPass(reference, password, userName, key.child(u"pm"_s).text(), key.child(u"pe"_s).text());
    if (!encrypted)
        return fail(Reply::fault(ValidateResponse::STR_SERVER_FAILURE, u"The server's key can't be used"_s).record);
    Form login { { u"pass"_s, *encrypted }, { u"n"_s, reference } };
    if (isDesktopBuild()) {
        login.add(u"airApp"_s, true);
        login.add(u"loginApp"_s, ManageModel::instance().strAppType);
    }
    ask(STR_URL_USER_LOGIN, {}, login, &ValidateLogin::loginAnswered);
}

// --- With a Google account

void ValidateLogin::initGoogleLogin(const QString& authorisationCode)
{
    _wasRefused = false;
    const HttpRequest request {
        .address = setting(u"google-token-host"_s) + u"/o/oauth2/token"_s,
        .variables
        = { { u"code"_s, authorisationCode }, { u"client_id"_s, STR_GOOGLE_CLIENT_ID() }, { u"client_secret"_s, STR_GOOGLE_CLIENT_SECRET() },
            { u"redirect_uri"_s, u"urn:ietf:wg:oauth:2.0:oob"_s }, { u"grant_type"_s, u"authorization_code"_s } },
        .method = HttpMethod::Post,
    };
    sendRequest(request, { this, [this, signOuts = _signOuts](const HttpReply& reply) {
                              if (signOuts != _signOuts)
                                  return fail(signedOutMeanwhile());
                              accessToken = parseJson(reply.text()).value_or(Value())[u"access_token"_s].toText();
                              accessToken.isEmpty() ? fail({}) : sendGoogleLoginOAuth(accessToken);
                          } });
}

void ValidateLogin::sendGoogleLoginOAuth(const QString& token)
{
    _wasRefused = false;
    userName = password = QString(); // only the answer tells whose account it is
    ask(u"authUser.do"_s, {}, { { u"n"_s, token } }, &ValidateLogin::loginAnswered);
}

// --- The outcome

void ValidateLogin::loginAnswered(const Reply& reply)
{
    if (!reply.isSuccess()) {
        _wasRefused = reply.isRefusal();
        if (!_wasRefused && userName != ManageModel::instance().strUserName) // the next user's cookie may have come before
            forgetCookies();
        const QString message = reply.xml().attribute(u"msg"_s);
        return fail(message.isEmpty() ? reply.record : record({ { u"type"_s, STR_FAULT }, { u"message"_s, message } }));
    }
    if (_keep == Keep::Yes)
        keptLogin()->set({ { u"userName"_s, userName }, { u"userPass"_s, password } });
    else if (!keptLogin()->isEmpty())
        keptLogin()->clear();
    isLoggedIn = true;

    ManageModel& model = ManageModel::instance();
    const Xml user = reply.xml().child(u"user"_s);
    model.strUserName = user.attribute(u"userid"_s);
    model.setStrUserId(user.attribute(u"id"_s));
    model.strSessionId = reply.xml().child(u"authKey"_s).text();
    model.strCorporateId = user.attribute(u"corporateid"_s);
    dispatch<UIEvent>(JWEventConstants::EVENT_LOGIN_SUCCESS,
        isDesktopBuild() ? Value(record({ { u"userName"_s, userName }, { u"password"_s, password } })) : Value());
}

void ValidateLogin::fail(const Value& data)
{
    dispatch<UIEvent>(JWEventConstants::EVENT_LOGIN_FAILURE, data);
}

void ValidateLogin::logoutUser()
{
    if (isDesktopBuild())
        return loggedOut();
    sendCommand(STR_URL_USER_LOGOUT, { { u"v"_s, TimeStamp::getTimeStamp() } }, {}, { this, &ValidateLogin::loggedOut });
}

void ValidateLogin::loggedOut()
{
    ++_signOuts;
    StoredRecord::open(SO_USER_DATA, Secrecy::Sealed)->clear();
    keptLogin()->clear();
    forgetCookies();
    ManageModel::instance().clearUser();
    userName = password = accessToken = QString();
    isLoggedIn = false;
    dispatch<UIEvent>(JWEventConstants::EVENT_LOGOUT_SUCCESS);
}

} // namespace rillex::suite
