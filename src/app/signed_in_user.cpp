#include "app/signed_in_user.h"

#include "app/app_model.h"
#include "runtime/storage/stored_record.h"
#include "suite/model/manage_model.h"

namespace rillex::app {

static Ref<StoredRecord> storedUser()
{
    return StoredRecord::open(u"RillexUser"_s);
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
    show((*user)[u"userId"_s], (*user)[u"isCommunityApp"_s].toFlag());
    return !suite::ManageModel::instance().strUserId().isEmpty();
}

void rememberUser(const Value& userId, const QString& userName, bool isCommunityApp)
{
    storedUser()->set({ { u"userName"_s, userName }, { u"userId"_s, userId }, { u"isCommunityApp"_s, isCommunityApp } });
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
