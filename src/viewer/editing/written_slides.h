#pragma once

#include "runtime/xml/xml.h"

#include <QHash>

namespace rillex::presentation {
class DocMoods;
}

namespace rillex::viewer {

// Drawing completes the elements of slides with ids, sizes and defaults, or makes them anew. Here they stay as they were written, until
// somebody edits them: so a save gives back the others. An edited one is saved with its author's theme, not that of the mood under which
// it is shown, and with an "aOrder" only if its author gave it one: beside elements without any, it would come in at another time.
class WrittenSlides {
public:
    void keep(const Xml& document); // before anything is drawn
    void release(const Xml& slide, const QString& kind); // that element has been edited
    Xml restoredIn(const Xml& document, const presentation::DocMoods* mood) const; // a copy; the document itself when nothing is kept

private:
    struct Slide {
        Xml shown; // held, so that no other node gets its address
        QHash<QString, Xml> elements; // by their kinds
        QHash<QString, Xml> edited; // these too, as they were written
    };
    QHash<const XmlNode*, Slide> _slides;
};

} // namespace rillex::viewer
