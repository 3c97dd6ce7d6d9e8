#pragma once

#include "gallery/sheet.h"
#include "viewer/open_document.h"

namespace rillex::gallery {

// A sheet with a document of its own, for pages that show slides. The stage keeps it.
class SlideExhibit : public Sprite {
public:
    struct Content {
        QString layout;
        QString title;
        QString subtitle;
        int colorSet = 0;
        QString picture {}; // among the assets of new slides
        QString icon {};
    };

    static SlideExhibit* open(Stage& stage, const QString& title);
    explicit SlideExhibit(Sheet* sheet);

    Sheet& sheet() const { return *_sheet; }
    viewer::OpenDocument& document() const { return *_document; }

    presentation::Slide* addSlide(const Content& content); // to the document, in its theme
    void show(presentation::Slide* slide, Sprite& card, double x, double width); // it is drawn when the fonts are there
    void addButtons(const QString& caption, const QList<std::pair<QString, Callback<>>>& buttons);

private:
    Sheet* _sheet;
    Ref<viewer::OpenDocument> _document;
};

} // namespace rillex::gallery
