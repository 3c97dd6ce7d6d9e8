#pragma once

#include "viewer/document_store.h"

namespace rillex::strain {

// Some slides of a sample as a document of their own, with only the masters, highlight slides and files that they name.
class Excerpt : public viewer::DocumentStore {
public:
    Excerpt(const QString& sample, const QList<int>& positions);

    static int slideCount(const QString& sample);

    Xml content;
    QMap<QString, QByteArray> files; // pictures and videos

    QString name() const override { return u"excerpt"_s; }
    viewer::DocumentParts open(const Folder& working) override;
    void save(const viewer::DocumentParts&, const QList<presentation::ImageRecord>&) override {}

private:
    void takeFiles(const Folder& folder, const QString& prefix);
};

} // namespace rillex::strain
