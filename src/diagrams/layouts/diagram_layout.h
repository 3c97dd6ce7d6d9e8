#pragma once

#include "diagrams/layouts/content_box.h"
#include "diagrams/layouts/layout_item.h"
#include "diagrams/layouts/layout_settings.h"

namespace rillex::diagrams {

class FXGShape;
class Grid;
class ImageHolder;
class PercentageMicroChart;
class PNGShape;

// The geometry of one drawing of a diagram: it sizes, places and shows the elements, and owns none of them. An item whose
// element is missing is passed over, and one that the layout has no place for stays hidden.
//
// The diagram calls processLayout() first, then an update for each element that it makes, and once it has all of them
// updateTextArea() and positionNodeItems().
class DiagramLayout : public Object {
public:
    const LayoutSettings& settings() const { return _settings; }

    virtual void processLayout(const Xml& metadata) = 0;

    // The picture beside the nodes; all 0 without one
    double imagePlaceHolderWidth() const { return _imagePlaceHolder.width(); }
    double imagePlaceHolderHeight() const { return _imagePlaceHolder.height(); }
    double imagePlacementGap() const { return _imagePlaceholderGap; }

    // Sizing, before an element has its item. A child comes after its holder is in the map.
    void updateShapeProperties(FXGShape& shape, const Xml& xmlFXG, const Xml& item, const ElementMap& elements);
    virtual void updatePNGShapeProperties(PNGShape& shape, const Xml& xmlFXG, const Xml& item) = 0;
    virtual void updateSWFProperties(SWFLoader& clip, const Xml& item) = 0;
    virtual void updateGridProperties(Grid& grid, const Xml& item) = 0;
    virtual void updateTextProperties(TextElement& text, const Xml& item, const ElementMap& elements) = 0;
    void updateImageProperties(ImageHolder& image, const Xml& item, const ElementMap& elements);
    void updateMicroChartProperties(PercentageMicroChart& chart, const Xml& item, const ElementMap& elements);

    // Placing. Only updateTextArea() is meant to run just once.
    virtual void updateTextArea(const Xml& /*metadata*/, const ElementMap&) {} // gives the texts the room that holders leave
    virtual void makeRoomForWords(const Xml& /*metadata*/, const ElementMap&) {} // before the texts are fitted to their boxes
    virtual void positionNodeItems(const Xml& metadata, const ElementMap& elements) = 0;
    virtual void updateTextPosition(const Xml& /*metadata*/, const ElementMap&) {} // restacks the two texts of circular nodes
    void positionQuotesTextField(const Xml& metadata, const ElementMap& elements); // lets the rest follow a quote's height

    // Placing after an edit. A holder of a linear diagram needs positionNodeItems() for its final place.
    virtual void positionPlaceHolder(const Xml& item, const ElementMap& elements, int nodeOrder) = 0;
    void positionShapeChildren(const Xml& holderItem, Control& holder, const ElementMap& elements);
    void positionMicroChart(const Xml& item, const ElementMap& elements);

    // The share of a node that each of its holders, and each of its texts, is granted
    double getPlaceHolderPercentage() const;
    double getTextHolderPercentage() const;

    // Where a child lies in its holder; nothing in a grid that has no cell for it.
    std::optional<ContentBox> getBounds(const Xml& holderItem, const Control& holder, const QString& itemId, const Content& content) const;

protected:
    explicit DiagramLayout(const LayoutSettings& settings) : _settings(settings) {}

    virtual void sizeShape(FXGShape& shape, const Xml& artwork, const Xml& item) = 0; // any but an icon

    Xml defaultPropertiesOf(const Xml& item) const;

    // The box of a text inside a holder, whose alignments fill the item's empty ones; nothing for any other text.
    std::optional<QSizeF> textBoxInHolder(Xml item, const ElementMap& elements) const;
    static void setTextBox(TextElement& text, Xml item, QSizeF box);
    static void setTextBoxWithHeight(TextElement& text, const Xml& item, QSizeF box); // the usual height stands in for none

    bool isShown(const LayoutItem& item) const; // a holder or a text

    // The picture takes a band at a side of the box; the rest is answered. Both are in the box's coordinates.
    QRectF splitOffImage(const Xml& metadata);
    QPointF imageCorner() const;
    static double imageShareOf(const Xml& metadata);

    const LayoutSettings _settings;
    QSizeF _imagePlaceHolder { 0, 0 };
    double _imagePlaceholderGap = 0;

private:
    Xml defaultPropertiesOf(const Xml& item, const QString& name) const;
    std::optional<ContentBox> boundsOfChild(const Xml& item, const ElementMap& elements, const Content& content) const;
    void updateChildPosition(const Xml& item, const QString& kind, Control& holder, const ElementMap& elements);
    void moveChildOfQuoteShape(const Xml& shapeItem, Control& shape, const ElementMap& elements);

    mutable QHash<QString, Xml> _entries[2]; // of the default properties by name: the standard ones, an organisation's
};

} // namespace rillex::diagrams
