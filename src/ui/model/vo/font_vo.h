#pragma once

#include <QHash>
#include <QString>

namespace rillex::ui {

// A font of the list that an editor supplies.
struct FontVO {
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
