#pragma once

#include "performance.h"

#include <QRandomGenerator>

namespace rillex::strain {

// What somebody does to a viewer is a list of actions: "click,512,300", "key,Ctrl+Z", "wait,250". Places are in the slide's own
// pixels, so that an action keeps its aim when a resize before it is left out.
void act(Performance& performance, const QString& action);

// Somebody who can't wait, and mostly aims at what is there.
class Fidget {
public:
    Fidget(Performance& performance, quint32 seed) : _performance(performance), _dice(seed) {}

    QStringList nextGesture();

private:
    QStringList whileWatching();
    QStringList whileEditing();
    QStringList clicks(int percentOfDoubles);
    QStringList drag();
    QString keyOf(const QString& names);
    QString typing();
    QString disturbance();
    QString pause();
    QPoint aim();

    bool chance(int percent) { return _dice.bounded(100) < percent; }
    template <typename T>
    T oneOf(const QList<T>& all)
    {
        return all[_dice.bounded(int(all.size()))];
    }

    Performance& _performance;
    QRandomGenerator _dice;
    QPoint _aim { 512, 384 };
};

} // namespace rillex::strain
