#pragma once

#include "custom/model/vo/vo_button_state.h"

#include <QList>
#include <QString>

#include <array>

namespace rillex::custom {

// How a control looks: its font, and a colour for its text, its background and its border in each state.
class VOComponentStyle {
public:
    static constexpr quint32 selectionColor = 0x2fb7f0;

    VOComponentStyle();

    const QString& fontFamily() const { return _fontFamily; }
    void setFontFamily(const QString& family); // an empty one stands for the application's regular font
    int fontSize() const { return _fontSize; }
    void setFontSize(int size); // at least 4

    QString hAlignText = u"left"_s;
    bool bold = false;
    bool italic = false;
    bool underline = false;

    quint32 fontColor = 0x353f42;
    quint32 fontColorMouseOver = 0x353f42;
    quint32 fontColorMouseDown = 0x353f42;
    quint32 fontColorSelected = selectionColor;
    quint32 fontColorDisabled = 0xbcc8cc;

    quint32 bgColor = 0xffffff;
    quint32 bgColorMouseOver = 0xffffff;
    quint32 bgColorMouseDown = 0xffffff;
    quint32 bgColorSelected = 0xffffff;
    quint32 bgColorDisabled = 0xd3dde0;

    quint32 borderColor = 0xd3dde0;
    quint32 borderColorMouseOver = 0xd3dde0;
    quint32 borderColorMouseDown = 0xd3dde0;
    quint32 borderColorSelected = 0xd3dde0;
    quint32 borderColorDisabled = 0xd3dde0;

    quint32 extraColor = 0xe1e8eb;
    QList<quint32> extraColors; // each control has a meaning of its own for them

    // The same fields by state
    using StateColors = std::array<quint32 VOComponentStyle::*, 5>;
    static const StateColors fontColors;
    static const StateColors bgColors;
    static const StateColors borderColors;
    quint32 fontColorIn(ControlState state) const { return this->*fontColors[size_t(state)]; }
    quint32 bgColorIn(ControlState state) const { return this->*bgColors[size_t(state)]; }
    quint32 borderColorIn(ControlState state) const { return this->*borderColors[size_t(state)]; }

    // One colour for all five states.
    void setCommonFontColor(quint32 color);
    void setCommonBGColor(quint32 color);
    void setCommonBorderColor(quint32 color);
    // The disabled state takes the normal colour.
    void setFontColors(quint32 normal, quint32 over, quint32 down, quint32 selected = selectionColor);
    void setBGColors(quint32 normal, quint32 over, quint32 down, quint32 selected = selectionColor);
    void setBorderColors(quint32 normal, quint32 over, quint32 down, quint32 selected = selectionColor);

    // Of the colours, only those of the normal state.
    void setFontStyles(const QString& family, int size, quint32 color, const QString& alignment = u"left"_s, bool isBold = false);
    void setBasicComponentStyles(quint32 background, const QString& family, int size, quint32 color, quint32 border = 0xd3dde0);

    bool operator==(const VOComponentStyle&) const = default;

private:
    QString _fontFamily;
    int _fontSize = 12;
};

} // namespace rillex::custom
