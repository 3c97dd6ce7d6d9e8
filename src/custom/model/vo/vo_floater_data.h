#pragma once

#include "runtime/object/value.h"

#include <QPointF>

#include <optional>

namespace rillex::custom {

// Asks the host to show or hide the property panel beside an element.
class VOFloaterData : public Object {
public:
    VOFloaterData(bool show, const QString& assetType, const std::optional<QPointF>& ptFloater, const Value& data, const QString& title = {},
        const QString& alignH = u"C"_s)
        : show(show), assetType(assetType), title(title), data(data), ptFloater(ptFloater), alignH(alignH)
    {
    }

    bool show;
    QString assetType; // the node name of the element's kind
    QString title;
    Value data;        // what the panel edits
    std::optional<QPointF> ptFloater; // on the stage
    QString alignH;    // of the panel at that point: "L", "C"

    bool isValidTitle() const { return !title.isEmpty(); }
    bool isValidAssetType() const { return !assetType.isEmpty(); }
};

} // namespace rillex::custom
