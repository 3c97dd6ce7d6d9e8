/*
 * Describes the looks of the screens in one table and turns it into finished component styles and
 * scaled measures. The constructor takes the rows from rows(), sends each through styleOf() and
 * stores the result in the slot numbered by its SlideStyle, which is where style() looks it up;
 * scaleMetrics() then converts the pixel measures in place. Callers share the one constant object
 * that instance() returns, so a palette or scale factor chosen after the first access changes
 * neither styles nor measures. A new look needs both an enumerator and a row.
 */
#include "app/screens/common/looks/slide_properties_style_model.h"

#include "app/screens/common/looks/style_table.h"
#include "custom/model/editor_model.h"
#include "runtime/object/error.h"

namespace rillex::app {

using enum Face;
using enum SlideStyle;

// In the order of the names.
static std::vector<std::pair<SlideStyle, StyleRow>> rows()
{
    // A single name serves for all states, because apply() repeats it. These constants point to
    // string literals, which live as long as the program, so the rows can carry the bare pointers
    // out of this function.
    constexpr const char16_t* white = u"white";
    // An alignment, not a colour: styleOf() copies it to hAlignText. Rows that don't set it get
    // u"left" from StyleRow.
    constexpr const char16_t* center = u"center";
    constexpr const char16_t* grey = u"grey701";
    constexpr const char16_t* darkGrey = u"grey801";
    constexpr const char16_t* line = u"grey301";
    // From here on the constants give five names, one for each state. With two or more names
    // apply() picks by position, so a list must not be shorter than the number of states; surplus
    // names would be ignored.
    constexpr const char16_t* orange = u"primary primaryHover primaryDown primary primary";
    // Only the fourth state leaves the greys, for primary. Together with buttonBackground, which
    // is white in that state, the icon and not the ground carries the accent.
    constexpr const char16_t* iconGrey = u"grey701 grey601 grey801 primary grey401";
    // Belongs together with rowText: in the fourth state the ground turns primary and the text
    // white. If one of them changes there, the other has to follow, or the contrast between text
    // and ground is lost.
    constexpr const char16_t* rowBackground = u"white grey101 grey201 primary white";
    // Differs from rowBackground in the fourth name alone, white instead of primary. The rows that
    // use it have grey texts or iconGrey, none of which turns white in that state.
    constexpr const char16_t* buttonBackground = u"white grey101 grey201 white white";
    constexpr const char16_t* rowText = u"grey701 grey701 grey701 white grey701";

    // A row names only what departs from the defaults of StyleRow, with the fields in the order of
    // their declaration, as designated initializers demand. In voListItem the size 18 goes through
    // the scale factor, the fourth state gets white text on primary, and the one border name
    // grey301 serves for all states; voSlideGallery gives no size and so keeps the standard one.
    // Each SlideStyle needs exactly one row: the constructor makes as many slots as there are
    // rows, so a missing row leaves the last look without a slot, and of two rows for one name the
    // later wins.
    return {
        { voListItem, { .face = Bold, .size = 18, .text = rowText, .background = rowBackground, .border = line } },
        { voSubListItem, { .size = 14, .text = rowText, .background = u"white grey201 grey301 primary white", .border = line } },
        { voNotesEditor,
            { .size = 18,
                .text = darkGrey,
                .background = u"grey201 grey101 white white grey201",
                .border = u"grey301 grey501 primaryDown primaryDown grey301" } },
        { voSlideGallery, { .background = u"grey101", .border = line, .extraColor = u"grey201", .extraColors = u"grey601" } },
        { voSGAddSlideButton, { .text = grey, .background = u"white grey101 grey201 white grey401" } },
        { voSGExpandButton, { .text = u"grey901 grey701 grey601 grey901 grey401" } },
        { voPanelHeaderText, { .face = Medium, .size = 12, .text = darkGrey } },
        { voPanelSubHeaderText, { .face = Medium, .size = 12, .text = grey } },
        { voCheckSwitchBar, { .background = u"grey401" } },
        { voCheckSwitchNormal, { .background = u"grey301 grey401 grey501 grey601 grey301" } },
        { voCheckSwitchSelected, { .background = orange } },
        { voTileListItem,
            { .size = 14,
                .alignment = center,
                .text = grey,
                .background = u"grey101 grey201 grey301 grey101 grey301",
                .border = u"grey101 grey201 grey301 grey101 grey101" } },
        { voTileItemPropsPanel, { .face = Medium, .size = 12, .text = grey, .background = white, .border = line } },

        { voPanel, { .face = Medium, .size = 12, .text = darkGrey, .background = white, .border = line } },
        { voTileList, { .size = 14, .alignment = center, .text = grey, .background = white, .border = line } },
        { voTileItem, { .size = 14, .alignment = center, .text = grey, .background = buttonBackground, .border = line } },
        { voTileItem2, { .size = 12, .alignment = center, .text = grey, .background = buttonBackground, .border = line } },
        { voBaseProperties, { .face = Medium, .size = 12, .text = darkGrey, .background = white, .border = line } },
        { voCategoryHeaderItem, { .face = Bold, .size = 12, .text = darkGrey, .background = u"grey101" } },
        { voImageFramePropHeader, { .face = Medium, .size = 14, .text = darkGrey } },
        { voImageFramePropCompHeader, { .face = Medium, .size = 12, .text = grey } },
        { voThemeDetail, { .size = 12, .text = grey, .background = white } },
        { voLayoutGraphic, { .background = u"grey101", .border = line } },
        { voGradientBar, { .background = white, .border = line } },

        { voPropTopMenu, { .face = Medium, .size = 12, .text = grey, .background = white, .border = line } },
        { voTopMenu, { .face = Medium, .size = 14, .text = darkGrey, .background = white, .border = line } },
        { voTopMenuIconBGButton, { .text = iconGrey, .background = buttonBackground } },
        { voTopMenuUnsavedWarning, { .size = 12, .text = u"primary" } },
        { voTopMenuLabelButton, { .face = Medium, .size = 12, .alignment = center, .text = grey, .background = buttonBackground } },
        { voTopMenuPresentButton, { .face = Medium, .size = 12, .alignment = center, .text = white, .background = orange } },
        { voTopMenuRenameBGButton, { .face = Medium, .size = 14, .text = darkGrey, .background = buttonBackground } },
        { voFooterOptions, { .size = 12, .text = grey, .background = white, .border = line } },
        { voUnderlineButtonBar,
            { .face = Medium,
                .size = 12,
                .alignment = center,
                .text = iconGrey,
                .background = white,
                .border = u"white grey301 grey401 primary white" } },
        { voRoundedButtonBar, { .background = u"grey101", .border = line } },
        { voRoundedButtonBarItem, { .face = Medium, .size = 12, .alignment = center, .text = rowText, .background = rowBackground } },
        { voPropCategoriesListIconBar, { .text = iconGrey, .background = u"grey101" } },

        { voOrangeButton, { .face = Medium, .size = 12, .alignment = center, .text = white, .background = orange } },
        { voOrangeButton1, { .face = Medium, .size = 14, .alignment = center, .text = white, .background = orange } },
        { voGreyButton1,
            { .face = Medium, .size = 14, .alignment = center, .text = grey, .background = u"grey201 grey101 grey301 grey301 grey201" } },
        { voTextOrangeButton, { .face = Medium, .size = 12, .text = orange } },
        { voIconButtonStyle1, { .text = iconGrey } },
        { voAccordionButton, { .face = Medium, .size = 14, .text = darkGrey, .background = buttonBackground, .border = line } },
        { voExpandableButton, { .face = Medium, .size = 12, .text = grey, .background = buttonBackground } },
        { voDropDownButton, { .size = 12, .text = grey, .background = buttonBackground, .border = u"grey301 grey401 primary primary grey301" } },
        { voDropDownListItem, { .size = 12, .text = rowText, .background = rowBackground } },
        { voHeaderDropDownButton, { .face = Medium, .size = 14, .text = darkGrey, .background = buttonBackground } },
        { voTableListButton, { .size = 12, .text = grey, .background = buttonBackground, .border = line } },
        { voSPExpandPropsIconButton, { .text = iconGrey } },
        { voOnOffSwitchNormal, { .face = Medium, .size = 12, .alignment = center, .text = grey, .background = u"grey301" } },
        { voOnOffSwitchSelected, { .face = Medium, .size = 12, .alignment = center, .text = white, .background = orange } },
        { voCheckBox, { .size = 12, .text = grey, .background = white, .border = u"grey401 grey501 primaryDown primary grey301" } },

        { voEditor, { .size = 14, .text = darkGrey, .background = white, .border = line } },
        { voTextInputProperties, { .size = 12, .text = darkGrey, .background = white, .border = u"grey301 grey401 primary primary grey301" } },
        { voCommentText, { .size = 12, .text = darkGrey } },
        { voRevisionText, { .size = 12, .text = grey } },
        { voRowListOrangeText, { .face = Medium, .size = 12, .text = u"primary" } },
        { voRowListGreyText, { .face = Medium, .size = 12, .text = grey } },
        { voRowListIndexText, { .face = Medium, .size = 12, .alignment = center, .text = u"grey501" } },

        { voSlideGalleryItem, { .size = 12, .text = grey, .background = white, .border = u"grey301 grey401 primary primary grey301" } },
        { voSlideGalleryPrompt, { .face = Italic, .size = 12, .text = u"grey501" } },
        { voSlideGalleryItemIndex, { .face = Medium, .size = 12, .alignment = center, .text = grey } },
        { voStackListItem, { .size = 14, .text = rowText, .background = rowBackground, .border = line } },
        { voStackSlideGalleryItem, { .size = 12, .text = grey, .background = white, .border = u"grey301 grey401 primary primary grey301" } },
        { voStackGraphic, { .background = u"grey101", .border = line } },
        { voStackSlideIndex, { .face = Medium, .size = 12, .alignment = center, .text = grey } },
        { voStackAddTitleButton, { .face = Medium, .size = 12, .alignment = center, .text = grey, .background = buttonBackground } },
        { voStackAddSlideButton, { .text = grey, .background = buttonBackground } },
        { voStackSlideItem, { .size = 14, .text = grey, .background = white, .border = line } },
        { voStackTitleItem, { .face = Bold, .size = 15, .text = darkGrey } },
        { voStackSubTitleItem, { .size = 14, .text = grey } },
        { voAnimationIconButton, { .text = iconGrey, .background = buttonBackground } },
        { voAnimationListItem, { .size = 12, .text = rowText, .background = rowBackground, .border = line } },
        { voAnimationListIndex, { .face = Medium, .size = 12, .alignment = center, .text = grey } },
        { voAnimationDropdown, { .size = 12, .text = grey, .background = buttonBackground, .border = line } },
        { voAnimationItemIconHolder, { .background = u"grey201" } },
        { voAnimationListSubHeader, { .face = Medium, .size = 12, .text = grey } },
    };
}

// Complete in this source file only. Other sources see just the declaration and can't create an
// object of it, which keeps the public constructor from being of use to them.
class SlidePropertiesStyleModel::SingletonLock {};

// The reference stays valid until the statics are destroyed at the end of the program, so callers
// may hold on to it.
const SlidePropertiesStyleModel& SlidePropertiesStyleModel::instance()
{
    // The lock comes first because the constructor of the model needs its address. Both are local
    // statics: simultaneous first calls wait for one another, and if the constructor throws, the
    // next call tries to build the model again.
    static const SingletonLock lock;
    static const SlidePropertiesStyleModel model(&lock);
    return model;
}

SlidePropertiesStyleModel::SlidePropertiesStyleModel(const SingletonLock* lock)
{
    // Null compiles even where SingletonLock is incomplete, so it has to be caught at run time,
    // before any work is done.
    if (!lock)
        throw Error(u"Invalid Singleton access. Use instance"_s);
    // rows() builds the whole table anew at each call; it is needed just for this loop.
    const auto all = rows();
    // The slots must exist before the loop, which writes by number and doesn't append. With 76
    // rows they run from 0 to 75, and for a number beyond them at() throws instead of writing
    // outside the vector.
    _styles.resize(all.size());
    // The slot follows from the value of the enumerator and not from the place of the row:
    // voNotesEditor, the third enumerator, lands in slot 2 wherever its row stands.
    for (const auto& [name, row] : all)
        _styles.at(size_t(name)) = styleOf(row);
    scaleMetrics();
}

// Overwrites each measure with its scaled value, so it may run only once for an object. At a
// factor of 2, intPadding16 goes from 16 to 32; a second run would make it 64.
void SlidePropertiesStyleModel::scaleMetrics()
{
    // A new measure has to be entered here too, or it keeps its design size at every scale. That
    // is how intStackSlideGalleryMinW stays at 184; it is the one int member missing from the
    // list.
    for (int* metric : { &panelCornerRadius, &calloutCornerRadius, &defaultCornerRadius, &buttonCornerRadius, &intButtonBorder, &intGap2,
             &intPadding5, &intPadding10, &intPadding12, &intPadding15, &intPadding16, &intPadding20, &intPropertiesPaddingSides, &intTilePaddingH,
             &intTilePropertiesPaddingV, &intSectionPaddingBottom, &intSecondLevelPaddingLeft, &intGapBetweenPanels, &intListItemBGPaddingV,
             &intListItemBGPaddingH, &intCheckOffset, &intStackSlideGalleryW, &intSldieGalleryW, &intPropertiesW, &intTopMenuBarH, &intPanelHeaderH,
             &intFooterEditorH, &intTextHeaderH, &intScrollMaskH, &intTileItem1, &intTileItem2, &intTileItem3, &intTileItem4, &intTileItem5,
             &intTileItemZavadov })
        *metric = custom::EditorModel::instance().scaled(*metric);
}

} // namespace rillex::app
