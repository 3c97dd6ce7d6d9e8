/*
 * Holds the one record for each family of stacks, from which shared code takes its names instead
 * of asking which kind it deals with. The strings serve as keys in several places: the node name
 * registers an engine, the menu file is both a file name and the key under which a corporate menu
 * arrives, and the content lists steer how new nodes are filled.
 */
#include "stacks/model/stack_family.h"

#include "presentation/model/document_constants.h"
#include "presentation/model/jq_events_constants.h"

namespace rillex::stacks {

// Built on the first call and returned by reference, because each StackModel keeps a reference to
// its family rather than a copy.
const StackFamily& StackFamily::images()
{
    // Designated initialisers must follow the order in which the members are declared, so a new
    // field goes to the same place here, in texts() and in the struct.
    static const StackFamily family {
        .nodeName = presentation::Constants::STR_NODE_IMAGESTACK,
        .nameAttribute = PROP_IMAGESTACK_NAME,
        .moodKind = u"imageStack"_s,
        .resources = u"imageStackResources"_s,
        .menuFile = u"imageStackmenu.xml"_s,
        .items = pictureList,
        .content = { { pictureList, { PROP_IMAGE_PATH, u"imageClip"_s, u"imageFilter"_s, u"scaleTypeIndex"_s } }, { textList, { PROP_TEXT } } },
        .allPlacedEvent = u"imageStackLoadComplete"_s,
        .atRestEvent = u"onImageStackLoadComplete"_s,
        .themeEvent = ImageStackEventConstant::EVENT_UPDATE_COMPONENT_THEME,
        .showEditorEvent = presentation::JQEventsConstants::EVENT_SHOW_IMAGE_STACK_EDITOR,
        .descriptionComplaint = u"ImageStack XML loading is failed.."_s,
        .libraryComplaint = u"Image Stack SWF loading is failed.."_s,
        .themeComplaint = u"DiagramTheme loading is failed.."_s,
    };
    return family;
}

const StackFamily& StackFamily::texts()
{
    // Its steps are the texts themselves, so the same list is both the items and the only content.
    static const StackFamily family {
        .nodeName = presentation::Constants::STR_NODE_TEXTSTACK,
        .nameAttribute = PROP_TEXTSTACK_NAME,
        .moodKind = u"textStack"_s,
        .resources = u"textStackResources"_s,
        .menuFile = u"textStackmenu.xml"_s,
        .items = textList,
        .content = { { textList, { PROP_TEXT, PROP_STRIKE_THROUGH, PROP_CAROSEL_TEXT, PROP_ENDING_TEXT } } },
        .allPlacedEvent = u"textStackLoadComplete"_s,
        .atRestEvent = u"onTextStackLoadComplete"_s,
        .themeEvent = TextStackEventConstant::EVENT_UPDATE_COMPONENT_THEME,
        .showEditorEvent = presentation::JQEventsConstants::EVENT_SHOW_TEXT_STACK_EDITOR,
        .descriptionComplaint = u"TextStack XML loading is failed.."_s,
        .libraryComplaint = u"Text Stack SWF loading is failed.."_s,
        .themeComplaint = u"TextStackTheme loading is failed.."_s,
    };
    return family;
}

} // namespace rillex::stacks
