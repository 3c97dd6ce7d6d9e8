#pragma once

#include "diagrams/component/diagram_control_base.h"

namespace rillex::diagrams {

// A diagram, with the edits that its host makes. The host writes a change into the working data first; the edit then renews only
// the elements concerned, and most tell EVENT_UPDATE half a second later. Where new artwork is needed, the old element stays
// until that has come, and for good if it doesn't.
//
//     diagram->setWidth(1000);
//     diagram->setHeight(500);
//     diagram->setData(node);
//     diagram->drawDiagram();
class Diagram : public DiagramControlBase {
public:
    // Shapes and what they hold. A picture is kept under its file name; without a name a holder shows its placeholder.
    void seletedShapeRedesign(const QString& shapeName, const Control& element);
    void changeToIconImage(const QString& iconName, const Xml& holder, const QString& fileName = {}, const QImage& picture = {}); // by its "holdType"
    void addImage(const QString& fileName, const QImage& picture, Xml holder);
    void updateImageProperties(const Xml& holder);
    void updateMicroChartText(const Xml& holder); // tells nothing
    void onChangeMultiHolderChildren(const Xml& holder, const Xml& child, const QString& fileName = {}, const QImage& picture = {});
    void onChangeAnimateElement(const Xml& clipItem); // tells nothing

    // The metadata takes the place of the working data's; only its texts may differ. Where the typed one had to shrink, all of its
    // group do.
    enum class Typed { No, Yes };
    void updateText(const Xml& metadata, Typed typed = Typed::No);

    void applyTheme(); // xmlDiagramTheme; it ends with Event::Complete

    // All anew
    void reset() { drawDiagram(); }
    void stopAnimation();
    void removeMoods();
    void clear(); // it has no data afterwards

private:
    bool beginEdit(); // false while there is no drawing to edit
    void loadIcons(const XmlList& content, const Callback<>& then);
    void rebuildHolder(const Xml& holder, const Callback<Control&>& then);
    void rebuildHolder(const Xml& holder, const Xml& artwork, bool isBitmap, const Callback<Control&>& then);
    void holderChanged();
    void replaceChild(const Xml& holder, const Xml& child);
    void adoptMetadata(const Xml& metadata);
    void fitGroupTo(TextHolder& typed);
    void updateTxtProperties(Control& text);
    void recolor(Control& element);
    void dispatchUpdateEvent();

    Join _themeDrawn;
};

} // namespace rillex::diagrams
