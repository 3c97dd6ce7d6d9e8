#pragma once

#include <QStringList>

namespace rillex::presentation {

// The view of a diagram or a stack: it may choose among the component themes of a group.
class ComponentThemed {
public:
    virtual ~ComponentThemed() = default;

    virtual void setThemeGroup(const QString& group) = 0; // several are separated by ","
    virtual QStringList themeList() const = 0; // the themes of that group
    virtual QString diagramThemeName() const { return {}; } // the one that a diagram shows
};

} // namespace rillex::presentation
