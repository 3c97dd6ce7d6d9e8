#pragma once

#include "custom/view/controls/labelled_button.h"

namespace rillex::custom {

// A text on a background with a border.
class LabelButtonSprite : public LabelledButton {
public:
    LabelButtonSprite();

    void setAutoSize(bool autoSize) { resizeWith(_autoSize, autoSize); } // as wide as the text needs

    void resize() override;

    inline static const QString SIZE_CHANGED = u"LabelButtonWidthChangeEvent"_s; // by its text

protected:
    void resizeChildren() override;
    virtual QString sizeChangedType() const { return SIZE_CHANGED; }

    bool _autoSize = false;
};

} // namespace rillex::custom
