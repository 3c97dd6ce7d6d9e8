#pragma once

#include "runtime/component/component.h"
#include "runtime/component/release.h"
#include "suite/constants/jw_constants.h"

namespace rillex {
class KeyEvent;
class PointerEvent;
} // namespace rillex

namespace rillex::suite {

class CustomIcon;
class Label;

// The suite's framed window, with a header to drag it by and perhaps a grip to size it by. After addEvents() it tells
// JWEventConstants::EVENT_CLOSE and EVENT_SHOW_HELP.
class CustomPanel : public Component, public Releasable {
public:
    CustomPanel();
    ~CustomPanel() override;

    const QString& title() const;
    void setTitle(const QString& title);
    const QString& help() const { return _help; }
    void setHelp(const QString& help); // its icon stays once it is there
    void setHeaderIcon(const QImage& picture);
    int radius() const { return _radius; }
    void setRadius(int radius);

    bool isDrag() const { return contains(_dragStrip); }
    void setIsDrag(bool isDrag);
    bool isResizeable() const { return contains(_grip); }
    void setIsResizeable(bool isResizeable);
    bool isClose() const;
    void setIsClose(bool isClose);
    void setIsHeader(bool isHeader);
    void setHasShadow(bool hasShadow);

    double minResizeWidth = 285;
    double minResizeHeight = 165;
    Weak<InteractiveObject> defaultButton; // Enter presses it
    Value funcCallBack; // for its owner
    Value arrCallBackArgs;

    void removeAllItems() override;

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    virtual void keyDownHandler(KeyEvent& event);
    virtual void addEvents();
    virtual void removeEvents();

    int headerHeight = JWConstants::INT_PANEL_HEADER_HEIGHT;
    int padding() const { return 10 + _border; } // on all four sides
    const Ref<Label> titleLabel;

private:
    void show(DisplayObject* part, bool isShown);
    void draw(double width, double height);
    void closeClicked();
    void helpClicked();
    void beginResize();
    void followResize();
    void endResize();

    QString _help;
    int _radius = JWConstants::INT_PANEL_CORDER_RADIUS;
    int _border = JWConstants::INT_PANEL_BORDER_SIZE; // that the shadow takes
    const Ref<Sprite> _dragStrip = make<Sprite>();
    const Ref<Sprite> _grip = make<Sprite>();
    const Ref<CustomIcon> _closeIcon;
    const Ref<CustomIcon> _helpIcon;
    Ref<DisplayObject> _headerIcon;
    Ref<Object> _resizing; // owns the stage's listeners meanwhile
    QPointF _grabbed;      // from the panel's corner to the pointer
};

} // namespace rillex::suite
