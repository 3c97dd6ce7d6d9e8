#pragma once

#include "runtime/object/object.h"

#include <QImage>

namespace rillex::presentation {

// A picture that the engine keeps.
struct SyncBmd : Object {
    QString path; // it is kept by
    QImage bmpd;
    QImage bmpdWithFilter;
    QByteArray baImage; // as it was loaded, where somebody passed that
    QString source = u"local"_s; // where it came from
};

} // namespace rillex::presentation
