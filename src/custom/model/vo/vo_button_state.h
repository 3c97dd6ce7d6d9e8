#pragma once

namespace rillex::custom {

// The state that a control's looks are chosen by.
enum class ControlState { Normal, MouseOver, MouseDown, Selected, Disabled };

// What of a control shows where several states hold at once.
enum class Precedence { Selected, MouseDown };

// The flags of a button.
struct VOButtonState {
    bool mouseOver = false;
    bool mouseDown = false;
    bool selected = false;
    bool enabled = true;

    ControlState shown(Precedence precedence = Precedence::Selected) const;
};

inline ControlState VOButtonState::shown(Precedence precedence) const
{
    if (!enabled)
        return ControlState::Disabled;
    if (selected && precedence == Precedence::Selected)
        return ControlState::Selected;
    if (mouseDown)
        return ControlState::MouseDown;
    if (mouseOver)
        return ControlState::MouseOver;
    return selected ? ControlState::Selected : ControlState::Normal;
}

} // namespace rillex::custom
