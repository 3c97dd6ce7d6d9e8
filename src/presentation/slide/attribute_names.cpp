#include "presentation/slide/attribute_names.h"

#include "runtime/xml/author_log.h"

namespace rillex::presentation {

struct ElementAttributes {
    QString element;
    QString names;
};

static const QList<ElementAttributes>& readAttributes()
{
    static const QString placed = u" id aOrder x y width height"_s;
    static const QString text = placed
        + u" fontFamily fontSize fontStyle textAlign textVAlign letterSpacing leading case highLightFontFamily highLightFontStyle"
          " highLightFontSize textBackground textBgAlpha textBackgroundWrapsText maxHeight maxNoOfLines gPlacholder gPath gName gHalign gValign"_s;
    static const QList<ElementAttributes> attributes {
        { u"slide"_s, u"id layout slidetype templateid version mode masterslideid isCorporateAsset type"_s },
        { u"titletext"_s, text + u" fontColor fontHighlightColor"_s },
        { u"subtitletext"_s, text + u" alternateColor alternateHighlightColor"_s },

        { u"charts"_s,
            u"chartType chartName asset style theme layoutMap appearance mcAssetType animationType animationPack"
            " prefix suffix format valueShowFormat rangeType maxValue sortType other otherIndex iconCount"
            " xAxis yAxis showAxisTitle showGrid gridLine gridValue axisLine showSource offset title titleType titleCaption"
            " analyticLine baseLine baseLineType baseLineItem baseLineValue baseLineCaption combinationChart comparisonChart comparisonType"
            " highlighType areaHighlighItem areaCaption fstPntFstTxt fstPntSndTxt sndPntFstTxt sndPntSndTxt defaultHighligh"
            " placeholder placeholderAlignment placeholderSize placeholderFrame"
            " hasChartPlaceholder chartPlaceholder chartPlaceholderType chartPlaceholderImageClip chartPlaceholderImageScaleIndex"
            " hasOuterPlaceholder outerPlaceholder outerPlaceholderType outerPlaceholderSize outerPlaceholderAlignment"
            " outerPlaceholderImageClip outerPlaceholderImageScaleIndex"
            " hasIdentityPlaceholder identityPlaceholder identityPlaceholderType identityPlaceholderImageClip"
            " identityPlaceholderImageScaleIndex identityPlaceholderFontSize header itemMerged"
            " fontSizeLabels fontSizeValues fontSizeAxisTitle fontSizeSource fontSizeItemPlaceholder"
            " chartIcon chartIconType placeholderGraphicType"_s },
        { u"chart"_s,
            u"index name value value2 color icon graphicType imageClip scaleIndex highlight caption highlightAsset assetType displayValue"_s },

        { u"gantt"_s, placed + u" shapeType columnSectionType showHGridLines showVGridLines"_s },
        { u"item"_s,
            u"id index taskName startDate duration endDate completePercentage predecessor predecessorType predecessorLag assignedTo comments"
            " isMileStone"_s },

        { u"grid"_s, placed + u" rows columns viewType theme style percentX percentY percentW percentH"_s },
        { u"column"_s, u"id index name per cw gantttype editableDatatype selectable primarycol"_s },
        { u"row"_s, u"id index name per rh pred predtype predlag treeparent treeindent"_s },
        { u"cell"_s, u"id r c loc enabled mr mc"_s },
        { u"format"_s,
            u"type value range halign valign padleft bgcol bgopacity hlink exchrowcol toggledesc toggleslideid togselicon togdeselicon taken"_s },
        { u"font"_s, u"s co fitText f b ul i"_s },
        { u"graphic"_s, u"path layout size scale filter"_s },
        { u"cf"_s, u"id type order range csmin csmax colordbar gradient iconsetid textAlign"_s },
        { u"highlight"_s, u"id range desc"_s },
    };
    return attributes;
}

static QHash<QString, QSet<QString>> attributesByElement()
{
    QHash<QString, QSet<QString>> byElement;
    for (const auto& [element, names] : readAttributes()) {
        const QStringList separate = names.split(u' ', Qt::SkipEmptyParts);
        byElement.insert(element, { separate.begin(), separate.end() });
    }
    return byElement;
}

static void tellOfOwnAttributes(const Xml& element)
{
    static const QHash<QString, QSet<QString>> known = attributesByElement();
    const QString name = element.localName();
    if (const auto names = known.constFind(name); names != known.cend()) {
        for (const XmlAttribute& attribute : element.attributes()) {
            if (!names->contains(attribute.name))
                tellAuthorOfReplacement(element, u"<%1> has no %2"_s.arg(name, attribute.name), {});
        }
    }
}

void tellOfUnknownAttributes(const Xml& element)
{
    static const QSet<QString> wholes { u"chartData"_s, u"gantt"_s, u"grid"_s };
    tellOfOwnAttributes(element);
    if (wholes.contains(element.localName()))
        std::ranges::for_each(element.descendants(), tellOfOwnAttributes);
}

} // namespace rillex::presentation
