#pragma once

#include "runtime/object/callback.h"
#include "runtime/xml/xml.h"

namespace rillex {

// What is shown in the place of something that an author wrote belongs into the log. Views tell it whenever they read: whoever holds
// the document adds where that stands, and says nothing twice. What belongs to no document has no author.
void tellAuthor(const Xml& written, const QString& line); // `row 2: "n/a" is no number; 0 takes its place`
void tellAuthorOfReplacement(const Xml& written, const QString& fault, const QString& shown); // by its name; "" for nothing

// A fault is logged in any case; where a document is open, with the place of what was written, or with each that names the file or font.
void logFault(const Xml& written, const QString& line);
void logFaultOf(const QString& name, const QString& line);
void logFaultInSight(const QString& line); // of the slide that is shown

void setAuthorLog(const Callback<const Xml&, const QString&>& log, const Callback<const QString&, const QString&>& logOfName = {},
    const Callback<const QString&>& logInSight = {});

} // namespace rillex
