/*
 * Checks the order in which a setting is looked up, by adding the sources from weakest to
 * strongest and reading the same name after each.
 */
#include "printers.h"
#include "runtime/storage/settings.h"
#include "runtime/storage/storage.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>

using namespace rillex;

namespace {

TEST(Settings, ComeFromOptionsThenTheEnvironmentThenTheFile)
{
    const QTemporaryDir temporary;
    Storage::setCurrent(Storage::below(Folder(temporary.path())));
    EXPECT_EQ(setting(u"contact-page"_s), u""_s);

    Storage::current().application.write(u"settings.conf"_s, "# contact-page = remark\r\ncontact-page-old=x\n contact-page = https://file/?a=b \r\n");
    // The remark and the longer name are passed over, blanks and the carriage return are trimmed,
    // and only the first equals sign divides.
    EXPECT_EQ(setting(u"contact-page"_s), u"https://file/?a=b"_s);
    qputenv("RILLEX_CONTACT_PAGE", "https://environment");
    EXPECT_EQ(setting(u"contact-page"_s), u"https://environment"_s);
    overrideSetting(u"contact-page"_s, u"https://option"_s);
    EXPECT_EQ(setting(u"contact-page"_s), u"https://option"_s);

    // Overrides, environment and current storage belong to the whole process, so later tests would
    // see them.
    overrideSetting(u"contact-page"_s, {});
    qunsetenv("RILLEX_CONTACT_PAGE");
    Storage::setCurrent(Storage::ofThisMachine());
}

} // namespace
