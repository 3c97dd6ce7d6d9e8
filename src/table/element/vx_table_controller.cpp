/*
 * Controls a table on a slide, on top of what ElementController does. Looks from the theme are
 * turned into a grid style, a line colour and a sheet for the view, and a mood's table theme is
 * applied as a property change. When a cell asks for a picture or an icon, graphicAsked remembers
 * the cell and turns to the host's picker; applyImage or applyIcon later takes that position and
 * fills the cell. Without a view, picks and clipboard calls change no cell.
 */
#include "table/element/vx_table_controller.h"

#include "custom/model/editor_model.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/engine_host.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/moods_asset_properties_vo.h"
#include "presentation/slide/slide_element.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/paint/contrast.h"
#include "table/element/tavro_inline_table_editor.h"

namespace rillex::table {

using namespace presentation;
using Constants::STR_NODE_TABLE;

namespace {

TableModel::DocImage getDocImageForTable(const QString& path)
{
    const JQModel& model = JQModel::instance();
    const SyncBmd* stored = model.getSroredImage(path);
    // A stored entry with a null bitmap counts as missing, and the export assets are asked next.
    // If they have none either, the picture is a null QImage, but the resource URL still goes
    // along.
    if (!stored || stored->bmpd.isNull())
        stored = model.getExportAssets(path, u"Image"_s).as<SyncBmd>();
    return { stored ? stored->bmpd : QImage(), custom::EditorModel::instance().appResourceURL };
}

void storeImage(const QString& path, const QImage& picture, const QByteArray& bytes)
{
    JQModel::instance().storeImage(path, picture, u"local"_s, bytes);
}

// Black ones vanish on a ground that is nearly as dark.
quint32 colorOfLinesOn(quint32 ground)
{
    constexpr quint32 black = 0x000000, white = 0xFFFFFF;
    // A contrast of 1.9 gives white lines, one of 2 keeps them black.
    return contrastOf(black, ground) < 2 ? white : black;
}

} // namespace

VXTableController::VXTableController()
    : ElementController({ STR_NODE_TABLE, TableEventConstants::UPDATE_VIEW, GridEventConstants::STORE_OPERATION, u"Table Undo Redo Xml error - "_s,
          SlideUtils::undoRedoTableData })
{
    // The hooks sit in the shared model. Each new controller sets the same two free functions,
    // which hold no controller and so stay valid after this one is gone.
    TableModel::instance().fnGetDocImages = getDocImageForTable;
    TableModel::instance().fnStoreDocImages = storeImage;
}

TavroInlineTableEditor* VXTableController::view() const
{
    return slideElement() ? slideElement()->elementAs<TavroInlineTableEditor>() : nullptr;
}

// --- Looks

void VXTableController::applyLooks(const ElementLooks& looks)
{
    VOGridStyle style;
    if (looks.componentTheme) {
        style.bgColor = style.fontColorNormal = looks.firstColor(u"body"_s, u"color"_s, 0x000000);
        style.highlightColor = looks.firstColor(u"items"_s, u"color"_s, 0xFFFFFF);
        style.fontColorHighlight = looks.firstColor(u"onHolderText"_s, u"innerColor"_s, 0x000000);
    }
    style.fontFamilyNormal = looks.secondaryBodyFont.value_or(style.fontFamilyNormal);
    style.fontFamilyHighlight = looks.bodyFont.value_or(style.fontFamilyHighlight);
    // The usual size follows the slide's growth, the smallest its height: at twice the usual slide
    // height the smallest size doubles. The style is built anew on each call, so the factors don't
    // pile up.
    if (owner()) {
        style.usualFontSize *= owner()->growth();
        style.smallestFontSize *= owner()->height() / Constants::usualSlideHeight;
    }
    if (!view())
        return;
    view()->grid().setColorOfLines(colorOfLinesOn(ThemeUtils::groundColorsOf(xmlSlide()).first()));
    view()->setSheet(ThemeUtils::sheetOnPhotoOf(xmlSlide()));
    view()->setVoStyle(style);
}

void VXTableController::applyMoods(const MoodsAssetPropertiesVO* settings)
{
    if (!view() || !settings || settings->gridTheme.isEmpty())
        return;
    // Has to be read before the change, because removeMoods goes back to it.
    _themeBeforeMood = view()->currentTheme();
    changeTheme(settings->gridTheme);
}

void VXTableController::removeMoods()
{
    changeTheme(_themeBeforeMood);
}

void VXTableController::changeTheme(const QString& theme)
{
    // Takes the same way as other property changes; a step that comes of it while the slide is
    // still drawing is dropped in storeOperation.
    doPropertyChangeOperation({ STR_NODE_TABLE, u"theme"_s, theme });
}

// --- Pictures and icons

void VXTableController::addViewListeners(DisplayObject& table)
{
    ElementController::addViewListeners(table);
    table.addEventListener(TableEventConstants::SELECT_TABLE_IMAGE, { this, &VXTableController::graphicAsked });
    table.addEventListener(TableEventConstants::SELECT_TABLE_ICON, { this, &VXTableController::graphicAsked });
}

void VXTableController::graphicAsked(DataEvent& event)
{
    event.stopImmediatePropagation();
    // The host's answer names no cell, so the position is kept here until then; a new request
    // replaces it.
    _askingCell = { event.data[u"row"_s].toInteger(), event.data[u"column"_s].toInteger() };
    const JQModel& model = JQModel::instance();
    if (event.type() == TableEventConstants::SELECT_TABLE_ICON)
        model.main().showIconMenu(Constants::STR_NODE_ICON, event.data[u"iconName"_s].toText());
    else if (auto* pickers = as<HostEditorController>(model.editorController))
        pickers->showImageSelectionView(STR_NODE_TABLE, model.fnGetLabel ? model.fnGetLabel(u"titleLayouts"_s, u"PopUpImageEdit"_s) : QString());
}

void VXTableController::applyImage(const QString& path, const QImage& picture)
{
    // Taken out even if the view is gone, so that a request serves one answer at most.
    const CellPosition cell = std::exchange(_askingCell, {});
    if (!view())
        return;
    // Stored before the cell hears of it, since the cell is given only the path.
    TableModel::instance().storeDocImage(path, picture);
    view()->grid().imageSelectComplete({ path, cell.row, cell.column });
}

void VXTableController::applyIcon(const QString& name)
{
    const CellPosition cell = std::exchange(_askingCell, {});
    if (view())
        view()->grid().iconSelectComplete(name, cell.row, cell.column);
    // Closes the panel also when there was no view to take the icon.
    JQModel::instance().main().closeIconPanel();
}

QList<ImageRecord> VXTableController::getImageAssets()
{
    return view() ? view()->getImageAssets() : QList<ImageRecord>();
}

// --- The clipboard

void VXTableController::pasteLocalClipboardData(const custom::VOCopyClipboard& copied)
{
    if (view())
        view()->grid().pasteLocalClipboardData(copied);
}

void VXTableController::pasteClipboardData(const custom::VOPasteClipboard& foreign)
{
    if (view())
        view()->grid().pasteClipboardData(foreign);
}

std::shared_ptr<custom::VOCopyClipboard> VXTableController::copyToClipboard()
{
    return view() ? view()->grid().copyToClipboard() : nullptr;
}

} // namespace rillex::table
