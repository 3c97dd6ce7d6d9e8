/*
 * Gives the diagram tests a common ground: a stage without a window, a fresh shared model, a
 * temporary folder behind the asset paths, and a record of log lines and events. The constructor
 * sets this up before a test's body runs and the destructor undoes it, since the model and the log
 * sink outlive a single test. A test builds elements from short XML, lets time pass on the stage,
 * and then reads pixels, events or log lines.
 */
#pragma once

#include "diagrams/data/items.h"
#include "diagrams/model/diagram_data_model.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/paint/png.h"
#include "runtime/storage/folder.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace rillex::diagrams {

inline Xml xml(const char* text)
{
    return parseXml(QString::fromUtf8(text));
}

// One attribute of each, between blanks; "-" where it is empty.
inline QString valuesOf(const XmlList& items, const QString& attribute)
{
    QStringList values;
    for (const Xml& item : items)
        values.append(attributeOr(item, attribute, u"-"_s));
    return values.join(u' ');
}

// An empty model on a white stage, with a folder of its own for all files.
class DiagramTest : public testing::Test {
protected:
    DiagramTest()
    {
        DiagramDataModel::reset();
        for (AssetPath* path : { &STR_RESOURCES_PATH, &STR_THEMES_PATH, &STR_APP_URL, &STR_FONT_PATH })
            path->set(_disk.path());
        setLogSink([this](const QString& line) { logged.append(line); });
    }
    ~DiagramTest() override
    {
        // The sink holds `this`, so it has to go before the members it writes to.
        setLogSink({});
        DiagramDataModel::reset();
    }

    static DiagramDataModel& model() { return DiagramDataModel::instance(); }
    void write(const QString& path, const QByteArray& content) { Folder(_disk.path()).write(path, content); }

    // Loads end, and what they have brought is drawn.
    void settle()
    {
        HeadlessStage::settle();
        headless.advance(100);
    }

    // Sources recorded together share one list, so the order of their events is kept across them.
    void record(EventDispatcher& source, const QStringList& types)
    {
        for (const QString& type : types)
            source.addEventListener(type, [this](Event& event) { _told.append(event.type()); });
    }
    // Reading empties the list. A call whose result is dropped therefore clears what the set-up
    // has fired.
    QString told() { return std::exchange(_told, {}).join(u' '); } // since last asked

    // The library's reader ignores the path it is asked for and returns the same index, so no file
    // is needed.
    static Ref<ArtworkLibrary> libraryOf(const QByteArray& entries)
    {
        return make<ArtworkLibrary>([index = QByteArray("<library>" + entries + "</library>")](const QString&) { return index; });
    }

    static Xml theme()
    {
        // No colour occurs twice, so a pixel or a format tells which entry it came from; only
        // 0xFFFFFF can also be the bare stage.
        return xml(R"(<theme>
            <backGround solidColor="0xfafafa"/>
            <items color="0xff0000|0xaa0000|0x550000,0x00ff00|0x00aa00,0x0000ff" highlightColor="0xffaa00,0xffbb00"/>
            <onHolderText innerColor="0xFFFFFF,0xeeeeee|0xdddddd,0x101010" innerHighlightColor="0x111111,0x121212" outerHighlightColor="0x222222,0x232323"
                innerTextHColor="0x333333,0x343434"/>
            <highlight textColor="0x444444" textHighlightColor="0x555555"/>
            <title color="0x666666,0x676767" highlightColor="0x777777"/>
            <body color="0x888888,0x898989"/>
        </theme>)");
    }

    HeadlessStage headless { { .size = { 400, 300 } } };
    QStringList logged;

private:
    QTemporaryDir _disk;
    QStringList _told;
};

} // namespace rillex::diagrams
