// What an editor asks of the element, and what it hears from it.
#include "stacks/view/stack_sprite.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/vo/vo_floater_data.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_utils.h"
#include "stacks/view/stack_selector.h"

namespace rillex::stacks {

using custom::EditorEvent;
using custom::EditorEventConstants;
using presentation::HostEditor;
using presentation::JQModel;

// The flag is kept even without a stack, and isEditable() answers from it. The sprite's children
// take or refuse the pointer along with it.
void StackSprite::setEditable(bool editable)
{
    _editable = editable;
    setChildrenAcceptPointer(editable);
    if (_stack)
        _stack->setEditable(editable);
}

void StackSprite::goToSequence(int position)
{
    if (const Ref<Stack> stack = _stack)
        stack->goToSequence(position);
}

// The node goes to the sprite, its host and its slide first, and only then to the stack. Without a
// stack it is still stored and passed on, but nothing is drawn.
void StackSprite::drawStackToSequence(const Xml& node, int position)
{
    _node = node;
    // Only a parent that is a slide element is told; under any other parent the sprite alone keeps
    // the node.
    if (auto* host = as<presentation::SlideElement>(parent()))
        host->setData(node);
    if (const presentation::Slide* slide = ownerSlide())
        presentation::SlideUtils::updateSlideElementData(node, *slide);
    if (const Ref<Stack> stack = _stack) {
        // Comes before the drawing, because the stack may complete within the call.
        _awaitsCompletion = true;
        // ownDrawingData() is given no node, so _node has to be the new one by now, and the stack
        // needs its data before it can go to a position.
        stack->setData(ownDrawingData());
        stack->drawStackToSequence(position);
    }
}

// The editor's panel floats above the middle of the frame.
void StackSprite::selectionChanged(const DataEvent& event)
{
    const presentation::EngineHost& host = JQModel::instance().main();
    // Data without an object means that nothing is selected any more. The panel is hidden and
    // _floaterPoint stays, so the next selection still hands on the last point.
    if (!event.data.toObject()) {
        if (HostEditor* editor = host.editorInstance())
            editor->hideFloaterProperties();
        return;
    }
    const StackSelector& frame = _stack->selector();
    // The middle of the frame's upper edge: a frame at x 40, y 30 with a width of 200 gives (140,
    // 30) in the stack, which is then taken to the stage and on to the host.
    const QPointF point = host.globalToLocal(_stack->toStage({ frame.x() + frame.width() / 2, frame.y() }));
    // The exchange hands over the previous point while the member takes the new one. With
    // selections at A and then B, the first event carries no point and the second carries A.
    const auto floater = make<custom::VOFloaterData>(true, _model.family.nodeName, std::exchange(_floaterPoint, point), event.data);
    dispatch<EditorEvent>(EditorEventConstants::UPDATE_FLOATER_PROPERTIES, floater, Bubbles::Yes);
    // The new point travels separately, after the properties.
    dispatch<EditorEvent>(EditorEventConstants::POSITION_FLOATER_PROPERTIES, record({ { u"x"_s, point.x() }, { u"y"_s, point.y() } }), Bubbles::Yes);
}

// --- Only for pictures

Ref<Stack> ImageStackSprite::createStack()
{
    const auto stack = make<ImageStack>();
    // Attached before the stack is handed out, so that no request for the editor is missed.
    stack->addEventListener(ImageStackEventConstant::EVENT_IMAGE_STACK_EDITOR, { this, &ImageStackSprite::openEditor });
    return stack;
}

void ImageStackSprite::openEditor()
{
    // The data is that of the graphic on the slide in the editor, not the sprite's own; without a
    // graphic nothing opens.
    if (const presentation::SlideElement* graphic = presentation::SlideUtils::getGraphicAsset(slideInEditor()))
        JQModel::instance().main().showPopupImageStackEditor(graphic->data());
}

// An editor writes the change into the node itself, so that it can be undone.
void ImageStackSprite::pasteClipboardData(const custom::VOPasteClipboard& clipboard)
{
    QStringList paths;
    for (const custom::VOClipboardImage& image : clipboard.arrBitmaps) {
        // The bitmap is filed under its path before the node is made to name that path. The paths
        // keep the clipboard's order.
        _model.arrAllImages.insert(image.imagePath, image.bmpd);
        paths.append(image.imagePath);
    }
    JQModel& document = JQModel::instance();
    const presentation::Slide* slide = slideInEditor();
    // With a slide the work is done on a copy, so data() stays as it was until the editor inserts
    // the changed node.
    const Xml changed = ImageStackModel::instance().getUpdatedImageStackData(slide ? data().copy() : data(), paths);
    document.setSelectedChartsViewData(changed);
    if (slide)
        document.main().editorInstance()->insertChart(changed, slide->id());
    document.main().forceClearGarbage();
}

} // namespace rillex::stacks
