#pragma once

#include "presentation/themes/request_queue.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

// Loads the colours of charts, diagrams, stacks, tables and notes, and gives each theme to every engine.
// It sends JQEventsConstants::EVENT_COMPONENT_THEME_LOAD_COMPLETE for each request.
//
//     ComponentThemeLoader::instance().loadThemes({ name }, { this, &Callout::takeColors });
class ComponentThemeLoader : public RequestQueue {
public:
    static ComponentThemeLoader& instance();

    void loadThemes(const QStringList& names, const Callback<>& done = {}); // one that fails is logged and passed over
    Xml theme(const QString& name) const; // nothing while it is not loaded
    const QStringList& itemColors() const { return _itemColors; } // of the theme that was stored last

    static QStringList itemColorsOf(const Xml& theme);
    static bool isLoaded(const QString& name);
    static void markLoaded(const QString& name); // by an engine that has fetched a theme itself

    // Only the loader itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit ComponentThemeLoader(const SingletonLock* lock);

private:
    void load(const QString& name, const Callback<>& handled) override;
    void store(const QString& name, const Xml& theme);

    QHash<QString, Xml> _themes;
    QStringList _itemColors;
};

} // namespace rillex::presentation
