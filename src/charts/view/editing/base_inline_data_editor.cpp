/*
 * Matches a pool of drag handles to a list of records. Handles are reused from the front, surplus
 * ones are disposed of from the back and new ones start hidden; then each gets its record and is
 * laid over the record's stage rectangle.
 */
#include "charts/view/editing/base_inline_data_editor.h"

namespace rillex::charts {

void BaseInlineDataEditor::setVoData(const QList<VOInlineEditor>& records)
{
    while (_handles.size() > records.size()) {
        Ref<InlineDataEditor> spare = _handles.takeLast();
        dispose(spare);
    }
    while (_handles.size() < records.size()) {
        _handles.append(addInitiated(make<InlineDataEditor>()));
        _handles.last()->setVisible(false);
    }
    // Before the layer has a parent only the number of handles is settled; they get neither record
    // nor place.
    if (!parent())
        return;
    for (qsizetype i = 0; i < records.size(); ++i) {
        const QRectF& bounds = records[i].rectDimensions;
        const QPointF corner = fromStage(bounds.topLeft());
        _handles[i]->setVoData(records[i]);
        _handles[i]->place(QRect(toInteger(corner.x()), toInteger(corner.y()), toInteger(bounds.width()), toInteger(bounds.height())));
    }
}

void BaseInlineDataEditor::removeAllItems()
{
    _handles.clear();
    CustomSprite::removeAllItems();
}

} // namespace rillex::charts
