/*
 * Feeds command lines to the option parser and names of keys to keyNamed(), and compares the
 * results field by field. Which options exist depends on the program that is passed along, so the
 * same word can be read for one and refused for another. A refusal is an Error whose whole text is
 * compared, whereas an unknown key gives an empty result.
 */
#include "printers.h"
#include "runtime/host/key_names.h"
#include "runtime/host/options.h"
#include "runtime/object/error.h"

#include <gtest/gtest.h>

using namespace rillex;

TEST(Options, AreRead)
{
    // Both spellings are mixed, with the value behind a space or behind an equals sign.
    const Options options
        = Options::parse({ u"--service"_s, u"https://example.org/"_s, u"--screen=1080x1920@420"_s, u"--os"_s, u"Android 9"_s, u"--page"_s, u"text"_s,
                             u"--now"_s, u"2024-05-01T08:30:00"_s, u"--seed"_s, u"7"_s, u"--set"_s, u"contact-page=https://example.org/?a=b"_s },
            Program::Drive);
    EXPECT_EQ(options.settings.value(u"service"_s), u"https://example.org/"_s);
    // The name ends at the first equals sign; the one in "?a=b" belongs to the value.
    EXPECT_EQ(options.settings.value(u"contact-page"_s), u"https://example.org/?a=b"_s);
    EXPECT_EQ(options.page, u"text"_s);
    EXPECT_EQ(options.now, QDateTime(QDate(2024, 5, 1), QTime(8, 30)));
    EXPECT_EQ(options.seed, 7u);
    // The options are laid over a default device: "1080x1920@420" gives its size and its dpi.
    const Device device = options.appliedTo({});
    EXPECT_EQ(device.screen, QSize(1080, 1920));
    EXPECT_EQ(device.dpi, 420);
    EXPECT_EQ(device.system, u"Android 9"_s);

    // 08:30 in India
    EXPECT_EQ(Options::parse({ u"--now=2024-05-01T03:00:00Z"_s }, Program::Drive).now, options.now);
}

TEST(Options, RefuseWhatTheyDoNotKnow)
{
    // Unknown names, a missing value and malformed values have messages of their own. A width of 0
    // is refused just like a missing dpi.
    const std::pair<QStringList, const char*> cases[] = {
        { { u"--pages"_s, u"text"_s }, "There is no option \"--pages\"; --help lists them" },
        { { u"text"_s }, "There is no option \"text\"; --help lists them" },
        { { u"--seed"_s, u"1"_s }, "There is no option \"--seed\"; --help lists them" }, // the application has none
        { { u"--page"_s }, "--page needs NAME behind it" },
        { { u"--screen"_s, u"1080x1920"_s }, "--screen can't be \"1080x1920\": it takes WIDTHxHEIGHT@DPI, such as 480x800@160" },
        { { u"--screen=0x10@160"_s }, "--screen can't be \"0x10@160\": it takes WIDTHxHEIGHT@DPI, such as 480x800@160" },
        { { u"--set"_s, u"contact-page"_s }, "--set can't be \"contact-page\": it takes NAME=VALUE" },
        { { u"--service"_s, u"ftp://example.org"_s }, "--service can't be \"ftp://example.org\": it takes an address such as https://example.org" },
    };
    for (const auto& [arguments, message] : cases) {
        try {
            // If this returns, the next line reports the case, and the loop goes on to the others.
            Options::parse(arguments, Program::Viewer);
            ADD_FAILURE() << "accepted: " << message;
        } catch (const Error& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
}

TEST(KeyNames, GiveWhatAKeyboardSends)
{
    // The text is what the key would type: a control character for Ctrl+A, nothing for arrows and
    // paging. Case follows Shift, so "a" gives a small letter and "Shift+A" a capital.
    struct {
        QString name;
        int key;
        Qt::KeyboardModifiers modifiers;
        QString text;
    } const cases[] = {
        { u"Tab"_s, Qt::Key_Tab, {}, u"\t"_s },
        { u"Ctrl+A"_s, Qt::Key_A, Qt::ControlModifier, u"\u0001"_s },
        { u"Ctrl+Shift+Left"_s, Qt::Key_Left, Qt::ControlModifier | Qt::ShiftModifier, {} },
        { u"PageUp"_s, Qt::Key_PageUp, {}, {} },
        { u"Esc"_s, Qt::Key_Escape, {}, u"\u001b"_s },
        { u"a"_s, Qt::Key_A, {}, u"a"_s },
        { u"Shift+A"_s, Qt::Key_A, Qt::ShiftModifier, u"A"_s },
        { u"Ctrl++"_s, Qt::Key_Plus, Qt::ControlModifier, {} },
        { u"Space"_s, Qt::Key_Space, {}, u" "_s },
    };
    for (const auto& [name, key, modifiers, text] : cases) {
        const auto stroke = keyNamed(name);
        // An assertion, since the lines below read through the result.
        ASSERT_TRUE(stroke) << name.toStdString();
        EXPECT_EQ(stroke->key, key) << name.toStdString();
        EXPECT_EQ(stroke->modifiers, modifiers) << name.toStdString();
        EXPECT_EQ(stroke->text, text) << name.toStdString();
    }
    // "Ctrl+" names no key, whereas "Ctrl++" above names the plus. Two keys in a row are refused
    // as well.
    for (const QString& name : { u"Tabb"_s, u"Strg+A"_s, u"Ctrl+"_s, u""_s, u"A, B"_s })
        EXPECT_FALSE(keyNamed(name)) << name.toStdString();
}
