#pragma once

#include "runtime/event/event_dispatcher.h"

namespace rillex::diagrams {

// Brings the fonts that texts name and that are not there yet, one after another. A font is the library of its name without
// blanks. Each list ends with EVENT_FONT_LOAD_COMPLETE, whatever failed; inside the call where there is nothing to load.
class FontLoader : public EventDispatcher {
public:
    void loadFonts(const QStringList& names);

private:
    void checkFontLoadComplete();

    QStringList _names; // still to load
};

} // namespace rillex::diagrams
