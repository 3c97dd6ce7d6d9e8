/*
 * Builds the looks of the toolkit's controls from one table and hands out copies by name. A row
 * names its colours by role and its font by face, size and alignment. applyOrvaneStyles() asks the
 * host for the colours once, turns each row into a VOComponentStyle and stores it in the slot of
 * its name; style() copies a slot and scales its font by the application's factor. The colour hook
 * and the font family must be in place before applyOrvaneStyles() runs, since later changes to
 * them don't reach styles already built.
 */
#include "custom/model/editor_style_model.h"

#include "custom/model/editor_constants.h"
#include "custom/model/editor_model.h"

namespace rillex::custom {

namespace {

// The values are positions in the colour list that applyOrvaneStyles() fills: two fixed entries,
// then one for each of sheetNames. Both orders must agree. For example, grey400 is 9, and entry 9
// of the list comes from the eighth sheet name.
enum Color {
    // Leaves a field as it is. styleOf() tests for it in the state colours and in extraColor, but
    // not in extraColors, so it doesn't belong in that list.
    keep,
    // Comes from VOComponentStyle and not from the host, so it is the same under any style sheet.
    // voCheckBox has it as the border of its selected state.
    selection,
    // The first colour asked of the host. Even white goes through the hook, so a style sheet can
    // give another shade.
    white,
    primary,
    primaryHover,
    primaryDown,
    grey100,
    grey200,
    grey300,
    grey400,
    grey500,
    grey600,
    grey700,
    grey800,
    // A new colour needs the same place here and in sheetNames. A name left out there would shift
    // those after it and leave this last position, 14, without an entry.
    grey900
};

// Those from "white" on, as the host's style sheet names them.
constexpr const char16_t* sheetNames[] { u"white", u"primary", u"primaryHover", u"primaryDown", u"grey100", u"grey200", u"grey300", u"grey400",
    u"grey500", u"grey600", u"grey700", u"grey800", u"grey900" };

// Positions in the faces array of styleOf(), which has to list the families in this order.
enum Face { regular, medium, italic };
// Positions in the alignments array of styleOf(), under the same rule.
enum Alignment { left, center, right };

struct Font {
    Face face = regular;
    // At 0 the face and the alignment aren't applied either. Other values are design sizes: the
    // scale ratio multiplies them when the style is built, the application's factor when it is
    // read.
    int size = 0; // 0: the style keeps its font
    Alignment alignment = left;
};

// In the order of ControlState, or one for all. What is kept stays as every style begins.
struct Colors {
    // Empty braces, as in the defaults of Look, keep all five states.
    Colors() = default;
    // Not explicit, so that a row can write { white } for all five states. Without the
    // constructors the same braces would set the normal state alone and keep the rest.
    Colors(Color all) : each { all, all, all, all, all } {}
    // A list has to name all five states: two, three or four colours don't compile.
    Colors(Color normal, Color over, Color down, Color selected, Color disabled) : each { normal, over, down, selected, disabled } {}

