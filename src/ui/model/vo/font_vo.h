#pragma once

#include "runtime/xml/xml.h"

#include <QHash>

namespace rillex::ui {

// A font of the list that an editor supplies.
struct FontVO {
    FontVO() = default;
    explicit FontVO(const Xml& font); // with "name", "displayName" and a "fontStyle" such as "BoldItalic"

    QString name;
    QString displayName; // for people
    bool isBold = false;
    bool isItalic = false;
    bool isBoldItalic = false;
};

// A kind of text in a document's theme.
struct TextPropertyVO {
    QString name;
    FontVO fontFamily;
    FontVO highLightFontFamily;
    QHash<QString, QString> attributes; // all others
};

} // namespace rillex::ui
