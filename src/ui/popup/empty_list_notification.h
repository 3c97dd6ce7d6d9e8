#pragma once

#include "runtime/display/text_field.h"
#include "ui/controls/vx_component.h"

namespace rillex::ui {

// Stands where a list has nothing to show: an icon with a message and a description below it.
class EmptyListNotification : public VXComponent {
public:
    EmptyListNotification();

    const Ref<DisplayObject>& icon() const { return _icon; }
    void setIcon(const Ref<DisplayObject>& icon);
    QString emptyMessage() const { return _message->text(); }
    void setEmptyMessage(const QString& text);
    QString description() const { return _description->text(); }
    void setDescription(const QString& text);
    void resize() override;

private:
    Ref<DisplayObject> _icon;
    TextField* _message; // children
    TextField* _description;
};

} // namespace rillex::ui
