#pragma once

#include "ui/utils/vx_style_utils.h"

namespace rillex::presentation {

// The helpers of the UI as the engine knows them: all of theirs, and some under shorter names.
class VXCoreUtils : public ui::VXStyleUtils {
public:
    static int gtNum(int designSize) { return designSize; } // slides are scaled as a whole, never their lengths
    static quint32 gtClr(const QString& name) { return getColor(name); }
    static ui::FontVO getFont(const QString& name); // the first of the list for an unknown one

    // An editor's words; nothing without a table of them
    static std::optional<QString> gtLbl(const QString& key, const QString& section, const QString& field = u"title"_s);
    static std::optional<QString> gtTlp(const QString& key, const QString& section);

    static void alcv(DisplayObject* object, const DisplayObject* container) { alignCenterV(object, container); }
    static void alch(DisplayObject* object, const DisplayObject* container) { alignCenterH(object, container); }
};

} // namespace rillex::presentation
