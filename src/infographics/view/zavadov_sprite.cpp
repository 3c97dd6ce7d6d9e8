/*
 * Puts an infographic page on a slide. The first draw() that finds a size builds the page, fits it
 * centred into the element and adds whatever editing tools are registered. When the page reports
 * its controls drawn, a delay follows, then the parent hears of completion and the slide's
 * thumbnail is renewed. A request for a picture goes out through askForImage() and is answered
 * through addImageHandler(); _imageEvent and _imageIndex carry between the two what was asked for.
 */
#include "infographics/view/zavadov_sprite.h"

#include "custom/events/editor_event.h"
#include "infographics/controls/fxg_multiple_image_placeholder.h"
#include "infographics/controls/grid.h"
#include "infographics/model/zavadov_data_model.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/slide/slide_element.h"
#include "runtime/asset/class_registry.h"

namespace rillex::infographics {

namespace {

using presentation::JQModel;

constexpr double settlingTime = 500; // texts report before they have their fonts

// Null unless something is being edited and the host's controller is of the kind that infographics
// need, so callers test it before they ask for a dialog.
presentation::HostEditorController* editorController()
{
    return Page::editor() ? dynamic_cast<presentation::HostEditorController*>(JQModel::instance().editorController.get()) : nullptr;
}

// The size of the slide that a page was made for, where its controls tell: together they reach from one corner of a usual slide to the
// other. Else it was made for this one, and so were those that fill its width or height.
QSizeF sizeOfDesign(const Xml& page, QSizeF slide)
{
    static const QList<QSize> usualSlides { { 1024, 768 }, { 1280, 720 }, { 1920, 1080 } };
    QRectF reach;
    // Uniting with a null rectangle changes nothing, so the empty start does not pull 0, 0 into
    // the reach: it begins there only if controls do.
    for (const Xml& control : page.elements())
        reach |= QRectF(QPointF(numberOf(control, PROP_X), numberOf(control, PROP_Y)), sizeOf(control));
    const QSize size = reach.size().toSize(), room = slide.toSize();
    // Controls reaching 1280 x 720 on a 1280 x 800 slide fill its width and count as made for it.
    // On 1920 x 1080 they fill neither side, and 1024 x 768 on 1280 x 720 is too high; both keep
    // their own size as the design and get scaled.
    const bool fits = size.boundedTo(room) == size && (size.width() == room.width() || size.height() == room.height());
    return reach.topLeft() == QPointF() && usualSlides.contains(size) && !fits ? QSizeF(size) : slide;
}

template <typename Tool>
Ref<Tool> makeTool()
{
    return isClassRegistered(Tool::registeredName) ? Ref<Tool>(as<Tool>(makeByName(Tool::registeredName))) : nullptr;
}

} // namespace

void ZavadovSprite::draw(const Xml& node)
{
    _data = node;
    // A page that exists stays as it is; after clear() the next call builds another.
    if (_page || _size.isEmpty())
        return;
    setAcceptsPointer(Page::editor() != nullptr);
    setChildrenAcceptPointer(Page::editor() != nullptr);
    createPage();
    createTools();
}

void ZavadovSprite::createPage()
{
    _page = addChildAt(make<Page>(), 0);
    // The listeners come before setDataProvider(), which may draw all controls, and so send the
    // event, before it returns.
    _page->addEventListener(EVENT_DRAW_THUMBNAIL, { this, &ZavadovSprite::pageDrawn });
    _page->addEventListener(EVENT_DRAW_THUMBNAIL_ON_DROP, { this, &ZavadovSprite::updateThumbnail });
    const QSizeF design = sizeOfDesign(_data, _size);
    // The smaller ratio keeps the whole page visible: 1280 x 720 in 1024 x 768 gives 0.8, hence
    // 1024 x 576, with 96 left free above and below.
    const double scale = std::min(width() / design.width(), height() / design.height());
    _page->setWidth(design.width());
    _page->setHeight(design.height());
    _page->setScale(scale);
    _page->move((width() - design.width() * scale) / 2, (height() - design.height() * scale) / 2);
    _page->setDataProvider(_data);

    QList<Weak<Page>>& pages = ZavadovDataModel::instance().acPages;
    // The model holds pages weakly, so entries of deleted ones are dropped here before the list
    // grows.
    pages.removeIf([](const Weak<Page>& page) { return !page; });
    pages.append(_page);
}

// The first that is missing ends it; then nobody hears what the controls ask for.
void ZavadovSprite::createTools()
{
    if (!(_transformTool = makeTool<TransformTool>()))
        return;
    if (Page::editor())
        Page::editor()->addTransformTool(_transformTool);
    _page->addEventListener(EVENT_UPDATE_TRANSFORM_BOUNDS, { _transformTool.get(), &TransformTool::updateBounds });
    _page->addEventListener(EVENT_EDIT_ICON_POSITION, { _transformTool.get(), &TransformTool::updateImageEditPosition });

    const Ref<SelectorTool> selector = makeTool<SelectorTool>();
    if (!selector)
        return;
    addChild(selector);
    if (!(_transformOps = makeTool<TransformOperations>()))
        return;
    _transformOps->attach(*this, *_transformTool);
    addChild(make<Shape>())->setName(u"shGroupSelector"_s);
    addChild(make<Sprite>())->setName(u"spImage"_s);

    // Made last: where _editManager exists, _transformTool does too, which is why other methods
    // test only the former. The listeners that use it are added only from here on.
    if (!(_editManager = makeTool<ZavadovEditManager>()))
        return;
    _editManager->attach(*this);
    _page->addEventListener(EVENT_REPLACE_IMAGE, { this, &ZavadovSprite::askForImage });
    _page->addEventListener(EVENT_ADD_IMAGE_IN_GRID, { this, &ZavadovSprite::askForImage });
    _page->addEventListener(EVENT_EDIT_IMAGE, { this, &ZavadovSprite::editImage });
    _page->addEventListener(EVENT_EDIT_ICON, [](Event&) { JQModel::instance().main().showIconMenu(u"zavadovIcons"_s, {}); });
}

void ZavadovSprite::pageDrawn()
{
    // Heard once for a page, so that a further drawing does not announce completion again.
    _page->removeEventListener(EVENT_DRAW_THUMBNAIL, { this, &ZavadovSprite::pageDrawn });
    callLater(settlingTime, { this, &ZavadovSprite::complete });
}

void ZavadovSprite::complete()
{
    dispatch<custom::EditorEvent>(u"SlideEditorUpdateSidePanelPropertiesEvent"_s, Value(), Bubbles::Yes);
    if (parent())
        parent()->dispatch(Event::Complete);
    updateThumbnail();
}

void ZavadovSprite::updateThumbnail()
{
    if (const auto* host = as<presentation::SlideElement>(parent()); host && host->owner())
        host->owner()->updateSlideThumbnail();
}

void ZavadovSprite::clear()
{
    if (_editManager) {
        _editManager->removeDragDropEvents();
        _editManager->removeMouseMoveEvents();
    }
    // The member is emptied first, so calls that arrive while the page is taken apart find none;
    // the local reference keeps it alive until it is removed.
    if (const Ref<Page> page = std::exchange(_page, nullptr)) {
        page->clear();
        removeChild(page);
    }
}

void ZavadovSprite::applyDocTheme()
{
    if (_page)
        _page->applyDocTheme();
}

// --- Playing

void ZavadovSprite::setBoolAnimation(bool animated)
{
    if (_page)
        _page->boolAnimation = animated;
}

void ZavadovSprite::playAnimation(bool)
{
    // Without a page the end is announced at once, so that a listener waiting for it can go on.
    if (const Ref<Page> page = _page)
        page->playAnimation();
    else
        dispatch(EVENT_ALL_ANIMATION_COMPLETE, Bubbles::Yes, Cancelable::Yes);
}

void ZavadovSprite::stopAnimation()
{
    if (_page)
        _page->stopAnimation();
}

// --- With an editor's tools

void ZavadovSprite::askForImage(DataEvent& event)
{
    if (!editorController())
        return;
    // The answer brings only a path and a picture, so the kind of request and the cell are kept
    // here.
    _imageEvent = event.type();
    _imageIndex = event.data[u"index"_s].toInteger();
    const auto& label = JQModel::instance().fnGetLabel;
    editorController()->showImageSelectionView(
        presentation::Constants::STR_NODE_ZAVADOV, label ? label(u"titleLayouts"_s, u"PopUpImageEdit"_s) : QString());
}

void ZavadovSprite::addImageHandler(const QString& path, const QImage& picture)
{
    // Emptied even if the answer goes unused, so that one request for an empty cell does not
    // decide where a later picture goes.
    const bool wasForEmptyCell = std::exchange(_imageEvent, {}) == EVENT_ADD_IMAGE_IN_GRID;
    if (!_editManager)
        return;
    const DisplayObject* target = _transformTool->targets().value(0);
    if (wasForEmptyCell)
        _editManager->addImageInGrid(path, picture, _imageIndex);
    else if (const auto* grid = as<Grid>(target))
        _editManager->addImageInGrid(path, picture, grid->imageIndex());
    else if (const auto* placeholder = as<FXGMultipleImagePlaceholder>(target))
        _editManager->replaceImage(path, picture, placeholder->imageIndex());
}

void ZavadovSprite::editImage(DataEvent& event)
{
    if (!editorController())
        return;
    // Taken before the tool is given an empty selection, as the popup still needs the control that
    // was selected.
    const Ref<DisplayObject> target = _transformTool->targets().value(0);
    _editManager->showTransformTool({});
    editorController()->showPopupImageEditor(event.data.deepCopy(), target, event.targetAs<DisplayObject>()->name());
}

void ZavadovSprite::showPropertiesOfTargets()
{
    if (!Page::editor() || !_editManager)
        return;
    Page::editor()->updateProperties(_transformTool->targets(), _transformTool);
    _editManager->showTransformTool(_transformTool->targets());
}

} // namespace rillex::infographics
