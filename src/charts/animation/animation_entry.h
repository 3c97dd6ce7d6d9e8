#pragma once

#include "charts/animation/tween_parameters.h"
#include "runtime/xml/xml.h"

namespace rillex {
class DisplayObject;
}

namespace rillex::charts {

// One stage of one part of a chart, as a definition in "chartAnimation.xml" gives it:
//
//     <value>
//         <preAnimation animationType="fadeIn" alpha="0.2" duration="0.2"/>
//         <animation animationType="moveBtoT" movePix="30" ease="Quad.easeOut" delay="0.2" indivitualDelay="0.1" duration="0.5"/>
//     </value>
struct AnimationEntry {
    enum class Kind {
        Default, // an item's own entrance; for any other part, a fade
        Fade,
        Move,      // by "movePix"
        MoveAlong, // by as far as the item lets the part travel
        ZoomIn,
        ZoomOut,
    };

    // What a start state depends on besides the entry.
    struct Context {
        double travel = 0;
        bool isInverse = false;      // distances count the other way
        bool isReverseChart = false; // values run from the top
        bool shiftsClips = false;    // a zoom moves clips too, as it does all else; otherwise it only scales them
    };

    static std::optional<AnimationEntry> main(const Xml& definition, const QString& node);
    static std::optional<AnimationEntry> pre(const Xml& definition, const QString& node);
    static std::optional<AnimationEntry> read(const Xml& entry); // nothing for no element

    QString animationType;
    Kind kind = Kind::Default;
    QPointF origin; // of a move: the direction in which the part starts from its place
    Ease ease = ease::linear;
    double duration = 0;
    std::optional<double> delay;
    double indivitualDelay = 0;
    std::optional<double> alpha;
    double movePix = 0;
    double scale = 0;
    double minPercentage = 0.4;
    bool numCounter = false;

    bool dependsOnValue() const { return animationType.contains(u"Along"); }

    // Notes the target's state as the ends of the parameters, and puts it where this stage begins.
    void applyStartState(DisplayObject& target, TweenParameters& parameters, const Context& context) const;
    void shift(DisplayObject& target, TweenParameters& parameters, double distance) const;
};

} // namespace rillex::charts
