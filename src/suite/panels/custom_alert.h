#pragma once

#include "suite/panels/custom_panel.h"

namespace rillex {
class Button;
}

namespace rillex::suite {

// JWEventConstants::EVENT_CLOSE of an alert.
class CloseEvent : public Event {
public:
    explicit CloseEvent(unsigned detail);
    Ref<Event> clone() const override { return make<CloseEvent>(detail); }

    const unsigned detail; // the flag of the answer
};

// A message with up to four buttons, in the middle of the application. It leaves with its answer. Enter says "Yes" and
// Escape "Cancel", whatever buttons it has, but not while people still type what was meant for the text behind it.
class CustomAlert : public CustomPanel {
public:
    enum Flag : unsigned { YES = 1, NO = 2, OK = 4, CANCEL = 8, NONMODAL = 0x8000 };

    struct Setup {
        QString text {};
        QString title {};
        unsigned flags = OK;
        EventListener closeHandler {}; // called when the alert has gone
        QString iconClass {};
        QString styleNameMessage {};
        QString styleNameTitle {};
    };
    static Ref<CustomAlert> show(DisplayObject& parent, const Setup& setup);
    static void removeAlert(); // the latest that is still there, without an answer
    static void positionAlert();
    static bool isDisplayed();

    CustomAlert();

    unsigned buttonFlags = OK;
    QString iconClass; // for its owner
    void setText(const QString& text);
    void setStyleNameTitle(const QString& name);
    void setStyleNameMessage(const QString& name);

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    void keyDownHandler(KeyEvent& event) override;

private:
    void alertActionHandler(Flag answer);
    void leave();

    Label* const _message; // children
    QList<Button*> _buttons;
    int _rowWidth = 0;
    double _keysAnswerFrom = 0; // by the clock
};

} // namespace rillex::suite
