#include "suite/requests/apps_info_controller.h"

#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/command.h"
#include "suite/requests/ui_event.h"

namespace rillex::suite {

class AppsInfoController::SingletonLock {};

AppsInfoController& AppsInfoController::instance()
{
    static const SingletonLock lock;
    static const auto only = make<AppsInfoController>(&lock);
    return *only;
}

AppsInfoController::AppsInfoController(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use AppsInfoController.instance"_s);
}

void AppsInfoController::init()
{
    sendCommand(ManageConstants::STR_URL_APPS_INFO, {}, {}, { this, &AppsInfoController::answered });
}

QString AppsInfoController::getVersionNo(const QString& filePath) const
{
    return _versions.childWith(u"filePath"_s, filePath).attribute(u"v"_s);
}

static void readDocumentKinds(const Xml& apps, ManageModel& model)
{
    const struct {
        QString name;
        ManageModel::DocType listed;
        QStringList& imports;
        QStringList& exports;
        int& largest;
        bool& isEnabled;
    } kinds[] {
        { u"PRESENTATION"_s, { u"Presentations"_s, u"PPT"_s }, model.arrPresentationImportTypes, model.arrPresentationExportTypes,
            model.intMaxUploadPresentationSize, model.boolPresentationEnabled },
        { u"SPREADSHEET"_s, { u"Spreadsheets"_s, u"XLS"_s }, model.arrSpreadSheetImportTypes, model.arrSpreadSheetExportTypes,
            model.intMaxUploadSpreadSheetSize, model.boolSpreadsheetEnabled },
        { u"WRITER"_s, { u"Text documents"_s, u"DOC"_s }, model.arrWriterImportTypes, model.arrWriterExportTypes, model.intMaxUploadWriterSize,
            model.boolWriterEnabled },
    };
    model.arrSupportedDocTypes = { { u"All documents"_s, {} } };
    for (const auto& kind : kinds) {
        const Xml app = apps.childWith(u"name"_s, kind.name);
        kind.imports = app.attribute(u"imports"_s).split(u',');
        kind.exports = app.attribute(u"exports"_s).split(u',');
        kind.largest = app.integer(u"max-doc-size-kb"_s);
        kind.isEnabled = app.attribute(u"support"_s) == u"TRUE"_s;
        if (kind.isEnabled)
            model.arrSupportedDocTypes += kind.listed;
    }
    model.isJWManagedUser |= apps.flag(u"jwmanageduser"_s);
}

static void readInstallation(const Xml& info, ManageModel& model)
{
    const Xml general = info.child(u"general-info"_s);
    model.intProfileImageSize = toInteger(general.child(u"max-profile-image-size-kb"_s).text());
    model.intUploadWaitTime = toInteger(general.child(u"doc-upload-wait-time-seconds"_s).text());
    model.boolThirdPartyLoginEnabled = general.child(u"third-party-logins"_s).attribute(u"enabled"_s).toLower() == u"true"_s;

    model.arrChannels.clear();
    for (const QString& pair : info.child(u"messaging"_s).child(u"channels"_s).attribute(u"supported"_s).split(u',', Qt::SkipEmptyParts))
        model.arrChannels += { pair.section(u'|', 0, 0), pair.section(u'|', 1, 1) };

    if (const Xml server = info.child(u"serverinfo"_s).child(u"base-server"_s))
        model.appBaseURL = server.attribute(u"url"_s) + u'/';
    if (const Xml server = info.child(u"serverinfo"_s).child(u"static-file-server"_s))
        model.appStaticURL = server.attribute(u"url"_s) + u'/';
    model.partnerID = info.child(u"partnerid"_s).text();
    model.setWebsite(info.child(u"website"_s).text());
    model.setSupportMail(info.child(u"supportemail"_s).text());
}

void AppsInfoController::answered(const Reply& reply)
{
    if (reply.isSuccess()) {
        const Xml info = reply.xml().child(u"appsinfo"_s);
        readDocumentKinds(info.child(u"apps"_s), ManageModel::instance());
        readInstallation(info, ManageModel::instance());
        _versions = info.child(u"versions"_s).elements().value(0);
    }
    dispatch<UIEvent>(JWEventConstants::EVENT_APPS_INFO_COMPLETE, reply.isSuccess() ? Value() : reply.record);
}

} // namespace rillex::suite
