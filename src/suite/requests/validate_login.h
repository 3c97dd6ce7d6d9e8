#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/net/form.h"

namespace rillex::suite {

struct Reply;

// Signs people in to the suite's server, and out again; one at a time. It tells JWEventConstants::EVENT_LOGIN_SUCCESS,
// EVENT_LOGIN_FAILURE and EVENT_LOGOUT_SUCCESS.
class ValidateLogin : public EventDispatcher {
public:
    enum class Keep { No, Yes }; // the login on the device, sealed

    static ValidateLogin& instance();

    QString userName;
    QString password;
    QString accessToken; // of the last Google sign-in
    bool isLoggedIn = false;
    bool isUnderWay() const { return _unanswered > 0; } // the server's next session may be another account's
    void whenAnswered(const Callback<>& next) { _next.append(next); } // of the sign-in that is under way
    bool wasRefused() const { return _wasRefused; } // the last failure was the server's word on the account, not a lost connection

    void loginUser(const QString& name, const QString& secret, Keep keep = Keep::No);
    void sendLoginRequest(); // with the name and the password that are held
    void updateLoginStatus() { loginUser(userName, password, Keep::Yes); }
    void storeDBLogin(const QString& name, const QString& secret); // somebody else has signed in
    void initGoogleLogin(const QString& authorisationCode);
    void sendGoogleLoginOAuth(const QString& token);
    void logoutUser();

    class SingletonLock;
    explicit ValidateLogin(const SingletonLock* lock);

private:
    void ask(const QString& command, const Form& query, const Form& body, void (ValidateLogin::*answered)(const Reply&));
    void keyCame(const Reply& reply);
    void loginAnswered(const Reply& reply);
    void fail(const Value& data);
    void loggedOut();

    Keep _keep = Keep::No;
    bool _wasRefused = false;
    int _unanswered = 0; // requests
    int _signOuts = 0; // what began before the latest counts for nothing
    QList<Callback<>> _next;
};

} // namespace rillex::suite
