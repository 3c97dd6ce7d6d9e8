#pragma once

#include "runtime/asset/resource_cache.h"

namespace rillex::table {

// A picture that has been chosen for a cell.
struct VOGridImageData {
    QString localURL; // its path in the document
    int rowIndex = -1;
    int columnIndex = -1;
};

// The icons and the pictures of all tables' cells.
class TableModel {
public:
    static TableModel& instance();

    // A document's picture, or where to load it from: its path lies below that root.
    struct DocImage {
        QImage bmpd {};
        QString onlineRoot {};
    };
    // The open document's side
    std::function<DocImage(const QString& path)> fnGetDocImages;
    std::function<void(const QString& path, const QImage& picture, const QByteArray& bytes)> fnStoreDocImages;

    DocImage getDocImage(const QString& path);
    void loadDocImage(const QString& root, const QString& path, const Callback<const QImage&>& loaded); // null when that fails
    bool isDocImageStored(const QString& path) const { return _docImages.has(path); }
    void storeDocImage(const QString& path, const QImage& picture, const QByteArray& bytes = {});
    void removeDocImages() { _docImages.clear(); }

    ResourceCache<Xml> arrIconFxgXml { u"Icon FXG xml load error ==="_s };

private:
    TableModel() = default;

    ResourceCache<Asset> _docImages;
};

} // namespace rillex::table
