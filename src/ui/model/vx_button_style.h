#pragma once

#include "runtime/object/value.h"
#include "ui/model/style_names.h"

namespace rillex::ui {

// How buttons, check boxes and text fields look, by their style names. All controls of one name share its entry: a record
// of numbers, texts and, for each state, a record such as "normalState" with its colours. A colour is a palette name.
class VXButtonStyle : public Object, public StyleNames {
public:
    bool has(const QString& styleName) const { return _entries.contains(styleName); }
    Ref<Record> get(const QString& styleName) const { return _entries.value(styleName); } // null where there is none
    void set(const QString& styleName, const Ref<Record>& entry) { _entries.insert(styleName, entry); }
    QStringList names() const { return _entries.keys(); }

    inline static const QString heading0 = u"heading0"_s, heading1 = u"heading1"_s;
    inline static const QString darkGreyRoundedBtn = u"darkGreyRoundedBtn"_s, darkGreyCircleBtn = u"darkGreyCircleBtn"_s,
                                darkGreyStrokeRoundedBtn = u"darkGreyStrokeRoundedBtn"_s, darkGreyBtn = u"darkGreyBtn"_s,
                                darkGreyDropDownButton = u"darkGreyDropDownButton"_s, blueCheckBox = u"blueCheckBox"_s;

private:
    QHash<QString, Ref<Record>> _entries;
};

} // namespace rillex::ui
