#pragma once

#include "runtime/display/sprite.h"
#include "runtime/time/timer.h"
#include "runtime/xml/xml.h"

namespace rillex::diagrams {

enum class Animated { No, Yes };
enum class Tint { Show, Hide };

// What draws one item of a diagram. It is given its context and its size first and its item last: most elements draw as
// soon as they have that.
class Control : public Sprite {
public:
    Control();

    const Xml& data() const { return _data; }
    virtual void setData(const Xml& item);
    const QString& type() const { return _type; }

    // The box in the diagram's units, whatever the scale. Setting it also scales what is drawn already, so a layout sets
    // the scale afterwards.
    double width() const override { return _width; }
    double height() const override { return _height; }
    void setWidth(double width) override;
    void setHeight(double height) override;

    QString groupName; // its key in the diagram's ElementMap
    int zOrder = 0; // among all elements
    int nodeOrder = 0; // among those of its node
    bool hasPlace = true; // false: the layout has none for it, and it is never shown
    bool editable = false;
    bool applyFilter = false; // it is white, and so takes the theme's general filters
    bool boolAnimation = true;
    bool isAnimationPlaying = false;

    // Lays a highlight's colour over the element, or takes it away: at once, or in ten steps from the given amount on.
    void applyTint(quint32 color, double amount, Animated animated, Tint tint = Tint::Show);

    // Mirrors a child as the item says, within a frame of that size.
    void setFlip(DisplayObject* target, double w, double h) const;

protected:
    virtual QList<DisplayObject*> tintTargets() { return {}; }

    static void resetPlace(DisplayObject& child); // as it was before it was mirrored or scaled
    void askEditor(const QString& request);
    void askEditorInsteadOf(Event& doubleClick, const QString& request); // while the diagram is edited, unless the item forbids it

private:
    void showTint(quint32 color, double amount);

    Xml _data;
    QString _type;
    double _width = 0;
    double _height = 0;
    Timer _tintFade;
};

// The elements of a diagram, by elementKeyOf() their items.
using ElementMap = QHash<QString, Ref<Control>>;

} // namespace rillex::diagrams
