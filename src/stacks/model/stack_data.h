#pragma once

#include "runtime/xml/xml.h"
#include "stacks/model/stack_family.h"

// A stack's node holds what the user has put in; the description of its design holds everything else.
//
//     <imagestackData imageStackName="ImageStack1" width="1024" height="768">
//         <metadata><swf path="ImageStack1.swf">
//             <images><image imagePath="lake.jpg"/></images>
//             <textData><text text="The !!upper!! lake"/></textData>
//         </swf></metadata>
//     </imagestackData>
namespace rillex::stacks {

// Of a node, a design or drawing data
Xml contentOf(const Xml& data);
XmlList entriesOf(const Xml& data, const EntryList& list);

// Of a design or drawing data
Xml templateOf(const Xml& design, const EntryList& list, int position); // from 0; the first where there are fewer
Xml sequenceTableOf(const Xml& design);
bool refusesSingleColors(const Xml& design);

// Of an entry or a template
int getFontSize(const Xml& entry);
QString getTextType(const Xml& entry); // which of a theme's texts it is; "" for none

// What a stack draws from: a copy of the design, with the node's content in it.
Xml drawingData(const Xml& design, const Xml& node);

// Building nodes
Xml emptyImageStack(const Xml& design);
Xml addEntry(const Xml& node, const Xml& design, const EntryList& list, int position = 0); // a copy of that template
void addStandardEntries(const Xml& node, const Xml& design, const StackFamily& family); // the first two of the design

} // namespace rillex::stacks
