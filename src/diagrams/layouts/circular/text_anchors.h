#pragma once

#include "diagrams/layouts/circular/circle.h"

namespace rillex::diagrams {

// The boxes of one node's texts, outside the circle, and of its caption, inside it.
class TextAnchors {
public:
    // Where the texts stand, seen from their node.
    enum class Stand { Above, Below, Beside };
    enum class Secondary { No, Yes };

    struct TextBox {
        QRectF box;
        QString hAlign;
        QString vAlign;
    };

    // Nothing for a node that the circle hasn't got. The clearance is the side of the square that texts keep out of.
    static std::optional<TextAnchors> of(const Circle& circle, int node, double clearance);

    Stand stand() const;
    TextBox textBox(int textCount, Secondary secondary) const; // two texts each take half its height
    double shownHeight() const; // that both texts of a node have together before they leave the diagram
    double roomBelow() const; // that nobody else needs, beside the outer nodes of a fan
    TextBox captionBox(const std::optional<QRectF>& commonShape) const;

    enum class Anchor {
        TopCenter,
        TopMiddleCenter,
        LeftTop,
        RightTop,
        BottomCenter,
        LeftBottom,
        RightBottom,
        Left,
        Right,
        LeftMiddle,
        RightMiddle,
        LeftMiddleCenter,
        RightMiddleCenter,
    };
    enum class Side { Up, Down, Leftward, Rightward }; // of the caption
    struct Place {
        Anchor anchor;
        Side side;
    };

private:
    TextAnchors(const Circle& circle, int node, double clearance, Place place);

    bool isFan(int moreNodesThan) const;
    std::pair<double, double> columnOfText() const;
    std::pair<double, double> rowOfText(double lostHeight) const;
    TextBox captionAcross(const std::optional<QRectF>& common, double gap, double height) const;
    TextBox captionBeside(const std::optional<QRectF>& common, double gap, double height) const;

    Circle _circle;
    Place _place;
    QPointF _point;
    double _reach; // half the clearance
};

} // namespace rillex::diagrams
