#pragma once

#include "infographics/model/node_values.h"
#include "infographics/model/ui_event.h"
#include "infographics/model/zavadov_constants.h"
#include "infographics/model/zavadov_event_constants.h"
#include "infographics/model/zavadov_property_constants.h"
#include "runtime/display/motion_player.h"
#include "runtime/display/sprite.h"
#include "runtime/time/timer.h"

namespace rillex::infographics {

using namespace ZavadovConstants;
using namespace ZavadovEventConstants;
using namespace ZavadovPropertyConstants;

// One thing on a page: it shows a node, writes its changes into it, and enters with a motion. It takes the pointer as a whole.
// It is given its size, then its node, and sends EVENT_DRAW_THUMBNAIL once it is drawn, whatever it lacks.
class Control : public Sprite {
public:
    Control();

    const Xml& xmlData() const { return _node; }
    virtual void setXmlData(const Xml& node);
    virtual void setThemeStyle() {}
    QImage bmpThumbnail; // stands in for the artwork until that is drawn

    // The box, in pixels of the screen. Setting it scales nothing.
    double width() const override { return _box.width(); }
    double height() const override { return _box.height(); }
    void setWidth(double width) override { setBox({ width, _box.height() }); }
    void setHeight(double height) override { setBox({ _box.width(), height }); }

    // Edits of the node. Several attributes at once mean that the control was resized as a whole.
    virtual QString getProperty(const QString& name) const { return _node.attribute(name); }
    void setNodeProperty(const QString& name, const QString& value);
    void setNodeProperties(const QList<XmlAttribute>& attributes);

    virtual void refresh() {}
    virtual void reDrawShape() {}

    // The entrance ends with EVENT_END_ANIMATION, unless it is stopped: the control shows in its place then.
    void awaitEntrance(); // hidden
    void playAnimation(double longestDelay);
    double entranceDelay() const; // milliseconds that its node asks for before the motion
    void stopAnimation();

protected:
    inline static const QString severalProperties {};
    static bool isResize(const QString& name) { return name == severalProperties || name == PROP_W || name == PROP_H; }
    virtual void propertyChanged(const QString& name);

    static double appScale();
    QSizeF box() const { return _box; }
    void setBox(QSizeF box);
    double opacity() const; // of what it shows; its own belongs to the motion
    void setAwaitsLayout(bool awaits); // hidden meanwhile
    void reportDrawn();

    Xml _node;

private:
    QString motionPath() const;
    void preloadMotion() const;
    void motionLoaded(Event& event);
    void startMotion(const Xml& motion);
    void setAwaitsEntrance(bool awaits);

    QSizeF _box { 0, 0 };
    Timer _delay;
    double _longestDelay = 0;
    Ref<MotionPlayer> _motion;
    bool _awaitsEntrance = false;
    bool _awaitsLayout = false;
};

} // namespace rillex::infographics
