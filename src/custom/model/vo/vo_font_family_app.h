#pragma once

#include <QString>

namespace rillex::custom {

// The application's fonts, by the names that they are registered under.
struct VOFontFamilyApp {
    QString regular = u"Roberto_Regular"_s;
    QString medium = u"Roberto_Medium"_s;
    QString light = u"Roberto_Light"_s;
    QString bold = u"Roberto_Bold"_s;
    QString italic = u"Roberto_Italic"_s;
};

} // namespace rillex::custom
