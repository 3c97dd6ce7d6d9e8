#pragma once

#include "runtime/event/event_dispatcher.h"

#include <QStringList>

namespace rillex::infographics {

// Fetches the libraries of fonts one after another, and registers those of their faces that the host's record of the font names.
// It lives until it has sent EVENT_FONT_LOAD_COMPLETE, which it does whatever fails.
class FontLoader : public EventDispatcher {
public:
    void loadFonts(const QStringList& names);
    void loadDefaultFont();

private:
    void fetchNext();
    void fetch(const QString& root, const QString& path);

    QStringList _waiting;
};

} // namespace rillex::infographics
