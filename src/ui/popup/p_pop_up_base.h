#pragma once

#include "runtime/component/pop_up_manager.h"
#include "ui/controls/vx_search_field.h"
#include "ui/popup/popup_shell.h"

namespace rillex {
class Clip;
}

namespace rillex::ui {

class EmptyListNotification;

// The frame of the large popups, with a search field in its header and a band below it. Panels derive from it and fill it.
//
// It tells VXSearchField::Search when the user searches or clears the search; searchString() says for what.
class PPopUpBase : public PopupShell, public FocusContainer {
public:
    static constexpr int BUTTON_DEFAULT_WIDTH = 140;

    PPopUpBase();
    ~PPopUpBase() override;

    void setPopupDimensions();           // a height that suits the stage; by itself where nobody has set one
    void calculateAvailableScreenSize(); // a width between the paddings of the callout style

    int subHeaderHeight = 50;
    QString subTitleStyle = u"heading3"_s; // of the notification in the footer
    QString notificationColor = u"orange"_s;
    QString notification;
    bool isDraggable = false; // by its header, from addEvents() on

    bool showSubHeader() const { return _subHeader->isVisible(); }
    void setShowSubHeader(bool shows);
    PopupSubHeader* subHeader() const { return _subHeader.get(); }
    PopupContentBase* content() const override { return _content.get(); }
    VXSearchField* searchField() const { return _searchField.get(); }
    void setSearchPrompt(const QString& prompt) { _searchField->setPrompt(prompt); }
    void setSearchText(const QString& text) { _searchField->addSearchText(text); }
    const QString& searchString() const { return _searchString; }

    void addSubtitle(const QString& text, const QString& textStyle = u"LargeSubHeadingDark"_s, const QString& colorName = u"darkGrey3"_s)
    {
        addLine(text, textStyle, colorName);
    }
    template <typename T> T* addToHeader(const Ref<T>& child) { return header()->addChild(child); }
    template <typename T> T* addToSubHeader(const Ref<T>& child) { return _subHeader->addChild(child); }

    void showFooterNotification(const QString& text, const QString& textStyle = u"LargeSubHeadingDark"_s, const QString& colorName = u"blue"_s);
    void createEmptyDocNotification(const Ref<DisplayObject>& icon, const QString& message, const QString& description);
    void hideEmptyListNotification();
    void showProgressBar(); // until it is hidden again, the popup takes no pointer
    void hideProgressBar();
    void closePopup();

    void resize() override;

protected:
    void createChildren() override;
    void drawBG() override;
    void applyDropShadow() override;
    virtual void addEvents(); // for panels, once their own children exist
    virtual void removeEvents();

private:
    void searched();
    void startDragging();

    QString _searchString;
    Ref<PopupSubHeader> _subHeader = make<PopupSubHeader>();
    Ref<PopupContentBase> _content = make<PopupContentBase>();
    Ref<VXSearchField> _searchField = make<VXSearchField>();
    Ref<TextField> _notification;
    Ref<EmptyListNotification> _emptyNotice;
    Ref<Clip> _busy;
};

} // namespace rillex::ui
