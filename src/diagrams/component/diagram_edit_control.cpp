/*
 * Turns pointer, focus and lock changes on a diagram into its selection, its roll-over outline and
 * the boxes for both. A pointer event is traced to the element directly under uiLayout, and
 * selectableFor decides which element that stands for, if any. A click then goes to Selector and a
 * move to SelectorTool. Both are single instances shared with other diagrams, and their parent
 * tells whether they currently sit on this one. The host hears of changes through events, where an
 * empty value means that nothing is selected or rolled over.
 */
#include "diagrams/component/diagram_edit_control.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/data/items.h"
#include "diagrams/elements/png_shape.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/model/ui_event.h"
#include "diagrams/selection/selectors.h"
#include "runtime/display/stage.h"

namespace rillex::diagrams {

namespace {

// The corner of the upright box that has the same middle as the turned one.
QPointF getPointBeforeRotation(double angle, const QRectF& box)
{
    // The box is turned about its top left corner. For one at (100, 50), 40 wide and 20 high,
    // turned by 90 degrees, the half diagonal (20, 10) becomes (-10, 20), so the middle lies at
    // (90, 70) and the upright corner at (70, 60).
    const QPointF half(box.width() / 2, box.height() / 2);
    return box.topLeft() + QTransform().rotate(angle).map(half) - half;
}

bool isIcon(const Control* element)
{
    return element && element->type() == STR_ICONS;
}

} // namespace

DiagramEditControl::DiagramEditControl()
{
    addEventListener(PointerEvent::Click, { this, &DiagramEditControl::onMouseClick });
    addEventListener(PointerEvent::UpOutside, { this, &DiagramEditControl::releasedOutside });
    addEventListener(PointerEvent::Move, { this, &DiagramEditControl::onClickMouseDown });
    addEventListener(PointerEvent::RollOut, { this, &DiagramEditControl::removeSelectorTool });
    addEventListener(FocusEvent::KeyChange, { this, &DiagramEditControl::keyLeavesText });
    addEventListener(Event::RemovedFromStage, { this, &DiagramEditControl::removeSelectorTool }); // no roll-out will come
}

DiagramEditControl::~DiagramEditControl() = default;

// --- Locking

void DiagramEditControl::setEditable(bool editable)
{
    // Keeps this control alive to the end, as clearSelection sends an event whose listener might
    // let go of it.
    const Ref<DiagramEditControl> alive = this;
    _editable = editable;
    setAcceptsPointer(editable);
    setChildrenAcceptPointer(editable);
    if (!editable) {
        clearSelection();
        removeSelectorTool();
    }
    // Locking a diagram that is playing hides its elements; custom shapes are skipped below and
    // stay as they are.
    const bool waitsForPlayback = !editable && isAnimationPlaying();
    for (const Xml& item : xmlMetadata().descendants()) {
        Control* element = item.hasAttribute(PROP_TYPE) ? elementOf(item) : nullptr;
        if (!element || element->type() == PROP_CUSTOM_SHAPE)
            continue;
        updateElementState(*element);
        if (waitsForPlayback || element->type() == STR_HIGHLIGHT || item.attribute(PROP_SUB_TYPE) == STR_CALL_OUT)
            element->setVisible(false);
    }
}

void DiagramEditControl::updateElementState(Control& element) const
{
    element.editable = _editable && editorInstance();
    element.boolAnimation = boolAnimation;
    element.isAnimationPlaying = isAnimationPlaying();
    if (auto* text = as<TextHolder>(&element))
        text->updateEditability();
}

// Tab goes round in the diagram, and chooses all of the next text, as everywhere. On the way back the stage meets the holder of the text
// first.
void DiagramEditControl::keyLeavesText(FocusEvent& event)
{
    const auto* field = event.targetAs<DisplayObject>();
    auto* typed = field ? field->ancestor<TextHolder>() : nullptr;
    QList<TextHolder*> texts;
    for (const Xml& item : xmlMetadata().descendants()) {
        auto* text = item.hasAttribute(PROP_TYPE) ? as<TextHolder>(elementOf(item)) : nullptr;
        if (text && text->takesTab() && text->isVisible())
            texts.append(text);
    }
    // Going back is a step of size - 1 forward, which avoids a negative index. With three texts,
    // Tab from the first gives (0 + 1) % 3 = 1, the way back (0 + 2) % 3 = 2, and Tab from the
    // last (2 + 1) % 3 = 0. If the focus leaves something that isn't in the list, the stage's own
    // handling stays in force.
    const qsizetype current = texts.indexOf(typed), step = event.relatedObject == typed ? texts.size() - 1 : 1;
    if (current < 0)
        return;
    event.preventDefault();
    stage()->setFocus(texts[(current + step) % texts.size()]);
    // The stage is asked for again, as the change of focus may have taken this control off it.
    if (const Ref<TextField> next = stage() ? as<TextField>(stage()->focus()) : nullptr)
        next->select(0, next->text().size());
}

// --- The selection

Control* DiagramEditControl::selectedElement() const
{
    return Selector::instance().parent() == this ? Selector::instance().seletedItem() : nullptr;
}

void DiagramEditControl::showSelection(Control& element)
{
    if (&element == selectedElement())
        return;
    setSelectedItem(element);
    dispatch<UIEvent>(EVENT_SELECTOR_HANDLER, &element, Bubbles::No, Cancelable::Yes);
}

void DiagramEditControl::setSelectedItem(Control& element)
{
    if (!editorInstance() || !uiLayout)
        return;
    // deselect leaves this set. It keeps a diagram in which nothing has been selected from
    // announcing a deselection when it is locked.
    _hasSelected = true;
    Selector::instance().showOn(*this, element, uiLayout->matrix().mapRect(getSelectedItemBounds(element)));
    if (as<SWFLoader>(&element))
        GroupSelector::instance().clear();
    else if (isOutlinedWithItsNode(element))
        outlineNode(GroupSelector::instance(), element);
}

void DiagramEditControl::deselect()
{
    if (Selector::instance().parent() == this)
        Selector::instance().clear();
    // Goes out even where the selector sits on another diagram, which keeps its selection.
    dispatch<UIEvent>(EVENT_SELECTOR_HANDLER, Value(), Bubbles::No, Cancelable::Yes);
}

void DiagramEditControl::clearSelection()
{
    if (_hasSelected)
        deselect();
}

bool DiagramEditControl::getIsCommon(const Control& element) const
{
    // A text in a holder of one text follows the holder's flag, anything else its own.
    const Xml holder = element.data().parent();
    return (holdTypeOf(holder) == STR_TEXT ? holder : element.data()).flag(PROP_IS_COMMON);
}

bool DiagramEditControl::isOutlinedWithItsNode(const Control& element) const
{
    static const QStringList withoutNodes { STR_CATEGORY_QUOTES, STR_CATEGORY_HERO_IMAGES, STR_CATEGORY_HERO_TEXT };
    return !withoutNodes.contains(diagramCategory()) && !getIsCommon(element);
}

void DiagramEditControl::outlineNode(Overlay& outline, const Control& element)
{
    const Xml item = element.data();
    const NodeBox node = nodeBoxOf(attributeOr(item, PROP_BELONG_TO, item.parent().attribute(PROP_BELONG_TO)), Clickable::No);
    outline.show(*this, node.box);
    outline.setVisible(!node.isSingle);
}

// --- The pointer

Control* DiagramEditControl::elementUnder(const PointerEvent& event) const
{
    // Climbs from what was hit, perhaps a field inside a text, to the direct child of uiLayout. A
    // hit outside the layout ends at null.
    DisplayObject* target = as<DisplayObject>(event.target());
    while (target && target->parent() != uiLayout)
        target = target->parent();
    return as<Control>(target);
}

// An icon or a micro chart stands for its single holder.
Control* DiagramEditControl::selectableFor(Control* element) const
{
    if (!element)
        return nullptr;
    const QString& type = element->type();
    if (as<SWFLoader>(element)) {
        // A clip can be chosen in a diagram that has no layout and isn't circular, and there just
        // when the settings animate elements or it is an item clip.
        const bool isInRow = diagramLayout().isEmpty() && diagramType() != STR_CIRCULAR;
        return isInRow && (layoutSettings().isAnimateElement || type == STR_ITEM_SWF) ? element : nullptr;
    }
    const Xml holder = element->data().parent();
    // A missing attribute counts as editable; it takes the word "false" to lock an element.
    if (element->data().attribute(PROP_EDITABLE) == u"false" || (as<PNGShape>(element) && type != STR_IMAGEHOLDER))
        return nullptr;
    if (isSingleHolder(holder) && !as<TextElement>(element))
        return elementOf(holder);
    return type == STR_SHAPE || type == PROP_CUSTOM_SHAPE ? nullptr : element;
}

void DiagramEditControl::onMouseClick(PointerEvent& event)
{
    if (!_editable || !editorInstance())
        return;
    const Ref<Control> pressed = elementUnder(event);
    if (const Ref<Control> element = selectableFor(pressed)) {
        removeSelectorTool();
        return showSelection(*element);
    }
    if (isIcon(pressed)) // one that can't be edited leaves the outlines up
        dispatch<UIEvent>(EVENT_SELECTOR_HANDLER, Value(), Bubbles::No, Cancelable::Yes);
    else
        deselect();
}

void DiagramEditControl::releasedOutside(PointerEvent& event)
{
    // Marking text with the pointer may end outside the field. With something marked, the release
    // counts as a click, so the text is selected all the same.
    const auto* text = event.targetAs<TextField>();
    if (text && text->selectionBegin() != text->selectionEnd())
        onMouseClick(event);
}

void DiagramEditControl::onClickMouseDown(PointerEvent& event)
{
    if (!_editable || !editorInstance())
        return;
    Control* reached = elementUnder(event);
    if (const Ref<Control> element = selectableFor(reached))
        showRollOver(*element);
    else if (!isIcon(reached))
        removeSelectorTool();
}

void DiagramEditControl::showRollOver(Control& element)
{
    SelectorTool& tool = SelectorTool::instance();
    if (&element == tool.seletedItem())
        return;
    if (&element == selectedElement())
        return removeSelectorTool();
    tool.showOn(*this, element, uiLayout->matrix().mapRect(getSelectedItemBounds(element)));
    // Clears the former outline before the return below, so that a clip or a common element
    // doesn't keep the node outline of the element rolled over before it.
    removeGroupSelectionOnRollOver();
    if (as<SWFLoader>(&element) || !isOutlinedWithItsNode(element) || !uiLayout)
        return;
    if (!spGroup)
        spGroup = make<Overlay>(Overlay::lightAlpha);
    outlineNode(*spGroup, element);
    dispatch<UIEvent>(EVENT_ROLL_OVER_SELECTOR_HANDLER, &element, Bubbles::No, Cancelable::Yes);
}

void DiagramEditControl::removeSelectorTool()
{
    if (spGroup)
        spGroup->clear(); // also where another diagram has taken the tool meanwhile
    if (SelectorTool::instance().parent() != this)
        return;
    SelectorTool::instance().clear();
    removeGroupSelectionOnRollOver();
}

void DiagramEditControl::removeGroupSelectionOnRollOver()
{
    if (spGroup)
        spGroup->clear();
    dispatch<UIEvent>(EVENT_ROLL_OVER_SELECTOR_HANDLER, Value(), Bubbles::No, Cancelable::Yes);
}

// --- Boxes

QRectF DiagramEditControl::getGroupSelectionBounds(const QString& belongTo, Clickable clickable) const
{
    return nodeBoxOf(belongTo, clickable).box;
}

QRectF DiagramEditControl::getGroupSelectionPt() const
{
    return spGroup ? spGroup->box() : QRectF();
}

DiagramEditControl::NodeBox DiagramEditControl::nodeBoxOf(const QString& belongTo, Clickable clickable) const
{
    QRectF joined;
    QStringList types;
    for (const Xml& item : thoseWith(xmlMetadata().elements(), PROP_BELONG_TO, belongTo)) {
        const QString type = item.attribute(PROP_TYPE);
        const bool isHolder = holdsSeveral(item) || (isSingleHolder(item) && type != STR_CUSTOMHOLDER);
        const bool counts = isHolder || (isTextType(type) && type != STR_HIGHLIGHT) || (type == STR_SHAPE && clickable == Clickable::Yes);
        // Common items and custom images stay out of the node's box, and the next check drops
        // those that have no element or no place yet.
        const Control* element = counts && !isCustomImage(item) && !item.flag(PROP_IS_COMMON) ? elementOf(item) : nullptr;
        if (!element || !element->hasPlace)
            continue;
        types.append(type);
        QRectF box = getSelectedItemBounds(*element);
        box.moveTopLeft(getPointBeforeRotation(element->rotation(), box));
        if (!box.isEmpty())
            joined |= box;
    }
    // A node with one text is single and gets no pad. A text beside an icon holder, or one
    // multiple holder alone, is not single and gets INT_PAD_10 on each side, unless Clickable::Yes
    // is asked for. The pad is added before the mapping, so it scales with the layout.
    const bool isSingle = types.isEmpty() || (types.size() == 1 && types.first() != STR_MULTIPLEHOLDER);
    const double pad = isSingle || clickable == Clickable::Yes ? 0 : INT_PAD_10;
    return { (uiLayout ? uiLayout->matrix() : QTransform()).mapRect(joined.adjusted(-pad, -pad, pad, pad)), isSingle };
}

QRectF DiagramEditControl::getSelectedItemBounds(const Control& element) const
{
    const QRectF box = shownBox(element);
    if (const auto* quote = diagramCategory() == STR_CATEGORY_QUOTES ? as<TextHolder>(&element) : nullptr) {
        const TextField* field = quote->textField();
        return field && element.data().flag(u"autoGrow"_s) ? QRectF(box.topLeft(), QSizeF(field->width(), field->height())) : box;
    }
    // The box shrinks to the text itself, but not beyond the element: in a box of 200 by 100, a
    // text of 80 by 30 gives 80 by 30, and one of 250 by 30 gives 200 by 30, set by the text's
    // alignment.
    if (const auto* text = as<TextElement>(&element))
        return alignedIn(
            box, QSizeF(text->getTextWidth(), text->getTextHeight()).boundedTo(box.size()), text->getTextHAlign(), text->getTextVAlign());
    if (const auto* clip = as<SWFLoader>(&element); clip && clip->mcObject()) {
        // The height comes from the loaded clip in both cases; the width does so for an individual
        // clip, while other kinds span their box. Until mcObject is there, the plain box is
        // returned.
        const bool keepsItsWidth = attributeOr(element.data(), PROP_ANIMATE_ELEMENT, STR_INDIVIDUAL) == STR_INDIVIDUAL;
        return { box.topLeft(), QSizeF(keepsItsWidth ? clip->mcObject()->width() : box.width(), clip->mcObject()->height()) };
    }
    return box;
}

} // namespace rillex::diagrams
