#pragma once

#include "runtime/component/pop_up_manager.h"
#include "ui/controls/vx_search_field.h"
#include "ui/popup/popup_bands.h"
#include "ui/popup/popup_content.h"

namespace rillex {
class Clip;
}

namespace rillex::ui {

class CalloutVO;
class EmptyListNotification;

// The frame of the large popups: a header with a title, a search field and a close button, a band below it, a body and a
// footer. Panels derive from it and fill it once it has been added to a parent.
//
// It tells VXSearchField::Search when the user searches or clears the search; searchString() says for what. Its owner
// closes it when it hears PopupHeader::Close.
class PPopUpBase : public VXComponent, public PopupShell, public FocusContainer {
public:
    static constexpr int BUTTON_DEFAULT_WIDTH = 140;

    PPopUpBase();
    ~PPopUpBase() override;

    void setPopupDimensions();           // a height that suits the stage; by itself where nobody has set one
    void calculateAvailableScreenSize(); // a width between the paddings of the callout style

    // A style of VXElementsModel::styleCache, set before the popup is first shown; it replaces the looks below.
    const QString& calloutStyleName() const { return _calloutStyleName; }
    void setCalloutStyleName(const QString& name);

    int headerHeight = 40;
    int subHeaderHeight = 50;
    int footerHeight = 30;
    int topPadding = 0;
    int bottomPadding = 0;
    int borderThickness = 1; // 0: no border
    quint32 borderColor = 0x666666;
    QString subTitleStyle = u"heading3"_s; // of the notification in the footer
    QString notificationColor = u"orange"_s;
    QString notification;
    bool isDraggable = false; // by its header, from addEvents() on

    const QString& title() const { return _header->title(); }
    void setTitle(const QString& title) { _header->setTitle(title); }
    bool showHeader() const { return _header->isVisible(); }
    void setShowHeader(bool shows);
    bool showSubHeader() const { return _subHeader->isVisible(); }
    void setShowSubHeader(bool shows);
    bool showFooter() const { return _footer->isVisible(); }
    void setShowFooter(bool shows);
    PopupHeader* header() const { return _header.get(); }
    PopupSubHeader* subHeader() const { return _subHeader.get(); }
    PopupContentBase* content() const { return _content.get(); }
    PopupFooter* footer() const { return _footer.get(); }
    VXSearchField* searchField() const { return _searchField.get(); }
    void setSearchPrompt(const QString& prompt) { _searchField->setPrompt(prompt); }
    void setSearchText(const QString& text) { _searchField->addSearchText(text); }
    const QString& searchString() const { return _searchString; }

    template <typename T> T* addContent(const Ref<T>& item) { return _content->addContent(item); }
    void addSubtitle(const QString& text, const QString& textStyle = u"LargeSubHeadingDark"_s, const QString& colorName = u"darkGrey3"_s);
    void addGap(int pixels) { _content->addGap(pixels); }
    void addDivider() { _content->addDivider(); }
    template <typename T> T* addToHeader(const Ref<T>& child) { return _header->addChild(child); }
    template <typename T> T* addToSubHeader(const Ref<T>& child) { return _subHeader->addChild(child); }
    template <typename T> T* addToFooter(const Ref<T>& child) { return _footer->addChild(child); }

    void showFooterNotification(const QString& text, const QString& textStyle = u"LargeSubHeadingDark"_s, const QString& colorName = u"blue"_s);
    void createEmptyDocNotification(const Ref<DisplayObject>& icon, const QString& message, const QString& description);
    void hideEmptyListNotification();
    void showProgressBar(); // until it is hidden again, the popup takes no pointer
    void hideProgressBar();
    void applyPopupBlur(double transparency, double blur, const QString& colorName); // of what lies behind a modal popup
    void closePopup();

    void resize() override;

protected:
    void createChildren() override;
    void drawBG() override;
    void applyDropShadow() override;
    virtual void addEvents(); // for panels, once their own children exist
    virtual void removeEvents();
    virtual void applyStyleFromCache();

private:
    void searched();
    void startDragging();

    QString _calloutStyleName;
    Ref<CalloutVO> _calloutStyle;
    QString _searchString;
    Ref<PopupHeader> _header = make<PopupHeader>();
    Ref<PopupSubHeader> _subHeader = make<PopupSubHeader>();
    Ref<PopupContentBase> _content = make<PopupContentBase>();
    Ref<PopupFooter> _footer = make<PopupFooter>();
    Ref<VXSearchField> _searchField = make<VXSearchField>();
    Ref<TextField> _notification;
    Ref<EmptyListNotification> _emptyNotice;
    Ref<Clip> _busy;
};

} // namespace rillex::ui
