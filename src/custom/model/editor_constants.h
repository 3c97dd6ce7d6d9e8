#pragma once

#include "custom/model/vo/vo_font_family_app.h"

namespace rillex::custom {

// The sizes that controls share, in pixels at the application's scale factor of the moment, and the fonts.
class EditorConstants {
public:
    static int intButtonSize();
    static int intScrollBarW();
    static int intScrollBarTrackW();
    static int intCalloutItemH();
    static int intDateChooserW();
    static int intDateChooserH();
    static int fontSizeDefault();
    static int fontSizeButton();
    static int fontSizeCallout();

    static const VOFontFamilyApp& fontFamilyApp();
    static void setFontFamilyApp(const VOFontFamilyApp& family = {});
};

} // namespace rillex::custom
