#pragma once

#include "ui/controls/p_label.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_component.h"
#include "ui/model/vo/title_vo.h"

namespace rillex::ui {

// A strip of a popup, with a line along one of its edges. Its outer corners are those of the PopupShell that holds it.
class PopupBand : public VXComponent {
public:
    bool drawSeparator = true;
    quint32 separateColor = 0xffffff;
    int separateThickness = 1;

protected:
    int shellRadius() const;
    void drawBand(const CornerRadii& radii, double lineY);
};

// The band with the title and the close button. It closes nothing itself: its owner hears of Close, which bubbles.
class PopupHeader : public PopupBand {
public:
    const QString& title() const { return _title; }
    void setTitle(const QString& title);
    QString titleStyle = u"popupTitleText"_s; // these three for a title that is set from now on
    QString titleColor = u"grey800"_s;
    QString titleAlign = u"left"_s;
    const Ref<TitleVO>& titleVO() const { return _titleVO; }
    void setTitleVO(const Ref<TitleVO>& style); // the space beside the title
    bool showClose() const { return _showClose; }
    void setShowClose(bool shows);
    // Places the title (null where there is none) and the close button instead.
    std::function<void(PLabel*, VXButton*)> headerResizeMethod;
    void closePopup();

    inline static const QString Close = u"close"_s;

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    void drawBG() override;
    void createTitleDisplay();
    void destroyTitleDisplay();
    PLabel* titleDisplay() const { return _titleDisplay.get(); }

private:
    void positionTitle();

    QString _title;
    Ref<TitleVO> _titleVO;
    bool _showClose = true;
    Ref<PLabel> _titleDisplay;
    Ref<VXButton> _closeButton;
};

// A band for an owner's controls, below the header.
class PopupSubHeader : public PopupBand {
public:
    PopupSubHeader();

protected:
    void drawBG() override;
};

// A band for buttons, at the bottom.
class PopupFooter : public PopupBand {
protected:
    void drawBG() override;
};

// A line as wide as itself, and one pixel high.
class HDivider : public Sprite {
public:
    HDivider() { drawBG(); }
    double width() const override { return _width; }
    double height() const override { return _height; }
    void setWidth(double width) override;
    void setHeight(double height) override { _height = height; }

private:
    void drawBG();

    double _width = 1;
    double _height = 1;
};

} // namespace rillex::ui
