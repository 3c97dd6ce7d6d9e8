#pragma once

#include "runtime/object/object.h"

namespace rillex::ui {

// How a callout popup looks. Colours in texts are palette names.
class CalloutVO : public Object {
public:
    quint32 borderColor = 0;
    int borderThickness = 0;
    int cornerRadius = 0;
    QString headerColor;
    int headerAlpha = 0;
    QString footerColor;
    int footerAlpha = 0;
    int headerHeight = 0;
    int footerHeight = 0;
    int backgroundAlpha = 0;
    QString backgroundColor;
    int width = 0;
    int maxAllowedHeight = 0;
    quint32 headerSeparateColor = 0;
    quint32 footerSeparateColor = 0;
    int headerSeparateThickness = 0;
    QString titleStyleName; // of a TitleVO
    int contentPaddingLeft = 0;
    int contentPaddingRight = 0;
    int bottomPadding = 0;
    int topPadding = 0;
};

} // namespace rillex::ui
