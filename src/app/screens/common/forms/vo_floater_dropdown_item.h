#pragma once

#include "runtime/object/value.h"

namespace rillex::app {

// An entry of a drop-down list.
class VOFloaterDropdownItem : public Object {
public:
    VOFloaterDropdownItem(const QString& label, const QString& iconName, const QString& data, const Value& referenceData = {})
        : label(label), iconName(iconName), data(data), referenceData(referenceData)
    {
    }

    QString label;
    QString iconName; // of an artwork; "" for none
    QString data;     // what the entry stands for
    Value referenceData; // the owner's
};

using FloaterDropdownItems = QList<Ref<VOFloaterDropdownItem>>;

} // namespace rillex::app
