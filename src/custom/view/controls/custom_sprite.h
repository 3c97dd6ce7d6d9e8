#pragma once

#include "custom/view/controls/custom_view.h"

namespace rillex::custom {

enum class Input { Off, On };

// The base of every view; see CustomView for its life.
class CustomSprite : public CustomView<Sprite> {
public:
    // Whether the pointer reaches the view itself, and whether it reaches its children.
    explicit CustomSprite(Input own = Input::Off, Input children = Input::Off);

    void setWidth(double width) override { CustomView::setWidth(std::max(0.0, width)); }
    void setHeight(double height) override { CustomView::setHeight(std::max(0.0, height)); }
    bool setSize(double width, double height, Force force = Force::No); // also true when it was forced

    bool isEnabled() const { return _enabled; }
    virtual void setEnabled(bool enabled); // switches the pointer for the view and its children
    void enableHandCursorMode() { setHandCursor(true); }
    void disableHandCursorMode() { setHandCursor(false); }

    const QString& toolTip() const { return _toolTip; }
    void setToolTip(const QString& text) { _toolTip = text; }

    void enableWalkthrough(const QString& nodeName);

    void removeAllItems() override;

protected:
    void createChildren() override { initialized = true; }

    bool _enabled = true;
    QString _toolTip;
};

} // namespace rillex::custom
