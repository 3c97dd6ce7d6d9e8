#pragma once

#include "runtime/xml/xml.h"

namespace rillex::charts {

// The artwork that one chart is drawn with: its family in the asset menu.
class VOMcAssetsProperties {
public:
    bool hasCorporateAssets = false; // look in the corporate menu first
    bool setMcAssets(const QString& chartId, const QString& assetId, const QString& appearance = {}); // false: the type has no entry

    QString mcAssetId;
    bool isCorporateAsset = false;
    QString assetSource; // the package; empty for none
    QString assetType; // "movieClip"
    QStringList mcItems; // a clip for each row, with the appearance appended
    QString mcBackground;
    const QString& mcHighlight() const { return mcBackground; }
    bool showBg = false;
    bool additionalAssets = false;
    bool triShape = false;
    bool multiSizeAsset = false;
    int multiAssetCount = 0;

    QString drawType; // "", "scale" or "mask"
    QString colorApply; // for the chart's appearance: "all", "colorObj", "itemBg", "none"; empty where there is no rule
    QString assetOuterColorPos;
    QPointF centerPoint;
    int beginPad = 0;
    int endPad = 0;

    QString assetAnimationType; // "maskMove", "itemMove", "maskScale" or "itemScale"
    bool initAnimation = false;
    int initStartFrame = 0;
    int initEndFrame = 0;
    bool reverseAnimation = false;
    bool stopInternalAnimation = false;

private:
    void apply(const Xml& family, const QString& appearance);
};

} // namespace rillex::charts
