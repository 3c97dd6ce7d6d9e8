#pragma once

#include "diagrams/model/diagram_constants.h"
#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"

namespace rillex::diagrams {

// Brings what a diagram needs before it draws: its colour theme, and its styles where it uses a unique one or its template
// says "styleMovies". Each run ends with EVENT_LOAD_COMPLETE, which has the theme, and EVENT_UPDATE_COMPONENT_THEME, which has
// { themeName, themeData }: inside the call where all is there already. A theme that can't be had is empty. A new run
// replaces one under way.
class DiagramLoader : public EventDispatcher {
public:
    QString diagramName;
    QString diagramCategory;
    QString defaultUniqueStyle;
    QString themeName; // becomes the fallback where the menu has no file for it
    bool hasCorporateAssets = false;

    void initLoad();

    inline static const QString fallbackTheme = u"mnoHighlightWhitebgTurquoise"_s;

private:
    void loadTheme();
    void report(const Xml& theme);

    Ref<Object> _run;
};

// A diagram's styles, into the model's cache. The answer is empty where its category has none, or they can't be had.
void loadDiagramStyle(const QString& diagramName, const QString& category, Assets assets, const Callback<const Xml&>& answer);

} // namespace rillex::diagrams
