#pragma once

#include "runtime/object/object.h"

#include <QHash>

namespace rillex::ui {

// The looks of an editor's popups by their names: a CalloutVO, a TitleVO or a GridVO each.
class VXStyleCache : public Object {
public:
    bool has(const QString& name) const { return _styles.contains(name); }
    void set(const QString& name, const Ref<Object>& style) { _styles.insert(name, style); }
    // Null also where the name belongs to a style of another kind.
    template <typename Style> Ref<Style> get(const QString& name) const { return as<Style>(_styles.value(name).get()); }

private:
    QHash<QString, Ref<Object>> _styles;
};

} // namespace rillex::ui
