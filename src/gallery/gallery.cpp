/*
 * Holds the table of the gallery's pages and fills the stage with the one whose name is asked for.
 * A new page needs its function declared in pages.h and an entry in pages(); show() then finds it
 * and names it in its error without further change.
 */
#include "gallery/gallery.h"

#include "gallery/pages.h"
#include "runtime/object/error.h"

#include <QStringList>

namespace rillex::gallery {

const QList<Page>& pages()
{
    // Built at the first call and kept until the program ends, so the returned reference stays
    // valid. The order here is also the order of the names in the error.
    static const QList<Page> all {
        { u"drawing"_s, fillDrawingPage },
        { u"text"_s, fillTextPage },
        { u"input"_s, fillInputPage },
        { u"components"_s, fillComponentsPage },
        { u"icons"_s, fillIconsPage },
        { u"clips"_s, fillClipsPage },
        { u"artwork"_s, fillArtworkPage },
        { u"buttons"_s, fillButtonsPage },
        { u"controls"_s, fillControlsPage },
        { u"callouts"_s, fillCalloutsPage },
        { u"scroller"_s, fillScrollerPage },
        { u"pickers"_s, fillPickersPage },
        { u"ui-buttons"_s, fillUiButtonsPage },
        { u"ui-controls"_s, fillUiControlsPage },
        { u"ui-popups"_s, fillUiPopupsPage },
        { u"panels"_s, fillPanelsPage },
        { u"suite"_s, fillSuitePage },
        { u"layouts"_s, fillLayoutsPage },
        { u"themes"_s, fillThemesPage },
        { u"moods"_s, fillMoodsPage },
        { u"table-themes"_s, fillTableThemesPage },
        { u"chart-data"_s, fillChartDataPage },
        { u"gantt-data"_s, fillGanttDataPage },
        { u"charts"_s, fillChartsPage },
        { u"chart-parts"_s, fillChartPartsPage },
        { u"diagrams"_s, fillDiagramsPage },
        { u"diagram-edits"_s, fillDiagramEditsPage },
        { u"stacks"_s, fillStacksPage },
    };
    return all;
}

void show(Stage& stage, const QString& name)
{
    QStringList names;
    for (const Page& page : pages()) {
        // The name must match exactly, capitals included. Names are gathered on the way, so when
        // the loop runs out without a match the list is complete for the error.
        if (page.name == name)
            return page.fill(stage);
        names += page.name;
    }
    throw Error(u"There is no page \"%1\"; the gallery has %2"_s.arg(name, names.join(u", "_s)));
}

} // namespace rillex::gallery
