#include "suite/store/air_web_controller.h"

#include "runtime/display/display_object.h"
#include "suite/store/air_web_utils.h"
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"

namespace rillex::suite {

void AIRWebController::setDocumentFile(const QString& fileName, const QString& path)
{
    _documentFiles.append({ fileName, path });
}

void AIRWebController::setImportLocalType(const QString& pattern, bool isEnabled)
{
    _importTypes.insert(pattern, isEnabled);
}

void AIRWebController::setTemporaryFolder(const Folder& folder)
{
    Storage::current().application.remove(u"nivraTemp"_s);
    _temporaryFolder = folder;
    folder.create();
}

Folder AIRWebController::getOfflineUpdateFolder(const QString& documentId)
{
    if (documentId.isEmpty() || documentId.contains(u'/') || documentId != nameBelow(documentId))
        return {};
    const QString saves = u"OfflineData/"_s + documentId + u'/';
    AIRWebUtils::writeFileToDisk(Storage::current().application, saves);

    // Numbered from the highest one, so that it never lands among the files of another save.
    const QString prefix = u"update"_s;
    int latest = 0;
    for (const QString& save : Storage::current().application.folder(saves).folders()) {
        if (save.startsWith(prefix))
            latest = std::max(latest, save.sliced(prefix.size()).toInt());
    }
    return Storage::current().application.folder(saves + prefix + QString::number(latest + 1));
}

QString AIRWebController::getRootPath()
{
    const ManageModel& model = ManageModel::instance();
    return model.isNetStatus && model.appVersionType == ManageConstants::APP_VERSION_WEB ? model.getAppPath() + u'/' : QString();
}

QString AIRWebController::getStoragePath()
{
    const ManageModel& model = ManageModel::instance();
    return model.appVersionType == ManageConstants::APP_VERSION_AIR ? u"qrc:/"_s : model.appStaticURL + u"flex/"_s;
}

} // namespace rillex::suite
