/*
 * Hands out one shared AppModel, built at the first call of instance() with the lock that its
 * constructor asks for.
 */
#include "app/app_model.h"

#include "runtime/object/error.h"

namespace rillex::app {

class AppModel::SingletonLock {};

AppModel& AppModel::instance()
{
    static const SingletonLock lock;
    static AppModel model(&lock);
    return model;
}

AppModel::AppModel(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access.Use AppModel.instance"_s);
}

} // namespace rillex::app
