#pragma once

#include "charts/view/core/tavro_chart.h"
#include "runtime/host/headless_stage.h"

// The data of a chart of that type, with a street for each row.
rillex::Xml streetsChart(const QString& type, int rows, int values = 1);

// The milliseconds of the mean frame, of those that have something to paint.
double meanFrame(rillex::HeadlessStage& headless, const std::function<bool()>& isRunning);

// Of the frame in which "start" is called, and those of the next four seconds. Each counts with the best of several runs, for the
// machine's sake.
double slowestFrame(rillex::HeadlessStage& headless, const std::function<void()>& start);

// The figure of the slowest type. It says on the error stream which one that is.
double ofSlowest(const QStringList& types, const std::function<double(const QString&)>& measure);

// A chart on a stage, whose resources are loaded.
struct ChartScene {
    enum class Animation { Off, On };

    ChartScene(const rillex::Xml& data, Animation animation, QSize size = { 1024, 768 });
    ~ChartScene() { chart->removeAllItems(); }

    void show(const rillex::Xml& data); // until it is painted
    double meanFrameOfRun();
    double resizing(); // the milliseconds of a new size, until it is painted

    rillex::HeadlessStage headless;
    rillex::charts::TavroChart* chart = headless->addChild(rillex::make<rillex::charts::TavroChart>());
};
