#pragma once

#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams {

// Where a file lies, and what the host's hook knows it as.
struct Source {
    QString root;
    QString path;
    QString hostKey {}; // none: the host is not asked
};

inline const QString diagramResourcesKey = u"/diagramResources"_s; // in front of a path

// From the cache, else from the host, else from its file; answered as the cache does. The host gives XML as an element or a
// text, a library as it is, and a picture as a Bitmap.
void requestXml(ResourceCache<Xml>& cache, const QString& key, const Source& source, const Callback<const Xml&>& answer);
void requestMovie(const Source& source, const Callback<const Ref<ArtworkLibrary>&>& answer); // by its path
void requestPicture(const Source& source, const Callback<const QImage&>& answer, const QString& complaint = {}); // by its path

} // namespace rillex::diagrams
