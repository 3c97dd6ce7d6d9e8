/*
 * Turns fixed design sizes into pixels and holds the one font family record of the program. Sizes
 * are computed at each call from the model's current scale factor, so 24 gives 36 at 1.5, and a
 * result that a caller has kept doesn't follow a later change.
 */
#include "custom/model/editor_constants.h"

#include "custom/model/editor_model.h"

namespace rillex::custom {

static int scaled(double designSize)
{
    return EditorModel::instance().scaled(designSize);
}

int EditorConstants::intButtonSize()
{
    return scaled(24);
}
int EditorConstants::intScrollBarW()
{
    return scaled(18);
}
int EditorConstants::intScrollBarTrackW()
{
    return scaled(6);
}
int EditorConstants::intCalloutItemH()
{
    return scaled(40);
}
int EditorConstants::intDateChooserW()
{
    return scaled(220);
}
int EditorConstants::intDateChooserH()
{
    return scaled(220);
}
int EditorConstants::fontSizeDefault()
{
    return scaled(13);
}
int EditorConstants::fontSizeButton()
{
    return scaled(13);
}
int EditorConstants::fontSizeCallout()
{
    return scaled(13);
}

static VOFontFamilyApp& families()
{
    // Made at first use, so it is ready even for calls during static initialization.
    static VOFontFamilyApp family;
    return family;
}

const VOFontFamilyApp& EditorConstants::fontFamilyApp()
{
    return families();
}

void EditorConstants::setFontFamilyApp(const VOFontFamilyApp& family)
{
    families() = family;
}

} // namespace rillex::custom
