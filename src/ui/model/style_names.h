#pragma once

#include <QString>

namespace rillex::ui {

// Names that the UI style sheet knows, each its own text. VXButtonStyle and VXCss have them, and some more of their own.
class StyleNames {
public:
    // Text styles
    inline static const QString heading2
        = u"heading2"_s,
        heading3 = u"heading3"_s, heading4 = u"heading4"_s, heading5 = u"heading5"_s, btnLabel = u"btnLabel"_s, btnLabelSmall = u"btnLabelSmall"_s,
        paragraph = u"paragraph"_s, itemLabelLarge = u"itemLabelLarge"_s, itemLabelSmall = u"itemLabelSmall"_s, textfieldLabel = u"textfieldLabel"_s,
        listLabel = u"listLabel"_s, searchTextLabel = u"searchTextLabel"_s, dropdownListLabel = u"dropdownListLabel"_s,
        headingExtra = u"headingExtra"_s, popupTitleText = u"popupTitleText"_s, titleText = u"titleText"_s, sectionTitleText = u"sectionTitleText"_s,
        subSectionTitleText = u"subSectionTitleText"_s, textfieldText = u"textfieldText"_s, bodyText = u"bodyText"_s, captionText = u"captionText"_s,
        labelText = u"labelText"_s, slideNumber = u"slideNumber"_s, helpLabel = u"helpLabel"_s, splashPageButtonLabel = u"splashPageButtonLabel"_s,
        panelAccordianHeader = u"panelAccordianHeader"_s, panelSubHeading = u"panelSubHeading"_s, panelcheckBoxLabel = u"panelcheckBoxLabel"_s,
        GraphicTypeLabel = u"GraphicTypeLabel"_s, docName = u"docName"_s, lightTooltipText = u"lightTooltipText"_s,
        darkTooltipText = u"darkTooltipText"_s, listItemLargeLabel = u"listItemLargeLabel"_s, popupHeading = u"popupHeading"_s,
        popupSubHeading = u"popupSubHeading"_s, popupDescription = u"popupDescription"_s, alertHeading = u"alertHeading"_s,
        panelAssetType = u"panelAssetType"_s, panelAssetName = u"panelAssetName"_s, analyticsHeader = u"analyticsHeader"_s,
        analyticsSubHeader = u"analyticsSubHeader"_s, analyticsTitle = u"analyticsTitle"_s, analyticsSubTitle = u"analyticsSubTitle"_s,
        analyticsItemLabel = u"analyticsItemLabel"_s, commonErrorLabel = u"commonErrorLabel"_s;

    // Buttons
    inline static const QString createKessaButton
        = u"createKessaButton"_s,
        menuActionButton = u"menuActionButton"_s, primaryRoundedBtn = u"primaryRoundedBtn"_s, grey300StrokeRoundedBtn = u"grey300StrokeRoundedBtn"_s,
        grey300TransformRoundedBtn = u"grey300TransformRoundedBtn"_s, grey300FillTransformRoundedBtn = u"grey300FillTransformRoundedBtn"_s,
        darkCloseBtn = u"darkCloseBtn"_s, lightCloseBtn = u"lightCloseBtn"_s, graphicLabel = u"graphicLabel"_s, propertyButton = u"propertyButton"_s,
        slideListOptionBtn = u"slideListOptionBtn"_s, showHideBtn = u"showHideBtn"_s, slideOptionBtn = u"slideOptionBtn"_s,
        transparentLightRectBtn = u"transparentLightRectBtn"_s, transparentDarkBtn = u"transparentDarkBtn"_s,
        transparentIconBtn = u"transparentIconBtn"_s, popupAddBtn = u"popupAddBtn"_s, popupActionBtn = u"popupActionBtn"_s,
        darkSmallRoundedlBtn = u"darkSmallRoundedlBtn"_s, assetActionBtn = u"assetActionBtn"_s, assetInsertBtn = u"assetInsertBtn"_s,
        slideNumCircleBtn = u"slideNumCircleBtn"_s, floatButton = u"floatButton"_s, primaryCircleBtn = u"primaryCircleBtn"_s;

    // Button bars
    inline static const QString propertyButtonBar = u"propertyButtonBar"_s, doclistButtonBar = u"doclistButtonBar"_s,
                                roundedButtonBar = u"roundedButtonBar"_s, panelButtonBar = u"panelButtonBar"_s, popupButtonBar = u"popupButtonBar"_s,
                                floatButtonBar = u"floatButtonBar"_s;

    // Drop-down buttons
    inline static const QString propertyDropDownBtn
        = u"propertyDropDownBtn"_s,
        transparentLightRectDropdownBtn = u"transparentLightRectDropdownBtn"_s, transparentLightDropDownButton = u"transparentLightDropDownButton"_s,
        propertyCalloutDropdowndddBtn = u"propertyCalloutDropdowndddBtn"_s, transparentDarkDropDownButton = u"transparentDarkDropDownButton"_s,
        presentDropDownBtn = u"presentDropDownBtn"_s, grey300DropDownButton = u"grey300DropDownButton"_s,
        assetDropDownButton = u"assetDropDownButton"_s, floatDropDownBtn = u"floatDropDownBtn"_s;

    // Toggle buttons
    inline static const QString propertyToggleBtn = u"propertyToggleBtn"_s, propertyToggleIconBtn = u"propertyToggleIconBtn"_s,
                                popupToggleBtn = u"popupToggleBtn"_s, presentToggleBtn = u"presentToggleBtn"_s, floatToggleBtn = u"floatToggleBtn"_s,
                                floatSpotLightToggleBtn = u"floatSpotLightToggleBtn"_s, roundedSegmentControl = u"roundedSegmentControl"_s;

    // Check boxes
    inline static const QString lightCheckBox = u"lightCheckBox"_s, checkBox = u"checkBox"_s;

    // Drop-down lists
    inline static const QString fillLightDropDownList = u"fillLightDropDownList"_s, transparentLightDropDownList = u"transparentLightDropDownList"_s,
                                transparentDropDownList = u"transparentDropDownList"_s;

    // Text fields
    inline static const QString popupSearchTextField = u"popupSearchTextField"_s, lightTextField = u"lightTextField"_s,
                                propertyTextField = u"propertyTextField"_s, floatTextField = u"floatTextField"_s,
                                searchTextField = u"searchTextField"_s, gridTextField = u"gridTextField"_s,
                                gridTransparentTextField = u"gridTransparentTextField"_s, gridSolidTextField = u"gridSolidTextField"_s,
                                darkTextField = u"darkTextField"_s, darkTextFieldBG = u"darkTextFieldBG"_s;
};

} // namespace rillex::ui
