#include "suite/store/air_web_controller.h"

#include "runtime/display/stage.h"
#include "runtime/host/desktop_window.h"
#include "runtime/net/availability_monitor.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/file_uploader.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/xml_loader.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/offline_queue.h"
#include "suite/store/offline_update_controller.h"
#include "suite/store/save_data_mac.h"
#include "suite/store/update_document_xml.h"

namespace rillex::suite {

AIRWebController::AIRWebController() = default;
AIRWebController::~AIRWebController() = default;

// --- Settings and folders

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
    AIRWebUtils::workingFolder().remove();
    _temporaryFolder = folder;
    folder.create();
}

Folder AIRWebController::getOfflineUpdateFolder(const QString& documentId)
{
    return offlineQueue::nextFolder(documentId);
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

void AIRWebController::setLocalization(const QString& code)
{
    if (code.isEmpty() || std::exchange(_localization, code) == code || code.contains(u'/') || code != nameBelow(code))
        return;
    const auto loader = make<XMLLoader>();
    loader->addEventListener(JWEventConstants::EVENT_XML_LOAD_COMPLETE,
        { this, [this, code](Event& event) {
             if (const Xml language = dataOf(event)[u"xmlData"_s].toXml(); language && code == _localization)
                 dispatch<UIEvent>(AIRWebConstants::EVENT_XML_LANGUAGE_LOADED, language);
         } });
    loader->loadXML(getRootPath() + u"assets/lang/"_s + code + u".xml"_s);
}

// --- The window

void AIRWebController::setAppStage(DisplayObject* root)
{
    setAlertStage(root);
    if (!root || !DesktopWindow::current)
        return;
    maximizeApp();
    addNativeDraghandeler(root->stage());
}

void AIRWebController::setAlertStage(DisplayObject* root)
{
    _appStage = root;
}

void AIRWebController::closeApp()
{
    _monitor = nullptr;
    if (DesktopWindow* window = DesktopWindow::current)
        window->quit();
}

void AIRWebController::minimizeApp()
{
    if (DesktopWindow* window = DesktopWindow::current)
        window->minimize();
}

void AIRWebController::maximizeApp()
{
    if (DesktopWindow* window = DesktopWindow::current)
        window->maximize();
}

void AIRWebController::restoreApp()
{
    constexpr QSize size(800, 600);
    if (DesktopWindow* window = DesktopWindow::current) {
        const QSize margin = (window->screenSize() - size) / 2;
        window->restore({ QPoint(margin.width(), margin.height()), size });
    }
}

void AIRWebController::moveApp()
{
    if (DesktopWindow* window = DesktopWindow::current)
        window->followPointer();
}

} // namespace rillex::suite
