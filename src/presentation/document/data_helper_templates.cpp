/*
 * Supplies the XML that new documents, slides, charts, tables and shapes start from. Most of it is
 * parsed from literals at each call, so a caller may change what it gets without touching the next
 * one's. Several templates are built by taking another and altering a few attributes, so an edit
 * to getNewSlideXml or getNewSlideTitleXml also reaches those derived from them. The seal shape is
 * the exception: it is made once and shared.
 */
#include "custom/model/guid.h"
#include "presentation/document/data_helper.h"
#include "presentation/model/document_constants.h"

#include <numbers>

namespace rillex::presentation {

using namespace Constants;

Xml DataHelper::getMainDocXml() const
{
    return Xml::element(u"slides"_s);
}

// The result carries just its type and an empty title node; it has none of the text and background
// nodes of the fuller templates below.
Xml DataHelper::getSlideXml(const QString& type) const
{
    Xml slide = Xml::element(STR_NODE_SLIDE);
    slide.setAttribute(u"type"_s, type);
    slide.append(u"title"_s);
    return slide;
}

// Slides in a theme's manner

Xml DataHelper::getDocContentTemplate() const
{
    // A whole document with one slide. Its id is fixed, so two documents made from it hold slides
    // with equal ids.
    return parseXml(uR"(<slides theme="com.serevo.turquoise"><slide id="_QTMR_d58d8523f3894554e4aaf7f087" layout="cmt">
        <titletext textBackground="yes" fontColor="0x424242" fontHighlightColor="0x0a83bb" fontFamily="GothamBlack"/>
        <subtitletext textBackground="yes" alternateColor="0x424242" alternateHighlightColor="0x0a83bb" fontFamily="GothamLight"/>
        <background hasImageBg="no" bgGradientType="nogradient" bgGradientRotation="0" bgAlpha="1" bgRatio="255" bgColor="0xf3f4f7"
            textBgAlpha="1" textBgColor="0xc9d8e1" textBgGradientRotation="0" textBgGradientType="nogradient" textBgRatio="255" drawPattern="no">
            <image path="" scaleTo="fitWithAspectRatio"/>
        </background>
        <filters/>
    </slide></slides>)"_s);
}

// The slide has no id. Until it is given one, a search by id can't find it.
Xml DataHelper::getNewSlideXml() const
{
    return parseXml(uR"(<slide layout="textMiddle" slidetype="BLANK" templateid="style3" version="1">
        <titletext textBackground="yes" fontColor="0x333333" fontHighlightColor="0x1abc9c" fontFamily="GothamBlack"
            highLightFontFamily="RobotoBold" textAlign="center"/>
        <subtitletext textBackground="yes" alternateColor="0x868686" alternateHighlightColor="0x1abc9c" fontFamily="RobotoLight"
            highLightFontFamily="GothamLight" textAlign="center"/>
        <background hasImageBg="no" bgGradientType="nogradient" bgGradientRotation="0" bgAlpha="1" bgRatio="255" bgColor="0xffffff"
            textBgAlpha="1" textBgColor="0xededed" textBgGradientRotation="0" textBgGradientType="nogradient" textBgRatio="255" drawPattern="no"
            patternPath="" patternRepeat="no" bgStyleIndex="0">
            <image path="" scaleTo="none" width="1" height="1"/>
        </background>
        <filters/>
    </slide>)"_s);
}

Xml DataHelper::getNewSlideXmlWithContent() const
{
    // Starts from the blank slide and overrides only its layout, its two texts and the opacity
    // behind the text.
    Xml slide = getNewSlideXml();
    slide.setAttribute(STR_ATTRIBUTE_LAYOUT, u"empty"_s);
    slide.child(STR_NODE_TITLE_TEXT).setText(u"BATMAN AND !!ROBIN!!"_s);
    slide.child(STR_NODE_SUB_TITLE_TEXT).setText(u"SPIDER!!MAN!!"_s);
    slide.child(STR_NODE_BACKGROUND).setAttribute(STR_ATTRIBUTE_TEXT_BG_ALPHA, u".7"_s);
    return slide;
}

// Slides with an id of their own

Xml DataHelper::getNewSlideTitleXml() const
{
    // The colours, alphas and ratios of the background are parallel lists with five entries each;
    // a colour added to one needs an entry in the other two. The %1 is filled with a new GUID at
    // each call, so slides made here don't share an id.
    return parseXml(uR"(<slide id="%1" layout="cmfs">
        <titletext textBackground="yes" fontColor="0x000000" fontHighlightColor="0x000000" fontSize="80" fontFamily="Lintel"/>
        <subtitletext textBackground="yes" alternateColor="0xFFFFFF" alternateHighlightColor="0x000000" fontSize="60" fontFamily="Lintel"/>
        <background hasImageBg="no" bgGradientType="nogradient" bgGradientRotation="0" bgColor="0xBE7600,0x202020,0xBD2A4E,0x8EB129,0x4094D6"
            bgAlpha="1,1,1,1,1" bgRatio="255,255,255,255,255">
            <image path="" scaleTo="fitWithAspectRatio"/>
        </background>
    </slide>)"_s.arg(custom::GUID::create()));
}

Xml DataHelper::getNewSlideWithImageXml() const
{
    const Xml slide = getNewSlideTitleXml();
    // Only the flag is set. The path of the image is still empty and is for the caller to fill in.
    slide.child(STR_NODE_BACKGROUND).setAttribute(STR_ATTRIBUTE_HAS_IMAGE_BG, STR_YES);
    return slide;
}

Xml DataHelper::getCreditSlideXml() const
{
    const Xml slide = getNewSlideTitleXml();
    // Sizes 35 and 20 replace the 80 and 60 of the title slide.
    for (const auto& [kind, size] : { std::pair(STR_NODE_TITLE_TEXT, 35), std::pair(STR_NODE_SUB_TITLE_TEXT, 20) }) {
        slide.child(kind).setAttribute(STR_ATTRIBUTE_FONT_SIZE, size);
        slide.child(kind).setAttribute(STR_ATTRIBUTE_FONT_FAMILY, u"Helvatica"_s);
    }
    // The image lies inside the background, not directly under the slide, hence the search at any
    // depth.
    slide.descendant(STR_NODE_IMAGE).setAttribute(STR_ATTRIBUTE_SCALE_OPTIONS, STR_ATTRIBUTE_SCALE_WIDTH_HEIGHT);
    return slide;
}

Xml DataHelper::getNewSubTitle() const
{
    // The copy frees the subtitle from the slide that was built around it, so it can be put into
    // another one.
    return getNewSlideTitleXml().child(STR_NODE_SUB_TITLE_TEXT).copy();
}

// Elements

Xml DataHelper::getXmlCharts() const
{
    return parseXml(uR"(<chart name="" value="25"/>)"_s);
}

// Describes the table without its cells, which come from the two lists below.
Xml DataHelper::getTableHeaderXml() const
{
    return parseXml(uR"(<table chartTitle="" chartType="table" chartSource="" caption="" fontColor="0x0062a1, 0x75cad2, 0x04454b, 0x04454b"
        bgColor="0xe9fdff"/>)"_s);
}

// Gives 16 cells from the last to the first: r=3 c=3 comes first and r=0 c=0 last. The cell r=1
// c=2 is found at index (3 - 1) * 4 + (3 - 2) = 9.
XmlList DataHelper::getEmptyTableXmlList() const
{
    XmlList cells;
    for (int row = 3; row >= 0; --row) {
        for (int column = 3; column >= 0; --column) {
            // The reference is good only until the next cell is added, as the list may then move
            // its contents.
            Xml& cell = cells.emplaceBack(Xml::element(u"cell"_s));
            cell.setAttribute(u"c"_s, column);
            cell.setAttribute(u"r"_s, row);
        }
    }
    return cells;
}

XmlList DataHelper::getTableXmlList() const
{
    // Has to cover every r and c that getEmptyTableXmlList hands out, now 4 by 4; a larger grid
    // there would index beyond these rows.
    static const QList<QStringList> rows {
        { u"App"_s, u"Ease of use"_s, u"Wow factor"_s, u"Result"_s },
        { u"App A"_s, u"High"_s, u"High"_s, u"Great"_s },
        { u"App B"_s, u"Medium"_s, u"Low"_s, u"Plain"_s },
        { u"App C"_s, u"Low"_s, u"Medium"_s, u"Tiring"_s },
    };
    XmlList cells = getEmptyTableXmlList();
    // The text is looked up by the cell's own r and c, so the backward order of the list doesn't
    // matter: the first cell gets "Tiring", the last one "App".
    for (Xml& cell : cells)
        cell.setText(rows[cell.integer(u"r"_s)][cell.integer(u"c"_s)]);
    return cells;
}

// A disc with a toothed rim, 400 across
static QString sealOutline()
{
    // Each of the 24 teeth takes two corners, a tip and a notch.
    constexpr int corners = 2 * 24;
    QStringList points;
    for (int corner = 0; corner < corners; ++corner) {
        // Even corners are tips on the full radius of 200, odd ones are notches at 178.
        const double radius = corner % 2 == 0 ? 200 : 178;
        const double angle = 2 * std::numbers::pi * corner / corners;
        // Sine for x and minus cosine for y start the outline at the top and take it clockwise,
        // since y grows downwards. Corner 0 is "200.0 0.0", corner 1 at 7.5 degrees is "223.2
        // 23.5", and corner 12 is "400.0 200.0".
        points.append(u"%1 %2"_s.arg(200 + radius * std::sin(angle), 0, 'f', 1).arg(200 - radius * std::cos(angle), 0, 'f', 1));
    }
    // The result reads "M200.0 0.0 L223.2 23.5 L..." and ends with Z, which closes the path back
    // to the first tip.
    return u'M' + points.join(u" L"_s) + u" Z"_s;
}

const Xml& DataHelper::xmlNewAsset() const
{
    // Built at the first call and then handed to every caller. Take a copy before changing it, or
    // the change and the one id turn up wherever it is used again.
    static const Xml seal = parseXml(uR"(<control id="_QTMR_ddea021d48a3ccd3cd0e535ee8" x="157" y="180" width="400" height="400" type="shape"
        themeStyle="defaultTheme" name="AwardCircle" hscale="false" vscale="false" aspectratio="true" scale9grid="false"
        actualWidth="400" actualHeight="400">
        <Graphic version="2.0" viewWidth="400" viewHeight="400" xmlns="urn:rillex/fxg/2008">
            <Library/>
            <Group blendMode="normal"><Path name="path1" data="%1"><fill><SolidColor color="#AD80B9"/></fill></Path></Group>
            <Private/>
        </Graphic>
    </control>)"_s.arg(sealOutline()));
    return seal;
}

} // namespace rillex::presentation
