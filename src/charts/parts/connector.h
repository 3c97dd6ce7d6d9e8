#pragma once

#include "charts/animation/end_signal.h"
#include "charts/view/controls/custom_sprite.h"

namespace rillex::charts {

struct ConnectorData {
    quint32 color = 0xff0000;
    QString style = u"dash"_s; // "dash", "dot", or anything else for a solid line
    int thickness = 2;
    QList<QPointF> points {}; // the source, the bends, the destination
};

// A thin line that leads from an item to its text. It shows segment by segment, each growing from its start, and hides in
// the same order; "connectorShowAnimationComplete" and "connectorHideAnimationComplete" tell the end.
class Connector : public CustomSprite {
public:
    void setData(const ConnectorData& data); // a hidden connector stays hidden

    void hideAnimation(double seconds);
    void showAnimation(double seconds);

    void drawLine(Graphics& graphics, QPointF from, QPointF to) const; // in the style of the data

private:
    struct Segment {
        QLineF line;
        double shown = 1; // the part of its length
    };

    void animate(double shown, double seconds, const QString& event);
    void draw();
    void trace(Graphics& graphics, const QLineF& line, double length) const;

    ConnectorData _data;
    QList<Segment> _segments;
    EndSignal _endSignal;
    double _shown = 1; // where the last animation leads
    int _dashLength = 5;
    int _spaceLength = 5;
};

// One with two bends.
using MultiPointConnector = Connector;

} // namespace rillex::charts
