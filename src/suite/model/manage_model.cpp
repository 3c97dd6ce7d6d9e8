/*
 * Holds the one shared ManageModel and the setters that guard its user, document and address
 * fields. The model is built on the first call of instance(), and its constructor reads the
 * website and the support address from the settings; later calls can replace these two but not
 * blank them. clearUser() resets the sign-in, clear() the chat history and the open document, and
 * neither touches what the other resets.
 */
#include "suite/model/manage_model.h"

#include "runtime/object/error.h"
#include "runtime/storage/crypto.h"
#include "runtime/storage/settings.h"
#include "suite/requests/time_stamp.h"

namespace rillex::suite {

// Complete in this file alone, so other code has no lock to pass but a null pointer, which the
// constructor answers with an Error.
class ManageModel::SingletonLock {};

ManageModel& ManageModel::instance()
{
    static const SingletonLock lock;
    static const auto model = make<ManageModel>(&lock);
    return *model;
}

ManageModel::ManageModel(const SingletonLock* lock) : _website(setting(u"suite-website"_s)), _supportMail(setting(u"suite-support-mail"_s))
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use ManageModel.instance"_s);
}

void ManageModel::setStrUserId(const QString& id)
{
    if (!id.isEmpty())
        _userId = id;
}

void ManageModel::clearUser()
{
    for (QString* text : { &_userId, &strUserName, &strSessionId, &strCorporateId })
        text->clear();
}

std::optional<QString> ManageModel::encPass(
    const QString& n, const QString& password, const QString& userName, const QString& modulus, const QString& exponent)
{
    // For n "k", password "p" and user "u" the lines are k, p, two blank ones, the time stamp, a
    // blank one and u.
    const QString text = n + u'\n' + password + u"\n\n\n"_s + toText(TimeStamp::getTimeStamp()) + u"\n\n"_s + userName;
    const auto encrypted = encryptRsa(text.toUtf8(), modulus, exponent);
    return encrypted ? std::optional(QString::fromLatin1(encrypted->toHex())) : std::nullopt;
}

void ManageModel::setStrDocId(const QString& id)
{
    _docId = id == u"null"_s ? QString() : id;
}

void ManageModel::setStrDocName(const QString& name)
{
    // "plan.v2.txt" becomes "plan", and a name that starts with a dot becomes empty.
    _docName = name.section(u'.', 0, 0);
}

void ManageModel::setStrExternalServiceName(const QString& name)
{
    _externalServiceName = name.isEmpty() ? u"external service"_s : name;
}

void ManageModel::setWebsite(const QString& address)
{
    if (!address.isEmpty())
        _website = address;
}

void ManageModel::setSupportMail(const QString& address)
{
    if (!address.isEmpty())
        _supportMail = address;
}

void ManageModel::clear()
{
    arrChatHistory.clear();
    setStrDocId({});
    setStrDocName({});
}

} // namespace rillex::suite
