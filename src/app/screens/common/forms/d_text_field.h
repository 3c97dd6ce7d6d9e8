#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::app {

class EntryField;

enum class Lines { One, Many };

// A white box to type in. Some characters that a request could stumble over are refused.
class DTextField : public custom::CustomSprite {
public:
    explicit DTextField(Lines lines = Lines::Many);

    const Ref<EntryField> textEditor;
    QString enteredText() const; // without the prompt
    const QString& promptMail() const;
    void setPromptMail(const QString& prompt);

    const QString& label() const { return _label; }
    void setLabel(const QString& html); // a text that is there from the start
    int contentH() const { return _contentH; } // that the text needs

    void resize() override;

private:
    void clicked(Event& event);

    int intPadding;
    int intTextOffsetH;
    int intCornerRadius = 4;
    int _contentH = 0;
    custom::VOComponentStyle _voStyle;
    QString _label;
};

} // namespace rillex::app
