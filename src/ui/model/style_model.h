#pragma once

#include "runtime/object/value.h"

namespace rillex::ui {

// The face of a text style comes in two forms: "Roberto_Medium", and "Roberto_MediumCFF" for the text of components.
enum class FontForm { Plain, CFF };

// Answers colours and text styles by their names. The whole UI asks the one in VXElementsModel; this one knows nothing.
class StyleModel : public Object {
public:
    // A new record: "fontFamily", "fontWeight", "fontSize", "color" and whatever else the style says. The name of a colour
    // replaces the style's own.
    virtual Ref<Record> getTextStyle(const QString& styleName, FontForm form = FontForm::CFF, const QString& color = {}) const;
    virtual quint32 getColorFromAppPallette(const QString& name) const;

    static constexpr quint32 unknownColor = 0xaa41f7; // loud, so that a wrong name is seen
};

} // namespace rillex::ui
