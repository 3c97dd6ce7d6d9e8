#pragma once

#include <QString>
#include <QStringList>

namespace rillex::strain {

class Runner;

struct Options {
    quint64 seed = 1;
    int rounds = 0; // 0: as many as the trial thinks right
    int jobs = 1;
    QStringList samples; // never empty: all of them where none was named
};

// One way to strain the engine. It is made of cases, and a case is wholly told by its name, so that it can be repeated alone.
struct Trial {
    const char* name;
    const char* summary;
    void (*conduct)(const Options& options, Runner& runner); // hands the names of its cases to the runner
    void (*play)(const QString& name);                       // one case, in a child process; what does not hold throws an Error
    int casesPerProcess = 1;                                 // more, where a case may meet what earlier ones left in the caches
    int secondsPerCase = 60;                                 // of processor time
};

// From a case to whoever conducts it: Runner::run() answers with these lines.
void tell(const QString& line);

} // namespace rillex::strain
