#pragma once

#include "runtime/object/callback.h"

namespace rillex {

// A kind of file that a file dialog offers: "Tavro (*.pptx)", "*.pptx".
struct FileFilter {
    QString description;
    QString patterns; // separated by ";"
};

struct FileQuestion {
    enum class Purpose { Open, Save };

    Purpose purpose = Purpose::Open;
    QString title {};
    QList<FileFilter> filters {};
    QString extension {}; // of a file that is saved, where people type none
};

// Lets people choose a file. One dialog is open at a time: a new one cancels the former.
namespace fileDialog {

void ask(const FileQuestion& question, const Callback<const QString&>& answered); // once: the path, or "" for none

// The host shows the question, and answers it. Without a window a script does.
void setHost(const Callback<const FileQuestion&>& show);
const FileQuestion* openQuestion();
void answer(const QString& path);

} // namespace fileDialog

} // namespace rillex
