/*
 * Looks each setting up anew at every call and remembers nothing, so a caller gets the value of
 * that moment.
 */
#include "suite/constants/manage_constants.h"

#include "runtime/storage/settings.h"

namespace rillex::suite::ManageConstants {

QString STR_URL_NIVRA_DOCUMENTS()
{
    return setting(u"suite-website"_s);
}
QString STR_GOOGLE_CLIENT_ID()
{
    return setting(u"google-client-id"_s);
}
QString STR_GOOGLE_CLIENT_SECRET()
{
    return setting(u"google-client-secret"_s);
}

} // namespace rillex::suite::ManageConstants
