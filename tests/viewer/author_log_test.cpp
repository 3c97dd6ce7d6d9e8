#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::viewer;

namespace {

struct AuthorLog : ViewerFixture {
    AuthorLog() { layOverResources({}); } // real elements, in the place of the fakes

    // What the document logs from its opening until its second slide stands
    QStringList linesOf(const QString& second, const QString& documentAttributes = {})
    {
        logged.clear();
        disk.write(u"talk/lake.png"_s, png(0x336699));
        disk.write(u"talk/content.xml"_s, u"<slides %1>%2%3</slides>"_s.arg(documentAttributes, slide(u"First"_s), second).toUtf8());
        openPath(u"talk"_s);
        rehearsal->showSlide(1);
        return logged;
    }
};

} // namespace

TEST_F(AuthorLog, WhatIsShownInAnotherPlaceGivesOneLineWithItsSlide)
{
    struct Case {
        QString slide;
        QString line;
    };
    const auto laidOut = [](const QString& layout) { return u"<slide id='s' layout='%1'><titletext>A</titletext></slide>"_s.arg(layout); };
    const Case cases[] {
        { laidOut(u"textTop"_s), {} },
        { laidOut(u"textTopAdaptive"_s), {} }, // only a graphic needs to be adapted to
        { laidOut(u"cbt"_s), {} }, // an old name
        { laidOut(u"textTopp"_s), u"there is no layout \"textTopp\"; \"textTop\" takes its place"_s },
        { laidOut(u"textInSky"_s), u"the layout \"textInSky\" is not made for <titletext>, which comes first; \"textTop\" takes its place"_s },
        { u"<slide><background hasImageBg='yes'><image path='lake.png'/></background><titletext>A</titletext></slide>"_s,
            u"it names no layout, so its texts are not shown"_s },
        { u"<slide><background/><titletext>A</titletext></slide>"_s, {} },
        { slide(u"A"_s, u"<titel>B</titel>"_s), u"there is no element <titel>; nothing takes its place"_s },
        { slide(u"A"_s, u"<index>1</index><filters/><textborders/><annotations/>"_s), {} },
    };
    for (const auto& [slide, line] : cases) {
        SCOPED_TRACE(qPrintable(slide));
        const QStringList expected = line.isEmpty() ? QStringList() : QStringList { u"slide 2: "_s + line };
        EXPECT_EQ(linesOf(slide), expected);

        viewer->show().slide()->forcedClear();
        rehearsal->showSlide(0);
        rehearsal->showSlide(1);
        EXPECT_EQ(logged, expected);
    }
}

TEST_F(AuthorLog, AnUnknownThemeIsOneOfTheDocument)
{
    EXPECT_EQ(linesOf(slide(u"A"_s), u"theme='com.serevo.blue'"_s), QStringList());
    EXPECT_EQ(linesOf(slide(u"A"_s), u"theme='com.orvane.bleu'"_s),
        QStringList { u"document: there is no theme \"com.orvane.bleu\"; \"com.orvane.red\" takes its place"_s });
}
