#pragma once

#include "presentation/themes/request_queue.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

// Loads the libraries of fonts, so that text fields find them by name. It sends JQEventsConstants::EVENT_FONT_LOAD_COMPLETE for
// each request.
class FontLoader : public RequestQueue {
public:
    static FontLoader& instance();

    void loadFonts(const QStringList& names, const Callback<>& done = {}); // one that fails is logged, and tried again next time
    void loadDefaultFont(const Callback<>& done = {}); // from the server of static files, where there is one
    static bool isLoaded(const QString& name);

    static QStringList fontsNamedIn(const Xml& node); // plain and highlight fonts in a theme or a document, each once

    // Only the loader itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit FontLoader(const SingletonLock* lock);

private:
    void load(const QString& name, const Callback<>& handled) override;

    QHash<QString, QString> _otherRoots; // of fonts whose next load is not from the resource set
};

} // namespace rillex::presentation
