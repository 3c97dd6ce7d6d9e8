/*
 * Declares what the benchmarks share: the shape of an entry in the table, the timing helper and
 * the functions that yield the figures. An entry points to one of these functions, which sets up
 * its own scene and usually leaves the timing to duration().
 */
#pragma once

#include <functional>

// One figure of the table. "measure" prepares what it needs and answers the figure.
struct Benchmark {
    // Only the pointer is kept, so the text has to outlive the entry, as a literal does.
    const char* name;
    // A plain function pointer, so a lambda with captures does not fit here. What a figure needs
    // must be prepared inside the function.
    double (*measure)();
    // Has to match what the function answers; a result of duration() is in milliseconds.
    const char* unit;
};

// How long the work takes in milliseconds: the median of several runs, after one that is not counted. What is done before
// each run is not counted either.
double duration(const std::function<void()>& work, int runs = 15, const std::function<void()>& before = [] {});

// The functions from here on share one signature, no arguments and a double, so that they fit the
// "measure" of an entry.
double vectorPlain();
double vectorRepaint();
double vectorMove();
// Times the making of 1,000 icons from parsed markup, without the parsing.
double artworkBuild();
// Times a full repaint of the same icons, once they are built.
double artworkPaint();
double fitFirst();
double fitAgain();
double scrollFrame();
double tweenFrame();
double idleWork();
double chartColumnsFirst();
double chartColumnsFrame();
double chartResize();
double chartIcons();
double diagramsDefault();
double diagramsDistribute();
double diagramsAlternative();
double diagramsGrid();
double diagramsCircular();
double diagramsRecolor();
double diagramsReveal();
double diagramsNumbers();
double diagramPlaybackDraw();
double diagramPlaybackEntrance();
double diagramPlaybackBubble();
double diagramPlaybackPointer();
double diagramPlaybackRest();
double elementsType();
double elementsShrink();
double elementsGlass();
double elementsFade();
double elementsFilm();
double elementsFilmDrops();
double ganttOpen();
double ganttScroll();
double ganttDrop();
double infographicFrame();
double slidesOpen();
double slidesRetheme();
double slidesDraw();
double slidesEntrance();
double slidesToPictures();
double viewerStart();
double viewerNext();
double viewerAhead();
double viewerMemory();
double samplesDraw();
double samplesFrame();
double chartEntrance();
double chartEntranceLarge();
double pictureChartsIcons();
double pictureChartsBuild();
double pictureChartsFrame();
double pictureChartsResize();
double chartGrid();
double chartLegend();
double stackStart();
double stackFrame();
double stackJump();
double stackText();
double chartTypesBuild();
double chartTypesEntrance();
double chartTypesObject();
double chartTypesStack();
double highlightStripes();
double highlightCircle();
double suiteSave();
double suiteOpen();
double suiteChunks();
double suiteReplay();
double tableRead();
double tableWrite();
double tableChain();
double tableOpen();
double tableInsert();
double tableInsertStep();
double tableTypeStep();
double tablePasteStep();
double tableScaleStep();
double tableViewOpen();
double tableViewEdit();
double tableViewZoom();
double ganttEditorScroll();
