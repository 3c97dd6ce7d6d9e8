/*
 * A callout whose whole content is one label: an empty label counts as nothing to say, and
 * clearing the content is the same as setting an empty one.
 */
#pragma once

#include "runtime/display/text_field.h"
#include "table/playback/callout_box.h"

namespace rillex::table {

// The description of a table's highlight.
class HighlightCallout : public CalloutBox {
public:
    HighlightCallout();

    const QString& label() const { return _label; }
    void setLabel(const QString& label);
    bool isValidLabel() const override { return !_label.isEmpty(); }
    void clearContent() override { setLabel({}); }

protected:
    void updateText() override;
    int layOutContent() override;
    void placeContent(const QRectF& body) override;

private:
    const Ref<TextField> _text;
    QString _label;
};

} // namespace rillex::table
