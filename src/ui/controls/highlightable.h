#pragma once

namespace rillex::ui {

// What a guided tour can point at.
class Highlightable {
public:
    explicit Highlightable(bool isHighlightable = false) : isHighlightable(isHighlightable) {}
    virtual ~Highlightable() = default;

    bool isHighlightable;
};

} // namespace rillex::ui
