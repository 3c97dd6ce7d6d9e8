#pragma once

#include "presentation/document/app_controller.h"
#include "presentation/model/engine_host.h"
#include "presentation/slide/slide.h"
#include "runtime/object/budget.h"
#include "runtime/object/join.h"
#include "viewer/document_store.h"
#include "viewer/editing/written_slides.h"

namespace rillex::viewer {

class Editor;

// A document while it is open, and the engine's host for that time. The engine holds one at a time: the latest.
class OpenDocument : public EventDispatcher, public presentation::EngineHost {
public:
    // Makes the views of all slides and draws none. Throws the store's Error.
    static Ref<OpenDocument> open(const Ref<DocumentStore>& store);
    explicit OpenDocument(const Ref<DocumentStore>& store);
    ~OpenDocument() override;

    QString name() const { return _store->name(); }
    DocumentStore& store() const { return *_store; }
    const Xml& xml() const { return _controller->documentXML(); }
    const QList<Ref<presentation::Slide>>& slides() const { return _controller->model().slides(); }
    bool isReady() const { return !_loading.isWaiting(); } // its fonts and its mood are there; Event::Complete tells when
    void save(); // throws the store's Error
    void releaseUnusedPictures();

    void setStage(DisplayObject* stage) { _stage = stage; }
    void setEditor(Editor* editor); // before anything is drawn
    // All other elements are saved as they were read.
    void elementEdited(const presentation::Slide& slide, const QString& kind) { _written.release(slide.data(), kind); }

    // What the engine asks
    presentation::AppController* appController() const override { return _controller; }
    presentation::AppModel* appModel() const override { return &_controller->model(); }
    DisplayObject* appStage() const override { return _stage.get(); }
    QString getActiveView() const override;
    Folder appStorageDirectory() const override { return _storage; }
    void changeSlideTextProperty(const QString& value, const QString& nodeName, const QString& attribute, const QString& slideId) override;
    presentation::HostEditor* editorInstance() const override;
    presentation::HostEditorView* editorView() const override;
    void storeOperation(const Ref<Object>& operation) override;

private:
    void load();
    void logForAuthor(const Xml& written, const QString& line);
    void logWhereNamed(const QString& file, const QString& line);
    void logInSight(const QString& line);
    void resumeMood();
    Xml contentToSave() const;
    Folder working() const { return _storage.folder(u"nivraTemp"_s); }

    Ref<DocumentStore> _store;
    Folder _storage; // this document's alone, since several viewers may run at once
    Ref<presentation::AppController> _controller;
    Join _loading;
    QSet<QString> _told; // the author knows these lines
    Budget _faults { Charge::FaultsTold };
    Budget _searched { Charge::ElementsSearched };
    Weak<DisplayObject> _stage;
    Weak<Editor> _editor;
    WrittenSlides _written; // as long as there is an editor
};

} // namespace rillex::viewer
