#pragma once

#include <QHash>

#include <optional>

namespace rillex::presentation {

// The room that a layout gives an element, in whole pixels of the slide. An alignment that nobody knows gives no edge.
struct VOElementBox {
    std::optional<int> elementX {};
    std::optional<int> elementY {};
    int elementWidth = 0;
    int elementHeight = 0;

    bool operator==(const VOElementBox&) const = default;
};

using Placement = QHash<QString, VOElementBox>; // by kinds of elements

} // namespace rillex::presentation
