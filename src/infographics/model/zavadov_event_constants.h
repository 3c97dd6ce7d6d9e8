/*
 * Names the events that controls, loaders, the page and an editor exchange. Sender and listener
 * meet by the text alone, which need not resemble the constant: EVENT_END_ANIMATION is
 * "endZavadovAnimation".
 */
#pragma once

#include <QString>

namespace rillex::infographics::ZavadovEventConstants {

// From controls, loaders and the page
inline const QString EVENT_DRAW_THUMBNAIL = u"drawThumbnail"_s;
// The page sends it when a control that was added outside a full build has drawn itself.
inline const QString EVENT_DRAW_THUMBNAIL_ON_DROP = u"drawThumbnailOnDragAndDrop"_s;
// Its data is the new control, which is already a child of the page by then.
inline const QString EVENT_PAGE_CHILDREN_CREATED = u"pageChildrenCreated"_s;
// The page waits for it from each control of a group before it starts the next group.
inline const QString EVENT_END_ANIMATION = u"endZavadovAnimation"_s;
// Also sent when there was nothing to play, so whoever waits for the end is not left hanging.
inline const QString EVENT_ALL_ANIMATION_COMPLETE = u"allAnimationComplete"_s;
inline const QString EVENT_IMAGE_LOAD_COMPLETE = u"imageLoadComplete"_s;
inline const QString EVENT_FONT_LOAD_COMPLETE = u"fontLoadComplete"_s;
inline const QString EVENT_TEXT_CHANGE = u"textChange"_s;
inline const QString EVENT_UPDATE_PROPERTIES = u"updateProperties"_s;

// What a control asks of an editor; they bubble
inline const QString EVENT_EDIT_IMAGE = u"editImage"_s;
inline const QString EVENT_REPLACE_IMAGE = u"replaceImage"_s;
inline const QString EVENT_ADD_IMAGE_IN_GRID = u"addImageInGrid"_s;
inline const QString EVENT_EDIT_ICON = u"editIcon"_s;
inline const QString EVENT_EDIT_ICON_POSITION = u"editIconPosition"_s;
inline const QString EVENT_UPDATE_TRANSFORM_BOUNDS = u"updateTransformBounds"_s;

// An editor's own
inline const QString EVENT_ADD_IMAGE = u"addImage"_s;
inline const QString EVENT_CATEGORY_ITEM_CHANGED = u"categoryItemChanged"_s;
inline const QString EVENT_LOAD_RECENT_DOCS = u"loadRecentDocs"_s;
inline const QString EVENT_OPEN_RECENT_DOCS = u"openRecentDocs"_s;
inline const QString EVENT_CREATE_DOCUMENT = u"createDocument"_s;
inline const QString EVENT_GO_HOME = u"goHome"_s;
inline const QString EVENT_SAVE_DOCUMENT = u"saveDocument"_s;
inline const QString EVENT_ANIMATION_XML_LOAD_COMPLETE = u"animationXMLloadComplete"_s;

} // namespace rillex::infographics::ZavadovEventConstants
