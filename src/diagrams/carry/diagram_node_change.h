#pragma once

#include "diagrams/data/moved_content.h"
#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"

namespace rillex::diagrams {

// Carries a diagram's content and settings into the fresh data of another design. Items answer to each other by their ids, and what is
// left moves into others of its node. Content stays with its node's number: surplus nodes are dropped, and further ones are empty.
class DiagramNodeChange : public EventDispatcher {
public:
    inline static const QString NodeDataChanged = u"nodeDataChanged"_s; // inside the call, with selectedNodeXML

    Xml currentNodeXML; // the old data
    Xml selectedNodeXML; // the new data; it is changed in place
    Origins origins = Origins::Forget;

    // A change of shape keeps the old data's selected shape. A change of data keeps it where the model's current template offers
    // it, and leaves the arrangement and the connectors as the new data has them.
    void changeNodeData(bool isShapeChange, bool isDataChange);
};

} // namespace rillex::diagrams
