#pragma once

#include "runtime/asset/resource_set.h"
#include "runtime/object/value.h"
#include "runtime/storage/storage.h"
#include "runtime/xml/xml.h"

#include <QImage>

namespace rillex {
class DisplayObject;
}

namespace rillex::presentation {

class AppController;
class AppModel;
class ISlide;

// An editor that shows the slides. What people do to an element is handed to it: it writes the change into the document and
// has the element show it. An editor overrides what it has.
class HostEditor {
public:
    virtual ~HostEditor() = default;

    virtual DisplayObject* getCurentSlide() const = 0; // null when there is none
    virtual DisplayObject* slideNavigator() const { return nullptr; } // its scale is the slide's zoom on the screen
    virtual void ensureSlideVisibleAtIndex(int /*index*/) {}

    // Edits
    virtual void changeCurrentSlideText(const QString& /*text*/, const QString& /*nodeName*/, const QString& /*slideId*/) {}
    virtual void changeCurrentSlideTextForZavadov(const QStringList& /*controlNames*/, const QString& /*text*/, int /*fieldIndex*/) {}
    virtual void updateAnnotationOperation(const Xml& /*annotation*/, const QString& /*slideId*/) {}
    virtual void chartInsideUpdateHandler(const Xml& /*chartData*/, const QString& /*slideId*/) {}
    enum class Edit { Data, Text };
    virtual void changeEditOperation(const QString& /*slideId*/, const QString& /*nodeName*/, const Xml& /*changed*/, Edit = Edit::Data) {}
    virtual void insertChart(const Xml& /*element*/, const QString& /*slideId*/) {} // in the place of the slide's element of that name
    virtual void addImage(const QString& /*path*/) {}

    // Its panels
    virtual void updateControls() {}
    virtual void setFocus() {}
    virtual void hideFloaterProperties() {}
    virtual void showImageEditorPopup() {}
    virtual void addTransformTool(DisplayObject* /*tool*/) {}
    virtual void updateProperties(const QList<DisplayObject*>& /*selected*/, DisplayObject* /*tool*/) {}
};

// The view around an editor, with its strip of thumbnails.
class HostEditorView {
public:
    virtual ~HostEditorView() = default;

    virtual bool takesThumbnails() const { return true; } // none are made for a view that doesn't
    virtual void addThumbnail(const QImage& /*thumbnail*/, const Xml& /*slide*/, int /*index*/, bool /*replace*/) {}
    virtual void updateAnnotationsAssetFloatingMenu() {}
    virtual void insertChart(const Xml& /*element*/, const QString& /*slideId*/) {}
};

// An editor of the slides that a stack holds.
class HostStackEditor {
public:
    virtual ~HostStackEditor() = default;

    virtual DisplayObject* getCurentSlide() const { return nullptr; }
    virtual void updateTableData(int /*slideNumber*/, const QString& /*xml*/) {}
    virtual void updateGanttData(int /*slideNumber*/, const QString& /*xml*/) {}
    virtual void insertChart(const Xml& /*element*/) {}
};

// The pickers and pages that elements ask an editor for: JQModel's editorController is one.
class HostEditorController {
public:
    virtual ~HostEditorController() = default;

    virtual void showImageSelectionView(const QString& /*nodeName*/, const QString& /*title*/) {}
    virtual void createPopupImageProperties() {}
    virtual void showPopupImageEditor(const Value& /*image*/, DisplayObject* /*selection*/, const QString& /*name*/ = {}) {}
    virtual void diagramSelectionHandler(DisplayObject* /*element*/, DisplayObject* /*diagram*/) {}
    virtual void onRollOverDiagramSelector(DisplayObject* /*element*/, DisplayObject* /*diagram*/) {}
    virtual void diagramPropertiesOptonSelectHandler(const QString& /*page*/) {} // "Icon" or "MicroChart"
};

// A slide whose parent's parent is one of these is being shown to an audience: the end of its run is told to the screen.
class PreviewScreen {
public:
    virtual ~PreviewScreen() = default;

    virtual void activateSlideInView(ISlide& slide) = 0;
    virtual bool isAutoPlaying() const = 0;
};

// In one of these, a slide also starts its run when an element has loaded.
class PresentationView : public PreviewScreen {
public:
    virtual bool isCurrentSlide(const QString& slideId) const = 0;
    virtual bool isTavroMode() const { return false; } // it presents the slides that it owns, wherever they lie
};

// What is around the engine: the application, or an editor that embeds the engine. It is asked for what the engine can't know
// or do by itself. A host overrides what it has; JQModel remembers it, so it is an Object as well.
class EngineHost {
public:
    virtual ~EngineHost() = default;

    // The open document; null without one
    virtual AppController* appController() const { return nullptr; }
    virtual AppModel* appModel() const { return nullptr; }

    virtual void showProgressBar(const QString& /*message*/ = u"Loading.."_s) {} // keeps people from doing anything else
    virtual void hideProgressBar() {}
    virtual void positionVXPopup(DisplayObject& /*popup*/) {}
    virtual void forceClearGarbage() {} // a hint that much has been let go
    virtual DisplayObject* appStage() const { return nullptr; } // as large as the screen
    virtual double applicationScaleRatio() const { return 1; } // of the slides' texts
    virtual QPointF globalToLocal(QPointF stagePoint) const { return stagePoint; }
    virtual QString getActiveView() const { return {}; } // "editorView", "stackEditorView" or "presentationView"
    virtual bool isIphone() const { return false; } // slides are as wide as the screen then, not 4:3 to its height

    virtual Folder appStorageDirectory() const { return Storage::current().application; }
    virtual QString resourcesDirectory() const { return resourceRoot(); } // a root for loads
    virtual Folder appDirectory() const { return Folder(u":/"_s); }

    // Stores an attribute of one of the slide's nodes, and has the slide show it.
    virtual void changeSlideTextProperty(
        const QString& /*value*/, const QString& /*nodeName*/, const QString& /*attribute*/, const QString& /*slideId*/)
    {
    }

    // Of an editor
    virtual HostEditor* editorInstance() const { return nullptr; }
    virtual HostEditorView* editorView() const { return nullptr; }
    virtual HostStackEditor* stackEditorInstance() const { return nullptr; }
    virtual bool isStackEditorView() const { return false; }
    virtual void storeOperation(const Ref<Object>& /*operation*/) {} // an edit of a table or a gantt that has been done, for undo
    virtual void showUnsavedAlert() {}
    virtual void hideSaveWarning() {}
    virtual void createCanvasMenu() {}
    virtual void showIconMenu(const QString& /*nodeName*/, const QString& /*currentIcon*/) {}
    virtual void clearIconSelect() {}
    virtual void closeIconPanel() {}
    virtual void showPopupImageStackEditor(const Xml& /*element*/) {}
};

} // namespace rillex::presentation
