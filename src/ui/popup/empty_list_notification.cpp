/*
 * Stacks an optional icon and two texts and centres the stack. Each setter calls resize() at once,
 * because a new part can change the heights from which all positions follow.
 */
#include "ui/popup/empty_list_notification.h"

#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

static Ref<TextField> createText()
{
    const Ref<TextField> text = VXStyleUtils::stylizedTextField(100, 16, u"popupDescription"_s, {}, 0, u"center"_s);
    text->setSelectable(false);
    text->setAutoSize(AutoSize::Left);
    return text;
}

EmptyListNotification::EmptyListNotification() : _message(addChild(createText())), _description(addChild(createText()))
{
    backgroundAlpha = 0;
}

void EmptyListNotification::setIcon(const Ref<DisplayObject>& icon)
{
    if (_icon)
        removeChild(_icon);
    _icon = icon;
    if (_icon)
        addChild(_icon);
    resize();
}

void EmptyListNotification::setEmptyMessage(const QString& text)
{
    _message->setText(text);
    resize();
}

void EmptyListNotification::setDescription(const QString& text)
{
    _description->setText(text);
    resize();
}

void EmptyListNotification::resize()
{
    static constexpr double gap = 20;
    QList<DisplayObject*> parts { _message, _description };
    if (_icon)
        parts.prepend(_icon);
    double block = 0;
    for (DisplayObject* part : std::as_const(parts)) {
        // The icon keeps its own width. The texts get theirs before their heights are read, as it
        // may change those.
        if (part != _icon.get())
            part->setWidth(width());
        // The last part counts a gap too: heights of 60, 20 and 20 make 160, so in a height of 200
        // the stack starts at y 20.
        block += part->height() + gap;
    }
    double y = (height() - std::trunc(block)) / 2;
    for (DisplayObject* part : std::as_const(parts)) {
        VXStyleUtils::alignCenterH(part, this);
        part->setY(y);
        y += part->height() + gap;
    }
}

} // namespace rillex::ui
