#pragma once

#include "runtime/xml/xml.h"

#include <QSizeF>
#include <QStringList>

namespace rillex::diagrams {

// What a layout is told about its diagram. The texts are the words of the diagram's data.
struct LayoutSettings {
    double width = 0; // the box to fill
    double height = 0;
    double graphicWidth = 0; // the whole diagram, of which the box may be a share
    double graphicHeight = 0;
    double diagramWidth = 0; // the area in which the items of a free diagram were placed
    double diagramHeight = 0;

    int noOfNodes = 0;
    int noOfItems = 0; // of the first node, which stands for all
    int noOfTextItems = 0;
    int noOfPlaceHolderItems = 0;

    QString diagramName;
    QString diagramType;
    QString diagramSubType;
    QString diagramAlignment;
    QString defaultStyle;
    QString diagramNodeOrder; // an item order; in a grid, the names of node layouts
    QString primarySecondaryType;
    double controlPercent = 30; // of an overlap, or of the step to the side
    bool isDiagramReverse = false;
    bool isLayoutGap = true;
    bool isListCategory = false;
    double wordWidth = 0; // of the longest word beside a circle, at the smallest size that can be read
    bool isCustomShape = false;

    // Connectors
    bool isAnimateElement = false;
    bool isAnimateElementEdges = false; // room is left for them at both ends
    QString animateElementEdge; // which of these are drawn

    // The picture beside the nodes
    bool isImagePlaceHolder = false;
    QString imagePlacement;

    // A second holder in each node
    bool isAdditionalHolder = false;
    QString additionalItemID;
    QString additionalHolderType;

    // Grids
    QString diagramLayout;
    QString additionalNodeLayout;
    QStringList arrNodeItem; // node layouts: one for all nodes, or one for each
    QList<int> arrNodeOrder; // where the items of each node stand in the data, from 1

    QStringList turnedSegmentTypes; // types of shapes that all nodes share, each turned to its place

    bool liesAboveFooter = false;
    std::optional<Qt::Edge> edgeAtTitle; // the upper or lower one, where a centred title or subtitle of the slide stands
    bool isAnimationPlaying = false;
    bool boolAnimateFromLast = false;

    bool isNarrow() const { return graphicWidth <= 1.3 * graphicHeight; } // what runs down has as much room there as what runs across
};

// The settings of a diagram that is drawn at that size, by the model's current catalogues. What only the caller knows is left
// to it: the state of playback, a footer, and a style that replaces the data's.
LayoutSettings readLayoutSettings(const Xml& diagramData, const Xml& diagramTemplate, QSizeF size);

} // namespace rillex::diagrams
