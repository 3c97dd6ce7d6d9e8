#pragma once

#include "runtime/display/text_field.h"

namespace rillex {

class Component;

// A text field that takes its format from styles: its own, and those of the component around it.
class StyledText : public TextField {
public:
    StyledText();

    Value style(const QString& key) const;
    void setStyle(const QString& key, const Value& value);
    void applyStyles(); // after the component's styles changed

    // The extent of the text with the field's margin.
    QSizeF preferredSize() const;

private:
    QHash<QString, Value> _styles;
};

} // namespace rillex
