/*
 * Sets up a headless stage, a scratch folder and the shared data model for tests of a single page,
 * and builds the XML such a page is made from. build() puts a new page in place of the former one,
 * run() lets it load and animate, and show() does both and returns the first control. The model is
 * a singleton, so parts of it are reset before and after each test.
 */
#pragma once

#include "infographics/model/zavadov_data_model.h"
#include "infographics/view/page.h"
#include "infographics/zavadov_engine.h"
#include "printers.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/headless_stage.h"
#include "runtime/paint/png.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace rillex::infographics {

// A page on our own resources, with a folder for its document's pictures.
struct PageFixture : testing::Test {
    PageFixture()
    {
        useResourceSet();
        headless.settle();
        STR_APP_URL.set(disk.path());
        model.clear();
        model.arrLoadedAnimation.clear();
        model.arrAllIcons.clear();
        // Installed last, so lines logged during set-up are not counted. The sink holds this and
        // is therefore taken out again in the destructor.
        setLogSink([this](const QString& line) { logged.append(line); });
    }

    ~PageFixture() override
    {
        setLogSink({});
        layOverResources({});
        model.appScaleFactor = 1;
        model.fnGetExportAssets = {};
    }

    void build(const QString& controls)
    {
        headless->removeChildren();
        page = headless->addChild(make<Page>());
        drawn = 0;
        // Added before the data goes in, because a page that needs no loading can report itself
        // drawn inside setDataProvider().
        page->addEventListener(EVENT_DRAW_THUMBNAIL, [this](Event&) { ++drawn; });
        page->setDataProvider(parseXml(u"<zavadovData x='100' y='200'>%1</zavadovData>"_s.arg(controls)));
    }

    void run(double milliseconds = 100)
    {
        headless.settle();
        headless.advance(milliseconds);
    }

    // The reference belongs to the current page, so do not use it after the next build() or
    // show(). The first control must exist and be a T.
    template <typename T = Control>
    T& show(const QString& controls)
    {
        build(controls);
        run();
        return *as<T>(page->childAt(0));
    }

    void doubleClick(double x, double y)
    {
        // Keeps the first click from pairing up with an earlier one.
        headless.advance(1000);
        headless.click(x, y);
        headless.click(x, y);
    }

    void writePicture(const QString& name, QSize size, quint32 color)
    {
        QImage picture(size, QImage::Format_RGB32);
        picture.fill(QColor(color));
        disk.write(name, encodePng(picture));
    }

    static QString control(const QString& type, const QString& attributes, const QString& content = {})
    {
        Xml node = parseXml(u"<control type='%1' %2>%3</control>"_s.arg(type, attributes, content));
        // A side given in attributes wins over the default: height='50' gives 100 by 50.
        for (const QString& side : { PROP_W, PROP_H })
            node.setAttribute(side, node.attribute(side, u"100"_s));
        return node.toString();
    }

    static QString artwork(const QString& parts) { return u"<Graphic xmlns='urn:rillex/fxg/2008'><Group>%1</Group></Graphic>"_s.arg(parts); }

    static QString box(const QRect& box, const QString& attributes = {}, const QString& color = u"#0000ff"_s)
    {
        return u"<Path %1 data='M%2 %3 h%4 v%5 h-%4 Z'><fill><SolidColor color='%6'/></fill></Path>"_s.arg(attributes)
            .arg(box.x())
            .arg(box.y())
            .arg(box.width())
            .arg(box.height())
            .arg(color);
    }

    // Of 100 by 100, with corners of 30
    static QString nineParts()
    {
        const QStringList ids = u"topLeft top topRight left center right bottomLeft bottom bottomRight"_s.split(u' ');
        // Columns come from i % 3 and rows from i / 3: for i = 5, right, that is x 70, y 30, width
        // 30 and height 40.
        const int starts[] { 0, 30, 70 }, lengths[] { 30, 40, 30 };
        QString parts;
        for (int i = 0; i < 9; ++i) {
            parts += u"<Group id='%1' x='%2' y='%3' w='%4' h='%5'>%6</Group>"_s.arg(ids[i])
                         .arg(starts[i % 3])
                         .arg(starts[i / 3])
                         .arg(lengths[i % 3])
                         .arg(lengths[i / 3])
                         .arg(box({ 0, 0, lengths[i % 3], lengths[i / 3] }, u"name='path1'"_s));
        }
        return artwork(parts);
    }

    // The words go into the XML unescaped, so the caller must escape markup characters in them.
    static QString text(const QString& words, const QString& bounds = u"0,0,100,100"_s, const QString& format = u"font='Alike' size='20'"_s)
    {
        return u"<text bounds='%1'><flashrichtext><textformat %2>%3</textformat></flashrichtext></text>"_s.arg(bounds, format, words);
    }

    const QString square = artwork(box({ 0, 0, 100, 100 }));
    // Declared before disk, which is built from its path.
    QTemporaryDir scratch;
    Folder disk { scratch.path() };
    HeadlessStage headless;
    ZavadovDataModel& model = ZavadovDataModel::instance();
    Ref<Page> page;
    int drawn = 0;
    QStringList logged;
};

} // namespace rillex::infographics
