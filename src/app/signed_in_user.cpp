/*
 * Keeps the signed-in user in a stored record and copies the id and the community flag into the
 * two models. Signing in writes the record before the models, signing out clears both, and the
 * start copies the record back if its site fits.
 */
#include "app/signed_in_user.h"

#include "app/app_model.h"
#include "runtime/net/http.h"
#include "runtime/storage/settings.h"
#include "runtime/storage/stored_record.h"
#include "suite/model/manage_model.h"

namespace rillex::app {

static Ref<StoredRecord> storedUser()
{
    return StoredRecord::open(u"RillexUser"_s);
}

// The same user id is somebody else at another service.
static QString serviceSite()
{
    return siteOf(setting(u"service"_s));
}

static void show(const Value& userId, bool isCommunityApp)
{
    suite::ManageModel::instance().clearUser();
    suite::ManageModel::instance().setStrUserId(userId.toText());
    AppModel::instance().isCommunityApp = isCommunityApp;
}

bool restoreUser()
{
    const Ref<StoredRecord> user = storedUser();
    // A record without a site is accepted. One from another service stays stored, and the models
    // keep what they have.
    if (const QString site = (*user)[u"site"_s].toText(); !site.isEmpty() && site != serviceSite())
        return false;
    show((*user)[u"userId"_s], (*user)[u"isCommunityApp"_s].toFlag());
    // An empty record gets this far too; its empty id then gives false.
    return !suite::ManageModel::instance().strUserId().isEmpty();
}

void rememberUser(const Value& userId, const QString& userName, bool isCommunityApp)
{
    storedUser()->set(
        { { u"userName"_s, userName }, { u"userId"_s, userId }, { u"isCommunityApp"_s, isCommunityApp }, { u"site"_s, serviceSite() } });
    show(userId, isCommunityApp);
}

bool isLoginAccepted(const Value& reply)
{
    return reply[u"success"_s].toNumber() == 1;
}

void forgetUser()
{
    storedUser()->clear();
    show({}, false);
}

} // namespace rillex::app
