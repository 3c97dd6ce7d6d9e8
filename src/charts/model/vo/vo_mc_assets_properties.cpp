/*
 * Looks up the graphics of a chart type and turns the chosen family into names, flags and frames.
 * setMcAssets() finds the entry, in the corporate list first where that is enabled, and apply()
 * copies the family's attributes. The appearance decides both the names of the items and their
 * colour rule.
 */
#include "charts/model/vo/vo_mc_assets_properties.h"

#include "charts/model/chart_model.h"
#include "charts/model/xml_constants.h"
#include "charts/utils/charts_util.h"

namespace rillex::charts {

namespace {

const QString plainAppearance = u"Solid"_s;

// The rules read "Solid:all,Outline:colorObj".
QString colorRuleFor(const QStringList& rules, const QString& appearance)
{
    // The first exact match wins: with the rules above, "Outline" gives "colorObj". An appearance
    // without a rule gives an empty text.
    for (const QString& rule : rules) {
        if (rule.section(u':', 0, 0) == appearance)
            return rule.section(u':', 1, 1);
    }
    return {};
}

} // namespace

bool VOMcAssetsProperties::setMcAssets(const QString& chartId, const QString& assetId, const QString& appearance)
{
    const ChartModel& model = ChartModel::instance();
    mcAssetId = assetId;
    Xml entry;
    if (hasCorporateAssets) {
        entry = ChartsUtil::findEntry(model.xmlCorporateMcAssets, XMLConstants::attrId, chartId);
        isCorporateAsset = bool(entry);
    }
    // Serves both charts without corporate assets and those whose type the corporate list lacks.
    if (!entry)
        entry = ChartsUtil::findEntry(model.xmlMcAssets, XMLConstants::attrId, chartId);
    // On failure the asset's id is already stored, but the family's properties have not been
    // touched.
    if (!entry)
        return false;
    const Xml family = entry.childWith(XMLConstants::attrId, assetId);
    // An unknown asset id falls back to the first family of the entry, and an empty appearance to
    // the plain one.
    apply(family ? family : entry.elements().value(0), appearance.isEmpty() ? plainAppearance : appearance);
    return true;
}

void VOMcAssetsProperties::apply(const Xml& family, const QString& appearance)
{
    assetSource = family.attribute(u"assetSource"_s);
    assetType = family.attribute(XMLConstants::attrAssetType);
    mcItems = family.attribute(u"assets"_s).split(u',');
    // Only names of the plain appearance stand in the list as they are: "Bar" becomes "BarOutline"
    // for "Outline".
    if (appearance != plainAppearance) {
        for (QString& item : mcItems)
            item += appearance;
    }
    // Repeats the last name until each allowed series has one: A, B for four series becomes A, B,
    // B, B. split() yields at least one element, so there is a last one, and the copies carry the
    // appearance because it was added before.
    while (mcItems.size() < ChartModel::instance().maxAllowedSeries)
        mcItems.append(mcItems.constLast());
    mcBackground = family.attribute(u"bgAssets"_s);
    showBg = !mcBackground.isEmpty();
    additionalAssets = family.flag(u"additionalAssets"_s);
    triShape = family.flag(u"triShape"_s);
    // The count doubles as the switch: 0 means that the asset has no separate sizes.
    multiAssetCount = family.integer(u"multiSizeAsset"_s);
    multiSizeAsset = multiAssetCount > 0;

    drawType = family.attribute(u"drawType"_s);
    colorApply = colorRuleFor(ChartsUtil::listIn(family, u"colorApply"_s), appearance);
    assetOuterColorPos = family.attribute(u"outerColor"_s);
    const QList<double> center = ChartsUtil::numbersIn(family, u"centerPointAdj"_s);
    centerPoint = { center.value(0), center.value(1) };
    beginPad = family.integer(u"beginPad"_s);
    endPad = family.integer(u"endPad"_s);

    assetAnimationType = family.attribute(u"assetAnimationType"_s);
    if (const QList<double> frames = ChartsUtil::numbersIn(family, u"initFrame"_s); !frames.isEmpty()) {
        initAnimation = true;
        initStartFrame = toInteger(frames.value(0));
        // A list with only one number gives an end frame of 0.
        initEndFrame = toInteger(frames.value(1));
    }
    reverseAnimation = family.flag(XMLConstants::attrReverse);
    stopInternalAnimation = family.flag(u"stopInternalAnimation"_s);
}

} // namespace rillex::charts
