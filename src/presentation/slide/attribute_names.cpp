/*
 * Compares an element of a document, and chosen elements inside it, with a table of the names that
 * are read, and reports each name that is not in it. The table is written as text lists, which
 * byElement() turns into sets by element name on first use. tellOfUnknownAttributes() picks the
 * elements to check and tellOfOwnNames() checks a single one. An element that the table does not
 * list is passed over in silence. An attribute that is newly read has to be added to the table, or
 * documents that use it are reported.
 */
#include "presentation/slide/attribute_names.h"

#include "runtime/xml/author_log.h"

namespace rillex::presentation {

// One row of the table. Both lists hold names separated by spaces, and the element is a local name
// without a namespace prefix.
struct KnownNames {
    QString element;
    QString attributes;
    QString parts {}; // those of its elements that are read by their names; "" where it may hold others
};

static const QList<KnownNames>& readNames()
{
    // The lists below are joined end to end, so each added piece has to begin with a space.
    // Without it "height" and "fontFamily" would become the single name "heightfontFamily", and
    // both real names would be reported.
    static const QString placed = u" id aOrder x y width height"_s;
    static const QString text = placed
        + u" fontFamily fontSize fontStyle textAlign textVAlign letterSpacing leading case highLightFontFamily highLightFontStyle"
          " highLightFontSize textBackground textBgAlpha textBackgroundWrapsText maxHeight maxNoOfLines gPlacholder gPath gName gHalign gValign"_s;
    // Shared by the rows for "background" and "image", so a name added here is accepted on both.
    static const QString picture = u" filter imageClip hasFlickrImage"_s;
    // Shared by "fxg" and "text", the two elements that are checked inside "diagramData".
    static const QString diagramItem
        = u" id type name animateId belongTo groupName subType itemId nodeItemId nodeItemOrder node isCommon isMove editable storedIds"
          " x y width height zOrder vscale hscale rotation flip flipX flipY alpha aspectratio scale9grid maskId isMask color colorSupport"
          " itemColor iconColor prefix suffix numberAnimation highlighted clickableHighlight highlightAnimateId primaryType"
          " secondaryType animate animateElement diagramAnimationStart overlayPercentage hasCorporateAssets"
          " allowNumberAnimation callOutAlign acceptedStyles enabled startLeft startRight endLeft endRight"_s;
    // Shared by the two stacks, which add names of their own and allow "metadata" as their only
    // child.
    static const QString stack = placed + u" defaultNode themeName numberDataOption hasCorporateAssets"_s;
    // Columns, rows and cells may all hold these; a cell has further ones added in its row of the
    // table.
    static const QString cellParts = u"format font graphic f deps"_s;
    // Each element needs a single row, because a second one of the same name would replace the
    // first when the rows are sorted into a hash. Where the third value is left out, the children
    // of that element are not checked.
    static const QList<KnownNames> names {
        { u"slides"_s, u"id name version theme userThemeLoading moodsname template slidewidth slideheight msg"_s },
        { u"slide"_s, u"id layout slidetype templateid version mode masterslideid isCorporateAsset type"_s },
        { u"titletext"_s, text + u" fontColor fontHighlightColor"_s },
        { u"subtitletext"_s, text + u" alternateColor alternateHighlightColor"_s },

        { u"background"_s,
            placed + picture
                + u" name bgStyleIndex bgFillType bgColor bgAlpha bgRatio bgGradientType bgGradientRotation bgImagePath bgScaleType"
                  " textBackground textBgColor textBgAlpha userTextBgAlpha textBgRatio textBgGradientType textBgGradientRotation textBgContrast"
                  " drawPattern patternPath patternRepeat patternAlpha hasImageBg imagePath imageScaleType isGif titletext"_s },
        { u"image"_s,
            placed + picture
                + u" name path scaleTo imagePath placeHolderPath scaleTypeIndex imageFilter type isGif flickrOwner flickrOwnerID flickrLicense "
                  u"flickrUrl flickrID searchKey"
                  " frameID frameInnerBorder frameOuterBorder frameInnerBorderColor frameOuterBorderColor frameInnerBorderThickness"
                  " frameOuterBorderThickness frameCornerRadius frameFxgFlipH frameFxgFlipV frameFxgRotate frameFxgScale frameFxgX frameFxgY"_s },

        { u"fxg"_s,
            diagramItem
                + u" data path holdType onHolder placeHolderSize placeHolderPath additionalHolder customShape imagePath imageClip imageFilter"
                  " imagebounds1 scaleTypeIndex loadPreviewImage"_s },
        { u"text"_s,
            diagramItem
                + u" text fontName font fontSize size fontWeight fontGroupId fontSupport bold italic underline allCaps maxChars autoGrow vAutoSize"
                  " textHAlign textVAlign textWidth textHeight textHoldType onHolder isList"_s },

        { u"imagestackData"_s, stack + u" imageStackName imageStackSubCategory stackImageName stackImageType"_s, u"metadata"_s },
        { u"textstackData"_s, stack + u" textStackName textStackSubCategory"_s, u"metadata"_s },
        { u"swf"_s, u"path type"_s, u"images textData numberData"_s },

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
        { u"column"_s, u"id index name per cw gantttype editableDatatype selectable primarycol"_s, cellParts },
        { u"row"_s, u"id index name per rh pred predtype predlag treeparent treeindent"_s, cellParts },
        { u"cell"_s, u"id r c loc enabled mr mc"_s, cellParts + u" v fv cfDeps cm"_s },
        { u"format"_s,
            u"type value range halign valign padleft bgcol bgopacity hlink exchrowcol toggledesc toggleslideid togselicon togdeselicon taken"_s },
        { u"font"_s, u"s co fitText f b ul i"_s },
        { u"graphic"_s, u"path layout size scale filter"_s },
        { u"cf"_s, u"id type order range csmin csmax colordbar gradient iconsetid textAlign"_s },
        { u"highlight"_s, u"id range desc"_s },
    };
    // The list is static, so the reference stays valid for callers after the return.
    return names;
}

using NamesByElement = QHash<QString, QSet<QString>>;

// The pointer to a member chooses the column, so one function serves both attributes and parts.
// Each element gets an entry, with an empty set where its list is empty.
static NamesByElement byElement(QString KnownNames::* kind)
{
    NamesByElement sorted;
    for (const KnownNames& known : readNames()) {
        // Lists that begin with a space would otherwise yield an empty name: " id x y" has to
        // become just "id", "x" and "y".
        const QStringList names = (known.*kind).split(u' ', Qt::SkipEmptyParts);
        sorted.insert(known.element, { names.begin(), names.end() });
    }
    return sorted;
}

static void tellOfOwnNames(const Xml& element)
{
    // Both sets are built on the first call and kept, as the table does not change and this runs
    // for many elements of a document.
    static const NamesByElement attributes = byElement(&KnownNames::attributes);
    static const NamesByElement parts = byElement(&KnownNames::parts);
    const QString name = element.localName();
    const auto known = attributes.constFind(name);
    // Without a row there is nothing to compare with. "diagramData" is such a case: its own
    // attributes go unchecked, although the "fxg" and "text" elements in it are checked.
    if (known == attributes.cend())
        return;
    for (const XmlAttribute& attribute : element.attributes()) {
        // The comparison heeds case, so "fontsize" on a "titletext" is reported as "<titletext>
        // has no fontsize" while "fontSize" passes. Namespace declarations such as "xmlns:a" are
        // not attributes of the format and are skipped.
        if (!known->contains(attribute.name) && !attribute.name.startsWith(u"xmlns"))
            tellAuthorOfReplacement(element, u"<%1> has no %2"_s.arg(name, attribute.name), {});
    }
    const QSet<QString> knownParts = parts.value(name);
    // An empty set means that the element may hold others, so its children are left alone. Only
    // direct children are compared: a "video" right inside a "swf" is reported, one deeper down is
    // not looked at here.
    for (const Xml& part : knownParts.isEmpty() ? XmlList() : element.elements()) {
        if (!knownParts.contains(part.localName()))
            tellAuthorOfReplacement(part, u"<%1> has no <%2>"_s.arg(name, part.localName()), {});
    }
}

// Checks the given element itself first and then the descendants listed for its name. For a "grid"
// that means the grid's own attributes, then its columns, rows, cells and their formats at
// whatever depth they stand.
void tellOfUnknownAttributes(const Xml& element)
{
    // What is checked within each element. Elsewhere the names mean other things: a diagram may hold a "grid" that is no table.
    static const QHash<QString, QSet<QString>> partsOf {
        { u"background"_s, { u"image"_s } },
        { u"diagramData"_s, { u"fxg"_s, u"text"_s } },
        { u"chartData"_s, { u"charts"_s, u"chart"_s } },
        { u"gantt"_s, { u"item"_s } },
        { u"imagestackData"_s, { u"swf"_s, u"image"_s } },
        { u"textstackData"_s, { u"swf"_s } },
        { u"grid"_s, { u"column"_s, u"row"_s, u"cell"_s, u"format"_s, u"font"_s, u"graphic"_s, u"cf"_s, u"highlight"_s } },
    };
    tellOfOwnNames(element);
    // A name without an entry, such as "titletext", gives an empty set, and the call ends with the
    // check of the element itself.
    const QSet<QString> parts = partsOf.value(element.localName());
    // Descendants are visited at all depths, so a "chart" inside a "charts" is reached from
    // "chartData" in this one loop. Elements not listed for this parent are passed over, but what
    // lies inside them is still visited.
    for (const Xml& part : parts.isEmpty() ? XmlList() : element.descendants()) {
        if (parts.contains(part.localName()))
            tellOfOwnNames(part);
    }
}

} // namespace rillex::presentation
