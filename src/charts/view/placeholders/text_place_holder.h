#pragma once

#include "charts/view/controls/text_field_sprite.h"
#include "charts/view/placeholders/base_place_holder.h"

namespace rillex::charts {

// A short text, as large as its slot allows. It is there at once, and reports nothing.
class TextPlaceHolder : public BasePlaceHolder {
public:
    TextPlaceHolder() { _type = ChartConstants::STR_TEXT; }

    void updateDisplay(int index, const PlaceholderData& data, const QString& text, std::optional<quint32> color = {}) override;
    void setFontSize(int size) override; // until it is fitted again
    TextFieldSprite* text() const { return _text; }

protected:
    void drawElement() override;

private:
    Ref<TextFieldSprite> _text;
};

} // namespace rillex::charts
