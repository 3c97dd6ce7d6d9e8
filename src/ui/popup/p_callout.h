#pragma once

#include "ui/model/arrow_positions.h"
#include "ui/model/vo/callout_vo.h"
#include "ui/popup/popup_bands.h"
#include "ui/popup/popup_content.h"

namespace rillex::ui {

// A popup that points at the control it belongs to: a header with a title and a close button, a body that scrolls, and a
// footer for buttons. It is as high as its content, up to a limit.
//
// Its owner closes it when it hears PopupHeader::Close.
class PCallout : public VXComponent, public PopupShell, public ArrowPositions {
public:
    // A style of VXElementsModel::styleCache, set before the callout is first shown; it replaces the looks below.
    const QString& calloutStyleName() const { return _calloutStyleName; }
    void setCalloutStyleName(const QString& name);
    const Ref<CalloutVO>& calloutStyle() const { return _calloutStyle; }

    int headerHeight = 40;
    int footerHeight = 30;
    int maxAllowedHeight = 0; // 0: any
    int topPadding = 0;
    int bottomPadding = 0;
    quint32 borderColor = 0x666666;
    int borderThickness = 1; // 0: no border
    QString arrowPosition = BOTTOM_CENTER;
    bool defaultContentBase = true; // has a body
    QString titleColor = u"grey700"_s;
    QString titleAlign = u"left"_s;
    QString subTitleStyle = u"heading4"_s; // for their owners
    QString subTitleColor = u"darkGrey3"_s;

    const QString& title() const { return _title; }
    void setTitle(const QString& title);
    const QString& titleStyle() const { return _titleStyle; }
    void setTitleStyle(const QString& name);
    bool showHeader() const { return _header->isVisible(); }
    void setShowHeader(bool shows);
    bool showFooter() const { return _footer->isVisible(); }
    void setShowFooter(bool shows);
    bool showClose() const { return _header->showClose(); }
    void setShowClose(bool shows) { _header->setShowClose(shows); }
    void setHeaderColor(const QString& name) { _header->backgroundColor = name; }
    void setHeaderAlpha(int alpha) { _header->backgroundAlpha = alpha; }
    void setFooterColor(const QString& name);
    void setFooterAlpha(int alpha) { _footer->backgroundAlpha = alpha; }

    PopupHeader* header() const { return _header.get(); }
    PopupContent* content() const { return _content.get(); } // null without a body, and before the callout is first shown
    PopupFooter* footer() const { return _footer.get(); }
    int contentYPosition() const { return _contentYPosition; }

    template <typename T> T* addContent(const Ref<T>& object) { return _content->addContent(object); }
    void addSubtitle(const QString& text, const QString& textStyle = u"calloutDarkSubHeading"_s, const QString& colorName = u"battleShipGrey"_s,
        double leading = 0, const QString& align = u"left"_s);
    void addGap(int pixels);
    void addDivider();
    template <typename T> T* addToFooter(const Ref<T>& object) { return _footer->addChild(object); }

    void resize() override;

protected:
    void createChildren() override;
    void drawBG() override;
    void applyStyleFromCache();

private:
    QString _calloutStyleName;
    Ref<CalloutVO> _calloutStyle;
    QString _title;
    QString _titleStyle = u"heading1"_s;
    Ref<PopupHeader> _header = make<PopupHeader>();
    Ref<PopupContent> _content;
    Ref<PopupFooter> _footer = make<PopupFooter>();
    int _contentYPosition = 0;
};

} // namespace rillex::ui
