#pragma once

#include "runtime/object/value.h"

namespace rillex::custom {

// One change that the property panel asks an element for. Elements act on it only when both tests hold.
struct VOFloaterProperty {
    const QString assetType; // the node name of the element's kind
    const QString property;
    const Value value;
    const Value value2 {};
    const Value referenceData {}; // the sender's own

    bool isValidAssetType() const { return !assetType.isEmpty(); }
    bool isValidProperty() const { return !property.isEmpty(); }
};

} // namespace rillex::custom
