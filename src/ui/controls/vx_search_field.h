#pragma once

#include "ui/controls/vx_component.h"

namespace rillex::ui {

class VXButton;
class VXTextField;

// A round search box. Its buttons come when there is something to search for or to clear.
class VXSearchField : public VXComponent {
public:
    VXSearchField();

    const QString& prompt() const { return _prompt; }
    void setPrompt(const QString& prompt);
    QString text() const;
    void addSearchText(const QString& text); // as if it had been searched for
    void setFocusInSearchField();

    // Set before the field is first shown
    QString textFieldStyleName = u"searchTextField"_s;
    QString searchFieldBgStyle = u"gridTextField"_s; // of the border and the background
    bool borderVisible = true;
    bool minimal = false; // begins as a magnifier, which opens by a click

    inline static const QString Search = u"search"_s;
    inline static const QString ClearSearch = u"clearSearch"_s;

protected:
    void createChildren() override;
    void drawBG() override;
    void resize() override;

private:
    void addEvents();
    void search();
    void clear();
    void open();
    void clicked();
    void left();
    void showButtons();
    void keyPressed(KeyEvent& event);
    void hover(bool over);

    QString _prompt;
    double _originalWidth = notANumber; // while the field is collapsed
    bool _hovered = false;
    VXTextField* _text = nullptr; // children, from back to front
    Sprite* _magnifier = nullptr;
    VXButton* _clear = nullptr;
    VXButton* _search = nullptr;
};

} // namespace rillex::ui
