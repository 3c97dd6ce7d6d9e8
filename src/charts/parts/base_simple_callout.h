#pragma once

#include "charts/parts/connector.h"
#include "charts/utils/charts_util.h"

namespace rillex::charts {

// The small filled box in which an item shows its value and its label, with or without an arrow.
//
// Its owner configures it, sizes it (only resize() draws), places the texts in contentArea(), hides it with a time of 0, and
// shows it as a step of the entrance. "calloutShowAnimationComplete" and "calloutHideAnimationComplete" tell the ends.
class BaseSimpleCallout : public CustomSprite {
public:
    BaseSimpleCallout();

    void setColor(quint32 color) { _color = color; }
    void setConnector(Connector* connector) { _connector = connector; }
    void setCornerRadius(double diameter);
    const QString& shapeType() const { return _shapeType; }
    void setShapeType(const QString& type) { _shapeType = type; } // "rectangel" has no round corners
    void setIdentityShape(bool shows);                            // the box layer
    void setPadVertical(int pad) { _padVertical = pad; }
    void setPadHorizantal(int pad) { _padHorizantal = pad; }

    virtual void arrow(bool shows, int width = 22, int height = 10);
    int arrowWidth() const { return _arrowWidth; }
    int arrowHeight() const { return _arrowHeight; }
    // "pointerSide" and "calloutVPos" choose one of twelve places for the arrow; any other pair leaves it where it was.
    virtual void updateProperties(const CalloutPlace& place);
    void pointTo(std::optional<QPointF> target) { _target = target; } // the arrow's tip; without one, the arrow has its usual length

    // The texts become its children.
    DisplayObject* textValue() const { return _value.object.get(); }
    void setTextValue(DisplayObject* text) { adopt(_value, text); }
    DisplayObject* textLabel() const { return _label.object.get(); }
    void setTextLabel(DisplayObject* text) { adopt(_label, text); }

    const std::optional<QRectF>& contentArea() const { return _contentArea; } // from the first resize() on
    Sprite* shape() const { return _shape.get(); }

    void resize() override;
    virtual void hideAnimation(double seconds);
    virtual void showAnimation(double seconds);

protected:
    void createChildren() override;
    virtual void updateContentSize();
    virtual void drawBg();
    void placeShape(QPointF position); // where it stands when the callout is shown

    quint32 _color = 0;
    CalloutPlace _place { .pointerSide = u"top"_s, .calloutVPos = u"center"_s };
    Weak<Connector> _connector;
    std::optional<QRectF> _contentArea;
    bool _identityShape = true;
    int _padHorizantal = 0;
    int _padVertical = 0;

private:
    struct ArrowPlace;
    // Something that slides and fades, and how far it is from its place now.
    struct Slider {
        Weak<DisplayObject> object {};
        QPointF offset {};
    };

    void adopt(Slider& slider, DisplayObject* text);
    void drawArrow(Graphics& graphics);
    QPointF towardsTarget() const;
    void slide(Slider& slider, QPointF offset, double alpha, double seconds, double delay = 0, const Callback<>& ended = {});

    Weak<Sprite> _shape;
    Slider _box;
    Slider _value;
    Slider _label;
    EndSignal _endSignal;
    QString _shapeType;
    CornerRadii _radii = CornerRadii::all(10);
    const ArrowPlace* _arrowPlace = nullptr;
    std::optional<QPointF> _target;
    bool _arrow = false;
    int _arrowWidth = 0;
    int _arrowHeight = 0;
};

} // namespace rillex::charts
