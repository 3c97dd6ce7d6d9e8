#pragma once

#include "diagrams/layouts/diagram_layout.h"

#include <gtest/gtest.h>

namespace rillex::diagrams {

// A diagram in few words. Its items are those of every node, or of the nodes that their "nodes" names; a value with bars in
// it has one variant for each node. An item's "id" and its node make its "animateId", and the id is its "nodeItemId" too.
//
//     <fxg id="a" view="100,100"/>        a shape with artwork of that size; bitmap="true" makes it a bitmap
//     <text id="t" letters="80,20"/>      a title whose letters take that much; with a "text" instead, a real one
//     <swf id="s"/>                       a connector, whose clip is 20 by 20
struct Sketch {
    std::string diagram {}; // attributes; a linear one unless they say otherwise
    int nodes = 2;
    std::string items {};
    std::string order {};
    std::string design {}; // attributes of its template
    std::string shapes {}; // the catalogues' entries
    std::string cells {};
    std::string nodeLayouts {};
    QSizeF box { 1000, 600 };
};

struct Place {
    const char* id;
    double x, y;
    double width = notANumber; // not looked at
    double height = notANumber;
};

// The sketch, taken through its layout in the order in which a diagram does that.
class LaidOut {
public:
    explicit LaidOut(const Sketch& sketch);
    ~LaidOut();

    Xml item(const QString& id) const;
    Control& operator[](const QString& id) const { return *elementOf(item(id), elements); }
    QRectF box(const QString& id) const;
    void expect(const std::vector<Place>& places) const;
    void placeAgain() const { layout->positionNodeItems(metadata, elements); }

    Xml metadata;
    ElementMap elements;
    Ref<DiagramLayout> layout;

private:
    void create(const Xml& item);
    Ref<Control> createText(const Xml& item);
};

inline QString named(const char* id, int node)
{
    return QString::fromLatin1(id) + QString::number(node);
}

struct PlacingCase {
    const char* name;
    Sketch sketch;
    std::vector<Place> places;
};

void expectPlaces(const std::vector<PlacingCase>& cases);

} // namespace rillex::diagrams
