/*
 * Declares the functions that fill the gallery's pages, all with the same signature, so that
 * gallery.cpp can keep them as plain function pointers. Stage is declared without its header,
 * which is enough for a reference and spares those who include this. Declaring a function here
 * doesn't make its page reachable by name; that takes an entry in pages().
 */
#pragma once

namespace rillex {
class Stage;
}

namespace rillex::gallery {

// What fills each page. Their sources lie in the rooms beside this one; gallery.cpp lists them.
void fillDrawingPage(Stage& stage);
void fillTextPage(Stage& stage);
void fillInputPage(Stage& stage);
void fillComponentsPage(Stage& stage);
void fillIconsPage(Stage& stage);
void fillClipsPage(Stage& stage);
void fillArtworkPage(Stage& stage);
void fillButtonsPage(Stage& stage);
void fillControlsPage(Stage& stage);
void fillCalloutsPage(Stage& stage);
void fillScrollerPage(Stage& stage);
void fillPickersPage(Stage& stage);
void fillTableThemesPage(Stage& stage);
void fillChartDataPage(Stage& stage);
void fillGanttDataPage(Stage& stage);
void fillUiButtonsPage(Stage& stage);
void fillUiControlsPage(Stage& stage);
void fillUiPopupsPage(Stage& stage);
void fillPanelsPage(Stage& stage);
void fillSuitePage(Stage& stage);
void fillLayoutsPage(Stage& stage);
void fillThemesPage(Stage& stage);
void fillMoodsPage(Stage& stage);
void fillChartsPage(Stage& stage);
void fillStacksPage(Stage& stage);
void fillChartPartsPage(Stage& stage);
void fillDiagramsPage(Stage& stage);
void fillDiagramEditsPage(Stage& stage);

} // namespace rillex::gallery
