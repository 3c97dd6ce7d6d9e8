#pragma once

#include "runtime/storage/storage.h"

namespace rillex {
class DisplayObject;
}

namespace rillex::presentation {

// An editor that shows the slides.
class HostEditor {
public:
    virtual ~HostEditor() = default;
    virtual DisplayObject* getCurentSlide() const = 0; // null when there is none
};

// What is around the engine: the application, or an editor that embeds the engine. It is asked for what the engine can't know
// or do by itself. A host overrides what it has; JQModel remembers it, so it is an Object as well.
class EngineHost {
public:
    virtual ~EngineHost() = default;

    virtual void showProgressBar(const QString& /*message*/ = u"Loading.."_s) {} // keeps people from doing anything else
    virtual void hideProgressBar() {}
    virtual DisplayObject* appStage() const { return nullptr; } // as large as the screen
    virtual QString getActiveView() const { return {}; } // "editorView", "stackEditorView" or "presentationView"
    virtual bool isIphone() const { return false; } // slides are as wide as the screen then, not 4:3 to its height

    virtual Folder appStorageDirectory() const { return Storage::current().application; }
    virtual Folder resourcesDirectory() const { return Folder(u":/"_s); } // those that the program brings along
    virtual Folder appDirectory() const { return Folder(u":/"_s); }

    // Of an editor
    virtual HostEditor* editorInstance() const { return nullptr; }
    virtual void showUnsavedAlert() {}
    virtual void hideSaveWarning() {}
    virtual void createCanvasMenu() {}
};

} // namespace rillex::presentation
