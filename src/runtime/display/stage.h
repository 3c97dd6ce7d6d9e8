#pragma once

#include "runtime/display/sprite.h"

namespace rillex {

class PointerInput;
class Renderer;

enum class AspectRatio { Any, Portrait, Landscape };

// The root of everything displayed. One stage pixel is one pixel of the screen. The host feeds it with input and shows
// its picture.
class Stage : public Sprite {
public:
    explicit Stage(QSize size);
    ~Stage() override;

    QSize size() const { return _size; }
    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void resize(QSize size); // tells Event::Resize

    // Asks the host to turn the screen; it tells AspectRatioAsked. A window on a desktop stays as it is.
    AspectRatio aspectRatio() const { return _aspectRatio; }
    void setAspectRatio(AspectRatio ratio);
    inline static const QString AspectRatioAsked = u"aspectRatioAsked"_s;

    bool isHidden = false; // the host says so while nobody can see the stage: what only pleases the eye may rest then

    quint32 background() const { return _background; }
    void setBackground(quint32 color);

    // Keyboard focus. A focused object that leaves the stage loses it.
    InteractiveObject* focus() const { return _focus.get(); }
    void setFocus(InteractiveObject* object);
    // The tab key walks within this object alone while it is displayed; null: everywhere.
    void setTabScope(Sprite* scope) { _tabScope = scope; }

    // Input from the host, in stage pixels.
    void pointerDown(QPointF position, Qt::KeyboardModifiers modifiers = {});
    inline static const QString PressBegins = u"pressBegins"_s; // the pointer is there, and what it presses is looked for afterwards
    void pointerMove(QPointF position, Qt::KeyboardModifiers modifiers = {});
    void pointerUp(QPointF position, Qt::KeyboardModifiers modifiers = {}); // also outside the stage
    void pointerWheel(QPointF position, double notches, Qt::KeyboardModifiers modifiers = {});
    void pointerLeave();
    void keyDown(int key, const QString& text, Qt::KeyboardModifiers modifiers = {});
    void keyUp(int key, const QString& text, Qt::KeyboardModifiers modifiers = {});
    void activate();
    void deactivate(); // a press that is under way ends
    PointerInput& pointer() { return *_pointer; }
    bool showsHandCursor() const;
    bool showsTextCursor() const;

    bool coversItself(QPointF) const override { return true; } // the pointer always reaches something

    // The picture, kept up to date by frames: only what changed is painted.
    Renderer& renderer() { return *_renderer; }

private:
    friend class PointerInput;

    void sendKey(const Ref<KeyEvent>& event);
    QList<InteractiveObject*> tabOrder() const;
    void moveFocusByTab(bool backwards);
    void moveFocusByPress(InteractiveObject* pressed);
    void rememberStop(InteractiveObject* used);
    bool mayChangeFocus(const QString& changeEvent, InteractiveObject* related);
    void changeFocus(InteractiveObject* to, InteractiveObject* related, FocusCause cause);
    void focusLeavesStage();

    QSize _size;
    AspectRatio _aspectRatio = AspectRatio::Any;
    quint32 _background = 0xffffff;
    Weak<InteractiveObject> _focus;
    Weak<InteractiveObject> _lastStop; // where the tab key goes on when nothing has the focus
    Weak<Sprite> _tabScope;
    bool _active = true;
    std::unique_ptr<PointerInput> _pointer;
    std::unique_ptr<Renderer> _renderer;
};

} // namespace rillex
