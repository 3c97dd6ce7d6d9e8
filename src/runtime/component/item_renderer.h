#pragma once

#include "runtime/component/component.h"

namespace rillex {

class StyledText;

// A row of a list. The list hands it an item and its state and draws on with the same few rows as it scrolls.
// This one shows a label; others override what they show.
class ItemRenderer : public Component {
public:
    const Value& data() const { return _data; }
    virtual void setData(const Value& data);
    int itemIndex() const { return _itemIndex; }
    void setItemIndex(int index) { _itemIndex = index; }
    const QString& label() const { return _label; }
    virtual void setLabel(const QString& label);
    bool isSelected() const { return _selected; }
    virtual void setSelected(bool selected);
    bool isHovered() const { return _hovered; }
    bool isPressed() const { return _pressed; }
    void setPointerState(bool hovered, bool pressed);
    bool isLast() const { return _last; } // of its list
    void setLast(bool last) { _last = last; }

protected:
    void createChildren() override;
    void measure() override;
    void styleChanged(const QString& key) override;
    void updateDisplayList(double width, double height) override;
    virtual void layoutContents(double width, double height);
    virtual void drawBackground(double width, double height);
    StyledText* labelDisplay() const { return _display; }

private:
    Value _data;
    int _itemIndex = -1;
    QString _label;
    bool _selected = false;
    bool _hovered = false;
    bool _pressed = false;
    bool _last = false;
    StyledText* _display = nullptr; // a child
};

} // namespace rillex
