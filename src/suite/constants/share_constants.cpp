/*
 * Answers from the settings at the time of each call; a value kept by a caller doesn't follow
 * later changes.
 */
#include "suite/constants/share_constants.h"

#include "runtime/storage/settings.h"

namespace rillex::suite::ShareConstants {

QString STR_USER_PUBLIC_ID()
{
    return setting(u"suite-public-user"_s);
}
QString STR_STRATUS_URL()
{
    return setting(u"suite-chat-service"_s);
}
QString STR_STRATUS_KEY()
{
    return setting(u"suite-chat-key"_s);
}

} // namespace rillex::suite::ShareConstants
