#pragma once

#include "runtime/component/component.h"

namespace rillex {

// Brings invalidated components up to date before a frame is painted.
class LayoutManager {
public:
    static LayoutManager& instance();

    void add(Component* component);
    // Everything that is invalid, or only what lies within one component.
    void validate(Component* within = nullptr);

private:
    LayoutManager();

    QList<Ref<Component>> invalidComponents(bool Component::* flag, bool outermostFirst, const Component* within);
    bool commitProperties(const Component* within);
    bool measure(const Component* within);
    bool updateDisplayLists(const Component* within);
    void finish(const Component* within);

    QList<Weak<Component>> _pending;
    Ref<Object> _frames; // owns the frame handler
};

} // namespace rillex
