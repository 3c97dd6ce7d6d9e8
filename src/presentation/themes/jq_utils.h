#pragma once

#include "runtime/object/value.h"

namespace rillex::presentation {

// The hooks through which the toolkit reaches the application's style sheet.
class JQUtils {
public:
    static quint32 getColor(const QString& name);
    static Ref<Record> getTextStyle(const QString& styleName, bool isCFF, const QString& colorName = {});
};

} // namespace rillex::presentation
