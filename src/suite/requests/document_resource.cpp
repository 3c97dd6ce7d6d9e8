#include "suite/requests/document_resource.h"

#include "runtime/asset/asset_loader.h"
#include "suite/constants/air_web_constants.h"

#include <QUrl>

namespace rillex::suite {

QString documentResourceRoot(const QString& server, const QString& documentId)
{
    const QString id = QString::fromLatin1(QUrl::toPercentEncoding(documentId));
    const QString root = server + AIRWebConstants::URL_GET_DOC_RESOURCE + u"?docId="_s + id + u"&fileName="_s;
    carrySessionBelow(root);
    return root;
}

} // namespace rillex::suite
