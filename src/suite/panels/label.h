#pragma once

#include "runtime/component/component.h"

namespace rillex {
class StyledText;
}

namespace rillex::suite {

// A text in the looks of its style name. It wraps at its width; a single line stands in the middle of its height.
class Label : public Component {
public:
    enum class Lines { One, Many };
    explicit Label(Lines lines = Lines::Many);

    const QString& text() const;
    void setText(const QString& text);
    double neededHeight(); // at its present width

protected:
    void styleChanged(const QString& key) override;
    void updateDisplayList(double width, double height) override;

private:
    StyledText* const _text; // a child
};

} // namespace rillex::suite
