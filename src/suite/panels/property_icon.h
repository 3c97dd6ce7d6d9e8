#pragma once

#include "runtime/component/component.h"
#include "runtime/component/release.h"

namespace rillex::suite {

// A dark tile with a picture, which turns light under the pointer and while it is selected.
class PropertyIcon : public Component, public Releasable {
public:
    using Source = std::variant<QImage, Ref<DisplayObject>>;

    PropertyIcon();

    QString data; // for its owner
    bool hasBorder = true;
    int borderSpace = 0; // around the picture
    QImage bmpd;         // shown from the next drawing on

    void setSource(const Source& source);
    bool isSelected() const { return _selected; }
    void setSelected(bool selected);

    void addEvents(); // it answers the pointer only from here on
    void removeEvents();
    void removeAllItems() override;

protected:
    void updateDisplayList(double width, double height) override;

private:
    void pointerPassed(Event& event);
    void draw(bool isLight);

    Weak<DisplayObject> _item;
    bool _selected = false;
};

} // namespace rillex::suite
