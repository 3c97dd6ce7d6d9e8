#pragma once

#include "trial.h"

#include <QEventLoop>
#include <QSet>

#include <memory>
#include <vector>

namespace rillex::strain {

// Plays cases in child processes, side by side. A case fails when it throws, crashes, leaks (where the sanitizers are built in),
// or takes more than its time or 1 GB. Each failure is printed with the command that repeats just that case.
class Runner {
public:
    Runner(const Trial& trial, int jobs);
    ~Runner();

    QStringList run(const QStringList& cases); // what they told
    bool finish() const;                       // prints the figures; false when a case has failed

    static int playHere(const Trial& trial, const QStringList& cases); // the child's side; gives its exit status

private:
    struct Child;

    void startChildren();
    void read(Child& child);
    void watch(Child& child);
    void ended(Child& child);
    void fail(const QString& name, const QString& reason, const QString& details = {});

    const Trial& _trial;
    const int _jobs;
    QList<QStringList> _waiting;
    std::vector<std::unique_ptr<Child>> _children;
    QStringList _told;
    QEventLoop _loop;
    qsizetype _caseCount = 0;
    QSet<QString> _failed;
};

} // namespace rillex::strain
