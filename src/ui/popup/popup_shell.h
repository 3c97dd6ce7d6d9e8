#pragma once

#include "ui/model/vo/callout_vo.h"
#include "ui/popup/popup_bands.h"
#include "ui/popup/popup_content.h"

namespace rillex::ui {

// The base of popups that have a header with a title and a close button, a body, and a footer for buttons. Content is added
// once the popup has a parent.
//
// Their owner closes them when it hears PopupHeader::Close.
class PopupShell : public VXComponent {
public:
    // A style of VXElementsModel::styleCache, set before the popup is first shown; it replaces the looks below.
    const QString& calloutStyleName() const { return _calloutStyleName; }
    void setCalloutStyleName(const QString& name);
    const Ref<CalloutVO>& calloutStyle() const { return _calloutStyle; }

    int headerHeight = 40;
    int footerHeight = 30;
    int topPadding = 0; // around the body
    int bottomPadding = 0;
    int cornerRadius = 0;
    quint32 borderColor = 0x666666;
    int borderThickness = 1; // 0: no border
    void setHeaderColor(const QString& name) { _header->backgroundColor = name; }
    void setHeaderAlpha(int alpha) { _header->backgroundAlpha = alpha; }
    void setFooterColor(const QString& name);
    void setFooterAlpha(int alpha) { _footer->backgroundAlpha = alpha; }

    const QString& title() const { return _header->title(); }
    void setTitle(const QString& title) { _header->setTitle(title); }
    void setTitleStyle(const QString& name) { _header->titleStyle = name; } // these three before the popup is first shown
    void setTitleColor(const QString& name) { _header->titleColor = name; }
    void setTitleAlign(const QString& align) { _header->titleAlign = align; }
    bool showHeader() const { return _header->isVisible(); }
    void setShowHeader(bool shows);
    bool showFooter() const { return _footer->isVisible(); }
    void setShowFooter(bool shows);
    PopupHeader* header() const { return _header.get(); }
    virtual PopupContentBase* content() const = 0;
    PopupFooter* footer() const { return _footer.get(); }

    template <typename T> T* addContent(const Ref<T>& object) { return content()->addContent(object); }
    void addGap(int pixels) { content()->addGap(pixels); }
    void addDivider() { content()->addDivider(); }
    template <typename T> T* addToFooter(const Ref<T>& object) { return _footer->addChild(object); }

protected:
    virtual void applyStyleFromCache();
    void addLine(const QString& text, const QString& textStyle, const QString& colorName, double leading = 0, const QString& align = u"left"_s);

    // For resize()
    void place(VXComponent& part, double y, double height); // between the borders
    void placeBands();
    static void centreChildren(const Sprite& band);

private:
    QString _calloutStyleName;
    Ref<CalloutVO> _calloutStyle;
    const Ref<PopupHeader> _header = make<PopupHeader>();
    const Ref<PopupFooter> _footer = make<PopupFooter>();
};

} // namespace rillex::ui
