/*
 * Builds one shared table of looks for floating panels, together with a few paddings and overlay
 * values. The first call of instance() creates it from the toolkit's editor models and styleOf(),
 * and later calls return the same constant object. style() looks up a name in the table and gives
 * a default-constructed style for one that has no entry.
 */
#include "app/screens/common/looks/floater_properties_style_model.h"

#include "app/screens/common/looks/style_table.h"
#include "custom/model/editor_model.h"
#include "custom/model/editor_style_model.h"
#include "runtime/object/error.h"

namespace rillex::app {

// The header only declares this class, so no other source file can create a lock from that
// declaration.
class FloaterPropertiesStyleModel::SingletonLock {};

const FloaterPropertiesStyleModel& FloaterPropertiesStyleModel::instance()
{
    static const SingletonLock lock;
    static const FloaterPropertiesStyleModel model(&lock);
    return model;
}

// intIconPadding copies intPaddingH, which works because intPaddingH is declared first. Both keep
// the scale that held at construction.
FloaterPropertiesStyleModel::FloaterPropertiesStyleModel(const SingletonLock* lock)
    : intPaddingH(custom::EditorModel::instance().scaled(8)), intIconPadding(intPaddingH)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use instance"_s);
    using enum FloaterStyle;
    _styles = {
        { voIconButton, custom::EditorStyleModel::instance().style(custom::EditorStyle::voFloaterIconButton) },
        { voIconDropDownButton, styleOf({ .size = 12, .text = u"grey800 grey700 grey600 primaryDown grey800", .background = u"white" }) },
        { voDropDownList, styleOf({ .background = u"white", .border = u"grey500" }) },
        { voDropDownListItem,
            styleOf({ .size = 13,
                .text = u"grey800 grey800 grey800 white grey800",
                .background = u"white grey300 grey400 primary white",
                .border = u"grey500" }) },
        { voMoreOptionsButtonBarItem, styleOf({ .background = u"white", .border = u"white grey400 primary primary white" }) },
        { voMoreOptionEditor, styleOf({ .size = 13, .text = u"grey800", .background = u"white", .border = u"grey500" }) },
        { voPanel,
            styleOf(
                { .face = Face::Bold, .size = 11, .text = u"primary - - - -", .background = u"white - - - -", .border = u"grey500", .bold = true }) },
    };
}

} // namespace rillex::app
