#pragma once

#include "custom/model/vo/vo_component_style.h"

#include <vector>

namespace rillex::custom {

// The named looks of the toolkit. What each of them is stands in the table of editor_style_model.cpp.
enum class EditorStyle {
    // Buttons
    voButtonHighlight,
    voButtonLight,
    voButtonNormal,
    voButtonDark,
    voButtonWhiteBorder,
    voButtonTileList,
    voWhiteLabelButton,
    voIconButtonDefault,
    voIconButtonLight,
    voIconButtonDark,
    voGreyGhostIconButton,
    voGreyGhostLabelButton,
    voOrangeGhostIconButton,
    voOrangeGhostLabelButton,
    voDarkGreyBGLabelButton,
    voDarkGreyLabelButton,
    voDarkGreyIconBGButton,
    voDarkGreyIconButton,
    voFloaterIconButton,
    voPresentationToolbarIconButton,
    voPresentationRoundIconButton,
    voPresentationColorIconButton,
    voToolbarButton,
    voToolbarIconButton,
    voColumnRowResizerIconButton,
    voMagnifierIconButton,
    voWalkthroughNextButton,

    // Selection controls, stepper, slider, scroller and button bar
    voCheckBox,
    voRadioButton,
    voNumericStepper,
    voSlider,
    voSliderThumb,
    voScroller,
    voUnderlineButtonBar,

    // Lists, drop-downs and the colour palette
    voListItem,
    voDropDownButton,
    voDropDownListItem,
    voOrangeListItemText,
    voHighlightText,
    voEmptyListMessage,
    voEmptyListMessage2,
    voColorPallette,
    voColorPalletteItem,
    voColorPalletteSelectorButton,
    voMapInsertThumbnailItem,

    // Tables and grids
    voTable,
    voTableHeader,
    voTableHeaderChart,
    voMapPropsGrid,
    voMapPropsGridItem,
    voMapPropsGridHeader,

    // Tooltip, callouts, panels and toolbar
    voToolTip,
    voSlideshowCalloutValues,
    voSlideshowCalloutHeader,
    voSlideshowCalloutSubHeader,
    voHighlightCalloutEditor,
    voHighlightCalloutHeader,
    voHighlightCalloutContent,
    voPopupRowHeader,
    voSidePanelBG,
    voSidePanelHeaderText,
    voSidePanelRowHeaderText,
    voToolbar,
    voToolbarHeader,
    voMagnifierBorder,

    // Editor texts and walkthrough
    voPresentationNotesHeader,
    voPresentationNotesEditor,
    voPresentationNotesPrompt,
    voQiroEditorTitle,
    voQiroEditorIndex,
    voQiroEditorSubTitle,
    voQiroEditorItemBG,
    voWalkthrough,
    voWalkthroughSubTitle,
    voWalkthroughDisable,
};

// Keeps the named looks. They are built once, when the colour hook of the EditorModel answers; a control takes its copy
// when it is made, and one that is made earlier looks plain.
//
//     _voStyle = EditorStyleModel::instance().style(EditorStyle::voToolTip);
class EditorStyleModel {
public:
    static EditorStyleModel& instance();

    void applyOrvaneStyles(int scaleRatio = 1); // of font sizes and metrics; only the first call counts
    VOComponentStyle style(EditorStyle name) const;

    int defaultCornerRadius = 2;
    int calloutCornerRadius = 4;
    int intButtonBorder = 2;

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit EditorStyleModel(const SingletonLock* lock);

private:
    std::vector<VOComponentStyle> _styles; // in the order of their names; empty until they are built
};

} // namespace rillex::custom
