#pragma once

#include "charts/view/editing/inline_data_editor.h"

namespace rillex::charts {

// A layer over a chart's plot with a handle for each value. The handles are hidden until their item is selected.
class BaseInlineDataEditor : public CustomSprite {
public:
    void setVoData(const QList<VOInlineEditor>& records);
    const QList<Ref<InlineDataEditor>>& inlineEditorItems() const { return _handles; }
    void removeAllItems() override;

private:
    QList<Ref<InlineDataEditor>> _handles;
};

} // namespace rillex::charts
