#pragma once

#include "presentation/document/app_model.h"
#include "runtime/xml/xml.h"

namespace rillex::presentation {

// Owns the open document and keeps the model's views in step with it. Each document gets a new controller and a new model.
// Positions count from 0, among the slides of one kind. Lookups answer nothing or -1 where they find nothing; edits at a
// position without a slide change nothing.
class AppController : public EventDispatcher {
public:
    enum class Origin { Stored, New, Duplicate }; // the latter two get a fresh id
    enum class Draw { No, Yes };

    explicit AppController(const Ref<AppModel>& model);
    AppModel& model() const { return *_model; }

    Xml xmlManiFest; // of the document's package
    void addManifestXML(const Xml& manifest) { xmlManiFest = manifest; }
    Ref<Record> assetThread; // where there is one, the document is published in it

    void addDocumentXML(const Xml& document); // makes all views and draws none
    const Xml& documentXML() const { return _document; }
    void setThemeType(const QString& type) { _document.setAttribute(u"themeType"_s, type); }

    // Nodes
    int getSlideCount() const;
    int getHighlightSlideCount() const;
    int getMasterSlideCount() const;
    Xml getSlideByOrder(int position) const;
    Xml getHighlighSlideByOrder(int position) const;
    Xml getMasterSlideByOrder(int position) const;
    Xml getMasterSlideData(const QString& id) const; // the first one for an empty id
    Xml getSlideById(const QString& id) const; // a slide, else a highlight slide, else a master slide
    int getSlideNumber(const Xml& slide) const; // among the highlight slides for one of them
    bool isSlideElementPrsent(const QString& name) const; // any node whose name begins so

    // Views
    Slide* getSlideVOById(const QString& id) const; // none of master slides
    Slide* getSlideVO(const Xml& slide) const;
    Slide* getSlideAt(int position) const;
    Slide* getHighlightSlideAt(int position) const;
    Slide* getMasterSlideAt(int position) const;
    void createSlides(int end, int start = 0, Draw draw = Draw::No);
    void createHighlightSlides(int end, int start = 0, Draw draw = Draw::No);
    void createMasterSlides(int end, int start = 0, Draw draw = Draw::No);

    // Edits. A position of -1 appends.
    void addSlideToDocXML(const Xml& slide, int position = -1); // these two make no view
    void addHighlightSlideToDocXML(const Xml& slide, int position = -1);
    void addSlide(Xml slide, int position = -1, Origin origin = Origin::Stored);
    void updateSlide(const Xml& slide, int position);
    void duplicateSlide(const Xml& copy, int position = -1); // and makes it current
    void deleteSlide(int position);
    void reOrderSlides(int from, int to, const QString& where); // "after" the slide at that position, or else before it
    void addHighlighSlide(Xml slide, int position = -1, Origin origin = Origin::Stored, AppModel::Announce announce = AppModel::Announce::Yes);
    void deleteHighligSlide(int position);
    void deleteHighligSlideByID(const QString& id);

    // The current slide. The host draws it when the model announces it.
    void gotoSlide(int position);
    void navigate(const QString& direction); // "up", "down", "home", "end"
    void createSlideSorterSlides(); // makes each undrawn slide current until it is drawn, then sends Event::Complete

private:
    Ref<Slide> createView(const Xml& slide, const QString& mode, bool isSaved) const;
    void createViewsAhead();
    void createMissingViews(int end);
    void renumberSlides();
    void continueSorting();
    void sortedSlideDrawn(Event& event);

    Ref<AppModel> _model;
    Xml _document;
    int _sorterPosition = 0;
    Weak<EventDispatcher> _awaitedSlide;
};

} // namespace rillex::presentation
