/*
 * Gives code constants for the names in the style sheet, so that a misspelt constant fails to
 * compile. The text inside does the work: text styles go to getTextStyle(), colours to
 * getColorFromAppPallette(), and button names are keys of VXButtonStyle. Nothing here compares the
 * texts with the sheet. One that the sheet lacks shows up when it is used: as the sheet's first
 * text style, as unknownColor, or as null from VXButtonStyle::get(). The names inherited from
 * StyleNames are the same objects that VXButtonStyle inherits.
 */
#pragma once

#include "ui/model/style_names.h"

namespace rillex::ui {

// The names of the UI style sheet for those who write code. "heading1" leads to the text style "heading", and colours lack
// their ending; each other constant is its own text.
class VXCss : public StyleNames {
public:
    // VXButtonStyle has a heading1 too, but its text is "heading1", so the two are not
    // interchangeable: getTextStyle() looks for different entries. For the same reason the
    // constant can't move to StyleNames without changing one of them. From heading2 to heading5
    // both classes share the constants of StyleNames, whose texts match their names. If the sheet
    // has no entry "heading", its first text style is used with no error.
    inline static const QString heading1 = u"heading"_s;
    // VXButtonStyle has names of its own in place of these, such as darkGreyRoundedBtn, and
    // neither class has the other's. The texts differ as well, and they are the keys: an entry
    // stored as "darkGreyBtn" is not found by "grey500Btn". applyStyle() stores an entry under the
    // part of the selector's name after the first dot, up to a second one if there is one, so that
    // part must match the text here letter for letter. Renaming a constant is harmless to the
    // sheet; changing its text is not.
    inline static const QString grey500RoundedBtn = u"grey500RoundedBtn"_s, grey500CircleBtn = u"grey500CircleBtn"_s,
                                grey500StrokeRoundedBtn = u"grey500StrokeRoundedBtn"_s, grey500Btn = u"grey500Btn"_s,
                                grey500DropDownButton = u"grey500DropDownButton"_s, secondaryCheckBox = u"secondaryCheckBox"_s;

    // Palette colours
    inline static const QString primaryColor = u"primary"_s, primaryHoverColor = u"primaryHover"_s, primaryDownColor = u"primaryDown"_s,
                                secondaryColor = u"secondary"_s, secondaryDownColor = u"secondaryDown"_s, accentColor = u"accent"_s,
                                accentDownColor = u"accentDown"_s, whiteColor = u"white"_s, grey100Color = u"grey100"_s, grey200Color = u"grey200"_s,
                                grey300Color = u"grey300"_s, grey400Color = u"grey400"_s, grey500Color = u"grey500"_s, grey600Color = u"grey600"_s,
                                grey700Color = u"grey700"_s, grey800Color = u"grey800"_s, grey900Color = u"grey900"_s, blackColor = u"black"_s,
                                grey101Color = u"grey101"_s, grey201Color = u"grey201"_s, grey301Color = u"grey301"_s, grey401Color = u"grey401"_s,
                                grey501Color = u"grey501"_s, grey601Color = u"grey601"_s, grey701Color = u"grey701"_s, grey801Color = u"grey801"_s,
                                grey901Color = u"grey901"_s;