    // styleOf() matches these by position with the field lists of VOComponentStyle, so the states
    // must come in the same order in both.
    std::array<Color, 5> each { keep, keep, keep, keep, keep };
};

// One row of the table. What a row leaves out keeps its default here and so changes nothing in the
// style. The rows use designated initializers, which C++ accepts only in the order of declaration,
// so moving a member means reordering the rows that name it.
struct Look {
    // Decides the slot in which the finished style is stored, so the rows may stand in any order.
    EditorStyle name;
    Font font {};
    Colors text {};
    Colors background {};
    Colors border {};
    Color extraColor = keep;
    // Copied in the order given and with duplicates, so the position of a colour counts:
    // voRadioButton has primary both third and fourth.
    QList<Color> extraColors {};
};

// The other states keep theirs.
Colors normal(Color color)
{
    // Not the same as { color }, which sets all five states. Both forms compile in a row, so take
    // care which one is meant: normal(white) leaves the over, down, selected and disabled colours
    // at the style's defaults.
    return { color, keep, keep, keep, keep };
}

using enum EditorStyle;

// Builds the table anew at each call and returns it by value. applyOrvaneStyles() needs it only
// while it fills the slots, so the rows are freed afterwards.
std::vector<Look> looks()
{
    // Colours read normal, over, down, selected, disabled. The background of voButtonHighlight
    // goes from primary to primaryHover and primaryDown, stays at primaryDown when selected and
    // returns to primary when disabled, so a disabled button has its resting colours. In
    // voScroller the selected text colour is kept, and voSlider names no font, so there the values
    // of a new style remain.
    return {
        // Buttons
        { .name = voButtonHighlight,
            .font = { medium, 13, center },
            .text = { white },
            .background = { primary, primaryHover, primaryDown, primaryDown, primary } },
        { .name = voButtonLight, .font = { medium, 13, center }, .text = { grey700 }, .background = { grey200, grey100, grey300, grey300, grey200 } },
        { .name = voButtonNormal, .font = { medium, 13, center }, .text = { white }, .background = { grey400, grey300, grey500, grey500, grey400 } },
        { .name = voButtonDark, .font = { medium, 13, center }, .text = { white }, .background = { grey600, grey500, grey900, grey900, grey600 } },
        { .name = voButtonWhiteBorder,
            .font = { medium, 13, center },
            .text = { grey700 },
            .background = { white, white, grey100, grey100, white },
            .border = { grey300, grey400, grey400, grey400, grey300 } },
        { .name = voButtonTileList,
            .font = { medium, 10, center },
            .text = { grey500 },
            .background = { white, grey100, grey100, white, white },
            .border = { grey300, grey400, grey400, primary, grey300 },
            .extraColor = grey600 },
        { .name = voWhiteLabelButton,
            .font = { medium, 12, center },
            .text = { grey900 },
            .background = { white, grey100, grey200, white, white },
            .border = { grey300 } },
        { .name = voIconButtonDefault, .text = { grey900, grey600, grey900, primary, grey900 } },
        { .name = voIconButtonLight, .text = { grey500, grey600, grey900, grey900, grey500 } },
        { .name = voIconButtonDark, .text = { grey600, grey500, grey900, grey900, grey600 } },
        { .name = voGreyGhostIconButton, .text = { grey800 }, .background = { white, white, grey500, grey500, white }, .border = { grey500 } },
        { .name = voGreyGhostLabelButton,
            .font = { medium, 12, left },
            .text = { grey800, grey800, grey800, primary, grey800 },
            .background = { white, white, grey500, white, white },
            .border = { grey500, grey500, grey500, primary, grey500 } },
        { .name = voOrangeGhostIconButton,
            .text = { primary, primary, white, white, primary },
            .background = { white, white, primaryDown, primaryDown, white },
            .border = { primary, primaryHover, primaryDown, primary, primary } },
        { .name = voOrangeGhostLabelButton,
            .font = { medium, 12, left },
            .text = { primary, primary, white, white, primary },
            .background = { white, white, primaryDown, primaryDown, white },
            .border = { primary, primaryHover, primaryDown, primary, primary } },
        { .name = voDarkGreyBGLabelButton,
            .font = { medium, 12, center },
            .text = { white },
            .background = { grey900, grey800, grey700, primary, grey900 },
            .border = { grey900, grey800, grey700, primary, grey900 } },
        { .name = voDarkGreyLabelButton,
            .font = { medium, 12, center },
            .text = { grey800 },
            .background = { white, white, grey500, white, white },
            .border = { grey500 } },
        { .name = voDarkGreyIconBGButton,
            .text = { grey800, grey800, white, white, grey800 },
            .background = { white, grey500, grey700, primary, white } },
        { .name = voDarkGreyIconButton,
            .text = { grey800 },
            .background = { white, white, grey500, grey500, white },
            .border = { white, grey500, grey500, grey500, white } },
        { .name = voFloaterIconButton, .text = { grey700, grey800, grey900, primary, grey700 } },
        { .name = voPresentationToolbarIconButton, .text = { white, grey100, grey200, primary, white } },
        { .name = voPresentationRoundIconButton,
            .text = { grey800, grey800, grey800, white, grey800 },
            .background = { white, white, grey500, primary, white },
            .border = { grey500 } },
        { .name = voPresentationColorIconButton, .background = { white, white, grey500, white, white }, .border = { grey500 } },
        { .name = voToolbarButton, .font = { medium, 12, left }, .text = { grey400, white, grey200, grey200, grey400 } },
        { .name = voToolbarIconButton, .text = { grey400, white, grey200, primary, grey400 } },
        { .name = voColumnRowResizerIconButton,
            .text = { grey600, grey700, grey200, grey600, grey600 },
            .background = { grey200, grey100, grey300, grey200, grey200 },
            .border = { grey400 } },
        { .name = voMagnifierIconButton,
            .text = { white },
            .background = { grey900, primaryHover, primaryDown, primaryDown, grey900 },
            .border = { white } },
        { .name = voWalkthroughNextButton,
            .font = { medium, 12, center },
            .text = { white },
            .background = { grey900, grey800, grey700, grey900, grey900 } },

        // Selection controls, stepper, slider, scroller and button bar
        { .name = voCheckBox,
            .font = { regular, 13, left },
            .text = { grey800 },
            .background = { white },
            .border = { grey600, grey700, primaryDown, selection, grey600 },
            .extraColors = { primary, primaryHover, grey500 } },
        { .name = voRadioButton,
            .font = { regular, 13, left },
            .text = { grey800 },
            .background = { white },
            .border = { grey600, grey700, grey700, primary, grey600 },
            .extraColors = { white, grey500, primary, primary } },
        { .name = voNumericStepper,
            .font = { regular, 12, center },
            .text = normal(grey800),
            .background = { white, grey100, white, white, white },
            .border = { white, grey500, primary, primary, white } },
        { .name = voSlider, .border = { grey500 } },
        { .name = voSliderThumb,
            .font = { medium, 11, center },
            .text = normal(white),
            .background = { white, grey800, primary, primary, white },
            .border = { grey800, grey800, primary, primary, grey800 } },
        { .name = voScroller, .text = { grey600, grey700, grey700, keep, grey600 }, .background = normal(grey200) },
        { .name = voUnderlineButtonBar,
            .font = { medium, 12, center },
            .text = { grey600, grey700, grey800, primary, grey600 },
            .background = { white },
            .border = { grey200, grey400, grey500, primary, grey200 } },

        // Lists, drop-downs and the colour palette
        { .name = voListItem,
            .font = { regular, 13, left },
            .text = { grey800, grey800, grey800, white, grey800 },
            .background = { white, grey300, grey400, primary, white },
            .border = { grey300 } },
        { .name = voDropDownButton,
            .font = { regular, 13, center },
            .text = { grey700 },
            .background = { grey100, grey100, white, white, grey100 },
            .border = { grey300, grey400, primary, primary, grey300 },
            .extraColors = { grey600, primary } },
        { .name = voDropDownListItem,
            .font = { regular, 13, left },
            .text = { grey600, grey600, grey600, primary, grey600 },
            .background = { white, grey100, grey200, white, white } },
        { .name = voOrangeListItemText, .font = { medium, 12, right }, .text = { primary } },
        { .name = voHighlightText, .font = { medium, 13, left }, .text = { primary } },
        { .name = voEmptyListMessage, .font = { regular, 13, center }, .text = { grey900 } },
        { .name = voEmptyListMessage2, .font = { regular, 12, center }, .text = { grey600 } },
        { .name = voColorPallette, .font = { regular, 13, left }, .text = normal(grey900), .background = { white }, .border = { grey300 } },
        { .name = voColorPalletteItem, .border = { white, grey400, primary, primary, white } },
        { .name = voColorPalletteSelectorButton, .border = { white, grey400, primary, primary, white } },
        { .name = voMapInsertThumbnailItem,
            .font = { medium, 15, center },
            .text = { white },
            .background = { white, grey100, grey200, primary, white },
            .border = { grey300, grey400, grey400, primary, grey300 } },

        // Tables and grids
        { .name = voTable, .background = { white, primary, primary, primary, white }, .border = normal(grey400), .extraColor = primary },
        { .name = voTableHeader,
            .font = { regular, 15, center },
            .text = { grey700, grey700, grey200, grey600, grey600 },
            .background = { white, grey100, grey200, grey200, white } },
        { .name = voTableHeaderChart,
            .font = { medium, 11, center },
            .text = { grey500, grey700, grey200, grey600, grey500 },
            .background = { white, grey100, grey200, grey200, white } },
        { .name = voMapPropsGrid, .background = normal(grey200), .border = normal(grey200) },
        { .name = voMapPropsGridItem, .font = { regular, 13, center }, .text = normal(grey700), .border = normal(grey200) },
        { .name = voMapPropsGridHeader, .font = { regular, 15, center }, .text = normal(grey900), .border = normal(grey200) },

        // Tooltip, callouts, panels and toolbar
        { .name = voToolTip, .font = { medium, 12, center }, .text = normal(grey700), .background = normal(grey100), .border = normal(grey400) },
        { .name = voSlideshowCalloutValues, .font = { medium, 13, left }, .text = normal(white) },
        { .name = voSlideshowCalloutHeader, .font = { medium, 18, center }, .text = normal(white) },
        { .name = voSlideshowCalloutSubHeader, .font = { medium, 12, left }, .text = normal(white) },
        { .name = voHighlightCalloutEditor, .font = { regular, 12, left }, .text = normal(grey600), .border = normal(grey300) },
        { .name = voHighlightCalloutHeader, .font = { regular, 15, left }, .text = normal(grey900) },
        { .name = voHighlightCalloutContent, .font = { medium, 11, left }, .text = normal(grey500) },
        { .name = voPopupRowHeader, .font = { regular, 15, left }, .text = normal(grey900) },
        { .name = voSidePanelBG, .border = normal(grey200) },
        { .name = voSidePanelHeaderText,
            .font = { medium, 11, left },
            .text = normal(grey600),
            .background = normal(white),
            .border = normal(grey200) },
        { .name = voSidePanelRowHeaderText, .font = { regular, 12, left }, .text = normal(grey600) },
        { .name = voToolbar, .background = normal(grey800), .border = normal(grey700), .extraColor = grey600 },
        { .name = voToolbarHeader, .font = { medium, 13, left }, .text = normal(primary) },
        { .name = voMagnifierBorder, .border = normal(grey800), .extraColor = white },

        // Editor texts and walkthrough
        { .name = voPresentationNotesHeader, .font = { medium, 13, left }, .text = { grey800 } },
        { .name = voPresentationNotesEditor, .font = { regular, 13, left }, .text = { grey800 } },
        { .name = voPresentationNotesPrompt, .font = { italic, 13, left }, .text = { grey600 } },
        { .name = voQiroEditorTitle, .font = { medium, 15, left }, .text = normal(grey900) },
        { .name = voQiroEditorIndex, .font = { medium, 15, center }, .text = normal(grey900) },
        { .name = voQiroEditorSubTitle, .font = { regular, 15, left }, .text = normal(grey900) },
        { .name = voQiroEditorItemBG, .background = { keep, keep, keep, primary, keep }, .border = normal(grey200), .extraColor = grey500 },
        { .name = voWalkthrough, .font = { medium, 12, center }, .text = { grey900 }, .background = { white }, .border = { grey300 } },
        { .name = voWalkthroughSubTitle, .font = { regular, 12, center }, .text = { grey800 } },
        { .name = voWalkthroughDisable,
            .font = { medium, 11, center },
            .text = { grey700, grey600, grey800, grey700, grey700 },
            .background = { white } },
    };
}

} // namespace

// --- The model

class EditorStyleModel::SingletonLock {};

// The model is made at the first call with an empty style list. Building the styles is left to
// applyOrvaneStyles(), because the colours and fonts come from outside and may not be set yet at
// this point.
EditorStyleModel& EditorStyleModel::instance()
{
    static const SingletonLock lock;
    static EditorStyleModel model(&lock);
    return model;
}

EditorStyleModel::EditorStyleModel(const SingletonLock* lock)
{
    // Only this source file defines SingletonLock, so other code has no object to pass, and a null
    // pointer ends here.
    if (!lock)
        throw Error(u"Invalid Singleton access.  Use instance"_s);
}

// Starts from a default VOComponentStyle and overwrites what the row sets. A kept value is
// therefore the default's and doesn't come from another style. The list of colours is indexed by
// Color and needs an entry for each of its values.
static VOComponentStyle styleOf(const Look& look, const QList<quint32>& colors, int scaleRatio)
{
    VOComponentStyle style;
    if (look.font.size > 0) {
        // Read while the style is built: a family set later with setFontFamilyApp() doesn't change
        // the stored styles.
        const VOFontFamilyApp& family = EditorConstants::fontFamilyApp();
        // In the order of Face, as alignments is in the order of Alignment. A new enumerator needs
        // its entry here too, because the index isn't checked.
        const std::array faces { family.regular, family.medium, family.italic };
        const std::array alignments { u"left"_s, u"center"_s, u"right"_s };
        style.setFontFamily(faces[look.font.face]);
        // With a ratio of 2, a size of 13 is stored as 26.
        style.setFontSize(look.font.size * scaleRatio);
        style.hAlignText = alignments[look.font.alignment];
    }
    // Serves text, background and border alike. The fields are pointers to members of
    // VOComponentStyle, one for each state, and are paired with the row's colours by position. In
    // voButtonLight state 1 of the background is grey100, so the second member in bgColors gets
    // entry 6 of the colours.
    const auto apply = [&](const Colors& states, const VOComponentStyle::StateColors& fields) {
        // The number of fields sets the bound, while a row has five states, so a field list must
        // not be longer than five.
        for (size_t state = 0; state < fields.size(); ++state) {
            if (states.each[state] != keep)
                style.*fields[state] = colors.at(states.each[state]);
        }
    };
    apply(look.text, VOComponentStyle::fontColors);
    apply(look.background, VOComponentStyle::bgColors);
    apply(look.border, VOComponentStyle::borderColors);
    if (look.extraColor != keep)
        style.extraColor = colors.at(look.extraColor);
    // Appends to what a new style already holds, without a test for keep.
    for (const Color color : look.extraColors)
        style.extraColors.append(colors.at(color));
    return style;
}

// Takes effect once. The first call builds the styles and scales the metrics; a later one changes
// nothing, even if the ratio, the colour hook or the font family is different by then.
void EditorStyleModel::applyOrvaneStyles(int scaleRatio)
{
    // The filled list doubles as the flag for this. Without the exit the metrics below would be
    // multiplied again: with a ratio of 2, a radius of 4 would become 8 and then 16.
    if (!_styles.empty())
        return;
    // These two entries belong to keep and selection. They have to be in the list before the loop,
    // so that the first sheet name lands at 2, the value of white.
    QList<quint32> colors { 0, VOComponentStyle::selectionColor };
    // Without a colour hook getColorValue() answers white for each name, and the styles would be
    // stored with that. So the host has to set fnGetColor earlier.
    for (const char16_t* name : sheetNames)
        colors.append(EditorModel::instance().getColorValue(QString::fromUtf16(name)));

    const std::vector<Look> all = looks();
    // There are as many slots as rows. The values of EditorStyle must therefore run from 0 without
    // gaps, with exactly one row for each: with one row too few the highest name would lie outside
    // the list, and a name used twice would overwrite its own slot.
    _styles.resize(all.size());
    for (const Look& look : all)
        _styles[size_t(look.name)] = styleOf(look, colors, scaleRatio);
    // Changed in place and by the ratio alone; style() applies the application's factor to font
    // sizes, not to these.
    for (int* metric : { &defaultCornerRadius, &calloutCornerRadius, &intButtonBorder })
        *metric *= scaleRatio;
}

// Returns a copy, so a caller can alter its style without touching the stored one or another
// control's.
VOComponentStyle EditorStyleModel::style(EditorStyle name) const
{
    // Before applyOrvaneStyles() has run, any name gives the default style, whose font size is
    // scaled as well.
    VOComponentStyle style = _styles.empty() ? VOComponentStyle() : _styles.at(size_t(name));
    // Done on the copy, so repeated calls don't add up: a stored 26 gives 39 at a factor of 1.5,
    // and the slot stays at 26. A new factor counts from the next call on; a control that has kept
    // its style must fetch it again to follow.
    style.setFontSize(EditorModel::instance().scaled(style.fontSize())); // it was not known yet when they were built
    return style;
}

} // namespace rillex::custom
