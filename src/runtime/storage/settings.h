#pragma once

#include <QString>

namespace rillex {

// What differs between installations, and is therefore never built in: addresses, identifiers, secrets. The first of
// these that names a setting gives its value:
// - the command line (overrideSetting);
// - the environment: "contact-page" is RILLEX_CONTACT_PAGE there;
// - the file settings.conf in the application's storage folder, with a line "contact-page = https://example.org/contact/".
//   Lines that begin with "#" are remarks.
QString setting(const QString& name); // "" when nothing gives it

void overrideSetting(const QString& name, const QString& value); // "" takes it back

} // namespace rillex
