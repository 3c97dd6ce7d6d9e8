#pragma once

#include "runtime/display/device.h"
#include "runtime/storage/storage.h"

#include <QDateTime>
#include <QHash>
#include <QSize>
#include <QStringList>

#include <optional>

namespace rillex {

enum class Program { Application, Viewer, Drive };

// What the command line asks for.
struct Options {
    QHash<QString, QString> settings; // see settings.h
    QString storage; // the folder that holds all storage; empty: the system's places
    std::optional<QSize> screen;
    double dpi = 160; // of that screen
    QString system;   // the operating system's description; empty: the real one
    QString page;     // of the gallery; empty: the application itself

    // The viewer
    QString document;  // a package, its folder or a bare content.xml
    bool edit = false;
    QString resources; // a folder that is laid over the engine's own

    // Only for tools that drive a stage without a window.
    QDateTime now { QDate(2024, 3, 14), QTime(12, 0) };
    quint64 seed = 1;

    bool help = false;

    // Throws an Error that says what is wrong.
    static Options parse(const QStringList& arguments, Program program);
    // Ends the program after --help and after a mistake.
    static Options ofCommandLine(int argc, char** argv, Program program);
    static QString helpText(Program program);
    static QString programName(Program program);

    // The device with what the options say of it, and the places for storage.
    Device appliedTo(const Device& device) const;
    Storage places() const;
    void overrideSettings() const;
};

} // namespace rillex
