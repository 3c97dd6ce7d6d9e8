#pragma once

#include "presentation/elements/icons/icon_view.h"

namespace rillex::presentation {

// An icon beside a text. In a text box it has that text's highlight colour and shows an "icon" node; a slide's own has the
// placeholder colour and shows the "iconImagePath" of a "placeholder" node.
class GraphicPlaceHolder : public IconView {
public:
    quint32 placeholderColor() const { return _placeholderColor; }
    void setPlaceholderColor(quint32 color);

protected:
    quint32 colorOfSurroundings() const override;
    QString pathOf(const Xml& node) const override;

private:
    quint32 _placeholderColor = 0;
};

} // namespace rillex::presentation
