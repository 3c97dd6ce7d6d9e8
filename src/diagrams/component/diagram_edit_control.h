#pragma once

#include "diagrams/component/diagram_base.h"

namespace rillex::diagrams {

class Overlay;

// Lets people point at a diagram's elements and pick one. It tells EVENT_SELECTOR_HANDLER and EVENT_ROLL_OVER_SELECTOR_HANDLER,
// each with the element or without any. Without an editor it outlines nothing, and no text can be typed in.
class DiagramEditControl : public DiagramBase {
public:
    ~DiagramEditControl() override;

    // Locking drops the selection. While playback runs it also hides all elements: they wait for their entrance.
    bool editable() const { return _editable; }
    void setEditable(bool editable);

    Control* selectedElement() const; // null also while that of another diagram is selected
    void showSelection(Control& element); // and tells of it, unless it is selected already
    void setSelectedItem(Control& element); // without telling
    bool getIsCommon(const Control& element) const; // it belongs to all nodes
    bool isOutlinedWithItsNode(const Control& element) const;

    // Around the elements of a node, "node2", in the diagram's coordinates. For clicks it has no margin, and plain shapes count too.
    enum class Clickable { No, Yes };
    QRectF getGroupSelectionBounds(const QString& belongTo, Clickable clickable = Clickable::No) const;
    QRectF getGroupSelectionPt() const; // around the node under the pointer; empty where none is outlined
    void clearSelection(); // where anything was ever selected

protected:
    DiagramEditControl();

    void updateElementState(Control& element) const; // whether it takes edits, and whether it plays
    void deselect(); // and tells of it
    void removeSelectorTool(); // the outlines under the pointer

private:
    void onMouseClick(PointerEvent& event);
    void releasedOutside(PointerEvent& event); // a click as well where words were chosen
    void onClickMouseDown(PointerEvent& event); // the pointer has moved
    void keyLeavesText(FocusEvent& event); // by Tab
    Control* elementUnder(const PointerEvent& event) const;
    Control* selectableFor(Control* element) const;
    void showRollOver(Control& element);
    void removeGroupSelectionOnRollOver();
    void outlineNode(Overlay& outline, const Control& element);

    struct NodeBox {
        QRectF box;
        bool isSingle = false; // an outline around it would be that of its one element
    };
    NodeBox nodeBoxOf(const QString& belongTo, Clickable clickable) const;
    QRectF getSelectedItemBounds(const Control& element) const; // in the layout's coordinates

    Ref<Overlay> spGroup; // around the node under the pointer
    bool _editable = true;
    bool _hasSelected = false;
};

} // namespace rillex::diagrams
