#pragma once

#include "runtime/object/callback.h"
#include "runtime/xml/xml.h"

namespace rillex {

// What can't be shown as an author wrote it belongs in the log. Views tell that each time they read it; the open document logs it once,
// with its place, and leaves out what isn't written in it. Without an open document, nothing is logged.
void tellAuthor(const Xml& written, const QString& line); // `row 2: "n/a" is no number; 0 takes its place`
void tellAuthorOfReplacement(const Xml& written, const QString& fault, const QString& shown); // "shown" is a name; "" for nothing

// Faults are logged without an open document too. In one, they come with the place of what was written, or with each place that names the
// file or font.
void logFault(const Xml& written, const QString& line);
void logFaultOf(const QString& name, const QString& line);
void logFaultInSight(const QString& line); // of the slide that is shown

void setAuthorLog(const Callback<const Xml&, const QString&>& log, const Callback<const QString&, const QString&>& logOfName = {},
    const Callback<const QString&>& logInSight = {});

} // namespace rillex
