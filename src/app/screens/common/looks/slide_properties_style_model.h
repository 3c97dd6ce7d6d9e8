#pragma once

#include "custom/model/vo/vo_component_style.h"

#include <vector>

namespace rillex::app {

// The named looks of the screens. What each of them is stands in the table of slide_properties_style_model.cpp.
enum class SlideStyle {
    // Lists, rows and switches of the screens
    voListItem,
    voSubListItem,
    voNotesEditor,
    voSlideGallery,
    voSGAddSlideButton,
    voSGExpandButton,
    voPanelHeaderText,
    voPanelSubHeaderText,
    voCheckSwitchBar,
    voCheckSwitchNormal,
    voCheckSwitchSelected,
    voTileListItem,
    voTileItemPropsPanel,

    // Panels, tiles and headers
    voPanel,
    voTileList,
    voTileItem,
    voTileItem2,
    voBaseProperties,
    voCategoryHeaderItem,
    voImageFramePropHeader,
    voImageFramePropCompHeader,
    voThemeDetail,
    voLayoutGraphic,
    voGradientBar,

    // Menus and their buttons
    voPropTopMenu,
    voTopMenu,
    voTopMenuIconBGButton,
    voTopMenuUnsavedWarning,
    voTopMenuLabelButton,
    voTopMenuPresentButton,
    voTopMenuRenameBGButton,
    voFooterOptions,
    voUnderlineButtonBar,
    voRoundedButtonBar,
    voRoundedButtonBarItem,
    voPropCategoriesListIconBar,

    // Buttons and selection controls
    voOrangeButton,
    voOrangeButton1,
    voGreyButton1,
    voTextOrangeButton,
    voIconButtonStyle1,
    voAccordionButton,
    voExpandableButton,
    voDropDownButton,
    voDropDownListItem,
    voHeaderDropDownButton,
    voTableListButton,
    voSPExpandPropsIconButton,
    voOnOffSwitchNormal,
    voOnOffSwitchSelected,
    voCheckBox,

    // Texts
    voEditor,
    voTextInputProperties,
    voCommentText,
    voRevisionText,
    voRowListOrangeText,
    voRowListGreyText,
    voRowListIndexText,

    // Slides, stacks and animations
    voSlideGalleryItem,
    voSlideGalleryPrompt,
    voSlideGalleryItemIndex,
    voStackListItem,
    voStackSlideGalleryItem,
    voStackGraphic,
    voStackSlideIndex,
    voStackAddTitleButton,
    voStackAddSlideButton,
    voStackSlideItem,
    voStackTitleItem,
    voStackSubTitleItem,
    voAnimationIconButton,
    voAnimationListItem,
    voAnimationListIndex,
    voAnimationDropdown,
    voAnimationItemIconHolder,
    voAnimationListSubHeader,
};

// The looks and the measures that all screens share. They are built at the first access, from the palette and the scale
// factor of that moment, so the application has to have chosen both.
//
//     _voStyle = SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem);
class SlidePropertiesStyleModel {
public:
    static const SlidePropertiesStyleModel& instance();

    custom::VOComponentStyle style(SlideStyle name) const { return _styles.at(size_t(name)); }

    // Corners
    int panelCornerRadius = 3;
    int calloutCornerRadius = 4;
    int defaultCornerRadius = 4;
    int buttonCornerRadius = 4;

    // Lines and gaps
    int intButtonBorder = 2;
    int intGap2 = 2;
    int intPadding5 = 5;
    int intPadding10 = 10;
    int intPadding12 = 12;
    int intPadding15 = 15;
    int intPadding16 = 16;
    int intPadding20 = 20;
    int intPropertiesPaddingSides = 16;
    int intTilePaddingH = 16;
    int intTilePropertiesPaddingV = 20;
    int intSectionPaddingBottom = 16;
    int intSecondLevelPaddingLeft = 40;
    int intGapBetweenPanels = 8;
    int intListItemBGPaddingV = 4;
    int intListItemBGPaddingH = 8;
    int intCheckOffset = 8;

    // Panels, bars and tiles
    int intStackSlideGalleryMinW = 184; // at every scale
    int intStackSlideGalleryW = 300;
    int intSldieGalleryW = 156;
    int intPropertiesW = 312;
    int intTopMenuBarH = 60;
    int intPanelHeaderH = 48;
    int intFooterEditorH = 48;
    int intTextHeaderH = 32;
    int intScrollMaskH = 24;
    int intTileItem1 = 178;
    int intTileItem2 = 88;
    int intTileItem3 = 78;
    int intTileItem4 = 66;
    int intTileItem5 = 72;
    int intTileItemZavadov = 118;

    // What lies over a tile while the pointer does something with it
    double numOverlayTileMouseOverAlpha = 0.05;
    double numOverlayTileMouseDownAlpha = 0.08;
    quint32 colorOverlayTile = 0x000000;

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit SlidePropertiesStyleModel(const SingletonLock* lock);

private:
    void scaleMetrics();

    std::vector<custom::VOComponentStyle> _styles; // in the order of their names
};

} // namespace rillex::app
