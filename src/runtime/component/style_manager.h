#pragma once

#include "runtime/object/value.h"

namespace rillex {

// The styles under one selector.
class StyleDeclaration : public Object {
public:
    Value get(const QString& key) const { return _styles.value(key); }
    void set(const QString& key, const Value& value) { _styles.insert(key, value); }
    QStringList keys() const { return _styles.keys(); }

private:
    QHash<QString, Value> _styles;
};

// Selectors are ".name" for a style name, "Class" for the components of a class, and "global" for all.
class StyleManager {
public:
    static StyleManager& instance();

    StyleDeclaration* declaration(const QString& selector) const; // null where there is none
    void setDeclaration(const QString& selector, const Ref<StyleDeclaration>& declaration);
    void clear(const QString& selector);

    // Text styles reach what lies inside a component too.
    static bool isInherited(const QString& key);

private:
    QHash<QString, Ref<StyleDeclaration>> _declarations;
};

} // namespace rillex