    // Buttons whose names say how they look: fill, colour, size and shape
    inline static const QString solid_green_large_rounded
        = u"solid_green_large_rounded"_s,
        solid_secondary_large_rounded = u"solid_secondary_large_rounded"_s, solid_red_large_rounded = u"solid_red_large_rounded"_s,
        border_grey600_large_rounded = u"border_grey600_large_rounded"_s, solid_secondary_small_rounded = u"solid_secondary_small_rounded"_s,
        solid_green_small_rounded = u"solid_green_small_rounded"_s, solid_green_default_rounded = u"solid_green_default_rounded"_s,
        transparent_grey500_default_rect = u"transparent_grey500_default_rect"_s,
        transparent_grey700_extrasmall_rect = u"transparent_grey700_extrasmall_rect"_s,
        transparent_grey600_default_rect = u"transparent_grey600_default_rect"_s,
        transparent_grey700secondary_default_rect = u"transparent_grey700secondary_default_rect"_s,
        transform_grey900green_small_rounded = u"transform_grey900green_small_rounded"_s,
        transform_grey900accent_small_rounded = u"transform_grey900accent_small_rounded"_s,
        transform_grey900grey_default_rounded = u"transform_grey900grey_default_rounded"_s,
        transparentAlpha_white_large_rect = u"transparentAlpha_white_large_rect"_s, solid_white_large_rect = u"solid_white_large_rect"_s,
        solid_grey500_large_rect = u"solid_grey500_large_rect"_s, solid_grey500_large_rounded = u"solid_grey500_large_rounded"_s,
        transparent_grey500yellow_default_rect = u"transparent_grey500yellow_default_rect"_s,
        transparent_white_small_rect = u"transparent_white_small_rect"_s, solid_grey800_small_roundedRect = u"solid_grey800_small_roundedRect"_s,
        solid_grey800_extrasmall_roundedRect = u"solid_grey800_extrasmall_roundedRect"_s,
        solid_grey800_small_rounded = u"solid_grey800_small_rounded"_s, transparent_grey700_small_rect = u"transparent_grey700_small_rect"_s,
        transparent_secondary_default_rect = u"transparent_secondary_default_rect"_s,
        transparent_accent_default_rect = u"transparent_accent_default_rect"_s,
        bordergrey400extrasmall_rounded = u"bordergrey400extrasmall_rounded"_s, bordergrey400default_rounded = u"bordergrey400default_rounded"_s,
        border_grey700_default_rounded = u"border_grey700_default_rounded"_s,
        border_grey700_default_roundedRect = u"border_grey700_default_roundedRect"_s,
        solid_secondary_extrasmall_rounded = u"solid_secondary_extrasmall_rounded"_s,
        transparent_grey800_default_rect = u"transparent_grey800_default_rect"_s,
        transparent_white_default_rect = u"transparent_white_default_rect"_s,
        solid_grey200_extrasmall_roundedRect = u"solid_grey200_extrasmall_roundedRect"_s,
        transparent_grey700_large_rect = u"transparent_grey700_large_rect"_s,
        solid_grey700_extrasmall_roundedRect = u"solid_grey700_extrasmall_roundedRect"_s,
        transform_greygrey_extrasmall_circle = u"transform_greygrey_extrasmall_circle"_s,
        solid_grey500_small_rounded = u"solid_grey500_small_rounded"_s, solid_secondary_small_circle = u"solid_secondary_small_circle"_s,
        solidgrey400default_rect = u"solidgrey400default_rect"_s,
        solid_grey700grey700_small_roundedRect = u"solid_grey700grey700_small_roundedRect"_s,
        solid_grey800_default_rect = u"solid_grey800_default_rect"_s,
        transparent_contextwhite_default_rect = u"transparent_contextwhite_default_rect"_s,
        transparent_contextgrey_default_rect = u"transparent_contextgrey_default_rect"_s,
        solid_black_default_roundedRect = u"solid_black_default_roundedRect"_s,
        solid_whitesecondary_small_rounded = u"solid_whitesecondary_small_rounded"_s,
        solid_whitesecondary_extrasmall_rounded = u"solid_whitesecondary_extrasmall_rounded"_s,
        solid_greysecondary_extrasmall_rect = u"solid_greysecondary_extrasmall_rect"_s,
        transform_grey600green_small_rounded = u"transform_grey600green_small_rounded"_s,
        solid_present_default_roundedLeft = u"solid_present_default_roundedLeft"_s,
        solid_present_default_roundedRight = u"solid_present_default_roundedRight"_s,
        transparent_grey700accent_default_rect = u"transparent_grey700accent_default_rect"_s,
        solidgrey400default_roundedRect = u"solidgrey400default_roundedRect"_s,
        transform_whiteGhost_default_roundedRect = u"transform_whiteGhost_default_roundedRect"_s,
        solid_whiteGhost_default_roundedRect = u"solid_whiteGhost_default_roundedRect"_s,
        solid_accent_default_roundedRect = u"solid_accent_default_roundedRect"_s,
        solid_xgrey500_default_roundedRect = u"solid_xgrey500_default_roundedRect"_s,
        solid_grey700_default_roundedRect = u"solid_grey700_default_roundedRect"_s,
        transparent_grey700_default_rect = u"transparent_grey700_default_rect"_s,
        border_grey500Dropdown_default_roundedRect = u"border_grey500Dropdown_default_roundedRect"_s,
        solid_grey700_default_rect = u"solid_grey700_default_rect"_s, solid_grey800_extrasmall_circle = u"solid_grey800_extrasmall_circle"_s,
        solid_accentDarak_small_circle = u"solid_accentDarak_small_circle"_s,
        transparent_whiteaccent_default_rect = u"transparent_whiteaccent_default_rect"_s;
    inline static const QString btnStyleMissing = u"solid_red_large_rounded"_s;
};

} // namespace rillex::ui
