#pragma once

#include "presentation/slide/image_record.h"
#include "table/editor/base_grid_table_editor.h"
#include "table/element/edited_view.h"
#include "table/frame/grid_resizer.h"
#include "table/playback/walked_view.h"

namespace rillex::table {

// What is around every grid. It owns the model, places the grid by the percentages that the table stores, and has the frame by
// which people change those. What concerns cells and the selection is asked of the grid itself.
class BaseTableView : public custom::CustomSprite, public presentation::ElementView, public WalkedView, public EditedView {
public:
    ~BaseTableView() override;

    BaseGridTableEditor& grid() const { return *_grid; }
    GridResizer* resizer() const { return _resizer; } // null for a table that has no frame
    const VOTableView& voTableView() const { return _voTableView; }

    void draw(const Xml& node) override; // it counts as drawn at once: pictures and icons come when they come
    Xml dataProvider() const { return _cellModel->xmlGrid().copy(); }
    void setDataProvider(const Xml& node) override; // edited in place; without one, a new table
    void createTableDataProvider(int rows, int columns, int viewType = GridConstants::TABLE_VIEW_ONLY);
    QList<presentation::ImageRecord> getImageAssets() const; // one for each cell whose picture is at hand

    void setVoStyle(const VOGridStyle& style);
    void setVoSlideshowCallout(const custom::VOCalloutSlideshow& style) override { walk().setCalloutStyle(style); }
    StepWalk& walk() const override { return _grid->walk(); }

    // Editing
    void setEditInline(bool editInline) override;
    void setResizeable(bool resizeable);
    void activate() override { _grid->activate(); }
    void deactivate() override;
    void focusOut() { _grid->clearSelector(); }
    void setFnChangeSlideView(const UndoableStep::SlideHook& show) override { _grid->setFnChangeSlideView(show); }
    void setFnUndoRedoDataUpdate(const UndoableStep::UndoRedoHook& update) override { _grid->setFnUndoRedoDataUpdate(update); }

    // The table in the view, in percent; a place of -1 is the middle.
    QSize sizePercent() const;
    void doGridSizeChangeOperation(const QString& property, int value);
    void doGridDimensionChangeOperation(int x, int y, int width, int height);

    void resize() override;
    void removeAllItems() override;

protected:
    explicit BaseTableView(const VOTableView& options = {});

    CellModel& cellModel() const { return *_cellModel; }
    const VOGridStyle& voStyle() const { return _voStyle; }
    void setGrid(const Ref<BaseGridTableEditor>& grid); // for the constructor of a kind
    void bindModel(const Xml& node); // the grid shows it after showData()
    void showData();

    virtual QRectF tableBox() const;
    virtual void drawBG() {}

private:
    void createResizer();
    void changePlace(const Ref<BaseOperation>& operation);
    void showResizersHandler(DataEvent& event);
    void resizeBeginHandler(DataEvent& event);
    void resizeProgressHandler();
    void resizeCompleteHandler();
    void cancelDrag();

    const VOTableView _voTableView;
    const Ref<CellModel> _cellModel = make<CellModel>();
    VOGridStyle _voStyle;
    Ref<BaseGridTableEditor> _grid;
    Ref<GridResizer> _resizer;
    bool _resizeable = false;

    struct Drag {
        Qt::Edges edges; // that follow the pointer; none when the whole frame does
        QPointF grip; // from the frame's corner to the pointer
    };
    std::optional<Drag> _drag;
};

} // namespace rillex::table
