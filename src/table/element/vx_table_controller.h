#pragma once

#include "grid/model/cell_address.h"
#include "table/element/element_controller.h"

namespace rillex::table {

class TavroInlineTableEditor;

// The controller of a table on a slide. Beyond what all edited elements have, it takes on a mood's table theme, carries picks of
// pictures and icons between a cell and the host, and gives all tables the document's pictures.
class VXTableController : public ElementController {
public:
    VXTableController();

    void applyMoods(const presentation::MoodsAssetPropertiesVO* settings) override;
    void removeMoods() override;

    // The host's answers to what a cell has asked for
    void applyImage(const QString& path, const QImage& picture) override;
    void applyIcon(const QString& name) override;
    QList<presentation::ImageRecord> getImageAssets() override;

    void pasteLocalClipboardData(const custom::VOCopyClipboard& copied) override;
    void pasteClipboardData(const custom::VOPasteClipboard& foreign) override;
    std::shared_ptr<custom::VOCopyClipboard> copyToClipboard() override;

    void updateUndoRedoTableData(const QString& xml) override { restore(xml); }

protected:
    void applyLooks(const ElementLooks& looks) override;
    void addViewListeners(DisplayObject& view) override;

private:
    TavroInlineTableEditor* view() const;
    void changeTheme(const QString& theme);
    void graphicAsked(DataEvent& event);

    CellPosition _askingCell;
    QString _themeBeforeMood;
};

} // namespace rillex::table
