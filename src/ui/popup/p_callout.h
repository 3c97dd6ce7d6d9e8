#pragma once

#include "ui/model/arrow_positions.h"
#include "ui/popup/popup_shell.h"

namespace rillex::ui {

// A popup that points at the control it belongs to. It is as high as its content, up to a limit, beyond which its body
// scrolls.
class PCallout : public PopupShell, public ArrowPositions {
public:
    PCallout();

    int maxAllowedHeight = 0; // 0: any
    QString arrowPosition = BOTTOM_CENTER;
    bool defaultContentBase = true; // has a body
    QString subTitleStyle = u"heading4"_s; // for their owners
    QString subTitleColor = u"darkGrey3"_s;

    bool showClose() const { return header()->showClose(); }
    void setShowClose(bool shows) { header()->setShowClose(shows); }
    PopupContent* content() const override { return _content.get(); } // null without a body, and before the callout is first shown
    int contentYPosition() const { return _contentYPosition; }
    void addSubtitle(const QString& text, const QString& textStyle = u"calloutDarkSubHeading"_s, const QString& colorName = u"battleShipGrey"_s,
        double leading = 0, const QString& align = u"left"_s)
    {
        addLine(text, textStyle, colorName, leading, align);
    }

    void resize() override;

protected:
    void createChildren() override;
    void applyStyleFromCache() override;
    void drawBG() override;

private:
    Ref<PopupContent> _content;
    int _contentYPosition = 0;
};

} // namespace rillex::ui
