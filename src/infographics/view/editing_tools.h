#pragma once

#include "runtime/display/sprite.h"

namespace rillex::infographics {

// The tools with which an editor moves and resizes the controls of a page. They are not ours: an editor that has them registers
// its classes under these names, and each page's view makes its own.

class ZavadovSprite;

class TransformTool : public Sprite {
public:
    inline static const QString registeredName = u"com.tavro.zavadov.components.transform.TransformTool"_s;

    virtual QList<DisplayObject*> targets() const = 0;
    virtual void updateBounds() = 0;
    virtual void updateImageEditPosition() = 0;
};

class SelectorTool : public Sprite {
public:
    inline static const QString registeredName = u"com.tavro.zavadov.components.transform.SelectorTool"_s;
};

class TransformOperations : public Object {
public:
    inline static const QString registeredName = u"com.tavro.zavadov.components.transform.TransformOperations"_s;

    virtual void attach(ZavadovSprite& view, TransformTool& tool) = 0;
};

class ZavadovEditManager : public Object {
public:
    inline static const QString registeredName = u"com.tavro.zavadov.components.model.ZavadovEditManger"_s;

    virtual void attach(ZavadovSprite& view) = 0;
    virtual void showTransformTool(const QList<DisplayObject*>& targets) = 0; // none hide it
    virtual void addImageInGrid(const QString& path, const QImage& picture, int index) = 0;
    virtual void replaceImage(const QString& path, const QImage& picture, int index) = 0;
    virtual void removeDragDropEvents() = 0;
    virtual void removeMouseMoveEvents() = 0;
};

} // namespace rillex::infographics
